#pragma once

#include "debug/panel/option_page.h"
#include "engine/base/values/date_time.h"

// The debug page of the daily challenge: it sets the player's stars, grants the sun or moon word and shows
// the level's data.
class DebugOptions_DailyChallenge : public DebugOptionsParent<DebugOptions_DailyChallenge> {
public:
    DebugOptions_DailyChallenge();
};

// The debug page that makes the daily bonus due. The time changes here first; the server hears of it when it
// is told to.
class DebugOptions_DailyBonus : public DebugOptionsParent<DebugOptions_DailyBonus> {
public:
    DateTime daily_bonus_last_collect_time;

    DebugOptions_DailyBonus();
    void AddDays(int days) { move(TimeSpan::days(days)); }
    void AddSeconds(int seconds) { move(TimeSpan::seconds(seconds)); }

private:
    void move(TimeSpan by);
};

// The debug page of the game of the day (cross-promotion): it shows its state, refreshes the list and
// simulates a click on an ad.
class DebugOptions_GameOfTheDay : public DebugOptionsParent<DebugOptions_GameOfTheDay> {
public:
    DebugOptions_GameOfTheDay();
};
