/*
 * Asks for the network on each click and tells the owner the answer through `OnConnectionClick`.
 * The buttons share the pinger's single callback, `OnPingDone`: `CheckConnectivity` takes it, and
 * `answered` or `onDisable` frees it. In between the button stands in its waiting state. The
 * `show` overrides add overlays, alpha or a gradient to the look of each state.
 */
#include "presentation/widgets/networked_button.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "presentation/kit/card.h"
#include "presentation/kit/scenery.h"
#include "server/connection/network_connectivity_pinger.h"

void UGUINetworkedButton::onFirstFrame()
{
    KitButton::onFirstFrame();
    clicked.add(*this, &UGUINetworkedButton::CheckConnectivity);
    OnStart();
    // Kept for the callback, which can outlive the button and still has to name it.
    myName = name();
}

void UGUINetworkedButton::CheckConnectivity()
{
    const Ref<NetworkConnectivityPinger> pinger = NetworkConnectivityPinger::Instance();
    if (!pinger) {
        logError(name() + " can't tell whether there is a network: nothing looks for it here", this);
        // Without a pinger the owner hears at once that there is no connection, and no waiting
        // state is entered.
        if (OnConnectionClick) OnConnectionClick(false);
        return;
    }
    // A callback that is set means a ping is under way, perhaps for another button, so this click
    // is dropped.
    if (pinger->OnPingDone) return;
    WaitingStatus(true);
    awaitingPing = true;
    pinger->OnPingDone = [button = Ref(this), name = myName](bool connected) {
        if (button) {
            button->answered(connected);
            return;
        }
        logError(name +
                 " is trying to act upon network connectivity response but is already destroyed an null. "
                 "Doing nothing. Are you sure this button should be networked?");
        // Freed here because no button is left to do it; otherwise the check above would drop
        // every later click.
        if (const auto there = NetworkConnectivityPinger::Instance()) there->OnPingDone = {};
    };
    pinger->PingGoogle();
}

void UGUINetworkedButton::answered(bool connected)
{
    // Freed first: what the owner opens now may have such buttons too.
    if (const auto pinger = NetworkConnectivityPinger::Instance()) pinger->OnPingDone = {};
    awaitingPing = false;
    WaitingStatus(false);
    // Calls a copy, so the owner may replace or clear `OnConnectionClick` from within it. The
    // waiting state has ended by now, so what the owner does to the look stays.
    if (const auto told = OnConnectionClick) told(connected);
}

void UGUINetworkedButton::onDisable()
{
    KitButton::onDisable();
    WaitingStatus(false);
    // Only a button that waits may free the callback, or it would cut off another button's answer.
    // The owner of this one isn't told anything.
    if (!std::exchange(awaitingPing, false)) return;
    if (const auto pinger = NetworkConnectivityPinger::Instance()) pinger->OnPingDone = {};
}

void UGUINetworkedButton::WaitingStatus(bool waiting)
{
    setInteractable(!waiting);
    SetWaitingDisplay(waiting);
    SetSubButtonsInteractable(!waiting);
    SetHidden(!waiting);
}

void UGUINetworkedButton::SetWaitingDisplay(bool show)
{
    if (waitingDisplay) waitingDisplay->setActive(show);
}

void UGUINetworkedButton::SetSubButtonsInteractable(bool value)
{
    for (const Ref<Button>& button : subButtonsToControl)
        if (button) button->setInteractable(value);
}

// True shows the objects and false hides them, which is why `WaitingStatus` passes the opposite of
// `waiting`.
void UGUINetworkedButton::SetHidden(bool show)
{
    for (const Ref<SceneObject>& hidden : hiddenWhileWaiting)
        if (hidden) hidden->setActive(show);
}

void UGUINetworkedButton::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    // Without `useOverlay` the overlays are left as they are.
    if (useOverlay)
        for (const Ref<Image>& overlay : overlays)
            if (overlay) overlay->setEnabled(state == State::Disabled);
    KitButton::show(state, atOnce);
}

void UGUINetworkedButtonMultiGraphic::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    // A disabled button is dimmed either by overlays or by alpha, not both. The scene check is
    // repeated above because the base makes its own only after this.
    if (!useOverlay) SetAlpha(state == State::Disabled ? disabledAlpha : 1, atOnce);
    UGUINetworkedButton::show(state, atOnce);
}

void UGUINetworkedGradientButton::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    enterState(*this, state);
    UGUINetworkedButton::show(state, atOnce);
}

// The button needs its face and its final size first. A height of 100 gives dots of 15 with
// centres at -27, 0 and 27. Their delays of 0, 0.12 and 0.24 make them pulse one after another.
void addWaitingDisplay(UGUINetworkedButton& button)
{
    const float size = button.transform().size().y * 0.15f;
    SceneObject& dots = addFilling(button.face->object(), "Waiting");
    for (int i = 0; i < 3; i++) {
        Image& dot =
            addPicture(dots, "shape/circle", {middle, {float(i - 1) * size * 1.8f, 0}, {size, size}});
        dot.setColor(palette().ink);
        dot.takesInput = false;
        scaleTo(dot.object(), 0.55f, 0.35f)
            .ease(Ease::InOutSine)
            .delay(float(i) * 0.12f)
            .loops(-1, Repeat::ToAndFro);
    }
    dots.setActive(false);
    button.waitingDisplay = dots;
    // The label makes way for the dots while the button waits.
    if (button.label) button.hiddenWhileWaiting.push_back(button.label->object());
}

// For the gallery: one that can be pressed, one that waits.
static const Template sample{
    "kit/NetworkedButtons", [](SceneObject& root) {
        root.transform().fillParent();
        addScenery(root);
        Card card = addCard(root, "STORE");
        addNetworkedButton(card, "Buy");
        for (const ButtonKind kind : {ButtonKind::Primary, ButtonKind::Secondary, ButtonKind::Good})
            addNetworkedButton(card, "Waiting", kind).WaitingStatus(true);
    }};
