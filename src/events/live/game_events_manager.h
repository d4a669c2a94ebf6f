#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "events/live/game_event.h"

#include <string>
#include <vector>

// Keeps the list of live events in step with the game server, also over restarts, and tells the server how
// far the player has come. `LorvaneEventsController` gives each event its meaning.
//
// Events run by the calendar. If the device's clock has been set back since the last run, there are none in
// this one.
class GameEventsManager : public MonoSingleton<GameEventsManager> {
public:
    using Events = std::vector<GameEventRef>;

    static inline std::string lastEventsResponse = "no response ever"; // for developers
    static inline bool logging = false;                                // for developers

    const Events& getGameEvents() const { return eventList; }
    static DateTime ServerTime(); // as the server's last reply had it

    void RequestServerEvents();
    void PutUpdate(int eventId, const Json& data) { syncEvent(eventId, data); }
    void syncEvent(int eventId, Json data, bool create = false);
    void storeData();
    void resetData(); // forgets everything and asks anew

    void OnMyProfileUpdate() { askAgain(); }
    void OnSceneLoaded(SceneType) { askAgain(); }

    void InitMonoSingleton() override;
    void onFrame() override;
    void onPause(bool paused) override;
    void onDestroy() override;
    void receivers(Receivers& on) override { on("OnMyProfileUpdate", &GameEventsManager::OnMyProfileUpdate); }

    // Nothing in the game uses this.
    void PostUpdate(const std::string& eventName, Json data);

private:
    static constexpr float timeBetweenPurges = 1;

    Events eventList; // as they came in
    bool initialized = false, cheating = false;
    bool synching = false;    // the first request is under way
    bool isAsynching = false; // the start waits for its time
    TimeSpan serverTimeOffset;
    float timeToUpdate = timeBetweenPurges;

    void init();
    void askAgain();
    void requestResponse(const Json& reply);
    void putResponse(const Json& reply);
    void updateDesc(const Json& desc);
    void purge();
};
