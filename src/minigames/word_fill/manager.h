#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_fill/levels.h"

#include <deque>
#include <optional>

// Every letter of the board belongs to a word of the theme; all of them are traced before the time is up.
class WordFillManager : public MonoSingleton<WordFillManager> {
public:
    static constexpr size_t rememberedCategories = 50;
    std::vector<int> levelSizes; // letters, by level
    std::vector<float> levelTimers;
    std::vector<std::string> categoryNames;
    std::map<std::string, WFCategory> categories;
    std::map<std::string, WFLShapeDef> shapeDefs;
    std::map<int, std::vector<WFLComb>> levelConfigs; // by the number of letters
    std::set<std::string> commonAndUncommonWords;     // extra words, in lower case
    std::deque<std::string> categoryHist;

    int playerLevel = 0, playerLevelSize = 6, playerLives = 3;
    float playerLevelTime = 30;
    std::string playerLevelCategory;
    std::optional<WordFillLevel> currentLevel; // none: the files have no board for this level

    void LoadData();
    void ResetLevel(); // with all lives
    void CreateLevel();
    void LostLife();
    void BeatLevel();
    void StartNextLevel() { startRoutine(OnStartNextLevel()); }
    bool IsValidWord(const std::string& word) const { return commonAndUncommonWords.contains(word); }
    void ContinueToggleUI();

    void InitMonoSingleton() override;
    void onFirstFrame() override { ResetLevel(); }

private:
    bool init = false;
    Routine OnStartNextLevel();
    void addCombination(int letters, const std::string& data); // unless no theme or shape can serve it
    void begin();
    const WFCategory& drawCategory(const WFLComb& combination);
};
