#pragma once

#include "games/shared/screens/titles_popup.h"

class ExtraProgress;

namespace WordSearch {

class LevelInfo;
class WordTextMessage;

using WSContinueButton = ContinueButton;

// What stands over the board after the last word: "LEVEL COMPLETE", letter by letter, and how far the chapter
// is.
class LevelCompletePopup : public TitlesPopup {
public:
    Ref<CanvasGroup> progressCanvasGroup;
    Ref<ExtraProgress> progress;
    Ref<Text> text_progress;

    void Show(bool animate, const LevelInfo& levelInfo);
    void Continue() override;
};

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message);

} // namespace WordSearch
