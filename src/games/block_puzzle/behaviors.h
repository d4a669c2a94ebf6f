#pragma once

#include "games/shared/own_scenes_behavior.h"

namespace Duskembly {

// The block puzzle's gameplay behaviour. It keeps all the defaults.
class DSKGameplayBehavior : public GameplayBehavior {};

// The block puzzle's behaviour around the game: it names and loads the edition's own scenes, and allows the
// popup of the daily login reward.
class DSKMetaGameBeavior : public OwnScenesBehavior {
public:
    SceneType getActiveSceneType() override;
    void LoadScene(SceneType sceneType) override;
    std::string GetSceneNameFromSceneType(SceneType sceneType) override;
    bool PlayChangedLevel() override;
    bool supportsDailyLoginRewardPopup() override { return true; }
};

// The block puzzle's cheats for the debug panel: complete a level or a chapter, restart, show the level's
// data.
class DSKHackBehavior : public HackBehavior {
public:
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};

} // namespace Duskembly
