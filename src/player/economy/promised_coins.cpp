/*
 * Keeps all promised coins as one JSON object under a single preferences key, each entry holding
 * an amount and its source. Every call reads the whole object afresh and writes it back after a
 * change, so nothing stays in memory between calls. Paying takes the promise away before the coins
 * are credited.
 */
#include "player/economy/promised_coins.h"

#include "core/storage/c_player_prefs.h"
#include "engine/base/json/json.h"
#include "engine/storage/preferences.h"
#include "player/currency_controller.h"

static constexpr const char* promisesKey = "promised_coins";

static Json loadPromises()
{
    Json stored;
    if (CPlayerPrefs::HasKey(promisesKey))
        stored = Json::parse(CPlayerPrefs::GetString(promisesKey)).value_or(Json());
    // Text that can't be parsed, or isn't an object, counts as no promises, so callers can set and
    // remove without checking.
    return stored.isObject() ? stored : Json::object();
}

void PromisedCoins::note(const std::string& what, const Decimal& coins, const std::string& source)
{
    const Json promise = Json::object({{"coins", coins.text()}, {"source", source}});
    CPlayerPrefs::SetString(promisesKey, loadPromises().set(what, promise).write());
    CPlayerPrefs::Save();
}

static std::string later(const std::string& what) { return what + " later"; }

Decimal PromisedCoins::pay(const std::string& what)
{
    const Preferences::Together promiseAndCoins(preferences());
    const Json all = loadPromises();
    // The promise under its plain name goes first. With "login" and "login later" both stored, the
    // first answer pays "login" and the next "login later".
    const std::string which = all[what].isNull() ? later(what) : what;
    const Json promise = all[which];
    drop(which);
    const Decimal coins = promise["coins"].toDecimal();
    if (coins > 0) CurrencyController::CreditBalance(coins, promise["source"].toText());
    return coins;
}

void PromisedCoins::drop(const std::string& what)
{
    Json all = loadPromises();
    if (!all.remove(what)) return;
    CPlayerPrefs::SetString(promisesKey, all.write());
    CPlayerPrefs::Save();
}

void PromisedCoins::putOff(const std::string& what)
{
    Json all = loadPromises();
    const Json promise = all[what];
    if (!all.remove(what)) return;
    // There is one put-off place for each name, so putting off a second promise replaces the
    // first.
    CPlayerPrefs::SetString(promisesKey, all.set(later(what), promise).write());
    CPlayerPrefs::Save();
}
