/*
 * Plays the word-search game through text commands and checks that a new player gets through the
 * first chapter and that a killed game resumes with its board, saved state and credits. Each test
 * begins with an empty data folder; start() launches the game with a fixed time and seed and taps
 * PLAY. A second start() in the same test opens the same folder again, which is how resuming is
 * tested.
 */
#include "tests/games/driven_game.h"

#include <gmock/gmock.h>

#include <sstream>

namespace {

using testing::HasSubstr;
using testing::Not;

class WordSearchPlay : public testing::Test {
protected:
    std::filesystem::path data = std::filesystem::path(testing::TempDir()) / "word-search-play";
    std::unique_ptr<DrivenGame> game;

    WordSearchPlay() { std::filesystem::remove_all(data); }
    void start()
    {
        // Destroys the old game before the new one opens the same folder; assigning alone would
        // build the new one first.
        game.reset();
        game = std::make_unique<DrivenGame>(
            data, std::vector<std::string>{"--edition", "Tindlebrook", "--now", "2026-05-01T12:00:00Z", "--seed", "7"});
        run("wait PLAY 20");
        tapSoon("PLAY");
    }
    std::string run(const std::string& command)
    {
        const std::string answer = (*game)(command);
        EXPECT_THAT(answer, Not(HasSubstr("error:"))) << command;
        return answer;
    }
    // As soon as it answers.
    void tapSoon(const std::string& target)
    {
        std::string answer;
        for (int waits = 0; waits < 40; waits++) {
            // Calls the game directly because run() would report a refused tap as a failure. An
            // empty answer means success; otherwise it tries again after half a second, up to 40
            // times.
            if (answer = (*game)("tap " + target); answer.empty())
                return;
            run("step 0.5");
        }
        ADD_FAILURE() << answer;
    }
    std::vector<std::string> moves()
    {
        std::istringstream lines(run("moves"));
        std::vector<std::string> all;
        for (std::string line; std::getline(lines, line);)
            all.push_back(line);
        return all;
    }
    // As soon as there is a board.
    std::vector<std::string> nextMoves()
    {
        for (int waits = 0; waits < 40; waits++) {
            if (auto all = moves(); !all.empty())
                return all;
            run("step 0.25");
        }
        ADD_FAILURE() << "no board comes";
        return {};
    }
};

TEST_F(WordSearchPlay, ANewPlayerFinishesTheFirstChapter)
{
    start();
    for (int level = 1; level <= 5; level++) {
        for (const auto& move : nextMoves())
            run(move);
        // The preference holds the next level to play, so it reads 2 after level 1, even before
        // CONTINUE is tapped.
        EXPECT_EQ(run("pref player_level"), std::to_string(level + 1) + "\n");
        tapSoon("CONTINUE");
        run("step 3");
    }
    EXPECT_FALSE(nextMoves().empty());
    EXPECT_THAT(run("find \"Level 6\""), HasSubstr("Level 6"));
}

TEST_F(WordSearchPlay, AKilledGameGoesOnWhereItWas)
{
    start();
    const auto before = nextMoves();
    ASSERT_GE(before.size(), 3u);
    run(before[0]);
    run("step 0.1");
    run("tap hint");
    run("step 0.1");
    // Read after the hint and before the kill, so that the hint's effect on the save and the
    // credits must survive too.
    const std::string saved = run("pref pp_tdb_save"), coins = run("pref player_credits");
    game->kill();

    start();
    run("step 3");
    // The word found before the kill stays found, which leaves one move fewer; the hint takes no
    // move away.
    EXPECT_EQ(moves().size(), before.size() - 1);
    EXPECT_EQ(run("pref pp_tdb_save"), saved);
    EXPECT_EQ(run("pref player_credits"), coins);
    for (const auto& move : moves())
        run(move);
    EXPECT_EQ(run("pref player_level"), "2\n");
}

} // namespace
