// The game in a window.
#include "app/start/companion.h"
#include "app/start/launch.h"
#include "engine/base/log_file.h"
#include "engine/engine.h"
#include "presentation/kit/palette.h"
#include "social/advertising/ad_network.h"

#include <cstdio>
#include <cstring>

static std::optional<Launch> parse(int count, char** words)
{
    // The edition may stand by itself.
    std::vector<char*> all(words, words + count);
    char option[] = "--edition";
    if (count > 1 && words[1][0] != '-') all.insert(all.begin() + 1, option);
    auto launch = Launch::parse(static_cast<int>(all.size()), all.data());
    if (!launch || launch->rest.empty()) return launch;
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
    if (count > 1 && (std::strcmp(words[1], "--help") == 0 || std::strcmp(words[1], "-h") == 0)) {
        std::printf("./play [EDITION] [OPTIONS]\n\nEditions: %s\n\n%s", Launch::editions().c_str(),
                    Launch::options().c_str());
        return 0;
    }
    auto launch = parse(count, words);
    if (!launch) return 2;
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
