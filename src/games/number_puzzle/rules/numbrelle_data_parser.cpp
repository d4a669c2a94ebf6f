/*
 * Reads the puzzle files into tiers, one for each difficulty, and hands out single levels from
 * them. The first request for a tier runs Initialize, which has the files copied if need be and
 * loaded through loadTiers. The tiers hold raw JSON; a level is turned into cell arrays only when
 * it is checked or handed out.
 */
#include "games/number_puzzle/rules/numbrelle_data_parser.h"

#include "app/lv_resources.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "games/shared/chapters.h"

#include <algorithm>
#include <map>

namespace {
constexpr const char* folder = "number_puzzles";
constexpr const char* copied = "PP_SavedDataOnce";

NumbrelleLevelData GetPredefinedRandomLevel(const std::vector<Json>& tier)
{
    return NumbrelleLevelData(sharedRandom().pick(tier));
}

void readCells(const std::string& text, std::array<int, 81>& into)
{
    const std::vector<std::string> parts = split(text, "|");
    // Missing or unreadable parts end up as 0 and parts beyond 81 are ignored. In a solution such
    // a 0 makes isPlayable fail.
    for (size_t i = 0; i < into.size() && i < parts.size(); i++) into[i] = parseInt(parts[i]).value_or(0);
}
}

NumbrelleLevelData::NumbrelleLevelData(const Json& json) : level(json["n"].toInt())
{
    const std::string kind = json["l"].toText();
    difficulty = kind == "easy"     ? Difficulty::Apprentice
                 : kind == "medium" ? Difficulty::Scholar
                 : kind == "hard"   ? Difficulty::Master
                                    : Difficulty::None;
    readCells(json["r"].toText(), puzzle);
    readCells(json["e"].toText(), solution);
}

bool NumbrelleLevelData::isPlayable() const
{
    // A puzzle equal to its solution leaves nothing to play. Clues may be 0 for an empty cell, but
    // a solution needs 1 to 9 in every cell, since the model uses solution - 1 as an index.
    return puzzle != solution && std::ranges::min(puzzle) >= 0 && std::ranges::max(puzzle) <= 9 &&
           std::ranges::min(solution) >= 1 && std::ranges::max(solution) <= 9;
}

bool NumbrelleDataParser::loadTiers()
{
    std::map<int, std::vector<Json>> byNumber;
    const Folder files(persistentFiles().path() / folder);
    for (const std::string& name : files.list("*.txt")) {
        // Takes the digits between the last underscore and ".txt"; the 5 counts the underscore and
        // the four characters of the ending. For "x_12.txt" that is 8 - 1 - 5 = 2 characters,
        // "12".
        const auto number = parseInt(name.substr(name.rfind('_') + 1, name.size() - name.rfind('_') - 5));
        const auto json = Json::parse(files.read(name).value_or(""));
        const auto playable = [](const Json& level) { return NumbrelleLevelData(level).isPlayable(); };
        // One unplayable level rejects its whole file, so a tier never holds a level that fails
        // the test.
        if (number && json && !(*json)["levels"].items().empty() &&
            std::ranges::all_of((*json)["levels"].items(), playable))
            byNumber[*number] = (*json)["levels"].items();
        else
            logWarning("The puzzles in " + name + " can't be read");
    }
    tiers.clear();
    // The map has sorted the files by number, whatever order the folder listed them in. Only the
    // order counts: files 1, 3 and 5 become tiers 0, 1 and 2.
    for (auto& [number, levels] : byNumber) tiers.push_back(std::move(levels));
    return tiers.size() >= 3;
}

void NumbrelleDataParser::Initialize()
{
    // Set before the work starts, so later calls return at once even if the loading failed.
    if (std::exchange(initialized, true)) return;
    if (Chaptered::readCopies(preferences().has(copied), {{LVResources::pathsIn("Levels/en"), folder}},
                              [this] { return loadTiers(); })) {
        // The flag is stored only on success, so that a failed copy isn't remembered as done.
        preferences().setInt(copied, 1);
        preferences().flush();
    }
}

const std::vector<Json>* NumbrelleDataParser::GetDifficultyTier(Difficulty difficulty)
{
    Initialize();
    const size_t tier = size_t(difficulty);
    // Difficulty values start at 1 for the first tier, so Apprentice reads tiers[0]. None, or a
    // tier that wasn't loaded, gives null.
    return tier > 0 && tier <= tiers.size() ? &tiers[tier - 1] : nullptr;
}

int NumbrelleDataParser::GetNumLevelsForDifficulty(Difficulty difficulty)
{
    const auto* tier = GetDifficultyTier(difficulty);
    return tier ? int(tier->size()) : 0;
}

std::optional<NumbrelleLevelData> NumbrelleDataParser::GetLevel(Difficulty difficulty)
{
    const auto* tier = GetDifficultyTier(difficulty);
    if (!tier) return {};
    return GetPredefinedRandomLevel(*tier);
}

std::optional<NumbrelleLevelData> NumbrelleDataParser::GetLevel(Difficulty difficulty, int level)
{
    // Searches by the level's own number "n", not by its place in the tier.
    if (const auto* tier = GetDifficultyTier(difficulty))
        for (const Json& one : *tier)
            if (one["n"].toInt() == level) return NumbrelleLevelData(one);
    return {};
}
