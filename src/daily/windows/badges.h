#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <vector>

class Button;
class Image;
class Picture;
class Text;

// A medal for the challenges of this month. Who taps it sees how many are still missing.
class LVDailyChallengeBadgeDisplay : public Component {
public:
    int badgeIndex = 0;
    Ref<SceneObject> toolTip;
    Ref<Text> toolTipProgress;
    Ref<Image> badgeImage;
    Color grayColor{0.5f, 0.5f, 0.5f, 1};
    Ref<Button> badgeButton;
    std::vector<Ref<LVDailyChallengeBadgeDisplay>> otherBadges;
    Ref<Picture> lockedSprite; // without one the medal turns grey

    void OnBadgeClick();
    void CloseToolTip();
    void onCreate() override;
    void onEnable() override;
    void onDisable() override { CloseToolTip(); }
};

void addBadges(SceneObject& row); // all three
