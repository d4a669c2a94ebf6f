#include "server/sync/owned_preferences.h"

#include "engine/base/json/json_values.h"
#include "engine/storage/preferences.h"

#include <algorithm>
#include <set>

static constexpr const char* savedSections = "knob_sections";

// What several features share, and what holds a player's purchases and running games. A feature declares the
// rest of its keys itself.
static std::set<std::string>& ownedKeys()
{
    static std::set<std::string> keys{
        savedSections,      "Language",          "chosen_theme",         "player_cached_uia",
        "fb_access_token",  "iap_unresolved",    "current_subscription", "onetimekeys",
        "GameEventsDataV2", "cur_gameLevel_key", "level_progress2",      "xtra_word_levels",
        "xtra_req_words",   "speed_lvl_pool",    "pp_tdb_save",          "wrf_savedlevel",
        "wrf_chapterdata",  "vrk_pl_vars",       "okb_shelter_data",     "image_quiz_data",
        "PP_SavedDataOnce",
    };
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
    return !preferences().has(key) || sections().contains(key);
}

void rememberKnobs(const std::string& key)
{
    std::set<std::string> names = sections();
    if (names.insert(key).second) preferences().setText(savedSections, toJson(names).write());
}
