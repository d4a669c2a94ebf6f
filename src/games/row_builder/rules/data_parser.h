#pragma once

#include "core/mono_singleton.h"
#include "engine/base/random.h"
#include "games/row_builder/rules/level_data.h"

#include <deque>
#include <map>

// Loads and generates the levels. The first 120 ship with the game; all later ones are made when they are
// asked for: as many letters as the player is used to, words of one category, and now and then a letter in
// its place. Who finishes a chapter with few hints gets harder ones from then on.
class CRHDataParser : public MonoSingletonSelfGenerating<CRHDataParser> {
public:
    static constexpr int NUM_PREDEFINED_LEVELS = 120, BUILT_IN_CHAPTERS = 10, LEVELS_PER_CHAPTERS = 12,
                         CATEGORIES_HISTORY = 35, MAX_LEVEL_DIFFICULTY = 20, CHAPTER_HINT_THRESHOLD = 5;
    static constexpr float DEFAULT_LEVEL_DIFFICULTY = 12, LEVEL_DIFFICULTY_INCREMENT = 0.25f;
    static constexpr const char *PP_SAVED = "PP_SavedDataOnce",
                                *PP_HINTS_THIS_CHAPTER = "PP_HintsThisChapter",
                                *PP_LEVEL_DIFFICULTY = "PP_LevelDifficulty",
                                *PP_CHAPTER_GIVENS = "PP_ChapterGivens",
                                *PP_USED_CATEGORIES = "PP_UsedCategories";
    static const std::vector<int> GIVEN_WORDS_LIST; // how many letters the levels of a chapter give

    bool initialized = false;

    void Initialize();
    void LoadAllData();
    Cobblerush::LevelData GetLevelDefinition(int level);
    Cobblerush::LevelData GetPredefinedLevel(int level);
    const Json* TranslateLevel(int desired); // its entry; none if there is no such level
    Cobblerush::LevelData GetDynamicallyGeneratedLevel(int level);
    Cobblerush::LevelData levelOfTheDay(int day); // numbered by the day, and the same whoever asks
    // Reaches the disk with the player's next save, or at once by SaveData.
    void LevelCompleted(int hintsUsed, const std::string& category, int chapter, int levelCompleted);

    int GetLastLevelInChapter(int chapter);
    int GetNumLevelsPerChapter(int chapter);
    int GetNumChapters();
    const std::vector<std::string>& GetExtraWordsOfLength(int length); // all words that count
    float LevelDifficulty() const { return levelDifficulty; }
    const std::vector<int>& ChapterGivenLetters() const { return chapterGivenLetters; }

    void LoadData();

    std::string GetRandomUnusedCategory() const;
    std::vector<std::string> GetRandomWords(const std::string& category, const std::vector<int>& lengths,
                                            Random& dice = sharedRandom()) const;
    std::vector<std::string> GetWordsListFromCategory(const std::string& category, int wordLength) const;
    std::vector<int> GetGivenLetterList(const std::vector<std::string>& words);
    static std::vector<std::string> BuildWordsForLevel(const Json& list);

    // Nothing in the game uses these.
    int GetChapterForPlayerLevel(int level);
    void SaveData();

private:
    std::vector<std::vector<Json>> chapters;
    std::map<int, std::vector<std::string>> diffLengthWords;
    std::map<std::string, std::map<std::string, std::vector<std::string>>> categories; // by name and length
    std::deque<std::string> usedCategories;                                            // the latest last
    int hintsOnThisChapter = 0;
    float levelDifficulty = DEFAULT_LEVEL_DIFFICULTY;
    std::vector<int> chapterGivenLetters = GIVEN_WORDS_LIST;

    // They tell whether the copies are whole.
    bool LoadLengthsInMemory();
    bool LoadCategoriesInMemory();
    bool LoadLevelsInMemory();
    void LoadUsedCategories();
    void write() const;
    void fillPool();
};
