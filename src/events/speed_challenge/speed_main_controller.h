#pragma once

#include "crossword/main_controller.h"
#include "engine/base/values/date_time.h"

class FrameSkipper;

// Runs a level of a speed challenge stage: the clock is shown, and what the level brings is up to the event.
class SpeedChallengeMainController : public MainController {
public:
    static constexpr const char* speed_extra_words_prefs_key = "xtra_word_levels_spd";

    TimeSpan remainingTimeSpan;
    Ref<FrameSkipper> frameSkipper;
    Ref<SceneObject> redTimerHighlight; // in the last seconds
    Ref<SceneObject> eventButtonTextRT;

    void UpdateTime(bool forceUpdate);
    void FailedLoadingLevelData();

    void OnStartLogic() override;
    void OnComplete() override;
    std::vector<int> GetExtraWordLevels() override;
    void OnLevelClearClosed() override;
    int HintsUsed() const override;
    void setHintsUsed(int count) override;
    int HintsUsedPicker() const override;
    void setHintsUsedPicker(int count) override;
    void onDestroy() override;

    // Nothing in the game uses this.
    void OnFrameSkipUpdate() { UpdateTime(false); }

private:
    Routine InfiniteTimer();
};
MainController& addSpeedController(SceneObject& bar);
