/*
 * Passes the game's requests to the sweepstakes client and brings its replies back as balances,
 * rewards and events. Most calls carry a completion that leads to OnSweepstakesSDKResponse, which
 * picks the handler by endpoint name. The client has stored the new figures by then, so the
 * handlers copy the balances from it instead of reading them from the payload. Replies to
 * initialize, redeem and perform take over the entries; the bank is taken over by OnCardScratched.
 * Init has to come first, because the client refuses the other calls without a session.
 */
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "server/device/device_id_plugin.h"

void SweepstakesController::onCreate()
{
    object().surviveLoads(); // with the session
    // make returns none for a key or secret of the wrong length, and the client then stays empty;
    // the calls below check for that.
    if (!sweepstakes)
        sweepstakes = SweepstakesSDK::make(*App::Configuration()->sweepstakesConfig,
                                           DeviceIdPlugin::GetClientVersion());
}

void SweepstakesController::setEmberlodes(const Decimal& entries)
{
    entriesBalance = entries;
    onEmberlodesChanged();
}

void SweepstakesController::setBankCash(const Decimal& dollars)
{
    cashBalance = dollars;
    onBankCashChanged();
}

void SweepstakesController::takeEntries()
{
    if (sweepstakes) setEmberlodes(sweepstakes->Entries());
}

void SweepstakesController::OnVideoWatched() { takeEntries(); }

void SweepstakesController::OnCardScratched()
{
    // Goes through text so that the decimal gets the written digits and not a binary fraction.
    // Text that can't be read gives 0.
    if (sweepstakes) setBankCash(Decimal::parse(toText(sweepstakes->Balance())).value_or(0));
}

void SweepstakesController::Init(std::function<void()> initializeCallback)
{
    if (!sweepstakes) return;
    // The callback runs after the reply is handled, so it finds the new balances. It isn't called
    // when the server reports the sweepstakes as disabled or the connection isn't allowed.
    sweepstakes->Initialize(
        [self = Ref<SweepstakesController>(this),
         callback = std::move(initializeCallback)](const std::string& endpoint, const Json& payload) {
            if (!self || !callback) return;
            self->OnSweepstakesSDKResponse(endpoint, payload);
            callback();
        });
}

static SweepstakesSDK::Completion completion(SweepstakesController& controller)
{
    // The reply may come after the controller is gone, hence the Ref and the check.
    return [self = Ref<SweepstakesController>(controller)](const std::string& endpoint, const Json& payload) {
        if (self) self->OnSweepstakesSDKResponse(endpoint, payload);
    };
}

void SweepstakesController::Redeem(int num, Ended ended)
{
    if (sweepstakes)
        sweepstakes->Redeem(num, completion(*this), std::move(ended));
    else if (ended)
        ended(false);
}

void SweepstakesController::perform(const std::string& event, Ended ended)
{
    if (sweepstakes)
        sweepstakes->Perform(event, {}, completion(*this), std::move(ended));
    else if (ended)
        ended(false);
}

void SweepstakesController::Payout(const SweepstakesSDK::Payee& payee, Ended ended)
{
    // No completion goes along, so BankCash keeps its value until the next OnCardScratched or
    // setBankCash.
    if (sweepstakes)
        sweepstakes->Payout(payee, {}, std::move(ended));
    else
        ended(false);
}

void SweepstakesController::RedeemHack(double fakePrize)
{
    takeEntries();
    logError(formatText("===HACK=== Total Prize for redeeming: {0}", fakePrize));
    onRedeemResponse(fakePrize);
}

void SweepstakesController::OnSweepstakesSDKResponse(const std::string& endpoint, const Json& payload)
{
    // A call refused for want of a session arrives here too, with its endpoint and an empty
    // payload, so the handlers must bear missing members.
    logError("got sweepstakes sdk response at endpoint: " + endpoint);
    if (endpoint == "initialize") {
        OnInitialize(payload);
    } else if (endpoint == "terminate") {
        logError("Sweepstakes API Logged Out!");
    } else if (endpoint == "redeem") {
        OnRedeem(payload);
    } else if (endpoint == "payout") {
        OnPayout(payload);
    } else if (endpoint == "coupon") {
        logError(formatText("Coupon redeemed! Entries: {0} Past: {1}", sweepstakes->Entries(),
                            sweepstakes->LastEntries()));
    } else if (endpoint == "log" || endpoint == "analytics") {
        if (payload["success"].isBoolean())
            logError(formatText("{0} success? {1}", endpoint, toText(payload["success"].toBool())));
    } else if (endpoint == "perform") {
        OnVideoWatched();
    } else if (endpoint != "amoe") {
        logError("Called " + endpoint);
    }
}

void SweepstakesController::OnInitialize(const Json& payload)
{
    logError(formatText("Sweepstakes Initialized? {0} Balance {1} Entries {2}",
                        toText(sweepstakes->Initialized()), sweepstakes->Balance(), sweepstakes->Entries()));
    // Both balances come before the check below, since a reply without event maps may still carry
    // them.
    takeEntries();
    OnCardScratched();
    if (!payload["event_maps"].isArray()) {
        logError("Event maps not in payload!");
        return;
    }
    eventMaps = payload["event_maps"].items();
    for (const Json& event : *eventMaps) {
        const std::string worth = event["entries"].toText();
        if (event["name"].toText() == "RateReward") {
            rateReward = parseInt(worth).value_or(0);
            logLine("Rate Reward value is: " + toText(rateReward));
        } else if (event["name"].toText() == "QaHack") {
            logLine("QA hack value is: " + worth);
        }
    }
}

void SweepstakesController::OnRedeem(const Json& payload)
{
    if (!payload["outcomes"].isObject()) return;
    double sum = 0;
    for (const auto& [name, outcome] : payload["outcomes"].members()) {
        // Cash of 0.25 and 2 gives 2.25; other prizes add nothing to the sum.
        if (outcome["type"].toText() == "cash")
            sum += SweepstakesSDK::money(outcome["value"].toDouble());
        else
            logError(formatText("Prize Type: {0}", outcome["type"].toText()));
    }
    // Comes before the event, so that its listeners find the entries left after redeeming.
    takeEntries();
    logError(formatText("Total Prize for redeeming: {0}", sum));
    onRedeemResponse(sum);
}

void SweepstakesController::OnPayout(const Json& payload) const
{
    if (payload.contains("serial") && payload.contains("destination"))
        logError(formatText("Payout successful! Will give {0} to {1}. Payment id: {2}",
                            sweepstakes->LastBalance(), "the player", payload["serial"].toText()));
}
