#pragma once

#include "app/app_component.h"

#include <string>

class Json;

// The update prompt. It asks for the app's new version, once for each that the server names, or after every
// reply while the server says that it can't do without ("1.5 force"). A version with "skip" in its text is
// only noted.
class UpdatePrompt {
public:
    static constexpr const char* deviceVersionCode = "device_version_code"; // in the player's statistics

    static Json knobs(); // the section of the remote configuration
    static void Init(const Json& serverConfiguration);
    static double getNumericVersion(const std::string& versionCode); // 1.23 for "1.23.4"

    // Nothing in the game uses this.
    static void DebugResetPlayerStatsVersion();
};

// The app component that shows the update prompt, if one is due, after each update from the server.
class UpdatePromptComponent : public AppComponent {
public:
    UpdatePromptComponent(std::string gameName, std::string sceneObjectName);
    void onInitialServerUpdate() override { ShowUpdatePrompt(); }
    void onServerUpdate() override { ShowUpdatePrompt(); }
    void ShowUpdatePrompt();

protected:
    virtual Json UpdatePromptConfig() const;
};
