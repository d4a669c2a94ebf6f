/*
 * Shows the model's rows as objects and keeps both in step while tiles move. DisplayLevel clears
 * leftovers, builds rows and then tiles, and plays the appearance. A move is first made in the
 * model, then animated here; every landing is counted, and when the last expected tile is down the
 * touched rows are tested by the model and locked if they spell a word. Two flags tell listeners
 * when input or animation is in progress, and the animation flag falls only after the testing is
 * through.
 */
#include "games/row_builder/board/game_ui_controller.h"

#include "engine/motion/fades.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/shorthands.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/widgets/placement/screen_fit.h"

#include <algorithm>

using namespace Cobblerush;

void CRHGameUIController::InitMonoSingleton()
{
    if (auto screens = UIScreenController::Instance())
        screens->OnSwitchingScreens.add(*this, &CRHGameUIController::OnScreenSwitched);
    if (auto ground = BackgroundInputHandler::Instance())
        ground->OnClick.add(*this, &CRHGameUIController::DeselectAllTiles);
    // The fit group belongs to the same object that the rows are put into, and every later build
    // relies on it.
    shrinkToFit = boardContentsContainer->get<UIShrinkToFitGroup>();
}

void CRHGameUIController::OnScreenSwitched(const std::string& from, const std::string&, bool overlay)
{
    // An overlay leaves the game screen beneath it, so the board must stay.
    if (from != UIScreenController::GameScreenId || overlay) return;
    // Stopped before the cleaning, since its steps work on the rows and tiles about to be
    // destroyed.
    boardSequence.stop();
    CleanLevel();
    boardImage->setOpacity(0);
    model().ResetData();
}

void CRHGameUIController::SetGameInputState(bool inProgress)
{
    // The event is raised only when the value really changes, so setting the same state twice is
    // harmless to listeners.
    if (std::exchange(gameInputInProgress, inProgress) != inProgress) OnGameInputStateChanged(inProgress);
}

void CRHGameUIController::SetAnimationPlaybackState(bool inProgress)
{
    if (std::exchange(animationInProgress, inProgress) != inProgress) OnAnimationStateChanged(inProgress);
}

void CRHGameUIController::ResetGameInputState(bool clearSelection)
{
    // Both counts return to zero together; a leftover in either would make the next move's rows be
    // tested too early or too late.
    resolvedTileCount = selectedTileCount = 0;
    if (clearSelection) SelectedTile1 = SelectedTile2 = nullptr;
    SetGameInputState(false);
}

// ---------------------------------------------------------------------------------------- coming and going

void CRHGameUIController::DisplayLevel(const CRHGameDataController::Rows& data, bool delayed)
{
    ResetGameInputState(true);
    SetAnimationPlaybackState(false);
    wordRowsToProcess.clear();
    // A display still waiting from an earlier call would otherwise build its old level over the
    // new one.
    stopRoutine(displaying);
    if (delayed)
        displaying = startRoutine(displayLater(data));
    else
        GenerateBoardObjects(data);
}

// Takes the rows by value, because the caller's reference may be gone by the time the frame ends.
Routine CRHGameUIController::displayLater(CRHGameDataController::Rows data)
{
    co_await endOfFrame();
    GenerateBoardObjects(data);
}

void CRHGameUIController::GenerateBoardObjects(const CRHGameDataController::Rows& data)
{
    CleanLevel(); // nothing is left there, unless a level was started over another one
    size_t longest = 0;
    for (const WordRowData& each : data) {
        addRow(each, int(rows.size()), int(data.size()));
        longest = std::max(longest, each.slots.size());
    }
    // Sized by the longest word: five letters and four rows give 5 * 206 + 28 = 1058 by 4 * 250 =
    // 1000.
    boardContentsContainer->transform().setSizeDelta({rowSize(int(longest)).x, float(data.size()) * rowStep});
    // A second pass, so that all tiles come after all rows in the container and a moving tile is
    // not hidden behind another row.
    for (size_t i = 0; i < data.size(); i++) addTiles(data[i], *rows[i]);
    shrinkToFit->Recalculate(true);
    playAppearance();
}

WordRow& CRHGameUIController::addRow(const WordRowData& data, int index, int count)
{
    SceneObject& object = rowTemplate->copy(boardContentsContainer.get());
    object.transform().setSize(rowSize(int(data.slots.size())));
    // Centres the rows around zero, the first on top: of four, row 0 lies at 1.5 * 250 = 375 and
    // row 3 at -375.
    object.transform().setLocalPosition({0, (float(count - 1) / 2 - float(index)) * rowStep, 0});
    WordRow& row = *object.get<WordRow>();
    std::vector<Ref<TileSlot>> slots;
    for (int i = 0; i < int(data.slots.size()); i++) {
        TileSlot& slot = *slotTemplate->copy(&object).get<TileSlot>();
        // Centred likewise: five slots run from -2 * 206 = -412 to 412.
        slot.transform().setLocalPosition({(float(i) - float(data.slots.size() - 1) / 2) * slotStep, 0, 0});
        slot.Init(i, row);
        slots.emplace_back(slot);
    }
    // The index becomes the row's uid, which GetTileSlot later uses as its place in the list.
    row.Init(index, data.desiredWord, std::move(slots));
    shrinkToFit->OnSizeChangedEvent.add(row, &WordRow::OnContentGroupResized);
    shrinkToFit->OnChildCountChanged.add(row, &WordRow::OnContentGroupResized);
    rows.emplace_back(row);
    return row;
}

void CRHGameUIController::addTiles(const WordRowData& data, WordRow& row)
{
    for (const auto& letter : data.slots) {
        // Tiles are children of the container and not of their slots, which lets them travel
        // between rows.
        LetterTile& tile = *tileTemplate->copy(boardContentsContainer.get()).get<LetterTile>();
        tile.Init(letter->letter);
        row.AddLetterToPosition(tile, letter->indexInRow, letter->isGiven);
    }
    row.RepositionTiles(true);
    // A row solved before the level was opened again is locked without a test by the model.
    if (data.isSolved) row.LockRow(false, false);
}

void CRHGameUIController::playAppearance()
{
    boardSequence.stop();
    Sequence show(*this);
    boardImage->setOpacity(0);
    boardImage->transform().setScale({0.65f, 0.65f, 1});
    show.insert(0, opacityTo(*boardImage, 1, 0.1f))
        .insert(0, scaleTo(boardImage->object(), 1, 0.35f).ease(Ease::OutBack));
    float at = 0.25f;
    for (const auto& group : {upperUIGroup, lowerUIGroup}) {
        // Undoes what RemoveBoardObjects switched off for the level before.
        group->interactable = true;
        group->setAlpha(0);
        // The upper group starts at 0.25 and the lower at 0.45, so both are there at 1.2 seconds.
        show.insert(at, fadeTo(*group, 1, 0.75f));
        at += 0.2f;
    }
    for (size_t r = 0; r < rows.size(); r++) {
        // Rows follow each other by 0.075 seconds, and the tiles of a row start together with it.
        const float start = 0.075f * float(r + 1);
        show.insert(0, rows[r]->DoAppearanceAnimation(start));
        for (const auto& slot : rows[r]->TileSlots)
            show.insert(0, slot->letterTile->DoAppearanceAnimation(start));
    }
    show.then([this] { finishSpelledRows(); });
    boardSequence = show;
}

// The program may have ended between a move and its test.
void CRHGameUIController::finishSpelledRows()
{
    // The board's state may be absent, and then there is nothing to compare with.
    const auto& board = model().GameBoardState();
    if (!board) return;
    const bool moving = !wordRowsToProcess.empty(); // a hint came first: all are tested when it has landed
    const auto& missing = board->remainingRequiredWords;
    for (const auto& row : rows)
        if (!row->IsSolved() &&
            std::find(missing.begin(), missing.end(), row->ComposedWord()) != missing.end())
            touch(*row);
    if (moving || wordRowsToProcess.empty()) return;
    // Raised before the test, as the locking of the rows ends by lowering it.
    SetAnimationPlaybackState(true);
    ProcessOnlyAffectedWordRows();
}

void CRHGameUIController::RemoveBoardObjects(float delay, std::function<void()> onDone)
{
    boardSequence.stop();
    Sequence leave(*this);
    for (const auto& group : {upperUIGroup, lowerUIGroup}) {
        // Taken away at once and not after the fade, so that no button can be used on a board that
        // is leaving.
        group->interactable = false;
        leave.insert(0, fadeTo(*group, 0, 1));
    }
    for (size_t r = 0; r < rows.size(); r++) {
        const float start = delay + 0.1f * float(r);
        leave.insert(0, rows[r]->DoExitAnimation(start));
        for (const auto& slot : rows[r]->TileSlots) leave.insert(0, slot->letterTile->DoExitAnimation(start));
    }
    // With HideLevel's delay of 1.2 and four rows, the last row starts at 1.5 and end is 1.6; the
    // panel fades from 1.7 to 2.05, and the objects are destroyed at 2.2.
    const float end = delay + 0.1f * float(rows.size());
    leave.insert(end + 0.1f, opacityTo(*boardImage, 0, 0.35f));
    leave.at(end + 0.6f, [this] { CleanLevel(); });
    if (onDone) leave.onComplete(std::move(onDone));
    boardSequence = leave;
}

// Destroys tiles and rows separately, since the tiles are not children of the rows. The selection
// is dropped as well, because its slots go with them.
void CRHGameUIController::CleanLevel()
{
    stopRoutine(displaying);
    for (const auto& row : rows) {
        for (const auto& slot : row->TileSlots)
            if (slot->letterTile) slot->letterTile->object().destroy();
        row->object().destroy();
    }
    rows.clear();
    wordRowsToProcess.clear();
    SelectedTile1 = SelectedTile2 = DraggedTileSlot = nullptr;
}

CRHGameUIController::TileSlot* CRHGameUIController::GetTileSlot(int row, int slot) const
{
    // Indices out of range give null, which AnimateSwapTiles takes as a reason to do nothing.
    if (row < 0 || row >= int(rows.size())) return nullptr;
    const auto& slots = rows[size_t(row)]->TileSlots;
    return slot >= 0 && slot < int(slots.size()) ? slots[size_t(slot)].get() : nullptr;
}

// --------------------------------------------------------------------------------------------------- moves

void CRHGameUIController::touch(WordRow& row)
{
    // Keeps each row once, so a swap within one row has it tested a single time.
    if (std::find(wordRowsToProcess.begin(), wordRowsToProcess.end(), &row) == wordRowsToProcess.end())
        wordRowsToProcess.emplace_back(row);
}

void CRHGameUIController::AnimateSwapTiles(const TileMoveData& move)
{
    TileSlot* put = GetTileSlot(move.putIntoWordId, move.putIntoSlot);
    TileSlot* take = GetTileSlot(move.takeFromWordId, move.takeFromSlot);
    // Leaves before anything is counted; otherwise the board would wait for tiles that never land.
    if (!put || !take) return;
    // Both tiles are taken down first, because receiving one changes what its slot holds.
    LetterTile &leaving = *put->letterTile, &coming = *take->letterTile;
    const auto arrived = [this](WordRow&, TileSlot&) { OnTileSlotReceiveLetter(); };
    SetAnimationPlaybackState(true);
    touch(*put->ParentRow);
    touch(*take->ParentRow);
    // Counted before the tiles are sent, since one that stays in place lands at once. A move onto
    // itself has only one landing.
    selectedTileCount += put == take ? 1 : 2;
    put->ReceiveLetterTile(coming, false, arrived);
    if (put != take) take->ReceiveLetterTile(leaving, false, arrived);
    playSound("SwapTile");
    coming.DisplayUnselected();
    leaving.DisplayUnselected();
    SelectedTile1 = SelectedTile2 = DraggedTileSlot = nullptr;
    model().OnWordChecked();
}

void CRHGameUIController::DoHint(const TileMoveData& move, bool sound)
{
    AnimateSwapTiles(move);
    // Follows the swap, which resets the tile's looks; locking first would lose the picture of a
    // fixed tile.
    if (TileSlot* hinted = GetTileSlot(move.putIntoWordId, move.putIntoSlot)) {
        hinted->SetGivenTile(true);
        hinted->letterTile->Lock(false, false);
    }
    if (sound) playSound(LVAudioDefinition::GeneralClip::UseHint);
}

void CRHGameUIController::DoMegaHint(const std::vector<TileMoveData>& moves)
{
    if (moves.empty()) return;
    // A tile that stays where it is lands at once, but no row is tested before the view has all the moves.
    selectedTileCount++;
    for (const TileMoveData& move : moves) DoHint(move, false);
    // Stands for the extra count taken above: two moves of two tiles wait for 1 + 2 + 2 = 5, four
    // landings and this call.
    OnTileSlotReceiveLetter();
    playSound(LVAudioDefinition::GeneralClip::UseHint);
}

void CRHGameUIController::OnTileSlotReceiveLetter()
{
    if (++resolvedTileCount < selectedTileCount) return;
    // If no row was touched, no lock animation will lower the flag, so it is done here.
    if (!ProcessOnlyAffectedWordRows()) SetAnimationPlaybackState(false);
    // Zeroes the counts for the next move but leaves the selected slots as they are.
    ResetGameInputState(false);
}

// -------------------------------------------------------------------------------------------- testing rows

bool CRHGameUIController::ProcessOnlyAffectedWordRows()
{
    // Works on a copy, as ProcessWordRow removes each row from the list itself.
    const auto touched = wordRowsToProcess;
    // Goes from the last touched row to the first, so after a swap between rows the one that was
    // taken from is tested before the one put into.
    for (size_t i = touched.size(); i-- > 0;)
        if (touched[i]) ProcessWordRow(*touched[i]);
    return !touched.empty();
}

void CRHGameUIController::ProcessWordRow(WordRow& row)
{
    using Result = CRHGameDataController::WordCheckResult;
    // A solved row is not given to the model again, so its word cannot count twice.
    const Result result = row.IsSolved() ? Result::NONE : model().ProcessWordRow(row.uid);
    // Has to precede the locking: ClearProcessing looks at this list to see whether tests are
    // still due.
    std::erase(wordRowsToProcess, &row);
    const auto done = [this] { ClearProcessing(); };
    if (result == Result::EXTRAWORD) {
        const auto pot = CRHExtraWord::Instance();
        // Without a pot the word counts as not new, and the row is locked in the same manner as
        // for a repeated word.
        const bool isNew = pot && pot->ProcessWord(row.ComposedWord(), row.object());
        row.LockRow(true, !isNew, done);
    } else if (result == Result::REQUIREDWORD) {
        row.LockRow(false, false, done);
        if (auto audio = LVAudioController::Instance())
            audio->sound->PlayGeneralSound(LVAudioDefinition::GeneralClip::WordFound, false);
        CheckForDesiredWordConflicts();
    } else {
        // Nothing is animated for a row without a word, so no callback would come.
        ClearProcessing();
    }
}

void CRHGameUIController::ClearProcessing()
{
    if (wordRowsToProcess.empty()) SetAnimationPlaybackState(false);
}

// After a row has spelled the word of another one, both have new words.
void CRHGameUIController::CheckForDesiredWordConflicts()
{
    for (const auto& row : rows) {
        const auto* data = model().GetWordRowData(row->uid);
        if (!data || data->desiredWord == row->desiredWord) continue;
        row->setDesiredWord(data->desiredWord);
        // The row that has just spelled the word is solved and stays locked; only the one that
        // gave its word away is opened again.
        if (!data->isSolved) row->UnlockRow(true);
    }
}
