/*
 * Small window parts that react to clicks, frames and being switched on or off. The toast and the
 * queue place end by deactivating their own object, so switching them on again starts them afresh.
 * The dialog and the debug overlay hold callbacks from their callers and drop them on closing. The
 * static entry points of the two singletons do nothing while no instance exists.
 */
#include "presentation/windows/dressing/window_helpers.h"

#include "core/date_time_cheat.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"
#include "presentation/windows/popups/connectionless_popups.h"

#include <algorithm>

void OnClickEnableWindow::OnClick()
{
    if (windowToEnable.empty() || !Monolith::Instance()) return;
    if (auto windows = ConnectionlessPopupManager::Instance())
        windows->EnableWindow(windowToEnable, 128, true);
}

void EventSystemFlyoutCloser::onFirstFrame()
{
    if (!closeTarget) closeTarget = &object();
}

// The mouse is the finger of a computer.
void EventSystemFlyoutCloser::onFrame()
{
    if (Input::touches() == 0 && !Input::mouseHeld()) return;
    const SceneObject* selected = Pointer::selected();
    logLine("click currentSelected: " + (selected ? selected->name() : "nothing"));
    // Only the selected object itself is compared, so a child of an excepted object still closes
    // the flyout.
    const bool excepted = selected && std::find(clickExceptionObjects.begin(), clickExceptionObjects.end(),
                                                selected) != clickExceptionObjects.end();
    if (!excepted && closeOnPointerClick) closeTarget->setActive(false);
}

void FlyoutMessage::onCreate() { canvasGroup = object().getOrAdd<CanvasGroup>(); }

void FlyoutMessage::onEnable()
{
    transform().setAnchoredPosition({0, -16});
    canvasGroup->setAlpha(0);
    // Joined tweens run beside the one appended before them, so the whole takes 0.3 + 2 + 0.3 =
    // 2.6 seconds. Switching the object off at the end lets the next activation play it again from
    // the start values above.
    rising = Sequence(*this)
                 .append(moveAnchoredTo(object(), {0, 0}, 0.3f))
                 .join(fadeTo(*canvasGroup, 1, 0.2f))
                 .append(moveAnchoredTo(object(), {0, 10}, 2).ease(Ease::InOutQuad))
                 .append(moveAnchoredTo(object(), {0, 16}, 0.3f).ease(Ease::InQuad))
                 .join(fadeTo(*canvasGroup, 0, 0.3f))
                 .then([this] { object().setActive(false); });
}

// Without this, a toast switched off early could still be moved and faded by its old sequence.
void FlyoutMessage::onDisable() { rising.stop(); }

void ClearFieldDialog::onCreate()
{
    button_yes->clicked.add(*this, &ClearFieldDialog::OnYesClick);
    button_no->clicked.add(*this, &ClearFieldDialog::OnNoClick);
}

void ClearFieldDialog::Setup(std::function<void()> yes, std::function<void()> no)
{
    callback_yes = std::move(yes);
    callback_no = std::move(no);
}

void ClearFieldDialog::OnYesClick()
{
    // The copy keeps the function alive during the call: the callback may call KillYourself, which
    // empties the member.
    if (auto call = callback_yes) call();
}

void ClearFieldDialog::OnNoClick()
{
    if (auto call = callback_no) call();
}

void ClearFieldDialog::KillYourself()
{
    Setup({}, {});
    object().destroy();
}

void FBGDateTimeDisplay::UpdateDateTimeDisplay()
{
    if (auto display = Instance()) display->show();
}

void FBGDateTimeDisplay::show()
{
    // The display is hidden when the clock's adjustment is exactly 0; an adjustment in either
    // direction shows it.
    uiobject->setActive(DateTimeCheat::AdjustedSeconds() != 0);
    label->setText(DateTimeCheat::GetSimulatedDate());
}

void FBGHUDWindow::SetupHUD(const std::string& name, std::function<std::string()> callbackfunc)
{
    auto hud = Instance();
    // An empty callback is ignored and doesn't close an overlay that is already shown.
    if (!callbackfunc || !hud) return;
    hud->uiobject->setActive(true);
    if (hud->title) hud->title->setText(name);
    hud->callback = std::move(callbackfunc);
}

void FBGHUDWindow::onFirstFrame()
{
    // SetupHUD may have run before the first frame; then the overlay has to stay visible.
    if (!callback) uiobject->setActive(false);
}

void FBGHUDWindow::onFrame()
{
    if (callback && nfo) nfo->setText(callback());
}

void FBGHUDWindow::CloseWindow()
{
    callback = nullptr;
    if (nfo) nfo->setText("");
    uiobject->setActive(false);
}

void WindowQueueOccupier::SetProxyAndEnable(SceneObject& proxied)
{
    // The proxy is set before activation because onFrame switches this object off when it finds
    // none.
    myProxy = &proxied;
    object().setActive(true);
}

void WindowQueueOccupier::onFrame()
{
    // `activeInScene` is asked of the proxy, and a proxy that is gone ends the wait as well.
    if (!myProxy || !myProxy->activeInScene()) object().setActive(false);
}
