#pragma once

#include "core/mono_singleton.h"
#include "minigames/framework/windows/rank_display.h"
#include "presentation/coins/one_balance.h"
#include "presentation/kit/buttons.h"

// The pieces that all minigames have above their play area.

// Level, way to the next checkpoint, rank and coins. Call UpdateUI when a level starts or ends.
class MinigamesCheckpointSlider : public MonoSingleton<MinigamesCheckpointSlider> {
public:
    Ref<Text> levelText, cpText, rankText, coinAmountText;
    Ref<ProgressBar> checkpointSlider;
    Ref<Image> sliderSprite;
    std::vector<Ref<MinigameRankSpriteDisplay>> icons;
    Ref<Button> PauseButton, storeButton;

    void UpdateUI();
    void UpdateUI(int currLevel, int currCheckpoint, int levelsToNextCheckpoint, int currentLevelInRank,
                  const std::string& rank);
    void onFirstFrame() override;
};
void refreshMinigameBar(); // that of the running minigame

// The lives that are left, as hearts.
class MinigameLivesDisplay : public Component {
public:
    Toggle& (*HeartPrefab)(SceneObject& parent) = nullptr;
    Ref<SceneObject> HeartsContainer;
    std::vector<Ref<Toggle>> HeartToggles;
    bool initialized = false;

    void Init(int maxHearts);
    void UpdateLivesDisplay(int currentHearts);
};

// What a game tells of its level has the same place in all of them. A row at the head of the play area holds
// the lives on the left, the theme in the middle and a count on the right; the time runs below it.
inline constexpr float belowStatus = 112, belowTime = 184; // where the play area is free again
MinigameLivesDisplay& addLives(SceneObject& play);
SceneObject& addLivesRow(SceneObject& play); // for a game that keeps hearts of its own
inline constexpr float heartSize = 68;
Text& addTheme(SceneObject& play);
Text& addTally(SceneObject& play);
ProgressBar& addTimeBar(SceneObject& play); // its filling takes any colour

// The player's coins, which lead to the store.
struct CoinButton {
    Text& amount;
    Button& button;
};
CoinButton addCoinButton(SceneObject& parent, BalanceOf whose);

// A window lies over the game: what runs by the clock waits.
bool minigameCovered();
Routine secondsInSight(float time); // waits so long, without the time under a window

// Leads back to the lobby.
class MinigameHomeButton : public Component {
public:
    void onCreate() override;
};

// What the scene of a minigame begins with. Everything of the game goes into `play`, which leaves the bar
// free; the ground behind it is the framework's. `minigame` names the canvas.
struct MinigameScreen {
    SceneObject& canvas;
    SceneObject& play; // 1080 to 1200 wide, at least 1700 high
    MinigamesCheckpointSlider& bar;
};
MinigameScreen addMinigameScreen(const std::string& minigame, bool pauseButton = false);
