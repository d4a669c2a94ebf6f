#pragma once

#include "core/mono_singleton.h"
#include "engine/motion/tween.h"

#include <deque>
#include <functional>

class LVGameplayMessage;
class Particles;
class Text;

// The pot of extra words on the game screen. Words that the level doesn't ask for fly into it; when it is
// full it pays coins, and the next one is larger.
class CRHExtraWord : public MonoSingleton<CRHExtraWord> {
public:
    static constexpr int minExtraWordLength = 3;
    static constexpr const char* collectedKey = "extra_words_collected";

    std::vector<std::string> collectedExtraWords; // of this level
    std::function<Text&(SceneObject& parent)> flyTextTemplate;
    Ref<SceneObject> endPoint;
    Ref<SceneObject> lightEffect, lightOpenEffect; // when a word lands; while the pot is full
    Ref<Particles> extraWordParticles;
    Ref<LVGameplayMessage> gameplayMessage;
    Ref<Text> potLabelText, potQtyText;

    bool CheckExtraWord(const std::string& word) const;
    bool ProcessWord(const std::string& word, const SceneObject& beginPoint); // whether it is a new one
    void AddNewExtraWord(const std::string& word);
    void UpdateExtraWordProgress(); // after the pot was emptied

    static int ExtraProgress();
    static void setExtraProgress(int words);
    static int ExtraTarget();
    static void setExtraTarget(int words);
    void GetCollectedExtraWords();
    void SetCollectedExtraWords() const;
    void Hacks_AddExtraWord();

    void InitMonoSingleton() override;
    void onFirstFrame() override { UpdateUI(); }

private:
    std::deque<Ref<Text>> flyTexts; // the oldest first
    int currentExtraWordAddCount = 0;
    Tween extraWordAddedSeq;

    void UpdateUI();
    void DoFlyingAnimation(const std::string& word, const SceneObject& beginPoint);
    void OnTextMoveToComplete();
    void DoExtraWordAddedAnimation();
    void resetCounter();
};
