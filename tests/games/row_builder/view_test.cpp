/*
 * Runs the visible board of the word puzzle frame by frame, without a window, and checks that it
 * agrees with the rules at the end of its animations. The model and the view are told separately:
 * a test applies a move to the CRHGameDataController first and then has the view play it. Time
 * passes only through world.step, so a test decides exactly when a hint interrupts an animation.
 */
#include "engine/engine.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/rules/game_board_creator.h"
#include "presentation/kit/stage.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using namespace Cobblerush;

namespace {

// The board that is seen, without a screen around it.
class RowView : public PlayerTest {
protected:
    RowView()
    {
        // Without this phase the tweens would stand still, and no tile would ever land.
        world.phases.motion = advanceTweens;
        buildTogether([&] {
            SceneObject& canvas = addStage();
            view = addRowBoard(canvas);
            // No bars surround the board here, so one empty group serves for both.
            view->upperUIGroup = view->lowerUIGroup = canvas.add("Bars").add<CanvasGroup>();
        });
    }
    void show(const std::vector<std::pair<std::string, std::string>>& targetsAndTiles, int frames = 150)
    {
        auto board = std::make_shared<GameBoardState>();
        for (const auto& [target, tiles] : targetsAndTiles) {
            WordRowData& row = board->activeLevelWordData.emplace_back(target);
            for (size_t i = 0; i < tiles.size(); i++) row.AddLetterToPosition(tiles[i], int(i), false);
            board->remainingRequiredWords.push_back(target);
        }
        // The model comes first and shares the board with the view, since the view's rows are
        // judged against what the model holds.
        model().GenerateGameBoard(board->remainingRequiredWords, {}, board);
        view->DisplayLevel(board->activeLevelWordData, false);
        settle(frames);
    }
    void settle(int frames = 150)
    {
        // A frame is a fiftieth of a second, so the usual 150 frames are three seconds.
        for (int frame = 0; frame < frames; frame++) world.step(0.02f);
    }
    static CRHGameDataController& model() { return *CRHGameDataController::Instance(); }

    Ref<CRHGameUIController> view;
};

} // namespace

TEST_F(RowView, HearsOfNoRowsWhenEveryDealSpellsAWord)
{
    // An optional tells a callback that never came from one that brought no rows.
    std::optional<GameBoardCreator::Rows> dealt;
    // The dictionary accepts anything, so each deal is dirty. The routine has to give up and
    // report an empty result within the 1000 frames allowed below.
    view->startRoutine(GameBoardCreator::CreateData(
        {"CAT", "DOG"}, {1, 1}, [](const std::string&) { return true; },
        [&](GameBoardCreator::Rows rows) { dealt = std::move(rows); }));
    for (int frame = 0; frame < 1000 && !dealt; frame++) world.step(0.02f);
    ASSERT_TRUE(dealt) << "the dealing has no end";
    EXPECT_TRUE(dealt->empty());
}

TEST_F(RowView, TestsRowsOnlyAfterAllMovesOfAMegaHint)
{
    show({{"CAT", "CTA"}, {"DOG", "OGD"}});
    // The first one only locks a letter, which so lands at once.
    const std::vector<TileMoveData> moves{
        {0, 0, 0, 0, true, {}}, {0, 1, 0, 2, true, {}}, {1, 0, 1, 2, true, {}}};
    // The model has the result of the three moves before the first tile flies. It holds CAT
    // already while the view still shows CTA.
    for (const TileMoveData& move : moves) model().ApplyTileMoveData(move);
    view->DoMegaHint(moves);
    settle();
    EXPECT_TRUE(view->getRows()[0]->IsSolved());
    EXPECT_FALSE(view->IsAnimationInProgress());
    for (const auto& row : view->getRows()) {
        std::string seen;
        for (const auto& slot : row->TileSlots) seen += slot->letterTile->Letter;
        // The third move turns OGD into DGO, so the second row stays unsolved, but its word must
        // still match the tiles seen.
        EXPECT_EQ(row->ComposedWord(), seen);
    }
}

TEST_F(RowView, CountsAWordThatASuddenEndCaughtWhateverHintComesFirst)
{
    // The hint comes between 0.8 and 1.4 seconds after the deal, to catch the board at different
    // points of its entrance.
    for (int frames = 40; frames <= 70; frames += 5) { // the board has just come
        // DOG is complete from the start. The hint concerns only the other row, swapping the T and
        // the C of TAC, yet both must count as solved.
        show({{"CAT", "TAC"}, {"DOG", "DOG"}}, frames);
        const TileMoveData hint{0, 0, 0, 2, true, {}};
        model().ApplyTileMoveData(hint);
        view->DoHint(hint, false);
        settle();
        for (const auto& row : view->getRows()) EXPECT_TRUE(row->IsSolved()) << frames;
        EXPECT_FALSE(view->IsAnimationInProgress());
    }
}
