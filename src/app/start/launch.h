#pragma once

#include "app/game_names.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/vec.h"

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

class Engine;

// The command-line options with which a person or a tool starts the program.
struct Launch {
    std::string edition; // empty: the one that content/perGameConfigs/currentGame names
    std::filesystem::path data;
    Vec2 size{540, 960};
    std::string server, device, language, theme;
    std::optional<std::uint64_t> seed;
    std::optional<DateTime> now;
    bool developer = false, offline = false, verbose = false;
    bool help = false;             // asked for, in place of a start
    std::vector<std::string> rest; // words that are no option

    // None, with the reason printed, for words that make no sense.
    static std::optional<Launch> parse(int count, char** words);
    static std::string options(); // a line each, for --help
    static std::string editions();
    // False, with the reason printed, when there is no such edition.
    bool choose(const std::string& edition);

    Lorvanes::GameNames game() const;
    // False, with the reason printed, when another process plays with the same data.
    bool claimDataFolder();
    // Before the engine exists, since it opens the data folder.
    void prepare();
    // In place of the edition's own. With none, or one on this computer, nothing leaves the computer.
    static void useServer(const std::string& address);
    // Loads the first scene; from there the app finds its way.
    void start(Engine& engine) const;
};
