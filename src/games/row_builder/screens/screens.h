#pragma once

#include "engine/motion/tween.h"
#include "games/row_builder/play/game_mode.h"
#include "presentation/screens/ui_screen.h"

class CanvasGroup;
class Text;
class ToggleEnabledByPlayerLevel;

// The lobby of the row builder.
class CRHScreenMain : public UIScreen {
public:
    Ref<SceneObject> dailyButton, dailySolvedMark; // there once the tutorial is over

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnPlayButtonClicked();
    void OnDailyChallengeButtonClicked();
};

// The screen on which a level is played. It follows the level's state: a cover while the board is dealt, the
// category while it is played, and at the end the window that tells so.
class CRHScreenGameplay : public UIScreen {
public:
    Ref<Text> curLevelText, categoryText; // the second one's plate comes and goes with it
    Ref<CanvasGroup> loadingGroup;
    Ref<SceneObject> contentGroup;

    void Initialize() override;
    void UpdateUI(CRHGameMode::LevelState newState);
    void ShowLoadingSequence(bool visible);
    void CheckThingsToToggle();
    void onFrame() override;
    void receivers(Receivers& on) override;

private:
    std::vector<Ref<ToggleEnabledByPlayerLevel>> thingsToToggle;
    Tween loading;
    CRHGameMode::LevelState state = CRHGameMode::LevelState::None;

    void writeLevelName();
    void showLevel();
    void endLevel();
};

// The row builder's level selection: a screen without content of its own. Nothing in the game uses it.
class CRHScreenChooseLevel : public UIScreen {};
// The row builder's screen for the exclusive mode. It has no content of its own. Nothing in the game uses it.
class CRHScreenExclusiveMode : public UIScreen {};
