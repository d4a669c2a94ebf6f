/*
 * Lets the player give coins to their club, in one of three amounts, and shows the club's progress
 * to its next level. A click first waits for the connection check, then passes the local checks,
 * goes to the server and, after a short pause, ends in flying coins and a moved progress bar. The
 * flags _isAwaitingPing and _isAwaitingResponse keep the button in its waiting state meanwhile,
 * whatever else asks to repaint it. RefreshUI has to run before the button is painted, as it loads
 * the amounts and the time of the last contribution.
 */
#include "leagues/windows/contribution_window.h"

#include "app/app.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/screens/club_displays.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/coins/coins_gained.h"
#include "presentation/effects/flying_particles.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_template.h"
#include "store/purchase_proxy.h"
#include "store/windows/store_proxy.h"

using Contributing = ClubLevelContribution_Window;
using State = ContributeState;

void Contributing::onFirstFrame()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyGuildUpdate");
    coinsGainedAnim->OnClosedCallback = [this] { ConcludeAnimation(); };
    contributeButton->clicked.add(*this, &Contributing::ContributeButton_OnInitialClick);
    // The plain click above only marks the wait; the contribution itself starts here, once the
    // result of the connection check is known.
    contributeButton->OnConnectionClick = [this](bool connected) {
        ContributeButton_OnConnectionClick(connected);
    };
}

void Contributing::onEnable()
{
    setFramesToSkip(30);
    coinsAnimControl->Set(App::Player()->credits());
    // Comes before UpdateLogic, which needs the amounts and lastDonationTime. With an empty list
    // of amounts, the at() in SetContributeButtonState would throw. The bar is set without a
    // glide.
    RefreshUI(true);
    UpdateLogic();
}

void Contributing::onDisable()
{
    cancelCalls();
    // An answer that arrives while the window is inactive is ignored, so nothing else would clear
    // these flags, and the button would still be waiting at the next opening.
    _isAnimating = _isAwaitingResponse = _isAwaitingPing = false;
}

void Contributing::OnMyGuildUpdate()
{
    // While an answer is awaited the bar stays put; DeferredUpdate repaints after a success,
    // together with the coins.
    if (!_isAwaitingResponse) RefreshUI(false);
}

bool Contributing::atLastLevel() const
{
    const auto club = data().MyGuild();
    // Also false when the player has no club, so callers that need one test for it separately.
    return club && LeaguesEconomy::isLastLevel(club->guildLevel);
}

TimeSpan Contributing::cooldown() const
{
    // The time left until the next contribution. With an interval of 8 hours, 5 hours after the
    // last one gives 3 hours, and 9 hours after gives minus 1. Exactly zero still counts as
    // waiting, both in UpdateLogic and in CheckAllowedAndShowError.
    return LeaguesEconomy::AllowedDonationInterval - (DateTimeCheat::UtcNow() - lastDonationTime);
}

void Contributing::hideErrors()
{
    for (const auto& mark : {contributeLowCreditsError, contributeCooldownError, contributeMaxLevelError})
        mark->setActive(false);
}

void Contributing::RefreshUI(bool onEnable)
{
    const auto club = data().MyGuild();
    if (!club) return;
    lastDonationTime = data().MyProfile()->GetContributedAt();
    // One amount for each button, under the same index, so the buttons built decide how many
    // options are asked for.
    contributionValues.resize(selectionButtons.size());
    for (size_t i = 0; i < selectionButtons.size(); i++) {
        contributionValues[i] = LeaguesEconomy::GetSupportOption(static_cast<int>(i));
        choiceButtonsText[i]->setText(briefNumber(contributionValues[i]));
    }
    showChoice();
    clubNameText->setText(club->Name);
    clubLevelText->setText(toText(club->guildLevel));
    if (atLastLevel()) {
        SetSliderValue(1, onEnable);
        progressRemainingText->setText(Localization::Localize("max_club_level", "Maximum Club Level!"));
        // Set here because UpdateLogic leaves the button alone at the last level.
        SetContributeButtonState(State::MAX_LEVEL);
    } else {
        // Only the coins given since this level began count. If the level began at 1000, the club
        // has 1300 and the next level requires 500, then progress is 300, the bar stands at 0.6
        // and 200 coins remain.
        const Decimal progress =
            club->GetLeagueContributedCoins() - Guild::ProgressThisLevel(club->guildLevel);
        const Decimal needed = club->NextLevel().CoinSupportRequired();
        SetSliderValue((progress / needed).toFloat(), onEnable);
        // Progress may already have reached what is needed; the text then says 0 instead of a
        // negative number.
        progressRemainingText->setText(
            formatText(Localization::Localize("num_coins_remaining", "{0} Coins Remaining"),
                       progress < needed ? briefNumber(needed - progress) : "0"));
    }
    hideErrors();
}

void Contributing::SetSliderValue(float val, bool instant)
{
    // A glide still under way would go on writing its own values over the new one.
    stopTweens(*clubLevelSlider);
    // The bar glides only upwards. From 0.3 to 0.6 it takes 0.3 seconds, but a drop from 0.9 to
    // 0.1, as after a new level, is set at once.
    if (instant || clubLevelSlider->value() > val) return clubLevelSlider->setValue(val);
    ProgressBar* bar = clubLevelSlider.get();
    tweenFloat(
        *bar, [bar] { return bar->value(); }, [bar](float now) { bar->setValue(now); }, val, 0.3f)
        .ease(Ease::Linear);
}

void Contributing::SetContributeButtonState(State state)
{
    // A pending check or answer overrides the state asked for, so the regular UpdateLogic can't
    // enable the button in the middle of a contribution.
    if (_isAwaitingResponse || _isAwaitingPing) state = State::WAIT;
    contributeButtonLabel->setText(state == State::MAX_LEVEL
                                       ? Localization::Localize("max_level", "MAX LEVEL")
                                       : Localization::Localize("contribute_upper", "CONTRIBUTE"));
    contributeButton->setInteractable(state == State::CONTRIBUTE);
    contributeButtonOverlay->setActive(state != State::CONTRIBUTE);
    // At most one of the two groups is visible: the time in TIMER, the amount in CONTRIBUTE and
    // WAIT, neither in MAX_LEVEL.
    contributeButtonTimeGroup->setActive(state == State::TIMER);
    contributeButtonAmountGroup->setActive(state == State::CONTRIBUTE || state == State::WAIT);
    contributeButtonAmount->setColor(state == State::CONTRIBUTE ? palette().on : palette().ink);
    if (state == State::CONTRIBUTE || state == State::WAIT) contributeCooldownError->setActive(false);
    if (state != State::TIMER)
        contributeButtonAmount->setText(
            wholeNumber(contributionValues.at(static_cast<size_t>(selectedIndex))));
}

void Contributing::UpdateLogic()
{
    // At the last level RefreshUI has set the button, and without a club there is nothing to
    // contribute to.
    if (_isAwaitingResponse || atLastLevel() || !data().MyGuild()) return;
    const TimeSpan remaining = cooldown();
    if (remaining < TimeSpan()) return SetContributeButtonState(State::CONTRIBUTE);
    SetContributeButtonState(State::TIMER);
    // The hours are the total, not the part within a day: 1 day, 2 hours, 3 minutes and 4 seconds
    // reads 26:03:04.
    contributeButtonTime->setText(formatText("{0:00}:{1:00}:{2:00}", static_cast<int>(remaining.totalHours()),
                                             remaining.minutesPart(), remaining.secondsPart()));
}

void Contributing::setSelectedIndex(int index)
{
    selectedIndex = index;
    // The index must be within the amounts loaded by RefreshUI, or at() throws.
    contributeButtonAmount->setText(wholeNumber(contributionValues.at(static_cast<size_t>(index))));
    contributeLowCreditsError->setActive(false);
    showChoice();
}

void Contributing::showChoice()
{
    for (size_t i = 0; i < selectionButtons.size(); i++) {
        const bool chosen = static_cast<int>(i) == selectedIndex;
        KitButton& button = *selectionButtons[i];
        // The kind is also part of the picture names, so "good" leads to "button/good_face" and
        // "button/good_lip"; both skins must exist for each kind used here.
        button.kind = chosen ? "good" : "secondary";
        button.face->setPicture(skin("button/" + button.kind + "_face"));
        button.lip->setPicture(skin("button/" + button.kind + "_lip"));
        button.label->setColor(chosen ? Color::white() : palette().ink);
    }
}

// -------------------------------------------------------------------------------------------- contributing

void Contributing::ContributeButton_OnInitialClick()
{
    // Set before the state, so that an UpdateLogic during the check gets WAIT too.
    _isAwaitingPing = true;
    SetContributeButtonState(State::WAIT);
}

void Contributing::ContributeButton_OnConnectionClick(bool result)
{
    // Cleared first, because from here on _isAwaitingResponse takes over the blocking.
    _isAwaitingPing = false;
    if (result) return OnContributeButtonClick();
    FBGWindow::CloseWindow(object());
    if (const auto screens = LeaguesUIManager::Instance()) screens->ShowConnectionRequired();
}

void Contributing::OnContributeButtonClick()
{
    if (_isAnimating || _isAwaitingResponse) return;
    // Amount and index are fixed now. The player can still pick another option while the answer is
    // on its way, and the coins must start from the button that was paid for.
    ContributionAmountFractional = ContributionAmountCredits =
        contributionValues.at(static_cast<size_t>(selectedIndex));
    ContributionIndex = selectedIndex;
    hideErrors();
    if (!CheckAllowedAndShowError()) return;
    _isAnimating = _isAwaitingResponse = true;
    SetContributeButtonState(State::WAIT);
    // The answer may come after the window is gone, so the reference is tested before use.
    const auto answered = [me = Ref(this)](bool success) {
        if (me) me->SuccessfulContribution(success);
    };
    // What went wrong is told by the next window.
    const auto failed = [me = Ref(this)] {
        if (me) FBGWindow::CloseWindow(me->object());
    };
    data().ContributeCoins(ContributionAmountFractional, answered, failed);
}

// Tests the waiting time, then the coins, then the level, and stops at the first that fails.
// Lacking coins is answered with the store rather than an error mark: it is opened with a way back
// to this window, which then closes.
bool Contributing::CheckAllowedAndShowError()
{
    if (cooldown() >= TimeSpan()) {
        contributeCooldownError->setActive(true);
        return false;
    }
    // A balance equal to the amount is enough: 500 coins pay for an option of 500.
    if (ContributionAmountCredits > App::Player()->credits()) {
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Club_Contribute_OOC);
        const auto windows = LeaguesWindowManager::Instance();
        if (const auto store = windows->ShowUGUIMonolith<LVStoreProxy>())
            store->Init(true, reopen<Contributing>());
        FBGWindow::CloseWindow(object());
        return false;
    }
    if (atLastLevel()) {
        contributeMaxLevelError->setActive(true);
        return false;
    }
    return true;
}

void Contributing::SuccessfulContribution(bool success)
{
    // Called for either outcome, in spite of its name. An inactive window has already cleared its
    // flags in onDisable.
    if (object().activeInScene()) startRoutine(DeferredUpdate(success));
}

Routine Contributing::DeferredUpdate(bool success)
{
    co_await seconds(0.25f);
    // Must fall before RefreshUI, or SetContributeButtonState would turn MAX_LEVEL into WAIT.
    _isAwaitingResponse = false;
    if (!success) co_return;
    // The start point is moved to the chosen button each time, since each option has its own place
    // in the row.
    contributeAnimParent->transform().setPosition(
        selectionButtons.at(static_cast<size_t>(ContributionIndex))->transform().position());
    const Decimal coins = App::Player()->credits();
    coinsAnimControl->Set(coins);
    coinsGainedAnim->Play(coins, coins + ContributionAmountCredits, contributeAnimParent.get());
    // Also reads the new contribution time, from which UpdateLogic takes the countdown.
    RefreshUI(false);
}

// -------------------------------------------------------------------------------------------------- pieces

static const Template coins{"game/shared/ui/leagues rows/Coins", [](SceneObject& root) {
                                auto& coins = root.add<Particles>();
                                coins.picture = skin("coin");
                                // The coins must not fly when the object is created, only when the
                                // animation asks for them.
                                coins.loops = coins.playsAtCreation = false;
                                coins.takesInput = false;
                                coins.most = 24;
                                coins.life = 1.2f;
                                coins.speed = {150, 420};
                                coins.size = {56, 76};
                                coins.drag = 1.5f;
                            }};

// Makes an error line that starts hidden. The object is returned instead of the text, because the
// window only switches it on and off.
static SceneObject& addMark(SceneObject& card, const Words& words)
{
    Text& text = addWords(card, words, 38, palette().danger, {middle, {}, {700, 52}});
    text.object().setActive(false);
    return text.object();
}

static void build(SceneObject& window, Contributing& content)
{
    Card card = addWindowCard(window, {"contribute_upper", "CONTRIBUTE"}, 920);
    card.object.get<ColumnLayout>()->spacing = 28;
    content.clubNameText = addWritten(card, 56, palette().ink, {middle, {}, {760, 76}});
    SceneObject& row = addArea(card, "Level", {middle, {}, {760, 110}});
    Image& disc = addPicture(row, "shape/circle", {leftEdge, {}, {110, 110}});
    disc.setColor(palette().accent);
    content.clubLevelText = addWords(disc.object(), "", 54, palette().on, {middle, {}, {90, 70}});
    content.clubLevelSlider = addProgressBar(row, {rightEdge, {}, {626, 56}});
    content.progressRemainingText = addWords(card, "", 42, {middle, {}, {760, 56}});

    SceneObject& choices = addRow(card, 150, 26);
    content.choicesCanvasGroup = choices.add<CanvasGroup>();
    // The position in this loop is the option's index everywhere: in the amounts, in the labels
    // and in selectedIndex. Both lists must be filled in the same order.
    for (int i = 0; i < 3; i++) {
        KitButton& choice = addButton(choices, "", ButtonKind::Secondary, {middle, {}, {236, 150}});
        choice.object().setName("Choice " + toText(i + 1));
        choice.setSign("coin");
        choice.label->setFontSize(54);
        choice.clicked.add(content, [&content, i] { content.setSelectedIndex(i); });
        content.selectionButtons.push_back(choice);
        content.choiceButtonsText.push_back(choice.label);
    }
    content.contributeLowCreditsError = addMark(card, {"not_enough_coins", "Not enough coins"});
    content.contributeCooldownError =
        addMark(card, {"contributed_today", "You've already contributed. Come back later!"});
    content.contributeMaxLevelError = addMark(card, {"max_club_level", "Maximum Club Level!"});

    addGap(card, 4);
    auto& give = addNetworkedButton(card, {"contribute_upper", "CONTRIBUTE"}, ButtonKind::Primary,
                                    {middle, {}, {640, 180}});
    content.contributeButton = give;
    give.label->setFontSize(54);
    give.label->transform().place(top, {0, -18}, {560, 74});
    content.contributeButtonLabel = give.label;
    // Amount and time share the same spot on the button's face, which works because
    // SetContributeButtonState never shows both.
    SceneObject& amount = addArea(give.face->object(), "Amount", {bottom, {0, 18}, {300, 64}});
    content.contributeButtonAmountGroup = amount;
    addPicture(amount, "coin", {middle, {-70, 0}, {58, 58}}).takesInput = false;
    content.contributeButtonAmount = addWords(amount, "", 50, palette().on, {middle, {40, 0}, {150, 62}});
    SceneObject& time = addArea(give.face->object(), "Time", {bottom, {0, 18}, {400, 64}});
    content.contributeButtonTimeGroup = time;
    addIcon(time, "clock", 50, palette().ink, {-120, 0});
    content.contributeButtonTime = addWords(time, "", 46, palette().ink, {middle, {30, 0}, {240, 62}});
    content.contributeButtonOverlay = addFilling(give.object(), "Overlay");

    // This and the pieces below belong to the window, not the card, whose column layout would
    // otherwise arrange them among its rows.
    content.coinsAnimControl = addFilling(window, "Balance").add<GridCoinCollectAnimationInstantiator>();
    content.contributeAnimParent = addArea(window, "Coins Start", {});
    SceneObject& flight = addFilling(window, "Coins");
    auto& attraction = flight.add<ParticleAttraction>();
    // The coins end at the disc with the club's level, wherever they started.
    attraction.endPoint = disc.object();
    auto& gained = flight.add<UGUIGenericCoinsGainedAnim>();
    gained.particlesTemplate = coins.path();
    gained.particleAttractor = attraction;
    content.coinsGainedAnim = gained;
}
static const WindowTemplate<Contributing, LeaguesWindow> contribution{build};
