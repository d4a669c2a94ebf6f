#pragma once

#include <string>

struct Reward {
    std::string type;
    int number = 0;
    bool received = false;
};
