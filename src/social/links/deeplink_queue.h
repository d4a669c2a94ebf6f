#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"
#include "player/economy/consumable_amount.h"
#include "social/links/deeplink_action.h"

#include <optional>
#include <string>
#include <vector>

// What a link asks for, read from its JSON text.
struct DeeplinkPayload {
    std::string referal, dailyChallenge, notificationType, scene, profileAction, monolith, promoCode, OpenUrl, inviteCode;
    float promoPrice = 1.99f;
    int promoDuration = 60;
    int perk = -1, hints = -1; // -1: none
    int perkDuration = 60;
    int MiniGame = 0;
    std::vector<ConsumableAmountPair> currentRewards;

    // None for a text that isn't such a payload, or has a number that can't be read.
    static std::optional<DeeplinkPayload> read(const Json& json);
};

// The links that wait to be followed. One is followed at a time; a link may name a key by which it works only once, and
// a time until which it works.
class DeeplinkComponentHelper {
public:
    static constexpr const char* claimedKeys = "onetimekeys"; // the preference that lists them

    // The first of several with one identifier counts.
    void EnqueueAction(DeeplinkAction action, DeeplinkSource source);
    // Takes the next one that still works; its payload is there until it is released.
    bool DequeueAction();
    void release(); // the platform hears that it was followed
    const DeeplinkPayload& payload() const { return current; }
    // Tells the statistics of the link that was taken last.
    void TrackDeeplinkParsed();

private:
    std::vector<DeeplinkAction> waiting; // the first one may be under way
    DeeplinkPayload current;
    Json record; // for the statistics

    bool open(DeeplinkAction& action);
};
