#pragma once

#include "core/mono_singleton.h"
#include "core/util/random_set.h"

class Json;
class WordChainUIController;

struct WordChainLevel {
    std::string word1, answer, word2;
    int keyboardLetterNum = 0;
};

// Between two words the one is missing that goes with both: FOOT, ball, ROOM.
class WordChainManager : public MonoSingleton<WordChainManager> {
public:
    Ref<WordChainUIController> wordChainUIController;
    WordChainLevel currentLevel;
    std::vector<WordChainLevel> allLevels;

    WordChainLevel GetNewLevel(); // each comes once before any comes again
    void InitializeLevel(WordChainLevel level);
    bool ShouldShowFTUX() const;
    void HandleContinue() { InitializeLevel(GetNewLevel()); }
    void OnRestartFromCheckpoint() { InitializeLevel(GetNewLevel()); }
    void QuitGame();

    void onFirstFrame() override;

private:
    RandomSet randomSet;
    void answered(bool right);
};
