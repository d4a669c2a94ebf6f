/*
 * Shows a live event on a button and passes presses on to that event's handler. Notifications,
 * enabling and the arrows all go through UpdateDisplay, which starts a delayed redraw. After the
 * delay, show() takes a handler from the events controller, keeps it in currentEventHandler and
 * lets the lobby or the level look draw it. OnClick uses that same stored handler, so a press
 * concerns the event that was drawn last. The two builders at the end create the parts and settle
 * which look and which press behaviour apply.
 */
#include "events/live/event_button.h"

#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "events/speed_challenge/speed_challenge_popups.h"
#include "events/wild_weekend/wild_weekend_handler.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/kit/side_button.h"

// The first picture is for the lobby, the second for the level. A type that is not listed gets no
// picture, as pictureOf then returns null.
const std::map<std::string, LVEventButton::EventSprites> LVEventButton::sprites{
    {"LevelChallenge", {"picture/target", "picture/target"}},
    {"SpeedChallenge", {"picture/stopwatch", "picture/stopwatch"}},
    {"ExtraChapterRewards", {"picture/chest", "picture/chest"}},
    {"WildWordWeekend", {"picture/weekend", "picture/weekend"}},
    {"PuzzleCollection", {"picture/puzzle", "picture/puzzle"}},
    {"CrownClashCvC", {"picture/crown", "picture/crown"}}};

void LVEventButton::onCreate()
{
    for (const char* name : {"OnGameEventControllerUpdate", "OnLocalize"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    event_button->clicked.assign(*this, [this] { OnClick(); });
    // Hidden until show() finds an event. Only the button's object is switched off, because
    // UpdateDisplay starts no routine while this component's own object is inactive.
    event_button->object().setActive(false);
    // The arrows work only as a pair: if one is missing, neither is connected. The builders below
    // set neither, so for their buttons onCreate ends here.
    if (!LeftButton || !RightButton) return;
    LeftButton->clicked.add(*this, &LVEventButton::PrevEvent);
    RightButton->clicked.add(*this, &LVEventButton::NextEvent);
}

void LVEventButton::receivers(Receivers& on)
{
    on("OnGameEventControllerUpdate", &LVEventButton::UpdateDisplay);
    on("OnLocalize", &LVEventButton::UpdateDisplay);
}

void LVEventButton::UpdateDisplay()
{
    // An update that is skipped here is made up for by onEnable, which calls UpdateDisplay again.
    if (object().activeInScene()) startRoutine(redraw());
}

Routine LVEventButton::redraw()
{
    // Each update starts its own wait, so two in quick succession draw twice. Since show() reads
    // the state only after the wait, the later drawing has the newer state.
    co_await seconds(0.1f);
    show();
}

void LVEventButton::show()
{
    const auto events = LorvaneEventsController::Instance();
    const bool inGame = SceneDictator::IsInGameScene();
    // The daily challenge hides the button only inside a level; in the lobby its flag is ignored
    // here.
    if (!events || (inGame && LVDailyChallengeManager::PlayingChallenge())) {
        event_button->object().setActive(false);
        return;
    }
    const bool several = events->GetCurrentEventsCount() > 1;
    if (LeftButton && RightButton) {
        LeftButton->object().setActive(several && !inGame);
        RightButton->object().setActive(several && !inGame);
    }
    // In a level with several events the controller chooses which one is shown, and the arrows are
    // hidden. In the lobby, or with a single event, CurrentEventIndex decides.
    const auto handler = inGame && several ? events->GetGameSceneOrderedEventHandler()
                                           : events->GetOrderedEventHandlersByIndex(CurrentEventIndex);
    if (!handler) {
        if (CurrentEventIndex == 0) event_button->object().setActive(false);
        return;
    }
    // Must be set before the look is drawn, as showInLevel and showInLobby both read it without a
    // null check.
    currentEventHandler = handler;
    event_button->object().setActive(true);
    if (opposingButton) opposingButton->setActive(false);
    if (myType == eventButtonType::InGame)
        showInLevel();
    else if (myType == eventButtonType::MainMenu)
        showInLobby();
    else
        logError("No visuals specified for LVEventButton of type " + toText(myType));
}

// The pointer to member chooses the lobby or the level picture, so one lookup serves both looks.
static Picture* pictureOf(const std::string& type, std::string LVEventButton::EventSprites::*place)
{
    const auto found = LVEventButton::sprites.find(type);
    return found == LVEventButton::sprites.end() ? nullptr : skin(found->second.*place);
}

void LVEventButton::showInLevel()
{
    const std::string type = currentEventHandler->EventType();
    // While a speed challenge is being played its own icon wins, whatever the type of the event
    // shown.
    event_icon->setPicture(SpeedChallengeHandler::PlayingSpeedChallenge()
                               ? skin("picture/stopwatch_again")
                               : pictureOf(type, &EventSprites::game));
    const bool weekend = type == "WildWordWeekend";
    event_text_above->object().setActive(weekend);
    if (weekend) {
        // The cast relies on the type text alone: an event of type WildWordWeekend must be held by
        // a WildWeekendHandler. With 3 of 10 levels done the text reads "3/10".
        const auto& event = static_cast<WildWeekendHandler&>(*currentEventHandler);
        event_text_above->setText(toText(event.GetLevelsComplete()) + "/" + toText(event.GetLevelsTotal()));
    }
    event_text->setText(currentEventHandler->GetGameButtonText());
    SceneObject& plate = *event_text->object().parent();
    // The plate is the parent of both texts, so for the weekend it has to stay visible even if the
    // caption is empty, or the count would vanish with it.
    plate.setActive(weekend || !event_text->text().empty());
    // A space or a line break makes the plate taller: "Level 5" wraps at height 70, while "5/10"
    // stays on one line at the usual caption height.
    const bool twoLines = event_text->text().find_first_of(" \n") != std::string::npos;
    event_text->setWrapping(twoLines);
    plate.transform().setSize({captionSize.x, twoLines ? 70.f : captionSize.y});
}

void LVEventButton::showInLobby()
{
    const std::string type = currentEventHandler->EventType();
    const bool speed = type == "SpeedChallenge";
    const SpeedChallengeStage* stage = speed ? SpeedChallengeHandler::GetLastEarnedStage() : nullptr;
    // A medal needs a place to show it and an earned stage numbered above 0. In all other cases
    // the event's picture is shown instead.
    const bool medal = scMedalParent && stage && stage->StageNumber > 0;
    if (scMedalParent) scMedalParent->setActive(medal);
    if (medal) scMedal->Setup(stage->MedalSpriteIndex, stage->StageNumber);
    if (button_suffix) button_suffix->object().setActive(false);
    button_prefix->setPicture(pictureOf(type, &EventSprites::menu));
    button_prefix->object().setActive(!medal);
    event_text->setText(currentEventHandler->GetMainMenuButtonText());
}

void LVEventButton::OnClick()
{
    const auto handler = currentEventHandler;
    // There is no handler until show() has found an event for the first time.
    if (!handler) return;
    if (buttonSelection == 0) {
        // Cleared before the handler runs, so that whatever the handler opens does not find the
        // daily challenge still marked as being played.
        LVDailyChallengeManager::setPlayingChallenge(false);
        handler->OnMainMenuButtonPressed();
    } else if (buttonSelection == 1) {
        handler->OnGameButtonPressed();
    } else {
        logError("No behavior specified for a button click of type " + toText(myType));
    }
}

void LVEventButton::step(int by)
{
    const auto events = LorvaneEventsController::Instance();
    const int count = events ? events->GetCurrentEventsCount() : 0;
    // Adding count keeps the remainder from going negative. With 3 events, a step back from index
    // 0 gives (0 - 1 + 3) % 3 = 2, and a step forward from 2 gives 6 % 3 = 0. Without events the
    // index stays as it is and nothing is divided by zero.
    if (count > 0) CurrentEventIndex = (CurrentEventIndex + by + count) % count;
    UpdateDisplay();
}

// --------------------------------------------------------------------------------------------------- looks

// Below the number of the next level. Beside it stands the way to the list that tells how long the event
// lasts.
void addLobbyEventButton(SceneObject& canvas)
{
    SceneObject& place = addArea(canvas, "Live Event", {middle, {0, -558}, {760, 130}});
    auto& made = place.add<LVEventButton>();
    KitButton& button = addButton(place, "", ButtonKind::Secondary, {middle, {}, {760, 124}});
    button.object().setName("Event");
    // The wide side margins keep the caption clear of the picture on the left and the clock button
    // on the right.
    button.label->transform().fillParent(150, 6, 130, 14);
    made.event_button = button;
    made.event_text = button.label;
    made.event_text->setFontSize(42);
    made.button_prefix = addPicture(button.face->object(), "picture/target", {leftEdge, {38, 2}, {96, 92}});
    made.button_prefix->keepAspect = true;
    // The picture lies on the button's face and must let presses through to it.
    made.button_prefix->takesInput = false;
    // The medal takes nearly the same spot as the picture, which is why showInLobby shows only one
    // of them.
    made.scMedal = addMedalDisplay(button.face->object(), {leftEdge, {42, 0}, {84, 104}});
    made.scMedalParent = made.scMedal->object();
    // It hangs under the event's button, so it disappears along with it when there is no event.
    KitButton& list = addRoundButton(button.object(), "clock", {rightEdge, {-26, 6}, {84, 84}});
    list.object().setName("Events");
    list.object().add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::EVENTS;
}

LVEventButton& addGameEventButton(SceneObject& slot)
{
    SceneObject& place = addArea(slot, "Live Event", {middle, {}, {sideButtonSize, sideButtonSize}});
    auto& made = place.add<LVEventButton>();
    // The look and the press behaviour are separate fields that have to agree. The lobby's builder
    // sets neither, since the defaults are the lobby's.
    made.myType = LVEventButton::eventButtonType::InGame;
    made.buttonSelection = 1;
    KitButton& button = addRoundButton(place, "star");
    button.object().setName("Event");
    made.event_button = button;
    made.event_icon = addFacePicture(button, "picture/target");
    made.event_text = addCaption(button.object(), "");
    // Placed on the caption's own plate, which showInLevel reaches as the parent of event_text.
    made.event_text_above =
        addWords(*made.event_text->object().parent(), "", 30, Color::white(), {middle, {}, captionSize});
    return made;
}
