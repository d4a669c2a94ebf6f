#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/base/values/decimal.h"

#include <map>
#include <string>
#include <vector>

class Text;
struct Words;

namespace ScratcherGame {

class ScratcherGameMode;

enum class ScratcherGameType { PathToRiches = 0, HotCash = 1, BigMoney = 2, GoldMine = 3, DevilDollars = 4 };

// One game, from the purchase of a card to the collection of its prize. The server draws the prize; the card
// only shows it.
class ScratcherGameController : public MonoSingleton<ScratcherGameController> {
public:
    Ref<SceneObject> scratchCardDisplayObj; // in which the cards are made

    Event<> onCardRefused; // no prize has come for the card that was asked for

    // False when there is no such card, it has no price or there are too few entries; nothing is sent then.
    bool EnterGameplay(int chosenMode);
    static Decimal ScratcherCardCost(int type); // entries
    void OnRedeem(double result);               // the prize in dollars
    void FinishScratching(const std::vector<Ref<Text>>& cells);
    void DisplayRewards();
    void DisplayWinningCells();
    void ExitGameplay();
    ScratcherGameMode* getCurMode() const { return currentMode.get(); }

    void onEnable() override;
    void onFrame() override;

private:
    Ref<ScratcherGameMode> currentMode;
    ScratcherGameType myType = ScratcherGameType::PathToRiches;
    std::vector<Ref<Text>> winningCells; // their labels pulse
    bool shouldEmphasizeWinnerCells = false, setUp = false;
    bool shouldShowPostgameReview = false; // the prize was worth more than the card
    bool awaitsPrize = false;

    void giveUpCard();
};

// A controller with nothing to do: a game begins with `EnterGameplay`. Nothing in the game uses it.
class ScratcherController : public Component {
public:
    void StartGame() {}
};
// Marks the scratch cards' scene, which needs no controlling. Nothing in the game uses it.
class ScratcherSceneController : public Component {};

// The template of a card: "scratch cards/GoldMine".
std::string cardTemplate(ScratcherGameType type);
Words cardName(ScratcherGameType type); // as it is printed

} // namespace ScratcherGame
