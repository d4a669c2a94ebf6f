/*
 * Checks what all minigames share: climbing levels, saving checkpoints, prices and ranks from the
 * server, and how a minigame's sound and windows get along with the rest of the app. Most tests
 * use a host without a scene. They set its rank and checkpoint, restart it so that the level
 * follows from them, and then report won levels one by one until a checkpoint window is due. Knobs
 * reach the host either as a server reply or directly, and they may arrive in the middle of a
 * game.
 */
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/minigames_knobs_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/windows/window_manager.h"
#include "tests/minigames/minigame_scene.h"

namespace {

// A host for the game "Words", with a second game beside it to show that their saved data is kept
// apart.
class MinigameHostTest : public PlayerTest {
protected:
    MinigameHostTest()
    {
        App::Configuration()->minigamesConfig->minigames = {
            {.id = "Other", .deeplinkIndex = 1},
            {.id = "Words", .name = "Words", .dlcPack = "words", .deeplinkIndex = 3}};
        // Matches the deeplinkIndex of "Words", which makes it the host's game.
        preferences().setInt("fbg_mini", 3);
        // The knobs are static and would carry over from the test before.
        MinigamesKnobsManager::rawKnobs.clear();
        host = SceneObject::create("Host").add<MinigameManager>();
    }
    // Sets no level itself: the restart works it out from rank and checkpoint, so both must be in
    // place and saved before it.
    void standAt(int rank, int checkpoint)
    {
        host->currentPlayerData.rankIndex = rank;
        host->currentPlayerData.checkpointLevel = checkpoint;
        host->SaveCurrentPlayerData();
        host->HandleGameRestart();
    }
    Ref<MinigameManager> host;
};

} // namespace

TEST_F(MinigameHostTest, ClimbsFromCheckpointToCheckpointAndRankToRank)
{
    struct Case {
        int rank, checkpoint, wins; // where a play starts, and how many levels are won
        bool window;                // after the last one
        int level, newRank, newCheckpoint;
    };
    // Checkpoints count from the start of their rank, and a rank spans 100 levels here. Rank 0 at
    // checkpoint 75 with 25 wins reaches 100, which is rank 1 at checkpoint 0. The last rank has
    // nothing above it: 500 + 75 + 25 would be 600, so the player is put back to 500.
    const Case cases[] = {
        {0, 0, 4, false, 4, 0, 0},    {0, 0, 5, true, 5, 0, 5},   {0, 5, 9, false, 14, 0, 5},
        {0, 75, 25, true, 100, 1, 0}, {1, 0, 5, true, 105, 1, 5}, {5, 75, 25, true, 500, 5, 0},
    };
    for (const Case& c : cases) {
        standAt(c.rank, c.checkpoint);
        bool window = false;
        for (int i = 0; i < c.wins; i++) window = host->HandleLevelComplete();
        EXPECT_EQ(window, c.window);
        EXPECT_EQ(host->currentPlayerLevel, c.level);
        EXPECT_EQ(host->currentPlayerData.rankIndex, c.newRank);
        EXPECT_EQ(host->currentPlayerData.checkpointLevel, c.newCheckpoint);
    }
}

TEST_F(MinigameHostTest, ALostGameGoesBackToTheCheckpointThatWasSaved)
{
    // Seven wins pass the checkpoint at 5 but not the next one, so the two levels above it are
    // lost on a restart.
    for (int i = 0; i < 7; i++) host->HandleLevelComplete();
    EXPECT_EQ(preferences().getText("Words"), R"({"rank":0,"checkpoint":5,"cps_reached":1})");
    host->HandleGameRestart();
    EXPECT_EQ(host->currentPlayerLevel, 5);
    EXPECT_EQ(MinigameManager::LoadMiniGameData("Words").checkpointLevel, 5);
    EXPECT_EQ(MinigameManager::LoadMiniGameData("Other").checkpointLevel, 0);
}

TEST_F(MinigameHostTest, TheServerSetsPricesAndRanks)
{
    const auto reply =
        Json::parse(R"({"success": true, "data": {"knobs": {"words": {"econ": {"c_p": 40, "h_p": "many",
        "ranks": [{"level": 0, "pct": 50, "name": "None", "checkpoints": ["2", 4]},
                  {"level": 4, "name": "Gold", "checkpoints": [3]}]}}}}})");
    // Each continue already paid for adds 25 to the price, so two of them make 40 + 2 * 25 = 90.
    // The checkpoint "2" is written as text and still counts, as the window after the second win
    // shows. The top is level 4 plus checkpoint 3, which makes 7.
    MinigamesKnobsManager::OnEconDataRequestComplete("", *reply);
    EXPECT_EQ(host->GetCurrentContinueCost(), 40);
    host->numCoinContinuesUsed = 2;
    EXPECT_EQ(host->GetCurrentContinueCost(), 90);
    EXPECT_EQ(host->GetCurrentHintCost(), 120); // what can't be read changes nothing
    EXPECT_FALSE(host->HandleLevelComplete());
    EXPECT_TRUE(host->HandleLevelComplete());
    EXPECT_EQ(host->GetMaximumPlayerLevel(), 7);

    // They are there at the next start, and a failed reply keeps them. A saved rank that is no more is the
    // last one.
    MinigamesKnobsManager::rawKnobs.clear();
    MinigamesKnobsManager::OnEconDataRequestComplete("", *Json::parse(R"({"success": false, "data": {}})"));
    EXPECT_TRUE(MinigamesKnobsManager::GetKnobs().Contains("words"));
    // The server sent only ranks 0 and 1, so rank 4 ends up at rank 1.
    standAt(4, 0);
    EXPECT_EQ(host->GetCurrentRank().rankName, "Gold");
}

TEST_F(MinigameHostTest, NoPriceFromTheServerPaysThePlayer)
{
    // Negative numbers are refused and leave the value as it was, while a price of 0 is accepted
    // and makes the continue free.
    host->UpdateGameplayDataFromKnobs(JsonDictionary(
        *Json::parse(R"({"words": {"econ": {"h_p": -500, "c_p": 0, "c_i": -1, "cn_rwd": -2}}})")));
    EXPECT_EQ(host->hintCost, 120);
    EXPECT_EQ(host->continueCost, 0);
    EXPECT_EQ(host->continueIncrement, 25);
    EXPECT_EQ(host->checkpointReward, 2);
}

TEST_F(MinigameHostTest, AnotherCheckpointComesWhateverRanksTheServerSends)
{
    struct Case {
        const char* ranks;
        int wins, level; // from level 75 to the next window, and where the player stands then
    };
    // With new ranks, level 75 is 25 levels into the rank that starts at 50, so its checkpoint 30
    // is 5 wins away at 80. Above a top of 20 the climb starts over and stops at 5. In the gap
    // between 5 and 90 the next rank's start serves as the checkpoint. A rank without checkpoints
    // voids the whole list, so 100 is still next.
    const Case cases[] = {
        {R"([{"level": 0, "checkpoints": [5, 20, 50]}, {"level": 50, "checkpoints": [5, 30, 50]}])", 5, 80},
        {R"([{"level": 0, "checkpoints": [5, 20]}])", 5, 5},                                  // above the top
        {R"([{"level": 0, "checkpoints": [5]}, {"level": 90, "checkpoints": [5]}])", 15, 90}, // a gap
        {R"([{"level": 0}, {"level": 50, "checkpoints": [5]}])", 25, 100},                    // refused
    };
    for (const bool restarted : {false, true})
        for (const Case& c : cases) {
            // Ranks taken over in the case before must not count in this one.
            host->currentRankData = {};
            standAt(0, 75);
            host->UpdateGameplayDataFromKnobs(JsonDictionary(
                *Json::parse(R"({"words": {"econ": {"ranks": )" + std::string(c.ranks) + "}}}")));
            if (restarted) host->HandleGameRestart();
            EXPECT_GT(host->GetLevelsToNextCheckpoint(), 0) << c.ranks;
            // The winning level that opens the window is counted too. The limit turns a checkpoint
            // that never comes into a failure instead of an endless loop.
            int wins = 1;
            while (wins < 200 && !host->HandleLevelComplete()) wins++;
            EXPECT_EQ(wins, c.wins) << c.ranks;
            EXPECT_EQ(host->currentPlayerLevel, c.level) << c.ranks;
        }
}

TEST_F(MinigameSceneTest, OnlyOneMusicIsHeard)
{
    addAudio();
    const AudioSource& edition = *LVAudioController::Instance()->music->object().get<AudioSource>();
    open("minigame_framework");
    EXPECT_TRUE(edition.muted());
    EXPECT_TRUE(MinigameAudioController::Instance()->musicSource->isPlaying());
    Scenes::unload("minigame_framework");
    // Gives the unloading a few frames to take effect before the sound is checked.
    pass(0.1f);
    EXPECT_FALSE(edition.muted());
}

TEST_F(MinigameSceneTest, TheLobbyGetsItsPopupsWhileAMinigameIsStillLeaving)
{
    open("minigame_framework");
    EXPECT_EQ(windowsOfScene(), MinigamesWindowManager::Instance().get());
    // The minigame scene is still loaded here, so the lobby's manager must win over one that
    // exists at the same time.
    auto& lobby = SceneObject::create("Lobby").add<LVWindowManager>();
    EXPECT_EQ(windowsOfScene(), &lobby);
}
