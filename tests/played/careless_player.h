#pragma once

#include "tests/played/coin_ledger.h"
#include "tests/played/played_game.h"

#include <functional>
#include <random>

// Somebody who never waits: between good moves they tap whatever can be tapped, also while screens slide and
// levels end, swipe across the board, press keys, drag the window's corner and put the app away. All follows
// from the seed. Afterwards the same person can pull themselves together and play on properly.
//
// It fails the test when the program ends or swallows an exception, when coins go without a touch or for a
// level that is won already, and when coins come that their ledger can't explain.
class CarelessPlayer {
public:
    // `progress` tells how far the player has come, in any form that changes with each win.
    CarelessPlayer(PlayedGame& game, unsigned seed, std::function<std::string()> progress);

    float pace = 0.3f;                                           // seconds between good moves
    std::vector<std::string> avoided{"Debug", "DELETE", "QUIT"}; // parts of the names of what they never tap

    void fumble(int actions);
    void act(const std::string& command); // one that may be refused
    bool finishLevel();                   // false if they find no way
    int coins();
    std::string story() const { return told; } // commands of build/drive that do it all again

private:
    struct Thing {
        std::string path, place;
    };

    PlayedGame& game;
    CoinLedger ledger;
    std::mt19937 chance;
    std::function<std::string()> progress;
    std::string told, playedAt; // the progress when a board last had moves
    int width = 270, height = 480;

    size_t below(size_t count) { return chance() % count; } // the same with every library
    template <class List> auto anyOf(const List& list)
    {
        return *(std::begin(list) + below(std::size(list)));
    }
    std::string anywhere();
    std::vector<Thing> inReach();
    std::vector<std::string> moves();

    void pause() { act("step " + std::to_string(pace)); }
    void tapAnything();
    void resize();
    bool makeMove();
    bool leadOn();
    void account(const std::string& command, int paid, bool won);
};
