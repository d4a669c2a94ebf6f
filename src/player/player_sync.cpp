// What of the player goes to the game server and comes back.
#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "player/server_values.h"
#include "server/device/device_id_plugin.h"
#include "social/advertising/ads.h"
#include "social/reminders/notifications.h"

// Only the presence of this key counts, not its value. Encode reports it as free_item, and
// TrustServerData sets it when the server's copy has free_item.
static const char* const gotFreeItem = "player_got_free_item";

Json Player::Encode()
{
    Json user = Json::object();
    AddHardSaves(user);
    user.set("experience_bind", formatted(experience, "0"));
    user.set("google_ad_id", DeviceIdPlugin::GetGoogleAdId());
    user.set("client_version", DeviceIdPlugin::GetClientVersion());
    // An unknown country is left out instead of being sent as empty text.
    if (!Country().empty()) user.set("country", Country());
    user.set("email", email);
    if (preferences().has(gotFreeItem)) user.set("free_item", 1);
    properties->getSaver().AddHardSavesToDictionary(user);
    return user;
}

// It is taken once and for good.
static bool isUserId(const Json& value)
{
    // Blank text is refused, as are null, lists and objects. The number 0 passes, since its text
    // isn't empty.
    return (value.isText() || value.isNumber()) && !trim(value.toText()).empty();
}

// A copy that is further along may never have heard of a purchase. It doesn't get to take its coins away.
static Json keepingPaidCoins(Json copy, const Player& player)
{
    // Compared in whole cents so that float rounding can't make equal sums differ. A copy without
    // total_purchase falls back to the player's own sum and so doesn't count as lacking one.
    const bool lacksPurchase =
        centsOf(copy["total_purchase"].toFloat(player.TotalPurchase())) < centsOf(player.TotalPurchase());
    // With 4.99 spent here and 0 in the copy, 100 coins against our 300 are dropped from the copy,
    // and TrustServerData then keeps the 300. If the copy had 500 coins, they would stay in and be
    // taken.
    if (lacksPurchase && copy["credits"].toDecimal() < player.credits()) copy.remove("credits");
    return copy;
}

void Player::UpdateData(const Json& diff)
{
    // A single space stands for no id yet.
    if (id == " " && isUserId(diff["id"])) takeText(diff, "id", id);
    takeText(diff, "support", support);
    // NetworkPurchaser() compares with "true" exactly, so "True" has to be lowered first.
    if (takeText(diff, "network_purchaser", network_purchaser))
        network_purchaser = toLower(network_purchaser);
    takeText(diff, "email", email);
    takeSeconds(diff, "last_purchase", last_purchase);
    takeParsed(diff, "num_purchases", num_purchase);
    if (bool upgraded = false; takeParsed(diff, "client_upgrade", upgraded) && upgraded) {
        logLine("Player: Client Update Found");
        const std::string version = DeviceIdPlugin::GetClientVersion();
        if (total_purchased > 0 && version == "1.113")
            AdsManager::AddAdsWatchedFromVersionUpdate();
        else if (total_purchased > 0 && version == "1.123")
            AdsManager::AddPurchaseCooldownFromVersionUpdate();
    }
    properties->UpdateData(diff);
    ProcessRemainingAttributes(diff);
}

void Player::ProcessRemainingAttributes(const Json& diff)
{
    if (!diff.contains("level")) return;
    // The first two cases take the server's coins even when they are fewer. Only the last one,
    // where the player's progress decides, goes through keepingPaidCoins.
    if (diff["override_user_data"].toBool()) {
        TrustServerData(diff);
    } else if (forceUpdateFromServer) {
        // Good for one merge only.
        forceUpdateFromServer = false;
        TrustServerData(diff);
    } else if (ShouldTakeServerData(diff)) {
        TrustServerData(keepingPaidCoins(diff, *this));
    }
}

bool Player::ShouldTakeServerData(const Json& diff)
{
    // Either lead is enough, and a tie keeps the local copy. Level 20 against 15 wins even with
    // fewer purchases, which is the case keepingPaidCoins is there for.
    return diff["level"].toInt() > level() ||
           centsOf(diff["total_purchase"].toFloat()) > centsOf(total_purchased);
}

void Player::TrustServerData(const Json& diff)
{
    // For totals that must not shrink: 40 stars from the server against our 55 leave 55.
    auto onlyUpwards = [&](const char* key, auto& own) {
        auto theirs = own;
        if (takeParsed(diff, key, theirs) && theirs > own) own = theirs;
    };
    if (int theirs = 0; takeParsed(diff, "level", theirs)) setLevel(theirs);
    takeParsed(diff, "credits", _credits);
    // Written to the member because setStars would save at once, in the middle of the merge.
    onlyUpwards("stars", _stars);
    takeParsed(diff, "dc_stars", dcStars);
    // Unlike the other keys, a missing experience_bind means zero.
    if (!diff.contains("experience_bind")) experience = 0;
    takeParsed(diff, "experience_bind", experience);
    onlyUpwards("total_purchase", total_purchased);
    onlyUpwards("lifetime_plays", lifetimePlays);
    if (diff.contains("free_item")) preferences().setInt(gotFreeItem, 1);
    // Only values above 1 are taken, so the server can't bring back ads that were removed here.
    if (int theirs = 0; takeParsed(diff, "no_ads", theirs) && theirs > 1) no_ads = theirs;
    takeParsed(diff, "same_purchases", samePurchases);
    takeText(diff, "challenge_data", challengeData);
    properties->TrustServerData(diff);
    // Saves only after both halves are merged, and before listeners are told.
    SaveState();
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "TrustingServerData");
}

Json Player::GetDeviceProperties()
{
    Json device = Json::object({{"mac", DeviceProperties::MacAddress()},
                                {"model", DeviceProperties::DeviceModel()},
                                {"os", DeviceProperties::OSVersion()},
                                {"language", DeviceProperties::LanguageCode()},
                                {"platform", DeviceProperties::Platform()},
                                {"idfa", DeviceProperties::Idfa()},
                                {"client_version", DeviceIdPlugin::GetClientVersion()},
                                {"timezone", DeviceIdPlugin::GetTimeZone()}});
    // No token, no key. A "-" tells the server that there is a token but notifications are off.
    if (const std::string token = DeviceProperties::notificationToken(); !token.empty())
        device.set("notification_token", LocalNotificationsPlugin::IsNotificationEnabled() ? token : "-");
    return device;
}
