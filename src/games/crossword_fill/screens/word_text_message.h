#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "presentation/coins/grid_coin_collect_animation.h"
#include "presentation/kit/pieces.h"

class CanvasGroup;

// A short word to the player that fades in over the game and out again, with coins where some were earned.
class WordTextMessage_Halvorine : public Component {
public:
    Ref<Text> text;
    Ref<SceneObject> content;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> coin;                                  // may be none
    Ref<GridCoinCollectAnimation> gridCoinsAnimation; //

    void ShowMessage(const std::string& message, bool showCoin = false, float delay = 0, int coinsAwarded = 0);
    void SetActive(bool active);
    void FadeIn();
    void FadeOut();
    bool isShowingMessage() const { return showing; }

    void onCreate() override;

private:
    bool showing = false;
    RoutineHandle fade, message;

    Routine show(std::string words, bool showCoin, float delay, int coinsAwarded);
    Routine fadeAlpha(float to, float delay);
};
WordTextMessage_Halvorine& addWordTextMessage(SceneObject& screen, Place place);
