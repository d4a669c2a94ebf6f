// Tells the test driver which moves win the level.
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "minigames/word_ladder/controller.h"
#include "minigames/word_ladder/screen.h"

#include <algorithm>

namespace {

// Finds the next winning tap from the way up that the level itself works out, one tap per call:
// first the letter to change, then the key.
Ref<WordLadderController> rules() { return WordLadderController::Instance(); }

struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const WordLadderLevel& level = rules()->currentLevel;
        const auto& screen = *WordLadderUIController::Instance();
        const auto way = level.wayUp(rules()->validWords);
        if (!rules()->takesTaps() || way.empty()) return {};
        // The first word of the way differs from chosenWord in one place, so the loop ends: from
        // CAT to COT it stops at 1, and the key is number 14, the O.
        size_t place = 0;
        while (way[0][place] == level.chosenWord[place]) place++;
        const WordLadderLetter& key = *screen.keyboardLetters[size_t(way[0][place] - 'A')];
        const bool chosen = screen.chosen() == int(place);
        return {"tap " + pointOn((chosen ? key : *screen.chosenLetters[place]).object())};
    }
};
const TellerOn<WordLadderController, Moves> teller;

} // namespace
