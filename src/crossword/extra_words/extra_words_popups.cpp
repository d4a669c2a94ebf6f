/*
 * Holds the three windows about extra words: the list of those found, an explanation, and the pot
 * that pays coins. The list and the pot both lead to the explanation through explain, and closing
 * that opens the window one came from. The pot's UpdateUI compares the stored progress with the
 * economy's target and shows either the jar still to be filled or the collect button; collecting
 * empties the pot, credits the coins and plays their animation. The last part builds each window
 * and hands its objects to the popup.
 */
#include "crossword/extra_words/extra_words_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/extra_words/reward_animation.h"
#include "crossword/main_controller.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/skeleton_graphic.h"
#include "engine/ui/layout.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

// Leads to the explanation and from there back to the window.
template <class W> static void explain(W& window)
{
    // The way back opens W anew: the old window is closed right after this, so the callback holds
    // nothing of it.
    if (auto info = LVWindowManager::Instance()->ShowUGUIMonolith<LVExtraWordsInfoPopup>())
        info->Init([] { LVWindowManager::Instance()->ShowUGUIMonolith<W>(); });
    FBGWindow::CloseWindow(window.object());
}

// ----------------------------------------------------------------------------------------- the found words

void LVExtraWordsFoundPopup::onFirstFrame()
{
    infoButton->clicked.add(*this, &LVExtraWordsFoundPopup::OnInfoClicked);
    closeButton->clicked.add(*this, &LVExtraWordsFoundPopup::OnCloseClicked);
    Initialize();
}

void LVExtraWordsFoundPopup::Initialize()
{
    if (const auto* words = ExtraWord::instance()) {
        auto sorted = words->extraWordsFound;
        std::sort(sorted.begin(), sorted.end(), alphabetical);
        wordListingLabel->setText(join(sorted, ", "));
    }
    ExtraWord::setHasViewedWordList(true);
}

void LVExtraWordsFoundPopup::OnInfoClicked() { explain(*this); }

void LVExtraWordsFoundPopup::OnCloseClicked() { FBGWindow::CloseWindow(object()); }

// ----------------------------------------------------------------------------------------- the explanation

void LVExtraWordsInfoPopup::onDisable()
{
    // The callback is taken out before it is called, so it runs at most once even if the window is
    // disabled again. With none set, nothing happens.
    if (const auto close = std::exchange(onClosePopup, {})) close();
}

// ---------------------------------------------------------------------------------------- the pot of coins

void LVExtraWordsPopup::onCreate()
{
    coinsAnim->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    button_collect->clicked.add(*this, &LVExtraWordsPopup::OnClick_Collect);
    button_info->clicked.add(*this, &LVExtraWordsPopup::OnClick_Info);
    button_close->clicked.add(*this, &LVExtraWordsPopup::OnClick_Close);
}

void LVExtraWordsPopup::UpdateUI()
{
    GameEcon& economy = App::getGameEcon();
    // OnClick_Collect pays this stored amount, so the player gets the sum that the label shows.
    // UpdateUI therefore has to run before anything is collected.
    curr_reward = economy.ExtraWordsReward;
    button_collect->setInteractable(true);
    rewardAmount->setText(formatted(curr_reward, economy.numberFormatInt));

    const int target = economy.ExtraWordsTarget(), current = Prefs::extraProgress();
    progress->target = static_cast<float>(target);
    progress->setCurrent(static_cast<float>(current));
    text_progress->setText(toText(current) + "/" + toText(target));
    // With a target of 10, a progress of 7 reads 7/10 and leaves the hint on view; 10 or 12 brings
    // the button instead, and 12 reads 12/10.
    for (const auto& object : collectable_objects) object->setActive(current >= target);
    for (const auto& object : uncollectable_objects) object->setActive(current < target);

    // The loops above have just switched the button, so its state tells whether the pot is full.
    if (!button_collect->object().active()) {
        StopExtraAnimation();
        ShowIdleAnimation();
        return;
    }
    if (idleAnimation) idleAnimation->getOrAdd<CanvasGroup>().setAlpha(0);
    if (collectAnimation) collectAnimation->setActive(true);
}

void LVExtraWordsPopup::OnClick_Collect()
{
    if (Prefs::extraProgress() < App::getGameEcon().ExtraWordsTarget()) return;
    // Locks out a second click while the coins are on their way; UpdateUI unlocks the button
    // again.
    button_collect->setInteractable(false);
    // Crediting puts everything on disk, so the pot has to be empty by then: it pays only once.
    emptyPot();
    CurrencyController::CreditBalance(curr_reward, "Extra Words");
    // Read after the credit, so the animation counts from the old balance to the new: with a
    // reward of 25 and a balance of 125 now, from 100 to 125.
    const Decimal balance = CurrencyController::GetBalance();
    coinsAnim->Play(balance - curr_reward, balance);
}

void LVExtraWordsPopup::emptyPot()
{
    if (auto* controller = MainController::instance()) controller->UpdateExtraWordProgress();
}

void LVExtraWordsPopup::OnClick_Info() { explain(*this); }

void LVExtraWordsPopup::OnClick_Close() { FBGWindow::CloseWindow(object()); }

void LVExtraWordsPopup::StopExtraAnimation()
{
    auto* figure = collectAnimation ? collectAnimation->getBelow<ExtraWordsAnimationControl>(true) : nullptr;
    if (figure) figure->StopAnimation();
}

void LVExtraWordsPopup::ShowIdleAnimation()
{
    if (idleAnimation) startRoutine(showAnima(idleAnimation->getOrAdd<CanvasGroup>()));
}

// The Ref is passed by value because the routine lives on after the call, and it is tested every
// frame in case the group has gone.
Routine LVExtraWordsPopup::showAnima(Ref<CanvasGroup> group)
{
    while (group && group->alpha() < 0.999f) {
        // Covers a fifth of the remaining way each frame: from 0 to 0.2, 0.36, 0.488 and so on.
        // Such steps only creep towards 1, so the loop ends at 0.999, after about 31 frames.
        group->setAlpha(lerp(group->alpha(), 1, 0.2f));
        co_await nextFrame();
    }
}

// ----------------------------------------------------------------------------------------------- templates

static KitButton& addInfoButton(Card& card)
{
    KitButton& info = addRoundButton(card, "info", {topLeft, {-34, 34}, {100, 100}});
    // Taken out of the card's layout, so the button keeps its corner and uses up no room among the
    // content.
    info.object().add<LayoutEntry>().ignored = true;
    return info;
}

static void buildFound(SceneObject& window, LVExtraWordsFoundPopup& popup)
{
    Card card = addCard(window, {"extra_words_upper", "EXTRA WORDS"});
    popup.closeButton = card.close;
    popup.infoButton = addInfoButton(card);
    addPicture(card, "picture/jar", {middle, {}, {200, 220}});
    popup.wordListingLabel = addParagraph(card, "", 56);
    addGap(card, 8, true);
    const std::string earned =
        Localization::Localize("extra_words_apples", "Extra words earn {0} when you finish the level.");
    addParagraph(card, formatText(earned, App::getBehavior().metaGameBehavior().GetGoldenAppleNameForGame()),
                 40);
}
static const WindowTemplate<LVExtraWordsFoundPopup> found{
    buildFound,
    [](LVExtraWordsFoundPopup& popup) { popup.wordListingLabel->setText("CAR, CARE, RACE, SCAR"); }};

static void buildInfo(SceneObject& window, LVExtraWordsInfoPopup&)
{
    Card card = addWindowCard(window, {"extra_words_upper", "EXTRA WORDS"});
    SceneObject& tiles = addArea(card, "Word", {middle, {}, {700, 150}});
    const std::string word = "EXTRA";
    // The 2 is the middle index of five letters, which puts the tiles at -272, -136, 0, 136 and
    // 272; a word of another length would need another middle. E, T and A get the "found" style, X
    // and R the "letter" one.
    for (size_t i = 0; i < word.size(); i++)
        addLetterTile(tiles, word.substr(i, 1), 122, {(static_cast<float>(i) - 2) * 136, 0},
                      i % 2 ? "letter" : "found");
    addParagraph(card,
                 {"extra_words_explanation",
                  "Some words aren't on the board but still count. They must fit an empty space."},
                 48);
    addPicture(card, "picture/jar", {middle, {}, {200, 220}});
    addParagraph(card, {"extra_words_kept", "They land in this jar and earn you a reward."}, 48);
}
static const WindowTemplate<LVExtraWordsInfoPopup> info{buildInfo, [](LVExtraWordsInfoPopup&) {}};

// The popup's methods use the buttons, labels, bar and coinsAnim set here without a test, so each
// must be filled. Only idleAnimation and collectAnimation are tested first.
void LVExtraWordsPopup::build(SceneObject& window, LVExtraWordsPopup& popup)
{
    Card card = addCard(window, {"extra_words_upper", "EXTRA WORDS"});
    popup.button_close = card.close;
    popup.button_info = addInfoButton(card);

    SceneObject& stage = addArea(card, "Jar", {middle, {}, {420, 380}});
    SceneObject& idle = addFilling(stage, "Idle");
    addPicture(idle, "picture/jar", {bottom, {0, 20}, {300, 330}});
    // Starts clear, for showAnima to fade it in.
    idle.add<CanvasGroup>().setAlpha(0);
    popup.idleAnimation = idle;
    SceneObject& full = addFilling(stage, "Full");
    auto& figure = addFilling(full, "Figure").add<SkeletonGraphic>();
    figure.setSkeleton("game/shared/figures/extra_words");
    figure.takesInput = false;
    figure.object().add<ExtraWordsAnimationControl>().skAnima = figure;
    // Stays off until UpdateUI finds the pot full.
    full.setActive(false);
    popup.collectAnimation = full;

    SceneObject& reward = addArea(card, "Reward", {middle, {}, {400, 100}});
    Image& coin = addPicture(reward, "coin", {middle, {-70, 0}, {92, 92}});
    popup.rewardAmount = addWords(reward, "", 84, {middle, {62, 0}, {170, 100}});
    popup.progress = addCountedBar(card);
    popup.text_progress = addWords(card, "", 42, {middle, {}, {300, 46}});

    SceneObject& wait = addGroup(card);
    addParagraph(wait, {"extra_words_fill", "Find extra words to fill the jar!"}, 44);
    popup.uncollectable_objects = {wait};
    KitButton& collect = addButton(card, {"collect_upper", "COLLECT"});
    popup.button_collect = collect;
    // The button must be in this list: UpdateUI reads its active state to tell a full pot.
    popup.collectable_objects = {collect.object()};
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = coin.object();
}
static const WindowTemplate<LVExtraWordsPopup> pot{&LVExtraWordsPopup::build, [](LVExtraWordsPopup& popup) {
                                                       // Raises the stored progress to the target, so that
                                                       // UpdateUI takes the branch of the full pot.
                                                       Prefs::setExtraProgress(
                                                           App::getGameEcon().ExtraWordsTarget());
                                                       popup.UpdateUI();
                                                   }};
