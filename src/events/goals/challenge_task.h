#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"

#include <optional>

enum class ChallengeType { ExtraWords, CollectSecondaryCurrency, UseAnyHint, DailyChallenge };

// One goal: so many extra words, apples, hints. It never ends; each time it is collected, it asks for more.
struct ChallengeTask {
    int id = 0;
    ChallengeType subject = ChallengeType::ExtraWords; // the same as the id
    Decimal progress, target = 1;

    bool gainProgress(const Decimal& amount); // whether it is complete now
    bool isComplete() const { return progress >= target; }
    float getPercent() const; // 0 to 1
    void Complete(int increment, int max);
    void reset() { progress = 0; }
    Json serialize() const;
    static std::optional<ChallengeTask> deserialize(const Json& saved); // none for what isn't a goal
};
