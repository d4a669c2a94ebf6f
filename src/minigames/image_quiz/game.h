#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/base/json/json.h"

struct ImageQuizLevelInfo;
class Picture;

// The image quiz: the word for what a picture shows is spelled from a handful of letters.
class ImageQuizMinigameManager : public MonoSingleton<ImageQuizMinigameManager> {
public:
    static constexpr const char* MINIGAME_NAME = "ImageQuiz";
    enum class GameState { Preparation, Active, GameOver };

    int currentPlayerLevel = 0; // the quiz's own count
    GameState MinigameState = GameState::Preparation;
    Event<> OnMinigameBegin, OnMinigameEnd, OnLevelComplete;

    void StartNewGame();
    void InitializeNewGameAttributes();
    void BeginGame();
    void SubmitWord(const std::string& word);
    bool HasLevelData() const;
    ImageQuizLevelInfo& GetCurrentQuizLevel() const;
    Picture* GetCurrentQuizImage() const;
    bool IsFTUX() const { return currentPlayerLevel < 1; }
    void Instance_OnInjectTracking(Json& properties);

    void onFirstFrame() override;

private:
    int continuesUsed = 0;
};
