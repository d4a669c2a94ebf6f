/*
 * Builds a melon hole out of stacked pictures and shows those that fit its state. addWhackItem
 * makes the pictures once, Setup hides the changing ones and puts in a word or leaves the hole
 * empty, and SetDisplayState switches them on and off as the round goes on. A tap is passed
 * straight to the game manager, which judges it by wordDefinition.
 */
#include "minigames/whack/item.h"

#include "engine/motion/tween.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/whack/game.h"
#include "presentation/kit/pieces.h"

void WhackItem::Setup(const std::optional<WhackWord>& newWord)
{
    wordDefinition = newWord;
    for (const auto& part :
         {checkMark, xMark, melonSlot, winningSprite, losingSprite, hitSprite, victoryArmGroup})
        part->object().setActive(false);
    word->object().parent()->setActive(false);
    // An empty hole ends here, with only its hole and rim left in sight.
    if (!newWord) return;
    word->setText(newWord->word);
    SetDisplayState(MelonState::waiting);
}

void WhackItem::SetInteractable(bool state) { button->setInteractable(state); }

void WhackItem::UpdateOnLevelComplete(bool correct)
{
    melonSlot->object().setActive(false);
    (correct ? winningSprite : losingSprite)->object().setActive(true);
}

void WhackItem::SetDisplayState(MelonState state)
{
    using enum MelonState;
    if (state == absent) return;
    melonSlot->object().setActive(state == waiting);
    hitSprite->object().setActive(state == hit);
    winningSprite->object().setActive(state == hitVictory || state == hitVIctorySelected);
    victoryArmGroup->object().setActive(state == hitVictory);
    // Takes in all three losing states, so these must stay last in MelonState.
    losingSprite->object().setActive(state >= hitLoss);
    checkMark->object().setActive(state == hitVIctorySelected);
    xMark->object().setActive(state == hitLoss);
    word->object().setActive(state != hitVIctorySelected && state != hitLoss);
    // The bubble goes only for the melons that need no pointing out. On hitLossCorrect it stays
    // with its word, which shows what should have been hit.
    word->object().parent()->setActive(state != hitVictory && state != hitLossOther);
}

WhackItem& addWhackItem(SceneObject& hole)
{
    SceneObject& object = addFilling(hole, "Melon");
    auto& item = object.add<WhackItem>();
    const auto add = [&](const char* name, Vec2 place) -> Image& {
        return addBundlePicture(object, std::string("whack/") + name, {bottom, place, {}});
    };
    add("hole", {0, 0});
    item.victoryArmGroup = add("arms", {0, 120});
    item.melonSlot = add("melon", {0, 26});
    item.hitSprite = add("melon_hit", {0, 26});
    item.winningSprite = add("melon_happy", {0, 26});
    item.losingSprite = add("melon_sad", {0, 26});
    // Added after the melons, to lie over their lower edge.
    add("rim", {0, 0});
    item.word = addBubble(object, "", {bottom, {0, 256}, {310, 100}});
    item.word->setFontSize(50);
    SceneObject& bubble = *item.word->object().parent();
    const auto mark = [&](const char* icon, const char* color) -> Image& {
        Image& made = addIcon(bubble, icon, 76, Color::fromHex(color));
        made.takesInput = false;
        return made;
    };
    item.checkMark = mark("check", "#2f9a4c");
    item.xMark = mark("close", "#e5484d");
    // Invisible, but it gives the button an area to be tapped.
    Image& touch = object.add<Image>();
    touch.setColor(Color::white().withAlpha(0));
    item.button = object.add<PieceButton>();
    item.button->transition = Selectable::Transition::None;
    item.button->clicked.add(item, [&item] { WhackGameManager::Instance()->ItemClicked(item); });
    return item;
}
