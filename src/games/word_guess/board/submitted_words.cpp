/*
 * Keeps the rows of submitted guesses and scrolls them. Rows are made once into a pool, and the
 * queue lists those in use from above, with the hidden one in front and the latest guess at the
 * back. A new guess turns the queue by one and slides the rows to their new places. Sizes and
 * places follow from the length of the required word, so the controller needs its word before Init
 * is called.
 */
#include "games/word_guess/board/submitted_words.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/shorthands.h"
#include "presentation/windows/dressing/window_helpers.h"

#include <algorithm>

int SubmittedWords::wordLength() { return int(controller().RequiredWord().size()); }

// --------------------------------------------------------------------------------------------- a new level

void SubmittedWords::Init(int displayCount)
{
    const size_t rows = size_t(displayCount) + 1;
    while (displayWordPool.size() < rows) {
        displayWordPool.push_back(displayWordTemplate(object()));
        displayWordPool.back()->gridLayoutGroup->spacing.x = float(spacing);
    }
    // A scroll from the level before would go on moving rows that are now being reused.
    sequence.stop();
    queue.clear();
    for (size_t i = 0; i < displayWordPool.size(); i++) {
        DisplayWord& row = *displayWordPool[i];
        row.object().setActive(i < rows);
        if (i >= rows) continue;
        row.SetWord("");
        row.HideStars();
        row.object().setName("DisplayWord" + toText(i));
        row.canvasGroup->setAlpha(1);
        row.setCurrentlyShown(true);
        queue.push_back(row);
    }
    // Guesses already made fill the rows from below, the latest last. With six rows and two
    // guesses they go to queue[4] and queue[5]; with seven guesses the last five go to queue[1] to
    // queue[5], and the hidden front row stays empty.
    if (const auto& level = controller().CurrentLevel) {
        const auto& found = level->foundWords;
        const size_t shown = std::min(found.size(), rows - 1);
        for (size_t i = 0; i < shown; i++) queue[rows - shown + i]->SetWord(found[found.size() - shown + i]);
    }
    refresh();
    FadeVisible(true);
}

// ------------------------------------------------------------------------------------------------- a guess

void SubmittedWords::AddWord(const std::string& word)
{
    if (queue.empty()) return;
    // The hidden front row becomes the last one and is reused for the new word.
    std::rotate(queue.begin(), queue.begin() + 1, queue.end());
    DisplayWord& row = *queue.back();
    // One step below the lowest place, so that it slides up into sight with the others.
    row.transform().setAnchoredPosition({0, GetPositionY(int(queue.size()))});
    row.SetWord(word);
    AnimatePositions();
}

void SubmittedWords::AnimatePositions()
{
    sequence.stop();
    queue.back()->setCurrentlyShown(true);
    queue.front()->setCurrentlyShown(false);
    Sequence scroll(*this);
    // Inserted at time 0, the moves and both fades run side by side.
    for (size_t i = 0; i < queue.size(); i++)
        scroll.insert(0, moveAnchoredTo(queue[i]->object(), {0, GetPositionY(int(i))}, 0.5f));
    scroll.insert(0, fadeTo(*queue.back()->canvasGroup, 1, 0.5f));
    scroll.insert(0, fadeTo(*queue.front()->canvasGroup, 0, 0.5f));
    sequence = scroll;
}

static void flash(FlyoutMessage& message)
{
    // Switched off first, so that a message still on show starts anew.
    message.object().setActive(false);
    message.object().setActive(true);
}

void SubmittedWords::ShowIllegalWordMessage() { flash(*flyoutMessage); }

void SubmittedWords::ShowLastChallengeAttemptMessage() { flash(*lastAttemptMessage); }

// -------------------------------------------------------------------------------------------------- layout

int SubmittedWords::letterSize() const
{
    const int length = wordLength();
    // Before a word is set its length is 0, and the divisions below would fail.
    if (length == 0) return 0;
    const Vec2 size = transform().size();
    // The height is divided by the word length too, as there are as many visible rows as letters.
    // At 1000 by 900 with five letters and a spacing of 16, min(184, 164) gives 164.
    return std::min(int(size.x) / length - spacing, int(size.y) / length - spacing);
}

float SubmittedWords::GetPositionY(int index) const
{
    // With letters of 164 and a spacing of 16 the step is 180: row 0 lies at 90, row 1 at -90, row
    // 5 at -810.
    const float step = float(letterSize() + spacing);
    return step / 2 - float(index) * step;
}

void SubmittedWords::RefreshSize()
{
    const int size = letterSize();
    if (wordLength() == 0) return;
    for (const auto& row : displayWordPool) {
        row->gridLayoutGroup->cell = {float(size), float(size)};
        row->transform().setSize({transform().size().x, float(size)});
    }
    controller().inputWord->SetLetterTileSize(float(size));
}

void SubmittedWords::SetPositions()
{
    if (queue.empty()) return;
    for (size_t i = 0; i < queue.size(); i++)
        queue[i]->transform().setAnchoredPosition({0, GetPositionY(int(i))});
    queue.back()->canvasGroup->setAlpha(1);
    queue.back()->setCurrentlyShown(true);
    queue.front()->canvasGroup->setAlpha(0);
    queue.front()->setCurrentlyShown(false);
}

void SubmittedWords::onRectChanged()
{
    // The size may change before the controller exists, and the layout can't be worked out without
    // its word.
    if (VorrowickController::Instance()) refresh();
}

void SubmittedWords::refresh()
{
    RefreshSize();
    SetPositions(); // at once too, or the old places would be seen for a moment
    if (object().activeInScene()) startRoutine(refreshLater());
}

Routine SubmittedWords::refreshLater()
{
    co_await endOfFrame();
    co_await endOfFrame();
    // Places the rows again two frames on, unless a scroll is playing, which would be cut short by
    // the jump.
    if (!sequence.playing()) SetPositions();
}

void SubmittedWords::SetLetterSpacing(int spacingSize)
{
    spacing = spacingSize;
    for (const auto& row : displayWordPool) row->gridLayoutGroup->spacing.x = float(spacing);
    // The spacing is part of the letter size, so sizes and places are both worked out anew.
    RefreshSize();
    SetPositions();
}

void SubmittedWords::FadeVisible(bool state)
{
    stopTweens(*canvasGroup);
    fadeTo(*canvasGroup, state ? 1 : 0, 0.3f);
}

void SubmittedWords::SetVisible(bool state)
{
    stopTweens(*canvasGroup);
    canvasGroup->setAlpha(state ? 1 : 0);
}

SceneObject* SubmittedWords::GetLatestWordRowRectTransform() const
{
    return queue.empty() ? nullptr : &queue.back()->object();
}

std::vector<Ref<DisplayWord>> SubmittedWords::emptyRows() const
{
    std::vector<Ref<DisplayWord>> rows = queue;
    // The queue's order is kept, and the hidden front row drops out because it isn't marked as
    // shown.
    std::erase_if(rows, [](const auto& row) { return !row->currentlyShown() || row->DisplayingWord(); });
    return rows;
}
