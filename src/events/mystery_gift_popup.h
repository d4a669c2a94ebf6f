#pragma once

#include "core/mono_singleton.h"

#include <string>

class Button;
class GridCoinCollectAnimationInstantiator;
class Text;

// A line that slides in from above, stays for a moment and slides out again.
class MysteryGiftFlyoutMessage : public MonoSingleton<MysteryGiftFlyoutMessage> {
public:
    Ref<SceneObject> message_group;
    Ref<Text> message_text;
    bool isMessageShowing = false;

    bool ShowMessage(const std::string& message); // false while another one shows
    void onFirstFrame() override;

private:
    Routine slide();
};
void addMysteryGiftMessage(SceneObject& canvas);

// Shows the present, whose coins are the player's already. An edition's own popup stages how it is opened;
// once the coins have flown to the player's others it closes.
class LVMysteryGiftPopup : public Component {
public:
    Ref<Button> collectButton;
    Ref<Text> coinAmountText;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    virtual void OnCollect();
    virtual void PlayCoinsAnim();
    virtual void OnCoinsAnimFinished();

    void onCreate() override;
    void onEnable() override;
};
