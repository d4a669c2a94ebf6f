/*
 * Checks that dates kept by timed features do no harm when the device's clock was wrong. Each
 * feature is used under a clock that is years ahead, and then has to open within its usual wait
 * under the right one. A clock that is only one day back must not open anything a second time. The
 * tests move the system clock and the running game, both shared with other tests, so the fixture
 * puts them back.
 */
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/clock.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "games/row_builder/play/daily_challenge.h"
#include "leagues/leagues_tracker.h"
#include "levels/promotion/game_of_the_day.h"
#include "player/economy/game_econ.h"
#include "social/invites/recommend_popup.h"
#include "social/reminders/email_collection.h"
#include "social/reminders/review.h"
#include "store/offers/starter_pack.h"
#include "tests/player/player_fixture.h"

namespace {

using Challenge = LVDailyChallengeManager;
using Oakumbry::OKBShelterController;

class StoredDates : public PlayerTest {
protected:
    Lorvanes::GameNames before = App::Game();
    LogCapture log;
    // Noon, so that a wait of a second or two hours stays within the same day and no rollover at
    // midnight opens a feature by chance.
    const DateTime today{2026, 3, 10, 12};

    // Runs before the base class tears down the player, who therefore already sees the former game
    // and the real time.
    ~StoredDates() override
    {
        App::setGame(before);
        followRealTime();
    }
    // The game has to be set before the new configuration is built. The new one also drops
    // whatever the previous case left in the economy.
    void play(Lorvanes::GameNames game)
    {
        App::setGame(game);
        App::Configuration()->econConfig = std::make_shared<EconConfig>(); // and with it the game's economy
    }
};

// The object belongs to the world, not to the caller. The table's checks reach the component again
// through Instance() or static functions.
template <class T> T& make() { return SceneObject::create("Feature").add<T>(); }

void setSolvedDay() // as the board of the day does when it is won
{
    CPlayerPrefs::SetInt(CRHDailyChallenge::PP_SOLVED_DAY, int(DateTimeCheat::Today().serialDays()));
}

}

// One session with the clock years ahead, then the right date: each feature opens as soon as if that hadn't
// been.
TEST_F(StoredDates, FromAClockThatWasAheadShutNothing)
{
    using enum Lorvanes::GameNames;
    struct Case {
        const char* feature;
        Lorvanes::GameNames game;
        // The longest time a player may have to wait after the clock is right again; 0 means that
        // one second is enough, and 2. / 24 is two hours.
        double longestWait; // in days
        std::function<void()> use;
        std::function<bool()> isOpen;
    };
    // The e-mail wait is read from the economy while this table is built, before play() puts in a
    // new configuration, so it holds only as long as both have the same number of days.
    const Case cases[] = {
        {"daily challenge", Marrowlight, 0, [] { make<Challenge>().HandleDayRollover(); },
         Challenge::CheckDayRollover},
        {"board of the day", Cobblerush, 0, setSolvedDay, [] { return !CRHDailyChallenge::isSolvedToday(); }},
        {"shelter", Oakumbry, 2. / 24, [] { make<OKBShelterController>().DoPickup(); },
         [] { return OKBShelterController::Instance()->IsPickupReady(); }},
        {"game of the day", Marrowlight, 1, [] { make<GameOfTheDay>().JustShown(); },
         [] { return GameOfTheDay::Instance()->canShow(); }},
        {"stars", Marrowlight, 21, [] { make<LVReviewManager>().HandleReviewSelected(1); },
         LVReviewManager::TimeToShow},
        {"e-mail address", Marrowlight, double(App::getGameEcon().emailCollectTimeoutDays),
         LVEmailCollectManager::HandleResponded, LVEmailCollectManager::CanCollect},
        {"recommendation", Marrowlight, 1,
         [] { LVRecommendPopup::setLastShownDate(DateTimeCheat::UtcNow()); },
         [] { return (DateTimeCheat::UtcNow() - *LVRecommendPopup::LastShownDate()).totalDays() >= 1; }},
        {"day of the clubs", Marrowlight, 1, [] { LeaguesTracker::ScheduledDailyRollover(); },
         [] { return DateTimeCheat::UtcNow() > LeaguesTracker::ScheduledDailyRollover(); }},
        {"offers after the starter pack", Marrowlight, 4, LVStarterPackController::SetTimeShown,
         [] { return !LVStarterPackController::IsInStarterPackDelay(); }},
    };
    // For the shelter: a pickup five years ahead closes it, the clock returns to noon, and two
    // hours and one second later it must be open. If the future date still counted, it would stay
    // shut for five years.
    for (const Case& each : cases) {
        play(each.game);
        setSystemTime(today.addYears(5));
        each.use();
        // Makes sure that use() really closed the feature, as the last check would mean nothing
        // otherwise.
        EXPECT_FALSE(each.isOpen()) << each.feature;
        setSystemTime(today);
        // The answer doesn't matter, but the look does: a feature that notices a date in the
        // future can start its wait from this moment, and not only after the clock has moved on.
        each.isOpen();
        // One second more than the wait, because some checks ask for strictly later than the
        // stored date.
        advanceSystemTime(TimeSpan::days(each.longestWait) + TimeSpan::seconds(1));
        EXPECT_TRUE(each.isOpen()) << each.feature;
    }
}

// The counterpart to the years ahead: a stored day that lies just one day in the future is still
// respected. With day N stored and the clock at N - 1, the board counts as solved, so a plain
// comparison for the same day wouldn't do.
TEST_F(StoredDates, AClockThatIsSetBackByADayBringsNothingTwice)
{
    play(Lorvanes::GameNames::Marrowlight);
    setSystemTime(today);
    make<Challenge>().HandleDayRollover();
    setSolvedDay();
    setSystemTime(today.addDays(-1));
    EXPECT_FALSE(Challenge::CheckDayRollover());
    EXPECT_TRUE(CRHDailyChallenge::isSolvedToday());
}
