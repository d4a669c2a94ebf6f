/*
 * Counts progress towards a goal, raises the target at each collection, and turns the goal into
 * JSON and back, refusing what cannot be one.
 */
#include "events/goals/challenge_task.h"

#include <algorithm>

bool ChallengeTask::gainProgress(const Decimal& amount)
{
    progress += amount;
    return isComplete();
}

float ChallengeTask::getPercent() const
{
    return isComplete() ? 1 : std::clamp((progress / target).toFloat(), 0.f, 1.f);
}

// Progress that covers the next target as well is used up with it.
void ChallengeTask::Complete(int increment, int max)
{
    // The floor of 1 makes each further round use up progress, so the loop ends: 25 of 10, with
    // increment 2 and max 100, goes to 15 of 12, then to 3 of 14.
    while (isComplete()) {
        progress -= target;
        target = std::max(Decimal(1), std::min(target + std::max(0, increment), Decimal(max)));
    }
}

Json ChallengeTask::serialize() const
{
    return Json::object({{"id", id}, {"pr", progress.text()}, {"t", target.text()}});
}

std::optional<ChallengeTask> ChallengeTask::deserialize(const Json& saved)
{
    ChallengeTask task;
    if (!saved["id"].read(task.id) || !saved["pr"].read(task.progress) || !saved["t"].read(task.target))
        return std::nullopt;
    if (task.id < 0 || task.id > static_cast<int>(ChallengeType::DailyChallenge) || task.target < 1)
        return std::nullopt;
    task.subject = static_cast<ChallengeType>(task.id);
    return task;
}
