#include "minigames/word_chain/screen.h"

#include "engine/base/values/text.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_chain/manager.h"
#include "presentation/localization/localization.h"

void WordChainUIController::InitializeLevel(const WordChainLevel& level)
{
    SpellingScreen::InitializeLevel(level.answer, level.keyboardLetterNum,
                                    WordChainManager::Instance()->ShouldShowFTUX());
    word1->setText(level.word1);
    word2->setText(level.word2);
    levelText->setText(formatText(Localization::Localize("level_#", "Level {0}"), minigameLevel() + 1));
    popIn(*word1->object().parent());
    popIn(*word2->object().parent(), 0.1f);
}

static void build()
{
    const MinigameScreen screen = addMinigameScreen("WordChain");
    SceneObject& play = screen.play;
    auto& ui = screen.canvas.add<WordChainUIController>();
    screen.canvas.add<WordChainManager>().wordChainUIController = ui;
    ui.lesson = screen.canvas.add<WordChainFTUX>();
    ui.outOfCoins = TrackerPurchasePoints::MG_WordChain_Hint_OOC;
    ui.lastingCross = true;

    SceneObject& above = addFilling(play, "Words");
    above.transform().fillParent(0, 0, 0, 700);
    SceneObject& words = addArea(above, "Chain", {middle, {}, {1080, 860}});
    for (float x : {-418.f, 418.f})
        for (int i = 0; i < 4; i++)
            addBundlePicture(words, "wordchain/link", {top, {x, -305 - 78 * float(i)}, {60, 110}});
    ui.levelText = addWords(words, "", 54, palette().onSky, {top, {0, 0}, {500, 80}});
    const auto addWord = [&](float y) -> Text& {
        Image& card = addPicture(words, "panel/strip", {top, {0, y}, {940, 220}});
        card.takesInput = false;
        Text& word = addWords(card.object(), "", 96);
        word.transform().fillParent(60, 30, 60, 30);
        return word;
    };
    ui.word1 = addWord(-110);
    ui.word2 = addWord(-620);
    ui.addParts(play, {"minigame_word_between", "Which word goes between the two?"});
    ui.answerGroup->setParent(&words);
    ui.answerGroup->transform().place(top, {0, -400}, {760, 150});
    ui.checkMarkCorrect = addResultMark(play, true, {0, -180});
    ui.checkMarkWrong = addResultMark(play, false, {0, -180});
}

static const MinigameEntry entry{{.id = "WordChain",
                                  .name = "Word Chain",
                                  .scene = "WordChain",
                                  .sprite = "WordChain",
                                  .unlockLevel = 6,
                                  .dlcPack = "wordchain",
                                  .deeplinkIndex = 16},
                                 build};
