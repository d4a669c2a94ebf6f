#pragma once

#include "core/util/timers.h"
#include "events/live/game_event.h"

#include <functional>
#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class Image;
class Picture;
class ProgressBar;
class Text;
class UGUINetworkedButton;

// The window of the crown clash, a contest of two clubs: how it stands, that it hasn't begun or isn't settled
// yet, or how it ended.
class CrownClashEventWindow : public Component {
public:
    Ref<Text> primaryWindowText, buttonText, rewardHeaderText, rewardText, playerContributionText,
        playerTeamNameText, opposingTeamNameText, playerPointsText, opposingPointsText, timerText;
    Ref<SceneObject> rewardBox, playerTeamNameBox, opposingTeamNameBox, timerParent, infoPopup;
    Ref<Button> closeButton, infoButton;
    Ref<UGUINetworkedButton> primaryButton;
    Ref<Image> playerBarImage, playerClubImage, opposingClubImage;
    std::vector<Ref<Text>> infoReqText, infoRewardText; // rows of the table of rewards
    GameEventRef myEvent;
    Ref<FrameSkipper> mySkipper;
    Ref<GridCoinCollectAnimationInstantiator> coinCollector;
    Ref<Picture> missingOpponentClubImage;

    void SetUpWindow(bool fromGameButton);
    void DisplayCrownClashResult();
    void DisplayEvent();
    void DisplayInBetweenState();
    void DisplayClubValues();
    void DisplayCurrentPrize();
    void UpdateTimerText();
    void CleanUI();
    void ToggleInfo();
    void FindClubButtonClick(bool result);
    void CollectReward(bool connected);
    void LoadGameplayScene(bool connected);
    void CloseWindow();
    void onFirstFrame() override;

private:
    std::function<void()> onStartAction;
    bool showsTime = false, showsClubs = false; // what the skipper keeps fresh

    void refresh();
    void showBadges(int mine, int other);
    void showShare(float mine);
};
