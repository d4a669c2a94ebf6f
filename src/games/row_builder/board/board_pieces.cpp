/*
 * Builds the objects of the board in code: the templates for a row, a slot and a tile, and the
 * screen area that holds them. Colours are derived from the current palette, so one set of
 * builders serves light and dark tiles. addRowBoard only hands the templates to
 * CRHGameUIController, which copies them when a level is displayed. Nothing built here has a
 * letter or a word before the Init methods are called.
 */
#include "games/row_builder/board/board_pieces.h"

#include "engine/ui/selectable.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/placement/screen_fit.h"

using namespace Cobblerush;

// Judged by the ink: light letters, with green above one half, mean that the tiles are dark.
static bool darkTiles() { return palette().ink.g > 0.5f; }

// Between the board's paper and its edge.
static Color ground(float share)
{
    // Dark tiles take only about a third of the share: ground(0.38f) mixes in 0.133 of the edge
    // colour there, but the full 0.38 on light ones.
    return lerp(palette().card, palette().lip, darkTiles() ? share * 0.35f : share);
}

static Image& addFrame(SceneObject& row, const char* name)
{
    // Starts invisible and lets touches through, so that it never covers the tiles for the
    // pointer.
    Image& frame = addFilling(row, name).add<Image>();
    frame.takesInput = false;
    frame.setOpacity(0);
    return frame;
}

static void buildRow(SceneObject& root)
{
    auto& row = root.add<WordRow>();
    row.canvasGroup = root.add<CanvasGroup>();
    Image& well = addPicture(root, "shape/round");
    well.transform().fillParent(8, 8, 8, 6);
    well.setColor(ground(0.38f));
    well.takesInput = false;
    row.auxiliaryFrame = addFrame(root, "Glow");
    row.frame = addFrame(root, "Frame");
    row.defaultColor = palette().ink;
    row.wordIdentifiedColor = Color::fromHex(darkTiles() ? "#a6f78f" : "#2a6b22");
    row.extraWordIdentifiedColor = Color::fromHex(darkTiles() ? "#93d9ff" : "#1c62a3");
}
// The board keeps pointers to these templates, so they have to live as long as the program.
static const Template rowTemplate{"game/Cobblerush/board/WordRow", buildRow};

static void buildSlot(SceneObject& root)
{
    root.transform().setSize({tileSize, tileSize});
    Image& cell = addPicture(root, "shape/round");
    cell.transform().fillParent(8, 8, 8, 8);
    cell.setColor(ground(0.62f));
    cell.takesInput = false;
    root.add<TileSlot>();
}
static const Template slotTemplate{"game/Cobblerush/board/TileSlot", buildSlot};

static void buildTile(SceneObject& root)
{
    root.transform().setSize({tileSize, tileSize});
    auto& tile = root.add<LetterTile>();
    tile.canvasGroup = root.add<CanvasGroup>();
    tile.myImage = root.add<Image>();
    tile.myImage->setPicture(skin("tile/letter"));
    const auto label = [&](Color color, float drop) -> Text& {
        Text& text = addWords(root, "", tileSize * 0.62f, color);
        text.setFont("letter");
        // The opposite insets move the label without resizing it, which sets the shadow 4 units
        // off the letter.
        text.transform().fillParent(0, drop, 0, -drop);
        return text;
    };
    tile.shadowLabel = label((darkTiles() ? Color::black() : Color::white()).withAlpha(0.55f), 4);
    tile.textLabel = label(palette().ink, 0);
}
static const Template tileTemplate{"game/Cobblerush/board/LetterTile", buildTile};

// Runs the builder directly instead of copying the template. The tile still has no letter, so the
// caller has to see to Init.
Cobblerush::LetterTile& addLetterTileTo(SceneObject& parent)
{
    SceneObject& object = parent.add("Letter");
    buildTile(object);
    return *object.get<LetterTile>();
}

// The caller still has to set upperUIGroup and lowerUIGroup, which the appearance and exit
// animations use without a test.
CRHGameUIController& addRowBoard(SceneObject& screen)
{
    SceneObject& ground = addFilling(screen, "Background");
    ground.add<Image>().setColor(Color::clear()); // takes the touches
    auto& handler = ground.add<BackgroundInputHandler>();
    auto& button = ground.add<PieceButton>(); // who misses a tile by a hair taps again at once
    button.transition = Selectable::Transition::None;
    button.clicked.add(handler, [&handler] { handler.OnClick(); });
    SceneObject& area = addArea(screen, "Board", {middle, {0, 20}, {1000, 1120}});
    SceneObject& rows = addArea(area, "Rows", {middle, {}, {100, 100}});
    // A row of three letters is 3 * 206 + 28 = 646 units wide, or about 827 at this scale, which
    // is within 890; one of four letters would take about 1091.
    rows.transform().setScale({1.28f, 1.28f, 1}); // of a board of short words; the others are shrunk from there
    auto& fit = rows.add<UIShrinkToFitGroup>();
    fit.maxRectWidth = 890;
    fit.maxRectHeight = 1080;
    auto& board = area.add<CRHGameUIController>();
    // Must be the object that carries the UIShrinkToFitGroup, because InitMonoSingleton looks for
    // it there.
    board.boardContentsContainer = rows;
    board.boardImage = addPicture(rows, "panel/board");
    // Negative insets let the panel stand out beyond the rows on all four sides.
    board.boardImage->transform().fillParent(-26, -22, -26, -22);
    board.boardImage->takesInput = false;
    board.boardImage->setOpacity(0);
    board.rowTemplate = &rowTemplate;
    board.slotTemplate = &slotTemplate;
    board.tileTemplate = &tileTemplate;
    return board;
}
