#pragma once

#include "engine/draw/output/texture.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

#include <functional>
#include <string>

// A point of the screen for the auto pilot's taps. Nothing in the game uses it.
struct AutoPilotPosition {
    float X = 0, Y = 0; // pixels
};

// A monkey tester: it taps on the screen again and again, for an outside driver that says where, and keeps
// away from places that were tapped lately. It stops and takes a picture as soon as a tap reaches an object
// of a wanted name.
//
// No build of the app lets it run: its object ends as soon as it is made. Nothing in the game uses it.
class AutoPilot : public Component {
public:
    bool isOn = false;
    std::string lookForThisName = "NOTHINGNAMEDLIKETHIS";
    bool takeScreen = false;           // at the end of this frame
    float autoPilotUpdateSpeed = 0.5f; // seconds between taps
    float heatMapCoolDownSpeed = 1;    // and between the steps in which the map cools
    float heatMapScaleDown = 4;        // pixels of the screen for one of the map
    bool visualize = false;            // tells of every tap that reached something
    uint8_t hotVal = 122;              // a cooler place may be tapped

    static inline std::function<void()> LoadAutoPilotBot;
    static inline std::function<AutoPilotPosition()> PerformAutoPilotBotAction; // taps, and says where it did

    bool IsOn() const { return isOn; }
    void setIsOn(bool on) { isOn = on; }
    static void didSendOnPress(const SceneObject* receiver); // told by the input

    void startInspection();
    static void recurseHierarchy(const SceneObject& top)
    {
        for (const SceneObject* child : top.children()) recurseHierarchy(*child);
    }
    void doAutoPilot();
    void coolHeatMap();
    int getFlatPixelIndex(int x, int y) const;
    const Pixels& heat() const { return heatMap; } // in red

    void onCreate() override;
    void onLateFrame() override;

private:
    static inline Ref<AutoPilot> running;
    Pixels heatMap;

    void makeHeatMap();
    static int redOf(uint32_t pixel) { return int(pixel >> 16 & 255); }
    static uint32_t withRed(uint32_t pixel, int red) { return (pixel & 0xff00ffffu) | uint32_t(red) << 16; }
};
