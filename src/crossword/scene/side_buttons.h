#pragma once

#include "engine/scene/component.h"

#include <array>
#include <vector>

class MainController;

// The places for buttons to the left and right of the wheel, one the mirror of the other. The buttons that
// show fill them from the bottom, in the order in which their slots were made.
class SideSlots : public Component {
public:
    enum Side { Left, Right, Emptier };
    // A feature puts its button on the middle of this.
    SceneObject& addSlot(Side side);
    void onLateFrame() override;

private:
    std::array<std::vector<Ref<SceneObject>>, 3> slots;
};
SideSlots& addSideSlots(SceneObject& game);

// The rules, for new players; later the goals take their place.
void addHowToPlayButton(SceneObject& slot, MainController& level);
// Coins for a video, as soon as videos are allowed.
void addFreeCoinsButton(SceneObject& slot);
// A picture of the level for friends, and the way to be rid of ads while there are any.
void addShareButton(SceneObject& slot);
void addRemoveAdsButton(SceneObject& slot);
