/*
 * Reads the level and category tables and turns a category into a level: a set of words to find
 * and the shuffled pieces they were cut into. Both loaders share one reader that splits a table
 * into rows of text fields. A generated level is cut at random and cut again, a limited number of
 * times, while some word can be spelled from its pieces in more than one way. The lesson level
 * skips this and uses fixed pieces.
 */
#include "minigames/word_bubbles/levels.h"

#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

#include <algorithm>
#include <limits>

// The fields of each line but the first one, which names them.
static std::vector<std::vector<std::string>> rowsOf(const char* table)
{
    std::vector<std::vector<std::string>> rows;
    // A table that can't be loaded counts as empty text, so the callers get no rows instead of an
    // error.
    for (const std::string& line : split(loadText(table).value_or(""), "\n"))
        if (!trim(line).empty()) rows.push_back(split(line, ","));
    // Blank lines are already gone, so this drops the first line with content. The test is needed
    // because erasing from an empty vector is undefined.
    if (!rows.empty()) rows.erase(rows.begin());
    return rows;
}

std::vector<WordBubblesLevelData> WordBubblesLevelData::LoadLevelData()
{
    std::vector<WordBubblesLevelData> levels;
    for (const auto& fields : rowsOf("minigames/WordBubbles/WordBubblesLevelData")) {
        if (fields.size() < 3) continue;
        // An ampersand anywhere in the time field means no limit, stored as the largest float.
        // Other text that isn't a number falls back to 60 seconds.
        const bool endless = fields[1].find('&') != std::string::npos;
        levels.push_back(
            {parseInt(trim(fields[0])).value_or(0),
             endless ? std::numeric_limits<float>::max() : float(parseDouble(trim(fields[1])).value_or(60)),
             parseInt(trim(fields[2])).value_or(4)});
    }
    return levels;
}

std::string WordBubblesLevelData::ToString() const
{
    return formatText("Level:{0}, time:{1}, fragCount:{2}", LevelIndex, TimeLength, FragmentsCount);
}

std::vector<WordBubblesCategory> WordBubblesCategory::LoadCategoryData()
{
    std::vector<WordBubblesCategory> categories;
    for (const auto& fields : rowsOf("minigames/WordBubbles/LorvaneCategoriesCategories")) {
        WordBubblesCategory& category = categories.emplace_back();
        category.Category = toUpper(fields[0]);
        // The column decides the length under which a word is filed, not the word itself: column 1
        // goes to key 3, column 2 to key 4. A word in the wrong column would break the sizes that
        // cut counts on.
        for (size_t i = 1; i < fields.size(); i++)
            for (const std::string& word : split(fields[i], "-"))
                category.LetterWordsDic[int(i) + 2].push_back(toUpper(trim(word)));
    }
    return categories;
}

std::string WordBubblesCategory::ToString() const
{
    std::string text = "catName:" + Category;
    for (const auto& [length, words] : LetterWordsDic) {
        text += ", " + toText(length) + ": ";
        for (const std::string& word : words) text += " ," + word;
    }
    return text;
}

// --------------------------------------------------------------------------------------------------- level

WordBubblesLevel::WordBubblesLevel(const WordBubblesLevelData& row, const std::vector<std::string>& lesson)
    : RequiredWords(lesson.begin(), lesson.end()), Category("color"), LevelData(row)
{
    // Pieces keep the order of the lesson, without shuffling: GREEN, BLUE gives GR, EEN, BL, UE at
    // indexes 0 to 3.
    for (const std::string& word : lesson)
        if (word == "GREEN")
            Elements.insert(Elements.end(), {"GR", "EEN"});
        else if (word == "BLUE")
            Elements.insert(Elements.end(), {"BL", "UE"});
}

WordBubblesLevel::WordBubblesLevel(const WordBubblesLevelData& row, const WordBubblesCategory& category)
    : Category(category.Category), LevelData(row)
{
    // Cuts at least once and at most 20 times. The twentieth cut is kept without another test, so
    // a level can still have a word with two spellings.
    for (int tries = 0; tries == 0 || (tries < 20 && mixesUp()); tries++) cut(category);
}

void WordBubblesLevel::cut(const WordBubblesCategory& category)
{
    Elements.clear();
    RequiredWords.clear();
    while (int(Elements.size()) < LevelData.FragmentsCount) {
        const int left = LevelData.FragmentsCount - int(Elements.size());
        // The last pieces are planned so that the count comes out: one left takes a three-letter
        // word whole, two left take a word of four or five letters cut in halves. With more left,
        // lengths 3 to 8 are open.
        const auto [shortest, longest] = left == 1   ? std::pair(3, 3)
                                         : left == 2 ? std::pair(4, 5)
                                                     : std::pair(3, 8);
        std::vector<std::vector<std::string>> choices; // lengths of which there is still a word
        for (int length = shortest; length <= longest; length++) {
            const auto known = category.LetterWordsDic.find(length);
            if (known == category.LetterWordsDic.end()) continue;
            std::vector<std::string> unused;
            // Words already in the level are passed over, as RequiredWords is a set and would hold
            // a repeat only once while its pieces were added twice.
            for (const std::string& word : known->second)
                if (!word.empty() && !RequiredWords.count(word)) unused.push_back(word);
            if (!unused.empty()) choices.push_back(unused);
        }
        // The category has run out of fitting words. The level keeps what was cut so far, with
        // fewer pieces than FragmentsCount.
        if (choices.empty()) return;
        // Picks a length first and then a word of it, so a length with many words doesn't crowd
        // out the others.
        const std::string word = sharedRandom().pick(sharedRandom().pick(choices));
        if (left == 1)
            Elements.insert(Elements.begin() + sharedRandom().range(0, int(Elements.size())), word);
        else
            addPieces(word, left == 2);
        RequiredWords.insert(word);
    }
}

// Cuts the word from front to back but puts each piece at a random position among those already
// there. In halves, a word of five letters gives pieces of two and three.
void WordBubblesLevel::addPieces(const std::string& word, bool inHalves)
{
    for (size_t done = 0; done < word.size();) {
        const size_t rest = word.size() - done;
        size_t length = rest <= 2 ? rest : size_t(sharedRandom().range(2, 4));
        if (inHalves) length = done == 0 ? word.size() / 2 : rest;
        Elements.insert(Elements.begin() + sharedRandom().range(0, int(Elements.size())),
                        word.substr(done, length));
        done += length;
    }
}

// Counts the different sequences of pieces that spell the word, using each piece once. With GR,
// EEN, GRE and EN, the word GREEN has two ways.
static int waysToSpell(const std::string& word, const std::multiset<std::string>& pieces)
{
    if (word.empty()) return 1;
    int ways = 0;
    // upper_bound jumps over equal pieces, so two copies of the same text don't count as two ways.
    for (auto piece = pieces.begin(); piece != pieces.end(); piece = pieces.upper_bound(*piece)) {
        if (!word.starts_with(*piece)) continue;
        auto others = pieces;
        // Erasing through the iterator removes one copy; erasing by value would remove all equal
        // pieces.
        others.erase(others.find(*piece));
        ways += waysToSpell(word.substr(piece->size()), others);
    }
    return ways;
}

// After cut, each word can be spelled at least once from its own pieces, so a count above one
// means another route exists that may use up pieces of other words.
bool WordBubblesLevel::mixesUp() const
{
    const std::multiset<std::string> pieces(Elements.begin(), Elements.end());
    return std::any_of(RequiredWords.begin(), RequiredWords.end(),
                       [&](const std::string& word) { return waysToSpell(word, pieces) > 1; });
}
