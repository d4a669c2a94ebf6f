/*
 * Runs the rounds of the event: takes in a new round's data, counts pieces, pays for a full
 * picture and goes on to the next. Progress lives in static saved values, while `running` tells
 * which handler is in charge. Each earned piece enters through collectPiece, which leads either to
 * one more uncovered square or to the payment, and from there to the server. A full picture stays
 * counted at 16 until ResetPuzzleProgress makes NextPuzzleName the current one, so a next name has
 * to be chosen before that call.
 */
#include "events/puzzle_collection/puzzle_collection_handler.h"

#include "app/app.h"
#include "app/scenes/scene_dictator.h"
#include "core/date_time_cheat.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/storage/files.h"
#include "events/deadline_text.h"
#include "events/live/game_events_manager.h"
#include "events/puzzle_collection/puzzle_piece.h"
#include "events/puzzle_collection/puzzle_popups.h"
#include "player/player.h"
#include "presentation/kit/palette.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "server/api/network_addresses.h"
#include "server/content/loaders.h"
#include "server/sync/server_handler.h"
#include "social/analytics/services/amplitude_plugin.h"

#include <algorithm>

using Handler = PuzzleCollectionHandler;

static Ref<Handler> running;

Handler* Handler::Instance() { return running.get(); }

// The daily challenge goes first: while it is played, no piece of the event can be earned.
// `running` is tested before EventCompleted is called through it.
bool Handler::PlayingChallenge()
{
    return running && !LVDailyChallengeManager::PlayingChallenge() && !running->EventCompleted() &&
           SceneDictator::IsInGameScene();
}

// -------------------------------------------------------------------------------------------------- rounds

void Handler::Init(const GameEventRef& event)
{
    running = this;
    RefreshPuzzleCollectionInfo(event);
}

// The order matters for a new round. The old progress goes first, then the new data comes in, and
// the timestamp is noted last, because ClearEventProgress forgets it. Were it noted before the
// clearing, the next refresh would take the same round for a new one and wipe its progress.
void Handler::RefreshPuzzleCollectionInfo(const GameEventRef& event)
{
    if (!attach(event, PUZZLE_COLLECTION_EVENT_ID)) return;
    if (IsEventNewCycle()) {
        ClearEventProgress();
        InitPuzzleCollectionInfo(event->eventData);
        RefreshCurrentPuzzleInfo(event->eventData);
        ResetEventCycle();
    } else if (!IsCurrentPuzzleSolved() || RewardIsDue) {
        CheckIfCurrentPuzzleImageExists(); // the device may have emptied its cache
    }
    if (auto piece = PuzzleCollectionUIController::Instance()) piece->InitializePuzzlePiece();
}

bool Handler::IsEventNewCycle() const
{
    // A round is known by its server timestamp, compared as text. Any difference starts a new
    // round, even an earlier time.
    return PuzzleCollectionEventServerTimeStamp.get() != toText(myEvent->serverTimestamp);
}

void Handler::ResetEventCycle()
{
    PuzzleCollectionEventTimeExpire = toText(myEvent->timeExpire);
    PuzzleCollectionEventServerTimeStamp = toText(myEvent->serverTimestamp);
    preferences().flush();
}

void Handler::ClearEventProgress()
{
    // This key belongs to none of the class's saved values, so it is removed by name.
    preferences().remove("pzl_plyng_clng");
    const auto forget = [](auto&... each) { (each.forget(), ...); };
    // Forgetting brings IsNewCycle and IsFTUX back to their default, true, so the board places a
    // fresh piece and explains it again. LifetimePuzzlesCompleted is not in the list and counts on
    // from round to round.
    forget(LastCollectedPiecesCount, CollectedPiecesCount, CurrentPuzzleProgress, Reward, BaseURL,
           PuzzleCollectionEventServerTimeStamp, PuzzleCollectionEventTimeExpire, IsNewCycle, Puzzles,
           CompletedPuzzles, CurrentPuzzleName, NextPuzzleName, IsFTUX, EarnedPuzzlePiece, LevelIsReset,
           LastProgressTimestampPref, RewardIsPaid, RewardIsDue);
}

static Handler::Words textsOf(const Json& list)
{
    Handler::Words texts;
    for (const Json& each : list.items()) texts.push_back(each.toText());
    return texts;
}

void Handler::InitPuzzleCollectionInfo(const Json& data)
{
    const Json& economy = data["economy"];
    // What can't be read leaves the saved value alone. Straight after ClearEventProgress that
    // means the default, 100 coins for the reward.
    if (int reward = 0; economy["reward"].read(reward)) Reward = reward;
    if (std::string address; economy["base_url"].read(address)) BaseURL = address;
    if (economy["puzzles"].isArray()) Puzzles = textsOf(economy["puzzles"]);
}

// Whoever is new to the event begins with a picture drawn here.
void Handler::RefreshCurrentPuzzleInfo(const Json& data)
{
    const Json& puzzles = data["puzzles"];
    if (puzzles["completed"].isArray()) CompletedPuzzles = textsOf(puzzles["completed"]);
    const Json& current = puzzles["current"];
    if (const std::string word = current["word"].toText(); !word.empty()) CurrentPuzzleName = word;
    // Without squares or a name there is no picture to go on with. DownloadNewPuzzleImage has to
    // come first, since it chooses the NextPuzzleName that ResetPuzzleProgress then makes current.
    if (!current["progress"].isArray() || CurrentPuzzleName.get().empty()) {
        DownloadNewPuzzleImage();
        ResetPuzzleProgress();
        return;
    }
    Squares squares(DEFAULT_PIECES_TOTAL_COUNT);
    // Sixteen squares come out, however many the server sent: further ones are ignored, and any
    // number but 1 becomes 0.
    for (size_t i = 0; i < squares.size(); i++) squares[i] = current["progress"][i].toInt() == 1 ? 1 : 0;
    CurrentPuzzleProgress = squares;
    CollectedPiecesCount = static_cast<int>(std::count(squares.begin(), squares.end(), 1));
    // Both counts must start equal, because a square is uncovered only when the count passes the
    // last one. Five uncovered squares make both 5; the next piece makes 6, which is more than 5.
    LastCollectedPiecesCount = CollectedPiecesCount;
    CheckIfCurrentPuzzleImageExists();
}

void Handler::OnDataUpdated(const GameEventRef& event)
{
    // Server data replaces the saved progress only after HackPuzzleSolution, and once for each use
    // of it. Otherwise an update leaves the progress as it is here.
    if (!std::exchange(hackSolution, false)) return;
    RefreshCurrentPuzzleInfo(event->eventData);
}

void Handler::OnEventEnded()
{
    ClearEventProgress();
    preferences().flush();
    if (auto piece = PuzzleCollectionUIController::Instance()) piece->ResetUIProgress();
    running = nullptr;
}

// ------------------------------------------------------------------------------------------------ pictures

static std::string fileOf(const std::string& word) { return word + ".png"; }

Ref<Picture> Handler::pictureOf(const std::string& word)
{
    if (word == DEFAULT_PUZZLE_NAME) return skin("puzzle/academy");
    const auto images = ImageLoadingController::Instance();
    // An empty word is kept from the cache, where it would ask for a file named just ".png".
    const auto path = word.empty() ? std::nullopt : cachedFiles().pathOf(fileOf(word));
    return images && path ? images->GetSprite(path->string()) : nullptr;
}

void Handler::forgetPicture(const std::string& word)
{
    if (!word.empty()) cachedFiles().remove(fileOf(word));
}

void Handler::download(const std::string& word)
{
    const auto downloads = RemoteResourcesLoadingController::Instance();
    if (word.empty() || word == DEFAULT_PUZZLE_NAME || !downloads) return;
    std::string address = BaseURL;
    // The event may bring its own address pattern; this one serves when it brings none. In both,
    // REPLACEME marks the place of the word, which is escaped because it becomes part of an
    // address.
    if (address.empty()) address = networkAddresses().content + "puzzles/REPLACEME.png";
    downloads->DownloadItem(replaceAll(address, "REPLACEME", escapeUriValue(word)), word, "png", "",
                            [handler = Ref(this)](bool success, const std::string& bytes) {
                                // The download may outlast the handler, so the reference is tested
                                // before the call.
                                if (handler) handler->ImageDownloadCallback(success, bytes);
                            });
}

void Handler::CheckIfCurrentPuzzleImageExists()
{
    if (!pictureOf(CurrentPuzzleName)) download(CurrentPuzzleName);
}

// Changes only the next name. The picture being played for stays until ResetPuzzleProgress.
void Handler::DownloadNewPuzzleImage()
{
    NextPuzzleName = GetNewPuzzleName();
    download(NextPuzzleName);
}

// With all of them completed any may come again.
std::string Handler::GetNewPuzzleName() const
{
    // With the puzzles a, b and c, of which a and c are completed, only b is left to pick from.
    const Words all = Puzzles, completed = CompletedPuzzles;
    Words left;
    for (const std::string& word : all)
        if (std::find(completed.begin(), completed.end(), word) == completed.end()) left.push_back(word);
    if (left.empty()) left = all;
    // An event that lists no puzzles gets the packaged picture, which download then skips.
    return left.empty() ? DEFAULT_PUZZLE_NAME : sharedRandom().pick(left);
}

// A failed download isn't tried again for the same word: another pick is made, which may happen to
// be the same. Once the tries are used up, the current picture is kept if it is in the cache, and
// the packaged one takes over if not.
void Handler::ImageDownloadCallback(bool isRequestSuccess, const std::string&)
{
    if (isRequestSuccess) {
        if (IsNewCycle) ShowPuzzleProgressPopup();
    } else if (requestCount <= REQUEST_COUNT_LIMIT) {
        // Counts 0 to 5 pass the test, so six failures lead to a new pick each and the seventh
        // goes on to the branches below.
        requestCount++;
        // Has to be read before DownloadNewPuzzleImage, which overwrites NextPuzzleName.
        const bool first =
            !IsNextPuzzleDifferent(); // the picture that is played for is the one that is missing
        DownloadNewPuzzleImage();
        // The current picture may be swapped only while no piece is collected; later its uncovered
        // squares would suddenly belong to another picture.
        if (first && CollectedPiecesCount == 0) CurrentPuzzleName = NextPuzzleName;
    } else if (!CurrentPuzzleName.get().empty() && pictureOf(CurrentPuzzleName)) {
        NextPuzzleName = CurrentPuzzleName;
    } else {
        logError("Failed to download new puzzle image, use academy.png instead.");
        CurrentPuzzleName = NextPuzzleName = std::string(DEFAULT_PUZZLE_NAME);
    }
}

// -------------------------------------------------------------------------------------------------- pieces

bool Handler::collectPiece()
{
    // The level may have begun before the last picture was paid, or before the event was known.
    if (IsCurrentPuzzleSolved()) ResetPuzzleProgress();
    // The reset above keeps the count from passing 16. IsCurrentPuzzleSolved tests for exactly 16,
    // so at 17 the picture would no longer count as solved.
    CollectedPiecesCount = CollectedPiecesCount + 1;
    EarnedPuzzlePiece = true;
    const bool solved = IsCurrentPuzzleSolved();
    if (solved)
        HandleCurrentPuzzleSolved();
    else
        HandleCurrentPuzzleProgression();
    return solved;
}

void Handler::payReward()
{
    // HandleCurrentPuzzleSolved lowers the flag for each full picture, so a second call for the
    // same one ends here.
    if (RewardIsPaid) return;
    RewardIsPaid = true; // reaches the disk with the coins
    App::Player()->AddCredits(Reward.get(), LVPuzzleCompletePopup::FREE_COIN_SOURCE);
}

void Handler::HandleCurrentPuzzleProgression()
{
    if (CollectedPiecesCount <= LastCollectedPiecesCount) return;
    LastCollectedPiecesCount = CollectedPiecesCount;
    // The two lists differ in meaning in spite of their common type: `squares` has a 0 or 1 for
    // each place, `covered` has the places themselves. Squares that begin 1, 0, 1, 0 put 1 and 3
    // into `covered`.
    Squares squares = CurrentPuzzleProgress, covered;
    for (int i = 0; i < static_cast<int>(squares.size()); i++)
        if (squares[static_cast<size_t>(i)] != 1) covered.push_back(i);
    if (covered.empty()) return;
    const int uncovered = sharedRandom().pick(covered);
    squares[static_cast<size_t>(uncovered)] = 1;
    CurrentPuzzleProgress = squares;
    Squares fresh = NewPuzzlePieces;
    fresh.push_back(uncovered);
    NewPuzzlePieces = fresh;
    LastProgressTimestampPref = ServerHandler::UnixServerTime();
    // Comes after the new squares are stored, because UpdateToServer reads them from the saved
    // value.
    UpdateToServer();
    preferences().flush();
}

// It is paid for now: by the time its window can show, the event may have ended.
void Handler::HandleCurrentPuzzleSolved()
{
    // Lives to the end of the function, so that the finished picture and its coins are written
    // together.
    const Preferences::Together coinsAndPicture(preferences());
    LastCollectedPiecesCount = CollectedPiecesCount;
    // Must run while the count is 16: that makes it report a completed picture instead of squares.
    UpdateToServer();
    // The squares are covered again at once, but CollectedPiecesCount stays at 16 and marks the
    // picture as solved until ResetPuzzleProgress.
    CurrentPuzzleProgress = Squares(DEFAULT_PIECES_TOTAL_COUNT);
    LifetimePuzzlesCompleted = LifetimePuzzlesCompleted + 1;
    NewPuzzlePieces = Squares();
    RewardIsDue = true;
    // Has to be lowered before payReward, which would otherwise still see the payment for the
    // picture before and return.
    RewardIsPaid = false;
    payReward();
}

void Handler::UpdateToServer()
{
    const std::string word = CurrentPuzzleName;
    if (!IsCurrentPuzzleSolved()) {
        const Json current =
            Json::object({{"word", word}, {"progress", toJson(CurrentPuzzleProgress.get())}});
        return PutUpdateNewData(current, "", false);
    }
    Words completed = CompletedPuzzles;
    completed.push_back(word);
    CompletedPuzzles = completed;
    // The pool is judged by the lengths of the two lists. With 12 puzzles the twelfth completion
    // empties the completed list, and the server gets the reset instead of the word.
    const bool all = IsPuzzlePoolDepleted();
    if (all) CompletedPuzzles = Words();
    PutUpdateNewData({}, word, all);
    // Picks only after CompletedPuzzles is up to date, so the picture just finished can't come
    // straight back while others are left.
    DownloadNewPuzzleImage();
}

// The server is told one thing at a time.
void Handler::PutUpdateNewData(const Json& currentData, const std::string& completedWord, bool reset_progress)
{
    // A reset goes before a completed word, and a completed word is sent only without current
    // data.
    const Json news = reset_progress         ? Json::object({{"reset_progress", "1"}})
                      : currentData.isNull() ? Json::object({{"completed", completedWord}})
                                             : Json::object({{"current", currentData}});
    if (auto events = GameEventsManager::Instance()) events->PutUpdate(myEvent->id, news);
}

void Handler::ResetPuzzleProgress()
{
    CollectedPiecesCount = 0;
    LastCollectedPiecesCount = 0;
    // The next name is kept, so both names are equal until DownloadNewPuzzleImage picks again.
    CurrentPuzzleName = NextPuzzleName.get();
}

// A picture whose window was never seen comes back first.
void Handler::OnGameSceneBegan()
{
    // This asks the server for its events anew. The flag stays up until OnDataUpdated takes over
    // the answer.
    if (hackSolution)
        if (auto events = GameEventsManager::Instance()) events->resetData();
    if (RewardIsDue) {
        if (auto piece = PuzzleCollectionUIController::Instance()) piece->ShowPuzzleCompletePopup();
        return;
    }
    // A level can be begun several times before it is completed. OnLevelComplete lowers the flag,
    // so the step to the next picture is taken once for a level.
    if (LevelIsReset) return;
    LevelIsReset = true;
    if (IsCurrentPuzzleSolved()) ResetPuzzleProgress();
    preferences().flush();
}

// The number of completed puzzles is that of the present pool: it is back at 0 once the pool is
// used up, unlike LifetimePuzzlesCompleted.
void Handler::AppendLevelCompleteData(Json& data)
{
    data.set("Puzzle Piece Earned", EarnedPuzzlePiece.get())
        .set("Puzzles Completed", GetCompletedPuzzlesCount());
}

// --------------------------------------------------------------------------------------------------- texts

static int uncoveredSquares()
{
    // Counts the squares and not CollectedPiecesCount. After a full picture the squares are
    // covered again, so the button reads 0/16 while the count is still 16.
    const Handler::Squares squares = Handler::CurrentPuzzleProgress;
    return static_cast<int>(std::count(squares.begin(), squares.end(), 1));
}

std::string Handler::GetGameButtonText()
{
    return toText(uncoveredSquares()) + "/" + toText(DEFAULT_PIECES_TOTAL_COUNT);
}

std::string Handler::GetMainMenuButtonText()
{
    return Localization::Localize("puzzle_time_upper", "PUZZLE TIME") + " " + GetGameButtonText();
}

TimeSpan Handler::GetRemainingTime()
{
    // An expiry that can't be read counts as the earliest date, which puts the remaining time far
    // below zero.
    return DateTime::parse(PuzzleCollectionEventTimeExpire.get()).value_or(DateTime::min()) -
           DateTimeCheat::UtcNow();
}

std::string Handler::GetEventExpireTime()
{
    // Adding the remaining time to the local clock turns the expiry into local time: at 17:00 UTC
    // and 12:00 here, an end at 20:00 UTC is three hours off and reads as 15:00.
    const DateTime end = DateTimeCheat::Now() + GetRemainingTime();
    return formatText(Localization::Localize("day_#_at_hour_#", "{0} at {1}"), dayName(end), hourText(end));
}

void Handler::ShowPuzzleProgressPopup()
{
    if (auto windows = LVWindowManager::Instance()) windows->ShowUGUIMonolith<LVPuzzleProgressPopup>();
}

void Handler::OnMainMenuButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::pc_lobby_event_button);
    ShowPuzzleProgressPopup();
}

void Handler::OnGameButtonPressed()
{
    AmplitudePlugin::setLastFeatureAccessPoint(LVDailyChallengeManager::PlayingChallenge()
                                                   ? AmplitudePlugin::pc_dc_event_button
                                                   : AmplitudePlugin::pc_gameplay_event_button);
    ShowPuzzleProgressPopup();
}

// --------------------------------------------------------------------------------------------- for testers

void Handler::HackPuzzleSolution()
{
    if (auto piece = PuzzleCollectionUIController::Instance()) piece->UpdatePuzzlePiece(true);
    // Raised so that the next start of a game scene fetches the server's state again.
    hackSolution = true;
}

static std::string counted(const Handler::Words& words)
{
    return toText(words.size()) + "\n" + join(words, ", ");
}

std::string Handler::GetAllPuzzles() { return counted(Puzzles); }
std::string Handler::GetCompletedPuzzles() { return counted(CompletedPuzzles); }
