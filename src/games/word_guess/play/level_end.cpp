// What the end of a level brings: progress, rewards, statistics.
#include "app/app.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "events/events_controller.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "games/word_guess/screens/game_screen.h"
#include "levels/definitions/definition_window.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

using Vorrowick::GameState;
using Daily = LVDailyChallengeManager;

// Ends a solved level. The state and isSaveNeeded change first, so that a call of Save or the
// controller's end doesn't write the finished level again. The parser is saved after the branch,
// because the end of a generated chapter changes its variables. The hint counts are cleared last,
// since tracking and the reminder of definitions read them.
bool VorrowickController::LevelComplete()
{
    gameState = GameState::Completed;
    isSaveNeeded = false;
    if (PlayingChallenge())
        completeChallengeStage();
    else
        completeOrdinaryLevel();
    playSound("WinningWordAccepted");
    VRKDataParser::Instance()->SaveData();
    onLevelComplete();
    hintsUsed = pickerHintsUsed = 0;
    return true;
}

// Without a manager nothing is counted or paid. Without a current tier no credits are given, but
// the word and the completion are still reported.
void VorrowickController::completeChallengeStage()
{
    const auto manager = Daily::Instance();
    if (!manager) return;
    if (const DailyChallengeTier* tier = Daily::GetCurrentTier()) {
        manager->AddCompletedRewardToPartner(tier->GetReward());
        App::Player()->AddCredits(tier->GetReward(),
                                  formatText("Daily Challenge Stage {0}", Daily::GetCurrentChallengeIndex()));
    }
    // The number passed is one more than the stored words: with three in foundWords it is 4.
    manager->FoundWord(RequiredWord(), true, static_cast<int>(CurrentLevel->foundWords.size()) + 1);
    manager->NoteCompletion(Daily::REQUIRED_STARS); // a word that is found is all there is
}

// Tracking comes before the player's level is raised. A level with a negative index changes
// neither progress nor credits, yet it is tracked and can still bring the reminder and the event.
void VorrowickController::completeOrdinaryLevel()
{
    trackLevelComplete();
    if (CurrentLevel->levelIndex >= 0) {
        // Read once, before the level is raised, since the steps below need the number of the
        // level just finished. finishGeneratedChapter asks the player again and so has to run
        // before setLevel as well.
        const int level = App::Player()->level();
        // The last predefined level counts too if it closes a chapter, because the variables must
        // be ready for the first generated one. With 20 levels in a chapter, a generated level 300
        // would end one and 301 would not.
        if (level >= VRKDataParser::MaxPredefinedLevels && level % VRKDataParser::levelsPerChapter == 0)
            finishGeneratedChapter();
        // The screen shows the reward once the celebration is over.
        if (UIScreenGame_Vorrowick::IsLastLevelInChapter(CurrentLevel->levelIndex))
            App::Player()->AddCredits(App::getGameEcon().ChapterClearedReward(), "Chapter Complete");
        App::Player()->setLevel(level + 1);
        App::Player()->SaveState();
        // Levels 2 to 9 are tracked one by one, then every tenth: finishing 9 reports 10,
        // finishing 10 reports nothing, and finishing 19 reports 20.
        if (level + 1 < 10 || (level + 1) % 10 == 0)
            App::Tracker()->track(std::string(Events::LEVEL_REACHED) + "_" + toText(level + 1));
    }
    if (hintsUsed != 0 || pickerHintsUsed != 0) remindOfDefinitions();
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete();
}

// The next chapter is harder for those who needed few hints.
void VorrowickController::finishGeneratedChapter() const
{
    // The hints are compared with the threshold before they are set back to zero for the next
    // chapter. At exactly the last predefined level the difficulty stays as it is and the
    // variables are merely prepared, because no generated chapter has been played yet.
    const auto parser = VRKDataParser::Instance();
    if (App::Player()->level() > VRKDataParser::MaxPredefinedLevels &&
        parser->hintsOnThisChapter <= parser->GetHintsPerChapterThreshold())
        parser->PowerUpPlayerVars(App::getGameEcon());
    parser->PrepPlayerVarsForNewChapter();
    parser->hintsOnThisChapter = 0;
}

// Now and then, and only to those who know the word with help.
void VorrowickController::remindOfDefinitions() const
{
    constexpr const char* key = "vrkDefinitionReminder";
    const int level = App::Player()->level();
    // The first reminder needs no earlier one; later ones are at least 20 levels apart, and after
    // level 200 they stop. If the last was stored at level 35, level 54 is too early and level 55
    // is due.
    if (level > 200 || (CPlayerPrefs::HasKey(key) && level - CPlayerPrefs::GetInt(key) < 20)) return;
    if (auto flyouts = LVFlyoutManager::Instance())
        if (auto window = flyouts->ShowUGUIFlyOut<DisplayWordDefinition>()) window->ShowFTUXMessage();
    // The level is stored even if no window could be shown, so the next try is also 20 levels
    // away.
    CPlayerPrefs::SetInt(key, level);
}

// -------------------------------------------------------------------------------------------- more guesses

void VorrowickController::HandleBuyAttempt()
{
    // Another guess is for sale only after the guesses have run out, so a second tap after a
    // purchase does nothing.
    if (gameState != GameState::GameOver) return;
    const Decimal cost = App::getGameEcon().DCGuessAgainCost;
    // With too few credits the store opens and the game stays over; the player has to ask again
    // after buying coins.
    if (App::Player()->credits() < cost) {
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_DailyChallengeGuessAgain_OOC);
        openStore(true);
        return;
    }
    // The oldest words go until there is room for one more. With six attempts allowed and six
    // words stored, one is dropped and five remain.
    auto& found = CurrentLevel->foundWords;
    while (!found.empty() && int(found.size()) >= AllowedWordAttempts) found.erase(found.begin());
    // The state has to be active before Save is called, because Save deletes the file of a level
    // in any other state.
    gameState = GameState::Active;
    isSaveNeeded = true;
    Save(); // what is paid for is there after a crash
    CurrencyController::DebitBalance(cost, "Daily Challenge Guess Again");
    gameScreen()->ShowTryAgainGroup(false);
    App::Tracker()->track(Events::DAILY_CHALLENGE_BUY_GUESS);
}

// Starts the player's current level anew and asks for a save at once. Save still makes its own
// checks, so the file is written only if the new level is active by then.
void VorrowickController::HandleReset()
{
    StartNewLevel(App::Player()->level());
    gameScreen()->ShowTryAgainGroup(false);
    isSaveNeeded = true;
    Save();
}

// ---------------------------------------------------------------------------------------------- statistics

void VorrowickController::trackLevelStart() const
{
    App::Tracker()->track("Level Start",
                          Json::object({{"Current Lvl", Player::GetLevelForTracking()},
                                        {"Current Lvl Name", Player::GetLevelNameForTracking()},
                                        {"Coin Balance", App::Player()->credits()}}));
}

void VorrowickController::trackLevelComplete() const
{
    // A missing level is reported like an endless one, so the check for null has to come before
    // the index is read.
    const bool endless = !CurrentLevel || CurrentLevel->levelIndex < 0;
    App::Tracker()->track("Level Complete",
                          Json::object({{"Current Lvl", Player::GetLevelForTracking()},
                                        {"Current Lvl Name", Player::GetLevelNameForTracking()},
                                        {"Hints Used", hintsUsed},
                                        {"Hints Used Picker", pickerHintsUsed},
                                        {"Mode", endless ? "Infinity" : "Progression"},
                                        {"Free Hints Used", FreeHintsUsed()},
                                        {"Attempts#", WordsAttempted()}}));
}
