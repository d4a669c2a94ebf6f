#pragma once

#include "games/shared/screens/choose_level_screen.h"
#include "presentation/kit/buttons.h"

#include <functional>

// The menu. Its button goes on with the level under way, or starts the player's next one.
class UIScreenMain_Halvorine : public UIScreen {
public:
    static inline Ref<UIScreenMain_Halvorine> Instance;

    std::vector<std::function<void()>> introTweens; // each plays one from its start
    bool isBoardActive = false, hasDoneIntro = false;
    Ref<Text> levelText;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnPlayButtonClicked();
    void OnContinueButtonClicked();
    void OnPlayOrContinueButtonClicked();
    void OnChooseLevelButtonClicked();

private:
    bool cameFromGame = false;
};
void fillMainScreen(UIScreenMain_Halvorine& screen);

// The way through the chapters. Only the player's own level can be entered.
class UIScreenChooseLevel_Halvorine : public WordSearch::UIScreenChooseLevel {
public:
    int currentLevel() override;
    int numberOfLevels() override;
    int currentChapter() override;
    int maxLevelsPerChapter() override;
    int GetFirstLevelInChapter(int chapter) override;
    int GetLastLevelInChapter(int chapter) override;
    std::string GetLevelInfo(int level) override;
    int GetLevelSize(int level) override;
    void OnLevelListItemClicked(int index) override;
};
