#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "events/live/game_event.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class LVEventHandler;
class Notification;

// Gives each live event the handler of its type, and passes the moments of the game on to the one that is
// current. Only one is at a time: the first that was made.
class LorvaneEventsController : public MonoSingleton<LorvaneEventsController> {
public:
    using HandlerRef = std::shared_ptr<LVEventHandler>;
    using Handlers = std::vector<HandlerRef>;

    const std::map<std::string, std::function<HandlerRef()>> TypeLookup;
    int QAHACK_SingleEventKeyIndex = -1; // a tester's choice of the current one

    LorvaneEventsController();
    Handlers currentEventHandlers() const;
    HandlerRef getHandlerForEvent(const std::string& eventName) const;
    HandlerRef CreateAndInitHandlerForEvent(const GameEventRef& eventV2);
    void RemoveExpiredHandlers();

    // --- moments of the game
    void OnLevelComplete(int levelsProgressed = 1);
    void OnGameSceneBegan();
    void OnMenuLoaded();
    void OnGameSceneInit();
    void OnWindowStateChanged(bool anyActiveWindows);
    void AppendLevelCompleteData(Json& curData);
    static bool ActivelyPlayingEventGameMode(); // levels of the event's own

    // --- what buttons and lists show: no completed ones, those that end first come first
    int GetCurrentEventsCount() const { return static_cast<int>(GetOrderedEventHandlers().size()); }
    Handlers GetOrderedEventHandlers() const;
    HandlerRef GetOrderedEventHandlersByIndex(int index) const;
    HandlerRef GetGameSceneOrderedEventHandler() const;
    static std::string GameEventActiveForTracking();

    // --- for testers
    void HackAddLevels(int levelsHacked);
    std::string DebugGetLevel() const;
    void QAHACK_ToggleSingleEvent();
    std::string QAHACK_CurrentSingleEventTypeKey() const;

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;

private:
    Handlers registered; // in order of creation

    void OnGameEventDataReceived();
    void OnGameEventDataPutResponse();
    void OnVideoResponse(const Notification& notif);
    void tellAll(const std::function<void(LVEventHandler&)>& tell) const; // unless events are hidden here
};
