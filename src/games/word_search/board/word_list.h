#pragma once

#include "engine/ui/layout.h"
#include "games/shared/object_pool.h"
#include "games/word_search/board/word_list_item.h"

#include <deque>
#include <map>
#include <string>
#include <vector>

class CanvasGroup;

namespace WordSearch {

class Board;

// The words to find. Where they have to be found one after the other, only the present one is to be seen.
// Hidden ones show a line for each letter until they are found.
class WordList : public Component {
public:
    Ref<SceneObject> wordListContainer, sequentialContainer;
    Ref<CanvasGroup> wordListCanvasGroup;
    Ref<FlowLayout> flowLayoutGroup; // either of both
    Ref<GridLayout> gridLayoutGroup;
    std::string HiddenWordFont = "title";

    void Initialize();
    void Setup(const Board& board, int hiddenWords);
    void Clear();
    void SetWordFound(const std::string& word, bool fromSave);
    void Fade(float startValue, float endValue, float duration, float delay);
    const std::map<std::string, Ref<WordListItem>>& GetWordList() const { return wordListItems; }
    int fontSize = 52;

private:
    ObjectPool wordListItemPool, sequentialItemPool;
    std::map<std::string, Ref<WordListItem>> wordListItems;
    std::deque<std::string> sequentialWords; // still to be shown
    std::string currentSequentialWord;
    float defaultFlowSpacingY = 8;
    std::string originalFont;
    float originalFontSize = 52;

    void shrinkToFit();
    void FitFontSize(const std::vector<std::string>& words);
    WordListItem* CreateItem(const Board& board, const std::string& word, ObjectPool& pool, bool hidden);
    void NextSequentialWord(bool doAnimation);
};

// Spreads its children over so many lines of about the same width. Nothing in the game uses it.
class WordListLayoutGroup : public Layout {
public:
    int spacing = 0, rows = 1;
    Vec2 preferredSize() override;

protected:
    void arrange() override;
    void addSettings(Print& print) const override;

private:
    float rowWidth(const std::vector<SceneObject*>& children) const;
};

WordList& addWordList(SceneObject& screen, Vec2 position, Vec2 size);

} // namespace WordSearch
