#include "engine/drive/driver.h"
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
// Traces the next answer, in whatever order its letters can be reached.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto screen = WordFillUIController::Instance();
        const auto& level = WordFillManager::Instance()->currentLevel;
        if (screen->busy() || !level) return {};
        const std::string required = WordFillFTUXManager::Instance()->RequiredFtuxAnswer();
        if (required == "HOW") return {trace(required, {1, 4, 3})};
        for (size_t i = 0; i < level->answers.size(); i++) {
            const auto& cells = level->answerPaths[i];
            if (!screen->allLetters[size_t(*cells.begin())]->IsUsed &&
                (required.empty() || level->answers[i] == required))
                return {trace(level->answers[i], cells)};
        }
        return {};
    }

private:
    static std::string trace(const std::string& word, const std::set<int>& cells)
    {
        const auto& letters = WordFillUIController::Instance()->allLetters;
        std::vector<int> path;
        std::function<bool()> extend = [&] {
            if (path.size() == word.size()) return true;
            for (int cell : cells) {
                const WFLetter& next = *letters[size_t(cell)];
                if (next.Letter() != word[path.size()] || std::count(path.begin(), path.end(), cell))
                    continue;
                if (!path.empty() && !next.IsAdjacent(*letters[size_t(path.back())])) continue;
                path.push_back(cell);
                if (extend()) return true;
                path.pop_back();
            }
            return false;
        };
        extend();
        std::string move = "swipe";
        for (int cell : path) move += " " + pointOn(letters[size_t(cell)]->object());
        return move;
    }
};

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
    screen.canvas.add<Moves>();
    ui.canvas = play;
    ui.boardLetter = addLetter;
    ui.categoryText = addTheme(play);

    SceneObject& hearts = addLivesRow(play);
    for (int i = 0; i < 3; i++) {
        const Vec2 size{heartSize, heartSize};
        auto& icon = addArea(hearts, "Life", {middle, {}, size}).add<WFLifeIcon>();
        icon.border = addIcon(icon.object(), "heart", heartSize, Color::white().withAlpha(0.25f));
        icon.heart = addPicture(icon.object(), "picture/heart", {middle, {}, size * 1.12f});
        ui.lifeCountIndicators.push_back(icon);
    }
    ui.lifeMeter = addTimeBar(play);
    Text& gain = addTally(play);
    gain.setText("+5");
    ui.lifeGainIndicator = gain.object().parent();

    ui.fitted = addFittedBoard(play, "Tray", {40, belowTime + 130, 40, aboveFoot}, {}, 1.3f);
    SceneObject& tray = *ui.fitted->board;
    addTray(tray, {}).transform().fillParent();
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
