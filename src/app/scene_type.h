#pragma once

// What a scene is for. Each edition names its own scenes of these types.
enum class SceneType {
    Bootstrap = 0,
    Lobby = 1,
    Game = 2,
    Minigame = 3,
    Leagues = 4,
    Special = 5,
    Store = 6,
};
