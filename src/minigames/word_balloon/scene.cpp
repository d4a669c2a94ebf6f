// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/base/values/text.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_balloon/grid.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/screen.h"
#include "minigames/word_balloon/shorthands.h"
#include "presentation/effects/outline8.h"

namespace {

// The grid calls this through makeTile, so it needs no knowledge of the pictures. The tile gets
// its sprite and label here, and its size scales the parts: at 150 the string is 30 wide and 150
// high.
WordBalloonLetterTile& addBalloon(SceneObject& parent, char letter, float size)
{
    SceneObject& object = addArea(parent, "Balloon", {middle, {}, {size, size}});
    auto& tile = object.add<WordBalloonLetterTile>();
    addBundlePicture(object, "wordballoons/string",
                     {top, {0, -size}, {size * 0.2f, size}}); // those below hide it
    // The same letter always has the same colour: that helps the eye.
    Image& balloon =
        addArea(object, "Skin", {middle, {0, -size * 0.03f}, {size * 0.98f, size * 1.1f}}).add<Image>();
    // The remainder gives pictures 1 to 6, so letters share colours: B is 66, which leaves 0 and
    // takes picture 1, while A (65) and G (71) both leave 5 and take picture 6.
    balloon.setPicture("bundles/wordballoons/balloon_" + toText(letter % 6 + 1));
    tile.sprite = balloon;
    tile.label = addWords(object, std::string(1, letter), size * 0.52f, Color::white(),
                          {middle, {0, size * 0.03f}, {size, size}});
    tile.label->setFont("letter");
    auto& edge = tile.label->object().add<Outline8>(); // it stays readable while its balloon is faded
    edge.effectColor = Color::black().withAlpha(0.16f);
    edge.effectDistance = {3, 3};
    return tile;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordBalloons", true);
    SceneObject& play = screen.play;
    // The controller added further down subscribes to the manager's events through game(), so the
    // manager has to exist by then.
    screen.canvas.add<WordBalloonManager>();
    FittedBoard& fitted = addFittedBoard(play, "Balloons", {24, belowStatus, 24, aboveFoot}, {}, 1.3f);
    SceneObject& field = fitted.object();
    // Nothing is seen of this picture; it gives the field a surface for the presses and releases
    // that the grid handles.
    field.add<Image>().setColor(Color::clear());
    auto& grid = field.add<WordBalloonGrid>();
    grid.letterTileParent = fitted.board;
    grid.makeTile = addBalloon;

    // InitMonoSingleton of this controller uses the buttons at once, so the references below must
    // be filled before it runs.
    auto& ui = screen.canvas.add<WordBalloonUIController>();
    ui.categoryLabel = addTheme(play);
    ui.hintButton = addHintButton(play);
    ui.resetBoardButton = addRoundButton(play, "undo", {bottom, {-330, 64}, {}});
    ui.newBoardButton = addRoundButton(play, "shuffle", {bottom, {330, 64}, {}});

    SceneObject& flyout = addArea(play, "Flyout", {bottom, {0, aboveFoot + 130}, {}});
    ui.flyoutGroup = flyout.add<CanvasGroup>();
    // A message lies over the play area for almost three seconds; without this it could catch
    // swipes meant for balloons.
    ui.flyoutGroup->blocksInput = false;
    // ShowFlyoutStatus resizes the parent of this label to fit the message, so the label must stay
    // a direct child of its plate.
    ui.flyoutLabel = addPlate(flyout, "", 44, {middle, {}, {900, 170}});
    flyout.setActive(false);

    SceneObject& done = addArea(play, "Complete", {middle, {0, 100}, {800, 400}});
    ui.levelCompleteOverlay = done.add<CanvasGroup>();
    addPicture(done, "picture/star", {middle, {0, 90}, {260, 260}}).takesInput = false;
    addPlate(done, {"level_complete_upper", "LEVEL COMPLETE"}, 72, {middle, {0, -120}, {800, 130}});
    done.setActive(false);

    ui.ftuxMessageBlurb = addChangingTask(play);
    // The hand is a child of the same board as the balloons, so positions from positionOf can be
    // used for it unchanged.
    Image& hand = addHand(*fitted.board, WordBalloonGrid::size);
    ui.ftuxPointer = hand.object().add<WordBalloonFTUXPointer>();
    ui.ftuxPointer->pointerGraphic = hand;

    // The panel makes the two buttons and hands them back through its arguments.
    ui.pauseOverlayGroup = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton).add<CanvasGroup>();
}

// The id must equal MINIGAME_NAME: InitializeGame compares that with the host's current minigame
// before it takes over the player's level.
const MinigameEntry entry{{.id = "WordBalloons",
                           .name = "Word Balloons",
                           .scene = "WordBalloons",
                           .sprite = "WordBalloons",
                           .unlockLevel = 5,
                           .dlcPack = "wordballoons",
                           .deeplinkIndex = 7},
                          build};

} // namespace
