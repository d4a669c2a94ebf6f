#pragma once

#include "games/shared/single_scene_behavior.h"

// How the word-guessing game plugs into the shared app: the edition `Vorrowick`.
class VRKGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override; // the free ones of the hint tutorial
    void OnClick_UsePickerHint() override;
    bool SupportsPickerHint() override { return true; }
    bool IsPickerHintActivated() override;
    bool SupportAdvancedPlayerPopup() override { return false; }
};

// The word-guessing game's behaviour around the game: what Play and Home do, how analytics name its levels,
// and how levels from the server are saved. It has the daily challenge, live events and invitations.
class VRKMetaGameBehavior : public SingleSceneBehavior {
public:
    void WildWeekedOnContinue() override { PlayGame(); }
    std::string GetUrlSharePrefix() override { return "https://{0}"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    bool DailyChallengeSupported() override { return true; }
    void OnClickHome() override;
    bool PlayChangedLevel() override;

    void PlayGame() override;
    bool supportsEvents() override { return true; }
    bool supportsFriendInviter() override { return true; }

    // Nothing in the game uses these.
    void LoadSingleSceneGameplayScene() override { PlayGame(); }
    void SaveAllLevelsForCurrentGame(const std::vector<Json>& worlds) override;
    int GetHintsUsed() override;
};

// The word-guessing game's cheats for the debug panel: complete a level or a chapter, restart, show the
// level's data.
class VRKHackBehavior : public HackBehavior {
public:
    std::string Debug_ChapterName() override;
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};
