#pragma once

#include "app/game_names.h"

#include <functional>
#include <memory>

class EconConfig;
class GameEcon;
class Player;

// The records of its own that an edition brings, registered beside their classes. What it leaves out is the
// word games' usual one.
//     static EditionClasses numberPuzzle{.game = GameNames::Numbrelle, .player = [] { … }};
struct EditionClasses {
    Lorvanes::GameNames game;
    std::function<std::shared_ptr<Player>()> player = {};
    std::function<std::shared_ptr<EconConfig>()> econConfig = {}; // with the values of its files
    std::function<std::unique_ptr<GameEcon>(EconConfig&)> gameEcon = {};
};

// Registers an edition's classes, as a static object. `of` looks them up, and gives the usual ones for an
// edition that has registered none.
struct EditionClassesEntry {
    explicit EditionClassesEntry(EditionClasses classes);
    static const EditionClasses& of(Lorvanes::GameNames game);
};
