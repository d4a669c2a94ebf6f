#pragma once

#include "minigames/framework/windows/rank_display.h"
#include "presentation/kit/buttons.h"

class Notification;
class RowLayout;

// The window after a lost level: go on for coins or for videos, or give up.
class MinigamesContinue_Window : public Component {
public:
    Ref<Button> storeButton, useCoinsButton, watchVideosButton, continueButton;
    Ref<Text> coinAmountText, useCoinsButtonText, useCoinsButtonText_largeCount, watchVideosButtonText,
        watchVideosButtonText_largeCount, rankText, plusLivesText, sliderText;
    Ref<SceneObject> watchVideosContinueGroup, watchVideosGroup;
    Ref<Image> lifeDisplayImage, snakeLivesImage;
    std::vector<Ref<MinigameRankSpriteDisplay>> rankDisplayIcons;
    Ref<ProgressBar> nextRankSlider;
    Ref<RowLayout> rankTextGroup;
    int numVideosWatched = 0;

    // What a continue gives depends on the minigame's index: 1, 4, 5, 6 and the even ones from 8 to 14 get
    // lives, all others go on where they were.
    static bool isContinueStyle(int index);

    void OnClick_ContinueButton(); // declines
    void OnClick_UseCoinsButton();
    void OnClick_WatchVideosButton();
    void OnClick_StoreButton();
    void Close();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override
    {
        on("OnVideoResponse", &MinigamesContinue_Window::OnVideoResponse);
    }

private:
    void showShare();
    void showLives();
    void showVideos();
    bool videosDone() const;
    void openStoreAndReturn();
    void OnVideoResponse(const Notification& notification);
};
