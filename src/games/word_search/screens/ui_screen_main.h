#pragma once

#include "engine/motion/tween.h"
#include "presentation/screens/ui_screen.h"

#include <functional>
#include <vector>

namespace WordSearch {

class GridItemAnimation;

// The lobby. Its button goes on with the level that was left, or starts the player's next one.
class UIScreenMain : public UIScreen {
public:
    static inline Ref<UIScreenMain> Instance;

    Ref<GridItemAnimation> introGridAnimation;
    std::vector<std::function<void()>> introTweens; // each plays one from its start
    bool isBoardActive = false, hasDoneIntro = false;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnPlayButtonClicked() { OnChooseLevelButtonClicked(); }
    void OnChooseLevelButtonClicked();
    void OnContinueButtonClicked();
    void OnPlayOrContinueButtonClicked();
    void DoIntroAnimations();

    void onDisable() override;

private:
    bool cameFromGame = false;
};

// A blank screen that stands while windows are shown, and then gives way to the one before.
class UIScreenExclusive : public UIScreen {
public:
    void OnShowing(const std::string& data) override;

private:
    Routine waitForWindows();
};

class UIScreenSplash : public UIScreen {
public:
    void OnShowing(const std::string& data) override;

private:
    Routine wait();
};

} // namespace WordSearch
