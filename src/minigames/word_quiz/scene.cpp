// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/draw/canvas.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_quiz/manager.h"
#include "minigames/word_quiz/screen.h"

namespace {

void addKeyLight(SceneObject& key)
{
    Image& light = addPicture(key, "shape/frame");
    // Negative insets let the frame stand out beyond the key, by 14 on one side and by 6 on the
    // others.
    light.transform().fillParent(-6, -6, -6, -14);
    light.setColor(palette().accent);
    // The frame lies over the key's area, so it must let taps through to the key.
    light.takesInput = false;
    light.object().moveToBack();
    key.get<Image>()->setPicture(skin("tile/found"));
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordQuiz", true);
    SceneObject& play = screen.play;
    auto& ui = screen.canvas.add<WordQuizUIController>();
    screen.canvas.add<WordQuizManager>().wordQuizUIController = ui;
    auto& lesson = screen.canvas.add<WordQuizFTUXManager>();
    // The lesson calls this pointer without a null check when it marks a key, so it has to be set
    // here.
    lesson.FTUXLetterTileOverlay = addKeyLight;
    ui.lesson = lesson;
    ui.outOfCoins = TrackerPurchasePoints::MG_Wordquiz_Hint_OOC;
    ui.mainCanvasGroup = play.add<CanvasGroup>();

    SceneObject& board = ui.addParts(play, {"minigame_word_meaning", "Which word means this?"}, 1100);
    Image& card = addPicture(board, "panel/card", {top, {0, -190}, {960, 660}});
    card.takesInput = false;
    card.object().moveToBack(); // letters fly over it
    addBundlePicture(card.object(), "wordquiz/book", {top, {0, 170}, {440, 300}});
    // The text starts empty; `InitializeLevel` puts each level's definition in.
    ui.description = addWords(card.object(), "", 92);
    ui.description->transform().fillParent(64, 140, 64, 70);
    ui.checkMarkCorrect = addResultMark(card.object(), true);
    ui.checkMarkWrong = addResultMark(card.object(), false);

    Ref<Button> resume, quit;
    // The panel is added to the canvas and not to `play`, so fading `play` through
    // `mainCanvasGroup` leaves it visible. The call also fills in both buttons, which must be
    // there before they are wired.
    ui.pauseCanvas = addPausePanel(screen.canvas, resume, quit);
    resume->clicked.add(ui, &WordQuizUIController::OnClickResume);
    quit->clicked.add(ui, &WordQuizUIController::OnClickQuit);
}

const MinigameEntry entry{{.id = "WordQuiz",
                           .name = "Word Quiz",
                           .scene = "WordQuiz",
                           .sprite = "WordQuiz",
                           .unlockLevel = 4,
                           .dlcPack = "wordquiz",
                           .deeplinkIndex = 15},
                          build};

} // namespace
