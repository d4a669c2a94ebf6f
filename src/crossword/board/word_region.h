#pragma once

#include "crossword/board/rules/level_progress.h"
#include "crossword/board/word_region_base.h"
#include "engine/base/event.h"
#include "levels/content/game_level.h"

#include <functional>
#include <string>
#include <vector>

class LVCompliment;
class Particles;
class TextPreview;

// The answer board of the running level: it shows the words to find, judges what is swiped, gives hints and
// tells when all is found. A level may ask for bonus words as starred answers, which pay coins.
class WordRegion : public WordRegionBase {
public:
    // Posted for each word, but not in the challenges.
    static constexpr const char* VALID_WORD_HINTED = "OnValidWordHinted"; // completed by a hint
    static constexpr const char* VALID_WORD_SUBMITTED = "OnValidWordSubmitted";
    static constexpr const char* INVALID_WORD_SUBMITTED = "OnInvalidWordSubmitted";

    static WordRegion* instance(); // of the running edition and mode; may be none

    Ref<TextPreview> textPreview;
    Ref<LVCompliment> compliment;
    std::vector<std::string> validWords; // bonus words that count as extra words
    bool canHint = true;
    GameLevel gameLevel;
    Ref<Particles> hintEffect;
    Event<> onWordFound, onExtraWordFound;
    float baseScale = 1;
    bool validWordsIncluded = false;            // the bonus words hold the answers too
    int correctChainCount = 0;                  // answers found in a row
    std::vector<std::string> ExtraRequiredList; // starred words; "n/a" stands for none
    static inline bool hackTapToReveal = false;

    // Moments of the board. The first three take one listener from each receiver.
    void addOnLevelLoadCompleteAction(Object& receiver, std::function<void()> call); // once, at the next one
    void addOnWordFoundAction(Object& receiver, std::function<void(std::string)> call);
    void addOnHintUsedAtLocation(Object& receiver, std::function<void(Vec3)> call);
    void addOnExtraWordFoundAction(Object& receiver, std::function<void(std::string)> call);
    void addOnInvalidWordAction(Object& receiver, std::function<void(std::string)> call);

    // The lines are there at the end of the frame, when the callback is called.
    virtual void Load(const GameLevel& level, Object* receiver, std::function<void()> loadCompleteCallback);
    virtual int CalculateRequiredExtraWords();
    virtual void UpdateOverlayUI(LineWord*, bool /*hintUsed*/) {}
    virtual void UpdateProgressBar() {}

    virtual void CheckAnswer(const std::string& word);
    virtual void HintClick(bool free, LineWord* line = nullptr, Cell* cell = nullptr,
                           bool isPickerHint = false);
    virtual void HintReward();
    virtual void MegalHint(LineWord& line, Cell& cell);
    void CheckGameComplete();
    // While a popup demonstrates hints only free ones are given.
    void OnHintDemoEnable() { _hintDemoFTUX = true; }
    void OnHintDemoDisable();
    static void PostGoldenApplesNotif(bool valid, bool isHint);

    virtual void SaveLevelProgress();
    std::vector<std::string> GetLevelProgress(); // also takes the starred words over
    void ClearLevelProgress();

    int GetTotalAcceptableWords() const;
    std::string GetFirstIncompleteWord() const; // empty when all are shown
    std::vector<std::string> GetCompletedWords() const;
    void CheckLinesShowing();
    void TryShowWordDefinition(Cell& cell);
    static std::string ScrubStar(const std::string& word);

    // --- for testers
    std::vector<std::string> Hack_ExtraWords, Hack_EssentialWords;
    std::string Hack_hackedWord;
    void SetupHackedWordsLists(const std::vector<std::string>& words);
    virtual void Hack_GrantWord();
    static std::string Debug_GetExtraRequiredWordsInfo();
    static inline std::string debug_lastReqResult = "n/a", debug_lastReqDetermination = "n/a";
    static inline std::vector<std::string> debug_extraRequiredWords;

    // Nothing in the game uses these.
    void SetActive(bool state) { object().setActive(state); }
    static bool LevelsMatch(const std::string& a, const std::string& b) { return a == b; }

protected:
    enum class Kind { List, Grid, Daily };
    virtual Kind kind() const { return Kind::List; }

    Event<> onLevelLoadCompleteAction;
    Event<std::string> onWordFoundAction, onExtraWordFoundAction, onInvalidWordAction;
    Event<Vec3> onHintUsedAtLocation;
    bool _hintDemoFTUX = false;

    // Steps that every board's load has.
    static bool isStarredLevel(int place);
    void addStarredWords(std::vector<std::string>& words); // to the answers, with stars
    void addLines(const std::vector<std::string>& words, std::vector<std::string> progress,
                  SceneObject& parent);
    void finishLoading();
    void showHintEffect(Vec3 position);

private:
    Routine load();
    void chooseStarredWords();

    void judge(const std::string& word);
    void acceptAnswer(LineWord& line);
    void acceptExtraWord(const std::string& word);
    void refuse(const std::string& word);
    void payForStar(const LineWord& line);
    void remindOfNextWord() const;
    LineWord* chooseLineForHint() const;
    void giveHint(LineWord& line, Cell* cell, bool free, bool isPickerHint);
    void countHint(bool free, bool isPickerHint);
    void wordCompletedByHint(const LineWord& line);
    Routine endHintDemo();
};
