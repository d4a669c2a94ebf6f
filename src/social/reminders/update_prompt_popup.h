#pragma once

#include "engine/scene/component.h"

#include <string>

class Button;

// Asks the player to get the app's new version.
class LVUpdatePromptPopup : public Component {
public:
    Ref<Button> update_button, close_button;
    std::string current_url;

    void Setup(const std::string& url, bool mustUpdate);
    void OnClick_update();
    void OnClick_close();
    void onCreate() override;
};
