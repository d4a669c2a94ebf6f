// Tells the test driver which moves win the level.
#include "engine/draw/canvas.h"
#include "engine/drive/driver.h"
#include "minigames/snake_block/manager.h"
#include "minigames/snake_block/snake.h"
#include "minigames/snake_block/streamer.h"

namespace {

using Cell = SnakeGridSpaceType;

// Steers to the gap in the next row, or to the word.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto run = SnakeBlockManager::Instance();
        const Vec2 snake = run->mySnake->transform().localPosition().xy();
        int row = int(std::ceil(snake.y + 0.2f));
        const auto& rows = run->LevelData();
        auto barred = [&](Cell cell) {
            return cell == Cell::obstacle || cell == Cell::wordBlockadeInvalid ||
                   cell == Cell::wordBlockadeInvalidFTUX;
        };
        while (row < int(rows.size()) &&
               std::none_of(rows[size_t(row)].begin(), rows[size_t(row)].end(), barred))
            row++;
        float to = snake.x;
        if (row < int(rows.size())) {
            float nearest = 100;
            for (int column = 0; column < SnakeTrack::columns; column++) {
                const float x = run->streamer->columnX(column);
                if (barred(rows[size_t(row)][size_t(column)]) || std::abs(x - snake.x) >= nearest) continue;
                nearest = std::abs(x - snake.x);
                to = x;
            }
        }
        // The finger moves as far as the snake; a small detour makes a drag of every press.
        const float width = Screen::size().x, y = Screen::size().y * 0.85f;
        const float way = (to - snake.x) / SnakeBlockController::worldWidth * width;
        const auto at = [&](float x) { return toText(int(x)) + "," + toText(int(y)); };
        return {"press " + at(width / 2), "move " + at(width / 2 + way + (way > 0 ? 3 : -3)) + " 0.15",
                "release", "step 0.2"};
    }
};
const TellerOn<SnakeBlockManager, Moves> teller;

} // namespace
