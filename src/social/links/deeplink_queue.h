#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"
#include "player/economy/consumable_amount.h"
#include "server/device/deeplink_action.h"

#include <optional>
#include <string>
#include <vector>

// What a deep link asks for, read from its JSON text.
struct DeeplinkPayload {
    static constexpr float DefaultPromoPrice = 1.99f;
    static constexpr int DefaultPromoDuration = 60, DefaultPerk = -1, DefaultPerkDuration = 60;

    Json json; // all of it; null while no link is followed
    std::string referal, dailyChallenge, notificationType, scene, profileAction, monolith, promoCode, OpenUrl,
        inviteCode, GiftVersion;
    float promoPrice = DefaultPromoPrice;
    int promoDuration = DefaultPromoDuration;
    int perk = DefaultPerk, perkDuration = DefaultPerkDuration;
    int hints = -1;
    int MiniGame = 0;
    std::vector<ConsumableAmountPair> currentRewards;

    bool HasOpenUrl() const { return !OpenUrl.empty(); }
    bool HasCurrentRewards() const { return !currentRewards.empty(); }
    bool HasDailyChallenge() const { return !dailyChallenge.empty(); }
    bool HasHint() const { return hints != -1; }
    bool HasInviteCode() const { return !inviteCode.empty(); }
    bool HasScene() const { return !scene.empty(); }
    bool HasMiniGame() const { return MiniGame > 0; }

    // None for a text that isn't such a payload, or has a number that can't be read.
    static std::optional<DeeplinkPayload> read(const Json& json);

    // Nothing in the game uses these.
    bool IsValidJSON() const { return json.isObject(); }
    bool HasReferal() const { return !referal.empty(); }
    bool HasMonolith() const { return !monolith.empty(); }
    bool HasNotificationType() const { return !notificationType.empty(); }
    bool HasProfileAction() const { return !profileAction.empty(); }
    bool HasPromoCode() const { return !promoCode.empty(); }
    bool HasPerk() const { return perk != DefaultPerk; }
};

// The queue of deep links that wait to be followed. One is followed at a time; a link may name a key by which
// it works only once, and a time until which it works.
class DeeplinkComponentHelper {
public:
    static constexpr const char* claimedKeys = "onetimekeys"; // the preference that lists them

    // The first of several with one identifier counts.
    void EnqueueAction(DeeplinkAction action, DeeplinkSource source);
    // Takes the next one that still works; its payload is there until it is released.
    bool DequeueAction();
    bool hasWaiting() const { return !actionDictionary.empty(); }
    void release(); // the platform hears that it was followed
    const DeeplinkPayload& payload() const { return current; }
    // Tells the statistics of the link that was taken last.
    void TrackDeeplinkParsed();

private:
    std::vector<DeeplinkAction> actionDictionary;     // in order of arrival, one for each identifier
    std::optional<std::string> currentDeeplinkAction; // the identifier of the first, while it is followed
    DeeplinkPayload current;
    Json cachedTrackingData;

    bool DeserializeJson(const DeeplinkAction& action);
};
