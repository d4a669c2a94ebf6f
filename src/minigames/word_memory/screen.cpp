/*
 * Lays out the cards, animates them and reports taps to the manager. LoadLevel clears the old
 * board, builds the rows for the number of pairs and starts the opening look at all the cards. A
 * tapped card turns itself up and then gives its number to the manager, which answers with
 * HidePair or FaceDown. Those wait a second so that the player can see both words, and then open
 * the manager's lock. Card numbers are indices into `cards` and match the places in the manager's
 * word list.
 */
#include "minigames/word_memory/screen.h"

#include "core/util/plugin_extension.h"
#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_memory/manager.h"
#include "minigames/word_memory/measures.h"

#include <algorithm>

static Ref<WordMemoryManager> game() { return WordMemoryManager::Instance(); }

// ---------------------------------------------------------------------------------------------------- card

void CardItem::Init(int place, const std::string& word)
{
    index = place;
    label->setText(word);
    faceUp = false;
    // A new card shows its back at once, without the turning motion.
    show(false);
}

void CardItem::show(bool up)
{
    back->setActive(!up);
    face->setActive(up);
}

// It narrows to its edge and shows the other side as it widens again.
void CardItem::turn(bool up)
{
    // Turning to the side already chosen does nothing, so FaceUpAll and FaceDownAll can go over
    // all cards.
    if (faceUp == up) return;
    faceUp = up;
    // A turn still under way would fight the new one over the width.
    stopTweens(*content);
    Sequence(*content)
        .append(scaleXTo(*content, 0, 0.1f).ease(Ease::InQuad))
        .then([this] { show(faceUp); })
        .append(scaleXTo(*content, 1, 0.14f).ease(Ease::OutBack));
}

void CardItem::FaceDown() { turn(false); }
void CardItem::FaceUp() { turn(true); }

void CardItem::Hide()
{
    // `faceUp` stays true, so a hidden card takes no more taps. Only the content goes, so the
    // other cards in the row don't move up.
    stopTweens(*content);
    scaleTo(*content, 0, 0.25f).ease(Ease::InBack).onComplete([this] { content->setActive(false); });
}

void CardItem::OnButtonClick()
{
    if (faceUp || !game()->CanPlay()) return;
    playMinigameSound("PlaceLetter");
    // The card turns before the manager judges it, since that may lock the board or start a new
    // one.
    FaceUp();
    game()->FaceUpCard(index);
}

// --------------------------------------------------------------------------------------------------- board

const std::map<int, std::vector<int>> WordMemoryUIController::layout{
    {3, {3, 3}},       {4, {2, 3, 3}},    {5, {2, 3, 3, 2}},    {6, {3, 3, 3, 3}},
    {7, {3, 4, 4, 3}}, {8, {4, 4, 4, 4}}, {9, {3, 4, 4, 4, 3}}, {10, {4, 4, 4, 4, 4}},
};

void WordMemoryUIController::LoadLevel(int, int lives, int pairs, const std::vector<std::string>& words)
{
    // A delay left from the last board would act on the new cards by their old numbers and open
    // the lock too early.
    stopAllRoutines();
    SetLives(lives, lives);
    MethodExtensionForComponentTransform::DestroyChildren(*cardHolder);
    cards.clear();
    // The layouts cover 3 to 10 pairs, and each one's rows add up to twice the pairs. For another
    // number the board stays empty.
    const auto rows = layout.find(pairs);
    if (rows == layout.end()) return;
    // Few cards are large ones.
    const float columns = float(*std::max_element(rows->second.begin(), rows->second.end()));
    // Each card counts with one gap: three pairs in two rows of three need 780 by 576 units, eight
    // pairs 1040 by 1152.
    fitted->setBoardSize(
        {columns * (cardSize.x + cardGap), float(rows->second.size()) * (cardSize.y + cardGap)});
    task->setActive(minigameLevel() == 0);
    for (int size : rows->second) {
        SceneObject& row = cardRowPrefab(*cardHolder);
        for (int i = 0; i < size; i++) {
            CardItem& card = cardItemPrefab(row);
            // The number of cards made so far is both the card's number and the place of its word.
            card.Init(int(cards.size()), words[cards.size()]);
            popIn(card.object(), 0.03f * float(cards.size()));
            cards.push_back(card);
        }
    }
    startRoutine(FaceUpOnStart());
}

void WordMemoryUIController::SetLives(int lives, int maxLives)
{
    livesText->setText(formatText("{0} / {1}", lives, maxLives));
}

void WordMemoryUIController::FaceUpAll()
{
    for (const auto& card : cards) card->FaceUp();
}

void WordMemoryUIController::FaceDownAll()
{
    for (const auto& card : cards) card->FaceDown();
}

Routine WordMemoryUIController::FaceUpOnStart()
{
    // The cards stay down for a second, then are shown for two. Taps count only after they are
    // told to turn back.
    co_await secondsInSight(1);
    FaceUpAll();
    co_await secondsInSight(2);
    FaceDownAll();
    game()->setLocked(false);
}

Routine WordMemoryUIController::DelayHidePair(int card1, int card2)
{
    co_await seconds(1);
    for (int card : {card1, card2}) cards[size_t(card)]->Hide();
    game()->setLocked(false);
}

Routine WordMemoryUIController::DelayFaceDownPair(int card1, int card2)
{
    // This also serves HandleContinue, so the two cards of the failed try stay in view for another
    // second.
    co_await seconds(1);
    for (int card : {card1, card2}) cards[size_t(card)]->FaceDown();
    game()->setLocked(false);
}
