// Tells the test driver the way through the windows between levels, and else what the minigame says.
#include "engine/drive/driver.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/continue_window.h"
#include "minigames/framework/windows/result_windows.h"
#include "presentation/windows/window_root.h"

namespace {

// Leads through the windows between the levels; while none is open, the minigame itself tells what to do.
class WindowMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        for (auto* window : findObjects<MinigamesWindow>())
            if (window->isLeaving()) return {}; // it still covers the game
        for (const char* name : {"Milestone", "GameOver", "Continue"})
            if (Button* button = next(name)) return {"tap " + pointOn(button->object())};
        for (auto* teller : findObjects<MoveTeller>())
            if (teller != this) return teller->winningMoves();
        return {};
    }

private:
    static Button* next(const std::string& window)
    {
        if (auto* milestone = window == "Milestone" ? findObject<MinigamesMilestone_Window>() : nullptr)
            return milestone->continueButton.get();
        if (auto* over = window == "GameOver" ? findObject<MinigamesGameOver_Window>() : nullptr)
            return over->collectRewardButton->interactable() ? over->collectRewardButton.get()
                                                             : over->restartButton.get();
        if (auto* lost = window == "Continue" ? findObject<MinigamesContinue_Window>() : nullptr)
            return lost->continueButton.get();
        return nullptr;
    }
};
const TellerOn<MinigameManager, WindowMoves> teller{TellerEntry::Turn::First};

} // namespace
