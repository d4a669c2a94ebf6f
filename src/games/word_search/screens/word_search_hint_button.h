#pragma once

#include "games/shared/screens/show_word_hint.h"

namespace WordSearch {

// The hint button: it buys one more letter of a word.
class WordSearchHintButton : public ShowWordHint {
public:
    void OnHintClick() override;
    void onFrame() override; // the space bar buys one too
};

// In the corner of the game screen, with the price below.
WordSearchHintButton& addHintButton(SceneObject& screen, Button& storeButton);

} // namespace WordSearch
