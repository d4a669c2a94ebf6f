#pragma once

#include "core/util/timers.h"
#include "engine/base/values/date_time.h"
#include "engine/draw/text/text.h"
#include "levels/lobby/scene_buttons.h"

namespace Duskembly {

// How many lives there are, and when the next one comes.
class LivesDisplayUI : public FrameSkipper {
public:
    Ref<Text> livesCounter, livesCooldownTimer;
    TimeSpan timerCooldownInterval;

    void onFirstFrame() override;
    static LivesDisplayUI& addTo(SceneObject& parent, Vec2 anchor, Vec2 position);

protected:
    void UpdateLogic() override;
};

// Leads into the game while there are lives, or a level that was begun.
class WRFGotoSceneButton : public ButtonGotoScene {
public:
    static bool CanProceedToGame();
    void OnButtonClick() override;
};

} // namespace Duskembly
