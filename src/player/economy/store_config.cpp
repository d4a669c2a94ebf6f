/*
 * Translates between internal package ids and the store's SKUs. The products map answers the way
 * from id to SKU; the other look-ups walk the fixed list of ids and ask the map for each. An id in
 * the map but not in that list is therefore found by GetSku alone. The lists of SKUs and ids are
 * kept once filled, so the products must be complete before they are first asked for.
 */
#include "player/economy/store_config.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"

static constexpr const char* notUsed = "not currently used";

const std::vector<std::string>& StoreConfig::internalIds()
{
    static const std::vector<std::string> all = [] {
        // The order matters where two ids share a SKU, because GetId returns the first that fits.
        std::vector<std::string> made{"id_credits1", "id_credits199"};
        auto add = [&](const std::string& name, int from, int to) {
            // Both ends are included: 2 to 10 makes nine ids, "id_credits2" to "id_credits10".
            for (int i = from; i <= to; i++) made.push_back(name + std::to_string(i));
        };
        add("id_credits", 2, 10);
        add("id_removeAds", 1, 1);
        add("id_waterfall_", 0, 7);
        made.insert(made.end(), {"id_golden_ticket_subscription", "id_starter_pack"});
        add("id_2nd_jackpot", 1, 1);
        add("id_spin_chance", 1, 3);
        add("id_vault", 1, 13);
        add("id_recoup", 1, 13);
        add("id_royale_ticket1_", 1, 5);
        add("id_royale_ticket2_", 1, 5);
        add("id_leagues_event", 1, 15);
        made.push_back("removeAdsId");
        add("id_promo_credits", 1, 20);
        return made;
    }();
    return all;
}

std::optional<std::string> StoreConfig::GetSku(const std::string& internalId) const
{
    const auto found = products.find(internalId);
    return found == products.end() ? std::nullopt : std::optional(found->second);
}

std::optional<std::string> StoreConfig::GetId(const std::string& sku) const
{
    for (const std::string& id : internalIds()) {
        const auto known = GetSku(id);
        // The store knows this one under two spellings.
        const bool sameProduct = known == "lorvane_removeads1" && sku == "lorvane_removeAds1";
        // An id without a SKU holds no value here and so equals no text, not even an empty one.
        if (known == sku || sameProduct) return id;
    }
    logError("StoreConfig No Internal Id for SKU:" + sku);
    return std::nullopt;
}

const std::vector<std::string>& StoreConfig::GetSkus() const
{
    // An empty result isn't remembered, so the ids are gone through again at the next call.
    if (!skus.empty()) return skus;
    for (const std::string& id : internalIds()) {
        const std::string sku = GetSku(id).value_or("");
        if (!sku.empty() && sku != "?????" && sku != notUsed) skus.push_back(sku);
    }
    return skus;
}

const std::vector<std::string>& StoreConfig::GetIds() const
{
    if (!ids.empty()) return ids;
    for (const std::string& id : internalIds()) {
        const std::string sku = GetSku(id).value_or("");
        // Any question mark rules an id out here, while GetSkus rejects only the exact
        // placeholder. Don't pair the two lists by index.
        if (!sku.empty() && !contains(sku, "?") && sku != notUsed) ids.push_back(id);
    }
    return ids;
}

void StoreConfig::fields(FieldList<StoreConfig>& field)
{
    field("products", &StoreConfig::products);
    field("CurrencyTheme", &StoreConfig::CurrencyTheme);
    field("availablePurchases", &StoreConfig::availablePurchases);
    field("MostPopularPackPrice", &StoreConfig::MostPopularPackPrice);
    field("ScratchCardPriceThreshold", &StoreConfig::ScratchCardPriceThreshold);
    field("SubscriptionsEnabled", &StoreConfig::SubscriptionsEnabled);
    field("subscription", &StoreConfig::subscription);
    field("scratchCardEnabled", &StoreConfig::scratchCardEnabled);
}
