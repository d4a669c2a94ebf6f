#pragma once

#include "engine/scene/component.h"

class LineDrawer;

// Stands beside the drawer and gives its line a layer of its own. Words are only swiped: no key spells one.
class LineKeyboardInput : public Component {
public:
    Ref<LineDrawer> lineDrawer; // the one beside it, unless it is set

    void onCreate() override;
    void onFirstFrame() override;
};
