/*
 * Ties the widgets of a contribution screen to a little state of its own: the selected choice, the
 * amounts, the last donation and three flags for work under way. The button is in one
 * ContributeState at a time, handed to SetContributeButtonState. News of the club comes in through
 * receivers() and leads to OnMyGuildUpdate, while recurring work comes through the UpdateLogic it
 * overrides.
 */
#pragma once

#include "core/util/timers.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"
#include "presentation/kit/pieces.h"

#include <vector>

// Names are enough here, since the class only holds Refs to these types; code that reaches into
// them needs their headers.
class CanvasGroup;
class GridCoinCollectAnimationInstantiator;
class KitButton;
class UGUIGenericCoinsGainedAnim;
class UGUINetworkedButton;

enum class ContributeState { MAX_LEVEL = 0, CONTRIBUTE = 1, TIMER = 2, WAIT = 3 };

// Where members give coins to raise their club's level: one of a few amounts, once a day.
class ClubLevelContribution_Window : public FrameSkipper {
public:
    Ref<Text> clubNameText, clubLevelText;
    Ref<ProgressBar> clubLevelSlider;
    Ref<Text> progressRemainingText;
    std::vector<Ref<Text>> choiceButtonsText;
    std::vector<Ref<KitButton>> selectionButtons;
    Ref<Text> contributeButtonLabel;
    Ref<SceneObject> contributeButtonAmountGroup;
    Ref<Text> contributeButtonAmount;
    Ref<SceneObject> contributeButtonTimeGroup;
    Ref<Text> contributeButtonTime;
    Ref<UGUINetworkedButton> contributeButton;
    Ref<SceneObject> contributeButtonOverlay; // where it can't be pressed
    Ref<SceneObject> contributeLowCreditsError, contributeCooldownError, contributeMaxLevelError;
    Ref<SceneObject> contributeAnimParent; // where the coins set out
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    Ref<UGUIGenericCoinsGainedAnim> coinsGainedAnim;
    Ref<CanvasGroup> choicesCanvasGroup;

    void setSelectedIndex(int index);
    bool isAnimating() const { return _isAnimating; }

    void RefreshUI(bool onEnable);
    void SetSliderValue(float val, bool instant);
    void SetContributeButtonState(ContributeState state);
    void UpdateLogic() override;
    bool CheckAllowedAndShowError();
    void ContributeButton_OnInitialClick();
    void ContributeButton_OnConnectionClick(bool result);
    void OnContributeButtonClick();
    void SuccessfulContribution(bool success);
    Routine DeferredUpdate(bool success);
    // Only clears what isAnimating() reports; it redraws nothing by itself.
    void ConcludeAnimation() { _isAnimating = false; }
    void OnMyGuildUpdate();

    void onFirstFrame() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override
    {
        // The notification is matched by its text, so the compiler won't notice if it gets another
        // name elsewhere.
        on("OnMyGuildUpdate", &ClubLevelContribution_Window::OnMyGuildUpdate);
    }

    // Nothing in the game uses these.
    int SelectedIndex() const { return selectedIndex; }
    void setIsAnimating(bool animating) { _isAnimating = animating; }

private:
    // Index 1 is the second entry of a vector, so the window doesn't start on the first choice.
    int selectedIndex = 1;
    bool _isAnimating = false, _isAwaitingResponse = false, _isAwaitingPing = false;
    std::vector<Decimal> contributionValues;
    DateTime lastDonationTime;
    Decimal ContributionAmountFractional, ContributionAmountCredits;
    // -1 is no index of a vector, so it can't be taken for a stored choice.
    int ContributionIndex = -1;

    TimeSpan cooldown() const; // below 0: over
    bool atLastLevel() const;
    void hideErrors();
    void showChoice();
};
