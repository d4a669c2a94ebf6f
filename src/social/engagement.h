#pragma once

// Invitations of friends.
class LVInviteManager {
public:
    static LVInviteManager* Instance() { return nullptr; }
    void CheckInviteSuccessfull() {}
    static bool CanShowFTUX() { return false; }
    void ShowFTUX() {}
    void ShowRecommendPopupWhenReady() {}
};

// The request to rate the app.
class LVReviewManager {
public:
    static LVReviewManager* Instance() { return nullptr; }
    bool CheckAvailable() { return false; }
    bool CanShow() const { return false; }
    static inline int ReviewFiveStarDelay = 0;
    static inline int ReviewPopupLevel = 0;
};

// The request for an e-mail address.
class LVEmailCollectManager {
public:
    static LVEmailCollectManager* Instance() { return nullptr; }
    bool CheckAvailable() { return false; }
};
