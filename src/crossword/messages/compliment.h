#pragma once

#include "engine/scene/component.h"

class Animator;
class Text;

// A word of praise now and then. One that would come while another plays is dropped.
class LVCompliment : public Component {
public:
    Ref<Text> displayText;
    Ref<Animator> anim; // triggers "show" and "hide", at rest in "Idle"
    bool IsEnabled = true;

    void ShowRandom();
    bool IsAvailable2Show() const;

    // It makes room for the next word.
    void onCreate() override;
    void receivers(Receivers& on) override;

private:
    void leave();
};
