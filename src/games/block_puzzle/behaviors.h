#pragma once

#include "levels/editions/game_behavior.h"

namespace Duskembly {

class DSKGameplayBehavior : public GameplayBehavior {};

class DSKMetaGameBeavior : public MetaGameBehavior {
public:
    bool AdsAllowedByScene() override { return getActiveSceneType() == SceneType::Game; }
    bool UsesSingleScene() override { return false; }
    void OnClickHome() override { LoadScene(SceneType::Lobby); }
    SceneType getActiveSceneType() override;
    void LoadScene(SceneType sceneType) override;
    std::string GetSceneNameFromSceneType(SceneType sceneType) override;
    bool supportsEvents() override { return false; }
    bool supportsGOTDPopup() override { return false; }
    bool supportsDailyLoginRewardPopup() override { return true; }
};

class DSKHackBehavior : public HackBehavior {
public:
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};

} // namespace Duskembly
