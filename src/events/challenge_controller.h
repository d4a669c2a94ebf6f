#pragma once

// The goals: small tasks that count along while one plays.
class LVChallengeController {
public:
    static LVChallengeController* Instance() { return nullptr; }

    int unlockLevel = 25; // from which level on they count
    void OnAnyHintUsed() {}
    void OnExtraWordFound() {}
    void OnDailyChallengeComplete() {}
    void CheckSceneLoading() {}
};
