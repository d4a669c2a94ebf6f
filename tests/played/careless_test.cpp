// One seed for each game. To try many, as after a change to screens or windows:
//     CARELESS_SEEDS=1-30 build/tests --gtest_filter='*Careless*'
// A failure names a file with the commands that bring it about in build/drive.

#include "local_server/game_server.h"
#include "tests/played/careless_player.h"

#include <fstream>
#include <gtest/gtest.h>

namespace {

struct CarelessGame {
    const char* edition;
    const char* progress;    // the preference that changes with each win
    std::vector<int> levels; // to begin at: tutorials, first hints, ends of chapters
};

// Without the variable this is seed 1 alone. "1-30" gives 1 to 30, and "7" gives just 7, because
// the last is raised to the first.
std::pair<unsigned, unsigned> carelessSeeds()
{
    unsigned first = 1, last = 0;
    if (const char* range = std::getenv("CARELESS_SEEDS")) std::sscanf(range, "%u-%u", &first, &last);
    return {first, std::max(first, last)};
}

void keepStory(const std::string& name, unsigned seed, const std::string& opening,
               const CarelessPlayer& player)
{
    // On Linux this link leads to the running program, so the story is put beside it, whatever the
    // working directory is.
    const auto file = std::filesystem::read_symlink("/proc/self/exe").parent_path() /
                      ("careless-" + name + "-" + std::to_string(seed));
    // The opening was sent before there was a player, so it isn't in their story and has to be
    // written ahead of it.
    std::ofstream(file) << "patience 5\nwait settings 20\nstep 1\n" << opening << "\n" << player.story();
    // The size is the one that the player takes the window to have at first. With another, the
    // same blind touches would land elsewhere.
    ADD_FAILURE() << "build/drive --size 270x480 --seed " << seed << " --edition " << name << " < "
                  << file.string();
}

// GoogleTest finds this by its name and prints the edition where it would otherwise show the bytes
// of the struct.
void PrintTo(const CarelessGame& game, std::ostream* out) { *out << game.edition; }

class PlayedCarelessly : public testing::TestWithParam<CarelessGame> {};

} // namespace

TEST_P(PlayedCarelessly, AGameStaysPlayableAndKeepsWhatWasWon)
{
    const CarelessGame& played = GetParam();
    const auto [first, last] = carelessSeeds();
    for (unsigned seed = first; seed <= last && !HasFailure(); seed++) {
        // The game and the player share the seed, so that one number is enough to repeat the whole
        // run.
        PlayedGame game(played.edition, {"--seed", std::to_string(seed)});
        // The words in front keep this from ever being empty, even when the preference isn't set
        // yet. An empty text means to the player that no progress has been noted so far.
        const auto progress = [&] { return "at " + game.maybe(std::string("pref ") + played.progress); };
        // The seeds take turns with the levels. Of {1, 19, 5, 36}, seed 1 begins at 19, seed 2 at
        // 5 and seed 4 at 1.
        const int level = played.levels[seed % played.levels.size()];
        const std::string opening = level > 1 ? "play " + std::to_string(level) : "step";
        game(opening);

        CarelessPlayer player(game, seed, progress);
        player.fumble(120);
        EXPECT_TRUE(player.finishLevel());

        // What was reached and earned must be in the save already, as the restart comes without a
        // further step.
        const std::string reached = progress();
        const int coins = player.coins();
        game.restart();
        EXPECT_EQ(progress(), reached);
        EXPECT_EQ(player.coins(), coins);
        // Comes after the checks of the restart, so that a failure there keeps its story as well.
        // The restart itself isn't among the commands.
        if (HasFailure()) keepStory(played.edition, seed, opening, player);
    }
}

// With no prefix here and the edition as the name of each row, a single game can be picked by a
// filter on its edition.
INSTANTIATE_TEST_SUITE_P(, PlayedCarelessly,
                         testing::Values(CarelessGame{"Marrowlight", "player_level", {1, 19, 5, 36}},
                                         CarelessGame{"Quendle", "player_level", {1, 19, 5, 36}},
                                         CarelessGame{"Tindlebrook", "player_level", {1, 20, 4, 38}},
                                         CarelessGame{"Vorrowick", "player_level", {1, 20, 4, 38}},
                                         CarelessGame{"Oakumbry", "player_level", {1, 7, 2, 13}},
                                         CarelessGame{"Cobblerush", "player_level", {1, 20, 4, 38}},
                                         CarelessGame{"Halvorine", "player_level", {1, 12, 4, 20}},
                                         CarelessGame{"Duskembly", "player_level", {1, 13, 3, 9}},
                                         CarelessGame{"Numbrelle", "player_machine_ranks", {1}}),
                         [](const auto& row) { return std::string(row.param.edition); });

// A card is finished when it has been on the table and is gone again.
TEST(PlayedScratchCardsCarelessly, StayPlayable)
{
    const auto [first, last] = carelessSeeds();
    for (unsigned seed = first; seed <= last && !HasFailure(); seed++) {
        // Made before the game, so it is destroyed after it and answers to the end. Port 0 lets
        // the system choose a free one, which start() returns.
        game_server::GameServer server;
        PlayedGame game("Glintcard", {"--seed", std::to_string(seed), "--server",
                                      "http://localhost:" + std::to_string(server.http.start(0))});
        int cards = 0;
        bool onTable = false;
        CarelessPlayer player(game, seed, [&] {
            // std::exchange stores whether there are moves now and returns whether there were any
            // at the last call. Only the change from some to none counts: none, some, some, none
            // makes one card. This works because the player asks for the progress around each
            // command, so a card's time on the table is noticed.
            if (std::exchange(onTable, !game.maybe("moves").empty()) && !onTable) cards++;
            return std::to_string(cards);
        });
        player.fumble(60);
        EXPECT_TRUE(player.finishLevel());
        if (HasFailure()) keepStory("Glintcard", seed, "step", player);
    }
}

TEST(PlayedMinigamesCarelessly, StayPlayable)
{
    const auto [first, last] = carelessSeeds();
    for (unsigned seed = first; seed <= last; seed++)
        for (const std::string id : {"Whack", "Vudi2Zivodi", "ImageQuiz", "SnakeBlock", "TwistyArrow",
                                     "WordJumble", "WordBalloons", "WordDrop", "WordBubbles", "WordFill",
                                     "EmojiMatch", "WordMemory", "WordQuiz", "WordChain", "WordLadder"}) {
            SCOPED_TRACE(id);
            PlayedGame game("Marrowlight", {"--seed", std::to_string(seed)});
            // The number runs from 3 to 5 with the seed: seed 1 gives 4, seed 2 gives 5 and seed 3
            // gives 3.
            const std::string opening = "minigame " + id + " " + std::to_string(3 + seed % 3);
            game(opening);
            // The label isn't on every screen. Keeping the highest number seen stops the progress
            // from changing when the label goes away or shows a lower level.
            int highest = 0;
            const auto progress = [&] {
                const std::string bar = game("find \"LVL \"");
                // Five characters are skipped, the tab and "LVL ", so that atoi begins at the
                // digits.
                if (const size_t at = bar.find("\tLVL "); at != std::string::npos)
                    highest = std::max(highest, std::atoi(&bar[at + 5]));
                return std::to_string(highest);
            };

            CarelessPlayer player(game, seed, progress);
            if (id != "Vudi2Zivodi") player.pace = 0; // whose tiles can't be caught on their way back
            // A tap there would leave the minigame.
            player.avoided.push_back("home");
            player.fumble(40);
            // Lets running animations end before the label is looked for. Otherwise a screen in
            // transition could pass for having left the game.
            player.act("step 3");
            if (!game.shows("LVL ")) player.act("minigame " + id); // a key has led home
            EXPECT_TRUE(player.finishLevel());
            // The first failure ends the whole test, with the remaining minigames and seeds left
            // out.
            if (HasFailure()) return keepStory("Marrowlight", seed, opening, player);
        }
}
