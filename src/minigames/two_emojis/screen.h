#pragma once

#include "core/mono_singleton.h"
#include "minigames/two_emojis/levels.h"
#include "presentation/kit/buttons.h"

#include <map>

class EmojiDisplay;
class FittedBoard;

// One letter to choose.
class Vudi2ZivodiItem : public Component {
public:
    std::string letter;
    bool isHidden = false, isHinted = false; // placed, or taken by a hint
    TileLook look;
    Ref<Button> button;

    void SetUp(const std::string& newLetter);
    void Hide();
    void Show();
    void Hinted();
    void FTUXHighlight() { look.wear("found"); }
    void Unhighlight() { look.wear("letter"); }
    std::string ToString() const;
};

// One letter of the phrase.
class Vudi2ZivodiAnswer : public Component {
public:
    std::string letter;
    int index = 0;
    bool isHinted = false;
    Ref<Image> image;
    Ref<Text> text;
    Ref<Button> button;

    void Fill(const std::string& newLetter, float fontSize);
    void Empty();
    std::string ToString() const;
};

// The screen of the two-emoji minigame: the emoji, the letters to choose from and the places of the phrase,
// with the hint button and the pause.
class Vudi2ZivodiUIController : public MonoSingleton<Vudi2ZivodiUIController> {
public:
    static constexpr float pictureHeight = 600, lineHeight = 156;

    // --- set by the scene
    Ref<FittedBoard> question; // as high as the answer's lines make it
    Ref<SceneObject> gameCanvas, pauseCanvas, answerLine1, answerLine2;
    Ref<EmojiDisplay> emoji1, emoji2;
    Ref<Image> rightMark, wrongMark;
    std::map<int, Ref<SceneObject>> layoutDictionary; // by the number of tiles
    Ref<Button> hintButton, quitButton, resumeButton;

    std::vector<Ref<Vudi2ZivodiItem>> letters;
    std::vector<Ref<Vudi2ZivodiAnswer>> answerBlocks;

    bool ShouldDisable() const { return shouldDisable; }
    void StartLevel(const J2ELevel& currentLevel);
    void OnLetterBlockClicked(const std::string& letter, int index, Vudi2ZivodiItem& item);
    void AnswerClicked(Vudi2ZivodiAnswer& answer);
    Routine DelayedReturn(int index); // gives letters back one by one
    void OnAnswerBlockClicked(int index) { startRoutine(DelayedReturn(index)); }
    void Hinted(int index);
    void MarkCorrectAnswer() { mark(true); }
    void MarkWrongAnswer() { mark(false); }
    void DisplayAnswer();
    void SetLettersInteractable(bool on);
    void SetAnswersInteractable(bool on);
    void ToggleUI(bool show) { gameCanvas->setActive(show); }
    float FindBestAnswerFontSize();
    void OnClick_Hint();
    void OnClick_Pause();

    void StartFTUX() { FTUXHighlight(); }
    void FTUXHighlight();
    void FTUXUnhighlight();
    SceneObject* FTUXNewLetterPosition();

    void onFirstFrame() override;

private:
    bool init = false, shouldDisable = false;
    bool judged = false; // the answer is full
    float answerLetterFontSize = 0;
    std::string answer;

    void Initialize();
    void buildLine(SceneObject& line, const std::string& words, size_t longest);
    Vudi2ZivodiItem* tileFor(const std::string& letter);
    void mark(bool correct);
};
