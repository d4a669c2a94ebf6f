#pragma once

#include "engine/ui/selectable.h"

// Offers a player who finds the first levels easy to go on much later.
class LVAdvancedPlayerPopup : public Component {
public:
    Ref<Button> CloseBtn, SkipBtn, DeclineBtn;

    void Close();
    void SkipLevels();
    void onFirstFrame() override;
};
