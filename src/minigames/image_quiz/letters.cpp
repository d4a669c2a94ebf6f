/*
 * Handles the spelling: a tap on a letter button goes to the word's AddInput, which fills the cell
 * at the caret, and the full word goes to SubmitWord once its tiles have come to rest. A cell
 * remembers the button its letter came from, so that erasing can bring that button back.
 * AllowInput and AllowErase close the word while tiles move or an answer is judged, and letters
 * given as hints stay when the rest is erased.
 */
#include "minigames/image_quiz/letters.h"

#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/spelling/letter_rack.h"
#include "minigames/framework/spelling/spelling.h"
#include "minigames/image_quiz/data.h"
#include "minigames/image_quiz/game.h"
#include "minigames/image_quiz/shorthands.h"

#include <algorithm>

static bool active() { return game()->MinigameState == ImageQuizMinigameManager::GameState::Active; }

// ------------------------------------------------------------------------------------------------- buttons

void ImageQuizLetterButton::SetLetter(const std::string& letter)
{
    Letter = letter;
    look.letter->setText(letter);
}

void ImageQuizLetterButton::ToggleButtonVisibility(bool isVisible)
{
    button->setInteractable(isVisible);
    IsUsed = !isVisible;
    // Ends the scaling still under way. Otherwise a button that is hidden and soon brought back
    // could be switched off by the end of the earlier shrinking.
    scaling.stop();
    SceneObject& face = look.face->object();
    if (isVisible) {
        SetHighlight(HighlightState::None);
        face.setActive(true);
        face.transform().setScale(0);
        scaling = scaleTo(face, 1, 0.15f);
    } else {
        scaling = scaleTo(face, 0, 0.15f).onComplete([&face] { face.setActive(false); });
    }
}

// A letter that the word can't take just now stays.
void ImageQuizLetterButton::click()
{
    if (IsUsed) return;
    IsUsed = true; // before the lesson looks for the next letter, which may be the same again
    // AddInput refuses while input is closed or the game isn't active. The button then counts as
    // free again and keeps its face.
    IsUsed = grid->word->AddInput(Letter, this);
    if (IsUsed) ToggleButtonVisibility(false);
}

std::pair<int, int> ImageQuizLetterButtonGrid::GetInputGridSize(int letters)
{
    const int columns = Spelling::GetKeyboardAreaCol(letters);
    // Rounds the rows up: 8 letters in 5 columns give (8 + 4) / 5 = 2 rows.
    return {columns, (letters + columns - 1) / columns};
}

void ImageQuizLetterButtonGrid::Initialize(const std::string& letters)
{
    MethodExtensionForComponentTransform::DestroyChildren(object());
    // The list must go together with the destroyed children, since InitializeObjects appends to it
    // and the letters below are set by index from 0.
    LetterButtons.clear();
    std::vector<char> shuffled(letters.begin(), letters.end());
    // The pool begins with the word in its right order, so unshuffled buttons would spell out the
    // answer.
    sharedRandom().shuffle(shuffled);
    InitializeObjects(int(shuffled.size()));
    for (size_t i = 0; i < shuffled.size(); i++) LetterButtons[i]->SetLetter(std::string(1, shuffled[i]));
}

void ImageQuizLetterButtonGrid::InitializeObjects(int count)
{
    LetterRack& rack = *object().get<LetterRack>();
    rack.layOut(count, GetInputGridSize(count).first, IdealCellSize);
    rack.addSockets();
    for (int i = 0; i < count; i++) {
        const LetterKey key = addLetterKey(object(), "", rack.placeOf(i), rack.keySize());
        SceneObject& slot = key.button->object();
        slot.setName("Slot_" + toText(i));
        auto& button = slot.add<ImageQuizLetterButton>();
        button.look = key.look;
        button.button = key.button;
        button.button->clicked.add(button, &ImageQuizLetterButton::click);
        button.grid = this;
        // The buttons appear one after another, the first at once and the eighth after 0.14
        // seconds.
        popIn(slot, 0.02f * float(i));
        LetterButtons.push_back(button);
    }
}

ImageQuizLetterButton* ImageQuizLetterButtonGrid::GetButton(const std::string& letter,
                                                            bool getOnlyUnusedButtons) const
{
    // Takes the first match and returns null if there is none. A word with a repeated letter has
    // several matching buttons, so a caller that wants a free one must ask for unused ones.
    for (const auto& button : LetterButtons)
        if (equalIgnoringCase(button->Letter, letter) && !(getOnlyUnusedButtons && button->IsUsed))
            return button.get();
    return nullptr;
}

void ImageQuizLetterButtonGrid::SetVisible(bool state, bool isAnimated)
{
    auto& group = object().getOrAdd<CanvasGroup>();
    // Taps are allowed or refused at once, even while the fade still runs.
    group.interactable = state;
    if (isAnimated)
        fadeTo(group, state ? 1 : 0, 0.3f);
    else
        group.setAlpha(state ? 1 : 0);
}

// --------------------------------------------------------------------------------------------------- tiles

void ImageQuizDisplayLetter::SetTileVisible(bool visible)
{
    const bool confirmed = CurrentTileStatus == TileStatus::Confirmed;
    // An empty tile stays hidden even when asked to show, so the status has to be set first, as
    // SetTileStatus does.
    tileContainer->setActive(visible && CurrentTileStatus != TileStatus::Empty);
    look.wear(confirmed ? "found" : "letter");
    background->setAlpha(visible && confirmed ? 0 : 1);
}

void ImageQuizDisplayLetter::SetTileStatus(TileStatus status, bool keepLook)
{
    CurrentTileStatus = status;
    // The new status counts already, but face and button stay as they were. The bump uses this to
    // confirm a tile without changing its look.
    if (keepLook) return;
    SetTileVisible(status != TileStatus::Empty);
    button->setInteractable(status == TileStatus::Unconfirmed);
}

void ImageQuizDisplayLetter::PlayAnimation(TileAnimation anim, float animationDelay)
{
    running.stop();
    // Set before any delay begins, so IsTilesAnimating also covers tiles that are still waiting
    // for their turn.
    IsAnimating = true;
    // Off for the whole animation. OnAnimationComplete turns it on again for unconfirmed tiles
    // alone.
    button->setInteractable(false);
    SceneObject& part = *tileContainer;
    Sequence steps(*this);
    switch (anim) {
    case TileAnimation::AddTileToWordUnconfirmed:
    case TileAnimation::AddTileToWordConfirmed:
        SetTileStatus(anim == TileAnimation::AddTileToWordConfirmed ? TileStatus::Confirmed
                                                                    : TileStatus::Unconfirmed);
        part.transform().setScale(1.15f);
        part.transform().setAnchoredPosition({0, -33});
        playMinigameSound("PlaceLetter");
        steps.append(scaleTo(part, 1, 0.45f).ease(Ease::OutBounce))
            .join(moveAnchoredTo(part, {}, 0.45f).ease(Ease::OutQuart));
        break;
    case TileAnimation::WithdrawTileFromWord:
        steps.append(moveAnchoredTo(part, {0, -16}, 0.1f).ease(Ease::InQuad)).then([this] {
            // Becomes empty only at the end of the slide, because an empty tile is hidden and the
            // movement would not be seen.
            SetTileStatus(TileStatus::Empty);
        });
        break;
    case TileAnimation::TileBump:
        SetTileStatus(TileStatus::Confirmed, true);
        part.setActive(true);
        steps.append(punchScale(part, {0.275f, 0.275f, 0}, 0.3f, 1, 0.5f));
        break;
    }
    steps.then([this] { OnAnimationComplete(); });
    // Delays the movement, not what was done above: an added tile has its status and starting
    // place at once.
    if (animationDelay > 0) steps.waitFirst(animationDelay);
    running = steps;
}

void ImageQuizDisplayLetter::OnAnimationComplete()
{
    // Puts the tile back to rest, since a withdrawn one ends 16 below its place and would start
    // from there next time.
    tileContainer->transform().setAnchoredPosition({});
    tileContainer->transform().setScale(1);
    IsAnimating = false;
    button->setInteractable(CurrentTileStatus == TileStatus::Unconfirmed);
}

// ---------------------------------------------------------------------------------------------------- word

void ImageQuizDisplayWord::Initialize(int numberOfLetters)
{
    // The caret sits inside a tile during play. It has to be moved out first, or it would be
    // destroyed with the old tiles.
    caretIndicator->setParent(object().parent());
    caretIndicator->setActive(false);
    MethodExtensionForComponentTransform::DestroyChildren(object());
    cells.assign(size_t(numberOfLetters), {});
    const float gap = 12;
    // Shrinks the tiles when the word would be wider than its area: 5 letters in a width of 600
    // leave (600 - 48) / 5 = 110.4 for each, unless the preferred size is smaller.
    const float size = std::min(preferredCellSize, (transform().size().x - gap * float(numberOfLetters - 1)) /
                                                       float(numberOfLetters));
    for (int i = 0; i < numberOfLetters; i++) {
        // Centres the row around 0. Three tiles of 100 with the gap of 12 stand at -112, 0 and
        // 112.
        const float x = (float(i) - float(numberOfLetters - 1) / 2) * (size + gap);
        Image& ground = addPicture(object(), "tile/empty", {middle, {x, 0}, {size, size}});
        auto& tile = ground.object().add<ImageQuizDisplayLetter>();
        tile.background = ground;
        tile.tileContainer = addArea(ground.object(), "Tile", {middle, {}, {size, size}});
        tile.look = addLetterTile(*tile.tileContainer, "", size);
        tile.look.face->takesInput = false;
        tile.tileContainer->setActive(false);
        tile.button = ground.object().add<PieceButton>();
        tile.button->transition = Selectable::Transition::None;
        tile.button->setInteractable(false);
        tile.button->clicked.add(*this, [this, i] { EraseLetter(i); });
        cells[size_t(i)].tile = tile;
    }
    AllowInput = AllowErase = true;
    CaretPosition = 0;
    MoveIndicator();
}

int ImageQuizDisplayWord::FilledLettersCount() const { return int(GetCurrentInput().size()); }

std::string ImageQuizDisplayWord::GetCurrentInput() const
{
    std::string word;
    // Open cells add nothing, so the gaps close: C and T around an open cell give CT. That is why
    // the length serves as the number of filled cells.
    for (const Cell& cell : cells) word += cell.letter;
    return word;
}

bool ImageQuizDisplayWord::IsInputOnGivenLetter(const std::string& letter) const
{
    return CaretPosition < int(cells.size()) && IsLetterGiven(CaretPosition) &&
           cells[size_t(CaretPosition)].letter == letter;
}

void ImageQuizDisplayWord::FadeVisible(bool state)
{
    fadeTo(object().getOrAdd<CanvasGroup>(), state ? 1 : 0, 0.3f);
}
void ImageQuizDisplayWord::SetVisible(bool state)
{
    object().getOrAdd<CanvasGroup>().setAlpha(state ? 1 : 0);
}

bool ImageQuizDisplayWord::IsTilesAnimating() const
{
    return std::any_of(cells.begin(), cells.end(), [](const Cell& cell) { return cell.tile->IsAnimating; });
}

void ImageQuizDisplayWord::MoveIndicator()
{
    // When the word is full the caret has no open cell to stand on and is hidden.
    const bool there =
        CaretPosition >= 0 && CaretPosition < int(cells.size()) && !IsLetterOccupied(CaretPosition);
    caretIndicator->setActive(there);
    if (!there) return;
    caretIndicator->setParent(&tile(CaretPosition).object());
    caretIndicator->transform().fillParent();
}

bool ImageQuizDisplayWord::AddInput(const std::string& letter, ImageQuizLetterButton* originatingButton)
{
    if (!AllowInput || !active() || CaretPosition < 0 || CaretPosition >= int(cells.size())) return false;
    Cell& cell = cells[size_t(CaretPosition)];
    cell.letter = letter;
    cell.source = originatingButton;
    cell.tile->SetLetter(letter);
    // Has to start before RefreshUI. The routine that submits waits for moving tiles, and would
    // otherwise find the last one at rest and submit before it had landed.
    cell.tile->PlayAnimation(TileAnimation::AddTileToWordUnconfirmed);
    IncrementInputCursor();
    OnInputProcessed();
    RefreshUI();
    return true;
}

void ImageQuizDisplayWord::IncrementInputCursor()
{
    const int count = int(cells.size());
    // Searches onwards from the caret and wraps around. With 4 cells, the caret on 2 and cell 3
    // filled, it tries 3 and then 0. If no cell is open, the caret stays where it is.
    for (int i = 1; i < count; i++)
        if (const int next = (CaretPosition + i) % count; !IsLetterOccupied(next)) {
            CaretPosition = next;
            return;
        }
}

void ImageQuizDisplayWord::RefreshUI()
{
    MoveIndicator();
    if (!AllowInput || FilledLettersCount() < int(cells.size())) return;
    // Closed before the routine starts, so a full word isn't submitted twice by another refresh.
    AllowInput = false;
    startRoutine(submit());
}

Routine ImageQuizDisplayWord::submit()
{
    while (IsTilesAnimating()) co_await nextFrame();
    if (FilledLettersCount() < int(cells.size())) co_return; // a letter was taken back meanwhile
    AllowErase = false; // typed again, it would be judged as the answer to the next picture
    game()->SubmitWord(GetCurrentInput());
}

void ImageQuizDisplayWord::EraseLetter(int letterIndex)
{
    if (!AllowErase || !active()) return;
    // Counted before anything is removed, because the delays below depend on the full number. It
    // is at least 1 wherever it divides, as that line is reached only for a filled cell.
    const int count = FilledLettersCount();
    // Takes back the tapped letter and those after it, passing over open cells and hints.
    for (int i = letterIndex; i < int(cells.size()); i++) {
        Cell& cell = cells[size_t(i)];
        if (cell.letter.empty() || cell.given) continue;
        // The letters leave from the back: of 4 filled cells the last goes at once and the first
        // after three quarters of BACK_TRACK_DELAY. With gaps in the word the difference can fall
        // below 0, which is cut off.
        cell.tile->PlayAnimation(TileAnimation::WithdrawTileFromWord,
                                 std::max(0.f, float(count - 1 - i) * BACK_TRACK_DELAY / float(count)));
        if (cell.source) cell.source->ToggleButtonVisibility(true);
        cell.source = nullptr;
        cell.letter.clear();
    }
    // The caret goes to the first open cell from the tapped one on, and to the start if there is
    // none.
    CaretPosition = 0;
    for (int i = letterIndex; i < int(cells.size()); i++)
        if (!IsLetterOccupied(i)) {
            CaretPosition = i;
            break;
        }
    startRoutine(settle());
}

Routine ImageQuizDisplayWord::settle()
{
    AllowInput = AllowErase = false;
    while (IsTilesAnimating()) co_await nextFrame();
    AllowInput = AllowErase = true;
    // A hint may have filled the last open cell while the tiles were moving, and this call then
    // submits the word.
    RefreshUI();
}

void ImageQuizDisplayWord::GiveLetterHint()
{
    std::vector<int> open;
    for (int i = 0; i < int(cells.size()); i++)
        if (!IsLetterGiven(i)) open.push_back(i);
    if (!open.empty()) GiveLetterHint(sharedRandom().pick(open));
}

void ImageQuizDisplayWord::GiveLetterHint(int letterIndex)
{
    if (!AllowInput || !active() || letterIndex < 0 || letterIndex >= int(cells.size())) return;
    // Gives the typed letters back first, so that the button for the hinted letter is free to be
    // found below and the cell itself is cleared. Earlier hints stay.
    EraseLetter(0);
    Cell& cell = cells[size_t(letterIndex)];
    cell.letter = game()->GetCurrentQuizLevel().word.substr(size_t(letterIndex), 1);
    cell.given = true;
    cell.tile->SetLetter(cell.letter);
    // Also stops the withdrawal that EraseLetter may just have started on this tile, which would
    // have ended by emptying it.
    cell.tile->PlayAnimation(TileAnimation::AddTileToWordConfirmed);
    cell.source = grid->GetButton(cell.letter, true);
    // Uses up the button, so the hinted letter isn't offered a second time.
    if (cell.source) cell.source->ToggleButtonVisibility(false);
    // After the erasing the caret is on the first open cell. It moves on only if the hint filled
    // that very one.
    if (letterIndex == CaretPosition) IncrementInputCursor();
    RefreshUI();
}

void ImageQuizDisplayWord::ShowAnswer()
{
    const std::string word = game()->GetCurrentQuizLevel().word;
    for (size_t i = 0; i < std::min(word.size(), cells.size()); i++) {
        // Changes the tiles alone; the typed letters in the cells stay as they are. All the
        // letters show at once, and the bumps follow 0.05 seconds apart, so the fourth starts
        // after 0.15.
        cells[i].tile->SetLetter(word.substr(i, 1));
        cells[i].tile->PlayAnimation(TileAnimation::TileBump, float(i) * 0.05f);
    }
}

// ------------------------------------------------------------------------------------------------- pointer

void ImageQuizFTUXPointer::PointAt(SceneObject& targetObj, bool flipPointerX, bool flipPointerY)
{
    // The earlier movement repeats without end, so it must be stopped before the hand is put back
    // to its starting place.
    moving.stop();
    pointAt(object(), targetObj);
    SceneObject& hand = pointer->object();
    hand.transform().setAnchoredPosition({});
    hand.transform().setAngles({flipPointerY ? 180.f : 0.f, flipPointerX ? 180.f : 0.f, 0});
    // The nudge is mirrored along with the hand: a moveBy of (20, 10) becomes (-20, 10) when
    // flipped in x.
    const Vec2 nudge{flipPointerX ? -moveBy.x : moveBy.x, flipPointerY ? -moveBy.y : moveBy.y};
    moving = moveAnchoredTo(hand, nudge, moveDuration).ease(moveEaseType).loops(-1, moveLoopType);
    pointer->setAlpha(0);
    fadeTo(*pointer, 1, 0.2f).ease(Ease::Linear);
}
