/*
 * Shows a window that introduces a hint, with a copy of the hint button laid over the real one and
 * a speech bubble that points at it. Each window first takes the real button or its group as
 * target through listenTo. After a short wait the copy is placed and shown, and from then on it
 * follows the target at the end of each frame. A click on the copy tells the gameplay behavior to
 * use the hint and closes the window. The templates at the end build the windows for the plain,
 * mega and picker hints from the same parts.
 */
#include "crossword/hints/hint_demos.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "crossword/board/word_region.h"
#include "crossword/hints/hint_button.h"
#include "crossword/hints/hint_pieces.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/side_button.h"
#include "presentation/kit/stage.h"
#include "presentation/kit/tutorial.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"

#include <algorithm>
#include <cmath>

static GameplayBehavior& gameplay() { return App::getBehavior().gameplayBehavior(); }

// The plain demo is due in the game scene, outside daily challenges, from the tutorial level on,
// and only for players who have not used a hint yet.
bool LVHintButtonDemoPopup::CheckAvailable()
{
    return SceneDictator::IsInGameScene() && !LVDailyChallengeManager::PlayingChallenge() &&
           App::getBehavior().metaGameBehavior().PlayerLevel() >= App::getGameEcon().hintTutorialLevel &&
           !Prefs::HasUsedHint();
}

// ---------------------------------------------------------------------------------------- coming and going

void LVHintButtonDemoPopup::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnCanvasResized");
    // The copy has to be placed again when an ad is toggled, just as when the canvas changes its
    // size.
    if (auto* ads = AdsUIController::Instance())
        ads->onAdToggled.add(*this, &LVHintButtonDemoPopup::layoutChanged);
    hintCostText->setText(Localization::Localize("free_upper", "FREE"));
}

void LVHintButtonDemoPopup::receivers(Receivers& on)
{
    on("OnCanvasResized", &LVHintButtonDemoPopup::layoutChanged);
}

void LVHintButtonDemoPopup::onEnable()
{
    // The copy stays hidden until place() has found its position, or it would flash up at a wrong
    // spot.
    Transform_UseHint->setActive(false);
    RefreshPosition();
    if (WordRegion* board = WordRegion::instance(); board && gameplay().DemoPopupEnabled())
        board->OnHintDemoEnable();
    acceptKeyInput = true;
}

// Also a window that closed without a hint must leave the paid ones to the player.
void LVHintButtonDemoPopup::onDisable()
{
    acceptKeyInput = false;
    // When the whole scene goes away, the board may be gone or inactive already, and then it is
    // not told.
    if (WordRegion* board = WordRegion::instance(); board && board->object().activeInScene())
        board->OnHintDemoDisable();
}

// ------------------------------------------------------------------------------------ over the real button

void LVHintButtonDemoPopup::listenTo(SceneObject* target)
{
    Button_UseHint->clicked.add(*this, [this] { OnClick_UseHint(); });
    // The target may be null. The click still works then, but the copy is not moved, and hold()
    // ends at once.
    targetButtonObject = target;
}

void LVHintButtonDemoPopup::SetupButton()
{
    SceneObject* group = AdsUIController::Instance()->HintButtonGroup.get();
    auto* hint = group ? group->getBelow<LVHintButton>(true) : nullptr;
    // Without a button below the group, the copy is laid over the group itself.
    listenTo(hint ? &hint->object() : group);
}

Camera* LVHintButtonDemoPopup::mainCamera() const { return Camera::main(); }

void LVHintButtonDemoPopup::layoutChanged()
{
    // A hidden window needs nothing here, since onEnable places the copy when it is shown again.
    if (!object().activeInScene()) return;
    Transform_UseHint->setActive(false);
    RefreshPosition();
}

void LVHintButtonDemoPopup::RefreshPosition()
{
    if (!object().activeInScene()) return;
    // Only the latest request counts: two changes within 0.2 seconds lead to one placement, timed
    // from the second.
    stopRoutine(waitSetPosition);
    waitSetPosition = startRoutine(place());
}

Routine LVHintButtonDemoPopup::place()
{
    // The cameras and the button group are looked up after this wait, not before, so the routine
    // uses what exists at that moment. If one is missing, the window closes instead of showing a
    // copy without a place.
    co_await seconds(0.2f);
    if (!mainCamera()) {
        logError("LVHintButtonDemoPopup NullReference: Could not find main camera, aborting");
        FBGWindow::CloseWindow(object());
        co_return;
    }
    const Canvas* canvas = Canvas::of(object());
    canvasCamera = canvas ? canvas->shownBy() : nullptr;
    if (!AdsUIController::Instance()->HintButtonGroup || !canvasCamera) {
        FBGWindow::CloseWindow(object());
        co_return;
    }
    // The order matters: the position is set first, then the copy is shown, and only then does the
    // following begin.
    SetPosition();
    Transform_UseHint->setActive(true);
    startRoutine(hold());
}

// The button may still move: the copy follows it.
Routine LVHintButtonDemoPopup::hold()
{
    while (targetButtonObject) {
        // At the end of the frame the real button has made its moves for this frame, so the copy
        // does not lag behind it.
        co_await endOfFrame();
        SetPosition();
    }
}

void LVHintButtonDemoPopup::SetPosition()
{
    if (!targetButtonObject || !mainCamera() || !canvasCamera) return;
    const Transform& target = targetButtonObject->transform();
    // Button and window may be drawn by different cameras, so world positions cannot be compared
    // directly. The middle of the button goes through the main camera to a point on the screen,
    // and from there through the window's camera back into the world.
    const Vec2 onScreen = mainCamera()->worldToScreen(target.toWorld(target.rect().center()));
    Transform_UseHint->transform().setPosition(canvasCamera->screenToWorld(onScreen));
}

void LVHintButtonDemoPopup::OnClick_UseHint()
{
    gameplay().OnClick_UseHint();
    acceptKeyInput = false;
    FBGWindow::CloseWindow(object());
}

// --------------------------------------------------------------------------------------------- other hints

void LVHintMegaDemoPopup::SetupButton()
{
    SceneObject* group = AdsUIController::Instance()->MegaHintButtonGroup.get();
    auto* button = group ? group->getBelow<Button>(true) : nullptr;
    listenTo(button ? &button->object() : group);
}

void LVHintMegaDemoPopup::OnClick_UseHint()
{
    gameplay().OnClick_UseMegaHint();
    FBGWindow::CloseWindow(object());
}

void LVHintPickerDemoPopup::onFirstFrame() { startRoutine(start()); }

Routine LVHintPickerDemoPopup::start()
{
    // The text is hidden during the delay, while the button is set up at once and can already be
    // clicked.
    if (delayedText) delayedText->setEnabled(false);
    SetupButton();
    co_await seconds(textDelay);
    if (delayedText) delayedText->setEnabled(true);
}

void LVHintPickerDemoPopup::SetupButton()
{
    // The whole group is the target here, not the button within it; the picker's template lines up
    // its copy to match.
    listenTo(AdsUIController::Instance()->PickerHintButtonGroup.get());
}

void LVHintPickerDemoPopup::OnClick_UseHint()
{
    FBGWindow::CloseWindow(object());
    // In a game without picker hints a click just closes the window.
    if (gameplay().SupportsPickerHint()) gameplay().OnClick_UsePickerHint();
}

// ----------------------------------------------------------------------------------------------- templates

namespace {
// The speech bubble of a demo. Its tail points at the button, wherever that is, and it stays within the
// column. It comes with the real button, which some games fade in only when their board is built.
class DemoBubble : public Component {
public:
    static constexpr Vec2 size{660, 172};
    Ref<LVHintButtonDemoPopup> demo;
    Ref<SceneObject> paper, tail;
    float rise = 0; // of the button's middle above the copy's point

    void onLateFrame() override
    {
        const float x = demo->Transform_UseHint->transform().localPosition().x;
        // The distance from the button to its mirror image across the middle is 2 * |x|. The
        // bubble goes beside the button only if the gap, the paper and half of a button at the
        // mirrored place fit into that. With a hintButtonSize of 120, reach is 100 and the sum 100
        // + 660 + 60 = 820, so x must be at least 410 from the middle.
        const bool fitsBetweenCorners = 2 * std::abs(x) >= reach + size.x + hintButtonSize / 2;
        if (fitsBetweenCorners)
            standBeside(x < 0 ? 1.f : -1.f);
        else
            standAbove(x);
        // The bubble follows the real button's visibility in each frame, as that may still be
        // fading in.
        object().get<CanvasGroup>()->setAlpha(alphaOf(demo->targetButtonObject.get()));
    }

private:
    static constexpr float reach = hintButtonSize / 2 + 40, tailOut = 14;

    static float alphaOf(SceneObject* piece)
    {
        // The alphas of nested groups multiply: 0.5 within 0.5 gives 0.25. Without a target the
        // result is 1, so the bubble is fully visible.
        float alpha = 1;
        for (; piece; piece = piece->parent())
            if (const auto* group = piece->get<CanvasGroup>()) alpha *= group->alpha();
        return alpha;
    }
    void standAbove(float x)
    {
        // This is how far the paper's middle may stray from the column's middle with 30 left at
        // the edge. A column of 1000 gives 500 - 330 - 30 = 140. It must not be negative, as
        // std::clamp needs ordered limits, so the column has to be at least 720 wide.
        const float most = std::min(demo->transform().size().x, columnMost) / 2 - size.x / 2 - 30;
        // Positions count from the copy, hence the minus x. With x = 200 and a limit of 140 the
        // paper moves 60 to the left, while the tail stays over the button.
        put({std::clamp(x, -most, most) - x, rise + reach + size.y / 2}, {0, rise + reach - tailOut}, 0);
    }
    // In the row of buttons, where it covers nothing of the board.
    void standBeside(float side)
    {
        put({side * (reach + size.x / 2), rise - 12}, {side * (reach - tailOut), rise}, -90 * side);
    }
    void put(Vec2 paperAt, Vec2 tailAt, float tailAngle)
    {
        // The tail's place and angle follow from the same case as the paper's, so an unchanged
        // paper means that nothing has to be written in this frame.
        if (paperAt == paper->transform().anchoredPosition()) return;
        paper->transform().setAnchoredPosition(paperAt);
        tail->transform().setAnchoredPosition(tailAt);
        tail->transform().setAngle(tailAngle);
    }
};
}

static Text& addDemoBubble(LVHintButtonDemoPopup& demo, SceneObject& copy, float rise, const Words& words)
{
    constexpr Vec2 size = DemoBubble::size;
    SceneObject& root = addArea(copy, "Bubble");
    // Touches pass through the bubble. DemoBubble also needs this group, to set its alpha.
    root.add<CanvasGroup>().blocksInput = false;
    Text& text = addInstruction(root, words, {middle, {}, size});
    text.setFontSize(34);
    text.setBestFit(true, 30);
    text.transform().fillParent(34, 62, 34, 16);
    // The instruction's text lies on a paper of its own, and the heading goes onto the same one.
    SceneObject& paper = *text.object().parent();
    addWords(paper, {"free_hint_upper", "FREE HINT"}, 40, {top, {0, -14}, {size.x - 60, 54}});
    auto& bubble = root.add<DemoBubble>();
    bubble.demo = demo;
    bubble.paper = paper;
    bubble.tail = addPicture(root, "panel/note_tip").object();
    bubble.rise = rise;
    return text;
}

// The copy stands on a point that comes to lie over the middle of the real button, or of its whole corner.
static Text& build(SceneObject& window, LVHintButtonDemoPopup& demo, const std::string& icon,
                   const Words& words, bool overCorner)
{
    window.add<GameScreenWindow>();
    SceneObject& copy = addArea(window, "Use Hint", {middle, {}, {10, 10}});
    // The copy's point must match the middle of the target. For a single button the corner is
    // lowered by hintButtonRise, which brings the button's middle onto the point; for a whole
    // corner it stays centred.
    const HintCorner corner =
        addHintCorner(copy, "Copy", icon, {middle, {0, overCorner ? 0 : -hintButtonRise}});
    demo.Transform_UseHint = copy;
    demo.Button_UseHint = corner.button;
    demo.hintCostText = corner.price;
    // The real price must not show through.
    Image& cover = addPicture(*corner.price.object().parent(), "shape/pill");
    cover.transform().fillParent();
    cover.setColor(palette().plate.withAlpha(1));
    cover.takesInput = false;
    // At the back of its parent, the cover lies under the copy's own price but still over the real
    // one.
    cover.object().moveToBack();
    auto& light = addPicture(corner.group, "shape/glow", {middle, {0, hintButtonRise}, {380, 380}});
    light.takesInput = false;
    light.setColor(palette().glow);
    light.object().moveToBack();
    window.get<LVWindowSetting>()->backgroundType =
        LVWindowBackgroundType::DARKEN; // the board stays in sight
    // Over a whole corner the button's middle is hintButtonRise above the point, and the bubble
    // has to allow for that.
    return addDemoBubble(demo, copy, overCorner ? hintButtonRise : 0, words);
}

static void buildPlain(SceneObject& window, LVHintButtonDemoPopup& demo)
{
    build(window, demo, "hint", {"hint_demo", "Stuck? A hint shows you a letter.\nThe first one is free!"},
          false);
}
static const WindowTemplate<LVHintButtonDemoPopup> plain{buildPlain};

static void buildMega(SceneObject& window, LVHintMegaDemoPopup& demo)
{
    build(window, demo, "hint_mega",
          {"hint_mega_demo", "A mega hint shows you many letters.\nThe first one is free!"}, false);
}
static const WindowTemplate<LVHintMegaDemoPopup> mega{buildMega};

static void buildPicker(SceneObject& window, LVHintPickerDemoPopup& demo)
{
    demo.textDelay = 0.1f;
    // The returned text is the one that start() hides and shows again after textDelay.
    demo.delayedText =
        build(window, demo, "hint_picker",
              {"hint_picker_demo", "Now you can pick the letter yourself.\nThe first one is free!"}, true);
}
static const WindowTemplate<LVHintPickerDemoPopup> picker{buildPicker};
