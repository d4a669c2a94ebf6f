#pragma once

#include <string>

std::string shownRank(const std::string& name); // "Gold" in the player's language
