/*
 * Fills the weekend's card from the values it is given and plays the coins when the player
 * collects. Setup chooses between two states, goal open and goal reached, and keeps the callbacks
 * through which the popup reports back. Collecting runs the callback, then the coin animation, and
 * the end of the animation closes the window. Setup belongs before the popup is enabled, because
 * onEnable reports it as seen.
 */
#include "events/wild_weekend/wild_weekend_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "engine/base/clock.h"
#include "engine/base/values/format.h"
#include "events/deadline_text.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"
#include "presentation/windows/window_template.h"

void WildWeekendPopup::Setup(int levelsCompleted, int totalLevels, bool hasCollected,
                             const Decimal& awardAmount, DateTime eventEndDate,
                             std::function<void()> collectCallback, std::function<void()> firstSeenCallback)
{
    HandleCollectCallback = std::move(collectCallback);
    HandleFirstSeenCallback = std::move(firstSeenCallback);
    AwardAmount = awardAmount;
    const bool done = levelsCompleted >= totalLevels;
    // With 18 of 50 levels, continue and close are shown. With 50 of 50 and nothing collected,
    // collect is the only button; once collected, it stays visible but can't be pressed, and close
    // returns.
    button_collect->object().setActive(done);
    button_collect->setInteractable(done && !hasCollected);
    button_continue->object().setActive(!done);
    button_close->object().setActive(hasCollected || !done);
    amount->setText(formatted(awardAmount, App::getGameEcon().numberFormatInt));
    progress->setText(formatText("{0}/{1}", levelsCompleted, totalLevels));
    progress_bar->target = static_cast<float>(totalLevels);
    progress_bar->setCurrent(static_cast<float>(levelsCompleted));

    if (done) {
        const std::string words = formatText(
            Localization::Localize("wildweekendpopup_complete_desc",
                                   "Congratulations!\nYou've completed {0} levels!\nCollect your reward!"),
            totalLevels);
        // The card for the reached goal leaves out the first line: of the default text it shows
        // "You've completed 50 levels!" and "Collect your reward!". A translation needs at least
        // three lines for this.
        const auto lines = split(words, "\n");
        if (description_collect && lines.size() > 2)
            description_collect_text->setText(lines[1] + "\n" + lines[2]);
        else
            description->setText(words);
    } else {
        // One second more turns an end at 23:59:59 into a full hour. Before the shift to local
        // time that is midnight, so the day named can be the one after the end date.
        const DateTime deadline = toLocal(eventEndDate.addSeconds(1));
        description->setText(formatText(
            Localization::Localize("wildweekendpopup_description",
                                   "Complete {0} levels by {1} at {2} and get a huge coin reward!"),
            totalLevels, dayName(deadline), toLower(hourText(deadline))));
    }
    // Without the separate group, description serves both states and stays active.
    if (description_collect) {
        description->object().setActive(!done);
        description_collect->setActive(done);
    }
}

void WildWeekendPopup::onCreate()
{
    button_collect->clicked.add(*this, &WildWeekendPopup::OnClick_Collect);
    button_continue->clicked.add(*this, &WildWeekendPopup::OnClick_Continue);
    button_close->clicked.add(*this, &WildWeekendPopup::OnClick_Close);
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void WildWeekendPopup::onEnable()
{
    // Runs each time the popup is enabled; the handler ignores the call once the weekend is marked
    // as seen.
    if (HandleFirstSeenCallback) HandleFirstSeenCallback();
}

void WildWeekendPopup::OnClick_Continue()
{
    // In the game scene the player is already at a level, so closing is enough.
    if (SceneDictator::GetActiveSceneType() != SceneType::Game)
        App::getBehavior().metaGameBehavior().WildWeekedOnContinue();
    CloseWindow();
}

void WildWeekendPopup::OnClick_Collect()
{
    // Switched off first, so that a second press can't start the animation again.
    button_collect->setInteractable(false);
    if (HandleCollectCallback) HandleCollectCallback();
    // Read after the callback, so that the balance includes the award whether it was paid just now
    // or with the last level. A balance of 1200 with an award of 200 plays from 1000 to 1200.
    const Decimal coins = CurrencyController::GetBalance();
    coinsAnimControl->Play(coins - AwardAmount, coins);
}

void WildWeekendPopup::CloseWindow() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, WildWeekendPopup& popup)
{
    Card card = addCard(window, {"wild_word_weekend_upper", "WILD WORD WEEKEND"});
    popup.button_close = card.close;
    addPicture(card, "picture/weekend", {middle, {}, {300, 270}}).keepAspect = true;
    popup.description = addParagraph(card, "", 50);
    SceneObject& done = addGroup(card, 0);
    popup.description_collect = done;
    popup.description_collect_text = addParagraph(done, "", 50);
    SceneObject& way = addGroup(card, 12);
    popup.progress_bar = addCountedBar(way);
    popup.progress = addWords(way, "", 44);
    SceneObject& row = addRow(card, 120, 24);
    Image& coins = addPicture(row, "coin", {middle, {}, {104, 104}});
    popup.amount = addAmount(row, 84);
    popup.button_collect = addButton(card, {"collect_upper", "COLLECT"});
    popup.button_continue = addButton(card, {"continue_upper", "CONTINUE"});
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    // The animation is tied to the coin picture beside the amount.
    popup.coinsAnimControl->animParentXfm = coins.object();
}
static const WindowTemplate<WildWeekendPopup> weekend{
    build, [](WildWeekendPopup& popup) {
        // Fixed values show the state of an open goal, 18 of 50. Both callbacks are empty, which
        // onEnable and OnClick_Collect allow for.
        popup.Setup(18, 50, false, 200, DateTime(2026, 3, 8, 23, 59, 59), {}, {});
    }};
