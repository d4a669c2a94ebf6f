#include "events/events_controller.h"

LorvaneEventsController* LorvaneEventsController::Instance()
{
    static LorvaneEventsController controller;
    return &controller;
}
