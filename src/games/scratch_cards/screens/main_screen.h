#pragma once

#include "engine/motion/animator.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/sweepstakes/bank.h"
#include "presentation/screens/ui_screen.h"
#include "presentation/widgets/networked_button.h"

namespace ScratcherGame {

// A kind of scratch card in the menu, with its picture and price.
struct ScratcherGameOption {
    ScratcherGameType myMode = ScratcherGameType::PathToRiches;
    Ref<Picture> myMenuSprite;
    Decimal myCost; // dollars of scratch cash

    Picture* getSprite() const { return myMenuSprite.get(); }
    const Decimal& getCost() const { return myCost; }
    void SetCost(const Decimal& cost) { myCost = cost; }
};

// The main menu, where cards are chosen and bought. The dearest one that the player can pay lies on top at
// first.
class UIScreenMain_ScratchCard : public UIScreen {
public:
    std::vector<ScratcherGameOption> myOptions; // in the order of their kinds
    Ref<GLXCurrencyDisplay> realCashDisplay, scratchCashDisplay;
    Ref<Animator> scratchCashTooltip;
    Ref<Button> settingsTab, disabledPlayTooltipButton, leftArrowButton, rightArrowButton;
    Ref<UGUINetworkedButton> cashPlusButton, freeCashButton, cashOutButton, playButton;
    Ref<GLXEntryCostDisplay> playButtonCost;
    Ref<Image> currentCardDisplay;
    Ref<Text> currentCardName;

    void OnClick_WatchVideo();
    void OnClick_CashOut();
    void OnClick_Settings();
    void OnClick_DecreaseCardOption() { turn(-1); }
    void OnClick_IncreaseCardOption() { turn(1); }
    void OnClick_ShowTooltip();

    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnHiding(bool animate) override;

    // Nothing in the game uses this.
    void PlayCashSound();

private:
    int currentCardNumber = 0;
    std::optional<Decimal> pricedAt; // the first card's cost in entries when the prices were written
    bool hasScratched = false, canLoadCard = false;

    int numberOfCards() const { return int(myOptions.size()) - 1; }
    void OnSDKInitialize();
    void SetCardCosts();
    void SetFirstScratchCard();
    void UpdateScratchCard();
    void CheckCanAffordCard();
    void EnablePlayButton() { setPlayButton(true); }
    void DisablePlayButton() { setPlayButton(false); }
    void setPlayButton(bool enabled);
    void UpdateCashValues();
    void DelayedCanLoad();
    void turn(int step);
    bool reachesServer(bool online); // says so when not
    void HandleConnectionClick_Ads(bool online);
    void HandleConnectionClick_CashOut(bool online);
    void HandleConnectionClick_Play(bool online);
    void OnPlayButtonClicked();
    void OnCardRefused();
};

void fillMainScreen(UIScreenMain_ScratchCard& screen);

} // namespace ScratcherGame
