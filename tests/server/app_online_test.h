/*
 * Sets up the app for tests that run it against the test server: a root object with its
 * configuration, the server's address and a fresh player. The network addresses are shared by the
 * process, so they are copied first and put back at the end.
 */
#pragma once

#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/word_app.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "player/player.h"
#include "server/api/network_addresses.h"
#include "server/sync/server_handler.h"
#include "tests/server/online_test.h"

// The real app against the server. It says its first hello by itself.
class AppOnlineTest : public OnlineTest {
protected:
    NetworkAddresses before = networkAddresses();
    LogCapture log;

    AppOnlineTest()
    {
        // Static, so it would otherwise still be set from an earlier test.
        ServerHandler::initialized = false;
        useOneServer(address);
    }
    ~AppOnlineTest() override { networkAddresses() = before; }

    void start()
    {
        buildTogether([&] {
            SceneObject& root = SceneObject::create("App");
            auto& app = root.add<WordApp>();
            app.appConfigs = &root.add<AppConfigs>();
            app.appConfigs->load(App::Game());
            app.appConfigs->appConfig->ProductionServerURL = address;
            app.playerData = std::make_shared<WordPlayer>();
        });
    }
    Player& player() { return *App::Player(); }
};
