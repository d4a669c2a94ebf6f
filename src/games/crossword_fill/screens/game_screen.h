#pragma once

#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/screens/word_text_message.h"
#include "games/crossword_fill/windows/level_complete_popup.h"
#include "presentation/screens/ui_screen.h"

class Particles;

// The screen with the grid and the answers. It follows the controller's states, and celebrates when a level
// is solved.
class UIScreenGame_Halvorine : public UIScreen {
public:
    Ref<SceneObject> loadingObject;
    Ref<LevelCompletePopup_Halvorine> completePopup;
    std::vector<Ref<CanvasGroup>> answerCanvasGroups;
    Ref<CanvasGroup> bottomBarCanvasGroup, topBarCanvasGroup;
    Ref<Halvorine::Grid> grid;
    Ref<WordTextMessage_Halvorine> wordTextMessage;
    Ref<Text> levelNameText;
    Ref<Image> answerGroupBackground;
    std::vector<Ref<Picture>> backgroundList; // for the answers, one for each background
    Ref<Particles> confetti;
    float fadeUIDuration = 0.33f, bottomFadeDuration = 1.33f, answerGroupFadeDuration = 1.22f;
    static inline std::function<void()> fadeAnswerGroupCompletedCallback; // called once

    // Calls at once when the answers have been there for a while.
    void whenAnswersAreThere(std::function<void()> call);
    void FadeTopUI(bool fadeIn, float delay = 0);
    void FadeBottomUI(bool fadeIn, float delay = 0);
    void FadeAnswerCanvasGroups(bool fadeIn, float delay = 0);
    void GameScreenDone();

    void OnShowing(const std::string& data) override;
    void onCreate() override;
    void receivers(Receivers& on) override { on("OnLocalize", &UIScreenGame_Halvorine::writeLevelName); }

private:
    bool isInCompleteSequence = false;

    void HandleGameStateChanged(HalvorineController::CrossraveVuvuState state);
    Routine CompleteGameSequence();
    void fade(CanvasGroup& group, bool fadeIn, float delay, bool tells = false);
    void tellOfOtherWords();
    void writeLevelName();
};
