#pragma once

#include "core/mono_singleton.h"

// What the falling words ask of their game.
class WordDropManager : public MonoSingleton<WordDropManager> {
public:
    bool IsPaused = false;
    int PlayerScoops = 0; // on the cone
    int lives = 3;

    void HandleFail() // a right word was missed
    {
        lives--;
        PlayerScoops = 0;
    }
};

class WordDropFTUXManager : public MonoSingleton<WordDropFTUXManager> {
public:
    bool ended = false;
    void EndFTUX() { ended = true; }
};
