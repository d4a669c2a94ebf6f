/*
 * Turns the words of the command line into a Launch and carries its choices into the program.
 * parse() checks the words and fills the fields; claimDataFolder() settles and locks the folder;
 * prepare() sets the edition, clock, server and locale; start() sets the device id and preferences
 * and loads the first scene. An empty text or optional means that the option wasn't given, and
 * leaves the present setting alone, except that an empty server address is passed on as well.
 */
#include "app/start/launch.h"

#include "app/configs.h"
#include "app/start/app_loader.h"
#include "engine/base/clock.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "engine/net/loopback.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/storage/private_folder.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "server/api/network_addresses.h"

#include <algorithm>
#include <cstdio>

namespace {

// Takes two whole numbers from 100 to 8000 with one "x" between them. "540x960" gives {540, 960},
// while "99x960" is too small and "540x960x2" has a part too many, so both give none.
std::optional<Vec2> parseSize(const std::string& text)
{
    const auto parts = split(text, "x");
    const auto width = parseInt(parts[0]), height = parts.size() == 2 ? parseInt(parts[1]) : std::nullopt;
    if (!width || !height || *width < 100 || *height < 100 || *width > 8000 || *height > 8000)
        return std::nullopt;
    return Vec2{static_cast<float>(*width), static_cast<float>(*height)};
}

} // namespace

std::string Launch::editions()
{
    std::vector<std::string> names;
    // The value 0 is left out here and refused in choose(), so the list names just what choose()
    // accepts.
    for (const auto& each : enumNames<Lorvanes::GameNames>())
        if (each.value != 0) names.push_back(each.name);
    return join(names, ", ");
}

std::string Launch::options()
{
    return "  --data FOLDER      where the game keeps what you have reached\n"
           "  --size 540x960     the size of the picture\n"
           "  --language es      the language of all texts\n"
           "  --theme Neon       the theme: Skeuomorphic or Neon\n"
           "  --server ADDRESS   a game server of your choice, such as http://localhost:8080\n"
           "  --offline          no game server at all\n"
           "  --verbose          prints the log, which ./play keeps in log.txt of the data folder\n"
           "  --device ID        the id by which the server knows this device\n"
           "  --now 2026-01-31T12:00:00Z, --seed N, --developer   for trying things out\n";
}

bool Launch::choose(const std::string& name)
{
    const auto& all = enumNames<Lorvanes::GameNames>();
    // The name must match exactly, capitals included. On a failure the edition chosen before
    // stays.
    if (std::any_of(all.begin(), all.end(),
                    [&](const auto& each) { return each.name == name && each.value != 0; })) {
        edition = name;
        return true;
    }
    std::fprintf(stderr, "There is no edition %s. The editions are %s.\n", name.c_str(), editions().c_str());
    return false;
}

std::optional<Launch> Launch::parse(int count, char** words)
{
    Launch launch;
    auto fail = [](const std::string& why) {
        std::fprintf(stderr, "%s\n", why.c_str());
        return std::nullopt;
    };
    // Starts at 1, as words[0] is the program's own name.
    for (int i = 1; i < count; i++) {
        const std::string word = words[i];
        if (!word.starts_with("-")) {
            launch.rest.push_back(word);
            continue;
        }
        if (word == "--help" || word == "-h") {
            // Returns at once: later words are not looked at, and the check of --offline against
            // --server is skipped.
            launch.help = true;
            return launch;
        }
        // The options without a value have to be handled before the next word is taken as one.
        if (word == "--developer" || word == "--offline" || word == "--verbose") {
            (word == "--developer" ? launch.developer
             : word == "--offline" ? launch.offline
                                   : launch.verbose) = true;
            continue;
        }
        if (i + 1 == count) return fail(word + " needs a value");
        // Moves i past the value, so it isn't read again as an option or put into rest. The value
        // may begin with a dash itself.
        const std::string value = words[++i];
        if (word == "--edition") {
            if (!launch.choose(value)) return std::nullopt;
        } else if (word == "--data") {
            launch.data = value;
        } else if (word == "--size") {
            const auto size = parseSize(value);
            if (!size) return fail("--size needs something like 540x960, not " + value);
            launch.size = *size;
        } else if (word == "--server") {
            launch.server = value;
        } else if (word == "--device") {
            launch.device = value;
        } else if (word == "--language") {
            launch.language = value;
        } else if (word == "--theme") {
            // Only checked here; the text itself is kept, because start() stores it as a
            // preference.
            if (!parseEnum<Themes>(value)) return fail("There is no theme " + value);
            launch.theme = value;
        } else if (word == "--seed") {
            const auto seed = parseLong(value);
            if (!seed) return fail("--seed needs a whole number, not " + value);
            launch.seed = *seed;
        } else if (word == "--now") {
            launch.now = DateTime::parse(value);
            if (!launch.now) return fail("--now needs something like 2026-01-31T12:00:00Z, not " + value);
        } else {
            return fail("There is no option " + word);
        }
    }
    // Checked after the loop, so the order of the two options makes no difference.
    if (launch.offline && !launch.server.empty()) return fail("--offline and --server exclude each other");
    return launch;
}

Lorvanes::GameNames Launch::game() const
{
    // The edition must be empty or a name that choose() has accepted, since the parsed value is
    // used without a check.
    return edition.empty() ? AppLoader::chosenGame() : *parseEnum<Lorvanes::GameNames>(edition);
}

bool Launch::claimDataFolder()
{
    // A folder that was given stays; otherwise the edition's name decides, so the edition has to
    // be chosen before this call.
    if (data.empty()) data = usualDataFolder(toText(game()));
    if (lockFolder(data)) return true;
    std::fprintf(stderr, "%s is running already.\n", toText(game()).c_str());
    return false;
}

void Launch::useServer(const std::string& address)
{
    AppConfigs::startedWithServer = address;
    if (!address.empty()) useOneServer(address);
    // Set anew by each call: true for no address or a loopback host, false for another host,
    // whatever an earlier call left.
    loopbackOnly = address.empty() || isLoopback(hostOfAddress(address));
}

void Launch::prepare()
{
    // AppLoader reads the edition from its own static field and never sees this Launch.
    if (!edition.empty()) AppLoader::startedWith = edition;
    if (now) setSystemTime(*now);
    useServer(server);
    if (!language.empty()) ::device().locale = language;
}

void Launch::start(Engine&) const
{
    if (developer) ::device().id = "lorvane-developer";
    // Comes after the developer id, so an id given with --device wins when both options are there.
    if (!device.empty()) ::device().id = device;
    if (!language.empty()) preferences().setText(Localization::languagePreference, language);
    if (!theme.empty()) preferences().setText(ThemesHandler::pref_theme_key, theme);
    // Loaded last, so that the first scene already finds the device id and the preferences.
    Scenes::load("Bootstrap");
}
