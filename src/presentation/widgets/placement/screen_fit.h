#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <string>

// Scales a group down until it fits a largest size, and looks again whenever its number of children changes.
// It is never enlarged beyond the scale it was made with.
class UIShrinkToFitGroup : public Component {
public:
    bool keepAspectRatio = true;
    float maxRectWidth = -1, maxRectHeight = -1; // of the scaled size; -1: any
    Event<> OnSizeChangedEvent;                  // after it has shrunk
    Event<> OnChildCountChanged;

    void Recalculate(bool delay = false); // with a delay at the end of the frame
    void RecalculateScaleToFit();
    bool ResizeHorizontal(bool followAspectRatio); // tell whether they have shrunk it
    bool ResizeVertical(bool followAspectRatio);
    Vec2 GetScaledRectSize() const;

    void onCreate() override;
    void onLateFrame() override;
    void receivers(Receivers& on) override;

private:
    int prevChildCount = 0;
    Vec3 initialScale{1, 1, 1};
    Routine RecalculateAtEndOfFrame();
};

// Scales its object by the shape of the screen, every frame or once. Nothing in the game uses it.
class ScaleBasedOnAspectRatio : public Component {
public:
    bool debugLog = false;
    float aspectRatioMin = 1, aspectRatioMax = 1.33f; // width by height
    float scaleToAtMin = 1, scaleToAtMax = 1.2f;
    float scale = 1, currentAspectRatio = 1.33f; // as of the last time
    bool alsoScaleZAxis = false;
    bool onlyUpdateOnce = false; // then the component goes

    void onFrame() override;
};

// Puts an object to one of three places, whichever screen shape is nearest. Nothing in the game uses it.
class PositionBasedOnAspectRatio : public Component {
public:
    Vec2 NineBySixteen, TenBySixteen, ThreeByFour;
    Ref<SceneObject> currentTransform; // its own where none is set

    void Reposition();
    static std::string AproximateAspectRatio(int screenWidth, int screenHeight); // "9x16", "10x16" or "3x4"
    void onEnable() override { Reposition(); }
};

// Base of adjustments for single screen shapes, named by the longer side first. Nothing in the game uses it.
class BasedOnResolution : public Component {
public:
    float currentWidth = 0, currentHeight = 0, currentResolution = 0;

    static float ShortenToSigFigs(float number); // two places, towards zero
    void onFirstFrame() override;
    virtual void Modify();

protected:
    virtual void Apply17x10() = 0;
    virtual void Apply16x9() = 0;
    virtual void Apply16x10() = 0;
    virtual void Apply3x2() = 0;
    virtual void Apply4x3() = 0;
};
