#pragma once

// Where in the app a purchase, a video reward or an offer began, for their tracking.
enum class TrackerPurchasePoints {
    None = 0,
    Game_Hint_OOC = 6,
    Game_HPK_OOC = 8,
    Game_HMG_OOC = 9,
    Settings_Store = 12,
    Pause_Store = 13,
    Settings_Ads_Control_No_Ads = 16,
    Pause_Ads_Control_No_Ads = 17,
    Game_Ads_Control_No_Ads = 18,
    Minigames_Game_Over = 22,
    MG_Wordquiz_Hint_OOC = 23,
    MG_Imagequiz_Hint_OOC = 24,
    MG_Vudi2zivodi_Hint_OOC = 25,
    Game_DailyChallengeRetry_OOC = 26,
    Menu_DailyChallengeRetry_OOC = 27,
    MG_WordChain_Hint_OOC = 28,
    MG_WordJambalaya_Hint_OOC = 29,
    MG_WordBalloons_Hint_OOC = 30,
    MG_Imagequiz_Continue_OOC = 39,
    MG_WhackAMelon_Continue_OOC = 40,
    MG_WordArrows_Continue_OOC = 41,
    MG_Wordquiz_Continue_OOC = 42,
    MG_WordSnake_Continue_OOC = 43,
    MG_Vudi2zivodi_Continue_OOC = 44,
    StarterPackOOCFlow = 47,
    Post_Level_Rewarded_Offer = 49,
};

// The only entry to purchases. Whoever opens the store or an offer says first from where.
class PurchaseProxy {
public:
    static TrackerPurchasePoints CurrentPurchasePoint() { return point; }
    static void setCurrentPurchasePoint(TrackerPurchasePoints now) { point = now; }

private:
    static inline TrackerPurchasePoints point = TrackerPurchasePoints::None;
};
