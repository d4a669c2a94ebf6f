/*
 * Compares the levels that a real level source gives from packaged, stored, server-sent and broken
 * content with expected words and positions. Most tests go through at(), which sets the player's
 * level, replaces the source and lets it make the current level. A replacement keeps nothing in
 * memory, so whatever is equal afterwards came from preferences or files or was worked out again
 * in the same way. The language, the stored level under gameLevelKey and the content and data
 * folders outlive a source; a test that wants another result has to change or remove them before
 * it asks again.
 */
#include "engine/storage/preferences.h"
#include "levels/content/mrl_data_parser.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

#include <gmock/gmock.h>

#include "core/storage/c_player_prefs.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "levels/prefs.h"
#include "presentation/localization/localization.h"
#include "tests/player/player_fixture.h"

using testing::ElementsAre;

namespace {

class MRLDataParserTest : public PlayerTest {
protected:
    // Creates Localization on first use, since instance() is called right after and a test may
    // speak before anything else has made one. A source that already exists is not replaced here.
    void speak(const std::string& language)
    {
        if (!Localization::isActive()) SceneObject::create("Localization").add<Localization>();
        Localization::instance()->setCurrentLanguage(language);
    }
    // As after a start of the app: what isn't stored is forgotten.
    MRLDataParser& freshSource()
    {
        if (made) made->object().destroyNow();
        made = &SceneObject::create("Levels").add<MRLDataParser>();
        return *made;
    }
    // Sets the level before the source is created, so the new source starts with the player
    // already there. The level made here is thrown away; callers ask for it again and rely on
    // getting the same one.
    MRLDataParser& at(int level)
    {
        player->setLevel(level);
        MRLDataParser& source = freshSource();
        source.GetGameLevelForPlayerLevel();
        return source;
    }
    static std::string place(const LevelDefinition& level) { return level.ToString(); }

    // The source in use. References handed out by at() or freshSource() belong to it and must not
    // be used after the next call of either, because that destroys the object behind them.
    Ref<MRLDataParser> made;
    LogCapture log;
};

}

TEST_F(MRLDataParserTest, TheTutorialFitsItsLetters)
{
    struct Case {
        const char* language;
        int level;
        const char *word, *answers;
        std::vector<std::string> letters;
        std::vector<int> indexes;
    };
    // The indexes give the order in which letters are placed, with those of the two-letter answer
    // first. For BE|BED and the letters B, D, E, {2, 0, 1} means E, B, D: the first two spell BE
    // and the D is left over. That is why the same {true, true, false} fits all four cases: it
    // goes by place in this order, not by place in the letters.
    for (const Case& one : {Case{"en", 1, "G|M|Y", "MY|GYM", {"G", "M", "Y"}, {2, 1, 0}},
                            Case{"en", 2, "B|D|E", "BE|BED", {"B", "D", "E"}, {2, 0, 1}},
                            Case{"es", 1, "L|O|S", "LO|SOL", {"L", "O", "S"}, {1, 0, 2}},
                            Case{"es", 2, "A|N|U", "UN|UNA", {"A", "N", "U"}, {1, 2, 0}}}) {
        speak(one.language);
        MRLDataParser& source = at(one.level);
        const GameLevel level = source.GetGameLevelForPlayerLevel();
        EXPECT_EQ(level.word, one.word);
        EXPECT_EQ(level.answers, one.answers);
        const std::vector<int> indexes = source.GetIndexesForTutorialLevel(one.level, 3, one.letters);
        EXPECT_EQ(indexes, one.indexes);
        EXPECT_THAT(source.GetAllowedLetters(one.level, 3, one.letters, indexes),
                    ElementsAre(true, true, false));
    }
    // Beyond the two tutorial levels the order is simply 0 to count - 1 and nothing is held back.
    // The lists passed in may then be empty, as the result depends on the count alone.
    EXPECT_THAT(made->GetIndexesForTutorialLevel(3, 4, {}), ElementsAre(0, 1, 2, 3));
    EXPECT_THAT(made->GetAllowedLetters(3, 2, {}, {}), ElementsAre(true, true));
}

TEST_F(MRLDataParserTest, ChaptersGoOnBeyondThePackagedOnes)
{
    const MRLDataParser& source = at(1);
    EXPECT_EQ(log.count(LogLevel::Warning), 0u); // about chapters or word lists that were left out
    EXPECT_EQ(source.MaxPredefinedLevels(), 1000);
    // Chapters count from 0 and the levels within them from 1, with 20 levels to a chapter: (21 -
    // 1) / 20 = 1 with remainder 0 gives chapter 1, level 1. For 1000 it is 999 / 20 = 49 with
    // remainder 19, so chapter 49, level 20, the last packaged one.
    EXPECT_EQ(place(source.TranslateLevel(21)), "[Chapter:1, Level:21, ChapterLevel:1]");
    EXPECT_EQ(place(source.TranslateLevel(1000)), "[Chapter:49, Level:1000, ChapterLevel:20]");
    EXPECT_EQ(place(source.TranslateLevel(1001)), "[Chapter:50, Level:1001, ChapterLevel:1]");
    EXPECT_EQ(place(source.TranslateLevel(1021)), "[Chapter:51, Level:1021, ChapterLevel:1]");
    EXPECT_EQ(source.GetNumLevelsInChapter(49), 20);
    // Chapter 70 lies beyond the packaged chapters 0 to 49 and still has the usual length.
    EXPECT_EQ(source.GetNumLevelsInChapter(70), 20);
    EXPECT_FALSE(source.FinishedContent(1000));
}

TEST_F(MRLDataParserTest, HalfOfTheEnglishPlayersBeginWithOtherLevels)
{
    const auto lettersFor = [&](const char* bucket, int level) {
        player->playerBucket = bucket;
        // Without this the level stored for the other bucket could be returned, and the comparison
        // would say nothing about the buckets.
        preferences().remove(MRLDataParser::gameLevelKey);
        return at(level).GetGameLevelForPlayerLevel().word;
    };
    // The samples lie on both sides of the range that differs: 2 and 121 are the same for both
    // buckets, 30 and 120 are not.
    for (const auto& [level, differs] : {std::pair{2, false}, {30, true}, {120, true}, {121, false}})
        EXPECT_EQ(lettersFor("A", level) != lettersFor("B", level), differs) << level;
    // Run for its side effect: it leaves a source made for bucket B, whose number of levels is
    // checked next.
    lettersFor("B", 30);
    EXPECT_EQ(made->MaxPredefinedLevels(), 1000);
    speak("es");
    EXPECT_EQ(lettersFor("A", 30), lettersFor("B", 30));
}

TEST_F(MRLDataParserTest, TellsWhereThePlayerIs)
{
    player->setLevel(27);
    // With no source there is nothing to translate the level, so the chapter is -1 and the level
    // is the plain 27. Creating a source is enough to change that, even before a level is asked
    // for: 27 - 20 = 7 in chapter 1.
    EXPECT_EQ(Prefs::currentChapter(), -1);
    EXPECT_EQ(Prefs::currentLevel(), 27);
    freshSource();
    EXPECT_EQ(Prefs::currentChapter(), 1);
    EXPECT_EQ(Prefs::currentLevel(), 7);
}

TEST_F(MRLDataParserTest, ALevelStaysTheSameUntilItIsCompleted)
{
    // Three packaged levels, among them the very last, and the first one beyond them.
    for (const int level : {7, 400, 1000, 1001}) {
        const std::string before = at(level).GetGameLevelForPlayerLevel().Serialize();
        const std::size_t played = made->words().plv_playedWords.size();
        EXPECT_EQ(made->GetGameLevelForPlayerLevel().Serialize(), before);
        // Asking again must not record the words a second time, or the list of played words would
        // grow with every look at the level.
        EXPECT_EQ(made->words().plv_playedWords.size(), played);
        EXPECT_EQ(freshSource().GetGameLevelForPlayerLevel().Serialize(), before);
        EXPECT_GE(wordsOf(made->GetGameLevelForPlayerLevel().answers).size(), 2u);
    }
}

TEST_F(MRLDataParserTest, CompletingALevelRecordsItsChapter)
{
    // The order matters: the level is completed while the player is still on 40 and the player
    // moves on afterwards. LevelJustCompleted() then gives 40, and the recent chapter is still 21
    // to 40 although 41 begins the next.
    at(40).LevelWasCompleted();
    player->setLevel(41);
    const MRLDataParser& source = *made;
    EXPECT_EQ(source.LevelJustCompleted(), 40);
    EXPECT_EQ(source.RecentChapter(), 1);
    EXPECT_EQ(source.RecentChapterFirstLevel(), 21);
    EXPECT_EQ(source.RecentChapterLastLevel(), 40);

    // The last level of a generated chapter deals the word lengths of the next one.
    seedRandom(3);
    // 1019 / 20 = 50 with remainder 19, so 1020 ends chapter 50, the first one after the packaged
    // ones. The lengths are drawn at random, and the fixed seed makes the comparison with the
    // defaults repeatable.
    at(1020).LevelWasCompleted();
    EXPECT_EQ(made->RecentChapterLastLevel(), 1020);
    // A copy, as is the list of played words below: freshSource() destroys the object that holds
    // the originals.
    const std::vector<int> lengths = made->words().plv_chapterWordLengths;
    EXPECT_NE(lengths, LevelGenerator::defaultWordLengths());
    EXPECT_FALSE(made->words().plv_playedWords.empty());
    const std::vector<std::string> played = made->words().plv_playedWords;
    EXPECT_EQ(freshSource().words().plv_chapterWordLengths, lengths);
    EXPECT_EQ(made->words().plv_playedWords, played);
}

TEST_F(MRLDataParserTest, ALevelIsMadeAnewInAnotherLanguage)
{
    speak("en");
    at(30);
    speak("es");
    made->ResetCurrentLevel();
    const GameLevel spanish = made->GetGameLevelForPlayerLevel();
    EXPECT_EQ(spanish.language, "es");
    // Level 30 is the tenth of chapter 1, and GetGameLevelByIndex counts from 0, hence 9.
    EXPECT_EQ(spanish.answers, made->GetGameLevelByIndex(1, 9).answers);
    speak("en");
    // The stored level is still the Spanish one here. A new source must notice that its language
    // no longer fits and make another.
    EXPECT_EQ(freshSource().GetGameLevelForPlayerLevel().language, "en");
}

TEST_F(MRLDataParserTest, SpanishLevelsComeAgainEachOnceInARound)
{
    speak("es");
    MRLDataParser& source = at(1001);
    const int packaged = source.GetNumOfChapters();
    EXPECT_EQ(place(source.TranslateLevel(1031)), place({packaged + 1, 1031, 11}));

    // Multisets ignore the order of a round but count duplicates, so a level that came twice in
    // place of another would show.
    std::multiset<std::string> expected, played;
    // Levels 100 to 999 are 900 levels, as many as 1001 to 1900, which makes exactly one round.
    // The early levels below 100 are not repeated.
    for (int level = 100; level < 1000; level++) {
        const LevelDefinition at = source.TranslateLevel(level);
        expected.insert(source.GetGameLevelByIndex(at.Chapter, at.ChapterLevel - 1).answers);
    }
    for (int level = 1001; level <= 1900; level++)
        played.insert(source.GetGameLevelForPlayerLevel(level).answers);
    EXPECT_EQ(played, expected);
    const std::string first = source.GetGameLevelForPlayerLevel(1001).answers;
    // With the stored level gone the new source has to choose again, and level 1001 must still
    // lead to the same answers.
    preferences().remove(MRLDataParser::gameLevelKey);
    EXPECT_EQ(freshSource().GetGameLevelForPlayerLevel().answers, first);
}

TEST_F(MRLDataParserTest, TakesOnlySoundChaptersFromTheServer)
{
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "levels-from-server";
    std::filesystem::remove_all(folder);
    useDataFolder(folder);
    MRLDataParser& source = at(1);
    // One sound chapter and three that must be dropped: one whose number is text and whose level
    // has no "r", one whose "l" is not a list, and an entry that is no object at all.
    const std::vector<Json> list = Json::parse(R"([
        {"o": 50, "n": "New", "l": [{"l": "T|E|N", "r": "TEN|NET", "e": "", "n": 1001}]},
        {"o": "51", "n": "Broken", "l": [{"l": "T|E|N", "n": 1002}]},
        {"o": 52, "n": "Empty", "l": 5}, "nothing"])")
                                       ->items();
    source.SaveLevelsFromChaptersDict(list, "en_us");
    // The 50 packaged chapters and the sound one. Levels saved for "en_us" are found under "en".
    EXPECT_EQ(source.GetChapters("en").size(), 51u);
    EXPECT_EQ(source.GetGameLevelByIndex(50, 0).answers, "TEN|NET");
    // English chapters lie directly in the data folder; other languages get a folder of their own,
    // as "es" does below.
    EXPECT_THAT(persistentFiles().list(), ElementsAre("Chapter_50.txt"));
    source.SaveLevelsFromChaptersDict(list, "es");
    EXPECT_TRUE(persistentFiles().has("es/Chapter_50.txt"));
    // The language becomes part of a path, so a name that leads out of the data folder must not
    // create anything there.
    source.SaveLevelsFromChaptersDict(list, "../../outside");
    EXPECT_FALSE(std::filesystem::exists(folder.parent_path() / "outside"));
    preferences().close();
}

TEST_F(MRLDataParserTest, BrokenContentStillGivesALevel)
{
    const std::filesystem::path packaged = contentFolder();
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "broken-levels";
    const auto write = [&](const char* name, const char* text) {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    };
    std::filesystem::remove_all(folder);
    // Each file is broken in its own way: JSON that stops in the middle, a chapter without levels,
    // and an object where a list of words is expected. The stored values set below can't be read
    // either.
    write("game/shared/Levels/en/Chapter_1.json", "{\"index\": 0, \"levels\": [{\"l\": ");
    write("game/shared/Levels/en/Chapter_2.json", "{\"index\": 0}");
    write("game/shared/CommonWords/5.json", "{\"not\": \"a list\"}");
    useContentFolder(folder);
    preferences().setText(MRLDataParser::gameLevelKey, "#####");
    CPlayerPrefs::SetString("mrlqnd_pw_vars", "{");
    CPlayerPrefs::SetString("mrlqnd_pl_vars", "1|2");
    // With nothing usable left, both levels come down to the same built-in answers.
    for (const int level : {1, 5}) EXPECT_EQ(at(level).GetGameLevelForPlayerLevel().answers, "ROD|ROW|WORD");
    write("game/shared/CommonWords/5.json", "[\"stare\"]");
    // The 7 is skipped and "ear" beside it is kept. EAR can be spelled from the letters of STARE,
    // so the two words make a level.
    write("game/shared/CommonWords/3.json", "[\"ear\", 7]");
    useContentFolder(folder);
    // The built-in level was stored by the loop above and would otherwise be returned again.
    preferences().remove(MRLDataParser::gameLevelKey);
    EXPECT_EQ(at(5).GetGameLevelForPlayerLevel().answers, "EAR|STARE");
    EXPECT_GT(log.count(LogLevel::Warning), 0u);
    // The content folder is shared by the whole program, so later tests would read the broken one.
    useContentFolder(packaged);
}
