// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/snake/snake_game.h"

namespace {

// The labels and buttons on the controller must all be set here: its first frame subscribes to the
// four buttons and UpdateUI writes to the three labels, without a check.
void build()
{
    const MinigameScreen screen = addMinigameScreen("Snake");
    auto& manager = screen.play.add<SnakeGameManager>();
    auto& ui = screen.play.add<SnakeUIController>();
    manager.uiController = ui;
    ui.levelText = addTheme(screen.play);
    ui.objText = addTally(screen.play);
    // Both pictures are only looked at, so neither takes a tap meant for a button.
    addPicture(screen.play, "panel/card", {middle, {0, 280}, {880, 640}}).takesInput = false;
    addPicture(screen.play, "picture/snake", {middle, {0, 330}, {660, 440}}).takesInput = false;
    KitButton& feed = addButton(screen.play, {"minigame_feed_upper", "FEED"}, ButtonKind::Primary,
                                {middle, {0, -220}, {560, 150}});
    feed.setSign("picture/golden_fruit");
    ui.objButton = feed;
    // It starts empty; UpdateUI writes the pause word here while the level is paused and clears it
    // again afterwards.
    ui.pauseText = addWords(screen.play, "", 56, {middle, {0, 50}, {600, 80}});
    // A press runs HandleFailed: with a host it is reported as a lost level, without one the
    // player drops back a level.
    ui.failButton = addButton(screen.play, {"quit_upper", "QUIT"}, ButtonKind::Secondary,
                              {bottom, {-300, 60}, {280, 116}});
    ui.pauseButton = addButton(screen.play, {"minigame_pause_upper", "PAUSE"}, ButtonKind::Secondary,
                               {bottom, {0, 60}, {280, 116}});
    // A press runs HACK_InstantWin, which fills the count and takes the usual way of a won level.
    ui.winButton = addButton(screen.play, {"minigame_skip_upper", "SKIP"}, ButtonKind::Secondary,
                             {bottom, {300, 60}, {280, 116}});
}

// Reached by links only: as a game it offers too little for the launcher.
const MinigameEntry entry{{.id = "Snake",
                           .name = "Snake",
                           .scene = "Snake",
                           .sprite = "SnakeBlock",
                           .dlcPack = "minigames_framework",
                           .deeplinkIndex = 13,
                           .enabled = false},
                          build};

} // namespace
