/*
 * Builds two settings windows, a full one that also serves as the pause window and a small one
 * that leads back to the menu, and carries out their buttons. In both, the static build() makes
 * the rows and fills the members, onCreate() ties them to handlers and notices, and onEnable()
 * sets what depends on the present state of game, ads and login. The login and its coin bonus sit
 * in a shared base, whose virtual SetFacebookButtons() runs on opening and again on a login
 * notice. Handlers that open another window do so before they close their own, and several leave a
 * close action or callback there as the way back.
 */
#include "levels/windows/settings_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/values/format.h"
#include "engine/ui/layout.h"
#include "levels/windows/help_popups.h"
#include "levels/windows/menu_popup.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/audio_switches.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/language_select_popup.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/analytics/tracking_component.h"
#include "social/invites/invite_window.h"
#include "social/network/sharing.h"
#include "social/network/social_network.h"
#include "social/reminders/notification_switches.h"
#include "social/reminders/notifications.h"
#include "social/reminders/review.h"
#include "social/support.h"

#include <algorithm>

// -------------------------------------------------------------------------------------------- both windows

void SocialSettings::observe()
{
    // The notice is named by text here and mapped to its method in receivers(), so both places
    // must use the same text.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnFacebookPluginUpdate");
}

// Works everything out anew from the player and the plugin, so it may run as often as needed. An
// empty online_fb_id means that the bonus is still due.
void SocialSettings::SetFacebookButtons()
{
    isFbCherry = App::Player()->Properties().online_fb_id.empty();
    Button_FbConnect->object().setActive(FacebookPlugin::TaskAvailable(TASK_LOGIN));
    FbConnectRewardGroup->setActive(isFbCherry);
    FbConnectRewardAmount->setText(
        formatted(App::getGameEcon().fbConnectBonus, App::getGameEcon().numberFormatInt));
    Button_FbShare->object().setActive(FacebookPlugin::IsLoggedIn());
    // An empty row would leave a gap.
    SceneObject& row = *Button_FbConnect->object().parent();
    // Must come after both buttons are set, since it reads their state: the row stays as long as
    // one of them is shown.
    row.setActive(Button_FbConnect->object().active() || Button_FbShare->object().active());
}

// The animation counts up to the present balance, so the bonus has to be in credits() already:
// with 350 coins and a bonus of 100 it runs from 250 to 350. isFbCherry must be read before
// SetFacebookButtons(), which overwrites it. That call is virtual, so the open window's own
// version runs.
void SocialSettings::OnFacebookPluginUpdate()
{
    if (isFbCherry && FacebookPlugin::IsLoggedIn()) {
        isFbCherry = false;
        const Decimal coins = App::Player()->credits();
        if (coinsAnim) coinsAnim->Play(coins - App::getGameEcon().fbConnectBonus, coins);
    }
    SetFacebookButtons();
}

void SocialSettings::connect()
{
    if (!FacebookPlugin::TaskAvailable(TASK_LOGIN)) return;
    // Set before the task starts and after the check above, so a click that starts no login leaves
    // the intent as it was.
    TrackingComponent::setCurrentIntent(AppPauseIntent::Facebook);
    FacebookPlugin::PerformTask(TASK_LOGIN);
}

void SocialSettings::UpdateLayout()
{
    // The routine is started only while the object is active in the scene; a hidden window gets
    // its layout from onEnable() when it opens.
    if (object().activeInScene()) startRoutine(layOut());
}

Routine SocialSettings::layOut()
{
    // Waits so that all rows shown or hidden during this frame are counted in one layout.
    co_await endOfFrame();
    if (auto* layout = object().getBelow<Layout>()) layOutNow(layout->object());
}

// Two to a row; one alone takes it all.
static SceneObject& addButtonRow(SceneObject& parent)
{
    SceneObject& row = addRow(parent, 116);
    auto* layout = row.get<LineLayout>();
    // Both flags are needed for the row to fill its width, whether one button or two are showing.
    layout->sizeChildren = layout->spread = true;
    return row;
}

void SocialSettings::buildSocial(SceneObject& card)
{
    SceneObject& row = addButtonRow(card);
    auto& connect = addNetworkedButton(row, {"connect_upper", "CONNECT"}, ButtonKind::Secondary,
                                       {middle, {}, {340, 116}});
    Button_FbConnect = connect;
    // The plate is a child of the connect button, so it disappears together with it, whatever its
    // own state.
    SceneObject& bonus =
        addPicture(connect.object(), "panel/plate", {topRight, {16, 30}, {170, 64}}).object();
    FbConnectRewardGroup = bonus;
    addPicture(bonus, "coin", {leftEdge, {8, 0}, {48, 48}});
    FbConnectRewardAmount = addWords(bonus, "", 36, Color::white(), {rightEdge, {-16, 0}, {96, 48}});
    auto& share =
        addNetworkedButton(row, {"share_upper", "SHARE"}, ButtonKind::Secondary, {middle, {}, {340, 116}});
    share.setIcon("share");
    Button_FbShare = share;
    coinsAnim = object().add<GridCoinCollectAnimationInstantiator>();
    coinsAnim->statViewEnabledByDefault = false;
}

static void addSwitches(SceneObject& card)
{
    auto& music = addSwitchRow<ButtonMusicToggle>(card, {"music", "Music"});
    addGap(card, 4, true);
    // The sound switch is given the music switch, which is why the music row has to be made first.
    addSwitchRow<ButtonSoundToggle>(card, {"sounds", "Sounds"}).musicToggle = music;
    addGap(card, 4, true);
    addSwitchRow<ButtonNotificationsToggle>(card, {"notifications", "Notifications"});
}

// ------------------------------------------------------------------------------------------- full settings

void LVSettingsPopup::onCreate()
{
    // Most buttons are used without a test, so build() must have filled them before this runs.
    // Those tested for null may be left out of a window.
    Button_Rate->clicked.add(*this, &LVSettingsPopup::OnClick_Rate);
    Button_NoAds->clicked.add(*this, &LVSettingsPopup::OnClick_NoAds);
    Button_Home->clicked.add(*this, &LVSettingsPopup::OnClick_Home);
    Button_Help->clicked.add(*this, &LVSettingsPopup::OnClick_Help);
    Button_Quit->clicked.add(*this, &LVSettingsPopup::OnClick_Quit);
    if (Button_HowToPlay) Button_HowToPlay->clicked.add(*this, &LVSettingsPopup::OnClick_HowToPlay);
    if (Button_Languages) Button_Languages->clicked.add(*this, &LVSettingsPopup::OnClick_Languages);
    Button_FbConnect->OnConnectionClick = [this](bool connected) { OnClick_FbConnect(connected); };
    Button_FbShare->OnConnectionClick = [this](bool connected) { OnClick_FbShare(connected); };
    // The connection flag is dropped here: OnClick_Challenge() asks the server itself.
    if (challenge_Button) challenge_Button->OnConnectionClick = [this](bool) { OnClick_Challenge(); };
    observe();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDailyChallengeDataUpdate");
}

void LVSettingsPopup::receivers(Receivers& on)
{
    // The base maps the login notice; without this call the override would lose it.
    SocialSettings::receivers(on);
    on("OnDailyChallengeDataUpdate", &LVSettingsPopup::OnDailyChallengeDataUpdate);
}

// Runs at each opening and sets each choice both ways, because the same window serves the lobby
// and the paused game and nothing may be left over from the other use.
void LVSettingsPopup::onEnable()
{
    const bool paused = SceneDictator::IsInGameScene();
    titleText->setText(formatText(App::getGameEcon().titleFormat(),
                                  paused ? Localization::Localize("paused_upper", "PAUSED")
                                         : Localization::Localize("settings_upper", "SETTINGS")));
    // HOW TO PLAY changes its row: in a paused game it stands beside LANGUAGE in midGrid,
    // otherwise beside HELP in topGrid.
    if (Button_HowToPlay)
        Button_HowToPlay->object().setParent(paused ? midGrid.get() : topGrid.get(), Keep::Local);
    Button_Home->object().setActive(paused);
    Button_Quit->object().setActive(!paused);
    Button_Rate->object().setActive(false);
    Button_Rate->setInteractable(LVReviewManager::CanShow());
    version_info->setText(DeviceIdPlugin::GetClientVersion());
    supportId_text->setText(App::Player()->support);

    Button_NoAds->object().setActive(AdsManager::ShowAdsControlButtons(false));
    bottomGrid->setActive(Button_Rate->object().active() ||
                          Button_NoAds->object().active()); // no gap for nothing
    // Either cooldown, after a video or after a purchase, is enough for the icon without ads.
    const bool ads = !AdsManager::isInVideoCooldown() && !AdsManager::isInPurchaseCooldown();
    Button_NoAds->setIcon(ads ? "ad" : "no_ads");
    SetFacebookButtons();
    UpdateChallengeUI();

    // Looked up once and kept for later openings.
    if (!parentXfm) parentXfm = ChallengeGroup->parent();
    const auto* banner = AdsUIController::Instance();
    const bool room = banner && banner->adsRegion && banner->adsRegion->active();
    // Moves up by half the banner's height: 60 for a banner of 120, and back to 0 without one. The
    // position is set, not added to, so repeated openings don't pile up.
    parentXfm->transform().setLocalPosition({0, room ? banner->GetHeight() / 2 : 0, 0});
    // Comes last, when the visibility of all rows is settled.
    UpdateLayout();
}

// Adds a new layout when the social row has vanished, so that the rows below close up. This
// matters for a login notice that comes while the window is open, as onEnable() asks for a layout
// anyway.
void LVSettingsPopup::SetFacebookButtons()
{
    SocialSettings::SetFacebookButtons();
    if (!Button_FbConnect->object().parent()->active()) UpdateLayout();
}

// The shortcut needs three things at once: the feature, an available challenge, and one not yet
// completed. It runs on opening, on a notice of new challenge data, and on a click that came too
// late.
void LVSettingsPopup::UpdateChallengeUI()
{
    using Daily = LVDailyChallengeManager;
    showGroup(Daily::FeatureAvailable() && availableNow() && !Daily::CurrentChallengeComplete());
    // A negative index counts as nothing done: -1 gives "0/1", and a completed challenge gives
    // "1/1".
    const int done = Daily::CurrentChallengeComplete() ? 1 : std::max(0, Daily::GetCurrentChallengeIndex());
    challenge_number_text->setText(formatText("{0}/{1}", done, 1));
}

void LVSettingsPopup::close() { FBGWindow::CloseWindow(object()); }

void LVSettingsPopup::OnClick_Rate()
{
    showWindow<LVReviewPopup>();
    close();
}

void LVSettingsPopup::OnClick_NoAds()
{
    // The placement tells the paused game from the lobby; the last argument brings these settings
    // back afterwards.
    openAdsControl(SceneDictator::IsInGameScene() ? rewarded_ads_control_pause
                                                  : rewarded_ads_control_settings,
                   reopen<LVSettingsPopup>());
    close();
}

void LVSettingsPopup::OnClick_Home()
{
    App::getBehavior().metaGameBehavior().OnClickHome();
    close();
}

void LVSettingsPopup::OnClick_Help() { HelpshiftPlugin::ShowFAQs(); }

void LVSettingsPopup::OnClick_HowToPlay()
{
    showWindow<LVHowToPlayPopup>();
    close();
}

void LVSettingsPopup::OnClick_Quit() { App::Quit(); }

void LVSettingsPopup::OnClick_Languages()
{
    // Closing the language window opens the settings again, so the player returns to where the
    // choice was made.
    closeAction(*showWindow<LVLanguageSelectPopup>()) = reopen<LVSettingsPopup>();
    close();
}

// The flag comes from the networked button with the click; without a connection no login is tried.
void LVSettingsPopup::OnClick_FbConnect(bool connected)
{
    if (connected)
        connect();
    else
        sayInternetRequired();
}

void LVSettingsPopup::OnClick_FbShare(bool connected)
{
    if (connected)
        LVScreenshotter::ShareDefault();
    else
        sayInternetRequired();
}

void LVSettingsPopup::sayInternetRequired()
{
    // The callback captures nothing, because this window is closed right below and a new one is
    // shown later.
    showWindow<LVMessagePopup>()->SetupInternetRequired([] {
        showWindow<LVSettingsPopup>();
        return true;
    });
    close();
}

void LVSettingsPopup::OnClick_Challenge()
{
    // Availability may have ended since the shortcut was drawn; then it is only redrawn, which
    // hides it.
    if (!availableNow()) {
        UpdateChallengeUI();
        return;
    }
    // A new day or period may have begun during the level. If not, the answer comes at once.
    challenge_Button->WaitingStatus(true);
    // The window may be gone when the answer comes, hence the Ref that is tested first: in that
    // case no challenge window opens. The flag of the answer is ignored, so the challenge opens
    // whatever it says.
    LVDailyChallengeManager::RequestServerUpdate([settings = Ref<LVSettingsPopup>(this)](bool) {
        if (!settings) return;
        settings->challenge_Button->WaitingStatus(false);
        showWindow<LVDailyChallengeV2Popup>();
        settings->close();
    });
}

// Makes the buttons for both uses, lobby and pause; onEnable() then picks, for instance, between
// HOME and QUIT. The rows must exist before the buttons that are put into them.
void LVSettingsPopup::build(SceneObject& window, LVSettingsPopup& settings)
{
    Card card = addWindowCard(window, "SETTINGS");
    settings.titleText = card.title;
    SceneObject& rows = addGroup(card, 40);
    SceneObject& switches = addGroup(rows, 16);
    addSwitches(switches);
    addGap(switches, 4, true);

    auto addPlain = [](SceneObject& row, const Words& words) {
        KitButton& button = addButton(row, words, ButtonKind::Secondary, {middle, {}, {340, 116}});
        // The label stays on one line within margins of 20 and 8, so a long translation can't grow
        // to a second line.
        button.label->setWrapping(false);
        button.label->transform().fillParent(20, 8, 20, 8);
        return &button;
    };
    settings.topGrid = addButtonRow(rows);
    settings.midGrid = addButtonRow(rows);
    settings.bottomGrid = addButtonRow(rows);
    settings.Button_Help = addPlain(*settings.topGrid, {"help_upper", "HELP"});
    settings.Button_HowToPlay = addPlain(*settings.topGrid, {"how_to_play_upper", "HOW TO PLAY"});
    KitButton* languages = addPlain(*settings.midGrid, {"language_upper", "LANGUAGE"});
    settings.Button_Languages = languages;
    settings.Button_Rate = addPlain(*settings.bottomGrid, {"rate_upper", "RATE"});
    settings.Button_NoAds = addPlain(*settings.bottomGrid, {"no_ads_upper", "NO ADS"});
    settings.buildSocial(rows);
    // The invite row is made only for a game that supports it, and no member refers to it, so no
    // other method may count on it.
    if (App::getBehavior().metaGameBehavior().supportsFriendInviter()) {
        KitButton& invite = addButton(rows, {"invite_friends_upper", "INVITE FRIENDS"}, ButtonKind::Secondary,
                                      {middle, {}, {708, 116}});
        invite.setIcon("people");
        auto& opener = invite.object().add<LVInvitePopupButton>();
        opener.closeCurrentWindow = true;
        // Leads back to the settings, which closeCurrentWindow closes when the invite window
        // opens.
        opener.leadBack = reopen<LVSettingsPopup>();
    }
    settings.buildShortcut(rows);
    const Place wide{middle, {}, {708, 136}};
    settings.Button_Home = addButton(rows, {"home_upper", "HOME"}, ButtonKind::Primary, wide);
    settings.Button_Quit =
        addButton(rows, {"quit_upper", "QUIT"}, ButtonKind::Secondary, {middle, {}, {708, 116}});
    SceneObject& facts = addGroup(rows, 0);
    addGap(facts, 10);
    settings.version_info = addValueRow(facts, {"version", "Version"});
    settings.supportId_text = addValueRow(facts, {"support_id", "Support ID"});
}
static const WindowTemplate<LVSettingsPopup> settingsWindow{&LVSettingsPopup::build, [](LVSettingsPopup&) {}};

// ------------------------------------------------------------------------------------------- mini settings

void LVSettingsMiniPopup::onCreate()
{
    Button_FbConnect->OnConnectionClick = [this](bool connected) { OnClick_FbConnect(connected); };
    Button_FbShare->OnConnectionClick = [this](bool connected) { OnClick_FbShare(connected); };
    languageButton->clicked.add(*this, &LVSettingsMiniPopup::OnClick_Languages);
    observe();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnRestoreTransactionsSuccess");
}

void LVSettingsMiniPopup::receivers(Receivers& on)
{
    SocialSettings::receivers(on);
    on("OnRestoreTransactionsSuccess", &LVSettingsMiniPopup::OnRestoreTransactionsSuccess);
}

void LVSettingsMiniPopup::onEnable()
{
    SetFacebookButtons();
    UpdateLayout();
    // Remembered for onDisable(), which compares it with the state at closing.
    pnEnabled = LocalNotificationsPlugin::IsNotificationEnabled();
    AdjustButtonsSpacing();
}

// Asks for a flush only if the notifications differ from how they were at opening. Switching them
// off and on again leaves them equal and sends nothing.
void LVSettingsMiniPopup::onDisable()
{
    if (LocalNotificationsPlugin::IsNotificationEnabled() != pnEnabled)
        ServerHandler::Instance()->RequestDataFlush();
}

void LVSettingsMiniPopup::SetFacebookButtons()
{
    SocialSettings::SetFacebookButtons();
    if (!Button_FbConnect->object().parent()->active()) UpdateLayout();
}

void LVSettingsMiniPopup::AdjustButtonsSpacing()
{
    // The column is optional. changed() must follow the new spacing, which is otherwise only a
    // stored number.
    if (!buttons_v) return;
    buttons_v->spacing = verticalSpacing;
    buttons_v->changed();
}

// Static and without a captured window, as it runs from the close action of another window after
// these settings have closed. Closing the settings that it reopens then leads to the menu.
void LVSettingsMiniPopup::reopenThenMenu()
{
    closeAction(*showWindow<LVSettingsMiniPopup>()) = reopen<LVMenuPopup>();
}

void LVSettingsMiniPopup::OnClick_FbConnect(bool connected)
{
    if (!connected) {
        sayInternetRequired();
        return;
    }
    if (isFbCherry) FbConnectRewardGroup->setActive(true);
    connect();
}

void LVSettingsMiniPopup::OnClick_FbShare(bool connected)
{
    if (connected)
        LVScreenshotter::ShareDefault();
    else
        sayInternetRequired();
}

// The old close action is dropped first; otherwise closing these settings would carry it out, for
// instance opening the menu, while the message is showing. The message takes over the way back:
// its callback shows the settings again, and its close action goes through reopenThenMenu().
void LVSettingsMiniPopup::sayInternetRequired()
{
    closeAction(*this) = nullptr;
    const auto message = showWindow<LVMessagePopup>(true);
    message->SetupInternetRequired([] {
        showWindow<LVSettingsMiniPopup>(true);
        return true;
    });
    closeAction(*message) = reopenThenMenu;
    FBGWindow::CloseWindow(object());
}

void LVSettingsMiniPopup::OnClick_Languages()
{
    // Cleared for the same reason as in sayInternetRequired(): the language window now holds the
    // way back.
    closeAction(*this) = nullptr;
    closeAction(*showWindow<LVLanguageSelectPopup>()) = reopenThenMenu;
    FBGWindow::CloseWindow(object());
}

// The notice may come for each of several purchases that were restored; the coins are given once.
void LVSettingsMiniPopup::OnRestoreTransactionsSuccess()
{
    const Ref<Player> player = App::Player();
    // The player's flag guards the gift: with 200 coins and a pack of 500, the first notice gives
    // 700 and a second one leaves 700. Coins and flag are set before SaveState(), so they are
    // stored together.
    if (!player->RestoredTransactions()) {
        player->SetCredits(player->credits() + App::getGameEcon().NoAdsStarterPackCoinAmount);
        player->setRemovedAds(true);
        player->setRestoredTransactions(true);
        player->SaveState();
        CurrencyController::HandleBalanceChanged();
    }
    // Stands outside the guard, so a repeated notice closes the window too.
    FBGWindow::CloseWindow(object());
}

void LVSettingsMiniPopup::build(SceneObject& window, LVSettingsMiniPopup& settings)
{
    Card card = addWindowCard(window, {"settings_upper", "SETTINGS"});
    addSwitches(addGroup(card, 16));
    // Must be set before the column is made with it; AdjustButtonsSpacing() applies the same value
    // at each opening.
    settings.verticalSpacing = 40;
    SceneObject& column = addGroup(card, settings.verticalSpacing);
    settings.buttons_v = column.get<LineLayout>();
    settings.buildSocial(column);
    settings.languageButton = addButton(column, {"language_upper", "LANGUAGE"}, ButtonKind::Secondary,
                                        {middle, {}, {708, 116}});
}
static const WindowTemplate<LVSettingsMiniPopup> miniWindow{&LVSettingsMiniPopup::build,
                                                            [](LVSettingsMiniPopup&) {}};
