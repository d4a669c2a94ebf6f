/*
 * Turns a level word into a level: common words that its letters spell become answers, uncommon
 * and rare ones extra words. BuildDynamicLevel picks words from candidates, passes them to
 * BuildLevelBasedOnWord and keeps the result with the most answers. In grid mode GenerateNewGrid
 * then lays the answers out and gives some up if they don't fit. The word lists and rule fields
 * must be filled beforehand; plv_playedWords is read and thinned out here, but nothing is added to
 * it.
 */
#include "levels/content/generator/level_generator.h"

#include <algorithm>
#include <unordered_set>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"

namespace {

constexpr std::size_t fewestAnswers = 5;
constexpr int mostAttempts = 40;
constexpr int levelsInChapter = 20;
constexpr int gridSide = 12;
constexpr int longestRareWord = 6;

std::string lettersOf(std::string_view word)
{
    std::string text;
    for (const char32_t letter : letters(word)) {
        if (!text.empty()) text += '|';
        text += toUtf8(letter);
    }
    return text;
}

void appendNew(std::string& list, const std::string& word)
{
    // The bars keep ROW from being found inside THROW.
    if (!contains("|" + list + "|", "|" + word + "|")) appendWord(list, word);
}

// Gives up the last answer that isn't the level word, for when word removal finds none to move.
void moveLastAnswer(GameLevel& level)
{
    const std::string levelWord = replaceAll(level.word, "|", "");
    std::vector<std::string> answers = wordsOf(level.answers);
    auto last =
        std::find_if(answers.rbegin(), answers.rend(), [&](auto& answer) { return answer != levelWord; });
    // The list must not be empty here; GenerateNewGrid only calls this with two or more answers.
    if (last == answers.rend()) last = answers.rbegin();
    appendWord(level.extraWords, *last);
    // base() of the next reverse iterator points at the very element that last stands for.
    answers.erase(std::next(last).base());
    level.answers = join(answers, "|");
}

}

std::vector<int> LevelGenerator::defaultWordLengths()
{
    std::vector<int> lengths(levelsInChapter, 7);
    // Each fill overwrites the start of the one before, which leaves two fives, five sixes and
    // then sevens, so the order of these lines matters.
    std::fill_n(lengths.begin(), 7, 6);
    std::fill_n(lengths.begin(), 2, 5);
    return lengths;
}

std::vector<std::string> LevelGenerator::candidates(int length)
{
    // Views into plv_playedWords, so they must not be used after the erase below.
    const std::unordered_set<std::string_view> played(plv_playedWords.begin(), plv_playedWords.end());
    for (const WordsByLength* lists : {&CommonWordsByLength, &UncommonWordsByLength}) {
        std::vector<std::string> words = (*lists)[length];
        std::erase_if(words, [&](const std::string& word) { return played.contains(word); });
        if (!words.empty()) return words;
    }
    // All have been played: this length starts over.
    std::unordered_set<std::string_view> again;
    for (const WordsByLength* lists : {&CommonWordsByLength, &UncommonWordsByLength})
        again.insert((*lists)[length].begin(), (*lists)[length].end());
    // Each word is taken out of the set as it is met, which frees one entry for it; a word listed
    // twice stays played until a later round.
    std::erase_if(plv_playedWords, [&](const std::string& word) { return again.erase(word) > 0; });
    return CommonWordsByLength[length];
}

GameLevel LevelGenerator::BuildDynamicLevel(int length, int amountRequired, int levelNumber)
{
    const std::string wanted = toUpper(forcedWord);
    if (const int letters = int(letterCount(wanted)); letters >= 5 && letters <= 9) {
        length = letters;
        // While the wanted word counts as played, candidates would leave it out.
        const auto played = std::find(plv_playedWords.begin(), plv_playedWords.end(), wanted);
        if (played != plv_playedWords.end()) plv_playedWords.erase(played);
    }
    const auto hasWords = [&](int size) {
        return !CommonWordsByLength[size].empty() || !UncommonWordsByLength[size].empty();
    };
    while (length > 3 && !hasWords(length)) length--;
    GameLevel best;
    std::size_t most = 0;
    for (int attempt = 0; attempt < mostAttempts && most < fewestAnswers; attempt++) {
        const std::vector<std::string> words = candidates(length);
        if (words.empty()) break;
        const bool forced = std::find(words.begin(), words.end(), wanted) != words.end();
        GameLevel level = BuildLevelBasedOnWord(forced ? wanted : sharedRandom().pick(words), true,
                                                amountRequired, levelNumber);
        logError(level.ToString());
        const std::size_t answers = wordsOf(level.answers).size();
        // The first try is kept even without answers, later ones only if they have more. With 3, 2
        // and 6 answers the first gives way to the third, and 6 ends the loop.
        if (attempt > 0 && answers <= most) continue;
        best = std::move(level);
        most = answers;
    }
    return best;
}

GameLevel LevelGenerator::BuildLevelBasedOnWord(std::string_view levelWord, bool runWordRemoval,
                                                int amountRequired, int levelNumber)
{
    const std::string word = replaceAll(std::string(levelWord), "|", "");
    const int length = int(letterCount(word));
    const std::vector<std::string> common = CommonWordsByLength.spelledBy(word, length <= 4 ? 2 : 3, length);
    const std::vector<std::string> uncommon = UncommonWordsByLength.spelledBy(word, 3, length);
    const std::vector<std::string> rare =
        RareWordsByLength.spelledBy(word, 3, std::min(length, longestRareWord));

    GameLevel level;
    level.word = lettersOf(word);
    level.answers = join(common, "|");
    for (const std::string& extra : uncommon) appendNew(level.extraWords, extra);
    // A word ending in S gets in only as the first of the list: OATS, TOE and TOES give OATS and
    // TOE. Rare words join extraWords later and so aren't considered here.
    for (const std::string& extra : wordsOf(level.extraWords))
        if (level.availExtraReq.empty() || !extra.ends_with('S')) appendNew(level.availExtraReq, extra);
    level.levelName = toText(levelNumber);
    if (runWordRemoval)
        level.WordRemoval(amountRequired >= 0 ? amountRequired : mostAnswers, removalPercent, true, &rare);
    for (const std::string& extra : rare) appendNew(level.extraWords, extra);
    if (onGrid) GenerateNewGrid(level, 100);
    level.language = levelLanguage();
    return level;
}

void LevelGenerator::GenerateNewGrid(GameLevel& level, int triesBeforeEasier)
{
    std::vector<std::string> words = wordsOf(level.answers);
    while (true) {
        for (int tries = 0; tries < triesBeforeEasier; tries++) {
            layouts.Generate(words, gridSide, gridSide);
            if (layouts.usedAllWords()) break;
        }
        if (layouts.usedAllWords() || words.size() <= 1) break;
        // Asks for one answer less than was tried. If WordRemoval moves none, moveLastAnswer does,
        // so that the next round has an easier list and the loop comes to an end.
        level.WordRemoval(int(words.size()) - 1, 0, false);
        if (wordsOf(level.answers).size() == words.size()) moveLastAnswer(level);
        words = wordsOf(level.answers);
    }
    const Crossword& board = layouts.GetBoard();
    std::vector<std::string> coords;
    // Follows the order of level.answers, since Generate has shuffled words. Row comes before
    // column: a word at column 3, row 1 going down gives "1,3,1".
    for (const std::string& answer : wordsOf(level.answers)) {
        const auto placed = board.WordTuples.find(answer);
        if (placed == board.WordTuples.end()) continue;
        const WordTuple& tuple = placed->second;
        coords.push_back(toText(tuple.y) + "," + toText(tuple.x) + "," + toText(tuple.dir));
    }
    level.coords = join(coords, "|");
    level.gridSize = toText(board.Height()) + "|" + toText(board.Width());
}

std::string LevelGenerator::wordLengthsText() const
{
    std::vector<std::string> numbers;
    for (const int length : plv_chapterWordLengths) numbers.push_back(toText(length));
    return join(numbers, "|");
}

void LevelGenerator::readWordLengths(std::string_view text)
{
    std::vector<int> lengths;
    // Numbers outside 3 to 9 are dropped, so one bad entry among 20 leaves 19 and the whole text
    // is refused; the lengths held before stay.
    for (const std::string& number : split(text, "|"))
        if (const auto length = parseInt(number); length && *length >= 3 && *length <= 9)
            lengths.push_back(*length);
    if (lengths.size() == levelsInChapter)
        plv_chapterWordLengths = lengths;
    else
        logWarning("The stored word lengths of generated levels can't be read: " + std::string(text));
}
