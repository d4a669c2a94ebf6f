#include "social/app_components.h"

#include "social/ads.h"
#include "social/notifications.h"

void AdsComponent::initializeOnMainThread()
{
    AdsUIController::Start();
}

void LocalNotificationsComponent::initializeOnMainThread()
{
    LocalNotificationsPlugin::Initialize(gameName, true);
}
