#pragma once

#include "engine/base/values/vec.h"

#include <string>
#include <vector>

// How letters lie on the wheel. A slot is a place on the circle, counted counterclockwise from the top; an
// order tells for each slot which letter of the level it shows.

// "A|B|QU" are three letters; a text without bars is one letter each.
std::vector<std::string> wheelLetters(const std::string& levelWord);
std::vector<Vec3> wheelSlots(int count, int radius, float ellipse);
// The same seed always gives the same order.
std::vector<int> seededOrder(int count, int seed);
// In which the longest answer reads clockwise, so that beginners find it.
std::vector<int> readableOrder(const std::string& answers, const std::vector<std::string>& letters);
