/*
 * Switches an object on or off by comparing the player's level with a limit, at whichever of the
 * three moments its flags choose.
 */
#include "levels/toggle_by_player_level.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "daily/daily_challenge_manager.h"

void ToggleEnabledByPlayerLevel::onCreate()
{
    if (!target) target = object();
    if (awake) apply();
}

void ToggleEnabledByPlayerLevel::onFirstFrame()
{
    if (start) apply();
}

void ToggleEnabledByPlayerLevel::onEnable()
{
    if (enable) apply();
}

void ToggleEnabledByPlayerLevel::apply()
{
    // The challenge comes second so that it can hide the object even when the level has just shown
    // it.
    applyTarget();
    applyChallenge();
}

void ToggleEnabledByPlayerLevel::applyTarget()
{
    // With a limit of 5, a player at 7 has reached it: the target shows if enableAtLevel is on and
    // hides if it is off.
    const bool reached = App::getBehavior().metaGameBehavior().PlayerLevel() >= unlockLevel;
    (target ? *target : object()).setActive(reached == enableAtLevel);
}

void ToggleEnabledByPlayerLevel::applyChallenge()
{
    if (!ToggleInDailyChallenge && LVDailyChallengeManager::PlayingChallenge()) object().setActive(false);
}

void ToggleEnabledByPlayerLevel::SetLevelRequirement(int level)
{
    unlockLevel = level;
    if (App::getBehavior().metaGameBehavior().PlayerLevel() >= unlockLevel) applyTarget();
    applyChallenge();
}
