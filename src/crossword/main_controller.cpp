/*
 * Leads a level from loading to its clear popup. OnStartLogic picks the level and loads the board,
 * ready() goes on once the board calls back, and OnComplete gives the reward, raises the player
 * level and schedules the popup. The counters are written to the preferences at each change, so an
 * interrupted level goes on with them; finishing, skipping or changing the language removes that
 * record. The order in OnComplete matters, since several steps ask for the player level that a
 * later step raises.
 */
#include "crossword/main_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "core/util/timers.h"
#include "crossword/board/word_region.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/wheel/pan.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/text/text.h"
#include "engine/scene/search.h"
#include "engine/storage/preferences.h"
#include "events/alphabet/alphabet2_manager.h"
#include "events/events_controller.h"
#include "events/goals/challenge_controller.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "events/level_challenge/level_challenge_handler.h"
#include "events/mystery_gift_manager.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "levels/toggle_by_player_level.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/rewards/chapter_clear_popup.h"
#include "levels/windows/rewards/level_clear_popup.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/behaviours/activation.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/timeline_tracker.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/notifications.h"

#include <algorithm>

namespace {

PlayerProperties& properties() { return App::Player()->Properties(); }
auto levels() { return MRLDataParser::Instance(); }

} // namespace

// Searches the scene once and keeps the result until that object is destroyed, as on a change of
// scene. Inactive controllers are found too; of several the last one found is taken, and without
// one the result is null.
MainController* MainController::instance()
{
    static Ref<MainController> running;
    if (!running || running->object().destroyed()) {
        running = nullptr;
        for (auto* each : findObjects<MainController>(Include::Inactive)) running = each;
    }
    return running.get();
}

void MainController::onCreate()
{
    // Remembered so that OnLocalize can tell a real change of the level language from a
    // notification that changes nothing for the levels.
    currentLanguage = levelLanguage();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
}

// The name has to match the one given to AddObserver in onCreate, or the notification finds no
// method.
void MainController::receivers(Receivers& on) { on("OnLocalize", &MainController::OnLocalize); }

void MainController::onFirstFrame()
{
    CPlayerPrefs::Save();
    OnStartLogic();
}

// The argument is ignored, so the preferences are saved whichever way the state changes.
void MainController::onPause(bool)
{
    logLine("On Application Pause");
    CPlayerPrefs::Save();
}

// ----------------------------------------------------------------------------------------------- the start

void MainController::OnStartLogic()
{
    const int playerLevel = metaGame().PlayerLevel();
    if (levelLabel_hard) levelLabel_hard->setActive(false);
    if (auto audio = LVAudioController::Instance();
        audio && audio->music->CurrentType() == LVMusicController::Type::Menu)
        audio->music->PlayRandomMusicTrack(LVMusicController::Type::Gameplay);
    // For a daily challenge this method ends here: it sets no labels, restores no counters and
    // loads no board.
    if (LVDailyChallengeManager::PlayingChallenge()) return;
    // Zero marks a board outside the player's own progress; hasAnotherLevel then answers false.
    numberOnBoard = SpeedChallengeHandler::PlayingSpeedChallenge() ? 0 : playerLevel;
    gameLevel = levels()->GetGameLevelForPlayerLevel();
    level = levels()->CurrentLevel().ChapterLevel;
    if (levelNameGroup) levelNameGroup->setActive(true);
    if (levelNameText)
        levelNameText->setText(formatText(Localization::Localize("level_#", "Level {0}"), playerLevel));
    const auto goals = LVChallengeController::Instance();
    if (howToPlayButton) howToPlayButton->SetLevelRequirement(goals ? goals->unlockLevel : 25);
    if (levelLabel_hard) levelLabel_hard->setActive(CheckIfLevelIsHard(playerLevel));
    if (topRightInfoGroup) topRightInfoGroup->setActive(false);
    if (goldenApplesGroup) goldenApplesGroup->setActive(true);
    // Has to come before play can begin: each counter's setter writes the whole record, so one
    // called earlier would overwrite the stored counts with fresh ones.
    GetLevelTrackingProgress();
    if (auto* words = ExtraWord::instance()) words->keepOnlyWordsOf(gameLevel);
    auto* board = WordRegion::instance();
    // The wheel is enabled only when the board has finished loading. The action is registered
    // before Load, so a load that finishes at once cannot miss it.
    if (auto* wheel = Pan::instance())
        board->addOnLevelLoadCompleteAction(*wheel, [wheel] { wheel->EnablePan(); });
    board->Load(gameLevel, this, [this] { ready(); });
}

// Runs as the callback of the board's Load. The wheel gets the same gameLevel as the board, and
// both must exist by now, as neither is tested for null.
void MainController::ready()
{
    if (!LVDailyChallengeManager::PlayingChallenge())
        LVGenericNotificationsManager::SendLevelAnwserNotification(
            WordRegion::instance()->GetFirstIncompleteWord(), false);
    Pan::instance()->Load(gameLevel);
    if (auto tutorial = LVFTUXManager::Instance()) {
        tutorial->SkipToLevelCallback = [this](int to) { SkipToLevel(to); };
        tutorial->SkipTutorialCallback = [this] { SkipTutorial(); };
    }
    TrackLevelStart();
    TrackLevelGenerationLevelStart();
    LVGenericNotificationsManager::SendEngagementNotifications(false);
    if (auto events = LorvaneEventsController::Instance()) {
        events->OnGameSceneInit();
        events->OnGameSceneBegan();
    }
    if (auto apples = GoldenApplesManager::Instance()) apples->OnGameSceneBegan();
    if (auto gift = MysteryGiftManager::Instance()) gift->OnGameSceneBegan();
    // The plain hint is hidden while a tutorial is showing.
    if (hintButton) hintButton->setActive(!LVFTUXManager::IsShowing());
}

// -------------------------------------------------------------------------------------------- the counters

template <class T> void MainController::count(T& counter, const T& value)
{
    // The value is stored before saving, because the save writes all eight counters from the
    // members.
    counter = value;
    SaveLevelTrackingProgress();
}

int MainController::HintsUsed() const { return hintsUsed; }
int MainController::HintsUsedPicker() const { return pickerHintsUsed; }
int MainController::TrialHintsUsed() const { return trialHintsUsed; }
int MainController::HintsUsedMega() const { return megarHintsUsed; }
int MainController::ExtraWordsFound() const { return extraWordsFound; }
const std::string& MainController::WordsCompleted() const { return wordsCompleted; }
int MainController::ShufflesUsed() const { return shufflesUsed; }
bool MainController::FreeHintsUsed() const { return freeHintUsed; }

// The daily challenge keeps its own total, so only the difference is added to it: going from 2 to
// 3 here adds 1 there. This must happen before count() overwrites the old value. The picker's
// setter works the same way.
void MainController::setHintsUsed(int value)
{
    if (LVDailyChallengeManager::PlayingChallenge())
        LVDailyChallengeManager::setHintsUsed(LVDailyChallengeManager::HintsUsed() + value - hintsUsed);
    count(hintsUsed, value);
}

void MainController::setHintsUsedPicker(int value)
{
    if (LVDailyChallengeManager::PlayingChallenge())
        LVDailyChallengeManager::setHintsUsedPicker(LVDailyChallengeManager::HintsUsedPicker() + value -
                                                    pickerHintsUsed);
    count(pickerHintsUsed, value);
}

void MainController::setTrialHintsUsed(int value) { count(trialHintsUsed, value); }
void MainController::setHintsUsedMega(int value) { count(megarHintsUsed, value); }
void MainController::setExtraWordsFound(int value) { count(extraWordsFound, value); }
void MainController::setWordsCompleted(const std::string& words) { count(wordsCompleted, words); }
void MainController::setShufflesUsed(int value) { count(shufflesUsed, value); }

// Besides the level's record this also saves the player's properties, which the other counters do
// not.
void MainController::setFreeHintsUsed(bool used)
{
    count(freeHintUsed, used);
    properties().Save(true);
}

// Writes the counters as one list of texts. Their order is the format: GetLevelTrackingProgress
// reads them by position, so both must change together, with new entries at the end. When the
// level is not the player's current one, nothing is written and the stored record stays as it is.
void MainController::SaveLevelTrackingProgress() const
{
    if (!Prefs::IsCurrentLevel()) return;
    const std::vector<std::string> record{
        toText(hintsUsed),    toText(extraWordsFound), wordsCompleted,         toText(shufflesUsed),
        toText(freeHintUsed), toText(pickerHintsUsed), toText(megarHintsUsed), toText(trialHintsUsed)};
    preferences().setText(prefs_tracking_key, toJson(record).write());
    // Flushed at once, so the counts outlast an app that is closed in the middle of a level.
    preferences().flush();
}

// Takes up the counts of an interrupted level. A record that is missing, unreadable, not a list or
// shorter than four entries leaves the counters as they are.
void MainController::GetLevelTrackingProgress()
{
    if (!Prefs::IsCurrentLevel()) return;
    const Json record = Json::parse(preferences().getText(prefs_tracking_key, "[]")).value_or(Json());
    if (record.size() < 4 || !record.isArray()) return;
    hintsUsed = record[0].toInt();
    extraWordsFound = record[1].toInt();
    wordsCompleted = record[2].toText("|");
    shufflesUsed = record[3].toInt();
    freeHintUsed = record[4].toBool();
    pickerHintsUsed = record[5].toInt();
    megarHintsUsed = record[6].toInt();
    trialHintsUsed = record[7].toInt();
}

void MainController::ClearLevelTrackingProgress() const
{
    if (Prefs::IsCurrentLevel()) preferences().remove(prefs_tracking_key);
}

// ------------------------------------------------------------------------------------------------- the end

bool MainController::IsLevelComplete() const { return isGameComplete; }

// In Spanish the last chapter goes on for ever.
bool MainController::SpanishInfinityMode() const
{
    // The player level must lie beyond the predefined ones: with 500 of them, level 500 is still
    // ordinary and 501 is the first endless one.
    return App::Game() == Lorvanes::GameNames::Marrowlight && levelLanguage() == "es" &&
           metaGame().PlayerLevel() > levels()->MaxPredefinedLevels();
}

bool MainController::IsChapterComplete() const
{
    // While the endless Spanish mode holds, the answer is no, so neither the chapter's reward nor
    // its popup comes.
    return levels()->RecentChapterLastLevel() == levels()->LevelJustCompleted() && !SpanishInfinityMode();
}

bool MainController::CompletedAllKnownLevels() const
{
    return levels()->FinishedContent(metaGame().PlayerLevel());
}

// Takes the finished level through statistics, reward and advance. The flag is set first, so a
// second call, even one made by an observer of onLevelComplete, returns at once and nothing is
// paid twice.
void MainController::OnComplete()
{
    if (isGameComplete) return;
    isGameComplete = true;
    // All rewards and the level that earned them reach the disk in one step.
    const Preferences::Together oneStep(preferences());
    levels()->LevelWasCompleted();
    onLevelComplete();
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(1);
    // Has to come before AdvanceLevelLogic: the alphabet tile and the "Hard" mark are looked up by
    // the player level, which must still be that of the finished level.
    TrackLevelComplete();
    HeldCoins reward;
    if (IsChapterComplete()) {
        // The coins are credited at once. The held reward only travels with the timer to the
        // chapter popup, whose coin animation takes it over; after an ordinary level it stays
        // empty.
        reward = holdBack(App::getGameEcon().ChapterClearedReward());
        App::Player()->AddCredits(*reward, "Chapter Complete");
    }
    AdvanceLevelLogic();
    // The lambda is mutable so that it can move its captured reward on to the popup. By the time
    // it runs, the player level has already been raised.
    Timer::Schedule(*this, 1.75f, [this, reward]() mutable { showClearPopup(std::move(reward)); });
    // The counts belong to the finished level; a record left behind could be taken up as the start
    // of the next one.
    ClearLevelTrackingProgress();
    App::Player()->SaveState();
    LVGenericNotificationsManager::CancelLevelAnswerNotification();
    if (auto gift = MysteryGiftManager::Instance()) gift->OnPlayerLevelUp();
}

void MainController::showClearPopup(HeldCoins reward)
{
    auto windows = LVWindowManager::Instance();
    if (!IsChapterComplete()) return windows->ShowUGUIMonolith<LVLevelClearPopup>()->Init();
    const auto popup = windows->ShowUGUIMonolith<LVChapterClearPopup>();
    popup->InitWithEffects();
    popup->coinsAnimControl->reward = std::move(reward);
}

// Settles the chapter's accounts first and raises the player level afterwards, since the accounts
// depend on the chapter just played.
void MainController::AdvanceLevelLogic()
{
    const GameEcon& economy = App::getGameEcon();
    if (IsChapterComplete()) {
        // A chapter counts when fewer hints than the threshold were used: with a threshold of 3,
        // two hints still count and three do not. GetExtraWordLevels turns this count into more
        // starred levels.
        if (Prefs::currentChapter() >= economy.extraReqBeginningChapter &&
            properties().HintsUsedOnCurrentChapter < GetHintsPerChapterThreshold())
            properties().ChaptersPlayedWithoutHints++;
        properties().HintsUsedOnCurrentChapter = 0;
        // Without the stored list GetExtraWordLevels draws a new one for the next chapter.
        CPlayerPrefs::DeleteKey(extra_words_prefs_key);
    }
    // A negative value means that nothing is being counted, and it stays negative here.
    if (properties().LevelsPlayedPostPurchase >= 0) properties().LevelsPlayedPostPurchase++;
    const int reached = metaGame().PlayerLevel() + 1;
    metaGame().setPlayerLevel(reached);
    levels()->UpdateCurrentLevel();
    // Reports each level reached up to 9 and after that only multiples of ten: 9, 10 and 20, but
    // not 11.
    if (reached <= 9 || reached % 10 == 0)
        App::Tracker()->track(std::string(Events::LEVEL_REACHED) + "_" + toText(reached));
}

void MainController::OnLevelClearClosed()
{
    metaGame().LoadScene(SceneType::Game);
    if (auto* ads = AdsUIController::Instance()) ads->ShowInterstitial(InterstitialContext::OnLevelComplete);
}

void MainController::OnChapterClearClosed()
{
    MainController::OnLevelClearClosed();
    if (auto audio = LVAudioController::Instance())
        audio->music->PlayRandomMusicTrack(LVMusicController::Type::Gameplay);
}

// Leaves the level without going through OnComplete, so there is no reward, popup or completion
// event. The observers of onLevelComplete still hear of the end, unless OnComplete has already
// told them, so that an open letter picker, for example, closes.
void MainController::SkipToLevel(int to)
{
    if (!IsLevelComplete()) onLevelComplete();
    ClearLevelTrackingProgress();
    metaGame().setPlayerLevel(to);
    levels()->UpdateCurrentLevel();
    metaGame().LoadScene(SceneType::Game);
}

// Tells whether the player level has moved on under an unfinished board: with 12 on the board and
// the player at 15 the answer is yes. A completed level raises the player level itself and is
// therefore left out.
bool MainController::hasAnotherLevel() const
{
    return !IsLevelComplete() && numberOnBoard != 0 && numberOnBoard != metaGame().PlayerLevel();
}

// Another language has other levels: this one is given up, and the scene begins anew.
void MainController::OnLocalize()
{
    // The notification may come without a change of the level language; the level being played
    // then goes on untouched.
    if (currentLanguage == levelLanguage()) return;
    currentLanguage = levelLanguage();
    if (!IsLevelComplete()) onLevelComplete(); // a finished level has told so, and was paid for
    ClearLevelTrackingProgress();
    // Unlike SkipToLevel, this keeps the player level and only has the current level determined
    // anew.
    levels()->ResetCurrentLevel();
    metaGame().LoadScene(SceneType::Game);
}

// ------------------------------------------------------------------------------------------- starred words

int MainController::GetHintsPerChapterThreshold()
{
    const GameEcon& economy = App::getGameEcon();
    const int purchases = App::Player()->NumPurchase();
    return purchases == 0   ? economy.extraReqHintsPerCh_BuyNone
           : purchases == 1 ? economy.extraReqHintsPerCh_BuyFirst
                            : economy.extraReqHintsPerCh_BuyRepeat;
}

// Drawn once for each chapter. Who needs few hints gets more of them.
std::vector<int> MainController::GetExtraWordLevels()
{
    const GameEcon& economy = App::getGameEcon();
    std::vector<int> chosen;
    // Chapters before the first one with starred words get an empty list, and nothing is stored
    // for them.
    if (Prefs::currentChapter() < economy.extraReqBeginningChapter) return chosen;
    // The stored list keeps the choice the same through the chapter, until AdvanceLevelLogic
    // deletes it. One that cannot be read is drawn anew.
    if (const std::string stored = CPlayerPrefs::GetString(extra_words_prefs_key); !stored.empty())
        if (auto list = Json::parse(stored); list && fromJson(*list, chosen)) return chosen;
    const int inChapter = levels()->GetNumLevelsInChapter(Prefs::currentChapter());
    // With a default of 2, an increment of 1 and three chapters played with few hints, 2 + 3 * 1 =
    // 5 levels are wanted, unless the maximum or the number of levels in the chapter is lower.
    const int wanted = std::min({economy.extraReqDefaultLevelsPerChapter +
                                     properties().ChaptersPlayedWithoutHints * economy.extraReqIncrement,
                                 economy.extraReqMaxLevelsPerChapter, inChapter});
    // Draws positions counted from 0 and repeats a draw that gives one already chosen. It can end
    // because no more positions are wanted than the chapter has levels.
    while (static_cast<int>(chosen.size()) < wanted)
        if (const int drawn = sharedRandom().range(0, inChapter);
            std::find(chosen.begin(), chosen.end(), drawn) == chosen.end())
            chosen.push_back(drawn);
    std::sort(chosen.begin(), chosen.end());
    CPlayerPrefs::SetString(extra_words_prefs_key, toJson(chosen).write());
    return chosen;
}

void MainController::UpdateExtraWordProgress()
{
    const GameEcon& economy = App::getGameEcon();
    // The old target is subtracted before it is raised, so what was found beyond it carries over.
    // With progress 12, target 10 and increment 5, progress becomes 2 and the target 15, or the
    // maximum if that is lower.
    Prefs::setExtraProgress(Prefs::extraProgress() - Prefs::extraTarget());
    Prefs::setExtraTarget(
        std::min(economy.ExtraWordsMaxReq, Prefs::extraTarget() + economy.ExtraWordsIncrement));
    // Told last, so that ExtraWord finds the new progress and target already in place.
    if (auto* words = ExtraWord::instance()) words->OnClaimed();
}

bool MainController::CheckIfLevelIsHard(int which) const
{
    const auto& hard = App::getGameEcon().MRLHardLevels;
    return std::find(hard.begin(), hard.end(), which) != hard.end();
}

std::string MainController::BuildLevelName() const
{
    return formatText("{0}-{1}-{2}", world, subWorld, level);
}

void MainController::Hack_SetLevelToLastLevelOfChapter()
{
    // Changes only the member of this object; the player level and the loaded gameLevel stay as
    // they are.
    level = Utils::GetNumLevels(Prefs::currentWorld(), Prefs::currentChapter());
}

// ---------------------------------------------------------------------------------------------- statistics

MainController::GameModeForTracking MainController::CurrentGameModeForTracking() const
{
    // The order decides when several modes are on: the daily challenge comes before the puzzle
    // challenge, and that before the level challenge.
    if (LVDailyChallengeManager::PlayingChallenge()) return DailyChallenge;
    if (PuzzleCollectionHandler::PlayingChallenge()) return PuzzleChallenge;
    return LevelChallengeHandler::InGame ? LevelChallenge : NormalProgression;
}

std::string MainController::CurrentLanguageForTracking() const
{
    return App::Game() == Lorvanes::GameNames::Marrowlight ? levelLanguage() : "es";
}

// What both the start and the end of a level tell.
Json MainController::levelProperties()
{
    // The last of the answers separated by "|" serves as the level's name. Asking for the extra
    // word levels below is more than a lookup: the first call in a chapter draws and stores them.
    const auto answers = split(gameLevel.answers, "|");
    return Json::object(
        {{"Current Lvl", Player::GetLevelForTracking()},
         {"Current Lvl Name", answers.back()},
         {"Daily Challenge", LVDailyChallengeManager::PlayingChallenge()},
         {"Extra Words", toText(ExtraRequiredWordsUsed > 0)},
         {"Extra Words #", ExtraRequiredWordsUsed},
         {"Extra Words Post Purchase", toText(ExtraRequiredWordsPostPurchase && ExtraRequiredWordsUsed > 0)},
         {"Extra Words Levels", GetExtraWordLevels().size()}});
}

void MainController::TrackLevelStart()
{
    // Called from ready(), because the total of words is taken from the board.
    Json told = levelProperties();
    told.set("Coin Balance", App::Player()->credits());
    told.set("Total Words", WordRegion::instance()->GetTotalAcceptableWords());
    if (const auto letters = Alphabet2Manager::Instance())
        told.set("Alphabet Tile Available",
                 letters->GetLevelTracking()["level"].toInt() == metaGame().PlayerLevel());
    App::Tracker()->track("Level Start", told);
}

void MainController::TrackLevelComplete()
{
    Json told = levelProperties();
    told.set("Hints Used", hintsUsed)
        .set("Hints Used Picker", pickerHintsUsed)
        .set("Hints Used Mega", megarHintsUsed)
        .set("Free Hints Used", freeHintUsed)
        .set("Extra Words Found", extraWordsFound)
        .set("Words Completed", wordsCompleted)
        .set("Shuffles Used", shufflesUsed)
        .set("Mode", "Progression")
        .set("League Points Earned", GoldenApplesManager::earnedApples)
        .set("Largest Word Streak", GoldenApplesManager::largestStreak)
        .set("Trial Hints Used", trialHintsUsed);
    if (metaGame().supportsExtraWordsList())
        told.set("League Points Extra Words Earned", GoldenApplesManager::earnedApplesExtraWords)
            .set("Extra Words List Viewed", ExtraWord::HasViewedWordList());
    // The running events add their own values to the same record, so this has to happen before it
    // is sent.
    if (auto events = LorvaneEventsController::Instance()) events->AppendLevelCompleteData(told);
    // The tile's values are sent only if the tile belongs to the player's level; otherwise both
    // keys are left out.
    if (const auto letters = Alphabet2Manager::Instance())
        if (const Json tile = letters->GetLevelTracking(); tile["level"].toInt() == metaGame().PlayerLevel())
            told.set("Alphabet Tile Earned", tile["collected"]).set("Alphabet Tile Rarity", tile["rarity"]);
    // In daily and speed challenges the board is not that of the player level, so the mark would
    // describe another level and is left out.
    if (!LVDailyChallengeManager::PlayingChallenge() && !SpeedChallengeHandler::PlayingSpeedChallenge())
        told.set("Hard", CheckIfLevelIsHard(metaGame().PlayerLevel()));
    App::Tracker()->track("Level Complete", told);
}

void MainController::TrackLevelGenerationLevelStart() const
{
    if (!LVTimelineTracker::IsLoaded()) return;
    std::string longest;
    // Only a longer answer replaces the one held, so of equal ones the first stays:
    // "CAT|TREE|BIRD" gives TREE.
    for (const auto& answer : split(gameLevel.answers, "|"))
        if (letterCount(answer) > letterCount(longest)) longest = answer;
    LVTimelineTracker::LevelStarted(longest, gameLevel.answers, CurrentGameModeForTracking(),
                                    CurrentLanguageForTracking());
}

// Lets other code ask for the end of the level without the controller at hand; where there is no
// controller the level counts as unfinished.
bool wheelLevelComplete()
{
    const MainController* controller = MainController::instance();
    return controller && controller->IsLevelComplete();
}
