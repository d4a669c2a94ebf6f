#pragma once

#include "core/mono_singleton.h"
#include "minigames/framework/windows/rank_display.h"
#include "presentation/kit/buttons.h"
#include "store/purchase_proxy.h"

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

// The lives that are left, as hearts.
class MinigameLivesDisplay : public Component {
public:
    Ref<SceneObject> HeartsContainer;
    std::vector<Ref<Toggle>> HeartToggles;
    bool initialized = false;

    void Init(int maxHearts);
    void UpdateLivesDisplay(int currentHearts);
};
MinigameLivesDisplay& addLives(SceneObject& parent, Place place);

// Reveals something for the price of a hint.
struct HintButton {
    KitButton& button;
    Text& price;
};
HintButton addHintButton(SceneObject& parent, Place place);
// Takes the price and counts the hint. Without enough coins it opens the store and gives false.
bool payForHint(TrackerPurchasePoints outOfCoins);

// A green tick or a red cross over what was answered, hidden at first.
Image& addResultMark(SceneObject& parent, bool right, Vec2 position = {});
// A hand that taps with its finger on where it is, again and again; hidden at first.
Image& addTappingHand(SceneObject& parent);

// Covers the screen, hidden at first.
struct PausePanel {
    SceneObject& panel;
    KitButton& resume;
    KitButton& quit;
};
PausePanel addPausePanel(SceneObject& canvas);

// The player's coins, which lead to the store.
struct CoinButton {
    Text& amount;
    Button& button;
};
CoinButton addCoinButton(SceneObject& parent);

// A window lies over the game: what runs by the clock waits.
bool minigameCovered();

// Leads back to the lobby.
class MinigameHomeButton : public Component {
public:
    void onCreate() override;
};

// What the scene of a minigame begins with. Everything of the game goes into `play`, which leaves the bar free; the
// scenery behind it is the framework's. `minigame` names the canvas.
struct MinigameScreen {
    SceneObject& canvas;
    SceneObject& play; // 1080 wide, at least 1640 high
    MinigamesCheckpointSlider& bar;
};
MinigameScreen addMinigameScreen(const std::string& minigame, bool pauseButton = false);
