/*
 * Keeps typed values in the preferences as text, which is sealed by the vault under its key.
 * Writing turns the value into text and passes it to store; reading goes through stored, which
 * opens the text, and then through a parser for the wanted type. Doubles go around both steps.
 * Setters change the preferences only, and Save flushes them.
 */
#include "core/storage/c_player_prefs.h"

#include "engine/base/log.h"
#include "engine/base/values/hash.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "engine/storage/protected_entries.h"

#include <optional>

// One switch for reading and writing alike. Entries aren't converted when it changes: a number
// sealed earlier and read with sealing off reaches the parser as sealed text.
static bool sealing = true;

// The key takes part in sealing, and stored passes the same one to open, so a sealed text belongs
// with its key.
static void store(const std::string& key, const std::string& value)
{
    preferences().setText(key, sealing ? vault().seal(key, value) : value);
}

// None if there is no entry, or none that can be read.
static std::optional<std::string> stored(const std::string& key)
{
    if (!preferences().has(key)) return std::nullopt;
    const std::string text = preferences().getText(key);
    if (!sealing) return text;
    auto opened = vault().open(key, text);
    if (!opened) logError("The protected preference " + key + " can't be opened");
    return opened;
}

// A missing entry gives the fallback silently. One that can't be opened gives it too, after stored
// has logged the error, and one that opens but doesn't parse logs its own: "abc" read by GetInt
// with a default of 5 gives 5.
template <class Value, class Parse> static Value read(const std::string& key, Value fallback, Parse parse)
{
    const auto text = stored(key);
    if (!text) return fallback;
    const auto value = parse(*text);
    if (!value) logError("The protected preference " + key + " holds another kind of value");
    return value ? Value(*value) : fallback;
}

bool CPlayerPrefs::HasKey(const std::string& key) { return preferences().has(key); }
void CPlayerPrefs::DeleteKey(const std::string& key) { preferences().remove(key); }
void CPlayerPrefs::DeleteAll() { preferences().removeAll(); }
void CPlayerPrefs::Save() { preferences().flush(); }

void CPlayerPrefs::SetInt(const std::string& key, int val) { store(key, toText(val)); }
void CPlayerPrefs::SetLong(const std::string& key, long long val) { store(key, toText(val)); }
void CPlayerPrefs::SetString(const std::string& key, const std::string& val) { store(key, val); }
void CPlayerPrefs::SetFloat(const std::string& key, float val) { store(key, toText(val)); }
void CPlayerPrefs::SetBool(const std::string& key, bool value) { SetInt(key, value ? 1 : 0); }
// Written without store, so the sealing switch has no bearing on it. GetDouble reads the entry
// just as directly, and the two must stay in step.
void CPlayerPrefs::SetDouble(const std::string& key, double value)
{
    preferences().setText(key, toText(value));
}

int CPlayerPrefs::GetInt(const std::string& key, int defaultValue)
{
    return read(key, defaultValue, parseInt);
}

long long CPlayerPrefs::GetLong(const std::string& key, long long defaultValue)
{
    return read(key, defaultValue, parseLong);
}

std::string CPlayerPrefs::GetString(const std::string& key, const std::string& defaultValue)
{
    return stored(key).value_or(defaultValue);
}

float CPlayerPrefs::GetFloat(const std::string& key, float defaultValue)
{
    return read(key, defaultValue, parseFloat);
}

// Only a stored 1 counts as true; a 2 gives false. If the entry can't be read, GetInt returns the
// default as 1 or 0, and the comparison turns that back into the same bool.
bool CPlayerPrefs::GetBool(const std::string& key, bool defaultValue)
{
    return HasKey(key) ? GetInt(key, defaultValue) == 1 : defaultValue;
}

double CPlayerPrefs::GetDouble(const std::string& key, double defaultValue)
{
    return HasKey(key) ? parseDouble(preferences().getText(key)).value_or(0) : defaultValue;
}

void CPlayerPrefs::useRijndael(bool use) { sealing = use; }

std::string CPlayerPrefs::hashSum(const std::string& strToEncrypt)
{
    return hashHex(Hash::Md5, strToEncrypt);
}
