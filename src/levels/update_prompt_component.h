#pragma once

#include "app/app_component.h"

// Asks the player to update the app when the server says so.
class UpdatePromptComponent : public AppComponent {
public:
    using AppComponent::AppComponent;
};
