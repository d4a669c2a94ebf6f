/*
 * Plays the word search through its controller on a small fixed board and checks finding words,
 * hints, stars, modes, saves and the hidden words of later levels. begin() builds the controller,
 * grid and list anew, and a save is picked up there; play() then puts the fixed level in place of
 * what was loaded. A second begin() without play() therefore stands for leaving the game and
 * coming back. Preferences, theme and chosen game are shared, so the fixture clears or restores
 * them.
 */
#include "games/word_search/play/word_search_controller.h"

#include "core/storage/c_player_prefs.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/font.h"
#include "engine/motion/tween.h"
#include "engine/storage/files.h"
#include "engine/ui/layout.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "presentation/kit/pieces.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

namespace WordSearch {
namespace {

// The controller with its grid and list, on a board of four rows: CATS, OXXG, WXOX, XDXX. DOG climbs to the
// right.
class WordSearchGame : public PlayerTest {
protected:
    Lorvanes::GameNames before = App::Game();
    Ref<WordSearchController> game;
    static inline bool copied = false; // the packaged files lie in the folder

    WordSearchGame()
    {
        // Without these two the world's steps would neither move tweens nor lay out the list.
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        App::setGame(Lorvanes::GameNames::Tindlebrook);
        useDataFolder(testing::TempDir() + "/word-search-game");
        preferences().removeAll();
        // The first test finds false here and lets the files be copied. Later ones set the key
        // again, because removeAll has just wiped it, and so spare themselves the copying.
        if (std::exchange(copied, true)) preferences().setInt(TDBDataParser::savedDataKey, 10);
        restart();
        auto theme = std::make_shared<WSColorTheme>();
        theme->highlightColors = {Color::white()};
        WSColorTheme::SetTheme(theme);
        // Comes last, since the controller is built with the game, the folder and the theme chosen
        // above.
        begin();
    }
    ~WordSearchGame() override
    {
        WSColorTheme::FlushStatics();
        App::setGame(before);
    }

    void begin()
    {
        // The former controller has to be gone before the next one is made, or two would be in the
        // scene together.
        if (game) game->object().destroyNow();
        buildTogether([&] {
            auto& canvas = SceneObject::create("Canvas");
            canvas.add<Canvas>();
            auto& made = canvas.add<WordSearchController>();
            auto& area = addArea(canvas, "Grid", {middle, {}, {800, 800}});
            auto& grid = area.add<CharacterGrid>();
            grid.gridBackground = area.add("Paper").add<Image>();
            made.characterGrid = grid;
            made.wordList = addWordList(canvas, {}, {900, 250});
            // play() chooses by index: 0 is the plain mode, 1 runs against the clock, and 2 wants
            // the words in order.
            made.modeInfos = {
                {"Classic"}, {"Timed", SortType::Random, true}, {"Ordered", SortType::Length, false, true}};
            game = made;
        });
    }
    void play(int mode = 0, bool starsCats = false)
    {
        DynamicTDBLevel level;
        level.LevelIndex = 3;
        level.Chapter = 1;
        level.LevelInChapter = 3;
        level.GridSize = 4;
        level.Category = "Pets";
        level.RequiredWords = {"CATS", "COW", "DOG"};
        Board board(4, 4);
        const char* const rows[] = {"CATS", "OXXG", "WXOX", "XDXX"};
        for (int row = 0; row < 4; row++)
            for (int col = 0; col < 4; col++) board.at({row, col}) = char16_t(rows[row][col]);
        // A placement has its first tile, then the step in rows and in columns. DOG starts at {3,
        // 1} and goes by -1 and 1 over {2, 2} to {1, 3}. CATS and COW share the C at {0, 0}.
        board.wordPlacements = {
            {"CATS", {0, 0}, 0, 1, starsCats}, {"COW", {0, 0}, 1, 0, false}, {"DOG", {3, 1}, -1, 1, false}};
        board.usedWords = {"CATS", "COW", "DOG"};
        game->SetSelectedMode(mode);
        game->ActiveMode = game->SelectedMode;
        game->ActiveLevel = LevelInfo(level);
        game->ActiveBoard = board;
        game->TimeLeft = 90;
        game->characterGrid->Setup(board);
        game->wordList->Setup(board, 0);
        game->SetActiveBoardState(BoardState::BoardActive);
    }
};

TEST_F(WordSearchGame, FindsAWordFromItsFirstLetterToItsLast)
{
    play();
    EXPECT_EQ(game->OnWordSelected({0, 3}, {0, 0}), "") << "STAC";
    EXPECT_EQ(game->OnWordSelected({0, 0}, {0, 2}), "") << "CAT";
    EXPECT_EQ(game->OnWordSelected({3, 1}, {1, 3}), "DOG");
    EXPECT_EQ(game->OnWordSelected({3, 1}, {1, 3}), "") << "once";
    // Finding a word saves the game at once, and finding the last one deletes the save, as the end
    // of the test checks.
    EXPECT_TRUE(CPlayerPrefs::HasKey(WordSearchController::SavePrefsKey));
    const int level = App::Player()->level();
    game->OnWordSelected({0, 0}, {0, 3});
    game->OnWordSelected({0, 0}, {2, 0});
    EXPECT_EQ(game->ActiveBoardState, BoardState::Completed);
    EXPECT_EQ(App::Player()->level(), level + 1);
    EXPECT_FALSE(CPlayerPrefs::HasKey(WordSearchController::SavePrefsKey));
}

TEST_F(WordSearchGame, HintsTheWordThatNeedsItMost)
{
    play();
    // The hints go round: CATS, COW and DOG get their first letter, then CATS its second. The
    // number kept for a word is the index of the last letter shown, so CATS stands at 1.
    for (int i = 0; i < 4; i++) EXPECT_TRUE(game->GiveHint(0, "", i == 0));
    EXPECT_THAT(game->HintedWords, testing::ElementsAre(testing::Pair("CATS", 1), testing::Pair("COW", 0),
                                                        testing::Pair("DOG", 0)));
    // Four hints were given, but the first was free and is not counted.
    EXPECT_EQ(game->HintsUsed, 3);
    EXPECT_TRUE(game->freeHintUsed);
    // COW had its first letter from the round above, so this shows the second and the next call
    // the third.
    game->GiveHint(0, "COW", false);
    EXPECT_FALSE(game->FoundWords.contains("COW"));
    game->GiveHint(0, "COW", false);
    EXPECT_TRUE(game->FoundWords.contains("COW")) << "the last letter finds it";
    // No hint is given while a board is still being made.
    game->SetActiveBoardState(BoardState::Generating);
    EXPECT_FALSE(game->GiveHint(0, "", false));
}

TEST(WordSearchStar, IsDrawnAlthoughTheLettersFontLacksIt)
{
    // Counts whole symbols, not bytes, since an emoji takes several bytes in UTF-8.
    const auto symbols = symbolsOf(STAR_STRING);
    EXPECT_EQ(std::count_if(symbols.begin(), symbols.end(), isEmoji), 1);
}

TEST_F(WordSearchGame, AStarredWordPaysOnce)
{
    play(0, true);
    // Read before any word is found, so that the payment can be told from what the player already
    // had.
    const Decimal coins = App::Player()->credits();
    game->HighlightWordDebugCheat(false, false); // CATS
    // The star is worth 5 coins. COW has none, so the next find adds nothing.
    EXPECT_EQ(App::Player()->credits(), coins + 5);
    game->HighlightWordDebugCheat(false, false); // COW
    EXPECT_EQ(App::Player()->credits(), coins + 5);

    // Loads the save with both words found. Showing them again must not pay for the star a second
    // time.
    begin();
    for (int frame = 0; frame < 100; frame++) world.step(0.02f); // until the found words are shown again
    EXPECT_TRUE(game->ActiveBoard->IsWordStarred("CATS"));
    EXPECT_EQ(App::Player()->credits(), coins + 5);
}

TEST_F(WordSearchGame, PlaysAgainstTheClockOrInOrder)
{
    play(1);
    game->OnWordSelected({0, 0}, {0, 3});
    // A word found in the timed mode adds five seconds to the 90 that play() sets.
    EXPECT_EQ(game->TimeLeftInSeconds(), 95);
    play(2);
    // play() does not clear the words found in the round before, and CATS would still count as
    // found.
    game->FoundWords.clear();
    EXPECT_EQ(game->OnWordSelected({0, 0}, {2, 0}), "") << "CATS comes first";
    // The order goes by length with the longest first, so COW is accepted only after CATS.
    EXPECT_EQ(game->OnWordSelected({0, 0}, {0, 3}), "CATS");
    EXPECT_EQ(game->OnWordSelected({0, 0}, {2, 0}), "COW");
}

TEST_F(WordSearchGame, ComesBackAsItWasLeft)
{
    play(1);
    game->OnWordSelected({3, 1}, {1, 3});
    game->GiveHint(0, "CATS", false);
    game->TimeLeft = 42.5f;
    game->Save();
    const std::string saved = CPlayerPrefs::GetString(WordSearchController::SavePrefsKey);
    // A position is written as row and column with a dash between them, here the first tile of
    // DOG, whose way leads upwards.
    EXPECT_THAT(saved, testing::HasSubstr(R"("startingPosition":"3-1","verticalDirection":-1)"));
    // play() is not called after this, so what follows can only come from the save.
    begin();
    EXPECT_TRUE(game->loadedCurrentLevelFromSave);
    EXPECT_EQ(game->TimeLeft, 42.5f);
    EXPECT_TRUE(game->IsTimedMode());
    EXPECT_THAT(game->FoundWords, testing::ElementsAre("DOG"));
    EXPECT_EQ(game->HintedWords["CATS"], 0);

    // Half of the text is no complete JSON, so it can't be parsed.
    CPlayerPrefs::SetString(WordSearchController::SavePrefsKey, saved.substr(0, saved.size() / 2));
    LogCapture log;
    begin();
    EXPECT_FALSE(game->ActiveBoard) << "a damaged one is left out";
    EXPECT_TRUE(log.has(LogLevel::Error, "The saved level can't be read"));
}

// The save of a solved level that was played again, by a player at level 15.
TEST_F(WordSearchGame, GoesOnWithASaveOfAnyVersionUntilThePlayerIsElsewhere)
{
    // Far from the level 3 that play() sets up, so the player's level and the level on the board
    // can't be confused.
    App::Player()->setLevel(15);
    play();
    game->OnWordSelected({3, 1}, {1, 3});
    const std::string saved = CPlayerPrefs::GetString(WordSearchController::SavePrefsKey);
    const char* const ownKey = "pp_tdb_save_player_level";
    EXPECT_TRUE(CPlayerPrefs::HasKey(ownKey));
    struct {
        // The player's level can stand in the save itself or under a key of its own; 0 means that
        // it is left out there. With neither, the save counts as the current one.
        int inSave, underOwnKey;
        bool another;
    } const cases[] = {{0, 0, false}, {0, 15, false}, {15, 0, false}, {0, 14, true}, {14, 0, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(testing::Message() << each.inSave << ", " << each.underOwnKey);
        // Each round starts from the same saved text, so a level set in one round does not reach
        // the next.
        Json save = *Json::parse(saved);
        if (each.inSave) save.set("PlayerLevel", each.inSave);
        CPlayerPrefs::SetString(WordSearchController::SavePrefsKey, save.write());
        if (each.underOwnKey)
            CPlayerPrefs::SetInt(ownKey, each.underOwnKey);
        else
            CPlayerPrefs::DeleteKey(ownKey);
        begin();
        // Even a save from another player level is loaded; it only brings the offer of another
        // level.
        EXPECT_TRUE(game->ActiveBoard);
        EXPECT_EQ(game->hasAnotherLevel(), each.another);
    }
}

TEST_F(WordSearchGame, SpreadsHiddenWordsOverTheLevelsToCome)
{
    // The last level of a chapter, so the levels to come are the twenty of the next one, 141 to
    // 160.
    App::Player()->setLevel(140);
    game->GenerateMysteryLevelInfo(0);
    int grown = 0;
    std::set<int> entries;
    for (int level = 141; level <= 160; level++) {
        const auto* hidden = game->GetHiddenWords(level);
        ASSERT_TRUE(hidden);
        entries.insert(hidden->myDataIndex);
        grown += hidden->myIncrement;
    }
    // Twenty different entries for twenty levels: none is used twice.
    EXPECT_EQ(entries.size(), 20u);
    EXPECT_EQ(grown, 1) << "a chapter without hints hides one word more";
    EXPECT_FALSE(game->GetHiddenWords(161));
    EXPECT_FALSE(game->GetHiddenWords(120));
    const MysterLevelParsedData most({0, 5}, 141, 7, 0);
    EXPECT_EQ(most.getTotalMysteryWordIncrease(), 10);
}

} // namespace
} // namespace WordSearch
