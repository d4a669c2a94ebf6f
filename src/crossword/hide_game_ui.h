#pragma once

#include "engine/scene/component.h"

// Hides the controls of the letter-wheel game while it is enabled, and shows them again afterwards.
class HideGameUIWhileActive : public Component {
public:
    void onEnable() override;
    void onDisable() override;
};
