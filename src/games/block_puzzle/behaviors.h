#pragma once

#include "games/shared/own_scenes_behavior.h"

namespace Duskembly {

class DSKGameplayBehavior : public GameplayBehavior {};

class DSKMetaGameBeavior : public OwnScenesBehavior {
public:
    SceneType getActiveSceneType() override;
    void LoadScene(SceneType sceneType) override;
    std::string GetSceneNameFromSceneType(SceneType sceneType) override;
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
