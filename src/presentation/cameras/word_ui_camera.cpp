/*
 * Gives the camera fitting its limits and announces each change of the screen's size to whoever
 * observes it.
 */
#include "presentation/cameras/word_ui_camera.h"

#include "core/notification_center.h"

WordUICamera::WordUICamera()
{
    minWidth = maxWidth = 562.5f;
    minHeight = 1000;
    maxHeight = 1218.75f;
}

void WordUICamera::onCreate()
{
    instance = this;
    CCamera::onCreate();
    onScreenSizeChanged = [] {
        NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnCanvasResized");
    };
}
