/*
 * Shows a club's badge, name and tier, and lends other club screens their dark plates and number
 * texts. A display that is told to default to the player's club fills itself when it is enabled,
 * and one that is told to refresh does so again on OnMyGuildUpdate; otherwise it waits for Refresh
 * with an id. A club display passes the id on to the tier display inside it.
 */
#include "leagues/screens/club_displays.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/effects/gradients.h"
#include "presentation/kit/buttons.h"

using Tier = LeaguesUIGuildTierDisplay;
using Club = LeaguesUIGuildDisplay;

// Gives -1 while there is no league data. Tier::showMine takes -1 as no club and leaves its
// display alone.
static int myGuildId()
{
    auto* data = LeaguesManager::DAO();
    return data ? data->MyProfile()->GuildServerId : -1;
}

// ---------------------------------------------------------------------------------------------------- tier

const std::vector<std::string> Tier::TierTextHexColors{"FFDA58", "BCEBF7", "B8B5D1",
                                                       "F5DA45", "C4C1C1", "F67C3A"};
// The second number is an index into TierTextHexColors, so it has to stay below its size. Tier 5
// gives 3, and with it F5DA45.
const std::map<int, int> Tier::GuildTierToSimpleType{{1, 0},  {2, 1},  {3, 2},  {4, 3},  {5, 3},
                                                     {6, 3},  {7, 4},  {8, 4},  {9, 4},  {10, 5},
                                                     {11, 5}, {12, 5}, {13, 5}, {14, 5}, {15, 5}};

// A tier missing from the map is logged and the old name stays. Master_I needs its entry too,
// since the search comes before the choice of text.
void Tier::UpdateTierUI(int guildTier)
{
    const auto type = GuildTierToSimpleType.find(guildTier);
    if (type == GuildTierToSimpleType.end()) {
        logError("Tier is " + toText(guildTier));
        return;
    }
    const bool master = guildTier == Master_I;
    const std::string name = GuildTierLoc::GetLocalizedTier(guildTier);
    // One of the two texts shows at a time: the plain one gets its colour from a tag around the
    // name, the other from the gradient on it.
    tierNameText->object().setActive(!master);
    tierNameTextMesh->object().setActive(master);
    if (master)
        tierNameTextMesh->setText(name);
    else
        tierNameText->setText(formatText("<color=#{0}>{1}</color>",
                                         TierTextHexColors[static_cast<size_t>(type->second)], name));
}

void Tier::Refresh(int guildId)
{
    guild = LeaguesManager::DAO()->GetGuild(guildId);
    if (guild) UpdateTierUI(guild->tier);
}

void Tier::showMine()
{
    if (myGuildId() != -1) Refresh(myGuildId());
}

// The flag is read once here, so a builder has to set it before the first frame.
void Tier::onFirstFrame()
{
    if (refreshOnMyGuildUpdate) NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyGuildUpdate");
}

void Tier::onEnable()
{
    if (defaultToMyGuildOnEnable) showMine();
}

Tier& addTierDisplay(SceneObject& parent, Place place, float height)
{
    SceneObject& plate = addDarkPlate(parent, place);
    plate.setName("Tier");
    Text &name = addWords(plate, "", height, Color::white()),
         &master = addWords(plate, "", height, Color::white());
    for (Text* text : {&name, &master}) {
        text->transform().fillParent(16, 4, 16, 4);
        text->setWrapping(false);
    }
    auto& shine = master.object().add<UITextGradient>();
    shine.m_color1 = Color::fromHex("FFF3B0", {});
    shine.m_color2 = Color::fromHex("FFB52E", {});
    master.object().setActive(false);
    auto& tier = plate.add<Tier>();
    tier.tierNameText = name;
    tier.tierNameTextMesh = master;
    return tier;
}

// ---------------------------------------------------------------------------------------------------- club

void Club::Refresh(int guildId)
{
    // Held aside until it is known to exist, so an unknown id leaves guild and guildDisplaying
    // together on the club that is shown, and a click opens that one.
    const auto found = LeaguesManager::DAO()->GetGuild(guildId);
    if (!found) return;
    guild = found;
    guildDisplaying = guildId;
    guildName->setText(guild->Name);
    guildAvatar->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(guild->AvatarId));
    if (guildTierDisplay) guildTierDisplay->Refresh(guildId);
}

void Club::showMine() { Refresh(myGuildId()); }

void Club::SetButtonInteractable(bool isInteractable)
{
    if (guildButton) guildButton->setInteractable(isInteractable);
}

void Club::OnThisButtonClicked()
{
    if (const auto screens = LeaguesUIManager::Instance()) screens->ShowGuildInfoPopup(guildDisplaying);
    if (OnGuildDisplayClicked) OnGuildDisplayClicked();
}

void Club::onFirstFrame()
{
    if (guildButton) guildButton->clicked.add(*this, &Club::OnThisButtonClicked);
    if (refreshOnMyGuildUpdate) NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyGuildUpdate");
}

void Club::onEnable()
{
    if (defaultToMyGuildOnEnable) showMine();
}

Club& addClubDisplay(SceneObject& parent, bool mine, float badge)
{
    // Below the badge come 4 of gap, 78 of name and 64 of tier, together 146 of the 156. A badge
    // of 250 makes the whole 406 high.
    SceneObject& place = addArea(parent, "Club", {middle, {}, {640, badge + 156}});
    auto& club = place.add<Club>();
    Image& picture = addArea(place, "Badge", {top, {}, {badge, badge}}).add<Image>();
    club.guildAvatar = picture;
    club.guildName = addWritten(place, 60, palette().ink, {top, {0, -badge - 4}, {640, 78}});
    club.guildTierDisplay = addTierDisplay(place, {bottom, {}, {320, 64}});
    // The tier display gets neither flag, since Refresh passes each new club on to it.
    club.defaultToMyGuildOnEnable = club.refreshOnMyGuildUpdate = mine;
    return club;
}

SceneObject& addDarkPlate(SceneObject& parent, Place place)
{
    Image& plate = addPicture(parent, "shape/pill", place);
    plate.setColor(Color::fromHex("3D2F52", {}));
    plate.takesInput = false;
    return plate.object();
}

Text& addWritten(SceneObject& parent, float height, Color color, Place place)
{
    Text& text = addWords(parent, "", height, color, place);
    text.setRich(false);
    return text;
}

std::string wholeNumber(const Decimal& value) { return formatted(value, App::getGameEcon().numberFormatInt); }
std::string briefNumber(const Decimal& value)
{
    return MetricSystem::Abbreviate(value, 3, true, true, 1000, true, false);
}
