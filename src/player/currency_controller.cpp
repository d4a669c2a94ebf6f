/*
 * Sends credits and debits to the player first and raises the events afterwards, so that listeners
 * who ask for the balance get the new one.
 */
#include "player/currency_controller.h"

#include "app/app.h"
#include "player/player.h"

Event<>& CurrencyController::onBalanceChanged()
{
    // Made at the first call and shared from then on, whatever the order of start-up.
    static Event<> event;
    return event;
}

Event<Decimal>& CurrencyController::onBalanceIncreased()
{
    static Event<Decimal> event;
    return event;
}

Decimal CurrencyController::GetBalance() { return App::Player()->credits(); }

void CurrencyController::CreditBalance(const Decimal& value, const std::string& source)
{
    App::Player()->AddCredits(value, source);
    onBalanceChanged()();
    onBalanceIncreased()(value);
}

bool CurrencyController::DebitBalance(const Decimal& value, const std::string& source)
{
    // Too few coins change nothing and raise no event; a balance equal to the price is enough.
    if (GetBalance() < value) return false;
    App::Player()->AddCredits(-value, source);
    onBalanceChanged()();
    return true;
}

void CurrencyController::HandleBalanceChanged() { onBalanceChanged()(); }

void CurrencyController::Debug_SetBalance(const Decimal& value) { App::Player()->SetCredits(value); }
