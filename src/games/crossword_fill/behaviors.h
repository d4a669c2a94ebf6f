#pragma once

#include "games/shared/single_scene_behavior.h"

// How the crossword fill-in game plugs into the shared app.
class HVRGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return true; }
    void OnClick_UseHint() override;
    bool SupportsHintPopup() override { return true; }
    bool SupportAdvancedPlayerPopup() override { return false; }
    bool WaitForGenerationBeforeGamePopups() override;
    std::string StoreBonusAmountText(const Decimal& rawPercent) override;
    bool ShowCoinCollectOnServerCoinAwardPopup() override { return true; }
};

// The fill-in game's behaviour around the game: what Play and Home do, and how analytics name its levels.
class HVRMetaGameBehavior : public SingleSceneBehavior {
public:
    std::string GetUrlSharePrefix() override { return "https://{0}"; }
    std::string GetLevelNameForTracking() override;
    std::string GetLevelForTracking() override;
    void OnClickHome() override;
    void PlayGame() override;
    bool PlayChangedLevel() override;
};

// The fill-in game's part of the debug panel: its page of options and the level's data.
class HVRHackBehavior : public HackBehavior {
public:
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};
