/*
 * Builds the scene of the minigame in code: the controller with its text of levels, the play area
 * with two columns on a fitted board, the lines, the hints for the first level and the pause
 * panel. Cards and phrases come from one template and differ in the side of their knob and in
 * their content. None are placed here; the screen gets the functions that make them and calls
 * these for the columns it was given. The entry at the end makes the scene known by its name.
 */
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "engine/draw/line.h"
#include "engine/ui/layout.h"
#include "minigames/emoji_match/controller.h"
#include "minigames/emoji_match/screen.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "presentation/effects/outline8.h"

#include <optional>

namespace {
constexpr Vec2 itemSize{424, 310};
const Color lineRim = Color::fromHex("#fff3dc"); // lines stand out from every scene

Image& addMark(SceneObject& parent, const char* icon, const Color& color, Vec2 corner)
{
    Image& disc = addPicture(parent, "shape/circle", {corner, {}, {76, 76}});
    disc.transform().setPivot(middle);
    // The middle of the disc is moved 14 inwards from the corner, to the left on the right side
    // and to the right on the left side.
    disc.transform().setAnchoredPosition({corner.x > 0.5f ? -14.f : 14.f, -14});
    disc.setColor(color);
    // The mark lies over the item and would otherwise catch the finger meant for it.
    disc.takesInput = false;
    addIcon(disc.object(), icon, 48, Color::white());
    // Hidden until CompleteMe shows one of the two.
    disc.object().setActive(false);
    return disc;
}

// A paper for each state, with a knob on the inner edge to which lines are tied.
template <class Item> Item& addItem(SceneObject& column, bool left)
{
    SceneObject& object = addArea(column, left ? "Card" : "Phrase", {middle, {}, itemSize});
    auto& item = object.add<Item>();
    const Color right = EmojiMatchUIController::GreenPathColor(),
                wrong = EmojiMatchUIController::RedPathColor();
    // The order must follow the enum, as SetState picks paper and circle by number. The empty
    // first look is Unselected: plain paper and a brown knob.
    const std::optional<Color> looks[] = {{}, palette().accent, right, wrong}; // by MatchDisplayState
    for (const auto& look : looks) {
        SceneObject& state = addFilling(object, "Paper");
        item.backgrounds.push_back(state);
        const auto layer = [&](const char* picture, const Color& color, const Margins& margins = {}) {
            Image& image = addPicture(state, picture);
            image.setColor(color);
            image.transform().fillParent(margins.left, margins.top, margins.right, margins.bottom);
        };
        layer("panel/strip", Color::white());
        if (left) addEmojiPaper(state, 14);
        if (!look) continue;
        layer("shape/round", look->withAlpha(0.2f));
        // Margins below zero let the frame stand out 4 beyond the paper on each side.
        layer("shape/frame", *look, {-4, -4, -4, -4});
    }
    // A loop of its own, so that the circles come after all the papers and are drawn on top of
    // them.
    for (const auto& look : looks) {
        Image& rim = addPicture(object, "shape/circle", {left ? rightEdge : leftEdge, {}, {56, 56}});
        rim.transform().setPivot(middle);
        rim.transform().setAnchoredPosition({});
        rim.setColor(lineRim);
        // 38 within 56 leaves a rim 9 wide around the knob.
        Image& knob = addPicture(rim.object(), "shape/circle", {middle, {}, {38, 38}});
        knob.setColor(look.value_or(EmojiMatchUIController::BrownPathColor()));
        item.circles.push_back(rim.object());
    }
    // The marks sit at the outer corner, away from the knob and its line.
    const Vec2 corner = left ? topLeft : topRight;
    item.correct_check = addMark(object, "check", right, corner).object();
    item.incorrect_x = addMark(object, "close", wrong, corner).object();
    return item;
}

EmojiMatchCardDisplay& addCard(SceneObject& column)
{
    auto& card = addItem<EmojiMatchCardDisplay>(column, true);
    auto& grid = addFilling(card.object(), "Emoji").add<GridLayout>();
    // The row fits the card's width of 424: two emoji take 2 * 172 + 16 = 360, three take 3 * 108
    // + 2 * 16 = 356.
    grid.spacing = {16, 0};
    grid.align = middle;
    card.emoji_grid = grid;
    return card;
}

EmojiMatchPhraseDisplay& addPhrase(SceneObject& column)
{
    auto& phrase = addItem<EmojiMatchPhraseDisplay>(column, false);
    // The box is moved 8 to the right, away from the knob on the left edge. That leaves (424 -
    // 344) / 2 + 8 = 48 there, of which the knob's rim covers 28.
    phrase.phraseText = addWords(phrase.object(), "", 66, {middle, {8, 0}, {344, 250}});
    return phrase;
}

Line& addLine(SceneObject& parent)
{
    auto& line = addFilling(parent, "Line").add<Line>();
    // Lines cross the cards and phrases, which must still get the finger beneath them.
    line.takesInput = false;
    line.width = 18;
    auto& rim = line.object().add<Outline8>();
    rim.effectColor = lineRim;
    rim.effectDistance = {5, 5};
    return line;
}

SceneObject& addItems(SceneObject& board, Vec2 side)
{
    SceneObject& column = addArea(board, "Column", {side, {}, {itemSize.x, 2000}});
    auto& layout = column.add<ColumnLayout>();
    layout.align = middle;
    // The layout wants the gap between items, so the height is taken off; from one item to the
    // next it is then rowHeight.
    layout.spacing = EmojiMatchUIController::rowHeight - itemSize.y;
    return column;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("EmojiMatch", true);
    SceneObject& play = screen.play;
    // The controller asks this manager for its lookup when it starts, without testing whether
    // there is one, so the scene has to bring it.
    SceneObject::create("Emoji").add<EmojiManagerMinigames>();
    // If the text can't be loaded, an empty one is handed over and the controller ends up without
    // levels.
    screen.canvas.add<EmojiMatchController>().pairData = loadText("minigames/EmojiMatch/pairs").value_or("");
    auto& ui = play.add<EmojiMatchUIController>();
    ui.gameCanvas = play.add<CanvasGroup>();

    SceneObject& game = addFilling(play, "Game");
    ui.gameplayContainer = game;
    ui.livesDisplay = addLives(game);
    ui.timerSlider = addTimeBar(game);
    ui.fitted = addFittedBoard(game, "Pairs", {40, belowTime, 40, aboveFoot - 20}, {1000, 1000}, 1.1f);
    SceneObject& board = *ui.fitted->board;
    // The columns take 2 * 424 of the board's 1000, which leaves 152 between them for the lines.
    ui.phraseParent = addItems(board, rightEdge);
    ui.cardParent = addItems(board, leftEdge);
    // These are functions, not finished objects: the screen calls them with a parent for each
    // card, phrase or line that it needs.
    ui.cardTemplate = addCard;
    ui.phraseTemplate = addPhrase;
    ui.lineTemplate = addLine;
    // Made after the columns, so that the line is drawn over the cards and phrases.
    ui.draggingLine = addLine(board);
    ui.draggingLine->object().setActive(false);

    ui.FTUXRenderer = addLine(board);
    // The hint's line has a dashed picture of its own and goes without the pale rim that addLine
    // gives.
    ui.FTUXRenderer->object().get<Outline8>()->destroy();
    ui.FTUXRenderer->width = 20;
    ui.FTUXRenderer->picture = Picture::find("bundles/emojimatch/dash");
    ui.FTUXRenderer->object().setActive(false);
    ui.FTUXHand = addHand(game);
    ui.FTUXText = addTask(game, {"minigame_join_pictures", "Join the pictures with their words"});
    ui.FTUXText->setActive(false);

    // The panel lies on the canvas beside the play area, not within it, so hiding the game doesn't
    // hide the panel. The call also fills in the two buttons.
    ui.pausedContainer = addPausePanel(screen.canvas, ui.buttonResume, ui.buttonQuit);
}

// Being a global, this is made before main runs. It just hands over the function; the scene is
// built when it is called.
const MinigameEntry entry{{.id = "EmojiMatch",
                           .name = "Emoji Match",
                           .scene = "EmojiMatch",
                           .sprite = "EmojiMatch",
                           .unlockLevel = 4,
                           .dlcPack = "emojimatch",
                           .deeplinkIndex = 12},
                          build};
}
