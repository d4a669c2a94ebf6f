// The game in a window.
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/start/companion.h"
#include "app/start/launch.h"
#include "engine/base/clock.h"
#include "engine/base/log_file.h"
#include "engine/device/plugin.h"
#include "engine/engine.h"
#include "engine/storage/files.h"
#include "presentation/kit/palette.h"
#include "social/advertising/ad_network.h"
#include "social/advertising/installed_apps_plugin.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>

// Gives nothing for a wrong command line, on which main ends with 2. If an option has named the
// edition, a free word is already one too many; otherwise the first is the edition and a second is
// refused.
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
    // The link leads to the program itself, so the folder from which it was started doesn't
    // matter. If the link can't be read, the bare name remains.
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / name;
}

// By the name that its app has for the platform; empty if it is none of ours.
static std::string editionOf(const std::string& package)
{
    for (const auto& each : enumNames<Lorvanes::GameNames>()) {
        ApplicationConfig configuration;
        loadAsset(static_cast<Lorvanes::GameNames>(each.value), "ApplicationConfig", configuration);
        if (configuration.Key("packageName") == package) return each.name;
    }
    return {};
}

// Where a phone opens another app, this game ends and that edition begins.
static void offerOtherEditions(World& world, std::string& next)
{
    Plugin& apps = *Plugin::instance(InstalledAppsPlugin::className);
    apps.answer("checkInstalledApps", [](const Plugin::Arguments& packages) {
        std::string played;
        for (const std::string& package : packages) {
            const std::string edition = editionOf(package);
            // One digit for each package, in the order asked: "010" if the second of three alone
            // has been played. Played means that the edition's usual data folder exists; an
            // unknown package gives 0.
            played += !edition.empty() && std::filesystem::exists(usualDataFolder(edition)) ? '1' : '0';
        }
        return played;
    });
    // The answer holds references to the world and to main's string, so both must live while it
    // can be called. An unknown package leaves the string empty and the game runs on.
    apps.answer("openApp", [&](const Plugin::Arguments& arguments) {
        next = editionOf(arguments[0]);
        if (!next.empty()) world.quitRequested = true;
        return std::string();
    });
}

static int play(Launch& launch, std::string& next)
{
    launch.prepare();
    if (launch.now) letSystemTimeRunOn();

    const std::string edition = toText(launch.game());
    // It gets ready while the window opens, and outlasts the engine.
    std::optional<Companion> companion;
    if (launch.server.empty() && !launch.offline)
        companion.emplace(besideThisProgram("game_server"), launch.data / "server", edition, launch.now);

    // Some rewards can't be had without a video.
    AdNetwork::videos = AdNetwork::instance().clipsAreSeen = true;
    AdNetwork::instance().clipSeconds = 3;
    Engine engine({.data = launch.data,
                   .title = edition,
                   .width = static_cast<int>(launch.size.x),
                   .height = static_cast<int>(launch.size.y),
                   .seed = launch.seed});
    if (!engine.display.open()) {
        logForPlayer(
            "There is no screen on which a window can be drawn. build/drive plays the game without one.");
        return 1;
    }
    wearPalette(edition, {});
    engine.display.setIcon(*skin("app_icon"));

    // The server was started before the window, and is waited for only now. The game starts
    // further down, when the address is known.
    if (companion) Launch::useServer(companion->awaitAddress());
    // The answers are in place before the game starts and can ask for them.
    offerOtherEditions(engine.world, next);
    launch.start(engine);
    engine.run();
    return 0;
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
    // The folder is claimed before the log is opened in it.
    if (!launch->claimDataFolder()) return 1;
    // Keeps a second handle on the terminal, numbered 3 or higher, for the edition that may
    // follow. It closes itself on exec, but the copy that dup2 makes of it below stays open.
    const int terminal = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 3);
    logToFile(launch->data / "log.txt", launch->verbose || launch->developer);
    std::string next;
    // By now play() has returned, so its engine and server are gone. That matters, since execv
    // runs no destructors.
    if (const int result = play(*launch, next); next.empty()) return result;

    // The same options, but for those that name this edition and its data.
    std::vector<char*> others{words[0], next.data()};
    const std::string played = toText(launch->game());
    // "--edition" and "--data" are dropped along with the word after them, and so is the edition's
    // name standing by itself. Otherwise the new program would get two editions, or the data of
    // this one.
    for (int i = 1; i < count; i++) {
        const std::string word = words[i];
        if (word == "--edition" || word == "--data")
            i++;
        else if (word != played)
            others.push_back(words[i]);
    }
    // execv finds the end of the list by this null.
    others.push_back(nullptr);
    dup2(terminal, STDERR_FILENO);
    // On success this doesn't return, so the line below is reached just when it fails.
    execv("/proc/self/exe", others.data());
    return 1;
}
