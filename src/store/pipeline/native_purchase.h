#pragma once

#include "engine/base/json/fields.h"

#include <string>

enum class NativePurchaseErrorCode {
    Not_An_Error = 0,
    Error_Base = 1,
    No_Internet = 2,
    User_Cancelled = 3,
    Missing_Token = 4,
    Remote_Exception = 5,
    Bad_Response = 6,
    Purchase_Rejected = 7,
    Send_Intent_Failed = 8,
    Unkown_Purchase_Response = 9,
    Unknown = 10,
    iOS_error = 11,
    Not_Initialized = 12,
};

// One purchase as the platform's store reports it, whichever store that is.
struct NativePurchase {
    static constexpr const char* Platform = "android";

    NativePurchase() = default;
    explicit NativePurchase(std::string ofSku);
    NativePurchase(NativePurchaseErrorCode code, std::string error)
        : errorCode(code), errorString(std::move(error))
    {}

    NativePurchaseErrorCode errorCode = NativePurchaseErrorCode::Not_An_Error;
    std::string purchaseId, sku, packageName;
    std::string token; // tells this purchase from all others
    std::string signature, errorString, originalJson;
    bool isSubscription = false;

    const std::string& RawError() const { return errorString; }

    // What another service needs to check the purchase with the store.
    void AddStoreSpecificDataForValidation(Json& table) const;

    // What the words of a failed purchase mean, by the platform's own table.
    static NativePurchaseErrorCode setNavitePurchaseErrorCode(const std::string& error,
                                                              const std::string& platform = Platform);
    static NativePurchaseErrorCode setNativePurchaseErrorCodeAndroid(const std::string& error);
    static NativePurchaseErrorCode setNativePurchaseErrorCodeKindle(const std::string& error);

    static void fields(FieldList<NativePurchase>& field);

    // Nothing in the game uses these.
    const std::string& KindleUserId() const { return kindleUserId; }
    void setKindleUserId(const std::string& id) { kindleUserId = id.empty() ? "no_id" : id; }

private:
    std::string kindleUserId;
};
