#include "social/links/deeplink_queue.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "server/device/deeplink_plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <limits>

namespace {
// The keys of a payload, and of what the statistics hear of it.
constexpr const char *KReferal = "ref", *KPromoPrice = "promo_price", *KPromoDuration = "promo_duration",
                     *KPerk = "perk", *KHint = "hint", *KDailyChallenge = "daily_challenge",
                     *KPerkDuration = "perk_duration", *KInviteCode = "a", *KRPN = "rpn", *KScene = "scene",
                     *KNotificationType = "notification_type", *KPromoCode = "promo_code",
                     *KMiniGame = "mini_game", *KUrl = "url", *KCredits = "credits", *KTickets = "tickets",
                     *KMonolith = "monolith", *KPowerups = "powerups", *KOneTime = "onetimekey",
                     *KExpires = "expires", *KGift = "v";
constexpr const char *KTEncoded = "encoded", *KTSource = "source", *KTDeeplinkData = "deeplink data",
                     *KTCampaignType = "campaign_type";
constexpr const char *WallpostNotificationType = "1001", *WallPostAction = "wallpost";
}

std::optional<DeeplinkPayload> DeeplinkPayload::read(const Json& json)
{
    if (!json.isObject()) return std::nullopt;
    DeeplinkPayload payload;
    payload.json = json;
    bool readable = true;
    auto take = [&](const char* key, auto& into) {
        const Json value(json[key].toText()); // every value counts by its text, and an empty one not at all
        if (value.toText().empty()) return false;
        readable = value.read(into) && readable;
        return true;
    };
    take(KReferal, payload.referal);
    take(KPromoPrice, payload.promoPrice);
    take(KPromoDuration, payload.promoDuration);
    take(KPerk, payload.perk);
    take(KHint, payload.hints);
    take(KDailyChallenge, payload.dailyChallenge);
    take(KPerkDuration, payload.perkDuration);
    take(KInviteCode, payload.inviteCode);
    take(KRPN, payload.notificationType);
    take(KScene, payload.scene);
    take(KNotificationType, payload.notificationType);
    if (payload.notificationType == WallpostNotificationType) payload.profileAction = WallPostAction;
    take(KPromoCode, payload.promoCode);
    take(KMiniGame, payload.MiniGame);
    take(KUrl, payload.OpenUrl);
    take(KGift, payload.GiftVersion);
    take(KMonolith, payload.monolith);
    for (const auto& [key, kind] :
         {std::pair(KCredits, Consumable::credits), std::pair(KTickets, Consumable::credits),
          std::pair(KPowerups, Consumable::powerups)}) {
        Decimal amount;
        if (!take(key, amount) || amount <= 0) continue;
        if (amount == floored(amount) && amount <= std::numeric_limits<int>::max())
            payload.currentRewards.push_back({kind, amount, 1, ReceiptType::GIFT});
        else
            logWarning(std::string("DeeplinkComponentHelper: no whole number of 32 bits under ") + key);
    }
    return readable ? std::optional(payload) : std::nullopt;
}

void DeeplinkComponentHelper::EnqueueAction(DeeplinkAction action, DeeplinkSource source)
{
    for (const DeeplinkAction& other : actionDictionary)
        if (other.identifier == action.identifier) return;
    action.source = toText(source);
    actionDictionary.push_back(std::move(action));
}

bool DeeplinkComponentHelper::DequeueAction()
{
    while (hasWaiting() && !currentDeeplinkAction) {
        DeeplinkAction& next = actionDictionary.front();
        next.state = DeeplinkActionState::Processing;
        currentDeeplinkAction = next.identifier;
        if (DeserializeJson(next)) return true;
        release();
    }
    return false;
}

bool DeeplinkComponentHelper::DeserializeJson(const DeeplinkAction& action)
{
    const Json json = Json::parse(action.decodedAction).value_or(Json());
    const auto payload = DeeplinkPayload::read(json);
    if (!payload) {
        logWarning("DeeplinkComponentHelper: a link with an unreadable payload");
        return false;
    }
    if (const std::string key = json[KOneTime].toText(); !key.empty()) {
        const std::string claimed = preferences().getText(claimedKeys);
        if (std::ranges::count(split(claimed, ","), key)) {
            logWarning("DeeplinkComponentHelper: Already claimed");
            return false;
        }
        preferences().setText(claimedKeys, claimed + "," + key);
    }
    if (const long long expires = json[KExpires].toLong();
        expires && systemUtcNow().unixSeconds() >= expires) {
        logWarning("DeeplinkComponentHelper: the link has expired");
        return false;
    }
    current = *payload;
    cachedTrackingData = Json::object({{KTEncoded, action.encodedAction},
                                       {KTSource, !json[KRPN].toText().empty() ? "RPNs" : action.source},
                                       {KTDeeplinkData, action.decodedAction}});
    for (const char* key : {KTSource, KTCampaignType})
        if (const std::string value = json[key].toText(); !value.empty()) cachedTrackingData.set(key, value);
    return true;
}

void DeeplinkComponentHelper::release()
{
    current = {};
    if (!currentDeeplinkAction) return;
    DeeplinkPlugin::NotifyActionConsumed(*std::exchange(currentDeeplinkAction, std::nullopt));
    actionDictionary.erase(actionDictionary.begin());
}

void DeeplinkComponentHelper::TrackDeeplinkParsed()
{
    if (!cachedTrackingData.isNull())
        TrackerManager::Instance().track(Events::DEEPLINK_PARSED, std::exchange(cachedTrackingData, Json()));
}
