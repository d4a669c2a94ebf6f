// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_ladder/controller.h"
#include "minigames/word_ladder/screen.h"

namespace {

// It reaches down out of the window; its upper steps carry the last words.
void addLadder(SceneObject& tower, WordLadderUIController& ui)
{
    // The ladder is 16 * 118 = 1888 units tall and starts 520 below the top of a tower of 1700, so
    // its lower rungs run on past the tower's bottom edge.
    constexpr int steps = 16;
    constexpr float step = 118;
    SceneObject& ladder = addArea(tower, "Ladder", {top, {0, -520}, {520, step * steps}});
    for (float x : {-210.f, 210.f})
        addBundlePicture(ladder, "wordladder/rail", {top, {x, 0}, {48, step * steps}});
    for (int i = 0; i < steps; i++) {
        // Rung 0 hangs at -70, rung 1 at -188, and so on downwards.
        Image& rung = addBundlePicture(ladder, "wordladder/rung", {top, {0, -70 - step * float(i)}, {}});
        // Rungs beyond MAX_FOUND_WORDS stay bare.
        if (i >= int(WordLadderLevel::MAX_FOUND_WORDS)) continue;
        // The lines are added from the top down. UpdateFoundWords counts from the back of this
        // list, so the order must stay.
        ui.foundWords.push_back(
            addWords(rung.object(), " ", 58, Color::fromHex("#4a2417"), {middle, {0, 5}, {380, 76}}));
        ui.foundWords.back()->setFont("letter");
    }
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordLadder");
    SceneObject& play = addFilling(screen.play, "Game");
    auto& ui = screen.canvas.add<WordLadderUIController>();
    screen.canvas.add<WordLadderController>();
    // The references set from here on must be in place before Initialize runs, since it makes the
    // letters inside `keyboard` and `chosenWordRoot`.
    ui.container = play;
    SceneObject& tower = addArea(play, "Tower", {middle, {}, {1080, 1700}});
    ui.levelTitle = addPlate(tower, " ", 70, {top, {0, -10}, {1000, 140}});
    addLadder(tower, ui);
    ui.Arrow = addArea(tower, "Arrow", {top, {0, -200}, {80, 80}});
    addIcon(*ui.Arrow, "arrow_down", 80, Color::white());
    ui.Arrow->setActive(false);
    addBundlePicture(tower, "minigames_framework/rack", {top, {0, -300}, {1000, 244}});
    ui.chosenWordRoot = addArea(tower, "Word", {top, {0, -326}, {920, 180}});
    ui.keyboard = addLetterRack(play, "Keyboard");
    ui.task = addTask(play, {"minigame_tap_letter_to_change", "Tap the letter to change"});
    const TileLook flying = addLetterTile(play, "", 120);
    // The flying letter passes over the keys and the word, so it must not catch taps meant for
    // them.
    flying.face->takesInput = false;
    ui.flyingLetter = flying.face->object().add<FlyKeyBoardLetter>();
    ui.flyingLetter->look = flying;
    ui.flyingLetter->object().setActive(false);
    ui.checkMark = addResultMark(play, true);
    ui.crossMark = addResultMark(play, false);
}

// A constant at namespace scope is constructed at program start, so nothing here has to call it.
// It takes `build` as a function and doesn't run it here.
const MinigameEntry entry{{.id = "WordLadder",
                           .name = "Word Ladder",
                           .scene = "WordLadder",
                           .sprite = "WordLadder",
                           .unlockLevel = 8,
                           .dlcPack = "wordladder",
                           .deeplinkIndex = 17},
                          build};

} // namespace
