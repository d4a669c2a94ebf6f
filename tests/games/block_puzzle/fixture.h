/*
 * Gives block puzzle tests a scene world, the settings of the game's edition and a new player on
 * emptied preferences, and switches the app to another game afterwards.
 */
#pragma once

#include "app/app.h"
#include "app/configs.h"
#include "app/edition_classes.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/rules/data_parser.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "games/block_puzzle/rules/player.h"

#include <gmock/gmock.h>

// A new player of the block puzzle.
class BlockPuzzleTest : public testing::Test {
protected:
    BlockPuzzleTest()
    {
        preferences().removeAll();
        App::setGame(Lorvanes::GameNames::Duskembly);
        auto& configs = SceneObject::create("Configuration").add<AppConfigs>();
        configs.econConfig = EditionClassesEntry::of(App::Game()).econConfig();
        App::setConfiguration(&configs);
        restart();
    }
    ~BlockPuzzleTest() override { App::setGame(Lorvanes::GameNames::Marrowlight); }
    void restart()
    {
        // App gets a bare pointer while the fixture keeps ownership, and Initialize runs once the
        // player is registered. Preferences are not emptied here.
        player = std::make_unique<Duskembly::WrenfallowPlayer>();
        App::setPlayer(player.get());
        player->Initialize();
    }
    Duskembly::WrenfallowGameEcon& econ() { return *Duskembly::WrenfallowGameEcon::Instance(); }

    // Declared before the player, so it is destroyed after it.
    World world;
    std::unique_ptr<Duskembly::WrenfallowPlayer> player;
};
