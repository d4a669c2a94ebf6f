#pragma once

#include "engine/scene/component.h"
#include "leagues/model/guild.h"
#include "presentation/kit/pieces.h"

#include <functional>
#include <map>
#include <string>

class Button;
class Image;
class Text;

// The name of a tier in its colour.
class LeaguesUIGuildTierDisplay : public Component {
public:
    Ref<Text> tierNameText;
    Ref<Text> tierNameTextMesh; // of the top tier, in gold
    bool defaultToMyGuildOnEnable = false, refreshOnMyGuildUpdate = false;

    static const std::vector<std::string> TierTextHexColors;
    static const std::map<int, int> GuildTierToSimpleType;

    void UpdateTierUI(int guildTier);
    void Refresh(int guildId);

    void onFirstFrame() override;
    void onEnable() override;
    void receivers(Receivers& on) override { on("OnMyGuildUpdate", &LeaguesUIGuildTierDisplay::showMine); }

    // Nothing in the game uses this.
    void UpdateRankUI(int /*guildRank*/, int /*tier*/, bool /*showRank*/) {}

private:
    GuildRef guild;
    void showMine();
};
// On a dark plate, from which its colours stand out.
LeaguesUIGuildTierDisplay& addTierDisplay(SceneObject& parent, Place place, float height = 40);

// The badge, name and tier of one club.
class LeaguesUIGuildDisplay : public Component {
public:
    Ref<Text> guildName;
    Ref<LeaguesUIGuildTierDisplay> guildTierDisplay; // may be none, as may the button
    Ref<Image> guildAvatar;
    Ref<Button> guildButton;
    bool defaultToMyGuildOnEnable = false, refreshOnMyGuildUpdate = false;
    std::function<void()> OnGuildDisplayClicked;

    void Refresh(int guildId); // stays as it is while the club isn't known
    void SetButtonInteractable(bool isInteractable);
    void OnThisButtonClicked();

    void onFirstFrame() override;
    void onEnable() override;
    void receivers(Receivers& on) override { on("OnMyGuildUpdate", &LeaguesUIGuildDisplay::showMine); }

private:
    int guildDisplaying = -1;
    GuildRef guild;
    void showMine();
};
// The badge above the name and the tier.
LeaguesUIGuildDisplay& addClubDisplay(SceneObject& parent, bool mine, float badge = 210);

// A dark pill, on which light colours can be read wherever it lies.
SceneObject& addDarkPlate(SceneObject& parent, Place place);

// What other players wrote: tags stand as they are.
Text& addWritten(SceneObject& parent, float height, Color color, Place place);
// 12,500 and 12.5K.
std::string wholeNumber(const Decimal& value);
std::string briefNumber(const Decimal& value);
