#pragma once

#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "presentation/coins/coin_collect_instantiator.h"

class Text;

namespace Oakumbry {

// The popup for pets that have found a home, and the coins they leave. Whoever queues it says right after
// whether all go.
class OKBPetPickupPopup : public Component {
public:
    Ref<Button> collectButton, closeButton;
    Ref<SceneObject> timerGroup;
    Ref<Text> timerText, rewardText;
    Ref<SceneObject> petGrid;
    Ref<GridCoinCollectAnimationInstantiator> coinAnimation; // none: the coins come at once
    const Template* petTemplate = nullptr;
    bool fullPickup = false;

    void Setup(bool full) { fullPickup = full; }
    void UpdateReward();
    void LoadPets();
    void ToggleCollect(bool state);
    void OnCollectButtonCollected();
    void OnCoinAnimationFinished();

    void onFirstFrame() override;

private:
    Routine countDown();
    Routine showPets();
};

} // namespace Oakumbry
