#pragma once

#include "games/shared/screens/choose_level_screen.h"
#include "games/shared/screens/menu_screen.h"

// The menu. Its button goes on with the level under way, or starts the player's next one.
class UIScreenMain_Halvorine : public MenuScreen {
public:
    static inline Ref<UIScreenMain_Halvorine> Instance;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnPlayButtonClicked();

    void OnPlayOrContinueButtonClicked();
};
void fillMainScreen(UIScreenMain_Halvorine& screen);

// The level selection screen. Whichever level is tapped, the player's own is played.
class UIScreenChooseLevel_Halvorine : public WordSearch::UIScreenChooseLevel {
public:
    int numberOfLevels() override;
    int currentChapter() override;
    int GetLastLevelInChapter(int chapter) override;
    int GetLevelSize(int level) override;
    void OnLevelListItemClicked(int index) override;
    void OnShowing(const std::string& data) override;
};
