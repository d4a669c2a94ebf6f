#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/scene_object.h"

#include <vector>

class Outline8;
class Text;
class UGUINetworkedButton;

// A menu's button for the daily challenge of the hour: a sun in the morning, a moon in the evening.
struct ChallengeShortcut {
    Ref<SceneObject> ChallengeGroup;
    std::vector<Ref<SceneObject>> sun_groups, moon_groups;
    Ref<Text> challenge_number_text;
    Ref<UGUINetworkedButton> challenge_Button;
    Color sunTextColor, moonTextColor;
    Ref<Outline8> challenge_number_text_outline;
    Color sunTextOutlineColor{0, 0, 0, 0.5f}, moonTextOutlineColor{0, 0, 0, 0.5f};

    static bool availableNow();
    void showGroup(bool ready); // and the marks of the hour

protected:
    void buildShortcut(SceneObject& card);
};
