#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"
#include "levels/windows/challenge_shortcut.h"

class Button;
class GridCoinCollectAnimationInstantiator;
class KitButton;
class LineLayout;

// The part that both settings windows share: the login to the social network, with coins for the first login.
class SocialSettings : public Component {
public:
    Ref<UGUINetworkedButton> Button_FbConnect, Button_FbShare;
    Ref<SceneObject> FbConnectRewardGroup; // while the coins are still due
    Ref<Text> FbConnectRewardAmount;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    void receivers(Receivers& on) override
    {
        on("OnFacebookPluginUpdate", &SocialSettings::OnFacebookPluginUpdate);
    }

protected:
    bool isFbCherry = false; // has never logged in

    void observe();
    virtual void SetFacebookButtons();
    void connect();
    void UpdateLayout(); // at the end of the frame
    void buildSocial(SceneObject& card);

private:
    void OnFacebookPluginUpdate();
    Routine layOut();
};

// The settings of the lobby, and the pause window of the game.
class LVSettingsPopup : public SocialSettings, public ChallengeShortcut {
public:
    Ref<Text> titleText, version_info, supportId_text;
    Ref<Button> Button_Rate, Button_Home, Button_Help, Button_HowToPlay, Button_Quit, Button_Languages;
    Ref<KitButton> Button_NoAds; // its icon tells whether there are ads now
    Ref<SceneObject> topGrid, midGrid, bottomGrid; // rows of buttons

    void OnClick_Rate();
    void OnClick_NoAds();
    void OnClick_Home();
    void OnClick_Help();
    void OnClick_HowToPlay();
    void OnClick_Quit();
    void OnClick_Languages();
    void OnClick_FbConnect(bool connected);
    void OnClick_FbShare(bool connected);
    void OnClick_Challenge();

    void onCreate() override;
    void onEnable() override;
    void receivers(Receivers& on) override;
    static void build(SceneObject& window, LVSettingsPopup& settings);

private:
    Ref<SceneObject> parentXfm; // gives way to the ad banner

    void SetFacebookButtons() override;
    void UpdateChallengeUI();
    void OnDailyChallengeDataUpdate() { UpdateChallengeUI(); }
    void sayInternetRequired();
    void close();
};

// The smaller settings, opened from the menu.
class LVSettingsMiniPopup : public SocialSettings {
public:
    Ref<LineLayout> buttons_v;
    float verticalSpacing = 20;
    Ref<Button> languageButton;

    void OnClick_FbConnect(bool connected);
    void OnClick_FbShare(bool connected);
    void OnClick_Languages();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override;
    static void build(SceneObject& window, LVSettingsMiniPopup& settings);

private:
    bool pnEnabled = false; // notifications, as they were when it opened

    void SetFacebookButtons() override;
    void AdjustButtonsSpacing();
    void OnRestoreTransactionsSuccess();
    void sayInternetRequired();
    static void reopenThenMenu();
};
