// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/word_fill/manager.h"
#include "minigames/word_fill/screen.h"
#include "minigames/word_fill/tutorial.h"

#include <functional>

namespace {

// Traces the next answer, in whatever order its letters can be reached.
struct Moves : Component, MoveTeller {
    // Gives one swipe per call, for the first answer still open; while the screen is busy or no
    // level is loaded it gives none.
    std::vector<std::string> winningMoves() override
    {
        const auto screen = WordFillUIController::Instance();
        const auto& level = WordFillManager::Instance()->currentLevel;
        if (screen->busy() || !level) return {};
        const std::string required = WordFillFTUXManager::Instance()->RequiredFtuxAnswer();
        // HOW is the extra word of the second lesson and not among the level's answers, so its
        // cells are given by hand: H is 1, O is 4 and W is 3 in LHE over WON.
        if (required == "HOW") return {trace(required, {1, 4, 3})};
        for (size_t i = 0; i < level->answers.size(); i++) {
            const auto& cells = level->answerPaths[i];
            // An answer's cells are used up together, so the first one speaks for them all.
            if (!screen->allLetters[size_t(*cells.begin())]->IsUsed &&
                (required.empty() || level->answers[i] == required))
                return {trace(level->answers[i], cells)};
        }
        return {};
    }

private:
    // The set has lost the order of the letters, so this searches for it, stepping back from dead
    // ends. RED comes with the cells 0, 1 and 3 and is traced as 1, 0, 3.
    static std::string trace(const std::string& word, const std::set<int>& cells)
    {
        const auto& letters = WordFillUIController::Instance()->allLetters;
        std::vector<int> path;
        std::function<bool()> extend = [&] {
            if (path.size() == word.size()) return true;
            for (int cell : cells) {
                const WFLetter& next = *letters[size_t(cell)];
                // A cell may serve once per word, which matters when a letter occurs twice.
                if (next.Letter() != word[path.size()] || std::count(path.begin(), path.end(), cell))
                    continue;
                if (!path.empty() && !next.IsAdjacent(*letters[size_t(path.back())])) continue;
                path.push_back(cell);
                if (extend()) return true;
                path.pop_back();
            }
            return false;
        };
        extend();
        std::string move = "swipe";
        for (int cell : path) move += " " + pointOn(letters[size_t(cell)]->object());
        return move;
    }
};
const TellerOn<WordFillManager, Moves> teller;

} // namespace
