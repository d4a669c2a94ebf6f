/*
 * Takes a level from the save or the definitions to a playable grid and on to its completion.
 * PlayGame waits for the screens to be still and loads; BeginGeneratingLevel then starts a routine
 * that adds missing words, saves the result and fills the grid. The state goes from Generating to
 * Playable and, once the grid reports that it is solved, to Completed. CurrentLevel is shared by
 * the routine, the save and the tracking, so it must hold a level as long as the routine runs.
 * Whoever drops it has to stop the routine before it resumes.
 */
#include "games/crossword_fill/play/halvorine_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/storage/preferences.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/crossword_fill/rules/level_maker.h"
#include "levels/prefs.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/tracker_manager.h"

#include <chrono>

using namespace Halvorine;

static constexpr const char *savedLevel = "hvr_level_save", *savedHints = "hvr_hints_used";

static HVRDataParser& levels() { return *HVRDataParser::Instance(); }
// A plain function, so that it can be handed to the level maker as its source of words.
static const std::vector<std::string>& wordsOfLength(int length) { return levels().GetWordsOfLength(length); }

void HalvorineController::InitMonoSingleton()
{
    XwordGrid->OnGameComplete.add(*this, &HalvorineController::OnLevelComplete);
}

void HalvorineController::onFirstFrame()
{
    if (auto windows = LVWindowManager::Instance(); windows && windows->backgroundHandler)
        windows->backgroundHandler->SetDarkenedBackgroundAlpha(0.745f);
}

void HalvorineController::SetCurrentGameState(CrossraveVuvuState state)
{
    // Set before the change is announced, so that whoever is told and asks for the state gets the
    // new one.
    gameState = state;
    OnGameStateChanged(state);
}

// --------------------------------------------------------------------------------------- beginning a level

void HalvorineController::PlayGame()
{
    UIScreenController::Instance()->whenStill(*this, [this] {
        UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
        LoadAndBeginLevel();
    });
}

void HalvorineController::LoadAndBeginLevel()
{
    Load();
    // A level in play is not begun over when there is none to load. Restarting and skipping get
    // past this because ClearPreviousGame leaves the state at None.
    if (!CurrentLevel && gameState == CrossraveVuvuState::Playable) return;
    BeginGeneratingLevel(CurrentLevel ? *CurrentLevel
                                      : levels().GetLevelDefinition(metaGame().PlayerLevel()));
}

void HalvorineController::BeginGeneratingLevel(const HVRLevel& levelInfo)
{
    stopRoutine(preparation);
    CurrentLevel = HVRLevel(levelInfo); // it may be the current one itself
    SetCurrentGameState(CrossraveVuvuState::Generating);
    preparation = startRoutine(GenerateForCurrentLevel());
}

Routine HalvorineController::GenerateForCurrentLevel()
{
    // Noted before the level is laid out, which may change these numbers; noteTest compares them
    // with the outcome.
    const int required = CurrentLevel->NumRequiredWords, extra = CurrentLevel->NumExtraWords;
    bool needSave = false;
    // A level that comes from the save has its words already, so it passes both steps untouched
    // and is not saved again.
    if (CurrentLevel->FixedRequiredWords.empty()) {
        needSave = true;
        co_await layOut();
    }
    if (CurrentLevel->ExtraWords.empty() && CurrentLevel->NumExtraWords > 0) {
        needSave = true;
        HVRLevelMaker::addExtraWords(*CurrentLevel, wordsOfLength);
    }
    // A chapter test must not overwrite the level that the player has saved.
    if (needSave && !testChapterGen) Save();
    if (testChapterGen) noteTest(required, extra);
    StartLevel();
}

// Keeps a frame's share of the work near 20 ms. What takes longer than 2 s becomes easier with each second.
Routine HalvorineController::layOut()
{
    using Clock = std::chrono::steady_clock;
    using namespace std::chrono_literals;
    HVRLevelMaker maker(*CurrentLevel, generator, wordsOfLength);
    const auto startTime = Clock::now();
    auto stepTime = startTime, easier = startTime + 2s;
    for (int tries = 1; !maker.tryOnce(); tries++) {
        // The clock is read only at every 50th try. If 20 ms have not passed by then, another 50
        // follow.
        if (tries % 50 || Clock::now() - stepTime < 20ms) continue;
        // stepTime is when this frame's share began. The first share to begin after 2 s makes the
        // level easier and moves the mark to 3 s, so there is at most one easing per share.
        if (stepTime > easier) {
            easier += 1s;
            maker.makeEasier();
        }
        co_await nextFrame();
        stepTime = Clock::now();
    }
}

static Json levelProperties()
{
    return Json::object({{"Current Lvl", Player::GetLevelForTracking()},
                         {"Current Lvl Name", Player::GetLevelNameForTracking()}});
}

void HalvorineController::StartLevel()
{
    std::vector<std::shared_ptr<Halvorine::Field>> slots;
    // Slot i belongs to word i; the grid gets both lists in the same order.
    for (size_t i = 0; i < CurrentLevel->FixedRequiredWords.size(); i++) {
        const std::string& word = CurrentLevel->FixedRequiredWords[i];
        const HVRLevel::Place place = CurrentLevel->placeOf(i);
        slots.push_back(std::make_shared<Halvorine::Field>(
            place.column, place.row, place.down ? Direction::VERTICAL : Direction::HORIZONTAL,
            int(word.size()), word));
    }
    XwordGrid->Generate(CurrentLevel->FixedRequiredWords, slots, CurrentLevel->GridWidth,
                        CurrentLevel->GridHeight, CurrentLevel->ExtraWords);
    onLevelStart();
    // Announced only after the grid is filled, so listeners find the slots in place.
    SetCurrentGameState(CrossraveVuvuState::Playable);
    App::Tracker()->track("Level Start",
                          levelProperties()
                              .set("Coin Balance", App::Player()->credits())
                              .set("Total Words", GetTotalWordsForCurrentLevel())
                              .set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge()));
}

int HalvorineController::GetGridCellSize() const
{
    return int(XwordGrid->cellsParent->get<GridLayout>()->cell.x);
}

int HalvorineController::GetTotalWordsForCurrentLevel() const
{
    return CurrentLevel ? CurrentLevel->NumRequiredWords + CurrentLevel->NumExtraWords : 0;
}

// -------------------------------------------------------------------------------------- playing and ending

bool HalvorineController::GiveHint()
{
    // A hint is counted only once the grid has really added it.
    if (!XwordGrid->AddHint()) return false;
    levels().UsedHint();
    Prefs::UsedHint(false);
    hintsUsed++;
    return true;
}

void HalvorineController::OnLevelComplete()
{
    // Must come before forgetLevel: without a current level the total of words would be 0.
    App::Tracker()->track("Level Complete",
                          levelProperties()
                              .set("Hints Used", hintsUsed)
                              .set("Words Completed", GetTotalWordsForCurrentLevel())
                              .set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge()));
    // A sudden end must neither bring the solved level back nor lose what it earned.
    const Preferences::Together together(preferences());
    // This closes the grid, so the solved words stay on the screen. It runs while the preferences
    // are held together, as do LevelCompleted and the change of state.
    forgetLevel();
    levels().LevelCompleted();
    SetCurrentGameState(CrossraveVuvuState::Completed);
}

// Drops the level in memory and its save, but leaves the state and hintsUsed alone; the count is
// read anew by the next Load.
void HalvorineController::forgetLevel()
{
    CurrentLevel.reset();
    XwordGrid->close();
    CPlayerPrefs::DeleteKey(savedLevel);
    CPlayerPrefs::DeleteKey(savedHints);
}

void HalvorineController::ClearPreviousGame()
{
    SetCurrentGameState(CrossraveVuvuState::Transitioning);
    XwordGrid->ClearLevel();
    SetCurrentGameState(CrossraveVuvuState::None);
}

bool HalvorineController::hasAnotherLevel() const
{
    // A saved level 12 counts as another one when the player has reached 13; no level at all does
    // not.
    return CurrentLevel && CurrentLevel->LevelIndex != metaGame().PlayerLevel();
}

void HalvorineController::SkipToLevel(int level)
{
    // Comes first because Load compares a saved level with this number, and the definition is
    // looked up by it.
    metaGame().setPlayerLevel(level);
    forgetLevel();
    // The level is gone by now, and the routine would read it at its next step.
    stopRoutine(preparation);
    ClearPreviousGame();
    PlayGame();
    App::Player()->SaveState();
}

void HalvorineController::Save()
{
    if (!CurrentLevel) return;
    CPlayerPrefs::SetString(savedLevel, CurrentLevel->Serialize());
    CPlayerPrefs::SetInt(savedHints, hintsUsed);
    CPlayerPrefs::Save();
}

void HalvorineController::Load()
{
    // A save that cannot be read leaves CurrentLevel as it was.
    if (CPlayerPrefs::HasKey(savedLevel))
        if (auto level = HVRLevel::Deserialize(CPlayerPrefs::GetString(savedLevel)))
            CurrentLevel = std::move(level);
    if (hasAnotherLevel()) forgetLevel();
    // Read last: a level that no longer fits has been forgotten together with its count, so its
    // hints are not charged to the next one.
    hintsUsed = CPlayerPrefs::GetInt(savedHints);
}
