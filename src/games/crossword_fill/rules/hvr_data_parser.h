#pragma once

#include "core/mono_singleton.h"
#include "games/crossword_fill/rules/hvr_level.h"
#include "games/crossword_fill/rules/player_vars.h"
#include "games/shared/chapters.h"

#include <map>

// Hands out the levels: the first 120 as they ship with the app, all others as counts that follow how the
// player does. What ships is copied once to where the app keeps its files, and read from there.
class HVRDataParser : public MonoSingletonSelfGenerating<HVRDataParser> {
public:
    // Of the level that was solved last; before any, the player's own.
    int LevelJustCompleted = 0, RecentChapter = 0, RecentChapterFirstLevel = 0, RecentChapterLastLevel = 0;

    void Initialize();
    HVRLevel GetLevelDefinition(int level);
    HVRLevel GetDynamicallyGeneratedLevel(int level); // above the shipped ones
    HVRLevel Hack_GetDynamicallyGeneratedLevel(int level) { return GetDynamicallyGeneratedLevel(level); }
    HVRLevel GetPredefinedLevel(int level);
    const std::vector<std::string>& GetWordsOfLength(int length);
    int GetCurrentChapter();
    int GetCurrentChapterFirstLevel();
    int GetCurrentChapterLastLevel();
    std::pair<int, int> levelsOf(int chapter); // the first and the last
    void UsedHint();
    void LevelCompleted();
    void SaveData();

    // --- for developers
    std::string DebugHintsThisChapter() const;
    float Debug_GetDesiredRequiredWords() const { return vars.plv_desiredNumReqWords; }
    float Debug_GetCurrentDesiredRequiredWords(int place) const { return vars.requiredWords(place); }
    float Debug_GetRequiredWordsDeviation(int place) const;
    float Debug_GetRequiredWordsTotalIncrement() const;

    void onCreate() override;
    void receivers(Receivers& on) override { on("OnServerResponded", &HVRDataParser::OnServerResponded); }

    // Nothing in the game uses these.
    void DebugProgressToChapter() { hintsOnThisChapter = 0; }
    void Debug_ResetPlayerVars();
    void Debug_PowerUpPlayerVars();
    void Debug_PrintPlayerVars() const;

private:
    static constexpr int version = 2; // of the shipped levels
    bool initialized = false;
    Chaptered::Chapters Chapters;
    std::map<int, std::vector<std::string>> WordsByLength;
    int hintsOnThisChapter = 0;
    HVRPlayerVars vars;

    void OnServerResponded();
    void LoadData();
    bool readCopies(); // tells whether they are whole
    void LoadPlayerVars();
    void StorePlayerVars() const;
    void SetRecentVars();
    bool playedWell() const;
    const Json* TranslateLevel(int level) { return Chaptered::findLevel(Chapters, level); }
};
