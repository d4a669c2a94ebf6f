#pragma once

#include "engine/scene/component.h"

// Hides the buttons and bars round the letter wheel for as long as its own object is active.
class HideGameUIWhileActive : public Component {
public:
    void onEnable() override;
    void onDisable() override;
};
