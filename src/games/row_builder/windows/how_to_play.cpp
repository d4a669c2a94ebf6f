/*
 * Registers three pages of rules, on swapping letters, making a word in each row and extra words,
 * the first two drawn with rows of sample tiles.
 */
#include "levels/windows/how_to_play.h"

#include <string>

static constexpr float cell = 168;

// A row of tiles; small letters may move, capital ones stand where they belong.
static void addTiles(SceneObject& picture, const std::string& letters, float y)
{
    for (size_t i = 0; i < letters.size(); i++) {
        // Small letters have higher codes than capitals, so one comparison tells them apart: "CAt"
        // gives a fixed C and A and a movable T.
        const bool moves = letters[i] >= 'a';
        const char letter = char(moves ? letters[i] - 'a' + 'A' : letters[i]);
        // Centres the row: three letters stand at x = -168, 0 and 168, each tile 154 wide with a
        // gap of 14.
        addLetterTile(picture, std::string(1, letter), cell - 14,
                      {(float(i) - float(letters.size() - 1) / 2) * cell, y}, moves ? "letter" : "fixed");
    }
}

static void addRules(HowToPlay::Pages& pages)
{
    SceneObject& swap =
        pages.add({"row_rule_swap", "Tap two letters to swap them, or drag one onto the other."});
    addTiles(swap, "gat", cell / 2);
    addTiles(swap, "doc", -cell / 2);
    addPicture(swap, "picture/hand", {middle, {cell + 60, -cell / 2 - 80}, {180, 190}});

    SceneObject& rows =
        pages.add({"row_rule_words", "Make a word in each row. Dark letters are already in place."});
    addTiles(rows, "CAt", cell / 2);
    addTiles(rows, "DoG", -cell / 2);

    SceneObject& extra = pages.add(
        {"row_rule_extra", "Other words count too: they land in the jar, and a full jar pays coins."});
    addPicture(extra, "picture/jar", {middle, {}, {300, 330}});
}
static const HowToPlay rules{"Cobblerush", addRules};
