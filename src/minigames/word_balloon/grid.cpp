/*
 * Shows the balloon board as tiles and turns a swipe across them into a word. A press switches the
 * input mode on, each tile entered asks the board for the new selection, and the release reads the
 * word and tells the game the outcome. The board knows which ids hang where and tiles maps them to
 * objects, so both must lose a popped id before arrange runs. To replace a level, ClearGrid goes
 * before CreateGrid, which doesn't remove old tiles itself.
 */
#include "minigames/word_balloon/grid.h"

#include "engine/base/values/format.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/screen.h"
#include "minigames/word_balloon/shorthands.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"

#include <algorithm>

// ------------------------------------------------------------------------------------------------- balloon

void WordBalloonLetterTile::ChangeState(LetterTileState incomingState)
{
    currentState = incomingState;
    // Selected goes before highlighted, so a hinted balloon returns to 0.15 instead of 1 when it
    // is let go.
    sprite->setAlpha(incomingState == LetterTileState::SELECTED ? 0.35f : isHighlighted ? 0.15f : 1);
}

void WordBalloonLetterTile::Highlight()
{
    isHighlighted = true;
    sprite->setAlpha(0.15f);
    punchScale(object(), {0.2f, 0.2f, 0}, 0.5f, 4);
}

void WordBalloonLetterTile::UpdatePosition(Vec2 to, bool isAnimated)
{
    // A move still under way would go on pulling the balloon to its former place.
    moveTween.stop();
    if (isAnimated)
        moveTween = moveAnchoredTo(object(), to, 0.55f).ease(Ease::OutBounce);
    else
        transform().setAnchoredPosition(to);
}

void WordBalloonLetterTile::onPress(PointerEvent&)
{
    if (!interactable) return;
    // Set whether or not the game is active; onEnter asks for that again at each tile.
    grid()->isInputModeOn = true;
    if (grid()->active()) grid()->RegisterSlotForInput(parentSlot);
}

void WordBalloonLetterTile::onEnter(PointerEvent&)
{
    if (interactable && grid()->active() && grid()->isInputModeOn) grid()->RegisterSlotForInput(parentSlot);
}

void WordBalloonLetterTile::onRelease(PointerEvent& event)
{
    if (interactable) grid()->onRelease(event);
}

// ---------------------------------------------------------------------------------------------------- grid

bool WordBalloonGrid::active() const
{
    return game()->MinigameState == WordBalloonManager::GameState::Active;
}

WordBalloonLetterTile* WordBalloonGrid::tile(int id) const
{
    const auto found = tiles.find(id);
    return found == tiles.end() ? nullptr : found->second.get();
}

void WordBalloonGrid::ClearGrid()
{
    for (const auto& [id, tile] : tiles) tile->object().destroy();
    tiles.clear();
    currentInputQueue.clear();
    board = {};
}

void WordBalloonGrid::CreateGrid(const std::vector<std::string>& letterTileData, int columnLimit)
{
    board = BalloonBoard(letterTileData, columnLimit);
    // The max avoids a division by zero without columns. Rows lie 1.06 balloons apart: 12 cells in
    // 4 columns make 3 rows and a height of 4.08 balloons.
    const float rows = float(letterTileData.size()) / float(std::max(1, columnLimit));
    // With room for the strings below.
    object().get<FittedBoard>()->setBoardSize({float(columnLimit) * size, (rows * 1.06f + 0.9f) * size});
    for (const auto& column : board.columns())
        for (const auto& slot : column) {
            WordBalloonLetterTile& made = makeTile(*letterTileParent, slot.letter, size);
            made.parentSlot = slot.Uid;
            made.object().setName("LetterTile_" + toText(slot.Uid) + slot.letter);
            tiles[slot.Uid] = made;
        }
    arrange(false);
    // Each balloon waits 0.012 longer than the one before, the tenth 0.12.
    float delay = 0;
    for (const auto& [id, tile] : tiles) popIn(tile->object(), delay += 0.012f);
}

Vec2 WordBalloonGrid::positionOf(int id) const
{
    // The id must still be on the board, as its place is taken without asking.
    const auto [column, row] = *board.find(id);
    const float top = letterTileParent->transform().size().y / 2 - size / 2;
    // Centred on the columns that are left: four lie at -1.5, -0.5, 0.5 and 1.5 balloons, three at
    // -1, 0 and 1.
    return {(float(column) - float(board.columns().size() - 1) / 2) * size, top - float(row) * size * 1.06f};
}

void WordBalloonGrid::arrange(bool animated)
{
    for (const auto& [id, tile] : tiles) tile->UpdatePosition(positionOf(id), animated);
}

void WordBalloonGrid::show(LetterTileState state)
{
    for (int id : currentInputQueue)
        if (auto* selected = tile(id)) selected->ChangeState(state);
}

void WordBalloonGrid::RegisterSlotForInput(int incomingSlot)
{
    const auto selection = board.select(currentInputQueue, incomingSlot);
    // Touching the last balloon again or one out of line changes nothing and plays no sound.
    if (selection == currentInputQueue) return;
    // Done before the queue is replaced, or balloons that drop out would stay faint.
    show(LetterTileState::IDLE);
    currentInputQueue = selection;
    show(LetterTileState::SELECTED);
    // Counts from 0 for the first balloon to 9 for the tenth and stays there.
    playMinigameSound("Letter", std::min(int(selection.size()) - 1, 9));
}

void WordBalloonGrid::onRelease(PointerEvent&)
{
    isInputModeOn = false;
    if (active()) ResolveInput();
}

void WordBalloonGrid::ResolveInput()
{
    const auto selection = currentInputQueue;
    // A shorter selection is let go without a sound or a message.
    if (int(selection.size()) >= MINIMUM_LENGTH_PER_WORD) {
        const std::string word = board.read(selection);
        if (!game()->IsWordRequired(word) || game()->HasWordBeenSubmitted(word)) {
            playMinigameSound("Wrong");
            OnWordProcessed(false, word);
            WordBalloonUIController::Instance()->ShowFlyoutStatus(formatText(
                Localization::Localize("not_used_in_level", flyoutMessageWrongWordSubmitted), word));
        } else {
            playMinigameSound("Correct");
            game()->MarkWordAsFound(word);
            RemoveSlotsFromGrid(selection);
            OnWordProcessed(true, word);
            // Asked first, because without remaining words GetSolvableSlotSequence finds nothing
            // either, and a finished level would run into EndGame.
            if (game()->RemainingWords.empty()) {
                game()->CompleteLevel();
            } else if (!GetSolvableSlotSequence()) {
                WordBalloonUIController::Instance()->ShowFlyoutStatus(
                    Localization::Localize("no_moves_left", flyoutMessageNoMovesLeft));
                game()->EndGame();
            }
        }
    }
    // Reached on every outcome. After a correct word the queue still names popped ids, which show
    // passes over because tile gives null for them.
    show(LetterTileState::IDLE);
    currentInputQueue.clear();
}

static void burst(SceneObject& parent, Vec2 place, float size)
{
    // Hangs on the given parent and not on the balloon, which is destroyed right after.
    Particles& bits = addArea(parent, "Burst", {middle, place, {}}).add<Particles>();
    bits.picture = skin("fx/confetti");
    bits.colors = {Color::white(), Color::fromHex("#ffd451"), Color::fromHex("#ff8a8a")};
    bits.rate = 0;
    bits.bursts = {{0, 9}};
    bits.loops = false;
    bits.duration = 0.1f;
    bits.speed = {size, size * 4};
    bits.gravity = {0, -900};
    bits.size = {10, 24};
    bits.spin = {-300, 300};
    bits.life = {0.35f, 0.7f};
    bits.takesInput = false;
    // By then the bits are gone: they live at most 0.7 and the emission lasts 0.1.
    bits.callLater(1, [&bits] { bits.object().destroy(); });
}

void WordBalloonGrid::RemoveSlotsFromGrid(const std::vector<int>& slotsToRemove)
{
    board.pop(slotsToRemove);
    for (int id : slotsToRemove) {
        // Each id must still have its tile here, and the place is read before the object goes.
        SceneObject& popped = tile(id)->object();
        burst(*letterTileParent, popped.transform().anchoredPosition(), size);
        popped.destroy();
        tiles.erase(id);
    }
    // Only now do tiles and board hold the same ids, which positionOf needs.
    arrange(true);
    OnGridChanged();
}

std::optional<std::vector<int>> WordBalloonGrid::GetSolvableSlotSequence() const
{
    return board.GetSolvableSlotSequence(game()->RemainingWords, game()->CurrentLevelData.gridSolutionData);
}

bool WordBalloonGrid::areHighlighted(const std::vector<int>& slots) const
{
    // True for an empty list, and false once one of the balloons has popped.
    return std::ranges::all_of(slots, [this](int id) { return tile(id) && tile(id)->isHighlighted; });
}

void WordBalloonGrid::HighlightSlots(const std::vector<int>& slotsToUse)
{
    for (int id : slotsToUse)
        if (auto* shown = tile(id)) shown->Highlight();
}
