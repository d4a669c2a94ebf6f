#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/base/values/decimal.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_sdk.h"

// The one owner of the sweepstakes client. It turns what the server says into the two balances that the
// screens show: the player's entries, each worth a cent of scratch cash, and the bank, real money in dollars.
class SweepstakesController : public MonoSingletonSelfGenerating<SweepstakesController> {
public:
    using Completion = SweepstakesSDK::Completion;
    using Ended = SweepstakesSDK::Ended;
    std::unique_ptr<SweepstakesSDK> sweepstakes; // none when it isn't configured

    const Decimal& Emberlodes() const { return entriesBalance; }
    void setEmberlodes(const Decimal& entries);
    const Decimal& BankCash() const { return cashBalance; }
    void setBankCash(const Decimal& dollars);
    Event<> onEmberlodesChanged, onBankCashChanged; // at every set
    Event<double> onRedeemResponse;                 // the prize, in dollars
    int RateReward() const { return rateReward; }   // entries for rating the app

    bool hasSession() const { return sweepstakes && sweepstakes->Initialized(); }
    void Init(std::function<void()> initializeCallback);
    void Redeem(int num, Ended ended = {});
    void VideoWatched(Ended ended = {}) { perform("VideoWatching", std::move(ended)); }
    void RateRewardMethod(Ended ended = {}) { perform("RateReward", std::move(ended)); }
    void Payout(const SweepstakesSDK::Payee& payee, Ended ended);
    void PerformHack() { perform("QaHack"); }
    void RedeemHack(double fakePrize);
    void OnCardScratched(); // the bank shows a prize only once it is uncovered
    void OnVideoWatched();  // or another event that earns entries
    void OnSweepstakesSDKResponse(const std::string& endpoint, const Json& payload);

    void onCreate() override;

    // Nothing in the game uses these.
    const std::optional<std::vector<Json>>& EventMaps() const { return eventMaps; }
    void Perform() { perform("DemoEvent123"); }

private:
    Decimal entriesBalance, cashBalance;
    int rateReward = 0;
    std::optional<std::vector<Json>> eventMaps;

    void perform(const std::string& event, Ended ended = {});
    void takeEntries();
    void OnInitialize(const Json& payload);
    void OnRedeem(const Json& payload);
    void OnPayout(const Json& payload) const;
};
