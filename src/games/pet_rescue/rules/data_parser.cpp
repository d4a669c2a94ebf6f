/*
 * Serves level definitions out of chapter files. Loading first makes sure that the packaged
 * chapters were copied, then parses the stored files into chapterData, keyed by chapter number;
 * lookups walk through those entries by level id. GetLevelData and GetNumChapters load on demand
 * through Init, whereas the other lookups expect that it has run.
 */
#include "games/pet_rescue/rules/data_parser.h"

#include "app/app.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"

#include <algorithm>

namespace Oakumbry {

static bool isLevel(const Json& entry, int level)
{
    // An id that can't be read becomes -1 and so matches no real level.
    return entry.contains(LEVEL_ID_KEY) && entry[LEVEL_ID_KEY].toInt(-1) == level;
}

std::string OKBDataParser::GetChapterFilePath(int chapter)
{
    return (persistentFiles().path() / chapterFileName(chapter)).string();
}

void OKBDataParser::Init()
{
    if (!initd) CheckOrGenData();
}

void OKBDataParser::CheckOrGenData()
{
    initd = true;
    LoadAllData();
}

void OKBDataParser::LoadAllData()
{
    if (!preferences().has(PP_SAVED)) {
        bool whole = true;
        // The &= doesn't short-circuit, so after a failed write the remaining files are still
        // tried. Until the flag is set, each load overwrites the stored chapters; afterwards they
        // are left alone, and changes to them last.
        for (const auto& resource : resourcesIn("game/" + toText(App::Game()) + "/Levels", {".txt"}))
            whole &=
                persistentFiles().write(resourceName(resource) + ".txt", loadText(resource).value_or(""));
        // Chapters that found no room on the disk get another chance at the next start.
        if (whole) {
            preferences().setInt(PP_SAVED, 1);
            preferences().flush();
        }
    }
    LoadLevelsInMemory();
}

void OKBDataParser::LoadLevelsInMemory()
{
    // Ends the life of the vectors that getLevelChapterData has handed out, so don't hold such a
    // reference across a reload.
    chapterData.clear();
    for (const auto& file : persistentFiles().list("*.txt")) {
        // A file that can't be read or parsed becomes an empty value, which fails the test below.
        // Of two files with the same chapter number, the later one in the list wins.
        const Json chapter = Json::parse(persistentFiles().read(file).value_or("")).value_or(Json());
        int number = 0;
        if (chapter[CHAPTER_NUM_ID_KEY].read(number) && chapter[LEVEL_ID_KEY].isArray())
            chapterData[number] = chapter[LEVEL_ID_KEY].items();
        else
            logError(file + " is no chapter and was left out");
    }
}

int OKBDataParser::GetNumChapters()
{
    Init();
    return static_cast<int>(chapterData.size());
}

int OKBDataParser::GetChapterForPlayerLevel(int level) const
{
    for (const auto& [chapter, entries] : chapterData)
        if (std::any_of(entries.begin(), entries.end(),
                        [&](const Json& entry) { return isLevel(entry, level); }))
            return chapter;
    logError("Cannot find the chapter for a player level of " + toText(level));
    return 0;
}

std::vector<Json>& OKBDataParser::getLevelChapterData(int level)
{
    // For a level in no chapter this gives chapter 0, which operator[] adds empty if there is
    // none.
    return chapterData[GetChapterForPlayerLevel(level)];
}

std::shared_ptr<OKBLevelData> OKBDataParser::GetPredefinedlevel(int level)
{
    const int chapter = GetChapterForPlayerLevel(level);
    if (auto found = chapterData.find(chapter); found != chapterData.end())
        for (const Json& entry : found->second)
            if (isLevel(entry, level)) return std::make_shared<OKBLevelData>(entry);
    logError("can't find level data for level " + toText(level) + " by looking in chapter " +
             toText(chapter));
    return nullptr;
}

std::shared_ptr<OKBLevelData> OKBDataParser::GetLevelData(int level)
{
    Init();
    // Level 120 is still looked up; 121 gets the empty definition.
    if (level > PREDETERMINED_LEVELS) return std::make_shared<OKBLevelData>();
    auto data = GetPredefinedlevel(level);
    if (!data) logError("for some reason we're not getting level data");
    return data;
}

void OKBDataParser::GenerateLevelData()
{
    logError("Generating level data since we don't have anything else to go off of");
    constexpr int perChapter = 20;
    // Chapters count from 0 and levels run on across them: i = 5 in chapter 3 gives level 65. The
    // files are written here, but chapterData doesn't change until they are loaded.
    for (int chapter = 0; chapter < BUILT_IN_CHAPTERS; chapter++) {
        const Json column = Json::object(
            {{INITIAL_PET, true},
             {MAX_COL_HEIGHT, colheightInitialValue + 1},
             {INITAL_LETTERS, std::string(colheightInitialValue, ColData::generatedCharacterSpace)}});
        Json levels = Json::array();
        for (int i = 0; i < perChapter; i++)
            levels.add(Json::object({{LEVEL_ID_KEY, chapter * perChapter + i},
                                     {PETS_REQ_KEY, 3},
                                     {COL_KEY, Json::array(std::vector<Json>(colNumInitialValue, column))},
                                     {CRATE_CHANCE_KEY, 2},
                                     {SPIDER_CHANCE_KEY, 2},
                                     {BALLOON_CHANCE_KEY, 2}}));
        persistentFiles().write(
            chapterFileName(chapter),
            Json::object({{CHAPTER_NUM_ID_KEY, toText(chapter)}, {LEVEL_ID_KEY, levels}}).write());
    }
}

} // namespace Oakumbry
