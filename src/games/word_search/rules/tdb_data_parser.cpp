/*
 * Turns a level number into a category, a grid size and a set of words, and keeps the progress
 * that shapes later levels. Level requests load the files on first use. Numbers up to
 * MaxPredefinedLevels take their category and word count from a chapter entry; later ones draw a
 * category that wasn't played lately and derive their size from desiredGridSize. LevelCompleted
 * feeds back into this: it records the category, adds up the hints and, at a chapter's end, may
 * raise desiredGridSize. Hints and used categories are kept in the preferences, the grid size in
 * the player's properties.
 */
#include "games/word_search/rules/tdb_data_parser.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "games/word_search/play/word_search_controller.h"
#include "player/player.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <stdexcept>

namespace WordSearch {

using Chaptered::lenientInt;

static const char* const hintsKey = "PP_HintsThisChapter";
static const char* const usedCategoriesKey = "PP_UsedCategories";
// The keys of a category's file and of the Category map alike. loadCategories demands all six, so
// that later lookups with at() find each of them.
static const std::array<std::string, 6> lengths{"3", "4", "5", "6", "7", "8"};

// Writes the texts as a JSON array, the form from which LoadData parses the used categories.
static std::string listed(const auto& texts) { return Json::array({texts.begin(), texts.end()}).write(); }

const std::array<float, 20> TDBDataParser::levelsDeviationCurve{
    -1.5f, -1, -0.5f, 0, 0.25f, 0.5f, 0.75f, 1, 1.25f, 1.5f, 1.75f, 2, 2, 2, 0, -0.5f, 0.5f, 1, 1.5f, 2};

TDBDataParser::TDBDataParser() : desiredGridSize(App::getGameEcon().tdbDefaultGridSize) {}

void TDBDataParser::Initialize()
{
    LoadData();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerResponded");
    // Set only once LoadData has returned: if it throws, the next request tries to load again.
    initialized = true;
}

// --------------------------------------------------------------------------------------------------- files

void TDBDataParser::LoadData()
{
    const std::string own = "game/" + toText(App::Game());
    if (Chaptered::readCopies(
            preferences().has(savedDataKey),
            {{resourcesIn(own + "/Levels")}, {resourcesIn(own + "/Categories"), "Categories"}},
            [this] { return readCopies(); })) {
        // LoadData tests only whether this key exists, so the number stored decides nothing here.
        preferences().setInt(savedDataKey, 10);
        preferences().flush();
    }
    // Emptied first, since a second call of LoadData would otherwise append the stored ids once
    // more.
    usedCategories.clear();
    const Json used = Json::parse(CPlayerPrefs::GetString(usedCategoriesKey, "[]")).value_or(Json());
    for (const Json& id : used.items()) usedCategories.push_back(id.toText());
    takeLargerGrid();
    // The present count serves as the default, so a missing entry leaves it as it is.
    hintsOnThisChapter = CPlayerPrefs::GetInt(hintsKey, hintsOnThisChapter);
}

// loadCategories has to run before the levels are checked, because isPlayable looks up their
// categories in the map it fills. If a category file was bad, the levels aren't checked at all and
// the result is false.
bool TDBDataParser::readCopies()
{
    Chapters = Chaptered::readCopiedChapters();
    // A level needs a grid size and a word count above 0, and a category that was loaded. A count
    // of 0 fails, and so does one that is no number.
    const auto isPlayable = [this](const Json& level) {
        const auto grid = lenientInt(level["g"].toText()), words = lenientInt(level["r"].toText());
        return grid && *grid > 0 && words && *words > 0 && Categories.contains(level["l"].toText());
    };
    return loadCategories() && Chaptered::holdAllLevels(Chapters, isPlayable);
}

// Fills Categories from the text files, each a JSON object with a list of words for each length. A
// file that lacks a length is left out and makes the result false, but the loop goes on, so the
// other categories can still be used.
bool TDBDataParser::loadCategories()
{
    Categories.clear();
    bool whole = true;
    const Folder folder(persistentFiles().path() / "Categories");
    for (const auto& file : folder.list("*.txt")) {
        const Json words = Json::parse(folder.read(file).value_or("")).value_or(Json());
        if (!std::ranges::all_of(lengths, [&](const auto& length) { return words.contains(length); })) {
            logWarning("The copied category " + file + " can't be read");
            whole = false;
            continue;
        }
        // The id is the file's name up to its last dot: "animals.txt" becomes "animals".
        Category& category = Categories[file.substr(0, file.rfind('.'))];
        for (const auto& length : lengths) {
            auto& list = category[length];
            for (const Json& word : words[length].items()) list.push_back(word.toText());
        }
    }
    return whole;
}

void TDBDataParser::SaveData()
{
    write();
    CPlayerPrefs::Save();
}

// Hands over the three values that outlast a session, without asking for them to be saved;
// SaveData adds that step.
void TDBDataParser::write() const
{
    CPlayerPrefs::SetInt(hintsKey, hintsOnThisChapter);
    App::Player()->Properties().gridSize = desiredGridSize;
    CPlayerPrefs::SetString(usedCategoriesKey, listed(usedCategories));
}

// The size can only grow here: with 8.5 in memory and 8 in the player's properties it stays 8.5.
void TDBDataParser::takeLargerGrid()
{
    desiredGridSize = std::max(desiredGridSize, App::Player()->Properties().gridSize);
}

// -------------------------------------------------------------------------------------------------- levels

DynamicTDBLevel TDBDataParser::GetLevelDefinition(int level)
{
    if (!initialized) Initialize();
    // MaxPredefinedLevels itself still comes from the files; the number after it is the first to
    // be made.
    return level > MaxPredefinedLevels ? GetDynamicallyGeneratedLevel(level) : GetPredefinedLevel(level);
}

// The words are drawn anew at each call, so asking twice for one number can give different words.
// A number without an entry throws.
DynamicTDBLevel TDBDataParser::GetPredefinedLevel(int number)
{
    const auto find = [&] {
        if (const Json* entry = TranslateLevel(number)) return *entry;
        throw std::out_of_range("There is no level " + toText(number));
    };
    Json entry = find();
    DynamicTDBLevel level(entry);
    if (level.Category.empty()) {
        // The files were older than its format, and have been copied anew.
        entry = find();
        level.Category = entry["l"].toText();
    }
    // The entry's "r" is the number of words wanted. The grid size caps their length, as a longer
    // word wouldn't fit.
    level.RequiredWords =
        GetRandomWordsFromCategory(level.Category, lenientInt(entry["r"].toText()).value(), level.GridSize);
    // Unlike "r", this number may be missing and then counts as 0.
    level.MysteryWords = lenientInt(entry["e"].toText()).value_or(0);
    return level;
}

// The place in the chapter must be known before GetGridSize, and the category before its words are
// drawn. The grid size is also the number of words: a grid of 9 asks for 9 words, of at most 8
// letters. The category isn't marked as used until LevelCompleted is called.
DynamicTDBLevel TDBDataParser::GetDynamicallyGeneratedLevel(int number)
{
    DynamicTDBLevel level;
    level.LevelIndex = number;
    const auto [chapter, place] = Chaptered::chapterAndPlace(number);
    level.Chapter = chapter;
    level.LevelInChapter = place;
    level.GridSize = GetGridSize(level.LevelInChapter);
    level.Category = GetRandomUnusedCategory();
    level.RequiredWords = GetRandomWordsFromCategory(level.Category, level.GridSize, level.GridSize);
    return level;
}

int TDBDataParser::GetNumChapters()
{
    if (!initialized) Initialize();
    return int(Chapters.size());
}

int TDBDataParser::GetNumLevelsPerChapter(int chapter)
{
    return chapter < GetNumChapters() ? int(Chapters.at(size_t(chapter)).size()) : levelsPerChapter;
}

int TDBDataParser::GetLastLevelInChapter(int chapter)
{
    if (!initialized) Initialize();
    return Chaptered::lastLevelOf(Chapters, chapter);
}

int TDBDataParser::GetChapterForPlayerLevel(int level)
{
    if (level > MaxPredefinedLevels) return Chaptered::chapterAndPlace(level).chapter;
    if (!initialized) Initialize();
    const Json* entry = TranslateLevel(level);
    // A number without an entry counts as chapter 1 instead of failing.
    return entry ? lenientInt((*entry)["c"].toText()).value() : 1;
}

// Adds the curve's value for this place to the desired size, rounds halves up and keeps the result
// from 3 to maxGridSize. With a desired size of 7 and no mystery entry, place 1 gives 7 - 1.5 =
// 5.5 and so 6, while place 12 gives 7 + 2 = 9. Places count from 1; outside 1 to 20 at() throws.
int TDBDataParser::GetGridSize(int levelInChapter) const
{
    float size = desiredGridSize + levelsDeviationCurve.at(size_t(levelInChapter - 1));
    if (WordSearchController::Exists())
        if (const auto* mystery = WordSearchController::Instance()->GetHiddenWords(App::Player()->level()))
            size += mystery->myInfo.gridSizeDeviation;
    return int(std::clamp(std::floor(size + 0.5f), 3.f, float(maxGridSize)));
}

// Picks from a pool of all words that are short enough and skips those it already has. An unknown
// category gives no words.
std::vector<std::string> TDBDataParser::GetRandomWordsFromCategory(const std::string& id, int numberOfWords,
                                                                   int maxWordLength) const
{
    const auto category = Categories.find(id);
    std::vector<std::string> pool, words;
    for (int length = 3; category != Categories.end() && length <= std::min(8, maxWordLength); length++) {
        const auto& ofLength = category->second.at(toText(length));
        // Three letters weigh double.
        for (int times = length == 3 ? 2 : 1; times > 0; times--)
            pool.insert(pool.end(), ofLength.begin(), ofLength.end());
    }
    // Bounds the loop below, which could never end if it wanted more words than differ from each
    // other. With 4 different words and 10 wanted it stops at 4. An empty pool gives 0, so nothing
    // is picked from it.
    const size_t different = std::set<std::string>(pool.begin(), pool.end()).size();
    while (words.size() < std::min(different, size_t(std::max(numberOfWords, 0)))) {
        const std::string& word = sharedRandom().pick(pool);
        if (std::find(words.begin(), words.end(), word) == words.end()) words.push_back(word);
    }
    return words;
}

// The first category in the map's order comes back until it has been used; only then is one drawn
// at random.
std::string TDBDataParser::GetRandomUnusedCategory() const
{
    const auto isUsed = [this](const std::string& id) {
        return std::find(usedCategories.begin(), usedCategories.end(), id) != usedCategories.end();
    };
    if (Categories.empty()) return {};
    if (!isUsed(Categories.begin()->first)) return Categories.begin()->first;
    // All but the last one can be drawn.
    std::vector<std::string> open;
    // prev() needs a map that isn't empty, which the first return ensures.
    for (auto it = Categories.begin(); it != std::prev(Categories.end()); ++it)
        if (!isUsed(it->first)) open.push_back(it->first);
    // With nothing left to draw, the category used longest ago returns. The list has a front,
    // because the first category was found in it above.
    return open.empty() ? usedCategories.front() : sharedRandom().pick(open);
}

// ------------------------------------------------------------------------------------------------ progress

void TDBDataParser::AddUsedCategory(const std::string& category)
{
    while (int(usedCategories.size()) >= categoriesHistory) usedCategories.pop_front();
    // A category played twice takes two of the places.
    usedCategories.push_back(category);
}

float TDBDataParser::desiredGridSizeIncrement() const
{
    return App::getGameEcon().tdbDefaultGridSizeIncrement;
}

void TDBDataParser::LevelCompleted(int hintsUsed, const std::string& category, int chapter,
                                   int levelCompleted)
{
    // Added before the check for the chapter's end, so the last level's own hints count towards
    // its chapter.
    hintsOnThisChapter += hintsUsed;
    AddUsedCategory(category);
    if (levelCompleted == GetLastLevelInChapter(chapter)) {
        if (hintsOnThisChapter == 0)
            desiredGridSize = std::min(desiredGridSize + desiredGridSizeIncrement(), float(maxGridSize));
        if (WordSearchController::Exists())
            WordSearchController::Instance()->GenerateMysteryLevelInfo(hintsOnThisChapter);
        // Cleared last, because the grid's growth and the mystery words above both depend on the
        // chapter's total.
        hintsOnThisChapter = 0;
    }
    write(); // reaches the disk together with the player's new level
}

// The limit depends on whether the player has bought nothing, once or more often. The limit itself
// still passes: with 3, a chapter of 3 hints gives true and one of 4 false.
bool TDBDataParser::MysteryWordIncrement() const
{
    const GameEcon& economy = App::getGameEcon();
    const int purchases = App::Player()->NumPurchase();
    const int threshold = purchases <= 0   ? economy.ChapterHintThresholdNonBuyer
                          : purchases == 1 ? economy.ChapterHintThresholdFirstTimeBuyer
                                           : economy.ChapterHintThresholdRepeatBuyer;
    return hintsOnThisChapter <= threshold;
}

// ------------------------------------------------------------------------------------------ for developers

std::vector<std::string> TDBDataParser::GetAllCategoriesIds()
{
    if (!initialized) Initialize();
    std::vector<std::string> ids;
    for (const auto& [id, words] : Categories) ids.push_back(id);
    return ids;
}

// Reads Categories as it stands, without loading it first. An unknown id gives an empty text.
std::string TDBDataParser::GetAllWordsFromCategory(const std::string& id) const
{
    const auto category = Categories.find(id);
    std::string text;
    if (category != Categories.end())
        for (const auto& length : lengths)
            text += formatText("<color=#00FF00>" + length + " letter words:</color> {0} \n",
                               listed(category->second.at(length)));
    return text;
}

DynamicTDBLevel TDBDataParser::DebugGetLevelForCategory(const std::string& category)
{
    DynamicTDBLevel level;
    level.Category = category;
    level.GridSize = 10;
    level.Chapter = 7;
    level.LevelIndex = 10;
    level.LevelInChapter = 2;
    level.RequiredWords = GetRandomWordsFromCategory(category, 10, 10);
    return level;
}

void TDBDataParser::CheckForLevelsInconsistency()
{
    // Called only because it loads the files on first use; the number is dropped.
    GetNumChapters();
    int levels = 0;
    for (const auto& chapter : Chapters)
        for (const Json& entry : chapter) {
            levels++;
            if (!Categories.contains(entry["l"].toText()))
                logError("Level " + entry["n"].toText() + " could not find category " + entry["l"].toText());
        }
    // The summary is logged as an error too, even when each category was found.
    logError(formatText("TDB Level Validator checked {0} chapters : {1} levels", Chapters.size(), levels));
}

std::string TDBDataParser::DebugUsedCategories() const
{
    return "Used Categories: " + listed(usedCategories);
}

std::string TDBDataParser::DebugHintsThisChapter() const { return formatted(hintsOnThisChapter, "##,##.00"); }

std::string TDBDataParser::DebugDynamicGridSize() const { return formatted(desiredGridSize, "##,##.00"); }

} // namespace WordSearch
