// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "minigames/framework/ground.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/whack/game.h"
#include "minigames/whack/screen.h"

namespace {

void build()
{
    const MinigameScreen screen = addMinigameScreen("Whack", true);
    SceneObject& play = addFilling(screen.play, "Game");
    auto& ui = screen.canvas.add<WhackUIController>();
    screen.canvas.add<WhackGameManager>();
    // Lies on the play area, not the canvas, so that HideUIForPopup hides the game and leaves the
    // pause panel alone.
    ui.mainCanvasGroup = play.add<CanvasGroup>();
    ui.lives = addLives(play);
    ui.timerSlider = addTimeBar(play);
    ui.sliderFill = ui.timerSlider->fill;
    ui.timer = addTally(play);
    ui.ftuxText = addTask(play, {"minigame_hit_odd_word", "Hit the word that doesn't belong!"});

    SceneObject& bed =
        *addFittedBoard(play, "Bed", {24, belowTime, 24, aboveFoot - 24}, {1056, 1400}, 1.1f).board;
    Image& field = addBundlePicture(bed, "whack/field");
    field.setColor(groundTint());
    // y is the row, not a distance: row 2 hangs at -4 - 900 = -904. The rows hold 2, 3 and 2
    // holes. The screen fills slots by index, so there must be at least SLOTS of them.
    for (const Vec2 place : {Vec2{-175, 0}, {175, 0}, {-336, 1}, {0, 1}, {336, 1}, {-175, 2}, {175, 2}})
        ui.slots.push_back(addArea(bed, "Hole", {top, {place.x, -4 - place.y * 450}, {330, 420}}));
    // Made under play, where ClearUI takes it back to between levels.
    ui.hammer = addBundlePicture(play, "whack/hammer");

    Ref<Button> resume, quit;
    ui.pauseMenu = addPausePanel(screen.canvas, resume, quit);
    resume->clicked.add(ui, &WhackUIController::ResumeLevel);
    quit->clicked.add(ui, &WhackUIController::OnQuit);
}

// Creating this constant is what registers the minigame; no other line here names it. The named
// fields must keep the order in which their struct declares them.
const MinigameEntry entry{{.id = "Whack",
                           .name = "Whack a Melon",
                           .scene = "Whack",
                           .sprite = "Whack",
                           .unlockLevel = 3,
                           .dlcPack = "whack",
                           .deeplinkIndex = 1},
                          build};

} // namespace
