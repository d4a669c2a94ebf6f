/*
 * Turns a catalogue package into a purchase record and answers for its price, coins, rewards and
 * instructions. The coins live in the rewards map under "credits", and the lists of amounts are
 * built from them on demand. The scale and the first amount are worked out once and then kept, so
 * ask for them only when the id and the rewards are final. The field list at the end decides what
 * a stored record contains.
 */
#include "player/economy/purchase_model.h"

#include "engine/base/values/format.h"
#include "server/api/json_dictionary.h"

#include <algorithm>

std::string PurchaseUserInfo::ToString() const
{
    return formatText("[PurchaseUserInfo] total_purchase: {0}", total_purchase);
}

void PurchaseUserInfo::fields(FieldList<PurchaseUserInfo>& field)
{
    field("total_purchase", &PurchaseUserInfo::total_purchase);
}

// PurchaseType is worked out from InternalId, which works only because the class declares
// InternalId first. Members are initialised in the order of declaration, whatever the order here.
PurchaseModel::PurchaseModel(const JsonDictionary& package)
    : InternalId(package.getString("id")), PurchaseType(GetConsumableFromId(InternalId)),
      SalePrice(package.getFloat("sale_price", 1)),
      Instruction(package.getString("instruction")), rewards{{"credits", package.getDecimal("credits")}},
      price(package.getString("regular_price"))
{
    // Without a price text in the package, the dollar price is shown, with thousands grouped:
    // 1299.5 becomes "$1,299.50".
    if (price.empty()) price = formatted(SalePrice, "$#,##0.00");
}

std::string PurchaseModel::LocalPrice() const
{
    // A record that wasn't made from a package may have no price text yet. The dollar price then
    // stands in, without grouping.
    return price.empty() ? formatted(SalePrice, "$0.00") : price;
}

Decimal PurchaseModel::Credits() const
{
    const auto coins = rewards.find("credits");
    return coins == rewards.end() ? Decimal() : coins->second;
}

void PurchaseModel::AddReward(const std::string& currency, const Decimal& amount)
{
    // A currency not seen before starts at zero, so adding 500 and then 200 leaves 700. Credits()
    // looks with find instead, and so adds no entry.
    Decimal& stored = rewards[currency];
    stored = stored + amount;
}

bool PurchaseModel::ContainsInstruction(PurchaseCommands command) const
{
    return std::find(PurchaseInstructions.begin(), PurchaseInstructions.end(), command) !=
           PurchaseInstructions.end();
}

void PurchaseModel::AddInstruction(PurchaseCommands command)
{
    if (!ContainsInstruction(command)) PurchaseInstructions.push_back(command);
}

bool PurchaseModel::RemoveInstruction(PurchaseCommands command)
{
    // Takes out every copy of the command, and tells whether there was one.
    return std::erase(PurchaseInstructions, command) > 0;
}

// Rewards, Sku and PurchaseType of the target stay as they were. The price text is copied as it
// is, so an empty one stays empty.
void PurchaseModel::Translate(const PurchaseModel& from, PurchaseModel& to)
{
    to.Instruction = from.Instruction;
    to.price = from.price;
    to.SalePrice = from.SalePrice;
    to.InternalId = from.InternalId;
}

Consumable PurchaseModel::GetConsumableFromId(const std::string& id)
{
    // The word may stand anywhere in the id: "id_promo_credits3" counts as credits, "id_vault2" as
    // special.
    return contains(id, "credits") ? Consumable::credits : Consumable::special;
}

int PurchaseModel::PurchaseScale()
{
    // Below zero means not worked out yet. "id_credits4" gives 4; an empty id, or one that ends in
    // a letter, gives 1.
    if (purchaseScale < 0)
        purchaseScale =
            InternalId.empty() ? 1 : parseInt(InternalId.substr(InternalId.size() - 1)).value_or(1);
    return purchaseScale;
}

std::vector<ConsumableAmountPair> PurchaseModel::EasyAmountsList()
{
    // The coins are listed even when they are zero, so the list is never empty. 500 coins with 50
    // added for VIP make a first entry of 550.
    std::vector<ConsumableAmountPair> all{
        {Consumable::credits, Credits() + VipAddedCredits, PurchaseScale()}};
    all.insert(all.end(), SyntheticAmountsList.begin(), SyntheticAmountsList.end());
    return all;
}

int PurchaseModel::EasyAmountsValidCount()
{
    const auto all = EasyAmountsList();
    return int(std::count_if(all.begin(), all.end(), [](auto& each) { return each.Value > 0; }));
}

std::optional<ConsumableAmountPair> PurchaseModel::FirstNonZeroEasyAmount()
{
    if (firstAmount) return firstAmount;
    // Only a find is remembered. While all amounts are zero, each call searches again.
    for (const auto& each : EasyAmountsList())
        if (each.Value > 0) return firstAmount = each;
    return std::nullopt;
}

void PurchaseModel::fields(FieldList<PurchaseModel>& field)
{
    field("id", &PurchaseModel::InternalId);
    field("purchaseType", &PurchaseModel::PurchaseType);
    field("vipApplied", &PurchaseModel::VipApplied);
    field("vipAddedCredits", &PurchaseModel::VipAddedCredits);
    field("vipLevel", &PurchaseModel::VipLevel);
    field("vipContribution", &PurchaseModel::VipContribution);
    field("vipFriendsGiftAmount", &PurchaseModel::VipFriendsGiftAmount);
    field("clubsApplied", &PurchaseModel::ClubsApplied);
    field("clubsContribution", &PurchaseModel::ClubsContribution);
    // The record calls this "price", though the package it came from has it as "regular_price".
    field("price", &PurchaseModel::price);
    field("sale_price", &PurchaseModel::SalePrice);
    field("instruction", &PurchaseModel::Instruction);
    field("typeOfScratchcard", &PurchaseModel::TypeOfScratchcard);
    field("scratchCardAmount", &PurchaseModel::ScratchCardAmount);
    field("targetSalePrice", &PurchaseModel::TargetSalePrice);
    field("trackerPurchasePoint", &PurchaseModel::TrackerPurchasePoint);
    field("ltoModifier", &PurchaseModel::LTOModifier);
    field("extraInfo", &PurchaseModel::ExtraInfo);
    // A scale worked out before storing is stored too, and is then not worked out again. The first
    // amount isn't in this list.
    field("purchaseScale", &PurchaseModel::purchaseScale);
    field("defaultPackage", &PurchaseModel::DefaultPackage);
    field("promoType", &PurchaseModel::PromoType);
    field("PurchaseInstructions", &PurchaseModel::PurchaseInstructions);
    field("rewards", &PurchaseModel::rewards);
    field("PrePurchaseUserInfo", &PurchaseModel::PrePurchaseUserInfo);
    field("_SyntheticAmountsList", &PurchaseModel::SyntheticAmountsList);
    field("Sku", &PurchaseModel::Sku);
    field("originalPrice", &PurchaseModel::originalPrice);
}
