/*
 * Builds two canvases of order 1900 that survive scene loads: a window for texts and a small clock
 * plate. Each builder gets its canvas from addOverlay, lays out the pieces, then hands them to the
 * component that works with them. The builders each run through buildTogether.
 */
#include "debug/panel/overlays.h"

#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "presentation/kit/card.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/dressing/window_helpers.h"

namespace {
SceneObject& addOverlay(const std::string& name)
{
    SceneObject& canvas = addTopCanvas(name);
    canvas.get<Canvas>()->order = 1900;
    canvas.surviveLoads();
    return canvas;
}

void addReadOut()
{
    SceneObject& canvas = addOverlay("DebugHUD");
    SceneObject& window = addArea(canvas, "Window", {top, {0, -180}, {980, 900}});
    window.add<Image>().setColor({0.06f, 0.05f, 0.12f, 0.85f});
    auto& hud = canvas.add<FBGHUDWindow>();
    // The component gets the window, not the canvas that carries the component itself.
    hud.uiobject = window;
    hud.title = addWords(window, "", 46, Color::white(), {top, {0, -16}, {760, 70}});
    addRoundButton(window, "close", {topRight, {-8, -8}, {84, 84}})
        .clicked.add(hud, &FBGHUDWindow::CloseWindow);
    SceneObject& list = addList(window, {middle, {}, {920, 780}});
    list.parent()->transform().fillParent(30, 100, 30, 20);
    Text& text = addParagraph(list, "", 32);
    text.transform().setSize({920, 40});
    text.setAlign(TextAlign::Left, TextPlace::Top);
    text.setColor(Color::white());
    hud.nfo = text;
}

void addClock()
{
    SceneObject& canvas = addOverlay("DebugClock");
    Text& label = addPlate(canvas, "", 30, {bottomLeft, {12, 12}, {420, 50}});
    auto& clock = canvas.add<FBGDateTimeDisplay>();
    clock.label = label;
    // The label's parent goes in as uiobject, so what is done to that object takes in the label as
    // well.
    clock.uiobject = label.object().parent();
}
}

void addDebugOverlays()
{
    buildTogether(addReadOut);
    buildTogether(addClock);
}
