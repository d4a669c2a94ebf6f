/*
 * Keeps a level's stars in step with its guesses, from the start of the level to the payout.
 * OnLevelSetup() takes up the kept rows if they fit the level and makes new ones otherwise; a
 * legal wrong guess then drops the first row and saves the rest. The right word credits what is
 * left at once, and CompleteStars() plays it out afterwards. The rows in curStarData are matched
 * by index with the board's empty rows, so both must shrink together. The banner runs routines of
 * its own beside the controller's.
 */
#include "games/word_guess/play/star_controller.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "crossword/messages/gameplay_message.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/scene/time.h"
#include "engine/storage/preferences.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/screens/game_screen.h"
#include "games/word_guess/shorthands.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

static bool isUnlocked() { return App::Player()->level() >= VRKStarController::featureUnlockLevel(); }

int VRKStarController::featureUnlockLevel() { return App::getGameEcon().starUnlockLevel; }

int VRKStarController::numStarsLengthDif() { return App::getGameEcon().starRowDif; }

int VRKStarController::numStarsStreakDif() { return App::getGameEcon().starStreakDif; }

void VRKStarController::onFirstFrame()
{
    controller().onLevelStart.add(*this, &VRKStarController::OnLevelSetup);
    controller().onWordSubmitted.add(*this, &VRKStarController::OnWordSubmit);
    UIScreenController::Instance()->OnSceneChangeComplete.add(*this, &VRKStarController::OnSceneChanged);
}

int VRKStarController::currentStreak()
{
    // A negative value means that the preferences have not been asked yet; later calls answer from
    // memory, which setCurrentStreak() keeps equal to the stored number.
    if (_currentStreak < 0) _currentStreak = CPlayerPrefs::GetInt(curStreakKey);
    return _currentStreak;
}

void VRKStarController::setCurrentStreak(int streak)
{
    _currentStreak = streak;
    CPlayerPrefs::SetInt(curStreakKey, streak);
}

void VRKStarController::tell(const char* key, const std::string& message)
{
    // The message counts as told when ShowMessage() returns true; otherwise the flag stays 0 and
    // the next occasion tries again.
    if (CPlayerPrefs::GetInt(key) == 0 && controller().gameScreen()->getMessage().ShowMessage(message))
        CPlayerPrefs::SetInt(key, 1);
}

// --------------------------------------------------------------------------------------------- a new level

void VRKStarController::OnLevelSetup()
{
    // DisplayStars() or LoadedLevelSetup() of the previous level may still be waiting and would
    // put its stars on the new rows.
    stopAllRoutines();
    // The last level's banner would wait for the routine that has just ended, and the end of this level for
    // the banner.
    if (const auto banner = VRKStarAnimationController::Instance()) banner->dismiss();
    // Without data starsRemaining() is 0, so a level that returns below pays nothing.
    curStarData.reset();
    if (!isUnlocked() || controller().PlayingChallenge()) return;
    tell(displayStarFtux, Localization::Localize("vrk_stars", "Earn Stars by identifying the required word"));
    if (restore())
        startRoutine(LoadedLevelSetup());
    else
        GenerateStarsForLevel();
}

// What is kept may belong to a level that ended with the program: then its rows don't fit this one.
bool VRKStarController::restore()
{
    const std::string kept = CPlayerPrefs::GetString(curStarsShownKey);
    if (kept.empty()) return false;
    StarRows rows = starsFromText(kept);
    const size_t width = controller().RequiredWord().size(),
                 guesses = controller().CurrentLevel->foundWords.size();
    // A word of n letters starts with n - 1 rows, and each guess has cost one. With 5 letters and
    // 2 guesses, 2 rows of 5 entries must be left; from 4 guesses on, none.
    const bool fits =
        rows.size() == width - 1 - std::min(guesses, width - 1) &&
        std::all_of(rows.begin(), rows.end(), [&](const auto& row) { return row.size() == width; });
    if (fits) curStarData = std::move(rows);
    return fits;
}

void VRKStarController::GenerateStarsForLevel()
{
    const int letters = int(controller().RequiredWord().size()), streak = currentStreak();
    // The bonus begins at a streak of 2 and is capped. If the difference is 1 and the cap 5, a
    // streak of 1 gives 0, 3 gives 4 and 7 gives 5.
    const int bonus = streak >= 2 ? std::min(streak + numStarsStreakDif(), App::getGameEcon().maxStreak) : 0;
    curStarData = makeStars(letters, letters + numStarsLengthDif(), bonus);
    // A level taken up again without fitting stars already has guesses, and they cost their rows
    // here as well.
    for (size_t i = 0; i < controller().CurrentLevel->foundWords.size(); i++) UpdateDataOneRow();
    SaveCurrentLevelData();
    startRoutine(DisplayStars());
}

// Puts the kept stars on the tiles without banner or flight.
Routine VRKStarController::LoadedLevelSetup()
{
    co_await seconds(0.2f);
    const auto rows = controller().submittedWords->emptyRows();
    const StarRows stars = *curStarData; // a guess may come meanwhile
    for (size_t i = 0; i < std::min(rows.size(), stars.size()); i++) {
        const auto& tiles = rows[i]->letterTiles;
        // The tiles may not exist yet. Since tiles is a reference, the loop sees them arrive; each
        // row gets up to 5 seconds, after which the stars go on those that are there.
        for (float waited = 0; tiles.size() < stars[i].size() && waited < 5; waited += Time::delta())
            co_await nextFrame();
        if (tiles.size() < stars[i].size())
            logError(
                "VRK Star controller is unable to reload saved star data due to not having enough letter "
                "tiles available");
        for (size_t tile = 0; tile < std::min(tiles.size(), stars[i].size()); tile++)
            if (stars[i][tile] > 0) tiles[tile]->SetStars(stars[i][tile]);
    }
}

// OnLevelSetup() starts this while InitializeLevel() is still in the Generating state, so it waits
// for play to begin before it touches the rows.
Routine VRKStarController::DisplayStars()
{
    while (controller().gameState != Vorrowick::GameState::Active) co_await physicsStep();
    co_await seconds(0.1f);
    // The stars are on their way by the time of the first guess, or they stay out of sight.
    const StarRows stars = *curStarData;
    const auto rows = controller().submittedWords->emptyRows();
    for (size_t i = 0; i < std::min(rows.size(), stars.size()); i++) rows[i]->AddStars(stars[i], true);
    const int streak = currentStreak();
    // The same limit as for the bonus in GenerateStarsForLevel(): below it there is nothing for
    // the banner to hand out.
    if (streak < 2) co_return;
    const auto banner = VRKStarAnimationController::Instance();
    banner->startRoutine(banner->FlyoutBanner(streak));
    co_await seconds(3 * banner->getFlyoutDuration());
    for (size_t i = 0; i < std::min(rows.size(), stars.size()); i++) {
        rows[i]->AddStars(stars[i], false);
        co_await seconds(0.1f);
    }
    // The banner stays longer for a longer streak: 3 gives 0.36 and is raised to 0.45 seconds,
    // while 5 gives 0.6 if the cap allows it.
    co_await seconds(std::max(0.45f, float(std::min(streak, App::getGameEcon().maxStreak)) * 0.12f));
    banner->startRoutine(banner->HideBanner());
}

void VRKStarController::SaveCurrentLevelData() const
{
    if (curStarData) CPlayerPrefs::SetString(curStarsShownKey, starsToText(*curStarData));
}

void VRKStarController::OnSceneChanged()
{
    if (UIScreenController::Instance()->CurrentScreenId() == UIScreenController::GameScreenId) return;
    for (const auto& row : controller().submittedWords->getWords()) row->HideStars();
}

// ------------------------------------------------------------------------------------------------- guesses

void VRKStarController::OnWordSubmit(bool legalWord, bool correctWord)
{
    if (correctWord) {
        if (!controller().PlayingChallenge()) payStars();
        return;
    }
    // A word that isn't legal costs no row.
    if (!legalWord) return;
    if (curStarData) {
        // This runs before SubmitWord() adds the guess to foundWords, so the numbers of rows and
        // guesses that restore() compares agree again once it has done so.
        UpdateDataOneRow();
        SaveCurrentLevelData();
        preferences().flush();
    }
    if (isUnlocked())
        tell(displayIncorrectFtux,
             Localization::Localize("vrk_stars_fewer",
                                    "Each guess eliminates one row of Stars. Completing the level with "
                                    "minimal guesses earns more stars"));
}

void VRKStarController::UpdateDataOneRow()
{
    // Taking the front row keeps the others matched by index with the rows still empty. Further
    // guesses change nothing once no row is left.
    if (curStarData && !curStarData->empty()) curStarData->erase(curStarData->begin());
}

// ---------------------------------------------------------------------------------------------- collecting

// Before the level counts as done, so that both reach the disk together.
void VRKStarController::payStars()
{
    earned = starsRemaining();
    // Read before setStars(), because UpdateOneStar() counts up from the old balance.
    initialStars = App::Player()->stars();
    if (CPlayerPrefs::HasKey(curStarsShownKey)) CPlayerPrefs::SetString(curStarsShownKey, "");
    // One star left is enough to lengthen the streak; a win without stars sets it back to 0.
    setCurrentStreak(earned > 0 ? currentStreak() + 1 : 0);
    if (earned > 0) App::Player()->setStars(initialStars + earned);
}

Routine VRKStarController::CompleteStars()
{
    const auto banner = VRKStarAnimationController::Instance();
    while (banner && banner->showingBanner()) co_await nextFrame();
    starVisualProgress = 0;
    // Taking the amount out makes a second call end here instead of collecting the same stars
    // again.
    if (std::exchange(earned, 0) == 0) co_return;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnStarsChanged");
    const StarRows stars = *curStarData;
    const auto rows = controller().submittedWords->emptyRows();
    // Each row is awaited, so the next one starts when the one before has finished.
    for (size_t i = 0; i < std::min(rows.size(), stars.size()); i++) co_await rows[i]->CollectStars(stars[i]);
    controller().gameScreen()->UpdateStarsText();
    co_await nextFrame();
}

void VRKStarController::UpdateOneStar()
{
    // The player's balance already holds the full sum, so the display counts by itself: from 40,
    // the first star shows 41 and the second 42.
    controller().gameScreen()->UpdateStarsText(initialStars + ++starVisualProgress);
}

// -------------------------------------------------------------------------------------------------- banner

void VRKStarAnimationController::onFirstFrame()
{
    bannerGroup = &bannerParent->getOrAdd<CanvasGroup>();
    bannerParent->setActive(false);
}

void VRKStarAnimationController::dismiss()
{
    // A stopped routine doesn't get to its own setActive(false), so the banner is hidden here,
    // which also ends the wait in CompleteStars().
    stopAllRoutines();
    bannerParent->setActive(false);
}

void VRKStarAnimationController::place(float x, float alpha)
{
    const float y = bannerParent->transform().anchoredPosition().y;
    bannerParent->transform().setAnchoredPosition({x, y});
    bannerGroup->setAlpha(alpha);
}

Routine VRKStarAnimationController::FlyoutBanner(int streak)
{
    curStreak->setText(formatText(Localization::Localize("vrk_streak_#", "{0} LVL"), streak));
    co_await nextFrame();
    // Placed out at the left and transparent before it is switched on, so that it doesn't flash up
    // at its old place.
    place(-horizontalOffset, 0);
    bannerParent->setActive(true);
    for (float t = 0; t < 1; co_await nextFrame()) {
        t = std::min(t + Time::delta() / flyoutDuration, 1.f);
        // From -1300 to 0 with the default offset: at t = 0.5 it stands at -650, half transparent.
        // The cap on t makes it end exactly at 0.
        place(horizontalOffset * (t - 1), t);
    }
}

Routine VRKStarAnimationController::HideBanner()
{
    co_await nextFrame();
    for (float t = 0; t < 1; co_await nextFrame()) {
        t = std::min(t + Time::delta() / flyoutDuration, 1.f);
        place(horizontalOffset * t, 1 - t);
    }
    // The banner is invisible by now but still active, so showingBanner() stays true for this
    // second and CompleteStars() waits it out too.
    co_await seconds(1);
    bannerParent->setActive(false);
}

// --------------------------------------------------------------------------------------------------- label

void LVStarsBalance::Init(int initialStars) { balanceText->Set(initialStars); }

void LVStarsBalance::OnStarsChanged() { balanceText->CountUp(App::Player()->stars(), 1); }

void LVStarsBalance::onEnable()
{
    // Brings the label up to date each time it is enabled, whether or not it listens for later
    // changes.
    OnStarsChanged();
    if (listenForUpdate) NotificationCenter::DefaultCenter().AddObserver(*this, "OnStarsChanged");
}
