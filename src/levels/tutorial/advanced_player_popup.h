#pragma once

#include "engine/ui/selectable.h"

class Text;

// Offers a player who finds the first levels easy to go on much later.
class LVAdvancedPlayerPopup : public Component {
public:
    Ref<Button> CloseBtn, SkipBtn, DeclineBtn;
    Ref<Text> explanation;

    void Close();
    void SkipLevels();
    void offerLevel(int level);
    void onEnable() override;
    void onFirstFrame() override;
};
