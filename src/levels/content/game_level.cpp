/*
 * Converts levels between chapter JSON, a stored line of text and GameLevel, and shifts words
 * between the answers and the bonus words. The word lists stay joined texts in the struct; methods
 * split them with wordsOf, work on vectors and join them again. WordRemoval is the most involved
 * part: it thins out the answers in stages and uses LengthDraw to pick the length that loses a
 * word next.
 */
#include "levels/content/game_level.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "presentation/localization/localization.h"

namespace {

// Lengths outside these bounds never enter the draw. The limit on draws applies both to the passes
// in WordRemoval and to the repeated draws within a pass.
constexpr int shortestDrawn = 2;
constexpr int longestDrawn = 7;
constexpr int mostDraws = 100;

// How many answers of each length there are, and which length gives up its next one.
class LengthDraw {
public:
    explicit LengthDraw(const std::vector<std::string>& words)
    {
        for (const std::string& word : words) counts[letterCount(word)]++;
    }

    int of(std::size_t length) const
    {
        const auto found = counts.find(length);
        return found == counts.end() ? 0 : found->second;
    }
    // Lowers the count but leaves the length in the draw, whereas drop, called before begin, keeps
    // a length out of it altogether.
    void remove(std::size_t length) { counts[length]--; }
    void drop(std::size_t length) { counts.erase(length); }

    // Only lengths that had answers when this is called take part from then on; short ones come up most.
    void begin()
    {
        for (std::size_t length = shortestDrawn; length <= longestDrawn; length++)
            if (of(length) > 0) drawn.push_back(length);
    }
    bool canDraw() const { return !drawn.empty(); }
    std::size_t draw() const
    {
        // Each length owns a stretch of the total as long as its weight. With lengths 3 and 5 the
        // weights are 32 and 8, so a place of 35 passes the first stretch, leaves 3 and falls into
        // the second: length 5. Call this only when canDraw is true, as the last line needs a
        // non-empty list.
        int total = 0;
        for (const std::size_t length : drawn) total += weight(length);
        int place = sharedRandom().range(0, total);
        for (const std::size_t length : drawn) {
            place -= weight(length);
            if (place < 0) return length;
        }
        return drawn.back();
    }

private:
    std::map<std::size_t, int> counts;
    std::vector<std::size_t> drawn;

    static int weight(std::size_t length)
    {
        return 1 << (8 - int(length));
    } // 64 for two letters, 2 for seven
};

std::string plainWord(const std::string& letters) { return replaceAll(letters, "|", ""); }

std::string_view stemOfPlural(std::string_view word)
{
    // The last letter goes unchecked, so the word must not be empty. CATS gives CAT, BOXES gives
    // BOX, and HORSES gives HORS, which HORSE still starts with. The result points into the
    // caller's text.
    word.remove_suffix(1);
    if (word.ends_with('E')) word.remove_suffix(1);
    return word;
}

}

std::vector<std::string> wordsOf(std::string_view list)
{
    // Just one final "|" is dropped, and before the test for emptiness, so a lone "|" gives no
    // words.
    if (list.ends_with('|')) list.remove_suffix(1);
    return list.empty() ? std::vector<std::string>() : split(list, "|");
}

std::string GameLevel::Serialize() const
{
    // Deserialize reads the fields by position, so their order must stay the same in both.
    return join({word, answers, extraWords, levelName, coords, gridSize, availExtraReq, levelLanguage()},
                "#");
}

std::optional<GameLevel> GameLevel::Deserialize(std::string_view text)
{
    if (text.empty()) return std::nullopt;
    std::vector<std::string> fields = split(text, "#");
    if (fields.size() < 6) {
        logWarning("GameLevel: a stored level has " + toText(fields.size()) + " fields; it is ignored");
        return std::nullopt;
    }
    // The last two fields may be absent from a stored level; they are then empty. Fields after the
    // eighth are ignored.
    fields.resize(std::max<std::size_t>(fields.size(), 8));
    GameLevel level;
    level.word = fields[0];
    level.answers = fields[1];
    level.extraWords = fields[2];
    level.levelName = fields[3];
    level.coords = fields[4];
    level.gridSize = fields[5];
    level.availExtraReq = fields[6];
    level.language = fields[7];
    return level;
}

std::string GameLevel::ToString() const
{
    return "GameLevel: word: " + word + ",\nanswers: " + answers + ",\nextraWords: " + extraWords +
           ",\nlevelName: " + levelName + ",\ncoords: " + coords + ",\ngrid: " + gridSize +
           ",\nlanguage: " + language;
}

std::optional<GameLevel> GameLevel::fromJson(const Json& json)
{
    GameLevel level;
    level.word = json["l"].toText();
    level.answers = json["r"].toText();
    if (level.word.empty() || level.answers.empty()) return std::nullopt;
    level.extraWords = json["e"].toText();
    level.levelName = json["n"].toText();
    if (level.levelName.empty()) level.levelName = plainWord(level.word);
    // Coordinates and grid size are taken together or not at all.
    if (!json["m"].toText().empty() && !json["g"].isNull()) {
        level.coords = json["m"].toText();
        level.gridSize = json["g"].toText();
    }
    // With no words under "e" this leaves a "|" at the front, and the loop below skips the empty
    // word that comes of it.
    if (const std::string more = json["d"].toText(); !more.empty()) level.extraWords += "|" + more;
    // A level that accepts a whole dictionary names under "s" the bonus words that are fit to be starred.
    for (const std::string& word : wordsOf(json["s"].isNull() ? level.extraWords : json["s"].toText()))
        if (!word.empty() && !word.ends_with('s') && !word.ends_with('S'))
            appendWord(level.availExtraReq, word);
    level.language = levelLanguage();
    return level;
}

Json GameLevel::toJson() const
{
    // The starred words and the language are not written. fromJson sets both anew, choosing the
    // starred words from all the bonus words, since there is no "s" here.
    return Json::object(
        {{"l", word}, {"r", answers}, {"e", extraWords}, {"n", levelName}, {"m", coords}, {"g", gridSize}});
}

std::vector<std::string> GameLevel::GetShuffledWords(std::string_view text)
{
    std::vector<std::string> words = wordsOf(text);
    sharedRandom().shuffle(words);
    return words;
}

void GameLevel::SetupActualWords(std::string_view text, int maxAnswers)
{
    const std::vector<std::string> words = GetShuffledWords(text);
    if (maxAnswers >= int(words.size())) {
        answers = join(words, "|");
        actualWordCount = int(words.size());
        return;
    }
    // A negative limit counts as 0, which sends all the words to the bonus list. With five words
    // and a limit of 3, three become answers and two bonus words.
    maxAnswers = std::max(maxAnswers, 0);
    for (std::size_t i = 0; i < words.size(); i++)
        appendWord(int(i) < maxAnswers ? answers : extraWords, words[i]);
    actualWordCount = maxAnswers;
    answers = trimEnd(answers, "|");
    extraWords = trimEnd(extraWords, "|");
}

void GameLevel::SetupActualWords(int)
{
    actualWordCount = int(wordsOf(answers).size());
    answers = trimEnd(answers, "|");
    extraWords = trimEnd(extraWords, "|");
}

void GameLevel::LoadActualWords(std::string newAnswers, std::string newExtraWords, int count)
{
    answers = std::move(newAnswers);
    extraWords = std::move(newExtraWords);
    actualWordCount = count;
}

void GameLevel::MoveExtraWordsToAllWords()
{
    answers += "|" + extraWords;
    extraWords.clear();
}

void GameLevel::WordRemoval(int maxCount, int removePercent, bool removePlurals,
                            const std::vector<std::string>* rareWords)
{
    const std::string levelWord = plainWord(word);
    std::vector<std::string> kept = wordsOf(answers);
    std::vector<std::string> bonus = wordsOf(extraWords);
    const auto moveAway = [&](std::size_t place) {
        bonus.push_back(std::move(kept[place]));
        kept.erase(kept.begin() + std::ptrdiff_t(place));
    };

    // The loop runs backwards so that erasing a word doesn't shift those still to be visited. A
    // plural goes if another answer starts with its stem: CATS goes because of CAT, but also
    // because of CATTLE. The stem points into the word being moved, so the search must end right
    // after the move.
    if (removePlurals) {
        for (std::size_t i = kept.size(); i-- > 0;) {
            if (kept[i] == levelWord || !kept[i].ends_with('S')) continue;
            const std::string_view stem = stemOfPlural(kept[i]);
            for (std::size_t other = 0; other < kept.size(); other++) {
                if (other == i || !kept[other].starts_with(stem)) continue;
                moveAway(i);
                break;
            }
        }
    }

    const int total = int(kept.size());
    // The stricter of the two limits wins. For 20 answers, 25 percent and at most 12, it is the
    // larger of 5 and 8, so 8 go. Plurals moved above are no longer part of the total.
    int target = std::max(total * removePercent / 100, total - maxCount);
    LengthDraw lengths(kept);
    // Three-letter answers all go at once if there are fewer of them than the target: five of them
    // lower a target of 8 to 3. A three-letter level word stays, and the length is then kept out
    // of the draw.
    if (const int ofThree = lengths.of(3); ofThree > 0 && ofThree < target) {
        for (std::size_t i = kept.size(); i-- > 0;) {
            if (letterCount(kept[i]) != 3 || kept[i] == levelWord) continue;
            moveAway(i);
            target--;
        }
        lengths.drop(3);
    }

    lengths.begin();
    // The number of passes is limited because a pass that hits the level word moves nothing. The
    // target may therefore not be reached.
    for (int pass = 0; pass < mostDraws && target > 0 && lengths.canDraw(); pass++) {
        // The last answer of its length is spared while others can go.
        std::size_t length = lengths.draw();
        // If each length is down to one answer, the redrawing gives up after its limit and the
        // last length drawn is used.
        for (int again = 0; again < mostDraws && lengths.of(length) == 1; again++) length = lengths.draw();
        std::vector<std::size_t> places;
        for (std::size_t i = 0; i < kept.size(); i++)
            if (letterCount(kept[i]) == length) places.push_back(i);
        // A drawn length may have no answers left; the first answer is then taken instead. That is
        // why the count is lowered by the length of the word really chosen and not by the drawn
        // one.
        const std::size_t place = places.empty() ? 0 : sharedRandom().pick(places);
        if (kept[place] == levelWord) continue;
        lengths.remove(letterCount(kept[place]));
        moveAway(place);
        target--;
    }

    // These words are erased without going to the bonus list, and they don't count towards the
    // target.
    if (rareWords)
        std::erase_if(kept, [&](const std::string& answer) {
            return std::find(rareWords->begin(), rareWords->end(), answer) != rareWords->end();
        });
    // The word count is not renewed here; SetupActualWords recounts it from the answers.
    answers = join(kept, "|");
    extraWords = join(bonus, "|");
}

std::string LevelDefinition::ToString() const
{
    return "[Chapter:" + toText(Chapter) + ", Level:" + toText(Level) +
           ", ChapterLevel:" + toText(ChapterLevel) + "]";
}

std::string levelLanguage()
{
    const Localization* texts = Localization::instance();
    return texts && !texts->currentLanguage().empty() ? texts->currentLanguage() : "en";
}

void appendWord(std::string& list, const std::string& word)
{
    if (!list.empty()) list += '|';
    list += word;
}
