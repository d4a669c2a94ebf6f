/*
 * Runs the window of a contest between two clubs, in three displays: the running contest, a
 * waiting state and the result. SetUpWindow picks one and keeps it in onStartAction; onFirstFrame
 * wires the buttons and runs it, so setup has to come first. Each display clears the widgets with
 * CleanUI, then fills in its texts and the action of the shared primary button. While showsTime or
 * showsClubs is set, refresh redraws the countdown, crowns and prize from CrownClashEvent, and
 * changes to the waiting state when time runs out.
 */
#include "leagues/crown/crown_clash_window.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/values/format.h"
#include "engine/scene/search.h"
#include "engine/ui/layout.h"
#include "events/live/event_button.h"
#include "leagues/crown/crown_pieces.h"
#include "leagues/crown_clash_event.h"
#include "leagues/leagues_entry.h"
#include "leagues/leagues_manager.h"
#include "leagues/profile/avatars.h"
#include "leagues/screens/club_displays.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/analytics/services/amplitude_plugin.h"

using Window = CrownClashEventWindow;

// Dereferences without a check, so it may only be used while the event exists. SetUpWindow closes
// the window when there is none.
static CrownClashEvent& event() { return *CrownClashEvent::Instance(); }
static Picture* badgeOf(int id) { return AvatarConfig::clubs().GetAvatarSpriteByID(id); }

// The order of the tests decides. A reward waiting to be collected comes first, even when the
// contest has ended. Next comes the waiting state, for a club member without an opponent in a
// "created" contest or for anyone past timeEnd. The contest itself is shown only if neither holds,
// the status is "created" and the record isn't in its expire interval; every other state closes
// the window.
void Window::SetUpWindow(bool)
{
    const CrownClashEvent* clash = CrownClashEvent::Instance();
    if (!clash) return CloseWindow();
    const auto& record = *clash->myData();
    if (clash->hasRewardData())
        onStartAction = [this] { DisplayCrownClashResult(); };
    else if ((LeaguesManager::IsAvailableAndInGuild() && clash->opponentData().isNull() &&
              clash->curStatus() == "created") ||
             record.timeEnd < DateTimeCheat::UtcNow())
        onStartAction = [this] { DisplayInBetweenState(); };
    else if (!record.inExpireInterval && clash->curStatus() == "created")
        onStartAction = [this] { DisplayEvent(); };
    else
        CloseWindow();
}

void Window::onFirstFrame()
{
    mySkipper = object().getOrAdd<FrameSkipper>();
    mySkipper->setFramesToSkip(10);
    // Later changes to time and crowns arrive through this callback. It does nothing until
    // DisplayEvent sets one of the two flags.
    mySkipper->updateLogic = [this] { refresh(); };
    closeButton->clicked.add(*this, &Window::CloseWindow);
    infoButton->clicked.add(*this, &Window::ToggleInfo);
    // Empty when SetUpWindow found nothing to show and closed the window.
    if (onStartAction) onStartAction();
}

// The two flags part the work: for a player without a club showsClubs stays false, so the clock
// runs on while the fixed prize and the even bar from DisplayEvent are left alone.
void Window::refresh()
{
    if (showsTime) UpdateTimerText();
    if (!showsClubs) return;
    DisplayClubValues();
    DisplayCurrentPrize();
}

// Blanks what one display could leave behind for the next. Even the close button goes, and only
// DisplayEvent brings it back, so the waiting and result displays are left through the primary
// button. Badges, the bar and the primary button's action are not reset here.
void Window::CleanUI()
{
    for (const auto& text :
         {primaryWindowText, buttonText, rewardHeaderText, rewardText, playerContributionText,
          playerTeamNameText, opposingTeamNameText, playerPointsText, opposingPointsText})
        text->setText("");
    for (const auto& part : {rewardBox, playerTeamNameBox, opposingTeamNameBox, timerParent, infoPopup})
        part->setActive(false);
    for (const auto& text : {playerPointsText, opposingPointsText}) text->object().setActive(false);
    infoButton->object().setActive(false);
    closeButton->object().setActive(false);
}

// mine is a share from 0 to 1. What the fill leaves uncovered shows the other club's colour, which
// addShares lays underneath.
void Window::showShare(float mine) { playerBarImage->setFillAmount(mine); }

void Window::showBadges(int mine, int other)
{
    playerClubImage->setPicture(badgeOf(mine));
    opposingClubImage->setPicture(badgeOf(other));
}

// The localized text has to carry {0}, which takes the count from membershipCrowns().
static std::string crowns(const char* key, const char* text)
{
    return formatText(Localization::Localize(key, text), event().membershipCrowns());
}

void Window::DisplayEvent()
{
    CleanUI();
    // UpdateTimerText does nothing without myEvent, so it is set before the refresh at the end.
    myEvent = event().myData();
    // Written before the manager is checked, so the contest counts as prompted even if the window
    // closes right after.
    CPlayerPrefs::SetInt("lastCrownClashPrompt", myEvent->id);
    if (!LeaguesManager::IsAvailable()) {
        logError("no leagues manager available, closing Crown Clash popup");
        return CloseWindow();
    }
    timerParent->setActive(true);
    closeButton->object().setActive(true);
    rewardBox->setActive(true);
    // Set after the check above, so closing there leaves refresh with nothing to do.
    showsTime = true;
    if (LeaguesManager::IsAvailableAndInGuild()) {
        showsClubs = true;
        rewardHeaderText->setText(Localization::Localize("prize_pool_upper", "PRIZE POOL"));
        primaryWindowText->setText(
            NetworkConnectivityPinger::Connected()
                ? Localization::Localize("club_most_crowns_wins", "Club with the most Crowns wins!")
                : Localization::Localize("connect_for_udpates", "Internet required for updates!"));
        infoButton->object().setActive(true);
        buttonText->setText(Localization::Localize("play_upper", "PLAY"));
        // The button is shared by all displays, so each one replaces its action along with its
        // label.
        primaryButton->OnConnectionClick = [this](bool connected) {
            CloseWindow();
            LoadGameplayScene(connected);
        };
        playerContributionText->setText(
            crowns("earn_crowns_for_club", "You earned {0} Crowns for your Club!"));
    } else {
        // Without a club there is no real pair of badges to show, so the event supplies two.
        // drawFallbackClubs runs before its two fields are read.
        event().drawFallbackClubs();
        showBadges(event().fallbackMyClubImageIndex, event().fallbackOtherClub);
        primaryWindowText->setText(Localization::Localize(
            "crown_clash_info", "Work with your Club to earn more Crowns than your opponent!"));
        rewardHeaderText->setText(Localization::Localize("rewards_up_to_upper", "REWARDS UP TO"));
        // The largest value wins wherever it stands in the list: 100, 500 and 250 coins give 500.
        // Without rewards it stays 0.
        int most = 0;
        for (const auto& [key, coins] : event().rewardValues()) most = std::max(most, coins);
        rewardText->setText(toText(most));
        buttonText->setText(Localization::Localize("find_club_upper", "FIND CLUB"));
        primaryButton->OnConnectionClick = [this](bool connected) { FindClubButtonClick(connected); };
        playerContributionText->setText(crowns("collected_crowns", "You've collected {0} Crowns!"));
        // Without a club there are no totals to compare, so each side gets half of the bar.
        showShare(0.5f);
    }
    // Draws the clock, crowns and prize at once instead of leaving them until the skipper's next
    // call.
    refresh();
}

// Fills names, crowns and badges from the player's club and the opponent's data. Until both exist
// it returns early and leaves the boxes as they are, which after CleanUI means hidden.
void Window::DisplayClubValues()
{
    const Json& opponent = event().opponentData();
    if (opponent.isNull() || !LeaguesManager::IsAvailableAndInGuild()) return;
    const auto club = LeaguesManager::DAO()->MyGuild();
    const int mine = event().clubCrowns(), theirs = opponent["crowns"].toInt();
    playerTeamNameBox->setActive(true);
    opposingTeamNameBox->setActive(true);
    playerTeamNameText->setText(club->Name);
    opposingTeamNameText->setText(opponent["name"].toText());
    playerPointsText->object().setActive(true);
    opposingPointsText->object().setActive(true);
    playerPointsText->setText(toText(mine));
    opposingPointsText->setText(toText(theirs));
    showBadges(club->AvatarId, opponent["avatar"].toInt());
    // 30 crowns against 10 fill 30 / 40 = 0.75. At 0 to 0 there is nothing to divide by, so the
    // bar keeps the fill it has, which is a half as addShares makes it.
    if (mine + theirs > 0) showShare(static_cast<float>(mine) / static_cast<float>(mine + theirs));
}

// A reward key is multiplied by the capacities of both clubs and compared with the crowns of both.
// With capacities of 50 and 40, key 2 is reached at 2 * 90 = 180 crowns. The highest key reached
// gives the prize, and a "+" follows as long as a higher one remains.
void Window::DisplayCurrentPrize()
{
    const Json& opponent = event().opponentData();
    if (opponent.isNull()) return;
    int capacity = 0, theirs = 0;
    // Without both numbers no threshold can be worked out, so the prize text is left as it was.
    if (!opponent["capacity"].read(capacity)) return logError("unable to parse opposing club capacity");
    if (!opponent["crowns"].read(theirs)) return logError("unable to parse opposing club crowns");
    capacity += event().clubCapacity();
    const int all = event().clubCrowns() + theirs;
    int prize = 0;
    bool last = false;
    const auto& rewards = event().rewardValues();
    for (size_t i = 0; i < rewards.size(); i++) {
        const auto key = parseInt(rewards[i].first);
        // Stops at the first key out of reach, so the rewards have to be sorted by rising key. A
        // key that isn't a number ends the search as well.
        if (!key || all < *key * capacity) break;
        prize = rewards[i].second;
        // Ends up true only if the final entry was reached too, when there is nothing higher for a
        // "+" to promise.
        last = i + 1 == rewards.size();
    }
    // If the loop yields no prize, the entry with key 0 supplies it, wherever it stands in the
    // list.
    if (prize == 0)
        for (const auto& [key, coins] : rewards)
            if (key == "0") prize = coins;
    rewardText->setText(toText(prize) + (last ? "" : "+"));
}

void Window::UpdateTimerText()
{
    if (!myEvent) return;
    const TimeSpan remaining = myEvent->timeEnd - DateTimeCheat::UtcNow();
    // Past the end the contest gives way to the waiting state. Clearing showsTime keeps later
    // refreshes from sending the request and switching again.
    if (remaining < TimeSpan()) {
        event().PutData(0); // asks how it stands
        CleanUI();
        showsTime = false;
        DisplayInBetweenState();
        return;
    }
    // Days, hours, minutes and seconds, the last three padded to two digits: 1 day, 2 hours, 3
    // minutes and 4 seconds read 1:02:03:04.
    timerText->setText(formatText("{0}:{1:00}:{2:00}:{3:00}", remaining.daysPart(), remaining.hoursPart(),
                                  remaining.minutesPart(), remaining.secondsPart()));
}

// One display for two waits, told apart by the opponent's data: none yet means that a match is
// still being sought, otherwise the contest is over and its reward outstanding. The club check has
// to come first because the badge below is read from MyGuild().
void Window::DisplayInBetweenState()
{
    CleanUI();
    if (!LeaguesManager::IsAvailableAndInGuild()) return CloseWindow();
    const Json& opponent = event().opponentData();
    primaryWindowText->setText(
        opponent.isNull() ? Localization::Localize("crown_clash_findClub",
                                                   "Please wait while we find a match for your Club!")
                          : Localization::Localize("crown_clash_complete",
                                                   "Event Complete! Your reward will be available soon!"));
    buttonText->setText(Localization::Localize("continue_upper", "CONTINUE"));
    primaryButton->OnConnectionClick = [this](bool) { CloseWindow(); };
    playerClubImage->setPicture(badgeOf(LeaguesManager::DAO()->MyGuild()->AvatarId));
    opposingClubImage->setPicture(opponent.isNull() ? missingOpponentClubImage.get()
                                                    : badgeOf(opponent["avatar"].toInt()));
    opposingClubImage->setColor(opponent.isNull() ? palette().ink
                                                  : Color::white()); // the question mark is drawn in white
}

// A reward of at least 1 is a win; anything less is a loss, which leaves the prize box hidden. The
// button leads to CollectReward in both cases, so a lost contest is settled there too.
void Window::DisplayCrownClashResult()
{
    const int reward = event().getRewardData()["reward"].toInt(10);
    CleanUI();
    primaryButton->OnConnectionClick = [this](bool connected) { CollectReward(connected); };
    const bool won = reward >= 1;
    primaryWindowText->setText(won ? Localization::Localize("your_club_won_upper", "YOUR CLUB WON!")
                                   : Localization::Localize("your_club_lost", "Your Club Lost."));
    buttonText->setText(won ? Localization::Localize("collect_upper", "COLLECT")
                            : Localization::Localize("continue_upper", "CONTINUE"));
    event().drawFallbackClubs();
    showBadges(event().fallbackMyClubImageIndex,
               event().fallbackOtherClub); // where the player has left the club
    // Comes after the fallback badges because it overwrites them when club and opponent are known.
    // In the other order the real ones would be lost.
    DisplayClubValues();
    playerContributionText->setText(crowns("earn_crowns_for_club", "You earned {0} Crowns for your Club!"));
    if (!won) return;
    rewardHeaderText->setText(Localization::Localize("prize_pool_upper", "PRIZE POOL"));
    rewardText->setText(toText(reward));
    rewardBox->setActive(true);
}

void Window::CollectReward(bool)
{
    const int coins = event().CollectReward();
    // Done before the coins are checked, so the event buttons vanish after a loss too.
    for (auto* button : findObjects<LVEventButton>())
        if (button->event_button) button->event_button->object().setActive(false);
    if (coins < 1) return CloseWindow();
    // Blocks a second press while the coins are being counted. The window closes when the
    // collector reports that it is done.
    primaryButton->setInteractable(false);
    coinCollector->OnCompleteCallback = [this] { CloseWindow(); };
    // The balance is read after CollectReward and taken to include the coins, so the count starts
    // below it: with 300 credits and 50 coins it runs from 250 to 300.
    const Decimal balance = App::Player()->credits();
    coinCollector->Play(balance - coins, balance);
}

void Window::LoadGameplayScene(bool)
{
    auto& game = App::getBehavior().metaGameBehavior();
    // Read once, before a scene change, since it decides both the access point for the analytics
    // and whether there is a scene to load. Outside the lobby, closing the window is enough.
    const bool inLobby = game.getActiveSceneType() == SceneType::Lobby;
    AmplitudePlugin::setLastFeatureAccessPoint(inLobby ? AmplitudePlugin::crowncvc_lobby_event_button
                                                       : AmplitudePlugin::crowncvc_gameplay_event_button);
    if (inLobby) game.LoadScene(SceneType::Game);
}

// Opens the leagues only if the press found a connection, the manager is available and its first
// response succeeded. Otherwise the message about the internet comes up. This window closes in
// both cases.
void Window::FindClubButtonClick(bool result)
{
    const auto leagues = LeaguesManager::Instance();
    if (result && LeaguesManager::IsAvailable() && leagues->InitialResponseSuccess())
        openLeagues();
    else if (const auto popup = LVWindowManager::Instance()->ShowUGUIFlyOut<LVMessagePopup>())
        popup->SetupInternetRequired();
    CloseWindow();
}

// Serves the info button as well as the cover behind the table, so the same call opens and closes
// it. The rows are written only on opening, from the capacities of that moment.
void Window::ToggleInfo()
{
    infoPopup->setActive(!infoPopup->active());
    if (!infoPopup->active()) return;
    int capacity = 0;
    if (!event().opponentData()["capacity"].read(capacity))
        return logError("unable to parse opposing club capacity");
    size_t row = 0;
    for (const auto& [key, coins] : event().rewardValues()) {
        // Key 0 needs no crowns and gets no row, which is why rows are counted apart from the
        // entries.
        if (key == "0") continue;
        const size_t i = row++;
        // build() makes five rows; rewards past those are logged and left out.
        if (i >= infoReqText.size() || i >= infoRewardText.size()) {
            logError("not enough ui elements for the crown clash rewards");
            continue;
        }
        if (const auto needed = parseInt(key)) {
            // The same threshold as in DisplayCurrentPrize: key 3 with capacities of 50 and 40
            // gives 270.
            infoReqText[i]->setText(wholeNumber(*needed * (capacity + event().clubCapacity())));
            infoRewardText[i]->setText(wholeNumber(coins));
        }
    }
}

void Window::CloseWindow() { FBGWindow::CloseWindow(object()); }

// -------------------------------------------------------------------------------------------------- pieces

static void build(SceneObject& window, Window& content)
{
    Card card = addCard(window, {"club_vs_club_upper", "CLUB VS CLUB"}, 940);
    card.object.get<ColumnLayout>()->spacing = 24;
    content.closeButton = card.close;
    content.timerText = addWords(addDarkPlate(card, {middle, {}, {330, 72}}), "", 44, Color::white(),
                                 {middle, {}, {290, 60}});
    content.timerParent = content.timerText->object().parent();
    content.primaryWindowText = addParagraph(card, "", 50);

    SceneObject& clubs = addArea(card, "Clubs", {middle, {}, {788, 400}});
    // edge.x picks the side, 0 for left and 1 for right, and mirrors the offsets and the text
    // alignment. The refs come from the caller, so one lambda fills the members of both clubs.
    const auto side = [&](Vec2 edge, Ref<Image>& badge, Ref<Text>& name, Ref<SceneObject>& box,
                          Ref<Text>& points) {
        const float x = edge.x == 0 ? 10.f : -10.f;
        badge = addArea(clubs, "Badge", {edge, {x, 0}, {220, 220}}).add<Image>();
        SceneObject& plate = addArea(clubs, "Name", {{edge.x, 0}, {x, 94}, {340, 60}});
        box = plate;
        name = addWritten(plate, 40, palette().ink, {middle, {}, {340, 60}});
        name->setAlign(edge.x == 0 ? TextAlign::Left : TextAlign::Right);
        points = addWords(clubs, "", 46, Color::white(),
                          {{edge.x, 0}, {edge.x == 0 ? 46.f : -46.f, 12}, {150, 60}});
        points->setAlign(edge.x == 0 ? TextAlign::Left : TextAlign::Right);
    };
    SceneObject& track = addDarkPlate(clubs, {bottom, {0, 8}, {788, 72}});
    // The returned image is just the player's part of the track, and its fill is what showShare
    // sets.
    content.playerBarImage = addShares(track, 8, "2F78C8");
    side({0, 1}, content.playerClubImage, content.playerTeamNameText, content.playerTeamNameBox,
         content.playerPointsText);
    side({1, 1}, content.opposingClubImage, content.opposingTeamNameText, content.opposingTeamNameBox,
         content.opposingPointsText);
    addPicture(clubs, "picture/crown", {top, {0, -40}, {180, 160}}).keepAspect = true;

    content.playerContributionText = addWords(card, "", 42, {middle, {}, {788, 60}});
    SceneObject& prize = addPicture(card, "panel/row", {middle, {}, {640, 130}}).object();
    content.rewardBox = prize;
    content.rewardHeaderText = addWords(prize, "", 38, palette().ink, {leftEdge, {30, 0}, {330, 90}});
    content.rewardHeaderText->setWrapping(false);
    addPicture(prize, "coin", {rightEdge, {-190, 0}, {76, 76}});
    content.rewardText = addWords(prize, "", 60, palette().ink, {rightEdge, {-26, 0}, {155, 90}});
    auto& go = addNetworkedButton(card, "");
    go.object().setName("Crown Button");
    content.primaryButton = go;
    content.buttonText = go.label;
    KitButton& info = addRoundButton(card, "info", {topLeft, {-24, 24}, {92, 92}});
    // Takes the button out of the card's column, so it keeps its corner and the other rows don't
    // make room for it.
    info.object().add<LayoutEntry>().ignored = true;
    content.infoButton = info;

    // A press anywhere takes the table away again.
    SceneObject& cover = addFilling(window, "Prizes");
    cover.add<Image>().setColor(Color::black().withAlpha(0.45f));
    content.infoPopup = cover;
    SceneObject& table = addPicture(cover, "panel/card", {middle, {}, {700, 640}}).object();
    for (int i = 0; i < 5; i++) {
        // Rows run from 200 down to -200 in steps of 100. The same index in both vectors means the
        // same row, which ToggleInfo relies on.
        const float y = 200 - 100 * static_cast<float>(i);
        addPicture(table, "picture/crown", {middle, {-260, y}, {64, 60}}).keepAspect = true;
        content.infoReqText.push_back(addWords(table, "", 46, palette().ink, {middle, {-110, y}, {190, 64}}));
        addPicture(table, "coin", {middle, {80, y}, {60, 60}});
        content.infoRewardText.push_back(
            addWords(table, "", 46, palette().ink, {middle, {210, y}, {170, 64}}));
    }
    auto& hide = cover.add<Button>();
    hide.transition = Selectable::Transition::None;
    hide.clicked.add(content, &Window::ToggleInfo);
    cover.setActive(false);

    content.missingOpponentClubImage = skin("icon/help");
    content.coinCollector = window.add<GridCoinCollectAnimationInstantiator>();
    content.coinCollector->statViewEnabledByDefault = false;
}
static const WindowTemplate<Window> window{build};
