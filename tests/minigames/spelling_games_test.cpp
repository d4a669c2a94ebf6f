/*
 * Tests the games in which words are spelled letter by letter, from their rules up to their
 * screens. The first tests work on bare objects such as Spelling, JumbledWord and WordLadderLevel,
 * which need no scene. One test then goes through the level files and checks that what they ask
 * for can be done. The screen tests put a host at a chosen level before the scene is loaded and
 * play through the same calls that taps lead to.
 */
#include "app/app.h"
#include "app/configs.h"
#include "engine/base/json/json.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/spelling/spelling.h"
#include "minigames/word_jumble/controller.h"
#include "minigames/word_jumble/jumbled_word.h"
#include "minigames/word_jumble/word_area.h"
#include "minigames/word_ladder/ladder.h"
#include "minigames/word_quiz/manager.h"
#include "minigames/word_quiz/screen.h"
#include "tests/minigames/minigame_scene.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
// Finds a key with the letter that isn't used yet, so typing the L of LEVEL twice takes two
// different keys. Without one it returns -1.
int keyOf(const Spelling& spelling, char letter)
{
    for (size_t i = 0; i < spelling.keys.size(); i++)
        if (spelling.keys[i].letter == letter && !spelling.keys[i].submitted) return int(i);
    return -1;
}

int freeKeys(const Spelling& spelling)
{
    return int(
        std::count_if(spelling.keys.begin(), spelling.keys.end(), [](auto& key) { return !key.submitted; }));
}

// Sorts the words by length, the form in which a ladder looks them up.
WordLadderWords wordsOf(const std::vector<std::string>& words)
{
    WordLadderWords all;
    for (const std::string& word : words) all[int(word.size())].insert(word);
    return all;
}
}

TEST(Spelling, TakesBackAllBehindALetterButNoHints)
{
    Spelling spelling("LEVEL", 8);
    // The first hint goes to place 3, the second E of LEVEL. The four letters typed next must flow
    // around it into places 0, 1, 2 and 4, which uses five of the eight keys.
    spelling.hintOrder = {3, 0, 1, 2, 4};
    spelling.reveal();
    for (char letter : {'L', 'E', 'V', 'L'}) spelling.select(keyOf(spelling, letter));
    EXPECT_EQ(spelling.CurrentAnswer(), "LEVEL");
    EXPECT_EQ(spelling.nextKey(), -1);
    EXPECT_EQ(freeKeys(spelling), 3);

    // Place 2 and the typed L behind it are emptied, but the hint at place 3 stays. That leaves L,
    // E, a gap and E, read as LEE, and frees two keys.
    spelling.deselect(2);
    EXPECT_EQ(spelling.CurrentAnswer(), "LEE");
    EXPECT_EQ(freeKeys(spelling), 5);
    spelling.select(keyOf(spelling, 'V'));
    EXPECT_EQ(spelling.slots[2].letter, 'V');

    // The second hint is for place 0. Only it and the E at place 3 remain, so two of the eight
    // keys are in use.
    spelling.reveal(); // gives back what was typed first
    EXPECT_EQ(spelling.CurrentAnswer(), "LE");
    EXPECT_EQ(freeKeys(spelling), 6);
    // Three hints would do to fill the word; the two beyond that must change nothing.
    for (int i = 0; i < 5; i++) spelling.reveal();
    EXPECT_EQ(spelling.CurrentAnswer(), "LEVEL");
    EXPECT_EQ(freeKeys(spelling), 3); // each place took a key of its own
}

TEST(Spelling, OffersMoreLettersAtHigherLevels)
{
    // Level, keys and columns. The pairs 25 and 26, 300 and 301, 400 and 401 stand on both sides
    // of a step. The keys fill whole rows, such as 18 in three rows of 6.
    for (const auto& [level, keys, columns] : {std::array{0, 8, 8},
                                               {25, 8, 8},
                                               {26, 10, 5},
                                               {76, 12, 6},
                                               {126, 14, 7},
                                               {300, 16, 8},
                                               {301, 18, 6},
                                               {400, 18, 6},
                                               {401, 21, 7}}) {
        EXPECT_EQ(Spelling::GetKeyboardLetterNumByLevel(level), keys);
        EXPECT_EQ(Spelling::GetKeyboardAreaCol(keys), columns);
    }
    // A word longer than the keyboard gets a key for each of its letters.
    EXPECT_EQ(Spelling("ABCDEFGHIJ", 8).keys.size(), 10u);
}

TEST(WordQuiz, JoinsADefinitionThatStandsInParts)
{
    const auto level = [](const char* row) { return WordQuizLevel(*Json::parse(row)); };
    // The tab is removed without a space in its place, and quotes inside the text stay.
    EXPECT_EQ(level(R"(["rose", "", " A \"red\" flower,\twith thorns\n"])").definition,
              "A \"red\" flower,with thorns");
    // A definition cut at its comma is put together with that comma again, and the quotes around
    // the whole are dropped.
    EXPECT_EQ(level(R"(["rose", "", "\"A flower", " with thorns\""])").definition, "A flower, with thorns");
    EXPECT_EQ(level(R"(["rose", "", ""])").word, "ROSE");
}

TEST(JumbledWord, KeepsWhatAHintPlaced)
{
    seedRandom(1);
    JumbledWord word("OTTER");
    EXPECT_NE(word.order, (std::vector{0, 1, 2, 3, 4}));
    for (int tile : {4, 3, 2, 1, 0}) word.put(tile);
    EXPECT_FALSE(word.SubmitWord());
    // The full but wrong answer is cleared by the hint, which leaves its own letter as the only
    // one placed.
    word.Hint();
    EXPECT_EQ(
        std::count_if(word.places.begin(), word.places.end(), [](auto& place) { return place.tile >= 0; }),
        1);
    for (int i = 0; i < 4; i++) word.Hint();
    // All five letters come from hints by now, so the reset must leave the word full and right.
    word.ResetLetters(0);
    ASSERT_TRUE(word.checkCanSubmit());
    EXPECT_TRUE(word.SubmitWord());
}

TEST(WordLadder, OffersNoWordOfTheLastFiveSteps)
{
    const auto words = wordsOf({"CAT", "BAT", "HAT", "MAT", "RAT", "SAT", "COT"});
    WordLadderLevel level{"CAT", "DOG"};
    using Letters = std::vector<std::string>;
    // The letters that make another word at this place. C is left out because CAT is where the
    // ladder stands, and COT differs in the middle, not here.
    EXPECT_EQ(level.lettersAt(0, words), (Letters{"B", "H", "M", "R", "S"}));
    EXPECT_EQ(level.lettersAt(2, words), Letters{});
    // After these steps SAT is the word in place and CAT is the fifth one before it, so it is
    // still barred along with the others. One more step pushes it out of reach.
    for (const char* word : {"BAT", "HAT", "MAT", "RAT", "SAT"}) level.climbTo(word);
    EXPECT_EQ(level.lettersAt(0, words), Letters{});
    level.climbTo("VAT"); // CAT is forgotten by now
    EXPECT_EQ(level.lettersAt(0, words), Letters{"C"});
}

// What the levels ask for must be there and can be reached.
TEST(WordMinigames, HaveLevelsThatCanBeWon)
{
    WordLadderWords words;
    for (const char* kind : {"common", "uncommon"})
        for (const char* length : {"3", "4", "5"}) {
            const Json list = *loadJson(std::string("minigames/WordLadder/") + kind + "_words/" + length);
            for (const Json& word : list.items())
                words[int(word.toText().size())].insert(toUpper(word.toText()));
        }
    // The first line is a heading. Each other line gives the two ends of a ladder, which must be
    // one to four steps apart using the words collected above.
    const auto lines = split(*loadText("minigames/WordLadder/word_ladder_levels"), "\n");
    ASSERT_GT(lines.size(), 600u);
    for (size_t i = 1; i < lines.size(); i++) {
        const auto pair = split(lines[i], ",");
        const size_t steps = WordLadderLevel{pair.at(0), pair.at(1)}.wayUp(words).size();
        EXPECT_TRUE(steps >= 1 && steps <= 4) << lines[i];
    }

    const Json themes = *loadJson("minigames/WordJumble/word_data"),
               levels = *loadJson("minigames/WordJumble/levels");
    EXPECT_GT(themes.size(), 50u); // as many are held back
    // A level names its word lengths joined by dashes, and a theme keeps its words the same way
    // under each length. A word filed under the wrong length would not fit the level that asks for
    // it.
    for (int level = 0; level <= 600; level++)
        for (const auto& length : split(levels[toText(level)]["WordLength"].toText(), "-"))
            for (const auto& [theme, byLength] : themes.members())
                for (const auto& word : split(byLength[length].toText(), "-"))
                    ASSERT_EQ(toText(word.size()), length) << theme;

    const Json melons = *loadJson("minigames/Whack/levels");
    for (const Json& level : melons.items()) {
        // The set drops repetitions, so a word listed twice leaves fewer than five.
        std::set<std::string> different;
        for (const Json& word : level["words"].items()) different.insert(word.toText());
        EXPECT_EQ(different.size(), 5u) << level.toText();
    }
}

// ------------------------------------------------------------------------------------------------- screens

TEST_F(MinigameSceneTest, AWrongSpellingShowsTheWordAndAContinueBringsAnother)
{
    auto& host = SceneObject::create("Host").add<MinigameManager>();
    host.currentPlayerLevel = 30;
    open("WordQuiz");
    const auto game = WordQuizManager::Instance();
    SpellingScreen& screen = *game->wordQuizUIController;
    const std::string lost = game->currentLevel.word;
    // Level 30 lies in the range from 26 to 75, which has ten keys. This shows that the scene took
    // its level from the host.
    EXPECT_EQ(screen.spelling.keys.size(), 10u);
    // Puts a wrong letter in the first place, so the answer is wrong whatever follows. Keys with
    // the right letter are passed over.
    for (int key = 0; screen.spelling.answerProgress == 0; key++)
        if (screen.spelling.keys[size_t(key)].letter != lost[0]) screen.OnTileSelected(key);
    // Taps all keys, including the one in use and those beyond the length of the word, which must
    // do no harm.
    for (int key = 0; key < 10; key++) screen.OnTileSelected(key);
    pass(1.6f);
    EXPECT_EQ(screen.spelling.CurrentAnswer(), lost);
    EXPECT_TRUE(screen.IsPaused());
    Json tracked = Json::object();
    host.OnInjectTracking(tracked);
    EXPECT_EQ(tracked["Total Continues Used"].toInt(), 1);

    host.HandleGameContinue();
    // The new word is spelled by asking nextKey() for each letter. It returns -1 once all is
    // typed, so the loop relies on the screen pausing at that point.
    EXPECT_NE(game->currentLevel.word, lost);
    while (!screen.IsPaused()) screen.OnTileSelected(screen.spelling.nextKey());
    pass(0.6f);
    EXPECT_EQ(host.currentPlayerLevel, 31);
}

TEST_F(MinigameSceneTest, TheJumbleLessonFollowsLettersThatAreTakenBack)
{
    SceneObject::create("Host").add<MinigameManager>().currentPlayerLevel = 1;
    open("WordJumble");
    WordJumbleWordArea& area = *WordJumbleGameplayController::Instance()->getWordAreas()[0];
    // Clicks the first tile the lesson leaves open, or nothing if there is none.
    const auto tapWhatIsOffered = [&] {
        for (int tile = 0; tile < int(area.word.order.size()); tile++)
            if (area.tile(tile).parent()->get<Button>()->interactable()) return area.LetterTileClicked(tile);
    };
    tapWhatIsOffered();
    tapWhatIsOffered();
    // The lesson must offer again what was taken back. As many taps as the word has letters are
    // enough even if both letters returned.
    area.AnswerLetterClicked(0);
    for (size_t i = 0; i < area.word.order.size(); i++) tapWhatIsOffered();
    EXPECT_TRUE(area.IsCompleted());
}

TEST_F(MinigameSceneTest, JumbledLevelsGoOnAboveTheLastOneOfTheFile)
{
    SceneObject::create("Host").add<MinigameManager>().currentPlayerLevel = 5000;
    open("WordJumble");
    EXPECT_FALSE(WordJumbleGameplayController::Instance()->getWordAreas().empty());
}

TEST_F(MinigameSceneTest, TheHintButtonShowsThePriceThatComesLateFromTheServer)
{
    // The host picks its game by this number and loads the scene itself, so there is no open()
    // here.
    preferences().setInt("fbg_mini",
                         App::Configuration()->minigamesConfig->GetMiniGameById("WordJumble")->deeplinkIndex);
    auto& host = SceneObject::create("Host").add<MinigameManager>();
    pass(0.1f);
    // The button already exists with its old price when the knobs come in, so it has to be updated
    // and not just filled at the start.
    host.UpdateGameplayDataFromKnobs(
        JsonDictionary(*Json::parse(R"({"wordjumble": {"econ": {"h_p": 75}}})")));
    const auto words = WordJumbleGameplayController::Instance()->hintButton->object().allBelow<Text>(true);
    EXPECT_TRUE(std::any_of(words.begin(), words.end(), [](Text* shown) { return shown->text() == "75"; }));
}
