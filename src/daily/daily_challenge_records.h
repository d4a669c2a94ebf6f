#pragma once

#include "engine/base/json/fields.h"
#include "levels/content/game_level.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

// Lets a level be a field of a record that is saved as JSON.
template <> struct JsonForm<GameLevel> {
    static Json write(const GameLevel& level, EnumForm) { return level.toJson(); }
    static bool read(const Json& json, GameLevel& into)
    {
        const auto level = GameLevel::fromJson(json);
        if (level) into = *level;
        return level.has_value();
    }
};

// One stage of a challenge.
struct ChallengeLevelProgress {
    bool done = false;
    std::vector<std::string> found; // words

    static void fields(FieldList<ChallengeLevelProgress>& field);
};

// What is left of a day in the calendar.
struct SimpleDayProgress {
    bool m_finished = false, e_finished = false; // morning, evening
    bool finishedAnyChallenge() const { return m_finished || e_finished; }

    static void fields(FieldList<SimpleDayProgress>& field);
};

// A day as it is played: its stages in the morning and in the evening.
struct DailyChallengeProgress {
    double oa_date = 0; // days since 1899-12-30; 0 until it is first saved
    std::vector<ChallengeLevelProgress> m_prog, e_prog;
    std::optional<std::vector<GameLevel>> m_levelSet, e_levelSet; // of editions with fixed levels

    static void fields(FieldList<DailyChallengeProgress>& field);
};

// An animal of the zoo as its tile shows it.
struct ZooTileInfo {
    int index = 0;
    std::string name = "KOALA";
    int requiredStars = 5;
    std::string funFact = "Rock Star";
};

// The fun facts about the zoo's animals.
struct ZooTileFunFacts {
    static const std::vector<std::pair<std::string, std::string>> Pool; // by animal
    static const std::string* of(const std::string& animal);            // none for an unknown one
};
