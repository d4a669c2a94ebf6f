/*
 * Covers the rules of the word guessing game: marking a guess, choosing and shuffling letters,
 * saving a level, laying out stars, the difficulty of endless levels and the chapter files. The
 * first tests call the rules directly and need no player, while the difficulty tests start from
 * the economy of the player fixture. The chapter tests work in a folder of their own and make a
 * new parser where a restart is meant, so that what is read has to come from the files.
 */
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/saved_level.h"
#include "games/word_guess/rules/star_layout.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "player/economy/game_econ.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;
using Vorrowick::LevelInfo;

namespace {

LevelInfo levelOf(const std::string& word, int buttons)
{
    LevelInfo level;
    level.word = word;
    level.numberOfLetterButtons = buttons;
    // With no letter given the text still has a blank for each place of the word, so a letter can
    // be set by its index later.
    level.givenLetters = VRKDataParser::GetLevelGivenLetters(word, "");
    return level;
}

// G right, o elsewhere, - no more of it.
std::string judged(const std::string& guess, const std::string& hidden)
{
    std::string marks;
    for (const TileStatus mark : DisplayWord::Judge(guess, hidden))
        marks += mark == TileStatus::Correct ? 'G' : mark == TileStatus::NearCorrect ? 'o' : '-';
    return marks;
}

TEST(GuessMarks, CountEachLetterAsOftenAsTheWordHasIt)
{
    // The P in the middle is right and uses up one of the two; the first P takes the other. The
    // first A of the guess claims the only A, so the second gets nothing.
    EXPECT_EQ(judged("PAPAL", "APPLE"), "ooG-o");
    EXPECT_EQ(judged("CRANE", "APPLE"), "--o-G");
    // LEVEL has two E. The second letter is right and is counted first, the E in front takes the
    // one that remains, and nothing is left for the last.
    EXPECT_EQ(judged("EERIE", "LEVEL"), "oG---");
    EXPECT_EQ(judged("STEAL", "LEAST"), "ooooo");
    EXPECT_EQ(judged("APPLE", "APPLE"), "GGGGG");
}

TEST(GuessLetters, HoldTheWordAndNoLetterTwice)
{
    // The rows cover a word with a double letter, a short word, a word with Q, and more buttons
    // than the limit of 18.
    for (const auto& [word, buttons] : {std::pair{"APPLE", 9}, {"TOP", 10}, {"QUIZ", 18}, {"LETTERS", 40}}) {
        LevelInfo level = levelOf(word, buttons);
        const std::string pool = level.letterPool();
        EXPECT_EQ(int(pool.size()), std::min(buttons, 18));
        // A set drops repeated letters, so equal sizes prove that there are none.
        EXPECT_EQ(std::set(pool.begin(), pool.end()).size(), pool.size()) << pool;
        for (const char letter : level.word) EXPECT_THAT(pool, HasSubstr(std::string(1, letter)));
        // A Q among the letters has to bring its U, even where Q is not in the hidden word.
        EXPECT_TRUE(!contains(pool, "Q") || contains(pool, "U")) << pool;
        EXPECT_EQ(level.letterPool(), pool) << "drawn once";
    }
    // The word's own letters come first, each once: APPLE gives four, and five others fill the
    // nine buttons.
    EXPECT_THAT(levelOf("APPLE", 9).letterPool(), StartsWith("APLE"));
    // One E is asked for and the first place that has it is filled; the second E of LEVEL stays
    // hidden.
    EXPECT_EQ(VRKDataParser::GetLevelGivenLetters("LEVEL", "E"), " E   ");
}

TEST(GuessKeys, AllMoveWhenTheyAreShuffled)
{
    // Two keys have just one order in which both move, and a single key has none, so the counts
    // start at 2.
    for (int count : {2, 3, 7, 18}) {
        auto order = InputLetterButtons::GetUniqueRandomOrder(count);
        for (int i = 0; i < count; i++) EXPECT_NE(order[size_t(i)], i);
        // Sorted, the order has to read 0, 1, 2 and so on, which shows that no key is lost or
        // doubled.
        std::sort(order.begin(), order.end());
        for (int i = 0; i < count; i++) EXPECT_EQ(order[size_t(i)], i);
    }
}

TEST(GuessSave, KeepsALevelAndRefusesWhatCannotBeWon)
{
    LevelInfo level = levelOf("PLATE", 9);
    level.foundWords = {"CRANE", "SLATE"};
    // Index 2 of PLATE is the A, which is why the text below is two blanks, A and two blanks.
    level.SetGivenLetter(2, true);
    level.foundUnneededLetters = "CRNS";
    level.wordsAttempted = 4;
    // Goes through written text and back, so that a value lost in writing or parsing would show
    // too.
    LevelInfo back = Vorrowick::levelFrom(*Json::parse(Vorrowick::toJson(level).write()));
    EXPECT_EQ(back.ToString(), level.ToString());
    EXPECT_EQ(back.givenLetters, "  A  ");
    EXPECT_EQ(back.foundUnneededLetters, "CRNS");
    EXPECT_EQ(back.wordsAttempted, 4);
    EXPECT_TRUE(Vorrowick::LevelDataCheck(back));

    LevelInfo fewButtons = back, otherLetters = back, noWord;
    // PLATE has five different letters, which four buttons can't hold.
    fewButtons.numberOfLetterButtons = 4;
    // Nine different letters, as many as there are buttons, but P and L are not among them.
    otherLetters.setLetterPool("CRANESTOX");
    for (LevelInfo* bad : {&fewButtons, &otherLetters, &noWord})
        EXPECT_FALSE(Vorrowick::LevelDataCheck(*bad));
    // A guess of seven letters doesn't fit a word of five. The check takes it out and keeps the
    // level, so it changes what it is given.
    back.foundWords.push_back("TOOLONG");
    EXPECT_TRUE(Vorrowick::LevelDataCheck(back));
    EXPECT_THAT(back.foundWords, ElementsAre("CRANE", "SLATE"));
}

TEST(GuessStars, LieInEveryRowAndStackOnlyWhereOneIs)
{
    for (int letters = 3; letters <= 7; letters++) {
        // There is one row fewer than the word has letters. Three letters make two rows of three,
        // and five of those six tiles get a star.
        const StarRows plain = makeStars(letters, letters + 2, 0);
        EXPECT_EQ(int(plain.size()), letters - 1);
        EXPECT_EQ(countStars(plain), letters + 2);
        for (const auto& row : plain) {
            EXPECT_EQ(int(row.size()), letters);
            // The two bounds together say that the highest tile of each row has exactly one star:
            // no row is bare, and nothing is stacked without extra stars.
            EXPECT_GE(*std::max_element(row.begin(), row.end()), 1);
            EXPECT_LE(*std::max_element(row.begin(), row.end()), 1);
        }
        // The 20 extra stars go on tiles that already have one, up to 5 on a tile. With three
        // letters, five tiles hold 25, which is both the sum and the limit; with seven letters,
        // nine tiles hold 29 of a possible 45.
        const StarRows rich = makeStars(letters, letters + 2, 20);
        int holding = 0;
        for (const auto& row : rich) {
            EXPECT_LE(*std::max_element(row.begin(), row.end()), 5);
            holding += int(std::count_if(row.begin(), row.end(), [](int stars) { return stars > 0; }));
        }
        EXPECT_EQ(holding, letters + 2);
        EXPECT_EQ(countStars(rich), std::min(letters + 22, 5 * holding));
        EXPECT_EQ(starsFromText(starsToText(rich)), rich);
    }
    EXPECT_EQ(starsToText({{1, 0, 2}, {0, 1, 0}}), "[[1,0,2],[0,1,0]]");
    EXPECT_EQ(starsToText({}), "[]");
}

// ------------------------------------------------------------------------------------------ endless levels

class GuessDifficulty : public PlayerTest {
protected:
    VRKPlayerVars vars{App::getGameEcon()};
};

TEST_F(GuessDifficulty, FollowsTheChaptersPattern)
{
    std::vector<int> lengths;
    // The base length is 5 and each level of the chapter adds its own offset: -1 makes 4 at level
    // 121, 1.5 makes 6.5 at level 139, and 2 makes 7 at level 140.
    for (int level : {121, 130, 139, 140}) lengths.push_back(vars.DynamicWordLengthForLevel(level));
    EXPECT_THAT(lengths, ElementsAre(4, 5, 6, 7)) << "6.5 goes to the even neighbour";
    EXPECT_EQ(vars.DynamicNumLettersForLevel(121), 15);
    // Seven levels of the chapter give a letter, and they are the first ones, 121 to 127.
    EXPECT_TRUE(vars.DynamicGivenLetterForLevel(127));
    EXPECT_FALSE(vars.DynamicGivenLetterForLevel(128));
    // Ten chapters of twelve levels end at 120. From there a chapter has twenty, so 121 to 140 are
    // the eleventh.
    EXPECT_EQ(VRKPlayerVars::DynamicChapterForLevel(140), 11);
    EXPECT_EQ(VRKPlayerVars::DynamicChapterForLevel(141), 12);
}

TEST_F(GuessDifficulty, IsKeptAsTextAndSurvivesADamagedOne)
{
    const std::string text = vars.SerializePlayerVars();
    // The base length and the number of levels with a given letter come first, then for each level
    // its offset, its letter count and 1 or 0 for a given letter.
    EXPECT_THAT(text, StartsWith("5|7|-1,15,1|-0.4,14,1|-0.1,14,1|"));
    EXPECT_THAT(text, testing::EndsWith("|1.5,10,0|2,10,0"));
    vars.PowerUpPlayerVars(App::getGameEcon());
    // Kept to prove at the end that the values had really changed, or reading the old text back
    // would show nothing.
    const std::string harder = vars.SerializePlayerVars();
    EXPECT_TRUE(vars.DeserializePlayerVars(text));
    EXPECT_EQ(vars.SerializePlayerVars(), text);
    // A text cut short, counts that are no numbers, and a text without levels.
    for (const std::string& bad : {text.substr(0, 40), replaceAll(text, "14", "x"), std::string("5|7")})
        EXPECT_FALSE(vars.DeserializePlayerVars(bad));
    // A refused text must leave the values as they were, not half replaced.
    EXPECT_EQ(vars.SerializePlayerVars(), text);
    EXPECT_NE(harder, text);
}

TEST_F(GuessDifficulty, GrowsStepByStepUpToItsLimits)
{
    const auto given = [&] {
        return std::count(vars.plv_chapterGivenLetters.begin(), vars.plv_chapterGivenLetters.end(), 1);
    };
    const auto letters = [&] {
        int sum = 0;
        for (int count : vars.plv_chapterLettersArray) sum += count;
        return sum;
    };
    const int before = letters();
    vars.PowerUpPlayerVars(App::getGameEcon());
    EXPECT_FLOAT_EQ(vars.plv_desiredWordLength, 5.1f);
    // Each step takes 0.4 from the 7, and the result is rounded: 6.6 still makes seven levels, 6.2
    // makes six.
    EXPECT_EQ(given(), 7) << "6.6";
    // One step adds two letters over the whole chapter, not two to each level.
    EXPECT_EQ(letters(), before + 2);
    vars.PowerUpPlayerVars(App::getGameEcon());
    EXPECT_EQ(given(), 6) << "6.2";
    // Far more steps than needed: at 0.1 a step the length has gone from 5 to 7 after twenty.
    for (int i = 0; i < 200; i++) vars.PowerUpPlayerVars(App::getGameEcon());
    EXPECT_FLOAT_EQ(vars.plv_desiredWordLength, 7);
    EXPECT_EQ(given(), 1);
    // All twenty levels have reached the limit of 18 letters.
    EXPECT_EQ(letters(), 20 * 18);
}

// -------------------------------------------------------------------------------------------- the chapters

class GuessChapters : public PlayerTest {
protected:
    Lorvanes::GameNames before = App::Game();

    GuessChapters()
    {
        App::setGame(Lorvanes::GameNames::Vorrowick);
        const std::string folder = testing::TempDir() + "/guess-chapters";
        // Files left by an earlier run would pass for copies already made, so the folder is
        // emptied before it is used.
        std::filesystem::remove_all(folder);
        useDataFolder(folder);
        restart();
    }
    ~GuessChapters() override { App::setGame(before); }

    static std::string wordOf(int level)
    {
        auto& parser = SceneObject::create("Parser").add<VRKDataParser>(); // as after a restart
        parser.Initialize();
        const Json* found = parser.TranslateLevelNumberToLevel(level);
        return found ? (*found)["r"].toText() : "";
    }
    static Json chapter(const std::string& word, int firstLevel) // of twelve levels
    {
        Json levels = Json::array();
        for (int i = firstLevel; i < firstLevel + 12; i++)
            levels.add(Json::object({{"n", i}, {"r", word}, {"e", ""}, {"l", 9}, {"o", i}}));
        return Json::object({{"n", word}, {"l", levels}});
    }
    static Json world(const std::string& word) // whose second chapter has the levels 1 to 12
    {
        const Json start = Json::object({{"n", "Start"}, {"l", Json::array()}});
        return Json::object({{"c", Json::array({start, chapter(word, 1)})}});
    }
};

TEST_F(GuessChapters, AreCopiedOnceAndReplacedByTheServer)
{
    EXPECT_EQ(wordOf(1), "CAT");
    EXPECT_NE(wordOf(120), "");
    // The packaged levels end at 120; those beyond are made from the difficulty and have no entry
    // to find.
    EXPECT_EQ(wordOf(121), "");
    auto& parser = SceneObject::create("Parser").add<VRKDataParser>();
    parser.Initialize();
    // Chapter 11 is in no file, yet its bounds are known, because they follow from the length of
    // an endless chapter.
    EXPECT_THAT((std::vector{parser.GetFirstLevelInChapter(1), parser.GetLastLevelInChapter(10),
                             parser.GetFirstLevelInChapter(11), parser.GetLastLevelInChapter(11),
                             parser.GetLevelChapter(12), parser.GetLevelChapter(13)}),
                ElementsAre(1, 120, 121, 140, 1, 2));

    // The first world has bars within its word and the second is no world at all, so the copies
    // stay untouched.
    parser.SaveWorldData({world("B|A|T"), Json("nonsense")});
    EXPECT_EQ(wordOf(1), "CAT") << "of another game";
    parser.SaveWorldData({world("BAT")});
    EXPECT_EQ(wordOf(1), "BAT");
    parser.SaveWorldData({world("HAT"), Json::object({{"c", Json::array({chapter("MAT", 13)})}})});
    parser.Initialize();
    // The empty chapter at the start counts as number 0, so the levels from 1 on are in chapter 1.
    EXPECT_EQ(parser.GetLevelsForChapter(1).at(0)["r"].toText(), "HAT");
    EXPECT_EQ(parser.GetLevelsForChapter(2).at(0)["r"].toText(), "MAT") << "a second world follows the first";
    // One missing file brings back the packaged set as a whole, so the server's HAT gives way to
    // CAT.
    persistentFiles().remove("Chapter_7.txt");
    EXPECT_EQ(wordOf(1), "CAT") << "with a chapter missing all are copied anew";
    // Level 80 is in chapter 7, which has the levels 73 to 84, so the removed file is back as
    // well.
    EXPECT_NE(wordOf(80), "");
}

TEST_F(GuessChapters, ASaveThatOutlivedItsLevelIsNotPlayedAgain)
{
    Vorrowick::LevelInfo level;
    level.word = "PLATE";
    level.numberOfLetterButtons = 9;
    level.levelIndex = 130;
    persistentFiles().write("save_data.json", Vorrowick::toJson(level).write());
    auto& game = SceneObject::create("Game").add<VorrowickController>();
    App::Player()->setLevel(130);
    // The save is accepted because its level, 130, is the one the player is at.
    EXPECT_TRUE(game.LoadSave());
    App::Player()->setLevel(131); // counted, but the program ended before it deleted the file
    EXPECT_FALSE(game.LoadSave());
}

} // namespace
