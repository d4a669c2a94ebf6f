#pragma once

#include "games/shared/single_scene_behavior.h"

// How the number puzzle plugs into the shared app.
class NBLGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintTutorials() override { return false; }
    std::string GetDifficultyForTracking() override;
    std::string GetProgressForTracking() override;
    std::string GetProgressTypeForTracking() override { return "Numbrelle Progress"; }
    bool SupportsHintPopup() override { return false; }
    bool SupportsPickerHint() override { return true; }
    bool SupportsCheckHint() override { return true; }
    bool SupportAdvancedPlayerPopup() override { return false; }
    bool SupportSkipTutorial() override { return false; }
    bool SupportExtraWords() override { return false; }
    std::string StoreBonusAmountText(const Decimal& rawPercent) override;
    bool ShowAdsControlPopupAutomatically() override { return true; }
};

// The number puzzle's behaviour around the game: what Home does, which coin packs the store shows, how spent
// coins are tracked. It has a player level for each difficulty, and neither sales nor the e-mail popup.
class NBLMetaGameBehavior : public SingleSceneBehavior {
public:
    std::string GetUrlSharePrefix() override { return "https://{0}"; }
    std::string GetLevelNameForTracking() override { return {}; }
    std::string GetLevelForTracking() override { return {}; }
    void OnClickHome() override;
    std::vector<PurchaseModel>
    FilterStoreCreditPacksPerGame(const std::vector<PurchaseModel>& packs) override;
    bool supportsSales() override { return false; }
    bool supportsSeparatePlayerLevels() override { return true; }
    bool supportsEmailCollectPopup() override { return false; }
    void TrackCreditsSpent(const Decimal& amount, const std::string& source,
                           const Decimal& previousBalance) override;
};

// The number puzzle's part of the debug panel: its page of options and the level's data.
class NBLHackBehavior : public HackBehavior {
public:
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};
