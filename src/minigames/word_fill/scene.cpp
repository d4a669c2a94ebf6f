/*
 * Builds the scene of the word fill and describes the game to the framework in a MinigameEntry,
 * which carries build along. The manager, the screen controller and the tutorial sit together on
 * one canvas. Controller and tutorial get their references here and use them later without testing
 * for null, so each one has to be filled in.
 */
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_fill/manager.h"
#include "minigames/word_fill/screen.h"
#include "minigames/word_fill/tutorial.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/kit/tutorial.h"

#include <functional>

namespace {

// StartLevel calls this through boardLetter for each cell; place is measured from the middle of
// the parent.
WFLetter& addLetter(SceneObject& parent, char letter, float size, Vec2 place)
{
    SceneObject& object = addArea(parent, std::string(1, letter), {middle, place, {size, size}});
    auto& made = object.add<WFLetter>();
    made.look = addLetterTile(object, std::string(1, letter), size);
    return made;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordFill", true);
    SceneObject& play = screen.play;
    screen.canvas.add<WordFillManager>();
    auto& ui = screen.canvas.add<WordFillUIController>();
    auto& lesson = screen.canvas.add<WordFillFTUXManager>();
    ui.canvas = play;
    ui.boardLetter = addLetter;
    ui.categoryText = addTheme(play);

    SceneObject& hearts = addLivesRow(play);
    // As many hearts as ResetLevel gives lives: the one at index i is lit while playerLives is
    // above i.
    for (int i = 0; i < 3; i++) {
        const Vec2 size{heartSize, heartSize};
        auto& icon = addArea(hearts, "Life", {middle, {}, size}).add<WFLifeIcon>();
        icon.border = addIcon(icon.object(), "heart", heartSize, Color::white().withAlpha(0.25f));
        icon.heart = addPicture(icon.object(), "picture/heart", {middle, {}, size * 1.12f});
        ui.lifeCountIndicators.push_back(icon);
    }
    ui.lifeMeter = addTimeBar(play);
    Text& gain = addTally(play);
    // The 5 repeats the seconds that GainExtraWordBonus adds, so the two change together.
    gain.setText("+5");
    ui.lifeGainIndicator = gain.object().parent();

    ui.fitted = addFittedBoard(play, "Tray", {40, belowTime + 130, 40, aboveFoot}, {}, 1.3f);
    SceneObject& tray = *ui.fitted->board;
    addTray(tray, {}).transform().fillParent();
    // Has no size of its own, as the tiles are laid out around its middle. StartLevel destroys its
    // children, so nothing lasting can be put in here.
    ui.boardTransform = addArea(tray, "Board", {middle, {0, 6}, {}});
    ui.spellingWord = addInstruction(tray, "", {top, {0, 126}, {560, 104}});
    ui.spellingWord->setFont("letter");
    ui.spellingWord->setFontSize(60);
    lesson.FTUXText = addChangingTask(play);
    lesson.FTUXHand = addHand(play, 240);

    ui.blurCanvas = addPauseBlur(screen.canvas);
    ui.pauseCanvas = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton);
}

const MinigameEntry entry{{.id = "WordFill",
                           .name = "Word Fill",
                           .scene = "WordFill",
                           .sprite = "WordFill",
                           .unlockLevel = 7,
                           .dlcPack = "wordfill",
                           .deeplinkIndex = 10},
                          build};
}
