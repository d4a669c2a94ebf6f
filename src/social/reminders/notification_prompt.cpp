/*
 * Keeps the record of when the player was asked to allow notifications, runs the popup that asks,
 * and moves an alert in and out of view. The popup counts as seen as soon as it is created,
 * whichever button follows; only the yes button turns notifications on. The alert remembers its
 * resting place at creation and takes every later movement from it.
 */
#include "social/reminders/notification_prompt.h"

#include "app/app.h"
#include "core/date_time_cheat.h"
#include "core/storage/c_player_prefs.h"
#include "engine/motion/tween.h"
#include "player/economy/game_econ.h"
#include "presentation/windows/window_template.h"
#include "social/reminders/notifications.h"

bool LVNotificationPromptManager::promptEnabled()
{
    return App::getGameEcon().notificationPromptUnlockLevel > 0;
}

DateTime LVNotificationPromptManager::notifyAtDate()
{
    // Missing or unreadable text gives the earliest date, so a player without a record has no
    // waiting time left.
    return DateTime::parse(CPlayerPrefs::GetString(notifPromptTracking)).value_or(DateTime::min());
}

int LVNotificationPromptManager::numTimesSeen() { return CPlayerPrefs::GetInt(timesPrompted); }

void LVNotificationPromptManager::SetPromptSeen()
{
    // Stores the end of the wait and not the day of showing: with an interval of 3 days, a prompt
    // seen on the 10th stores the 13th.
    CPlayerPrefs::SetString(notifPromptTracking, toText(DateTimeCheat::Now().addDays(
                                                     App::getGameEcon().notificationUnlockInterval)));
    CPlayerPrefs::SetInt(timesPrompted, numTimesSeen() + 1);
    CPlayerPrefs::Save();
}

void LVPushNotificationPrompt::onCreate()
{
    yesButton->clicked.add(*this, &LVPushNotificationPrompt::OnClickYes);
    noThanksButton->clicked.add(*this, &LVPushNotificationPrompt::OnClickNoThanks);
    LVNotificationPromptManager::SetPromptSeen();
}

void LVPushNotificationPrompt::OnClickYes()
{
    LVNotificationPromptManager::SetNotifVisibility(true);
    FBGWindow::CloseWindow(object());
}

void LVPushNotificationPrompt::OnClickNoThanks() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, LVPushNotificationPrompt& popup)
{
    Card card = addLastingCard(window, {"notifications_upper", "NOTIFICATIONS"});
    addIcon(addArea(card, "Picture", {middle, {}, {200, 180}}), "bell", 160, palette().accent);
    addParagraph(
        card,
        {"notifications_question", "May we tell you when your free coins and new challenges are ready?"}, 48);
    popup.yesButton = addButton(card, {"yes_upper", "YES"});
    popup.noThanksButton = addButton(card, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);
}
static const WindowTemplate<LVPushNotificationPrompt> prompt{build, [](LVPushNotificationPrompt&) {}};

void NotificationAlert::onCreate()
{
    // Must be read before the first alert moves the object, since both slides are reckoned from
    // it.
    place = notificationObj->transform().anchoredPosition();
    OnHideNotification();
}

void NotificationAlert::OnAlertNotification()
{
    notificationObj->setActive(true);
    notificationObj->transform().setAnchoredPosition(place + Vec2{0, 400});
    moveAnchoredTo(*notificationObj, place, 0.35f).ease(Ease::OutBack);
    // Counted from the start of the slide, so the 0.35 seconds of moving in are part of
    // showAnimationTime.
    callLater(showAnimationTime, [this] { OnAlertComplete(); });
}

// Slides the object away but leaves it active; only OnHideNotification switches it off.
void NotificationAlert::OnAlertComplete() { moveAnchoredTo(*notificationObj, place + Vec2{0, 400}, 0.2f); }

void NotificationAlert::OnHideNotification() { notificationObj->setActive(false); }
