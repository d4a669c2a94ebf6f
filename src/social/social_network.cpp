/*
 * Plays the part of the social network with an account that the test driver supplies. The "social"
 * command fills in the service, PerformTask logs in with it a little later, and observers learn of
 * the login and the friends by notification.
 */
#include "social/social_network.h"

#include "core/notification_center.h"
#include "core/util/timers.h"
#include "engine/drive/driver.h"
#include "server/api/network_addresses.h"
#include "server/content/image_request.h"

static void tell(int request)
{
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnFacebookPluginUpdate",
                                                         {{"request", request}, {"success", true}});
}

void FacebookPlugin::PerformTask(int task)
{
    if (!TaskAvailable(task)) return;
    AsyncExecution::Instance()->Async(
        [] {
            // Asked again, as the account may have gone since the task was started.
            if (!service) return;
            // Each value is stored before its notification, so an observer that reads it back
            // finds the new one.
            user = service->id;
            tell(0);
            friends = service->friends;
            tell(2);
        },
        0.5f);
}

void FacebookPlugin::ShareDialog(const std::string&, std::function<void(bool)> shared, const std::string&)
{
    // There is no dialog: the callback gets its answer at once, true if somebody is logged in.
    if (shared) shared(IsLoggedIn());
}

void FacebookPlugin::logOut()
{
    user.clear();
    // No list at all, which differs from an empty list of friends. The service stays, so logging
    // in again works.
    friends.reset();
}

void FacebookAvatarHelper::RequestProfilePic(const std::string& fbid,
                                             std::function<void(const std::string&, Ref<Picture>)> done,
                                             std::function<void()> failed)
{
    const std::string page = networkAddresses().profiles + escapeUriValue(fbid) + "/picture?width=256&height=256";
    ImageRequest::Start(page, "fbavatar_" + fbid, std::move(done), std::move(failed));
}

static const DriveCommand social{"social", "ID FRIEND...: who can log in to the social network from now on, and who plays too",
                                 [](const std::vector<std::string>& words, std::ostream&) -> std::string {
                                     if (words.empty()) return "social needs an id";
                                     // "social 10 20 30" makes 10 the account and 20 and 30 its
                                     // friends; nobody is logged in by this alone.
                                     FacebookPlugin::service = {words[0], {words.begin() + 1, words.end()}};
                                     return "";
                                 }};
