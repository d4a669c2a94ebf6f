/*
 * Builds the debug pages of live events and of the letter collection. Callbacks fetch the
 * controller or manager they need each time they run, and do nothing or show a substitute text
 * when there is none. The events page treats the first handler in the controller's order as the
 * current one; working out its countdown also stores that handler on the page, where the info text
 * picks it up. Actions on progress and letters announce the key of the row that shows their
 * result.
 */
#include "debug/pages/features/events.h"

#include "app/app.h"
#include "core/client_log.h"
#include "core/date_time_cheat.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "engine/scene/time.h"
#include "events/alphabet/alphabet2_manager.h"
#include "events/events_controller.h"
#include "events/live/event_handler.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/puzzle_collection/puzzle_piece.h"
#include "leagues/crown_clash_event.h"
#include "player/player.h"

namespace {
// Null without a controller, and callers must also expect a null handler when no event is running.
std::shared_ptr<LVEventHandler> currentEvent()
{
    auto events = LorvaneEventsController::Instance();
    return events ? events->GetOrderedEventHandlersByIndex(0) : nullptr;
}

// Negative counts move the progress back. The key announced here has to match the "Level" row of
// the page.
Press progress(int levels)
{
    return [levels] {
        if (auto events = LorvaneEventsController::Instance()) events->HackAddLevels(levels);
        DebugOptions_GameEvents::NotifyPropertyChanged("Level");
    };
}

Press crowns(int count)
{
    return [count] {
        if (auto* contest = CrownClashEvent::Instance()) contest->AddHackedCrowns(count);
    };
}

// Needs both the puzzle's screen in the scene and its handler; otherwise it leaves before changing
// anything, and the level isn't completed either. The count is set first, so that the solution
// step starts with it in place, and completing the level comes last.
void completePuzzle()
{
    auto shown = PuzzleCollectionUIController::Instance();
    auto* handler = PuzzleCollectionHandler::Instance();
    if (!shown || !shown->object().activeInScene() || !handler) return;
    PuzzleCollectionHandler::CollectedPiecesCount = 15;
    handler->HackPuzzleSolution();
    completeLevel();
}

// Does it where there is a collection, and has the row show what came of it.
Press onAlphabet(void (Alphabet2Manager::*change)(), const char* row)
{
    return [change, row] {
        auto alphabet = Alphabet2Manager::Instance();
        // Nothing has changed without a collection, so the row isn't told either. In the call
        // below, unary * binds tighter than .*, so the manager is dereferenced before the member
        // is picked.
        if (!alphabet) return;
        (*alphabet.*change)();
        DebugOptions_Alphabet::NotifyPropertyChanged(row);
    };
}

// A template because it takes plain functions as well as lambdas. Without a manager the row shows
// an empty text, and the function given isn't called.
template <class Show> Shows ofAlphabet(Show show)
{
    return {[show]() -> std::string {
        auto alphabet = Alphabet2Manager::Instance();
        return alphabet ? show(*alphabet) : "";
    }};
}

// An empty letter means that no tile is displayed; the rarity is then never looked up, and the
// text is " : None". Letter "A" with rarity 1 gives "A : UNCOMMON". The rarity indexes the table
// directly, so the table's order must follow its values, 0 to 3.
std::string displayedTile(const Alphabet2Manager& alphabet)
{
    static const char* const rarities[] = {"COMMON", "UNCOMMON", "RARE", "SUPER"};
    const std::string letter = alphabet.GetCurrentCollectionLetter();
    return letter + " : " + (letter.empty() ? "None" : rarities[alphabet.GetCurrentRarity()]);
}
}

DebugOptions_GameEvents::DebugOptions_GameEvents()
{
    addBack("Events");
    auto events = [] { return LorvaneEventsController::Instance(); };
    auto toggleSingle = [events] {
        if (events()) events()->QAHACK_ToggleSingleEvent();
        NotifyPropertyChanged("CurrentSingleEvent");
    };
    auto type = [] {
        const auto event = currentEvent();
        return event ? event->EventType() : "none";
    };
    // Two callbacks here capture the page, and the HUD goes on calling the second one while its
    // text is up, so the page must live at least that long. The panel stays open beside this HUD.
    add("", {{"EventExpireCountdown", "EventExpireCountdown", 0,
              Shows{[this] { return EventExpireCountdown(); }}},
             {"CurrentEventType", "Current-est Event", 306, Shows{type}},
             {"CurrentSingleEvent", "Hacking Single Event", 307,
              Shows{[events] { return events() ? events()->QAHACK_CurrentSingleEventTypeKey() : ""; }}},
             {"ToggleHackedSingleEvent", "Toggle Hacked Sigle Event", 307, toggleSingle},
             {"CurrentEventInfoHud", "Current Event Info HUD", 308,
              readOut(
                  "Current Event HUD", [this] { return GetCurrentEventInfo(); }, Panel::Stays)}});
    // The argument of progress() decides the step, not the key: PlayerLevelUp10 and
    // PlayerLevelDown10 move by 5.
    add("Level",
        {{"Level", "current:", -1, Shows{[events] { return events() ? events()->DebugGetLevel() : ""; }}},
         {"PlayerLevelUp1", "+1", 1, progress(1)},
         {"PlayerLevelUp10", "+5", 2, progress(5)},
         {"PlayerLevelUp100", "+100", 3, progress(100)},
         {"PlayerLevelDown1", "-1", 4, progress(-1)},
         {"PlayerLevelDown10", "-5", 5, progress(-5)},
         {"PlayerLevelDown100", "-100", 5, progress(-100)}});
    add("PuzzleCollection Specific",
        {{"CompletePuzzle", "Complete Puzzle", 1, completePuzzle},
         {"CheckPuzzlePoolHUD", "Check Puzzle Pool", 2,
          readOut("Puzzle Pool HUD", DebugPanelInstantiator::GetPuzzlePoolInfo)}});
    add("Crown Clash Club V Club", {{"AddCrowns100", "Add Crowns 100", 6, crowns(100)},
                                    {"AddCrowns1000", "Add Crowns 1000", 6, crowns(1000)}});
}

// Also stores the event and the time left on the page, which GetCurrentEventInfo relies on. With
// 93784 seconds left it gives "1d:2h:3m:4s". Without an event the stored span keeps its last
// value.
std::string DebugOptions_GameEvents::EventExpireCountdown()
{
    activeEvent = currentEvent();
    if (!activeEvent) return "n/a";
    eventSpan = activeEvent->GetTimeEnd() - DateTimeCheat::UtcNow();
    return formatText("{0}d:{1}h:{2}m:{3}s", eventSpan.daysPart(), eventSpan.hoursPart(),
                      eventSpan.minutesPart(), eventSpan.secondsPart());
}

// Adds up frame time and returns the kept text until a second has gathered: at 0.02 seconds a
// frame, about every 50th call builds a new one. An empty text forces the first build at once.
// Time counts only while something calls this.
std::string DebugOptions_GameEvents::GetCurrentEventInfo()
{
    calcTime += Time::delta();
    if (calcTime < 1 && !lastCachedInfo.empty()) return lastCachedInfo;
    calcTime = 0;
    // This must come before the text is put together, because it renews activeEvent, which the
    // next statement reads. As an argument of the same call it could be evaluated too late.
    const std::string countdown = EventExpireCountdown();
    return lastCachedInfo = formatText("<color=#20FD3B>Expire Countdown: {0}</color>\nEvent Info: {1}",
                                       countdown, activeEvent ? activeEvent->EventType() : "null");
}

DebugOptions_Alphabet::DebugOptions_Alphabet()
{
    addBackToMain("Alphabet2 Hacks");
    using Manager = Alphabet2Manager;
    // Each tool names the "Display" row that it affects, so renaming a key there means changing it
    // here too.
    add("Time Savers",
        {{"GetLetterTile", "Collect Displayed Tile", 10, onAlphabet(&Manager::QAHACK_GetTile, "CurrentBox")},
         {"AddLetterTile", "Add Tile (empty board only)", 10,
          onAlphabet(&Manager::QAHACK_AddTile, "CurrentTile")},
         {"GetFullBox", "Fill and Collect Box", 10,
          onAlphabet(&Manager::QAHACK_FillBoxAndCollect, "CurrentBox")},
         {"GetFullCollection", "Complete Collection", 10,
          onAlphabet(&Manager::QAHACK_CompleteCurrentCollection, "CurrentProg")}});
    // Without a manager the switch reads as off and setting it has no effect; the notification
    // then lets the row show the real state.
    auto always = [] { return Manager::Instance() && Manager::Instance()->QAHACK_alwaysPostLevelTile; };
    auto setAlways = [](bool on) {
        if (auto alphabet = Manager::Instance()) alphabet->QAHACK_alwaysPostLevelTile = on;
        NotifyPropertyChanged("AlwaysPostLevel");
    };
    add("Econ", {{"AlwaysPostLevel", "Always Post-Level Tile", 10, Turns{always, setAlways}}});
    // Language and collection index come from the player's properties, so they show even without a
    // manager. The other rows are empty then.
    add("Display", {{"CurrentTile", "Current Displayed Tile", 10, ofAlphabet(displayedTile)},
                    {"CurrentBox", "Current Box", 10, ofAlphabet([](const Manager& m) {
                         return PrettyPrint::printJSON(toJson(m.GetCurrentCollectionBox()));
                     })},
                    {"CurrentProg", "Current Progress", 10, ofAlphabet([](const Manager& m) {
                         return PrettyPrint::printJSON(toJson(m.GetCurrentCollectionProgress()));
                     })},
                    {"CurrentLang", "Current Collection Language", 10,
                     Shows{[] { return App::Player()->Properties().ab_currentLanguage; }}},
                    {"CurrentCollectionIndex", "Current Collection Index", 10,
                     Shows{[] { return toText(App::Player()->Properties().ab_currentCollectionIndex); }}},
                    {"CurrentLevelIndex", "Current Level Tracking", 10, ofAlphabet([](const Manager& m) {
                         return PrettyPrint::printJSON(m.GetLevelTracking());
                     })}});
}
