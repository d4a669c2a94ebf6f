#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "player/economy/purchase_model.h"

#include <functional>
#include <string>
#include <vector>

// The link between the store's screen and the purchases.
class LVStoreController : public MonoSingletonSelfGenerating<LVStoreController> {
public:
    Event<const PurchaseModel&> OnStorePurchaseSuccess;
    // Whoever listens shows the failure himself; otherwise a message does and leads back to the store.
    Event<const std::string&, const std::string&> OnStorePurchaseFailed; // title, message

    static bool OpenStore(bool forceShowNext);
    static std::vector<PurchaseModel> RetrievePurchasePacks(); // of the running edition

    void Purchase(const PurchaseModel& pack);
    void HandlePurchaseSuccess(const PurchaseModel& pack);
    void HandlePurchaseFailed(const std::string& title, const std::string& message,
                              std::function<void()> onClose = {});
    void HandlePaymentPending(); // says so, and frees whatever waits for the purchase
};

// Loads the store on top of the running screen and takes it away again.
class GameStoreManager : public MonoSingletonSelfGenerating<GameStoreManager> {
public:
    using Callback = std::function<void(bool purchased)>;

    void ShowStore(Callback storeCloseCallback);
    void HandleStoreClose(bool purchased, bool runCallbacks);
    static std::string sceneName();

private:
    Callback currentStoreCloseCallback;
};
