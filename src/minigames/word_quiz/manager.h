#pragma once

#include "core/mono_singleton.h"
#include "core/util/random_set.h"

class Json;
class WordQuizUIController;

struct WordQuizLevel {
    std::string word, definition;
    int keyboardLetterNum = 0;

    WordQuizLevel() = default;
    explicit WordQuizLevel(const Json& row); // the word, something else, the definition in any number of parts
    std::string ToString() const;
};

// A word is spelled by its definition.
class WordQuizManager : public MonoSingleton<WordQuizManager> {
public:
    Ref<WordQuizUIController> wordQuizUIController;
    WordQuizLevel currentLevel;
    std::vector<WordQuizLevel> allLevels;

    WordQuizLevel GetNewLevel(); // each comes once before any comes again
    void InitializeLevel(WordQuizLevel level);
    bool ShouldShowFTUX() const;
    void HandleContinue() { InitializeLevel(GetNewLevel()); }
    void OnRestartFromCheckpoint();
    void TogglePopupWindow(bool showing);
    void Instance_OnInjectTracking(Json& properties);
    void QuitGame();

    std::string ReturnCurrentAnswer() const { return currentLevel.word; }
    std::string ReturnWordPool() const;

    void onFirstFrame() override;

private:
    RandomSet randomSet;
    std::vector<WordQuizLevel> trackedLevels, removedLevels; // not yet drawn, and drawn, since the last refill
    bool hasAdded = false;
    int _continuesUsed = 0;

    void TrackRemovedLevel(const WordQuizLevel& level);
    void answered(bool right);
};
