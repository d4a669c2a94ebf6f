/*
 * Takes a level from its number to a board that can be played, and runs its clock. StartLevel
 * resets the running state and asks for a board; the answer is sorted, waits for the end of the
 * frame and reaches SetActiveBoard, where a board from a save also arrives. Since boards come
 * later, boardsAsked numbers the requests, and an answer to an older one is dropped. State changes
 * go through SetActiveBoardState, which tells the listeners.
 */
#include "games/word_search/play/word_search_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/time.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/behaviors.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/rules/board_creator.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "games/word_search/windows/tdb_mystery_word_popup.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <cmath>

namespace WordSearch {

void WordSearchController::onCreate()
{
    SingletonComponent::onCreate();
    LoadLevels();
    LoadSave();
    // Tested after LoadSave, which may have restored the mode; the first mode is only the
    // fallback. An empty ModeInfo keeps SelectedMode filled even when no modes are set.
    if (!SelectedMode) {
        if (modeInfos.empty())
            logError("[WordSearchController] There are no Mode Infos set in the inspector.");
        SelectedMode = modeInfos.empty() ? ModeInfo() : modeInfos.front();
    }
    characterGrid->Initialize();
    wordList->Initialize();
    if (auto windows = LVWindowManager::Instance(); windows && windows->backgroundHandler)
        windows->backgroundHandler->SetDarkenedBackgroundAlpha(0);
}

void WordSearchController::LoadLevels()
{
    auto parser = TDBDataParser::Instance();
    // An empty entry at 0 lets the level number serve as the index: 500 levels make 501 entries.
    levelInfos.assign(1, {});
    for (int level = 1; level <= parser->GetNumLevels(); level++)
        levelInfos.emplace_back(parser->GetLevelDefinition(level));
    logLine("[Loading Words] Complete. Found " + toText(parser->GetNumLevels()) + " levels");
}

void WordSearchController::onFirstFrame()
{
    // A board may come while the player is in the lobby.
    if (auto screens = UIScreenController::Instance())
        screens->OnSceneChangeComplete.add(*this, [] { TDBMysteryWordPopup::queueIfDue(); });
    // A save can also hold a board whose state is not active, and such a board is not put on show.
    if (ActiveBoard && IsBoardActive()) startRoutine(ActivateSavedBoard());
}

void WordSearchController::onFrame()
{
    if (!IsTimedMode() || !IsBoardActive()) return;
    const auto screens = UIScreenController::Instance();
    // The clock stands still while another screen is open.
    if (!screens || screens->CurrentScreenId() != UIScreenController::GameScreenId) return;
    TimeLeft -= Time::delta();
    // Leaving the active state also stops this method at its first test, so the time runs out only
    // once.
    if (TimeLeft <= 0) SetActiveBoardState(BoardState::TimesUp);
}

const std::vector<MysteryLevelInfo>& WordSearchController::MysteryWordQuantityValues() const
{
    return App::getGameEcon().getMysteryLevelInfo();
}

// Rounded up, so 0.2 seconds still count as 1 and 0 appears only when the time is over.
int WordSearchController::TimeLeftInSeconds() const { return int(std::ceil(TimeLeft)); }

void WordSearchController::SetActiveBoardState(BoardState state)
{
    // Set before the event, so that listeners who ask the controller see the new state.
    ActiveBoardState = state;
    OnBoardStateChanged();
}

// ---------------------------------------------------------------------------------------- starting a level

void WordSearchController::StartLatestLevel()
{
    StartLevel(App::getBehavior().metaGameBehavior().PlayerLevel());
}

// True only while a level is being made or played and the player's level differs from the one
// noted when it was begun.
bool WordSearchController::hasAnotherLevel() const
{
    return ActiveLevel && (IsBoardActive() || ActiveBoardState == BoardState::Generating) &&
           levelAtStart != App::getBehavior().metaGameBehavior().PlayerLevel();
}

void WordSearchController::StartLevel(int levelIndex)
{
    // Levels from this number on are asked from the parser each time. Lower ones come from the
    // list, where at() throws for a number outside it.
    if (levelIndex >= TDBDataParser::MaxPredefinedLevels)
        StartLevel(LevelInfo(TDBDataParser::Instance()->GetLevelDefinition(levelIndex)));
    else
        StartLevel(levelInfos.at(size_t(levelIndex)));
    TDBHackBehavior::showLevelFacts();
}

void WordSearchController::StartLevel(const DynamicTDBLevel& level) { StartLevel(LevelInfo(level)); }

// All the other ways to start a level end here. What belongs to the old level is cleared before
// the new board is asked for, so no found word or hint carries over.
void WordSearchController::StartLevel(LevelInfo level)
{
    if (!SelectedMode) {
        logWarning("[WordSearchController] Started a level with no selected ModeInfo mode, using default.");
        SelectedMode = ModeInfo();
    }
    FoundWords.clear();
    characterGrid->Clear();
    wordList->Clear();
    HintedWords.clear();
    HintsUsed = 0;
    freeHintUsed = false;
    loadedCurrentLevelFromSave = false;
    ActiveLevel = std::move(level);
    levelAtStart = App::getBehavior().metaGameBehavior().PlayerLevel();
    ActiveMode = SelectedMode;
    // Without a board, OnWordSelected and GiveHint refuse everything until the new one is active.
    ActiveBoard.reset();
    ActiveSeqIndex = 0;
    if (ActiveMode->isTimed) TimeLeft = 90;
    // Needs ActiveLevel for the size and words, and ActiveMode for sorting the answer, so both are
    // set above.
    CreateBoard();
    // Chapters count from 1 and themes from 0.
    if (auto themes = WSColorThemeManager::Instance()) themes->SetThemeByIndex(ActiveLevel->chapter - 1);
    TrackLevelStart();
}

void WordSearchController::TrackLevelStart()
{
    TrackerManager::Instance().track(
        "Level Start", Json::object({{"Current Lvl", Player::GetLevelForTracking()},
                                     {"Current Lvl Name", Player::GetLevelNameForTracking()},
                                     {"Coin Balance", App::Player()->credits()},
                                     {"Total Words", ActiveLevel->words.size()},
                                     {"Daily Challenge", LVDailyChallengeManager::PlayingChallenge()}}));
}

void WordSearchController::CreateBoard()
{
    BoardConfig config;
    config.rowSize = config.columnSize = ActiveLevel->GridSize();
    config.words = ActiveLevel->words;
    config.filterWords = filterWords;
    config.randomCharacters = randomCharacters;
    // Set before the request, because the answer moves the state on to BoardActive or None and
    // must not be overwritten.
    SetActiveBoardState(BoardState::Generating);
    // If request 4 is still open when a level start makes it 5, the answer to 4 no longer matches
    // and is ignored.
    const int asked = ++boardsAsked;
    BoardCreator::CreateBoard(
        std::move(config),
        [me = Ref<WordSearchController>(this), asked](std::optional<Board> board) {
            // Another level may have been started meanwhile.
            if (me && asked == me->boardsAsked) me->OnBoardCreated(std::move(board));
        },
        ActiveLevel->levelIndex % 10 == 0);
}

void WordSearchController::OnBoardCreated(std::optional<Board> board)
{
    if (!board) {
        logError("[WordSearchController] Failed to create board.");
        SetActiveBoardState(BoardState::None);
        return;
    }
    auto& words = board->usedWords;
    // Only the order of usedWords changes; the placements stay as they are. In sequential mode
    // this is also the order in which the words must be found, as ActiveSeqIndex counts through
    // it.
    switch (ActiveMode->sortType) {
    case SortType::Random:
        sharedRandom().shuffle(words);
        break;
    case SortType::Alphabetical:
        std::sort(words.begin(), words.end());
        break;
    case SortType::Length:
        // Shortest first; words of equal length come in no particular order.
        std::sort(words.begin(), words.end(),
                  [](const auto& a, const auto& b) { return letterCount(a) < letterCount(b); });
    }
    startRoutine(activateAtEndOfFrame(std::move(*board), boardsAsked));
}

Routine WordSearchController::activateAtEndOfFrame(Board board, int asked)
{
    co_await endOfFrame();
    // Tested again, as another level may have been started between the answer and the end of the
    // frame.
    if (asked == boardsAsked) SetActiveBoard(std::move(board));
}

void WordSearchController::SetActiveBoard(Board board)
{
    ActiveBoard = std::move(board);
    characterGrid->Setup(*ActiveBoard);
    int hidden = ActiveLevel->mysteryWords;
    // The player's level decides, not the number of the level being played: up to 120 the level's
    // own count holds, from 121 the dealt one, or 0 if none was dealt.
    if (const int level = App::Player()->level(); level > MaxMysteryLevel) {
        const auto* mystery = GetHiddenWords(level);
        hidden = mystery ? mystery->getTotalMysteryWordIncrease() : 0;
    }
    wordList->Setup(*ActiveBoard, hidden);
    TDBMysteryWordPopup::queueIfDue();
    // Comes after both Setup calls, so that listeners find the grid and the list filled.
    SetActiveBoardState(BoardState::BoardActive);
    playSound("StartBoard");
    if (debugPreHighlight) callLater(0.2f, [this] { DebugHighlightAll(); });
}

} // namespace WordSearch
