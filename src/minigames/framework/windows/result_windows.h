#pragma once

#include "minigames/framework/windows/rank_display.h"
#include "presentation/kit/buttons.h"

class GridCoinCollectAnimationInstantiator;

// The windows that end a play or a stretch of levels.

// The game-over window. It pays for the checkpoints reached; then the player starts again or leaves.
class MinigamesGameOver_Window : public Component {
public:
    Ref<ProgressBar> nextRankSlider;
    Ref<Text> checkpointsText, rewardButtonText, rankText, coinAmountText;
    Ref<Button> collectRewardButton, homeButton, restartButton, storeButton;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    Ref<MinigameRankSpriteDisplay> mainRankDisplay;
    Ref<SceneObject> mainRankDisplayContainer, rankLine, noRankPicture;

    void OnClick_RewardButton();
    void OnClick_RestartButton();
    void OnClick_HomeButton();
    void OnClick_StoreButton();

    void onCreate() override;
    void onEnable() override;

private:
    void placeRankText(bool named);
    void allowCollecting(bool collect);
};

// The base of the windows for a checkpoint and for a new rank. Both lead on with the next level.
class MinigamesMilestone_Window : public Component {
public:
    Ref<Button> continueButton;
    void OnClick_ContinueButton();
    void onCreate() override;
};

// The window for a checkpoint that was reached, with the progress towards the next rank.
class MinigamesCheckpoint_Window : public MinigamesMilestone_Window {
public:
    Ref<Text> descText;
    Ref<ProgressBar> nextRankSlider;
    void onEnable() override;
};

// The window for a new rank, with its medal.
class MinigamesRankup_Window : public MinigamesMilestone_Window {
public:
    Ref<Text> titleText;
    Ref<MinigameRankSpriteDisplay> rankSpriteDisplay;
    void onEnable() override;
};

// The window that invites into the edition's own game.
class MinigamesRedirect_Window : public Component {
public:
    Ref<Image> main_game_advert;
    Ref<Text> rediret_text;
    Ref<Button> play_now_button, close_button;

    void PlayNow();
    void Close();
    void onCreate() override;
};
