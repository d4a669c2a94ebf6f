#pragma once

#include <string>

// A reward: its kind, how many of it, and whether the player has received it.
struct Reward {
    std::string type;
    int number = 0;
    bool received = false;
};
