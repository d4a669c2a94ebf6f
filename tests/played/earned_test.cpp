// What was earned stays, whoever leaves its window, and whatever ends the program before it was collected.
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

namespace {

using Commands = std::vector<std::string>;

// One way to earn something and what must be left of it. The program ends after the last command
// of way, so that command decides how far the earning had come.
struct Earned {
    const char *name, *edition;
    Commands way;       // until it is earned; the program ends there
    int coins;          // that the player has afterwards
    Commands after;     // of the next start
    const char* window; // that still has something to give; none: all is there
};

class EarnedPlayed : public testing::TestWithParam<Earned> {
protected:
    game_server::GameServer server;
};

// Fills the shelter with twelve pets, so that finishing the level leads to the offer for $0.99.
// The billing command comes right before the price is tapped: the store shows its price normally
// and only the purchase itself is held up.
Commands fullShelter(const char* billing)
{
    Commands way{"play 7", "step 4"};
    for (int pet = 0; pet < 12; pet++) way.emplace_back("option GiveRandomPet");
    for (const char* command :
         {"option CompleteLevel", "wait \"ADOPT A PET\" 20", "step 2", "tap \"ADOPT A PET\"", "wait $0.99 5",
          "step 0.5", billing, "tap $0.99", "step 1"})
        way.emplace_back(command);
    return way;
}

} // namespace

TEST_P(EarnedPlayed, OutlivesItsWindow)
{
    const Earned& earned = GetParam();
    server.documents.put("daily_bonus", "1001", {{"day", game_server::now() / 86400}}); // collected today
    PlayedGame game(earned.edition, {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("step 3");
    for (const std::string& command : earned.way) game(command);
    game.restart();
    for (const std::string& command : earned.after) game(command);
    // Read after the commands of the next start, since a late payment only arrives during them.
    // stoi stops at the line end of the reply.
    EXPECT_EQ(std::stoi(game("pref player_credits")), earned.coins);
    if (earned.window) game(std::string("wait \"") + earned.window + "\" 5");
}

// The coins are totals, not gains. From 500 at the start, a rating brings 250 and a video 25, and
// the offer adds 240 and 280 to make 1020.
static const Earned allEarned[] = {
    {"Connecting",
     "Marrowlight",
     {"play 15", "step 2", "social ann", "window LVDailyChallengeV2Popup", "step 1", "tap CONNECT",
      "step 0.05", "tap Close", "step 1"},
     1000,
     {},
     nullptr},
    {"ARating",
     "Marrowlight",
     {"play 15", "step 2", "window LVReviewPopup", "step 1", "tap \"Star 5\"", "tap SUBMIT", "step 0.5",
      "tap RATE"},
     750,
     {},
     nullptr},
    {"AWatchedVideo",
     "Marrowlight",
     {"video ready", "play 20", "step 2", "tap \"Use Hint/hint\"", "play 28", "wait WATCH 8", "step 0.5",
      "tap WATCH", "wait COLLECT 5"},
     525,
     {},
     nullptr},
    {"WhatAnOfferPromisedForALatePayment",
     "Oakumbry",
     fullShelter("billing pending"),
     500 + 240 + 280,
     {"step 3", "billing paid", "step 1"},
     "NEW HOMES"},
    {"WhatAnOfferPromisedWhenTheStoreAnswersLate",
     "Oakumbry",
     fullShelter("billing consume off"),
     500 + 240 + 280,
     {"step 4"},
     "NEW HOMES"},
};
// The name becomes part of the test's name, so it must be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(All, EarnedPlayed, testing::ValuesIn(allEarned),
                         [](const auto& test) { return std::string(test.param.name); });
