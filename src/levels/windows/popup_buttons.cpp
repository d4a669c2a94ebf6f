/*
 * Turns clicks on buttons into windows by way of lookup tables. Each of the three button classes
 * fills its table in `onCreate` and looks up its own enum value there when clicked, so creation
 * must come before the first click. They differ in how they treat a value without an entry and in
 * whether `MyButton` handles the click before or after the window is opened. The last class can
 * also close the window it sits in.
 */
#include "levels/windows/popup_buttons.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/star_info.h"
#include "engine/base/log.h"
#include "events/live/events_list_popup.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "leagues/leagues_entry.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/help_popups.h"
#include "levels/windows/menu_popup.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "levels/windows/settings_popups.h"
#include "presentation/cameras/camera_manager_ugui.h"
#include "presentation/localization/language_select_popup.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

void LVConnectionlessPopupButton::onCreate()
{
    using Type = LVConnectionlessType;
    using From = AmplitudePlugin;
    // Each value of the enum needs an entry here, NONE included: `OnButtonClick` calls what it
    // finds without a test, and an empty `std::function` throws when called.
    ConnectionlessPopupActions = {
        {Type::NONE, [] { logWarning("NOT DEFINED"); }},
        {Type::STORE, [] { openStore(false); }},
        {Type::SETTINGS, [] { showWindow<LVSettingsPopup>(); }},
        {Type::EXTRA,
         [] {
             // The edition decides between the window that lists the extra words and the plain
             // one.
             const bool list = App::getBehavior().metaGameBehavior().supportsExtraWordsList();
             showWindow(list ? "LVExtraWordsFoundPopup" : "LVExtraWordsPopup");
         }},
        {Type::FREE_HINT,
         [] {
             // Recorded before the popup opens. The daily challenge is asked first and so wins
             // over the speed challenge; ordinary play is what remains.
             From::setLastFeatureAccessPoint(
                 LVDailyChallengeManager::PlayingChallenge()      ? From::os_dc_free_button
                 : SpeedChallengeHandler::PlayingSpeedChallenge() ? From::os_sc_free_button
                                                                  : From::os_gameplay_free_button);
             // `InitWithTag` has to follow the opening, since it passes on the tag and event from
             // which the popup sets up its reward, its text and its watch button.
             LVWindowManager::Instance()->ShowUGUIMonolith<LVFreeHintPopup>()->InitWithTag(
                 rewarded_popup_button, Events::AD_SEEN_REW_VID_BUTTON);
         }},
        {Type::HOW_TO_PLAY, [] { showWindow<LVHowToPlayPopup>(); }},
        {Type::ADS_CONTROL,
         [] {
             PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_Ads_Control_No_Ads);
             openAdsControl(rewarded_ads_control_button);
         }},
        {Type::HOW_TO_PLAY_2, [] { showWindow<LVHowToPlayPopup>()->OpenToPageIndex(1); }},
        {Type::MENU, [] { showWindow<LVMenuPopup>(); }},
        {Type::MINIGAMES,
         [] {
             From::setLastFeatureAccessPoint(From::mg_lobby_mg_button);
             showWindow("MinigamesPopup"); // by name, since its class lies on a higher floor
         }},
        {Type::STARS, [] { showWindow<LVStarInfoDisplay>(); }},
        {Type::LEAGUES,
         [] {
             showWindow<LVLeaguesLoadingPopup>();
             CameraManagerUGUI::Instance()->TakeCameraStateSnapshot();
         }},
        {Type::EVENTS, [] { showWindow<LVEventsListPopup>(); }},
    };
}

void LVConnectionlessPopupButton::OnButtonClick()
{
    // The type is looked up at the click, not at creation, so it can still be assigned after the
    // component has been added.
    ConnectionlessPopupActions[ConnectionlessType]();
    MyButton::OnButtonClick();
}

void ButtonOpenDialog::onCreate()
{
    DialogTypesToConnectionlessActions = {
        {DialogType::Pause,
         [] {
             const auto windows = LVWindowManager::Instance();
             // Pause prefers the menu and falls back on the settings if the window manager finds
             // no menu.
             if (windows->GetWindow<LVMenuPopup>())
                 windows->ShowUGUIMonolith<LVMenuPopup>();
             else
                 windows->ShowUGUIMonolith<LVSettingsPopup>();
             return true;
         }},
        {DialogType::ExtraWord,
         [] { return LVWindowManager::Instance()->ShowUGUIMonolith("LVExtraWordsPopup") != nullptr; }},
    };
}

void ButtonOpenDialog::OnButtonClick()
{
    // Leaves before the base class is called, so during the tutorial the click does not reach
    // `MyButton` either.
    if (LVFTUXManager::IsShowing()) return;
    MyButton::OnButtonClick();
    const auto action = DialogTypesToConnectionlessActions.find(dialogType);
    // Types without an entry, among them the default Ok, end here quietly. The action's result is
    // not used.
    if (action != DialogTypesToConnectionlessActions.end()) action->second();
}

template <class W> static void queue(bool showNext)
{
    LVWindowManager::Instance()->ShowUGUIMonolith<W>(showNext);
}

static std::function<void(bool)> queueNamed(const char* window)
{
    // The lambda keeps the pointer, not a copy of the text, so the name must live as long as the
    // table; string literals do.
    return [window](bool showNext) { LVWindowManager::Instance()->ShowUGUIMonolith(window, showNext); };
}

void ButtonWindowToggle::onCreate()
{
    ToggleActions = {
        {LVWindowPool::SETTINGS_MINI, queue<LVSettingsMiniPopup>},
        {LVWindowPool::HELP, queue<LVHelpMenuPopup>},
        {LVWindowPool::STORE, queueNamed("LVStoreProxy")},
        {LVWindowPool::ADS_CONTROL, queueNamed("LVAdsControlPopup")},
        {LVWindowPool::LANGUAGE_SELECT, queue<LVLanguageSelectPopup>},
        {LVWindowPool::HOW_TO_PLAY, queue<LVHowToPlayPopup>},
        {LVWindowPool::MENU, queue<LVMenuPopup>},
        {LVWindowPool::INVITE, queueNamed("LVInvite")},
    };
}

void ButtonWindowToggle::OnButtonClick()
{
    // Without a `selfWindow` there is nothing to close, and the new window then queues up as
    // usual.
    const bool closes = closeSelf && selfWindow;
    const auto action = ToggleActions.find(toggleWindow);
    // `closes` doubles as `showNext`, and the new window is queued before the old one closes, so
    // it is already first in line when the place becomes free.
    if (action != ToggleActions.end()) action->second(closes);
    // Runs even if no action was found: with NONE the button simply closes its window.
    if (closes) FBGWindow::CloseWindow(*selfWindow);
    MyButton::OnButtonClick();
}
