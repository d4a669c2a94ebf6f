#pragma once

#include "engine/scene/component.h"

#include <optional>
#include <string>

class Localization;

// Starts the app in the device's language, and follows when that is changed while the app sleeps. What the
// player has chosen holds until then. Sits beside the Localization.
class SetLangugeFromOS : public Component {
public:
    bool disableLanguageSelection = true; // hides the object below
    Ref<SceneObject> languageSelection;
    Ref<Localization> localization;
    std::string Language = "en"; // applied last

    // The table for a locale such as "es-MX": a table of the region wins over one of the language alone where
    // it comes later.
    std::optional<std::string> checkIfLanguageExists(const std::string& locale) const;
    void SetupLanguage();
    void SetLanguage(const std::string& name);

    void onCreate() override;
    void onPause(bool paused) override;

private:
    std::string previousLanguage; // in this run of the program
};
