// The five kinds of cards as they are printed.
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "games/scratch_cards/cards/scratcher_game_controller.h"
#include "games/scratch_cards/modes/scratcher_game_mode.h"
#include "presentation/effects/gradients.h"
#include "presentation/kit/pieces.h"

namespace ScratcherGame {
namespace {

constexpr Vec2 cardSize{980, 1120};

// What differs from one paper to the next. The name isn't here, as addPaper gets it from cardName
// by the type.
struct Print {
    ScratcherGameType type;
    Words rule;
    const char *light, *dark; // the paper's colours
};

// The paper with its name and its rule. What is between them is for the cells.
SceneObject& addPaper(SceneObject& root, const Print& print)
{
    // The root takes the paper's size, so the top and bottom anchors used below refer to the
    // card's edges.
    root.transform().setSize(cardSize);
    Image& paper = addPicture(root, "picture/ticket", {middle, {}, cardSize});
    paper.takesInput = false;
    auto& gradient = paper.object().add<UIGradient>();
    gradient.m_color1 = Color::fromHex(print.light);
    gradient.m_color2 = Color::fromHex(print.dark);
    gradient.m_angle = 0;
    addWords(root, cardName(print.type), 76, Color::white(), {top, {0, -34}, {900, 100}});
    addWords(root, print.rule, 34, Color::white(), {bottom, {0, 30}, {820, 92}});
    return root;
}

// Makes the empty grid; the caller adds the cells. The cell size is kept in the grid, and callers
// read it back from there to build cells that fit. Spacing is the same both ways.
GridLayout& addCells(SceneObject& root, Place place, int columns, Vec2 cell, float spacing)
{
    auto& grid = addArea(root, "Cells", place).add<GridLayout>();
    grid.fixedColumns = columns;
    grid.cell = cell;
    grid.spacing = {spacing, spacing};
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
    // Nothing flows steadily: with a rate of 0 the 22 flakes of the one burst at time 0 are all
    // there is.
    flakes.rate = 0;
    flakes.duration = 0.1f;
    flakes.bursts = {{0, 22}};
    flakes.shape = Particles::Shape::Box;
    // Flakes start within the middle 80% of the cell, so they seem to come from the cover and not
    // from its rim.
    flakes.box = size * 0.8f;
    flakes.speed = {60, 300};
    flakes.gravity = {0, -900};
    flakes.size = {8, 20};
    flakes.spin = {-400, 400};
    flakes.life = {0.35f, 0.7f};
    // The square keeps flakes visible for long and fades them late: at half their life they still
    // have 0.75 of their alpha.
    flakes.alphaOverLife = [](float t) { return 1 - t * t; };
    // Stays off until the cell is scratched; a burst at time 0 would otherwise belong to the
    // building of the card.
    flakes.object().setActive(false);
    return flakes.object();
}

// Builds a whole cell with its ground, pictures, labels, cover and flakes, and hands the parts to
// its ScratchCellDisplay. Pictures and the second label start hidden, since what the cell shows is
// decided later.
ScratchCellDisplay& addCell(SceneObject& parent, Vec2 size, const Place& place = {})
{
    // Only the anchor and position of place count. Its size is replaced by the size argument,
    // which is why addBonus can leave it empty.
    SceneObject& object = addArea(parent, "Cell", {place.anchor, place.position, size});
    Image& ground = object.add<Image>();
    ground.setPicture(skin("shape/round"));
    ground.setColor(Color::fromHex("#fffaf0"));
    auto& cell = object.add<ScratchCellDisplay>();
    // Pictures and letters are measured in cell heights, so that one recipe serves cells of
    // different sizes. In a cell 254 high the centre picture is 0.68 * 254, about 173, and the
    // prize about 69.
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
    cell.secondaryText = label("", 0.4f, Color::fromHex("#c2410c"));
    cell.secondaryText->object().setActive(false);
    cell.coverImage = &addPicture(object, "picture/foil");
    // Negative margins let the foil reach 2 beyond the cell on every side, so no rim of the ground
    // shows.
    cell.coverImage->transform().fillParent(-2, -2, -2, -2);
    cell.coverImage->takesInput = false;
    cell.scratchParticles = addFlakes(object, size);
    return cell;
}

// A number stands above its amount.
void makeRoomForNumbers(ScratchCellDisplay& cell)
{
    // Read from the built cell, so the cell must have its size by now. At a height of 214 the
    // number's box ends about 137 from the top and the amount's begins at about 120; the boxes
    // overlap a little, the centred words don't have to.
    const float height = cell.transform().size().y;
    cell.secondaryText->transform().fillParent(8, 4, 8, height * 0.36f);
    cell.prizeText->transform().fillParent(8, height * 0.56f, 8, height * 0.08f);
}

// Moves the amount into the lower 44% of the cell, as topImage is centred above the middle and
// would share its place.
void moneyStandsBelow(ScratchCellDisplay& cell)
{
    cell.prizeText->transform().fillParent(8, cell.transform().size().y * 0.56f, 8, 8);
}

// Puts the rules of the card on its root and tells them where the cells are. The mode is returned
// so that the caller can add what just some modes have, such as BonusPrizeCell.
template <class Mode> Mode& addMode(SceneObject& root, GridLayout& cells)
{
    auto& mode = root.add<Mode>();
    mode.cellParent = cells.object();
    return mode;
}

// The bonus cell hangs on the root and not in the grid. So the grid doesn't lay it out, and it
// isn't among the children of cellParent.
ScratchCellDisplay& addBonus(SceneObject& root)
{
    addWords(root, {"bonus_upper", "BONUS"}, 46, Color::white(), {bottom, {-105, 170}, {260, 70}});
    return addCell(root, {170, 160}, {bottom, {110, 125}, {}});
}

void pathToRiches(SceneObject& root)
{
    addPaper(root, {ScratcherGameType::PathToRiches,
                    {"path_to_riches_rule", "Match three amounts to win that prize."},
                    "#1fa872",
                    "#0d7a5d"});
    GridLayout& cells = addCells(root, {middle, {0, 10}, {900, 840}}, 3, {272, 254}, 22);
    for (int i = 0; i < 9; i++) addCell(cells.object(), cells.cell);
    addMode<ScratcherModePathToRiches>(root, cells);
}

void bigMoney(SceneObject& root)
{
    addPaper(root, {ScratcherGameType::BigMoney,
                    {"big_money_rule", "Match three amounts to win. Each × counts as double the prize."},
                    "#8d7bff",
                    "#3f25b8"});
    // The area is lower than on a card without a bonus and moved up by 74, which frees the strip
    // above the rule. Three rows of 206 with two gaps of 20 take 658 of its 700.
    GridLayout& cells = addCells(root, {middle, {0, 74}, {900, 700}}, 3, {272, 206}, 20);
    for (int i = 0; i < 9; i++) addCell(cells.object(), cells.cell);
    addMode<ScratcherModeBigMoney>(root, cells).BonusPrizeCell = addBonus(root);
}

void hotCash(SceneObject& root)
{
    addPaper(root, {ScratcherGameType::HotCash,
                    {"hot_cash_rule", "Win all the money you find. Burning money pays double!"},
                    "#f0702a",
                    "#c92a1e"});
    // Twelve cells in three columns give four rows: 4 * 192 + 3 * 18 = 822, just within 840. More
    // cells or a larger gap need a new cell height.
    GridLayout& cells = addCells(root, {middle, {0, 10}, {900, 840}}, 3, {272, 192}, 18);
    for (int i = 0; i < 12; i++) moneyStandsBelow(addCell(cells.object(), cells.cell));
    addMode<ScratcherModeHotCash>(root, cells);
}

void devilDollars(SceneObject& root)
{
    addPaper(root, {ScratcherGameType::DevilDollars,
                    {"devil_dollars_rule", "Find a 6 to win its prize. 666 pays six times!"},
                    "#e64980",
                    "#6e1236"});
    // Four columns take 4 * 206 + 3 * 16 = 872 of the 900.
    GridLayout& cells = addCells(root, {middle, {0, 74}, {900, 700}}, 4, {206, 214}, 16);
    for (int i = 0; i < 12; i++) makeRoomForNumbers(addCell(cells.object(), cells.cell));
    addMode<ScratcherModeDevilDollars>(root, cells).BonusPrizeCell = addBonus(root);
}

void goldMine(SceneObject& root)
{
    addPaper(root, {ScratcherGameType::GoldMine,
                    {"gold_mine_rule", "Match a winning number to win its prize. A gem triples them all!"},
                    "#b9791c",
                    "#744615"});
    // Moved down by 60 to leave room for the coins under the name. Five columns take 5 * 168 + 4 *
    // 12 = 888 of the 920.
    GridLayout& cells = addCells(root, {middle, {0, -60}, {920, 720}}, 5, {168, 168}, 12);
    for (int i = 0; i < 20; i++) makeRoomForNumbers(addCell(cells.object(), cells.cell));
    auto& mode = addMode<ScratcherModeGoldMine>(root, cells);
    mode.mySprite = skin("picture/gold_mine");
    for (int i = 0; i < 4; i++) {
        // The coins stand 140 apart around the middle, at -210, -70, 70 and 210.
        Image& coin = addPicture(root, "shape/circle", {top, {float(i) * 140 - 210, -140}, {104, 104}});
        coin.setColor(Color::fromHex("#ffe27a"));
        coin.takesInput = false;
        Text& number = addWords(coin.object(), "", 52, Color::fromHex("#5b3a06"));
        number.setFont("letter");
        number.transform().fillParent();
        // The mode gets the empty texts from left to right. Their count is the number of winning
        // numbers the card has room for.
        mode.CoinSecondaryValueDisplay.push_back(number);
    }
}

// Ties the name of each card's template to the function that builds it. A new kind of card needs a
// row here and one in cardName.
const Template cards[] = {{cardTemplate(ScratcherGameType::PathToRiches), pathToRiches},
                          {cardTemplate(ScratcherGameType::HotCash), hotCash},
                          {cardTemplate(ScratcherGameType::BigMoney), bigMoney},
                          {cardTemplate(ScratcherGameType::GoldMine), goldMine},
                          {cardTemplate(ScratcherGameType::DevilDollars), devilDollars}};

} // namespace

Words cardName(ScratcherGameType type)
{
    // The type's value is the index, so the rows must stand in the order of the enum. A type
    // without a row would read past the end.
    const Words names[] = {{"path_to_riches_upper", "PATH TO RICHES"},
                           {"hot_cash_upper", "HOT CASH"},
                           {"big_money_upper", "BIG MONEY"},
                           {"gold_mine_upper", "GOLD MINE"},
                           {"devil_dollars_upper", "DEVIL DOLLARS"}};
    return names[int(type)];
}

} // namespace ScratcherGame
