#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/draw/pictures/picture.h"

#include <deque>
#include <optional>
#include <set>

// One word of the data file.
struct QuizLevelData {
    std::string word, imageUrl;
};

// A level that is ready to be played, with its picture.
struct ImageQuizLevelInfo {
    std::string word; // in capitals
    int numberOfLetterButtons = 8;
    Ref<Picture> imageTexture;

    const std::string& LetterPool(); // the word and letters that join it
    std::string ToString();

private:
    std::string pool;
};

// The image quiz's economy: the price of a hint, and how many letters a level offers.
struct ImageQuizEcon {
    static int GetAmountOfLetterButtons(int level);

    // Nothing in the game uses this.
    static Decimal HintCost();
};

// The words that were played, by their places in the data file.
struct QuizUserData {
    std::vector<int> usedLevels;
};

// Reads a table with three columns, whose first line is a header.
struct ImageQuizDataParser {
    static constexpr const char* RESOURCE_PATH = "minigames/ImageQuiz/";
    static constexpr const char* LEVELDATA_FILENAME = "image_quiz_data";
    static constexpr const char* LEVELDATA_PP_SAVED = "PP_w4yt_saved";
    static constexpr size_t LEVELDATA_COLUMNS = 3;

    // The file is copied once and read from there, where a later version of it can be put.
    static std::vector<QuizLevelData> LoadData();
    static std::vector<QuizLevelData> LoadDataInMemory(const std::string& text);
    static std::vector<std::string> CSVLineParser(const std::string& line);
    // None for a line of another shape.
    static std::optional<QuizLevelData> ProcessArrayDataToMinigame(const std::vector<std::string>& fields);
};

// Keeps a few levels ready, so that nobody waits for a picture. A picture is taken from those fetched
// earlier, else from the content server. A word that the device has an emoji for is ready at once: the emoji
// stands in until the server's picture is there, and stays if none comes.
class ImageQuizDataManager : public MonoSingleton<ImageQuizDataManager> {
public:
    static constexpr int INITIAL_LEVELS_TO_BATCH_LOAD = 2, MINIMUM_IMAGE_COUNT_IN_CACHE = 5,
                         MAX_PER_IMAGE_DOWNLOAD_RETRIES = 1, MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT = 3;
    enum class LoaderState { Idling, Loading };

    Event<> OnDataBegin;
    Event<bool> OnDataLoaded;         // whether as many levels are ready as were asked for
    Event<> OnCurrentPictureReplaced; // the server's has come for the level that is played

    void Init();
    void AddLevel(QuizLevelData level) { levels.push_back(std::move(level)); }
    void LoadQuizLevels();
    void StopLoading();
    void ConsumeCurrentLevel(); // the front one counts as played
    void ClearAllQuizLevels() { staged.clear(); }
    std::deque<ImageQuizLevelInfo>& QuizLevels() { return staged; }

    void MarkWordsAsConsumed(const std::vector<std::string>& words, bool save);
    void ResetLevelsPool(bool save);
    // Levels that weren't played yet. When none is left, all count as new again.
    std::vector<QuizLevelData> GetUniqueLevelDatas(int amount, const std::set<int>& excluded = {});
    // Both ends included; 0 for each that the range is short of.
    static std::vector<int> GetUniqueRandomValues(int first, int last, const std::set<int>& excluded,
                                                  int amount);
    int FindLevelIndexOfWord(const std::string& word) const; // -1: none
    ImageQuizLevelInfo GenerateLevelInfo(const std::string& word, Ref<Picture> picture) const;

    // Nothing in the game uses these.
    LoaderState DataLoaderState() const { return state; }
    const QuizUserData& GetUserQuizData() const { return userData; }

private:
    std::vector<QuizLevelData> levels;
    std::deque<ImageQuizLevelInfo> staged; // the front one is played
    QuizUserData userData;
    std::set<int> waiting;    // staged at some time, and not played yet
    std::deque<int> standIns; // staged with an emoji; the front one is being asked for
    LoaderState state = LoaderState::Idling;
    bool initialized = false;
    RoutineHandle loading;

    Routine stage(int target);
    Routine download(QuizLevelData& level, Ref<Picture>& picture);
    Routine replaceStandIns();
    void LoadUserData();
    void SaveUserData() const;
};
