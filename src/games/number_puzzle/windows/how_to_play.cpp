/*
 * Draws the three pages of rules from the game's own tiles and pictures, and hands them to the
 * help under the name of the game through a static object.
 */
#include "levels/windows/how_to_play.h"
#include "presentation/kit/buttons.h"

// Three to a row: a dot is an empty cell, a question mark the chosen one.
static void addExampleBox(SceneObject& picture, const std::string& numbers, Vec2 middleOfAll = {})
{
    constexpr float step = 132;
    for (int i = 0; i < 9; i++) {
        // The string is read row by row from the top left and needs nine characters. Index 5 is
        // column 2 of row 1, which gives (132, 0) from the middle.
        const Vec2 at = middleOfAll + Vec2{float(i % 3 - 1), float(1 - i / 3)} * step;
        const std::string number = numbers.substr(size_t(i), 1);
        if (number == ".")
            addPicture(picture, "panel/well", {middle, at, {step - 10, step - 10}});
        else
            addLetterTile(picture, number, step - 10, at, number == "?" ? "selected" : "letter");
    }
}

static void addRules(HowToPlay::Pages& pages)
{
    addExampleBox(pages.add({"nbl_rule_groups", "Fill every row, column and box with 1 to 9."}), "473958216");

    SceneObject& place =
        pages.add({"nbl_rule_place", "Tap a cell, then a number. Tap it again to erase it."});
    // The box moves left to make room for the loose 5, the number to be placed in the chosen cell.
    addExampleBox(place, "47.9?82.6", {-120, 0});
    addLetterTile(place, "5", 122, {230, 0});
    addPicture(place, "picture/hand", {middle, {280, -110}, {150, 165}});

    SceneObject& help = pages.add(
        {"nbl_rule_help", "Hints fill a cell, a check finds your mistakes. Be quick for three stars."});
    float x = -210;
    for (const char* icon : {"hint", "hint_picker", "check"}) {
        addRoundButton(help, icon, {middle, {x, 100}, {160, 160}}, true);
        // The buttons stand at -210, 0 and 210; the factor draws the stars closer together, to
        // -147, 0 and 147.
        addPicture(help, "picture/star", {middle, {x * 0.7f, -120}, {130, 130}});
        x += 210;
    }
}
static const HowToPlay rules{"Numbrelle", addRules};
