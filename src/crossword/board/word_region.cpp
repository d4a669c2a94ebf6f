/*
 * Builds the list board of a level and keeps its saved progress. Load stores the level and starts
 * a routine that reads the saved progress, settles the starred words, sorts the words, picks
 * columns, creates the lines and at last calls the waiting listeners. The order matters: saved
 * progress brings its starred words along, and the cell size must be known before lines are built.
 * ExtraRequiredList, validWords and lines are the state these steps share, and judging and hints
 * work on the same lines afterwards.
 */
#include "crossword/board/word_region.h"

#include "app/app.h"
#include "core/util/mono_utils.h"
#include "crossword/board/rules/answer_rules.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/scene/search.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/definitions/definition_manager.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "player/player.h"

#include <algorithm>

// Such an entry never becomes a line, yet it makes ExtraRequiredList non-empty, so
// chooseStarredWords draws nothing new for it.
static const std::string noStarredWords = "n/a";

// --------------------------------------------------------------------------------------- the running board

WordRegion* WordRegion::instance()
{
    using Game = Lorvanes::GameNames;
    // The wanted kind comes from the mode first and the edition second: a daily challenge wins
    // over whatever board the edition uses.
    Kind wanted = Kind::List;
    if (LVDailyChallengeManager::PlayingChallenge()) {
        wanted = Kind::Daily;
    } else {
        switch (App::Game()) {
        case Game::Quendle:
            wanted = Kind::Grid;
            break;
        case Game::Marrowlight:
        case Game::Vorrowick:
        case Game::Sallowmere:
        case Game::Pippinvale:
        case Game::Harrowdeen:
        case Game::Mirthwell:
        case Game::Kettlebrine:
            break;
        default:
            return nullptr;
        }
    }
    // The board found is remembered between calls; the scene is searched again only when it is
    // gone, destroyed or of another kind than wanted.
    static Ref<WordRegion> running;
    if (!running || running->object().destroyed() || running->kind() != wanted) {
        // Reset before the search, so that without a match the result is null and not a board of
        // the former mode. Inactive boards count too, and of several matches the last one stays.
        running = nullptr;
        for (auto* board : findObjects<WordRegion>(Include::Inactive))
            if (board->kind() == wanted) running = board;
    }
    return running.get();
}

// ----------------------------------------------------------------------------------------------- listeners

template <class E, class L> static void addOnce(E& event, Object& receiver, L&& listener)
{
    // A second listener from the same receiver is dropped and the first one stays, so objects may
    // register again without being called twice.
    if (!event.has(receiver)) event.add(receiver, std::forward<L>(listener));
}
void WordRegion::addOnLevelLoadCompleteAction(Object& receiver, std::function<void()> call)
{
    addOnce(onLevelLoadCompleteAction, receiver, std::move(call));
}
void WordRegion::addOnWordFoundAction(Object& receiver, std::function<void(std::string)> call)
{
    addOnce(onWordFoundAction, receiver, std::move(call));
}
void WordRegion::addOnHintUsedAtLocation(Object& receiver, std::function<void(Vec3)> call)
{
    addOnce(onHintUsedAtLocation, receiver, std::move(call));
}
void WordRegion::addOnExtraWordFoundAction(Object& receiver, std::function<void(std::string)> call)
{
    onExtraWordFoundAction.add(receiver, std::move(call));
}
void WordRegion::addOnInvalidWordAction(Object& receiver, std::function<void(std::string)> call)
{
    onInvalidWordAction.add(receiver, std::move(call));
}

// ------------------------------------------------------------------------------------------------- loading

void WordRegion::Load(const GameLevel& level, Object* receiver, std::function<void()> loadCompleteCallback)
{
    // A copy is kept because load runs on after this call has returned, when the caller's level
    // may be gone.
    gameLevel = level;
    if (receiver && loadCompleteCallback)
        addOnLevelLoadCompleteAction(*receiver, std::move(loadCompleteCallback));
    startRoutine(load());
}

Routine WordRegion::load()
{
    // Whoever registers for the end of loading later in the same frame is still in time.
    co_await endOfFrame();
    std::vector<std::string> words = plainAnswers(gameLevel.answers);
    // Cleared first because GetLevelProgress fills the list only when it finds saved lines;
    // otherwise the starred words of the level before would remain.
    ExtraRequiredList.clear();
    const std::vector<std::string> progress = GetLevelProgress();
    validWords = wordsOf(gameLevel.extraWords);
    chooseStarredWords();
    addStarredWords(words);

    // Sorted after the starred words have joined, so they are placed among the answers. Columns,
    // lines and saved progress all go by this order.
    sortForBoard(words);
    numWords = int(words.size());
    SetupHackedWordsLists(words);
    // Sets cellSize, which addLines hands to each line before it is built.
    chooseColumns(words);
    addLines(words, progress, object());
    // Saved at once so that a fresh draw of starred words is kept even if no letter is ever found.
    SaveLevelProgress();
    SetLinesPosition();
    startRoutine(ScaleToPositionAndFitLate());
    finishLoading();
}

// A level that goes on keeps the starred words it had.
void WordRegion::chooseStarredWords()
{
    // Stays 0 for a resumed level. The purchase extra below may still raise it, but the final test
    // draws only into an empty list.
    int needed = 0;
    if (ExtraRequiredList.empty())
        needed = CalculateRequiredExtraWords();
    else
        debug_lastReqDetermination = "loaded from save";

    const GameEcon& economy = App::getGameEcon();
    const int sincePurchase = App::Player()->Properties().LevelsPlayedPostPurchase;
    // Both ends of the range count: with 1 and 5 as limits, the levels with 1 to 5 played since
    // the purchase get one more starred word, so 2 become 3.
    const bool afterPurchase =
        sincePurchase >= economy.extraReqPostPurchaseMin && sincePurchase <= economy.extraReqPostPurchaseMax;
    if (afterPurchase) {
        needed++;
        debug_lastReqDetermination += " : post purchase extra";
        debug_lastReqResult = toText(needed);
    }
    if (auto* controller = MainController::instance())
        controller->ExtraRequiredWordsPostPurchase = afterPurchase;

    // These cases come last because they overrule both the count and the starred words taken from
    // saved progress.
    const char* without = nullptr;
    if (MRLDataParser::Instance()->QAHACK_NoExtraRequired) without = "qa hack no extra";
    if (LVDailyChallengeManager::PlayingChallenge()) without = "playing daily challenge";
    if (without) {
        needed = 0;
        ExtraRequiredList.clear();
        debug_lastReqDetermination = without;
    }
    if (needed > 0 && ExtraRequiredList.empty())
        ExtraRequiredList = drawStarred(wordsOf(gameLevel.availExtraReq), needed);
}

int WordRegion::CalculateRequiredExtraWords()
{
    if (LVDailyChallengeManager::PlayingChallenge()) {
        debug_lastReqDetermination = "playing challenge";
        return 0;
    }
    // The place counts from 0, so level 1 of a chapter is place 0. A speed challenge has its own
    // index, which is used as it is.
    const int place = SpeedChallengeHandler::PlayingSpeedChallenge()
                          ? SpeedChallengeHandler::GetCurrentLevelIndex()
                          : Prefs::currentLevel() - 1;
    return isStarredLevel(place) ? App::getGameEcon().extraReqQuantityPerLevel : 0;
}

// Whether the level at this place of its chapter, from 0, is among those that ask for starred words.
bool WordRegion::isStarredLevel(int place)
{
    const int chapter = Prefs::currentChapter(), first = App::getGameEcon().extraReqBeginningChapter;
    if (chapter < first) {
        debug_lastReqDetermination = "chapter (" + toText(chapter) + ") <= " + toText(first);
        return false;
    }
    // Without a controller the list stays empty and no level is starred.
    std::vector<int> chosen;
    if (auto* controller = MainController::instance()) chosen = controller->GetExtraWordLevels();
    const bool isChosen = std::find(chosen.begin(), chosen.end(), place) != chosen.end();
    debug_lastReqDetermination = "chosen lvls:" + toJson(chosen).write() + " vs current: " + toText(place) +
                                 "\n" + (isChosen ? "lvl was chosen!" : "lvl not chosen");
    return isChosen;
}

// The star put in front travels with the word through sorting and tells addLines which line to
// mark. The word leaves validWords because it is now an answer, and GetTotalAcceptableWords would
// otherwise count it twice.
void WordRegion::addStarredWords(std::vector<std::string>& words)
{
    int count = 0;
    for (const std::string& starred : ExtraRequiredList)
        if (starred != noStarredWords) {
            words.push_back("*" + starred);
            std::erase(validWords, starred);
            count++;
        }
    if (auto* controller = MainController::instance()) controller->ExtraRequiredWordsUsed = count;
    debug_lastReqResult = toText(count);
    debug_extraRequiredWords = ExtraRequiredList;
}

void WordRegion::addLines(const std::vector<std::string>& words, std::vector<std::string> progress,
                          SceneObject& parent)
{
    // Progress is matched to words by index alone, so with 7 saved strings for 6 words no string
    // can be assigned, and the lines start hidden.
    if (!progress.empty() && progress.size() != words.size()) {
        logWarning("Non-matching saved words vs required words, trashing progress!");
        progress.clear();
    }
    for (size_t i = 0; i < words.size(); i++) {
        LineWord& line = *MonoUtils::instance->lineWord->copy(&parent).get<LineWord>();
        line.answer = toUpper(withoutStar(words[i]));
        // The size goes in before the width is worked out and the cells are built; ScaleToFit
        // keeps the same order when it rebuilds.
        line.cellSize = cellSize;
        line.SetLineWidth();
        line.Build(MonoUtils::cell());
        if (words[i] != withoutStar(words[i])) line.SetStarred();
        if (!progress.empty()) line.SetProgress(progress[i]);
        line.transform().setScale(1);
        line.transform().setLocalPosition({});
        lines.emplace_back(line);
    }
}

void WordRegion::finishLoading()
{
    // The event is emptied before it is called, so each listener hears of one load, and one added
    // from within a callback waits for the next load.
    const auto waiting = std::exchange(onLevelLoadCompleteAction, {});
    waiting();
    UpdateOverlayUI(nullptr, false);
    UpdateProgressBar();
    // The app ended between the last letter and the end of the level.
    if (!lines.empty() && GetFirstIncompleteWord().empty()) CheckGameComplete();
}

// ------------------------------------------------------------------------------------------------ progress

void WordRegion::SaveLevelProgress()
{
    // A line with the letters CAT, of which C and T are shown, is written as "101". On the
    // crossing board a shared cell appears in the strings of both its lines.
    LevelProgress progress;
    progress.answers = gameLevel.answers;
    progress.starred = ExtraRequiredList;
    for (const auto& line : lines) {
        std::string& shown = progress.lines.emplace_back();
        for (const auto& cell : line->cells) shown += cell->isShown ? '1' : '0';
    }
    progress.save(LevelProgress::keysOfRunningMode());
}

std::vector<std::string> WordRegion::GetLevelProgress()
{
    LevelProgress kept = LevelProgress::load(LevelProgress::keysOfRunningMode(), gameLevel.answers);
    // Without saved lines the starred words are left alone. Callers must therefore ask for
    // progress before they decide whether to draw new ones.
    if (!kept.lines.empty()) ExtraRequiredList = std::move(kept.starred);
    // The move is spelled out because a member of a local object is not moved on return by itself.
    return std::move(kept.lines);
}

void WordRegion::ClearLevelProgress() { LevelProgress::clear(LevelProgress::keysOfRunningMode()); }

// ----------------------------------------------------------------------------------------------- questions

int WordRegion::GetTotalAcceptableWords() const
{
    // Starred words are in numWords and no longer in validWords. With 12 bonus words, one of them
    // starred, and 5 answers, this gives 11 + 6 = 17.
    return int(validWords.size()) + (validWordsIncluded ? 0 : numWords);
}

std::string WordRegion::GetFirstIncompleteWord() const
{
    // Goes by the order of the lines. A board without lines also gives the empty result, which is
    // why finishLoading tests for lines first.
    for (const auto& line : lines)
        if (!line->isShown) return line->answer;
    return {};
}

std::vector<std::string> WordRegion::GetCompletedWords() const
{
    std::vector<std::string> found;
    for (const auto& line : lines)
        if (line->isShown) found.push_back(line->answer);
    return found;
}

void WordRegion::CheckLinesShowing()
{
    // A letter shown for one word may have been the last one missing in another, so callers run
    // this after showing letters and before saving.
    for (const auto& line : lines)
        if (!line->isShown) line->CheckShown();
}

void WordRegion::TryShowWordDefinition(Cell& cell)
{
    const MainController* controller = MainController::instance();
    if (App::Player()->level() < 3 || !controller || controller->IsLevelComplete()) return;
    // Only found words are explained. Where two found words share the cell, the earlier line wins.
    for (const auto& line : lines)
        if (line->isShown && std::find(line->cells.begin(), line->cells.end(), &cell) != line->cells.end())
            return LVDefinitionManager::Instance()->displayDefinition(line->answer, false);
}

std::string WordRegion::ScrubStar(const std::string& word) { return withoutStar(word); }
