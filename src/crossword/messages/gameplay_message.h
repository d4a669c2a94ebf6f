#pragma once

#include "engine/scene/component.h"

#include <string>

class CanvasGroup;
class Text;

// A toast: one line for the player, such as "Swipe the Letters". It stays for a moment; while one shows,
// others are dropped.
class LVGameplayMessage : public Component {
public:
    Ref<SceneObject> message_group;
    Ref<CanvasGroup> message_canvas_group;
    Ref<Text> message_text;

    bool ShowMessage(const std::string& message); // whether it is shown
    bool isMessageShowing() const { return showing; }
    void onFirstFrame() override;

private:
    bool showing = false;
    void fadeTo(float alpha, std::function<void()> then);
};
