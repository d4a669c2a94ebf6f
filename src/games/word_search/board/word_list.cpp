/*
 * Fills and keeps the list of words to find, either all at once in wordListContainer or one at a
 * time in sequentialContainer. Initialize makes the row pools and has to come first; Setup then
 * clears the old board, picks a font size, makes the rows and fades the list in. SetWordFound
 * later strikes a word out or, in sequential mode, brings on the next. Both modes find a word's
 * row through wordListItems. WordListLayoutGroup, at the end, breaks children into lines by width.
 */
#include "games/word_search/board/word_list.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/tween.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/board.h"
#include "presentation/kit/pieces.h"

#include <algorithm>
#include <cmath>

namespace WordSearch {

void WordList::Initialize()
{
    const auto make = [](SceneObject& holder) -> SceneObject& { return addWordListItem(holder).object(); };
    wordListItemPool = ObjectPool(make, 10, *wordListContainer);
    sequentialItemPool = ObjectPool(make, 10, *sequentialContainer);
    // FitFontSize overwrites the spacing, so the first value is kept to go back to.
    if (flowLayoutGroup) defaultFlowSpacingY = flowLayoutGroup->spacing.y;
}

void WordList::Clear()
{
    wordListItemPool.ReturnAllObjectsToPool();
    sequentialItemPool.ReturnAllObjectsToPool();
    wordListItems.clear();
    sequentialWords.clear();
    currentSequentialWord.clear();
    auto& list = wordListContainer->transform();
    list.setSizeDelta({list.sizeDelta().x, 0});
    // A fade still waiting on its delay would otherwise bring the emptied list back into view.
    stopTweens(*wordListCanvasGroup);
    wordListCanvasGroup->setAlpha(0);
}

void WordList::Setup(const Board& board, int hiddenWords)
{
    Clear();
    // The container's pivot is its middle, so half the panel's height down centres it. Fractions
    // are dropped: 301.5 gives -150.
    wordListContainer->transform().setAnchoredPosition(
        {0, float(-int(sequentialContainer->transform().size().y) / 2)});
    const std::vector<std::string> words = board.usedWords;
    sequentialWords.assign(words.begin(), words.end());
    FitFontSize(words);
    const auto controller = WordSearchController::Instance();
    if (controller && controller->IsSequentialMode()) {
        NextSequentialWord(false);
    } else {
        std::vector<SceneObject*> rows;
        // The first hiddenWords words are hidden. A duplicate makes no row but still uses up one
        // of that number.
        for (const auto& word : words)
            if (auto* item = CreateItem(board, word, wordListItemPool, hiddenWords-- > 0))
                rows.push_back(&item->object());
        // Hidden words were made first, so without this shuffle they would stand together.
        for (SceneObject* row : rows)
            if (row->active() && sharedRandom().range(0, 2) == 1) row->moveToBack();
        shrinkToFit();
    }
    Fade(0, 1, 1, 1.5f);
}

// Many long words may take more lines than there is room for.
void WordList::shrinkToFit()
{
    // Clear set the height to 0, so the rows have to be laid out before it can be measured.
    layOutNow(*wordListContainer);
    const float room = sequentialContainer->transform().size().y - 24,
                height = wordListContainer->transform().size().y;
    // Room 276 and height 345 give a scale of 0.8. A list that fits gets 1, which also undoes the
    // shrinking for an earlier board.
    wordListContainer->transform().setScale(height > room && height > 0 ? room / height : 1);
}

void WordList::FitFontSize(const std::vector<std::string>& words)
{
    if (words.empty()) return;
    int letters = 0;
    size_t longest = 0;
    for (const auto& word : words) {
        letters += int(letterCount(word));
        longest = std::max(longest, letterCount(word));
    }
    if (flowLayoutGroup) {
        // Between 12 and 56 letters the size falls from 88 to 48: 34 letters give a crowd of 0.5
        // and size 68. From 45 letters on, crowd is at least 0.75 and the lines close up to a
        // spacing of 2.
        const float crowd = float(std::clamp(letters, 12, 56) - 12) / 44;
        fontSize = int(48 + (88 - 48) * (1 - crowd));
        flowLayoutGroup->spacing.y = crowd < 0.75f ? defaultFlowSpacingY : 2;
    }
    if (gridLayoutGroup) {
        const int rows =
            int(std::ceil(float(words.size()) / float(std::max(gridLayoutGroup->fixedColumns, 1))));
        // The tightest limit wins: a longest word of 10 letters over 4 rows gives min(0.8, 1, 1.5)
        // * 52, cut to 41. Short lists stop at 78.
        fontSize = int(std::min({8 / float(longest), 4 / float(rows), 1.5f}) * 52);
        const float height =
            transform().sizeDelta().y - gridLayoutGroup->padding.top - gridLayoutGroup->padding.bottom;
        const float most = 0.75f * float(fontSize);
        // The height left over is shared among the gaps, up to three quarters of the font size.
        // With 4 rows of 41, a height of 200 leaves 36 / 3 = 12, while 400 would give over 78 and
        // stops at 30.75. A single row has no gaps to divide by, so it is handled apart.
        gridLayoutGroup->spacing.y = rows > 1
                                         ? std::min((height - float(rows * fontSize)) / float(rows - 1), most)
                                     : height > float(fontSize) ? most
                                                                : 0;
        gridLayoutGroup->cell.y = float(fontSize);
    }
}

WordListItem* WordList::CreateItem(const Board& board, const std::string& word, ObjectPool& pool, bool hidden)
{
    // Words are the keys of the map, so a second one would take over the entry of the first.
    // Callers have to expect null.
    if (wordListItems.contains(word)) {
        logWarning("[WordList] Board contains duplicate words. Word: " + word);
        return nullptr;
    }
    SceneObject& row = pool.GetObject();
    auto& item = *row.get<WordListItem>();
    item.Reset();
    item.wordBackground->setAlpha(hidden ? item.fadeBgAlpha : 0); // shows where one hidden word ends
    Text& text = *item.wordText;
    // Read once, before a hidden word can put HiddenWordFont on the row; SetWordFound goes back to
    // it when the word is revealed.
    if (originalFont.empty()) originalFont = text.font();
    originalFontSize = float(fontSize);
    text.setFont(originalFont); // of a row that was hidden before
    text.setAlign(TextAlign::Center);
    std::string shown = toUpper(word);
    if (hidden) {
        if (CompanyDevices::Instance().CompanyDevice()) logLine("MYSTERY WORD " + word);
        text.setFont(HiddenWordFont);
        text.setAlign(TextAlign::Center, TextPlace::Top);
        shown = "_";
        for (size_t i = 1; i < letterCount(word); i++) shown += " _";
    }
    row.setActive(true);
    const bool starred = board.IsWordStarred(word);
    if (starred) text.setRich(true);
    text.setText((starred ? STAR_STRING : "") + shown);
    text.setFontSize(float(fontSize));
    item.SetWordFound(false, false);
    // Measures the text, so it has to follow the text, font and size.
    item.fit();
    wordListItems[word] = item;
    return &item;
}

// Swaps the word on show for the next one waiting. With none left, currentSequentialWord stays
// empty and the old row just goes. The controller must exist, which both callers check.
void WordList::NextSequentialWord(bool doAnimation)
{
    const Ref<WordListItem> previous =
        currentSequentialWord.empty() ? nullptr : wordListItems[currentSequentialWord];
    currentSequentialWord.clear();
    Ref<WordListItem> next;
    if (!sequentialWords.empty()) {
        currentSequentialWord = sequentialWords.front();
        sequentialWords.pop_front();
        const auto controller = WordSearchController::Instance();
        next = CreateItem(*controller->ActiveBoard, currentSequentialWord, sequentialItemPool, false);
    }
    if (!doAnimation) {
        if (previous) previous->object().setActive(false);
        if (next) next->transform().setAnchoredPosition({});
        return;
    }
    const float width = sequentialContainer->transform().size().x;
    const auto slide = [](WordListItem& item, float from, float to) {
        return Tween::PositionX(item.object(), Tween::TweenStyle::EaseOut, from, to, 1000)
            ->SetUseRectTransform(true);
    };
    // The old row is switched off but stays in the map; it returns to the pool in Clear.
    if (previous)
        slide(*previous, 0, -width)->SetFinishCallback([](SceneObject& row) { row.setActive(false); });
    if (next) {
        next->transform().setAnchoredPosition({width, 0});
        slide(*next, width, 0);
    }
}

void WordList::SetWordFound(const std::string& word, bool fromSave)
{
    const auto controller = WordSearchController::Instance();
    const bool sequential = controller && controller->IsSequentialMode();
    const auto found = wordListItems.find(word);
    if (found == wordListItems.end()) {
        // A word found ahead of its turn has no row yet; taking it out of the queue keeps it from
        // being shown later.
        if (sequential)
            std::erase(sequentialWords, word);
        else
            logError("[WordList] Word does not exist in the word list: " + word);
        return;
    }
    if (sequential) {
        NextSequentialWord(!fromSave);
        return;
    }
    WordListItem& item = *found->second;
    item.SetWordFound(true, !fromSave);
    // A plain row already reads like this for a word in capitals. A hidden one still shows lines,
    // so the word and its looks are put back and the width is measured again.
    if (item.wordText->text() == word) return;
    item.wordText->setText(word);
    item.wordText->setFont(originalFont);
    item.wordText->setFontSize(originalFontSize);
    item.wordText->setAlign(TextAlign::Center);
    item.fit();
}

void WordList::Fade(float startValue, float endValue, float duration, float delay)
{
    stopTweens(*wordListCanvasGroup);
    wordListCanvasGroup->setAlpha(startValue);
    fadeTo(*wordListCanvasGroup, endValue, duration).delay(delay);
}

// ---------------------------------------------------------------------------------------------- even lines

float WordListLayoutGroup::rowWidth(const std::vector<SceneObject*>& children) const
{
    // Four children of 100 with spacing 10 on 2 rows give (30 + 400) / 2 = 215, the width at which
    // a line is full.
    float all = float(spacing) * (float(children.size()) - 1);
    for (SceneObject* child : children) all += preferredSizeOf(*child).x;
    return all / float(rows);
}

// Breaks lines by the same rule as arrange, so the two must change together. With a full width of
// 215, two children of 100 and spacing 10 reach 220 and end the line; that counts the gap after
// the second. The first child's height stands for all lines.
Vec2 WordListLayoutGroup::preferredSize()
{
    const auto children = members();
    const Vec2 edges{padding.left + padding.right, padding.top + padding.bottom};
    if (children.empty()) return edges;
    const float full = rowWidth(children);
    float widest = 0, x = 0;
    for (SceneObject* child : children) {
        x += preferredSizeOf(*child).x + float(spacing);
        if (x >= full) {
            widest = std::max(widest, x);
            x = 0;
        }
    }
    const float height = preferredSizeOf(*children.front()).y;
    return edges + Vec2{widest, float(rows) * height + float((rows - 1) * spacing)};
}

void WordListLayoutGroup::arrange()
{
    const auto children = members();
    const Rect room = inside();
    const float full = rowWidth(children);
    float x = 0, y = 0;
    for (SceneObject* child : children) {
        const Vec2 size = preferredSizeOf(*child);
        put(*child, {room.x + x, room.top() - y - size.y, size.x, size.y});
        x += size.x + float(spacing);
        if (x >= full) {
            x = 0;
            y += size.y + float(spacing);
        }
    }
}

void WordListLayoutGroup::addSettings(Print& print) const
{
    print.add(uint64_t(spacing));
    print.add(uint64_t(rows));
}

// --------------------------------------------------------------------------------------------------- looks

WordList& addWordList(SceneObject& screen, Vec2 position, Vec2 size)
{
    SceneObject& panel = addArea(screen, "Word List", {top, position, size});
    auto& list = panel.add<WordList>();
    list.wordListCanvasGroup = panel.add<CanvasGroup>();
    list.wordListCanvasGroup->blocksInput = false;
    Image& paper = addPicture(panel, "panel/board");
    paper.transform().fillParent(20, 20, 20, 20);
    paper.takesInput = false;
    list.sequentialContainer = addFilling(panel, "One Word");
    list.sequentialContainer->add<ClipRect>();
    SceneObject& words = addArea(panel, "Words", {top, {}, {size.x - 30, 0}});
    // The area starts at height 0 and grows with its rows; the middle pivot lets it grow up and
    // down alike.
    words.transform().setPivot(middle);
    auto& flow = words.add<FlowLayout>();
    flow.sizeChildren = true;
    flow.align = middle;
    flow.spacing = {14, 8};
    words.add<FitContent>();
    list.wordListContainer = words;
    list.flowLayoutGroup = flow;
    return list;
}

} // namespace WordSearch
