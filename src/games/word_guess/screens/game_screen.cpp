/*
 * Runs the screen of the word game from the start of a level to its celebration. The controller's
 * events drive it: OnLevelStart lays out bars, title and tutorial, and OnLevelComplete starts a
 * routine that shows the reward and windows and then asks the controller for the next level, which
 * closes the circle. Button presses are mostly handed on to the controller or the board. The
 * routine locks the corner buttons while it runs, and OnHiding has to undo that if the screen is
 * left before the end.
 */
#include "games/word_guess/screens/game_screen.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "crossword/messages/gameplay_message.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "daily/windows/level_complete.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/picker_hint.h"
#include "games/word_guess/play/show_word_hint_vorrowick.h"
#include "games/word_guess/play/star_controller.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "games/word_guess/screens/ftux_tutorial.h"
#include "games/word_guess/screens/level_complete.h"
#include "games/word_guess/shorthands.h"
#include "levels/windows/settings_popups.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"

#include <algorithm>

using Daily = LVDailyChallengeManager;
using WordSearch::setParticleSpeed;

void UIScreenGame_Vorrowick::onCreate()
{
    UIScreen::onCreate();
    ftuxTutorial->object().setActive(false);
    TryAgainGroup->setActive(false);
    InputGroup->setActive(true);
}

void UIScreenGame_Vorrowick::Initialize()
{
    controller().onLevelComplete.add(*this, &UIScreenGame_Vorrowick::OnLevelComplete);
    controller().onLevelStart.add(*this, &UIScreenGame_Vorrowick::OnLevelStart);
    for (const auto& bar : sideBars) bar->setAlpha(0);
    shuffleButton->clicked.add(*this, &UIScreenGame_Vorrowick::OnShuffleClicked);
    pauseButton->clicked.add(*this, &UIScreenGame_Vorrowick::OnPauseClicked);
    levelTitleText->setText("");
    // A placeholder until UpdateLevelTitleText puts in the player's own stars.
    UpdateStarsText(0);
    RestartButton->clicked.add(*this, &UIScreenGame_Vorrowick::OnRestartLevelClick);
    BuyAttemptButton->clicked.add(*this, &UIScreenGame_Vorrowick::OnBuyAttemptClick);
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
}

// Whoever leads here without a level, such as a link or the choice of levels, means the player's own.
void UIScreenGame_Vorrowick::OnShowing(const std::string&)
{
    // A level that is already set up keeps its state; resuming here would put the player's own
    // level in its place.
    if (controller().gameState == Vorrowick::GameState::None) controller().resume();
}

// A celebration that is left ends here: its level has been counted.
void UIScreenGame_Vorrowick::OnHiding(bool)
{
    // Comes first, so that the celebration can't go on to start a new level on a screen that is
    // gone. Stopping it also means that it won't reach its own unlocking, hence the next line.
    stopAllRoutines();
    lockCorners(false);
    if (const auto picker = VRKPickerHint::Instance(); picker && picker->showing())
        picker->OnHintPickCloseButtonClicked();
    controller().leave();
}

// ------------------------------------------------------------------------------------------ a level begins

void UIScreenGame_Vorrowick::OnLevelStart()
{
    // In the tutorial levels the bars go away at once and take no taps; otherwise they come in
    // after half a second.
    FadeSideBar(!controller().isFTUX(), controller().isFTUX() ? 0 : 0.5f);
    FadeWordList(true, 0);
    loadingObject->setActive(false);
    if (boardCreateParticles) boardCreateParticles->play();
    setParticleSpeed(10, 0);
    setParticleSpeed(1, 2);
    UpdateLevelTitleText();
    // Hands the stored spacing to the board again for the new level.
    SetLetterSpacing(letterSpacing);
    // Switching off first matters when the tutorial is still active from the level before: setting
    // it active again would change nothing, and its onEnable, which goes back to the first step,
    // would not run.
    ftuxTutorial->object().setActive(false); // it starts anew
    ftuxTutorial->object().setActive(controller().isFTUX());
}

void UIScreenGame_Vorrowick::UpdateLevelTitleText()
{
    writeTitle();
    UpdateStarsText();
}

void UIScreenGame_Vorrowick::writeTitle()
{
    const VorrowickController& game = controller();
    if (game.PlayingChallenge())
        levelTitleText->setText(formatText(Localization::Localize("vrk_guesses_#_upper", "GUESSES: {0}"),
                                           std::max(game.ChallengeGuessesRemaining(), 0)));
    else if (game.CurrentLevel)
        levelTitleText->setText(game.nameOfLevel(game.CurrentLevel->levelIndex));
}

void UIScreenGame_Vorrowick::UpdateStarsText() { UpdateStarsText(App::Player()->stars()); }

void UIScreenGame_Vorrowick::UpdateStarsText(int stars) { starsText->Set(stars); }

void UIScreenGame_Vorrowick::ShowTryAgainGroup(bool shown)
{
    // The keys and the try-again buttons take turns, and hint and shuffle go with the keys, since
    // they have no use while no guess can be made.
    InputGroup->setActive(!shown);
    TryAgainGroup->setActive(shown);
    RestartButton->setInteractable(shown);
    BuyAttemptButton->setInteractable(shown);
    const GameEcon& economy = App::getGameEcon();
    // The price is read anew whenever the group is set, so it follows the current economy
    // settings.
    BuyAttemptCost->setText(formatted(economy.DCGuessAgainCost, economy.numberFormatInt));
    hintButton->hintButton->setInteractable(!shown);
    shuffleButton->setInteractable(!shown);
}

static void fade(const Ref<CanvasGroup>& group, bool in, float delay)
{
    // A fade that is still running or waiting would go on writing the alpha. If a bar is due to
    // come in after 0.5 seconds and is sent away before that, the old tween must not bring it
    // back.
    stopTweens(*group);
    fadeTo(*group, in ? 1 : 0, 0.33f).delay(delay);
}

void UIScreenGame_Vorrowick::FadeSideBar(bool in, float delay)
{
    for (const auto& bar : sideBars) {
        fade(bar, in, delay);
        // Changes at once and not at the end of the fade, so a bar on its way out no longer takes
        // taps.
        bar->interactable = in;
    }
}

void UIScreenGame_Vorrowick::FadeWordList(bool in, float delay)
{
    for (const auto& area : {wordHistoryArea, wordButtonsArea}) fade(area, in, delay);
}

void UIScreenGame_Vorrowick::SetLetterSpacing(int spacing)
{
    letterSpacing = spacing;
    // The guesses and the input word get the same spacing, so that their letters keep in line with
    // one another.
    controller().submittedWords->SetLetterSpacing(spacing);
    controller().inputWord->SetLetterSpacing(spacing);
}

// ------------------------------------------------------------------------------------------------- buttons

void UIScreenGame_Vorrowick::PlayFlyingHintAnimation(int position)
{
    hintButton->PlayFlyingHintAnimation(position);
}

WordSearch::WordTextMessage& UIScreenGame_Vorrowick::GetWordTextMessage() const { return *wordTextMessage; }

LVGameplayMessage& UIScreenGame_Vorrowick::getMessage() const { return *gameplayMessage; }

void UIScreenGame_Vorrowick::OnShuffleClicked() { controller().inputLetterButtons->OnShuffleClicked(); }

void UIScreenGame_Vorrowick::OnPauseClicked() { showWindow<LVSettingsPopup>(); }

void UIScreenGame_Vorrowick::OnMainMenuButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::MainScreenId, true);
}

void UIScreenGame_Vorrowick::OnRestartLevelClick()
{
    controller().HandleReset();
    // In a challenge the title shows the guesses left, so it has to be written after the
    // controller has changed them, here and after buying an attempt.
    UpdateLevelTitleText();
}

void UIScreenGame_Vorrowick::OnBuyAttemptClick()
{
    controller().HandleBuyAttempt();
    UpdateLevelTitleText();
}

void UIScreenGame_Vorrowick::GameScreenDone() { UIScreenController::Instance()->RefreshGameScene(); }

// -------------------------------------------------------------------------------------------- a level ends

bool UIScreenGame_Vorrowick::IsLastLevelInChapter(int level)
{
    const auto parser = VRKDataParser::Instance();
    // The check for a level above 0 comes first and keeps the parser from being asked about a
    // level that doesn't exist.
    return level > 0 && parser->GetLastLevelInChapter(parser->GetLevelChapter(level)) == level;
}

float UIScreenGame_Vorrowick::GetChapterPercent(int level)
{
    const auto parser = VRKDataParser::Instance();
    const int chapter = parser->GetLevelChapter(level), first = parser->GetFirstLevelInChapter(chapter),
              count = parser->GetLastLevelInChapter(chapter) - first + 1;
    // Gives a fraction from 0 to 1 for levels of the chapter, with the given level counted as
    // done. In a chapter from 11 to 20, level 15 gives (15 - 11 + 1) / 10 = 0.5 and level 20 gives
    // 1. An empty chapter gives 0 instead of a division by zero.
    return count < 1 ? 0 : std::min(float(level - first + 1) / float(count), 1.f);
}

// Nobody leaves in the middle of the celebration.
void UIScreenGame_Vorrowick::lockCorners(bool locked)
{
    for (const auto& button : {pauseButton, storeButton, homeButton}) button->setInteractable(!locked);
}

void UIScreenGame_Vorrowick::OnLevelComplete()
{
    submitButton->object().setActive(false);
    // The index is passed by value, so the routine keeps the finished level's number through all
    // its waits.
    startRoutine(completeSequence(controller().CurrentLevel->levelIndex));
}

Routine UIScreenGame_Vorrowick::celebrateChallenge(HeldCoins& reward)
{
    // The reward is a reference into completeSequence, which stays alive because it awaits this
    // routine. Starting this one on its own would leave the reference dangling.
    InputWord& word = *controller().inputWord;
    co_await nextFrame();
    word.SetAllLettersAsCorrect();
    co_await nextFrame();
    word.EnlargeUI(true);
    word.PlayBackgroundGlow();
    co_await seconds(LevelCompleteSecondsDelay);
    const auto window = LVWindowManager::Instance()->GetWindow<LVDailyChallengeLevelComplete>();
    // The window takes over the reward before it is shown, so its coin animation has it from the
    // start. The caller has no more use for it, since it announces a reward itself just for the
    // end of a chapter.
    window->coinsAnim->reward = std::move(reward);
    if (Daily::CurrentChallengeComplete())
        Daily::ShowChallengeComplete();
    else
        Daily::ShowLevelComplete();
    // The window has been asked for by now, so the word can go back to its normal size and place
    // and the board can be hidden behind it.
    co_await nextFrame();
    word.transform().setScale(1);
    word.transform().setAnchoredPosition({});
    word.SetVisible(false);
    controller().submittedWords->SetVisible(false);
    controller().inputLetterButtons->SetVisible(false);
}

Routine UIScreenGame_Vorrowick::completeSequence(int finishedLevel)
{
    const bool challenge = controller().PlayingChallenge();
    // A challenge never counts as the end of a chapter, so at most one of the two rewards below is
    // held back. A level that is neither leaves the reward empty.
    const bool last = !challenge && IsLastLevelInChapter(finishedLevel);
    const auto messageShows = [this] { return wordTextMessage->isShowingMessage(); };
    HeldCoins reward; // the player has had it since the level ended
    if (last) reward = holdBack(App::getGameEcon().ChapterClearedReward());
    if (const auto* tier = Daily::GetCurrentTier(); challenge && tier) reward = holdBack(tier->GetReward());
    // From here on the corners stay locked across all the waits, until the end of this routine or
    // OnHiding.
    lockCorners(true);
    FadeSideBar(false, 0);
    co_await seconds(gameCompleteSequenceDuration * 0.2f);
    while (messageShows()) co_await nextFrame();
    if (boardCompleteParticles) {
        // Half the word's width plus a margin of 100, so the burst reaches past the letters: a
        // word 600 wide gives a radius of 400.
        boardCompleteParticles->radius = controller().inputWord->GetRectWidth() * 0.5f + 100;
        boardCompleteParticles->play();
    }
    const auto windows = LVWindowManager::Instance();
    if (challenge) {
        co_await celebrateChallenge(reward);
    } else {
        // The stars finish before the window opens, since this waits for their routine.
        if (auto stars = VRKStarController::Instance()) co_await stars->CompleteStars();
        const auto window = windows->GetWindow<VRKLevelComplete>();
        window->SetDisplay(controller().CurrentLevel->chapter, GetChapterPercent(finishedLevel), last);
        windows->ShowUGUIMonolith<VRKLevelComplete>();
    }
    while (windows->HasQueuedWindows()) co_await nextFrame();
    // The reward may be read here because last is true, and in that case it was filled above.
    if (last)
        wordTextMessage->ShowMessage("+" + formatted(*reward, App::getGameEcon().numberFormatInt), true, 0,
                                     reward->toInt());
    co_await nextFrame();
    // Both ways out of the routine set the speed back to 1, after the place where an ad may come.
    setParticleSpeed(10, 1);
    loadingObject->setActive(!last); // the board is empty until the next level, but for the chapter's reward
    co_await seconds(0.6f);
    while (messageShows()) co_await nextFrame();
    // The coins are held until the message that announces them has gone.
    reward.reset();
    loadingObject->setActive(false);

    AdsUIController& ads = *AdsUIController::Instance();
    // Asked again here, as a challenge with levels left goes on below like an ordinary level. A
    // finished one leads to the main screen and starts no new level.
    if (challenge && Daily::CurrentChallengeComplete()) {
        // The popup opens from the callback, which captures nothing and so doesn't depend on this
        // screen or routine still being there. The corners are not unlocked in this branch;
        // OnHiding does that.
        UIScreenController::Instance()->Show(UIScreenController::MainScreenId, false, true, false,
                                             [] { showWindow<LVDailyChallengeV2Popup>(); });
        Daily::setPlayingChallenge(false);
        if (auto manager = Daily::Instance()) manager->UpdateServerProgression();
        ads.ShowInterstitial(InterstitialContext::OnLevelComplete);
        setParticleSpeed(1, 2);
        co_return;
    }
    // The short pause is needed just when an ad was in fact shown.
    if (ads.ShowInterstitial(InterstitialContext::OnLevelComplete)) co_await seconds(0.1f);
    setParticleSpeed(1, 2);
    // The finished level has already been counted, so the player's level is the one to play next.
    // The corners are freed after it has been started.
    controller().StartNewLevel(App::Player()->level());
    lockCorners(false);
    GameScreenDone();
}
