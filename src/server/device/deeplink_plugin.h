#pragma once

#include "engine/device/plugin.h"

// The links by which the platform opens the app.
class DeeplinkPlugin {
public:
    // Hands a link that waited for the app's start to the attribution service.
    static void SendDeferredLinkToAdjust()
    {
        if (Plugin* plugin = Plugin::instance("com.brassfinch.plugins.DeeplinkPlugin"))
            plugin->call("sendDeferredLinkToAdjust");
    }
};
