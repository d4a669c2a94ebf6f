#pragma once

#include "games/block_puzzle/rules/level.h"
#include "player/player.h"

namespace Duskembly {

// The player of the block puzzle: has lives that come back with time, and chapters that grow harder the fewer
// power-ups were needed.
class WrenfallowPlayer : public Player {
public:
    static constexpr const char* PREFKEY_PLAYER_LIVES = "wrf_plives";
    static constexpr const char* PREFKEY_POWERUPUSAGE_LIFETIME = "wrf_pwrup_ul";
    static constexpr const char* PREFKEY_POWERUPUSAGE_CHAPTER = "wrf_pwrup_uc";
    static constexpr const char* PREFKEY_CONSECUTIVE_FAILS = "wrf_consecutivefails";
    static constexpr const char* PREFKEY_JELLYLEVEL_INCREMENTS = "wrf_jellylvl_incre";
    static constexpr const char* PREFKEY_STONELEVEL_INCREMENTS = "wrf_stonelvl_incre";
    static constexpr const char* PREFKEY_LAST_LIFE_TOPUP_TIME = "wrf_life_topuptime";
    static constexpr const char* PREFKEY_GOALREQUIREMENT_INCREMENTS = "wrf_goalreq_incre";
    static constexpr const char* PREFKEY_GOALQUANTITY_INCREMENTS = "wrf_goalqty_incre";

    int livesBalance = 0;
    DateTime lastLifeTopupTime; // when the wait for the next life began
    int lifetimePowerupUsed = 0;
    int chapterPowerupUsed = 0; // since the levels last became harder
    int consecutiveGameFails = 0;
    int levelGenJellyLevelsIncrementCount = 0, levelGenStoneLevelsIncrementCount = 0;
    std::map<Goal::GoalType, int> goalRequirementIncrement; // on top of what generated levels ask for
    std::vector<int> computedGoalQuantity; // a generated level draws its number of goals from these

    static WrenfallowPlayer* Instance(); // none in other editions

    int CreditLife(int amount); // both answer the new balance
    int DebitLife(int amount);
    bool IsLivesMaxed() const;
    bool RefreshPlayerLives(); // true when time has brought lives
    TimeSpan untilNextLife() const;
    static bool IsFTUXGameLevels(); // the levels of the tutorial

    void SoftSave() override;
    void Save() override;
    void AddHardSaves(Json& dictionary) override;

    static void fields(FieldList<WrenfallowPlayer>& field);

protected:
    void CreateNewPlayer(const std::string& id) override;
    void LoadFromLocal() override;
    void BuildReflectedLists() override;

private:
    std::unique_ptr<EasySaver<WrenfallowPlayer>> mySaver;

    std::string lastLifeTopupTimeJson() const { return toJson(lastLifeTopupTime).write(); }
    std::string goalRequirementIncrementJson() const { return toJson(goalRequirementIncrement).write(); }
    std::string computedGoalQuantityJson() const { return toJson(computedGoalQuantity).write(); }
};

} // namespace Duskembly
