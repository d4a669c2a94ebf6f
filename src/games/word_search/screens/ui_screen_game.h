#pragma once

#include "games/word_search/rules/level_info.h"
#include "presentation/screens/ui_screen.h"

#include <optional>

class Button;
class Particles;
class Text;

namespace WordSearch {

class CharacterGrid;
class LevelCompletePopup;
class WordTextMessage;

// The game screen: the board with all that belongs to it. After the last word it celebrates, shows the bonus
// of a finished chapter and leads on to the next level.
class UIScreenGame : public UIScreen {
public:
    Ref<SceneObject> loadingObject; // while a board is being made
    Ref<LevelCompletePopup> completePopup;
    Ref<Text> completeObjectText, levelCategoryText, levelNameText;
    Ref<CanvasGroup> wordList, sideBar;
    Ref<WordTextMessage> wordTextMessage;
    Ref<Button> pauseButton, storeButton;
    Ref<CharacterGrid> characterGrid;
    bool isInCompleteSequence = false;
    Ref<Particles> boardCreateParticles, boardCompleteParticles;
    std::optional<LevelInfo> lastLevelShown;
    float gameCompleteSequenceDuration = 0.3f;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnHiding(bool animate) override;

    void OnPauseClicked();
    void FadeSideBar(bool fadeIn, float delay);
    void FadeWordList(bool fadeIn, float delay);
    void UpdateUI();
    void OnNewBoardShown();
    void GameScreenDone();

    void receivers(Receivers& on) override { on("OnLocalize", &UIScreenGame::writeTitles); }

    // Nothing in the game uses these.
    void OnNewGameButtonClicked();
    void OnMainMenuButtonClicked();

private:
    Routine CompleteGameSequence(LevelInfo completedLevelInfo);
    void showChapterBonus();
    void writeTitles();
    void endSequence();
};

} // namespace WordSearch
