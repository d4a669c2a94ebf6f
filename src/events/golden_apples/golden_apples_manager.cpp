/*
 * Counts valid words in a row and turns them into apples, which are added to the player's stars.
 * Notifications arrive through the handlers registered in receivers: a valid or hinted word
 * lengthens the streak, feeds the streak lights and pays, while an invalid word ends the streak.
 * The counters are static, so other code can read them without an instance, and OnGameSceneBegan
 * sets them back to zero.
 */
#include "events/golden_apples/golden_apples_manager.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/decimal.h"
#include "events/goals/challenge_controller.h"
#include "events/golden_apples/streak_lights.h"
#include "leagues/leagues_manager.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "store/subscription/subscription_manager.h"

#include <algorithm>

void GoldenApplesManager::InitMonoSingleton()
{
    // Each name observed here needs its entry in receivers, which picks the method that handles
    // it.
    for (const char* name : {"OnValidWordHinted", "OnValidWordSubmitted", "OnInvalidWordSubmitted"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
}

void GoldenApplesManager::receivers(Receivers& on)
{
    on("OnValidWordHinted", &GoldenApplesManager::OnValidWordHinted);
    on("OnValidWordSubmitted", &GoldenApplesManager::OnValidWordSubmitted);
    on("OnInvalidWordSubmitted", &GoldenApplesManager::OnInvalidWordSubmitted);
}

// The first word of a streak pays nothing, the second 1, the fifth 4, and from the eleventh on it
// stays at 10.
int GoldenApplesManager::applesFor(int streak) { return std::clamp(streak - 1, 0, 10); }

int GoldenApplesManager::multiplied(int apples)
{
    const auto ticket = LVSubscriptionManager::Instance();
    return ticket && ticket->hasSubscription()
               ? rounded(Decimal(ticket->pointMultiplierValue()) * apples).toInt()
               : apples;
}

// Past the sixth word the last three take turns.
std::string GoldenApplesManager::praiseFor(int streak)
{
    static constexpr const char* streakFeedback[][2] = {{"awesome_upper", "AWESOME"},
                                                        {"fantastic_upper", "FANTASTIC"},
                                                        {"amazing_upper", "AMAZING"},
                                                        {"spectacular_upper", "SPECTACULAR"},
                                                        {"incredible_upper", "INCREDIBLE"}};
    // Streaks of 7, 8 and 9 give places 4, 5 and 6, and 10 starts again at 4.
    const int place = streak < 7 ? streak : (streak - 1) % 3 + 4;
    // The table begins with the praise for a second word, so place 2 is index 0. The clamp keeps a
    // streak of 0 or 1 inside the table.
    const auto& [key, text] = streakFeedback[std::clamp(place, 2, 6) - 2];
    return Localization::Localize(key, text);
}

void GoldenApplesManager::OnGameSceneBegan()
{
    streak = largestStreak = earnedApples = earnedApplesExtraWords = 0;
}

void GoldenApplesManager::OnValidWordSubmitted()
{
    streak++;
    if (auto lights = GoldenApplesEffectController::Instance()) lights->PlayEffects(streak);
    // A single word reaches the lights but earns nothing and isn't recorded, so largestStreak is
    // either 0 or at least 2.
    if (streak < 2) return;
    AwardApple(applesFor(streak));
    largestStreak = std::max(largestStreak, streak);
}

void GoldenApplesManager::OnInvalidWordSubmitted()
{
    if (auto lights = GoldenApplesEffectController::Instance()) lights->StopEffects();
    streak = 0;
}

void GoldenApplesManager::AwardApple(int earnedAmount)
{
    // The level's total takes the amount before multiplying; the goals, the stars and the leagues
    // below all get the multiplied one.
    earnedApples += earnedAmount;
    const int apples = multiplied(earnedAmount);
    if (auto goals = LVChallengeController::Instance()) goals->OnSecondaryCurrencyGained(apples);
    App::Player()->setStars(App::Player()->stars() + apples);
    LeaguesManager::ContributePointsFromWinnings(apples, toText(App::Game()), 0);
}
