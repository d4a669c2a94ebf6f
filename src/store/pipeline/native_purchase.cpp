/*
 * Describes one purchase as the platform's store reports it, and translates the store's error
 * texts into the game's codes. The platform's name picks a table, and firstIn searches the text
 * for its entries. Separate methods list the fields for storage and hand over those that
 * validation needs.
 */
#include "store/pipeline/native_purchase.h"

#include "engine/base/values/text.h"

using Code = NativePurchaseErrorCode;
using Table = std::vector<std::pair<const char*, Code>>;

// The flag is read from the member sku, as ofSku has been moved from by then. So sku must be
// declared before isSubscription.
NativePurchase::NativePurchase(std::string ofSku)
    : sku(std::move(ofSku)), isSubscription(contains(sku, "subscrip"))
{}

// The part may stand anywhere in the error, and the first match in table order wins. A text with
// -1005 in it gives User_Cancelled on Android; one without a listed part gives Unknown.
static Code firstIn(const std::string& error, const Table& table)
{
    for (const auto& [part, code] : table)
        if (contains(error, part)) return code;
    return Code::Unknown;
}

Code NativePurchase::setNativePurchaseErrorCodeAndroid(const std::string& error)
{
    return firstIn(error, {{"-1000", Code::Error_Base},
                           {"-1001", Code::Remote_Exception},
                           {"-1002", Code::Bad_Response},
                           {"-1003", Code::Purchase_Rejected},
                           {"-1004", Code::Send_Intent_Failed},
                           {"-1005", Code::User_Cancelled},
                           {"-1006", Code::Unkown_Purchase_Response},
                           {"-1007", Code::Missing_Token}});
}

Code NativePurchase::setNativePurchaseErrorCodeKindle(const std::string& error)
{
    // The table is in capitals, so the text is raised to match. Order matters: "failed:
    // invalid_sku" gives Error_Base, because FAILED comes before INVALID_SKU.
    return firstIn(toUpper(error), {{"UNKNOWN", Code::User_Cancelled},
                                    {"ALREADY_PURCHASED", Code::Purchase_Rejected},
                                    {"FAILED", Code::Error_Base},
                                    {"INVALID_SKU", Code::Purchase_Rejected},
                                    {"SUCCESSFUL", Code::Not_An_Error}});
}

Code NativePurchase::setNavitePurchaseErrorCode(const std::string& error, const std::string& platform)
{
    if (platform == "android") return setNativePurchaseErrorCodeAndroid(error);
    if (platform == "kindle") return setNativePurchaseErrorCodeKindle(error);
    return Code::Unknown;
}

// The original JSON goes along as plain text, since a signature fits only the exact text it was
// made for.
void NativePurchase::AddStoreSpecificDataForValidation(Json& table) const
{
    table.set("product_id", sku).set("originalJson", originalJson).set("signature", signature);
}

// isSubscription isn't listed here; the constructor works it out from the sku.
void NativePurchase::fields(FieldList<NativePurchase>& field)
{
    field("purchaseId", &NativePurchase::purchaseId);
    field("sku", &NativePurchase::sku);
    field("packageName", &NativePurchase::packageName);
    field("token", &NativePurchase::token);
    field("signature", &NativePurchase::signature);
    field("originalJson", &NativePurchase::originalJson);
}
