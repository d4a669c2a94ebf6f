/*
 * Sets up a scene with localization in English and a window queue, then lets a test work it as a
 * player would: pass runs frames, press clicks a button by name, and shown tells which window is
 * in front. The last two search below the manager's templatesFromFolder and skip windows that are
 * leaving.
 */
#pragma once

#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_root.h"
#include "tests/player/player_fixture.h"

// A player in a scene with a window queue.
class SharedWindowsTest : public PlayerTest {
protected:
    SharedWindowsTest()
    {
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        buildTogether([&] {
            SceneObject::create("Localization").add<Localization>();
            manager = addWindowRoot(SceneObject::create("Canvas"));
        });
        Localization::instance()->setCurrentLanguage("en");
    }
    void pass(float seconds)
    {
        // Counting down to zero inclusive steps one frame more than seconds * 60: half a second
        // makes 31 steps, and zero seconds still make one.
        for (int frames = static_cast<int>(seconds * 60); frames >= 0; frames--) world.step(1.f / 60);
    }
    // A button of the shown window, by its object's name.
    void press(const std::string& name)
    {
        pass(0.5f);
        for (auto* button : manager->templatesFromFolder->object().allBelow<Button>())
            if (button->object().name() == name && !isLeavingWindow(*windowOf(button->object()))) {
                button->click();
                pass(0.5f);
                return;
            }
        ADD_FAILURE() << "there is no button " << name << " to press";
    }
    static SceneObject* windowOf(SceneObject& object) { return &object.getAbove<LVWindow>()->object(); }
    // The class of the shown window's content.
    std::string shown()
    {
        // The first active child that is not leaving wins.
        for (auto* window : manager->templatesFromFolder->object().children())
            if (window->activeInScene() && !isLeavingWindow(*window)) return window->name();
        return "";
    }
    Ref<LVWindowManager> manager;
};
