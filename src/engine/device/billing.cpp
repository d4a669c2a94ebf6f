/*
 * Answers billing requests from a ledger that is kept as JSON in the data folder. Requests from
 * the app post a closure through `answerLater`; it checks the switches and the ledger, saves what
 * it changes and then raises the event. As the switches are read inside the closure, their values
 * on that later frame decide, not those at the call. `payPending` and `end` work at once instead,
 * within the call.
 */
#include "engine/device/billing.h"

#include "engine/base/json/json.h"
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/resources.h"
#include "engine/scene/scene.h"
#include "engine/storage/files.h"

#include <algorithm>
#include <random>
#include <utility>

namespace {

constexpr const char* booksFile = "test_store.json";

// The stand-in's books: what is paid for and what waits for its payment. They are on disk before anybody is
// told.
struct Books {
    std::vector<Json> owned;
    std::vector<std::string> pending;
    std::filesystem::path folder;

    void save() const
    {
        // Without a data folder the books live in memory only.
        if (folder.empty()) return;
        Json waiting = Json::array();
        for (const std::string& id : pending) waiting.add(id);
        Folder(folder).write(booksFile,
                             Json::object({{"owned", Json::array(owned)}, {"pending", waiting}}).write());
    }
};

Books& ledger()
{
    static Books open;
    // The data folder can change while the program runs. The books in memory are then replaced by
    // those of the new folder, so every access has to go through this function rather than keep a
    // reference to the old contents.
    if (open.folder != dataFolder()) {
        open = {{}, {}, dataFolder()};
        // A missing file and one that can't be parsed both end as a default `Json`, not as an
        // error.
        const Json saved = Json::parse(Folder(open.folder).read(booksFile).value_or("")).value_or(Json());
        open.owned = saved["owned"].items();
        for (const Json& id : saved["pending"].items()) open.pending.push_back(id.toText());
    }
    return open;
}

// Gives the end of `owned` for a product that isn't owned. The iterator holds only until `owned`
// changes, so look the entry up again after a payment or a consumption.
auto entryOf(const std::string& productId)
{
    return std::find_if(ledger().owned.begin(), ledger().owned.end(),
                        [&](const Json& each) { return each["productId"].toText() == productId; });
}

StorePurchase record(const Json& entry)
{
    return {entry["productId"].toText(), entry["packageName"].toText(), entry["signature"].toText(),
            entry["purchaseToken"].toText(), entry.write()};
}

// On a frame of the same world: nobody else waits for it.
void answerLater(std::function<void()> tell)
{
    // The scene is noted when the question is asked and tested when the answer is due; if it is
    // gone by then, the answer is dropped and no event comes.
    onMainThread([tell = std::move(tell), world = Ref<Scene>(Scenes::survivors())] {
        if (world) tell();
    });
}

} // namespace

std::optional<StorePurchase> StorePurchase::parse(std::string_view json)
{
    const auto entry = Json::parse(json);
    if (!entry || !entry->isObject()) return std::nullopt;
    StorePurchase made = record(*entry);
    // `record` writes the entry anew, which may change spacing or the order of keys; the caller's
    // text is put back so that it stays exactly as received.
    made.originalJson = json;
    return made;
}

Billing& Billing::instance()
{
    static Billing store;
    return store;
}

void Billing::log(const std::string& message) const
{
    if (logs) logLine("Billing: " + message);
}

void Billing::start(const std::string&)
{
    answerLater([this] { supported ? billingSupported() : billingNotSupported("Billing is not available"); });
}

void Billing::queryInventory(const std::vector<std::string>& productIds)
{
    log("inventory of " + std::to_string(productIds.size()) + " products");
    answerLater([this, productIds] {
        if (!supported) {
            inventoryFailed("Billing is not available");
            return;
        }
        const Json prices = loadJson("data/store_prices").value_or(Json());
        std::vector<StoreProduct> products;
        // A product without a listed price is left out of the answer without an error. What is
        // owned is reported in full, whether it was asked for or not.
        for (const std::string& id : productIds)
            if (prices.contains(id)) products.push_back({id, prices[id].toText()});
        inventorySucceeded(owned(), products);
    });
}

void Billing::purchase(const std::string& productId, const std::string&)
{
    log("purchase of " + productId);
    answerLater([this, productId] {
        // Ownership is checked before the chosen answer, so an owned product fails with code 7
        // even while `answer` is `Buy` or `Cancel`.
        if (entryOf(productId) != ledger().owned.end())
            purchaseFailed("Item already owned (response: -1003: Purchase rejected)", 7);
        else if (answer == Answer::Cancel)
            purchaseFailed("User canceled (response: -1005: User cancelled)", 1);
        else if (answer == Answer::Fail)
            purchaseFailed("Payment declined (response: -1006: Unknown purchase response)", 6);
        else if (answer == Answer::Buy)
            pay(productId);
        else {
            ledger().pending.push_back(productId);
            ledger().save();
            purchasePending();
        }
    });
}

void Billing::pay(const std::string& productId)
{
    std::random_device chance; // a seeded source would give the same token twice
    const std::string token = std::to_string(chance()) + "." + std::to_string(chance());
    const Json entry = Json::object({{"productId", productId},
                                     {"packageName", "com.brassfinch.lorvane"},
                                     {"purchaseToken", token},
                                     {"signature", "test"}});
    // The event gets a record made from the local entry, not from the ledger, so a listener may
    // change the books while it is being told.
    ledger().owned.push_back(entry);
    ledger().save();
    purchaseSucceeded(record(entry));
}

void Billing::payPending()
{
    // The list is emptied before the first payment because each `pay` saves the whole books and
    // tells listeners: a listener that calls this again finds nothing to pay twice.
    const auto waiting = std::exchange(ledger().pending, {});
    for (const std::string& productId : waiting) pay(productId);
}

void Billing::end(const std::string& productId)
{
    // No event tells of the end; the app sees it when the product is absent from the next
    // inventory. An unknown product changes nothing.
    if (const auto entry = entryOf(productId); entry != ledger().owned.end()) ledger().owned.erase(entry);
    ledger().save();
}

void Billing::consume(const std::string& productId)
{
    log("consumption of " + productId);
    answerLater([this, productId] {
        // Looked up on the later frame: of two consumptions asked for in a row, the first succeeds
        // and the second fails, as the entry is gone by then.
        const auto entry = entryOf(productId);
        if (!canConsume || entry == ledger().owned.end()) {
            consumeFailed("Item not owned or store not reached");
            return;
        }
        // Copied out before the erasure, which makes `entry` invalid.
        const StorePurchase consumed = record(*entry);
        ledger().owned.erase(entry);
        ledger().save();
        consumeSucceeded(consumed);
    });
}

std::vector<StorePurchase> Billing::owned() const
{
    std::vector<StorePurchase> all;
    for (const Json& entry : ledger().owned) all.push_back(record(entry));
    return all;
}

std::string Billing::books() const
{
    std::string text;
    for (const StorePurchase& each : owned()) text += "owned " + each.productId + "\n";
    for (const std::string& id : ledger().pending) text += "pending " + id + "\n";
    return text;
}
