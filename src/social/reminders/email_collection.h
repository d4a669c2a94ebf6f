#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/date_time.h"

#include <string>

class Button;
class GridCoinCollectAnimationInstantiator;
class Text;
class TextField;

// Knows when the player may be asked for an e-mail address: not again for some time after an answer, and
// never once there is one.
class LVEmailCollectManager : public MonoSingleton<LVEmailCollectManager> {
public:
    static bool IsAvailable();
    static bool CanCollect();
    static bool CheckAvailable();
    static DateTime LastRequestedTime();
    static void HandleResponded();
};

// The popup that offers coins for an e-mail address.
class LVEmailCollectPopup : public Component {
public:
    Ref<TextField> input;
    Ref<SceneObject> submitGroup, collectGroup;
    Ref<Button> submitButton, collectButton;
    Ref<Text> rewardSubmitLabel, rewardCollectLabel;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    static bool isValidEmail(const std::string& text);
    void OnValueChanged_Input(const std::string& text);
    void OnClick_SubmitButton();
    void OnClick_CollectButton();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override { LVEmailCollectManager::HandleResponded(); }

private:
    std::string userEmail;
};
