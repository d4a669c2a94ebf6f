#pragma once

#include "games/shared/screens/menu_screen.h"

namespace WordSearch {

class GridItemAnimation;

// The lobby. Its button goes on with the level that was left, or starts the player's next one.
class UIScreenMain : public MenuScreen {
public:
    static inline Ref<UIScreenMain> Instance;

    Ref<GridItemAnimation> introGridAnimation;

    void Initialize() override;
    void OnShowing(const std::string& data) override;

    void OnPlayOrContinueButtonClicked();
    void DoIntroAnimations() override;

    void onDisable() override;

    // Nothing in the game uses this.
    void OnPlayButtonClicked() { OnChooseLevelButtonClicked(); }
};

// A blank screen that stands while windows are shown, and then gives way to the one before.
class UIScreenExclusive : public UIScreen {
public:
    void OnShowing(const std::string& data) override;

private:
    Routine waitForWindows();
};

// The splash screen of the word search. It only waits for two seconds.
class UIScreenSplash : public UIScreen {
public:
    void OnShowing(const std::string& data) override;

private:
    Routine wait();
};

} // namespace WordSearch
