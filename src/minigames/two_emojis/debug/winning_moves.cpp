// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/two_emojis/screen.h"

namespace {

// Taps the letters in order; takes a wrong beginning back first.
struct Moves : Component, MoveTeller {
    // Compares the letters that stand with the answer, place by place. The taps come in the order
    // of the gaps, because LetterClick fills the first gap.
    std::vector<std::string> winningMoves() override
    {
        const auto rules = Vudi2ZivodiManager::Instance();
        const auto screen = Vudi2ZivodiUIController::Instance();
        const std::string answer = rules->currentLevel->StrippedAnswer();
        std::vector<std::string> moves;
        std::vector<Vudi2ZivodiItem*> taken;
        for (size_t i = 0; i < answer.size(); i++) {
            const char now = rules->currentAnswerCharacters[i];
            if (now == answer[i]) continue;
            // This tap is returned alone: AnswerClick clears from that block on, so the later
            // places must be looked at again.
            if (now != '-') return {"tap " + pointOn(screen->answerBlocks[i]->object())};
            // Each tile serves once. For LEVEL the second L needs another tile than the first,
            // which taken makes sure of.
            for (const auto& item : screen->letters)
                if (!item->isHidden && item->letter[0] == answer[i] &&
                    !std::count(taken.begin(), taken.end(), item.get())) {
                    taken.push_back(item.get());
                    moves.push_back("tap " + pointOn(item->object()));
                    break;
                }
        }
        return moves;
    }
};
const TellerOn<Vudi2ZivodiManager, Moves> teller;

} // namespace
