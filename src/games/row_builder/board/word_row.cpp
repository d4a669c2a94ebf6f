/*
 * Brings letter tiles into the slots of a row and shows when the row spells a word. A slot takes a
 * tile either at once or by a flight, and tells the caller's callback, if there is one, when the
 * tile is in place. For a found word the row locks its tiles and runs separate effects for the
 * frame, the letters and the wait after which it may unlock again. Whether the row is solved and
 * what it spells comes from the model, looked up by the row's uid, not from the tiles.
 */
#include "games/row_builder/board/word_row.h"

#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "games/row_builder/rules/game_data_controller.h"
#include "games/row_builder/shorthands.h"
#include "presentation/kit/palette.h"

#include <algorithm>

namespace Cobblerush {

// --------------------------------------------------------------------------------------------------- slots

void TileSlot::Init(int index, WordRow& row)
{
    uid = index;
    ParentRow = row;
}

void TileSlot::SetGivenTile(bool given)
{
    letterTile->SetGiven(given);
    model().UpdateWordLetterData(ParentRow->uid, uid, letterTile->Letter, given);
}

void TileSlot::ReceiveLetterTile(LetterTile& tile, bool skipAnimation, OnArrived onArrived)
{
    // A flight still under way has to end first, because it moves whatever letterTile points at.
    // The old tile is put in place and its callback runs before the new tile takes over.
    OnMoveTileComplete();
    letterTile = tile;
    tile.SetTile(*this);
    if (skipAnimation) {
        tile.transform().setPosition(transform().position());
        if (onArrived) onArrived(*ParentRow, *this);
        return;
    }
    tile.SetInteractable(false);
    // letterTile is already the new tile, so it is locked along with its neighbours. arrive()
    // takes the flag off the whole row again.
    for (const auto& other : ParentRow->TileSlots)
        if (other->letterTile) other->letterTile->Lock(true, false);
    moveCompleted = std::move(onArrived);
    moving = true;
    move = startRoutine(fly());
}

// Each physics step covers a growing part of the way that is left. With steps of 0.02 s the parts
// are 0.12, 0.24 and so on, so 0.88 and then about 0.67 of the way remain, and the ninth step
// reaches 1. The way is measured anew each time, so the tile also follows a slot that moves.
Routine TileSlot::fly()
{
    Transform& tile = letterTile->transform();
    const auto way = [&] { return (transform().position() - tile.position()).xy(); };
    for (float progress = 0; progress < 1 && way().length() > 0.0001f;) {
        co_await physicsStep();
        progress = std::min(1.f, progress + Time::physicsStep() * SPEED);
        tile.setPosition(tile.position().xy() + way() * progress);
    }
    tile.setPosition(transform().position());
    arrive();
}

void TileSlot::OnMoveTileComplete()
{
    if (!moving) return;
    stopRoutine(move);
    letterTile->transform().setPosition(transform().position());
    arrive();
}

void TileSlot::arrive()
{
    moving = false;
    letterTile->SetInteractable(true);
    for (const auto& other : ParentRow->TileSlots)
        if (other->letterTile) other->letterTile->Unlock(true);
    // The callback leaves the member before it runs, so it may send another tile here and the new
    // callback isn't wiped.
    if (const auto told = std::exchange(moveCompleted, {})) told(*ParentRow, *this);
}

// ---------------------------------------------------------------------------------------------------- rows

void WordRow::Init(int index, const std::string& target, std::vector<Ref<TileSlot>> slots)
{
    uid = index;
    setDesiredWord(target);
    TileSlots = std::move(slots);
    // The row stays unseen until DoAppearanceAnimation() fades it in.
    canvasGroup->setAlpha(0);
}

void WordRow::setDesiredWord(const std::string& target)
{
    desiredWord = target;
    object().setName(target);
}

void WordRow::AddLetterToPosition(LetterTile& tile, int slot, bool given)
{
    // Slots count from 0, and at() throws for a number outside the row. The tile must be in its
    // slot before SetGivenTile(), which works on the slot's current tile.
    TileSlot& place = *TileSlots.at(size_t(slot));
    place.ReceiveLetterTile(tile, true);
    if (!given) return;
    place.SetGivenTile(true);
    tile.Lock(false, false);
}

void WordRow::RefreshTilesPosition()
{
    for (const auto& slot : TileSlots)
        slot->letterTile->transform().setPosition(slot->transform().position());
}

void WordRow::RepositionTiles(bool force, std::function<void()> onDone)
{
    if (force) {
        startRoutine(RepositionTileForceRebuild(std::move(onDone)));
        return;
    }
    RefreshTilesPosition();
    if (onDone) onDone();
}

Routine WordRow::RepositionTileForceRebuild(std::function<void()> onDone)
{
    // The slots' positions are read only at the end of the frame, so onDone runs after
    // RepositionTiles() has returned. Without force it runs before.
    co_await endOfFrame();
    RefreshTilesPosition();
    if (onDone) onDone();
}

// One that has just been taken away still hears of it.
void WordRow::OnContentGroupResized()
{
    if (object().activeInScene()) RepositionTiles(true);
}

bool WordRow::IsSolved() const
{
    // A row that the model doesn't know counts as unsolved, and its composed word is empty.
    const auto* row = model().GetWordRowData(uid);
    return row && row->isSolved;
}

std::string WordRow::ComposedWord() const
{
    const auto* row = model().GetWordRowData(uid);
    return row ? row->GetCurrentWord() : "";
}

void WordRow::LockRow(bool isExtraWord, bool isRepeatedExtraWord, std::function<void()> onDone)
{
    // An extra word shown just before may still have its unlocking to come. It is done now and the
    // flag cleared, so that it can't undo the new lock later.
    if (rowEffect.playing()) {
        rowEffect.stop();
        if (std::exchange(unlocksAfterEffect, false)) UnlockRow(false);
    }
    for (const auto& slot : TileSlots) {
        slot->letterTile->Lock(false, true);
        // A wanted word makes its tiles given, and they stay locked after the effect. An extra
        // word leaves the given marks alone.
        if (!isExtraWord) slot->SetGivenTile(true);
    }
    const char* sprite = !isExtraWord ? "row/found" : isRepeatedExtraWord ? "row/known" : "row/extra";
    ShowRowSpriteEffect(sprite, false, !isRepeatedExtraWord);
    if (isExtraWord)
        ShowWordIdentifiedAnimation(extraWordIdentifiedColor, defaultColor);
    else
        ShowWordIdentifiedAnimation(wordIdentifiedColor);
    unlocksAfterEffect = isExtraWord;
    Sequence effect(*this);
    // Without the glow the wait ends when the letters have their default colour back, at 1.6 +
    // 0.65 = 2.25 s. With it, the wait lasts the 2.5 s in which the glow grows.
    effect.wait(isRepeatedExtraWord ? 2.25f : 2.5f);
    if (onDone) effect.then(std::move(onDone));
    effect.onComplete([this] {
        if (std::exchange(unlocksAfterEffect, false)) UnlockRow(false);
    });
    rowEffect = effect;
}

void WordRow::UnlockRow(bool resetGivenMarks)
{
    for (const auto& slot : TileSlots) {
        if (resetGivenMarks) slot->SetGivenTile(false);
        slot->letterTile->Unlock(false);
    }
    HideRowSpriteEffect(false);
}

void WordRow::ShowRowSpriteEffect(const char* sprite, bool immediate, bool withGlow)
{
    frameEffect.stop();
    if (!auxiliaryFrame) return;
    // A stopped effect can leave the glow half grown and half faded, so it starts over from unseen
    // and normal size.
    auxiliaryFrame->setOpacity(0);
    auxiliaryFrame->transform().setScale(1);
    for (const auto& image : {frame, auxiliaryFrame}) image->setPicture(skin(sprite));
    if (immediate) {
        frame->setOpacity(1);
        return;
    }
    // The glow flares up to 0.35 within 0.1 s and has faded at 2.1 s, while its growth runs on to
    // 2.5 s.
    Sequence effect(*this);
    effect.insert(0, opacityTo(*frame, 1, 0.6f));
    if (withGlow)
        effect.insert(0, opacityTo(*auxiliaryFrame, 0.35f, 0.1f).ease(Ease::Linear))
            .insert(0, scaleTo(auxiliaryFrame->object(), {1.35f, 1.35f, 1}, 2.5f).ease(Ease::OutCubic))
            .insert(0.1f, opacityTo(*auxiliaryFrame, 0, 2).ease(Ease::OutCubic));
    frameEffect = effect;
}

void WordRow::HideRowSpriteEffect(bool immediate)
{
    frameEffect.stop();
    if (auxiliaryFrame) auxiliaryFrame->setOpacity(0);
    if (immediate)
        frame->setOpacity(0);
    else
        frameEffect = opacityTo(*frame, 0, 0.65f);
}

void WordRow::ShowWordIdentifiedAnimation(Color color, std::optional<Color> secondColor)
{
    textEffect.stop();
    Sequence effect(*this);
    for (const auto& slot : TileSlots) {
        LetterTile& tile = *slot->letterTile;
        // The punches run along the row: the letter with uid 4 starts 0.3 s after the first. The
        // colour changes on all letters together.
        effect.insert(0.075f * float(slot->uid), punchScale(tile.object(), {-0.2f, -0.2f, 0}, 0.3f));
        effect.insert(0, colorTo(*tile.textLabel, color, 0.1f));
        if (secondColor) effect.insert(1.6f, colorTo(*tile.textLabel, *secondColor, 0.65f));
    }
    textEffect = effect;
}

Tween WordRow::DoAppearanceAnimation(float delay)
{
    return Sequence(*this).insert(delay, fadeTo(*canvasGroup, 1, 0.35f));
}

Tween WordRow::DoExitAnimation(float delay)
{
    return Sequence(*this).insert(delay, fadeTo(*canvasGroup, 0, 0.35f));
}

} // namespace Cobblerush
