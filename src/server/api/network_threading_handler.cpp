/*
 * Carries one request through two routines: SitIdle() waits for Request to be set and starts it,
 * ExecuteRequest() waits for its end and calls back. A handled reply and a scene change both lead
 * to CleanupRequest(), which lets the next request go. onDestroy() does the same if the object
 * goes away earlier.
 */
#include "server/api/network_threading_handler.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"

bool NetworkThreadingHandler::HackThrottle = false;

void NetworkThreadingHandler::onCreate()
{
    // Kept to tell a real change of scene from a load that leaves the active scene's name as it
    // was.
    if (const Scene* scene = Scenes::active()) loadedScene = scene->name();
    object().surviveLoads();
    Scenes::loaded().add(*this, &NetworkThreadingHandler::OnSceneLoaded);
}

void NetworkThreadingHandler::onFirstFrame()
{
    if (HackThrottle) {
        delayRequest = sharedRandom().range(MIN_DELAY, MAX_DELAY);
        delayResponse = sharedRandom().range(MIN_DELAY, MAX_DELAY);
    }
    startRoutine(SitIdle());
}

Routine NetworkThreadingHandler::SitIdle()
{
    while (!Request) co_await nextFrame();
    if (delayRequest > 0) co_await seconds(float(delayRequest));
    Request->execute();
    startRoutine(ExecuteRequest());
}

Routine NetworkThreadingHandler::ExecuteRequest()
{
    while (!Request->completed()) co_await nextFrame();
    // Whatever goes wrong in the caller's code, the requests behind this one must get their turn.
    try {
        Request->fireCallback();
    } catch (const std::exception& fault) {
        logSwallowed("The reply from " + Request->URI().substr(0, Request->URI().find('?')) +
                         " was not handled to the end: " + fault.what(),
                     this);
    }
    CleanupRequest();
}

void NetworkThreadingHandler::CleanupRequest()
{
    Request = nullptr;
    object().destroy();
    // Emptied before the call, so that a later onDestroy() finds nothing left and the next request
    // isn't started twice.
    if (const auto next = std::exchange(dequeueLogic, {})) next();
}

void NetworkThreadingHandler::OnSceneLoaded(Scene&, LoadMode)
{
    const Scene* scene = Scenes::active();
    if (!Request || !Request->destroy() || (scene && scene->name() == loadedScene)) return;
    // The callbacks go first, as the caller may have vanished with its scene.
    Request->Cleanup();
    CleanupRequest();
}

void NetworkThreadingHandler::onDestroy()
{
    Scenes::loaded().remove(*this);
    // While the program quits, no further request is started.
    if (dequeueLogic && !World::current().quitting()) CleanupRequest();
}
