/*
 * Runs the quiz from level to level: a new game empties the queue and loads levels, BeginGame
 * opens play, and SubmitWord moves on or ends the game. The levels themselves live in the data
 * manager, and the front of its queue is the current one.
 */
#include "minigames/image_quiz/game.h"

#include "minigames/framework/minigame_manager.h"
#include "minigames/image_quiz/data.h"

static Ref<ImageQuizDataManager> data() { return ImageQuizDataManager::Instance(); }

void ImageQuizMinigameManager::onFirstFrame()
{
    if (const auto host = MinigameManager::Instance()) {
        host->OnRestartMinigame.add(*this, &ImageQuizMinigameManager::StartNewGame);
        host->OnInjectTracking.add(*this, &ImageQuizMinigameManager::Instance_OnInjectTracking);
    }
    StartNewGame();
}

void ImageQuizMinigameManager::StartNewGame()
{
    // Comes before loading, which reads the state for its first target and the player's level for
    // the number of letters.
    InitializeNewGameAttributes();
    data()->StopLoading();
    data()->LoadQuizLevels();
}

void ImageQuizMinigameManager::InitializeNewGameAttributes()
{
    continuesUsed = 0;
    MinigameState = GameState::Preparation;
    data()->ClearAllQuizLevels();
    const auto host = MinigameManager::Instance();
    if (host && host->CurrentMinigameId() == MINIGAME_NAME)
        currentPlayerLevel = host->currentPlayerData.checkpointLevel;
}

void ImageQuizMinigameManager::BeginGame()
{
    MinigameState = GameState::Active;
    OnMinigameBegin();
}

void ImageQuizMinigameManager::SubmitWord(const std::string& word)
{
    if (word == GetCurrentQuizLevel().word) {
        // Raised before the level is consumed, because that call starts staging further levels
        // with this number.
        currentPlayerLevel++;
        // The queue moves on before the event, so listeners already find the next level in front.
        // A wrong word leaves the level there, and ShowAnswer can still read it.
        data()->ConsumeCurrentLevel();
        OnLevelComplete();
    } else {
        continuesUsed++;
        MinigameState = GameState::GameOver;
        OnMinigameEnd();
    }
}

bool ImageQuizMinigameManager::HasLevelData() const { return !data()->QuizLevels().empty(); }
ImageQuizLevelInfo& ImageQuizMinigameManager::GetCurrentQuizLevel() const
{
    // Throws on an empty queue, so ask HasLevelData first.
    return data()->QuizLevels().at(0);
}
Picture* ImageQuizMinigameManager::GetCurrentQuizImage() const
{
    return GetCurrentQuizLevel().imageTexture.get();
}

void ImageQuizMinigameManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Continues Used", continuesUsed);
}
