/*
 * Keeps the store's two lists, coin packs and special offers, and answers lookups by index, id or
 * part of an id. Both are built on first use, last until the program ends and are shared by all
 * methods here, which hand out their results by value. Coin amounts are read through
 * creditPackages, which turns the stored tenths into full coins once; store prices are noted
 * through coinPacks, which leaves the amounts alone. The economy must be ready before the coin
 * packs are first touched, because one amount comes from it.
 */
#include "player/economy/packages_manager.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/values/format.h"
#include "player/economy/game_econ.h"
#include "player/economy/purchase_model.h"
#include "player/economy/store_config.h"

#include <algorithm>

namespace {

using Packages = std::vector<Json>;

Json pack(const char* id, int credits, float price)
{
    return Json::object({{"id", id}, {"credits", credits}, {"sale_price", price}});
}

// The coin packs hold a tenth of their coins until they are first asked for, so that the store's prices can
// be noted in them before.
struct CoinPacks {
    Packages list;
    // Guards a step that must happen once: 24 becomes 240, and a second pass would make it 2400.
    bool multiplied = false;

    CoinPacks()
    {
        // Integer division drops the last digit, and the floor of 10 means at least 100 coins
        // later. The amount is read once, when the list is built, so a later change in the economy
        // does not reach this pack.
        const int noAds = std::max(10, App::getGameEcon().NoAdsStarterPackCoinAmount / 10);
        // Position matters, since packs are asked for by index and GetAmountPerUnitSpent uses the
        // first. The order is not by price: 29.99 comes after 49.99.
        list = {pack("id_removeAds1", noAds, 2.99f).set("instruction", toText(PackagesManager::NO_ADS)),
                pack("id_goldenTicket", 100, 7.99f)
                    .set("instruction", toText(PackagesManager::GOLDEN_TICKET))
                    .set("regular_price", 7.99f),
                pack("id_credits1", 24, 0.99f),
                pack("id_credits199", 48, 1.99f),
                pack("id_credits2", 72, 2.99f),
                pack("id_credits3", 133, 4.99f),
                pack("id_credits4", 290, 9.99f),
                pack("id_credits5", 630, 19.99f),
                pack("id_credits6", 1700, 49.99f),
                pack("id_credits7", 940, 29.99f),
                pack("id_credits8", 2600, 74.99f)};
    }
};

CoinPacks& coinPacks()
{
    static CoinPacks packs;
    return packs;
}

Packages& creditPackages()
{
    auto& packs = coinPacks();
    if (!packs.multiplied) {
        for (auto& each : packs.list) each.set("credits", each["credits"].toDecimal() * 10);
        packs.multiplied = true;
    }
    return packs.list;
}

Packages& specialPackages()
{
    // The coins are given as the id of a coin pack, which must exist in CoinPacks. id_waterfall_7
    // points at id_credits8: 26000 coins once multiplied, for 49.99 instead of 74.99.
    auto special = [](const char* id, float price, const char* coins) {
        return Json::object({{"id", id}, {"price", price}, {"sale_price", price}, {"credit_package", coins}});
    };
    static Packages packages{
        special("id_waterfall_7", 49.99f, "id_credits8"), special("id_waterfall_6", 19.99f, "id_credits7"),
        special("id_waterfall_5", 9.99f, "id_credits5"),  special("id_waterfall_0", 4.99f, "id_credits4"),
        special("id_waterfall_1", 2.99f, "id_credits4"),  special("id_waterfall_2", 0.99f, "id_credits4"),
        special("id_waterfall_3", 1.99f, "id_credits5"),  special("id_waterfall_4", 0.99f, "id_credits5"),
        special("id_starter_pack", 4.99f, "id_credits4")};
    return packages;
}

Packages& packagesOf(const std::string& type)
{
    // Every type but SPECIAL gets the coin packs, an unknown one included.
    return type == PackagesManager::SPECIAL ? specialPackages() : creditPackages();
}

bool idHolds(const Json& package, std::string_view part) { return contains(package["id"].toText(), part); }

Packages specialWith(std::string_view part)
{
    Packages found;
    std::copy_if(specialPackages().begin(), specialPackages().end(), std::back_inserter(found),
                 [&](const Json& p) { return idHolds(p, part); });
    return found;
}

// Gives a copy of the first match in list order, or a null Json if nothing fits.
template <class Fits> Json firstOf(const Packages& packages, Fits fits)
{
    auto found = std::find_if(packages.begin(), packages.end(), fits);
    return found == packages.end() ? Json() : *found;
}

bool isNonConsumableId(std::string_view id) { return contains(id, "remove") || contains(id, "2nd_jackpot"); }

} // namespace

std::vector<Json> PackagesManager::GetPackages(const std::string& packageType)
{
    return packagesOf(packageType);
}

Json PackagesManager::GetPackageByIndex(const std::string& packageType, int index)
{
    const auto& packages = packagesOf(packageType);
    return index >= 0 && index < static_cast<int>(packages.size()) ? packages[index] : Json();
}

std::string PackagesManager::GetIdByIndex(const std::string& packageType, int packageIndex)
{
    return GetPackageByIndex(packageType, packageIndex)["id"].toText();
}

float PackagesManager::GetPriceByIndex(const std::string& packageType, int index)
{
    return GetPackageByIndex(packageType, index)["sale_price"].toFloat(1);
}

Decimal PackagesManager::GetTotalAmountByPackage(const Json& thePack, const std::string& currencyType)
{
    return thePack[currencyType].toDecimal();
}

Decimal PackagesManager::GetCreditsAmountByIndex(const std::string& packageType, int packageIndex)
{
    const auto& packages = packagesOf(packageType);
    // Starts at the index, or at 0 if it is negative, and moves on past non-consumables: index 0
    // is id_removeAds1, so the answer is the golden ticket's 1000. Past the end it is 0. The type
    // serves twice, to pick the list and to name the field with the amount.
    for (size_t i = std::max(0, packageIndex); i < packages.size(); i++)
        if (!isNonConsumableId(packages[i]["id"].toText()))
            return GetTotalAmountByPackage(packages[i], packageType);
    return 0;
}

Json PackagesManager::GetPackageById(const std::string& packageId)
{
    // The text of the id decides which one list is searched; the id must then match in full.
    const char* kind = contains(packageId, CREDITS) ? CREDITS : contains(packageId, SALE) ? SALE : SPECIAL;
    return firstOf(packagesOf(kind), [&](const Json& p) { return p["id"].toText() == packageId; });
}

std::vector<Json> PackagesManager::GetSpecialPackages() { return specialPackages(); }

Json PackagesManager::FindSpecialPurchase(const std::string& packId)
{
    const auto& packages = specialPackages();
    Json found = firstOf(packages, [&](const Json& p) { return p["id"].toText() == packId; });
    // Next best is a listed id inside a longer packId. The exact pass has to come first, or
    // "id_waterfall_12" would be taken for id_waterfall_1 even if it had an entry of its own.
    if (found.isNull())
        found = firstOf(packages, [&](const Json& p) { return contains(packId, p["id"].toText()); });
    if (found.isNull()) {
        const std::string& subscription = App::Configuration()->storeConfig->subscription;
        // The test runs the other way here: packId may be just a part of the subscription's id.
        // The subscription is in neither list, so its entry is made on the spot.
        if (!subscription.empty() && contains(subscription, packId))
            found = Json::object({{"id", subscription}, {"quantity", 1}, {"sale_price", 19.99f}});
    }
    return found;
}

float PackagesManager::GetPriceForSpecialPurchase(const std::string& packageId)
{
    return firstOf(specialPackages(),
                   [&](const Json& p) { return contains(packageId, p["id"].toText()); })["sale_price"]
        .toFloat(0.99f);
}

// No built-in offer has "vault" or "recoup" in its id, so this and the next method find only what
// AddRangeToSpecialPackages has added.
std::vector<Json> PackagesManager::GetTheVaultPackages() { return specialWith("vault"); }

std::vector<Json> PackagesManager::GetRecoupYourLossesPackages() { return specialWith("recoup"); }

std::vector<Json> PackagesManager::GetTicketPackages(const std::string& eventID)
{
    auto found = specialWith(eventID);
    // Removes the two tickets from the copy only; the shared list keeps them.
    std::erase_if(found,
                  [](const Json& p) { return idHolds(p, "royale_ticket1") || idHolds(p, "royale_ticket2"); });
    return found;
}

void PackagesManager::AddRangeToSpecialPackages(const std::vector<Json>& extra)
{
    // Goes at the end without a check for duplicates, so in lookups that take the first match an
    // older entry with the same id wins. Growing the list can move its entries, so hold no
    // reference to one across this call.
    specialPackages().insert(specialPackages().end(), extra.begin(), extra.end());
}

bool PackagesManager::IsNonConsumable(const PurchaseModel* purchase)
{
    return purchase && isNonConsumableId(purchase->InternalId);
}

void PackagesManager::UpdateCreditsFromStore(const std::map<std::string, std::string>& items)
{
    auto note = [&](Json& package, const std::string& id) {
        if (auto item = items.find(id); item != items.end()) package.set(LOC_PRICE, item->second);
    };
    // Packs the store does not mention keep what they have.
    for (auto& package : coinPacks().list) note(package, package["id"].toText());
    for (auto& package : specialPackages())
        if (idHolds(package, "waterfall"))
            note(package, replaceAll(package["id"].toText(), "{0}", toText(App::Game())));
}

float PackagesManager::GetAmountPerUnitSpent()
{
    // The first pack is id_removeAds1, so its coins set the rate: 300 coins at 2.99 give about 100
    // per unit of money.
    const Json first = creditPackages().front();
    return static_cast<float>(first["credits"].toInt()) / first["sale_price"].toFloat(1);
}
