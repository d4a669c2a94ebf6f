#pragma once

#include "engine/scene/component.h"
#include "events/events_controller.h"

#include <map>
#include <string>

class Button;
class Image;
class Picture;
class SpeedChallengeMedalDisplay;
class Text;

// Shows the current live event in the lobby and in the level, and leads to its window. It stays active itself
// and hides its button while there is no event.
class LVEventButton : public Component {
public:
    enum class eventButtonType { MainMenu, InGame };
    struct EventSprites {
        std::string menu, game;
    };

    eventButtonType myType = eventButtonType::MainMenu;
    int buttonSelection = 0; // what a press does: 0 as in the lobby, 1 as in the level
    int CurrentEventIndex = 0;
    LorvaneEventsController::HandlerRef currentEventHandler;
    Ref<Button> event_button, LeftButton, RightButton; // the arrows may be missing, as may all below
    Ref<SceneObject> opposingButton;                   // makes room for an event
    Ref<Image> button_prefix, button_suffix, event_icon;
    Ref<Text> event_text, event_text_above;
    Ref<SceneObject> scMedalParent;
    Ref<SpeedChallengeMedalDisplay> scMedal;
    static const std::map<std::string, EventSprites> sprites; // by event type

    void OnClick();
    void PrevEvent() { step(-1); }
    void NextEvent() { step(1); }
    void UpdateDisplay();

    void onCreate() override;
    void onEnable() override { UpdateDisplay(); }
    void receivers(Receivers& on) override;

private:
    Routine redraw();
    void show();
    void showInLevel();
    void showInLobby();
    void step(int by);
};

void addLobbyEventButton(SceneObject& canvas);
LVEventButton& addGameEventButton(SceneObject& canvas);
