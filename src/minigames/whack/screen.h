#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/vec.h"
#include "minigames/whack/levels.h"

class CanvasGroup;
class Image;
class MinigameLivesDisplay;
class ProgressBar;
class Text;
class WhackItem;

// The screen of the whack minigame: seven holes, the hammer, the timer, the lives and the pause. It puts up a
// level's words and shows the result of a hit.
class WhackUIController : public MonoSingleton<WhackUIController> {
public:
    static constexpr int SLOTS = 7;
    Ref<CanvasGroup> mainCanvasGroup;
    std::vector<Ref<SceneObject>> slots;
    Ref<Text> timer;
    Ref<ProgressBar> timerSlider;
    Ref<Image> sliderFill, hammer;
    Ref<MinigameLivesDisplay> lives;
    Ref<SceneObject> ftuxText, pauseMenu;

    std::vector<Ref<WhackItem>> whackItems;
    bool busy() const { return answered; }

    void Initialize(const WhackLevel& level);
    void DisplayResult(WhackItem& item, bool won);
    void PauseLevel();
    void ResumeLevel();
    void OnQuit();
    void HideUIForPopup(bool showing);

    // --- for developers
    void PauseHack();
    void StopTimerHack();
    void ResumeTimerHack() { ResumeLevel(); }

    void InitMonoSingleton() override;
    void onFrame() override;

private:
    Color sliderFillColor;
    WhackLevel currentLevel;
    bool paused = false, timerHasStarted = false;
    bool firstLevelThisSession = true;                         // its time doesn't run
    bool answered = false;                                     // the result of a tap or of the time is shown
    double levelExpired = 0, remainingTime = 0, lastFrame = 0; // in milliseconds, by the clock

    void ClearUI();
    std::vector<int> CreateEmptySlots() const;
    void UIResetLife();
    void UILoseLife();
    void StartTimer();
    void stopTimer();
    void setAllWackItemsClickable(bool clickable);
    void HammerHit(WhackItem& item);
    void UIWon();
    void UILose(WhackItem& item);
    Routine displayResult(Ref<WhackItem> item, bool won);
};
