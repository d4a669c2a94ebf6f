#pragma once

#include "presentation/kit/card.h"
#include "presentation/windows/popups/message_popup.h"

// The settings of the scratch cards, with their rules.
class GLXSettingsPopup : public Component {
public:
    Ref<KitButton> rulesButton, supportButton, quitButton, rulesCloseButton, sweepstakesButton;
    Ref<SceneObject> settingsCard, rulesPopup;
    Ref<Text> rulesText1, rulesText2, rulesText3, version_info, supportId_text;

    void onCreate() override;
    void onEnable() override;

private:
    std::string minimumBankBalance;
    void OnClick_Rules();
    void showRules(bool shown);
};

// A message popup. It says that the network is needed, unless it is given something else to say.
class GLXMessagePopup : public LVMessagePopup {
public:
    // The server has turned a request down, or not answered it. `again` is offered, if there is one.
    void SetupRefused(std::function<void()> again = {});
};
