#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"

#include <gtest/gtest.h>

// A canvas of 1080 × 1920 units on a screen of as many pixels, and a hand that moves over it. Places count
// from the middle of the canvas, y up.
class Stage {
public:
    World world;
    Canvas* canvas = nullptr;

    Stage()
    {
        Input::reset();
        Pointer::reset();
        Screen::setSize({1080, 1920});
        world.phases.input = Pointer::update;
        world.phases.layout = layOutAll;
        auto& camera = SceneObject::create("Camera");
        camera.setTag("MainCamera");
        camera.add<Camera>();
        canvas = &SceneObject::create("Canvas").add<Canvas>();
    }

    // An area that takes touches.
    SceneObject& area(const std::string& name, Rect place, SceneObject* parent = nullptr)
    {
        auto& object = (parent ? parent : &canvas->object())->add(name);
        object.transform().setSizeDelta(place.size());
        object.transform().setLocalPosition(place.center());
        object.add<Image>();
        return object;
    }

    void step(float seconds = 1 / 60.f) { world.step(seconds); }
    void move(Vec2 to)
    {
        Input::movePointer({540 + to.x, 960 - to.y});
        step();
    }
    void press(Vec2 at, Input::Hand hand = Input::Hand::Mouse)
    {
        Input::movePointer({540 + at.x, 960 - at.y});
        Input::pressPointer(hand);
        step();
    }
    void release()
    {
        Input::releasePointer();
        step();
    }
    void tap(Vec2 at)
    {
        press(at);
        release();
    }
};
