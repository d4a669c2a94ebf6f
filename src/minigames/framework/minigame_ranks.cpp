/*
 * Turns the server's rank table into a checked ladder, and places a player's progress on it.
 * `read` builds the new ranks aside and swaps them in only when they pass, while `fitTo` relies on
 * what it guarantees: at least one rank, and a last checkpoint above 0 in each. Progress goes to
 * the preferences and back as text under the minigame's id, with the same short field names both
 * ways. The windows get a rank's words and colours by its name, not by its place in the ladder.
 */
#include "minigames/framework/minigame_ranks.h"

#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "presentation/localization/localization.h"

#include <algorithm>
#include <fmt/format.h>

static Color bytes(int r, int g, int b, int a = 255)
{
    return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

// Both tables need the entry "None": `colorOf` falls back on it with `at`, which throws if it is
// missing.
const std::map<std::string, Color> MinigameLevelRank::RankColors{
    {"None", bytes(98, 98, 98)},  {"Gold", bytes(189, 156, 19)},    {"Platinum", bytes(128, 97, 183)},
    {"Ruby", bytes(225, 22, 60)}, {"Diamond", bytes(98, 180, 243)}, {"Master", bytes(255, 175, 38)},
};
const std::map<std::string, Color> MinigameLevelRank::TitleColors{
    {"None", bytes(0, 0, 0, 0)},  {"Gold", bytes(252, 219, 69)},     {"Platinum", bytes(180, 145, 227)},
    {"Ruby", bytes(255, 26, 69)}, {"Diamond", bytes(163, 210, 253)}, {"Master", bytes(255, 175, 38)},
};

// A name from the server that nobody knows looks like the first rank.
static Color colorOf(const std::map<std::string, Color>& colors, const std::string& name)
{
    const auto found = colors.find(name);
    return found == colors.end() ? colors.at("None") : found->second;
}

// The empty `rankCheckpoints()` is needed. Without it the member would start with its seven
// built-in checkpoints and the server's would be added behind them.
MinigameLevelRank::MinigameLevelRank(int level, const Decimal& percentage, std::string name,
                                     const Json& checkpoints)
    : rankLevel(level), percentPlayersComplete(percentage), rankName(std::move(name)), rankCheckpoints()
{
    for (const Json& checkpoint : checkpoints.items()) rankCheckpoints.push_back(checkpoint.toInt());
}

Color MinigameLevelRank::Color() const { return colorOf(RankColors, rankName); }
Color MinigameLevelRank::TitleColor() const { return colorOf(TitleColors, rankName); }
std::string MinigameLevelRank::title() const
{
    return rankName == "None" ? "" : toUpper(shownRank(rankName));
}

std::string shownRank(const std::string& name)
{
    const std::string key = "rank_" + toLower(name);
    return Localization::Localize(key, name);
}

std::string MinigameLevelRank::RankIndexToName(int index)
{
    static const char* const names[] = {"None", "Gold", "Platinum", "Ruby", "Diamond", "Master"};
    // An index outside 0 to 5 gives "None", so the result is always a key of both colour tables.
    return names[index >= 0 && index < 6 ? index : 0];
}

MinigameRankData::MinigameRankData()
{
    const Decimal shares[] = {85, 60, 30, 10, Decimal(5) / 10, Decimal(5) / 10};
    for (int i = 0; i < 6; i++) {
        MinigameLevelRank& rank = ranks.emplace_back();
        rank.rankName = MinigameLevelRank::RankIndexToName(i);
        rank.rankLevel = i * 100;
        rank.percentPlayersComplete = shares[i];
    }
}

bool MinigameRankData::read(const Json& table)
{
    // Filled aside, so that a refused table leaves the present ranks as they were.
    std::vector<MinigameLevelRank> sent;
    for (const Json& each : table.items()) {
        MinigameLevelRank& rank = sent.emplace_back(each["level"].toInt(), each["pct"].toDecimal(),
                                                    each["name"].toText(), each["checkpoints"]);
        // `lastCheckpoint` takes the final element and the search for the next checkpoint stops at
        // the first larger one, so both need ascending order.
        std::sort(rank.rankCheckpoints.begin(), rank.rankCheckpoints.end());
        // With a last checkpoint of 0, even a player at level 0 would count as past the end of the
        // rank in `fitTo`.
        if (rank.rankLevel < 0 || rank.lastCheckpoint() <= 0) return false;
    }
    if (sent.empty()) return false;
    // A rank is only ever left at one of its checkpoints.
    for (size_t i = 0; i + 1 < sent.size(); i++)
        if (const int length = sent[i + 1].rankLevel - sent[i].rankLevel; length > sent[i].lastCheckpoint())
            sent[i].rankCheckpoints.push_back(length);
    // If ranks start at 0 and 100 and the first one's checkpoints end at 75, it has just been
    // given 100 as well. The order holds, because only a length above the last checkpoint is
    // appended.
    ranks = std::move(sent);
    return true;
}

// ------------------------------------------------------------------------------------------------ progress

void MinigamePlayerData::fields(FieldList<MinigamePlayerData>& field)
{
    // `rankCheckpoints` is not listed here, so it is not saved with the progress.
    field("rankIndex", &MinigamePlayerData::rankIndex, EncodeToSource{"rank"});
    field("checkpointLevel", &MinigamePlayerData::checkpointLevel, EncodeToSource{"checkpoint"});
    field("checkpointsReached", &MinigamePlayerData::checkpointsReached, EncodeToSource{"cps_reached"});
}

int MinigamePlayerData::GetCheckpointsCompletedInRank() const
{
    // A checkpoint that is exactly reached counts as completed. At level 15 the first larger one
    // is 25, at position 2, so two are done; past the last one the result is the whole count.
    const auto next = std::find_if(rankCheckpoints.begin(), rankCheckpoints.end(),
                                   [&](int checkpoint) { return checkpoint > checkpointLevel; });
    return int(next - rankCheckpoints.begin());
}

float MinigamePlayerData::LevelsForNextRank() const
{
    // Two of seven checkpoints give about 0.29. The list must not be empty.
    return float(GetCheckpointsCompletedInRank()) / float(rankCheckpoints.size());
}

void MinigamePlayerData::fitTo(const MinigameRankData& ladder)
{
    const auto& ranks = ladder.ranks;
    checkpointLevel = std::max(checkpointLevel, 0);
    for (size_t i = size_t(std::clamp(rankIndex, 0, int(ranks.size()) - 1));
         checkpointLevel >= ranks[i].lastCheckpoint(); rankIndex = int(++i)) {
        // The last rank has no successor to count on in, so this must return before `ranks[i + 1]`
        // is read.
        if (i + 1 == ranks.size()) {
            checkpointLevel = 0;
            return;
        }
        // Rebases the checkpoint on the start of the next rank. In the built-in ladder, 120 in the
        // first rank becomes 120 + 0 - 100 = 20 in the second, where the loop stops because 20 is
        // below 100.
        checkpointLevel = std::max(0, checkpointLevel + ranks[i].rankLevel - ranks[i + 1].rankLevel);
    }
}

std::string MinigamePlayerData::toPrefs() const { return Encode(TemplateModel::Server).write(); }

MinigamePlayerData MinigamePlayerData::fromPrefs(const std::string& minigameId)
{
    MinigamePlayerData data;
    // Progress that was never saved is read as "{}", and text that does not parse as an empty
    // value, so `Decode` has something to work on either way.
    data.Decode(Json::parse(preferences().getText(minigameId, "{}")).value_or(Json()), TemplateModel::Server);
    return data;
}

std::string MinigamesUtils::RomanNumeralize(int num)
{
    static const char* const numerals[] = {"I", "II", "III", "IV", "V", "VI", "VII", "VIII"};
    // 0 is shown as I, and 9 or more as VIII.
    return numerals[std::clamp(num, 1, 8) - 1];
}

std::string MinigamesUtils::ColorToHex(const Color& color)
{
    return toUpper(color.withAlpha(1).hex().substr(1, 6));
}

Color MinigamesUtils::HexToColor(const std::string& hex) { return Color::fromHex(hex.substr(0, 6)); }
