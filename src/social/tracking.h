/*
 * Keeps two facts that analytics needs across the app: why it is about to be left, and from where
 * a feature was last entered. Both are static, so any code can set them without an object, and a
 * new value replaces the old one. The purchase and timeline classes below have empty methods, so
 * calling them has no effect.
 */
#pragma once

#include <string>

// Why the app is about to go to the background.
enum class AppPauseIntent { None, HelpShift, Transaction, Ads, Facebook, SmsInviter, Ratings, Share, Incentive };

// Tells the trackers about sessions.
class TrackingComponentBase {
public:
    static AppPauseIntent CurrentIntent() { return current; }
    // Call it just before opening whatever covers the app, as the support and the review popup do.
    // It changes only the current intent and leaves the last one as it was.
    static void setCurrentIntent(AppPauseIntent intent) { current = intent; }
    static AppPauseIntent LastIntent() { return last; }

protected:
    // Nothing in this class moves current into last; being protected, both can be written by a
    // derived class. As inline statics they exist once for the whole program, however many files
    // include this header.
    static inline AppPauseIntent current = AppPauseIntent::None, last = AppPauseIntent::None;
};

// The product analytics.
class AmplitudePlugin {
public:
    // From where a feature was entered; added to the next events.
    enum FeatureAccessPoints {
        // The starting value, for when no access point has been set. The numbers are written out,
        // so a name added in the middle doesn't shift the others.
        EMPTY = 0,
        lobby_gameplaypause_home_button = 1,
        lobby_dcpause_home_button = 2,
        lobby_scpause_home_button = 3,
        game_lobby_play_button = 4,
        dc_lobbymenu_morning_button = 5,
        dc_gameplaypause_morningdcready_banner = 6,
        dc_scpause_morningdcready_banner = 7,
        dc_lobbymenu_evening_button = 8,
        dc_gameplaypause_eveningdcready_banner = 9,
        dc_scpause_eveningdcready_banner = 10,
        leagues_lobby_theleague_button = 11,
        leagues_gameplay_leagues_button = 12,
        leagues_dc_league_button = 13,
        www_lobby_event_button = 14,
        www_gameplay_event_button = 15,
        www_dc_event_button = 16,
        pc_lobby_event_button = 17,
        pc_gameplay_event_button = 18,
        pc_dc_event_button = 19,
        ecr_lobby_event_button = 20,
        ecr_gameplay_event_button = 21,
        ecr_dc_event_button = 22,
        lc_lobby_event_button = 23,
        lc_gameplay_event_button = 24,
        lc_dc_event_button = 25,
        sc_lobby_start_button = 26,
        sc_gameplay_event_button = 27,
        sc_dc_event_button = 28,
        os_gameplay_free_button = 29,
        os_dc_free_button = 30,
        os_sc_free_button = 31,
        os_levelclear_free_button = 32,
        mg_lobby_mg_button = 33,
        goals_gameplay_goal_button = 34,
        goals_dc_goal_button = 35,
        goals_sc_goal_button = 36,
        crowncvc_lobby_event_button = 37,
        crowncvc_gameplay_event_button = 38,
    };
    static FeatureAccessPoints LastFeatureAccessPoint() { return point; }
    // The point stays until the next call; to clear it, pass EMPTY.
    static void setLastFeatureAccessPoint(FeatureAccessPoints now) { point = now; }

private:
    static inline FeatureAccessPoints point = EMPTY;
};

// Tells the trackers of completed purchases.
class PurchaseModel;
// A declaration is enough for both purchase types, as they are only passed by reference and never
// looked into.
struct NativePurchase;
class TrackingHandler {
public:
    static void ProcessPurchase(const PurchaseModel&, const NativePurchase&) {}
};

// Records how a level is played, word by word.
class LVTimelineTracker {
public:
    // Constantly false, and the methods below keep nothing, so they can be called in any order and
    // without a level having started.
    static bool IsLoaded() { return false; }
    static void LevelStarted(const std::string&, const std::string&, int, const std::string&) {}
    static void WordSpelled(const std::string&) {}
    static void ExtraWordSpelled(const std::string&) {}
    static void HintUsed() {}
    static void LevelCompleted() {}
};
