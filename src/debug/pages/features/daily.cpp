/*
 * Fills three debug pages: daily challenge, daily bonus and game of the day. Their value rows read
 * through callbacks, so an action that changes a shown value announces that row's key afterwards
 * to have it read again. The challenge and game of the day pages work directly on the player's
 * data. The bonus page instead keeps its own copy of the last collect time, which its buttons
 * shift and which reaches the bonus manager only through the update button.
 */
#include "debug/pages/features/daily.h"

#include "app/app.h"
#include "core/client_log.h"
#include "core/date_time_cheat.h"
#include "crossword/board/word_region.h"
#include "daily/board/daily_word_region.h"
#include "daily/daily_bonus_manager.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "engine/base/clock.h"
#include "player/player.h"
#include "social/advertising/installed_apps_plugin.h"

#include <algorithm>

namespace {
std::string toTheSecond(DateTime time) { return formatted(time, "MM/dd/yyyy HH:mm:ss"); }

// Not saved until the game saves the player.
Press stars(int (*next)(int now))
{
    // The floor of 0 is applied after the step: at 40 stars, "-100" gives -60 and stores 0.
    return [next] {
        App::Player()->dcStars = std::max(next(App::Player()->dcStars), 0);
        DebugOptions_DailyChallenge::NotifyPropertyChanged("SetStars");
    };
}

// Text that isn't a number leaves the count alone, yet the row is still told, so that the field
// can return to the stored value. Unlike the buttons, this saves at once.
void typeStars(const std::string& text)
{
    if (const auto count = parseInt(text)) {
        App::Player()->dcStars = *count;
        App::Player()->SaveState();
    }
    DebugOptions_DailyChallenge::NotifyPropertyChanged("SetStars");
}

// The cast gives null both without a board and with a board of another kind, so only a daily
// challenge level reacts.
void grantWord()
{
    if (auto* board = dynamic_cast<LVDailyChallengeWordRegion*>(WordRegion::instance()))
        board->Hack_GrantSunMoonWord();
}

void refreshPromotions()
{
    InstalledAppsPlugin::UpdatePromos();
    DebugOptions_GameOfTheDay::NotifyPropertyChanged("LastResponse");
}

// The click time is stored in UTC and turned into local time only for display. It is saved before
// the promotions are refreshed, so an update that looks at the player's data finds the new click.
void simulateAdClick()
{
    PlayerProperties& properties = App::Player()->Properties();
    properties.AdsLastClickedTime = DateTimeCheat::UtcNow();
    properties.Save(true);
    DebugMessageDisplay::DisplayMessage(
        "Simulated ad click at " + toTheSecond(toLocal(DateTimeCheat::UtcNow())), 3);
    DebugOptions_GameOfTheDay::NotifyPropertyChanged("LastAdClicked");
    refreshPromotions();
}

// Taking a pointer to the member lets one function serve all three time rows. The player is looked
// up at each read, not when the page is built.
Shows localTime(DateTime PlayerProperties::*time)
{
    return {[time] { return toTheSecond(toLocal(App::Player()->Properties().*time)); }};
}
}

DebugOptions_DailyChallenge::DebugOptions_DailyChallenge()
{
    addBack("Daily Challenge");
    // The step lambdas capture nothing, because stars() takes a plain function pointer and a
    // capturing lambda wouldn't convert to one. That is why each amount is written out.
    add("Daily Challenge",
        {{"SetStars", "Stars", 0, Types{[] { return toText(App::Player()->dcStars); }, typeStars}},
         {"Add100Stars", "+100", 1, stars([](int now) { return now + 100; })},
         {"Add10Stars", "+10", 2, stars([](int now) { return now + 10; })},
         {"ResetStars", "Reset to 0", 3, stars([](int) { return 0; })},
         {"Minus10Stars", "-10", 4, stars([](int now) { return now - 10; })},
         {"Minute100Stars", "-100", 5, stars([](int now) { return now - 100; })},
         {"GrantSunMoonWord", "Grant Sun/Moon Word", 6, grantWord},
         {"CheckLevelInfoHUD", "Check Level Info", 7,
          readOut("Daily Challenge Info HUD", DebugPanelInstantiator::GetDailyChallengeLevelInfo)}});
}

DebugOptions_DailyBonus::DebugOptions_DailyBonus()
{
    addBack("Daily Bonus");
    auto tellServer = [this] {
        if (auto bonus = LVDailyBonusManager::Instance())
            bonus->ForceUpdateLastCollectTime(daily_bonus_last_collect_time);
    };
    // DateTime::min() marks a time not fetched yet. The first read that finds a manager copies its
    // time; later reads keep the page's copy, as fetching again would wipe out the shifts made
    // with the buttons. Without a manager the fetch is tried again at the next read.
    auto lastTime = [this] {
        auto bonus = LVDailyBonusManager::Instance();
        if (bonus && daily_bonus_last_collect_time == DateTime::min())
            daily_bonus_last_collect_time = bonus->GetLastCollectTime();
        return toTheSecond(daily_bonus_last_collect_time);
    };
    add("Daily Bonus", {{"ForceUpdateLastCollectTime", "Update to Server", -11, tellServer},
                        {"LastCollect_LocalTime", "LastCollect_LocalTime", -10, Shows{lastTime}}});
    add("Date Day", {{"Add1Day", "+1 day", 0, [this] { AddDays(1); }},
                     {"Sub1Day", "-1 day", 0, [this] { AddDays(-1); }}});
    add("Date Hour", {{"Add1h", "+1 hour", 0, [this] { AddSeconds(3600); }},
                      {"SubSeconds1h", "-1 hour", 0, [this] { AddSeconds(-3600); }}});
    add("Date Min", {{"AddSeconds10m", "+10 min", 0, [this] { AddSeconds(600); }},
                     {"SubSeconds10m", "-10 min", 0, [this] { AddSeconds(-600); }}});
}

// Day and second buttons both end here and change only the page's copy. After "+1 hour" and "-10
// min" it lies 3600 - 600 = 3000 seconds later, and the manager learns of it when "Update to
// Server" is pressed.
void DebugOptions_DailyBonus::move(TimeSpan by)
{
    daily_bonus_last_collect_time += by;
    NotifyPropertyChanged("LastCollect_LocalTime");
}

DebugOptions_GameOfTheDay::DebugOptions_GameOfTheDay()
{
    addBack("Game Of The Day");
    add("Controls", {{"Refresh", "Refresh", -1, refreshPromotions},
                     {"SimulateAdClick", "Simulate ad click", 0, simulateAdClick}});
    auto daysSeen = [] { return toText(App::Player()->Properties().GOTDDaysSeenWoInstallation); };
    add("Parameters",
        {{"LastAdClicked", "Last ad clicked", 0, localTime(&PlayerProperties::AdsLastClickedTime)},
         {"GOTDLastShown", "Last GOTD shown", 0, localTime(&PlayerProperties::GOTDLastShownTime)},
         {"DontShowUntil", "Don't show GOTD until", 1, localTime(&PlayerProperties::GOTDDontShowUntil)},
         {"GOTDDaysSeenWoInstallation", "Days Seen Without Installation", 2, Shows{daysSeen}}});
    add("Last Response", {{"LastResponse", "", 3, Shows{InstalledAppsPlugin::LastResponse}}});
    // The list is turned into JSON at each read, so the row follows the player's data.
    auto promoted = [] { return PrettyPrint::printJSON(toJson(App::Player()->PromotedGames)); };
    add("Promoted Games", {{"PromotedGames", "", 3, Shows{promoted}}});
}
