#pragma once

#include "crossword/board/word_region.h"
#include "daily/board/marker.h"

class LVDailyChallengeParticles;
class LVDailyChallengeMainController;
struct DailyChallengeTier;

// The answer board of a daily challenge. A sun or moon marks one hidden answer: revealing that one first
// earns a point, and points become stars on the bar above. See marker.h for how it wanders.
class LVDailyChallengeWordRegion : public WordRegion {
public:
    // --- where the marker lies, kept for when the stage goes on
    static int pointerWordIndex();
    static int pointerLetterIndex();
    static int pointerGG(); // 1: it won't come back in this stage
    static void setPointerWordIndex(int index);
    static void setPointerLetterIndex(int index);
    static void setPointerGG(int gone);
    static void ResetPointerIndices();

    static inline std::vector<Ref<SceneObject>> particleDestinations; // the stars on the bar

    Ref<SceneObject> sunMoonParticleParent;
    Ref<LVDailyChallengeParticles> sunMoonParticles;
    const DailyChallengeTier* currentTier = nullptr;

    void UpdateOverlayUI(LineWord* word, bool hintUsed) override;
    void UpdateProgressBar() override;
    void HintClick(bool free, LineWord* line = nullptr, Cell* cell = nullptr,
                   bool isPickerHint = false) override;
    void HintReward() override; // a hint from outside the level
    void GrantHint(LineWord& line);
    int GetRemainingWords() const;

    void ResetPointer(bool hintUsed);
    void CreatePointer(SceneObject& cell);
    void LoadPointer(int wordIndex, int letterIndex);
    void PlaySunMoonParticles();

    // --- for testers
    void Hack_GrantWord() override;
    void Hack_GrantSunMoonWord();
    void Hack_CompleteLevel();

    void onEnable() override;

    // Nothing in the game uses these.
    float CalculateCellSizeForLines(float spacing = 0) const; // the largest at which all fit in one column
    LineWord* currentWord() const { return marked.get(); }    // that carries the marker; may be none

protected:
    Kind kind() const override { return Kind::Daily; }

private:
    Ref<SceneObject> pointer;
    Ref<LineWord> marked;
    bool granting_hint = false;

    void dropPointer();
    void checkHidden(LineWord* line);
};
