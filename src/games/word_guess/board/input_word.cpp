/*
 * Runs the row in which a guess is typed, from the first letter to the verdict. Typing, erasing,
 * clearing and solving change currentInput, and RefreshUI then works out the rest from it: what
 * the tiles show, the next free place, the marker, the key colours and whether to submit.
 * allowInput is the shared lock: it is off while letters fly back and while a word is judged, and
 * the routines that wait for the tiles turn it on again. Initialize has to build the tiles first,
 * as the vectors run parallel, one entry for each tile.
 */
#include "games/word_guess/board/input_word.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vorrowick_word_list.h"
#include "games/word_guess/screens/game_screen.h"
#include "games/word_guess/shorthands.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>

using Vorrowick::GameState;

static bool isActive() { return controller().gameState == GameState::Active; }

void ErasableLetter::onCreate()
{
    inputWord = controller().inputWord;
    button = object().get<Button>();
}

void ErasableLetter::onFirstFrame()
{
    // buttonIndex is read at the tap, not now, so the index that Setup stores after onCreate is
    // the one used.
    button->clicked.assign(*this, [this] { inputWord->EraseLetter(buttonIndex); });
}

void InputWord::onCreate()
{
    // Kept because showFrame sets the shadow's alpha to 0, and EnlargeUI needs the designed value
    // to fade back to.
    dropShadowAlpha = dropShadow->color().a;
    if (gameUIScreen) defaultLetterSpacingX = float(gameUIScreen->letterSpacing);
    originalParent = object().parent();
    layoutElement = &object().getOrAdd<LayoutEntry>();
    submitButton->clicked.add(*this, &InputWord::OnSubmitClicked);
    submitButton->object().setActive(false);
}

// --------------------------------------------------------------------------------------------- a new level

void InputWord::abandon()
{
    // A stopped routine does not reach its own line that turns allowInput on again, so abandon has
    // to do that by hand, or the next level would start locked.
    stopAllRoutines();
    cancelCalls();
    CancelShake();
    allowInput = true;
}

void InputWord::Initialize(int numberOfLetters, const std::string& given)
{
    abandon();
    // MoveIndicator hangs the marker under a tile. It has to leave before the tiles are destroyed,
    // or it would go with them.
    currentInputIndicator->setParent(object().parent(), Keep::Local);
    currentInputIndicator->transform().setAngle(0);
    for (const auto& tile : letterTiles)
        if (tile) tile->object().destroy();
    letterTiles.clear();
    letterTileEffects.clear();
    letterTileLayoutElements.clear();
    // One character of given stands for one place, and anything but A to Z means not given. With 5
    // letters, "--R" gives "", "", "R", "", "". A shorter string leaves the rest empty, and what
    // is too long is ignored.
    givenLetters.assign(size_t(numberOfLetters), "");
    for (size_t i = 0; i < given.size() && i < givenLetters.size(); i++)
        if (given[i] >= 'A' && given[i] <= 'Z') givenLetters[i] = given.substr(i, 1);
    for (int i = 0; i < numberOfLetters; i++) {
        VRKLetterTile& tile = letterTileTemplate(gridLayoutGroup->object());
        tile.SetTileStatus(TileStatus::Empty);
        letterTiles.push_back(tile);
        tile.object().add<ErasableLetter>().Setup(i);
        letterTileLayoutElements.push_back(tile.object().getOrAdd<LayoutEntry>());
        letterTileEffects.push_back(tileEffectsTemplate(tile.object()));
    }
    currentInput.assign(size_t(numberOfLetters), "");
    onlyAllowedLetter.clear();
    fitRow();
    // nextPosition is worked out for the new row by the RefreshUI in this routine, a frame from
    // now. A further abandon before then stops it.
    startRoutine(startOnNextFrame());
    FadeVisible(true);
}

Routine InputWord::startOnNextFrame()
{
    co_await nextFrame();
    MoveIndicator(0);
    RefreshUI();
}

// -------------------------------------------------------------------------------------------------- typing

void InputWord::AddInput(const std::string& letter)
{
    // nextPosition is -1 on a full row, so a further letter is dropped here and does not reach the
    // index below.
    if (!allowInput || !isActive() || nextPosition < 0 || nextPosition >= numberOfLetters()) return;
    if (!onlyAllowedLetter.empty() && onlyAllowedLetter != letter) return;
    currentInput[size_t(nextPosition)] = letter;
    letterTiles[size_t(nextPosition)]->PlayAnimation(TileAnimation::AddTileToCurrentWord);
    if (auto audio = LVAudioController::Instance()) audio->sound->PlayGameSpecificSound("AddedLetter", true);
    // Listeners run before RefreshUI, so nextInputPos() still tells them the place just filled.
    // RefreshUI comes last because the letter that fills the row also submits it there.
    onInputChanged();
    RefreshUI();
}

// A given letter shows where nothing is typed, faintly where the next letter goes.
void InputWord::showTiles()
{
    // True up to and including the first tile without a typed letter. With C typed and R and N
    // given at places 1 and 3, place 1 becomes a ghost, while place 3 shows its letter in full.
    bool beforeGap = true;
    for (size_t i = 0; i < letterTiles.size(); i++) {
        VRKLetterTile& tile = *letterTiles[i];
        const std::string& given = givenLetters[i];
        const bool typed = !currentInput[i].empty();
        const std::string shown = typed ? currentInput[i] : given;
        tile.setLetter(shown);
        tile.SetLetterGhostMode(!typed && !given.empty() && beforeGap);
        beforeGap = beforeGap && typed;
        // Holds for a given letter that is not typed yet as well as for one typed correctly. A
        // different letter typed over a given one hides it and gets the default look.
        const bool right = !shown.empty() && shown == given;
        if (right) tile.isGivenTile = true;
        tile.SetTileStatus(shown.empty() ? TileStatus::Empty
                           : right       ? TileStatus::Correct
                                         : TileStatus::Default);
        tile.setInteractable(!shown.empty());
    }
}

// Brings everything on screen in line with currentInput. With autoSubmit on, a call on a full row
// also submits it, unless allowInput is off.
void InputWord::RefreshUI()
{
    showTiles();
    const auto gap = std::find(currentInput.begin(), currentInput.end(), "");
    const bool full = gap == currentInput.end();
    // Has to be set before the keys refresh below, since they ask IsInputOnGivenLetter, which
    // reads it.
    nextPosition = full ? -1 : int(gap - currentInput.begin());
    for (const auto& tile : letterTiles) tile->PlayQueuedTileAnimation();
    MoveIndicator(nextPosition);
    controller().inputLetterButtons->RefreshUI();
    submitButton->object().setActive(!autoSubmit && full);
    if (autoSubmit && full) SubmitCurrentWord();
}

void InputWord::EraseLetter(int position)
{
    if (!allowInput || !isActive() || controller().isFTUX()) return;
    // Counted before anything is cleared, as both the test for a full row and the delays below
    // need the old number.
    const float typed = float(filledLettersCount());
    // A full row may have the invalid word notice up, so the notice goes and the keys come back.
    if (int(typed) == numberOfLetters()) {
        controller().inputLetterButtons->ShowInvalidWord(false);
        controller().inputLetterButtons->FadeVisible(true);
    }
    for (size_t i = size_t(position); i < letterTiles.size(); i++) {
        // The last letter leaves first. With 5 typed and a tap on place 2, that tile waits (5 - 1
        // - 2) * 0.033 / 5 = 0.0132 and place 4 waits 0. typed can't be 0 here, because a tile
        // with input was counted. A given letter stays on its tile, so it does not fly off.
        if (!currentInput[i].empty() && givenLetters[i].empty())
            letterTiles[i]->PlayAnimation(TileAnimation::WithdrawTileBack, true,
                                          (typed - 1 - float(i)) * BACK_TRACK_DELAY / typed);
        currentInput[i].clear();
    }
    CancelShake();
    playSound("RemovedLetter");
    onInputChanged();
    startRoutine(refreshAfterAnimation());
}

// Empties the whole row. On success the letters leave together and without a sound; otherwise they
// go from the right, in a row of 5 with 0.0264 for the first tile and 0 for the last. Unlike
// EraseLetter it does not call onInputChanged, nor does it ask for an active game.
void InputWord::ClearInput(bool success)
{
    if (!allowInput) return;
    const float count = float(numberOfLetters());
    for (size_t i = 0; i < letterTiles.size(); i++) {
        if (!currentInput[i].empty())
            letterTiles[i]->PlayAnimation(
                success ? TileAnimation::WithdrawTileSuccess : TileAnimation::WithdrawTileBack, true,
                success ? 0 : (count - 1 - float(i)) * BACK_TRACK_DELAY / count);
        currentInput[i].clear();
    }
    CancelShake();
    controller().inputLetterButtons->ShowInvalidWord(false);
    if (!success) playSound("RemovedLetter");
    startRoutine(refreshAfterAnimation());
}

// Keeps input closed until the letters have flown back, and only then redraws the tiles from the
// emptied currentInput.
Routine InputWord::refreshAfterAnimation()
{
    allowInput = false;
    while (IsTilesAnimating()) co_await nextFrame();
    allowInput = true;
    RefreshUI();
}

// ---------------------------------------------------------------------------------------------- submitting

void InputWord::SubmitCurrentWord()
{
    // Stops a second submission while one is being judged, as submit keeps allowInput off.
    if (!allowInput) return;
    allowInput = false;
    // Counted before the word is checked, so words that are not in the list count as attempts too.
    if (const auto& level = controller().CurrentLevel) level->wordsAttempted++;
    startRoutine(submit());
}

Routine InputWord::submit()
{
    while (IsTilesAnimating()) co_await nextFrame();
    const std::string word = GetCurrentInput();
    // The hidden word is accepted even if the word list lacks it.
    const bool legal = word == controller().RequiredWord() || VorrowickWordList::Instance()->IsWord(word);
    if (!legal) {
        // The notice copies the text of the row, so it has to be shown before rejectInvalidWord
        // clears it. allowInput stays off until that routine turns it on.
        controller().inputLetterButtons->ShowInvalidWord(true);
        startRoutine(rejectInvalidWord());
        controller().SubmitWord(word, false);
        co_return;
    }
    // The bump runs from left to right. In a word of 5 the last tile starts after 4 * 0.12 / 5 =
    // 0.096.
    for (size_t i = 0; i < letterTiles.size(); i++)
        letterTiles[i]->PlayAnimation(TileAnimation::TileBump, true, float(i) * 0.12f / float(word.size()));
    while (IsTilesAnimating()) co_await nextFrame();
    // On again before the controller hears of the word, since ClearInput and GiveLetterHint turn
    // back while it is off.
    allowInput = true;
    controller().SubmitWord(word, true);
}

Routine InputWord::rejectInvalidWord()
{
    co_await seconds(1);
    // ClearInput does nothing while this is off, and the rejected word would stay in the row.
    allowInput = true;
    ClearInput(false);
}

// --------------------------------------------------------------------------------------------------- hints

void InputWord::GiveLetterHint(int position)
{
    if (!allowInput) {
        logError("GiveLetterHint called while allowInput is false, this may result in a lost hint");
        return;
    }
    // The typed letters go first, so that the hint appears on an empty row.
    ClearInput(false);
    givenLetters.at(size_t(position)) = GetRequiredLetter(position);
    if (const auto& level = controller().CurrentLevel) level->SetGivenLetter(position, true);
    // The letter is already stored in the row and the level; only the effect and the notice to
    // listeners wait. abandon cancels this call, so it does not reach tiles of a later level.
    callLater(0.3f, [this, position] {
        letterTileEffects[size_t(position)]->PlayHintEffect();
        onInputChanged();
        RefreshUI();
    });
}

bool InputWord::IsInputOnGivenLetter(const std::string& letter) const
{
    // False on a full row, where nextPosition is -1. A place without a given letter holds "",
    // which matches no real letter.
    return nextPosition >= 0 && nextPosition < numberOfLetters() &&
           givenLetters[size_t(nextPosition)] == letter;
}

std::string InputWord::GetRequiredLetter(int position)
{
    // For "CRANE" and position 2 this is "A".
    return controller().RequiredWord().substr(size_t(position), 1);
}

void InputWord::MoveIndicator(int position)
{
    SceneObject& marker = *currentInputIndicator;
    // The pulse below loops without end, so the old one has to stop before the marker moves or
    // hides.
    stopTweens(marker);
    const bool shown = position >= 0 && position < numberOfLetters() && !controller().isFTUX() &&
                       !App::getBehavior().gameplayBehavior().IsPickerHintActivated();
    marker.setActive(shown);
    if (!shown) return;
    marker.setParent(&letterTiles[size_t(position)]->object(), Keep::Local);
    marker.transform().setAngle(0);
    // A stopped pulse can leave the marker at any scale between 1 and 1.07.
    marker.transform().setScale(1);
    marker.transform().fillParent();
    scaleTo(marker, 1.07f, 0.6f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
}

// ------------------------------------------------------------------------------------------------- queries

std::string InputWord::GetCurrentInput() const
{
    // Gaps vanish: "C", "", "A" becomes "CA", so places can't be read off the result of a row that
    // is not full.
    std::string word;
    for (const std::string& letter : currentInput) word += letter;
    return word;
}

int InputWord::filledLettersCount() const
{
    return int(std::count_if(currentInput.begin(), currentInput.end(),
                             [](const auto& letter) { return !letter.empty(); }));
}

bool InputWord::IsTilesAnimating() const
{
    return std::any_of(letterTiles.begin(), letterTiles.end(),
                       [](const auto& tile) { return tile->isAnimating; });
}

void InputWord::SolveCurrentWord()
{
    if (!isActive()) return;
    // Overwrites what was typed. RefreshUI then finds the row full and submits it if autoSubmit is
    // on; the call below serves the other case.
    for (int i = 0; i < numberOfLetters(); i++) currentInput[size_t(i)] = GetRequiredLetter(i);
    RefreshUI();
    if (!autoSubmit) SubmitCurrentWord();
}

void InputWord::DebugCurrentInput() const
{
    std::string line;
    for (const std::string& letter : currentInput) line += letter.empty() ? "-" : letter;
    logLine("current input: '" + line + "'");
}

// ----------------------------------------------------------------------------------------------- its looks

void InputWord::Shake()
{
    shakeSequence.stop();
    isShaking = true;
    // The tiles leave the layout for the shake, so the row's present width is held as a minimum
    // until ShakeComplete.
    layoutElement->minimum.x = GetRectWidth();
    Sequence sequence(*this);
    sequence.insert(0, shakeMove(object(), 0.4f, {30, 0, 0}, 10, 90));
    for (size_t i = 0; i < letterTiles.size(); i++) {
        // Otherwise the layout could set the tile back in its place during the shake.
        letterTileLayoutElements[i]->ignored = true;
        sequence.insert(0, shakeRotation(letterTiles[i]->object(), 0.4f, 5, 10, 90));
        sequence.insert(0, shakeMove(letterTiles[i]->object(), 0.6f, {14, 2, 0}, 12, 60));
    }
    sequence.onComplete([this] { ShakeComplete(); });
    shakeSequence = sequence;
}

void InputWord::CancelShake()
{
    if (!isShaking) return;
    shakeSequence.stop();
    // Lets the layout have the tiles back and straightens them, as a shake stopped midway leaves
    // them askew.
    ShakeComplete();
}

void InputWord::ShakeComplete()
{
    isShaking = false;
    layoutElement->minimum.x = 0;
    for (size_t i = 0; i < letterTiles.size(); i++) {
        letterTileLayoutElements[i]->ignored = false;
        letterTiles[i]->transform().setAngle(0);
    }
    transform().setAnchoredPosition({});
    // The tiles count in the layout again, and laying out at once puts them back in their places.
    gridLayoutGroup->changed();
    layOutNow(object());
}

// Brings back the normal look: frame shown, shadow gone and, if visible, the scale and spacing
// that EnlargeUI changed.
void InputWord::showFrame(bool visible)
{
    stopTweens(*frame);
    stopTweens(*dropShadow);
    frame->setAlpha(1);
    dropShadow->setAlpha(0);
    dropShadow->object().setActive(false);
    stopTweens(*canvasGroup);
    if (!visible) return;
    // The end of the last level has drawn the letters together.
    enlargeUISequence.stop();
    transform().setScale(1);
    setLetterSpacingX(defaultLetterSpacingX);
}

void InputWord::FadeVisible(bool state)
{
    if (state) showFrame(true);
    fadeTo(*canvasGroup, state ? 1 : 0, 0.3f);
}

void InputWord::SetVisible(bool state)
{
    if (state) showFrame(true);
    // A fade still running would overwrite the alpha set below.
    stopTweens(*canvasGroup);
    canvasGroup->setAlpha(state ? 1 : 0);
}

void InputWord::EnlargeUI(bool state)
{
    enlargeUISequence.stop();
    dropShadow->object().setActive(true);
    // Starts from the spacing of the moment, so turning back halfway does not jump. Each step goes
    // through setLetterSpacingX, which also refits the row's width.
    const auto spacing = tweenFloat(
        *this, [this] { return letterSpacingX(); }, [this](float now) { setLetterSpacingX(now); },
        state ? 8 : defaultLetterSpacingX, 0.35f);
    enlargeUISequence = Sequence(*this)
                            .insert(0, fadeTo(*frame, state ? 0 : 1, 0.2f))
                            .insert(0, fadeTo(*dropShadow, state ? dropShadowAlpha : 0, 0.2f))
                            .insert(0, scaleTo(object(), state ? 1.27f : 1, 0.35f))
                            .insert(0, spacing);
}

void InputWord::SetAllLettersAsCorrect()
{
    for (const auto& tile : letterTiles) tile->SetTileStatus(TileStatus::Correct);
}

void InputWord::PlayBackgroundGlow()
{
    // With 5 tiles the glows start at 0, 0.06, 0.12, 0.18 and 0.24.
    for (size_t i = 0; i < letterTileEffects.size(); i++)
        letterTileEffects[i]->PlayBackgroundGlow(float(i) * 0.3f / float(letterTiles.size()));
}

Vec3 InputWord::GetLetterWorldPosition(int position) const
{
    return letterTiles.at(size_t(position))->transform().position();
}

void InputWord::SetLetterTileSize(float size)
{
    gridLayoutGroup->cell = {size, size};
    parentLayoutElement->preferred.y = size;
    fitRow();
}

void InputWord::SetLetterSpacing(int spacing)
{
    // Stored as the default too, because showFrame and EnlargeUI(false) return to it.
    defaultLetterSpacingX = float(spacing);
    setLetterSpacingX(defaultLetterSpacingX);
}

float InputWord::letterSpacingX() const { return gridLayoutGroup->spacing.x; }

void InputWord::setLetterSpacingX(float spacing)
{
    gridLayoutGroup->spacing.x = spacing;
    fitRow();
}

// As wide as its tiles.
void InputWord::fitRow()
{
    // 5 tiles of 100 with a spacing of 20 make 5 * 100 + 4 * 20 = 580. Counting at least one tile
    // keeps the width of an empty row from being minus one spacing.
    const float cell = gridLayoutGroup->cell.x, count = float(std::max(numberOfLetters(), 1));
    transform().setSize({count * cell + (count - 1) * letterSpacingX(), cell});
}
