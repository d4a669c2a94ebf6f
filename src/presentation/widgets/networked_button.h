#pragma once

#include "presentation/kit/buttons.h"

#include <functional>
#include <string>
#include <vector>

// A button whose action needs the network: a click looks first whether the app is online, and only then the
// owner is told, with what was found. Meanwhile it shows that it waits. Build one as addNetworkedButton(card,
// "Buy").
class UGUINetworkedButton : public KitButton {
public:
    Ref<SceneObject> waitingDisplay; // shown while it waits
    std::vector<Ref<SceneObject>> hiddenWhileWaiting;
    std::vector<Ref<Button>> subButtonsToControl; // can't be pressed while it waits
    std::function<void(bool connected)> OnConnectionClick;

    // The click: nothing while another button's check is under way.
    void CheckConnectivity();

    // For owners that wait for something else.
    void WaitingStatus(bool waiting);
    void SetWaitingDisplay(bool show);
    void SetSubButtonsInteractable(bool value);
    void SetHidden(bool show);

    void onFirstFrame() override;
    void onDisable() override;

    // Nothing in the game uses this.
    void OnOtherButtonClick() { CheckConnectivity(); }

protected:
    virtual void OnStart() {}
    void show(State state, bool atOnce) override;

private:
    bool awaitingPing = false;
    std::string myName;

    void answered(bool connected);
};

// Without overlays it fades when it can't be pressed. Nothing in the game uses it.
class UGUINetworkedButtonMultiGraphic : public UGUINetworkedButton {
protected:
    void show(State state, bool atOnce) override;
};

// Its gradient fades from state to state. Nothing in the game uses it.
class UGUINetworkedGradientButton : public UGUINetworkedButton, public GradientStates {
protected:
    void show(State state, bool atOnce) override;
};

// Gives a button that was built by the kit its waiting display: three dots that take the label's place.
void addWaitingDisplay(UGUINetworkedButton& button);
template <class T = UGUINetworkedButton>
T& addNetworkedButton(SceneObject& parent, const Words& words, ButtonKind kind = ButtonKind::Primary,
                      Place place = {})
{
    T& button = addButton<T>(parent, words, kind, place);
    addWaitingDisplay(button);
    return button;
}
