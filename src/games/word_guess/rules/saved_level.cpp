/*
 * Turns a level in progress into JSON and back, and judges whether what came back can be played.
 * levelFrom copies the fields without judging them, so LevelDataCheck has to follow before a
 * restored level is used. The two conversions share their key names, so a field added to one must
 * be added to the other.
 */
#include "games/word_guess/rules/saved_level.h"

#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <algorithm>

namespace Vorrowick {

// The level isn't const because letterPool() may draw the letters at this moment. The file then
// holds the same letters that the player goes on with.
Json toJson(LevelInfo& level)
{
    return Json::object({{"LevelWord", level.word},
                         {"LevelName", level.name},
                         {"LevelIndex", level.levelIndex},
                         {"LevelChapterIndex", level.levelChapterIndex},
                         {"LevelChapter", level.chapter},
                         {"LevelLetters", level.numberOfLetterButtons},
                         {"LevelLetterPool", level.letterPool()},
                         {"LevelGivenLetters", level.givenLetters},
                         {"FoundWords", ::toJson(level.foundWords)},
                         {"LevelFoundUnneededLetters", level.foundUnneededLetters},
                         {"LevelFreeHintUsed", level.freeHintUsed},
                         {"LevelWordAttempts", level.wordsAttempted}});
}

LevelInfo levelFrom(const Json& saved)
{
    LevelInfo level;
    level.word = saved["LevelWord"].toText();
    level.name = saved["LevelName"].toText();
    level.levelIndex = saved["LevelIndex"].toInt();
    level.levelChapterIndex = saved["LevelChapterIndex"].toInt();
    level.chapter = saved["LevelChapter"].toInt();
    level.numberOfLetterButtons = saved["LevelLetters"].toInt();
    // An empty text leaves the pool undrawn. The next letterPool() then makes one from the word
    // and the number of buttons, which are both set above.
    level.setLetterPool(saved["LevelLetterPool"].toText());
    level.givenLetters = saved["LevelGivenLetters"].toText();
    for (const Json& word : saved["FoundWords"].items()) level.foundWords.push_back(word.toText());
    level.foundUnneededLetters = saved["LevelFoundUnneededLetters"].toText();
    level.freeHintUsed = saved["LevelFreeHintUsed"].toBool();
    level.wordsAttempted = saved["LevelWordAttempts"].toInt();
    return level;
}

bool LevelDataCheck(LevelInfo& level)
{
    const std::string& word = level.word;
    if (word.size() < 3) {
        logError("[Load] Error: Loaded word was less than 3 characters");
        return false;
    }
    // Repeated letters count too: ERROR asks for 5 buttons, though it has 3 different letters.
    if (level.numberOfLetterButtons < int(word.size())) {
        logError("[Load] Error: Loaded number of buttons (" + toText(level.numberOfLetterButtons) +
                 ") is less than word legnth (" + toText(word.size()) + ")");
        return false;
    }
    // If the pool has to be drawn here, it begins with the letters of the word and passes the next
    // test. That test is for a pool that came from the file.
    const std::string& pool = level.letterPool();
    const auto offered = [&](char letter) { return contains(pool, {&letter, 1}); };
    if (!std::all_of(word.begin(), word.end(), offered)) {
        logError("[Load] Error: Letter pool does not contain letters needed to complete the level (" + word +
                 "/" + pool + ")");
        return false;
    }
    // A damaged file could hold more than the board has room for.
    const auto misfit = [&](const std::string& guess) { return guess.size() != word.size(); };
    // With CRANE as the word, a guess of 4 letters is dropped and one of 5 stays. The level goes
    // on without the misfits instead of being refused.
    std::erase_if(level.foundWords, misfit);
    // Seven letters is also the longest word that VorrowickWordList has a list for.
    return word.size() <= 7 && pool.size() <= size_t(LevelInfo::mostLetters);
}

} // namespace Vorrowick
