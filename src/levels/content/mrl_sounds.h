#pragma once

#include <vector>

#include "engine/audio/audio.h"

// The sounds of the letter-wheel game as one asset.
struct MRLSounds {
    Ref<AudioClip> bgm_menu, bgm_gameplay;
    Ref<AudioClip> level_clear, chapter_clear;
    Ref<AudioClip> word_success, word_starred_success, word_extra, word_extra_exists, word_exists,
        word_incorrect;
    Ref<AudioClip> shuffle, hint, coins_gained;
    std::vector<Ref<AudioClip>> letter_select;
};
