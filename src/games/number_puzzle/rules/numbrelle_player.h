#pragma once

#include "games/number_puzzle/rules/difficulty.h"
#include "player/player.h"

// The player of the number puzzle, who has a level in each difficulty. Stars fill a level up; the number of
// stars that it takes grows with the level, and each one gained pays coins.
class NumbrellePlayer : public Player {
public:
    struct LevelData {
        int level = 0, star = 0;
        static void fields(FieldList<LevelData>& field);
    };
    struct NumbrelleLevelData {
        LevelData easy, medium, hard;
        static void fields(FieldList<NumbrelleLevelData>& field);
        LevelData* of(Difficulty difficulty); // none for no difficulty
        int highestLevel() const;
    };

    static NumbrellePlayer* running(); // none in other editions

    int level() const override { return levels.highestLevel(); }
    void setLevel(int level) override;

    int GetLevel(Difficulty difficulty) { return GetLevelData(difficulty).level; }
    int GetStar(Difficulty difficulty) { return GetLevelData(difficulty).star; }
    // For the statistics: levels won, and all stars ever awarded.
    int GetTrackingLevel(Difficulty difficulty) { return GetTrackingLevelData(difficulty).level; }
    int GetTrackingStar(Difficulty difficulty) { return GetTrackingLevelData(difficulty).star; }
    LevelData GetLevelData(Difficulty difficulty) { return read(levels, difficulty); }
    LevelData GetTrackingLevelData(Difficulty difficulty) { return read(tracked, difficulty); }
    void SetLevel(Difficulty difficulty, int level);
    void SetStar(Difficulty difficulty, int star);
    void AddStar(Difficulty difficulty, int stars);
    void AddStarTracking(Difficulty difficulty, int stars);
    NumbrelleLevelData& HACK_GetLevelData() { return levels; }

    std::string numbrelleLevelData_json() const { return toJson(levels).write(); }
    void setNumbrelleLevelData_json(const std::string& text) { levels = decoded(text); }
    std::string numbrelleLevelTrackingData_json() const { return toJson(tracked).write(); }
    void setNumbrelleLevelTrackingData_json(const std::string& text) { tracked = decoded(text); }

    void SoftSave() override;
    void Save() override;
    void AddHardSaves(Json& dictionary) override;
    bool ShouldTakeServerData(const Json& diff) override;
    void TrustServerData(const Json& diff) override;

    static void fields(FieldList<NumbrellePlayer>& field);

protected:
    void CreateNewPlayer(const std::string& id) override;
    void LoadFromLocal() override;
    void BuildReflectedLists() override;

private:
    std::unique_ptr<EasySaver<NumbrellePlayer>> mySaver;
    NumbrelleLevelData levels, tracked;

    static NumbrelleLevelData decoded(const std::string& text);
    static std::optional<NumbrelleLevelData> serverLevels(const Json& diff);
    static LevelData read(NumbrelleLevelData& from, Difficulty difficulty);
};
