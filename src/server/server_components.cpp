/*
 * Adds the network check, the loaders and the award popups through getOrAdd, so that repeated
 * calls make no duplicates.
 */
#include "server/server_components.h"

#include "server/connection/network_connectivity_pinger.h"
#include "server/content/loaders.h"
#include "server/sync/award_controller.h"

void addServerComponents(SceneObject& app)
{
    app.getOrAdd<NetworkConnectivityPinger>();
    app.getOrAdd<RemoteResourcesLoadingController>();
    app.getOrAdd<ImageLoadingController>();
    app.getOrAdd<AwardController>();
}
