#pragma once

#include <string>

// The host of the running minigame; none while none runs.
class MinigameManager {
public:
    struct Rank {
        std::string rankName;
        int rankLevel = 0;
    };
    static MinigameManager* Instance() { return nullptr; }
    std::string CurrentMinigameName() const { return {}; }
    const Rank* GetCurrentRank() const { return nullptr; }
};

class MinigameAudioController {
public:
    static MinigameAudioController* Instance() { return nullptr; }
    void PlayCoinCollect() {}
};
