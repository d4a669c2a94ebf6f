/*
 * Gathers the clips of the game and the choice of when the music changes in one value, which the
 * scene fills once and gives to the controller.
 */
#pragma once

#include "engine/audio/audio.h"

#include <vector>

enum class MusicChanging { PerLevel = 0, PerChapter = 1 };

// The sounds of the word-guessing game as one asset.
struct VRKSounds {
    MusicChanging changeMusic = MusicChanging::PerLevel;
    Ref<AudioClip> showingChapters, selectLevel, legalWordAccepted, winningWordAccepted, wordNotAccepted;
    std::vector<Ref<AudioClip>> addedletter;
    Ref<AudioClip> removedLetter, hintSound, shuffleSound, startBoard, clearBoard, levelComplete, coinCollect,
        coinDeposit;
};
