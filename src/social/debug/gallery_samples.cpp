/*
 * Registers a sample that adds a NotificationAlert to a scene object, gives it the parent of a
 * "Task complete!" plate, and sets it off 0.2 seconds later.
 */
#include "engine/scene/template.h"
#include "presentation/kit/pieces.h"
#include "social/reminders/notification_prompt.h"

static void buildTaskAlert(SceneObject& root)
{
    root.transform().fillParent();
    auto& alert = root.add<NotificationAlert>();
    alert.notificationObj =
        addPlate(root, "Task complete!", 46, {top, {0, -200}, {620, 110}}).object().parent();
    alert.callLater(0.2f, [&alert] { alert.OnAlertNotification(); });
}
static const Template taskAlert{"kit/Task Alert", buildTaskAlert};
