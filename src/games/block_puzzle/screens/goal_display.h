#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "games/block_puzzle/rules/level.h"

namespace Duskembly {

// The icon of one type of goal.
struct GoalIconSprite {
    Goal::GoalType goalType;
    Ref<Picture> goalSprite;
};

// One goal: its picture, and what is left to do or a check mark.
class GoalDisplayIcon : public Component {
public:
    Ref<Image> icon;
    Ref<Text> label;
    Ref<Image> checkmarkIcon;
    Ref<SceneObject> container;
    std::vector<GoalIconSprite> goalIconList; // a picture for each kind

    Goal::GoalType goalType = Goal::GoalType::None;
    BlockColorType goalColor = BlockColorType::None; // of blocks to remove

    SceneObject& Container() const { return *container; }
    void Initialize(const Goal& goal);
    void RefreshUIInstant(const Goal& goal);
    void RefreshUI(const Goal& goal);

    void onCreate() override;
    static GoalDisplayIcon& addTo(SceneObject& parent);

private:
    void OnGoalProgressUpdated();
    void OnLevelCleared(bool success);
    void checkOff();
};

// The goals of the level side by side.
class GoalDisplayUI : public MonoSingleton<GoalDisplayUI> {
public:
    Ref<SceneObject> displayContainer;
    std::vector<Ref<GoalDisplayIcon>> goalDisplayIconList;
    const std::vector<Ref<GoalDisplayIcon>>& GoalDisplayIconList() const { return goalDisplayIconList; }

    void OnLevelDataInitialized(const Level& level);
    void InitMonoSingleton() override;
};

// Adds an icon for each goal.
std::vector<Ref<GoalDisplayIcon>> addGoals(SceneObject& row, const Level& level);

} // namespace Duskembly
