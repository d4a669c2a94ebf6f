#pragma once

#include "engine/scene/component.h"
#include "events/events_controller.h"

class Button;
class Template;
class Text;

// The popup that lists all events that run now, each with the time that is left.
class LVEventsListPopup : public Component {
public:
    Ref<Text> titleText;
    const Template* EventListItemPrefab = nullptr;
    Ref<SceneObject> buttonsParent;

    void Close();
    void onFirstFrame() override;
};

// One row of the list of events: title, time left and a button.
class EventListItem : public Component {
public:
    Ref<Text> titleText, timerText;
    Ref<Button> button;

    void InitWithEventHandler(const LorvaneEventsController::HandlerRef& handler);
};
