#pragma once

#include "engine/base/values/decimal.h"

#include <string>

class WordRegion;

// What differs by edition while a level is played: the measures of the wheel and the answer lines, which
// kinds of hint there are, and what analytics call things. Editions override what is theirs.
class GameplayBehavior {
public:
    virtual ~GameplayBehavior() = default;

    virtual bool SupportsHintTutorials() { return false; }
    virtual void OnClick_UseHint();
    virtual void OnClick_UseMegaHint();
    virtual void OnClick_UsePickerHint();
    virtual std::string GetDifficultyForTracking() { return {}; }
    virtual std::string GetProgressForTracking() { return {}; }
    virtual std::string GetProgressTypeForTracking() { return {}; }
    virtual bool DemoPopupEnabled() { return false; }
    virtual bool SupportsHintPopup() { return true; }
    virtual bool SupportsPickerHint() { return false; }
    virtual bool SupportsMegaHint() { return false; }
    virtual bool SupportsCheckHint() { return false; }
    virtual bool IsPickerHintActivated() { return false; }
    virtual bool SupportAdvancedPlayerPopup() { return true; }
    virtual bool SupportSkipTutorial() { return true; }
    virtual bool SupportExtraWords() { return true; }
    virtual bool WaitForGenerationBeforeGamePopups() { return false; }
    virtual int GetWordPanRadius(int) { return 250; }
    virtual float GetPanElipseAdjustment() { return 1; }
    virtual float SetWordTileScale(int tileCount)
    {
        return tileCount == 7 ? 0.75f : tileCount == 8 ? 0.7f : 1;
    }
    virtual float GetLetterTileContainerScale() { return 1; }
    virtual float LineWordCellGap() { return 0.08f; } // in cells
    virtual std::string StoreBonusAmountText(const Decimal& bonus);
    virtual std::string GetExtraReqWordsInfo() { return "Not Applicable to This Game."; }
    virtual bool ShowCoinCollectOnServerCoinAwardPopup() { return true; }
    virtual bool ShowAdsControlPopupAutomatically() { return true; }

    // Nothing in the game uses these.
    virtual WordRegion* getRegion();
    virtual std::string InfinityText();
};
