/*
 * Copies packaged level texts to the player's files, reads the copies back as chapters, and finds
 * and checks the levels in them. A game hands readCopies its own read function; if that finds the
 * copies bad, they are written again and read once more. For chapters after the shipped ones, the
 * first and last level are calculated and not looked up.
 */
#include "games/shared/chapters.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"

#include <bitset>
#include <cmath>
#include <limits>
#include <map>

namespace Chaptered {

// Accepts "12.0" as 12 and turns down "12.5". Infinity and not-a-number fail the tests too, so the
// cast stays in range.
std::optional<int> lenientInt(const std::string& text)
{
    const auto number = parseDouble(text);
    if (!number || *number != std::trunc(*number) || std::abs(*number) > std::numeric_limits<int>::max())
        return {};
    return int(*number);
}

static int numberOf(const Json& level) { return lenientInt(level["n"].toText()).value_or(0); }

static bool forEachCopy(const std::vector<PackagedTexts>& packaged, const auto& use)
{
    // Goes on after a failure, so one text that can't be written doesn't keep the others from
    // being copied.
    bool all = true;
    for (const auto& [resources, folder] : packaged)
        for (const std::string& path : resources)
            all &= use(path, (folder.empty() ? "" : folder + "/") + resourceName(path) + ".txt");
    return all;
}

bool readCopies(bool made, const std::vector<PackagedTexts>& packaged, const std::function<bool()>& read)
{
    if (made) {
        const auto isThere = [](const std::string&, const std::string& copy) {
            return persistentFiles().has(copy);
        };
        if (forEachCopy(packaged, isThere) && read()) return false;
        logWarning("The levels among the player's files are incomplete, and are copied anew");
    }
    const bool whole = forEachCopy(packaged, [](const std::string& path, const std::string& copy) {
        const auto text = loadText(path);
        return text && persistentFiles().write(copy, *text);
    });
    // Has to follow the copying. Its result is ignored, as the return value tells only whether
    // every copy was written.
    read();
    return whole;
}

Chapters readCopiedChapters()
{
    // The map sorts by value, so 10 comes after 2, and of two files with the same number the one
    // listed later stays. Places in the result count from 0, so they match the numbers only if
    // those start at 0 without gaps.
    std::map<int, std::vector<Json>> byNumber;
    for (const std::string& file : persistentFiles().list("*.txt")) {
        const std::string name = file.substr(0, file.rfind('.'));
        const auto number = parseInt(name.substr(name.rfind('_') + 1)); // npos + 1 is the start
        if (!number) continue;
        const Json chapter = Json::parse(persistentFiles().read(file).value_or("")).value_or(Json());
        if (chapter["levels"].isArray())
            byNumber[*number] = chapter["levels"].items();
        else
            logWarning("The copied levels in " + file + " can't be read");
    }
    Chapters chapters;
    for (auto& [number, levels] : byNumber) chapters.push_back(std::move(levels));
    return chapters;
}

Json* findLevel(Chapters& chapters, int level)
{
    for (size_t chapter = 0; chapter < chapters.size(); chapter++)
        for (size_t place = 0; place < chapters[chapter].size(); place++) {
            Json& entry = chapters[chapter][place];
            if (numberOf(entry) != level) continue;
            // The third entry of chapters[2] gets "c" 2 and "i" 3: chapters count from 0, places
            // from 1.
            if (!entry.contains("c")) entry.set("c", chapter);
            if (!entry.contains("i")) entry.set("i", place + 1);
            return &entry;
        }
    return nullptr;
}

static bool isNumberOrMissing(const Json& level, const char* key)
{
    return !level.contains(key) || lenientInt(level[key].toText());
}

bool holdAllLevels(const Chapters& chapters, const std::function<bool(const Json& level)>& isPlayable)
{
    // Level n has bit n - 1. An unreadable number counts as 0, and 0 - 1 becomes a huge size_t, so
    // it is skipped, as 121 is. Of duplicates, the last decides.
    std::bitset<lastShippedLevel> there;
    for (const auto& chapter : chapters)
        for (const Json& level : chapter)
            if (const size_t index = size_t(numberOf(level) - 1); index < there.size())
                there.set(index, isNumberOrMissing(level, "c") && isNumberOrMissing(level, "i") &&
                                     isPlayable(level));
    return there.all() && int(chapters.size()) > lastShippedChapter;
}

static bool hasLevels(const Chapters& chapters, int chapter)
{
    // A negative chapter becomes a huge size_t and fails the first test.
    return size_t(chapter) < chapters.size() && !chapters[size_t(chapter)].empty();
}

int firstLevelOf(const Chapters& chapters, int chapter)
{
    // Chapter 11 ends at 120 + 1 * 20 = 140, so it begins at 140 - 20 + 1 = 121.
    if (chapter > lastShippedChapter) return lastLevelOf(chapters, chapter) - levelsPerMadeChapter + 1;
    return hasLevels(chapters, chapter) ? numberOf(chapters[size_t(chapter)].front()) : 0;
}

int lastLevelOf(const Chapters& chapters, int chapter)
{
    if (chapter > lastShippedChapter)
        return lastShippedLevel + (chapter - lastShippedChapter) * levelsPerMadeChapter;
    return hasLevels(chapters, chapter) ? numberOf(chapters[size_t(chapter)].back()) : 0;
}

}
