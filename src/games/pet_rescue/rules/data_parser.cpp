#include "games/pet_rescue/rules/data_parser.h"

#include "app/app.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"

#include <algorithm>

namespace Oakumbry {

static bool isLevel(const Json& entry, int level)
{
    return entry.contains("lvl") && entry["lvl"].toInt(-1) == level;
}

std::string OKBDataParser::GetChapterFilePath(int chapter)
{
    return (persistentFiles().path() / chapterFileName(chapter)).string();
}

void OKBDataParser::Init()
{
    if (!initd)
        CheckOrGenData();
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
        for (const auto& resource : resourcesIn("game/" + toText(App::Game()) + "/Levels", {".txt"}))
            whole &= persistentFiles().write(resourceName(resource) + ".txt", loadText(resource).value_or(""));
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
    chapterData.clear();
    for (const auto& file : persistentFiles().list("*.txt")) {
        const Json chapter = Json::parse(persistentFiles().read(file).value_or("")).value_or(Json());
        int number = 0;
        if (chapter["ch"].read(number) && chapter["lvl"].isArray())
            chapterData[number] = chapter["lvl"].items();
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
        if (std::any_of(entries.begin(), entries.end(), [&](const Json& entry) { return isLevel(entry, level); }))
            return chapter;
    logError("Cannot find the chapter for a player level of " + toText(level));
    return 0;
}

std::vector<Json>& OKBDataParser::getLevelChapterData(int level)
{
    return chapterData[GetChapterForPlayerLevel(level)];
}

std::shared_ptr<OKBLevelData> OKBDataParser::GetPredefinedlevel(int level)
{
    const int chapter = GetChapterForPlayerLevel(level);
    if (auto found = chapterData.find(chapter); found != chapterData.end())
        for (const Json& entry : found->second)
            if (isLevel(entry, level))
                return std::make_shared<OKBLevelData>(entry);
    logError("can't find level data for level " + toText(level) + " by looking in chapter " + toText(chapter));
    return nullptr;
}

std::shared_ptr<OKBLevelData> OKBDataParser::GetLevelData(int level)
{
    Init();
    if (level > PREDETERMINED_LEVELS)
        return std::make_shared<OKBLevelData>();
    auto data = GetPredefinedlevel(level);
    if (!data)
        logError("for some reason we're not getting level data");
    return data;
}

void OKBDataParser::GenerateLevelData()
{
    logError("Generating level data since we don't have anything else to go off of");
    constexpr int perChapter = 20;
    for (int chapter = 0; chapter < BUILT_IN_CHAPTERS; chapter++) {
        const Json column =
            Json::object({{"ip", true},
                          {"mch", colheightInitialValue + 1},
                          {"il", std::string(colheightInitialValue, ColData::generatedCharacterSpace)}});
        Json levels = Json::array();
        for (int i = 0; i < perChapter; i++)
            levels.add(Json::object({{"lvl", chapter * perChapter + i},
                                     {"prq", 3},
                                     {"c", Json::array(std::vector<Json>(colNumInitialValue, column))},
                                     {"cratc", 2},
                                     {"spdrc", 2},
                                     {"blonc", 2}}));
        persistentFiles().write(chapterFileName(chapter),
                                Json::object({{"ch", toText(chapter)}, {"lvl", levels}}).write());
    }
}

} // namespace Oakumbry
