#pragma once

#include "levels/editions/mrl_behaviors.h"

// The letter-wheel game on a crossword grid: `Quendle`. It is like its sibling but for what stands here.
class QNDGameplayBehavior : public MRLGameplayBehavior {
public:
    bool DemoPopupEnabled() override { return false; }
    int GetWordPanRadius(int tileCount) override;
    float GetLetterTileContainerScale() override;
    float LineWordCellGap() override { return 0.04f; }

    // Nothing in the game uses these.
    WordRegion* getRegion() override { return nullptr; }
    std::string InfinityText() override;
};

// The meta game of `Quendle`: like Marrowlight's, but without the list of extra words and the challenge
// flyout, and with golden acorns as its bonus currency.
class QNDMetaGameBehavior : public MRLMetaGameBehavior {
public:
    bool supportsExtraWordsList() override { return false; }
    bool supportsChallengeFLyout() override { return false; }
    std::string GetGoldenAppleNameForGame() override;
    std::string GetGoldenAppleNameForGameUpper() override;

    // Nothing in the game uses this.
    void SaveAllLevelsForCurrentGame(const std::vector<Json>& reply) override;
};

// The cheats of the debug panel in `Quendle`: Marrowlight's, with a page of its own. Restarting a level only
// logs an error.
class QNDHackBehavior : public MRLHackBehavior {
public:
    void Hack_RestartLevel() override { HackBehavior::Hack_RestartLevel(); }
    OptionPage& GetGameSpecificDebugOptions() override;
};
