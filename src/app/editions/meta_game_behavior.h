#pragma once

#include "app/scene_type.h"
#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"

#include <string>
#include <vector>

class PurchaseModel;

// What differs by edition around the game itself: its scenes and how they are loaded, the player's level,
// which features and popups it has, and what its bonus currency is called.
class MetaGameBehavior {
public:
    virtual ~MetaGameBehavior() = default;

    virtual bool AdsAllowedByScene() { return false; }
    virtual void WildWeekedOnContinue();
    virtual void SaveLevelsFromChaptersCurrentGame(const std::vector<Json>& chapters,
                                                   const std::string& language);
    virtual bool UsesSingleScene() { return false; }
    virtual std::string GetUrlSharePrefix();
    virtual std::string GetLevelNameForTracking() { return "Game Name Not Set"; }
    virtual std::string GetLevelForTracking() { return "Game Name Not Set"; }
    virtual bool DailyChallengeSupported() { return false; }
    virtual bool SpeedChallengeSupported() { return false; }
    virtual bool StoryModeSupported() { return false; }
    virtual void OnClickHome();
    virtual SceneType getActiveSceneType();
    virtual std::string GetTitleFormat() { return "{0}"; }
    virtual int PlayerLevel();
    virtual void setPlayerLevel(int level);
    virtual int PlayerLevelHighest();
    // Called when the server has changed the player's level: goes to it where a level is being played. True
    // when the scene is loaded anew for that.
    virtual bool PlayChangedLevel();
    virtual std::vector<PurchaseModel> FilterStoreCreditPacksPerGame(const std::vector<PurchaseModel>& packs);
    virtual void OnPurchaseGiven() {} // any; what is written here reaches the disk together with it
    virtual void ReloadScene(bool fade);
    virtual void LoadScene(SceneType type);
    virtual std::string GetSceneNameFromSceneType(SceneType type);
    virtual SceneType GetSceneTypeFromSceneName(const std::string& name);
    virtual void PlayGame() { LoadScene(SceneType::Game); }
    virtual bool supportsSales() { return true; }
    virtual bool supportsSeparatePlayerLevels() { return false; }
    virtual bool supportsEvents() { return false; }
    virtual bool eventsDisplayable() { return true; }
    virtual bool supportsGOTDPopup() { return true; }
    virtual bool supportsDailyLoginRewardPopup() { return true; }
    virtual bool supportsEmailCollectPopup() { return true; }
    virtual bool supportsRecommendPopup() { return true; }
    virtual bool supportsFriendInviter() { return false; }
    virtual bool supportsFBConnect() { return true; }
    virtual bool supportsExtraWordsList() { return false; }
    virtual bool supportsChallengeFLyout() { return false; }
    virtual bool supportAdsControl() { return true; }
    virtual void TrackCreditsSpent(const Decimal& amount, const std::string& source,
                                   const Decimal& previousBalance);
    virtual std::string GetGoldenAppleNameForGame() { return "League Points"; }
    virtual std::string GetGoldenAppleNameForGameUpper() { return "LEAGUE POINTS"; }

    bool IsLoadingScene();

    // Nothing in the game uses these.
    virtual bool levelClearShown() { return false; }
    virtual void LoadSingleSceneGameplayScene() {}
    virtual void SaveAllLevelsForCurrentGame(const std::vector<Json>& reply);
    virtual int GetHintsUsed();
};

MetaGameBehavior& metaGame(); // of the running edition
