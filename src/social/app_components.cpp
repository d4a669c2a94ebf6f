#include "social/app_components.h"

#include "social/advertising/ads.h"
#include "social/reminders/notifications.h"

void AdsComponent::initializeOnMainThread()
{
    AdsUIController::Start();
}

void LocalNotificationsComponent::initializeOnMainThread()
{
    LocalNotificationsPlugin::Initialize(gameName, true);
}
