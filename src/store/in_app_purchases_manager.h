#pragma once

#include <functional>
#include <string>

// The connection to the platform's store. On a computer there is none: nothing can be bought, so nothing is
// there to restore either.
class InAppPurchasesManager {
public:
    static InAppPurchasesManager& Instance();

    bool Initialized() const { return ready; }
    void Init(const std::string& key);
    void RestorePreviousPurchases() {}

    static bool inPurchaseIntent() { return false; }

private:
    bool ready = false;
};
