/*
 * Registers the block puzzle's classes with the app and keeps the player's own state: lives that
 * recharge with time, counters, and the values that steer generated goals. Loading reads the base
 * class first, then this class's preferences, then credits the lives earned while away. Lives
 * change through CreditLife(), which holds the balance between 0 and the maximum, while
 * lastLifeTopupTime marks where the current wait began. Saving goes through mySaver, so
 * BuildReflectedLists() has to run before any of the save methods.
 */
#include "games/block_puzzle/rules/player.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/edition_classes.h"
#include "core/stored_date.h"
#include "engine/base/resources.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "levels/tutorial/ftux_manager.h"

#include <algorithm>
#include <cmath>

namespace Duskembly {

static const EditionClassesEntry classes{{
    .game = Lorvanes::GameNames::Duskembly,
    .player = [] { return std::make_shared<WrenfallowPlayer>(); },
    .econConfig =
        [] {
            auto config = std::make_shared<WrenfallowEconConfig>();
            loadAsset(Lorvanes::GameNames::Duskembly, "EconConfig", static_cast<EconConfig&>(*config));
            // The layouts come from their own asset, apart from the other settings. If it cannot
            // be read, an empty Json is handed on in its place.
            config->gridLayoutDefinitions->load(
                loadJson("game/Duskembly/GridLayoutDefinitions").value_or(Json()));
            return config;
        },
    .gameEcon = [](EconConfig& config) { return std::make_unique<WrenfallowGameEcon>(config); },
}};

using P = WrenfallowPlayer;

void WrenfallowPlayer::fields(FieldList<WrenfallowPlayer>& field)
{
    field.inherit<Player>();
    field("livesBalance", &P::livesBalance, SoftSaved{PREFKEY_PLAYER_LIVES});
    field("lifetimePowerupUsed", &P::lifetimePowerupUsed, SoftSaved{PREFKEY_POWERUPUSAGE_LIFETIME});
    field("chapterPowerupUsed", &P::chapterPowerupUsed, SoftSaved{PREFKEY_POWERUPUSAGE_CHAPTER});
    field("consecutiveGameFails", &P::consecutiveGameFails, SoftSaved{PREFKEY_CONSECUTIVE_FAILS});
    field("levelGenJellyLevelsIncrementCount", &P::levelGenJellyLevelsIncrementCount,
          SoftSaved{PREFKEY_JELLYLEVEL_INCREMENTS});
    field("levelGenStoneLevelsIncrementCount", &P::levelGenStoneLevelsIncrementCount,
          SoftSaved{PREFKEY_STONELEVEL_INCREMENTS});
    field("lastLifeTopupTimeJson", &P::lastLifeTopupTimeJson, SoftSaved{PREFKEY_LAST_LIFE_TOPUP_TIME});
    field("goalRequirementIncrementJson", &P::goalRequirementIncrementJson,
          SoftSaved{PREFKEY_GOALREQUIREMENT_INCREMENTS});
    field("computedGoalQuantityJson", &P::computedGoalQuantityJson,
          SoftSaved{PREFKEY_GOALQUANTITY_INCREMENTS});
}

WrenfallowPlayer* WrenfallowPlayer::Instance()
{
    // Gives null when the app's player is of another class or there is none yet; callers here that
    // use the result directly rely on this game being the active one.
    return dynamic_cast<WrenfallowPlayer*>(App::Player().get());
}

// --------------------------------------------------------------------------------------------------- lives

int WrenfallowPlayer::CreditLife(int amount)
{
    // With a maximum of 5, a balance of 4 and a credit of 3 end at 5, and a debit of more lives
    // than there are ends at 0. The result is the new balance, not the change.
    return livesBalance =
               std::clamp(livesBalance + amount, 0, WrenfallowGameEcon::Instance()->MaxPlayerLives());
}

int WrenfallowPlayer::DebitLife(int amount)
{
    // The wait starts when the first life is lost from a full set, so this must be asked before
    // the balance changes. Losing another life later leaves the running wait alone.
    if (IsLivesMaxed()) lastLifeTopupTime = DateTimeCheat::UtcNow();
    return CreditLife(-amount);
}

bool WrenfallowPlayer::IsLivesMaxed() const
{
    return livesBalance >= WrenfallowGameEcon::Instance()->MaxPlayerLives();
}

bool WrenfallowPlayer::RefreshPlayerLives()
{
    // At the maximum nothing recharges and the date stays as it is; DebitLife() sets it anew when
    // a wait begins.
    if (IsLivesMaxed()) return false;
    const float interval = WrenfallowGameEcon::Instance()->LifeRechargeTimeMins();
    const DateTime now = DateTimeCheat::UtcNow();
    putDateRight(lastLifeTopupTime, {}, now);
    const auto waited = static_cast<float>((now - lastLifeTopupTime).totalMinutes());
    if (waited < interval) return false;
    // After years away the count of intervals is more than a whole number holds.
    const int most = WrenfallowGameEcon::Instance()->MaxPlayerLives();
    // With an interval of 30 minutes, 75 minutes of waiting give floor(2.5) = 2 lives. The limit
    // is applied before the conversion to int, and an interval of 0 fills all lives without
    // dividing.
    CreditLife(interval > 0
                   ? static_cast<int>(std::min(std::floor(waited / interval), static_cast<float>(most)))
                   : most);
    // The next wait counts from now, so the 15 minutes left over in that example are not carried
    // on.
    lastLifeTopupTime = now;
    return true;
}

TimeSpan WrenfallowPlayer::untilNextLife() const
{
    const TimeSpan interval = TimeSpan::minutes(WrenfallowGameEcon::Instance()->LifeRechargeTimeMins());
    // Stops at zero once the interval has passed, until RefreshPlayerLives() credits the life. It
    // does not look at whether the lives are already full.
    return std::max(interval - (DateTimeCheat::UtcNow() - lastLifeTopupTime), TimeSpan());
}

bool WrenfallowPlayer::IsFTUXGameLevels()
{
    // All three must hold: the tutorial is showing, the player has not yet reached level 1, and a
    // tutorial level is still due.
    return LVFTUXManager::IsShowing() && App::Player()->level() <= 0 &&
           WRFFtuxData::PlayerFtuxLevel() <= WRFFtuxData::MaxFtuxLevel();
}

// ---------------------------------------------------------------------------------------------------- life

void WrenfallowPlayer::CreateNewPlayer(const std::string& newId)
{
    // The base class goes first, so that the level and lives set here are the ones that remain.
    Player::CreateNewPlayer(newId);
    setLevel(WrenfallowGameEcon::INITIAL_PLAYER_LEVEL);
    livesBalance = WrenfallowGameEcon::Instance()->MaxPlayerLives();
    lastLifeTopupTime = DateTimeCheat::UtcNow();
}

void WrenfallowPlayer::LoadFromLocal()
{
    Player::LoadFromLocal();
    const Preferences& saved = preferences();
    livesBalance = saved.getInt(PREFKEY_PLAYER_LIVES);
    lifetimePowerupUsed = saved.getInt(PREFKEY_POWERUPUSAGE_LIFETIME);
    chapterPowerupUsed = saved.getInt(PREFKEY_POWERUPUSAGE_CHAPTER);
    consecutiveGameFails = saved.getInt(PREFKEY_CONSECUTIVE_FAILS);
    levelGenJellyLevelsIncrementCount = saved.getInt(PREFKEY_JELLYLEVEL_INCREMENTS);
    levelGenStoneLevelsIncrementCount = saved.getInt(PREFKEY_STONELEVEL_INCREMENTS);
    const auto read = [&](const char* key, auto& into) {
        // Text that is missing or damaged is read as an empty Json, and the result of fromJson is
        // not looked at, so loading goes on with the other values.
        fromJson(Json::parse(saved.getText(key)).value_or(Json()), into);
    };
    read(PREFKEY_GOALREQUIREMENT_INCREMENTS, goalRequirementIncrement);
    read(PREFKEY_GOALQUANTITY_INCREMENTS, computedGoalQuantity);
    read(PREFKEY_LAST_LIFE_TOPUP_TIME, lastLifeTopupTime);
    // Has to come last: it needs both the balance and the top-up date that were just read.
    RefreshPlayerLives();
}

void WrenfallowPlayer::BuildReflectedLists()
{
    // The saver is bound to this object, and the three save methods below use it without a check.
    mySaver = std::make_unique<EasySaver<WrenfallowPlayer>>(*this);
    // Only empty lists get starting values, so increments and quantities that were loaded earlier
    // are kept.
    if (goalRequirementIncrement.empty())
        goalRequirementIncrement = {{Goal::GoalType::ClearColumns, 0},
                                    {Goal::GoalType::ClearRows, 0},
                                    {Goal::GoalType::RemoveBlocks, 0}};
    if (computedGoalQuantity.empty())
        computedGoalQuantity = WrenfallowGameEcon::Instance()->GoalQuantityArray();
}

void WrenfallowPlayer::Save() { mySaver->SoftSaveFull(); }
void WrenfallowPlayer::AddHardSaves(Json& dictionary) { mySaver->AddHardSavesToDictionary(dictionary); }
void WrenfallowPlayer::SoftSave()
{
    mySaver->SoftSaveLite();
    // Writes the preferences out at once; Save() leaves that step to others.
    preferences().flush();
}

} // namespace Duskembly
