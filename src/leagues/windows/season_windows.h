#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class LeaguesUIGuildListView;
class LeaguesUIGuildTierDisplay;
class ScrollView;
class Text;

// How the season ended for the player's club, and the coins for it.
class SeasonResult_Window : public Component {
public:
    Ref<Text> seasonNumber;
    Ref<LeaguesUIGuildTierDisplay> tierText;
    Ref<Text> rewardAmount;
    Ref<Button> collectButton;
    Ref<LeaguesUIGuildListView> listView;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;

    void Show();
    void OnCollectClicked();
    void OnListViewUpdate(ScrollView& scrollRect);
    void OnCoinsAnimFinished();
    void onCreate() override;

private:
    bool isShowing = false;
    Decimal reward;
};

// The window of a new season, in which the club goes to its new tier.
class SeasonBegin_Window : public Component {
public:
    Ref<LeaguesUIGuildTierDisplay> tierDisplay;
    Ref<SceneObject> promotionGroup, demotionGroup;

    void Show();
    void NextPhase();
    void ShowNewRank();
    void onEnable() override { Show(); }
    void onDisable() override;

private:
    bool wasPromoted = false, wasDemoted = false;
};

// One place in the table of rewards: what it pays, and to which tier it leads.
class LeaguesUI_TierRewardDisplay : public Component {
public:
    Ref<Text> rankText, rewardText; // each may be none
    Ref<LeaguesUIGuildTierDisplay> leagueText;
    std::vector<Ref<SceneObject>> upArrows, downArrows;

    void UpdateFromLeagueTier(int rank, int tier);
    static void ShowArrows(const std::vector<Ref<SceneObject>>& arrows, bool shown);
};

// The rewards of all tiers, one at a time.
class LeaguesRewards_Window : public Component {
public:
    Ref<LeaguesUIGuildTierDisplay> mainTierDisplay, prevButtonDisplay, nextButtonDisplay;
    std::vector<Ref<LeaguesUI_TierRewardDisplay>> rewards;
    Ref<Button> prevButton, nextButton;

    void UpdateUITier();
    void OnClick_Previous(); // the tier below
    void OnClick_Next();
    void onCreate() override;
    void onEnable() override;

    // Nothing in the game uses these.
    int currentTier() const { return tier; }
    int buttonIndex() const { return tier - 1; }

private:
    int tier = -1;
};
