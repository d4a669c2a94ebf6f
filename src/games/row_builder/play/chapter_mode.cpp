/*
 * Leads the player through numbered levels and pays out at the end of each chapter. The player's
 * level picks the level data, from the preloaded list or from the parser, and SetUpLevel() makes a
 * board from it, with a path of its own for tutorial levels. A victory records the result, raises
 * the player's level and saves before the base class goes on.
 */
#include "games/row_builder/play/chapter_mode.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/values/text.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/rules/data_parser.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>

CRHChapterMode::CRHChapterMode()
{
    LoadLevels();
    // The tutorial keeps a pointer to this mode through the callback, so the mode has to outlive
    // its use.
    if (auto tutorial = LVFTUXManager::Instance())
        tutorial->SkipToLevelCallback = [this](int level) { SkipToLevel(level); };
}

void CRHChapterMode::LoadLevels()
{
    // An empty entry at index 0 makes the index equal to the level's number. It also drops what an
    // earlier call loaded, so that loading again adds no duplicates.
    levelDatas.resize(1);
    for (int level = 1; level <= CRHDataParser::NUM_PREDEFINED_LEVELS; level++)
        levelDatas.push_back(CRHDataParser::Instance()->GetLevelDefinition(level));
}

std::optional<Cobblerush::LevelData> CRHChapterMode::GetLevelData()
{
    // A player level below 1 counts as 1, which keeps the empty entry 0 from being played.
    const int level = std::max(1, App::getBehavior().metaGameBehavior().PlayerLevel());
    if (level < CRHDataParser::NUM_PREDEFINED_LEVELS) return levelDatas[size_t(level)];
    return CRHDataParser::Instance()->GetLevelDefinition(level);
}

void CRHChapterMode::SetUpLevel(const std::optional<Cobblerush::LevelData>& currLevelData)
{
    if (currLevelData && !currLevelData->fixedWordData.empty() && LVFTUXManager::CanShow()) {
        levelData = currLevelData;
        isGameOver = false;
        // Coming back to the same tutorial level keeps the board and its counts of hints and
        // attempts. Only another level, or a board dropped after a victory, starts them afresh.
        if (!tutorialBoard || tutorialLevel != levelData->level) {
            tutorialLevel = levelData->level;
            tutorialBoard = std::make_shared<Cobblerush::GameBoardState>();
            tutorialBoard->remainingRequiredWords = levelData->words;
            tutorialBoard->activeLevelWordData = levelData->fixedWordData;
            hintsUsed = freeHintsUsed = attempts = 0;
        }
        CRHGameDataController::Instance()->GenerateGameBoard(levelData->words, levelData->givens,
                                                             tutorialBoard);
        return;
    }
    CRHGameMode::SetUpLevel(currLevelData);
}

void CRHChapterMode::SkipToLevel(int level)
{
    // The save and the player's level are settled before the board is cleared and the level
    // started, so that the start finds the new state.
    DeleteSave();
    App::Player()->setLevel(level);
    App::Player()->SaveState();
    if (auto board = CRHGameUIController::Instance()) board->CleanLevel();
    Reset();
    StartLevel();
}

// The finished board, the new level and the chapter's reward reach the disk together, so that nothing is lost
// or paid twice however the program ends.
void CRHChapterMode::OnVictory()
{
    const auto levels = CRHDataParser::Instance();
    levels->LevelCompleted(hintsUsed, levelData->category, levelData->chapter, levelData->level);
    TrackLevelComplete();
    DeleteSave();
    tutorialBoard = nullptr;
    App::Player()->setLevel(App::Player()->level() + 1);
    // levelData is still the finished level, although the player has moved on. If the chapter ends
    // at 15, the player is now at 16, and 15 == 15 brings the reward.
    if (levelData->level == levels->GetLastLevelInChapter(levelData->chapter))
        CurrencyController::CreditBalance(App::getGameEcon().ChapterClearedReward(), "Chapter Complete");
    App::Player()->SaveState();
    // This reads the player's level, so it reports the one just reached.
    TrackPlayerLevel();
    CRHGameMode::OnVictory();
}

void CRHChapterMode::TrackPlayerLevel() const
{
    const int level = App::Player()->level();
    // Milestones thin out as the levels rise: each one up to 10, tens up to 100, hundreds up to
    // 1000, then three single ones. So 20 and 300 are tracked, but 25, 110 and 1100 are not.
    const bool milestone = level <= 10 || (level <= 100 && level % 10 == 0) ||
                           (level <= 1000 && level % 100 == 0) || level == 1250 || level == 1500 ||
                           level == 2000;
    if (milestone) App::Tracker()->track(std::string(Events::LEVEL_REACHED) + "_" + toText(level));
}

std::string CRHChapterMode::GetFirstIncompleteWord() const
{
    const auto& board = CRHGameDataController::Instance()->GameBoardState();
    if (!board || board->remainingRequiredWords.empty()) return {};
    const auto& words = board->remainingRequiredWords;
    return *std::min_element(words.begin(), words.end(),
                             [](const std::string& a, const std::string& b) { return a.size() < b.size(); });
}
