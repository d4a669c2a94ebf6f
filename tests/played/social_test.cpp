/*
 * Drives the game through what reaches it from outside: invitations, a lost network, links with
 * coins, a new version, the next day and banners. Tests that need a server hand the fixture's
 * online options to the game, and the one about updates starts its own server on a folder it can
 * write to. The others run without the server options and set the date or the developer mode
 * instead.
 */
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <fstream>
#include <unistd.h>

using testing::HasSubstr;

namespace {

class PlayedSocial : public testing::Test {
protected:
    // Declared before the options, whose initializer starts it and puts the port into the address.
    game_server::GameServer server;
    const std::vector<std::string> online{"--server",
                                          "http://localhost:" + std::to_string(server.http.start(0))};
};

} // namespace

TEST_F(PlayedSocial, TheInvitationOpensOnlyWhenItIsAskedFor)
{
    PlayedGame game("Marrowlight", online);
    game.tap("settings");
    game.tap("INVITE FRIENDS");
    game.tap("E-MAIL");
    game("step 2");
    game.tap("OK");
    EXPECT_THAT(game("plugin SharePlugin sendEmail"), HasSubstr("/?a=1001"));
    game("pause"); // coming back, the app looks for the network again
    game("resume");
    game("step 3");
    EXPECT_FALSE(game.shows("INVITE FRIENDS"));
}

TEST_F(PlayedSocial, WithoutANetworkTheSettingsMakeWayForAMessageAndComeBack)
{
    PlayedGame game("Marrowlight", online);
    game("step 3");
    game("network off");
    game.tap("settings");
    game.tap("INVITE FRIENDS");
    game("wait \"INTERNET REQUIRED\" 10");
    game("step 0.5");
    game.tap("OK");
    game("wait \"INVITE FRIENDS\" 3");
}

TEST_F(PlayedSocial, AnInstallationThroughAnInvitationIsRegistered)
{
    // The inviter plays first on the fresh server, because the label below names 1001, the number
    // under which these tests find a server's first player.
    PlayedGame inviter("Marrowlight", online);
    inviter("step 3");
    PlayedGame guest("Marrowlight", online);
    guest("step 3");
    guest("attribution label 1001"); // later than the server's word that nobody waits for this device
    guest.tap("PLAY");
    guest("step 5");
    EXPECT_EQ(guest("pref lvfi_is_invited"), "1\n");
}

TEST_F(PlayedSocial, TheCoinsOfALinkOutliveAKillAndComeOnce)
{
    PlayedGame game("Marrowlight");
    const auto follow = [&] {
        game("link eyJjcmVkaXRzIjo3NywgIm9uZXRpbWVrZXkiOiJrMSJ9"); // {"credits":77, "onetimekey":"k1"}
        game("pause");
        game("resume");
    };
    follow();
    // A second later nothing is offered yet, so the restart falls between following the link and
    // collecting; the coins must have been kept on disk.
    game("step 1");
    EXPECT_FALSE(game.shows("COLLECT"));
    game.restart();
    game("wait COLLECT 10");
    game.tap("COLLECT");
    game("step 5");
    // A new player's 500 coins and the link's 77 make 577.
    EXPECT_TRUE(game.shows("577"));

    game.restart();
    // The same link with the same key k1 must bring nothing the second time.
    follow();
    game("step 9");
    EXPECT_FALSE(game.shows("COLLECT"));
}

TEST_F(PlayedSocial, TheFirstNewVersionThatTheServerNamesIsOffered)
{
    // The process number keeps test runs at the same time out of each other's folder.
    const auto folder =
        std::filesystem::temp_directory_path() / ("lorvane-update-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    {
        // The inner block ends the game and the server before their folder is removed.
        game_server::GameServer tuned(folder);
        PlayedGame game("Marrowlight",
                        {"--server", "http://localhost:" + std::to_string(tuned.http.start(0))});
        game("step 3");
        // The stream is a temporary that closes at the end of the statement, so the file is
        // complete before the restart.
        std::ofstream(folder / "knobs.json") << R"({"update_prompt": {"android_version_code": "9.0 force"}})";
        game.restart();
        game("wait UPDATE 10");
    }
    std::filesystem::remove_all(folder);
}

TEST_F(PlayedSocial, WhoComesBackTheNextDayIsCounted)
{
    PlayedGame game("Numbrelle", {"--now", "2026-03-10T12:00:00Z"});
    game("wait MASTER 10");
    // The clock stands at the 10th of March, so the next day to be counted is the 11th.
    EXPECT_THAT(game("pref ChallengeTrackerLoginNext"), HasSubstr("11"));
}

TEST_F(PlayedSocial, TheBannerFollowsTheScreensOfOneScene)
{
    PlayedGame game("Numbrelle", {"--developer"});
    game("wait MASTER 10");
    for (int i = 0; i < 3; i++) game("option MasterLevelUp10");
    game("ads banners");
    // Banners are switched on, yet this screen shows none; the next one of the same scene must.
    EXPECT_FALSE(game.shows("Advertisement"));
    game.tap("APPRENTICE");
    game("wait Advertisement 5");
}
