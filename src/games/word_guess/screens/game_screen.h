#pragma once

#include "presentation/coins/held_coins.h"
#include "presentation/screens/ui_screen.h"

#include <string>
#include <vector>

class Button;
class Image;

class LVGameplayMessage;
class Particles;
class ShowWordHint_Vorrowick;
class Text;
class TweenCoinsText;
class VorrowickFTUXTutorial;
namespace WordSearch {
class WordTextMessage;
}

// Where the word is guessed: the guesses so far, the row that is typed in, the keys. After the right guess it
// collects the stars, shows the window of the finished level, and leads on to the next one.
class UIScreenGame_Vorrowick : public UIScreen {
public:
    Ref<SceneObject> loadingObject;
    Ref<Text> levelTitleText; // or how many guesses are left in the daily challenge
    Ref<TweenCoinsText> starsText;
    Ref<Image> starImage;
    Ref<CanvasGroup> wordHistoryArea, wordButtonsArea;
    std::vector<Ref<CanvasGroup>> sideBars;
    Ref<Button> submitButton, shuffleButton, pauseButton, storeButton, homeButton;
    Ref<ShowWordHint_Vorrowick> hintButton;
    Ref<WordSearch::WordTextMessage> wordTextMessage;
    Ref<LVGameplayMessage> gameplayMessage;
    Ref<VorrowickFTUXTutorial> ftuxTutorial;
    Ref<Particles> boardCreateParticles, boardCompleteParticles;
    int letterSpacing = 16;
    float gameCompleteSequenceDuration = 0.3f;
    Ref<SceneObject> TryAgainGroup, InputGroup; // one stands in for the other when no guess is left
    Ref<Button> RestartButton, BuyAttemptButton;
    Ref<Text> BuyAttemptCost;
    float LevelCompleteSecondsDelay = 1.1f;

    void Initialize() override;
    void OnShowing(const std::string& data) override;
    void OnHiding(bool animate) override;
    void OnLevelStart();
    void OnLevelComplete();
    void UpdateLevelTitleText();
    void UpdateStarsText();
    void UpdateStarsText(int stars);
    void ShowTryAgainGroup(bool shown);
    void FadeSideBar(bool in, float delay);
    void FadeWordList(bool in, float delay);
    void SetLetterSpacing(int spacing);
    void PlayFlyingHintAnimation(int position);
    WordSearch::WordTextMessage& GetWordTextMessage() const;
    LVGameplayMessage& getMessage() const;
    void OnShuffleClicked();
    void OnPauseClicked();
    void OnRestartLevelClick();
    void OnBuyAttemptClick();
    void GameScreenDone();
    static bool IsLastLevelInChapter(int level);
    static float GetChapterPercent(int level);

    void onCreate() override;
    void receivers(Receivers& on) override { on("OnLocalize", &UIScreenGame_Vorrowick::writeTitle); }

    // Nothing in the game uses these.
    void UpdateUI() {}
    int GetLetterSpacing() const { return letterSpacing; }
    void OnMainMenuButtonClicked();

private:
    Routine completeSequence(int finishedLevel);
    Routine celebrateChallenge(HeldCoins& reward);
    void lockCorners(bool locked);
    void writeTitle();
};
