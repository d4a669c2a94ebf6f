#pragma once

#include "minigames/framework/spelling/spelling_screen.h"

class CanvasGroup;
struct WordQuizLevel;

class WordQuizUIController : public SpellingScreen {
public:
    Ref<Text> description;
    Ref<SceneObject> pauseCanvas;
    Ref<CanvasGroup> mainCanvasGroup;

    void InitializeLevel(const WordQuizLevel& level);
    void HideUIForPopup(bool showing);
    void OnClickPause();
    void OnClickResume();
    void OnClickQuit();

    void onFirstFrame() override;
};
