/*
 * Leads the player from the lobby or a level into the clubs' scene and deals with coins that wait
 * on the way. The entry button redraws itself from the shared leagues data when a sync, profile,
 * club or language notice arrives, and the flags set in that redraw steer the next click. Unless a
 * reward is waiting, a click opens the loading popup for a club member and the benefits window for
 * others, whose join button leads to the same popup. The popup waits, has the manager refresh its
 * data, loads the scene on top of the current one, and closes when that scene is unloaded or the
 * connection is lost.
 */
#include "leagues/leagues_entry.h"

#include "app/app.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/server/kept_rewards.h"
#include "leagues/shorthands.h"
#include "leagues/windows/message_windows.h"
#include "leagues/windows/tour_windows.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "player/currency_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/cameras/camera_manager_ugui.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/side_button.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/api/json_api_requester.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/advertising/ads.h"
#include "social/analytics/services/amplitude_plugin.h"

using Entry = LeaguesEntryButton;
using Benefits = LVLeaguesBenefitsWindow;
using Loading = LVLeaguesLoadingPopup;

void openLeagues()
{
    LVWindowManager::Instance()->ShowUGUIMonolith<Loading>();
    if (const auto cameras = CameraManagerUGUI::Instance()) cameras->TakeCameraStateSnapshot();
}

// Both callers run this just before openLeagues, so the access point is already set when the
// loading popup is queued. From a level, a running daily challenge is told apart from ordinary
// play.
static void rememberEntrance(bool fromLevel)
{
    using From = AmplitudePlugin;
    From::setLastFeatureAccessPoint(!fromLevel ? From::leagues_lobby_theleague_button
                                    : LVDailyChallengeManager::PlayingChallenge()
                                        ? From::leagues_dc_league_button
                                        : From::leagues_gameplay_leagues_button);
}

// ---------------------------------------------------------------------------------------------- the button

void Entry::onCreate()
{
    // Collecting a reward moves the icon away from here, and OnCollectDailyAnimationComplete needs
    // the place to put it back.
    rewardIconPlace = rewardIcon->transform().anchoredPosition();
    networkedButton->OnConnectionClick = [this](bool connected) { OnConnectionClick(connected); };
    for (const char* name :
         {"OnServerSync", "OnMyProfileUpdate", "OnMyGuildUpdate", Localization::ON_LOCALIZE})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // The notices only report later changes, so the first state has to be worked out here.
    CheckActive();
}

void Entry::receivers(Receivers& on)
{
    // The same names as in onCreate: there the button subscribes, here each name is tied to its
    // method. A name added to one list needs adding to the other.
    for (const char* name :
         {"OnServerSync", "OnMyProfileUpdate", "OnMyGuildUpdate", Localization::ON_LOCALIZE})
        on(name, &Entry::CheckActive);
}

void Entry::CheckActive()
{
    const auto leagues = LeaguesManager::Instance();
    // The order matters: IsAvailable is false when there is no manager, so the null pointer isn't
    // followed. The first reply must also have arrived, as the texts and rewards come from its
    // data.
    const bool open = LeaguesManager::IsAvailable() && leagues->InitialResponseSuccess();
    networkedButton->object().setActive(open);
    object().getOrAdd<LayoutEntry>().ignored = !open; // leaves no gap
    if (open) UpdateButtonUI();
}

// Redraws label, badge and bubble from the current data, and decides through the two showing flags
// what OnConnectionClick will do. It must run again after a change to the reward amounts, or the
// click would follow outdated flags.
void Entry::UpdateButtonUI()
{
    const auto club = data().MyGuild();
    if (club)
        labelText->setText(gameButton ? Localization::Localize("club_upper", "CLUB") : club->Name);
    else
        labelText->setText(gameButton ? Localization::Localize("leagues_upper", "LEAGUES")
                                      : Localization::Localize("the_league_upper", "THE LEAGUE"));
    clubAvatarImage->object().setActive(club != nullptr);
    if (defaultImage) defaultImage->object().setActive(!club);
    if (club) clubAvatarImage->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(club->AvatarId));
    LeaguesUIManager::openDirectlyToContainer = club ? 1 : -1;

    // Cleared before the early return, so that a button without a tooltip goes straight to the
    // club or the benefits window when clicked.
    showingFreeCoins = showingDailyReward = false;
    if (!rewardAvailableTooltip) return;
    // Above zero an amount is coins to collect, 0 is nothing, and -1 marks an offer of coins to a
    // player who should join a club.
    const Decimal season = data().SeasonRewardAmount, daily = data().DailyRewardAmount;
    std::string news;
    // This sets no flag, so the click opens the clubs as usual. With a season amount of 500 whose
    // results needn't be shown this session, no branch matches and the bubble stays hidden.
    if (!gameButton && season > 0 && data().needToShowSeasonResultsThisSession) {
        news = Localization::Localize("season_reward_upper", "SEASON REWARD");
    } else if (!gameButton && season == -1) {
        news = Localization::Localize("free_coins_upper", "FREE COINS");
        showingFreeCoins = true;
    } else if (gameButton && (club ? daily > 0 : daily == -1)) {
        showingDailyReward = true;
    }
    // The daily reward has no words, so its flag must switch the tooltip on by itself. In the
    // level the tooltip is a bare coin, hence the check for a missing text below.
    rewardAvailableTooltip->setActive(!news.empty() || showingDailyReward);
    if (Text* text = rewardAvailableTooltip->getBelow<Text>(true); text && !news.empty()) text->setText(news);
}

void Entry::OnConnectionClick(bool connected)
{
    const auto windows = LVWindowManager::Instance();
    // Takes the marker by reference and clears it, so each offer is made once; the redraw then
    // drops the bubble that announced it.
    const auto offerClub = [&](Decimal& marker) {
        windows->ShowUGUIMonolith<Benefits>();
        marker = 0;
        UpdateButtonUI();
    };
    if (!connected) {
        windows->ShowUGUIMonolith<LVMessagePopup>()->SetupInternetRequired();
    } else if (showingDailyReward) {
        // The amount is read again because the flag dates from the last redraw, and the data may
        // have changed since.
        if (data().DailyRewardAmount == -1 && !data().MyGuild())
            offerClub(data().DailyRewardAmount);
        else if (data().DailyRewardAmount > 0)
            collectDailyReward();
    } else if (showingFreeCoins) {
        if (data().SeasonRewardAmount == -1) offerClub(data().SeasonRewardAmount);
    } else if (data().MyGuild()) {
        rememberEntrance(gameButton);
        openLeagues();
        UpdateButtonUI();
    } else {
        // The level's button never announces the season offer, so the marker can still be -1 here.
        // The benefits window makes the same offer, and clearing the marker keeps the lobby from
        // announcing it again.
        if (data().SeasonRewardAmount == -1) data().SeasonRewardAmount = 0;
        windows->ShowUGUIMonolith<Benefits>();
    }
}

// The coins are the player's before anything moves, so that nothing is lost if the app ends meanwhile.
void Entry::collectDailyReward()
{
    // Must be read before the collection adds to the balance. With 200 coins and a reward of 50,
    // playCoins later counts from 200 to 250.
    const Decimal before = CurrencyController::GetBalance();
    const Decimal reward = KeptRewards::collectDaily(data());
    // Only the level's button is given this component. That holds because showingDailyReward, the
    // one way to get here, is never set for the lobby's button.
    object().get<GridCoinCollectAnimationInstantiator>()->reward = holdBack(reward);
    UpdateButtonUI();
    rewardIcon->setActive(true);
    // An earlier collection left the icon transparent, see playCoins.
    rewardIcon->get<Image>()->setAlpha(1);
    // Rise, shake and coins follow one another through callbacks. The old balance is captured by
    // value, because this method has long returned when they run.
    moveYTo(*rewardIcon, 110, 0.5f).onComplete([this, before] {
        shakeMove(*rewardIcon, 1, {10, 10, 0}, 10, 90).onComplete([this, before] { playCoins(before); });
    });
}

void Entry::playCoins(const Decimal& before)
{
    // Made transparent rather than inactive, because the sparks lie below this object and the
    // coins start from it. It is switched off when the coins have landed.
    rewardIcon->get<Image>()->setAlpha(0);
    if (auto* sparks = rewardIcon->getBelow<Particles>(true)) sparks->play();
    playSound("WordStarredSuccess");
    auto& coins = *object().get<GridCoinCollectAnimationInstantiator>();
    coins.startAt(*rewardIcon);
    coins.OnCompleteCallback = [this] { OnCollectDailyAnimationComplete(); };
    coins.Play(before, CurrencyController::GetBalance());
}

// Puts the icon back for the next reward and reports the new balance only now, when the coins have
// finished flying.
void Entry::OnCollectDailyAnimationComplete()
{
    rewardIcon->transform().setAnchoredPosition(rewardIconPlace);
    rewardIcon->setActive(false);
    CurrencyController::HandleBalanceChanged();
    UpdateButtonUI();
}

static SceneObject& addNewsBubble(SceneObject& button)
{
    Text& news = addBubble(button, "", {top, {0, -10}, {290, 92}});
    news.setFontSize(36);
    // The bubble around the text is returned, so that hiding the tooltip hides both, while
    // UpdateButtonUI still finds the text below it.
    return *news.object().parent();
}

// Beside the wheel there is no room for words.
static SceneObject& addWaitingCoin(SceneObject& button)
{
    SceneObject& coin = addPicture(button, "coin", {topRight, {10, 10}, {46, 46}}).object();
    coin.setName("Club Reward");
    coin.add<Drift>().sway = {0, 4};
    return coin;
}

// Makes two nested objects. The entry component sits on the outer one, which stays active and
// keeps receiving notices while CheckActive hides the inner button.
static UGUINetworkedButton& addEntryButton(SceneObject& parent, Vec2 size)
{
    SceneObject& place = addArea(parent, "Leagues Button", {middle, {}, size});
    auto& button = addNetworkedButton(place, {"the_league_upper", "THE LEAGUE"}, ButtonKind::Secondary,
                                      {middle, {}, size});
    button.object().setName("Leagues");
    return button;
}

// The club's badge takes the trophy's place.
static Entry& addEntry(UGUINetworkedButton& button, Text& label, Image& trophy, SceneObject& news)
{
    // The entry's onCreate reads the button and the reward icon, so the references must be filled
    // in before it runs.
    auto& entry = button.object().parent()->add<Entry>();
    entry.networkedButton = button;
    entry.labelText = label;
    // The label may show a club's name, which has to appear as written and not be read as markup.
    label.setRich(false);
    entry.defaultImage = trophy;
    // The badge copies the trophy's anchor, position and size, since UpdateButtonUI swaps one for
    // the other in the same spot.
    const Transform& place = trophy.transform();
    entry.clubAvatarImage =
        addArea(button.face->object(), "Club", {place.anchorMin(), place.anchoredPosition(), place.size()})
            .add<Image>();
    // Like the coin icon and the bubble below, the badge lies over the button and must let taps
    // through to it.
    entry.clubAvatarImage->takesInput = false;
    Image& icon = addPicture(button.object(), "picture/coins", {top, {0, 0}, {90, 90}});
    icon.takesInput = false;
    icon.object().setActive(false);
    entry.rewardIcon = icon.object();
    entry.rewardAvailableTooltip = news;
    for (Graphic* part : news.allBelow<Graphic>(true)) part->takesInput = false;
    news.setActive(false);
    return entry;
}

Entry& addLeaguesGameButton(SceneObject& slot, SceneObject& game)
{
    auto& button = addEntryButton(slot, {sideButtonSize, sideButtonSize});
    makeRound(button);
    // The round button has no room for its own label, so a caption takes its part as the text that
    // UpdateButtonUI fills.
    button.label->setEnabled(false);
    Text& caption = addCaption(button.object(), "");
    Image& trophy = addFacePicture(button, "picture/trophy");
    Entry& entry = addEntry(button, caption, trophy, addWaitingCoin(button.object()));
    entry.gameButton = true;
    // Its hidden counter lies where the level shows the player's coins, so that they fly there.
    auto& coins = entry.object().add<GridCoinCollectAnimationInstantiator>();
    coins.statViewParentXfm = game;
    coins.statViewEnabledByDefault = false;
    coins.disableWhenComplete = true;
    return entry;
}

static void addLeaguesTab(SceneObject& row)
{
    auto& button = addEntryButton(row, lobbyTabSize);
    Image& trophy = dressAsLobbyTab(button, "picture/trophy");
    addEntry(button, *button.label, trophy, addNewsBubble(button.object())).gameButton = false;
}
// Nothing here calls addLeaguesTab; the lobby gets it through this entry.
static const LobbyEntry lobby{30, addLeaguesTab};

// ------------------------------------------------------------------------------------------------ benefits

void Benefits::onCreate()
{
    joinClubButton->OnConnectionClick = [this](bool connected) { OnConnectionClick(connected); };
    showInfoButton->clicked.add(*this, &Benefits::onClick_ShowInfo);
}

void Benefits::OnConnectionClick(bool connected)
{
    if (connected) {
        // The window can be opened from both places and keeps no note of which, so the current
        // scene is asked instead of a flag.
        rememberEntrance(SceneDictator::IsInGameScene());
        openLeagues();
    } else {
        LVWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>()->SetupInternetRequired();
    }
    // Closes in both cases; without a connection the message takes this window's place.
    FBGWindow::CloseWindow(object());
}

void Benefits::onClick_ShowInfo()
{
    const auto windows = LVWindowManager::Instance();
    // Closing the help brings the benefits back. The action captures nothing, because this window
    // is already closed by the time it runs.
    if (const auto help = windows->ShowUGUIMonolith<LeaguesHelp_Window>(true))
        closeAction(*help) = [] { LVWindowManager::Instance()->ShowUGUIMonolith<Benefits>(true); };
    FBGWindow::CloseWindow(object());
}

static void buildBenefits(SceneObject& window, Benefits& content)
{
    Card card = addWindowCard(window, {"join_the_league_upper", "JOIN THE LEAGUE"});
    SceneObject& badges = addArea(card, "Badges", {middle, {}, {700, 250}});
    static constexpr struct {
        int badge;
        float x, y, size;
    } places[] = {{3, -210, -14, 190}, {8, 210, -14, 190}, {0, 0, 0, 250}};
    // The two side badges overlap the middle one slightly: it reaches 125 to the right, and the
    // right badge starts at 210 - 95 = 115. Together they span 610 of the area's 700.
    for (const auto& place : places)
        addArea(badges, "Badge", {middle, {place.x, place.y}, {place.size, place.size}})
            .add<Image>()
            .setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(place.badge));
    static const std::pair<const char*, Words> benefits[] = {
        {"picture/trophy", {"league_benefit_play", "Everything you earn helps your club climb."}},
        {"picture/coins", {"league_benefit_coins", "Get coins each day, and more at the end of each week."}},
        {"icon/chat", {"league_benefit_chat", "Meet others who love words."}}};
    for (const auto& [picture, words] : benefits) {
        SceneObject& row = addArea(card, "Benefit", {middle, {}, {708, 112}});
        Image& sign = addPicture(row, picture, {leftEdge, {8, 0}, {92, 92}});
        // Files under "icon" are tinted with the accent colour, while those under "picture" keep
        // their own colours. The prefix alone decides, so a new benefit's picture must be in the
        // fitting folder.
        if (std::string(picture).starts_with("icon")) sign.setColor(palette().accent);
        Text& text = addWords(row, words, 42, palette().ink, {rightEdge, {}, {580, 110}});
        text.setAlign(TextAlign::Left);
    }
    content.joinClubButton = addNetworkedButton(card, {"join_club", "JOIN CLUB"});
    content.showInfoButton = addButton(card, {"more_info_upper", "HOW IT WORKS"}, ButtonKind::Secondary);
}
static const WindowTemplate<Benefits> benefits{buildBenefits};

// ------------------------------------------------------------------------------------------------- loading

const std::vector<std::pair<std::string, std::string>> Loading::hints{
    {"league_loading_hint_1", "Earn Golden Apples by making word streaks"},
    {"league_loading_hint_2", "The top 2 clubs in a group move up in the League!"},
    {"league_loading_hint_3", "The bottom 4 clubs in a group move down in the League"},
    {"league_loading_hint_4", "Increase club level to increase maximum members"},
    {"league_loading_hint_5", "Join a club to earn rewards each week!"},
    {"league_loading_hint_6", "Each season lasts for one week"}};

void Loading::onFirstFrame()
{
    // The popup stays open behind the clubs' scene, and the scene's unloading is what ends it.
    if (const auto scenes = SceneDictator::Instance())
        scenes->OnSceneUnloaded.add(*this, [this](SceneType type) {
            if (type == SceneType::Leagues) FBGWindow::CloseWindow(object());
        });
    NotificationCenter::DefaultCenter().AddObserver(
        *this, NetworkConnectivityPinger::NOTIF_NETWORK_CONNECT_RESPONSE);
}

void Loading::receivers(Receivers& on)
{
    on("OnDataUpdate", &Loading::OnDataUpdate);
    on("OnError_Null_Response", &Loading::OnError_Null_Response);
    on(NetworkConnectivityPinger::NOTIF_NETWORK_CONNECT_RESPONSE, &Loading::OnNetworkConnectivityResponse);
}

void Loading::onEnable()
{
    const auto& [key, text] = Random().pick(hints);
    hintText->setText(Localization::Localize(key, text));
    NotificationCenter::DefaultCenter().PostNotification(this, "OnLoadingLeagues");
    // A wait left from an earlier showing would otherwise finish too and start a second request.
    stopAllRoutines();
    startRoutine(DelayLoadLeagues());
}

void Loading::onDisable()
{
    // The flag is static and outlives the popup. Left set, LoadingLeagues would go on reporting a
    // load after the popup was closed during its wait.
    loadingLeagues = false;
    if (const auto scenes = SceneDictator::Instance()) scenes->OnSceneUnloaded.remove(*this);
    for (const char* name :
         {"OnDataUpdate", "OnError_Null_Response", NetworkConnectivityPinger::NOTIF_NETWORK_CONNECT_RESPONSE})
        NotificationCenter::DefaultCenter().RemoveObserver(*this, name);
}

// Nothing is requested and no data notice is heard for the first seven seconds. After that the
// popup subscribes and lets the manager refresh; the scene is loaded by OnDataUpdate, not here.
Routine Loading::DelayLoadLeagues()
{
    loadingLeagues = true;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
    co_await seconds(7);
    const auto leagues = LeaguesManager::Instance();
    if (!leagues) {
        logError("defaulting to data being available.", this);
        // Without a manager no notice would ever come, so the load goes ahead at once.
        OnDataUpdate();
        co_return;
    }
    // Subscribed before the refresh, so that its answer can't be missed.
    for (const char* name : {"OnDataUpdate", "OnError_Null_Response"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // A failed request gives the player a way out, but only while data is still awaited; once the
    // scene is loading, the button stays hidden.
    leagues->onRequestFailed.add(*this, [this] { closeButton->object().setActive(loadingLeagues); });
    // Without the reset the requests would wait for whatever is left of the old intervals.
    leagues->ResetRefreshTime();
    leagues->Refresh();
}

void Loading::OnDataUpdate()
{
    // Late notices are dropped here. Together with unsubscribing, this keeps a second update from
    // loading the scene twice.
    if (!running() || !loadingLeagues) return;
    for (const char* name : {"OnDataUpdate", "OnError_Null_Response"})
        NotificationCenter::DefaultCenter().RemoveObserver(*this, name);
    WaitLoadLeagues();
}

void Loading::WaitLoadLeagues()
{
    // An earlier failure may have shown the button, and the popup mustn't be closed while the
    // scene comes in.
    closeButton->object().setActive(false);
    // Additive, so the lobby or level stays loaded and is there again when the clubs' scene is
    // unloaded.
    Scenes::load(leaguesSceneName(), LoadMode::Additive);
    loadingLeagues = false;
}

void Loading::OnNetworkConnectivityResponse()
{
    if (!NetworkConnectivityPinger::Connected()) OnError_Null_Response();
}

void Loading::OnError_Null_Response()
{
    // An empty reply alone doesn't end the loading: while the server can be reached, the popup
    // stays and waits on. This also covers the call from OnNetworkConnectivityResponse.
    if (App::ApiRequester() && JsonApiRequester::Reachable()) return;
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnError_Null_Response");
    FBGWindow::CloseWindow(object());
    if (const auto popup = LVWindowManager::Instance()->ShowUGUIMonolith<LVMessagePopup>(true))
        tell(*popup, Localization::Localize("connection_lost_upper", "CONNECTION LOST"),
             Localization::Localize("league_requires_connection", "Leagues Requires a Network Connection"),
             Localization::Localize("return_home_upper", "RETURN HOME"));
}

static void buildLoading(SceneObject& window, Loading& content)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::DARKEN;
    Card card = addWindowCard(window, {"the_league_upper", "THE LEAGUE"});
    content.closeButton = card.close;
    // Hidden until a request fails, see DelayLoadLeagues.
    card.close->object().setActive(false);
    SceneObject& picture = addArea(card, "Picture", {middle, {}, {700, 330}});
    Image& glow = addPicture(picture, "shape/glow", {middle, {}, {430, 430}});
    glow.setColor(palette().accent.withAlpha(0.35f));
    Image& trophy = addPicture(picture, "picture/trophy", {middle, {0, 0}, {250, 250}});
    trophy.object().add<Drift>().sway = {0, 16};
    content.hintText = addParagraph(card, "", 48);
    SceneObject& dots = addRow(card, 60, 26);
    for (int i = 0; i < 3; i++) {
        Image& dot = addPicture(dots, "shape/circle", {middle, {}, {30, 30}});
        dot.setColor(palette().accent);
        // Each dot shrinks to 0.4 and grows back, half a second each way. Delays of 0, 0.17 and
        // 0.34 seconds make the movement run along the row like a wave.
        scaleTo(dot.object(), 0.4f, 0.5f)
            .ease(Ease::InOutSine)
            .loops(-1, Repeat::ToAndFro)
            .delay(0.17f * static_cast<float>(i));
    }
}
static const WindowTemplate<Loading> loading{buildLoading};
