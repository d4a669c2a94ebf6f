/*
 * Reads the shipped levels, the dictionary by word length and the word categories, and makes up
 * the levels after the 120th and the level of the day. Initialize loads everything once, and the
 * functions that may be asked first call it themselves. A generated level goes from difficulty to
 * row lengths, then to a category, its words and its given letters. That last step takes a number
 * out of a shared pool, so asking twice for the same level may give two different ones.
 * LevelCompleted feeds back: at the end of a chapter it may raise the difficulty and refill the
 * pool.
 */
#include "games/row_builder/rules/data_parser.h"

#include "app/app.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "games/shared/chapters.h"

#include <algorithm>
#include <array>
#include <cmath>

using Cobblerush::LevelData;

// By the place of a level in its chapter.
static constexpr std::array LEVEL_DIFFICULTY_CONST_DEVIATION{-3.f,   -2.f, -1.f,   0.f,  -0.5f, -1.25f,
                                                             -1.75f, -1.f, -0.25f, 0.5f, 1.f,   1.25f};
// The lengths of the rows, by difficulty. One without an entry takes that of the next easier.
static const std::map<int, std::vector<std::vector<int>>> LEVEL_DIFFICULTY_POSSIBILITY{
    {9, {{3, 3}}},
    {10, {{3, 4}}},
    {11, {{3, 5}}},
    {12, {{4, 4}, {3, 3, 3}}},
    {13, {{4, 5}, {3, 3, 4}}},
    {14, {{3, 3, 5}, {3, 4, 4}}},
    {15, {{5, 5}, {3, 4, 5}}},
    {16, {{3, 5, 5}, {4, 4, 4}}},
    {17, {{4, 4, 5}}},
    {18, {{4, 5, 5}}},
    {20, {{5, 5, 5}}},
};
// Twenty numbers for the twelve levels of a chapter, so a full pool outlasts the chapter. They add
// up to 18 letters, which fillPool takes away one by one as the difficulty grows.
const std::vector<int> CRHDataParser::GIVEN_WORDS_LIST{3, 3, 2, 2, 2, 2, 1, 1, 1, 1,
                                                       0, 0, 0, 0, 0, 0, 0, 0, 0, 0};

// --------------------------------------------------------------------------------------------------- files

void CRHDataParser::Initialize()
{
    if (initialized) return;
    LoadAllData();
    initialized = true;
    object().surviveLoads();
}

void CRHDataParser::LoadAllData()
{
    const std::string own = "game/" + toText(App::Game());
    const auto read = [this] {
        // The single & makes both loads run even when the first one fails. For the same reason the
        // levels are loaded before `words` is tested: each of the three tables is filled as far as
        // its files allow.
        const bool words = LoadLengthsInMemory() & LoadCategoriesInMemory();
        return LoadLevelsInMemory() && words;
    };
    if (Chaptered::readCopies(preferences().has(PP_SAVED),
                              {{resourcesIn(own + "/Levels")},
                               {resourcesIn(own + "/Lengths"), "Lengths"},
                               {resourcesIn(own + "/Categories"), "Categories"}},
                              read)) {
        preferences().setInt(PP_SAVED, 1);
        preferences().flush();
    }
    LoadUsedCategories();
    LoadData();
}

// Tells whether all could be read.
template <class Use> static bool readAll(const Folder& folder, Use use)
{
    bool whole = true;
    for (const std::string& file : folder.list("*.txt")) {
        if (const auto json = Json::parse(folder.read(file).value_or(""))) {
            // The name loses its ".txt" here: "4.txt" is passed on as "4", which the dictionary
            // turns into a word length. A file that can't be parsed is left out and makes the
            // result false, but the others are still used.
            use(file.substr(0, file.size() - 4), *json);
        } else {
            logWarning("No JSON: " + file);
            whole = false;
        }
    }
    return whole;
}

std::vector<std::string> CRHDataParser::BuildWordsForLevel(const Json& list)
{
    std::vector<std::string> words;
    for (const Json& word : list.items()) words.push_back(word.toText());
    return words;
}

bool CRHDataParser::LoadLengthsInMemory()
{
    diffLengthWords.clear();
    const auto take = [this](const std::string& name, const Json& json) {
        auto& words = diffLengthWords[parseInt(name).value_or(0)];
        words = BuildWordsForLevel(json);
        // The dictionary is put into upper case, while the words of the categories stay as they
        // are written. Later comparisons between words are exact.
        for (std::string& word : words) word = toUpper(word);
    };
    return readAll(Folder(persistentFiles().path() / "Lengths"), take);
}

bool CRHDataParser::LoadCategoriesInMemory()
{
    categories.clear();
    const auto take = [this](const std::string& name, const Json& json) {
        for (const auto& [length, words] : json.members())
            categories[name][length] = BuildWordsForLevel(words);
    };
    return readAll(Folder(persistentFiles().path() / "Categories"), take);
}

bool CRHDataParser::LoadLevelsInMemory()
{
    chapters = Chaptered::readCopiedChapters();
    // An entry passes this test only when its "r" holds some text.
    return Chaptered::holdAllLevels(chapters, [](const Json& level) { return !level["r"].toText().empty(); });
}

void CRHDataParser::LoadUsedCategories()
{
    usedCategories.clear();
    const Json used = Json::parse(CPlayerPrefs::GetString(PP_USED_CATEGORIES, "[]")).value_or(Json());
    for (const std::string& name : BuildWordsForLevel(used)) usedCategories.push_back(name);
}

void CRHDataParser::LoadData()
{
    hintsOnThisChapter = CPlayerPrefs::GetInt(PP_HINTS_THIS_CHAPTER, hintsOnThisChapter);
    // The stored value is kept within 0 to 100 here; the narrower range of the table of row
    // lengths is applied only when a level is made.
    levelDifficulty =
        std::clamp(CPlayerPrefs::GetFloat(PP_LEVEL_DIFFICULTY, DEFAULT_LEVEL_DIFFICULTY), 0.f, 100.f);
    fromJson(Json::parse(CPlayerPrefs::GetString(PP_CHAPTER_GIVENS, "[]")).value_or(Json()),
             chapterGivenLetters);
    // An empty list, which is also the default when nothing is stored, becomes the full pool.
    if (chapterGivenLetters.empty()) chapterGivenLetters = GIVEN_WORDS_LIST;
}

void CRHDataParser::write() const
{
    // Only sets the values; SaveData is what also calls Save. The categories are written oldest
    // first, the order in which LoadUsedCategories puts them back.
    CPlayerPrefs::SetInt(PP_HINTS_THIS_CHAPTER, hintsOnThisChapter);
    CPlayerPrefs::SetFloat(PP_LEVEL_DIFFICULTY, levelDifficulty);
    CPlayerPrefs::SetString(PP_CHAPTER_GIVENS, toJson(chapterGivenLetters).write());
    CPlayerPrefs::SetString(PP_USED_CATEGORIES,
                            toJson(std::vector(usedCategories.begin(), usedCategories.end())).write());
}

void CRHDataParser::SaveData()
{
    write();
    CPlayerPrefs::Save();
}

// -------------------------------------------------------------------------------------------------- levels

LevelData CRHDataParser::GetLevelDefinition(int level)
{
    Initialize();
    // Level 120 is still looked up, 121 is the first to be generated.
    return level > NUM_PREDEFINED_LEVELS ? GetDynamicallyGeneratedLevel(level) : GetPredefinedLevel(level);
}

LevelData CRHDataParser::GetPredefinedLevel(int level)
{
    if (const Json* entry = TranslateLevel(level)) return LevelData(*entry);
    logError("There is no level " + toText(level));
    return {};
}

const Json* CRHDataParser::TranslateLevel(int desired) { return Chaptered::findLevel(chapters, desired); }

LevelData CRHDataParser::GetDynamicallyGeneratedLevel(int number)
{
    LevelData level;
    level.level = number;
    const auto [chapter, place] = Chaptered::chapterAndPlace(number, LEVELS_PER_CHAPTERS);
    level.chapter = chapter;
    level.levelInChapter = place;
    // Places count from 1, so the table is read at one less. At difficulty 12 the first level of a
    // chapter comes to 9, the third to 11 and the last to 13.25, which is rounded to 13.
    const float exact =
        levelDifficulty + LEVEL_DIFFICULTY_CONST_DEVIATION.at(size_t(level.levelInChapter - 1));
    const int easiest = LEVEL_DIFFICULTY_POSSIBILITY.begin()->first;
    const int difficulty = std::clamp(int(std::nearbyint(exact)), easiest, MAX_LEVEL_DIFFICULTY);
    // upper_bound finds the first entry above the difficulty, and the one before it is the match
    // or the next easier: 19 has no entry and takes that of 18. The lower clamp matters here, as a
    // value under 9 would leave nothing before the first entry.
    const std::vector<int>& lengths =
        sharedRandom().pick(std::prev(LEVEL_DIFFICULTY_POSSIBILITY.upper_bound(difficulty))->second);
    level.category = GetRandomUnusedCategory();
    level.words = GetRandomWords(level.category, lengths);
    level.givens = GetGivenLetterList(level.words);
    return level;
}

// The categories take turns in an order of their own, so that none comes again before all have been.
LevelData CRHDataParser::levelOfTheDay(int day)
{
    Initialize();
    std::vector<std::string> names;
    for (const auto& [name, words] : categories) names.push_back(name);
    // The fixed seed and the sorted names of the map give the same order at each call, as long as
    // the categories are the same. The words are drawn with dice seeded by the day, so neither the
    // shared random numbers nor the pool of given letters is touched.
    Random(1).shuffle(names);
    Random dice{std::uint64_t(day)};
    LevelData level;
    level.level = day;
    if (!names.empty()) level.category = names[size_t(day) % names.size()];
    level.words = GetRandomWords(level.category, {3, 4, 4, 5}, dice);
    level.givens.assign(level.words.size(), 1);
    return level;
}

static bool holds(const auto& texts, const std::string& text)
{
    return std::find(texts.begin(), texts.end(), text) != texts.end();
}

// All but the last one can be drawn. When all are used up, the one comes that was used the longest ago.
std::string CRHDataParser::GetRandomUnusedCategory() const
{
    std::vector<std::string> open;
    for (auto it = categories.begin(); it != categories.end() && std::next(it) != categories.end(); ++it)
        if (!holds(usedCategories, it->first)) open.push_back(it->first);
    if (!open.empty()) return sharedRandom().pick(open);
    // The oldest name stands in front. Names that are no longer among the categories are passed
    // over.
    for (const std::string& name : usedCategories)
        if (categories.contains(name)) return name;
    return {};
}

std::vector<std::string> CRHDataParser::GetWordsListFromCategory(const std::string& category,
                                                                 int wordLength) const
{
    // A category without a list for this length falls through to the dictionary, just like a
    // category that is not known.
    if (const auto found = categories.find(category); found != categories.end())
        if (const auto words = found->second.find(toText(wordLength)); words != found->second.end())
            return words->second;
    const auto words = diffLengthWords.find(wordLength);
    return words != diffLengthWords.end() ? words->second : std::vector<std::string>();
}

std::vector<std::string> CRHDataParser::GetRandomWords(const std::string& category,
                                                       const std::vector<int>& lengths, Random& dice) const
{
    std::vector<std::string> words;
    for (int length : lengths)
        for (const std::string& source : {category, std::string()}) { // the dictionary helps out
            std::vector<std::string> candidates = GetWordsListFromCategory(source, length);
            // Words already chosen are taken out, so two rows of the same length never get the
            // same word. If that empties the category's list, the dictionary is tried; if that has
            // nothing left either, the length is skipped and the level has fewer words than
            // lengths.
            std::erase_if(candidates, [&](const std::string& word) { return holds(words, word); });
            if (candidates.empty()) continue;
            words.push_back(dice.pick(candidates));
            break;
        }
    return words;
}

std::vector<int> CRHDataParser::GetGivenLetterList(const std::vector<std::string>& words)
{
    int amount = 0;
    if (!chapterGivenLetters.empty()) {
        const auto drawn =
            chapterGivenLetters.begin() + sharedRandom().range(0, int(chapterGivenLetters.size()));
        amount = *drawn;
        // Drawn without putting back: the pool is a stock for the chapter, and once it is empty
        // the levels give no letters.
        chapterGivenLetters.erase(drawn);
    }
    const int count = std::max(1, int(words.size()));
    // Each word gets an equal share and the last one the rest: 3 letters for two words become 1
    // and 2, while 2 letters for three words become 0, 0 and 2. The max above keeps the division
    // valid when there are no words.
    std::vector<int> givens(words.size(), amount / count);
    if (!givens.empty()) givens.back() += amount % count;
    return givens;
}

// ------------------------------------------------------------------------------------------------ progress

void CRHDataParser::LevelCompleted(int hintsUsed, const std::string& category, int chapter,
                                   int levelCompleted)
{
    hintsOnThisChapter += hintsUsed;
    if (int(usedCategories.size()) >= CATEGORIES_HISTORY) usedCategories.pop_front();
    usedCategories.push_back(category);
    // Before the last level of a chapter only the members change; the stored values are set below,
    // once the chapter is done.
    if (levelCompleted != GetLastLevelInChapter(chapter)) return;
    // With more than 5 hints the difficulty stays, and the next chapter goes on with what is left
    // in the pool. The count of hints starts anew either way.
    if (hintsOnThisChapter <= CHAPTER_HINT_THRESHOLD) {
        levelDifficulty += LEVEL_DIFFICULTY_INCREMENT;
        fillPool();
    }
    hintsOnThisChapter = 0;
    write();
}

// The harder the levels, the fewer letters they give: one less for each step.
void CRHDataParser::fillPool()
{
    chapterGivenLetters = GIVEN_WORDS_LIST;
    // One step for each quarter above 12. At 12.75 there are three: both 3s become 2, then the
    // first 2 becomes 1. From 16.5 on, after 18 steps, all are 0. Below 12 the loop does not run.
    for (int steps = int((levelDifficulty - DEFAULT_LEVEL_DIFFICULTY) * 4); steps > 0; steps--) {
        int& largest = *std::max_element(chapterGivenLetters.begin(), chapterGivenLetters.end());
        largest = std::max(0, largest - 1);
    }
}

int CRHDataParser::GetLastLevelInChapter(int chapter)
{
    if (chapter > BUILT_IN_CHAPTERS) return chapter * LEVELS_PER_CHAPTERS;
    // The chapter number is used as the index as it is. GetNumChapters has to come before the
    // access, since it loads the chapters if need be. The 0 for a chapter that is not there
    // matches no real level number.
    const bool there = chapter >= 0 && chapter < GetNumChapters() && !chapters[size_t(chapter)].empty();
    return there ? chapters[size_t(chapter)].back()["n"].toInt() : 0;
}

int CRHDataParser::GetNumLevelsPerChapter(int chapter)
{
    return chapter >= 0 && chapter < GetNumChapters() ? int(chapters[size_t(chapter)].size())
                                                      : LEVELS_PER_CHAPTERS;
}

int CRHDataParser::GetNumChapters()
{
    Initialize();
    return int(chapters.size());
}

int CRHDataParser::GetChapterForPlayerLevel(int level)
{
    // Later levels are worked out by number alone; going through GetLevelDefinition would generate
    // a level and use up a number from the pool.
    return level > NUM_PREDEFINED_LEVELS ? Chaptered::chapterAndPlace(level, LEVELS_PER_CHAPTERS).chapter
                                         : GetLevelDefinition(level).chapter;
}

const std::vector<std::string>& CRHDataParser::GetExtraWordsOfLength(int length)
{
    // The result is a reference, so an unknown length needs an empty list that outlives the call.
    static const std::vector<std::string> none;
    Initialize();
    const auto words = diffLengthWords.find(length);
    return words != diffLengthWords.end() ? words->second : none;
}
