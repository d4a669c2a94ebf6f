/*
 * Holds the state of a round: its level, the words not yet found and its phase. InitializeGame
 * picks or makes the level and BeginGame then announces it, so they must run in that order.
 * Listeners to OnMinigameBegin read the finished CurrentLevelData from here.
 */
#include "minigames/word_balloon/manager.h"

#include "minigames/framework/minigame_manager.h"
#include "minigames/word_balloon/words.h"

#include <algorithm>

void WordBalloonManager::InitMonoSingleton()
{
    const auto host = MinigameManager::Instance();
    if (!host) return;
    host->OnRestartMinigame.add(*this, &WordBalloonManager::InitializeAndBeginGame);
    host->OnContinueMinigame.add(
        *this, &WordBalloonManager::InitializeAndBeginGame); // a paid continue needs a new board
}

void WordBalloonManager::InitializeGame(const WordBalloonLevelData* existingData)
{
    MinigameState = GameState::Preparation;
    const auto host = MinigameManager::Instance();
    if (host && host->CurrentMinigameId() == MINIGAME_NAME)
        CurrentPlayerLevel = host->GetCurrentPlayerLevel();
    // The tutorial wins over existingData, so a replay below level 1 deals the fixed board again.
    if (IsFTUX()) {
        CurrentLevelData = GetFTUXLevelData();
    } else if (existingData) {
        // The pointer may lead to CurrentLevelData itself, as it does for the reset button, so the
        // level is copied out before the member is written.
        const WordBalloonLevelData again = *existingData;
        CurrentLevelData = again;
    } else {
        const auto words =
            WordBalloonDataManager::GetWords(WordBalloonEcon::GetAmountOfWords(CurrentPlayerLevel), true);
        CurrentLevelData = WordBalloonGridGenerator::Instance().Generate(words.requiredWords);
        CurrentLevelData.category = words.category;
    }
    RemainingWords = CurrentLevelData.requiredWords;
}

void WordBalloonManager::BeginGame()
{
    MinigameState = GameState::Active;
    OnMinigameBegin();
}

void WordBalloonManager::InitializeAndBeginGame()
{
    InitializeGame();
    BeginGame();
}

void WordBalloonManager::EndGame()
{
    MinigameState = GameState::GameOver;
    OnMinigameEnd();
}

bool WordBalloonManager::IsWordRequired(const std::string& submittedWord) const
{
    return std::count(CurrentLevelData.requiredWords.begin(), CurrentLevelData.requiredWords.end(),
                      submittedWord) > 0;
}

bool WordBalloonManager::HasWordBeenSubmitted(const std::string& submittedWord) const
{
    // A word the level never asked for also counts as submitted here, so true means "found" only
    // if IsWordRequired holds too.
    return std::count(RemainingWords.begin(), RemainingWords.end(), submittedWord) == 0;
}

WordBalloonLevelData WordBalloonManager::GetFTUXLevelData()
{
    WordBalloonLevelData level;
    level.category = "Colors";
    level.columnLimit = 7;
    level.requiredWords = {"GREEN", "RED", "ORANGE"};
    for (char letter : std::string("ORGEDGE RRAN    E      E      N    "))
        level.gridData.push_back(letter == ' ' ? "" : std::string(1, letter));
    // The slots refer to the full board of 7 columns: GREEN runs down from 2 in steps of 7, and
    // its G lies between the R and the E of RED at 1 and 3.
    level.gridSolutionData = {
        {"GREEN", {2, 9, 16, 23, 30}}, {"RED", {1, 3, 4}}, {"ORANGE", {0, 8, 10, 11, 5, 6}}};
    return level;
}
