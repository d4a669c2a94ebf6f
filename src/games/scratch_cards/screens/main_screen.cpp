/*
 * Builds and runs the screen where the player chooses and buys a scratch card. A session with the
 * server brings prices and balances; from then on each change runs down one chain, from the prices
 * to the choice, to what is displayed, to whether the play button is enabled. Two flags steer
 * this: `canLoadCard` is off while a card is being entered, and `hasScratched` keeps the player's
 * choice from being replaced by an automatic one. Buttons that need the server pass through
 * reachesServer first.
 */
#include "games/scratch_cards/screens/main_screen.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/start/manager_loader.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/motion/fades.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "games/scratch_cards/windows/cash_out_popup.h"
#include "games/scratch_cards/windows/settings_popup.h"
#include "games/scratch_cards/windows/video_popups.h"
#include "levels/lobby/lobby.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/reminders/review.h"

namespace ScratcherGame {

void UIScreenMain_ScratchCard::onCreate()
{
    UIScreen::onCreate();
    settingsTab->clicked.add(*this, &UIScreenMain_ScratchCard::OnClick_Settings);
    leftArrowButton->clicked.add(*this, &UIScreenMain_ScratchCard::OnClick_DecreaseCardOption);
    rightArrowButton->clicked.add(*this, &UIScreenMain_ScratchCard::OnClick_IncreaseCardOption);
    for (const auto& arrow : {leftArrowButton, rightArrowButton})
        arrow->object().setActive(false); // until a card is chosen, from which they lead on
    disabledPlayTooltipButton->clicked.add(*this, &UIScreenMain_ScratchCard::OnClick_ShowTooltip);
    const auto sweepstakes = SweepstakesController::Instance();
    // Either balance can change what is displayed and what is affordable, so both events lead to
    // both handlers.
    for (Event<>* changed : {&sweepstakes->onEmberlodesChanged, &sweepstakes->onBankCashChanged}) {
        changed->add(*this, &UIScreenMain_ScratchCard::UpdateCashValues);
        changed->add(*this, &UIScreenMain_ScratchCard::CheckCanAffordCard);
    }
    freeCashButton->OnConnectionClick =
        cashPlusButton->OnConnectionClick = [this](bool online) { HandleConnectionClick_Ads(online); };
    cashOutButton->OnConnectionClick = [this](bool online) { HandleConnectionClick_CashOut(online); };
    playButton->OnConnectionClick = [this](bool online) { HandleConnectionClick_Play(online); };
    playButton->subButtonsToControl = {leftArrowButton,
                                       rightArrowButton}; // what was tapped is what is bought
}

void UIScreenMain_ScratchCard::onFirstFrame()
{
    // Not in onCreate, because the scene creates the controller after it has filled this screen.
    ScratcherGameController::Instance()->onCardRefused.add(*this, &UIScreenMain_ScratchCard::OnCardRefused);
    if (const auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Menu);
}

// Any sync with the game server may bring other prices.
void UIScreenMain_ScratchCard::onFrame()
{
    // `pricedAt` is empty until a session has set prices, so nothing happens before that. The
    // first card's price stands for the whole list, and SetCardCosts stores the new one, which
    // ends the difference.
    if (pricedAt && *pricedAt != ScratcherGameController::ScratcherCardCost(0)) SetCardCosts();
}

void UIScreenMain_ScratchCard::Initialize()
{
    // The answer may come later, so the callback holds a Ref and tests it before use.
    SweepstakesController::Instance()->Init([self = Ref<UIScreenMain_ScratchCard>(this)] {
        if (self) self->OnSDKInitialize();
    });
}

void UIScreenMain_ScratchCard::OnSDKInitialize()
{
    SetCardCosts();
    UpdateCashValues();
    Event<>& changed = UIScreenController::Instance()->OnSceneChangeComplete;
    // This method runs again with each new session; without the removal the handlers would pile
    // up.
    changed.remove(*this); // of an earlier session
    changed.add(*this, &UIScreenMain_ScratchCard::UpdateCashValues);
    // The play button stays disabled while screens move, so it has to be judged again once they
    // stand.
    changed.add(*this, &UIScreenMain_ScratchCard::CheckCanAffordCard);
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    constexpr int level = 16; // past what other editions unlock step by step
    // Compared before the level is set below, since afterwards the condition could no longer hold.
    if (game.PlayerLevel() < level) LVReviewManager::beginFirstWeek();
    game.setPlayerLevel(level);
}

// ---------------------------------------------------------------------------------------------- the choice

void UIScreenMain_ScratchCard::SetCardCosts()
{
    // Kept undivided, as onFrame compares it with the undivided cost; the options get it divided
    // by 100.
    pricedAt = ScratcherGameController::ScratcherCardCost(0);
    for (size_t i = 0; i < myOptions.size(); i++)
        myOptions[i].SetCost(ScratcherGameController::ScratcherCardCost(int(i)) / 100);
    SetFirstScratchCard();
}

void UIScreenMain_ScratchCard::SetFirstScratchCard()
{
    if (hasScratched) {
        logLine("didn't check card affordability! True");
    } else {
        currentCardNumber = 0;
        // numberOfCards() is used as the last index, not as a count. The last card that the
        // balance covers wins, and if none is covered the first one stays chosen.
        for (int i = 0; i <= numberOfCards(); i++)
            if (myOptions[size_t(i)].getCost() <= ScratchcardUIController::ScratchCash())
                currentCardNumber = i;
    }
    UpdateScratchCard();
}

void UIScreenMain_ScratchCard::UpdateScratchCard()
{
    const ScratcherGameOption& option = myOptions[size_t(currentCardNumber)];
    currentCardDisplay->setPicture(option.getSprite());
    cardName(option.myMode).putOn(*currentCardName);
    playButtonCost->SetCurrentCost(option.getCost());
    // Hiding the arrows at both ends is what keeps `currentCardNumber` in range, as turn() doesn't
    // check it.
    leftArrowButton->object().setActive(currentCardNumber != 0);
    rightArrowButton->object().setActive(currentCardNumber != numberOfCards());
    CheckCanAffordCard();
}

void UIScreenMain_ScratchCard::turn(int step)
{
    currentCardNumber += step;
    UpdateScratchCard();
    SceneObject& card = currentCardDisplay->object();
    // Ends a bounce that is still running from a quick tap before, so that two don't scale the
    // card at once.
    stopMoves(card);
    card.transform().setScale(0.9f);
    scaleTo(card, 1, 0.3f).ease(Ease::OutBack);
    playSound("Switch");
}

void UIScreenMain_ScratchCard::CheckCanAffordCard()
{
    const auto screens = UIScreenController::Instance();
    const Decimal& cost = myOptions[size_t(currentCardNumber)].getCost();
    // A price of 0 counts as not for sale; a price equal to the balance is affordable.
    const bool affordable = cost > 0 && cost <= ScratchcardUIController::ScratchCash();
    // While this screen slides in, a card that is paid for could not be shown.
    const bool stands = screens && screens->CurrentScreenId() == id && !screens->isAnimating();
    // This is the one place that enables the button, so a change to any of these conditions must
    // lead back here.
    if (stands && canLoadCard && affordable)
        EnablePlayButton();
    else
        DisablePlayButton();
}

void UIScreenMain_ScratchCard::setPlayButton(bool enabled)
{
    playButton->setInteractable(enabled);
    // The invisible cover takes taps on a disabled button to explain what is missing. While a card
    // is being entered there is nothing to explain, so it stays off.
    disabledPlayTooltipButton->object().setActive(!enabled && canLoadCard);
}

void UIScreenMain_ScratchCard::UpdateCashValues()
{
    realCashDisplay->RefreshCurrency();
    scratchCashDisplay->RefreshCurrency();
}

void UIScreenMain_ScratchCard::OnShowing(const std::string&)
{
    DisablePlayButton();
    // OnHiding cancels this call if the screen goes away sooner.
    callLater(
        0.2f, [this] { DelayedCanLoad(); }, "DelayedCanLoad");
}

void UIScreenMain_ScratchCard::DelayedCanLoad()
{
    // Set first, because the choice below ends in CheckCanAffordCard, which reads it.
    canLoadCard = true;
    SetFirstScratchCard();
}

// ------------------------------------------------------------------------------------------------- buttons

// Without a session nothing that is earned or asked for would be booked. It is asked for again, for the next
// try.
bool UIScreenMain_ScratchCard::reachesServer(bool online)
{
    const bool session = SweepstakesController::Instance()->hasSession();
    if (online && session) return true;
    // The answer doesn't help this tap: it is refused in either case, and the message appears both
    // when offline and without a session.
    if (!session) Initialize();
    showWindow<GLXMessagePopup>(true);
    return false;
}

void UIScreenMain_ScratchCard::HandleConnectionClick_Ads(bool online)
{
    if (reachesServer(online)) OnClick_WatchVideo();
}

void UIScreenMain_ScratchCard::HandleConnectionClick_CashOut(bool online)
{
    if (reachesServer(online)) OnClick_CashOut();
}

void UIScreenMain_ScratchCard::HandleConnectionClick_Play(bool online)
{
    // `canLoadCard` is tested first, so a tap while a card is being entered brings up no message.
    if (!canLoadCard || !reachesServer(online)) return;
    DisablePlayButton();
    OnPlayButtonClicked();
}

void UIScreenMain_ScratchCard::OnPlayButtonClicked()
{
    // Stays off until the screen is shown again or the card is refused, which keeps balance events
    // from enabling the button in the meantime.
    canLoadCard = false;
    disabledPlayTooltipButton->object().setActive(false);
    playButton->WaitingStatus(true);
    // False means that the card wasn't entered: the waiting state is undone and the choice starts
    // afresh.
    if (ScratcherGameController::Instance()->EnterGameplay(currentCardNumber)) {
        hasScratched = true;
        return;
    }
    playButton->WaitingStatus(false);
    DelayedCanLoad();
}

// The card may have been paid for all the same: a new session tells what the balances are.
void UIScreenMain_ScratchCard::OnCardRefused()
{
    // Before DelayedCanLoad, which would otherwise pick a card by the balance.
    hasScratched = true; // the choice stays
    playButton->WaitingStatus(false);
    showWindow<GLXMessagePopup>(true)->SetupRefused();
    DelayedCanLoad();
    Initialize();
}

void UIScreenMain_ScratchCard::OnHiding(bool)
{
    // Drops a pending DelayedCanLoad, which would otherwise allow play on a hidden screen.
    cancelCalls();
    playButton->WaitingStatus(false);
    playButton->setInteractable(false);
}

void UIScreenMain_ScratchCard::OnClick_WatchVideo() { showWindow<GLXVideoAdsPopup>(); }
void UIScreenMain_ScratchCard::OnClick_CashOut() { showWindow<GLXCashOutPopup>(); }
void UIScreenMain_ScratchCard::OnClick_Settings() { showWindow<GLXSettingsPopup>(); }
void UIScreenMain_ScratchCard::PlayCashSound() { playSound("ScratchCashGet"); }

void UIScreenMain_ScratchCard::OnClick_ShowTooltip()
{
    if (!canLoadCard || UIScreenController::Instance()->isAnimating()) return;
    // This button has no connection state of its own, so `true` leaves just the session to be
    // tested. Without one the message takes the place of the tooltip, as the balance can't be
    // relied on.
    if (reachesServer(true)) scratchCashTooltip->fire("ShowScratchCashTooltip");
}

// ------------------------------------------------------------------------------------------------- content

static GLXCurrencyDisplay& addCurrency(SceneObject& screen, GLXCurrencyDisplay::CurrencyTypes type,
                                       const Words& name, Place place)
{
    Text& amount = addPlate(screen, "", 48, place);
    // Leaves room for the icon on the left: it starts at 10 and is 78 wide, so it ends at 88,
    // before the text at 92.
    amount.transform().fillParent(92, 4, 60, 4);
    SceneObject& plate = *amount.object().parent();
    auto& display = plate.add<GLXCurrencyDisplay>();
    display.myType = type;
    display.cashAmountLabel = amount;
    const auto icon = [&](const char* picture) -> SceneObject& {
        Image& image = addPicture(plate, picture, {leftEdge, {10, 0}, {78, 78}});
        image.keepAspect = true;
        image.takesInput = false;
        return image.object();
    };
    // Both icons lie in the same spot; the display holds them separately.
    display.bankIcon = icon("picture/chest");
    display.cashIcon = icon("coin");
    addWords(plate, name, 34, palette().onSky, {bottom, {0, -44}, {340, 42}});
    return display;
}

static void addPlayButton(UIScreenMain_ScratchCard& screen, SceneObject& object)
{
    auto& play = addNetworkedButton(object, "", ButtonKind::Primary, {bottom, {0, 330}, {600, 172}});
    play.object().setName("PLAY");
    screen.playButton = play;
    play.setText({"play_upper", "PLAY"});
    // Keeps the label clear of the cost, which takes 36 + 210 = 246 of the 250 left free on the
    // right.
    play.label->transform().fillParent(40, 10, 250, 10);
    auto& cost = addPlate(play.face->object(), "", 50, {rightEdge, {-36, 0}, {210, 90}}).object();
    screen.playButtonCost = cost.add<GLXEntryCostDisplay>();
    screen.playButtonCost->scratchCardPlayAmount = cost.get<Text>();
    // Has the place and size of the play button and is added after it, so it lies on top and
    // catches the taps while active.
    SceneObject& cover = addArea(object, "Why Not", {bottom, {0, 330}, {600, 172}});
    // Clear but needed: the image gives the button an area that can be hit.
    cover.add<Image>().setColor(Color::clear());
    auto& why = cover.add<Button>();
    why.transition = Selectable::Transition::None;
    screen.disabledPlayTooltipButton = why;

    Text& words =
        addBubble(object, {"scratch_cash_needed", "You need more scratch cash. Watch videos to earn some!"},
                  {bottom, {0, 510}, {760, 150}});
    SceneObject& bubble = *words.object().parent();
    auto& group = bubble.add<CanvasGroup>();
    group.setAlpha(0);
    // The bubble is faded out rather than deactivated, so it must let taps through even when it
    // can't be seen.
    group.blocksInput = false;
    auto& tooltip = bubble.add<Animator>();
    tooltip.state("ScratchCashTooltipIdle");
    // Fades in, stays and fades out in about three seconds, then returns to the idle state, from
    // which the trigger can start it again.
    tooltip.state("Shown", {[](SceneObject& shown) {
                                CanvasGroup& fading = *shown.get<CanvasGroup>();
                                return Sequence(shown)
                                    .append(fadeTo(fading, 1, 0.25f))
                                    .wait(2.4f)
                                    .append(fadeTo(fading, 0, 0.4f));
                            },
                            "ScratchCashTooltipIdle"});
    // The name must match the one that OnClick_ShowTooltip fires.
    tooltip.trigger("ShowScratchCashTooltip", "ScratchCashTooltipIdle", "Shown");
    screen.scratchCashTooltip = tooltip;
}

void fillMainScreen(UIScreenMain_ScratchCard& screen)
{
    using Currency = GLXCurrencyDisplay::CurrencyTypes;
    SceneObject& object = addColumn(screen.object());
    addManagers();
    screen.settingsTab = addRoundButton(object, "settings", {topLeft, {42, -50}, {}});
    screen.scratchCashDisplay = addCurrency(object, Currency::ScratchCash, {"scratch_cash", "Scratch Cash"},
                                            {top, {-110, -56}, {350, 96}});
    // Sits on the scratch cash display, which therefore has to exist first.
    auto& plus = addNetworkedButton(screen.scratchCashDisplay->object(), "", ButtonKind::Primary,
                                    {rightEdge, {30, 0}, {84, 84}});
    plus.setIcon("plus");
    plus.object().setName("More Scratch Cash");
    screen.cashPlusButton = plus;
    screen.realCashDisplay =
        addCurrency(object, Currency::RealCash, {"bank", "Bank"}, {topRight, {-40, -56}, {350, 96}});

    // This picture stands in until UpdateScratchCard puts up the chosen card.
    screen.currentCardDisplay =
        addPicture(object, "picture/card_PathToRiches", {middle, {0, 140}, {750, 950}});
    screen.currentCardDisplay->takesInput = false;
    screen.currentCardDisplay->keepAspect = true;
    screen.currentCardName =
        addWords(screen.currentCardDisplay->object(), "", 64, Color::white(), {top, {0, -46}, {600, 84}});
    // The order of the types becomes the index of a card, which also selects its price and the
    // game to enter. The costs of 0.01, 0.02 and so on last until SetCardCosts replaces them.
    for (int type = 0; type <= int(ScratcherGameType::DevilDollars); type++)
        screen.myOptions.push_back({ScratcherGameType(type),
                                    skin("picture/card_" + toText(ScratcherGameType(type))),
                                    Decimal(type + 1) / 100});
    screen.leftArrowButton = addRoundButton(object, "arrow_left", {leftEdge, {26, 140}, {}});
    screen.rightArrowButton = addRoundButton(object, "arrow_right", {rightEdge, {-26, 140}, {}});
    addPlayButton(screen, object);

    const auto tab = [&](const char* icon, const Words& words, float x) -> UGUINetworkedButton& {
        auto& button =
            addNetworkedButton(object, words, ButtonKind::Secondary, {bottom, {x, 120}, {420, 130}});
        button.setIcon(icon);
        return button;
    };
    // At 230 to each side and 420 wide, the two buttons leave a gap of 40 in the middle.
    screen.freeCashButton = tab("video", {"free_cash_upper", "FREE CASH"}, -230);
    screen.cashOutButton = tab("gift", {"cash_out_upper", "CASH OUT"}, 230);
}

} // namespace ScratcherGame
