#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "games/shared/chapters.h"
#include "games/word_guess/rules/player_vars.h"

#include <string>
#include <vector>

// The packaged levels of the word-guessing game, 1 to 120 in chapters 1 to 10, and the player's part in
// making those that follow. The chapters are copied into the player's files once; the game server may replace
// them there.
class VRKDataParser : public MonoSingletonSelfGenerating<VRKDataParser>, public VRKPlayerVars {
public:
    static constexpr int MaxPredefinedLevels = Chaptered::lastShippedLevel,
                         builtInChapters = Chaptered::lastShippedChapter;
    static constexpr const char* PP_HintsThisChapter = "PP_HintsThisChapter";
    static constexpr const char* PP_Saved = "PP_2jht_vrk";

    Chaptered::Chapters Chapters;
    bool initialized = false;
    int hintsOnThisChapter = 0;

    VRKDataParser();
    virtual void Initialize();

    int GetNumChapters();
    const std::vector<Json>& GetLevelsForChapter(int chapter);
    int GetFirstLevelInChapter(int chapter) const { return Chaptered::firstLevelOf(Chapters, chapter); }
    int GetLastLevelInChapter(int chapter) const { return Chaptered::lastLevelOf(Chapters, chapter); }
    int GetLevelChapter(int level);
    const Json* TranslateLevelNumberToLevel(int level); // none if there is no such level
    // A blank for each letter of the word, but for the first place of the given letter.
    static std::string GetLevelGivenLetters(const std::string& word, const std::string& given);

    void UsedHint();
    void SaveData();

    void LoadPlayerVars();
    void StorePlayerVars() const;
    int GetHintsPerChapterThreshold() const; // fewer or as many hints make the next chapter harder

    // Nothing in the game uses these.
    static constexpr const char* pref_pl_vars_key = "vrk_pl_vars"; // of the player's record
    void SaveWorldData(const std::vector<Json>& worlds);           // counts from the next start on

private:
    bool loadChapters(); // tells whether they are whole
};
