/*
 * Drives a WordRegion through its public calls and compares what its lines show, what it pays and
 * what it stores. The fixture fills one small level, and load() builds a fresh stage with board,
 * wheel and fly layer each time, so a second load() within a test can only show what progress was
 * kept outside the board. Time moves only through play(), which steps the world by hand. The tests
 * share the pattern of load, answer or hint, then read shown() and coins(). Changes to the level
 * must be made before load(), which hands it to the board.
 */
#include "crossword/board/word_region.h"

#include "app/app.h"
#include "core/util/mono_utils.h"
#include "crossword/board/board_scene.h"
#include "crossword/board/word_region_crossword.h"
#include "crossword/hints/mega_hint.h"
#include "crossword/wheel/pan.h"
#include "crossword/wheel/text_preview.h"
#include "crossword/wheel/wheel_pieces.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/storage/files.h"
#include "engine/ui/layout.h"
#include "levels/content/mrl_data_parser.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/stage.h"
#include "presentation/themes/themes_handler.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A board on a screen without a level controller: it alone decides what happens.
class BoardTest : public PlayerTest {
protected:
    BoardTest()
    {
        // Without these two hooks world.step() would neither run the tweens nor lay the cells out,
        // and the checks on flying letters and cell sizes rest on both.
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        App::Configuration()->load(Lorvanes::GameNames::Marrowlight);
        SceneObject::create("Themes").add<ThemesHandler>();
        level.answers = "CAT|ACT|TACK";
        level.extraWords = "TAC|TA";
        level.availExtraReq = "TAC";
        level.word = "C|A|T|K";
    }
    // The chosen game is global and load() may have changed it, so it is put back for the tests
    // that follow.
    ~BoardTest() override { App::setGame(Lorvanes::GameNames::Marrowlight); }

    // As after a start of the app in the middle of the level.
    WordRegion& load(Lorvanes::GameNames game = Lorvanes::GameNames::Marrowlight)
    {
        // The game has to be chosen before the board is built and loaded, because the same level
        // is laid out as plain lines in one game and as a crossing grid in the other.
        App::setGame(game);
        // The old stage goes at once, so the board looked up through instance() below is the new
        // one.
        if (canvas) canvas->destroyNow();
        buildTogether([&] {
            canvas = addStage();
            WordRegion& made = addBoard(*canvas);
            made.textPreview = addWheel(*canvas).textPreview;
            addFlyLayer(*canvas);
        });
        board = WordRegion::instance();
        board->Load(level, canvas.get(), [this] { loads++; });
        play(0.1f);
        return *board;
    }
    void play(float seconds)
    {
        // Steps of 0.02 s, so play(0.1f) is about five frames; rounding in the repeated
        // subtraction can add one more.
        for (; seconds > 0; seconds -= 0.02f) world.step(0.02f);
    }
    // What each line shows, with dots for hidden letters.
    std::vector<std::string> shown() const
    {
        // Reads the isShown flags and not the picture, so a letter counts as shown while it is
        // still flying to its cell. Lines come in board order: the answers CAT, ACT, TACK are
        // listed as ACT, CAT, TACK.
        std::vector<std::string> all;
        for (const auto& line : board->lines) {
            std::string& text = all.emplace_back();
            for (const auto& cell : line->cells) text += cell->isShown ? cell->letter : ".";
        }
        return all;
    }
    int coins() const { return player->credits().toInt(); }

    GameLevel level;
    Ref<SceneObject> canvas;
    Ref<WordRegion> board;
    int loads = 0;
    LogCapture log;
};

}

TEST_F(BoardTest, ShowsTheWordsThatAreFound)
{
    load();
    EXPECT_EQ(loads, 1);
    EXPECT_THAT(shown(), ElementsAre("...", "...", "...."));
    EXPECT_EQ(board->GetFirstIncompleteWord(), "ACT");

    std::vector<std::string> told;
    board->addOnWordFoundAction(*canvas, [&](const std::string& word) { told.push_back(word); });
    // Both callbacks are registered for the same owner, the canvas. Since "again" is missing from
    // the result, the first registration stays and the second is ignored.
    board->addOnWordFoundAction(*canvas, [&](const std::string&) { told.push_back("again"); });
    board->addOnInvalidWordAction(*canvas, [&](const std::string& word) { told.push_back("no " + word); });
    // Four answers give only two calls: the empty word and the repeated CAT are neither found nor
    // invalid.
    for (const char* word : {"CAT", "", "TIC", "CAT"}) board->CheckAnswer(word);
    EXPECT_THAT(told, ElementsAre("CAT", "no TIC"));
    EXPECT_THAT(shown(), ElementsAre("...", "CAT", "...."));
    EXPECT_THAT(board->GetCompletedWords(), ElementsAre("CAT"));

    // The letters arrive one by one, each in its cell.
    Cell& last = *board->lines[1]->cells[2];
    // The cell is already marked as shown here, but its letter stays inactive until the flight
    // brings it in. Afterwards it must hang under its own cell again at its final scale.
    EXPECT_FALSE(last.letterGroup->active());
    play(1.2f);
    EXPECT_TRUE(last.letterGroup->active());
    EXPECT_EQ(last.letterGroup->parent(), &last.object());
    EXPECT_EQ(last.letterGroup->transform().scale(), last.finalLetterScale);

    load();
    EXPECT_THAT(shown(), ElementsAre("...", "CAT", "...."));
}

TEST_F(BoardTest, TakesALetterOfTwoBytesAsOne)
{
    level.word = "N|I|Ñ|O";
    level.answers = "NIÑO|NI";
    // Each entry is row, column and direction, with 0 for along and 1 for down. Both words start
    // in the top left corner, which needs 2 rows for NI and 4 columns for NIÑO.
    level.coords = "0,0,0|0,0,1";
    level.gridSize = "2|4";
    for (const auto game : {Lorvanes::GameNames::Marrowlight, Lorvanes::GameNames::Quendle}) {
        load(game);
        // The plain N must not pass for Ñ, which takes two bytes in UTF-8. Splitting the word by
        // bytes would also give five cells instead of four.
        board->CheckAnswer("NINO");
        EXPECT_THAT(board->GetCompletedWords(), IsEmpty());
        board->CheckAnswer("NIÑO");
        load(game);
        EXPECT_THAT(shown(), testing::Contains("NIÑO"));
        // The progress outlives the stage, so without this the second game would start with NIÑO
        // found and fail the check for an empty list.
        board->ClearLevelProgress();
    }
}

TEST_F(BoardTest, StaysFittedWhenItsRoomChanges)
{
    load();
    const float before = board->cellSize;
    // One size is narrow and the other low, so each direction gets its turn at limiting the cells.
    // Both are compared with the size before any change.
    for (const Vec2 size : {Vec2{600, 900}, Vec2{1020, 300}}) {
        SceneObject& area = *board->safeAreaWithinParent;
        // With the anchors on one point the size set next is the size itself and no longer depends
        // on the parent.
        area.transform().setAnchors({0.5f, 0.5f});
        area.transform().setSize(size);
        play(0.04f);
        EXPECT_LT(board->cellSize, before);
        for (const auto& line : board->lines) {
            EXPECT_LE(line->lineWidth, size.x + 0.01f);
            EXPECT_FLOAT_EQ(line->cells[0]->transform().size().x, board->cellSize);
        }
    }
}

// What is paid for a word and the word itself reach the disk together.
TEST_F(BoardTest, PaysForAStarredWordOnce)
{
    const auto file = dataFolder() / "board-test.db";
    // The file is opened before restart(), so that the player made there already works with it.
    preferences().open(file);
    restart();
    player->Properties().LevelsPlayedPostPurchase = 3; // such levels have a starred word
    load();
    EXPECT_THAT(shown(), ElementsAre("...", "...", "...", "...."));
    // TAC has moved from the extra words to a line of its own, which makes four lines and leaves
    // only TA as an extra.
    EXPECT_THAT(board->validWords, ElementsAre("TA"));
    EXPECT_TRUE(board->lines[2]->isStarred);
    const int before = coins(), bonus = App::getGameEcon().wordCoinBonus.toInt();
    board->CheckAnswer("TAC");
    EXPECT_EQ(coins(), before + bonus);

    // Opening the file again drops whatever was only in memory. If coins and word were written
    // separately, a stop between them could pay twice or lose the bonus.
    preferences().open(file); // the program was killed
    restart();
    EXPECT_EQ(coins(), before + bonus);
    load();
    EXPECT_THAT(shown(), ElementsAre("...", "...", "TAC", "...."));
    board->CheckAnswer("TAC");
    EXPECT_EQ(coins(), before + bonus);
    preferences().close();
}

TEST_F(BoardTest, GivesHintsForCoins)
{
    load();
    const int price = App::getGameEcon().HintCost().toInt(),
              pickerPrice = App::getGameEcon().HintPickerCost().toInt();
    // Exactly enough for one plain hint and one picked letter, so the balance shows which price
    // each click took and ends at zero.
    player->SetCredits(price + pickerPrice);
    board->HintClick(false);
    EXPECT_EQ(coins(), pickerPrice);
    EXPECT_THAT(shown(), ElementsAre("A..", "...", "...."));
    LineWord& longest = *board->lines[2];
    // A line and a cell are named here, so the hint opens the K of TACK and not the next hidden
    // letter, and it costs the picker price.
    board->HintClick(false, &longest, longest.cells[3].get(), true);
    EXPECT_EQ(coins(), 0);
    EXPECT_THAT(shown(), ElementsAre("A..", "...", "...K"));

    board->HintClick(false); // out of coins
    EXPECT_THAT(shown(), ElementsAre("A..", "...", "...K"));
    board->OnHintDemoEnable();
    player->SetCredits(1000);
    board->HintClick(false); // only the demonstrated one
    EXPECT_THAT(shown(), ElementsAre("A..", "...", "...K"));
    // During the demonstration the plain click does nothing even with 1000 coins. The demonstrated
    // hint opens C and the rewarded one T, both free, and together they complete ACT.
    board->HintClick(true);
    board->HintReward();
    EXPECT_EQ(coins(), 1000);
    EXPECT_THAT(shown(), ElementsAre("ACT", "...", "...K"));
    EXPECT_TRUE(board->lines[0]->isShown);
}

TEST_F(BoardTest, AMegaHintSpreadsItsLettersAndIsPaidOnce)
{
    player->SetCredits(2000);
    load();
    auto& mega = canvas->add<LVMegaHintController>();
    mega.OnMegaHintPressed(false);
    // The second press comes before any time has passed, so it must neither charge again nor open
    // more letters.
    mega.OnMegaHintPressed(false); // while the first one runs
    play(3);
    EXPECT_EQ(coins(), 2000 - App::getGameEcon().HintMEGACost().toInt());
    int letters = 0;
    for (const auto& line : board->lines) {
        EXPECT_GT(line->numLettersFound(), 0);
        letters += line->numLettersFound();
        for (const auto& cell : line->cells) EXPECT_EQ(cell->letterGroup->active(), cell->isShown);
    }
    // Five of the ten letters are open, with at least one in each line.
    EXPECT_EQ(letters, 5);
    EXPECT_TRUE(board->canHint);
}

TEST_F(BoardTest, ForgetsProgressThatDoesNotFit)
{
    // A record holds the answers and then one mask of found letters for each word. These three
    // fail in turn: one mask for three words, a mask of one digit for a word of three letters, and
    // answers of another level.
    for (const char* record :
         {R"(["CAT|ACT|TACK","111"])", R"(["CAT|ACT|TACK","1","111","1111"])", R"(["DOG","111"])"}) {
        preferences().setText("level_progress2", record);
        preferences().setText("xtra_req_words", R"(["n/a"])");
        load();
        EXPECT_EQ(shown()[0], "...") << record;
    }
    // All was found, but the app ended before the level did.
    preferences().setText("level_progress2", R"(["CAT|ACT|TACK","111","111","1111"])");
    load();
    EXPECT_FALSE(preferences().has("level_progress2"));
}

TEST_F(BoardTest, CrossingWordsShareTheirLetter)
{
    level.answers = "CAT|ACT|TACK";
    level.coords = "0,0,0|0,1,1|2,1,0"; // CAT along the top, ACT down from its A, TACK along from ACT's T
    level.gridSize = "3|5";
    load(Lorvanes::GameNames::Quendle);
    // One child for each place of the 3 by 5 grid, although the words cover only 8 places: 10
    // letters less the 2 shared ones.
    EXPECT_EQ(board->object().children().size(), 15u);
    // The crossing is one cell held by both lines, not two copies. That is why CAT opens the A of
    // ACT, and TACK its T.
    EXPECT_EQ(board->lines[0]->cells[1], board->lines[1]->cells[0]);
    board->CheckAnswer("CAT");
    EXPECT_THAT(shown(), ElementsAre("CAT", "A..", "...."));
    board->CheckAnswer("TACK");
    EXPECT_THAT(shown(), ElementsAre("CAT", "A.T", "TACK"));
    play(2);

    load(Lorvanes::GameNames::Quendle);
    EXPECT_THAT(shown(), ElementsAre("CAT", "A.T", "TACK"));
    const Rect area = board->safeAreaWithinParent->transform().rect();
    // The grid is 5 cells wide and 3 high, so 400 and 240 both come to 80 units a cell, and the
    // tighter direction decides.
    EXPECT_FLOAT_EQ(board->baseScale, std::min(area.width / 400, area.height / 240));
    const Cell& corner = *board->lines[0]->cells[0];
    EXPECT_LT(corner.transform().position().x, board->lines[0]->cells[2]->transform().position().x);
    EXPECT_GT(corner.transform().position().y, board->lines[2]->cells[0]->transform().position().y);
    // Only the C of ACT is still hidden, so this one letter completes the level and its record is
    // removed.
    board->HintReward();
    EXPECT_FALSE(preferences().has("level_progress2")) << "the level is complete";
}
