#include "debug/gallery/samples.h"
#include "engine/draw/canvas.h"
#include "games/word_guess/screens/level_complete.h"
#include "presentation/kit/pieces.h"

// In the game the window borrows the solved word from the board.
static const WindowSample<VRKLevelComplete> solvedSample{[](VRKLevelComplete& window) {
    window.SetDisplay(3, 0.42f, false);
    float x = -380;
    for (const char* letter : {"B", "R", "A", "V", "O"}) {
        addLetterTile(window.canvasOnTop->object(), letter, 176, {x, -66}, "guess_correct")
            .letter->setColor(Color::white());
        x += 190;
    }
}};

// Its letters come in one by one, which they can do only once it is awake.
static const WindowSample<LevelCompletePopup_Vorrowick> titlesSample{[](LevelCompletePopup_Vorrowick& popup) {
    popup.callLater(0.1f, [&popup] { popup.Show(false, false); });
}};
