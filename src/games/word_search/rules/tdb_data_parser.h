#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "games/shared/chapters.h"
#include "games/word_search/rules/level_info.h"

#include <array>
#include <deque>
#include <map>
#include <string>
#include <vector>

namespace WordSearch {

// Knows every level. The first 120 stand in chapter files that name a category of words and how many of them
// to find; the levels after those are made as the player goes, on grids that grow with each chapter played
// without hints.
//
// The packaged files are copied into the player's folder once and read from there.
class TDBDataParser : public MonoSingletonSelfGenerating<TDBDataParser> {
public:
    static constexpr int MaxPredefinedLevels = Chaptered::lastShippedLevel,
                         levelsPerChapter = Chaptered::levelsPerMadeChapter,
                         builtInChapters = Chaptered::lastShippedChapter;
    static constexpr int categoriesHistory = 35, maxGridSize = 12;
    static constexpr const char* savedDataKey = "PP_SavedDataOnce";
    static const std::array<float, 20> levelsDeviationCurve; // of the grid's size over a chapter

    using Category = std::map<std::string, std::vector<std::string>>; // words by their length, "3" to "8"
    Chaptered::Chapters Chapters;
    std::map<std::string, Category> Categories;
    std::deque<std::string> usedCategories; // the latest ones, oldest first
    int hintsOnThisChapter = 0;
    float desiredGridSize;

    TDBDataParser();
    void Initialize();
    void LoadData();

    DynamicTDBLevel GetLevelDefinition(int level);
    DynamicTDBLevel GetPredefinedLevel(int level);
    DynamicTDBLevel GetDynamicallyGeneratedLevel(int level);
    int GetNumLevels() const { return MaxPredefinedLevels; }
    int GetNumChapters();
    int GetNumLevelsPerChapter(int chapter);
    int GetLastLevelInChapter(int chapter);
    int GetChapterForPlayerLevel(int level);
    int GetGridSize(int levelInChapter) const;
    std::vector<std::string> GetRandomWordsFromCategory(const std::string& category, int numberOfWords,
                                                        int maxWordLength) const;
    std::string GetRandomUnusedCategory() const;

    void LevelCompleted(int hintsUsed, const std::string& category, int chapter, int levelCompleted);
    void AddUsedCategory(const std::string& category);
    // Whether the chapter took so few hints that later levels hide more words.
    bool MysteryWordIncrement() const;
    float desiredGridSizeIncrement() const;

    // --- for developers
    std::vector<std::string> GetAllCategoriesIds();
    std::string GetAllWordsFromCategory(const std::string& category) const;
    DynamicTDBLevel DebugGetLevelForCategory(const std::string& category);
    void CheckForLevelsInconsistency();
    std::string DebugUsedCategories() const;
    std::string DebugHintsThisChapter() const;
    std::string DebugDynamicGridSize() const;

    void receivers(Receivers& on) override { on("OnServerResponded", &TDBDataParser::takeLargerGrid); }

    // Nothing in the game uses these.
    void SaveData();
    int hintsUsedOnThisChapter() const { return hintsOnThisChapter; }
    void DebugProgressToChapter() { hintsOnThisChapter = 0; }
    void DebugCompleteChapter() {}

private:
    bool initialized = false;

    void write() const;
    bool readCopies(); // tells whether they are whole
    bool loadCategories();
    void takeLargerGrid();
    Json* TranslateLevel(int level) { return Chaptered::findLevel(Chapters, level); }
};

} // namespace WordSearch
