#pragma once

#include "games/crossword_fill/board/grid.h"
#include "games/crossword_fill/rules/hvr_level.h"
#include "levels/content/generator/crossword_generator.h"

#include <optional>

class ShowWordHint_Halvorine;

// Leads from level to level: finds the one to play, has it laid out if it is only counts so far, builds it on
// the grid, and settles what a solved one brings.
class HalvorineController : public MonoSingleton<HalvorineController> {
public:
    enum class CrossraveVuvuState {
        None = 0,
        Generating = 1, // a level is being prepared
        Playable = 2,
        Completed = 3, // the screen celebrates
        Transitioning = 4,
    };

    CrosswordGenerator generator;
    Ref<Halvorine::Grid> XwordGrid;
    std::optional<HVRLevel> CurrentLevel;
    Ref<ShowWordHint_Halvorine> showWordHint;
    Event<> onLevelStart;
    Event<CrossraveVuvuState> OnGameStateChanged;

    void PlayGame();
    void LoadAndBeginLevel();
    void BeginGeneratingLevel(const HVRLevel& levelInfo);
    void StartLevel();
    bool GiveHint();
    void OnLevelComplete();
    void Save();
    void Load();
    void ClearPreviousGame();
    void ResetLevel() { XwordGrid->ClearAllAnswers(); }
    void SkipToLevel(int level);
    bool hasAnotherLevel() const; // than the player's, which the server may have changed since
    void SetCurrentGameState(CrossraveVuvuState state);
    CrossraveVuvuState GameState() const { return gameState; }
    int GetTotalWordsForCurrentLevel() const;

    // --- for developers
    void Hack_CompleteLevel() { OnLevelComplete(); }
    void Hack_RestartLevel();
    bool Hack_GiveWord();
    void Hack_GenerateChapterTest(); // logs how many words the levels of the chapter get

    void InitMonoSingleton() override;
    void onFirstFrame() override;
    void onFrame() override;

    // Nothing in the game uses this.
    int GetGridCellSize() const;

private:
    CrossraveVuvuState gameState = CrossraveVuvuState::None;
    int hintsUsed = 0;
    RoutineHandle preparation;
    bool testChapterGen = false;
    std::vector<float> percentsRequired, percentsExtra; // of the words that the test's levels asked for
    std::string logger;

    Routine GenerateForCurrentLevel();
    Routine layOut();
    Routine GenerateWholeChapter();
    void noteTest(int numReqWordsStart, int numExtraWordsStart);
    void LogTheGeneration(const std::string& text, bool send);
    void forgetLevel();
};
