#pragma once

#include "core/mono_singleton.h"

// Asks all sources of free hints whether the player may take one.
class FreeHintManagerManager : public MonoSingleton<FreeHintManagerManager> {
public:
    bool PlayerEligableFreeHint = false; // the latest answer
    void OnHintUsed(bool /*wasFree*/) {}
};
