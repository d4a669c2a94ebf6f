#pragma once

#include "server/sync/data_model.h"

#include <optional>
#include <string>
#include <string_view>

// Whether the server may set this section. Each is kept as a preference of its own name, so a name that isn't
// on the list could be that of a player's coins.
constexpr bool isKnobSection(std::string_view name)
{
    for (const char* section : {"ad_display", "amplitude", "generic_notifications", "minigame_data",
                                "numbrelle_gameplay", "oakumbry_gameplay", "sales_logic", "scratch_gameplay",
                                "update_prompt", "word_gameplay", "word_search"})
        if (name == section) return true;
    return false;
}

// The remote configuration: named sections that tune the economy, the games and the offers. A section that
// the server has sent is used in place of the packaged one, in later runs too. Every call reads it anew.
class KnobsModel : public DefaultModel {
public:
    using DefaultModel::DefaultModel;

    // The section that the server has sent, or null.
    static Json GetDynamicKnob(const std::string& knobId);

    JsonDictionary getRaveVuvuplayKnobs() const { return section("word_gameplay"); }
    JsonDictionary getNumbrelleGameplayKnobs() const { return section("numbrelle_gameplay"); }
    JsonDictionary getOakumbryGameplayKnobs() const { return section("oakumbry_gameplay"); }
    JsonDictionary getUpdatePromptConfiguration() const { return section("update_prompt"); }
    Json getSalesLogic() const { return find("sales_logic"); } // null when there is no such section

    Json find(const std::string& name) const; // any section, null when there is none

    // Nothing in the game uses these.
    static Json IsDynamicKnob(const std::string& knobId) { return GetDynamicKnob(knobId); }
    JsonDictionary getMinigameKnobs() const { return section("minigame_data"); }
    bool isFeatureEnabled(const std::string& featureKey) const; // by the packaged data alone
    // Null when there is no such section.
    Json getGenericNofications() const { return find("generic_notifications"); }

private:
    JsonDictionary section(const std::string& name) const { return JsonDictionary(find(name)); }
};
