#pragma once

#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "local_server/game_server.h"
#include "server/api/json_api_requester.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

// A world of two empty scenes with a data folder of its own, a running game server, and a client of it.
class OnlineTest : public testing::Test {
protected:
    TemporaryFolder folder;
    SceneEntry lobby{"OnlineTestLobby", 0, [] {}};
    SceneEntry game{"OnlineTestGame", 1, [] {}};
    World world;
    game_server::GameServer server;
    std::string address = "http://localhost:" + std::to_string(server.http.start(0));
    JsonApiRequester requester{address, [this] { requester.Dequeue(); }, true};

    OnlineTest()
    {
        useDataFolder(folder.path / "data");
        enter("OnlineTestLobby");
    }

    void enter(const std::string& scene)
    {
        Scenes::load(scene);
        world.step(1 / 60.f);
    }

    // Frames in real time until the condition holds; false after ten seconds.
    bool stepUntil(const std::function<bool()>& condition)
    {
        for (auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10); !condition();) {
            if (std::chrono::steady_clock::now() > end) return false;
            world.step(1 / 60.f);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        return true;
    }
    // Until nothing is under way any more and nothing new begins.
    void settle()
    {
        for (int quiet = 0; quiet < 5; quiet++) {
            world.step(1 / 60.f);
            if (networkJobs > 0) {
                stepUntil([] { return networkJobs == 0; });
                quiet = 0;
            }
        }
    }

    std::vector<std::string> targets() const
    {
        std::vector<std::string> all;
        for (const auto& request : server.http.requests())
            all.push_back(request.method + " " + request.target);
        return all;
    }
};
