/*
 * Declares the word search's answers as an edition, split into the play, what surrounds it and the
 * tools for developers. Fixed answers stand right here. Others look at the running game, so they
 * have to cope with there being no controller, level or lobby yet.
 */
#pragma once

#include "levels/editions/game_behavior.h"

namespace WordSearch {

// The word search as an edition: `Tindlebrook`. It plays in a single scene.
class TDBGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override; // the free one
    bool WaitForGenerationBeforeGamePopups() override;
};

class TDBMetaGameBehavior : public MetaGameBehavior {
public:
    bool AdsAllowedByScene() override;
    void WildWeekedOnContinue() override;
    bool UsesSingleScene() override { return true; }
    std::string GetUrlSharePrefix() override { return "http://{0}"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    void OnClickHome() override;
    SceneType getActiveSceneType() override;
    // Both calls share one path, so a change to WildWeekedOnContinue changes how the game is
    // started from here too.
    void PlayGame() override { WildWeekedOnContinue(); }
};

class TDBHackBehavior : public HackBehavior {
public:
    std::string Debug_ChapterName() override;
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};

} // namespace WordSearch
