/*
 * Lists the running events in a popup, one row for each handler the controller returns, and leads
 * from a row to its event. The rows are made once, on the first frame, from the row template. The
 * templates at the end build the row and the window and set the fields that onFirstFrame and
 * InitWithEventHandler depend on.
 */
#include "events/live/events_list_popup.h"

#include "app/scenes/scene_dictator.h"
#include "core/date_time_cheat.h"
#include "engine/base/values/format.h"
#include "events/live/event_handler.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

void LVEventsListPopup::onFirstFrame()
{
    const auto events = LorvaneEventsController::Instance();
    if (!events) return Close();
    titleText->setText(
        formatText(Localization::Localize("events_#_upper", "EVENTS {0}"), events->GetCurrentEventsCount()));
    for (const auto& handler : events->GetOrderedEventHandlers()) {
        auto& row = *EventListItemPrefab->copy(buttonsParent.get()).get<EventListItem>();
        row.InitWithEventHandler(handler);
        // Joins the action that InitWithEventHandler has already added, so one press both opens
        // the event and closes the list.
        row.button->clicked.add(*this, &LVEventsListPopup::Close);
    }
}

void LVEventsListPopup::Close() { FBGWindow::CloseWindow(object()); }

void EventListItem::InitWithEventHandler(const LorvaneEventsController::HandlerRef& handler)
{
    // The scene is checked at the moment of the press, not when the row is made.
    button->clicked.add(*this, [handler] {
        if (SceneDictator::IsInGameScene())
            handler->OnGameButtonPressed();
        else
            handler->OnMainMenuButtonPressed();
    });
    titleText->setText(replaceAll(handler->GetMainMenuButtonText(), "\n", " "));
    // Worked out once, so the time does not count down while the popup is open. Seconds are
    // dropped: 1 day, 2 hours and 5 minutes left reads "01:02:05".
    const TimeSpan left = handler->GetTimeEnd() - DateTimeCheat::UtcNow();
    timerText->setText(
        formatText("{0:00}:{1:00}:{2:00}", left.daysPart(), left.hoursPart(), left.minutesPart()));
}

static const Template row{
    "game/shared/ui/EventListItem", [](SceneObject& root) {
        root.transform().setSize({700, 210});
        auto& item = root.add<EventListItem>();
        KitButton& button = addButton(root, "", ButtonKind::Secondary, {middle, {}, {690, 190}});
        item.button = button;
        item.titleText = button.label;
        // The large bottom margin leaves room for the timer under the title.
        button.label->transform().fillParent(40, 14, 40, 90);
        item.timerText =
            addWords(button.face->object(), "", 44, palette().accentShade, {bottom, {0, 24}, {600, 56}});
    }};

static void build(SceneObject& window, LVEventsListPopup& popup)
{
    Card card = addWindowCard(window, "EVENTS");
    popup.titleText = card.title;
    popup.buttonsParent = addGroup(card, 24);
    popup.EventListItemPrefab = &row;
}
static const WindowTemplate<LVEventsListPopup> events{build};
