/*
 * Sells and plays the mega hint. OnMegaHintPressed checks, takes the coins, counts the use and
 * starts CoolMegaHint, which first reveals the letters on the board and then animates them one
 * after another. From the start of that routine to its end canHint is false both here and on the
 * board, so another press meanwhile does nothing. The button only shows the price and passes its
 * presses on as paid ones.
 */
#include "crossword/hints/mega_hint.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/time.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/cameras/screen_overlay.h"
#include "social/analytics/tracker_manager.h"
#include "store/offers/out_of_coins.h"

#include <algorithm>
#include <numbers>

void LVMegaHintController::OnMegaHintPressed(bool freeHint)
{
    const Decimal& cost = App::getGameEcon().HintMEGACost();
    WordRegion* board = WordRegion::instance();
    // Comes before the check of the balance, so a press during a running hint or on a finished
    // board does not bring up the coin offer.
    if (!canHint || !board || board->GetFirstIncompleteWord().empty()) return;
    if (!freeHint && CurrencyController::GetBalance() < cost) {
        offerCoins(TrackerPurchasePoints::Game_HMG_OOC);
        return;
    }
    Words candidates;
    for (const auto& line : board->getLines())
        if (!line->isShown) candidates.push_back(line);
    if (candidates.empty()) return; // nothing is hidden, so nothing is paid
    if (!freeHint) CurrencyController::DebitBalance(cost, "Mega Hint");
    // One mega hint is entered twice in the level's hint count, whether free or paid.
    for (int counted = 0; counted < 2; counted++)
        Prefs::AddToNumHint(Prefs::currentWorld(), Prefs::currentChapter(), Prefs::currentLevel());
    Prefs::setHasUsedHintMega(true);
    if (auto* controller = MainController::instance()) {
        controller->setHintsUsedMega(controller->HintsUsedMega() + 1);
        if (freeHint) controller->setFreeHintsUsed(true);
    }
    // Free hints stay out of the notification, the tracking and HintsUsedOnCurrentChapter, which
    // MainController compares with a threshold at the end of a chapter.
    if (!freeHint) {
        NotificationCenter::DefaultCenter().PostNotification(this, "OnHintUsed");
        App::Tracker()->track("Mega Hint");
        App::Player()->Properties().HintsUsedOnCurrentChapter++;
    }
    // Locks both before the routine starts; its last line unlocks them.
    canHint = board->canHint = false;
    startRoutine(CoolMegaHint(std::move(candidates), freeHint));
}

Routine LVMegaHintController::CoolMegaHint(Words candidates, bool tutorial)
{
    WordRegion* board = WordRegion::instance();
    std::vector<Ref<Cell>> chosen;
    std::vector<Ref<SceneObject>> rays;
    // With 5 letters and 8 words each drawn word leaves the list, so five words get one letter
    // each. With 3 words of many hidden letters the first two draws keep their word (5 > 3, 4 >
    // 3), and the last three go to three different words. The loop ends early when the candidates
    // run out.
    for (int remaining = numMegaHints; remaining > 0 && !candidates.empty();) {
        co_await endOfFrame();
        const auto place = static_cast<size_t>(sharedRandom().range(0, static_cast<int>(candidates.size())));
        const Ref<LineWord> word = candidates[place];
        // Gathered anew after each wait, as the board may have changed since the candidates were
        // listed. A word without hidden cells is dropped and uses up none of the letters.
        std::vector<Ref<Cell>> hidden;
        for (const auto& cell : word->cells)
            if (!cell->isShown) hidden.push_back(cell);
        if (hidden.empty()) {
            candidates.erase(candidates.begin() + static_cast<long>(place));
            continue;
        }
        const Ref<Cell> cell = sharedRandom().pick(hidden);
        // As long as there are words enough, each gets one letter.
        if (hidden.size() == 1 || remaining <= static_cast<int>(candidates.size()))
            candidates.erase(candidates.begin() + static_cast<long>(place));
        chosen.push_back(cell);
        if (tutorial) rays.push_back(addRay(*cell));
        word->ShowHint(cell.get());
        // ShowHint has dealt with the cell; its letter is switched off again so that CellAnimation
        // can bring it in later.
        cell->getLetter()->setActive(false);
        board->MegalHint(*word, *cell);
        // Drops a word that this letter has completed. Erasing by value does no harm if the word
        // has already left the list above.
        if (word->isShown) std::erase(candidates, word);
        remaining--;
    }
    if (tutorial) co_await seconds(0.6f);
    // Each animation is awaited before the next begins. At 0.1 seconds each for flight and pop,
    // five letters take about one second.
    for (const auto& cell : chosen) co_await CellAnimation(cell);
    if (tutorial) {
        co_await seconds(0.6f);
        if (auto overlay = ScreenOverlay::Instance()) overlay->ToggleDarkener(false);
        for (const auto& ray : rays) ray->destroy();
        // Removes the canvases that addRay put on the cells, so they are sorted with the rest of
        // the board again.
        for (const auto& cell : chosen)
            if (auto* canvas = cell->object().get<Canvas>()) canvas->destroy();
    }
    canHint = board->canHint = true;
}

SceneObject& LVMegaHintController::addRay(Cell& cell)
{
    // The cell needs its own sorting to stand out in the tutorial. The ray, 2.5 times as large as
    // the cell, goes behind the cell's other children so that it does not cover the letter.
    auto& canvas = cell.object().getOrAdd<Canvas>();
    canvas.ownSorting = true;
    canvas.sortingLayer = "Immediate";
    canvas.order = 1;
    auto& ray = cell.object().add("Ray");
    ray.transform().setSizeDelta(cell.transform().size());
    ray.transform().setScale(2.5f);
    auto& image = ray.add<Image>();
    image.setPicture(raySprite.get());
    image.setColor(Color::fromHex("#ffeb04"));
    image.takesInput = false;
    ray.moveToBack();
    return ray;
}

// The letter comes in from afar, and the cell pops.
Routine LVMegaHintController::CellAnimation(Ref<Cell> cell)
{
    SceneObject& letter = *cell->getLetter();
    // The board may move meanwhile, and the cell with it.
    const Vec3 rest = cell->transform().localPosition();
    const auto home = [&] { return Vec3(cell->object().parent()->transform().toWorld(rest.xy())); };
    const float turn = sharedRandom().range(0.f, 2 * std::numbers::pi_v<float>);
    const Vec3 away = Vec3(std::cos(turn), std::sin(turn)) * 5;
    letter.transform().setPosition(home() + away);
    letter.setActive(true);
    for (float time = 0; time < TimePerAnim; time += Time::delta()) {
        co_await endOfFrame();
        letter.transform().setPosition(lerp(away, home(), std::min(1.f, time / TimePerAnim)));
    }
    // The loop ends before the fraction reaches 1, so the letter is put exactly in its place here.
    letter.transform().setPosition(home());
    for (float time = 0; time < timePerSecondary; time += Time::delta()) {
        co_await endOfFrame();
        const Vec3 shake(sharedRandom().range(-0.05f, 0.05f), sharedRandom().range(-0.05f, 0.05f));
        cell->transform().setPosition(home() + shake);
        cell->transform().setScale(lerp(2, 1, std::min(1.f, time / timePerSecondary)));
    }
    // The shaking leaves the cell up to 0.05 off on each axis and its scale a little above 1; both
    // are set back exactly. The local position is used because the board may have moved.
    cell->transform().setAngle(0);
    cell->transform().setLocalPosition(rest);
    cell->transform().setScale(1);
    letter.transform().setPosition(home());
}

void LVMegaHintButton::onEnable()
{
    // The parent is the whole corner, so the price plate disappears together with the button.
    if (!App::getBehavior().gameplayBehavior().SupportsMegaHint() && object().parent())
        object().parent()->setActive(false);
}

void LVMegaHintButton::onFirstFrame()
{
    MyButton::onFirstFrame();
    UpdateDisplay();
}

void LVMegaHintButton::UpdateDisplay()
{
    const GameEcon& economy = App::getGameEcon();
    auto price = [&](const Decimal& cost) { return formatted(cost, economy.numberFormatInt); };
    if (hintCostText)
        hintCostText->setText(
            price(alwaysShowDiscount ? economy.HintMEGACostDiscounted() : economy.HintMEGACost()));
    // addMegaHint sets only hintCostText; the crossed-out parts are optional and skipped when
    // null.
    if (crossedOutText) crossedOutText->setText(price(economy.HintMEGACostUnaltered()));
    if (crossedOutCost) crossedOutCost->setActive(false);
}

void LVMegaHintButton::OnButtonClick() { LVMegaHintController::Instance()->OnMegaHintPressed(false); }
