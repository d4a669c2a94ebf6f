/*
 * Runs one level of the speed challenge on the game board. The start loads the current level from
 * the handler into wheel and board, shows the clock and starts a routine that saves and redraws it
 * each second. A level ends either in OnComplete, which reports it to the events and shows the
 * clear popup, or in UpdateTime, which reports that the time is up. Progress, clock and hint
 * counts live in the handler's saved values, so they carry over when the scene is loaded again for
 * the next level.
 */
#include "events/speed_challenge/speed_main_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "core/util/timers.h"
#include "crossword/board/word_region.h"
#include "crossword/wheel/pan.h"
#include "engine/base/json/json_values.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "events/events_controller.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "events/speed_challenge/speed_challenge_popups.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

using Handler = SpeedChallengeHandler;
using Controller = SpeedChallengeMainController;

// The counts belong to the stage and not to the level, so they are kept in the handler and go on
// across its five levels.
int Controller::HintsUsed() const { return Handler::HintsUsedOnStage; }
void Controller::setHintsUsed(int count) { Handler::HintsUsedOnStage = count; }
int Controller::HintsUsedPicker() const { return Handler::PickerHintsUsedOnStage; }
void Controller::setHintsUsedPicker(int count) { Handler::PickerHintsUsedOnStage = count; }

void Controller::OnStartLogic()
{
    if (!Handler::PlayingSpeedChallenge()) return;
    // The event hears of the scene before the level is asked for, so changes it makes to the stage
    // are seen below.
    if (auto events = LorvaneEventsController::Instance()) events->OnGameSceneInit();
    const auto current = Handler::GetCurrentGameLevel();
    if (!current) {
        FailedLoadingLevelData();
        return;
    }
    gameLevel = *current;
    auto* board = WordRegion::instance();
    auto* wheel = Pan::instance();
    // Registered before the board loads, or the end of a quick load could be missed and the wheel
    // would stay disabled.
    board->addOnLevelLoadCompleteAction(*wheel, [wheel] { wheel->EnablePan(); });
    wheel->Load(gameLevel);
    board->Load(gameLevel, nullptr, {});
    if (auto audio = LVAudioController::Instance();
        audio && audio->music->CurrentType() != LVMusicController::Type::Gameplay)
        audio->music->PlayRandomMusicTrack(LVMusicController::Type::Gameplay);
    if (levelNameText)
        levelNameText->setText(formatText(Localization::Localize("level_#", "Level {0}"),
                                          Handler::GetCurrentLevelProgressInStage()));
    if (levelNameGroup) levelNameGroup->setActive(true);
    if (levelLabel_hard) levelLabel_hard->setActive(false);
    // Forced, so that the time is shown even while the clock stands. If none is left, this call
    // already reports the stage as out of time.
    UpdateTime(true);
    // With windows waiting, the clock isn't started here, so they cost the player no time.
    if (auto windows = LVWindowManager::Instance(); !windows || !windows->HasQueuedWindows())
        Handler::StartTimer();
    startRoutine(InfiniteTimer());
}

Routine Controller::InfiniteTimer()
{
    while (true) {
        co_await seconds(1);
        // Saving each second means that a sudden end of the program loses about a second of the
        // count at most.
        Handler::saveTimer();
        UpdateTime(false);
    }
}

void Controller::UpdateTime(bool forceUpdate)
{
    auto* event = Handler::Instance();
    // While the clock stands, the regular updates change nothing and can't end the stage.
    if (!forceUpdate && event && !Handler::CanCountdown()) return;
    const int left = Handler::GetCountdownSeconds();
    remainingTimeSpan = TimeSpan::seconds(left);
    // Red from the tenth second down.
    if (redTimerHighlight) redTimerHighlight->setActive(left < 11);
    if (topRightInfoGroup) topRightInfoGroup->setActive(true);
    if (goldenApplesGroup) goldenApplesGroup->setActive(false);
    // 65 seconds show as "1:05". A negative rest is shown as "0:00".
    if (topRightInfoText)
        topRightInfoText->setText(formatText("{0}:{1:00}", std::max(0, left / 60), std::max(0, left % 60)));
    if (left > 0 || !event) return;
    const auto* board = WordRegion::instance();
    // At least 1, so that a level without answers doesn't divide by zero. Three of eight words
    // found gives a progress of 0.375.
    const auto lines = static_cast<float>(std::max<size_t>(1, wordsOf(gameLevel.answers).size()));
    event->HandleStageOutOfTime(static_cast<float>(board->GetCompletedWords().size()) / lines);
}

void Controller::FailedLoadingLevelData() { Handler::returnToLobby(Handler::showUnavailable); }

void Controller::OnComplete()
{
    // A second call would count the level twice.
    if (isGameComplete) return;
    isGameComplete = true;
    onLevelComplete();
    // Asked before the event hears of the level, since that can move the index on. The earned
    // stage is read afterwards, when the new medal counts.
    const bool stageComplete = Handler::CurrentLevelIsLastOfStage();
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(1);
    const auto* earned = stageComplete ? Handler::GetLastEarnedStage() : nullptr;
    Timer::Schedule(*this, 1.75f,
                    [stageComplete, reward = earned ? holdBack(earned->Reward) : nullptr]() mutable {
                        const auto popup = showWindow<LVSpeedChallengeClearPopup>();
                        popup->Init(stageComplete);
                        popup->coinsAnim->reward = std::move(reward);
                    });
}

void Controller::OnLevelClearClosed() { App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game); }

// Drawn once, for all stages.
std::vector<int> Controller::GetExtraWordLevels()
{
    std::vector<int> chosen;
    // A stored list is used as it is, even an empty one. Only text that can't be read leads to a
    // new draw.
    if (const auto stored = Json::parse(CPlayerPrefs::GetString(speed_extra_words_prefs_key));
        stored && fromJson(*stored, chosen))
        return chosen;
    const GameEcon& economy = App::getGameEcon();
    const int inChapter = MRLDataParser::Instance()->GetNumLevelsInChapter(Prefs::currentChapter());
    // With a default of 2, an increment of 1 and three chapters without hints this gives 5, or 4
    // if the maximum is 4. In a chapter of 16 levels, 4 make a chance of 25.
    const int wanted =
        std::min(economy.extraReqDefaultLevelsPerChapter +
                     App::Player()->Properties().ChaptersPlayedWithoutHints * economy.extraReqIncrement,
                 economy.extraReqMaxLevelsPerChapter);
    const int chance = rounded(Decimal(wanted) * 100 / std::max(1, inChapter)).toInt();
    // Each position in the stage is drawn on its own, so the number chosen varies between none and
    // all five.
    for (int i = 0; i < Handler::LevelsPerStage; i++)
        if (chance >= sharedRandom().range(0, 101)) chosen.push_back(i);
    CPlayerPrefs::SetString(speed_extra_words_prefs_key, toJson(chosen).write());
    return chosen;
}

void Controller::onDestroy()
{
    // Drops the callback, so that the frame skipper can't run it after this controller is gone.
    if (frameSkipper) frameSkipper->updateLogic = {};
}

// The clock stands where the apples are in other levels.
MainController& addSpeedController(SceneObject& bar)
{
    auto& controller = bar.add<SpeedChallengeMainController>();
    Text& time = addPlate(bar, "", 48, {topLeft, {152, -52}, {190, 84}});
    controller.topRightInfoText = time;
    // addPlate returns the text, and the plate is its parent. The whole plate is switched on or
    // off through topRightInfoGroup.
    SceneObject& plate = *time.object().parent();
    controller.topRightInfoGroup = plate;
    Image& red = addPicture(plate, "shape/pill", {middle, {}, {190, 84}});
    red.setColor(palette().danger);
    red.takesInput = false;
    // The red picture is added after the text and would cover the time if it weren't moved behind
    // it.
    red.object().moveToBack();
    controller.redTimerHighlight = red.object();
    return controller;
}
