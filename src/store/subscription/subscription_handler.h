#pragma once

#include "engine/base/event.h"
#include "engine/base/values/date_time.h"
#include "player/default_handler.h"
#include "player/economy/purchase_model.h"
#include "store/pipeline/native_purchase.h"

#include <functional>
#include <optional>
#include <string>

class JsonDictionary;

// A subscription as the game server knows it. Its times are seconds since 1970.
struct SubscriptionModel : JsonSerializable<SubscriptionModel> {
    std::string InternalId, packageName, token, purchaseId;
    Decimal collected_at, expire_at, start_at;

    DateTime collectedTime() const;
    DateTime expireTime() const;

    void ParseJsonDic(const JsonDictionary& record);
    bool isEqual(const NativePurchase& purchase) const { return token == purchase.token; }
    std::string ToString() const { return Serialize(true); }
    static void fields(FieldList<SubscriptionModel>& field);

    // Nothing in the game uses this.
    DateTime startTime() const;
};

// The subscription, called the golden ticket: coins for every day and more golden apples, renewed each week.
// The platform's store takes the money, the game server says until when the ticket is good and what it
// brings.
//
// A ticket that the store sells or renews is good for a week at once. If the game server couldn't be told of
// it, it is told with its next reply, after a restart too. Likewise a day's coins whose answer was lost come
// with the next word of the server: `onSubscriptionCollectAttempt` may be raised when nobody has asked.
class SubscriptionHandler : public DefaultHandler<SubscriptionHandler> {
public:
    static constexpr const char* CURRENT_SUBSCRIPTION_KEY = "current_subscription";

    Event<bool> onSubscriptionCollectAttempt, onSubscriptionPurchaseComplete;

    int getDailyCoinAmount() const { return _dailyCoinAmount; }
    float getPointMultiplier() const { return _pointMultiplier; }
    const std::optional<SubscriptionModel>& getCurrentModel() const { return currentSubscription; }
    bool IsActive() const;
    bool CanCollect() const; // today's coins

    void ProcessPurchase(const NativePurchase& purchase);
    void RegisterPurchase(PurchaseModel& model);
    void GetSubscription();
    void CollectSubscription();
    void OnServerResponded();
    void SaveSubscription();
    void LoadCurrentSubscription();
    void UpdateNextSubscription();

    void onCreate() override;
    void receivers(Receivers& on) override
    {
        on("OnServerResponded", &SubscriptionHandler::OnServerResponded);
    }

protected:
    void AwakeLogic() override { Initialize(); }

private:
    std::optional<PurchaseModel> currentPurchase;
    std::optional<SubscriptionModel> currentSubscription;
    DateTime lastUpdated;
    bool subscriptionUpdated = false, econUpdated = false; // what the server has told since it was last asked
    bool pendingSubscription = false;                      // the server doesn't know of the purchase yet
    // When a day's coins were asked for: by the request that is under way, and by one whose answer was lost.
    std::optional<Decimal> collectingSince, unansweredAt;
    int _dailyCoinAmount = 1000;
    float _pointMultiplier = 2;

    void Initialize();
    void tellServer();
    void setPending(bool pending);
    void noteTicket(const std::string& id, const NativePurchase& purchase);
    void askServer(std::function<void(bool paid)> done);
    bool OnGetSubscription(const Json& reply);
    void OnCollectSubscription(const Json& reply);
    void saveOpenCollection();
    void takeEconomy(const JsonDictionary& economy);
    bool takeSubscription(const JsonDictionary& record);
};
