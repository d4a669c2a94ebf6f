// What the stages of the speed challenge are made of.
#include "app/lv_resources.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"

#include <algorithm>

using Handler = SpeedChallengeHandler;

// StageNumber and MedalSpriteIndex aren't read here. Plan works both out after loading, so a stage
// read by any other path keeps them at -1.
void SpeedChallengeStage::fields(FieldList<SpeedChallengeStage>& field)
{
    field("time", &SpeedChallengeStage::TimeSeconds);
    field("reward", &SpeedChallengeStage::Reward);
    field("medal", &SpeedChallengeStage::MedalName);
    field("players", &SpeedChallengeStage::PercentOfPlayers);
}

// -------------------------------------------------------------------------------------------------- stages

const std::vector<std::string>& Handler::MedalNames()
{
    // The position in this list is the medal's sprite index, so the order has to match
    // ordered_medal_sprites in addMedalDisplay. Both hold ten entries, with the empty medal at 0.
    // "Medal 1 - Silver" stands at 4, which is "medal/silver_1" there.
    static const std::vector<std::string> names{"empty",
                                                "Medal 1 - Bronze",
                                                "Medal 2 - Bronze",
                                                "Medal 3 - Bronze",
                                                "Medal 1 - Silver",
                                                "Medal 2 - Silver",
                                                "Medal 3 - Silver",
                                                "Medal 1 - Gold",
                                                "Medal 2 - Gold",
                                                "Medal 3 - Gold"};
    return names;
}

namespace {
struct Plan {
    std::vector<SpeedChallengeStage> stages;
    std::vector<int> letters;

    Plan()
    {
        // A configuration that can't be loaded is replaced by a default Json, so the lookups below
        // still have something to work on.
        const Json config = LVResources::Load<Json>("SpeedChallenge").value_or(Json());
        fromJson(config["stages"], stages);
        fromJson(config["letters"], letters);
        const auto& names = Handler::MedalNames();
        for (size_t i = 0; i < stages.size(); i++) {
            // A medal name that isn't in the list falls back to index 0, the empty medal, so the
            // index is valid for every stage. StageNumber is simply the position in the
            // configuration.
            const auto medal = std::find(names.begin(), names.end(), stages[i].MedalName);
            stages[i].StageNumber = static_cast<int>(i);
            stages[i].MedalSpriteIndex = medal == names.end() ? 0 : static_cast<int>(medal - names.begin());
        }
    }
};
const Plan& plan()
{
    // Made on the first call and constant from then on. That is why stageAt can hand out pointers
    // into the stages.
    static const Plan made;
    return made;
}
}

const std::vector<SpeedChallengeStage>& Handler::SpeedChallengeStages() { return plan().stages; }
const std::vector<int>& Handler::StageLengths() { return plan().letters; }

// Gives null for an index outside the list, so callers needn't check the range but must check the
// result. The sign is tested before the cast, since a negative number would turn into a huge
// size_t.
static const SpeedChallengeStage* stageAt(int index)
{
    const auto& stages = Handler::SpeedChallengeStages();
    return index >= 0 && index < static_cast<int>(stages.size()) ? &stages[static_cast<size_t>(index)]
                                                                 : nullptr;
}

const SpeedChallengeStage* Handler::GetLastEarnedStage() { return stageAt(current_stage_index); }
const SpeedChallengeStage* Handler::GetTargetStage() { return stageAt(current_stage_index + 1); }

int Handler::GetMedalSpriteIndex(int stage) const
{
    // Walks down to the nearest stage that exists: with ten stages, 12 gives the medal of stage 9.
    // The error is reached only when the number is negative or there are no stages.
    for (int i = stage; i >= 0; i--)
        if (const auto* earned = stageAt(i)) return earned->MedalSpriteIndex;
    logError("No valid medal found to use for stage " + toText(stage));
    return 0;
}

// -------------------------------------------------------------------------------------------------- levels

static Saved<std::string> savedLevels{"speed_lvls", "[]"}, savedPool{"speed_lvl_pool", "{}"};

static Json written(const Handler::Levels& levels)
{
    Json list = Json::array();
    for (const GameLevel& level : levels) list.add(level.Serialize());
    return list;
}

// Those of another language than the present one don't count.
static Handler::Levels read(const Json& list)
{
    // A level that can't be read back is dropped too, so the result can be shorter than the saved
    // list. After a change of language it is empty, and GetCurrentGameLevel then has none to give.
    Handler::Levels levels;
    for (const Json& each : list.items())
        if (auto level = GameLevel::Deserialize(each.toText()); level && level->language == levelLanguage())
            levels.push_back(std::move(*level));
    return levels;
}

Handler::Levels Handler::CurrentSpeedChallengeGameLevels()
{
    return read(Json::parse(savedLevels.get()).value_or(Json()));
}

void Handler::setCurrentSpeedChallengeGameLevels(const Levels& levels)
{
    savedLevels = written(levels).write();
}

std::optional<GameLevel> Handler::GetCurrentGameLevel()
{
    const Levels levels = CurrentSpeedChallengeGameLevels();
    // A negative index becomes a huge number in this cast, so the one comparison below covers both
    // ends.
    const auto index = static_cast<size_t>(GetCurrentLevelIndex());
    return index < levels.size() ? std::optional(levels[index]) : std::nullopt;
}

std::string Handler::GetCurrentLevelProgressInStage()
{
    return toText(CurrentLevelInStage + 1) + "/" + toText(LevelsPerStage);
}

std::map<int, Handler::Levels> Handler::CurrentAvailableLevelsPool()
{
    std::map<int, Levels> pool;
    const Json saved = Json::parse(savedPool.get()).value_or(Json());
    // The numbers of letters are object keys in the saved text, so they are parsed back into
    // numbers. Keys that aren't numbers are left out.
    for (const auto& [letters, levels] : saved.members())
        if (const auto number = parseInt(letters)) pool[*number] = read(levels);
    return pool;
}

void Handler::SaveCurrentAvailableLevelsPool(const std::map<int, Levels>& pool)
{
    Json saved = Json::object();
    for (const auto& [letters, levels] : pool) saved.set(toText(letters), written(levels));
    savedPool = saved.write();
}

void Handler::RefreshCurrentSpeedChallengeGameLevels()
{
    Levels stage;
    // Goes by ascending length, whatever the order in the configuration: 5, 3, 4, 3, 6 gives a
    // stage of 3, 3, 4, 5, 6. Lengths outside 3 to 6 add no level.
    for (int letters = 3; letters <= 6; letters++) {
        const auto wanted = std::count(StageLengths().begin(), StageLengths().end(), letters);
        const Levels drawn = GetRandomUniqueLevelsFromPool(letters, static_cast<int>(wanted));
        stage.insert(stage.end(), drawn.begin(), drawn.end());
    }
    setCurrentSpeedChallengeGameLevels(stage);
}

// The pool is filled up first, with as many to choose from again. What is drawn leaves it.
Handler::Levels Handler::GetRandomUniqueLevelsFromPool(int numLetters, int numWordsToGet)
{
    std::map<int, Levels> pool = AvailableLevels();
    // A reference into the local copy of the pool. Filling and drawing change that copy, and they
    // last only through the save at the end.
    Levels& levels = pool[numLetters];
    const auto known = [&](const GameLevel& level) {
        return std::any_of(levels.begin(), levels.end(),
                           [&](const GameLevel& other) { return other.answers == level.answers; });
    };
    // For two wanted levels the pool is filled up to four. Two are drawn and two stay for the next
    // time, when only two more need building.
    const auto enough = static_cast<size_t>(2 * numWordsToGet);
    // Empty and repeated levels use up a try as well, so the loop ends even if the builder has
    // nothing new. Fewer levels than asked for may then be returned.
    for (int tries = 0; levels.size() < enough && tries < 40; tries++) {
        GameLevel level = MRLDataParser::Instance()->BuildDynamicLevel(numLetters, false, numLetters + 2);
        // Without the present language on it, the level would be dropped by read when the pool or
        // the stage is loaded again.
        level.language = levelLanguage();
        if (!level.answers.empty() && !known(level)) levels.push_back(std::move(level));
    }
    // Mixes the levels left from earlier with the new ones, as the drawing below takes from the
    // end of the list.
    sharedRandom().shuffle(levels);
    Levels drawn;
    while (!levels.empty() && drawn.size() < static_cast<size_t>(numWordsToGet)) {
        drawn.push_back(std::move(levels.back()));
        levels.pop_back();
    }
    SaveCurrentAvailableLevelsPool(pool);
    return drawn;
}
