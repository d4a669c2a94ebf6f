#pragma once

#include "app/editions/game_behavior.h"
#include "core/mono_singleton.h"

// The letter-wheel game with a list of answers: `Marrowlight`, and every edition without objects of its own.
class MRLGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override;
    void OnClick_UseMegaHint() override;
    void OnClick_UsePickerHint() override;
    bool DemoPopupEnabled() override { return true; }
    bool SupportsPickerHint() override { return true; }
    bool IsPickerHintActivated() override;
    std::string StoreBonusAmountText(const Decimal& bonus) override;
    std::string GetExtraReqWordsInfo() override;

    // Nothing in the game uses this.
    WordRegion* getRegion() override;
};

// The meta game of `Marrowlight`, and of every edition without behaviours of its own. It supports the daily
// and speed challenges, story mode, invitations and the list of extra words, and shows events after level 5.
// Ads are allowed only in the game scene, and the bonus currency is golden apples.
class MRLMetaGameBehavior : public MetaGameBehavior {
public:
    bool AdsAllowedByScene() override { return getActiveSceneType() == SceneType::Game; }
    void WildWeekedOnContinue() override;
    void SaveLevelsFromChaptersCurrentGame(const std::vector<Json>& chapters,
                                           const std::string& language) override;
    std::string GetUrlSharePrefix() override { return "https://{0}/word/invite?"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    bool DailyChallengeSupported() override { return true; }
    bool SpeedChallengeSupported() override { return true; }
    bool StoryModeSupported() override { return true; }
    void OnClickHome() override;
    SceneType getActiveSceneType() override;
    std::string GetTitleFormat() override;
    bool supportsEvents() override { return true; }
    bool eventsDisplayable() override;
    bool supportsFriendInviter() override { return true; }
    bool supportsExtraWordsList() override { return true; }
    bool supportsChallengeFLyout() override { return true; }
    std::string GetGoldenAppleNameForGame() override;
    std::string GetGoldenAppleNameForGameUpper() override;

    // Nothing in the game uses these.
    bool levelClearShown() override;
    void SaveAllLevelsForCurrentGame(const std::vector<Json>& reply) override;
};

// The cheats of the debug panel in the letter-wheel games: complete the level or chapter, restart the level
// by reloading the scene, and show its answers.
class MRLHackBehavior : public HackBehavior {
public:
    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    void AppendGameLevelInfo(std::string& info) override;
};

// A mark on the scenes of this edition. Nothing in the game uses it.
class MarrowlightController : public MonoSingleton<MarrowlightController> {};
