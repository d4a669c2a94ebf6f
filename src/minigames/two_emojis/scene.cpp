/*
 * Builds the emoji puzzle's scene and hands its pieces to the controller and the tutorial. Both
 * are added before the pieces, which are stored in them as they are made. A tray is built
 * beforehand for each size and kept hidden in layoutDictionary under its number of tiles. Its keys
 * report taps straight to the manager.
 */
#include "engine/ui/layout.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/spelling/letter_rack.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/two_emojis/screen.h"
#include "minigames/two_emojis/tutorial.h"

namespace {
using UI = Vudi2ZivodiUIController;

void addKeys(SceneObject& play, SceneObject& above, Vudi2ZivodiUIController& ui, int tiles)
{
    const int rows = tiles > 16 ? 3 : 2;
    LetterRack& rack = addLetterRack(play, "Tray " + toText(tiles), &above);
    // The number of columns is rounded up, so that the rows hold all tiles: 16 make two rows of 8,
    // 18 three rows of 6, and 21 three rows of 7.
    rack.layOut(tiles, (tiles + rows - 1) / rows, 170);
    rack.addSockets();
    SceneObject& tray = rack.object();
    for (int i = 0; i < tiles; i++) {
        // The keys are made without letters, as a tray serves many levels.
        const LetterKey key = addLetterKey(tray, "", rack.placeOf(i), rack.keySize());
        auto& item = key.button->object().add<Vudi2ZivodiItem>();
        item.look = key.look;
        item.button = key.button;
        // The reference is to the component on the key's object, not to something local to the
        // loop, so it holds after the loop ends. Hinted tiles are stopped here, before the rules
        // see the tap.
        key.button->clicked.add(item, [&item] {
            if (!item.isHinted) Vudi2ZivodiManager::Instance()->LetterClick(item);
        });
    }
    tray.setActive(false);
    ui.layoutDictionary[tiles] = tray;
}

EmojiDisplay& addSlot(SceneObject& pictures, float x)
{
    Image& plate = addPicture(pictures, "panel/card", {middle, {x, 0}, {484, UI::pictureHeight}});
    plate.takesInput = false;
    addEmojiPaper(plate.object(), 18);
    return addArea(plate.object(), "Emoji", {middle, {}, {400, 400}}).add<EmojiDisplay>();
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("Vudi2Zivodi", true);
    SceneObject& play = screen.play;
    SceneObject::create("Emoji").add<EmojiManagerMinigames>();
    screen.canvas.add<Vudi2ZivodiManager>();
    auto& ui = screen.canvas.add<Vudi2ZivodiUIController>();
    auto& lesson = screen.canvas.add<Vudi2ZivodiFTUXManager>();
    ui.gameCanvas = play;
    SceneObject& above = addFilling(play, "Above");
    SceneObject& board = *addFittedBoard(above, "Question", {40, 10, 40, 10}, {}, 1.1f).board;
    ui.question = board.parent()->get<FittedBoard>();
    SceneObject& pictures = addArea(board, "Pictures", {top, {}, {1000, UI::pictureHeight}});
    // Cards 484 wide at 258 to either side reach from 16 to 500, which fills the width of 1000 and
    // leaves a gap of 32. The plus sign's rim, 132 wide and added later, covers the middle of the
    // gap and overlaps each card by 50.
    ui.emoji1 = addSlot(pictures, -258);
    ui.emoji2 = addSlot(pictures, 258);
    Image& rim = addPicture(pictures, "shape/circle", {middle, {}, {132, 132}});
    Image& disc = addPicture(rim.object(), "shape/circle", {middle, {}, {112, 112}});
    disc.setColor(palette().accent);
    rim.takesInput = disc.takesInput = false;
    addIcon(disc.object(), "plus", 72, palette().on);
    // Room for two lines, the most that J2ELevel::lines returns.
    SceneObject& lines = addArea(board, "Answer", {bottom, {}, {1000, 2 * UI::lineHeight}});
    auto& layout = lines.add<ColumnLayout>();
    layout.align = bottom;
    ui.answerLine1 = addArea(lines, "Line 1", {middle, {}, {1000, UI::lineHeight}});
    ui.answerLine2 = addArea(lines, "Line 2", {middle, {}, {1000, UI::lineHeight}});
    // These must be the sizes that GetNumberOfTilesForLetters can return; a level whose size is
    // left out would have no tray.
    for (int tiles : {8, 10, 12, 14, 16, 18, 21}) addKeys(play, above, ui, tiles);
    ui.rightMark = addResultMark(pictures, true);
    ui.wrongMark = addResultMark(pictures, false);

    // The controller and the tutorial share one button, so a change to it by either shows in both.
    ui.hintButton = lesson.hintButton = addHintButton(play);

    lesson.FTUXText = addTask(play, {"minigame_which_word_pictures", "Which word do the pictures make?"});
    lesson.FTUXText->setActive(false);
    lesson.FTUXHand = addTappingHand(play).object();

    ui.pauseCanvas = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton);
}

const MinigameEntry entry{{.id = "Vudi2Zivodi",
                           .name = "Emoji Words",
                           .scene = "Vudi2Zivodi",
                           .sprite = "Vudi2Zivodi",
                           .unlockLevel = 3,
                           .dlcPack = "two_emojis",
                           .deeplinkIndex = 2},
                          build};
}
