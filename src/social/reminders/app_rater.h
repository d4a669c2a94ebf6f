#pragma once

#include "social/reminders/update_prompt.h"

// The platform's own dialog that asks for a rating after some days and starts. No edition uses it: they ask
// with `LVReviewPopup`.
class AppRaterPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.AppRaterPlugin";

    struct Settings {
        std::string appName, appUrl;
        int daysUntilPrompt = 0, launchesUntilPrompt = 0, creditsToAward = 0;
        std::string callbackObjectName;
    };

    // Nothing in the game uses these.
    // The first call that finds the platform's class counts.
    static void init(Settings wanted);
    static bool initialized() { return found; }
    static const Settings& settings() { return current; }

private:
    static Settings current;
    static inline bool found = false;
};

// Takes the place of the update prompt in a build with that dialog: it knows of no new version. Nothing in
// the game uses it.
class AppRaterComponent : public UpdatePromptComponent {
public:
    static constexpr int CreditsForRating = 500, DaysUntilPrompt = 1, LaunchesUntilPrompt = 2;

    AppRaterComponent(std::string gameName, std::string sceneObjectName);

protected:
    Json UpdatePromptConfig() const override;
};
