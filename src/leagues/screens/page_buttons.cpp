/*
 * Holds the small controls of the clubs' screens: buttons, tabs and the counter of unread chat
 * lines. The base button connects the click to a virtual method, so each kind of button only
 * overrides that method and passes the work to the UI manager or the window manager. A tab
 * restyles and reorders itself whenever its toggle changes. The counter compares the club's chat
 * with the last seen line stored in the preferences, at the start and after each chat
 * notification.
 */
#include "leagues/screens/page_buttons.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/text.h"
#include "engine/draw/text/text.h"
#include "engine/storage/preferences.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/windows/season_windows.h"
#include "leagues/windows/tour_windows.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/effects/outline8.h"
#include "presentation/windows/window_manager.h"

void LeaguesUI_OnClickButton::onFirstFrame()
{
    if (auto* button = object().get<Button>())
        button->clicked.add(*this, &LeaguesUI_OnClickButton::OnClickAction);
    else
        logError("No Button Component Found On: " + name(), this);
}

// Reached only by a button whose class doesn't override the action.
void LeaguesUI_OnClickButton::OnClickAction() { logError("No Override", this); }
void LeaguesUI_ShowHasClubButton::OnClickAction() { LeaguesUIManager::Instance()->ShowHasGuildContainer(); }
void LeaguesUI_ShowNoClubButton::OnClickAction() { LeaguesUIManager::Instance()->ShowNoGuildContainer(); }
void LeaguesUI_ShowTierStandingsButton::OnClickAction()
{
    LeaguesUIManager::Instance()->ShowTierStandingsContainer();
}
void LeaguesUI_ShowTierRewardsButton::OnClickAction()
{
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<LeaguesRewards_Window>();
}

void LeaguesUI_ShowLeaguesHelpButton::OnClickAction()
{
    const auto windows = LeaguesWindowManager::Instance();
    // Without a club there is no menu to offer, so the rules open even if showLeaguesHelp is off.
    if (showLeaguesHelp || !LeaguesManager::DAO()->MyGuild())
        windows->ShowUGUIMonolith<LeaguesHelp_Window>();
    else
        windows->ShowUGUIMonolith<LeaguesUI_OptionsWindow>();
}

void LeaguesUI_UnloadSceneButton::OnClickAction()
{
    const auto audio = LVAudioController::Instance();
    // Over any other scene the music is left as it is.
    if (audio && App::getBehavior().metaGameBehavior().getActiveSceneType() == SceneType::Game)
        audio->music->PlayRandomMusicTrack(LVMusicController::Type::Gameplay);
    closeLeagues();
}

// ---------------------------------------------------------------------------------------------------- tabs

void LeaguesTabsUI::onFirstFrame()
{
    m_toggle = object().get<Toggle>();
    m_toggle->changed.add(*this, &LeaguesTabsUI::OnToggle);
    // Called once by hand, so that the tab's look fits the state in which the toggle starts.
    OnToggle(m_toggle->isOn());
}

void LeaguesTabsUI::OnToggle(bool isOn)
{
    // The themed text takes precedence: the outline is switched only on tabs that have none.
    if (themedText)
        themedText->ApplyThemeTextSettings(isOn ? selectedTabTextSetting : unselectedTabTextSetting);
    else if (textOutline)
        textOutline->setEnabled(isOn);
    m_toggle->setInteractable(!isOn);
    if (isOn) {
        // The bar comes forward first and the tab after it; the other way round, the bar would
        // cover the selected tab.
        if (tabsBar) tabsBar->moveToFront();
        object().moveToFront();
    } else {
        object().setSiblingIndex(desiredSiblingIndex);
    }
}

void LeaguesUI_MyClubTabsNotifs::onFirstFrame()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyGuildChatUpdate");
    // Counts once right away, for lines that arrived before this object began to listen.
    OnMyGuildChatUpdate();
}

void LeaguesUI_MyClubTabsNotifs::OnMyGuildChatUpdate()
{
    const auto club = LeaguesManager::DAO()->MyGuild();
    const Conversation chat = club ? club->chat : Conversation();
    // From the end, since an older line may read the same.
    const auto seen =
        std::find(chat.rbegin(), chat.rend(), preferences().getText(LeaguesChatLastMessagePref));
    // The distance from the end is the number of newer lines. With five lines and the fourth one
    // stored, it is 1. If the stored text isn't found, the search ends at rend() and all five
    // count; an empty chat gives 0.
    const auto count = static_cast<size_t>(seen - chat.rbegin());
    // The mark stays hidden while the chat tab is selected, whatever the count.
    chatsNotifObject->setActive(count >= 1 && !chatToggle->isOn());
    chatsNotifCountText->setText(toText(count));
}
