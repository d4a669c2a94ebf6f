#pragma once

#include "core/notification_center.h"
#include "crossword/board/word_region_base.h"
#include "events/alphabet/alphabet2_manager.h"
#include "presentation/kit/pieces.h"

#include <deque>
#include <optional>
#include <string>
#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class KitButton;
class Particles;
class Template;
class TweenCoinsText;

Color colorOf(Alphabet2Manager::Rarity rarity);
std::string nameOf(Alphabet2Manager::Rarity rarity); // "SUPER RARE"

// The tile on a cell of the board. Its colour tells how rare the letter is.
class AlphabetTile : public Component {
public:
    Ref<Image> bgImage;
    bool matchParentScale = false;
    bool useParentLetter = false, useVideoLetter = false; // else that of the level's tile

    void Setup(Alphabet2Manager::Rarity rarity, Vec3 scale);
    void onFirstFrame() override;
};

// The words of a collection, as far as their letters are there. Only to be looked at.
class AlphabetWordRegion : public WordRegionBase {
public:
    const Template *lineTemplate = nullptr, *cellTemplate = nullptr;
    std::vector<std::string> words, progress;

    void Setup(const std::vector<std::string>& collection, const std::vector<std::string>& records);
    static std::vector<std::string> GetLevelProgress(const std::vector<std::string>& records,
                                                     const std::vector<std::string>& ordered);
    LineWord* lineOf(const std::string& word) const;

private:
    Routine build();
};

// Receives a collected tile, and tells how full the box is. A full one waits there to be opened.
class LVAlphabetCollectionFlyout : public Component {
public:
    Ref<SceneObject> banner, progress, complete, flyToPos;
    Ref<ProgressBar> progressSlider;
    Ref<Text> sliderLabel;
    Ref<Button> completeButton;
    bool PlayAnimation = true; // off: shows at once how things are
    float delayBeforeClose = 4;

    void UpdateUI();
    void onLevelComplete();
    void onAnotherSceneLoaded(SceneType type);
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override;

private:
    std::optional<int> queuedAtFirst; // windows, itself included
    RoutineHandle closing;
    void show(int letters);
    void receiveTile();
    void close();
    Routine CloseAfterDelay();
    static void openBox();
    void ShowPopupAfterDelay();
};

// A letter of the box.
class AlphabetBoxItem : public Component {
public:
    Ref<Text> rarityLabel;
    Ref<Cell> cell;

    void Setup(const std::string& letter);

    // Nothing in the game uses this.
    Cell* GetCell() const { return cell.get(); }
};

// The popup of a full box. Its letters fly to their places, one after the other. All of it has been settled
// and saved before it is seen.
class LVAlphabetCollectionBoxPopup : public Component {
public:
    const Template* boxItem = nullptr;
    Ref<SceneObject> boxItemsParent, flyLayer, rewardRow;
    Ref<AlphabetWordRegion> wordRegion;
    Ref<TweenCoinsText> rewardAmount;
    Ref<Button> continueButton;
    std::deque<Ref<AlphabetBoxItem>> alphabetBoxItems;

    void onClick_ContinueButton();
    void onFirstFrame() override;

private:
    struct Placing {
        std::string letter, word;
        int index = 0;
        bool duplicate = false;
        Decimal rewardThen;
    };
    std::vector<Placing> placings;
    void settle();
    Routine AnimateCollecting();
};

// The popup that shows how far the collection is; a complete one pays here.
class LVAlphabetCollectionPopup : public Component {
public:
    Ref<SceneObject> progressWindow, completeWindow;
    Ref<AlphabetWordRegion> wordRegion, wordRegionComplete;
    Ref<ProgressBar> progressSlider;
    Ref<Text> sliderLabel, rewardAmount, rewardAmountComplete;
    Ref<Button> collectButton;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;
    Ref<Particles> collectParticle;

    void Setup();
    void onClick_Collect();
    void OnCoinsAnimFinished() { Setup(); }
    void onCreate() override;
    void onFirstFrame() override { Setup(); }

private:
    Routine PlayCelebrationAnimation(Decimal reward);
};

// The lobby's button for the collection, with a lock until the player's level is high enough.
class AlphabetLobbyButton : public Component {
public:
    Ref<KitButton> button, lockedButton; // one of them shows
    Ref<SceneObject> lockedTooltip;
    Ref<Text> lockText;

    void onClick_Button();
    void OnDeferredReady();
    void onCreate() override;
    void onEnable() override { OnDeferredReady(); }
    void onFirstFrame() override { OnDeferredReady(); } // after a minigame the managers are made anew
    void receivers(Receivers& on) override { on("OnDeferredReady", &AlphabetLobbyButton::OnDeferredReady); }

private:
    RoutineHandle tooltip;
    Routine ShowToolTip();
};
void addAlphabetLobbyButton(SceneObject& canvas);
