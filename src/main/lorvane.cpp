// The game in a window.
#include "app/start/companion.h"
#include "app/start/launch.h"
#include "engine/base/log_file.h"
#include "engine/engine.h"
#include "presentation/kit/palette.h"
#include "social/advertising/ad_network.h"

#include <cstdio>

static std::optional<Launch> parse(int count, char** words)
{
    auto launch = Launch::parse(count, words);
    if (!launch || launch->rest.empty()) return launch;
    // The edition may stand by itself.
    if (launch->edition.empty()) {
        if (!launch->choose(launch->rest[0])) return std::nullopt;
        launch->rest.erase(launch->rest.begin());
        if (launch->rest.empty()) return launch;
    }
    std::fprintf(stderr, "What is %s? ./play --help tells what there is.\n", launch->rest[0].c_str());
    return std::nullopt;
}

static std::filesystem::path besideThisProgram(const char* name)
{
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / name;
}

int main(int count, char** words)
{
    auto launch = parse(count, words);
    if (!launch) return 2;
    if (launch->help) {
        std::printf("./play [EDITION] [OPTIONS]\n\nEditions: %s\n\n%s", Launch::editions().c_str(),
                    Launch::options().c_str());
        return 0;
    }
    if (!launch->claimDataFolder()) return 1;
    logToFile(launch->data / "log.txt", launch->verbose || launch->developer);
    launch->prepare();

    const std::string edition = toText(launch->game());
    // It gets ready while the window opens, and outlasts the engine.
    std::optional<Companion> companion;
    if (launch->server.empty() && !launch->offline)
        companion.emplace(besideThisProgram("game_server"), launch->data / "server", edition, launch->now);

    // Some rewards can't be had without a video.
    AdNetwork::videos = AdNetwork::instance().clipsAreSeen = true;
    AdNetwork::instance().clipSeconds = 3;
    Engine engine({.data = launch->data,
                   .title = edition,
                   .width = static_cast<int>(launch->size.x),
                   .height = static_cast<int>(launch->size.y),
                   .seed = launch->seed});
    if (!engine.display.open()) {
        logForPlayer(
            "There is no screen on which a window can be drawn. build/drive plays the game without one.");
        return 1;
    }
    wearPalette(edition, {});
    engine.display.setIcon(*skin("app_icon"));

    if (companion) Launch::useServer(companion->awaitAddress());
    launch->start(engine);
    engine.run();
}
