#pragma once

#include "engine/base/json/json.h"
#include "engine/base/object.h"

#include <string>

class Picture;

// The friend with whom the player does today's challenges. When both finish the same period each gets a
// reward on top. The server knows who it is; whether the reward was collected is kept here until the next
// day.
struct DailyChallengePartner {
    Ref<Picture> avatarImage;
    std::string name, fb_id, m_id;
    bool finished_evening = false, finished_morning = false; // by the partner, today
    bool rewarded_morning = false, rewarded_evening = false; // the player has collected for it

    DailyChallengePartner() = default;
    explicit DailyChallengePartner(const Json& dictionary); // of the server

    void MarkRewarded(bool isMorning);
    static void ResetRewards(); // for a new day

    // Nothing in the game uses these.
    static constexpr int MaxDailyChallengePartnerReward = 75;
    bool finishedAnyChallenge() const { return finished_morning || finished_evening; }
};
