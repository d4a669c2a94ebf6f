#pragma once

#include "engine/scene/component.h"

#include <vector>

class Button;
class Text;

// Asks once which kind of story the player would like.
class LVStoryModePopup : public Component {
public:
    Ref<SceneObject> letter_group, feedback_group;
    Ref<Text> title, message, feedback_message;
    Ref<Button> close_button, continue_button;
    Ref<Text> close_text_no_thanks, close_text_just_for_puzzles; // either may be missing
    std::vector<Ref<Button>> response_buttons;                   // mystery, adventure, romance
    std::vector<Ref<Text>> response_buttons_text;

    void PrepFeedback();
    void OnDialogClick(int index); // 3: no thanks
    void OnFeedbackSelected();
    void Close();
    void onCreate() override;

    // Nothing in the game uses this.
    void OnDialogDismiss() { Close(); }
};
