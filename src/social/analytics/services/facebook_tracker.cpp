/*
 * Passes events and purchases to the social network's SDK, and drops them while that SDK is not
 * initialized. An event gets coins and level from the player where the caller gave none, and is
 * renamed if the table has an entry for it.
 */
#include "social/analytics/services/facebook_tracker.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/network/social_sdk.h"
#include "store/pipeline/native_purchase.h"

FacebookTracker::FacebookTracker()
{
    logLine("FacebookEvent: CONSTRUCTED!");
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
}

bool FacebookTracker::isInitialized() const { return SocialSdk::IsInitialized(); }

// The purchase validation text is added only if the SDK is initialized and the observers exist, so
// it never appears beside a failed start.
std::string FacebookTracker::errorMessage() const
{
    const auto observers = PluginObserverManager::Instance();
    const bool unchecked = isInitialized() && observers && !observers->PurchaseValidationWorking();
    return status(isInitialized()) + (unchecked ? "Purchase validation not working. " : "");
}

// A name without an entry is returned unchanged. The launch event is listed with "FB" in front, so
// plain Events::APP_LAUNCHED keeps its own name.
std::string FacebookTracker::getEventName(const std::string& eventName)
{
    static const std::map<std::string, std::string> names = {
        {std::string("FB") + Events::APP_LAUNCHED, "fb_mobile_activate_app"},
        {Events::CURRENT_LEVEL, "fb_mobile_level_achieved"},
        {Events::PURCHASE_INTENT, "fb_mobile_initiated_checkout"},
        {Events::BUY_BUTTON, "fb_mobile_custom_buy_button"},
        {Events::GAME_INITIATED_FTUX, "fb_mobile_custom_game_initiated_ftux"}};
    const auto found = names.find(eventName);
    return found == names.end() ? eventName : found->second;
}

void FacebookTracker::trackEvent(const std::string& eventName, Json& data)
{
    if (!isInitialized()) return;
    // "Level" with a capital is a different key from the "level" filled in below.
    if (eventName == Events::CURRENT_LEVEL) data.set("fb_level", data["Level"]);
    if (!data.contains("coins")) data.set("coins", toText(App::Player()->credits()));
    if (!data.contains("level")) data.set("level", toText(App::Player()->level()));
    SocialSdk::LogEvent(getEventName(eventName), data);
    isEventTrackingWorking = true;
}

void FacebookTracker::trackCharge(const std::string& quantity, const Json&, const NativePurchase* purchase)
{
    if (!isInitialized()) return;
    // A quantity that can't be parsed counts as 0, and without a purchase the details are an empty
    // object.
    SocialSdk::LogPurchase(parseFloat(quantity).value_or(0), "USD",
                           purchase ? Json::object({{"packagename", purchase->sku}}) : Json::object());
}
