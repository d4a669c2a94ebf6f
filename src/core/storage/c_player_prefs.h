#pragma once

#include <string>

// Encrypted preferences, for what a player could cheat with: counters, flags, timers. The key stays readable,
// the value is sealed (see Vault). Doubles are the exception: they are kept as plain text.
//
// An entry that can't be opened, because it was damaged or written by other means, gives the default and an
// error line. Nothing is on disk before `Save`.
class CPlayerPrefs {
public:
    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void Save();

    static void SetInt(const std::string& key, int val);
    static void SetString(const std::string& key, const std::string& val);
    static void SetFloat(const std::string& key, float val);
    static void SetBool(const std::string& key, bool value);
    static void SetDouble(const std::string& key, double value);

    static int GetInt(const std::string& key, int defaultValue = 0);
    static std::string GetString(const std::string& key, const std::string& defaultValue = {});
    static float GetFloat(const std::string& key, float defaultValue = 0);
    static bool GetBool(const std::string& key, bool defaultValue = false);
    static double GetDouble(const std::string& key, double defaultValue = 0);

    // Nothing in the game uses these.
    static void DeleteAll(); // plain entries too
    static void SetLong(const std::string& key, long long val);
    static long long GetLong(const std::string& key, long long defaultValue = 0);
    static void useRijndael(bool use); // off: all that follows is written and read plainly
    // Sealed values need neither mixing nor a salt: these two change nothing.
    static void useXor(bool) {}
    static void setSalt(int) {}
    static std::string hashSum(const std::string& strToEncrypt); // MD5 in lower-case digits
};
