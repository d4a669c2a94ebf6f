#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class Button;
class CanvasGroup;
class Image;
class Text;
class UIScreenGame_Vorrowick;

// One step of the tutorial: a letter to tap, or a panel with something to read.
struct TutorialStep {
    std::string name = "Step";
    Ref<CanvasGroup> group;        // its panel
    std::string pointToLetter;     // none: nothing can be typed while the panel is there
    Ref<CanvasGroup> messageGroup; // what stands on the panel, and comes a little later
    bool useContinueButton = false;
    float delay = 0; // seconds until the panel comes
};

// The tutorial, which leads new players through their first two levels, letter by letter.
class VorrowickFTUXTutorial : public Component {
public:
    std::vector<TutorialStep> firstLevelTutorial, secondLevelTutorial;
    Ref<SceneObject> pointer;
    Ref<CanvasGroup> pointerHighlightCanvasGroup;
    Ref<Image> handCursor;
    Ref<CanvasGroup> tapTheLetterMessageRoot, tapTheLetterBlock;
    Ref<Text> tapTheLetterMessageText, tapTheLetterText;
    Ref<CanvasGroup> continueButtonRoot;
    Ref<Button> continueButton, skipButton;

    void Progress();
    void ShowStep(const std::vector<TutorialStep>& steps, int step);
    void PointToLetter(const std::string& letter);
    void ShowMessage(const TutorialStep& step);
    void ShowPointToLetterMessage(const std::string& letter, bool state);
    void OnInputChanged();
    void OnContinueClicked();
    void OnSkipButtonClicked();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;

    // Nothing in the game uses this.
    void CloseWindow();

private:
    Ref<SceneObject> pointedAt; // its key, which may still be on its way to its place
    bool displaySkipTutoriakKnob = true;
    int currentStep = -1;
    Tween talk;

    static int level();
    const std::vector<TutorialStep>& steps() const;
    void complete();
    Routine begin();
};

// Keeps a frame of the tutorial around the latest guess.
class VorrowickMaskTarget : public Component {
public:
    enum class Target { None = 0, LastSubmittedWord = 1 };
    Target target = Target::None;

    void MatchTarget();
    void onEnable() override { MatchTarget(); }
    void onLateFrame() override { MatchTarget(); } // the guess may come after the frame
};

VorrowickFTUXTutorial& addTutorial(SceneObject& screen);
