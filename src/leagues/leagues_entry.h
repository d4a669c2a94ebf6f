#pragma once

#include "engine/base/values/decimal.h"
#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <string>
#include <utility>
#include <vector>

class Button;
class Image;
class Text;
class UGUINetworkedButton;

// The button that leads to the clubs, from the lobby or the level. It shows the player's club and tells of
// rewards that wait. It stays active itself and hides its button while the leagues aren't open to the player.
class LeaguesEntryButton : public Component {
public:
    Ref<UGUINetworkedButton> networkedButton;
    Ref<Text> labelText;
    bool gameButton = false;                  // in the level
    Ref<Image> clubAvatarImage, defaultImage; // with and without a club; the second may be none
    Ref<SceneObject> rewardAvailableTooltip;  // may be none
    Ref<SceneObject> rewardIcon;              // flies off when a reward is collected

    void CheckActive();
    void UpdateButtonUI();
    void OnConnectionClick(bool connected);
    void OnCollectDailyAnimationComplete();

    void onCreate() override;
    void receivers(Receivers& on) override;

private:
    bool showingFreeCoins = false, showingDailyReward = false;
    Vec2 rewardIconPlace;

    void collectDailyReward();
    void playCoins(const Decimal& before);
};
LeaguesEntryButton& addLeaguesGameButton(SceneObject& slot, SceneObject& game);

// The window that tells what a club brings, for a player without one.
class LVLeaguesBenefitsWindow : public Component {
public:
    Ref<UGUINetworkedButton> joinClubButton;
    Ref<Button> showInfoButton;

    void OnConnectionClick(bool connected);
    void onClick_ShowInfo();
    void onCreate() override;
};

// The loading popup, shown while the clubs' scene is prepared, and as long as it is there.
class LVLeaguesLoadingPopup : public Component {
public:
    Ref<Text> hintText;
    Ref<Button> closeButton;                                             // comes when the server fails
    static const std::vector<std::pair<std::string, std::string>> hints; // keys and texts

    static bool LoadingLeagues() { return loadingLeagues; }
    void OnDataUpdate();
    void OnError_Null_Response();
    void OnNetworkConnectivityResponse();
    void WaitLoadLeagues();

    void onFirstFrame() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override;

private:
    static inline bool loadingLeagues = false;
    Routine DelayLoadLeagues();
};

// Opens the clubs: queues the loading popup and remembers which cameras were on.
void openLeagues();
