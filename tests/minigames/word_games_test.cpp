/*
 * Checks the word minigames at two levels. The first tests drive the generators and boards
 * directly, with word lists from the game's own data files or with small boards written by hand,
 * while the last two open the balloon game in a scene and work its manager, screen and grid. Where
 * a level is generated, the solution that comes with it is replayed against its own grid, so a
 * mistake in either shows up as a mismatch. Those tests seed the shared random source first, so
 * that a failure comes back with the same levels.
 */
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/ui/selectable.h"
#include "minigames/word_balloon/board.h"
#include "minigames/word_balloon/grid.h"
#include "minigames/word_balloon/manager.h"
#include "minigames/word_balloon/screen.h"
#include "minigames/word_fill/levels.h"
#include "tests/minigames/minigame_scene.h"

#include <gtest/gtest.h>

namespace {
std::vector<std::string> some(const std::vector<std::string>& words, size_t count)
{
    std::vector<std::string> all = words;
    sharedRandom().shuffle(all);
    // A count above the size of the list is cut down to it: 12 asked of 9 words gives 9, without
    // padding by empty strings.
    all.resize(std::min(count, all.size()));
    return all;
}
}

// Whatever was laid can be popped in the order that the generator gives, until nothing is left.
TEST(WordBalloons, EveryGridCanBeSolved)
{
    seedRandom(3);
    const auto themes = loadJson("minigames/WordBalloons/word_categories");
    ASSERT_GT(themes->size(), 50u); // as many themes are remembered
    for (const auto& [theme, groups] : themes->members()) {
        std::vector<std::string> words;
        for (const Json& group : groups.items())
            for (const Json& word : group.items()) words.push_back(word.toText());
        for (size_t count : {3u, 7u, 12u}) {
            const auto level = WordBalloonGridGenerator::Instance().Generate(some(words, count));
            // This also demands 12 words of every theme, counted over all its groups, because
            // some() hands over fewer when the list is short.
            ASSERT_EQ(level.requiredWords.size(), count) << theme;
            BalloonBoard board(level.gridData, level.columnLimit);
            // The order of the entries is part of what is tested: each word is looked up and
            // popped on the board as the words before it have left it.
            for (const auto& [word, slots] : level.gridSolutionData) {
                EXPECT_EQ(board.GetSolvableSlotSequence({word}, level.gridSolutionData), slots);
                // The two ends are enough. Selecting the first slot starts a run, and selecting
                // the last one fills in whatever lies between them.
                std::vector<int> selection = board.select(board.select({}, slots.front()), slots.back());
                ASSERT_EQ(board.read(selection), word);
                board.pop(selection);
            }
            EXPECT_TRUE(board.columns().empty());
        }
    }
}

TEST(WordBalloons, ASelectionIsOneStraightRun)
{
    // A B C
    // D   E
    const BalloonBoard board({"A", "B", "C", "D", "", "E"}, 3);
    using Run = std::vector<int>;
    // The first slot is the anchor. Slot 3 lies straight below slot 0, so the run turns downwards
    // and lets go of 1 and 2.
    EXPECT_EQ(board.select({0, 1, 2}, 3), (Run{0, 3}));
    EXPECT_EQ(board.select({0, 1, 2}, 1), (Run{0, 1}));
    // Slot 5 is one row down and two columns across from 0, on no straight line with it, so the
    // selection stays as it was.
    EXPECT_EQ(board.select({0}, 5), (Run{0}));
    // Words are read from the left or from the top, whichever end the selection began at.
    EXPECT_EQ(board.read({2, 1, 0}), "ABC");
    EXPECT_EQ(board.read({5, 2}), "CE");
    BalloonBoard less = board;
    // B is alone in its column, as the slot below it is empty. Popping it leaves a gap that the
    // run from 0 to 2 has to skip.
    less.pop({1});
    EXPECT_EQ(less.read(less.select({0}, 2)), "AC"); // the columns beside an empty one meet
}

// All combinations with all the themes that they may be played with.
TEST(WordFill, EveryBoardIsCoveredByItsAnswers)
{
    seedRandom(5);
    const auto read = [](const char* name) { return *loadJson(std::string("minigames/WordFill/") + name); };
    std::map<std::string, WFLShapeDef> shapes;
    const Json definitions = read("shape_def"), boards = read("word_fill_configurations"),
               themes = read("word_fill_categories");
    for (const Json& text : definitions.items()) {
        const WFLShapeDef shape(text.toText());
        shapes.emplace(shape.id, shape);
    }
    std::set<int> sizes;
    for (const auto& [letters, combinations] : boards.members())
        for (const Json& text : combinations.items()) {
            const WFLComb combination(text.toText());
            EXPECT_EQ(toText(combination.size), letters);
            sizes.insert(combination.size);
            for (const Json& theme : themes.items()) {
                const WFCategory category(theme);
                if (!combination.CanSupport(category)) continue;
                const WordFillLevel level = combination.CreateLevel(category, shapes);
                std::set<int> covered;
                for (size_t i = 0; i < level.answers.size(); i++) {
                    // The letters on the path are struck off one by one, so their order along the
                    // path isn't checked, but their number is: ALL needs one A and two Ls.
                    std::string left = level.answers[i];
                    // Cells are counted row by row. On a board 4 wide, cell 6 is row 1, column 2.
                    for (int cell : level.answerPaths[i]) {
                        const char letter =
                            level.grid[size_t(cell / level.width())][size_t(cell % level.width())];
                        ASSERT_NE(left.find(letter), std::string::npos);
                        left.erase(left.find(letter), 1);
                        // The insertion fails for a cell that another answer, or the same one, has
                        // already used.
                        EXPECT_TRUE(covered.insert(cell).second);
                    }
                    EXPECT_EQ(left, "");
                }
                // As no cell was taken twice, reaching the full size means that the answers leave
                // no cell over.
                ASSERT_EQ(int(covered.size()), combination.size);
            }
        }
    const Json levels = read("word_fill_levels");
    // Just the entries at odd positions are sizes here, and each must have at least one
    // combination to build it from.
    for (size_t i = 1; i < levels.size(); i += 2) EXPECT_TRUE(sizes.contains(levels[i].toInt()));
}

TEST(WordFill, RefusesWhatNoBoardCanBeMadeOf)
{
    const std::map<std::string, WFLShapeDef> shapes{{"3a", WFLShapeDef("3a|12.-3")}};
    const WFLComb two("3+3|3ah,3ar");
    EXPECT_TRUE(two.canBuild(shapes));
    // RED stands there twice and PINK has four letters, which leaves one word for two places of
    // three letters.
    EXPECT_FALSE(two.CanSupport(WFCategory(*Json::parse(R"(["Colors", "RED-RED-PINK"])"))));
    // In turn: no shapes at all, a shape 3z that isn't defined, and three shapes for two words.
    for (const char* broken : {"3+3", "3+3|3a,3z", "3+3|3a,3a,3a"})
        EXPECT_FALSE(WFLComb(broken).canBuild(shapes)) << broken;
}

TEST_F(MinigameSceneTest, ALostBoardOfBalloonsIsNotDealtAgainForFree)
{
    open("WordBalloons");
    const auto game = WordBalloonManager::Instance();
    const auto screen = WordBalloonUIController::Instance();
    game->MarkWordAsFound("GREEN");
    screen->resetBoardButton->clicked();
    EXPECT_EQ(game->RemainingWords.size(), 3u);

    game->EndGame();
    // Once the game has ended, neither button may bring back a board that can be played.
    screen->resetBoardButton->clicked();
    screen->newBoardButton->clicked();
    EXPECT_EQ(game->MinigameState, WordBalloonManager::GameState::GameOver);
}

TEST_F(MinigameSceneTest, TheBalloonLessonPointsToWhereBalloonsComeToRest)
{
    open("WordBalloons");
    pass(1);
    const auto grid = WordBalloonGrid::Instance();
    for (int id : {2, 30}) grid->RegisterSlotForInput(id);
    grid->ResolveInput(); // GREEN, after which the columns close up
    pass(0.16f);
    // The place is copied while the balloons may still be moving. A second later it is held
    // against the tile at rest, so a hand aimed at a balloon in mid-flight would be off.
    const Vec3 hand = WordBalloonUIController::Instance()->ftuxPointer->transform().position();
    pass(1);
    EXPECT_NEAR(hand.x, grid->tile(1)->transform().position().x, 0.01f);
    EXPECT_NEAR(hand.y, grid->tile(1)->transform().position().y, 0.01f);
}
