// How words are found and hinted, and what happens when the last one is.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/word_search_level_economy.h"
#include "levels/prefs.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>

namespace WordSearch {

std::string WordSearchController::GetWord(Position start, Position end) const
{
    return ActiveBoard ? ActiveBoard->lettersBetween(start, end) : "";
}

// Reads the letters under the line from start to end and accepts them only as one of usedWords
// that has not been found yet. An empty text means a refusal, and then nothing has changed.
// findFromEndToEnd comes this way too, so a word completed by hints passes the same tests as one
// the player draws.
std::string WordSearchController::OnWordSelected(Position start, Position end)
{
    const std::string word = GetWord(start, end);
    if (!ActiveBoard || FoundWords.contains(word)) return {};
    const auto& words = ActiveBoard->usedWords;
    if (IsSequentialMode()) {
        // Only the word whose turn it is counts: with ActiveSeqIndex 2, words[2] is taken and
        // words[3] is refused, though it is on the board. The size is tested first, as the index
        // equals words.size() once the last word is found.
        if (size_t(ActiveSeqIndex) >= words.size() || words[size_t(ActiveSeqIndex)] != word) return {};
    } else if (std::find(words.begin(), words.end(), word) == words.end()) {
        return {};
    }
    const Position step = stepBetween(start, end);
    // The placement follows the line that was drawn, which need not be the one the board already
    // knows for this word. The star is looked up so that the replacement keeps it.
    const WordPlacement placement{word, start, step.row, step.col, ActiveBoard->IsWordStarred(word)};
    if (IsSequentialMode()) ActiveSeqIndex++; // first, so that the level is saved with it
    SetWordFound(word, placement);
    return word;
}

// Needs an ActiveBoard. The sets, the word list, the board and the clock are all brought up to
// date before Save and before OnWordFound, so that the save and the listeners get the new state.
void WordSearchController::SetWordFound(const std::string& word, const WordPlacement& placement)
{
    FoundWords.insert(word);
    HintedWords.erase(word);
    wordList->SetWordFound(word, false);
    // Hints are drawn from the known start, so they are cleared before UpdateWordPlacement puts in
    // the new placement.
    if (const auto* known = ActiveBoard->GetWordPlacement(word))
        characterGrid->ClearHints(known->startingPosition, word);
    ActiveBoard->UpdateWordPlacement(placement);
    if (IsTimedMode()) TimeLeft += 5;
    // FoundWords is a set, so a word counts once here. With 8 used words, the eighth one found
    // ends the level.
    const bool last = FoundWords.size() == ActiveBoard->usedWords.size();
    if (!last) Save();
    OnWordFound();
    if (last) {
        const Preferences::Together together(preferences()); // the board goes as its rewards come
        DeleteSave();
        SetActiveBoardState(BoardState::Completed);
        OnLevelComplete();
    }
}

// --------------------------------------------------------------------------------------------------- hints

const WordPlacement* WordSearchController::placementToHint(const std::string& hintedWord) const
{
    if (!hintedWord.empty()) return ActiveBoard->GetWordPlacement(hintedWord);
    if (IsSequentialMode()) // no other word can be found now
        return size_t(ActiveSeqIndex) < ActiveBoard->usedWords.size()
                   ? ActiveBoard->GetWordPlacement(ActiveBoard->usedWords[size_t(ActiveSeqIndex)])
                   : nullptr;
    const WordPlacement* least = nullptr;
    int shown = 0;
    for (const auto& placement : ActiveBoard->wordPlacements) {
        if (FoundWords.contains(placement.word)) continue;
        const auto hinted = HintedWords.find(placement.word);
        // A word without a hint can't be undercut, so the search ends at the first one.
        if (hinted == HintedWords.end()) return &placement;
        // The strict comparison keeps the earlier word on a tie: with last shown letters 2, 1 and
        // 1, the second word is chosen.
        if (!least || hinted->second < shown) {
            least = &placement;
            shown = hinted->second;
        }
    }
    return least;
}

// Returns false before anything is counted if no board is active or no word is left, so a caller
// can tell whether a hint was given.
bool WordSearchController::GiveHint(float delay, const std::string& hintedWord, bool free)
{
    if (!IsBoardActive() || !ActiveBoard) return false;
    const WordPlacement* found = placementToHint(hintedWord);
    if (!found) {
        logError("No more hints to give!");
        return false;
    }
    const WordPlacement placement = *found; // finding the word replaces it on the board
    Prefs::UsedHint(false);
    NotificationCenter::DefaultCenter().PostNotification(this, "OnHintUsed");
    // Counted before the word may be completed below, because the end of the level reports both
    // values.
    if (free)
        freeHintUsed = true;
    else
        HintsUsed++;
    const int lastLetter = int(letterCount(placement.word)) - 1;
    const auto [hint, first] = HintedWords.try_emplace(placement.word, 0);
    // The stored number is the index of the last letter shown. For a word of three letters the
    // first hint stores 0, the second 1 and the third 2, which is lastLetter and completes the
    // word. A word of one letter is completed by its first hint.
    if (!first) hint->second = std::min(hint->second + 1, lastLetter);
    // Copied out of the map, because finding the word erases its entry.
    const int revealed = hint->second;
    if (revealed == lastLetter) {
        findFromEndToEnd(placement);
        // SetWordFound has saved or ended the level by now. Going on to Save would write a
        // finished level back after DeleteSave.
        return true;
    }
    Save();
    App::Player()->Properties().HintsUsedOnCurrentChapter++;
    const Position start = placement.startingPosition;
    logLine(formatText("HINT: '{0}' position: [{1}, {2}] direction: [{3}, {4}]", placement.word, start.col,
                       start.row, placement.horizontalDirection, placement.verticalDirection));
    playSound(LVAudioDefinition::GeneralClip::UseHint);
    startRoutine(showHint(delay, start, placement.GetLetterPosition(revealed), placement.word));
    return true;
}

// The positions and the word are taken by value, since the routine goes on after GiveHint has
// returned and its locals are gone.
Routine WordSearchController::showHint(float delay, Position start, Position end, std::string word)
{
    if (delay > 0) co_await seconds(delay);
    // It may have been found meanwhile.
    if (HintedWords.contains(word))
        characterGrid->HighlightWord(start, end, false, HighlightType::Hint, word);
}

void WordSearchController::findFromEndToEnd(const WordPlacement& placement)
{
    const Position start = placement.startingPosition, end = placement.lastLetter();
    // If this was the last word, the whole end of the level has run before the highlight is drawn.
    if (const std::string word = OnWordSelected(start, end); !word.empty())
        characterGrid->HighlightWordAsFound(word, start, end, false, word);
}

void WordSearchController::HighlightWordDebugCheat(bool highlightAllRemaining, bool debugHighlight)
{
    if (!ActiveBoard) return;
    // A copy, because finding a word updates the board's own placements during the loop.
    const auto placements = ActiveBoard->wordPlacements;
    for (const auto& placement : placements) {
        if (FoundWords.contains(placement.word)) continue;
        // This way only draws and leaves the words unfound; the other one really finds them and
        // can end the level.
        if (debugHighlight) {
            characterGrid->HighlightWord(placement.startingPosition, placement.lastLetter(), false,
                                         HighlightType::Debug, placement.word);
        } else {
            HintedWords[placement.word] = int(letterCount(placement.word));
            findFromEndToEnd(placement);
        }
        if (!highlightAllRemaining) return;
    }
}

void WordSearchController::DebugHighlightAll()
{
    HighlightWordDebugCheat(true, true);
    debugPreHighlight = false;
}

// -------------------------------------------------------------------------------------- the end of a level

bool WordSearchController::finishesChapter() const
{
    return ActiveLevel &&
           ActiveLevel->levelIndex == WordSearchLevelEconomy::GetLastLevelInChapter(ActiveLevel->chapter);
}

void WordSearchController::OnLevelComplete()
{
    // Comes before SetNextLevel, whose SaveState then follows the reset count and the added bonus.
    if (finishesChapter()) {
        // The screen shows the bonus during its celebration.
        App::Player()->Properties().HintsUsedOnCurrentChapter = 0;
        App::Player()->AddCredits(WordSearchLevelEconomy::chapterCompleteBonus, "Chapter Complete");
    }
    // Not started right away: StartLevel would clear HintsUsed, freeHintUsed and FoundWords before
    // they are tracked below.
    SetNextLevel(false);
    playSound("WinSound");
    loadedCurrentLevelFromSave = false;
    TrackerManager::Instance().track(
        "Level Complete", Json::object({{"Current Lvl", Player::GetLevelForTracking()},
                                        {"Current Lvl Name", Player::GetLevelNameForTracking()},
                                        {"Hints Used", HintsUsed},
                                        {"Free Hints Used", freeHintUsed},
                                        {"Words Completed", FoundWords.size()},
                                        {"Daily Challenge", LVDailyChallengeManager::PlayingChallenge()}}));
}

// Needs an ActiveLevel, the one just finished. It is reported with the player's old level first,
// since starting the next level replaces it and resets HintsUsed.
void WordSearchController::SetNextLevel(bool startNow)
{
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    TDBDataParser::Instance()->LevelCompleted(HintsUsed, ActiveLevel->category, ActiveLevel->chapter,
                                              game.PlayerLevel());
    const int level = game.PlayerLevel() + 1;
    game.setPlayerLevel(level);
    App::Player()->SaveState();
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(1);
    if (startNow) StartLevel(level);
    // Tracks each level up to 9 and then every tenth: 9, 10 and 20 are sent, 11 is not.
    if (level <= 9 || level % 10 == 0)
        TrackerManager::Instance().track(Events::LEVEL_REACHED + ("_" + toText(level)));
}

} // namespace WordSearch
