#pragma once

#include "core/mono_singleton.h"
#include "engine/base/random.h"
#include "minigames/word_memory/levels.h"

#include <optional>

class WordMemoryUIController;

// Cards lie face down, two of each word: two that are alike may go. This deals them and judges what is
// turned.
class WordMemoryManager : public MonoSingleton<WordMemoryManager> {
public:
    static constexpr const char* MINIGAME_NAME = "WordQUiz"; // as spelled: the key of the saved progress
    static constexpr const char* usedCategoriesKey = "word_memory_category_key";
    static constexpr int livesOfAContinue = 3;

    Ref<WordMemoryUIController> uiController;
    int _playerLevel = 0;
    int maxLives = 0, lives = 0, pairs = 0;
    std::vector<std::string> levelWords; // of the cards, by their place
    std::vector<std::string> categories,
        usedCategories;         // all, and those that came lately with the oldest first
    int card1 = -1, card2 = -1; // turned in this try
    int cardsRemaining = 0;
    bool canPlay = false;

    void setLocked(bool lock) { locked = lock; }
    bool CanPlay() const { return !locked && canPlay; }

    void StartGame();
    void GenerateLevelData(int level);
    void FaceUpCard(int index);
    void HandleFailed();
    void OnRestartFromCheckpoint() { StartGame(); }
    void HandleContinue(); // the same board goes on
    template <class T> static void Shuffle(std::vector<T>& array)
    {
        for (size_t i = 0; i < array.size(); i++)
            std::swap(array[i], array[size_t(sharedRandom().range(int(i), int(array.size())))]);
    }

    void onCreate() override;
    void onFirstFrame() override;

    // Nothing in the game uses these.
    bool inMinigameFramework() const { return hosted; }
    bool Locked() const { return locked; }

private:
    std::optional<WordMemoryParser> parser;
    bool hosted = false, locked = false;
    int turned1 = -1, turned2 = -1; // the last two that didn't match

    Routine celebrate();
};
