#pragma once

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "player/economy/econ_config.h"
#include "player/player.h"

#include <gtest/gtest.h>

// A player on a device on which nothing was ever saved.
class PlayerTest : public testing::Test {
protected:
    PlayerTest()
    {
        preferences().removeAll();
        App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
        restart();
    }
    // As if the program had ended and begun again.
    void restart()
    {
        player = std::make_unique<WordPlayer>();
        App::setPlayer(player.get());
        player->Initialize();
    }

    World world;
    std::unique_ptr<WordPlayer> player;
};
