/*
 * Loads the packaged chapters from the app's files into a map by chapter id, with the tutorial
 * held apart, and answers lookups by level or chapter. Initialization has the copies brought up to
 * date, and the app version is recorded once reading them has succeeded. The pointers handed out
 * lead into the loaded data and are good until the next load.
 */
#include "games/block_puzzle/rules/data_parser.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "games/shared/chapters.h"
#include "server/device/device_id_plugin.h"

#include <algorithm>

namespace Duskembly {

void WRFDataParser::Initialize()
{
    if (std::exchange(isInitialized, true)) return;
    const std::string version = DeviceIdPlugin::GetClientVersion();
    const std::vector<std::string> packaged = resourcesIn("game/" + toText(App::Game()) + "/Levels");
    const bool areCurrent =
        preferences().has(PP_HasSynched) && preferences().getText(PP_HasSynched) == version;
    // The tutorial is not in the map, hence the + 1: of 21 packaged files, 20 numbered chapters
    // and the tutorial must load before the version is stored.
    if (Chaptered::readCopies(areCurrent, {{packaged}}, [&] {
            LoadDataIntoMemory();
            return tutorialChapter && chaptersReference.size() + 1 >= packaged.size();
        })) {
        preferences().setText(PP_HasSynched, version);
        preferences().flush();
    }
    object().surviveLoads();
}

bool WRFDataParser::hasKnownLayouts(const ChapterRef& chapter)
{
    const auto& layouts = WrenfallowGameEcon::Instance()->gridLayoutDefinitions();
    return std::ranges::all_of(chapter.levels, [&](const LevelRef& level) {
        // Ids count from 1, so with 12 layouts 12 is the last one known. An id past the end would
        // fail later, when the layout is looked up.
        return level.layoutId >= 1 && level.layoutId <= std::ssize(layouts.normalLayouts) &&
               level.jellyLayoutId <= std::ssize(layouts.jellyLayouts) &&
               level.stoneLayoutId <= std::ssize(layouts.stoneLayouts);
    });
}

void WRFDataParser::LoadDataIntoMemory()
{
    // Everything is reset first, because a load may run more than once and must not mix old
    // chapters with new ones.
    chaptersReference.clear();
    tutorialChapter.reset();
    totalPredefinedLevels = 0;
    for (const std::string& file : persistentFiles().list("*.txt")) {
        auto chapter = ChapterRef::Parse(persistentFiles().read(file).value_or(""));
        if (!chapter || !hasKnownLayouts(*chapter)) {
            logWarning(file + " describes no chapter of levels.");
            continue;
        }
        if (chapter->chapterId < 1) {
            tutorialChapter = std::move(chapter);
            continue;
        }
        // The maximum makes the order of the files irrelevant. It has to be taken before the
        // chapter is moved into the map.
        totalPredefinedLevels = std::max(totalPredefinedLevels, chapter->LastLevel().levelId);
        chaptersReference[chapter->chapterId] = std::move(*chapter);
    }
}

const ChapterRef* WRFDataParser::GetPredefinedChapterDataFromLevel(int levelId) const
{
    // Numbers from 1 up are sought in the numbered chapters alone, even where the tutorial uses
    // the same number. Null means that no loaded chapter has the level.
    if (levelId < 1) return TutorialChapter();
    for (const auto& [id, chapter] : chaptersReference)
        if (chapter.find(levelId)) return &chapter;
    return nullptr;
}

const ChapterRef* WRFDataParser::GetPredefinedChapterFromChapterId(int chapterId) const
{
    const auto found = chaptersReference.find(chapterId);
    return found == chaptersReference.end() ? nullptr : &found->second;
}

} // namespace Duskembly
