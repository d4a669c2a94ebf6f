#pragma once

#include "games/shared/screens/choose_level_screen.h"

class Dropdown;
class Text;
namespace WordSearch {
class OptionButton;
}

// The lobby.
class UIScreenMain_Vorrowick : public UIScreen {
public:
    Ref<SceneObject> menuContent;
    Ref<Dropdown> levelDropdown;
    Ref<Text> starsText;

    void OnShowing(const std::string& data) override;
    void OnChooseLevelButtonClicked();

    // Nothing in the game uses these.
    void OnPlayButtonClicked() { OnChooseLevelButtonClicked(); }
    void OnContinueButtonClicked();
    void OnPlayOrContinueButtonClicked();
    static void SetButtonsSelected(const std::vector<Ref<WordSearch::OptionButton>>& buttons,
                                   int selectedIndex);
};

// The levels of the player's chapter. Whichever is tapped, the player's own level is played.
class UIScreenChooseLevel_Vorrowick : public WordSearch::UIScreenChooseLevel {
public:
    void Initialize() override;
    int numberOfLevels() override;
    int currentChapter() override;
    int GetLastLevelInChapter(int chapter) override;
    std::string GetLevelInfo(int level) override;
    int GetLevelSize(int level) override;
    void OnLevelListItemClicked(int index) override;
    void PlayChaptersShowSound() override {}
};
