#pragma once

// A gift for reaching a certain level.
class MysteryGiftManager {
public:
    static MysteryGiftManager* Instance() { return nullptr; }

    void OnSceneChange() {}
    void OnGameSceneBegan() {}
    void OnPlayerLevelUp() {}
};
