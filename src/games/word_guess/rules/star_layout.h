#pragma once

#include <string>
#include <vector>

// The stars that lie on the empty rows of a level: for each row, from above, how many each tile holds.
using StarRows = std::vector<std::vector<int>>;

// For a word of so many letters: `stars` single ones, at least one a row as far as they go, and then `bonus`
// more on top of those, up to five on a tile.
StarRows makeStars(int letters, int stars, int bonus);
int countStars(const StarRows& rows);

std::string starsToText(const StarRows& rows); // [[1,0,2],[0,1,0]]
StarRows starsFromText(const std::string& text);
