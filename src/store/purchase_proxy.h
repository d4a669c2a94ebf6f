#pragma once

#include <string>

class PurchaseModel;

// Where in the app a purchase, a video reward or an offer began, for their tracking. "OOC" are places where
// coins ran out, "GT" those of the golden ticket, "MG" the minigames.
enum class TrackerPurchasePoints {
    Unknown = 0,
    Lobby_Store = 1,
    Game_Store = 2,
    Settings_No_Ads = 3,
    Lobby_Sale = 4,
    Game_Sale = 5,
    Game_Hint_OOC = 6,
    Game_No_Ads = 7,
    Game_HPK_OOC = 8,
    Game_HMG_OOC = 9,
    Popup_No_Ads = 10,
    Game_DailyChallengeGuessAgain_OOC = 11,
    Settings_Store = 12,
    Pause_Store = 13,
    Game_Check_OOC = 14,
    Settings_Ads_Control_No_Ads = 15,
    Pause_Ads_Control_No_Ads = 16,
    Auto_Ads_Control_No_Ads = 17,
    Game_Ads_Control_No_Ads = 18,
    Alphabet_One_More_OOC = 19,
    Club_Contribute_OOC = 20,
    Club_Create_OOC = 21,
    Minigames_Game_Over = 22,
    MG_Wordquiz_Hint_OOC = 23,
    MG_Imagequiz_Hint_OOC = 24,
    MG_Vudi2zivodi_Hint_OOC = 25,
    Game_DailyChallengeRetry_OOC = 26,
    Menu_DailyChallengeRetry_OOC = 27,
    MG_WordChain_Hint_OOC = 28,
    MG_WordJambalaya_Hint_OOC = 29,
    MG_WordBalloons_Hint_OOC = 30,
    GT_Promo_Popup_Club = 31,
    GT_Promo_Popup_Daily_Bonus = 32,
    GT_Auto_Ads_Control_No_Ads = 33,
    GT_Promo_Popup_Store = 34,
    GT_Store = 35,
    GT_Settings_Ads_Control_No_Ads = 36,
    GT_Pause_Ads_Control_No_Ads = 37,
    GT_Game_Ads_Control_No_Ads = 38,
    MG_Imagequiz_Continue_OOC = 39,
    MG_WhackAMelon_Continue_OOC = 40,
    MG_WordArrows_Continue_OOC = 41,
    MG_Wordquiz_Continue_OOC = 42,
    MG_WordSnake_Continue_OOC = 43,
    MG_Vudi2zivodi_Continue_OOC = 44,
    GT_League_members_list = 45,
    StarterPackLevelComplete = 46,
    StarterPackOOCFlow = 47,
    StarterPackGameplay = 48,
    Post_Level_Rewarded_Offer = 49,
};

// The only entry to purchases. Whoever opens the store or an offer, or buys, says first from where:
//
//     PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Lobby_Sale);
//     if (!PurchaseProxy::Purchase("id_credits4")) …  // the store can't be reached
//
// How the purchase ends is told later, see PurchasesHandler.
class PurchaseProxy {
public:
    static TrackerPurchasePoints CurrentPurchasePoint() { return point; }
    static void setCurrentPurchasePoint(TrackerPurchasePoints now) { point = now; }
    static std::string GetPurchasePrefix() { return ""; } // of every product of the platform's store

    static bool Purchase(const std::string& internalId);
    static bool Purchase(PurchaseModel model);
    static bool PurchaseRemoveAds(const std::string& internalId);

private:
    static inline TrackerPurchasePoints point = TrackerPurchasePoints::Unknown;
};
