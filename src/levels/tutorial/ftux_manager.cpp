/*
 * Decides when the tutorial and the offer to jump ahead may appear, and carries out the skips. Its
 * numbers come from the gameplay knobs, which are read on first use and again on each
 * "OnServerSync"; a missing key falls back to a default or to the app's configuration. The skips
 * themselves run through callbacks set from outside, and the windows open through LVWindowManager.
 */
#include "levels/tutorial/ftux_manager.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "levels/tutorial/advanced_player_popup.h"
#include "levels/tutorial/ftux_demo_window.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"
#include "social/reminders/review.h"

void LVFTUXManager::InitMonoSingleton()
{
    // The name must match the one in receivers(), which ties it to the method.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync");
}

void LVFTUXManager::receivers(Receivers& on) { on("OnServerSync", &LVFTUXManager::OnServerSync); }

bool LVFTUXManager::CanShow()
{
    // Uses the highest level ever reached, so a player who is back at a low level doesn't get the
    // tutorial again.
    return metaGame().PlayerLevelHighest() <= FTUX_LEVEL_LIMIT &&
           !LVDailyChallengeManager::PlayingChallenge() &&
           !LorvaneEventsController::ActivelyPlayingEventGameMode();
}

bool LVFTUXManager::IsShowing() { return SceneDictator::IsInGameScene() && CanShow(); }

// --------------------------------------------------------------------------------------------- the numbers

void LVFTUXManager::LoadKnobs(bool forceRefresh)
{
    // Values once read are kept until a refresh is forced. A section that is empty or no object
    // changes nothing, so a failed sync doesn't wipe good values.
    if (gameplayKnobs && !forceRefresh) return;
    const Json& section = App::getGameEcon().GetGameplayKnobs();
    if (section.isObject() && !section.empty()) gameplayKnobs = JsonDictionary(section);
}

// Returns the whole dictionary, not the value, and null if the key is missing, so a caller can
// tell a missing knob from one set to 0 or false.
const JsonDictionary* LVFTUXManager::knobs(const char* key)
{
    LoadKnobs(false);
    return gameplayKnobs && gameplayKnobs->Contains(key) ? &*gameplayKnobs : nullptr;
}

bool LVFTUXManager::DisplaySkipTutorial()
{
    const auto* values = knobs("skip_tutorial");
    return values ? values->getBool("skip_tutorial") : true;
}

// The default of 3 is the first level past FTUX_LEVEL_LIMIT.
int LVFTUXManager::SkipTutorialLevel()
{
    const auto* values = knobs("tutorial_level");
    return values ? values->getInt("tutorial_level") : 3;
}

int LVFTUXManager::DisplayTutorialSkipLevel()
{
    const auto* values = knobs("tutorial_display");
    return values ? values->getInt("tutorial_display") : 1;
}

bool LVFTUXManager::DisplayAdvancedPlayerPopup()
{
    const auto* values = knobs("adv_e");
    // Two fallbacks: if knobs were loaded without this key the offer is on, and only without any
    // knobs does the app's configuration decide. The two methods below choose in the same way.
    return values ? values->getBool("adv_e")
                  : gameplayKnobs || App::Configuration()->econConfig->AdvancedPlayerEnabled;
}

int LVFTUXManager::AdvancedPlayerLevelSkip()
{
    const auto* values = knobs("adv_r_l");
    return values          ? values->getInt("adv_r_l")
           : gameplayKnobs ? 50
                           : App::Configuration()->econConfig->AdvancedPlayerLevelToSkip;
}

int LVFTUXManager::DisplayAdvancedPlayerLevel()
{
    const auto* values = knobs("adv_d_l");
    return values          ? values->getInt("adv_d_l")
           : gameplayKnobs ? 3
                           : App::Configuration()->econConfig->AdvancedPlayerPopupDisplay;
}

int LVFTUXManager::ReviewPromptLevel() const
{
    const int skipped = App::Player()->Properties().AdvancedSkipLevel;
    // A player who never skipped gets 0, which holds nothing back. After a skip to 50 the count
    // starts anew from there: 50 plus the usual review level.
    return skipped < 1 ? 0 : skipped + LVReviewManager::ReviewPopupLevel;
}

// ------------------------------------------------------------------------------------------ skipping ahead

void LVFTUXManager::SkipToLevel(int level)
{
    // A number that can't be read is 0 and must not throw the player back.
    if (SkipToLevelCallback && level > metaGame().PlayerLevel()) SkipToLevelCallback(level);
}

// The jump comes first, then the flag is saved, and the callback runs last, when both are in
// place.
void LVFTUXManager::SkipTutorial()
{
    SkipToLevel(SkipTutorialLevel());
    App::Player()->Properties().SkippedTutorial = true;
    App::Player()->Properties().Save(true);
    if (SkipTutorialCallback) SkipTutorialCallback();
}

bool LVFTUXManager::CheckAvailable()
{
    // The level must match exactly: a player already past it gets no offer.
    return SceneDictator::IsInGameScene() && !LorvaneEventsController::ActivelyPlayingEventGameMode() &&
           metaGame().PlayerLevel() == DisplayAdvancedPlayerLevel() && DisplayAdvancedPlayerPopup();
}

void LVFTUXManager::ShowAdvancedPlayerPopup()
{
    if (!App::getBehavior().gameplayBehavior().SupportAdvancedPlayerPopup() ||
        preferences().getInt(FTUX_SKIP_PROMPTED) >= 1)
        return;
    // Stored in the preferences before the window opens, so later calls return above, even after a
    // restart.
    preferences().setInt(FTUX_SKIP_PROMPTED, 1);
    if (CheckAvailable()) LVWindowManager::Instance()->ShowUGUIMonolith<LVAdvancedPlayerPopup>();
}

// ----------------------------------------------------------------------------------------- the demo window

void LVFTUXManager::ShowFTUX()
{
    LVWindowManager::Instance()->CloseCurrentWindow();
    // Leaves 0.2 seconds between closing the old window and opening the tutorial's.
    callLater(0.2f, [this] { DoShowNow(); });
}

void LVFTUXManager::DoShowNow() { LVWindowManager::Instance()->ShowUGUIMonolith<FTUXDemoWindow>(); }
