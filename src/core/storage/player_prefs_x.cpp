/*
 * Gives TypedPrefs its access to entries, plain through preferences() and sealed through
 * CPlayerPrefs, and adds the values that need a form of their own. PlayerPrefsX packs texts into
 * an ArrayBlock, whereas CryptoPlayerPrefsX hands its lists of texts to PlayerPrefsExtension,
 * which writes JSON into the plain store. The list readers use the caller's default only if the
 * entry is missing; a damaged one gives an empty or shortened list.
 */
#include "core/storage/player_prefs_x.h"

#include "core/storage/c_player_prefs.h"
#include "engine/base/json/json_values.h"
#include "engine/storage/preferences.h"

bool PlainEntries::has(const std::string& key) { return preferences().has(key); }
int PlainEntries::getInt(const std::string& key) { return preferences().getInt(key); }
void PlainEntries::setInt(const std::string& key, int value) { preferences().setInt(key, value); }
std::string PlainEntries::getText(const std::string& key) { return preferences().getText(key); }
void PlainEntries::setText(const std::string& key, const std::string& value)
{
    preferences().setText(key, value);
}

bool SealedEntries::has(const std::string& key) { return CPlayerPrefs::HasKey(key); }
int SealedEntries::getInt(const std::string& key) { return CPlayerPrefs::GetInt(key); }
void SealedEntries::setInt(const std::string& key, int value) { CPlayerPrefs::SetInt(key, value); }
std::string SealedEntries::getText(const std::string& key) { return CPlayerPrefs::GetString(key); }
void SealedEntries::setText(const std::string& key, const std::string& value)
{
    CPlayerPrefs::SetString(key, value);
}

template <class Item> static std::vector<Item> copies(const Item& item, int size)
{
    // A negative size counts as 0; cast to size_t as it is, it would ask for an enormous vector.
    return std::vector<Item>(size_t(std::max(size, 0)), item);
}

// --- PlayerPrefsX

bool PlayerPrefsX::SetLong(const std::string& key, long long value)
{
    // An int holds only half of the number, so it takes two entries: 4294967301 is kept as 5 in
    // the low one and 1 in the high one. Nothing is stored under the key itself.
    preferences().setInt(key + "_lowBits", int(value));
    preferences().setInt(key + "_highBits", int(value >> 32));
    return true;
}

long long PlayerPrefsX::GetLong(const std::string& key, long long defaultValue)
{
    // Both halves go through unsigned, or a low half with its top bit set would overwrite the high
    // one: 4294967295 is stored as -1 and 0 and would come back as -1. A missing half is taken
    // from the default.
    const auto low = std::uint32_t(preferences().getInt(key + "_lowBits", int(defaultValue)));
    const auto high = std::uint32_t(preferences().getInt(key + "_highBits", int(defaultValue >> 32)));
    return static_cast<long long>(std::uint64_t(high) << 32 | low);
}

bool PlayerPrefsX::SetStringArray(const std::string& key, const std::vector<std::string>& stringArray)
{
    const auto text = ArrayBlock::writeStrings(key, stringArray);
    // If a text is too long nothing is written, and the former entry stays.
    if (text) preferences().setText(key, *text);
    return text.has_value();
}

std::vector<std::string> PlayerPrefsX::GetStringArray(const std::string& key)
{
    return GetStringArray(key, {}, 0);
}

std::vector<std::string> PlayerPrefsX::GetStringArray(const std::string& key, const std::string& defaultValue,
                                                      int defaultSize)
{
    return preferences().has(key) ? ArrayBlock::readStrings(key, preferences().getText(key))
                                  : copies(defaultValue, defaultSize);
}

// --- CryptoPlayerPrefsX

bool CryptoPlayerPrefsX::SetStringArray(const std::string& key, const std::vector<std::string>& stringArray)
{
    PlayerPrefsExtension::SetStringArray(key, stringArray);
    // True in every case: JSON sets no limit on length, and an empty list is accepted here
    // although the other arrays of this class refuse one.
    return true;
}

std::vector<std::string> CryptoPlayerPrefsX::GetStringArray(const std::string& key)
{
    return PlayerPrefsExtension::GetStringArray(key);
}

std::vector<std::string> CryptoPlayerPrefsX::GetStringArray(const std::string& key,
                                                            const std::string& defaultValue, int defaultSize)
{
    return PlayerPrefsExtension::GetStringArray(key, defaultValue, defaultSize);
}

// --- PlayerPrefsExtension

void PlayerPrefsExtension::SetStringArray(const std::string& key, const std::vector<std::string>& stringArray)
{
    preferences().setText(key, toJson(stringArray).write());
}

std::vector<std::string>
PlayerPrefsExtension::GetStringArray(const std::string& key, const std::string& defaultValue, int defaultSize)
{
    if (!preferences().has(key)) return copies(defaultValue, defaultSize);
    const auto json = Json::parse(preferences().getText(key));
    std::vector<std::string> items;
    if (!json || !json->isArray())
        logError("The preference " + key + " holds no list of texts");
    else
        for (const Json& item : json->items()) items.push_back(item.toText());
    return items;
}

void PlayerPrefsExtension::SetIntArray(const std::string& key, const std::vector<int>& intArray)
{
    std::vector<std::string> texts;
    for (int number : intArray) texts.push_back(toText(number));
    // An empty list is stored as a lone comma and read back as empty, because the reader drops
    // empty pieces.
    preferences().setText(key, join(texts, ",") + ",");
}

std::vector<int> PlayerPrefsExtension::GetIntArray(const std::string& key, int defaultValue, int defaultSize)
{
    if (!preferences().has(key)) return copies(defaultValue, defaultSize);
    std::vector<int> numbers;
    // A piece that is no number is left out without a log line, so the result can be shorter than
    // the stored list.
    for (auto& piece : split(preferences().getText(key), ",", EmptyParts::Drop))
        if (auto number = parseInt(piece)) numbers.push_back(*number);
    return numbers;
}
