/*
 * Builds a board in a scene routine that spreads the work over frames, using the steps of
 * BoardCreator. Each round lays out the words and keeps the board with the most of them, until one
 * holds all or the time is up.
 */
#include "games/word_search/rules/board_creator_web_gl.h"

#include "engine/base/clock.h"

namespace WordSearch {

void BoardCreatorWebGl::CreateBoard(BoardConfig boardConfig, std::function<void(std::optional<Board>)> done)
{
    auto& creator = SceneObject::create("BoardCreatorWebGl").add<BoardCreatorWebGl>();
    creator.config = std::move(boardConfig);
    creator.onBoardCompleted = std::move(done);
    creator.startRoutine(creator.run());
}

Routine BoardCreatorWebGl::run()
{
    Random random;
    BoardCreator::Prepare(config, random);
    const double end = systemMilliseconds() + double(config.algoTimeoutInMilliseconds);
    std::optional<Board> best;
    // The limit is read only between rounds: with 12 words, a round once begun takes its 12 frames
    // even past the end.
    do {
        Board board(config.rowSize, config.columnSize);
        for (const auto& word : config.words) {
            BoardCreator::PlaceWordOnBoard(config, random, board, word);
            co_await nextFrame();
        }
        if (!best || board.usedWords.size() > best->usedWords.size()) best = std::move(board);
    } while (best->usedWords.size() < config.words.size() && systemMilliseconds() < end);
    if (!BoardCreator::FillBlankSpacesWithRandomCharacters(config, random, *best)) best.reset();
    onBoardCompleted(std::move(best));
    // Comes last, because the routine uses the object's config and callback until here.
    object().destroy();
}

} // namespace WordSearch
