/*
 * Taps at intervals and remembers the places in a heat map, a reduced picture of the screen whose
 * red channel tells how lately a place was tapped. doAutoPilot heats a place, coolHeatMap lets all
 * of them fade, and didSendOnPress ends the search, after which onLateFrame writes the picture.
 * Both driver functions have to be set before onCreate.
 */
#include "debug/auto_pilot/auto_pilot.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/output/display.h"
#include "engine/scene/time.h"
#include "engine/storage/files.h"

#include <algorithm>

void AutoPilot::onCreate()
{
    object().destroy();
    makeHeatMap();
    if (!isOn) return;
    if (!LoadAutoPilotBot || !PerformAutoPilotBotAction) {
        logError("Failed to init the AutoPilot Bot!");
        return;
    }
    LoadAutoPilotBot();
    running = this;
    startInspection();
}

void AutoPilot::startInspection()
{
    callRepeatedly(
        autoPilotUpdateSpeed, autoPilotUpdateSpeed, [this] { doAutoPilot(); }, "doAutoPilot");
    callRepeatedly(
        heatMapCoolDownSpeed, heatMapCoolDownSpeed, [this] { coolHeatMap(); }, "coolHeatMap");
}

void AutoPilot::makeHeatMap()
{
    const Vec2 size = Screen::size() * (1 / heatMapScaleDown);
    heatMap = Pixels(std::max(int(size.x), 1), std::max(int(size.y), 1));
}

int AutoPilot::getFlatPixelIndex(int x, int y) const
{
    // On a map 270 wide, the place 100, 50 gives 270 * 49 + 99 = 13329.
    const int index = heatMap.width * std::max(0, y - 1) + std::max(0, x - 1);
    return std::min(index, int(heatMap.argb.size()) - 1); // a tap beside the screen
}

void AutoPilot::doAutoPilot()
{
    if (!isOn) return;
    uint32_t* place = nullptr;
    // Each try is a tap of its own. The first cool place ends the loop; after 100 hot ones the
    // last is heated all the same.
    for (int tries = 0; tries < 100; tries++) {
        const AutoPilotPosition at = PerformAutoPilotBotAction();
        place =
            &heatMap
                 .argb[size_t(getFlatPixelIndex(int(at.X / heatMapScaleDown), int(at.Y / heatMapScaleDown)))];
        if (redOf(*place) < hotVal) break;
    }
    *place = withRed(*place, 255);
}

void AutoPilot::coolHeatMap()
{
    // A fresh tap at 255 loses 5 a step and falls below a hotVal of 122 after 27 steps, at 120.
    for (uint32_t& pixel : heatMap.argb) pixel = withRed(pixel, std::max(0, redOf(pixel) - 5));
}

void AutoPilot::didSendOnPress(const SceneObject* receiver)
{
    if (!receiver || !running) return;
    if (running->visualize) logLine("AutoPilot sent OnPress to: " + receiver->name());
    if (!contains(receiver->name(), running->lookForThisName)) return;
    running->isOn = false;
    running->takeScreen = true;
}

void AutoPilot::onLateFrame()
{
    if (!takeScreen) return;
    takeScreen = false;
    if (Display* display = Display::current())
        persistentFiles().write("Autopilot_" + lookForThisName + "_" + toText(float(Time::real())),
                                display->png());
}
