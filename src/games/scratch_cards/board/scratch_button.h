#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/decimal.h"
#include "games/scratch_cards/sweepstakes/bank.h"
#include "presentation/kit/buttons.h"

namespace ScratcherGame {

// The one button under a card: it scratches what is left, then collects what was won.
class ScratchButton : public MonoSingleton<ScratchButton> {
public:
    Ref<KitButton> button;
    Ref<Text> CoinToCollectText; // the winnings
    Ref<ScratcherBankController> myBank;

    void SetUpForScratching();
    void SetUpForCollect();
    void SetCollectText(const std::string& collectValue);
    void DisplayCollectText();
    void OnClick();
    void ExitGameplay();

    void onEnable() override;
    void onFrame() override;

private:
    bool hasScratched = false, shouldEmphasizeScratch = false, hasListener = false;
    Decimal reward;

    Routine showWinnings();
};

// The scale of what wants to be noticed, swinging with the time.
float pulse();

} // namespace ScratcherGame
