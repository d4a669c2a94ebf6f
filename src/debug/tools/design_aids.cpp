/*
 * Small aids for looking at pictures, memory totals and routines. The totals box keeps a single
 * instance across scenes, builds its content on its first frame and destroys itself when its
 * skipped frames are over.
 */
#include "debug/tools/design_aids.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/stage.h"

void FBG_MocksViewer::OnOpacitySliderChanged(float opacity)
{
    // Only the alpha changes; the tint stays.
    currentMock->setColor(currentMock->color().withAlpha(opacity));
}

void FBG_MocksViewer::SetImage(Picture* picture) { currentMock->setPicture(picture); }
Picture* FBG_MocksViewer::GetImage() const { return currentMock ? currentMock->picture() : nullptr; }

void TextureMemoryDebugger::onCreate()
{
    // A later instance gives way to the first and never takes its place in _instance.
    if (_instance) {
        object().destroy();
        return;
    }
    _instance = this;
    object().surviveLoads();
}

void TextureMemoryDebugger::onFirstFrame()
{
    if (!CompanyDevices::Instance().CompanyDevice()) {
        object().destroy();
        return;
    }
    setFramesToSkip(30);
    auto& canvas = object().getOrAdd<Canvas>();
    canvas.sortingLayer = "Foreground";
    canvas.order = 2200;
    const Vec2 size = canvas.size();
    // On a canvas of 1000 by 2000 the box starts 50 in and 100 down, and measures 350 by 1900.
    SceneObject& box = addArea(
        object(), "Totals", {topLeft, {size.x * 0.05f, -size.y * 0.05f}, {size.x * 0.35f, size.y * 0.95f}});
    box.add<Image>().setColor(Color::black());
    addWords(box, ".: Current Totals :.\n" + toDisplay, 32, {0, 1, 0, 1},
             {top, {0, -20}, {size.x * 0.33f, 200}});
}

void TextureMemoryDebugger::onDestroy()
{
    // A rejected duplicate also gets here, and must not clear the reference to the first.
    if (_instance == this) _instance = nullptr;
}

Routine StaticTestCoRoutineRunnner::myTestCoroutine(std::string)
{
    for (int i = 0; i < 10; i++) {
        co_await seconds(0.5f);
        logLine("static : " + toText(i));
    }
}
