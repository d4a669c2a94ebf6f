#pragma once

#include "engine/base/json/fields.h"
#include "engine/scene/scene.h"

#include <string>
#include <vector>

// One minigame as the launcher lists it.
struct MiniGame {
    std::string id; // also the key of its saved progress
    std::string name;
    std::string scene;
    std::string sprite;    // its icon, in the bundle "minigames_framework"
    int unlockLevel = 0;   // of the player, unless the server says otherwise
    std::string dlcPack;   // the bundle that holds it, and its section in the server's settings
    int deeplinkIndex = 0; // by which it is remembered and linked to; from 1 on
    bool enabled = true;

    int UnlockLevel() const;

    static void fields(FieldList<MiniGame>& field);
};

// All minigames, those of the program by their index.
struct MinigamesConfig {
    std::vector<MiniGame> minigames;

    MinigamesConfig();
    const MiniGame* GetMiniGameById(const std::string& id) const; // disabled ones too; none if there is none
    const MiniGame* GetMiniGameByIndex(int index) const;

    static void fields(FieldList<MinigamesConfig>& field) { field("minigames", &MinigamesConfig::minigames); }

    // Nothing in the game uses these.
    std::vector<std::string> MiniGamesScenes() const; // of those that are enabled
    std::vector<std::string> MiniGamesIds() const;
};

// Puts a minigame into the catalogue, together with its scene. It stands beside the function that builds that
// scene.
struct MinigameEntry {
    MinigameEntry(MiniGame row, SceneEntry::Build build);
    ~MinigameEntry();
    MinigameEntry(const MinigameEntry&) = delete;

    const MiniGame row;

private:
    SceneEntry scene;
};
