/*
 * Runs the crown clash: it keeps the event's data, puts a crown on a wheel letter and turns words
 * into crowns and coins. Init and OnDataUpdated pass the event's Json to ParseEventData, which
 * fills the match, the reward steps and a waiting reward. LevelInit hooks the board's word
 * actions, and from there words lead to CollectCrown, RemoveCrown or PlaceCrown. These share
 * chosenTile, currentCrown and the stored letter, which lets a reopened level put the crown back
 * on the same letter. A reward is stored until CollectReward pays it, and a list of paid event ids
 * keeps it from being taken in again.
 */
#include "leagues/crown_clash_event.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "crossword/board/word_region.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/wheel/pan.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "events/live/game_events_manager.h"
#include "leagues/crown/crown_clash_window.h"
#include "leagues/crown/crown_pieces.h"
#include "leagues/leagues_manager.h"
#include "leagues/profile/avatars.h"
#include "leagues/windows/message_windows.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/placement_points.h"
#include "presentation/windows/window_manager.h"
#include "server/connection/network_connectivity_pinger.h"

using CrownEvent = CrownClashEvent;

namespace {
// The first four belong to CPlayerPrefs, rewardKey to preferences(), so ResetData has to delete
// each from its own store. It leaves paidEventsKey alone, as ParseRewards needs that mark after
// the reset that follows a payment.
const char *const ftuxKey = "lastCrownClashFtux", *const promptKey = "lastCrownClashPrompt",
                  *const crownKey = "lastCrownClashCrown", *const countKey = "ccCrownsCollectedThisLevel",
                  *const rewardKey = "ccRewardData";
// The server is never told that a reward was collected, and may list it for as long as its event lasts.
const char* const paidEventsKey = "ccPaidEvents";

std::vector<std::string> paidEvents()
{
    return split(preferences().getText(paidEventsKey), ",", EmptyParts::Drop);
}

bool wasPaid(int eventId) { return std::ranges::count(paidEvents(), toText(eventId)) > 0; }

// The id is erased before it is added, so it stands in the list once and moves to the end as the
// newest. One call adds at most one id, so dropping the first is enough to hold the list at 20.
void setPaid(int eventId, bool paid)
{
    constexpr size_t remembered = 20;
    std::vector<std::string> ids = paidEvents();
    std::erase(ids, toText(eventId));
    if (paid) ids.push_back(toText(eventId));
    if (ids.size() > remembered) ids.erase(ids.begin());
    preferences().setText(paidEventsKey, join(ids, ","));
}

Ref<CrownEvent> current;

SceneType sceneType() { return App::getBehavior().metaGameBehavior().getActiveSceneType(); }

// A missing key and a bad value differ: without the key the old number stays, while a value that
// can't be read sets it to 0. Both are logged.
void readNumber(const Json& from, const char* key, int& into, const char* complaint)
{
    if (from.contains(key) && from[key].read(into)) return;
    logError(complaint);
    if (from.contains(key)) into = 0;
}
} // namespace

CrownEvent* CrownEvent::Instance() { return current.get(); }

std::string CrownEvent::lastCrownLocation() { return CPlayerPrefs::GetString(crownKey, ""); }
void CrownEvent::setLastCrownLocation(const std::string& letter)
{
    CPlayerPrefs::SetString(crownKey, letter);
}
int CrownEvent::crownsCollectedThisLevel() { return CPlayerPrefs::GetInt(countKey, 0); }
void CrownEvent::setCrownsCollectedThisLevel(int count) { CPlayerPrefs::SetInt(countKey, count); }

// The index -1 means not drawn yet. Later calls keep the first draw, so the badges don't change
// while this object lives.
void CrownEvent::drawFallbackClubs()
{
    if (fallbackMyClubImageIndex >= 0) return;
    fallbackMyClubImageIndex = Random().range(0, AvatarConfig::clubs().AvatarSpritesCount());
    fallbackOtherClub = Random().range(0, AvatarConfig::clubs().AvatarSpritesCount());
}

bool CrownEvent::isOver() const { return DateTimeCheat::UtcNow() > myEvent->timeEnd; }
bool CrownEvent::CanEngageWithEvent() const { return !myEvent->inExpireInterval && !isOver(); }

// ---------------------------------------------------------------------------------------- the event's data

void CrownEvent::Init(const GameEventRef& eventV2)
{
    // ResetData clears hasInit, which lets the same handler be set up again.
    if (hasInit) return;
    LVEventHandler::Init(eventV2);
    // Must come before the parsing: it may call ResetData, which would delete a reward that
    // ParseRewards has just stored.
    CheckData(*myEvent);
    ParseEventData(myEvent->eventData);
    current = this;
    hasInit = true;
    // LevelInit refuses to work until hasInit is set, so this stands after it. Here the level is
    // set up at once, without OnGameSceneInit.
    if (App::Player()->level() == 6 && sceneType() == SceneType::Game) {
        LevelInit();
        hasInitLevel = true;
    }
}

void CrownEvent::CheckData(const GameEventV2& gameEvent)
{
    if (!preferences().has(rewardKey)) return;
    // Text that can't be parsed becomes a null Json, whose id reads as -1. It then fails the
    // comparison and is cleared like the reward of another event.
    Json stored = Json::parse(preferences().getText(rewardKey)).value_or(Json());
    if (stored["id"].toInt(-1) == gameEvent.id)
        rewardData = std::move(stored);
    else
        ResetData();
}

void CrownEvent::ParseEventData(const Json& eventData)
{
    if (CompanyDevices::Instance().CompanyDevice()) logLine(eventData.writeIndented());
    if (const Json& economy = eventData["economy"]; economy.isObject()) {
        // The built-in steps are dropped only when an economy arrives; without one they stay in
        // force. The base reward goes in first under "0", and a crown count that is already listed
        // is skipped, so with a base of 10 a threshold "0" of 5 changes nothing.
        eventRewards.clear();
        if (int base = 0; economy["base_reward"].read(base)) eventRewards.emplace_back("0", base);
        for (const auto& [crowns, coins] : economy["crown_threshold_rewards"].members()) {
            const auto same = [&crowns = crowns](const auto& each) { return each.first == crowns; };
            if (std::none_of(eventRewards.begin(), eventRewards.end(), same))
                eventRewards.emplace_back(crowns, coins.toInt());
        }
    } else {
        logError("no Crown Clash econ values found");
    }
    readNumber(eventData, "membership_crowns", _membershipCrowns,
               "unable to parse Crown Clash Member Crowns");
    if (eventData["match"].isObject()) {
        ParseMatchData(eventData["match"]);
    } else {
        // Without a match all its values go back to their start, so that no opponent or crowns of
        // an earlier match remain on show.
        _opponentData = Json();
        _curStatus = "created";
        _clubCapacity = _clubCrowns = 0;
    }
    // Needs the status just read from the match. The paid mark is lifted only when no reward is
    // listed and a created match can be played; otherwise a reward that the server still lists
    // could be paid again.
    if (eventData["reward"].isObject())
        ParseRewards(eventData["reward"]);
    else if (wasPaid(myEvent->id) && _curStatus == "created" && CanEngageWithEvent())
        setPaid(myEvent->id, false); // a new match under the old id
}

void CrownEvent::ParseMatchData(const Json& matchData)
{
    matchData["status"].read(_curStatus);
    readNumber(matchData, "capacity", _clubCapacity, "unable to parse Crown Clash Club Capacity");
    readNumber(matchData, "crowns", _clubCrowns, "unable to parse Crown Clash Club Crowns");
    // A match without an opponent is logged and keeps the opponent known before.
    if (matchData["opponent"].isObject())
        _opponentData = matchData["opponent"];
    else
        logError("no Opponent Data found in Crown Clash Club Match Data");
}

void CrownEvent::ParseRewards(const Json& data)
{
    // A reward without an id counts as that of the present event, the same fallback that
    // CollectReward uses when it marks the payment.
    if (wasPaid(data["id"].toInt(myEvent->id))) return;
    rewardData = data;
    preferences().setText(rewardKey, data.write());
    preferences().flush();
}

// Forgets what is stored for the event, but not rewardData in memory; CollectReward empties that
// itself before it calls this.
void CrownEvent::ResetData()
{
    for (const char* key : {ftuxKey, promptKey, crownKey, countKey}) CPlayerPrefs::DeleteKey(key);
    preferences().remove(rewardKey);
    hasInit = false;
    preferences().flush();
}

void CrownEvent::OnDataUpdated(const GameEventRef& eventV2)
{
    ParseEventData(eventV2->eventData);
    // An update may come in the middle of a level. When the event can no longer be played, crown
    // and bar go at once; otherwise the bar moves to the new shares.
    if (!CanEngageWithEvent()) {
        if (currentCrown) RemoveCrown();
        dropBar();
    } else {
        showClubValues(false);
    }
}

// Sends the crowns without raising _clubCrowns or _membershipCrowns. Those change when event data
// is parsed, so the bar follows the server's count.
void CrownEvent::PutData(int crownsCollected)
{
    if (const auto events = GameEventsManager::Instance())
        events->PutUpdate(myEvent->id, Json::object({{"crowns", crownsCollected}}));
}

int CrownEvent::CollectReward()
{
    // Taking the record out first makes a second call find null, which pays 0 coins and marks no
    // event as paid.
    const Json record = std::exchange(rewardData, Json());
    const int coins = record["reward"].toInt(0);
    // Together, so that a reward is never paid twice or lost.
    const Preferences::Together together(preferences());
    if (record.isObject()) setPaid(record["id"].toInt(myEvent->id), true);
    ResetData();
    if (coins > 0) CurrencyController::CreditBalance(coins, "Crown Clash CvC");
    return coins;
}

// ------------------------------------------------------------------------------------------------- a level

void CrownEvent::OnGameSceneInit()
{
    LevelInit();
    hasInitLevel = true;
}

void CrownEvent::dropBar()
{
    if (curBar) curBar->object().setActive(false);
    curBar = nullptr;
}

void CrownEvent::showClubValues(bool immediate)
{
    if (curBar && LeaguesManager::IsAvailableAndInGuild() && !_opponentData.isNull())
        curBar->UpdateClubValues(_clubCrowns, _opponentData["crowns"].toInt(), immediate);
}

// Needs a finished Init, a playable event and a board. A bar from an earlier call is used again.
void CrownEvent::LevelInit()
{
    WordRegion* board = WordRegion::instance();
    if (!hasInit || !CanEngageWithEvent() || !board) return;
    if (const auto places = curBar ? nullptr : UGUIDynamicPlacementManager::Instance())
        curBar = places->PlaceSceneObject<CrownClashGameplayBar>(DynamicPlacementLocation::bottomCenter);
    if (!curBar) return logError("no crown clash gameplay bar created");
    showClubValues(true);
    // The '!' means that the crown was lost before the level was opened again, so none is placed.
    // With no crown the method ends below, and no word actions are added.
    if (lastCrownLocation() != std::string(1, noCrownCharacter)) PlaceCrown("");
    if (!currentCrown) return logError("no crown clash crown placed");
    board->addOnWordFoundAction(*this, [this](const std::string& word) { OnValidWordSubmission(word); });
    board->addOnExtraWordFoundAction(*this, [this](const std::string& word) { OnValidWordSubmission(word); });
    board->addOnInvalidWordAction(*this, [this](const std::string& word) { OnInvalidWordSubmission(word); });

    // The stored id is that of the event last explained, with -1 for none, so each new id asks for
    // the guide again. It is shown last because it needs both the crown and the bar.
    displayFtux = CPlayerPrefs::GetInt(ftuxKey, -1) != myEvent->id;
    const auto windows = LVWindowManager::Instance();
    if (const auto guide =
            displayFtux && windows ? windows->ShowUGUIMonolith<CrownClashFtuxPopup>() : nullptr)
        guide->Init(currentCrown->object(), curBar->object());
}

// Picks an unsolved word, then a letter of it, then a tile with that letter, so the crown can be
// won with a word still open. A letter already stored goes before the draw. If no word is open or
// there is no wheel, nothing is placed.
void CrownEvent::PlaceCrown(const std::string& lastWord)
{
    if (!CanEngageWithEvent()) {
        if (currentCrown) currentCrown->object().destroy();
        currentCrown = nullptr;
        dropBar();
        return;
    }
    const WordRegion* board = WordRegion::instance();
    const Pan* wheel = Pan::instance();
    std::vector<std::string> open;
    // The word just found is left out by name too, as its line may not be marked as shown yet.
    for (const auto& line : board->getLines())
        if (!line->isShown && line->answer != lastWord) open.push_back(WordRegion::ScrubStar(line->answer));
    if (open.empty() || !wheel) return;

    Random dice;
    std::string answer = dice.pick(open);
    // Another letter than before, where the word has one.
    if (chosenTile)
        if (const std::string others = replaceAll(answer, chosenTile->letter(), ""); !others.empty())
            answer = others;
    const auto tilesWith = [&](const std::string& letter) {
        std::vector<LetterTile*> found;
        // An empty letter must be refused here, since every text starts with the empty one. Only
        // the beginning is compared, so Q finds a tile that reads QU.
        for (const auto& tile : wheel->letterTexts)
            if (tile && !letter.empty() && toUpper(tile->letter()).starts_with(toUpper(letter)))
                found.push_back(tile.get());
        return found;
    };
    auto tiles = tilesWith(lastCrownLocation());
    if (tiles.empty()) {
        // Split into whole characters, as an index into UTF-8 could cut one apart. A letter that
        // occurs twice in the word is twice as likely.
        const std::u32string all = letters(answer);
        const std::string letter =
            toUtf8(all[static_cast<size_t>(dice.range(0, static_cast<int>(all.size())))]);
        setLastCrownLocation(letter);
        tiles = tilesWith(letter);
    }
    if (tiles.empty()) return;
    // With the letter on several tiles the crown moves to another one; a single tile is kept, or
    // none would be left to pick.
    if (tiles.size() > 1) std::erase(tiles, chosenTile.get());
    chosenTile = dice.pick(tiles);
    // CollectCrown and RemoveCrown let go of the old crown while it still flies or fades, so a new
    // object is made here. One that is still held is only moved.
    if (!currentCrown)
        if (const auto places = UGUIDynamicPlacementManager::Instance())
            currentCrown = places->PlaceSceneObject<CrownClashCrown>(DynamicPlacementLocation::none);
    if (!currentCrown) return;
    SceneObject& crown = currentCrown->object();
    crown.setParent(&chosenTile->object(), Keep::Local);
    crown.transform().setLocalPosition({});
    crown.transform().setAngles({});
    crown.setActive(true);
}

// Clearing chosenTile keeps later words from collecting a crown that is gone, and the stored '!'
// keeps the loss when the level is opened again.
void CrownEvent::RemoveCrown()
{
    if (currentCrown) currentCrown->DestroySelf();
    currentCrown = nullptr;
    chosenTile = nullptr;
    setLastCrownLocation(std::string(1, noCrownCharacter));
}

void CrownEvent::nextCrown(const std::string& word)
{
    // Must be emptied first, or PlaceCrown would take the stored letter again instead of drawing
    // one.
    setLastCrownLocation("");
    PlaceCrown(word);
}

void CrownEvent::OnValidWordSubmission(const std::string& word)
{
    // The highlight tells whether the swipe went through the crown's tile. After a loss chosenTile
    // is null, so the next valid word collects nothing but brings a new crown.
    if (chosenTile && !chosenTile->isHiglighted) return RemoveCrown();
    if (chosenTile && CanEngageWithEvent()) CollectCrown();
    nextCrown(word);
}

void CrownEvent::OnInvalidWordSubmission(const std::string& word)
{
    const auto* extra = ExtraWord::instance();
    const bool known =
        extra && std::count(extra->extraWordsFound.begin(), extra->extraWordsFound.end(), word) > 0;
    // Two letters cost nothing, three do, unless the word is an extra word found before.
    if (letterCount(word) > 2 && !known) RemoveCrown();
}

// Goes by the letters of the word instead of the tile's highlight. A word without the crown's
// letter leaves the crown where it is.
void CrownEvent::SubmitWordWithHints(const std::string& word)
{
    if (!chosenTile || !CanEngageWithEvent() || !contains(toUpper(word), toUpper(chosenTile->letter())))
        return;
    CollectCrown();
    nextCrown(word);
}

void CrownEvent::CollectCrown()
{
    if (currentCrown && curBar) curBar->CollectCrown(currentCrown->object());
    // The bar now has the crown for its flight. chosenTile stays set, so that PlaceCrown can avoid
    // its letter and tile.
    currentCrown = nullptr;
    if (NetworkConnectivityPinger::Connected()) {
        PutData(1);
        setCrownsCollectedThisLevel(crownsCollectedThisLevel() + 1);
    } else if (!std::exchange(hasShownNoInternetThisSession, true)) {
        if (const auto popup = LVWindowManager::Instance()->ShowUGUIFlyOut<LVMessagePopup>())
            tell(*popup, Localization::Localize("internet_required_upper", "INTERNET REQUIRED"),
                 Localization::Localize("connection_required_crowns",
                                        "Internet Connection required to collect Crowns"));
    }
}

// Clears a '!' too, so that a crown lost in this level doesn't keep the next one without.
void CrownEvent::OnLevelComplete(int) { setLastCrownLocation(""); }

void CrownEvent::AppendLevelCompleteData(Json& currentData)
{
    currentData.set("CvC Crowns Earned", crownsCollectedThisLevel());
    currentData.set("CvC Crowns Total", _membershipCrowns);
    if (LeaguesManager::IsAvailableAndInGuild()) currentData.set("CvC Club Crowns", _clubCrowns);
    // Zeroed once it is reported, so the next level counts from 0.
    setCrownsCollectedThisLevel(0);
}

// ------------------------------------------------------------------------------------------ where it shows

std::string CrownEvent::GetMainMenuButtonText()
{
    return Localization::Localize("club_vs_club_upper", "CLUB VS CLUB");
}

void CrownEvent::OnMainMenuButtonPressed()
{
    if (const auto window = LVWindowManager::Instance()->ShowUGUIMonolith<CrownClashEventWindow>())
        window->SetUpWindow(false);
}

// The order decides: a waiting reward keeps the event open whatever its status. A club member's
// event that has run out stays open until the expire interval, and within that only "rewarding"
// holds it. Before the end it counts as completed only in a game scene whose level was not set up
// for it.
bool CrownEvent::EventCompleted()
{
    if (hasRewardData()) return false;
    if (_curStatus == "rewarded") return true;
    if (isOver() && !myEvent->inExpireInterval && LeaguesManager::IsAvailableAndInGuild()) return false;
    if (myEvent->inExpireInterval) return _curStatus != "rewarding";
    return sceneType() == SceneType::Game && !hasInitLevel;
}

void CrownEvent::OnMenuLoaded()
{
    if (!hasInit) return;
    promptEvent = CPlayerPrefs::GetInt(promptKey, -1) != myEvent->id;
    // Opens the window for two reasons: a created match that was not prompted for yet, or a
    // settled one whose reward still waits. Outside the lobby only promptEvent is brought up to
    // date.
    const bool due =
        (promptEvent && _curStatus == "created") || (hasRewardData() && _curStatus == "rewarded");
    if (sceneType() != SceneType::Lobby || !due) return;
    if (const auto window = LVWindowManager::Instance()->ShowUGUIMonolith<CrownClashEventWindow>()) {
        window->myEvent = myEvent;
        window->SetUpWindow(false);
    }
}
