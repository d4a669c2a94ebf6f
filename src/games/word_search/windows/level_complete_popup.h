#pragma once

#include "games/shared/screens/titles_popup.h"

#include <optional>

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
    Ref<SceneObject> board; // steps back meanwhile

    void Show(bool animate, const LevelInfo& levelInfo);
    void Continue() override;
    void onDisable() override;

private:
    std::optional<Vec2> boardHome;
};

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message);

} // namespace WordSearch
