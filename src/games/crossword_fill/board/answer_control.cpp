/*
 * Keeps the tray of answer words and moves them between the list, the player's hand and the grid.
 * CreateAnswers builds a draggable answer for each word with its letter chips, and at the end of
 * that frame measure fixes the tray's size. After that, picking up, dropping and submitting each
 * update remainingAnswers and then call ResizeRemainingWords, which fits the letters to the words
 * still listed. Answers are looked up by their word, so the words of a level must differ from each
 * other. currentAnswer is the one in hand, and the order in which it is set and cleared decides
 * what size it gets.
 */
#include "games/crossword_fill/board/answer_control.h"

#include "core/util/plugin_extension.h"
#include "engine/scene/time.h"
#include "games/crossword_fill/board/grid.h"
#include "games/crossword_fill/board/list_shape.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>
#include <cmath>

namespace Halvorine {

// A size to start with, until the first words are fitted to the tray.
void AnswerControl::InitMonoSingleton() { cellSize = Grid::CellSize(); }

// --------------------------------------------------------------------------------------------- the answers

void AnswerControl::CreateAnswers(const std::vector<std::string>& words)
{
    // Must come first: while it is false the layout width and height are read from the tray
    // itself, not from the measurements of the former level.
    firstSizingOccurred = false;
    instantiatedAnswers.clear();
    currentAnswer = nullptr;
    MethodExtensionForComponentTransform::DestroyChildren(*answersParent);
    allAnswers = remainingAnswers = words;
    auto& entry = answersParent->getOrAdd<LayoutEntry>();
    entry.preferred.y = entry.minimum.y = -1; // as high as it wants to be
    // Comes before the answers are made, as each takes cellSize in the loop.
    DetermineGridDimensions(allAnswers, false);
    for (const std::string& word : words) {
        DraggableAnswer& answer = addAnswer(*answersParent);
        answer.object().setName("Answer " + word);
        std::vector<Ref<LetterChip>> letters;
        for (char letter : word) {
            LetterChipSocket& socket = addSocket(answer);
            LetterChip& chip = addLetterChip(*chipsParent);
            // Socket and chip know each other because they have different parents: the sockets
            // belong to the answer, the chips to a common layer, and putLettersInPlace brings them
            // together.
            socket.chip = chip;
            chip.socket = socket;
            chip.SetText(letter);
            letters.emplace_back(chip);
        }
        answer.Setup(word, std::move(letters));
        answer.SetCellSize(cellSize);
        answer.siblingIndex = int(instantiatedAnswers.size());
        answer.OnAnswerSelected.add(*this, &AnswerControl::OnAnswerSelected);
        answer.OnAnswerDropped.add(*this, &AnswerControl::OnAnswerDropped);
        instantiatedAnswers.emplace_back(answer);
    }
    layOutNow(*answersParent);
    // The tray's final size is read at the end of the frame. OnAnswersCreated therefore fires
    // after this method has returned, not within it.
    startRoutine(WaitAHeckinSecAndDo([this] { measure(); }));
}

// The action is taken by value so that the coroutine holds its own copy while it waits; a
// reference to the caller's temporary would be dead by then.
Routine AnswerControl::WaitAHeckinSecAndDo(std::function<void()> action)
{
    co_await endOfFrame();
    action();
}

void AnswerControl::measure()
{
    firstSize = answersParent->transform().size();
    firstSizingOccurred = true;
    auto& entry = answersParent->getOrAdd<LayoutEntry>();
    // From here on the height is fixed. When words leave, the tray doesn't shrink; the remaining
    // ones get room for larger letters.
    entry.preferred.y = entry.minimum.y = firstSize.y;
    putLettersInPlace();
    OnAnswersCreated();
}

// As large as it would be with all answers in it.
void AnswerControl::measureAnew()
{
    // Before the first measurement there is nothing to correct, as measure will read the new size
    // anyway.
    if (!firstSizingOccurred) return;
    firstSize.x = answersParent->parent()->transform().size().x;
    // Sets the columns for all words, which the row count below needs. Answers already shown keep
    // their letter size until ResizeRemainingWords runs.
    DetermineGridDimensions(allAnswers, false);
    // Divided as floats, so that a last row that isn't full counts: 10 words in 4 columns need 3
    // rows, and with cells of 60 and a spacing of 10 these take 200 plus the margins.
    const float rows = std::ceil(float(allAnswers.size()) / float(answerGrid->fixedColumns));
    const Margins& margins = answerGrid->padding;
    firstSize.y = rows * float(cellSize) + (rows - 1) * answerGrid->spacing.y + margins.top + margins.bottom;
    auto& entry = answersParent->getOrAdd<LayoutEntry>();
    entry.preferred.y = entry.minimum.y = firstSize.y;
}

void AnswerControl::putLettersInPlace()
{
    for (const auto& answer : instantiatedAnswers) answer->RepositionLetterChipsImmediately();
}

void AnswerControl::DestroyAnswers()
{
    // The list is emptied before the first answer goes, so nothing called on the way can find one
    // that is half gone.
    for (const auto& answer : std::exchange(instantiatedAnswers, {}))
        if (answer) answer->DestroyYourself();
}

DraggableAnswer* AnswerControl::find(const std::string& word) const
{
    const auto found = std::find_if(instantiatedAnswers.begin(), instantiatedAnswers.end(),
                                    [&](const auto& answer) { return answer->word == word; });
    return found == instantiatedAnswers.end() ? nullptr : found->get();
}

// --------------------------------------------------------------------------------------------- their sizes

void AnswerControl::DetermineGridDimensions(const std::vector<std::string>& words, bool resizing)
{
    // With no words there is nothing to fit, and the last size stays. Resizing also waits for the
    // first measurement, since the tray's size isn't settled before.
    if (words.empty() || (resizing && !firstSizingOccurred)) return;
    size_t longest = 1;
    for (const std::string& word : words) longest = std::max(longest, word.size());
    const Margins& margins = answerGrid->padding;
    const Vec2 inside{GetLayoutWidth() - margins.left - margins.right,
                      GetLayoutHeight() - margins.top - margins.bottom};
    const ListShape shape = ListShape::largest(
        int(words.size()), int(longest),
        {inside, answerGrid->spacing, Grid::CellSize(), maxColumns, maxSafeAreaHeight, resizing});
    // One letter size serves all words in the tray, so the longest decides: 7 letters of 60 make a
    // cell 420 wide and 60 high.
    cellSize = shape.letterSize;
    // A column is no wider than its longest word, so that the words stand in the middle of the tray.
    answerGrid->cell = {float(cellSize * int(longest)), float(cellSize)};
    answerGrid->fixedColumns = shape.columns;
    answersParent->transform().setSize({float(shape.answerWidth) + 200, answersParent->transform().size().y});
}

void AnswerControl::ResizeRemainingWords()
{
    DetermineGridDimensions(remainingAnswers, true);
    for (const auto& answer : instantiatedAnswers) answer->SetCellSize(cellSize);
    // Comes after the loop, which gives the tray's size to all answers. The one in hand has to
    // match the squares of the grid instead.
    if (currentAnswer) currentAnswer->SetCellSize(Grid::CellSize());
}

// ------------------------------------------------------------------------------------------------- in hand

void AnswerControl::SetCurrentAnswerDirection(Direction direction)
{
    if (currentAnswer) currentAnswer->SetDirection(direction);
}

void AnswerControl::SetCurrentAnswerColor(Color color)
{
    if (currentAnswer) currentAnswer->SetHighlight(color);
}

void AnswerControl::SetCurrentAnswerUnhighlighted()
{
    if (currentAnswer) currentAnswer->Unhighlight();
}

void AnswerControl::OnAnswerSelected(DraggableAnswer& answer)
{
    // Set before the resize, so that this answer gets the grid's letter size and the others share
    // the room it leaves.
    currentAnswer = answer;
    answer.object().setParent(answeringParent.get());
    std::erase(remainingAnswers, answer.word);
    ResizeRemainingWords();
    AnswerInteractedEvent();
    playSound("AnswerSelected");
}

void AnswerControl::OnAnswerDropped(DraggableAnswer&)
{
    // Raised before the drop, while GetCurrentAnswer still names the word, so listeners can tell
    // which one was let go.
    AnswerInteractedEvent();
    DropCurrentWord();
}

// Many words may come back at once; together they make one sound.
void AnswerControl::playDropSound()
{
    // The exchange stores this frame and returns the last one that had a sound; only a different
    // frame plays. The starting value of -1 matches no frame.
    if (std::exchange(lastDropFrame, Time::frame()) != Time::frame()) playSound("DropAnswer");
}

void AnswerControl::DropCurrentWord()
{
    if (currentAnswer) {
        // Taken out of the hand first, so that the resize at the end treats it as one of the list
        // again.
        DraggableAnswer& answer = *std::exchange(currentAnswer, nullptr);
        answer.HandleDragEnd();
        answer.SetDirection(Direction::HORIZONTAL);
        answer.Unhighlight();
        answer.object().setParent(answersParent.get());
        answer.lineUp(true);
        // SelectAnswer puts a word in hand without taking it off the list, so it may still be
        // there. Adding it twice would make the letters smaller than needed.
        if (std::find(remainingAnswers.begin(), remainingAnswers.end(), answer.word) ==
            remainingAnswers.end())
            remainingAnswers.push_back(answer.word);
        answer.SetEnabled(true);
    }
    playDropSound();
    // Returning to the tray puts an answer behind the others. Moving each one in turn, in the
    // order of creation, restores the first arrangement.
    for (const auto& answer : instantiatedAnswers) // back into their order
        if (answer->object().parent() == answersParent.get()) answer->object().moveToFront();
    ResizeRemainingWords();
}

void AnswerControl::HandleWordSubmitted(const Field& field)
{
    if (field.filledWord.empty()) return;
    // Found by its word, so this works as well for an answer that was never in the hand.
    SelectAnswer(field.filledWord);
    if (!currentAnswer) return;
    DraggableAnswer& answer = *currentAnswer;
    answer.SetDirection(field.direction);
    answer.Unhighlight();
    answer.SetEnabled(false);
    answer.lineUp(false);
    answer.object().setParent(answeringParent.get());
    std::erase(remainingAnswers, answer.word);
    // Has to run while the answer is still current, or it would get the tray's letter size instead
    // of the grid's.
    ResizeRemainingWords();
    currentAnswer = nullptr;
    playSound("SubmitAnswer");
}

void AnswerControl::ForwardAnswerDrag(PointerEvent& event)
{
    // Needs a word chosen beforehand, by SelectAnswer for instance. The answer is enabled again
    // and the running drag is handed to it, so the player needn't lift the finger.
    if (!currentAnswer) return;
    DraggableAnswer& answer = *currentAnswer;
    answer.SetEnabled(true);
    answer.object().setParent(answeringParent.get());
    answer.HandleDragBegin(event);
    Pointer::handOver(event, answer.object());
}

} // namespace Halvorine
