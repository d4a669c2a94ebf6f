#pragma once

#include "games/shared/screens/show_word_hint.h"

// Spreads its active buttons over its width; one alone stands in the middle.
class HVRGameBottomPanel : public Component {
public:
    float paddingLeft = 0, paddingRight = 0;

    void Recalculate(bool delay);
    void onFirstFrame() override { Recalculate(true); }
    void onLateFrame() override { Recalculate(false); }

private:
    std::vector<SceneObject*> children; // as they were laid out last, only to be compared
    std::vector<bool> active;
    Vec2 lastSize;

    Routine recalculateLater();
};

// The hint button: it sells a letter for coins.
class ShowWordHint_Halvorine : public WordSearch::ShowWordHint {
public:
    void OnHintClick() override;
    void onCreate() override;
};

// The reset button: it sends all placed words back.
class HalvorineResetButton : public Component {
public:
    Ref<Button> resetButton; // none: the one beside it
    void onCreate() override;
};

// The switch that lets the backgrounds stand still on devices that are too slow for them.
class HVRAnimationToggle : public Component {
public:
    float avg = 0;           // of the frame times
    float calculatedAvg = 0; // frames a second
    float lowFPS = 20;
    void onFrame() override;
};
