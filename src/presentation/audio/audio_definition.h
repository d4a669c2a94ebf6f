/*
 * Holds the clip paths that the audio players look up by index or by id, filled from JSON through
 * the static fields functions.
 */
#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

// The sounds of one edition, by what they are for. Clips are named by their paths.
struct LVAudioDefinition {
    // The value is the index into generalClips, so the order here must match the order of the
    // paths in the JSON: LevelComplete reads entry 0, WordFound entry 4.
    enum class GeneralClip {
        LevelComplete,
        ChapterComplete,
        CoinDeposit,
        CoinCollect,
        WordFound,
        WordIncorrect,
        WordExist,
        ExtraWordFound,
        ExtraWordExist,
        UseHint,
        ShuffleWords,
        SelectLevel,
        ShowChapters,
    };
    enum class ButtonClip { Default, Back, Forward };
    struct ClipObjects {
        std::string id;
        std::vector<std::string> clips;

        static void fields(FieldList<ClipObjects>& field);
    };

    std::vector<std::string> generalClips, buttonClips;
    bool fadeBetweenTracks = false;
    std::vector<std::string> menuMusic, gameplayMusic;
    std::vector<ClipObjects> gameSpecificClips;

    static void fields(FieldList<LVAudioDefinition>& field);
};
