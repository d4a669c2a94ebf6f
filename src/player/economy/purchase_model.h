#pragma once

#include "core/storage/encodable_model.h"
#include "player/economy/consumable_amount.h"
#include "player/economy/purchase_points.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

class JsonDictionary;

// What steers a purchase beside its package.
enum class PurchaseCommands {
    Show_Store_After_Receipts = 0,
    Do_Not_Fast_Lane = 1,
    Show_Remove_Ads_Message = 2,
    Process_Multiplier_Wheel = 3,
    Process_Sale = 4,
    Show_Sale_After_Store = 5,
    Track_200_Percent_Sale = 6,
    Do_Not_Add_VIP_Bonus = 7,
    Do_Not_Add_To_Vault = 8,
    FastFortuneChallenge_More_Time = 9,
    Do_Rebuy_Bonus = 10,
    Do_Sweepstakes_Draw = 11,
    Recoup_Purchased = 12,
    Do_HousePrize_Reset = 13,
    Add_30_Percent_Credits = 14,
    CashBack_LastChance_Purchased = 15,
    Promo_Code_Package = 16,
    Resumed = 17, // completed after a restart, when only its product was still known
    Ad_Waterfall = 18,
};

enum class ScratchCardType {
    NONE = 0,
    INSTANT_BONUS_UPSELL = 1,
    FREE_CREDITS_1 = 2,
    FREE_CREDITS_2,
    FREE_CREDITS_3,
    FREE_CREDITS_4,
    FREE_CREDITS_5,
    FREE_CREDITS_6,
    FREE_CREDITS_7,
    FREE_CREDITS_8,
};

// What the player had spent just before a purchase.
struct PurchaseUserInfo {
    float total_purchase = 0; // US dollars

    std::string ToString() const;
    static void fields(FieldList<PurchaseUserInfo>& field);
};

// One package on its way through a purchase: made from the catalogue, bought through PurchaseProxy, kept on
// disk while the store is asked, and filled with what was credited when it is complete.
class PurchaseModel : public JsonSerializable<PurchaseModel> {
public:
    PurchaseModel() = default;
    explicit PurchaseModel(std::map<std::string, Decimal> rewards) : rewards(std::move(rewards)) {}
    explicit PurchaseModel(const JsonDictionary& package); // of PackagesManager

    std::string InternalId; // the catalogue's name for it: "id_credits4"
    std::string Sku;        // the store's
    Consumable PurchaseType = Consumable::credits;
    float SalePrice = 0;       // US dollars
    float TargetSalePrice = 0; // of the coin pack whose coins a special package gives
    std::string Instruction;   // what it does beside crediting coins: "NO_ADS", "GOLDEN_TICKET"
    TrackerPurchasePoints TrackerPurchasePoint = TrackerPurchasePoints::Unknown;
    std::string LTOModifier = "fbg_default", ExtraInfo, PromoType, originalPrice;
    std::map<std::string, Decimal> rewards; // amounts by currency; coins under "credits"
    std::vector<PurchaseCommands> PurchaseInstructions;
    ::PurchaseUserInfo PrePurchaseUserInfo;

    // The price as the player is to read it.
    std::string LocalPrice() const;
    void setLocalPrice(std::string text) { price = std::move(text); }

    Decimal Credits() const;
    void AddReward(const std::string& currency, const Decimal& amount);
    bool ContainsInstruction(PurchaseCommands command) const;
    void AddInstruction(PurchaseCommands command);

    // Copies instruction, prices and id.
    static void Translate(const PurchaseModel& from, PurchaseModel& to);
    static Consumable GetConsumableFromId(const std::string& id);

    std::string ToString() const { return Serialize(true); }

    // --- the record's other members, which the word games don't change
    bool VipApplied = false, ClubsApplied = false, isPromoActivated = false;
    Decimal VipAddedCredits, ScratchCardAmount;
    int VipLevel = 0, VipContribution = 0, VipFriendsGiftAmount = 0, ClubsContribution = 0,
        DefaultPackage = -1;
    ScratchCardType TypeOfScratchcard = ScratchCardType::NONE;
    std::vector<ConsumableAmountPair> SyntheticAmountsList; // listed after the coins

    static void fields(FieldList<PurchaseModel>& field);

    // Nothing in the game uses these.
    bool RemoveInstruction(PurchaseCommands command);
    std::string ToCustomString() const { return ToString(); }
    int PurchaseScale(); // the number at the end of the id
    Decimal VipAddedAmount() const { return std::max(VipAddedCredits, Decimal()); }
    std::vector<ConsumableAmountPair> EasyAmountsList(); // the coins first
    int EasyAmountsValidCount();                         // those above zero
    bool EasyAmountsListIsEmpty() { return EasyAmountsValidCount() == 0; }
    std::optional<ConsumableAmountPair> FirstNonZeroEasyAmount();

private:
    std::string price;
    int purchaseScale = -1;
    std::optional<ConsumableAmountPair> firstAmount;
};
