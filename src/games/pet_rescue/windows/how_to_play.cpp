// The rules of the pet rescue game, in place of those of the letter wheel.
#include "levels/windows/how_to_play.h"
#include "engine/base/values/text.h"

#include <vector>

namespace Oakumbry {

// The distance between neighbours in the drawn columns; letters are drawn 10 smaller to leave a
// gap.
constexpr float cell = 140;

static Image& addDrawing(SceneObject& picture, const std::string& name, Vec2 place, Vec2 size)
{
    Image& image = addArea(picture, name, {middle, place, size}).add<Image>();
    image.setPicture("game/Oakumbry/" + name);
    return image;
}

// Columns from the left, each from below. Capitals are chosen letters, "*" is a pet.
static void addColumns(SceneObject& picture, const std::vector<std::string>& columns)
{
    for (size_t column = 0; column < columns.size(); column++)
        for (size_t row = 0; row < columns[column].size(); row++) {
            const char mark = columns[column][row];
            // The columns are centred about the middle, and the second row stands at its height.
            // Four columns lie at -210, -70, 70 and 210, and the lowest row at -140.
            const Vec2 place = Vec2{float(column) - float(columns.size() - 1) / 2, float(row) - 1} * cell;
            // The pet has to be sorted out first, since its mark also comes before 'a' and would
            // count as a chosen letter.
            if (mark == '*')
                addDrawing(picture, "Pets/Corgie", place, {cell, cell});
            else
                addLetterTile(picture, toUpper(std::string(1, mark)), cell - 10, place,
                              mark < 'a' ? "selected" : "letter");
        }
}

static void addRules(HowToPlay::Pages& pages)
{
    // The capitals spell PET from left to right at different heights, which shows that the letters
    // need not touch.
    addColumns(pages.add({"okb_rule_words", "Tap letters anywhere to spell a word of three or more."}),
               {"rP", "sno", "E*", "aiT"});

    SceneObject& rescue =
        pages.add({"okb_rule_rescue", "Use up the letters under a pet before its number runs out."});
    // The two empty columns draw nothing but count for the centring, which pushes the others to 70
    // and 210 and leaves the left side to the house.
    addColumns(rescue, {"", "", "*", "ai"});
    addDrawing(rescue, "Board/House", {-190, -60}, {300, 300});

    SceneObject& obstacles =
        pages.add({"okb_rule_obstacles",
                   "Crates and webs open when a letter beside them is used. Balloons carry pets away!"});
    // Moves on by 220 after each obstacle: the crate stands at -220, the web at 0, and the balloon
    // with its pet at 220.
    float x = -220;
    for (const char* name : {"Crate", "Web"}) {
        addLetterTile(obstacles, "A", 180, {x, 0});
        // The crate is opaque, while the web is half transparent and lets its letter show through.
        addDrawing(obstacles, std::string("Board/") + name, {x, 0}, {186, 186}).setAlpha(x < 0 ? 1 : 0.5f);
        x += 220;
    }
    addDrawing(obstacles, "Board/Balloon", {x, 90}, {175, 200});
    addDrawing(obstacles, "Pets/Bunny", {x, -80}, {170, 170});

    SceneObject& shelter =
        pages.add({"okb_rule_shelter",
                   "After each level a pet moves into your shelter. It leaves coins when it finds a home."});
    addDrawing(shelter, "Board/House", {0, 20}, {400, 400});
    addDrawing(shelter, "Pets/Ragdoll", {-230, -90}, {200, 200});
    // This picture is not among those of the game, so it bypasses addDrawing() and the path put in
    // front there.
    addPicture(shelter, "picture/coins", {middle, {240, -90}, {190, 190}});
}

static const HowToPlay rules{"Oakumbry", addRules};

} // namespace Oakumbry
