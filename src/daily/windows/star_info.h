#pragma once

#include "engine/scene/component.h"

class Button;

// Tells what stars are good for.
class LVStarInfoDisplay : public Component {
public:
    Ref<Button> closeButton;
    void Disable();
    void onCreate() override;
};

// Nothing opens this one.
class LVStarsInfoPopup : public Component {};
