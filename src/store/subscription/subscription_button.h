#pragma once

#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"

#include <functional>
#include <string>

// Leads to the subscription's window (the golden ticket) from the store, the leagues or elsewhere.
class LVSubscriptionButton : public Component {
public:
    enum class SubButtonLocation { ordinary = 0, leagues = 1, coinStore = 2 };

    SubButtonLocation location = SubButtonLocation::ordinary;
    Ref<UGUINetworkedButton> targetButton;
    Ref<SceneObject> targetParentObject; // hidden when the window opens from an ordinary place
    Ref<SceneObject> noSubGroup, hasSubGroup;
    Ref<Text> costText, headline;
    std::string purchaseSubscriptionWindow =
        "game/shared/ui/store/LVSubscriptionPopup"; // its template within the store

    void UpdateUI();
    void onClickButton(bool connected);
    void OnStoreClosed();
    void onEnable() override;

    // Nothing in the game uses this.
    void ClickButton() { targetButton->OnOtherButtonClick(); }

private:
    void openInStore();
};

// Fills a row of a list with the ticket, what it brings and its price.
LVSubscriptionButton& addGoldenTicketOffer(SceneObject& row, LVSubscriptionButton::SubButtonLocation location,
                                           const Words& headline);

// The subscription popup's place in the window queue.
class LVSubscriptionWindowProxy : public Component {
public:
    std::string windowPrefab = "game/shared/ui/store/LVSubscriptionPopup";
    std::function<void()> onCloseAction;

    void Init(SceneObject& parent);
    void FromAutoPopup(bool dailyBonusShown);
    void OnClose();
    void onEnable() override { Init(object()); }
    void onDestroy() override;
    void receivers(Receivers& on) override { on("FromAutoPopup", &LVSubscriptionWindowProxy::FromAutoPopup); }
};
