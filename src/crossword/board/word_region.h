#pragma once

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
// tells when all is found.
class WordRegion : public WordRegionBase {
public:
    static WordRegion* instance(); // of the running edition and mode; may be none

    Ref<TextPreview> textPreview;
    Ref<LVCompliment> compliment;
    std::vector<std::string> validWords; // bonus words that count as extra words
    bool canHint = true;
    GameLevel gameLevel;
    Ref<Particles> hintEffect;
    Event<> onWordFound, onExtraWordFound;
    float baseScale = 1;
    bool validWordsIncluded = false;
    int correctChainCount = 0;
    std::vector<std::string> ExtraRequiredList; // starred words; "n/a" stands for none
    static inline bool hackTapToReveal = false;

    // Moments of the board. The first three take one listener from each receiver.
    void addOnLevelLoadCompleteAction(Object& receiver, std::function<void()> call);
    void addOnWordFoundAction(Object& receiver, std::function<void(std::string)> call);
    void addOnHintUsedAtLocation(Object& receiver, std::function<void(Vec3)> call);
    void addOnExtraWordFoundAction(Object& receiver, std::function<void(std::string)> call);
    void addOnInvalidWordAction(Object& receiver, std::function<void(std::string)> call);

    virtual void Load(const GameLevel& level, Object* receiver, std::function<void()> loadCompleteCallback);
    virtual int CalculateRequiredExtraWords();
    virtual void UpdateOverlayUI(LineWord*, bool /*hintUsed*/) {}
    virtual void UpdateProgressBar() {}

    virtual void CheckAnswer(const std::string& word);
    virtual void HintClick(bool free, LineWord* line = nullptr, Cell* cell = nullptr, bool isPickerHint = false);
    virtual void HintReward();
    virtual void MegalHint(LineWord& line, Cell& cell);
    void CheckGameComplete();
    void OnHintDemoEnable();
    void OnHintDemoDisable();
    static void PostGoldenApplesNotif(bool valid, bool isHint);

    virtual void SaveLevelProgress();
    std::vector<std::string> GetLevelProgress();
    void ClearLevelProgress();

    void SetActive(bool state);
    int GetTotalAcceptableWords() const;
    std::string GetFirstIncompleteWord() const; // empty when all are shown
    std::vector<std::string> GetCompletedWords() const;
    void CheckLinesShowing();
    void TryShowWordDefinition(Cell& cell);
    const std::vector<Ref<LineWord>>& getLines() const { return lines; }
    std::vector<int> getAvailableLineIndices() const;
    static std::string ScrubStar(const std::string& word);

    virtual void Hack_GrantWord();
    static std::string Debug_GetExtraRequiredWordsInfo();

    void onCreate() override;
};
