#pragma once

#include "engine/scene/component.h"
#include "presentation/widgets/my_button.h"

#include <functional>
#include <string>

// Customer support: frequent questions, and a conversation with the team.
class HelpshiftPlugin {
public:
    static constexpr const char* className = "com.lorvane.sdk.Support";

    static void Init(const std::string& callbackObjectName, const std::string& apiKey,
                     const std::string& domain, const std::string& appId,
                     std::function<std::string()> currencies = {});
    static void ShowFAQs();
    static void ShowSupport(const std::string& prefill);
    static void UpdateMetadata();             // the player's level, coins and tags; the service asks for it
    static void handleRemoteNotification() {} // the service shows its own
    static void getNotifsCount();             // of unread answers; the service tells the callback object

    // Nothing in the game uses this.
    // By which the team's answers come as notifications. False: there is none.
    static bool UpdateDeviceToken();

private:
    static inline bool initialized = false;
    static inline std::function<std::string()> currencyCalculator;
};

// Opens the support's FAQ when its button calls it. Nothing in the game uses it.
class ButtonOpenFAQs : public Component {
public:
    void OnClick() { HelpshiftPlugin::ShowFAQs(); }
    void Execute() { OnClick(); }
};

// A button that opens the support's FAQ. Nothing in the game uses it.
class ButtonOpenHelpShift : public MyButton {
public:
    void OnButtonClick() override
    {
        MyButton::OnButtonClick();
        HelpshiftPlugin::ShowFAQs();
    }
};
