/*
 * Runs the two hint buttons and the reminder that draws the eye to them. The plain button shows
 * its price or "FREE", passes clicks to the board and can show a message in a bubble. The picker
 * button shows whether it is unlocked and passes clicks to the picker controller, by its type.
 * Both work out their texts in UpdateDisplay, which has to run again when prices or levels change.
 */
#include "crossword/hints/hint_button.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/word_region.h"
#include "crossword/hints/free_hint_manager_manager.h"
#include "crossword/hints/hint_picker_controller.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

static std::string price(const Decimal& cost) { return formatted(cost, App::getGameEcon().numberFormatInt); }

// ---------------------------------------------------------------------------------------------- plain hint

void LVHintButton::onFirstFrame()
{
    MyButton::onFirstFrame();
    UpdateDisplay();
    // This follows UpdateDisplay, which hides the bubble; the free hint manager may ask for one
    // here.
    if (auto free = FreeHintManagerManager::Instance()) free->DoHintButtonStartBehavior(*this);
}

void LVHintButton::UpdateDisplay()
{
    if (popUp) popUp->setActive(false);
    if (crossedOutText) crossedOutText->setText(price(App::getGameEcon().HintCostUnaltered()));
    if (crossedOutCost) crossedOutCost->setActive(false);
    CheckFreeHinting();
}

void LVHintButton::CheckFreeHinting()
{
    const auto free = FreeHintManagerManager::Instance();
    // Without a manager the hint counts as paid, and the text shows the price.
    if (hintCostText)
        hintCostText->setText(free && free->PlayerEligableFreeHint()
                                  ? Localization::Localize("free_upper", "FREE")
                                  : price(App::getGameEcon().HintCost()));
}

void LVHintButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    if (auto* board = WordRegion::instance()) board->HintClick(false);
}

void LVHintButton::SetPopup(const std::string& message, bool interactablePopup)
{
    // showBubble uses the CanvasGroup without a check, so it has to exist before the routine
    // starts.
    popUp->getOrAdd<CanvasGroup>().blocksInput = interactablePopup;
    popupText->setText(message);
    // A new message replaces a bubble that is still waiting or shown; otherwise the old routine
    // would hide the new bubble too early.
    stopRoutine(bubble);
    bubble = startRoutine(showBubble());
}

Routine LVHintButton::showBubble()
{
    // The wait of one frame comes before the first look at the window queue, so windows queued in
    // this frame still count. Without a window manager the bubble does not wait any longer.
    co_await nextFrame();
    const auto windows = LVWindowManager::Instance();
    while (windows && windows->HasQueuedWindows()) co_await nextFrame();
    CanvasGroup* group = popUp->get<CanvasGroup>();
    popUp->setActive(true);
    group->setAlpha(0);
    fadeTo(*group, 1, 0.1f);
    // The bubble stays for 3.1 seconds, fading in included, or until a touch or mouse press. Input
    // in the first 0.05 seconds is ignored.
    for (float shown = 0; shown < 3.1f;) {
        co_await nextFrame();
        shown += Time::delta();
        if (shown > 0.05f && (Input::touches() > 0 || Input::mousePressed())) break;
    }
    // The object is switched off only after the fade, as it would otherwise vanish at once.
    fadeTo(*group, 0, 0.1f).onComplete([this] { popUp->setActive(false); });
}

// --------------------------------------------------------------------------------------------- picker hint

void LVHintPickerButton::onFirstFrame()
{
    MyButton::onFirstFrame();
    UpdateDisplay();
}

void LVHintPickerButton::UpdateDisplay()
{
    const GameEcon& economy = App::getGameEcon();
    // The earlier of the two levels counts, and a negative result becomes 0: 12 and 10 give 10,
    // while -1 and 10 give 0.
    const int unlockLevel =
        std::max(0, std::min(economy.hintPickerUnlockLevel, economy.hintPickerTutorialLevel));
    const bool unlocked =
        GameEcon::IsEnabledAndLevelMet(App::getBehavior().metaGameBehavior().PlayerLevel(), unlockLevel);
    if (unlockLevelText)
        unlockLevelText->setText(formatText(
            Localization::Localize("unlock_at_level_#_upper", "UNLOCK AT LEVEL {0}"), unlockLevel));
    if (unlockedGroup) unlockedGroup->setActive(unlocked);
    if (lockedGroup) lockedGroup->setActive(!unlocked);
    if (auto* pressed = object().get<Button>()) pressed->setInteractable(unlocked);
    // While the button is locked, the cost text keeps what it held before.
    if (unlocked && hintCostText)
        hintCostText->setText(
            price(alwaysShowDiscount ? economy.HintPickerCostDiscounted() : economy.HintPickerCost()));
    if (crossedOutText) crossedOutText->setText(price(economy.HintPickerCostUnaltered()));
    for (const auto& group : {crossedOutCost, discountTimerGroup})
        if (group) group->setActive(false);
}

void LVHintPickerButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    auto picker = HintPickerController::Instance();
    switch (buttonType) {
    case HintPickerButtonType::pick:
        picker->OnHintPickButtonClicked(false);
        break;
    case HintPickerButtonType::confirm:
        picker->OnHintPickConfirmButtonClicked();
        break;
    case HintPickerButtonType::cancel:
        picker->OnHintPickCancelButtonClicked();
        break;
    case HintPickerButtonType::close:
        picker->OnHintPickCloseButtonClicked();
        break;
    }
}

// ------------------------------------------------------------------------------------------------ reminder

void HintReminderAnimation::onFirstFrame()
{
    SetNextTime();
    // The hop aims at this place, so it has to be read once, before anything moves the image.
    startPos = shineImage->transform().localPosition();
    if (startHidden && !doShakeInstead) {
        shineImage->setEnabled(false);
        // Shine fades from the present opacity, so the first one needs 0 here to come in softly.
        shineImage->setOpacity(0);
    }
}

void HintReminderAnimation::SetNextTime() { nextTime = Time::now() + idleTriggerTime; }

void HintReminderAnimation::onFrame()
{
    if (Input::touches() > 0) {
        // A touch puts the reminder off by the full idle time, counted from the last frame with a
        // finger down.
        SetNextTime();
        return;
    }
    if (Time::now() < nextTime) return;
    // The next time is set before the animation starts, so the reminder repeats at this interval
    // as long as nobody touches the screen.
    SetNextTime();
    if (doShakeInstead) {
        shineImage->setEnabled(true);
        jumpTo(shineImage->object(), startPos, 50, 2, 1).snapping();
    } else {
        startRoutine(Shine());
    }
}

// Fades in for 0.3 seconds, stays until 0.5, and fades out by 1.0. An idle time below one second
// would let two of these overlap on the same image.
Routine HintReminderAnimation::Shine()
{
    shineImage->setEnabled(true);
    opacityTo(*shineImage, 1, 0.3f).realTime();
    co_await seconds(0.5f);
    opacityTo(*shineImage, 0, 0.5f).realTime();
    co_await seconds(0.5f);
    shineImage->setEnabled(false);
}
