/*
 * Lays out the bottom buttons, sells hints, resets the level and stops background animation on
 * slow devices. The panel checks its children in each late frame but moves them only when
 * something has changed. Both buttons go through the shared HalvorineController, so it has to
 * exist before they are created. The animation switch measures frame times until they prove too
 * long, then turns itself off.
 */
#include "games/crossword_fill/screens/bottom_panel.h"

#include "app/app.h"
#include "engine/motion/skeleton_graphic.h"
#include "engine/scene/time.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/screens/game_screen.h"
#include "games/shared/screens/background_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

// -------------------------------------------------------------------------------------------------- layout

void HVRGameBottomPanel::Recalculate(bool delay)
{
    // The delayed call comes back with false, otherwise it would put itself off again at the end
    // of each frame.
    if (delay) {
        startRoutine(recalculateLater());
        return;
    }
    const auto& now = object().children();
    std::vector<bool> shown;
    for (const SceneObject* child : now) shown.push_back(child->active());
    const Vec2 size = transform().size();
    // Children, their active flags and the size are compared with the last layout, so an unchanged
    // frame moves nothing.
    if (now.empty() || (now == children && shown == active && size == lastSize)) return;
    children = now;
    active = shown;
    lastSize = size;
    const float left = -size.x / 2 + paddingLeft, right = size.x / 2 - paddingRight;
    std::vector<SceneObject*> row;
    for (size_t i = 0; i < children.size(); i++)
        if (active[i]) row.push_back(children[i]);
    // With a width of 600 and paddings of 50, three buttons stand at -250, 0 and 250. A single one
    // takes the middle, which also avoids dividing by zero.
    for (size_t i = 0; i < row.size(); i++)
        row[i]->transform().setAnchoredPosition(
            {row.size() == 1 ? (left + right) / 2 : left + float(i) * (right - left) / float(row.size() - 1),
             0});
}

Routine HVRGameBottomPanel::recalculateLater()
{
    co_await endOfFrame();
    Recalculate(false);
}

// ------------------------------------------------------------------------------------------------- buttons

void ShowWordHint_Halvorine::onCreate()
{
    ShowWordHint::onCreate();
    UpdateDisplay();
    HalvorineController::Instance()->showWordHint = this;
}

void ShowWordHint_Halvorine::OnHintClick()
{
    const auto controller = HalvorineController::Instance();
    if (controller->GameState() != HalvorineController::CrossraveVuvuState::Playable) return;
    if (!CanPurchase()) return OpenStore();
    // The hint is given from within the sale, and the result of the sale decides between tracking
    // it and telling the player why there was none.
    if (sell([&] { return controller->GiveHint(); })) {
        App::Tracker()->track(Events::HINT_USED);
    } else if (auto* screen = findObject<UIScreenGame_Halvorine>()) {
        screen->wordTextMessage->ShowMessage(
            Localization::Localize("hvr_no_hint", "Tap a word to take it back first!"));
    }
}

void HalvorineResetButton::onCreate()
{
    if (!resetButton) resetButton = object().get<Button>();
    resetButton->clicked.add(*this, [] { HalvorineController::Instance()->ResetLevel(); });
}

// -------------------------------------------------------------------------------------------- slow devices

void HVRAnimationToggle::onFrame()
{
    const auto figures = object().allBelow<SkeletonGraphic>(true);
    if (figures.empty()) {
        logError(object().name() + " is on " + name() + " but there is no skeletonAnimator to be found",
                 this);
        setEnabled(false);
        return;
    }
    const auto screens = UIScreenController::Instance();
    // Frames outside the game screen don't count, and a stopped clock would divide by zero below.
    if (!screens || screens->CurrentScreenId() != UIScreenController::GameScreenId || Time::scale() <= 0)
        return;
    // A running mean that moves one hundredth of the way each frame. It starts at 0, so the rate
    // looks far too high at first: at a steady 10 frames a second it takes about 69 frames to drop
    // below 20. A short stutter therefore changes little.
    avg += (Time::delta() / Time::scale() - avg) * 0.01f;
    calculatedAvg = 1 / avg;
    if (calculatedAvg >= lowFPS) return;
    for (SkeletonGraphic* figure : figures) figure->timeScale = 0;
    if (const auto backgrounds = HalvorineBackgroundController::Instance()) backgrounds->enabled = false;
    setEnabled(false);
}
