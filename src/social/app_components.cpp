#include "social/app_components.h"

#include "app/app.h"
#include "app/scenes/bootstrapper.h"
#include "core/util/timers.h"
#include "engine/scene/time.h"
#include "social/tracker_manager.h"

void TrackingComponent::initializeOnMainThread()
{
    TrackSession(false, false);
}

void TrackingComponent::onApplicationPause(bool pauseStatus)
{
    if (pauseStatus)
        TrackSession(true, false);
}

void TrackingComponent::TrackSession(bool sessionEnded, bool quitButton)
{
    if (App::IsQuitting())
        return;
    Json properties = Json::object({{"Reason", quitButton ? "Quit Button" : "Minimize App"},
                                    {"Duration", int(Time::real() - sessionStart)},
                                    {"Intent", toText(CurrentIntent())}});
    if (!sessionEnded)
        sessionStart = Time::real();
    App::Tracker()->track(sessionEnded ? "End Session" : "Start Session", sessionEnded ? properties : Json::object());
}

void DeeplinkComponent::initializeOnMainThread()
{
    auto goOn = [] {
        if (auto bootstrapper = Bootstrapper::Instance())
            bootstrapper->HandleNoDeeplinkMinigame();
    };
    AsyncExecution::Instance()->Async(goOn, 0.1f);
}
