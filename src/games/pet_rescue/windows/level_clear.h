#pragma once

#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "games/pet_rescue/rules/pet_kinds.h"

#include <vector>

class ProgressBar;
class Text;

namespace Oakumbry {

class OKBCapturedPetDisplay;
class OKBShelterInventory;

// The window after a won level: how far the chapter is, and which pets were rescued. One of them goes to the
// shelter; for coins the player may swap it for another one. Opened again for the same level it shows those
// that are left.
class OKBLevelClear : public Component {
public:
    Ref<SceneObject> upperGroup, centerGroup, levelDisplay, chapterDisplay;
    Ref<Text> chapterText, progressText;
    Ref<ProgressBar> progressSlider;
    Ref<SceneObject> petCapturedTransform;
    const Template* petCapturedTemplate = nullptr;
    Ref<SceneObject> continueButton, nextLevelButtons;
    Ref<Button> tryAgainButton;
    Ref<Text> tryAgainPrice;
    Ref<SceneObject> shelterInventoryTransform;
    const Template* shelterInventoryTemplate = nullptr;

    // What the chapter's bar shows before and after a level.
    struct Progress {
        int chapter;
        float before, after;
        bool chapterDone;
    };
    static Progress progressOf(int level);
    static int percent(float part) { return static_cast<int>(part * 100); }

    OKBCapturedPetDisplay& addPet(int count); // as large as so many can be together
    void OnContinueButtonClicked();
    void OnNextLevelButtonClicked();
    void OnTryAgainButtonClicked();

    void onEnable() override;
    void onDisable() override;
    void onFirstFrame() override;

    // Nothing in the game uses this.
    void OnShelterInventoryClicked() {}

private:
    std::vector<OakumbryType>* petList = nullptr; // the game mode's own
    std::vector<Ref<OKBCapturedPetDisplay>> petDisplayList;
    Ref<OKBShelterInventory> petInventory;

    Routine showProgress(float before, float after);
    Routine showPets();
    void showPercent(float part);
    void adoptRandomPet();
    void offerRoom(); // in a shelter that is full
    void offerNextLevel();
    void refreshSwap();
};

} // namespace Oakumbry
