#pragma once

#include "engine/base/json/json.h"

#include <map>
#include <string>
#include <vector>

class PurchaseModel;

// The packages that can be bought: coin packs, and the special ones of sales and offers. A package is an
// object of "id", "credits", "sale_price", "regular_price" and more; null stands for none.
class PackagesManager {
public:
    static constexpr const char* CREDITS = "credits";
    static constexpr const char* LOC_PRICE =
        "regular_price"; // in the player's own currency, once the store has told
    static constexpr const char* SPECIAL = "special";
    static constexpr const char* SALE = "sale";
    enum InstructionMessage { NO_ADS, GOLDEN_TICKET };

    static std::vector<Json> GetPackages(const std::string& packageType);
    static Decimal GetTotalAmountByPackage(const Json& thePack, const std::string& currencyType);
    static Json GetPackageById(const std::string& packageId);
    static std::vector<Json> GetSpecialPackages();
    static Json FindSpecialPurchase(const std::string& packId);
    static bool IsNonConsumable(const PurchaseModel* purchase);
    static void
    UpdateCreditsFromStore(const std::map<std::string, std::string>& items); // prices by package id

    // Nothing in the game uses these. `GetPackages` has the packages of a type.
    static constexpr const char* ID = "id";
    static constexpr const char* PRICE = "sale_price";
    static constexpr const char* INSTRUCTION = "instruction";
    static std::vector<Json> GetPackagesByType(const std::string& packageType)
    {
        return GetPackages(packageType);
    }
    static Json GetPackageByIndex(const std::string& packageType, int index);
    static std::string GetIdByIndex(const std::string& packageType, int packageIndex);
    static float GetPriceByIndex(const std::string& packageType, int index);
    static float GetPriceForSpecialPurchase(const std::string& packageId);
    static std::vector<Json> GetTheVaultPackages();
    static std::vector<Json> GetRecoupYourLossesPackages();
    static std::vector<Json> GetTicketPackages(const std::string& eventID);
    static void AddRangeToSpecialPackages(const std::vector<Json>& extra);
    static float GetAmountPerUnitSpent();
    // Of the first package from this index on that can be bought more than once.
    static Decimal GetCreditsAmountByIndex(const std::string& packageType, int packageIndex);
};
