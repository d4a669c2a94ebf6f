#pragma once

#include "engine/base/object.h"
#include "events/live/game_event.h"

#include <string>

// The rules of one type of live event: what counts, what is won, which windows tell of it.
// `LorvaneEventsController` makes it when such an event begins and passes the moments of the game on to it.
class LVEventHandler : public Object {
public:
    GameEventRef myEvent;

    std::string EventType() const { return myEvent ? myEvent->type : ""; }

    virtual void Init(const GameEventRef& eventV2) { myEvent = eventV2; }
    virtual void OnGameSceneBegan() {}
    virtual void OnMenuLoaded() {}
    virtual void OnMainMenuButtonPressed() {}
    virtual void OnGameButtonPressed() {}
    virtual bool IsChallengeCompleted() { return false; } // it hears no more of levels and scenes
    virtual bool IsRewardReadyToCollect() { return false; }
    virtual int LastProgressTimestamp() { return 0; }
    virtual void OnEventEnded() {}
    virtual void OnDataUpdated(const GameEventRef&) {}
    virtual std::string GetMainMenuButtonText() { return EventType() + " not implemented"; }
    virtual std::string GetGameButtonText() { return EventType() + " not implemented"; }
    virtual void OnLevelComplete(int /*levelsProgressed*/ = 1) {}
    virtual void OnGameSceneInit() {}
    virtual void HandleCollectAction() {}
    virtual void HandleAdvertisedSeen() {}
    virtual void HackAddLevels(int /*levelsHacked*/) {}
    virtual void OnWindowsStateChange(bool /*anyActiveWindows*/) {}
    virtual void OnVideoResponse(bool /*success*/) {}
    virtual std::string DebugGetLevel() { return "not implemented for current event"; }
    virtual bool ActivelyPlayingGameMode() { return false; }
    virtual DateTime GetTimeEnd() { return myEvent->timeEnd; }
    virtual bool EventCompleted() { return false; } // it is shown nowhere any more
    virtual void AppendLevelCompleteData(Json& /*currentData*/) {}

    // Nothing in the game uses this.
    virtual bool IsEventEndedOffline() { return false; }

protected:
    // Takes the event over if it is one of this type.
    bool attach(const GameEventRef& event, const std::string& type, const std::string& handler = "Handler");
};
