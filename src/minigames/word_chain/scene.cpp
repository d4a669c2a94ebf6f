// Puts the scene together, and enters the minigame in the catalogue.
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_chain/manager.h"
#include "minigames/word_chain/screen.h"

namespace {

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordChain");
    SceneObject& play = screen.play;
    auto& ui = screen.canvas.add<WordChainUIController>();
    // The manager uses this reference in its first frame, so it is set while the scene is still
    // being built.
    screen.canvas.add<WordChainManager>().wordChainUIController = ui;
    ui.lesson = screen.canvas.add<WordChainFTUX>();
    ui.outOfCoins = TrackerPurchasePoints::MG_WordChain_Hint_OOC;
    ui.lastingCross = true;

    SceneObject& board =
        ui.addParts(play, {"minigame_word_between", "Which word goes between the two?"}, 1090);
    // Two chains of six links at the sides join the cards. Their y runs from -245 to -635; steps
    // of 78 with links 110 tall make neighbours overlap by 32.
    for (float x : {-424.f, 424.f})
        for (int i = 0; i < 6; i++)
            addBundlePicture(board, "wordchain/link", {top, {x, -245 - 78 * float(i)}, {60, 110}});
    addBundlePicture(board, "wordchain/link", {bottom, {0, 40}, {44, 80}});
    ui.levelText = addPlate(board, "", 34, {bottom, {}, {240, 60}}); // a tag on the chain's end
    // Makes a card with a word at the given height and returns the text. The word must stay a
    // child of the card, because the screen animates the word's parent.
    const auto addWord = [&](float y) -> Text& {
        Image& card = addPicture(board, "panel/card", {top, {0, y}, {980, 270}});
        card.takesInput = false;
        Text& word = addWords(card.object(), "", 124);
        word.setFont("letter");
        word.setWrapping(false);
        word.transform().fillParent(60, 30, 60, 30);
        return word;
    };
    // The first card covers 270 from the top and the second starts at 700, which leaves 430
    // between them for the answer.
    ui.word1 = addWord(0);
    ui.word2 = addWord(-700);
    // The cards were added after addParts, so the answer is brought in front of them.
    ui.answerGroup->moveToFront();
    ui.answerGroup->transform().place(top, {0, -418}, {760, 150});
    // Both marks share one position.
    ui.checkMarkCorrect = addResultMark(board, true, {0, -290});
    ui.checkMarkWrong = addResultMark(board, false, {0, -290});
}

const MinigameEntry entry{{.id = "WordChain",
                           .name = "Word Chain",
                           .scene = "WordChain",
                           .sprite = "WordChain",
                           .unlockLevel = 6,
                           .dlcPack = "wordchain",
                           .deeplinkIndex = 16},
                          build};

} // namespace
