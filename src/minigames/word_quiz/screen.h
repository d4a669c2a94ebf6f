#pragma once

#include "minigames/framework/spelling/spelling_screen.h"

class CanvasGroup;
struct WordQuizLevel;

using WordQuizLetterTile = SpellingLetterTile;

// The word quiz's tutorial: the key to tap lights up, and what is placed stays.
class WordQuizFTUXManager : public SpellingFTUX {
public:
    void (*FTUXLetterTileOverlay)(SceneObject& key) = nullptr; // adds the light

private:
    bool lettersGoBack() const override { return false; }
    void markKey() override { FTUXLetterTileOverlay(screen().keyTile(currentLetter)); }
};

// The screen of the word quiz: the spelling screen with the definition and a pause menu.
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
