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

// A popup about stars, which nothing opens.
class LVStarsInfoPopup : public Component {};
