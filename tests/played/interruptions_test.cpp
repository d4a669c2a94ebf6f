// A tap, a window or another size of the window in the middle of something.

#include "engine/base/values/text.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

namespace {

void perform(PlayedGame& game, std::initializer_list<const char*> commands)
{
    for (const char* command : commands) game(command);
}

// Of the first object that a listing names.
std::string centreOf(PlayedGame& game, const std::string& target)
{
    // A listing has one line per object, with tabs between its columns; the last column is the
    // middle, as "x,y". The text is kept as it is, so that callers can compare it literally.
    const std::string listing = game("find \"" + target + "\"");
    return split(listing.substr(0, listing.find('\n')), "\t").back();
}

// Hears out or tries all that a level begins with.
void getPastLessons(PlayedGame& game)
{
    // The number of lessons isn't known beforehand, so the eight turns always run to their end. A
    // turn taps at most one thing, the first in the list that can be tapped, and the next turn's
    // step lets the game react before it is asked again.
    for (int turn = 0; turn < 8; turn++) {
        game("step 1.5");
        for (const char* tap : {"Card/PLAY", "OK", "\"Use Hint/hint\"", "Card/close"})
            if (game.tries(std::string("tap ") + tap)) break;
    }
}

// Not a frame longer than the last move takes.
void winAtOnce(PlayedGame& game)
{
    for (int turn = 0; turn < 200; turn++) {
        // `moves` answers with one command per line. After a swipe the rest of the list is
        // dropped, and the next turn asks for a new one.
        for (const std::string& move : split(game("moves"), "\n", EmptyParts::Drop)) {
            game(move);
            if (move.starts_with("swipe")) break;
        }
        // This has to come before the step: the caller gets the game right at the winning move,
        // with none of the 0.7 passed in which the game could go on to its ending.
        if (game("moves").empty()) return;
        game("step 0.7");
    }
    ADD_FAILURE() << "the level wasn't won";
}

} // namespace

TEST(PlayedInterruptions, TheNumberPuzzleKeepsItsDifficultiesApart)
{
    PlayedGame game("Numbrelle");
    game.tap("MASTER");
    perform(game, {"step 30", "tap game/home", "step 2", "tap APPRENTICE", "step 3"});
    // Read while the other difficulty is being played, after MASTER was left. Whatever happens
    // from here on must leave this value alone.
    const std::string time = game("pref numbrelle_time_played_master");
    game("tap game/home");
    // Taps at eight moments within 0.24 of the way home, since the one that matters isn't known.
    // `tries` is used because the button may not be there yet.
    for (int frame = 0; frame < 8; frame++) {
        game("step 0.03");
        game.tries("tap MASTER");
    }
    game("step 1");
    EXPECT_EQ(game("pref numbrelle_time_played_master"), time);
}

// There is no expectation here; the check lies in the last taps, which have to find their buttons.
// The level is completed 0.1 after the tap on home, so its ending starts while the board is
// already being left.
TEST(PlayedInterruptions, TheNumberPuzzleTakesInputAfterAnEndingThatWasCutOff)
{
    PlayedGame game("Numbrelle", {"--developer"});
    game.tap("APPRENTICE");
    perform(game, {"step 4", "tap game/home", "step 0.1", "option CompleteLevel", "step 3", "tap APPRENTICE",
                   "step 4", "tap game/home"});
}

TEST(PlayedInterruptions, AFreeHintThatWaitedDoesNotFollowThePlayerHome)
{
    for (const char* edition : {"Cobblerush", "Vorrowick", "Tindlebrook", "Halvorine"}) {
        SCOPED_TRACE(edition);
        PlayedGame game(edition);
        // The settings open 0.1 after the level does, so the free hint has to wait behind them.
        // HOME is then tapped from that window, with the hint still due.
        perform(game, {"step 3", "play 20", "step 0.1", "window LVSettingsPopup", "step 3", "tap Card/HOME",
                       "step 3"});
        EXPECT_FALSE(game.shows("LVHintButtonDemoPopup"));
        game("tap PLAY");
        game("wait LVHintButtonDemoPopup 5"); // it isn't lost
    }
}

TEST(PlayedInterruptions, NothingIsSoldForALevelThatIsWon)
{
    struct Case {
        const char *edition, *level, *offer;
    };
    for (const auto& [edition, level, offer] :
         {Case{"Marrowlight", "play 36", "tap \"Picker Hint/hint_picker\""},
          {"Cobblerush", "play 33", "tap \"Picker Hint/hint_picker\""},
          {"Duskembly", "play 13", "tap Shuffle"}}) {
        SCOPED_TRACE(edition);
        PlayedGame game(edition);
        game(level);
        getPastLessons(game);
        // Read after the lessons, so that coins which change hands there don't count.
        const int coins = std::stoi(game("pref player_credits"));
        winAtOnce(game);
        // The button may be gone or still be there; both are fine as long as nothing is paid. No
        // step lies between the winning move and this tap.
        game.tries(offer);
        game("step 6");
        // Not an equality, because winning may add coins. std::stoi stops at the line break that
        // ends the answer of `pref`.
        EXPECT_GE(std::stoi(game("pref player_credits")), coins);
        game("tap CONTINUE"); // no picker lies over it
    }
}

TEST(PlayedInterruptions, AShuffleIsPaidOnce)
{
    PlayedGame game("Duskembly");
    game("play 15");
    getPastLessons(game);
    // The second tap follows with no step between, while the first shuffle is still under way. A
    // second payment would bring the balance below 440.
    perform(game, {"tap Shuffle", "tap Shuffle", "step 1"});
    EXPECT_EQ(game("pref player_credits"), "440\n");
}

// Some overlays are placed over a part of the board when they open. After a change of the window's
// shape, first tall and then wide, the overlay's middle must again be the middle of one of its
// targets.
TEST(PlayedInterruptions, WhatLiesOverABoardFollowsIt)
{
    struct Case {
        const char *edition, *overlay, *target;
        std::vector<const char*> opening;
    };
    const char* pick = "tap \"Picker Hint/hint_picker\"";
    const Case cases[] = {
        {"Oakumbry", "Level One/frame", "Columns/Letter", {"tap PLAY", "step 4"}},
        {"Oakumbry", "Tiles/HintPickerTile", "Columns/Letter", {"play 14", "step 6", pick, "step 1"}},
        {"Cobblerush",
         "Tiles/HintPickerTile",
         "Row/Slot",
         {"play 36", "step 3", "tap \"Use Hint/hint\"", "step 3", pick, "step 1"}},
        {"Vorrowick", "wordMask", "Input Word/Tile", {"play 12", "step 3", pick, "step 1"}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.overlay);
        PlayedGame game(each.edition);
        for (const char* command : each.opening) game(command);
        for (const char* size : {"resize 200 480", "resize 640 360"}) {
            perform(game, {size, "step 0.2"});
            // The tab and the line break tie the match to a whole last column: without them a
            // middle of "12,30" would also be found in "112,30" or "12,305".
            EXPECT_THAT(game(std::string("find \"") + each.target + "\""),
                        testing::HasSubstr("\t" + centreOf(game, each.overlay) + "\n"));
        }
    }
}

TEST(PlayedInterruptions, ThePetTutorialCanBeFollowedInAWindowOfAnotherShape)
{
    PlayedGame game("Oakumbry");
    // The tutorial's two letters are tapped in windows of opposite shapes, so a highlight or an
    // input area left at its old place would keep the second tap from its letter.
    perform(game, {"tap PLAY", "step 4", "resize 200 480", "step 0.2", "tap Columns/P#1", "step 0.5",
                   "resize 640 360", "step 0.2", "tap Columns/A#1"});
}

TEST(PlayedInterruptions, ThePetTutorialForgetsALetterThatWasTappedBeforeItCame)
{
    PlayedGame game("Oakumbry");
    game("tap PLAY");
    // Looks after every 0.03, for 6 at the most, so that the next tap comes as soon as the board
    // has moves and before the tutorial does.
    for (int turn = 0; turn < 200 && game.maybe("moves").empty(); turn++) game("step 0.03");
    perform(game, {"tap Columns/R#1", "wait \"Tap letters\" 2"});
    // The tutorial's word is PAN. An R that was still held from the early tap would spoil it.
    for (const char* target : {"Columns/P#1", "Columns/A#1", "Columns/N#1", "Submit"}) {
        game("step 0.5");
        game(std::string("tap ") + target);
    }
}

TEST(PlayedInterruptions, TheFillInGameFitsAWindowThatIsNarrowed)
{
    PlayedGame game("Halvorine");
    perform(game, {"resize 640 360", "step 1", "fillin 12", "step 3", "resize 270 480", "step 1"});
    for (const std::string& line : split(game("find Answers/Answer"), "\n", EmptyParts::Drop)) {
        // The last column is the middle, like "135,240"; std::stoi stops at the comma and gives x.
        // The bounds are those of the new width, 270.
        const int x = std::stoi(split(line, "\t").back());
        EXPECT_TRUE(x > 0 && x < 270) << line;
    }
    // Fitting the window isn't enough: the level must also be winnable there, which moves the
    // player from level 12 to 13.
    game.solve();
    EXPECT_EQ(game("pref player_level"), "13\n");
}

TEST(PlayedInterruptions, ThePetRescueKeepsAWinAndItsPetFromTheWinningWordOn)
{
    PlayedGame game("Oakumbry");
    // No step follows the completed level, so the restart cuts off its celebration. Level and pet
    // must have been stored by then.
    perform(game, {"play 7", "step 5", "option CompleteLevel"});
    game.restart();
    EXPECT_TRUE(game.shows("Level 8"));
    EXPECT_TRUE(contains(game("pref okb_shelter_data"), R"("amount":1)"));
}

TEST(PlayedInterruptions, ThePetEditorWaitsForItsBoard)
{
    PlayedGame game("Oakumbry", {"--developer"});
    perform(game, {"play 7", "step 3", "option GoToLevelEditMode", "wait Difference 10"});
    // Presses the editor's buttons for a time of 1 in all, while the board may still be on its
    // way. `tries` lets a tap miss; the wait afterwards shows that the editor still gets its
    // columns.
    for (int turn = 0; turn < 20; turn++) {
        game("step 0.05");
        for (const char* command : {"tap plus", "tap Save"}) game.tries(command);
    }
    game("wait ColumnButton 20");
}
