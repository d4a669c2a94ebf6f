#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "levels/content/chapters.h"
#include "levels/content/game_level.h"
#include "levels/content/generator/level_generator.h"

// The level loader of the letter-wheel games. It knows in which chapter the player's level is, and hands out
// that level: a packaged one, made anew from its letters and the word lists, or beyond the packaged ones a
// generated one. The level of the moment is stored, so that it is the same when the app comes back.
//     GameLevel level = MRLDataParser::Instance()->GetGameLevelForPlayerLevel();
class MRLDataParser : public MonoSingletonSelfGenerating<MRLDataParser> {
public:
    static constexpr const char* gameLevelKey = "cur_gameLevel_key";
    static constexpr int levelsPerChapter = 20; // of generated chapters

    Event<> OnMRLDataParseInit; // all is loaded

    static void CallEmptyMethod() {} // asking for the instance is what makes it
    bool HasInitialized() const { return initialized; }
    void ReInitialize();

    // --- the level to play; below 1 stands for the player's own
    const GameLevel& GetGameLevelForPlayerLevel(int level = -1);
    LevelDefinition TranslateLevel(int level) const;
    const LevelDefinition& CurrentLevel() const { return currentLevel; }
    void UpdateCurrentLevel();
    void ResetCurrentLevel(); // it is made anew when next asked for, as after a change of language
    void LevelWasCompleted(); // before the player's level rises
    void SaveData();

    // --- the level completed last, or the player's when the app started
    int LevelJustCompleted() const { return levelJustCompleted; }
    int RecentChapter() const { return recentChapter; }
    int RecentChapterFirstLevel() const { return recentChapterFirstLevel; }
    int RecentChapterLastLevel() const { return recentChapterLastLevel; }
    int GetCurrentChapterFirstLevel() const { return currentLevel.Level - currentLevel.ChapterLevel + 1; }
    int GetCurrentChapterLastLevel() const;

    // --- the chapters
    Chapters& chapters() { return GetChapters(levelLanguage()); }
    const Chapters& chapters() const;
    Chapters& GetChapters(const std::string& language);
    int GetNumLevelsInChapter(int chapter) const;
    int GetNumOfChapters(int world = 0) const;
    int FinalChapterIndex() const;
    int MaxPredefinedLevels() const;
    bool FinishedContent(int level) const { return level > MaxPredefinedLevels(); }
    int BeginDynamicLevels() const;
    static GameLevel ParseLevel(const Json& thisLevel);
    GameLevel GetGameLevelByIndex(int chapter, int index) const; // as packaged
    // Chapters from the game server: played until the app is left, and kept as files.
    void SaveLevelsFromChaptersDict(const std::vector<Json>& list, const std::string& language);

    // --- the wheel in the first two levels: which tiles may be swiped, and in which order the letters are
    // dealt
    std::vector<bool> GetAllowedLetters(int level, int lettersSize,
                                        const std::vector<std::string>& lettersArray,
                                        const std::vector<int>& indexes) const;
    std::vector<int> GetIndexesForTutorialLevel(int level, int lettersSize,
                                                const std::vector<std::string>& lettersArray) const;

    // --- generated levels
    GameLevel BuildDynamicLevel(int length, bool includeAvailableExtra, int amountRequired);
    GameLevel BuildLevelBasedOnWord(const std::string& levelWord, bool runWordRemoval, int amountRequired);
    void LoadPlayerVars();
    void StorePlayerVars();
    void PrepPlayerVarsForNewChapter();

    // --- for testers
    bool QAHACK_NoExtraRequired = false; // boards ask for no starred words
    std::string QAHACK_SetDesiredLevelGenWord;
    std::string QAHACK_RanOutReason() const { return "False. Has not parsed any level data yet."; }
    std::string QAHACK_FinishedReason() const { return "False. Has not checked for finished content yet."; }

    void onCreate() override { initialize(); }
    void receivers(Receivers& on) override { on("OnWordData", &MRLDataParser::UpdateCurrentLevel); }

    // Nothing in the game uses these.
    static GameLevel BuildLevel(const GameLevel& level); // the same after a way through a chapter file
    void SaveWorldData(const std::vector<Json>&) {}
    GameLevel GetDynamicDailyChallengeLevel(int length, int wordsAmount);
    void WordRemovalOnNonDynamicLevel(GameLevel& level);
    void GenerateNewGrid(GameLevel& level, int triesBeforeEasier)
    {
        generator.GenerateNewGrid(level, triesBeforeEasier);
    }
    std::vector<std::string> GetAvailableWordsFromList(const std::string& word,
                                                       const WordsByLength& listToUse, int startingLength,
                                                       int endingLength) const;
    const LevelGenerator& words() const { return generator; }
    void Debug_PrintPlayerVars() const;

private:
    static constexpr int minSpanishLevel = 100; // replayed when the packaged ones are done

    std::map<std::string, Chapters> chaptersPerLanguage;
    LevelDefinition currentLevel;
    std::string currentLevelLanguage;
    std::optional<GameLevel> currentGameLevel;
    LevelGenerator generator;
    int maxPredefinedLevels = 1000;
    int builtInChapters = 103;
    int levelJustCompleted = 0, recentChapter = 0, recentChapterFirstLevel = 0, recentChapterLastLevel = 0;
    bool initialized = false, initializing = false;

    void initialize();
    void loadChapters();
    void loadWords();
    void applyRules(); // of the running edition, to the generator
    void setCurrentLevel(int level);
    void SetRecentVars();
    GameLevel makeLevel();
};

// Counts for the level select, and the way in for levels from the game server.
class Utils {
public:
    static int GetNumLevels(int world, int chapter);
    static int GetNumChapters(int world);
    static void SaveAllLevelsForCurrentGame(const std::vector<Json>& list);
    static void SaveLevelsFromChaptersCurrentGame(const std::vector<Json>& list,
                                                  const std::string& serverLanguage);
    static std::string ConvertLangugaeServerToClient(const std::string& language);

    // Nothing in the game uses this.
    static int GetNumWorlds() { return 1; }
};
