#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_fill/levels.h"
#include "presentation/kit/pieces.h"

#include <optional>

class BlurCanvas;
class Button;
class FittedBoard;

// One letter of the board: free, in the trace, or part of a word that was found.
class WFLetter : public Component {
public:
    TileLook look;
    int gridX = 0, gridY = 0;
    bool IsAvailable = true, IsSelected = false, IsUsed = false;

    char Letter() const;
    void SetGridPos(int x, int y) { gridX = x, gridY = y; }
    bool IsAdjacent(const WFLetter& other) const;
    void SetSize(float size); // of the tile and its letter, from 0 to 1
    void SetAvailable() { wear(true, false, "letter", 0.9f); }
    void SetSelected() { wear(false, true, "selected", 1); }
    void SetUsed() { wear(false, false, "found", 0.7f); }

private:
    void wear(bool available, bool selected, const char* picture, float size);
};

// A heart that stands for one life.
class WFLifeIcon : public Component {
public:
    Ref<Image> border, heart; // the first one stays
    void SetAlive(bool alive) { heart->setEnabled(alive); }
};

// The screen of the word fill: the board on which words are traced, the theme, the timer, the lives and the
// pause.
class WordFillUIController : public MonoSingleton<WordFillUIController> {
public:
    // --- set by the scene
    Ref<SceneObject> canvas, pauseCanvas, boardTransform, lifeGainIndicator;
    Ref<FittedBoard> fitted;
    Ref<BlurCanvas> blurCanvas;
    Ref<ProgressBar> lifeMeter; // the time left
    std::vector<Ref<WFLifeIcon>> lifeCountIndicators;
    Ref<Text> categoryText, spellingWord;
    Ref<Button> quitButton, resumeButton;
    WFLetter& (*boardLetter)(SceneObject& parent, char letter, float size, Vec2 place) = nullptr;

    std::vector<Ref<WFLetter>> allLetters; // row by row
    float remainingTime = 0;

    void StartLevel(const WordFillLevel& level);
    void ToggleUI(bool show) { canvas->setActive(show); }
    void SetOverlay(bool o) { overlay = o; }
    void CheckWin();
    void GainExtraWordBonus();
    std::set<int> ConstructSpellingPath() const;
    static bool ContainsPath(const std::vector<std::set<int>>& pathset, const std::set<int>& newpath);
    void RefreshPlayerDisplay();
    void HandleInput();
    WFLetter* GetTouchedLetter(Vec2 screenPosition) const;
    SceneObject* GetGridPos(int x, int y) const;
    void OnClick_Pause() { showPause(true); }
    void OnClick_Resume() { showPause(false); }
    void OnClick_Quit();
    bool busy() const { return overlay || ended || !started; }

    void onFirstFrame() override;
    void onFrame() override;

private:
    std::optional<WordFillLevel> currentLevel;
    std::vector<Ref<WFLetter>> spelling;
    std::vector<std::set<int>> usedPaths;
    float extraWordBonusDisplay = 0, completedWordDisplay = 0, endTimer = 0;
    bool started = false, ended = false, overlay = false;

    bool covered() const; // by a window or a message
    void showPause(bool paused);
    std::string spelled() const;
    void press(WFLetter* letter);
    void drag(WFLetter* letter);
    void cancel();
    void release();
};
