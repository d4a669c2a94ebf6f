#pragma once

#include "core/mono_singleton.h"
#include "core/util/random_set.h"

class Button;
class IceCreamController;
class WordDropController;

// Words fall as scoops of ice cream: those that are spelled right belong on the cone, the others don't. This
// keeps the lives, the count and the sets of words.
class WordDropManager : public MonoSingleton<WordDropManager> {
public:
    static constexpr int maxLives = 3;

    Ref<Button> failButton, addLifeButton; // for developers
    Ref<WordDropController> wordDropController;
    Ref<IceCreamController> iceCreamController;
    int playerLives = maxLives;
    int playerScoops = 0; // caught in this visit
    bool isPaused = false;
    std::vector<std::vector<std::string>> parsedWordData; // the first word of each set is the wrong one
    RandomSet randomSet;                                  // of the sets that are still to come

    bool IsPaused() const; // also under the store
    int PlayerScoops() const { return playerScoops; }
    float LevelSpeed() const; // seconds that a scoop falls
    WordDropController& GetWordDropController() const;
    IceCreamController& GetIceCreamController() const;
    const std::vector<std::string>& GetNextLevelData();

    void AddScoop();
    void AddLife();
    void HandleFail(); // a right word was missed, or a wrong one caught
    void HandleLevelComplete();
    void HandlePause() { isPaused = !isPaused; }
    void OnContinue();
    void OnCheckpointRankContinue();
    void ResetLevel() { OnContinue(); }

    void InitMonoSingleton() override { Initialize(); }
    void onFirstFrame() override;

private:
    bool init = false;
    void Initialize();
};
