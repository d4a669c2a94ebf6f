/*
 * Keeps the number puzzle's levels and stars for each difficulty, saves them as JSON text and
 * decides whether the server's copy replaces them. Two sets of the same shape run side by side:
 * the levels, where stars are spent on the next level, and the tracked totals, which just add up.
 * Both are decoded in the same way from the local preferences, and the levels from the server's
 * data as well. BuildReflectedLists has to run before a save, since the saves go through the saver
 * that it makes.
 */
#include "games/number_puzzle/rules/numbrelle_player.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/edition_classes.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"

#include <algorithm>

// Being static, it is constructed without a call from here; it ties the makers of the player, the
// economy config and the economy to the game's name.
static const EditionClassesEntry classes{
    {.game = Lorvanes::GameNames::Numbrelle,
     .player = [] { return std::make_shared<NumbrellePlayer>(); },
     .econConfig =
         [] {
             auto config = std::make_shared<NBLEconConfig>();
             loadAsset(Lorvanes::GameNames::Numbrelle, "EconConfig", *config);
             return config;
         },
     .gameEcon = [](EconConfig& config) { return std::make_unique<NBLGameEcon>(config); }}};

void NumbrellePlayer::LevelData::fields(FieldList<LevelData>& field)
{
    field("level", &LevelData::level);
    field("star", &LevelData::star);
}

void NumbrellePlayer::NumbrelleLevelData::fields(FieldList<NumbrelleLevelData>& field)
{
    field("easy", &NumbrelleLevelData::easy);
    field("medium", &NumbrelleLevelData::medium);
    field("hard", &NumbrelleLevelData::hard);
}

void NumbrellePlayer::fields(FieldList<NumbrellePlayer>& field)
{
    field.inherit<Player>();
    // The levels go into the soft and the hard save under different keys. LoadFromLocal and
    // serverLevels read these same keys by hand, so a key changed here has to change there too.
    field("numbrelleLevelData_json", &NumbrellePlayer::numbrelleLevelData_json,
          &NumbrellePlayer::setNumbrelleLevelData_json, SoftSaved{"player_machine_ranks", true},
          HardSaved{"machine_ranks"});
    // There is no hard save for the tracked totals, and TrustServerData doesn't replace them here
    // either.
    field("numbrelleLevelTrackingData_json", &NumbrellePlayer::numbrelleLevelTrackingData_json,
          &NumbrellePlayer::setNumbrelleLevelTrackingData_json, SoftSaved{"numbrelle_tracking_data", true});
}

NumbrellePlayer* NumbrellePlayer::running() { return dynamic_cast<NumbrellePlayer*>(App::Player().get()); }

NumbrellePlayer::LevelData* NumbrellePlayer::NumbrelleLevelData::of(Difficulty difficulty)
{
    return difficulty == Difficulty::Apprentice ? &easy
           : difficulty == Difficulty::Scholar  ? &medium
           : difficulty == Difficulty::Master   ? &hard
                                                : nullptr;
}

int NumbrellePlayer::NumbrelleLevelData::highestLevel() const
{
    return std::max({easy.level, medium.level, hard.level});
}

// ---------------------------------------------------------------------------------------- levels and stars

void NumbrellePlayer::setLevel(int) { logWarning("Please call SetLevel() for setting numbrelle level."); }

NumbrellePlayer::LevelData NumbrellePlayer::read(NumbrelleLevelData& from, Difficulty difficulty)
{
    // Hands out a copy, so changing the result doesn't change what is stored. A difficulty without
    // data is logged and answered with easy.
    if (const LevelData* data = from.of(difficulty)) return *data;
    logError("Invalid Numbrelle difficulty input.");
    return from.easy;
}

void NumbrellePlayer::SetLevel(Difficulty difficulty, int level)
{
    if (LevelData* data = levels.of(difficulty)) data->level = level;
}

void NumbrellePlayer::SetStar(Difficulty difficulty, int star)
{
    if (LevelData* data = levels.of(difficulty)) data->star = star;
}

void NumbrellePlayer::AddStarTracking(Difficulty difficulty, int stars)
{
    if (LevelData* data = tracked.of(difficulty)) {
        // In the tracked set, level goes up by one for each award, however many stars it brings.
        data->star += stars;
        data->level++;
    }
}

void NumbrellePlayer::AddStar(Difficulty difficulty, int stars)
{
    AddStarTracking(difficulty, stars);
    LevelData* data = levels.of(difficulty);
    if (!data) return;
    data->star += stars;
    // The price is asked for again at each level, so one award can pay for several. If level 2
    // took 10 stars and level 3 took 12, then 25 stars at level 2 would end at level 4 with 3
    // left. The reward is applied after the level has gone up. The loop needs a price above zero
    // to come to an end.
    for (int required; data->star >= (required = NBLGameEcon::getStarRequired(data->level));) {
        data->star -= required;
        data->level++;
        NumbrelleController::ApplyLevelReward(difficulty);
    }
}

// ---------------------------------------------------------------------------------------------------- kept

NumbrellePlayer::NumbrelleLevelData NumbrellePlayer::decoded(const std::string& text)
{
    NumbrelleLevelData data;
    // Text that doesn't parse gives level 0 and no stars in all three difficulties.
    if (const auto json = Json::parse(text)) fromJson(*json, data);
    return data;
}

void NumbrellePlayer::BuildReflectedLists() { mySaver = std::make_unique<EasySaver<NumbrellePlayer>>(*this); }
void NumbrellePlayer::AddHardSaves(Json& dictionary) { mySaver->AddHardSavesToDictionary(dictionary); }

void NumbrellePlayer::SoftSave()
{
    mySaver->SoftSaveLite();
    preferences().flush();
}

void NumbrellePlayer::Save()
{
    mySaver->SoftSaveFull();
    preferences().flush();
}

void NumbrellePlayer::CreateNewPlayer(const std::string& newId)
{
    levels = tracked = {};
    Player::CreateNewPlayer(newId);
}

void NumbrellePlayer::LoadFromLocal()
{
    levels = decoded(preferences().getText("player_machine_ranks"));
    tracked = decoded(preferences().getText("numbrelle_tracking_data"));
    Player::LoadFromLocal();
}

// --------------------------------------------------------------------------------------- the server's copy

// Comes as an object, or as the text that we send. None unless all three difficulties are sound.
std::optional<NumbrellePlayer::NumbrelleLevelData> NumbrellePlayer::serverLevels(const Json& diff)
{
    const Json& given = diff["machine_ranks"];
    const Json ranks = given.isText() ? Json::parse(given.toText()).value_or(Json()) : given;
    // A missing level reads as -1 and fails, while a missing star reads as 0 and passes. Text that
    // didn't parse has no levels, so it fails here too.
    for (const char* difficulty : {"easy", "medium", "hard"})
        if (ranks[difficulty]["level"].toInt(-1) < 0 || ranks[difficulty]["star"].toInt(0) < 0)
            return std::nullopt;
    return decoded(ranks.write());
}

bool NumbrellePlayer::ShouldTakeServerData(const Json& diff)
{
    // Only a strictly higher best level decides it here: 5 against a local 4 is taken, while 4
    // against 4 is left to the base class.
    if (const auto theirs = serverLevels(diff); theirs && theirs->highestLevel() > level()) return true;
    return Player::ShouldTakeServerData(diff);
}

void NumbrellePlayer::TrustServerData(const Json& diff)
{
    // Unsound data leaves the local levels as they are.
    levels = serverLevels(diff).value_or(levels);
    Player::TrustServerData(diff);
}
