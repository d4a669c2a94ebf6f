#include "events/events_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "events/extra_chapter/extra_chapter_handler.h"
#include "events/level_challenge/level_challenge_handler.h"
#include "events/live/game_events_manager.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "events/wild_weekend/wild_weekend_handler.h"
#include "leagues/crown_clash_event.h"
#include "social/advertising/ads.h"

#include <algorithm>

template <class Handler> static std::shared_ptr<LVEventHandler> make() { return std::make_shared<Handler>(); }

static MetaGameBehavior& edition() { return App::getBehavior().metaGameBehavior(); }

static bool displayable() { return edition().supportsEvents() && edition().eventsDisplayable(); }

// Clocks, puzzle pieces, crowns and chapter rewards belong to the letter wheel's board, which editions with
// one scene lack.
static bool playable(const GameEventV2& event)
{
    const bool onBoard = event.type == "SpeedChallenge" || event.type == "PuzzleCollection" ||
                         event.type == "CrownClashCvC" || event.type == "ExtraChapterRewards";
    return !onBoard || !edition().UsesSingleScene();
}

static const GameEventsManager::Events& events()
{
    static const GameEventsManager::Events none;
    const auto manager = GameEventsManager::Instance();
    return manager ? manager->getGameEvents() : none;
}

LorvaneEventsController::LorvaneEventsController()
    : TypeLookup{{"WildWordWeekend", make<WildWeekendHandler>},
                 {"LevelChallenge", make<LevelChallengeHandler>},
                 {"ExtraChapterRewards", make<ExtraChapterEventHandler>},
                 {"SpeedChallenge", make<SpeedChallengeHandler>},
                 {"PuzzleCollection", make<PuzzleCollectionHandler>},
                 {"CrownClashCvC", make<CrownClashEvent>}}
{}

void LorvaneEventsController::InitMonoSingleton()
{
    if (!edition().supportsEvents()) return;
    for (const char* name : {"OnGameEventDataReceived", "OnGameEventDataPutResponse", "OnVideoResponse"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
}

void LorvaneEventsController::receivers(Receivers& on)
{
    on("OnGameEventDataReceived", &LorvaneEventsController::OnGameEventDataReceived);
    on("OnGameEventDataPutResponse", &LorvaneEventsController::OnGameEventDataPutResponse);
    on("OnVideoResponse", &LorvaneEventsController::OnVideoResponse);
}

// -------------------------------------------------------------------------------------------- the handlers

LorvaneEventsController::Handlers LorvaneEventsController::currentEventHandlers() const
{
    if (registered.empty()) return {};
    const int chosen = QAHACK_SingleEventKeyIndex;
    return {
        registered[chosen >= 0 && chosen < static_cast<int>(registered.size()) ? static_cast<size_t>(chosen)
                                                                               : 0]};
}

LorvaneEventsController::HandlerRef
LorvaneEventsController::getHandlerForEvent(const std::string& eventName) const
{
    for (const HandlerRef& handler : currentEventHandlers())
        if (handler->EventType() == eventName) return handler;
    return nullptr;
}

LorvaneEventsController::HandlerRef
LorvaneEventsController::CreateAndInitHandlerForEvent(const GameEventRef& eventV2)
{
    const auto kind = TypeLookup.find(eventV2->type);
    if (kind == TypeLookup.end()) {
        logWarning("no type declared for event of " + eventV2->type);
        return nullptr;
    }
    const HandlerRef handler = kind->second();
    handler->Init(eventV2);
    registered.push_back(handler);
    return handler;
}

void LorvaneEventsController::RemoveExpiredHandlers()
{
    std::erase_if(registered, [](const HandlerRef& handler) {
        if (std::any_of(events().begin(), events().end(),
                        [&](auto& event) { return event->type == handler->EventType(); }))
            return false;
        handler->OnEventEnded();
        return true;
    });
}

// The first event that a handler is there for, or can be made for, is the one that counts.
void LorvaneEventsController::OnGameEventDataReceived()
{
    if (!displayable()) return;
    for (const GameEventRef& event : events()) {
        if (!playable(*event)) continue;
        const auto known = std::find_if(registered.begin(), registered.end(), [&](const HandlerRef& handler) {
            return handler->EventType() == event->type;
        });
        if (known != registered.end())
            (*known)->OnDataUpdated(event);
        else if (!CreateAndInitHandlerForEvent(event))
            continue;
        break;
    }
    RemoveExpiredHandlers();
    NotificationCenter::DefaultCenter().PostNotification(this, "OnGameEventControllerUpdate");
}

void LorvaneEventsController::OnGameEventDataPutResponse()
{
    if (!displayable()) return;
    for (const GameEventRef& event : events())
        if (const HandlerRef handler = getHandlerForEvent(event->type)) handler->OnDataUpdated(event);
}

// ------------------------------------------------------------------------------------- moments of the game

void LorvaneEventsController::tellAll(const std::function<void(LVEventHandler&)>& tell) const
{
    if (!displayable()) return;
    for (const HandlerRef& handler : currentEventHandlers()) tell(*handler);
}

void LorvaneEventsController::OnLevelComplete(int levelsProgressed)
{
    if (!edition().supportsEvents()) return;
    for (const HandlerRef& handler : currentEventHandlers())
        if (!handler->IsChallengeCompleted()) handler->OnLevelComplete(levelsProgressed);
}

void LorvaneEventsController::OnGameSceneBegan()
{
    tellAll([](LVEventHandler& handler) {
        if (!handler.IsChallengeCompleted()) handler.OnGameSceneBegan();
    });
}

void LorvaneEventsController::OnMenuLoaded()
{
    tellAll([](LVEventHandler& handler) {
        if (!handler.IsChallengeCompleted()) handler.OnMenuLoaded();
    });
}

void LorvaneEventsController::OnGameSceneInit()
{
    tellAll([](LVEventHandler& handler) { handler.OnGameSceneInit(); });
}

void LorvaneEventsController::OnWindowStateChanged(bool anyActiveWindows)
{
    tellAll([=](LVEventHandler& handler) { handler.OnWindowsStateChange(anyActiveWindows); });
}

void LorvaneEventsController::AppendLevelCompleteData(Json& curData)
{
    tellAll([&](LVEventHandler& handler) { handler.AppendLevelCompleteData(curData); });
}

void LorvaneEventsController::OnVideoResponse(const Notification& notif)
{
    tellAll([success = videoWatched(notif)](LVEventHandler& handler) { handler.OnVideoResponse(success); });
}

bool LorvaneEventsController::ActivelyPlayingEventGameMode()
{
    const auto controller = Instance();
    const Handlers handlers = controller ? controller->currentEventHandlers() : Handlers();
    return !handlers.empty() && handlers.front()->ActivelyPlayingGameMode();
}

// ------------------------------------------------------------------------------------------- what is shown

static LorvaneEventsController::Handlers byTimeEnd(LorvaneEventsController::Handlers handlers)
{
    std::stable_sort(handlers.begin(), handlers.end(),
                     [](auto& a, auto& b) { return a->GetTimeEnd() < b->GetTimeEnd(); });
    return handlers;
}

LorvaneEventsController::Handlers LorvaneEventsController::GetOrderedEventHandlers() const
{
    Handlers shown = byTimeEnd(currentEventHandlers());
    std::erase_if(shown, [](const HandlerRef& handler) { return handler->EventCompleted(); });
    return shown;
}

LorvaneEventsController::HandlerRef LorvaneEventsController::GetOrderedEventHandlersByIndex(int index) const
{
    const Handlers ordered = byTimeEnd(currentEventHandlers());
    if (index < 0 || index >= static_cast<int>(ordered.size())) return nullptr;
    const HandlerRef& handler = ordered[static_cast<size_t>(index)];
    return handler->EventCompleted() ? nullptr : handler;
}

LorvaneEventsController::HandlerRef LorvaneEventsController::GetGameSceneOrderedEventHandler() const
{
    Handlers handlers = currentEventHandlers();
    for (const HandlerRef& handler : handlers)
        if (handler->IsRewardReadyToCollect() && !handler->EventCompleted()) return handler;
    std::stable_sort(handlers.begin(), handlers.end(), [](auto& a, auto& b) {
        return a->LastProgressTimestamp() > b->LastProgressTimestamp();
    });
    for (const HandlerRef& handler : handlers)
        if (handler->LastProgressTimestamp() != 0 && !handler->EventCompleted()) return handler;
    return GetOrderedEventHandlersByIndex(0);
}

std::string LorvaneEventsController::GameEventActiveForTracking()
{
    const auto controller = Instance();
    if (!controller) return "None";
    std::string types;
    for (const HandlerRef& handler : controller->currentEventHandlers())
        if (!handler->EventCompleted()) types += handler->EventType();
    return types;
}

// --------------------------------------------------------------------------------------------- for testers

void LorvaneEventsController::HackAddLevels(int levelsHacked)
{
    tellAll([=](LVEventHandler& handler) { handler.HackAddLevels(levelsHacked); });
}

std::string LorvaneEventsController::DebugGetLevel() const
{
    if (!edition().supportsEvents()) return "not supported for this game";
    if (!edition().eventsDisplayable()) return "too much of a wee baby to do events";
    const Handlers handlers = currentEventHandlers();
    return handlers.empty() ? "no current event!" : handlers.front()->DebugGetLevel();
}

void LorvaneEventsController::QAHACK_ToggleSingleEvent()
{
    const int count = static_cast<int>(registered.size());
    QAHACK_SingleEventKeyIndex = (QAHACK_SingleEventKeyIndex + 1) % (count + 1);
    if (QAHACK_SingleEventKeyIndex == count) QAHACK_SingleEventKeyIndex = -1;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnGameEventControllerUpdate");
}

std::string LorvaneEventsController::QAHACK_CurrentSingleEventTypeKey() const
{
    return QAHACK_SingleEventKeyIndex < 0 ? "Default Event" : currentEventHandlers().front()->EventType();
}

static const Template manager{"managers/LorvaneEventsController",
                              [](SceneObject& root) { root.add<LorvaneEventsController>(); }};
