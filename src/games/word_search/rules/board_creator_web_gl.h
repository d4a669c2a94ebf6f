#pragma once

#include "engine/scene/component.h"
#include "games/word_search/rules/board_creator.h"

namespace WordSearch {

// Makes a board without a thread, where there are none: one word a frame. It is content with the first board
// that holds all words, and goes for their number alone. Nothing in the game uses it.
class BoardCreatorWebGl : public Component {
public:
    static void CreateBoard(BoardConfig boardConfig,
                            std::function<void(std::optional<Board>)> onBoardCompleted);

private:
    BoardConfig config;
    std::function<void(std::optional<Board>)> onBoardCompleted;
    Routine run();
};

} // namespace WordSearch
