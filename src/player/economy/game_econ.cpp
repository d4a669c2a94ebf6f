/*
 * Builds the economy numbers in layers: the constructor starts from an edition's `EconConfig`, and
 * `ReadFromKnobs` lays the server's values over them. Simple fields carry `Knob` marks whose path
 * says where the value is found; structured ones, such as tiers and hard levels, are read by hand
 * afterwards. A knob that is missing leaves the earlier value standing. Some getters fetch their
 * result at first use and keep it.
 */
#include "player/economy/game_econ.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/log.h"
#include "levels/prefs.h"
#include "player/economy/knob.h"
#include "player/economy/packages_manager.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"
#include "social/reminders/review.h"

namespace {

const Json nothing;

// Values come as numbers or as texts that hold them; what can't be read counts as 0, false or an empty list.
void take(GameEcon& econ, const Field& field, const Json& value)
{
    if (field.kind() == FieldKind::Collection) {
        // A list may also come as text that holds JSON. The field is set only when an array
        // results, and otherwise keeps what it had.
        if (auto list = value.isArray() ? value : Json::parse(value.toText()).value_or(Json());
            list.isArray())
            field.set(&econ, list);
        return;
    }
    // Tried in turn: the text, then 0, then false for a field that takes no number.
    if (!field.setText(&econ, value.toText()) && !field.set(&econ, 0)) field.set(&econ, false);
}

} // namespace

// Walks the path down the sections: once the mark is cut off, `@word_search/a/b` looks in `a` for
// `b`. A key that isn't there gives the null `nothing`, which outlives the call because a
// reference is returned.
const Json& Knob::in(const Json& gameplay) const
{
    std::string rest = path;
    if (rest[0] == '@' || rest[0] == '#') rest = rest.substr(rest.find('/') + 1);
    const Json* value = &gameplay;
    for (size_t slash; (slash = rest.find('/')) != std::string::npos; rest = rest.substr(slash + 1))
        value = &(*value)[rest.substr(0, slash)];
    return value->isObject() && value->contains(rest) ? (*value)[rest] : nothing;
}

std::string Knob::section() const
{
    return path[0] == '@' ? path.substr(1, path.find('/') - 1) : std::string();
}

std::string Knob::edition() const
{
    // The mark is the first character, so a path names a section or an edition but not both.
    return path[0] == '#' ? path.substr(1, path.find('/') - 1) : std::string();
}

GameEcon::GameEcon(EconConfig& config) : config(config)
{
    const std::optional<DailyChallengeTier> mornings[] = {
        config.Stage1MorningValues, config.Stage2MorningValues, config.Stage3MorningValues,
        config.Stage4MorningValues, config.Stage5MorningValues};
    const std::optional<DailyChallengeTier> evenings[] = {
        config.Stage1EveningValues, config.Stage2EveningValues, config.Stage3EveningValues,
        config.Stage4EveningValues, config.Stage5EveningValues};
    for (int stage = 0; stage < 5; stage++) {
        morningChallenges[stage] = mornings[stage];
        eveningChallenges[stage] = evenings[stage];
    }
    TDBMysteryInfo = {{-1.5f, 5}, {-1, 5},    {-0.5f, 4}, {0, 4},     {0.25f, 4}, {0.5f, 3}, {0.75f, 3},
                      {1, 3},     {1.25f, 3}, {1.5f, 2},  {1.75f, 2}, {2, 2},     {2, 2},    {2, 2},
                      {0, 1},     {-0.5f, 1}, {0.5f, 1},  {1, 1},     {1.5f, 1},  {2, 1}};
}

const std::string& GameEcon::titleFormat()
{
    // A flag marks the first call, so an empty format is remembered as well.
    if (!_formatSet) {
        _titleFormat = App::getBehavior().metaGameBehavior().GetTitleFormat();
        _formatSet = true;
    }
    return _titleFormat;
}

// The store measures every bonus against this pack, so it must be the one that costs 0.99: against the first
// of the catalogue, a subscription, no pack would have any.
const Decimal& GameEcon::base099CreditPackSize()
{
    // Only a positive size is kept; as long as the catalogue gives none, each call looks again.
    if (_base099CreditPackSize <= 0)
        _base099CreditPackSize = PackagesManager::GetPackageById("id_credits1")["credits"].toDecimal();
    return _base099CreditPackSize;
}

int GameEcon::ExtraWordsTarget()
{
    // 0 stands for a target not yet chosen. Once stored, it no longer follows changes of
    // `InitialExtraWordsReq`.
    if (Prefs::extraTarget() == 0) Prefs::setExtraTarget(InitialExtraWordsReq);
    return Prefs::extraTarget();
}

Decimal GameEcon::ChapterClearedReward() const
{
    // The fraction goes before the multiplication: 25.9 at 1.5 gives 25 * 1.5 = 37.5, which isn't
    // rounded.
    return Decimal(truncated(InitialChapterClearedReward).toFloat() * ChapterClearedRewardMulitplier);
}

void GameEcon::ReadFromKnobs()
{
    StorageManager* storage = App::Storage();
    const KnobsModel* knobs = storage ? storage->getKnobs() : nullptr;
    // Without storage or its knobs, the dynamic knob serves. Only an object replaces the section
    // held so far.
    if (Json section =
            knobs ? knobs->getRaveVuvuplayKnobs().getData() : KnobsModel::GetDynamicKnob("word_gameplay");
        section.isObject())
        knobsConfigjs = section;
    const Lorvanes::GameNames game = App::Game();
    const bool scratchCards = game == Lorvanes::GameNames::Glintcard;
    // Fewer than two entries count as no knobs, and returning here leaves the fields below
    // untouched.
    if (!scratchCards && knobsConfigjs.size() < 2) {
        logWarning("App.getGameEcon.ReadFromKnobs: Knobs Not Found! This should never be the case!");
        return;
    }
    const std::string ownSection = scratchCards                               ? "scratch_gameplay"
                                   : game == Lorvanes::GameNames::Tindlebrook ? "word_search"
                                                                              : "";
    const Json own = ownSection.empty() ? Json()
                     : knobs            ? knobs->find(ownSection)
                                        : KnobsModel::GetDynamicKnob(ownSection);
    for (const Field& field : fieldsOf<GameEcon>())
        for (const Knob& knob : field.marks<Knob>()) {
            // Scratch cards take only knobs of their own section. Other games take the unmarked
            // ones as well as those of their section; where a game has none, marked knobs are
            // passed over.
            if (knob.section() != (scratchCards ? ownSection : knob.section().empty() ? "" : ownSection))
                continue;
            if (!knob.edition().empty() && knob.edition() != toText(game)) continue;
            // With several matching knobs on one field, a later one overwrites an earlier.
            if (const Json& value = knob.in(knob.section().empty() ? knobsConfigjs : own); !value.isNull())
                take(*this, field, value);
        }
    if (scratchCards) return;

    readTiers(knobsConfigjs["dly_bn_v2"]);
    if (knobsConfigjs.contains("ac_rwt")) {
        const Json& rewards = knobsConfigjs["ac_rwt"];
        // Something other than an array clears the rewards, while a missing key leaves them.
        alphabetRewards = rewards.isArray() ? std::optional(rewards.items()) : std::nullopt;
    }
    if (knobsConfigjs.contains("ags"))
        goalsHashes = knobsConfigjs["ags"].isObject() ? knobsConfigjs["ags"] : Json();
    if (const Json& levels = knobsConfigjs["mg_ulk_lvls"]; levels.isObject() && !levels.empty())
        minigameUnlockLevels = levels;
    if (const Json& hard = knobsConfigjs["h_d_l"]; hard.isArray()) {
        MRLHardLevels.clear();
        for (const Json& level : hard.items()) MRLHardLevels.push_back(level.toInt());
    }
    if (int hours = 0; knobsConfigjs["s_p"]["t"].read(hours)) starterPackTimeSpan = TimeSpan::hours(hours);
    if (int days = 0; knobsConfigjs["s_p"]["wd"].read(days)) starterPackWaterfalDelay = TimeSpan::days(days);
    if (knobsConfigjs.contains("5_star_review_delay"))
        LVReviewManager::ReviewFiveStarDelay = knobsConfigjs["5_star_review_delay"].toInt();
    if (const Json& pairs = own["mywrdqtarray"]; pairs.isArray()) {
        TDBMysteryInfo.clear();
        for (const Json& pair : pairs.items()) TDBMysteryInfo.push_back({pair[0].toFloat(), pair[1].toInt()});
    }
}

// Tiers that are there already stay: a player on the way to a reward keeps it.
void GameEcon::readTiers(const Json& dailyBonus)
{
    // The position in the list is the key. With 0 and 1 there already, a list of three adds only
    // 2; an unreadable tier is skipped without shifting the rest.
    const Json& tiers = dailyBonus["cbt"];
    for (size_t i = 0; i < tiers.items().size(); i++) {
        DailyBonusTier tier;
        if (fromJson(tiers[i], tier)) dailyBonusTiers.emplace(static_cast<int>(i), tier);
    }
    // Unlike the tiers, the video rewards are replaced as a whole.
    if (const Json& rewards = dailyBonus["rv"]; rewards.isArray()) {
        dailyBonusVideoRewards.clear();
        for (const Json& reward : rewards.items()) dailyBonusVideoRewards.push_back(reward.toInt());
    }
}
