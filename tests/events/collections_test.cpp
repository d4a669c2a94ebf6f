// Goals, golden apples and the letter collection.
#include "events/alphabet/alphabet2_manager.h"
#include "events/goals/challenge_controller.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "tests/player/player_fixture.h"

#include "engine/base/random.h"
#include "engine/base/values/text.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Tries goals, golden apples and the letter collection on real components, with the fixture's
// player holding level, credits and stars. Goals are mostly read through goals(), which replaces
// the controller each time, so a value that is still there has gone through the stored record. The
// apples keep their counts in static members. The letters run on a tiny table of their own, except
// in the last test, which parses the packaged data.
class GoalsTest : public PlayerTest {
protected:
    GoalsTest() { player->setLevel(30); }

    // A new scene, and so a new controller that reads what the last one has stored.
    LVChallengeController& goals()
    {
        // The former controller goes first, so two of them don't work on the same record at once.
        if (made) made->object().destroyNow();
        made = SceneObject::create("Goals").add<LVChallengeController>();
        return *made;
    }
    static std::string shown(const ChallengeTask& task)
    {
        return task.progress.text() + "/" + task.target.text();
    }
    Ref<LVChallengeController> made;
};

}

TEST_F(GoalsTest, BeginWithTheirFirstTargets)
{
    std::vector<std::string> all;
    for (const ChallengeTask& task : goals().getAllTasks()) all.push_back(shown(task));
    EXPECT_THAT(all,
                ElementsAre("0/100", "0/1", "0/10", "0/3")); // apples, daily challenges, extra words, hints
}

TEST_F(GoalsTest, PassOverTheDailyChallengeInALanguageWithoutOne)
{
    auto& texts = SceneObject::create("Texts").add<Localization>();
    texts.setCurrentLanguage("es");
    EXPECT_EQ(goals().openTasks().size(), 3u);
    // The target is 1, so this one event reaches it. Each call of goals() makes a new controller;
    // the fourth task can reappear below only because the progress was stored.
    goals().OnDailyChallengeComplete(); // as it was before the language changed
    EXPECT_EQ(goals().openTasks().size(), 4u) << "what is reached can be collected";
    texts.object().destroyNow();
}

TEST_F(GoalsTest, CollectingPaysOnceAndRaisesTheTarget)
{
    struct Case {
        int progress;
        const char* then;
    };
    // The first target is 100. From 101 there remains 1 towards 150; from 300 there remain 300 -
    // 100 - 150 = 50 towards 200, so a single collection may pass two targets.
    for (const Case& each : {Case{101, "1/150"}, {300, "50/200"}}) {
        // Removed before the record is emptied, so that both cases begin at 0/100 with a new
        // controller.
        if (made) made->object().destroyNow();
        player->challengeData = "";
        auto& now = goals();
        EXPECT_FALSE(now.TryCompleteChallenge(ChallengeType::CollectSecondaryCurrency));
        now.OnSecondaryCurrencyGained(each.progress);
        // Read after the gain, so the difference below is the payment alone.
        const Decimal coins = player->credits();
        EXPECT_TRUE(now.TryCompleteChallenge(ChallengeType::CollectSecondaryCurrency));
        EXPECT_EQ(player->credits(), coins + 25);
        EXPECT_EQ(preferences().getText("ChallengeData"), player->challengeData); // or it would pay again
        EXPECT_EQ(shown(*goals().getChallenge(1)), each.then);
    }
}

TEST_F(GoalsTest, CountFromTheirLevelOnUnlessSwitchedOff)
{
    player->setLevel(24);
    goals().OnAnyHintUsed();
    player->setLevel(25);
    // Still the controller made at level 24: the level is looked at with each event, not just at
    // the start. The hint at 24 left no trace, so this one is the first.
    made->OnAnyHintUsed();
    EXPECT_EQ(shown(*made->getChallenge(2)), "1/3");

    // A level of -1 switches the goals off, and a reward that is no number counts as 0. Progress
    // made before stays at 1/3.
    App::getGameEcon().goalsHashes = Json::object({{"lvl", -1}, {"rew", "many"}});
    auto& off = goals();
    EXPECT_EQ(off.challengeReward, 0);
    off.OnAnyHintUsed();
    EXPECT_EQ(shown(*off.getChallenge(2)), "1/3");
    App::getGameEcon().goalsHashes = {};
}

TEST_F(GoalsTest, SurviveDamagedRecords)
{
    // No JSON at all, an object where a list belongs, and a list with a target of 0 and a bare
    // number in it: each must still give the full four tasks.
    for (const char* record :
         {"nonsense", "{}", R"([{"id":9,"pr":"1","t":"2"},{"id":2,"pr":"2","t":"0"},5])"}) {
        player->challengeData = record;
        EXPECT_EQ(goals().getAllTasks().size(), 4u) << record;
    }
}

TEST_F(PlayerTest, AStreakOfWordsPaysMoreAndMoreApples)
{
    auto& apples = SceneObject::create("Apples").add<GoldenApplesManager>();
    apples.OnGameSceneBegan();
    for (int word = 0; word < 12; word++) apples.OnValidWordSubmitted();
    EXPECT_EQ(GoldenApplesManager::earnedApples, 65);
    EXPECT_EQ(player->stars(), 65);
    apples.OnInvalidWordSubmitted();
    apples.OnValidWordHinted();
    EXPECT_EQ(player->stars(), 65);
    // One apple again, not the rate of a thirteenth word: the streak is broken by now, while the
    // largest one remains 12.
    apples.OnValidWordSubmitted();
    EXPECT_EQ(player->stars(), 66);
    EXPECT_EQ(GoldenApplesManager::largestStreak, 12);

    std::vector<std::string> praise;
    // From 6 on three words of praise take turns, so 9 sounds like 6 and 10 like 7.
    for (int streak : {2, 6, 7, 8, 9, 10}) praise.push_back(GoldenApplesManager::praiseFor(streak));
    EXPECT_THAT(praise,
                ElementsAre("AWESOME", "INCREDIBLE", "AMAZING", "SPECTACULAR", "INCREDIBLE", "AMAZING"));
}

namespace {

class LettersTest : public PlayerTest {
protected:
    Alphabet2Manager& letters = SceneObject::create("Letters").add<Alphabet2Manager>();

    LettersTest()
    {
        letters.AlphabetCollections = {{"CAT", "SEA"}, {"DOG"}};
        // Z has by far the largest share but is in no word, which the drawing test below makes use
        // of.
        letters.AlphabetLetterData = {{"A", 12}, {"T", 4}, {"C", 1}, {"S", 0.3f}, {"E", 6}, {"Z", 50}};
    }
};

}

TEST_F(LettersTest, FillTheirWordsAndPayForDuplicates)
{
    using Letters = Alphabet2Manager;
    EXPECT_EQ(letters.GetRarity("A"), Letters::COMMON);
    EXPECT_EQ(letters.GetRarity("E"), Letters::UNCOMMON); // just at the threshold
    EXPECT_EQ(letters.GetRarity("C"), Letters::RARE);
    EXPECT_EQ(letters.GetRarity("S"), Letters::SUPER);

    EXPECT_TRUE(letters.CollectTileFromBox("SEA", 2));
    EXPECT_FALSE(letters.CollectTileFromBox("SEA", 2));
    EXPECT_TRUE(letters.CollectTileFromBox("SEA", 0));
    // The word is followed by a digit for each letter, 1 where it was found: places 0 and 2 of
    // SEA. CAT has no tile yet and isn't listed.
    EXPECT_THAT(letters.GetCurrentCollectionProgress(), ElementsAre("SEA101"));
    // The base of 1000 and 1 for the duplicate; the next collection starts from 1000 again.
    EXPECT_EQ(letters.GetCurrentRewardAmount(), 1001);
    EXPECT_FALSE(letters.IsCurrentCollectionComplete());
    letters.QAHACK_CompleteCurrentCollection();
    EXPECT_TRUE(letters.IsCurrentCollectionComplete());

    letters.CompleteCurrentCollection();
    EXPECT_THAT(letters.GetCurrentCollection(), ElementsAre("DOG"));
    EXPECT_EQ(letters.GetCurrentRewardAmount(), 1000);
    letters.CompleteCurrentCollection(); // after the last one the first comes again
    EXPECT_THAT(letters.GetCurrentCollection(), ElementsAre("CAT", "SEA"));
}

TEST_F(LettersTest, AreDrawnFromTheCollection)
{
    seedRandom(3);
    // Z holds 50 of about 73 shares, so 200 draws from the whole table would hardly miss it.
    for (int i = 0; i < 200; i++) EXPECT_NE(letters.PickNextCollectionLetter(), "Z");
}

// Else a collection could never be completed.
TEST_F(LettersTest, OfAllPackagedCollectionsCanBeFound)
{
    for (const char* language : {"en", "es"}) {
        player->Properties().ab_currentCollectionBox = {"A"}; // keeps the language
        player->Properties().ab_currentLanguage = language;
        letters.ParseAlphabetData();
        EXPECT_GE(letters.AlphabetCollections.size(), 10u);
        // The free function ::letters splits a word into code points, so an accented letter is
        // looked up as one; without the colons the fixture's member would be meant.
        for (const auto& words : letters.AlphabetCollections)
            for (const std::string& word : words)
                for (const char32_t letter : ::letters(word)) {
                    const auto& known = letters.AlphabetLetterData;
                    EXPECT_TRUE(std::any_of(known.begin(), known.end(), [&](auto& each) {
                        return each.first == toUtf8(letter);
                    })) << word;
                }
    }
}
