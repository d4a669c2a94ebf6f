// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/word_drop/drops.h"
#include "minigames/word_drop/ice_cream.h"
#include "minigames/word_drop/manager.h"
#include "presentation/cameras/gameplay_blur.h"

namespace {

// Drags the cone under the next right word, and out of the way of a wrong one.
struct Moves : Component, MoveTeller {
    // Looks for the lowest scoop that hasn't passed the cone, then moves under it if its word is
    // right or aside if it is wrong. With nothing to do it lets 0.2 pass.
    std::vector<std::string> winningMoves() override
    {
        const auto game = WordDropManager::Instance();
        if (game->IsPaused()) return {};
        const IceCreamController& cone = game->GetIceCreamController();
        const Vec2 at = cone.transform().position().xy();
        const WordScoopBehavior* next = nullptr;
        for (SceneObject* child : game->GetWordDropController().dropHolder->children()) {
            const auto* scoop = child->get<WordScoopBehavior>();
            const float y = child->transform().position().y;
            // Skips scoops more than 0.6 below the cone, which are past catching.
            if (!scoop || y < at.y - 0.6f) continue;
            if (!next || y < next->transform().position().y) next = scoop;
        }
        if (!next) return {"step 0.2"};
        float to = next->transform().position().x;
        if (!next->IsCorrect()) {
            if (std::abs(to - at.x) > 1.6f) return {"step 0.2"};
            // Dodges by 2.2 towards the middle: from 1 to -1.2, from -1 to 1.2.
            to = to > 0 ? to - 2.2f : to + 2.2f;
        }
        const float width = Screen::size().x, y = Screen::size().y * 0.9f;
        // Turns world units into pixels: 2 units of a world 10 wide are 200 pixels on a screen of
        // 1000.
        const float way = (to - at.x) / cone.worldWidth * width;
        if (std::abs(way) < 4) return {"step 0.2"};
        const auto point = [&](float x) { return toText(int(x)) + "," + toText(int(y)); };
        // The swipe starts mid-screen wherever the cone is; only its length carries the move.
        return {"swipe " + point(width / 2) + " " + point(width / 2 + way)};
    }
};
const TellerOn<WordDropManager, Moves> teller;

} // namespace
