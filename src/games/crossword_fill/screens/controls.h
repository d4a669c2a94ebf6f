#pragma once

#include "games/crossword_fill/play/halvorine_controller.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/widgets/press_feedback.h"

// The fill-in game's own button. It behaves as its base does.
class HVRButton : public MultiGraphicButton {};
// The fill-in game's button for what needs the network. It behaves as its base does.
class HVRNetworkedButton : public UGUINetworkedButton {};

// Where keys would reach the controller. Words are placed by touch alone, so it passes none on.
class HalvorineKeyboardInput : public Component {
public:
    Ref<HalvorineController> controller;

    void onCreate() override { controller = HalvorineController::Instance(); }
};
