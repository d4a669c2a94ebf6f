/*
 * Admits chapters to the map after checking them, and finds levels by number. The two depend on
 * each other: addChapter refuses a chapter whose level numbers have a gap, and so findLevel can
 * work out a level's place by subtraction.
 */
#include "levels/content/chapters.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"

bool addChapter(Chapters& chapters, const Json& chapter, const std::string& source)
{
    int key = -1;
    std::string fault;
    if (!chapter["index"].read(key) || key < 0) fault = "it has no index";
    if (chapter["levels"].empty()) fault = "it has no levels";
    // Counting starts from the chapter's own first number. Levels 21, 22, 24 fail at 24, because
    // 23 is expected.
    int expected = numberOfLevel(chapter["levels"][0]);
    for (const Json& level : chapter["levels"].items()) {
        if (!fault.empty()) break;
        if (!GameLevel::fromJson(level))
            fault = "level " + level["n"].toText() + " lacks letters or answers";
        else if (numberOfLevel(level) != expected++)
            fault = "\"" + level["n"].toText() + "\" is not the level's number";
    }
    if (!fault.empty()) {
        logWarning("The chapter " + source + " is left out: " + fault);
        return false;
    }
    chapters[key] = chapter;
    return true;
}

const std::vector<Json>& levelsOf(const Chapters& chapters, int key)
{
    // Static, so that the reference returned for a missing chapter stays valid.
    static const std::vector<Json> none;
    const auto found = chapters.find(key);
    return found == chapters.end() ? none : found->second["levels"].items();
}

int numberOfLevel(const Json& level) { return level["n"].toInt(); }

LevelDefinition findLevel(const Chapters& chapters, int number)
{
    for (const auto& [key, chapter] : chapters) {
        const std::vector<Json>& levels = chapter["levels"].items();
        if (levels.empty()) continue;
        // In a chapter of 20 levels that starts at 21, level 25 has place 4 and so ChapterLevel 5.
        const int place = number - numberOfLevel(levels.front());
        if (place >= 0 && place < int(levels.size())) return {key, number, place + 1};
    }
    return {};
}
