// Whatever testers press, wherever they are, the app goes on.
#include "engine/base/values/text.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

#include <set>

namespace {

class Tester {
public:
    explicit Tester(PlayedGame& game) : game(game) {}

    // Uses all that the open page offers, and the pages that it leads to.
    void tryPage()
    {
        const std::string page = game("option");
        if (!seen.insert(page).second) return;
        for (const std::string& line : splitLines(page)) {
            const std::string row = line.substr(0, line.find('\t'));
            if (row.empty() || row == "Back" || row == "ResetPlayer" || row == "CRASH") continue;
            game("option " + row);
            game("step 0.1");
            if (game("option") == page) continue;
            tryPage();
            game("option Back");
            if (game("option") != page) return tryPage(); // it leads to the main page
        }
    }
    size_t pages() const { return seen.size(); }

private:
    PlayedGame& game;
    std::set<std::string> seen;
};

TEST(DebugPages, EveryOptionWorksInTheLobby)
{
    for (const char* edition : {"Marrowlight", "Oakumbry"}) {
        PlayedGame game(edition, {"--developer"});
        game("wait PLAY 20");
        game("step 1");
        Tester tester(game);
        tester.tryPage();
        EXPECT_GT(tester.pages(), 6u) << edition;
    }
}

TEST(DebugPages, CompleteChapterEndsOnTheNextChaptersFirstLevel)
{
    PlayedGame game("Marrowlight", {"--developer"});
    game("play 4");
    game("step 2");
    game("option CompleteChapter");
    game("step 3");
    EXPECT_EQ(game("pref player_level"), "21\n");
}

} // namespace
