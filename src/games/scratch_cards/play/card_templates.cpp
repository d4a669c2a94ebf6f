// The five kinds of cards as they are printed.
#include "engine/base/values/enum_names.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/play/scratcher_game_mode.h"
#include "presentation/kit/pieces.h"

namespace ScratcherGame {
namespace {

// The root and the paper share this size, so offsets from the top and bottom anchors are measured
// from the ticket's edges.
constexpr Vec2 cardSize{980, 1300};
// The cells lie between the ticket's head and its rule.
constexpr float fieldTop = -314, fieldWidth = 872, fieldHeight = 796, gap = 20;
// Taken from the foot of the field on cards with a bonus: addCells spares it and addBonus fills
// it, so both must use the same value.
constexpr float bonusHeight = 190; // with its label

// The paper with its name and its rule. It is drawn by tools/draw_scratch_cards.py.
void addPaper(SceneObject& root, ScratcherGameType type, const Words& rule)
{
    root.transform().setSize(cardSize);
    // The picture's name ends in the type's name as text, so renaming a type also needs its
    // picture renamed.
    addPicture(root, "picture/ticket_" + toText(type), {middle, {}, cardSize}).takesInput = false;
    addWords(root, cardName(type), 88, Color::white(), {topRight, {-56, -50}, {600, 200}});
    addWords(root, rule, 40, Color::white(), {bottom, {0, 56}, {fieldWidth - 30, 108}});
}

// Rows and columns that fill the field, but for what is spared above and below them.
GridLayout& addCells(SceneObject& root, int columns, int rows, float above = 0, float below = 0)
{
    // What is spared makes the field smaller and not the card: 190 below leaves 606 of the 796.
    const Vec2 room{fieldWidth, fieldHeight - above - below};
    auto& grid = addArea(root, "Cells", {top, {0, fieldTop - above}, room}).add<GridLayout>();
    grid.fixedColumns = columns;
    // A row of n cells has n - 1 gaps, so one gap is added before dividing and taken off each cell
    // again. Three columns give 892 / 3 - 20, about 277.3, and with two gaps they fill 872
    // exactly.
    grid.cell = {(room.x + gap) / float(columns) - gap, (room.y + gap) / float(rows) - gap};
    grid.spacing = {gap, gap};
    grid.align = middle;
    return grid;
}

// What comes off a cover.
SceneObject& addFlakes(SceneObject& cell, Vec2 size)
{
    auto& flakes = addArea(cell, "Flakes").add<Particles>();
    flakes.picture = skin("shape/square");
    flakes.colors = {Color::fromHex("#aeb6c2"), Color::fromHex("#d5dae2"), Color::fromHex("#8b95a5")};
    flakes.loops = flakes.takesInput = false;
    // With no steady rate, the single burst of 22 at time 0 makes all the flakes.
    flakes.rate = 0;
    flakes.duration = 0.1f;
    flakes.bursts = {{0, 22}};
    flakes.shape = Particles::Shape::Box;
    // A little smaller than the cell, so flakes start on the cover and not at its rim.
    flakes.box = size * 0.8f;
    flakes.speed = {60, 300};
    flakes.gravity = {0, -900};
    flakes.size = {8, 20};
    flakes.spin = {-400, 400};
    flakes.life = {0.35f, 0.7f};
    // Fades late: three quarters of the way through, a flake still has about 0.44 of its alpha.
    flakes.alphaOverLife = [](float t) { return 1 - t * t; };
    // Off until the cover is scratched, so that building the card sets off no burst.
    flakes.object().setActive(false);
    return flakes.object();
}

// Builds one cell and hands its parts to the ScratchCellDisplay, which needs them all set. What
// lies under the cover isn't known here, so the pictures and the second label start hidden and the
// prize with a placeholder.
ScratchCellDisplay& addCell(SceneObject& parent, Vec2 size, const Place& place = {})
{
    // Takes the anchor and position from place, but the size from its own argument.
    SceneObject& object = addArea(parent, "Cell", {place.anchor, place.position, size});
    Image& ground = object.add<Image>();
    ground.setPicture(skin("picture/scratch_cell"));
    ground.setColor(Color::fromHex("#fffaf0"));
    auto& cell = object.add<ScratchCellDisplay>();
    cell.ground = ground;
    // Sizes are shares of the cell's height, so that a cell of any grid looks alike. At a height
    // of 252 the centre picture measures about 171 and the prize's letters about 68.
    const float unit = size.y;
    const auto picture = [&](const char* name, Vec2 position, float share) {
        Image& image = addPicture(object, name, {middle, position * unit, Vec2{share, share} * unit});
        image.keepAspect = true;
        image.takesInput = false;
        image.object().setActive(false);
        return &image;
    };
    cell.centerImage = picture("picture/glx_iconStar", {}, 0.68f);
    cell.topImage = picture("picture/glx_iconCash", {0, 0.15f}, 0.5f);
    const auto label = [&](const char* text, float height, Color color) {
        Text& words = addWords(object, text, unit * height, color);
        words.setFont("letter");
        words.transform().fillParent(8, 4, 8, 4);
        return &words;
    };
    const Color ink = Color::fromHex("#33261a");
    cell.prizeText = label("$0.00", 0.27f, ink);
    cell.secondaryText = label("", 0.4f, ink);
    cell.secondaryText->object().setActive(false);
    cell.coverImage = &addPicture(object, "picture/foil");
    // The foil reaches 2 past the cell on all sides to hide its edge.
    cell.coverImage->transform().fillParent(-2, -2, -2, -2);
    cell.coverImage->takesInput = false;
    cell.secondCoverImage = picture("picture/foil_stamp", {}, 0.52f);
    // The helper hides every picture it makes, but the stamp belongs to the cover and must be seen
    // from the start.
    cell.secondCoverImage->object().setActive(true);
    cell.scratchParticles = addFlakes(object, size);
    return cell;
}

// A number stands above its amount.
void makeRoomForNumbers(ScratchCellDisplay& cell)
{
    // The cell must already have its size. The number gets the upper 64% and the amount the part
    // from 56% to 90%.
    const float height = cell.transform().size().y;
    cell.secondaryText->transform().fillParent(8, 4, 8, height * 0.36f);
    cell.prizeText->transform().fillParent(8, height * 0.56f, 8, height * 0.1f);
    // The cap holds in larger cells: at a height of 152 the letters are about 36, while at 189 the
    // share would give 45 and 44 is used.
    cell.prizeText->setFontSize(std::min(height * 0.24f, 44.f));
    cell.prizeText->setColor(Color::fromHex("#6b5a48"));
}

// Keeps the amount out of the way of topImage, which spans about 10% to 60% of the height from the
// top. In a cell 184 high the amount's box starts about 103 down.
void moneyStandsBelow(ScratchCellDisplay& cell)
{
    cell.prizeText->transform().fillParent(8, cell.transform().size().y * 0.56f, 8, 8);
}

// Adds the rules to the card's root and points them at the grid's object, whose children are the
// cells. Works for a mode that has a cellParent.
template <class Mode> Mode& addMode(SceneObject& root, GridLayout& cells)
{
    auto& mode = root.add<Mode>();
    mode.cellParent = cells.object();
    return mode;
}

ScratchCellDisplay& addBonus(SceneObject& root)
{
    // Comes to -314 - 796 + 190 - 30 = -950, which is 30 below the shortened grid's end at -920.
    // The cell starts at -976 and, being 134 high, ends at -1110, the foot of the field.
    constexpr float labelAt = fieldTop - fieldHeight + bonusHeight - 30;
    ScratchCellDisplay& cell = addCell(root, {330, 134}, {top, {0, labelAt - 26}, {}});
    cell.prizeText->setFontSize(54);
    // The label reaches 24 into the cell, so the amount keeps clear of its top; the stamp is moved
    // down for the same reason.
    cell.prizeText->transform().fillParent(8, 22, 8, 4);
    cell.secondCoverImage->transform().setAnchoredPosition({0, -10});
    Image& label = addPicture(root, "shape/pill", {top, {0, labelAt}, {200, 50}});
    label.setColor(Color::fromHex("#ffc93c"));
    label.takesInput = false;
    addWords(label.object(), {"bonus_upper", "BONUS"}, 36, Color::fromHex("#5b3a06"),
             {middle, {}, {170, 46}});
    return cell;
}

void pathToRiches(SceneObject& root)
{
    addPaper(root, ScratcherGameType::PathToRiches,
             {"path_to_riches_rule", "Match three amounts to win that prize."});
    // Nothing is spared, so the nine cells share the whole field. Columns times rows must match
    // the count in the loop, as the cell height is worked out from the rows.
    GridLayout& cells = addCells(root, 3, 3);
    for (int i = 0; i < 9; i++) addCell(cells.object(), cells.cell);
    addMode<ScratcherModePathToRiches>(root, cells);
}

void bigMoney(SceneObject& root)
{
    addPaper(root, ScratcherGameType::BigMoney,
             {"big_money_rule", "Match three amounts to win. Each × counts as double the prize."});
    GridLayout& cells = addCells(root, 3, 3, 0, bonusHeight);
    // Larger than the 0.27 of the height that addCell gives, which would be about 51 here.
    for (int i = 0; i < 9; i++) addCell(cells.object(), cells.cell).prizeText->setFontSize(64);
    // The bonus cell is a child of the root, so the grid doesn't move it and the mode needs this
    // separate reference to it.
    addMode<ScratcherModeBigMoney>(root, cells).BonusPrizeCell = addBonus(root);
}

void hotCash(SceneObject& root)
{
    addPaper(root, ScratcherGameType::HotCash,
             {"hot_cash_rule", "Win all the money you find. Burning money pays double!"});
    // Four rows leave cells 184 high, so the amount goes under the picture instead of over its
    // middle.
    GridLayout& cells = addCells(root, 3, 4);
    for (int i = 0; i < 12; i++) moneyStandsBelow(addCell(cells.object(), cells.cell));
    addMode<ScratcherModeHotCash>(root, cells);
}

void devilDollars(SceneObject& root)
{
    addPaper(root, ScratcherGameType::DevilDollars,
             {"devil_dollars_rule", "Find a 6 to win its prize. 666 pays six times!"});
    // Four columns and three rows over the bonus give cells 203 wide and about 189 high.
    GridLayout& cells = addCells(root, 4, 3, 0, bonusHeight);
    for (int i = 0; i < 12; i++) makeRoomForNumbers(addCell(cells.object(), cells.cell));
    addMode<ScratcherModeDevilDollars>(root, cells).BonusPrizeCell = addBonus(root);
}

void goldMine(SceneObject& root)
{
    addPaper(root, ScratcherGameType::GoldMine,
             {"gold_mine_rule", "Match a winning number to win its prize. A gem triples them all!"});
    // The 128 spared above hold the coins: they are 104 high and start at the field's top, which
    // leaves 24 before the first row.
    GridLayout& cells = addCells(root, 5, 4, 128);
    for (int i = 0; i < 20; i++) {
        ScratchCellDisplay& cell = addCell(cells.object(), cells.cell);
        makeRoomForNumbers(cell);
        cell.secondCoverImage->object().setActive(false); // its covers are a picture
    }
    auto& mode = addMode<ScratcherModeGoldMine>(root, cells);
    mode.mySprite = skin("picture/gold_mine");
    for (int i = 0; i < 4; i++) {
        // Centres at -225, -75, 75 and 225, so the row is balanced and 46 stay free between coins.
        Image& coin = addPicture(root, "shape/circle", {top, {float(i) * 150 - 225, fieldTop}, {104, 104}});
        coin.setColor(Color::fromHex("#ffe27a"));
        coin.takesInput = false;
        Text& number = addWords(coin.object(), "", 52, Color::fromHex("#5b3a06"));
        number.setFont("letter");
        number.transform().fillParent();
        // Handed over from left to right with no text yet; the numbers belong to the card that is
        // laid out, not to the template.
        mode.CoinSecondaryValueDisplay.push_back(number);
    }
}

// Joins each template name to its builder. A kind of card that is missing here has no template
// under its name.
const Template cards[] = {{cardTemplate(ScratcherGameType::PathToRiches), pathToRiches},
                          {cardTemplate(ScratcherGameType::HotCash), hotCash},
                          {cardTemplate(ScratcherGameType::BigMoney), bigMoney},
                          {cardTemplate(ScratcherGameType::GoldMine), goldMine},
                          {cardTemplate(ScratcherGameType::DevilDollars), devilDollars}};

} // namespace

Words cardName(ScratcherGameType type)
{
    // Indexed by the type's value, so the order must be that of the enum, and a new type needs its
    // row at the same place.
    const Words names[] = {{"path_to_riches_upper", "PATH TO RICHES"},
                           {"hot_cash_upper", "HOT CASH"},
                           {"big_money_upper", "BIG MONEY"},
                           {"gold_mine_upper", "GOLD MINE"},
                           {"devil_dollars_upper", "DEVIL DOLLARS"}};
    return names[int(type)];
}

} // namespace ScratcherGame
