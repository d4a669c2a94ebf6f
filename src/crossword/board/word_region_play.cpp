// The board's side of playing: judging words, giving hints, and telling when all is found.
//
// What a player finds reaches the disk in one step with all that is paid and counted for it: after a sudden
// end no word pays twice, and none is lost.
#include "app/app.h"
#include "core/notification_center.h"
#include "crossword/board/rules/answer_rules.h"
#include "crossword/board/word_region.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/hints/free_hint_manager_manager.h"
#include "crossword/main_controller.h"
#include "crossword/messages/compliment.h"
#include "crossword/wheel/text_preview.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/particles.h"
#include "engine/storage/preferences.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "leagues/crown_clash_event.h"
#include "levels/prefs.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "social/analytics/events.h"
#include "social/analytics/timeline_tracker.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/notifications.h"
#include "store/offers/out_of_coins.h"

#include <algorithm>

using Clip = LVAudioDefinition::GeneralClip;

void WordRegion::PostGoldenApplesNotif(bool valid, bool isHint)
{
    if (SpeedChallengeHandler::PlayingSpeedChallenge() || LVDailyChallengeManager::PlayingChallenge()) return;
    // The hint flag is tested first, so a word completed by a hint is posted as hinted whatever
    // `valid` says.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, isHint  ? VALID_WORD_HINTED
                                                                  : valid ? VALID_WORD_SUBMITTED
                                                                          : INVALID_WORD_SUBMITTED);
}

// -------------------------------------------------------------------------------------------- swiped words

void WordRegion::CheckAnswer(const std::string& word)
{
    // A named object, because it has to last until the function returns; a temporary would end
    // with its own statement and the writes in judge would fall outside it.
    const Preferences::Together oneStep(preferences());
    // An empty swipe is not judged and so does not break the chain, but the preview still fades.
    if (!word.empty()) judge(word);
    textPreview->FadeOut();
}

// The answers are searched before the bonus words, so a word that is in both counts as an answer.
// A word that is no answer goes to ExtraWord, whether it is in validWords or not, and is refused
// if that declines it or does not exist.
void WordRegion::judge(const std::string& word)
{
    const auto line =
        std::find_if(lines.begin(), lines.end(), [&](const auto& l) { return l->answer == word; });
    if (line == lines.end()) {
        const bool isWord = std::find(validWords.begin(), validWords.end(), word) != validWords.end();
        ExtraWord* extraWords = ExtraWord::instance();
        if (extraWords && extraWords->ProcessWord(word, lines, isWord))
            acceptExtraWord(word);
        else
            refuse(word);
    } else if ((*line)->isShown) {
        textPreview->SetExistColor();
        (*line)->ShowExists();
        playSound(Clip::WordExist);
    } else {
        acceptAnswer(**line);
    }
}

// Leaves correctChainCount alone: an extra word neither extends a row of answers nor breaks it.
void WordRegion::acceptExtraWord(const std::string& word)
{
    onExtraWordFoundAction(word);
    textPreview->SetValidColor();
    if (auto* controller = MainController::instance())
        controller->setExtraWordsFound(controller->ExtraWordsFound() + 1);
    if (LVTimelineTracker::IsLoaded()) LVTimelineTracker::ExtraWordSpelled(word);
}

void WordRegion::refuse(const std::string& word)
{
    textPreview->SetWrongColor();
    onInvalidWordAction(word);
    const ExtraWord* extraWords = ExtraWord::instance();
    const auto known = extraWords ? extraWords->extraWordsFound : std::vector<std::string>();
    // Words of one or two letters, and extra words found before, are not posted as invalid. They
    // still end the chain and sound wrong: "AT" posts nothing, yet sets the count to 0.
    if (letterCount(word) > 2 && std::find(known.begin(), known.end(), word) == known.end())
        PostGoldenApplesNotif(false, false);
    correctChainCount = 0;
    playSound(Clip::WordIncorrect);
}

// The letters are shown first and other lines are checked next, so that the progress saved after
// them has the new state. Payment, counts and listeners follow, and only then is the end of the
// level tested.
void WordRegion::acceptAnswer(LineWord& line)
{
    const std::string word = line.answer;
    textPreview->SetAnswerColor();
    line.ShowAnswer();
    CheckLinesShowing();
    SaveLevelProgress();

    PostGoldenApplesNotif(true, false);
    payForStar(line);
    // The found words are kept in one string, each closed by a bar: after CAT and DOG it reads
    // "CAT|DOG|".
    if (auto* controller = MainController::instance())
        controller->setWordsCompleted(controller->WordsCompleted() + word + "|");
    correctChainCount++;
    // From player level 3 on, praise comes for the last line of the board or from the third answer
    // in a row: counts 1 and 2 give none, 3 and later do.
    if (compliment && App::Player()->level() > 2 && (lines.back() == &line || correctChainCount > 2))
        compliment->ShowRandom();
    if (LVTimelineTracker::IsLoaded()) LVTimelineTracker::WordSpelled(word);
    onWordFoundAction(word);
    // Comes after the word has been added to the controller's list, so OnComplete finds the last
    // word there too.
    CheckGameComplete();
    playSound(Clip::WordFound);
    remindOfNextWord();
    onWordFound();
    if (std::find(ExtraRequiredList.begin(), ExtraRequiredList.end(), word) != ExtraRequiredList.end())
        if (ExtraWord* extraWords = ExtraWord::instance()) extraWords->CheckRequiredExtraWord(word);
    UpdateOverlayUI(&line, false);
    UpdateProgressBar();
}

// Does not remember whether a line was paid for, so callers must come here only at the moment the
// line is completed.
void WordRegion::payForStar(const LineWord& line)
{
    if (line.isStarred)
        CurrencyController::CreditBalance(App::getGameEcon().wordCoinBonus, "Word Coin Bonus");
}

void WordRegion::remindOfNextWord() const
{
    // Once all words are found, an empty word is passed on.
    if (!LVDailyChallengeManager::PlayingChallenge())
        LVGenericNotificationsManager::SendLevelAnwserNotification(GetFirstIncompleteWord(), false);
}

void WordRegion::CheckGameComplete()
{
    const Preferences::Together oneStep(preferences());
    // Saves on every call, also when words are still missing, so callers get their state stored
    // whether or not the level ends.
    SaveLevelProgress();
    if (!GetFirstIncompleteWord().empty()) return;
    // The finished level's progress goes before the controller is told, so nothing is left to
    // resume when OnComplete runs.
    ClearLevelProgress();
    if (auto* controller = MainController::instance()) controller->OnComplete();
    if (LVTimelineTracker::IsLoaded()) LVTimelineTracker::LevelCompleted();
    // Boards of 6 lines or more get praise at the end.
    if (compliment && lines.size() > 5) compliment->ShowRandom();
}

// --------------------------------------------------------------------------------------------------- hints

LineWord* WordRegion::chooseLineForHint() const
{
    // The states are in the order of the lines, so the index that comes back can be used on them
    // directly. A negative one means that no line can take a hint, and callers must expect null.
    std::vector<LineState> states;
    for (const auto& line : lines)
        states.push_back({line->numLetters, line->numLettersFound(), line->isShown});
    const int chosen = lineForHint(states);
    return chosen < 0 ? nullptr : lines[size_t(chosen)].get();
}

// Both the test of the balance and the later debit ask here, so the player is charged by the same
// rule that let the hint through.
static Decimal priceOfHint(bool isPickerHint)
{
    const GameEcon& economy = App::getGameEcon();
    return isPickerHint ? economy.HintPickerCost() : economy.HintCost();
}

void WordRegion::HintClick(bool free, LineWord* line, Cell* cell, bool isPickerHint)
{
    const bool tutorial = LVFTUXManager::IsShowing();
    // A tutorial stops all hints, free ones included, while a demonstration stops only those that
    // cost coins.
    if (tutorial || (_hintDemoFTUX && !free)) {
        logError("LVTFUX " + toText(tutorial) + " and hint demo " + toText(_hintDemoFTUX) + " and free " +
                 toText(free));
        return;
    }
    if (GetFirstIncompleteWord().empty()) return; // a free hint that is on offer stays for the next level
    auto offers = FreeHintManagerManager::Instance();
    // An offered free hint replaces the price of an ordinary hint but not that of a picker hint.
    const bool offered = !isPickerHint && offers && offers->PlayerEligableFreeHint();
    if (offers) offers->OnHintUsed(offered);
    free = free || offered;

    // A line given by the caller is kept; the board chooses only when there is none.
    if (!line) line = chooseLineForHint();
    // A balance equal to the price is enough. With 99 coins and a price of 100 the shop offer
    // opens and no letter is shown.
    if (!free && CurrencyController::GetBalance() < priceOfHint(isPickerHint))
        offerCoins(TrackerPurchasePoints::Game_Hint_OOC);
    else if (line)
        giveHint(*line, cell, free, isPickerHint);
    playButtonSound();
}

// Shows the letter, stores it, charges for it and counts it within one step of the preferences.
// The end of the level is tested last, so OnComplete sees the hint already counted.
void WordRegion::giveHint(LineWord& line, Cell* cell, bool free, bool isPickerHint)
{
    const Preferences::Together oneStep(preferences());
    const Vec3 place = line.ShowHint(cell);
    CheckLinesShowing();
    SaveLevelProgress();

    onHintUsedAtLocation(place);
    if (!free)
        CurrencyController::DebitBalance(priceOfHint(isPickerHint), isPickerHint ? "Picker Hint" : "Hint");
    // True only if this letter was the last one missing, provided the line was unfinished when it
    // came in.
    if (line.isShown) {
        wordCompletedByHint(line);
        if (auto* crown = CrownClashEvent::Instance()) crown->SubmitWordWithHints(line.answer);
    }
    countHint(free, isPickerHint);
    showHintEffect(place);
    if (LVTimelineTracker::IsLoaded()) LVTimelineTracker::HintUsed();
    UpdateOverlayUI(&line, true);
    UpdateProgressBar();
    CheckGameComplete();
}

// Two questions are kept apart here: picker or ordinary decides which counters grow, and free or
// paid decides the rest. Only paid hints are announced, tracked and added to the chapter's count.
void WordRegion::countHint(bool free, bool isPickerHint)
{
    PlayerProperties& player = App::Player()->Properties();
    MainController* controller = MainController::instance();
    Prefs::AddToNumHint(Prefs::currentWorld(), Prefs::currentChapter(), Prefs::currentLevel());
    if (isPickerHint) {
        Prefs::setHasUsedHintPicker(true);
        if (controller) controller->setHintsUsedPicker(controller->HintsUsedPicker() + 1);
    } else {
        Prefs::UsedHint(free);
        if (controller) controller->setHintsUsed(controller->HintsUsed() + 1);
    }
    if (free) {
        player.Save(true);
        if (controller) {
            controller->setFreeHintsUsed(true);
            controller->setTrialHintsUsed(controller->TrialHintsUsed() + 1);
        }
    } else {
        NotificationCenter::DefaultCenter().PostNotification(this, "OnHintUsed");
        const std::string event = Events::HINT_USED;
        TrackerManager::Instance().track(event);
        // Tracked a second time under a name that ends in the lifetime count, such as "_12" for 12
        // hints.
        TrackerManager::Instance().track(event + "_" + toText(player.LifetimeHints));
        player.HintsUsedOnCurrentChapter++;
    }
}

// Whoever completes a word by a hint, of whatever kind, comes here.
void WordRegion::wordCompletedByHint(const LineWord& line)
{
    // correctChainCount stays as it is, because a word finished by a hint does not count towards a
    // row of answers.
    payForStar(line);
    PostGoldenApplesNotif(true, true);
    playSound(Clip::WordFound);
    remindOfNextWord();
}

void WordRegion::showHintEffect(Vec3 position)
{
    if (hintEffect) {
        // Moved along z only, so the effect stays over the letter's place on the board.
        hintEffect->transform().setPosition(position - Vec3{0, 0, 20});
        hintEffect->play();
    }
    playSound(Clip::UseHint);
}

// Gives a letter without asking for coins or looking at tutorials and demonstrations. It is still
// counted as a used hint, though the chapter's count is left out during a speed challenge.
void WordRegion::HintReward()
{
    LineWord* line = chooseLineForHint();
    if (!line) return;
    const Vec3 place = line->ShowHint();
    CheckLinesShowing();
    SaveLevelProgress();
    if (line->isShown) wordCompletedByHint(*line);
    Prefs::AddToNumHint(Prefs::currentWorld(), Prefs::currentChapter(), Prefs::currentLevel());
    showHintEffect(place);
    if (auto* controller = MainController::instance()) controller->setHintsUsed(controller->HintsUsed() + 1);
    PlayerProperties& player = App::Player()->Properties();
    if (!SpeedChallengeHandler::PlayingSpeedChallenge()) player.HintsUsedOnCurrentChapter++;
    player.Save(true);
    CheckGameComplete();
}

// Shows no letter itself: the caller has to reveal the cell first, and this brings lines, progress
// and rewards up to date. The line must not have been complete before, or its star would pay
// again. Nothing is charged or counted as a hint.
void WordRegion::MegalHint(LineWord& line, Cell& cell)
{
    if (LVFTUXManager::IsShowing()) return;
    CheckLinesShowing();
    SaveLevelProgress();
    if (line.isShown) wordCompletedByHint(line);
    showHintEffect(cell.transform().position());
    CheckGameComplete();
    playButtonSound();
}

// The flag stays set until the routine reaches the end of the frame, so HintClick goes on refusing
// paid hints until then.
void WordRegion::OnHintDemoDisable() { startRoutine(endHintDemo()); }

// A free hint in the same frame still belongs to the demonstration.
Routine WordRegion::endHintDemo()
{
    co_await endOfFrame();
    _hintDemoFTUX = false;
}
