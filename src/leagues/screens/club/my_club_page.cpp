/*
 * Builds the page of the player's own club from three cards, the club with its points and ranks,
 * the season race and the club's level, and keeps them up to date. The handlers read the club
 * afresh from data() when a notification arrives, and with no club they leave the texts as they
 * were. The race needs its order of steps: badges are made once, placed by their points, then
 * moved apart within their lanes. Zones and badges share one scale from 0 to 1, which the first
 * and the last club of the group define.
 */
#include "leagues/screens/club/my_club_page.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/util/text_extension.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/screens/club_displays.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"

using Details = LeaguesUI_MyClubDetails;
using Level = LeaguesUI_MyClubLevelDetails;
using Countdown = LeaguesUISeasonTimer;

// --------------------------------------------------------------------------------------------------- track

static constexpr int lanes = 4;
// Four lanes of 92 make a track 368 high. The 72 at each end holds half of the widest badge: the
// player's disc of 102 at scale 1.25 reaches 64 beyond its centre.
static constexpr float laneHeight = 92, runOut = 72; // the second: the ground before the last and the first

// Has to run in the order of the ranks, best first: other clubs go to the back in turn, so a
// better one covers a worse one, while the player's badge stays in front. The lane is an anchor
// height: rank 1 gets 1 - 0.5 / 4 = 0.875, rank 4 gets 0.125 and rank 5 is at 0.875 again.
void LeaguesUIClubRacerItem::SetupUI(int avatarId, bool yours, int rank, int)
{
    guildImage->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(avatarId));
    youGroup->setActive(yours);
    if (yours)
        object().moveToFront();
    else
        object().moveToBack();
    rankDisplay->setText(toText(rank));
    transform().setScale(yours ? 1.25f : 1);
    // Neighbours in the ranking run in different lanes, or close ones would hide each other.
    transform().setAnchors({0, 1 - (float((rank - 1) % lanes) + 0.5f) / lanes});
}

void Details::onCreate()
{
    for (const char* name : {"OnMyGuildUpdate", "OnMyProfileUpdate", "OnGuildListUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
}

void Details::receivers(Receivers& on)
{
    on("OnMyGuildUpdate", &Details::OnMyGuildUpdate);
    on("OnMyProfileUpdate", &Details::OnMyProfileUpdate);
    on("OnGuildListUpdate", &Details::OnGuildListUpdate);
}

void Details::OnMyGuildUpdate()
{
    UpdateUI();
    CheckRaceTrackUpdate();
}

// The zones follow the clubs that they begin at.
void Details::OnGuildListUpdate()
{
    if (const auto club = data().MyGuild()) showZones(*club);
    CheckRaceTrackUpdate();
}

void Details::UpdateUI()
{
    const auto club = data().MyGuild();
    if (!club) return;
    leaguePointsText->setText(wholeNumber(club->LeaguePoints));
    tierDisplay->UpdateTierUI(club->tier);
    clubRankText->setText(formatText("{0} - {1}<size=45>{2}</size>",
                                     Localization::Localize("club_ranking_upper", "CLUB RANKING"),
                                     wholeNumber(club->rank), Ordinal::AddOrdinal(club->rank)));
    const int myRank = club->GetRankInGuildById(data().MyId);
    myRankText->setText(formatText("{0}<size=32>{1}</size>\n<size=32>{2}</size>", wholeNumber(myRank),
                                   Ordinal::AddOrdinal(myRank),
                                   Localization::Localize("position_in_club", "IN CLUB")));
    // The translation decides where the number stands; arguments 0 and 2 open and close its colour
    // and have to stay around argument 1.
    mySeasonPoints->setText(formatText(Localization::Localize("my_season_league_pts_format", "{0}{1}{2}"),
                                       "<color=#FFFFFFFF>", wholeNumber(data().MyProfile()->leaguePoints),
                                       "</color>"));
    showZones(*club);
}

// Places count from 0. A group too short for one yields zero points, which showZones takes as a
// reason to hide the zone.
static Decimal pointsAt(const std::vector<GuildRef>& group, size_t place)
{
    return place < group.size() ? group[place]->LeaguePoints : Decimal();
}

// Green reaches from the second club to the right end, red from the left end to the twelfth. With
// 1000 points for the first club, 800 for the second, 200 for the twelfth and 0 for the last, a
// track of 700 gets a green zone of 0.2 * 700 - 5 = 135 and a red one of 0.2 * 700 + 5 = 145, as
// redZoneFudge is negative.
void Details::showZones(const Guild& club)
{
    const auto group = data().GuildsInMyTier();
    const float width = raceTrack->transform().size().x;
    // A second club level with the first leaves 0 - 5 for the green zone, hence the floor at 0.
    const auto size = [](SceneObject& zone, float wide) {
        zone.transform().setSizeDelta({std::max(wide, 0.f), zone.transform().sizeDelta().y});
    };
    const Decimal second = pointsAt(group, 1), twelfth = pointsAt(group, 11);
    // In Master_I nobody moves up and in Bronze_VI nobody moves down, so the zone for it stays
    // hidden there.
    greenZone->setActive(group.size() >= 3 && club.tier != Master_I && second != 0);
    size(*greenZone, (1 - CalculateRaceTrackBounds(second)) * width - greenZoneFudge);
    redZone->setActive(group.size() >= 12 && club.tier != Bronze_VI && twelfth != 0);
    size(*redZone, CalculateRaceTrackBounds(twelfth) * width - redZoneFudge);
}

void Details::CheckRaceTrackUpdate()
{
    const bool closing = LeaguesManager::Instance()->IsInSeasonRollover;
    seasonRolloverInfo->setActive(closing);
    raceTrack->setActive(!closing);
    // A hidden page starts no routine; onEnable leads back here once it is shown.
    if (closing || !object().activeInScene()) return;
    // An earlier run is stopped first, so that two never place the same badges.
    stopRoutine(racing);
    racing = startRoutine(UpdateRaceTrack());
}

Routine Details::UpdateRaceTrack()
{
    if (clubRacerList.empty()) co_await CreateClubRacerItems();
    co_await SetupClubRacerItems();
}

// Nothing is awaited between the badges, so a stopped run can't leave a part of the list, which
// UpdateRaceTrack would take for the whole and never complete.
Routine Details::CreateClubRacerItems()
{
    for (int i = 0; i < MAX_CLUBS; i++) {
        SceneObject& made = clubRacer->copy(raceTrack.get());
        made.setLayer(raceTrack->layer(), true);
        clubRacerList.push_back(made.get<LeaguesUIClubRacerItem>());
    }
    co_return;
}

// Badges of one lane whose points are too close queue up in the order of their ranks. Each is drawn beside
// its place by its pivot.
static void keepApart(const std::vector<Ref<LeaguesUIClubRacerItem>>& racers, size_t count, float trackWidth)
{
    // The next club in the same lane is lanes further on, since the ranks take the lanes in turn.
    // A pair with the player's larger badge needs 124 between the centres, other pairs 100.
    const auto gap = [&](size_t ahead) {
        return racers[ahead]->youGroup->active() || racers[ahead + lanes]->youGroup->active() ? 124.f : 100.f;
    };
    std::vector<float> drawnAt(count);
    // From the last rank up, each badge is pushed ahead until it clears the one behind it. With
    // places 600 and 590 on a track of 600, the better one goes to 690 for now.
    for (size_t i = count; i-- > 0;) {
        drawnAt[i] = racers[i]->transform().anchoredPosition().x;
        if (i + lanes < count) drawnAt[i] = std::max(drawnAt[i], drawnAt[i + lanes] + gap(i));
    }
    // From the best rank down, the leader of a lane is held at the end of the track and the others
    // fall back behind it: 690 becomes 600, and 590 becomes 500.
    for (size_t i = 0; i < count; i++) {
        drawnAt[i] = std::min(drawnAt[i], i < lanes ? trackWidth : drawnAt[i - lanes] - gap(i - lanes));
        Transform& badge = racers[i]->transform();
        const Vec2 place = badge.anchoredPosition();
        // The pivot moves the picture while the position stays the one the points give. A badge 80
        // wide, drawn 40 ahead of its place, gets 0.5 - 40 / 80 = 0, so its left edge stands at
        // the place.
        badge.setPivot({0.5f - (drawnAt[i] - place.x) / (badge.size().x * badge.scale().x), 0.5f});
        badge.setAnchoredPosition(place);
    }
}

// Badge i stands for group[i] and shows rank i + 1, so the group has to come sorted, best first.
// Clubs beyond MAX_CLUBS get no badge, and badges without a club are hidden. Scale and position
// are set before keepApart, which reads both.
Routine Details::SetupClubRacerItems()
{
    if (!data().MyGuild()) co_return;
    const auto group = data().GuildsInMyTier();
    for (size_t i = 0; i < clubRacerList.size(); i++) {
        LeaguesUIClubRacerItem& racer = *clubRacerList[i];
        racer.object().setActive(i < group.size());
        if (i >= group.size()) continue;
        racer.SetupUI(group[i]->AvatarId, group[i]->ServerId == data().MyGuildServerId(),
                      static_cast<int>(i) + 1, group[i]->tier);
        racer.transform().setAnchoredPosition(GetPosInTrack(group[i]->LeaguePoints));
    }
    keepApart(clubRacerList, std::min(group.size(), clubRacerList.size()), raceTrack->transform().size().x);
}

Vec2 Details::GetPosInTrack(const Decimal& points) const
{
    return {CalculateRaceTrackBounds(points) * raceTrack->transform().size().x, 0};
}

// Puts the last club at 0 and the first at 1: between 200 and 1000 points, 600 gives 400 / 800 =
// 0.5. A place missing from the group counts 0 points, which would give -0.25 and is clamped to 0.
float Details::CalculateRaceTrackBounds(const Decimal& points)
{
    const auto group = data().GuildsInMyTier();
    if (group.empty()) return 0;
    const float first = group.front()->LeaguePoints.toFloat(), last = group.back()->LeaguePoints.toFloat();
    // Equal ends would divide by zero, so then every club stands at the left end.
    if (first == 0 || first == last) return 0;
    return std::clamp((points.toFloat() - last) / (first - last), 0.f, 1.f);
}

// --------------------------------------------------------------------------------------------------- level

void Level::onCreate()
{
    contributeButton->clicked.add(*this, &Level::OnContributeButtonPressed);
    for (const char* name : {"OnGuildMembersUpdate", "OnMyProfileUpdate", "OnMyGuildUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
}

void Level::receivers(Receivers& on)
{
    on("OnGuildMembersUpdate", &Level::Refresh);
    on("OnMyProfileUpdate", &Level::Refresh);
    on("OnMyGuildUpdate", &Level::Refresh);
}

// A hidden card skips the work, since onEnable calls DoRefresh when it appears.
void Level::Refresh()
{
    if (object().activeInScene()) DoRefresh();
}

void Level::DoRefresh()
{
    const auto club = data().MyGuild();
    if (!club) return;
    if (clubMemberCountText)
        clubMemberCountText->setText(formatText("{0}/{1}", club->MemberCount, club->maximumMembers));
    clubLevelText->setText(toText(club->guildLevel));
    // The bar counts from what ProgressThisLevel takes off the total. With 700 contributed, 500
    // taken off and 400 required for the next level it stands at 200 / 400 = 0.5. On the last
    // level it is full and NextLevel isn't asked.
    const Decimal gathered = club->GetLeagueContributedCoins() - Guild::ProgressThisLevel(club->guildLevel);
    clubLevelSlider->setValue(LeaguesEconomy::isLastLevel(club->guildLevel)
                                  ? 1
                                  : (gathered / club->NextLevel().CoinSupportRequired()).toFloat());
}

void Level::OnContributeButtonPressed()
{
    if (const auto screens = LeaguesUIManager::Instance()) screens->OnShowContributePopup();
}

// --------------------------------------------------------------------------------------------------- timer

void Countdown::UpdateLogic()
{
    const TimeSpan remaining = LeaguesManager::GetSeasonTimeRemaining();
    if (remaining > TimeSpan()) {
        timerText->setText(formatText(showSeconds ? timeFormat_dhms : timeFormat_dhm, remaining.daysPart(),
                                      remaining.hoursPart(), remaining.minutesPart(),
                                      remaining.secondsPart()));
        return;
    }
    timerText->setText(Localization::Localize("league_calculating_rewards", "CALCULATING REWARDS"));
    RequestUpdatedData();
}

void Countdown::RequestUpdatedData()
{
    // UpdateLogic comes here on each update after the end. The exchange sets the flag and hands
    // back its former value, so just the first call gets through; nothing sets the flag back.
    if (std::exchange(hasRequestedUpdate, true)) return;
    if (const auto leagues = LeaguesManager::Instance()) leagues->RequestInitialData();
}

// -------------------------------------------------------------------------------------------------- pieces

Countdown& addSeasonTimer(SceneObject& parent, Place place)
{
    // addPlate hands back the text, so the plate is its parent. The left margin of 84 clears the
    // clock, which ends at 46 + 25 = 71.
    Text& text = addPlate(parent, "", 40, place);
    SceneObject& plate = *text.object().parent();
    text.transform().fillParent(84, 4, 24, 4);
    addIcon(plate, "clock", 50, Color::white(), {-place.size.x / 2 + 46, 0});
    auto& timer = plate.add<Countdown>();
    timer.timerText = text;
    return timer;
}

static const Template racer{
    "game/shared/ui/leagues rows/Racer", [](SceneObject& root) {
        root.transform().place(leftEdge, {}, {80, 80});
        // The pivot goes back to the middle after place, as keepApart takes 0.5 for a badge drawn
        // right at its place.
        root.transform().setPivot(middle);
        auto& item = root.add<LeaguesUIClubRacerItem>();
        Image& you = addPicture(root, "shape/circle", {middle, {}, {102, 102}});
        you.setColor(palette().accent);
        you.takesInput = false;
        addPicture(you.object(), "shape/circle", {middle, {}, {88, 88}}).takesInput = false;
        item.youGroup = you.object();
        Image& badge = addFilling(root, "Badge").add<Image>();
        badge.takesInput = false;
        item.guildImage = badge;
        // On the side that shows when a better club is close ahead.
        SceneObject& rank = addPicture(root, "shape/circle", {bottomLeft, {-24, -2}, {46, 46}}).object();
        rank.get<Image>()->setColor(Color::fromHex("3A2F4D", {}));
        rank.get<Image>()->takesInput = false;
        item.rankDisplay = addWords(rank, "", 30, Color::white(), {middle, {}, {40, 40}});
    }};

// Its colour reaches from the club at which it begins to the end of the ground.
static SceneObject& addZone(SceneObject& track, const char* color, Vec2 edge, const char* icon)
{
    const bool left = edge.x == 0;
    // Anchored at its own edge, so that it grows inwards when showZones sets the width; the 200 is
    // just a start.
    SceneObject& zone =
        addArea(track, left ? "Red Zone" : "Green Zone", {edge, {}, {200, lanes * laneHeight + 24}});
    Image& paint = addPicture(zone, "shape/round");
    // The negative margin carries the colour 72 beyond the zone on its outer side.
    paint.transform().fillParent(left ? -runOut : 0, 0, left ? 0 : -runOut, 0);
    paint.setColor(Color::fromHex(color, {}).withAlpha(0.6f));
    paint.takesInput = false;
    addIcon(paint.object(), icon, 44, Color::white())
        .transform()
        .place({edge.x, 0}, {left ? 12.f : -12.f, 10}, {40, 40});
    return zone;
}

SceneObject& addClubDetails(SceneObject& page, Place place)
{
    // The three cards lie 32 apart: 540 + 32 = 572, and 572 + 540 + 32 = 1144. A new height for
    // one needs new offsets for those below it.
    SceneObject& area = addArea(page, "Details", place);
    auto& details = area.add<Details>();
    const float width = place.size.x;

    // The club, and what the player is to it.
    SceneObject& head = addPicture(area, "panel/card", {top, {}, {width, 540}}).object();
    addClubDisplay(head, true, 250).transform().place(top, {0, -36}, {520, 406});
    // Finds the tier display that addClubDisplay has just put below the head, so it has to come
    // after that line.
    details.tierDisplay = head.getBelow<LeaguesUIGuildTierDisplay>(true);
    const auto figure = [&](Vec2 anchor, const char* picture) -> SceneObject& {
        SceneObject& plate = addDarkPlate(head, {anchor, {anchor.x == 0 ? 36.f : -36.f, -40}, {220, 80}});
        addPicture(plate, picture, {leftEdge, {14, 0}, {56, 56}}).takesInput = false;
        return plate;
    };
    SceneObject& points = figure(topLeft, "picture/trophy");
    details.leaguePointsText = addWords(points, "", 40, Color::white(), {rightEdge, {-16, 0}, {130, 60}});
    SceneObject& mine = figure(topRight, "picture/golden_fruit");
    details.mySeasonPoints = addWords(mine, "", 40, Color::white(), {rightEdge, {-16, 0}, {130, 60}});
    details.myRankText = addWords(head, "", 60, palette().ink, {topRight, {-36, -140}, {220, 120}});
    details.clubRankText = addWords(head, "", 45, palette().ink, {bottom, {0, 28}, {width - 80, 60}});

    // The race.
    SceneObject& race = addPicture(area, "panel/card", {top, {0, -572}, {width, 540}}).object();
    addWords(race, {"season_race", "Season race"}, 44, palette().ink, {topLeft, {44, -30}, {420, 64}})
        .setAlign(TextAlign::Left);
    addSeasonTimer(race, {topRight, {-36, -26}, {340, 72}});
    // At a width of 1000 the places spread over 1000 - 60 - 144 = 796. Zones and track share this
    // area, or the same points would fall at different spots in the two.
    const Place stretch{middle, {}, {width - 60 - 2 * runOut, lanes * laneHeight}};
    SceneObject& lane =
        addPicture(race, "panel/well", {bottom, {0, 32}, {width - 60, stretch.size.y + 24}}).object();
    for (int i = 1; i < lanes; i++)
        addPicture(lane, "panel/divider",
                   {middle, {0, (float(i) - lanes / 2.f) * laneHeight}, {width - 100, 4}})
            .takesInput = false;
    SceneObject& zones = addArea(lane, "Zones", stretch);
    SceneObject& track =
        addArea(lane, "Track", stretch); // the badges change places, but stay above the zones
    details.raceTrack = track;
    details.trackImage = lane.get<Image>();
    details.redZone = addZone(zones, "E5655C", leftEdge, "arrow_down");
    details.greenZone = addZone(zones, "4DB56A", rightEdge, "arrow_up");
    details.clubRacer = &racer;
    // Lies in the lane and not in the track, which is hidden while this text is shown.
    Text& closing = addWords(lane, {"season_closing", "The season is over. The next one begins in a moment!"},
                             38, palette().ink, {middle, {}, {width - 140, 100}});
    details.seasonRolloverInfo = closing.object();

    // The club's level.
    SceneObject& growth = addPicture(area, "panel/card", {top, {0, -1144}, {width, 296}}).object();
    auto& level = growth.add<Level>();
    SceneObject& shield = addPicture(growth, "shape/circle", {topLeft, {40, -30}, {120, 120}}).object();
    shield.get<Image>()->setColor(palette().accent);
    level.clubLevelText = addWords(shield, "", 60, palette().on, {middle, {}, {100, 80}});
    addWords(growth, {"club_level", "Club level"}, 42, palette().ink, {topLeft, {190, -26}, {330, 58}})
        .setAlign(TextAlign::Left);
    SceneObject& members = addArea(growth, "Capacity", {topRight, {-44, -26}, {190, 58}});
    addIcon(members, "people", 48, palette().ink, {-60, 0});
    level.clubMemberCountText = addWords(members, "", 40, palette().ink, {rightEdge, {}, {124, 54}});
    level.clubLevelSlider = addProgressBar(growth, {topLeft, {190, -92}, {width - 234, 50}});
    KitButton& give = addButton(growth, {"contribute_upper", "CONTRIBUTE"}, ButtonKind::Primary,
                                {bottom, {0, 36}, {480, 96}});
    give.setSign("coin");
    level.contributeButton = give;
    return area;
}
