#include "app/start/companion.h"

#include "engine/base/log.h"
#include "engine/base/log_file.h"
#include "engine/base/values/hash.h"
#include "engine/net/http.h"
#include "engine/storage/protected_entries.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <vector>

Companion::Companion(const std::filesystem::path& program, const std::filesystem::path& store,
                     const std::string& edition, std::optional<DateTime> now)
    : secret(toHex(randomBytes(16)))
{
    std::vector<std::string> words{program,     "--companion", "--port", "0",
                                   "--edition", edition,       "--data", store};
    if (now) words.insert(words.end(), {"--time", std::to_string(now->unixSeconds())});
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    // Unlike the arguments of a process, its environment can't be read by other accounts.
    std::string secretVariable = "LORVANE_SECRET=" + secret;
    std::vector<char*> environment{secretVariable.data()};
    for (char** each = environ; *each; each++) environment.push_back(*each);
    environment.push_back(nullptr);

    int in[2], out[2];
    if (pipe2(in, O_CLOEXEC) != 0 || pipe2(out, O_CLOEXEC) != 0) {
        failure = std::strerror(errno);
        return;
    }
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, in[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, out[1], STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, out[1], STDERR_FILENO);
    // In a process group of its own, Ctrl-C in the terminal doesn't take it from a game that is still saving.
    posix_spawnattr_t manner;
    posix_spawnattr_init(&manner);
    posix_spawnattr_setflags(&manner, POSIX_SPAWN_SETPGROUP);
    if (const int error =
            posix_spawn(&process, program.c_str(), &files, &manner, arguments.data(), environment.data())) {
        process = -1;
        failure = program.string() + ": " + std::strerror(error);
    }
    posix_spawnattr_destroy(&manner);
    posix_spawn_file_actions_destroy(&files);
    close(in[0]);
    close(out[1]);
    lifeline = in[1];
    output = out[0];
}

Companion::~Companion()
{
    dismissed = true;
    close(lifeline);
    if (process > 0) {
        // Its end closes the pipe of its output. Its store takes no harm from a kill.
        pollfd end{.fd = output};
        if (poll(&end, 1, 2000) != 1) kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
    if (watcher.joinable()) watcher.join();
    close(output);
}

// None at the end of its output, or after so long a silence; -1 waits for ever.
std::optional<std::string> Companion::nextLine(int milliseconds) const
{
    std::string line;
    for (;;) {
        pollfd readable{.fd = output, .events = POLLIN};
        const int ready = poll(&readable, 1, milliseconds);
        if (ready < 0 && errno == EINTR) continue;
        char letter = 0;
        if (ready != 1 || read(output, &letter, 1) != 1) return std::nullopt;
        if (letter == '\n') return line;
        line += letter;
    }
}

std::string Companion::awaitAddress()
{
    if (process > 0) {
        const std::string line = nextLine(5000).value_or("no answer");
        if (line.starts_with("listening on ")) {
            watcher = std::thread([this] { watch(); });
            const std::string address = "http://127.0.0.1" + line.substr(line.rfind(':'));
            useServerSecret(address, secret);
            return address;
        }
        failure = line;
        kill(process, SIGKILL);
    }
    logForPlayer("The local server can't start (" + failure + "). The game goes on offline.");
    return {};
}

void Companion::watch()
{
    while (const auto line = nextLine(-1)) logWarning("The local server says: " + *line);
    if (dismissed) return;
    networkCut = true; // any program may take its port now
    logForPlayer("The local server has ended. The game goes on offline until its next start.");
}
