#pragma once

#include "games/shared/single_scene_behavior.h"

// How the row builder plugs into the shared app.
class CRHGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override;
    void OnClick_UseMegaHint() override;
    void OnClick_UsePickerHint() override;
    bool SupportsPickerHint() override { return true; }
    bool SupportsMegaHint() override { return true; }
    bool SupportAdvancedPlayerPopup() override { return false; }
    std::string StoreBonusAmountText(const Decimal& rawPercent) override;
};

// The row builder's behaviour around the game: what Home does, how the game screen is entered, and how
// analytics name its levels. It keeps no levels that the server sends.
class CRHMetaGameBehavior : public SingleSceneBehavior {
public:
    void WildWeekedOnContinue() override { LoadScene(SceneType::Game); }
    void SaveLevelsFromChaptersCurrentGame(const std::vector<Json>&, const std::string&) override {}
    std::string GetUrlSharePrefix() override { return "https://{0}"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    void OnClickHome() override;
    void LoadScene(SceneType type) override; // whoever leads into the game also starts its level
    bool PlayChangedLevel() override;
};

// The row builder's cheats for the debug panel: complete or restart a level, show its data.
class CRHHackBehavior : public HackBehavior {
public:
    void Hack_CompleteLevelBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};
