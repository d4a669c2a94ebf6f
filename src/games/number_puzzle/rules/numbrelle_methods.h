#pragma once

#include <string>
#include <string_view>
#include <vector>

// Loads one built-in easy puzzle as a list of 81 cells, for trying a board out without any level file. It has
// none of the two harder kinds, for which the list stays as it is.
class Numbrelle_Methods {
public:
    enum class Level { Easy, Medium, Hard };
    struct cell {
        std::string label; // empty unless it is a clue
        int solution = 0;
        bool clue = false;
        int gridIndex = 0; // row by row
    };

    static void Load(Level level, std::vector<cell>& cells)
    {
        if (level != Level::Easy) return;
        constexpr std::string_view
            clues = "100083569007094081000005300400030090380907042060020005004300000210840700978150003",
            solution = "142783569537694281896215374421538697385967142769421835654372918213849756978156423";
        cells.clear();
        for (size_t i = 0; i < solution.size(); i++) {
            const bool clue = clues[i] != '0';
            cells.push_back(
                {clue ? std::string(1, clues[i]) : "", solution[i] - '0', clue, static_cast<int>(i)});
        }
    }
};
