#pragma once

#include "events/mystery_gift_popup.h"

class Particles;
class rotate;

// The popup of the mystery gift: a box drops in, shakes and glows; once it is opened, it bursts into a pile
// of coins.
class MRLMysteryGiftPopup : public LVMysteryGiftPopup {
public:
    Ref<SceneObject> titleGroup, radialRays;
    Ref<rotate> raysRotation;
    Ref<SceneObject> initialPosition; // its height is that from which the gift drops
    Ref<SceneObject> giftGroup;
    Ref<Particles> starParticle, glowParticle;
    Ref<SceneObject> coinGroup;
    Ref<Particles> burstParticle;
    Ref<SceneObject> rewardAmountGroup;

    void OnCollect() override;
    void onEnable() override;

private:
    void InitialSetup();
    Routine presentGift();
    Routine openGift();
};
