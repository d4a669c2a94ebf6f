#pragma once

#include "games/shared/single_scene_behavior.h"

namespace WordSearch {

// The word search as an edition: `Tindlebrook`. It plays in a single scene.
class TDBGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override; // the free one
    bool WaitForGenerationBeforeGamePopups() override;
};

// The word search's behaviour around the game: what Play and Home do, and how analytics name its levels.
class TDBMetaGameBehavior : public SingleSceneBehavior {
public:
    void WildWeekedOnContinue() override;
    std::string GetUrlSharePrefix() override { return "http://{0}"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    void OnClickHome() override;
    void PlayGame() override { WildWeekedOnContinue(); }
    bool PlayChangedLevel() override;
};

// The word search's cheats for the debug panel: complete a level or a chapter, restart, show the level's
// data.
class TDBHackBehavior : public HackBehavior {
public:
    static void showLevelFacts(); // for a moment, on developer devices
    std::string Debug_ChapterName() override;
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};

} // namespace WordSearch
