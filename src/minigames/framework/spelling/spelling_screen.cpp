#include "minigames/framework/spelling/spelling_screen.h"

#include "engine/base/values/text.h"
#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"

#include <algorithm>

namespace {
// Takes a wrong beginning back, then goes on with the word.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto& screen = *object().get<SpellingScreen>();
        if (screen.IsPaused()) return {};
        Spelling ahead = screen.spelling;
        for (int i = 0; i < ahead.answerProgress; i++)
            if (ahead.slots[size_t(i)].letter != ahead.word[size_t(i)]) return {"tap " + pointOn(screen.answerTile(i))};
        std::vector<std::string> moves;
        for (int key = ahead.nextKey(); key >= 0; key = ahead.nextKey()) {
            moves.push_back("tap " + pointOn(screen.keyTile(key)));
            ahead.select(key);
        }
        return moves;
    }
};
}

// -------------------------------------------------------------------------------------------------------------- level

SpellingScreen::Tile SpellingScreen::addTile(SceneObject& parent, Vec2 place, float size)
{
    SceneObject& area = addArea(parent, "Letter", {middle, place, {size, size}});
    Tile tile{addLetterTile(area, "", size), area.add<Button>()};
    tile.btn->transition = Selectable::Transition::None;
    return tile;
}

void SpellingScreen::InitializeLevel(const std::string& word, bool isTutorial)
{
    const auto host = MinigameManager::Instance();
    isPaused = false;
    tutorial = isTutorial;
    spelling = Spelling(word, Spelling::GetKeyboardLetterNumByLevel(host ? host->GetCurrentPlayerLevel() : 0));
    for (const auto& area : {keyboardArea, answerGroup})
        for (SceneObject* old : std::vector(area->children())) old->destroy();
    keyboardTiles.clear();
    answerTiles.clear();
    checkMarkCorrect->object().setActive(false);
    checkMarkWrong->object().setActive(false);
    stopRoutine(pointing);
    FTUXHand->setActive(false);
    if (host) hintCostText->setText(formatted(host->GetCurrentHintCost()));

    const float gap = 12;
    const int count = int(spelling.keys.size());
    const int columns = std::min(count, Spelling::GetKeyboardAreaCol(count)), rows = (count + columns - 1) / columns;
    const float fit = (keyboardArea->transform().size().y - float(rows - 1) * gap) / float(rows);
    const float key = std::min(columns < 8 ? 133.f : 115.f, fit);
    for (int i = 0; i < count; i++) {
        const Vec2 place{float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns)};
        keyboardTiles.push_back(addTile(*keyboardArea, place * (key + gap), key));
        Tile& tile = keyboardTiles.back();
        tile.shown = true;
        tile.look.letter->setText(std::string(1, spelling.keys[size_t(i)].letter));
        tile.btn->clicked.add(*this, [this, i] { OnTileSelected(i); });
        popIn(tile.look.face->object(), 0.02f * float(i));
    }
    const float letters = float(word.size());
    const float slot = std::min(150.f, (answerGroup->transform().size().x - (letters - 1) * gap) / letters);
    for (int i = 0; i < int(word.size()); i++) {
        const Vec2 place{(float(i) - (letters - 1) / 2) * (slot + gap), 0};
        addPicture(*answerGroup, "tile/empty", {middle, place, {slot, slot}}).takesInput = false;
        answerTiles.push_back(addTile(*answerGroup, place, slot));
        answerTiles.back().look.face->object().setActive(false);
        answerTiles.back().btn->clicked.add(*this, [this, i] { OnTileDeselected(i); });
    }
    tutorialText->setActive(tutorial);
    hintBtn->object().setActive(!tutorial);
    show();
    if (tutorial) ShowFTUX();
    if (const auto bar = MinigamesCheckpointSlider::Instance()) bar->UpdateUI();
}

// Lets the tiles follow the spelling. A letter flies from its key to its place.
void SpellingScreen::show()
{
    for (size_t i = 0; i < answerTiles.size(); i++) {
        Tile& tile = answerTiles[i];
        const Spelling::Slot& slot = spelling.slots[i];
        SceneObject& face = tile.look.face->object();
        face.setActive(slot.letter != 0);
        tile.btn->setInteractable(slot.letter != 0 && !slot.locked);
        tile.look.letter->setText(std::string(slot.letter ? 1 : 0, slot.letter));
        tile.look.wear(slot.locked ? "found" : "letter");
        if (slot.letter && !tile.shown) {
            face.transform().setPosition(keyTile(slot.keyboardIndex).transform().position());
            moveAnchoredTo(face, {}, 0.2f).ease(Ease::OutQuad);
        }
        tile.shown = slot.letter != 0;
    }
    for (size_t i = 0; i < keyboardTiles.size(); i++) {
        Tile& tile = keyboardTiles[i];
        const bool shown = !spelling.keys[i].submitted;
        tile.look.face->object().setActive(shown);
        tile.btn->setInteractable(shown);
        if (shown && !tile.shown) popIn(tile.look.face->object());
        tile.shown = shown;
    }
}

// ------------------------------------------------------------------------------------------------------------ letters

void SpellingScreen::sound(int buttonClip) const
{
    const auto audio = MinigameAudioController::Instance();
    if (audible && audio) audio->PlayButtonSound(buttonClip);
}

void SpellingScreen::OnTileSelected(int key)
{
    if (isPaused) return;
    spelling.select(key);
    show();
    CheckAnswerCorrect();
    if (tutorial) ShowFTUX();
    sound(0);
}

void SpellingScreen::OnTileDeselected(int slot)
{
    if (isPaused || (tutorial && !tutorialTakesBack)) return;
    spelling.deselect(slot);
    show();
    if (tutorial) ShowFTUX();
    sound(1);
}

void SpellingScreen::OnClickHintBtn()
{
    if (isPaused || !payForHint(outOfCoins)) return;
    ShowHint();
    CheckAnswerCorrect();
    sound(0);
}

void SpellingScreen::ShowHint()
{
    spelling.reveal();
    show();
}

void SpellingScreen::CheckAnswerCorrect()
{
    if (!spelling.complete()) return;
    isPaused = true;
    startRoutine(judge());
}

Routine SpellingScreen::judge()
{
    const bool right = spelling.CurrentAnswer() == spelling.word;
    Image& mark = right ? *checkMarkCorrect : *checkMarkWrong;
    mark.object().setActive(true);
    popIn(mark.object());
    if (audible) playMinigameSound(right ? "Win" : "Lose");
    for (size_t i = 0; right && i < answerTiles.size(); i++) {
        answerTiles[i].look.wear("found");
        SceneObject& face = answerTiles[i].look.face->object();
        punchScale(face, {0.15f, 0.15f, 0}, 0.3f, 1).delay(0.03f * float(i));
    }
    co_await seconds(0.5f);
    if (!right) {
        mark.object().setActive(lastingCross);
        for (size_t i = 0; i < spelling.word.size(); i++) ShowHint();
        co_await seconds(1);
    }
    OnAnswered(right);
}

// ----------------------------------------------------------------------------------------------------------- tutorial

void SpellingScreen::ShowFTUX()
{
    stopRoutine(pointing);
    FTUXHand->setActive(false);
    const int next = spelling.nextKey();
    for (int i = 0; i < int(keyboardTiles.size()); i++) {
        keyboardTiles[size_t(i)].btn->setInteractable(i == next);
        keyboardTiles[size_t(i)].look.wear(i == next ? "found" : "letter");
    }
    if (next >= 0) pointing = startRoutine(ShowHand(next));
}

Routine SpellingScreen::ShowHand(int key)
{
    co_await seconds(WAIT_TIME);
    FTUXHand->transform().setPosition(keyTile(key).transform().position());
    FTUXHand->setActive(true);
}

// -------------------------------------------------------------------------------------------------------------- parts

void SpellingScreen::addParts(SceneObject& play, const Words& tutorialWords)
{
    keyboardArea = addArea(play, "Keyboard", {bottom, {0, 240}, {1010, 424}});
    answerGroup = addArea(play, "Answer", {bottom, {0, 700}, {1010, 150}});
    const HintButton hint = addHintButton(play, {bottom, {0, 90}, {}});
    hintBtn = hint.button;
    hintCostText = hint.price;
    hintBtn->clicked.add(*this, &SpellingScreen::OnClickHintBtn);
    tutorialText = addPlate(play, tutorialWords, 46, {bottom, {0, 100}, {860, 100}}).object().parent();
    FTUXHand = addTappingHand(play).object();
    object().add<Moves>();
}
