/*
 * Draws the rule pages of the fill-in game from small text grids. addRules makes three pages,
 * about dragging, crossing and taking back, and addGrid turns rows of characters into wells and
 * letter tiles. The rules object at the end ties these pages to the game's name.
 */
#include "levels/windows/how_to_play.h"
#include "presentation/kit/buttons.h"

static constexpr float cell = 104;

// Rows of letters: a dot is an empty cell, a blank none.
static void addGrid(SceneObject& picture, const std::vector<std::string>& rows, Vec2 middleOfAll = {})
{
    for (size_t row = 0; row < rows.size(); row++)
        for (size_t i = 0; i < rows[row].size(); i++) {
            // Each row is centred by its own length: three characters stand at x -104, 0 and 104.
            // Rows of one picture therefore need blanks up to the same length, or their columns
            // would not line up.
            const Vec2 at = middleOfAll + Vec2{float(i) - float(rows[row].size() - 1) / 2,
                                               float(rows.size() - 1) / 2 - float(row)} *
                                              cell;
            if (rows[row][i] == '.')
                addPicture(picture, "panel/well", {middle, at, {cell - 8, cell - 8}});
            else if (rows[row][i] != ' ')
                addLetterTile(picture, rows[row].substr(i, 1), cell - 8, at);
        }
}

static void addRules(HowToPlay::Pages& pages)
{
    SceneObject& drag = pages.add({"hvr_rule_drag", "Drag each word to a place where it fits."});
    // The blanks keep the single cell of the second row under the first cell above it. The rows
    // lie at y 162 and 58.
    addGrid(drag, {"...", ".  "}, {0, 110});
    addGrid(drag, {"SUN"}, {0, -130});
    addPicture(drag, "picture/hand", {middle, {30, -60}, {150, 165}});

    SceneObject& cross = pages.add({"hvr_rule_cross", "Where two words cross, they share a letter."});
    addGrid(cross, {"  S  ", "MOON ", "  O  ", "  W  "});

    SceneObject& back =
        pages.add({"hvr_rule_back", "Tap a word to take it back. A hint reveals a correct letter."});
    addGrid(back, {"MOON"}, {0, 120});
    addRoundButton(back, "hint", {middle, {0, -110}, {170, 170}}, true);
}
static const HowToPlay rules{"Halvorine", addRules};
