// Puts the scene together, and enters the minigame in the catalogue.
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_jumble/controller.h"

namespace {

// Builds the scene by putting the game's components on the canvas and linking them to the pieces
// of the play field. The lesson has to sit on the same object as the gameplay controller, which
// looks it up there when a round starts. The word areas go under the board of the fitted board,
// whose size StartGame sets.
void build()
{
    const MinigameScreen screen = addMinigameScreen("WordJumble");
    SceneObject& play = screen.play;
    screen.canvas.add<WordJumbleController>();
    screen.canvas.add<WordJumbleDataParser>();
    auto& game = screen.canvas.add<WordJumbleGameplayController>();
    auto& lesson = screen.canvas.add<WordJumbleFTUX>();
    game.category = addTheme(play);
    game.lives = addLives(play);
    game.fitted = addFittedBoard(play, "Words", {36, belowStatus, 36, aboveFoot - 10}, {}, 1.3f);
    game.wordAreaParent = game.fitted->board;
    game.hintButton = addHintButton(play);
    game.task = addTask(play, {"minigame_order_letters", "Tap the letters to spell words of the theme"});
    lesson.handImage = addHand(play);
}

// Its constructor runs at program start; the scene name matches the one that build() gives to
// addMinigameScreen.
const MinigameEntry entry{{.id = "WordJumble",
                           .name = "Word Jumble",
                           .scene = "WordJumble",
                           .sprite = "WordJumble",
                           .unlockLevel = 4,
                           .dlcPack = "wordjumble",
                           .deeplinkIndex = 6},
                          build};

} // namespace
