// The rules of the block puzzle, in place of those of the word games.
#include "levels/windows/how_to_play.h"
#include "games/block_puzzle/play/block_colors.h"
#include "presentation/kit/buttons.h"

namespace Duskembly {

namespace {

// Side of a cell, which is also the step from one cell to the next, so neighbouring pictures touch
// without a gap.
constexpr float cellSize = 92;

// A piece of a board: "." is a hole, "_" a free cell, a number a block of that colour, any other mark a
// picture.
void addCells(SceneObject& picture, const std::vector<std::string>& rows, Vec2 shift = {})
{
    // Half the distance between the outermost cells, which centres the drawing on shift. The width
    // is taken from the first row, so there must be at least one row and all should be equally
    // long: five columns give 2, and the cells stand at -184, -92, 0, 92 and 184.
    const Vec2 half{static_cast<float>(rows[0].size() - 1) / 2, static_cast<float>(rows.size() - 1) / 2};
    for (size_t row = 0; row < rows.size(); row++)
        for (size_t column = 0; column < rows[row].size(); column++) {
            const char mark = rows[row][column];
            if (mark == '.') continue;
            // Rows are counted downwards but y grows upwards, hence the row is subtracted: of four
            // rows the first stands at 1.5 cells above the middle, the last at 1.5 below.
            const Vec2 place =
                Vec2{static_cast<float>(column) - half.x, half.y - static_cast<float>(row)} * cellSize +
                shift;
            const auto add = [&](const char* name) -> Image& {
                return addPicture(picture, name, {middle, place, {cellSize, cellSize}});
            };
            // Any mark but a hole gets this ground first; a free cell gets nothing more.
            add("block/cell").setColor(palette().ink.withAlpha(0.8f));
            if (mark == '*')
                add("block/dot_empty");
            else if (mark == 's')
                add("block/stone");
            else if (mark != '_')
                add("block/normal").setColor(colorOf(BlockColorType(mark - '0' + 1)).colorValue);
        }
}

void addRules(HowToPlay::Pages& pages)
{
    SceneObject& drag = pages.add({"blocks_how_drag", "Drag the shapes onto the board."});
    addCells(drag, {"_____", "__55_", "_55__", "_____"});
    addPicture(drag, "picture/hand", {middle, {90, -110}, {150, 165}});
    addCells(pages.add({"blocks_how_lines",
                        "Fill a whole row or column to clear it. Several at once earn more stars."}),
             {"___4_", "33344", "___4_", "___4_"});
    addCells(pages.add({"blocks_how_goals",
                        "Each level has goals: lines, colors, dots or stones. Stones need two clears."}),
             {"__*__", "_*1*_", "_s1s_", "__1__"});
    SceneObject& help =
        pages.add({"blocks_how_powerups",
                   "No room left? Break blocks, fill gaps with rainbow blocks, or swap the shapes."});
    float x = -220;
    // With a step of 220 the three buttons stand at -220, 0 and 220, even about the middle.
    for (const char* icon : {"hammer", "fill", "refresh"}) {
        addRoundButton(help, icon, {middle, {x, 0}, {180, 180}}, true);
        x += 220;
    }
}
const HowToPlay rules{"Duskembly", addRules};

} // namespace

} // namespace Duskembly
