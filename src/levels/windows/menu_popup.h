#pragma once

#include "engine/scene/component.h"
#include "levels/windows/challenge_shortcut.h"

class Button;

// The menu of the lobby, and the pause menu of the game. What is opened from it leads back to it.
class LVMenuPopup : public Component, public ChallengeShortcut {
public:
    static constexpr const char* HOME_MENU_BANNER_TEXT = "MENU";
    static constexpr const char* PAUSED_MENU_BANNER_TEXT = "PAUSED";

    Ref<Text> bannerText;
    Ref<Button> homeButton, settingsButton, helpButton, storeButton, removeAdsButton, quitButton;
    Ref<SceneObject> secondRow; // as wide as its buttons need
    float widthTwoIcons = 774, widthThreeIcons = 920;

    void OnClick_Home();
    void OnClickSettingsButton();
    void OnClickHelpButton();
    void OnClickStore();
    void OnClickRemoveAds();
    void OnClick_Quit();
    void OnClick_Challenge();
    void OnComplete(bool success);

    void onCreate() override;
    void onEnable() override;
    void receivers(Receivers& on) override
    {
        on("OnDailyChallengeDataUpdate", &LVMenuPopup::OnDailyChallengeDataUpdate);
    }
    static void build(SceneObject& window, LVMenuPopup& menu);

private:
    bool inRequest = false; // for the data of the daily challenge

    void UpdateChallengeUI();
    void OnDailyChallengeDataUpdate() { UpdateChallengeUI(); }
};
