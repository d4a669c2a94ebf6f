#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/vec.h"

#include <functional>

class Button;
class Image;
class ProgressBar;
class Text;
struct WordBubblesLevel;

// A bubble of the field.
class WordBubblesBubble : public Component {
public:
    Ref<::Text> myLetter;
    Ref<Image> image;
    Ref<Button> button;
    std::string Text;
    Color color;
    int Index = 0; // of its piece

    void Setup(const std::string& text, const Color& tint, int index);
    virtual void OnClick();
    void onCreate() override;
};

// A place in the row of those that were chosen.
class WordBubblesBubbleSelect : public WordBubblesBubble {
public:
    void OnClick() override;
};

// The screen of the word bubbles: the field of bubbles, the row of those that were chosen, the timer and the
// lives.
class WordBubblesUIController : public MonoSingleton<WordBubblesUIController> {
public:
    std::function<WordBubblesBubble&(SceneObject& place)> bubbleTemplate;
    Ref<SceneObject> container, ChosenWordContent, BubbleElementsContent, hand, task, checkMark;
    std::vector<Ref<WordBubblesBubbleSelect>> chosenBubbleElements;
    Ref<::Text> levelTitle;
    std::vector<Ref<SceneObject>> BubbleElementsPos;
    Ref<ProgressBar> TimerSlider;
    std::vector<Ref<Image>> Lives;
    std::vector<Color> ElementColors;
    std::vector<Ref<WordBubblesBubble>> BubbleElements;    // one for each place
    std::vector<Ref<WordBubblesBubble>> chosenBubbleQueue; // in the order in which they were tapped

    void Initialize();
    void StartLevel(const WordBubblesLevel& level);
    void ResetUI();
    void ChooseWordElement(WordBubblesBubble& bubble);
    void TurnBackWordElement(WordBubblesBubbleSelect& slot);
    bool ValidWord();
    void UpdateChosenBubblesUI();
    void PointTo(int index) { startRoutine(pointTo(index)); }
    void LevelComplete(bool victory);
    void ToggleUI(bool show) { container->setActive(show); }
    void UpdateLives(int count);
    void SetTimerSlider(float value);

    void InitMonoSingleton() override { Initialize(); }

private:
    bool initialized = false;
    Routine pointTo(int index);
};
