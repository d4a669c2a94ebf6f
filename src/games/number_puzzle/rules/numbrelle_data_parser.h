#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "games/number_puzzle/rules/difficulty.h"

#include <array>
#include <optional>
#include <vector>

// One puzzle, row by row; 0 is an empty cell.
struct NumbrelleLevelData {
    Difficulty difficulty = Difficulty::None;
    int level = 0;
    std::array<int, 81> puzzle{}, solution{};

    NumbrelleLevelData() = default;
    explicit NumbrelleLevelData(const Json& level);
    bool isPlayable() const;
};

// Hands out the puzzles that ship with the app, from a file for each difficulty: in the order of the numbers
// at the end of the files' names. They are copied once to where the app keeps its files, and played from
// there.
class NumbrelleDataParser : public MonoSingletonSelfGenerating<NumbrelleDataParser> {
public:
    std::optional<NumbrelleLevelData> GetLevel(Difficulty difficulty); // any
    const std::vector<Json>* GetDifficultyTier(Difficulty difficulty);
    void Initialize();

    // Nothing in the game uses these.
    std::optional<NumbrelleLevelData> GetLevel(Difficulty difficulty, int level);
    int GetNumLevelsForDifficulty(Difficulty difficulty);

private:
    bool initialized = false;
    std::vector<std::vector<Json>> tiers;

    bool loadTiers(); // tells whether all are there
};
