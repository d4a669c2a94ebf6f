#pragma once

#include "engine/scene/component.h"

// Marks a window that belongs to the game screen: a tutorial, a picker, the end of a level. Where all screens
// share one queue, such a window may get its turn when the player has gone home. It then goes unseen, as it
// does when it is open while the screen is left.
class GameScreenWindow : public Component {
public:
    void onEnable() override { closeElsewhere(); }
    void onFrame() override { closeElsewhere(); }

private:
    void closeElsewhere();
};
