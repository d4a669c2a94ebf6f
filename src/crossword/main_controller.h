#pragma once

#include "engine/base/event.h"
#include "engine/base/json/json.h"
#include "engine/scene/component.h"
#include "levels/content/game_level.h"
#include "presentation/coins/held_coins.h"

#include <string>
#include <vector>

class Text;
class ToggleEnabledByPlayerLevel;

// Runs one level of the letter wheel: starts it, counts along, and completes it. Each level is a new load of
// the game scene and so a new controller.
class MainController : public Component {
public:
    static MainController* instance(); // of the running mode; may be none

    enum GameModeForTracking {
        NormalProgression = 1,
        DailyChallenge,
        SpeedChallenge,
        PuzzleChallenge,
        LevelChallenge
    };

    int world = 0, subWorld = 0;
    int level = 0; // place in its chapter, from 1
    GameLevel gameLevel;
    Event<> onLevelComplete, onHideUI, onShowUI;
    int ExtraRequiredWordsUsed = 0;
    bool ExtraRequiredWordsPostPurchase = false;

    // --- set on the scene
    Ref<Component> coin_stat_view_anim;
    Ref<SceneObject> extra_words_group, levelNameGroup, topRightInfoGroup, goldenApplesGroup, levelLabel_hard,
        hintButton;
    Ref<Text> levelNameText, topRightInfoText;
    Ref<ToggleEnabledByPlayerLevel> howToPlayButton;

    virtual void OnStartLogic();
    virtual void OnComplete();
    virtual std::vector<int> GetExtraWordLevels();
    virtual void OnLevelClearClosed();
    void OnChapterClearClosed();

    // Counters of the level. Each write is saved at once.
    virtual int HintsUsed() const;
    virtual void setHintsUsed(int count);
    virtual int HintsUsedPicker() const;
    virtual void setHintsUsedPicker(int count);
    virtual int TrialHintsUsed() const;
    virtual void setTrialHintsUsed(int count);
    int HintsUsedMega() const;
    void setHintsUsedMega(int count);
    int ExtraWordsFound() const;
    void setExtraWordsFound(int count);
    const std::string& WordsCompleted() const; // "|CAT|DOG|"; "|" as long as none is found
    void setWordsCompleted(const std::string& words);
    int ShufflesUsed() const;
    void setShufflesUsed(int count);
    void setFreeHintsUsed(bool used);

    bool IsLevelComplete() const;
    bool IsChapterComplete() const;
    bool SpanishInfinityMode() const;
    GameModeForTracking CurrentGameModeForTracking() const;
    std::string CurrentLanguageForTracking() const;
    bool CheckIfLevelIsHard(int level) const;
    static int GetHintsPerChapterThreshold();
    void HideUI() { onHideUI(); }
    void ShowUI() { onShowUI(); }
    void SkipToLevel(int level);
    bool hasAnotherLevel() const; // a numbered one, not won yet, that is no longer the player's
    void SkipTutorial() {}
    void UpdateExtraWordProgress();
    void Hack_SetLevelToLastLevelOfChapter();

    void onCreate() override;
    void onFirstFrame() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses these.
    bool FreeHintsUsed() const;
    bool CompletedAllKnownLevels() const;
    std::string BuildLevelName() const;

protected:
    bool isGameComplete = false;
    int numberOnBoard = 0; // the player's level that is played; 0 in a challenge
    void TrackLevelGenerationLevelStart() const;

private:
    static constexpr const char* prefs_tracking_key = "level_tracking";
    static constexpr const char* extra_words_prefs_key = "xtra_word_levels";

    // The counts of the level, kept so that a level left half-played goes on with them.
    int hintsUsed = 0, extraWordsFound = 0, shufflesUsed = 0, pickerHintsUsed = 0, megarHintsUsed = 0,
        trialHintsUsed = 0;
    std::string wordsCompleted = "|";
    bool freeHintUsed = false;
    std::string currentLanguage;

    template <class T> void count(T& counter, const T& value);
    void SaveLevelTrackingProgress() const;
    void GetLevelTrackingProgress();
    void ClearLevelTrackingProgress() const;
    void ready();
    void AdvanceLevelLogic();
    void showClearPopup(HeldCoins reward);
    void OnLocalize();
    Json levelProperties();
    void TrackLevelStart();
    void TrackLevelComplete();
};

bool wheelLevelComplete(); // false where no level of the letter wheel is played
