#pragma once

#include "games/shared/letters/word_text.h"
#include "presentation/coins/grid_coin_collect_animation.h"
#include "presentation/kit/pieces.h"

// A short message that fades in over the game and out again, with coins where some were earned.
class WordTextMessage_Halvorine : public WordSearch::FadingLabel {
public:
    Ref<Image> coin; // may be none, like the animation
    Ref<GridCoinCollectAnimation> gridCoinsAnimation;

    void ShowMessage(const std::string& message, bool showCoin = false, float delay = 0,
                     int coinsAwarded = 0);

    // Nothing in the game uses this.
    bool isShowingMessage() const { return showing; }

protected:
    void gone() override { showing = false; }

private:
    bool showing = false;
    RoutineHandle message;

    Routine show(std::string words, bool showCoin, float delay, int coinsAwarded);
};
WordTextMessage_Halvorine& addWordTextMessage(SceneObject& screen, Place place);
