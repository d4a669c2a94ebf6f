/*
 * Declares one half of the challenge popup, which holds references to its parts and redraws itself
 * from the manager's state on every frame, on enabling, pause and focus changes, and when the
 * challenge data changes.
 */
#pragma once

#include "core/notification_center.h"

class Image;
class Text;
class UGUINetworkedButton;

// The morning's or the evening's half of the challenge popup: from here a stage begins, goes on, or is tried
// again.
class LVDailyChallengePhaseBtn : public Component {
public:
    static constexpr int REQUIRED_STARS_COUNT = 3;

    bool isMorning = true;
    Ref<UGUINetworkedButton> button_play;
    Ref<SceneObject> playText, retryGroup, CheckOrMissedGroup, Checkmark, Missed, upcoming, rays, starsGroup;
    Ref<Text> retryUnlockAmount, timeText;
    Ref<Image> PhaseImage;
    std::string starFillIcon = "picture/star";

    void UpdateUI();
    void Play();
    void ClosePopup();

    void onCreate() override;
    void onEnable() override { UpdateUI(); }
    // Phases open and close as time passes, so the look is worked out anew here instead of waiting
    // for a notification.
    void onFrame() override { UpdateUI(); }
    void onPause(bool) override { UpdateUI(); }
    void onFocus(bool) override { UpdateUI(); }
    void receivers(Receivers& on) override
    {
        on("OnDailyChallengeDataUpdate", &LVDailyChallengePhaseBtn::UpdateUI);
    }

private:
    // Set by UpdateUI and read by Play.
    bool isRetryMode = false;

    bool isOpen() const;
    bool isFinished() const;
    bool isAhead() const;
    void showMissed(bool missed);
};
LVDailyChallengePhaseBtn& addPhase(SceneObject& row, bool morning);
