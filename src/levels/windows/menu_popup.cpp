/*
 * Serves as one menu for two places, the lobby and a paused game, and asks `SceneDictator` which
 * of them it is in. `build` lays out two rows of buttons and the challenge shortcut, `onCreate`
 * connects them, and `onEnable` fits title, buttons and row width to the place. The window buttons
 * open their target first and close the menu afterwards. The challenge shortcut goes a longer way:
 * it asks the server for fresh data and opens its window when the answer comes, with `inRequest`
 * holding off further clicks until then.
 */
#include "levels/windows/menu_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "crossword/hide_game_ui.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/values/format.h"
#include "engine/ui/layout.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/windows/help_popups.h"
#include "levels/windows/settings_popups.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

void LVMenuPopup::onCreate()
{
    homeButton->clicked.add(*this, &LVMenuPopup::OnClick_Home);
    settingsButton->clicked.add(*this, &LVMenuPopup::OnClickSettingsButton);
    helpButton->clicked.add(*this, &LVMenuPopup::OnClickHelpButton);
    storeButton->clicked.add(*this, &LVMenuPopup::OnClickStore);
    removeAdsButton->clicked.add(*this, &LVMenuPopup::OnClickRemoveAds);
    quitButton->clicked.add(*this, &LVMenuPopup::OnClick_Quit);
    // The connection flag is dropped: a click starts the request online or offline, and
    // `OnComplete` opens the challenge window either way.
    if (challenge_Button) challenge_Button->OnConnectionClick = [this](bool) { OnClick_Challenge(); };
    // The name must match the one in `receivers`, which leads to `UpdateChallengeUI`; with another
    // name the shortcut would not follow new data while the menu is open.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDailyChallengeDataUpdate");
}

void LVMenuPopup::onEnable()
{
    const bool paused = SceneDictator::IsInGameScene();
    const std::string title = paused ? Localization::Localize("paused_upper", PAUSED_MENU_BANNER_TEXT)
                                     : Localization::Localize("menu_upper", HOME_MENU_BANNER_TEXT);
    bannerText->setText(formatText(App::getGameEcon().titleFormat(), title));
    // Quit is offered in the lobby only; a paused game has Home instead to leave by.
    quitButton->object().setActive(!paused);
    removeAdsButton->object().setActive(AdsManager::ShowAdsControlButtons(true));
    // Reads back what the two lines above have set, so it has to follow them. In a paused game
    // Quit is hidden and the row is 774 wide; in the lobby with the ads button showing it is 920.
    const bool three = removeAdsButton->object().active() && quitButton->object().active();
    secondRow->transform().setSize(
        {three ? widthThreeIcons : widthTwoIcons, secondRow->transform().size().y});
    UpdateChallengeUI();
}

void LVMenuPopup::UpdateChallengeUI()
{
    using Daily = LVDailyChallengeManager;
    // One challenge that is available and unfinished is enough: with the morning's finished and
    // the evening's available, this is still true.
    const bool open = (Daily::MorningChallengeAvailableNow() && !Daily::MorningDailyChallengeFinished()) ||
                      (Daily::EveningChallengeAvailableNow() && !Daily::EveningDailyChallengeFinished());
    // Until the data is ready the shortcut stays hidden; the notification observed since
    // `onCreate` runs this check again.
    showGroup(Daily::FeatureAvailable() && open && Daily::IsDataReady());
}

void LVMenuPopup::OnClick_Home()
{
    // In the lobby there is nowhere to go, so Home merely closes the menu.
    if (SceneDictator::IsInGameScene()) App::getBehavior().metaGameBehavior().OnClickHome();
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::OnClickSettingsButton()
{
    // The way back is attached to the settings window, so it is the closing of that window, not of
    // the menu below, that brings the menu up again.
    closeAction(*showWindow<LVSettingsMiniPopup>()) = reopen<LVMenuPopup>();
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::OnClickHelpButton()
{
    closeAction(*showWindow<LVHelpMenuPopup>()) = reopen<LVMenuPopup>();
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::OnClickStore()
{
    // Set before the store opens, so that the store is entered with the right purchase point for
    // pause or lobby.
    PurchaseProxy::setCurrentPurchasePoint(SceneDictator::IsInGameScene()
                                               ? TrackerPurchasePoints::Pause_Store
                                               : TrackerPurchasePoints::Settings_Store);
    openStore(false, reopen<LVMenuPopup>());
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::OnClickRemoveAds()
{
    openAdsControl(SceneDictator::IsInGameScene() ? rewarded_ads_control_pause
                                                  : rewarded_ads_control_settings);
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::OnClick_Quit() { App::Quit(); }

void LVMenuPopup::OnClick_Challenge()
{
    // The challenge may have ended while the menu stood open; then the shortcut is brought up to
    // date and no request is sent.
    if (!availableNow()) {
        UpdateChallengeUI();
        return;
    }
    // A second click during a request would send another one and run `OnComplete` twice.
    if (inRequest) return;
    inRequest = true;
    challenge_Button->WaitingStatus(true);
    // The answer may come after the menu is gone, so the callback holds a `Ref` and tests it
    // before use; without a menu nothing opens.
    LVDailyChallengeManager::RequestServerUpdate([menu = Ref<LVMenuPopup>(this)](bool success) {
        if (menu) menu->OnComplete(success);
    });
}

// The challenge's own window tells what is wrong when the request failed.
void LVMenuPopup::OnComplete(bool)
{
    inRequest = false;
    if (challenge_Button) challenge_Button->WaitingStatus(false);
    using From = AmplitudePlugin;
    const bool speed = SpeedChallengeHandler::PlayingSpeedChallenge();
    // The morning is asked first, so it is the one recorded if both are available. If neither is,
    // the access point keeps its earlier value.
    if (LVDailyChallengeManager::MorningChallengeAvailableNow())
        From::setLastFeatureAccessPoint(speed ? From::dc_scpause_morningdcready_banner
                                              : From::dc_gameplaypause_morningdcready_banner);
    else if (LVDailyChallengeManager::EveningChallengeAvailableNow())
        From::setLastFeatureAccessPoint(speed ? From::dc_scpause_eveningdcready_banner
                                              : From::dc_gameplaypause_eveningdcready_banner);
    showWindow<LVDailyChallengeV2Popup>();
    FBGWindow::CloseWindow(object());
}

void LVMenuPopup::build(SceneObject& window, LVMenuPopup& menu)
{
    window.add<HideGameUIWhileActive>();
    Card card = addWindowCard(window, HOME_MENU_BANNER_TEXT, 1000);
    card.object.transform().setScale(0.92f); // leaves room for its close button
    menu.bannerText = card.title;
    auto addIcons = [&] {
        SceneObject& row = addRow(card, 250);
        // Three tabs of 270 take up 810 of these 920, which leaves 110 for the gaps.
        row.transform().setSize({920, 250});
        row.get<LineLayout>()->spread = true;
        return &row;
    };
    auto addTab = [](SceneObject& row, const char* icon, const Words& words) {
        return &addTabButton(row, icon, words, {middle, {}, {270, 240}});
    };
    SceneObject& first = *addIcons();
    menu.homeButton = addTab(first, "home", {"home_upper", "HOME"});
    menu.settingsButton = addTab(first, "settings", {"settings_upper", "SETTINGS"});
    menu.helpButton = addTab(first, "help", {"help_upper", "HELP"});
    SceneObject& second = *addIcons();
    // Kept because `onEnable` changes the width of this row, while the first one always holds
    // three buttons.
    menu.secondRow = second;
    menu.storeButton = addTab(second, "shop", {"store_upper", "STORE"});
    menu.removeAdsButton = addTab(second, "no_ads", {"no_ads_upper", "NO ADS"});
    menu.quitButton = addTab(second, "exit", {"quit_upper", "QUIT"});
    menu.buildShortcut(card);
}
static const WindowTemplate<LVMenuPopup> menu{&LVMenuPopup::build, [](LVMenuPopup&) {}};
