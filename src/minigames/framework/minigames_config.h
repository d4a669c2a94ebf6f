#pragma once

#include "engine/base/fields.h"

#include <string>
#include <vector>

// One minigame as the launcher lists it.
struct MiniGame {
    std::string id; // also the key of its saved progress
    std::string name;
    std::string scene;
    std::string sprite;    // its icon
    int unlockLevel = 0;   // of the player, unless the server says otherwise
    std::string dlcPack;   // the bundle that holds it, and its section in the server's settings
    int deeplinkIndex = 0; // by which it is remembered and linked to
    bool enabled = true;

    static void fields(FieldList<MiniGame>& field)
    {
        field("id", &MiniGame::id);
        field("name", &MiniGame::name);
        field("scene", &MiniGame::scene);
        field("sprite", &MiniGame::sprite);
        field("unlockLevel", &MiniGame::unlockLevel);
        field("dlcPack", &MiniGame::dlcPack);
        field("deeplinkIndex", &MiniGame::deeplinkIndex);
        field("enabled", &MiniGame::enabled);
    }
};

struct MinigamesConfig {
    std::vector<MiniGame> minigames;

    static void fields(FieldList<MinigamesConfig>& field) { field("minigames", &MinigamesConfig::minigames); }
};
