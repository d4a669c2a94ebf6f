/*
 * Runs the lobby and the game screen of the row builder. The lobby starts a chapter level or the
 * daily board through play, and from then on the level's state drives the game screen through
 * UpdateUI: it covers the board, shows the level or ends it. At the end a reward is held back
 * first, then the board hides, and then a popup opens. Initialize must come before all this, as it
 * subscribes to the state and collects the locked objects.
 */
#include "games/row_builder/screens/screens.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/motion/fades.h"
#include "engine/ui/input.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/daily_challenge.h"
#include "games/row_builder/rules/data_parser.h"
#include "games/row_builder/windows/clear_popups.h"
#include "levels/toggle_by_player_level.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/settings_popups.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/popups/message_popup.h"
#include "store/windows/store_proxy.h"

using LevelState = CRHGameMode::LevelState;

// --------------------------------------------------------------------------------------------------- lobby

void CRHScreenMain::Initialize() { CRHDataParser::Instance()->Initialize(); }

void CRHScreenMain::OnShowing(const std::string&)
{
    CobblerushController::Instance()->Reset();
    // Both are worked out again at each showing, so a tutorial finished or a daily board solved in
    // the meantime shows on return.
    dailyButton->setActive(!LVFTUXManager::CanShow());
    dailySolvedMark->setActive(CRHDailyChallenge::isSolvedToday());
}

// Waits until the screens have come to rest, then shows the game screen and starts the mode after
// that, so the level's states reach a screen that is already on its way.
static void play(CRHGameType type)
{
    const auto screens = UIScreenController::Instance();
    screens->whenStill(*screens, [screens, type] {
        screens->Show(UIScreenController::GameScreenId);
        CobblerushController::Instance()->Init(type);
    });
}

void CRHScreenMain::OnPlayButtonClicked() { play(CRHGameType::ChapterMode); }

void CRHScreenMain::OnDailyChallengeButtonClicked()
{
    if (!CRHDailyChallenge::isSolvedToday()) return play(CRHGameType::DailyChallenge);
    if (const auto message = showWindow<LVMessagePopup>())
        message->SetupMessage(
            Localization::Localize("daily_challenge_upper", "DAILY CHALLENGE"),
            Localization::Localize("row_daily_solved",
                                   "You have solved today's board. A new one comes tomorrow!"),
            {true, false}, {Localization::Localize("ok_upper", "OK")}, false);
}

// ---------------------------------------------------------------------------------------------------- game

void CRHScreenGameplay::Initialize()
{
    CRHGameMode::OnLevelStateChanged.add(*this, &CRHScreenGameplay::UpdateUI);
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
    // The marks are collected this once. An object that gets its lock later would not be switched
    // by CheckThingsToToggle.
    for (auto* toggle : object().allBelow<ToggleEnabledByPlayerLevel>(true))
        thingsToToggle.emplace_back(toggle);
}

void CRHScreenGameplay::CheckThingsToToggle()
{
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
    // The level itself counts: what needs level 5 is off at 4 and on at 5.
    for (const auto& toggle : thingsToToggle) toggle->object().setActive(level >= toggle->getLevelReq());
}

void CRHScreenGameplay::ShowLoadingSequence(bool visible)
{
    // A fade still running has to stop first, or it would go on changing the cover after this
    // call. Each showing then starts from clear and takes one second, so a board dealt quickly
    // shows just a faint cover.
    loading.stop();
    loadingGroup->object().setActive(visible);
    if (!visible) return;
    loadingGroup->setAlpha(0);
    loading = fadeTo(*loadingGroup, 1, 1);
}

void CRHScreenGameplay::UpdateUI(LevelState newState)
{
    // The exchange stores the new state and yields the old one. A state reported twice does
    // nothing the second time, which keeps endLevel from holding a second reward and opening a
    // second popup.
    if (std::exchange(state, newState) == newState) return;
    if (state == LevelState::Completed) {
        endLevel();
    } else if (state == LevelState::Playing) {
        showLevel();
    } else if (state == LevelState::Generating) {
        ShowLoadingSequence(true);
        contentGroup->setActive(false);
        CheckThingsToToggle();
    }
    writeLevelName();
}

void CRHScreenGameplay::receivers(Receivers& on) { on("OnLocalize", &CRHScreenGameplay::writeLevelName); }

// The daily board has no number, so it gets a word. Otherwise player level 12 gives "Level 12".
// This also runs on OnLocalize, so that a change of language reaches the text.
void CRHScreenGameplay::writeLevelName()
{
    curLevelText->setText(CobblerushController::Instance()->playsDailyChallenge()
                              ? Localization::Localize("row_daily", "Daily")
                              : formatText(Localization::Localize("level_#", "Level {0}"),
                                           App::getBehavior().metaGameBehavior().PlayerLevel()));
}

void CRHScreenGameplay::showLevel()
{
    ShowLoadingSequence(false);
    CheckThingsToToggle();
    contentGroup->setActive(true);
    if (const auto& level = CobblerushController::Instance()->CurrentGameMode().ActiveLevel()) {
        categoryText->setText(toUpper(level->category));
        // The parent is the plate. Without a category it goes too, so no empty plate is left.
        categoryText->object().parent()->setActive(!level->category.empty());
    }
    if (auto tutorial = LVFTUXManager::Instance(); tutorial && LVFTUXManager::IsShowing())
        tutorial->ShowFTUX();
}

void CRHScreenGameplay::endLevel()
{
    const auto& level = CobblerushController::Instance()->CurrentGameMode().ActiveLevel();
    const bool daily = CobblerushController::Instance()->playsDailyChallenge();
    // If the last level of a chapter is 20, finishing 20 counts and 19 does not. With no active
    // level the chapter counts as unfinished.
    const bool chapterDone =
        level && level->level == CRHDataParser::Instance()->GetLastLevelInChapter(level->chapter);
    categoryText->object().parent()->setActive(false); // it goes with its board
    HeldCoins reward;
    if (daily || chapterDone) reward = holdBack(App::getGameEcon().ChapterClearedReward());
    // The callback runs once the board has gone, so it holds its own copies of daily and reward.
    // It is mutable because the reward moves on into the popup's coin animation. Whether a reward
    // is held also decides which popup opens.
    CRHGameUIController::Instance()->HideLevel([daily, reward]() mutable {
        if (reward)
            showWindow<CRHChapterClearPopup>()->coinsAnimControl->reward = std::move(reward);
        else
            showWindow<CRHLevelClearPopup>();
        // The daily board leads to the lobby, where the game's popups, such as a free hint, would find no
        // board.
        if (!daily) UIScreenController::Instance()->RefreshGameScene();
    });
}

void CRHScreenGameplay::onFrame()
{
    const auto screens = UIScreenController::Instance();
    if (!screens || !screens->takesInput(id)) return;
    if (Input::pressed(Key::Escape)) showWindow<LVSettingsPopup>();
    if (Input::pressed(Key::Tab)) showWindow<LVStoreProxy>();
    // Space needs an empty window queue as well, so it asks for no hint when Escape or Tab has
    // just opened a window in this frame.
    if (Input::pressed(Key::Space) && LVWindowManager::Instance()->GetActiveAndQueuedWindowCount() < 1)
        CobblerushController::Instance()->CurrentGameMode().OnHintClicked();
}
