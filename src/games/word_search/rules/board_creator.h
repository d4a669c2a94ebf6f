#pragma once

#include "games/word_search/rules/board.h"
#include "games/word_search/rules/board_config.h"

#include <functional>
#include <optional>

namespace WordSearch {

// The board generator. It makes boards, as many as the time allows, of which the best one is taken.
class BoardCreator {
public:
    // Works in the background. The callback gets the board on the main thread; none if its blank cells can't
    // be filled. There are no starred words at present, whatever `forceStar` asks for.
    static void CreateBoard(BoardConfig boardConfig,
                            std::function<void(std::optional<Board>)> onBoardCompleted,
                            bool forceStar = false);

    // --- the steps
    static std::optional<Board> MakeBoard(BoardConfig& config, Random& random); // within this call
    static void Prepare(BoardConfig& config, Random& random); // sorts the words, and finds their places
    static bool PlaceWordOnBoard(BoardConfig& config, Random& random, Board& board, const std::string& word);
    static bool CheckForFilterWord(const BoardConfig& config, const Board& board, Position position);
    static bool FillBlankSpacesWithRandomCharacters(const BoardConfig& config, Random& random, Board& board);
};

} // namespace WordSearch
