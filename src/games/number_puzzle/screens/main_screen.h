#pragma once

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "games/number_puzzle/rules/difficulty.h"
#include "presentation/kit/buttons.h"
#include "presentation/screens/ui_screen.h"

namespace WordSearch {
class OptionButton;
}

// The main menu: a button for each difficulty, with the player's level in it. The first time they appear one
// by one.
class UIScreenMain_Numbrelle : public UIScreen {
public:
    // What belongs to a difficulty.
    struct Way {
        Difficulty difficulty = Difficulty::None;
        Ref<KitButton> button;
        Ref<Text> caption, level;
        Ref<SceneObject> medal;
    };
    Way easy, medium, hard;
    Ref<Image> settingsIcon, storeIcon;
    Ref<SceneObject> message;
    Ref<Animator> logo;
    std::vector<Ref<SceneObject>> corners; // the settings and the way to the store

    void UpdatePlayerLevels();
    void OnPlayButtonClicked_Easy() { play(Difficulty::Apprentice); }
    void OnPlayButtonClicked_Medium() { play(Difficulty::Scholar); }
    void OnPlayButtonClicked_Hard() { play(Difficulty::Master); }
    void OnPlayOrContinueButtonClicked();

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void onFrame() override;

    // Nothing in the game uses these.
    void OnChooseLevelButtonClicked();
    static void SetButtonsSelected(const std::vector<Ref<WordSearch::OptionButton>>& buttons,
                                   int selectedIndex);

private:
    struct Fade {
        std::vector<Ref<Graphic>> what;
        float progress = 1; // finished
    };
    Fade icons, captions[3];
    bool hasIntroed = false;

    void play(Difficulty difficulty);
    void introduce();
    void appear(Way& way, Fade& fade);
};

// The main screen's content.
void fillMainScreen(UIScreenMain_Numbrelle& screen);
