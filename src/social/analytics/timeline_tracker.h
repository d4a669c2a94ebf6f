#pragma once

#include "engine/base/json/fields.h"

#include <string>

// Reports how a level of the crossword is played, word by word, to the service that makes new levels. Only
// builds whose configuration asks for it do so.
class LVTimelineTracker {
public:
    static constexpr int LevelGenerationVersion = 2;
    static std::string levelGenerationUrl; // the service

    struct TimelineEvent {
        enum class Type {
            LevelStart,
            SpellWord,
            SpellLevelWord,
            SpellExtraWord,
            LevelComplete,
            UseHint,
            Dropoff
        };

        Type type = Type::LevelStart;
        int gameMode = 0;
        std::string word, levelWord, levelWords, language;
        double stamp = 0, delta = 0; // milliseconds since the level began, and since the event before
        bool isLevelWord = false;

        std::string ToString() const;
        static void fields(FieldList<TimelineEvent>& field);
    };

    static bool IsLoaded();
    // `levelWord` is the longest, `levelWords` are all, parted by "|".
    static void LevelStarted(const std::string& levelWord, const std::string& levelWords, int gameMode,
                             const std::string& language);
    static void WordSpelled(const std::string& word);
    static void ExtraWordSpelled(const std::string& word);
    static void HintUsed();
    static void LevelCompleted();
};
