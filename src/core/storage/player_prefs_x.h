#pragma once

#include "core/storage/typed_prefs.h"

#include <string>
#include <vector>

// How PlayerPrefsX keeps its entries: as unencrypted preferences.
struct PlainEntries {
    static constexpr bool takesEmptyArrays = true;
    static bool has(const std::string& key);
    static int getInt(const std::string& key);
    static void setInt(const std::string& key, int value);
    static std::string getText(const std::string& key);
    static void setText(const std::string& key, const std::string& value);
};
// How CryptoPlayerPrefsX keeps its entries: as encrypted preferences.
struct SealedEntries {
    static constexpr bool takesEmptyArrays = false;
    static bool has(const std::string& key);
    static int getInt(const std::string& key);
    static void setInt(const std::string& key, int value);
    static std::string getText(const std::string& key);
    static void setText(const std::string& key, const std::string& value);
};

// Preferences for flags, large numbers, points, colours and arrays, unencrypted.
class PlayerPrefsX : public TypedPrefs<PlainEntries> {
public:
    // Texts of at most 255 characters.
    static bool SetStringArray(const std::string& key, const std::vector<std::string>& stringArray);
    static std::vector<std::string> GetStringArray(const std::string& key);
    static std::vector<std::string> GetStringArray(const std::string& key, const std::string& defaultValue,
                                                   int defaultSize);

    // Nothing in the game uses these.
    static bool SetLong(const std::string& key, long long value);
    static long long GetLong(const std::string& key, long long defaultValue = 0);
};

// The types of PlayerPrefsX in encrypted preferences, see CPlayerPrefs. Lists of texts stay plain JSON.
class CryptoPlayerPrefsX : public TypedPrefs<SealedEntries> {
public:
    static bool SetStringArray(const std::string& key, const std::vector<std::string>& stringArray);
    static std::vector<std::string> GetStringArray(const std::string& key);

    // Nothing in the game uses this.
    static std::vector<std::string> GetStringArray(const std::string& key, const std::string& defaultValue,
                                                   int defaultSize);
};

// Preferences that hold lists, in forms that people can read: ["WORD","WORDS"] and 3,5,8,
class PlayerPrefsExtension {
public:
    static void SetStringArray(const std::string& key, const std::vector<std::string>& stringArray);
    static std::vector<std::string> GetStringArray(const std::string& key,
                                                   const std::string& defaultValue = {}, int defaultSize = 0);

    // Nothing in the game uses these.
    static void SetIntArray(const std::string& key, const std::vector<int>& intArray);
    static std::vector<int> GetIntArray(const std::string& key, int defaultValue = 0, int defaultSize = 0);
};
