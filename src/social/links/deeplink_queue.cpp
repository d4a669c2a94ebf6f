#include "social/links/deeplink_queue.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "server/device/deeplink_plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>

std::optional<DeeplinkPayload> DeeplinkPayload::read(const Json& json)
{
    if (!json.isObject()) return std::nullopt;
    DeeplinkPayload payload;
    bool readable = true;
    auto take = [&](const char* key, auto& into) {
        const Json value(json[key].toText()); // every value counts by its text, and an empty one not at all
        if (value.toText().empty()) return false;
        readable = value.read(into) && readable;
        return true;
    };
    take("ref", payload.referal);
    take("promo_price", payload.promoPrice);
    take("promo_duration", payload.promoDuration);
    take("perk", payload.perk);
    take("hint", payload.hints);
    take("daily_challenge", payload.dailyChallenge);
    take("perk_duration", payload.perkDuration);
    take("a", payload.inviteCode);
    take("rpn", payload.notificationType);
    take("scene", payload.scene);
    take("notification_type", payload.notificationType);
    if (payload.notificationType == "1001") payload.profileAction = "wallpost";
    take("promo_code", payload.promoCode);
    take("mini_game", payload.MiniGame);
    take("url", payload.OpenUrl);
    take("monolith", payload.monolith);
    for (const auto& [key, kind] : {std::pair("credits", Consumable::credits), std::pair("tickets", Consumable::credits),
                                    std::pair("powerups", Consumable::powerups)}) {
        Decimal amount;
        if (take(key, amount) && amount > 0) payload.currentRewards.push_back({kind, amount, 1, ReceiptType::GIFT});
    }
    return readable ? std::optional(payload) : std::nullopt;
}

void DeeplinkComponentHelper::EnqueueAction(DeeplinkAction action, DeeplinkSource source)
{
    for (const DeeplinkAction& other : waiting)
        if (other.identifier == action.identifier) return;
    action.source = toText(source);
    waiting.push_back(std::move(action));
}

bool DeeplinkComponentHelper::DequeueAction()
{
    while (!waiting.empty() && waiting.front().state == DeeplinkActionState::Enqueued) {
        waiting.front().state = DeeplinkActionState::Processing;
        if (open(waiting.front())) return true;
        release();
    }
    return false;
}

bool DeeplinkComponentHelper::open(DeeplinkAction& action)
{
    const Json json = Json::parse(action.decodedAction).value_or(Json());
    const auto payload = DeeplinkPayload::read(json);
    if (!payload) {
        logWarning("DeeplinkComponentHelper: a link with an unreadable payload");
        return false;
    }
    if (const std::string key = json["onetimekey"].toText(); !key.empty()) {
        const std::string claimed = preferences().getText(claimedKeys);
        if (std::ranges::count(split(claimed, ","), key)) {
            logWarning("DeeplinkComponentHelper: Already claimed");
            return false;
        }
        preferences().setText(claimedKeys, claimed + "," + key);
    }
    if (const long long expires = json["expires"].toLong(); expires && systemUtcNow().unixSeconds() >= expires) {
        logWarning("DeeplinkComponentHelper: the link has expired");
        return false;
    }
    current = *payload;
    record = Json::object({{"encoded", action.encodedAction},
                           {"source", json.contains("rpn") ? "RPNs" : action.source},
                           {"deeplink data", action.decodedAction}});
    for (const char* key : {"source", "campaign_type"})
        if (const std::string value = json[key].toText(); !value.empty()) record.set(key, value);
    return true;
}

void DeeplinkComponentHelper::release()
{
    current = {};
    if (waiting.empty() || waiting.front().state != DeeplinkActionState::Processing) return;
    DeeplinkPlugin::NotifyActionConsumed(waiting.front().identifier);
    waiting.erase(waiting.begin());
}

void DeeplinkComponentHelper::TrackDeeplinkParsed()
{
    if (!record.isNull()) TrackerManager::Instance().track(Events::DEEPLINK_PARSED, std::exchange(record, Json()));
}
