/*
 * Decides which preferences remote sections may overwrite, from the keys that features claim and a
 * saved list of earlier sections.
 */
#include "server/sync/owned_preferences.h"

#include "engine/base/json/json_values.h"
#include "engine/storage/preferences.h"

#include <algorithm>
#include <set>

static constexpr const char* savedSections = "knob_sections";

// Each feature declares its keys beside the code that writes them.
static std::set<std::string>& ownedKeys()
{
    // Local to the function, so it exists even when a static OwnedPreferences in another source
    // file is constructed first.
    static std::set<std::string> keys{savedSections};
    return keys;
}

OwnedPreferences::OwnedPreferences(std::initializer_list<std::string> keys)
{
    ownedKeys().insert(keys.begin(), keys.end());
}

static std::set<std::string> sections()
{
    std::set<std::string> names;
    fromJson(Json::parse(preferences().getText(savedSections)).value_or(Json::array()), names);
    return names;
}

bool mayHoldKnobs(const std::string& key)
{
    if (key.empty() || ownedKeys().contains(key)) return false;
    // An existing key that was never remembered counts as the player's. A written section must
    // therefore go through rememberKnobs, or its next update is refused.
    return !preferences().has(key) || sections().contains(key);
}

void rememberKnobs(const std::string& key)
{
    std::set<std::string> names = sections();
    if (names.insert(key).second) preferences().setText(savedSections, toJson(names).write());
}
