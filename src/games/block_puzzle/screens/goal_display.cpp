/*
 * Keeps a row of goal icons in step with the level being played. When GamePlay announces new level
 * data, GoalDisplayUI throws its old icons away and addGoals builds and initializes one for each
 * goal. From then on every icon listens to GamePlay itself: on progress it looks its goal up again
 * by type and colour and animates the new number, or swaps the number for a check mark once
 * nothing is left.
 */
#include "games/block_puzzle/screens/goal_display.h"

#include "games/block_puzzle/play/block_colors.h"
#include "games/block_puzzle/play/game_play.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace Duskembly {

// Without a running game the icon subscribes to nothing and keeps the state that Initialize gave
// it.
void GoalDisplayIcon::onCreate()
{
    const auto game = GamePlay::Instance();
    if (!game) return;
    game->OnGoalProgressUpdated.add(*this, &GoalDisplayIcon::OnGoalProgressUpdated);
    game->OnGameOver.add(*this, &GoalDisplayIcon::OnLevelCleared);
}

void GoalDisplayIcon::Initialize(const Goal& goal)
{
    goalType = goal.goalType;
    const auto look = std::find_if(goalIconList.begin(), goalIconList.end(),
                                   [this](const GoalIconSprite& each) { return each.goalType == goalType; });
    if (look != goalIconList.end()) icon->setPicture(look->goalSprite.get());
    RefreshUIInstant(goal);
    // Goals without a colour stop here, so their picture keeps its own colours and goalColor stays
    // as it was.
    if (!GoalExtension::IsGoalColorBased(goalType)) return;
    goalColor = goal.goalColorValue;
    icon->setColor(colorOf(goalColor).colorValue);
}

void GoalDisplayIcon::RefreshUIInstant(const Goal& goal)
{
    label->setText(toText(goal.remaining()));
    label->object().setActive(goal.remaining() > 0);
    checkmarkIcon->object().setActive(goal.remaining() < 1);
}

// Shrinks the number, swaps the text while it is invisible, then grows it again: from 3 to 2 takes
// 0.15 seconds down and 0.15 up. The text changes only at the swap, so a further step during the
// shrinking still differs from it and starts the animation anew with the latest number.
void GoalDisplayIcon::RefreshUI(const Goal& goal)
{
    const std::string left = toText(goal.remaining());
    if (label->text() == left) return;
    stopTweens(label->object());
    scaleTo(label->object(), 0, 0.15f).onComplete([this, left, met = goal.remaining() < 1] {
        label->setText(left);
        if (met)
            checkOff();
        else
            scaleTo(label->object(), 1, 0.15f);
    });
}

void GoalDisplayIcon::checkOff()
{
    label->object().setActive(false);
    // RefreshUI has shrunk the label to 0; its scale is restored while it is hidden, so it would
    // show at full size if switched on again.
    label->transform().setScale(1);
    checkmarkIcon->object().setActive(true);
    checkmarkIcon->transform().setScale(0);
    scaleTo(checkmarkIcon->object(), 1, 0.25f).ease(Ease::OutBack);
}

void GoalDisplayIcon::OnGoalProgressUpdated()
{
    const auto& goals = GamePlay::Instance()->currentLevel->goals;
    const auto own = std::find_if(goals.begin(), goals.end(), [this](const Goal& goal) {
        // A level may ask for blocks of two colours, so for such goals the type alone does not
        // identify the icon's own.
        return goal.goalType == goalType &&
               (!GoalExtension::IsGoalColorBased(goalType) || goal.goalColorValue == goalColor);
    });
    if (own != goals.end()) RefreshUI(*own);
}

void GoalDisplayIcon::OnLevelCleared(bool success)
{
    // This runs on a lost level too, but only a win makes the icon jump. It lands where it
    // started, and only the container moves, not the root that stands in the row.
    if (success) jumpTo(*container, container->transform().localPosition(), 15, 1, 0.5f);
}

GoalDisplayIcon& GoalDisplayIcon::addTo(SceneObject& parent)
{
    SceneObject& root = addArea(parent, "Goal", {middle, {}, {150, 150}});
    auto& goal = root.add<GoalDisplayIcon>();
    using enum Goal::GoalType;
    goal.goalIconList = {{ClearColumns, skin("block/goal_columns")}, {ClearRows, skin("block/goal_rows")},
                         {RemoveBlocks, skin("block/normal")},       {ClearJellies, skin("block/goal_dots")},
                         {ClearStones, skin("block/stone")},         {EarnStars, skin("picture/star")}};
    SceneObject& container = addFilling(root, "Container");
    goal.container = container;
    Image& ground = addPicture(container, "block/goal_ground");
    ground.transform().fillParent();
    goal.icon = addPicture(container, "block/normal", {middle, {0, 27}, {80, 80}});
    goal.label = addWords(container, "", 42, palette().ink, {middle, {0, -37}, {130, 48}});
    goal.label->setFont("letter");
    goal.checkmarkIcon = addIcon(container, "check", 50, Color::fromHex("#2FA866"), {0, -37});
    return goal;
}

std::vector<Ref<GoalDisplayIcon>> addGoals(SceneObject& row, const Level& level)
{
    std::vector<Ref<GoalDisplayIcon>> icons;
    for (const Goal& goal : level.goals) {
        GoalDisplayIcon& icon = GoalDisplayIcon::addTo(row);
        icon.Initialize(goal);
        icons.push_back(icon);
    }
    return icons;
}

void GoalDisplayUI::InitMonoSingleton()
{
    // GamePlay has to exist by now, as it is used here without a check.
    GamePlay::Instance()->OnLevelDataInitialized.add(*this, &GoalDisplayUI::OnLevelDataInitialized);
}

void GoalDisplayUI::OnLevelDataInitialized(const Level& level)
{
    for (const auto& icon : goalDisplayIconList)
        if (icon) icon->object().destroy();
    goalDisplayIconList = addGoals(*displayContainer, level);
}

} // namespace Duskembly
