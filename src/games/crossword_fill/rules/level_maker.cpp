/*
 * Draws random words for a level that is known by counts and has the generator lay them out. The
 * constructor chooses the word lengths, tryOnce makes one attempt with them, and makeEasier lowers
 * the demand between attempts. The extra words are drawn by the same function once the required
 * ones are settled, because their lengths follow from those.
 */
#include "games/crossword_fill/rules/level_maker.h"

#include "core/util/random_set.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"

#include <algorithm>

// Adds words to the list until it has `count`, each length in turn. Where the word lists are too short for
// that there are fewer.
static void draw(std::vector<std::string>& words, int count, const std::vector<int>& lengths, size_t& next,
                 const HVRLevelMaker::WordsOfLength& wordsOfLength,
                 const std::vector<std::string>& taken = {})
{
    // A repeated word costs a miss and the same length is tried again; a length without words
    // costs one too but passes the turn on. The misses add up over the whole call, which ends the
    // loop when the lists are exhausted.
    for (int misses = 0; int(words.size()) < count && misses < 1000;) {
        const auto& known = wordsOfLength(lengths[next]);
        const std::string word = known.empty() ? "" : toUpper(sharedRandom().pick(known));
        const auto has = [&](const auto& list) {
            return std::find(list.begin(), list.end(), word) != list.end();
        };
        if (word.empty()) next = (next + 1) % lengths.size();
        if (word.empty() || has(words) || has(taken)) {
            misses++;
            continue;
        }
        words.push_back(word);
        next = (next + 1) % lengths.size();
    }
}

HVRLevelMaker::HVRLevelMaker(HVRLevel& level, CrosswordGenerator& generator, WordsOfLength wordsOfLength)
    : level(level), generator(generator), wordsOfLength(std::move(wordsOfLength))
{
    RandomSet bag;
    // Lengths run from 3 to 6. A level with a single length leaves out 3, so it gets 4, 5 or 6.
    for (int above3 = level.NumWordLengths > 1 ? 0 : 1; above3 <= 3; above3++) bag.add(above3, 1);
    for (int i = 0; i < std::max(level.NumWordLengths, 1); i++)
        lengths.push_back(bag.roll() + 3); // 3 from an empty bag
}

bool HVRLevelMaker::tryOnce()
{
    std::vector<std::string> words;
    draw(words, level.NumRequiredWords, lengths, next, wordsOfLength);
    generator.Generate(words, largestGrid, largestGrid);
    // Up to here the level is untouched, so a failed attempt can simply be repeated. The turn of
    // the lengths does carry over to the next one.
    if (!generator.usedAllWords() || words.empty()) return false;
    const Crossword& board = generator.GetBoard();
    level.GridWidth = board.Width();
    level.GridHeight = board.Height();
    level.FixedWordPositions.clear();
    for (const std::string& word : words) {
        const WordTuple& place = board.WordTuples.at(word);
        // Row before column, thus y before x, as HVRLevel::placeOf reads it.
        level.FixedWordPositions.push_back(join({toText(place.y), toText(place.x), toText(place.dir)}, ","));
    }
    level.FixedRequiredWords = std::move(words);
    return true;
}

void HVRLevelMaker::makeEasier()
{
    // 5 becomes 4, but 3 stays 3, and a level that asked for just 2 keeps its 2 and isn't raised
    // to the minimum.
    level.NumRequiredWords =
        std::max(level.NumRequiredWords - 1, std::min(level.NumRequiredWords, fewestWords));
}

void HVRLevelMaker::addExtraWords(HVRLevel& level, const WordsOfLength& wordsOfLength)
{
    std::vector<int> lengths;
    // Longer answers count as 6, so a required word of 8 letters leads to an extra word of 6.
    // Words already in ExtraWords count towards the number wanted, so a second call doesn't add
    // another full set.
    for (const std::string& word : level.FixedRequiredWords) lengths.push_back(std::min(6, int(word.size())));
    size_t next = 0;
    if (!lengths.empty())
        draw(level.ExtraWords, level.NumExtraWords, lengths, next, wordsOfLength, level.FixedRequiredWords);
}
