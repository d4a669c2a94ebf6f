#pragma once

#include "core/storage/encodable_model.h"
#include "engine/base/values/decimal.h"
#include "engine/base/values/vec.h"

#include <map>
#include <string>
#include <vector>

// The ladder that a player climbs in each minigame: ranks of a hundred levels, each with checkpoints to which
// a lost game goes back.

// One rank of a minigame, such as Gold: the level at which it starts, its checkpoints and its colours.
struct MinigameLevelRank {
    enum class RankNames { None, Gold, Platinum, Ruby, Diamond, Master };
    static const std::map<std::string, ::Color> RankColors;  // of bars
    static const std::map<std::string, ::Color> TitleColors; // of names

    int rankLevel = 0; // where it starts; levels count from 0
    Decimal percentPlayersComplete;
    std::string rankName = "None";
    std::vector<int> rankCheckpoints{5, 15, 25, 35, 50, 75, 100}; // counted from its start

    MinigameLevelRank() = default;
    // The checkpoints may be numbers or texts.
    MinigameLevelRank(int level, const Decimal& percentage, std::string name, const Json& checkpoints);

    ::Color Color() const;
    ::Color TitleColor() const;
    int NumCheckpoints() const { return int(rankCheckpoints.size()); }
    int lastCheckpoint() const { return rankCheckpoints.empty() ? 0 : rankCheckpoints.back(); }
    std::string title() const; // in capitals; the first rank has none
    static std::string RankIndexToName(int index);
};

std::string shownRank(const std::string& name); // "Gold" in the player's language

// The table of a minigame's ranks: a built-in one, until the server's is read.
struct MinigameRankData {
    std::vector<MinigameLevelRank> ranks; // never empty
    MinigameRankData();
    // Takes the server's table, unless it is empty or a rank of it could never be completed.
    bool read(const Json& table);
};

// How far a player has come in one minigame.
class MinigamePlayerData : public Encodable<MinigamePlayerData> {
public:
    int rankIndex = 0;
    int checkpointLevel = 0;    // the last one reached, counted from the start of the rank
    int checkpointsReached = 0; // since their reward was collected
    std::vector<int> rankCheckpoints{5, 15, 25, 35, 50, 75, 100};

    int GetCheckpointsCompletedInRank() const;
    float LevelsForNextRank() const; // 0 to 1

    // A checkpoint at or beyond the end of its rank would never be passed again. It counts on in the ranks
    // above, and above the top the last rank begins anew.
    void fitTo(const MinigameRankData& ladder);

    std::string toPrefs() const;
    static MinigamePlayerData fromPrefs(const std::string& minigameId);

    static void fields(FieldList<MinigamePlayerData>& field);
};

namespace MinigamesUtils {
std::string RomanNumeralize(int num);       // I to VIII
std::string ColorToHex(const Color& color); // "FCDB45"
Color HexToColor(const std::string& hex);
}
