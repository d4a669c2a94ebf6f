#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_fill/levels.h"

#include <array>

class Image;
class Text;

// The tutorial: the first two boards are fixed, and a hand shows what to trace.
class WordFillFTUXManager : public MonoSingleton<WordFillFTUXManager> {
public:
    Ref<Text> FTUXText;
    Ref<Image> FTUXHand;
    bool ftux = false;
    int ftuxPhase = 0;

    bool IsFtuxLevel(int lev) const { return lev < 2; }
    int GetFtuxLevelSize(int) const { return 6; }
    float GetFtuxLevelTime(int) const { return 30; }
    WordFillLevel GetFtuxLevel(int lev) const { return WordFillFtuxLevel(lev); }
    std::string GetFtuxLevelCategory(int lev) const { return lev == 0 ? "Colors" : "Birds"; }

    void SetLevel(int lev);
    void FtuxProceed(); // after each word
    void EndFTUX();
    std::string RequiredFtuxAnswer() const; // empty: any
    void ShowHand(SceneObject& one, SceneObject& two, SceneObject& three);
    void HideHand();
    void onFrame() override;

private:
    static constexpr float curveEnd = 1.3f, curveFade = 0.4f;
    std::array<Ref<SceneObject>, 3> way; // the tiles that the hand moves over
    float curveTime = 0;
    bool animatingCurve = false;

    Routine ShowFTUXElements();
};
