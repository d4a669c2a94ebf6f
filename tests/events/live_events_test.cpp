// The rules of the live events, apart from their screens.
#include "core/date_time_cheat.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "events/events_controller.h"
#include "events/level_challenge/level_challenge_handler.h"
#include "events/live/game_events_manager.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "events/wild_weekend/wild_weekend_handler.h"
#include "tests/player/player_fixture.h"
#include "tests/server/app_online_test.h"

#include <gmock/gmock.h>

using testing::AllOf;
using testing::Ge;
using testing::Le;

namespace {

// Drives the handlers of the live events directly, without their screens: a test builds an event,
// hands it to Init or OnDataUpdated, reports levels or pieces and looks at the counts and the
// player's credits. Time stands still at a fixed moment until a test advances it, and the random
// numbers are seeded. Much of the handlers' state is static, so tests can set it directly and it
// is shared between calls. The last test runs the whole app against a server and counts its
// requests.
class LiveEventsTest : public PlayerTest {
protected:
    const DateTime now{2026, 3, 10, 12};

    LiveEventsTest()
    {
        setSystemTime(now);
        // The economy of the level challenge below is listed under this bucket.
        player->playerBucket = "B";
        seedRandom(5);
    }
    // The clock is shared by the whole program, so it has to run again for the tests that follow.
    ~LiveEventsTest() override { followRealTime(); }

    // The data is passed as text that holds JSON, so a test can also send something unreadable.
    // The round becomes the timestamp: the same number is an update, a higher one starts the event
    // afresh.
    static GameEventRef event(const std::string& type, const std::string& data = "{}", int round = 1)
    {
        auto made = std::make_shared<GameEventV2>();
        made->init(Json::object({{"id", 7}, {"timestamp", round}, {"type", type}, {"data", data}}));
        return made;
    }
};

}

TEST_F(LiveEventsTest, MissingTimesHaveDefaultsAndLaterOnesKeepWhatWasKnown)
{
    GameEventV2 event;
    event.init(Json::object({{"id", 7}}));
    EXPECT_EQ(event.timeStart, now);
    EXPECT_EQ(event.timeEnd, now.addDays(7));
    EXPECT_EQ(event.timeExpire, event.timeEnd);
    EXPECT_TRUE(event.masterEnable);

    // Only the end is usable: 60 seconds from now. The unreadable expiry keeps its former value of
    // seven days and doesn't follow the new end, and "[1]" is valid JSON but no object, so the
    // data is null.
    event.update(Json::object({{"id", 7}, {"expire", "soon"}, {"end", 60}, {"data", "[1]"}}));
    EXPECT_EQ(event.timeEnd, now.addSeconds(60));
    EXPECT_EQ(event.timeExpire, now.addDays(7));
    EXPECT_TRUE(event.eventData.isNull());

    using Phase = GameEventV2::Phase;
    EXPECT_EQ(event.GetPhase(), Phase::Running);
    advanceSystemTime(TimeSpan::hours(1));
    EXPECT_EQ(event.GetPhase(), Phase::Ended);
    // Now eight days and an hour on, past the expiry at seven days; before that the event had
    // merely ended.
    advanceSystemTime(TimeSpan::days(8));
    EXPECT_EQ(event.GetPhase(), Phase::Remove);

    GameEventV2 restored;
    // Goes through written text, as it would in storage, and not just through a Json value.
    restored.Deserialize(Json::parse(event.Serialize().write()).value());
    EXPECT_EQ(restored.Serialize(), event.Serialize());
}

TEST_F(LiveEventsTest, PrizesOfTheLevelChallengeRunOutUnlessOneIsWon)
{
    LevelChallengeHandler challenge;
    challenge.Init(event(
        "LevelChallenge",
        R"({"economy":{"buckets":{"B":{"levels_required":2,"reward":50,"num_prizes_remaining":50}}}})"));
    const int first = LevelChallengeHandler::GetWinsRemaining();
    // The start scatters around the 50 of the data, hence a range here and for the hour's loss.
    EXPECT_THAT(first, AllOf(Ge(47), Le(52)));
    advanceSystemTime(TimeSpan::hours(1));
    EXPECT_THAT(first - LevelChallengeHandler::GetWinsRemaining(), AllOf(Ge(15), Le(40)));

    const Decimal coins = player->credits();
    challenge.OnLevelComplete(1);
    // The second of two required levels pays at once, without waiting for the window that shows
    // it.
    challenge.OnLevelComplete(1);
    EXPECT_EQ(player->credits(), coins + 50) << "the event may end now";
    advanceSystemTime(TimeSpan::days(30));
    EXPECT_TRUE(challenge.IsRewardReadyToCollect()) << "it is still to be shown";
    // Paying again when the window is shown must add nothing.
    LevelChallengeHandler::payReward();
    EXPECT_EQ(player->credits(), coins + 50);
    // Completed, but without a record of the payment: this has to count as paid, or the next level
    // would pay a second time.
    LevelChallengeHandler::ChallengeCompleted = true;
    LevelChallengeHandler::RewardIsPaid.forget(); // as an older version of the game left it
    challenge.OnLevelComplete(1);
    EXPECT_EQ(player->credits(), coins + 50);

    challenge.OnDataUpdated(event("LevelChallenge", "{}", 2)); // a new round
    EXPECT_FALSE(challenge.IsChallengeCompleted());
    EXPECT_EQ(LevelChallengeHandler::CompletedLevels, 0);
    // A late tap must not mark the new round as completed, nor pay for it.
    LevelChallengeHandler::collectReward(); // in the window of the last one
    EXPECT_FALSE(challenge.IsChallengeCompleted());
    EXPECT_EQ(player->credits(), coins + 50);
    EXPECT_EQ(LevelChallengeHandler::GetWinsRemaining(), 97); // the countdown begins
    advanceSystemTime(TimeSpan::days(30));
    EXPECT_EQ(LevelChallengeHandler::GetWinsRemaining(), 0);
}

TEST_F(LiveEventsTest, TheWeekendKeepsItsProgressWithinARound)
{
    WildWeekendHandler weekend;
    // A total of 0 would be reached before playing, so it gives way to the default of 50.
    weekend.Init(event("WildWordWeekend", R"({"economy":{"levels":0}})"));
    EXPECT_EQ(weekend.GetLevelsTotal(), 50);
    weekend.OnLevelComplete(3);
    // Still round 1: the 3 levels stay while the total changes.
    weekend.OnDataUpdated(event("WildWordWeekend", R"({"economy":{"levels":10}})"));
    EXPECT_EQ(weekend.GetLevelsComplete(), 3);
    EXPECT_EQ(weekend.GetLevelsTotal(), 10);
    // 3 - 5 stops at 0.
    weekend.HackAddLevels(-5);
    EXPECT_EQ(weekend.GetLevelsComplete(), 0);
    weekend.HandleCollectAction();
    // Once the prize is collected, further levels of this round don't count.
    weekend.OnLevelComplete(1);
    EXPECT_EQ(weekend.GetLevelsComplete(), 0);
    // A new round clears the collected mark even though its data can't be read; the total is the
    // default again.
    weekend.OnDataUpdated(event("WildWordWeekend", "nonsense", 2));
    EXPECT_FALSE(weekend.HasCollected());
    EXPECT_EQ(weekend.GetLevelsTotal(), 50);
}

TEST_F(LiveEventsTest, SpeedStagesHaveTheirLevelsAndCanBeSteppedThrough)
{
    using Speed = SpeedChallengeHandler;
    SpeedChallengeHandler speed;
    speed.Init(event("SpeedChallenge"));
    ASSERT_EQ(Speed::StageLengths().size(), size_t(Speed::LevelsPerStage));
    Speed::setPlayingSpeedChallenge(true);
    speed.OnGameSceneInit();
    EXPECT_EQ(Speed::CurrentSpeedChallengeGameLevels().size(), size_t(Speed::LevelsPerStage));
    // The list is one ahead of the index: stage 0 takes its time from entry 1, and below, stage 2
    // takes its reward from entry 3.
    EXPECT_EQ(Speed::StageRemainingSeconds, Speed::SpeedChallengeStages()[1].TimeSeconds);

    struct Case {
        int stage, level, by, thenStage, thenLevel;
    };
    // A stage has 5 levels. Level 1 and 7 more make 8, which is stage 1, level 3; one back from
    // stage 2, level 0 is stage 1, level 4. Before the very first level only the level wraps, to
    // 4, and the stage remains 0.
    for (const Case& each : {Case{0, 1, 2, 0, 3}, {2, 0, -1, 1, 4}, {0, 0, -1, 0, 4}, {0, 1, 7, 1, 3}}) {
        Speed::current_stage_index = each.stage;
        Speed::CurrentLevelInStage = each.level;
        speed.HackAddLevels(each.by);
        EXPECT_EQ(Speed::current_stage_index, each.thenStage)
            << each.stage << " " << each.level << " " << each.by;
        EXPECT_EQ(Speed::CurrentLevelInStage, each.thenLevel)
            << each.stage << " " << each.level << " " << each.by;
    }

    const Decimal coins = player->credits();
    Speed::current_stage_index = 2;
    // The last level of the stage, so that one more completes it.
    Speed::CurrentLevelInStage = 4;
    speed.OnLevelComplete(1);
    EXPECT_EQ(Speed::current_stage_index, 3);
    EXPECT_EQ(Speed::CurrentLevelInStage, 0);
    EXPECT_EQ(player->credits(), coins + Speed::SpeedChallengeStages()[3].Reward);
    speed.OnEventEnded();
    EXPECT_EQ(Speed::current_stage_index, 0);
}

TEST_F(LiveEventsTest, APuzzleIsUncoveredPieceByPiece)
{
    using Puzzle = PuzzleCollectionHandler;
    PuzzleCollectionHandler puzzle;
    // Two of 16 pieces are there, and the other picture is done already, so finishing this one
    // finishes them all.
    const std::string data = R"({"economy":{"reward":70,"puzzles":["fox","owl"]},
        "puzzles":{"current":{"word":"fox","progress":[1,1,0,0,0,0,0,0,0,0,0,0,0,0,0,0]},"completed":["owl"]}})";
    puzzle.Init(event("PuzzleCollection", data));
    EXPECT_EQ(puzzle.GetMainMenuButtonText(), "PUZZLE TIME 2/16");
    for (int piece = 3; piece <= 15; piece++) {
        Puzzle::CollectedPiecesCount = piece;
        puzzle.HandleCurrentPuzzleProgression();
        EXPECT_EQ(puzzle.GetGameButtonText(), toText(piece) + "/16");
    }
    Puzzle::CollectedPiecesCount = 16;
    puzzle.HandleCurrentPuzzleSolved();
    EXPECT_TRUE(Puzzle::RewardIsDue);
    EXPECT_EQ(Puzzle::GetCompletedPuzzlesCount(), 0); // all of them are done, and begin anew
    // Cleared by hand, as no window shows the reward here; the next scene then starts an empty
    // picture.
    Puzzle::RewardIsDue = false;
    puzzle.OnGameSceneBegan();
    EXPECT_EQ(Puzzle::CollectedPiecesCount, 0);

    puzzle.Init(event("PuzzleCollection", data)); // the same round: what is stored here holds
    EXPECT_EQ(Puzzle::CollectedPiecesCount, 0);
}

TEST_F(LiveEventsTest, APieceAfterACompletePictureBeginsTheNextOne)
{
    using Puzzle = PuzzleCollectionHandler;
    PuzzleCollectionHandler puzzle;
    puzzle.Init(event("PuzzleCollection", R"({"economy":{"reward":70,"puzzles":["fox","owl"]},
        "puzzles":{"current":{"word":"fox","progress":[1,1,1,1,1,1,1,1,1,1,1,1,1,1,1,0]}}})"));
    const Decimal coins = player->credits();
    // The sixteenth piece: true tells that the picture is complete, and the 70 coins are paid with
    // it.
    EXPECT_TRUE(puzzle.collectPiece());
    EXPECT_EQ(player->credits(), coins + 70);
    puzzle.OnGameSceneBegan(); // the next level, with the coins still to be shown
    // The window comes after the payment and must not repeat it, even with a new scene in between.
    Puzzle::payReward();
    EXPECT_EQ(player->credits(), coins + 70);

    EXPECT_FALSE(puzzle.collectPiece());
    EXPECT_EQ(Puzzle::CollectedPiecesCount, 1);
    EXPECT_EQ(Puzzle::CurrentPuzzleName.get(), "owl");
}

TEST_F(LiveEventsTest, ASpeedLevelCompletedInTheLastSecondBringsNoNewTime)
{
    using Speed = SpeedChallengeHandler;
    SpeedChallengeHandler speed;
    speed.Init(event("SpeedChallenge"));
    Speed::setPlayingSpeedChallenge(true);
    speed.OnGameSceneInit();
    Speed::StageRemainingSeconds = 0;
    speed.OnLevelComplete(1);
    speed.OnGameSceneInit();
    EXPECT_EQ(Speed::StageRemainingSeconds, 0);

    Speed::StartTimer();
    speed.OnEventEnded();
    EXPECT_FALSE(Speed::CanCountdown()); // or the next event would begin with its time used up
}

// Else they would be off until the clock has caught up, which may take years.
TEST_F(AppOnlineTest, AClockThatWasSetBackCostsLiveEventsOneRun)
{
    start();
    settle();
    // A last known time three years ahead looks just like a clock that was set back.
    preferences().setText("GameEventsTimeCheat", toText(DateTimeCheat::UtcNow().addYears(3)));
    // The first run sends no request, the second one does. The count covers the requests of both
    // runs together, so it goes from 0 to 1.
    for (const long asked : {0, 1}) {
        auto& events = SceneObject::create("Events").add<GameEventsManager>();
        // 200 frames of a sixtieth are a good three seconds of play, time enough for a request to
        // go out.
        for (int frame = 0; frame < 200; frame++) world.step(1 / 60.f);
        settle();
        EXPECT_EQ(std::ranges::count_if(
                      targets(), [](const auto& each) { return each.starts_with("GET /api/game_events"); }),
                  asked);
        events.object().destroyNow();
    }
}
