#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"

namespace WordSearch {

// One word to find. Once it is found, a line runs through it and it steps back.
class WordListItem : public Component {
public:
    Ref<Text> wordText;
    Ref<Image> foundIndicator, wordBackground;
    float fadeBgAlpha = 0.6f, fadeTextAlpha = 0.6f;

    void Reset();
    void SetWordFound(bool state, bool animate);
    void fit(); // as wide as its text

private:
    Routine celebrate();
};

WordListItem& addWordListItem(SceneObject& list);

} // namespace WordSearch
