#pragma once

#include "presentation/screens/ui_screen.h"

#include <functional>

// The lobby of a game with a choice of levels. It makes its entrance when it is first shown, and whenever the
// player comes back from the game.
class MenuScreen : public UIScreen {
public:
    std::vector<std::function<void()>> introTweens; // each plays one from its start
    bool isBoardActive = false, hasDoneIntro = false;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    virtual void DoIntroAnimations();
    void OnContinueButtonClicked();
    void OnChooseLevelButtonClicked();

private:
    bool cameFromGame = false;
};

// An intro for the screen: the tiles of the game's name arrive one after the other.
std::function<void()> nameArrives(MenuScreen& screen);
// The button among the lobby's features that leads to the choice of levels.
void addLevelsButton(SceneObject& row, std::function<void()> clicked);
