/*
 * Shows one word being spelled and takes the player's taps. The Spelling holds the state: a tap or
 * hint changes it first, then show() makes the tiles follow. After a chosen letter or a hint,
 * CheckAnswerCorrect looks whether the word is full; if so, it pauses input and judge() shows the
 * result and reports it through OnAnswered. addParts has to run before the first InitializeLevel,
 * which fills the parts it makes.
 */
#include "minigames/framework/spelling/spelling_screen.h"

#include "core/util/plugin_extension.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"

#include <algorithm>

void SpellingLetterTile::SetHiddenState(bool hidden)
{
    // Remembered so that show() can tell a tile that has just come or gone from one that was there
    // before.
    shown = !hidden;
    tile().setActive(shown);
    button->setInteractable(shown);
}

// --------------------------------------------------------------------------------------------------- level

void SpellingScreen::InitializeLevel(const std::string& word, int keyboardLetterNum, bool isTutorial)
{
    ClearUI();
    isPaused = false;
    tutorial = isTutorial;
    spelling = Spelling(word, keyboardLetterNum);
    addKeys(Spelling::GetKeyboardAreaCol(keyboardLetterNum));
    addSlots();
    tutorialText->setActive(tutorial);
    hintBtn->object().setActive(!tutorial);
    show();
    // Has to follow show(), which makes all unused keys tappable again; the lesson then leaves
    // just one.
    if (tutorial) lesson->ShowFTUX();
    refreshMinigameBar();
}

void SpellingScreen::ClearUI()
{
    for (SceneObject* area : {&keyboardArea->object(), answerGroup.get()})
        MethodExtensionForComponentTransform::DestroyChildren(*area);
    keyboardTiles.clear();
    answerTiles.clear();
    checkMarkCorrect->object().setActive(false);
    UpdateFailedLevelUI(false);
    // Also ends a waiting hand, which would otherwise point to a key that is gone.
    lesson->Stop();
}

void SpellingScreen::addKeys(int columns)
{
    LetterRack& rack = *keyboardArea;
    rack.layOut(int(spelling.keys.size()), columns, columns < 8 ? 133 : 115);
    rack.addSockets();
    for (int i = 0; i < int(spelling.keys.size()); i++) {
        const std::string letter(1, spelling.keys[size_t(i)].letter);
        // The true marks the key as already shown; otherwise the first show() would take it for
        // one that came back.
        keyboardTiles.push_back({addLetterKey(rack.object(), letter, rack.placeOf(i), rack.keySize()), true});
        keyboardTiles.back().button->clicked.add(*this, [this, i] { OnTileSelected(i); });
        popIn(keyTile(i), 0.02f * float(i));
    }
}

void SpellingScreen::addSlots()
{
    const float count = float(spelling.slots.size()), gap = 12;
    // At most 150, less when the row gets tight: in a width of 1000, 5 letters get 150 and 8 get
    // (1000 - 84) / 8 = 114.5.
    const float size = std::min(150.f, (answerGroup->transform().size().x - (count - 1) * gap) / count);
    for (int i = 0; i < int(count); i++) {
        const Vec2 place{(float(i) - (count - 1) / 2) * (size + gap), 0};
        addLetterWell(*answerGroup, place, size);
        answerTiles.push_back({addLetterKey(*answerGroup, "", place, size)});
        answerTiles.back().button->clicked.add(*this, [this, i] { OnTileDeselected(i); });
    }
}

// Lets the tiles follow the spelling. A letter flies from its key to its place.
void SpellingScreen::show()
{
    for (size_t i = 0; i < answerTiles.size(); i++) {
        SpellingLetterTile& tile = answerTiles[i];
        const Spelling::Slot& slot = spelling.slots[i];
        // Has to be read before SetHiddenState overwrites shown.
        const bool arrives = slot.letter && !tile.shown;
        tile.SetHiddenState(!slot.letter);
        tile.look.letter->setText(std::string(slot.letter ? 1 : 0, slot.letter));
        if (slot.locked) {
            tile.SetHinted();
            // SetHiddenState has just made the button tappable, but a revealed letter can't be
            // taken back.
            tile.button->setInteractable(false);
        }
        if (arrives) {
            // The tile starts at its key and moves to the middle of its own button, which stays in
            // the slot.
            tile.tile().transform().setPosition(keyTile(slot.keyboardIndex).transform().position());
            moveAnchoredTo(tile.tile(), {}, 0.2f).ease(Ease::OutQuad);
        }
    }
    for (size_t i = 0; i < keyboardTiles.size(); i++) {
        SpellingLetterTile& tile = keyboardTiles[i];
        const bool returns = !spelling.keys[i].submitted && !tile.shown;
        tile.SetHiddenState(spelling.keys[i].submitted);
        if (returns) popIn(tile.tile());
    }
}

// ------------------------------------------------------------------------------------------------- letters

void SpellingScreen::OnTileSelected(int key)
{
    if (isPaused) return;
    spelling.select(key);
    show();
    CheckAnswerCorrect();
    if (tutorial) lesson->ShowFTUX();
    playMinigameButtonSound(0);
}

void SpellingScreen::OnTileDeselected(int slot)
{
    if (isPaused || (tutorial && !lesson->lettersGoBack())) return;
    spelling.deselect(slot);
    show();
    if (tutorial) lesson->ShowFTUX();
    playMinigameButtonSound(1);
}

void SpellingScreen::OnClickHintBtn()
{
    // The pause is checked first, so no coins are taken while an answer is being judged.
    if (isPaused || !payForHint(outOfCoins)) return;
    ShowHint();
    CheckAnswerCorrect();
}

void SpellingScreen::ShowHint()
{
    spelling.reveal();
    show();
}

void SpellingScreen::CheckAnswerCorrect()
{
    if (!spelling.complete()) return;
    // Blocks taps and hints during the waits in judge(); InitializeLevel lifts it.
    isPaused = true;
    startRoutine(judge());
}

void SpellingScreen::UpdateSuccessLevelUI()
{
    checkMarkCorrect->object().setActive(true);
    popIn(checkMarkCorrect->object());
    for (int i = 0; i < int(answerTiles.size()); i++) {
        answerTiles[size_t(i)].SetHinted();
        punchScale(answerTile(i), {0.15f, 0.15f, 0}, 0.3f, 1).delay(0.03f * float(i));
    }
}

void SpellingScreen::UpdateFailedLevelUI(bool on)
{
    checkMarkWrong->object().setActive(on);
    if (on) popIn(checkMarkWrong->object());
}

Routine SpellingScreen::judge()
{
    // Settled before the letters are revealed below, after which the answer would equal the word
    // even for a loss.
    const bool right = spelling.CurrentAnswer() == spelling.word;
    if (right) saveMinigameWin();
    right ? UpdateSuccessLevelUI() : UpdateFailedLevelUI(true);
    playMinigameSound(right ? "Win" : "Lose");
    co_await seconds(0.5f);
    if (!right) {
        if (!lastingCross) UpdateFailedLevelUI(false);
        // One call for each letter shows the whole word without charging for it. The first call
        // takes back the wrong answer; calls left over because of earlier hints find nothing more
        // to reveal.
        for (size_t i = 0; i < spelling.word.size(); i++) ShowHint();
        co_await seconds(1);
    }
    // A listener may start the next level within this call and destroy the tiles, so nothing that
    // uses them may follow.
    OnAnswered(right);
}

// ------------------------------------------------------------------------------------------------ tutorial

void SpellingScreen::DisableOtherLetterTiles(int key)
{
    for (int i = 0; i < int(keyboardTiles.size()); i++)
        keyboardTiles[size_t(i)].button->setInteractable(i == key);
}

void SpellingScreen::ShowFTUXHand(int key)
{
    pointAt(*FTUXHand, keyTile(key), FTUXHandOffset);
    FTUXHand->setActive(true);
}

// --------------------------------------------------------------------------------------------------- parts

SceneObject& SpellingScreen::addParts(SceneObject& play, const Words& tutorialWords, float boardHeight)
{
    SceneObject& above = addFilling(play, "Above");
    SceneObject& board =
        *addFittedBoard(above, "Question", {40, 10, 40, 40}, {1000, boardHeight}, 1.1f).board;
    // addSlots divides this width among the letters, in the board's own units, before the board is
    // scaled.
    answerGroup = addArea(board, "Answer", {bottom, {}, {1000, 150}});
    keyboardArea = addLetterRack(play, "Keyboard", &above);
    hintBtn = addHintButton(play);
    hintBtn->clicked.add(*this, &SpellingScreen::OnClickHintBtn);
    tutorialText = addTask(play, tutorialWords);
    // Added after the other parts here, so that it is drawn over them.
    FTUXHand = addTappingHand(play).object();
    return board;
}
