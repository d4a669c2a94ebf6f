#pragma once

#include "app/app_component.h"
#include "engine/scene/component.h"

class Button;

// The consent popup. Where the law asks for it, players accept the terms and the privacy policy before
// anything else.
class LVUserConsentPopup : public Component {
public:
    static constexpr const char* GDPRConsented = "GDPRConsented";

    Ref<Button> Button_Continue, Button_TermsOfService, Button_PrivacyPolicy;

    static std::string url_tos();
    static std::string url_privacy();

    void OnClick_Continue();
    void OnClick_TermsOfService();
    void OnClick_PrivacyPolicy();
    void onCreate() override;
};

// Sits in the first scene. The way into the game is free once the player's consent is settled.
class UserConsentManager : public Component {
public:
    static constexpr const char* UnlockSceneLoading = "UnlockSceneLoading";

    Ref<SceneObject> canvas; // on which the popup appears

    void GDPRConsented();
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("GDPRConsented", &UserConsentManager::GDPRConsented); }
};

// The app component for the user's consent. It shows nothing itself.
class UserConsentComponent : public AppComponent {
public:
    UserConsentComponent(std::string gameName, std::string sceneObjectName);

    // Nothing in the game uses this.
    void ShowUserConsentPrompt() {} // the consent is asked for before the app starts
};

// Asks for GDPR consent in a build whose first scene doesn't: it does so after each reply of the server.
// Nothing in the game uses it.
class GdprPopupComponent : public AppComponent {
public:
    GdprPopupComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void onInitialServerUpdate() override { onServerUpdate(); }
    void onServerUpdate() override;
};

// Marks the scene that shows the consent window, which opens by itself. Nothing in the game uses it.
class LVUserConsentHost : public Component {
public:
    void ShowConsentPopup() {}
};
