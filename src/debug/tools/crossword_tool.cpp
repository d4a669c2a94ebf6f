/*
 * A scene for trying out crossword layouts. buildTool first lets the running edition set its
 * hooks, then lays out the text field, the buttons and the list of boards. Generate turns the
 * typed words into a board and adds a picture of it to the list; Make Game hands the newest board
 * to the edition's hook. Both use the one generator, which keeps its last board between clicks.
 */
#include "debug/tools/crossword_tool.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/scene/scene.h"
#include "engine/ui/layout.h"
#include "presentation/kit/card.h"

#include <map>

// The map lives inside a function so that it is built at first use. Entries made as static objects
// in other source files can then register in any order, even before the statics of this file
// exist.
static std::map<Lorvanes::GameNames, void (*)()>& toolEditions()
{
    static std::map<Lorvanes::GameNames, void (*)()> registered;
    return registered;
}

CrosswordToolEntry::CrosswordToolEntry(Lorvanes::GameNames game, void (*join)())
{
    // A second entry for the same game replaces the first.
    toolEditions()[game] = join;
}

namespace {

constexpr int side = 10; // of the layouts, in cells
constexpr float boardWidth = 960;

CrosswordDisplay& addDisplay(SceneObject& parent)
{
    SceneObject& object = addListRow(parent, 1080);
    auto& display = object.add<CrosswordDisplay>();
    display.emptyShare = &addWords(object, "", 36, {top, {0, -16}, {boardWidth, 48}});
    display.cells = &addArea(object, "Cells", {middle, {}, {boardWidth, 940}});
    display.droppedWords = &addWords(object, "", 36, {bottom, {0, 12}, {boardWidth, 48}});
    return display;
}

void buildTool()
{
    // Looked up before it is called, as [] on an unknown game would insert a null function pointer
    // and call it.
    if (toolEditions().contains(Lorvanes::currentGame)) toolEditions()[Lorvanes::currentGame]();
    SceneObject& eye = SceneObject::create("Camera");
    eye.setTag("MainCamera");
    eye.add<Camera>().background = palette().card;
    SceneObject& canvas = SceneObject::create("Canvas");
    canvas.add<Canvas>();
    auto& tool = canvas.add<CrosswordGeneratorDisplay>();
    tool.input = &addTextField(canvas, "words, with commas", {top, {0, -40}, {1000, 104}});
    SceneObject& row = addArea(canvas, "Buttons", {top, {0, -170}, {1000, 110}});
    row.add<RowLayout>().spacing = 16;
    using Click = void (CrosswordGeneratorDisplay::*)();
    // Four buttons of 238 and three gaps of 16 fill the row exactly: 952 + 48 = 1000. A fifth
    // needs narrower ones.
    for (const auto& [name, click] :
         {std::pair<const char*, Click>("Generate", &CrosswordGeneratorDisplay::OnClickGenerate),
          {"Clear", &CrosswordGeneratorDisplay::OnClickClear},
          {"Optimize", &CrosswordGeneratorDisplay::OnClickOptimize},
          {"Make Game", &CrosswordGeneratorDisplay::OnClickMakeGame}})
        addButton(row, name, ButtonKind::Secondary, {middle, {}, {238, 104}}).clicked.add(tool, click);
    tool.boards = &addList(canvas, {bottom, {0, 40}, {1040, 1560}});
}

const SceneEntry scene{"CrosswordTool", 90, buildTool};

}

void CrosswordDisplay::Show(const Crossword& board, const std::vector<std::string>& dropped)
{
    const int all = board.Width() * board.Height();
    // The cast keeps the division from dropping the fraction: 30 free cells of 80 read as 37.5%.
    emptyShare->setText(formatText("{0:#.#%} empty", double(board.CountFreeSpaces()) / all));
    droppedWords->setText(dropped.empty() ? "no dropped words" : "dropped words: " + join(dropped, ", "));
    // Boards narrower than 10 cells keep the cell size of a full one, so layouts can be compared:
    // 7 columns still get 96 a cell, while 12 would get 80.
    const float size = boardWidth / float(std::max(board.Width(), side));
    for (int y = 0; y < board.Height(); y++) {
        for (int x = 0; x < board.Width(); x++) {
            // Cell centres are measured from the middle of the area, and rows count downwards
            // while y grows upwards. On a 10 by 10 board with cells of 96, cell (0, 0) lands at
            // (-432, 432).
            const Vec2 place{(float(x) + 0.5f - float(board.Width()) / 2) * size,
                             (float(board.Height()) / 2 - float(y) - 0.5f) * size};
            const char32_t letter = board(x, y);
            SceneObject& cell = addArea(*cells, "Cell", {middle, place, {size, size}});
            addLetterTile(cell, letter == Crossword::EMPTY ? "" : toUtf8(letter), size * 0.92f);
            if (letter == Crossword::EMPTY) cell.add<CanvasGroup>().setAlpha(0.5f);
        }
    }
}

std::vector<std::string> CrosswordGeneratorDisplay::typedWords(const std::string& text)
{
    std::string plain = text;
    // Spaces go everywhere, not just at the ends, so "ICE CREAM, DOG," gives ICECREAM and DOG.
    // Letters keep their case.
    std::erase_if(plain, [](char letter) {
        return letter == ' ' || letter == '"' || letter == '\n' || letter == '\r';
    });
    return split(plain, ",", EmptyParts::Drop);
}

void CrosswordGeneratorDisplay::OnClickGenerate()
{
    std::vector<std::string> words = typedWords(input->text());
    if (words.empty() && requiredWords)
        words = requiredWords(App::getBehavior().metaGameBehavior().PlayerLevel());
    if (words.empty()) return;
    generator.Generate(words, side, side);
    hasBoard = true;
    addDisplay(*boards).Show(generator.GetBoard(), generator.dropped());
}

void CrosswordGeneratorDisplay::OnClickClear()
{
    // Removes the pictures only; the generator keeps its board, so Make Game still works
    // afterwards.
    for (SceneObject* board : boards->children()) board->destroy();
}

void CrosswordGeneratorDisplay::OnClickMakeGame()
{
    if (!hasBoard || !makeGame) return;
    const Crossword& board = generator.GetBoard();
    Game game{.width = board.Width(), .height = board.Height(), .extraWords = {"DOG", "WORD", "ABACUS"}};
    // Both lists grow in step: the place at an index belongs to the word at the same index.
    for (const auto& [word, tuple] : board.WordTuples) {
        game.words.push_back(word);
        game.places.push_back(tuple);
    }
    makeGame(game);
}
