/*
 * Plays one tutorial step over the running game. ShowFTUXStep waits for the end of the frame, then
 * DisplayFTUXStep picks one of four kinds of scene, which lifts its subject above the dimmed game
 * and either loops a dragging hand or places a speech bubble. The same step is displayed again
 * after a resize, with isLifted keeping the overlay from being filled twice. Events of the game,
 * the OK button or the skip button lead to CloseWindow, which marks the step as seen and takes the
 * overlay down.
 */
#include "games/block_puzzle/windows/ftux_window.h"

#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/screens/gameplay_ui_controller.h"
#include "games/block_puzzle/screens/goal_display.h"
#include "levels/tutorial/ftux_manager.h"
#include "presentation/behaviours/activation.h"
#include "presentation/kit/card.h"
#include "presentation/kit/tutorial.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

namespace Duskembly {

// Whatever the player does next ends the step: placing a shape, using a power-up, a change of
// power-up mode or tapping OK. Hand and bubble stay hidden until a step asks for them. The fields
// used here must have been filled by build.
void WRFFTUXDemoWindow::onCreate()
{
    const auto game = GamePlay::Instance();
    if (!game) return;
    game->OnShapePlaced.add(*this, [this] { CloseWindow(false); });
    game->OnPowerupUsed.add(*this, &WRFFTUXDemoWindow::OnPowerupUsed);
    game->OnPowerupMode.add(*this, &WRFFTUXDemoWindow::OnPowerupMode);
    bubbleButton->clicked.add(*this, [this] { CloseWindow(false); });
    handCursor->object().setActive(false);
    bubbleObject->setActive(false);
}

// They may lie among what the overlay shows.
void WRFFTUXDemoWindow::onDestroy()
{
    // Lying there, they would not go down with the window, so they are destroyed by hand; either
    // may be gone already, hence the checks.
    if (handCursor) handCursor->object().destroy();
    if (bubbleObject) bubbleObject->destroy();
}

void WRFFTUXDemoWindow::ShowFTUXStep(FtuxId step) { startRoutine(displayLater(step)); }

Routine WRFFTUXDemoWindow::displayLater(FtuxId step)
{
    // The steps read the positions of slots, buttons and goal icons, so they wait until the frame
    // has run its course.
    co_await endOfFrame();
    isLifted = false;
    DisplayFTUXStep(step);
    // Set only after the whole step, because one step may lift several times: showBlocks does so
    // for each block, and then ShowSpeechBubble for the bubble.
    isLifted = true;
    afterResize(object(), [this, step] {
        // A resize can arrive while the window is on its way out; displaying the step then would
        // bring the bubble back.
        if (!isLeavingWindow(object())) DisplayFTUXStep(step);
    });
}

void WRFFTUXDemoWindow::lift(const std::vector<Ref<SceneObject>>& content)
{
    if (!isLifted) WRFGameplayUIController::Instance()->ShowGameplayOverlay(content);
}

// --------------------------------------------------------------------------------------------------- steps

void WRFFTUXDemoWindow::DisplayFTUXStep(FtuxId step)
{
    // CloseWindow reads this to know which step to mark as seen.
    currentFtuxFlag = step;
    switch (step) {
    case FtuxId::NONE:
        break;
    case FtuxId::PLAY_LEVEL_1:
    case FtuxId::PLAY_LEVEL_2:
    case FtuxId::PLAY_LEVEL_3:
        showMove(step);
        break;
    case FtuxId::POWERUP_BREAK:
    case FtuxId::POWERUP_FILL:
    case FtuxId::POWERUP_SHUFFLE:
        showPowerup(step);
        break;
    case FtuxId::BLOCKS_JELLY:
    case FtuxId::BLOCKS_STONE:
    case FtuxId::BLOCKS_STONE_CRACKED:
        showBlocks(step);
        break;
    case FtuxId::GOAL_COLUMNS:
    case FtuxId::GOAL_ROWS:
    case FtuxId::GOAL_REMOVEBLOCK:
        showGoal(step);
        break;
    }
}

// The hand is lifted together with the board and the shapes, or it would stay behind the dimming.
// It drags from the second slot to the gap in the board.
void WRFFTUXDemoWindow::showMove(FtuxId step)
{
    const auto spawner = BlockShapeSpawner::Instance();
    lift({GameBoardGenerator::Instance()->BoardContent, spawner->object(), handCursor->object()});
    HideSpeechBubble();
    // It stands where the power-ups do.
    auto& turns = skipButton->getOrAdd<ActivePartners>();
    turns.partners = {WRFGameplayUIController::Instance()->buttonPowerupFill->object().parent()};
    // With opposite states, the group that holds the power-ups is hidden while the skip button
    // shows. The partners are set before setActive, so this first switch already counts.
    turns.useOppositeStates = true;
    skipButton->setActive(LVFTUXManager::Instance()->DisplaySkipTutorial());
    const auto middleOf = [](size_t cell) {
        return GamePlay::Instance()->blockGrid.at(cell)->transform().position().xy();
    };
    // The middle of the gap, which lies between two cells for the bar of four and for the square.
    const size_t facing = step == FtuxId::PLAY_LEVEL_3 ? 30 : step == FtuxId::PLAY_LEVEL_2 ? 39 : 40;
    const Vec2 end = (middleOf(facing) + middleOf(40)) / 2;
    // A shape that is held floats above the finger.
    MovePointerAlong(spawner->getShapeContainers()[1]->transform().position().xy(),
                     end - Vec2{0, GamePlay::SHAPE_INPUT_OFFSET_Y}, 1, Repeat::Restart, Ease::Linear);
}

void WRFFTUXDemoWindow::showPowerup(FtuxId step)
{
    const auto screen = WRFGameplayUIController::Instance();
    handCursor->object().setActive(false);
    // Shuffle is the default, and the two branches below replace both button and words for the
    // other steps.
    Button* target = &screen->ButtonPowerupShuffle();
    std::string words = Localization::Localize(
        "powerup_shuffle_description", "Swap out Blocks when you're stuck. Try a free Refresh Powerup now!");
    if (step == FtuxId::POWERUP_BREAK) {
        target = &screen->ButtonPowerupBreak();
        words = Localization::Localize("powerup_break_description",
                                       "Make room for more blocks. Try a free Break Powerup now!");
    } else if (step == FtuxId::POWERUP_FILL) {
        target = &screen->ButtonPowerupFill();
        words = Localization::Localize(
            "powerup_fill_description",
            "Fill the empty spaces in a 3x3 area with Rainbow Blocks. Try it FREE now!");
    }
    lift({target->object()});
    // The bubble points half a world unit above the button. It has no OK button here, so the step
    // ends through the game's events.
    ShowSpeechBubble("", words, target->transform().position() + Vec3{0, 0.5f, 0}, true);
}

void WRFFTUXDemoWindow::showBlocks(FtuxId step)
{
    handCursor->object().setActive(false);
    const bool dots = step == FtuxId::BLOCKS_JELLY;
    for (const Ref<Block>& block : GamePlay::Instance()->blockGrid)
        if (dots ? block->hasJelly() : block->hasStone()) lift({block->object()});
    const std::string header = dots ? Localization::Localize("dots_upper", "Dots")
                                    : Localization::Localize("stone_blocks_upper", "STONE BLOCKS");
    const std::string body =
        dots ? Localization::Localize("dots_description",
                                      "Clear Dots by using these spaces to make rows & columns!")
        : step == FtuxId::BLOCKS_STONE
            ? Localization::Localize("stone_blocks_description",
                                     "Clear Stone blocks by using them to make rows & columns!")
            : Localization::Localize(
                  "stone_blocks_cracked_description",
                  "A crack appeared! Use the Stone Block again in a row or column and it will disappear!");
    // Cell 40 is the middle of the board; the bubble points one block height above its centre.
    const Transform& centre = GamePlay::Instance()->blockGrid.at(40)->transform();
    ShowSpeechBubble(header, body, centre.toWorld({0, GameBoardGenerator::Instance()->BlockHeight()}), false);
}

void WRFFTUXDemoWindow::showGoal(FtuxId step)
{
    handCursor->object().setActive(false);
    const auto type = step == FtuxId::GOAL_COLUMNS ? Goal::GoalType::ClearColumns
                      : step == FtuxId::GOAL_ROWS  ? Goal::GoalType::ClearRows
                                                   : Goal::GoalType::RemoveBlocks;
    const auto& icons = GoalDisplayUI::Instance()->GoalDisplayIconList();
    const auto icon =
        std::find_if(icons.begin(), icons.end(), [&](auto& each) { return each->goalType == type; });
    // Stays empty if the level has no goal of this type; the bubble then appears at the canvas
    // origin and no icon is lifted. With several goals for blocks of different colours, the first
    // icon is taken.
    std::optional<Vec3> place;
    if (icon != icons.end()) {
        lift({(*icon)->Container()});
        place = (*icon)->transform().position() + Vec3{0, -0.7f, 0};
    }
    if (step == FtuxId::GOAL_COLUMNS)
        ShowSpeechBubble(
            Localization::Localize("columns_upper", "COLUMNS"),
            Localization::Localize("goal_columns_description", "Complete vertical columns to clear blocks!"),
            place, false);
    else if (step == FtuxId::GOAL_ROWS)
        ShowSpeechBubble(
            Localization::Localize("rows_upper", "ROWS"),
            Localization::Localize("goal_rows_description", "Complete horizontal rows to clear blocks!"),
            place, false);
    else
        ShowSpeechBubble(
            Localization::Localize("colored_blocks_upper", "COLORED BLOCKS"),
            Localization::Localize("goal_blocks_description", "Collect colored blocks by removing them!"),
            place, false);
}

// --------------------------------------------------------------------------------- the bubble and the hand

Vec2 WRFFTUXDemoWindow::WorldToCanvasPosition(const SceneObject& canvas, Vec2 world)
{
    return canvas.transform().toLocal(world);
}

// Fills the bubble, lifts it and places it so that its tip points at the given world position
// while the note stays inside the canvas. An empty header or body is hidden, which keeps it from
// taking up room in the column.
void WRFFTUXDemoWindow::ShowSpeechBubble(const std::string& header, const std::string& body,
                                         std::optional<Vec3> position, bool noButton)
{
    bubbleObject->setActive(true);
    groupButton->setActive(!noButton);
    groupNoButton->setActive(noButton);
    bubbleHeader->object().setActive(!header.empty());
    bubbleHeader->setText(header);
    for (const Ref<Text>& label : bubbleLabel) {
        label->object().setActive(!body.empty());
        // Both groups have a label of their own, and both get the text, though just one group is
        // visible.
        label->setText(body);
    }
    // The order matters: the texts decide the size, lifting decides the parent whose coordinates
    // are used below, and the layout has to be done at once because the size is read right after
    // it.
    lift({bubbleObject});
    layOutNow(*bubbleObject);

    // It lies in the overlay now, which shrinks with the game when the banner shows.
    const SceneObject& canvas = *bubbleObject->parent();
    bubbleObject->transform().setScale(1);
    const Vec2 point = position ? WorldToCanvasPosition(canvas, position->xy()) : Vec2{};
    const Rect room = canvas.transform().rect();
    Transform& bubble = bubbleObject->transform();
    const Vec2 size = bubble.size();
    // Goes below the point when there is no room above. With the canvas top at 960 and a height of
    // 300 the limit is 660: a point at 700 gets the bubble from 400 to 700, a point at 500 from
    // 500 to 800. The pivot lies on the edge that touches the point.
    const bool below = point.y >= room.top() - size.y;
    bubble.setPivot({0.5f, below ? 1.f : 0.f});
    bubbleTipImageUp->object().setActive(below);
    bubbleTipImageDown->object().setActive(!below);
    const float low = below ? point.y - size.y : point.y;
    // Keeps 30 units free at the sides and 10 at top and bottom. On a canvas from -540 to 540, a
    // bubble 780 wide may have its centre between -120 and 120, so a point at 400 gives 120.
    // Vertically the lower edge is clamped and the shift added to the point. std::clamp needs its
    // lower bound not above the upper, so the bubble must be at least 60 narrower and 20 lower
    // than the canvas.
    const Vec2 placed{std::clamp(point.x, room.x + 30 + size.x / 2, room.right() - 30 - size.x / 2),
                      point.y + std::clamp(low, room.y + 10, room.top() - 10 - size.y) - low};
    bubble.setAnchoredPosition(placed);
    const Ref<Image>& tip = below ? bubbleTipImageUp : bubbleTipImageDown;
    // The tip makes up for the sideways shift: point 400 and centre 120 put it 280 right of the
    // middle. The limit of 0.4 of the width, 312 for 780, keeps it away from the corners.
    tip->transform().setAnchoredPosition({std::clamp(point.x - placed.x, -0.4f * size.x, 0.4f * size.x), 0});
}

void WRFFTUXDemoWindow::MovePointerAlong(Vec2 start, Vec2 end, float duration, Repeat loopType, Ease ease)
{
    // Displaying the step again after a resize comes back here; without the stop, two sequences
    // would pull at the same hand.
    pointerMoveSeq.stop();
    Image& hand = *handCursor;
    const float z = transform().position().z;
    // The points are flat, so the hand takes its depth from the window.
    hand.transform().setPosition({start, z});
    hand.setAlpha(0);
    hand.object().setActive(true);
    Sequence drag(hand);
    drag.append(fadeTo(hand, 1, 0.15f)).append(moveWorldTo(hand.object(), {end, z}, duration).ease(ease));
    // The hand fades out before the pause, so its return to the start is not seen. With a duration
    // of 1, a round takes 0.15 + 1 + 0.15 + 0.5 = 1.8 seconds.
    drag.append(fadeTo(hand, 0, 0.15f)).wait(0.5f);
    drag.loops(-1, loopType);
    pointerMoveSeq = drag;
}

// ------------------------------------------------------------------------------------------------- the end

void WRFFTUXDemoWindow::CloseWindow(bool immediate)
{
    // One action can raise more than one of the events that close the window; those after the
    // first end here.
    if (isLeavingWindow(object())) return;
    // The step counts as seen only on closing, so one that was interrupted without CloseWindow is
    // not marked.
    if (currentFtuxFlag != FtuxId::NONE) WRFFtuxData::SetFlagValue(toText(currentFtuxFlag), 1);
    WRFGameplayUIController::Instance()->CloseGameplayOverlay(immediate);
    FBGWindow::CloseWindow(object());
}

// The current step is still marked as seen, through CloseWindow.
void WRFFTUXDemoWindow::OnSkipTutorialClick()
{
    LVFTUXManager::Instance()->SkipTutorial();
    CloseWindow(false);
}

// Builds the window's objects and fills the fields of the component, which onCreate and the steps
// use without checking most of them.
static void build(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    // The setting is fetched without a check, so this has to follow the calls above that set the
    // window up.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    auto& demo = window.add<WRFFTUXDemoWindow>();

    Image& hand = addPointingHand(window, 0); // it carries a shape
    demo.handCursor = hand;

    KitButton& skip = addSkipButton(window);
    skip.clicked.add(demo, &WRFFTUXDemoWindow::OnSkipTutorialClick);
    skip.object().setActive(false);
    demo.skipButton = skip.object();

    SceneObject& bubble = addPicture(window, "panel/note", {middle, {}, {780, 300}}).object();
    demo.bubbleObject = bubble;
    auto& column = bubble.add<ColumnLayout>();
    column.padding = {40, 36, 40, 40};
    column.spacing = 22;
    column.align = {0.5f, 1};
    bubble.add<FitContent>();
    const auto addTip = [&](Vec2 edge, float angle) {
        Image& tip = addPicture(bubble, "panel/note_tip", {edge, {}, {}});
        tip.transform().setPivot({0.5f, 0.82f}); // its root covers the note's edge
        // Both tips use the same picture; turned by 180 degrees it serves the upper edge.
        tip.transform().setAngle(angle);
        // Otherwise the column would stack the tip among the texts and the note would grow to hold
        // it.
        tip.object().add<LayoutEntry>().ignored = true;
        return &tip;
    };
    demo.bubbleTipImageDown = addTip(bottom, 0);
    demo.bubbleTipImageUp = addTip(top, 180);
    demo.bubbleHeader = addWords(bubble, "", 52, {middle, {}, {700, 64}});
    // Makes one of the two alternative lower parts of the bubble, each with its own body text;
    // ShowSpeechBubble shows one of them.
    const auto addGroupWithBody = [&](const char* name) {
        SceneObject& group = addGroup(bubble, 26);
        group.setName(name);
        group.transform().setSize({700, 100});
        Text& body = addWords(group, "", 44, {middle, {}, {700, 60}});
        // The text keeps its size and its box grows with the words, instead of the letters
        // shrinking to fit.
        body.setBestFit(false);
        body.object().add<FitContent>();
        demo.bubbleLabel.push_back(body);
        return &group;
    };
    SceneObject& withButton = *addGroupWithBody("With Button");
    demo.groupButton = withButton;
    demo.bubbleButton =
        addButton(withButton, {"ok_upper", "OK"}, ButtonKind::Primary, {middle, {}, {320, 116}});
    demo.groupNoButton = addGroupWithBody("Without Button");
}
// Ties build to the path under which the window is known, so the two have to change together with
// whoever asks for that path.
static const Template demo{"game/Duskembly/ui/windows/FTUXDemoWindow", build};

} // namespace Duskembly
