/*
 * Turns amounts of coins into the text of counters and of the badge that announces arrivals. A
 * balance label works out what may be shown, less the coins held back, and hands it to a
 * TweenCoinsText, which jumps or counts there. That one remembers the amount it last wrote, and
 * the next count starts from it. The badge stands apart: it adds up what it is told and slides
 * away once no more has come for a while.
 */
#include "presentation/coins/coin_texts.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/util/text_extension.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/held_coins.h"

// ---------------------------------------------------------------------------------------------- the amount

void TweenCoinsText::show(const Decimal& value)
{
    shown = value;
    const GameEcon& econ = App::getGameEcon();
    if (coinText)
        coinText->setText(formatted(value, usingDecimal ? econ.numberFormatDecimal() : econ.numberFormatInt));
}

// Drops the delayed hiding along with the count, so a counter reused within 0.5 s of its last
// count is not hidden by it. The text keeps the amount reached.
void TweenCoinsText::HaltImmediate()
{
    tween.stop();
    cancelCalls();
}

void TweenCoinsText::Set(const Decimal& value)
{
    HaltImmediate();
    // The format is chosen only here; a Tween keeps what the last Set chose.
    usingDecimal = App::Game() == Lorvanes::GameNames::Glintcard;
    target = value;
    show(value);
}

void TweenCoinsText::Tween(const Decimal& start, const Decimal& end, float seconds)
{
    if (tween.playing() && end == target) return; // it is on its way there
    HaltImmediate();
    target = end;
    show(start);
    tween = tweenFloat(
                *this, [] { return 0.f; },
                [this, start, way = end - start](float part) {
                    // From 100 to 150, half way shows 125. The last step writes the target itself,
                    // so rounding in the product cannot leave it slightly off.
                    show(part < 1 ? start + way * Decimal(part) : target);
                },
                1, seconds)
                .ease(Ease::Linear)
                .onComplete([this] {
                    if (disableAfterTween) callLater(0.5f, [this] { object().setActive(false); });
                });
}

void TweenCoinsText::CountUp(const Decimal& end, float seconds)
{
    // Measured against the amount on display, not the target: at 150 on the way from 100 to 200,
    // 180 counts on from 150 and 120 is set at once. An end equal to the display still goes to
    // Tween while a count runs, or the old count would run past it.
    if (end < shown)
        Set(end);
    else if (end != shown || tween.playing())
        Tween(shown, end, seconds);
}

// --------------------------------------------------------------------------------------------- the balance

void CurrencyBalance::onFirstFrame()
{
    UpdateBalance();
    auto centre = NotificationCenter::DefaultCenter();
    centre.AddObserver(*this, "OnServerSync");
    centre.AddObserver(*this, "OnLVStoreClosed");
    CurrencyController::onBalanceChanged().add(*this, &CurrencyBalance::countUp);
}

// Coins may be held back, or let go, after word of them has come.
void CurrencyBalance::onLateFrame()
{
    // `holdBack` tells nobody, so the sum is looked up again here. With 500 coins and 200 of them
    // held the label shows 300; once they are let go it counts to 500.
    const Decimal now = allHeldCoins();
    if (now == heldBack) return;
    heldBack = now;
    countUp();
}

// Beneath a window's counter nobody sees it count, until the window closes in the middle of it.
void CurrencyBalance::countUp()
{
    const auto* group = object().get<CanvasGroup>();
    if (text && (!group || group->alpha() > 0))
        text->CountUp(shownBalance(), countUpTime);
    else
        UpdateBalance();
}

void CurrencyBalance::UpdateBalance()
{
    const Decimal balance = shownBalance();
    if (text)
        text->Set(balance);
    else
        CExtension::SetText(object(), formatted(balance, App::getGameEcon().numberFormatInt));
}

void CurrencyBalance::receivers(Receivers& on)
{
    on("OnServerSync", &CurrencyBalance::UpdateBalance);
    on("OnLVStoreClosed", &CurrencyBalance::UpdateBalance);
}

// ----------------------------------------------------------------------------------------------- the badge

void PlayerCoinAddedBalance::onFirstFrame()
{
    // Add may have shown the badge before its first frame, and then it must stay visible.
    if (canvasGroup && !isShowing) canvasGroup->setAlpha(0);
    if (slideOut) {
        slideOutPosition = slideOut->transform().anchoredPosition();
        slideInPosition = {0, slideOutPosition.y};
        if (!isShowing) slideOut->transform().setAnchoredPosition(slideInPosition);
    }
    punchLabel(0.2f, 0.15f);
}

void PlayerCoinAddedBalance::punchLabel(float amount, float seconds)
{
    if (!text) return;
    punch.stop();
    // A punch stopped midway may leave the label scaled, and the next would build on that.
    text->transform().setScale(1);
    punch = punchScale(text->object(), {amount, amount, amount}, seconds, 5, 8);
}

void PlayerCoinAddedBalance::Add(int count)
{
    showingValue += count;
    if (text) text->setText("+" + formatted(showingValue, "n0"));
    punchLabel(0.08f, 0.08f);
    if (!isShowing) Show();
    remainingTime = showDuration;
}

void PlayerCoinAddedBalance::Add(int count, float delay)
{
    callLater(delay, [this, count] { Add(count); });
}

void PlayerCoinAddedBalance::onFrame()
{
    if (!isShowing) return;
    remainingTime -= Time::delta();
    if (!punchedAgain && remainingTime < 0.8f * showDuration) {
        punchedAgain = true;
        punchLabel(0.2f, 0.15f);
    }
    if (remainingTime <= 0) Hide();
}

void PlayerCoinAddedBalance::slideTo(Vec2 position, float alpha)
{
    slide.stop();
    fade.stop();
    if (slideOut) slide = moveAnchoredTo(*slideOut, position, 0.25f);
    if (canvasGroup) fade = fadeTo(*canvasGroup, alpha, 0.5f);
}

void PlayerCoinAddedBalance::Show()
{
    // Partners still due back from the last Hide would otherwise reappear while the badge is out.
    cancelCalls("ShowPartners");
    isShowing = true;
    slideTo(slideOutPosition, 1);
    for (const auto& partner : opposingPartners)
        if (partner) partner->setActive(false);
}

void PlayerCoinAddedBalance::Hide()
{
    slideTo(slideInPosition, 0);
    // The partners come back only when the 0.5 s fade is over.
    callLater(
        0.5f,
        [this] {
            for (const auto& partner : opposingPartners)
                if (partner) partner->setActive(true);
        },
        "ShowPartners");
    showingValue = 0;
    isShowing = false;
}
