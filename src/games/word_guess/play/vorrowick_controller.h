#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "games/word_guess/play/vrk_sounds.h"
#include "games/word_guess/rules/level_info.h"

#include <memory>
#include <string>
#include <vector>

class Camera;
class InputLetterButtons;
class InputWord;
class SubmittedWords;
class UIScreenGame_Vorrowick;

namespace Vorrowick {
enum class GameState { None = 0, Loaded = 1, Generating = 2, Active = 3, Completed = 4, GameOver = 5 };
}

// Runs the word-guessing game: which level is played, what becomes of each guess, what a hint reveals, and
// what a finished level brings. A level that was left is kept in a file and goes on where it was. The daily
// challenge is the same game with a limited number of guesses.
class VorrowickController : public MonoSingleton<VorrowickController> {
public:
    // Shared, since a packaged level keeps its guesses for as long as the game is open.
    using Level = std::shared_ptr<Vorrowick::LevelInfo>;

    bool debug_saves = false; // traces what is saved and loaded
    int AllowedWordAttempts = 5;
    Ref<InputWord> inputWord;
    Ref<InputLetterButtons> inputLetterButtons;
    Ref<SubmittedWords> submittedWords;
    Vorrowick::GameState gameState = Vorrowick::GameState::None;
    std::vector<Level> levelInfos; // by number; the first one is empty
    Level CurrentLevel;
    bool isSaveNeeded = false;
    VRKSounds sounds;
    Ref<Camera> camera;
    Ref<SceneObject> helpButton;
    Event<> onLevelComplete, onLevelStart;
    Event<bool, bool> onWordSubmitted; // whether it is a word, whether it is the right one

    // --- the running level
    std::string RequiredWord() const { return CurrentLevel ? CurrentLevel->word : std::string(); }
    int MaxWordsShown() const { return int(RequiredWord().size()); }
    std::string FoundUnneededLetters() const
    {
        return CurrentLevel ? CurrentLevel->foundUnneededLetters : std::string();
    }
    void setFoundUnneededLetters(const std::string& letters);
    bool FreeHintsUsed() const { return CurrentLevel && CurrentLevel->freeHintUsed; }
    int WordsAttempted() const { return CurrentLevel ? CurrentLevel->wordsAttempted : 0; }
    static bool isFTUX(); // the tutorial runs
    static bool PlayingChallenge();
    int ChallengeGuessesRemaining() const;
    int HintsUsedPicker() const { return pickerHintsUsed; }
    void setHintsUsedPicker(int count) { pickerHintsUsed = count; }
    UIScreenGame_Vorrowick* gameScreen();

    // --- packaged levels
    int LevelsCount() const { return int(levelInfos.size()); }
    bool IsValidLevel(int level) const;
    int GetChapterFromLevel(int level) const;
    Level GetLevelInfoFromLevel(int level) const;
    int GetWordLengthFromLevel(int level) const;
    static Level GenerateDynamicLevel(int level); // those that follow
    static std::string nameOfLevel(int level);    // in the player's present language

    // --- a level's course
    void PlayGame();
    void resume(); // goes on with the level that was left, or starts the player's next one
    void leave();  // saves the level and takes it out of play
    void StartNewLevel(int level);
    void StartNewChallengeLevel();
    void InitializeLevel(const Level& level, bool newLevel);
    bool SubmitWord(const std::string& word, bool legalWord);
    void AddFoundWord(const std::string& word);
    void AddFoundUnneededLetter(const std::string& letter);
    void CheckChallengeWordAttemptsGameOver();
    bool LevelComplete();
    void HandleBuyAttempt(); // one more guess in the daily challenge
    void HandleReset();
    void HandleReturnToLobby() { Save(); }
    void SkipToLevel(int level);
    void SkipTutorial();

    // --- hints: the first letter that no guess has found
    bool GiveHint(int& position);
    bool GiveHint(); // the free one of the hint tutorial

    // --- the level in progress
    std::string SaveFilePath() const;
    void Save();
    Level LoadSave(); // none if there is none that can be played
    void DeletePreviousSave() const;

    void InitMonoSingleton() override;
    void OnDeferredReady() { LoadLevels(); }
    void receivers(Receivers& on) override { on("OnDeferredReady", &VorrowickController::OnDeferredReady); }
    void onFirstFrame() override;
    void onDestroy() override;

    // Nothing in the game uses these.
    void setWordsAttempted(int count);
    const std::vector<std::string>* GetFoundWords() const
    {
        return CurrentLevel ? &CurrentLevel->foundWords : nullptr;
    }
    int HintsUsed() const { return hintsUsed; }
    void setHintsUsed(int count) { hintsUsed = count; }
    void Initialize() { LoadLevels(); }
    int MaxLevelsPerChapter() const { return maxLevelsPerChapter; }
    std::string GetNameFromLevel(int level) const;

private:
    Ref<UIScreenGame_Vorrowick> _gameScreen;
    int hintsUsed = 0, pickerHintsUsed = 0;
    bool loadedLevels = false;
    int maxLevelsPerChapter = 0;

    void LoadLevels();
    static Level challengeLevel();
    static int guessesOfChallenge();
    void explainRepeatedLetters();
    bool TryGiveHint(int& position);
    void completeChallengeStage();
    void completeOrdinaryLevel();
    void finishGeneratedChapter() const;
    void remindOfDefinitions() const;
    void trackLevelStart() const;
    void trackLevelComplete() const;
    void LogSaveDebug(const std::string& text) const;
};
