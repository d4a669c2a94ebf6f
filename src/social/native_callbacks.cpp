#include "social/native_callbacks.h"

#include "core/notification_center.h"
#include "engine/scene/message.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/preferences.h"
#include "social/network/social_network.h"
#include "social/support.h"

void NativeCallbacks::onCreate()
{
    object().surviveLoads();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDeferredReady");
}

void NativeCallbacks::receivers(Receivers& on)
{
    on("OnDeferredReady", &NativeCallbacks::OnDeferredReady);
    on("setAppUserId", &NativeCallbacks::setAppUserId);
    on("updateMetaData", &NativeCallbacks::updateMetaData);
    on("handleRemoteNotification", &NativeCallbacks::handleRemoteNotification);
}

void NativeCallbacks::OnDeferredReady() { FacebookPlugin::SendAccessToken(); }

void NativeCallbacks::setAppUserId(const std::string& id)
{
    preferences().setText("facebook_app_user_id", id == "fail" ? "sent" : id);
}

void NativeCallbacks::updateMetaData() { HelpshiftPlugin::UpdateMetadata(); }
void NativeCallbacks::handleRemoteNotification() { HelpshiftPlugin::handleRemoteNotification(); }
