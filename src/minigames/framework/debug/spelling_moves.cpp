// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/framework/spelling/spelling_screen.h"

#include <algorithm>

namespace {

// Takes a wrong beginning back, then goes on with the word.
struct SpellingMoves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto& screen = *object().get<SpellingScreen>();
        if (screen.IsPaused()) return {};
        Spelling ahead = screen.spelling;
        for (int i = 0; i < ahead.answerProgress; i++)
            if (ahead.slots[size_t(i)].letter != ahead.word[size_t(i)])
                return {"tap " + pointOn(screen.answerTile(i))};
        std::vector<std::string> moves;
        for (int key = ahead.nextKey(); key >= 0; key = ahead.nextKey()) {
            moves.push_back("tap " + pointOn(screen.keyTile(key)));
            ahead.select(key);
        }
        return moves;
    }
};
const TellerOn<SpellingScreen, SpellingMoves> spellingTeller;

} // namespace
