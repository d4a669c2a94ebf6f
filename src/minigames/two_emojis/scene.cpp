#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/two_emojis/screen.h"
#include "minigames/two_emojis/tutorial.h"

namespace {
// Taps the letters in order; takes a wrong beginning back first.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto rules = Vudi2ZivodiManager::Instance();
        const auto screen = Vudi2ZivodiUIController::Instance();
        const std::string answer = rules->currentLevel->StrippedAnswer();
        std::vector<std::string> moves;
        std::vector<Vudi2ZivodiItem*> taken;
        for (size_t i = 0; i < answer.size(); i++) {
            const char now = rules->currentAnswerCharacters[i];
            if (now == answer[i]) continue;
            if (now != '-') return {"tap " + pointOn(screen->answerBlocks[i]->object())};
            for (const auto& item : screen->letters)
                if (!item->isHidden && item->letter[0] == answer[i] &&
                    !std::count(taken.begin(), taken.end(), item.get())) {
                    taken.push_back(item.get());
                    moves.push_back("tap " + pointOn(item->object()));
                    break;
                }
        }
        return moves;
    }
};

void addTray(SceneObject& play, Vudi2ZivodiUIController& ui, int tiles)
{
    const int rows = tiles > 16 ? 3 : 2, columns = (tiles + rows - 1) / rows;
    const float gap = 14, size = std::min(176.f, (1010 - float(columns - 1) * gap) / float(columns));
    SceneObject& tray = addArea(play, "Tray " + toText(tiles), {bottom, {0, 250}, {1010, 440}});
    for (int i = 0; i < tiles; i++) {
        const Vec2 place{(float(i % columns) - float(columns - 1) / 2) * (size + gap),
                         (float(rows - 1) / 2 - float(i / columns)) * (size + gap + 10)};
        const LetterKey key = addLetterKey(tray, "", place, size);
        auto& item = key.button->object().add<Vudi2ZivodiItem>();
        item.look = key.look;
        item.button = key.button;
        key.button->clicked.add(item, [&item] {
            if (!item.isHinted) Vudi2ZivodiManager::Instance()->LetterClick(item);
        });
    }
    tray.setActive(false);
    ui.layoutDictionary[tiles] = tray;
}

EmojiDisplay& addSlot(SceneObject& play, float x)
{
    Image& plate = addPicture(play, "panel/card", {middle, {x, 470}, {400, 400}});
    plate.takesInput = false;
    return addArea(plate.object(), "Emoji", {middle, {}, {290, 290}}).add<EmojiDisplay>();
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("Vudi2Zivodi", true);
    SceneObject& play = screen.play;
    SceneObject::create("Emoji").add<EmojiManagerMinigames>();
    auto& rules = screen.canvas.add<Vudi2ZivodiManager>();
    auto& ui = screen.canvas.add<Vudi2ZivodiUIController>();
    auto& lesson = screen.canvas.add<Vudi2ZivodiFTUXManager>();
    rules.object().add<Moves>();
    ui.gameCanvas = play;
    ui.emoji1 = addSlot(play, -250);
    ui.emoji2 = addSlot(play, 250);
    addIcon(play, "plus", 90, palette().onSky, {0, 470});
    ui.answerLine1 = addArea(play, "Line 1", {middle, {0, 130}, {1000, 130}});
    ui.answerLine2 = addArea(play, "Line 2", {middle, {0, -20}, {1000, 130}});
    for (int tiles : {8, 10, 12, 14, 16, 18, 21}) addTray(play, ui, tiles);
    ui.rightMark = addResultMark(play, true, {0, 470});
    ui.wrongMark = addResultMark(play, false, {0, 470});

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
