/*
 * Gives the handlers a common way to the player, to rewards in credits and to the catalogue of
 * packages.
 */
#include "player/default_handler.h"

#include "app/app.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"

Ref<::Player> HandlerBase::Player()
{
    // Fetched at first need, and looked up again whenever the reference is empty.
    if (!player) player = App::Player();
    return player;
}

// The empty source becomes "PurchasesHandler" in the other overload.
void HandlerBase::RewardPlayer(Consumable theType, int amount) { RewardPlayer(theType, Decimal(amount), ""); }

void HandlerBase::RewardPlayer(Consumable theType, const Decimal& amount, const std::string& sourceOfReward)
{
    if (theType == Consumable::credits)
        Player()->AddCredits(amount, sourceOfReward.empty() ? "PurchasesHandler" : sourceOfReward);
}

Decimal HandlerBase::GetTotalAmountByPackage(const Json& packageDictionary, const std::string& packageType)
{
    return PackagesManager::GetTotalAmountByPackage(packageDictionary, packageType);
}

Json HandlerBase::GetPackage(const std::string& id) { return PackagesManager::GetPackageById(id); }
