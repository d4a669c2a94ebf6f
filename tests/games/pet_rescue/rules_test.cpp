/*
 * Checks the rules of one game without its screens: the drawing of letters, the word list, the
 * reading of levels and chapters, the numbers of the economy and the shelter. The PetRules fixture
 * switches the application to this game and captures the log, because much of the bad input here
 * is meant to end in a logged error and a fallback value. The Shelter fixture adds a shelter that
 * can be destroyed and made again, so that what it knows afterwards has to come from the
 * preferences. Server numbers and damaged saves are fed in through the same preferences.
 */
#include "app/app.h"
#include "core/date_time_cheat.h"
#include "engine/base/clock.h"
#include "engine/storage/files.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "games/pet_rescue/rules/letter_getter.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/rules/word_list.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "games/pet_rescue/windows/level_clear.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using namespace Oakumbry;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PetRules : public PlayerTest {
protected:
    PetRules()
    {
        // The game is chosen before the configuration, since the economy made for it has to be the
        // OKBGameEcon that a later test casts to.
        App::setGame(Lorvanes::GameNames::Oakumbry);
        // The economy is made anew for another configuration.
        App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
    }
    // The chosen game is shared by the whole program, so it is set back for the tests that follow.
    ~PetRules() override { App::setGame(Lorvanes::GameNames::Marrowlight); }
    LogCapture log;
};

class Shelter : public PetRules {
protected:
    Shelter() { open(); }
    void open()
    {
        // The old shelter has to be gone at once, not at the end of a frame, so that two of them
        // never work on the same stored data.
        if (shelter) shelter->object().destroyNow();
        shelter = &SceneObject::create("Shelter").add<OKBShelterController>();
    }
    Ref<OKBShelterController> shelter;
};

LetterCounts countsOf(const std::string& letters)
{
    LetterCounts counts{};
    // Only 'a' to 'z' may come in: 'c' counts at index 2, while a capital would give a negative
    // difference and an index far outside the array.
    for (char letter : letters) counts[static_cast<size_t>(letter - 'a')]++;
    return counts;
}

} // namespace

TEST_F(PetRules, DrawLettersByTheirWeightAndNeverTooFewVowels)
{
    const auto vowels = LetterGetter::vowelTable();
    // 3332 and 3333 lie on either side of a border: the first is the last number that gives 'e',
    // the second the first that gives 'a'.
    for (const auto& [r, letter] : {std::pair{0, 'e'}, {3332, 'e'}, {3333, 'a'}, {9996, 'u'}})
        EXPECT_EQ(LetterGetter::pick(vowels, r), letter) << r;
    EXPECT_EQ(LetterGetter::pick(LetterGetter::consonantTable(), 9990), 'z');

    // The getter is static and may remember earlier draws, while the count below starts at zero.
    LetterGetter::Reset();
    for (int all = 1, found = 0; all <= 2000; all++) {
        found += std::string("aeiou").find(LetterGetter::getRandomLetter()) != std::string::npos;
        // At least one letter in four is a vowel at any point of the sequence. With none found the
        // fourth letter fails, as 0 * 4 + 3 is less than 4; the eighth needs two.
        ASSERT_GE(found * 4 + 3, all);
    }
}

TEST_F(PetRules, FindTheFirstWordThatTheLettersMake)
{
    auto& words = SceneObject::create("Words").add<OKBWordList>();
    // The lists go by word length, beginning with three letters, so the empty ones hold the places
    // of lengths five and six and ANTENNA lies at index 4.
    words.generativeWordLists = {{"TEN", "ANT"}, {"NEAT"}, {}, {}, {"ANTENNA"}};
    EXPECT_EQ(words.TryFormWord(countsOf("tan")), "ANT");
    // Shorter words are tried first: TEN wins although NEAT would use up the letters.
    EXPECT_EQ(words.TryFormWord(countsOf("neat")), "TEN");
    EXPECT_EQ(words.TryFormWord(countsOf("tttt")), std::nullopt);
    EXPECT_TRUE(words.IsWord("NEAT"));
    EXPECT_FALSE(words.IsWord("neat"));
    EXPECT_EQ(log.count(LogLevel::Error), 0u);
    // A length without a list is an error in the log, unlike a word that is merely absent from its
    // list, which has left the log clean up to here.
    EXPECT_FALSE(words.IsWord("AT"));
    EXPECT_TRUE(log.has(LogLevel::Error, "Error: AT word length not found in OKB Word List's text arrays"));
}

TEST_F(PetRules, ReadLevelsAndFillWhatTheyLeaveOut)
{
    // Numbers may come in quotes, as "7" and "2.5" do. Of the three values true, "true" and "True"
    // only two count as initial pets, and the crate value 1 becomes a chance of 5.
    const OKBLevelData level(*Json::parse(R"({"lvl":"7","prq":3,"crate":1,"spdrc":"2.5","c":[
        {"ip":true,"mch":4,"il":"AB-C"},{"ip":"true","il":"A?"},{"ip":"True","il":"a?-"},{}]})"));
    EXPECT_EQ(level.level, 7);
    EXPECT_EQ(level.petsExtra, 999);
    EXPECT_EQ(level.crateChance, 5);
    EXPECT_EQ(level.spiderWebChance, 2.5f);
    EXPECT_EQ(level.totalInitialPets, 2);
    EXPECT_THAT(level.colData[0]->initialLetters(), testing::MatchesRegex("AB[a-z]C"));
    EXPECT_EQ(level.colData[1]->initialLetters(), "A?");
    EXPECT_THAT(level.colData[2]->initialLetters(), testing::MatchesRegex("a[a-z][a-z]"));
    EXPECT_EQ(level.colData[3]->initialLetters(), "");

    for (int i = 0; i < 200; i++) {
        OKBLevelData drawn(level);
        drawn.RandomizeData();
        const auto pets =
            std::count_if(drawn.colData.begin(), drawn.colData.end(), [](auto& c) { return c->initialPet; });
        ASSERT_EQ(pets, drawn.totalInitialPets);
        // A level can be finished only if the pets at the start and those still to come reach the
        // required number.
        ASSERT_GE(drawn.petsExtra + drawn.totalInitialPets, drawn.petsRequired);
        ASSERT_EQ(drawn.crateChance, 5);
    }
}

TEST_F(PetRules, CopyTheChaptersOnceAndSkipOtherFiles)
{
    // Written before the parser is first asked for, so that its search for chapters meets a file
    // that is none.
    persistentFiles().write("notes.txt", "no chapter");
    auto parser = OKBDataParser::Instance();
    EXPECT_TRUE(log.has(LogLevel::Error, "notes.txt is no chapter"));
    EXPECT_EQ(parser->GetNumChapters(), 10);
    EXPECT_EQ(parser->GetChapterForPlayerLevel(6), 2);
    EXPECT_EQ(parser->GetLevelData(1)->colData[0]->letters, "ps");
    // Beyond the last chapter there is still a level, though one without columns; a missing
    // chapter file gives a null pointer instead, as level 6 shows below.
    EXPECT_THAT(parser->GetLevelData(121)->colData, IsEmpty());
    EXPECT_TRUE(log.has(LogLevel::Error, "Can't make empty OKBData anymore"));

    persistentFiles().remove(OKBDataParser::chapterFileName(2));
    // The packaged chapters are not copied a second time, so the removed one stays missing.
    parser->CheckOrGenData();
    EXPECT_EQ(parser->GetLevelData(6), nullptr);
    EXPECT_TRUE(log.has(LogLevel::Error, "Cannot find the chapter for a player level of 6"));
    for (const auto& file : persistentFiles().list("*.txt")) persistentFiles().remove(file);
}

TEST_F(PetRules, KnowChaptersAndTakeTheServersNumbers)
{
    auto& econ = dynamic_cast<OKBGameEcon&>(App::getGameEcon());
    for (const auto& [level, chapter, last] : {std::tuple{1, 1, false},
                                               {5, 1, true},
                                               {6, 2, false},
                                               {15, 2, true},
                                               {16, 3, false},
                                               {120, 10, true},
                                               {121, 11, false},
                                               {125, 11, false}}) {
        EXPECT_EQ(econ.GetCurrentChapter(level), chapter) << level;
        EXPECT_EQ(econ.IsLastLevelInChapter(level), last) << level;
    }
    EXPECT_EQ(econ.GetLastLevelInChapter(3), 25);
    for (const auto& [level, before, after] :
         {std::tuple{1, 0, 19}, {3, 39, 60}, {5, 80, 100}, {121, 0, 6}, {135, 93, 100}}) {
        // Level 121 is the first of fifteen in its chapter: 1/15 is 6.67 percent and is cut to 6.
        // Before level 135 there are 14 of 15 done, 93.3 percent, which gives 93.
        const auto progress = OKBLevelClear::progressOf(level);
        EXPECT_EQ(OKBLevelClear::percent(progress.before), before) << level;
        EXPECT_EQ(OKBLevelClear::percent(progress.after), after) << level;
    }
    EXPECT_EQ(econ.GetPetTypePickupValue(OakumbryType::COUNT), 1);
    EXPECT_EQ(econ.GetPetTypePickupValue(OakumbryType::Pony), 25);

    // A number in quotes is taken over, and a word in place of a number gives 0. The bare 9 does
    // not come through, since CommonMoveTime is 4 afterwards.
    preferences().setText("oakumbry_gameplay", R"({"mx_shltr":"20","mt_rare":"soon","mt_cmn":9})");
    econ.ReadFromKnobs();
    EXPECT_EQ(econ.ShelterCapacity(), 20);
    EXPECT_EQ(econ.RareMoveTime(), 0);
    EXPECT_EQ(econ.CommonMoveTime(), 4);
    EXPECT_EQ(econ.UncommonMoveTime(), 3);
}

TEST_F(Shelter, TakesPetsInUntilItIsFull)
{
    using enum OakumbryType;
    EXPECT_TRUE(shelter->IsPickupReady());
    for (auto kind : {Persian, Persian, Koi, Koi, Persian}) shelter->AddPet(kind);
    EXPECT_THAT(shelter->PetDataList(), ElementsAre(PetData(Koi, 2), PetData(Persian, 3)));
    // Removing a kind that is not there only logs; the counts checked after reopening show that
    // nothing else was lost.
    shelter->RemovePet(Boa);
    EXPECT_TRUE(log.has(LogLevel::Error, "Error: Pet Type Boa to be removed not found"));
    shelter->RemoveLastAddedPet();
    open();
    EXPECT_THAT(shelter->PetDataList(), ElementsAre(PetData(Koi, 2), PetData(Persian, 2)));
    // The kinds are stored by their enum numbers, so renumbering OakumbryType would change the
    // pets in existing saves.
    EXPECT_EQ(preferences().getText("okb_shelter_data"), R"([{"type":17,"amount":2},{"type":3,"amount":2}])");
    // Four pets are in, so the ninth frog would be the thirteenth pet; it is turned away without
    // harm to the other twelve.
    for (int i = 0; i < 9; i++) shelter->AddPet(Frog);
    EXPECT_EQ(shelter->GetPetCount(), 12);
    EXPECT_TRUE(shelter->IsShelterFull());

    preferences().setText("okb_shelter_data", "[{");
    preferences().setText("okb_pickup_time", "\"soon\"");
    // The full shelter still exists while the texts are replaced. Were it to save when destroyed,
    // its twelve pets would come back here.
    open();
    EXPECT_THAT(shelter->PetDataList(), IsEmpty());
    EXPECT_TRUE(shelter->IsPickupReady());
    EXPECT_TRUE(log.has(LogLevel::Error, "Cannot deserialize json shelter data"));
}

TEST_F(Shelter, PaysForPetsThatLeave)
{
    using enum OakumbryType;
    for (auto kind : {Persian, Persian, Koi}) shelter->AddPet(kind);
    const Decimal coins = player->credits();
    EXPECT_EQ(shelter->GetFullPickupValue(), 7);
    shelter->DoPickup();
    // A Persian is worth 1 and a Koi 5, together 7 for the three. The pickup takes the Koi and one
    // Persian for 6, and the full pickup later brings the last coin.
    EXPECT_EQ(player->credits(), coins + 6);
    EXPECT_THAT(shelter->PetDataList(), ElementsAre(PetData(Persian, 1)));
    EXPECT_FALSE(shelter->IsPickupReady());
    const DateTime due = shelter->PickUpTime();
    open();
    EXPECT_EQ(shelter->PickUpTime(), due);
    shelter->DoFullPickup();
    EXPECT_EQ(player->credits(), coins + 7);
    // A full pickup leaves the waiting time as it was.
    EXPECT_EQ(shelter->PickUpTime(), due);

    // 93784 seconds are one day, 2 hours, 3 minutes and 4 seconds. The leading part and the hours
    // have no zero in front, minutes and seconds after another part have two digits.
    for (const auto& [seconds, text] :
         {std::pair{93784, "1:2:03:04"}, {3605, "1:00:05"}, {3549, "59:09"}, {42, "42"}})
        EXPECT_EQ(OKBShelterController::FormatTime(TimeSpan::seconds(seconds)), text);
}
