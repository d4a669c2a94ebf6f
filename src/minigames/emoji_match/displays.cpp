/*
 * Turns presses, drags and clicks on a card or phrase into calls to the screen, which decides what
 * gets joined. The shared base filters the events and drops them once the item is completed; the
 * two kinds then pass themselves on as a card or as a phrase. In the other direction, CompleteMe
 * and DisplaySelectedState change the look through SetState. Init must come first, since it sets
 * the pair and the opening state.
 */
#include "minigames/emoji_match/displays.h"

#include "engine/base/values/text.h"
#include "engine/draw/text/text.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "minigames/emoji_match/screen.h"
#include "minigames/emoji_match/shorthands.h"
#include "minigames/framework/emoji/emoji_art.h"

void EmojiMatchDisplay::begin(int pair)
{
    completed = false;
    index = pair;
    if (auto* button = object().get<Button>()) button->clicked.add(*this, &EmojiMatchDisplay::SelectMe);
    SetState(MatchDisplayState::Unselected);
}

void EmojiMatchDisplay::SetState(MatchDisplayState state)
{
    // Both lists are in the order of the enum and equally long: Correct is 2, so the third paper
    // and the third circle show and the others are hidden.
    for (size_t i = 0; i < backgrounds.size(); i++) {
        backgrounds[i]->setActive(i == size_t(state));
        circles[i]->setActive(i == size_t(state));
    }
}

// The first circle serves in any state, because the scene puts all of them in the same spot.
Vec2 EmojiMatchDisplay::GetLinePosition() const { return circles[0]->transform().position().xy(); }

void EmojiMatchDisplay::SelectMe()
{
    if (!completed) select();
}

void EmojiMatchDisplay::MaybeDeselectMe(bool isDragging)
{
    if (!completed) maybeDeselect(isDragging);
}

void EmojiMatchDisplay::CompleteMe(bool matched)
{
    // Once completed, an item stays so, even if a later call says false.
    completed |= matched;
    SetState(matched ? MatchDisplayState::Correct : MatchDisplayState::Incorrect);
    (matched ? correct_check : incorrect_x)->setActive(true);
}

void EmojiMatchDisplay::DisplaySelectedState(bool selected)
{
    SetState(selected ? MatchDisplayState::Selected : MatchDisplayState::Unselected);
}

// A finger that leaves within its first few pixels already draws a line.
static bool drawing(const PointerEvent& event) { return event.dragging || event.pressed; }

void EmojiMatchDisplay::onEnter(PointerEvent& event)
{
    // A pointer that merely passes over, without a press or a drag, selects nothing.
    if (drawing(event)) SelectMe();
}
void EmojiMatchDisplay::onExit(PointerEvent& event) { MaybeDeselectMe(drawing(event)); }
void EmojiMatchDisplay::onPress(PointerEvent&) { SelectMe(); }
void EmojiMatchDisplay::onRelease(PointerEvent& event)
{
    // At the end of a drag this does nothing, so the selection isn't dropped from here.
    if (!event.dragging) MaybeDeselectMe(false);
}

// --------------------------------------------------------------------------------------------------- kinds

void EmojiMatchCardDisplay::Init(const std::string& emojis, int pair)
{
    begin(pair);
    emojidata = split(emojis, ",");
    // One emoji gets 230, two get 172 each, three or more 108.
    const float size = emojidata.size() == 1 ? 230 : emojidata.size() == 2 ? 172 : 108;
    emoji_grid->cell = {size, size};
    for (size_t i = 0; i < emojidata.size(); i++) {
        // The places are added to those already in the grid, so a card is filled once.
        SceneObject& place = emoji_grid->object().add("Emoji_" + toText(i));
        place.transform().setSize(emoji_grid->cell);
        place.add<EmojiDisplay>().DisplayEmoji(emojidata[i], true);
    }
}

void EmojiMatchCardDisplay::select() { screen()->SelectCard(*this); }
void EmojiMatchCardDisplay::maybeDeselect(bool isDragging) { screen()->MaybeDeselectCard(*this, isDragging); }

void EmojiMatchPhraseDisplay::Init(const std::string& text, int pair)
{
    begin(pair);
    phrase = text;
    phraseText->setText(text);
}

void EmojiMatchPhraseDisplay::select() { screen()->SelectPhrase(*this); }
void EmojiMatchPhraseDisplay::maybeDeselect(bool isDragging)
{
    screen()->MaybeDeselectPhrase(*this, isDragging);
}
