/*
 * Builds the scene of the picture quiz by hand and registers it with the minigame framework. The
 * managers, the screen controller and its widgets are created in one pass, and their references to
 * each other are filled in as soon as both ends exist. Nothing is started here: the controller
 * hooks itself up to events in screen.cpp, and parts that only appear at times, such as the
 * loading dots, the task text and the pointer, begin inactive.
 */
#include "engine/draw/canvas.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/spelling/letter_rack.h"
#include "minigames/image_quiz/data.h"
#include "minigames/image_quiz/game.h"
#include "minigames/image_quiz/screen.h"
#include "presentation/kit/tutorial.h"

namespace {

ImageQuizLoadingIndicator& addDots(SceneObject& canvas)
{
    SceneObject& area = addArea(canvas, "Loading", {middle, {}, {300, 100}});
    auto& indicator = area.add<ImageQuizLoadingIndicator>();
    for (int i = 0; i < 4; i++) {
        // The centres lie at x = -90, -30, 30 and 90, so the row is centred in its area with gaps
        // of 20 between dots 40 wide.
        Image& dot = addPicture(area, "shape/circle", {middle, {float(i) * 60 - 90, 0}, {40, 40}});
        dot.setColor(Color::white());
        indicator.dots.push_back(dot);
    }
    // ImageQuizLoadingIndicator::Show switches the area on and starts the hopping.
    area.setActive(false);
    return indicator;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("ImageQuiz", true);
    SceneObject& play = screen.play;
    SceneObject::create("Emoji").add<EmojiManagerMinigames>();
    screen.canvas.add<ImageQuizDataManager>();
    screen.canvas.add<ImageQuizMinigameManager>();
    auto& ui = screen.canvas.add<ImageQuizUIController>();
    ui.gameplayGroup = play.add<CanvasGroup>();
    // The dots hang on the canvas and not under play, because the controller sets the alpha of
    // play to 0 while they show.
    ui.loadingIndicator = addDots(screen.canvas);

    SceneObject& above = addFilling(play, "Above");
    SceneObject& board = *addFittedBoard(above, "Question", {40, 10, 40, 40}, {1000, 1120}, 1.1f).board;
    Image& frame = addBundlePicture(board, "imagequiz/frame", {top, {}, {900, 870}});
    auto& clue = frame.object().add<ImageQuizClueDisplay>();
    clue.clueGroup = frame.object().add<CanvasGroup>();
    // This square is the box that ResizeImage fits each picture into, so its size here sets the
    // largest picture.
    clue.picture = addArea(frame.object(), "Picture", {middle, {}, {570, 570}}).add<Image>();
    clue.rightOverlay = addResultMark(frame.object(), true);
    clue.wrongOverlay = addResultMark(frame.object(), false);
    ui.clueDisplay = clue;

    auto& word = addArea(board, "Word", {bottom, {}, {1000, 170}}).add<ImageQuizDisplayWord>();
    auto& letters = addLetterRack(play, "Letters", &above).object().add<ImageQuizLetterButtonGrid>();
    Image& caret = addPicture(play, "shape/frame", {middle, {}, {160, 160}});
    caret.setColor(Color::fromHex("#ffd451"));
    // The caret moves over tiles that have buttons of their own, so it must not take their input.
    caret.takesInput = false;
    word.caretIndicator = caret.object();
    word.grid = letters;
    letters.word = word;
    ui.wordInput = word;
    ui.letterGrid = letters;

    ui.hintButton = addHintButton(play);
    ui.ftuxMessage = addTask(play, {"minigame_what_in_picture", "What is in the picture?"});
    ui.ftuxMessage->setActive(false);
    SceneObject& pointer = addArea(play, "Pointer");
    ui.pointer = pointer.add<ImageQuizFTUXPointer>();
    ui.pointer->pointer = addPointingHand(pointer, 0);
    pointer.setActive(false);

    // Like the dots, the panel stays outside play, so the gameplay group's alpha does not affect
    // it.
    ui.pauseOverlay = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton);
}

// Only the address of build is handed over, so defining the entry creates no scene objects.
const MinigameEntry entry{{.id = "ImageQuiz",
                           .name = "Picture Quiz",
                           .scene = "ImageQuiz",
                           .sprite = "ImageQuiz",
                           .unlockLevel = 5,
                           .dlcPack = "imagequiz",
                           .deeplinkIndex = 3},
                          build};
}
