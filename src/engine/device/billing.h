#pragma once

#include "engine/base/event.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// One purchase as the platform's store notes it.
struct StorePurchase {
    std::string productId, packageName, signature;
    std::string token;        // tells this purchase from all others; only for the store and the game server
    std::string originalJson; // the store's own record

    // None for a text that isn't such a record.
    static std::optional<StorePurchase> parse(std::string_view json);
};
// A product that the platform's store offers for in-app purchase.
struct StoreProduct {
    std::string productId;
    std::string price; // in the player's currency, to be shown
};

// The platform's in-app billing. Every answer comes as an event on a later frame, never within the call.
//
// A product that was paid for belongs to the player until the app consumes it; then it can be bought again.
// What is owned stands in every answer to `queryInventory`, also after the app or the device was restarted in
// between.
//
// On a computer nobody can be charged, so a stand-in takes its place: every product can be had for free. It
// keeps its own books beside the app's data, and the test driver can have it answer otherwise.
class Billing {
public:
    static Billing& instance();

    Event<> billingSupported;
    Event<const std::string&> billingNotSupported;
    Event<const std::vector<StorePurchase>&, const std::vector<StoreProduct>&>
        inventorySucceeded; // owned, and all asked for
    Event<const std::string&> inventoryFailed;
    Event<const StorePurchase&> purchaseSucceeded;
    Event<const std::string&, int> purchaseFailed; // the store's words, and its code
    Event<> purchasePending;                       // it succeeds when its payment comes
    Event<const StorePurchase&> consumeSucceeded;
    Event<const std::string&> consumeFailed;

    void start(const std::string& setting);
    void queryInventory(const std::vector<std::string>& productIds);
    void purchase(const std::string& productId, const std::string& payload);
    void consume(const std::string& productId);
    void enableLogging(bool on) { logs = on; }

    // --- the stand-in
    // What happens to purchases from now on. A pending one waits for its payment and is told of when that
    // comes.
    enum class Answer { Buy, Cancel, Fail, Pending };
    Answer answer = Answer::Buy;
    bool supported = true, canConsume = true;
    void payPending();
    void end(const std::string& productId); // a subscription
    std::vector<StorePurchase> owned() const;
    std::string books() const; // for people

private:
    bool logs = false;

    void pay(const std::string& productId);
    void log(const std::string& message) const;
};
