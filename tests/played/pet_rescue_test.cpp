/*
 * Plays a word game whose levels end with the adoption of a pet, and checks its tutorial, its
 * prices, its shelter and its level editor. nextMoves() waits until the board takes moves, and
 * win() builds on it to finish a level and adopt the pet, which leaves the game where SWAP and
 * NEXT LEVEL are offered. Results are read from the screen with shows() and from the stored
 * preferences with "pref". After a restart both can only come from what had been saved before the
 * kill.
 */
#include "engine/base/values/text.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

// What the board can be told to do, as soon as it takes moves.
static std::vector<std::string> nextMoves(PlayedGame& game)
{
    // 40 rounds of "step 0.25" let the game go on by 10 at most. Once "ADOPT A PET" is shown the
    // level is over, so waiting longer would be pointless. Either way the caller gets an empty
    // list, not a failed test.
    for (int i = 0; i < 40 && !game.shows("ADOPT A PET"); i++) {
        // While the board is not ready the command may be refused, which operator() would count as
        // a failure. tries() tells only whether it worked, so the command is given again for its
        // text.
        if (game.tries("moves"))
            if (auto moves = split(game("moves"), "\n", EmptyParts::Drop); !moves.empty()) return moves;
        game("step 0.25");
    }
    return {};
}

// Spells words until the level has been won, however often it takes, and goes on to the next one.
static void win(PlayedGame& game)
{
    // The limit keeps a level that can't be won from looping for ever. After 100 turns the tap on
    // "ADOPT A PET" below goes through operator() and fails the test.
    for (int turn = 0; turn < 100 && !game.shows("ADOPT A PET"); turn++) {
        if (game.tries("tap \"TRY AGAIN\"")) game("step 1");
        // The list is fetched once for the whole turn. If it is empty, the turn merely steps on
        // and looks again.
        for (const auto& move : nextMoves(game)) game(move);
        game("step 0.5");
    }
    game("step 2");
    game("tap \"ADOPT A PET\"");
    game("step 0.4");
}

TEST(PlayedPetRescue, LeadsANewPlayerThroughTheFirstLevels)
{
    PlayedGame game("Oakumbry");
    game.tap("PLAY");
    game("wait \"Tap letters to create words\" 10");
    game("step 0.5");
    EXPECT_FALSE(game.tries("tap Columns/N")); // only the first letter of the word can be tapped
    EXPECT_FALSE(game.tries("tap menu"));      // it would open in the middle of the level
    for (const char* letter : {"P", "A", "N"}) {
        game(std::string("tap Columns/") + letter + "#1");
        game("step 0.5");
    }
    game("tap Submit");
    game("step 6");
    win(game);
    EXPECT_NE(game("pref okb_shelter_data"), "");
    game("tap \"NEXT LEVEL\"");
    game("wait \"BE QUICK!\" 10");
    game("step 1");
    EXPECT_FALSE(game.tries("tap hint"));
    game("tap CONTINUE");
    game("step 1");
    EXPECT_EQ(game("touchable").find("/hint"), std::string::npos); // not yet
    win(game);
    game("tap \"NEXT LEVEL\"");
    game("wait \"SKIP AHEAD\" 10");
    EXPECT_TRUE(game.shows("Level 3"));
    game("step 0.5");
    game("tap \"SKIP AHEAD\"");
    game("wait \"Level 50\" 10");
}

TEST(PlayedPetRescue, FindsEverythingAgainAfterACrashInALevel)
{
    PlayedGame game("Oakumbry");
    game("play 7");
    // Called for its waiting alone: the option that follows needs a board that is in play.
    nextMoves(game);
    game("option CompleteLevel");
    win(game);
    game("tap SWAP"); // costs coins
    game("step 0.4");
    game("tap \"NEXT LEVEL\"");
    game("wait \"Level 8\" 10");
    nextMoves(game);
    game("tap Hint");
    game("step 0.5");
    const std::string pets = game("pref okb_shelter_data");
    EXPECT_TRUE(game.shows("260")); // 500 less the swap and the hint

    game.restart();
    EXPECT_TRUE(game.shows("Level 8"));
    EXPECT_TRUE(game.shows("260"));
    EXPECT_EQ(game("pref okb_shelter_data"), pets);
    game("tap PLAY");
    EXPECT_FALSE(nextMoves(game).empty());
    EXPECT_TRUE(game.shows("Level 8"));
}

TEST(PlayedPetRescue, AHintIsPaidForOnceForEachTurn)
{
    PlayedGame game("Oakumbry");
    // A hint that is charged takes 120 coins, so the expected balances go from 380 to 260 to 140.
    // The same figure twice means that the hint belonged to a turn already paid for, even across a
    // restart.
    const auto hintFor = [&](const std::string& coins) {
        game("tap Hint");
        game("step 0.3");
        // The answer keeps the line end that the program printed, so the expected text needs one
        // too.
        EXPECT_EQ(game("pref player_credits"), coins + "\n");
    };
    game("play 27");
    nextMoves(game);
    hintFor("380");
    hintFor("380");
    game.restart();
    game.tap("PLAY");
    nextMoves(game);
    hintFor("380");
    // Submitting ends the turn, so the next hint has to be charged again.
    game("tap Submit");
    nextMoves(game);
    hintFor("260");
    game("option CompleteLevel"); // without the word that it shows
    game("step 6");
    game.restart();
    game.tap("PLAY");
    nextMoves(game);
    hintFor("140");
}

TEST(PlayedPetRescue, OffersRoomAtOnceWhenASwapFindsTheShelterFull)
{
    PlayedGame game("Oakumbry");
    game("play 7");
    nextMoves(game);
    // The pets are given before the level is won, so that the shelter is already full when SWAP is
    // tapped.
    for (int pet = 0; pet < 11; pet++) game("option GiveRandomPet");
    game("option CompleteLevel");
    win(game);
    game("tap SWAP");
    game("step 1");
    EXPECT_FALSE(game.shows("NEXT LEVEL"));
    EXPECT_TRUE(game.shows("SHELTER FULL"));
    game.tap("close");
    game("wait \"Level 8\" 10");
}

// Each of these buttons makes way for another one at the same place, which costs something.
TEST(PlayedPetRescue, ADoubleClickPressesOneButtonOnly)
{
    PlayedGame game("Oakumbry");
    const auto doubleClick = [&](const std::string& button) {
        // The place is the last of the tab-separated fields in the first line found. It is looked
        // up once, before the first tap, so that the second tap hits the same spot even if another
        // button has taken it over by then.
        const std::string place = split(split(game("find \"" + button + "\""), "\n")[0], "\t").back();
        game("tap " + place);
        game("step 0.1");
        game("tap " + place);
        game("step 3");
    };
    game("play 7");
    nextMoves(game);
    game("option CompleteLevel");
    // win() can't be used here, because it would tap the button that is to be double-clicked.
    game("wait \"ADOPT A PET\" 20");
    game("step 2");
    doubleClick("ADOPT A PET");
    EXPECT_TRUE(game.shows("NEXT LEVEL")) << "the pet is to be seen";
    game.restart();
    game("step 3");
    // Read after the restart, so that the comparison below covers nothing but the double click on
    // "SHELTER".
    const std::string pets = game("pref okb_shelter_data");
    doubleClick("SHELTER");
    EXPECT_TRUE(game.shows("FIND HOMES"));
    EXPECT_EQ(game("pref okb_shelter_data"), pets);
}

TEST(PlayedPetRescue, KeepsWhatTheEditorSaved)
{
    PlayedGame game("Oakumbry");
    // Used before and after the restart: the second visit to the editor has to find the letters
    // that the first one saved.
    const auto edit = [&] {
        game("step 2");
        game("option GoToLevelEditMode");
        game("wait ColumnButton 20");
    };
    game("play 7");
    edit();
    game("tap ColumnButton#1");
    game("step 0.5");
    game("tap Column/well#1");
    game("type ZQ-");
    game("key Return");
    game.tap("close");
    game("wait ColumnButton 20");
    game.tap("Save");
    game("step 0.5");
    EXPECT_FALSE(game.shows("Save")) << "nothing differs from the file any more";

    game.restart();
    edit();
    game("tap ColumnButton#1");
    game("step 0.5");
    EXPECT_TRUE(game.shows("initial letters: ZQ-"));
}

TEST(PlayedPetRescue, TheShelterCoversTheLobbysButtons)
{
    PlayedGame game("Oakumbry");
    game("step 2");
    game.tap("SHELTER");
    game("step 3");
    // Lines that start with "Canvas/" are taken for the lobby's own buttons. With the shelter open
    // none of them may be listed as touchable.
    for (const std::string& line : split(game("touchable"), "\n", EmptyParts::Drop))
        EXPECT_FALSE(line.starts_with("Canvas/")) << line;
}
