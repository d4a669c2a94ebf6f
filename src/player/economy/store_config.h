#pragma once

#include "core/consumable.h"
#include "engine/base/json/fields.h"
#include "player/economy/game_currency_theme.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// What the edition sells, and in which currency. Each internal package id ("id_credits4") has the name under
// which the platform's store knows the product, its SKU; many ids belong to sibling products and have none
// here.
struct StoreConfig {
    std::map<std::string, std::string> products; // SKUs by internal id
    GameCurrencyTheme CurrencyTheme;
    bool SubscriptionsEnabled = false;                          // the golden ticket is offered
    std::string subscription = "id_golden_ticket_subscription"; // its package

    std::optional<std::string> GetSku(const std::string& internalId) const;
    std::optional<std::string> GetId(const std::string& sku) const; // of an unknown SKU the log tells
    const std::vector<std::string>& GetSkus() const;
    const std::vector<std::string>& GetIds() const;

    // All ids there are, in the order in which every look-up goes.
    static const std::vector<std::string>& internalIds();
    static void fields(FieldList<StoreConfig>& field);

    // Nothing in the game uses these.
    std::vector<Consumable> availablePurchases{Consumable::credits};
    float MostPopularPackPrice = 19.99f, ScratchCardPriceThreshold = 9.99f;
    bool scratchCardEnabled = true;

private:
    mutable std::vector<std::string> skus, ids; // filled at the first use
};
