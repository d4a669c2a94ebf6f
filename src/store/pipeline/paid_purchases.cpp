/*
 * Keeps the list of paid purchases as JSON text under one preferences key, each entry with a flag
 * that tells whether the player has it. Each call loads the list anew, and both note and give
 * write it back through store, so no copy is held here between calls.
 */
#include "store/pipeline/paid_purchases.h"

#include "core/storage/c_player_prefs.h"

#include <algorithm>

namespace {

constexpr const char* key = "iap_paid";
constexpr size_t keptGiven = 50;

struct Entry {
    NativePurchase purchase;
    bool given = false;

    static void fields(FieldList<Entry>& field)
    {
        field("purchase", &Entry::purchase);
        field("given", &Entry::given);
    }
};
using Entries = std::vector<Entry>;

Entries load()
{
    Entries all;
    if (CPlayerPrefs::HasKey(key))
        fromJson(Json::parse(CPlayerPrefs::GetString(key)).value_or(Json::array()), all);
    return all;
}

void store(Entries& all)
{
    auto given = size_t(std::count_if(all.begin(), all.end(), [](const Entry& each) { return each.given; }));
    // Drops the oldest given entries beyond the limit and leaves waiting ones alone: with 52
    // given, the first two go and the count falls to 50.
    std::erase_if(all, [&](const Entry& each) { return each.given && given > keptGiven && given--; });
    CPlayerPrefs::SetString(key, toJson(all).write());
}

Entries::iterator find(Entries& all, const std::string& token)
{
    return std::find_if(all.begin(), all.end(),
                        [&](const Entry& each) { return each.purchase.token == token; });
}

} // namespace

void PaidPurchases::note(const NativePurchase& purchase)
{
    Entries all = load();
    // A token already on the list is left as it is, so noting a purchase again can't clear its
    // given flag.
    if (purchase.token.empty() || find(all, purchase.token) != all.end()) return;
    all.push_back({purchase, false});
    store(all);
    CPlayerPrefs::Save();
}

bool PaidPurchases::give(const std::string& token)
{
    // Without a token a purchase can't be told from another, so it is let through each time and
    // not recorded.
    if (token.empty()) return true;
    Entries all = load();
    auto entry = find(all, token);
    if (entry == all.end()) {
        NativePurchase unnoted;
        unnoted.token = token;
        entry = all.insert(all.end(), {unnoted, false});
    }
    if (std::exchange(entry->given, true)) return false;
    // Must come before store, which may erase entries and so invalidate the iterator.
    entry->purchase.originalJson.clear();
    store(all);
    return true;
}

std::vector<NativePurchase> PaidPurchases::waiting()
{
    std::vector<NativePurchase> all;
    for (Entry& each : load())
        if (!each.given) all.push_back(std::move(each.purchase));
    return all;
}
