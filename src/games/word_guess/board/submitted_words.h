#pragma once

#include "games/word_guess/board/letter_tile.h"

#include <functional>
#include <string>
#include <vector>

class FlyoutMessage;
class GridLayout;

// A submitted guess, whose colours tell what each letter is worth; or an empty row that waits for one and may
// carry stars.
class DisplayWord : public Component {
public:
    LetterTileTemplate letterTileTemplate;
    Ref<GridLayout> gridLayoutGroup;
    Ref<SceneObject> rectTranform;
    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<VRKLetterTile>>
        letterTiles; // made on demand and kept; those beyond the word are switched off

    void SetWord(const std::string& word); // an empty one clears the row
    void HighlightLetters(const std::string& word);
    void InitTiles();
    bool currentlyShown() const { return shown; }
    void setCurrentlyShown(bool now);
    bool DisplayingWord() const { return displayingWord; }

    // The right letters are marked first, then misplaced ones from the left, none more often than the word
    // has it.
    static std::vector<TileStatus> Judge(const std::string& guess, const std::string& hidden);
    static int GetCharCountInString(const std::string& text, char letter);
    static int GetCorrectCharCount(const std::vector<char>& letters, char letter);

    // --- stars: how many each tile gets or gives
    void AddStars(const std::vector<int>& starData, bool initStars); // the first one of each, or those on top
    Routine CollectStars(std::vector<int> starsToCollect);
    void HideStars();

    // Nothing in the game uses this.
    void AddStars(int, bool) {}

private:
    bool shown = false, displayingWord = false;

    VRKLetterTile* tile(size_t index) const;
    Routine flyIn(std::vector<int> starData, bool initStars);
    Routine flyTo(Ref<SceneObject> star, Vec3 from, Vec3 to, float duration);
};

// The guesses so far, the latest one below. There are as many rows as the word has letters, and one more that
// is out of sight above: with a new guess all rows move up, and the hidden one comes in below with it.
class SubmittedWords : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    std::function<DisplayWord&(SceneObject& parent)> displayWordTemplate;
    Ref<FlyoutMessage> flyoutMessage, lastAttemptMessage;

    void Init(int displayCount);
    void AddWord(const std::string& word);
    void ShowIllegalWordMessage();
    void ShowLastChallengeAttemptMessage();
    void SetLetterSpacing(int spacingSize);
    void SetPositions();
    void AnimatePositions();
    float GetPositionY(int index) const;
    void RefreshSize();
    int letterSize() const;
    static int wordLength();
    void FadeVisible(bool state);
    void SetVisible(bool state);
    SceneObject* GetLatestWordRowRectTransform() const;
    const std::vector<Ref<DisplayWord>>& getWords() const { return displayWordPool; }
    std::vector<Ref<DisplayWord>> emptyRows() const; // in sight, from above

    void onRectChanged() override;

private:
    std::vector<Ref<DisplayWord>> displayWordPool, queue; // all ever made; those in use, from above
    int spacing = 16;
    Tween sequence;

    void refresh();
    Routine refreshLater();
};

DisplayWord& addDisplayWord(SceneObject& parent,
                            const std::shared_ptr<const VRKLetterTileSettings>& settings);
