#pragma once

#include "engine/scene/component.h"

class Animator;
class Text;

// A word of praise now and then. One that would come while another plays is dropped.
class LVCompliment : public Component {
public:
    Ref<Text> displayText;
    Ref<Animator> anim; // trigger "show", at rest in "Idle"
    bool IsEnabled = true;

    void ShowRandom();
    bool IsAvailable2Show() const;
};
