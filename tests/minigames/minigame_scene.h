#pragma once

#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/physics/bodies.h"
#include "minigames/framework/minigame_manager.h"
#include "tests/player/player_fixture.h"

// The scene of a minigame without a picture, played by itself or with a host that stands at some level.
class MinigameSceneTest : public PlayerTest {
protected:
    MinigameSceneTest()
    {
        world.phases.physics = Physics::step;
        world.phases.motion = advanceTweens;
        SceneObject& camera = SceneObject::create("Camera");
        camera.setTag("MainCamera");
        camera.add<Camera>();
    }
    void open(const std::string& scene) // in place of the one before
    {
        if (!shown.empty()) Scenes::unload(shown);
        pass(0.02f);
        shown = scene;
        Scenes::load(scene, LoadMode::Additive);
        pass(0.1f);
    }
    void pass(float seconds)
    {
        for (int frames = int(seconds * 50 + 0.5f); frames > 0; frames--) world.step(0.02f);
    }

private:
    std::string shown;
};
