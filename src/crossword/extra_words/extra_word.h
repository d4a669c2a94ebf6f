#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <deque>
#include <string>
#include <vector>

class Animator;
class ExtraRaveVuvuplayIcon;
struct GameLevel;
class LineWord;
class LVGameplayMessage;
class Particles;
class Template;
class Text;

// Handles extra (bonus) words, which are valid but no answer. It judges them, keeps them, and sees to their
// reward: in editions with a list each becomes a golden apple when the level is done, in the others they fill
// a pot that pays coins.
class ExtraWord : public Component {
public:
    static constexpr const char* GAMETYPE_DAILY_CHALLENGE = "dailychallenge";
    static constexpr const char* GAMETYPE_SPEED_CHALLENGE = "speedchallenge";
    static ExtraWord* instance(); // of the running board; may be none
    static bool HasViewedWordList();
    static void setHasViewedWordList(bool viewed);

    std::vector<std::string> extraWordsFound;
    Event<int> OnExtraWordAdded; // how many there are now

    // --- set on the scene
    Ref<SceneObject> beginPoint, endPoint;         // a word flies from there to there
    Ref<SceneObject> lightEffect, lightOpenEffect; // after each word; while the pot can be collected
    Ref<Animator> extraWordAnimator;               // "Word Added"
    Ref<Particles> extraWordParticles;
    Ref<ExtraRaveVuvuplayIcon> extraRaveVuvuplayIcon;
    Ref<LVGameplayMessage> gameplayMessage;
    Ref<SceneObject> flyToGoldenAppleBeginPoint, flyToGoldenAppleEndPoint;
    const Template* flyToGoldenAppleParticleObject = nullptr;

    bool ProcessWord(const std::string& word, const std::vector<Ref<LineWord>>& lines, bool isWord);
    void AddNewExtraWord(const std::string& word);
    void CheckRequiredExtraWord(const std::string& word);
    static void ClearEventExtraWordProgress(const std::string& gameTypeId);
    // The list is kept by the level's place, where a level of another language may have stood.
    void keepOnlyWordsOf(const GameLevel& gameLevel);
    void UpdateUI();
    void OnClaimed() { UpdateUI(); }
    void OnLevelComplete();
    void AwardGoldenApples();

    void onCreate() override;
    void onFirstFrame() override;

    // Nothing in the game uses this.
    bool ProcessWord_QND(const std::string& word); // without the rules about lengths

private:
    int world = 0, subWorld = 0, level = 0;
    bool hasViewedWordList = false;
    std::deque<Ref<SceneObject>> flyTexts; // oldest first

    void say(const std::string& message);
    SceneObject& fly(const std::string& word, SceneObject& parent);
    void OnTextMoveToComplete();
    void flyApple(SceneObject& apple, int left);
};

// The jar on the board that shows how many extra words there are.
class ExtraRaveVuvuplayIcon : public Component {
public:
    Ref<Text> wordCountLabel, descriptionLabel;

    void SetLabel(const std::string& text); // "0" is shown as nothing
    void onFirstFrame() override;

private:
    bool isWordCountDisplayed = false;
    void OnExtraWordAdded(int totalCount);
};
