/*
 * Two thin app components that hand their start on the main thread to the ads controller and to
 * the notifications plugin; their constructors pass both names on to AppComponent and set
 * componentName.
 */
#include "social/app_components.h"

#include "social/advertising/ads.h"
#include "social/reminders/notifications.h"

AdsComponent::AdsComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "AdsComponent";
}

void AdsComponent::initializeOnMainThread() { AdsUIController::Start(); }

LocalNotificationsComponent::LocalNotificationsComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "LocalNotificationsComponent";
}

void LocalNotificationsComponent::initializeOnMainThread()
{
    LocalNotificationsPlugin::Initialize(gameName, true);
}
