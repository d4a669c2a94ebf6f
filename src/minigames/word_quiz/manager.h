#pragma once

#include "minigames/framework/spelling/spelling_game.h"

class WordQuizUIController;

// A level of the word quiz: a word and its definition.
struct WordQuizLevel {
    std::string word, definition;
    int keyboardLetterNum = 0;

    WordQuizLevel() = default;
    explicit WordQuizLevel(
        const Json& row); // the word, something else, the definition in any number of parts
    std::string ToString() const;
};

// Runs the word quiz, in which a word is spelled by its definition.
class WordQuizManager : public SpellingGame<WordQuizManager, WordQuizLevel> {
public:
    Ref<WordQuizUIController> wordQuizUIController;

    WordQuizLevel GetNewLevel() override;
    void InitializeLevel(WordQuizLevel level) override;
    void OnRestartFromCheckpoint() override;
    void TogglePopupWindow(bool showing);
    void Instance_OnInjectTracking(Json& properties);
    void QuitGame();

    // --- for developers
    std::string ReturnCurrentAnswer() const { return currentLevel.word; }
    std::string ReturnWordPool() const;

    void onFirstFrame() override;

private:
    std::vector<WordQuizLevel> trackedLevels,
        removedLevels; // not yet drawn, and drawn, since the last refill
    bool hasAdded = false;
    int _continuesUsed = 0;

    void TrackRemovedLevel(const WordQuizLevel& level);
    void lost() override;
};
