/*
 * Runs the program as a child process and talks to it over two pipes: a command goes out as one
 * line, and the answer comes back as lines that end with "ok" or with an error. start() sets up
 * the pipes and the process, and kill() takes them down again. Commands go through ask(), while
 * operator(), tries() and maybe() differ in what they make of a failure. The data folder belongs
 * to the object and not to the process, so a restarted program finds what the killed one had
 * written.
 */
#include "tests/played/played_game.h"

#include "engine/base/values/text.h"

#include <gtest/gtest.h>

#include <csignal>
#include <deque>
#include <fcntl.h>
#include <fstream>
#include <iostream>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

PlayedGame::PlayedGame(const std::string& edition, std::vector<std::string> more, Pace pace)
    : options(std::move(more)), pace(pace)
{
    // mkdtemp() replaces the X's in place and returns a pointer to the same characters, so it
    // needs a string that it may change.
    std::string folder = (fs::temp_directory_path() / "played-XXXXXX").string();
    data = mkdtemp(folder.data());
    // A small picture is painted faster.
    options.insert(options.begin(), {"drive", "--edition", edition, "--data", data, "--size", "270x480"});
    start();
}

PlayedGame::~PlayedGame()
{
    // The order matters: the process must be gone before its folder is removed, and the log lies
    // in that folder, so it is printed in between.
    kill();
    if (testing::Test::HasFailure()) printEndOfLog();
    fs::remove_all(data);
}

void PlayedGame::start()
{
    const std::string program = fs::read_symlink("/proc/self/exe").parent_path() / "drive";
    const std::string log = data / "stderr";
    std::signal(SIGPIPE, SIG_IGN); // a program that has ended fails its test, not the suite
    int in[2], out[2];
    // The flag closes the pipe ends in the child at execv(), while the copies made by dup2() don't
    // inherit it and stay open as its input and output. A failed ASSERT leaves only this function,
    // which has to return void for that.
    ASSERT_TRUE(pipe2(in, O_CLOEXEC) == 0 && pipe2(out, O_CLOEXEC) == 0);
    process = fork();
    if (process == 0) {
        dup2(in[0], STDIN_FILENO);
        dup2(out[1], STDOUT_FILENO);
        // Appending keeps the log of the earlier runs when the game is restarted.
        dup2(open(log.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDERR_FILENO);
        std::vector<char*> words;
        // "drive" was put in front of the options and serves as the program's own name. execv()
        // expects the list to end with a null pointer.
        for (std::string& option : options) words.push_back(option.data());
        words.push_back(nullptr);
        execv(program.c_str(), words.data());
        // Reached only if execv() failed. _exit() keeps the child from running the test suite's
        // own exit handlers.
        _exit(127);
    }
    // The parent has to let go of the child's ends. As long as it held the writing end of the
    // answers itself, read() would not report the end of a program that has died.
    close(in[0]);
    close(out[1]);
    commands = in[1];
    answers = out[0];
    // What a killed process had left half read must not be taken for an answer of the new one.
    unread.clear();
    if (pace == Pace::Patient) (*this)("patience 5"); // so that no test depends on how fast its server is
    (*this)("wait settings 20");
    (*this)("step 1"); // until it has come in
}

void PlayedGame::kill()
{
    ::kill(process, SIGKILL);
    // Waiting collects the dead child and makes sure that it no longer runs when start() launches
    // the next one.
    waitpid(process, nullptr, 0);
    close(commands);
    close(answers);
}

void PlayedGame::restart()
{
    kill();
    start();
}

std::optional<std::string> PlayedGame::readLine(std::string& failure)
{
    constexpr int limitMs = 300'000; // ample for the longest command on a busy machine with memory checks
    while (unread.find('\n') == std::string::npos) {
        pollfd ready{answers, POLLIN, 0};
        // Zero means that the time, five minutes, has run out without output. It starts afresh
        // with each wait for more data. Other results go on to read(), which notices a closed
        // pipe.
        if (poll(&ready, 1, limitMs) == 0) {
            failure = "the program hangs";
            ::kill(process, SIGKILL);
            return std::nullopt;
        }
        char buffer[4096];
        const ssize_t count = read(answers, buffer, sizeof buffer);
        if (count <= 0) {
            failure = "the program has ended";
            return std::nullopt;
        }
        unread.append(buffer, static_cast<size_t>(count));
    }
    // The line keeps its line end, which is why ask() compares with "ok\n". Anything read beyond
    // it stays for the next call.
    const std::string line = unread.substr(0, unread.find('\n') + 1);
    unread.erase(0, line.size());
    return line;
}

void PlayedGame::printEndOfLog() const
{
    std::deque<std::string> last;
    std::ifstream log(data / "stderr");
    for (std::string line; std::getline(log, line);) {
        last.push_back(line.substr(0, 300));
        if (last.size() > 80) last.pop_front();
    }
    std::cout << "The end of the program's log:\n";
    for (const auto& line : last) std::cout << "    " << line << '\n';
}

std::string PlayedGame::ask(const std::string& command, std::string& failure)
{
    const std::string order = command + "\n";
    if (write(commands, order.data(), order.size()) < 0) failure = "the program has ended";
    std::string said;
    while (failure.empty()) {
        const auto line = readLine(failure);
        // An error line sets the failure and so ends the loop too, without an "ok" to follow. If
        // the write above failed, the loop isn't entered at all.
        if (!line || line == "ok\n") break;
        if (line->starts_with("error: ") && command != "log") // which lists errors, and can't fail
            failure = line->substr(7);
        else
            said += *line;
    }
    return said;
}

std::string PlayedGame::operator()(const std::string& command)
{
    std::string failure;
    const std::string said = ask(command, failure);
    EXPECT_EQ(failure, "") << command;
    return said;
}

bool PlayedGame::tries(const std::string& command)
{
    std::string failure;
    ask(command, failure);
    // It may be refused, but not break anything.
    if (failure.starts_with("an exception was swallowed") || failure == "the program hangs")
        ADD_FAILURE() << command << ": " << failure;
    return failure.empty();
}

std::string PlayedGame::maybe(const std::string& command)
{
    std::string failure;
    return ask(command, failure);
}

bool PlayedGame::shows(const std::string& text) { return !(*this)("find \"" + text + "\"").empty(); }

void PlayedGame::tap(const std::string& text)
{
    (*this)("wait \"" + text + "\" 10");
    (*this)("step 0.5"); // until it has come in
    (*this)("tap \"" + text + "\"");
}

void PlayedGame::solve()
{
    // The moves are asked for again after each one, and the first is made. A test that has already
    // failed makes no moves here, and 100 turns are the limit.
    for (int turn = 0; turn < 100 && !testing::Test::HasFailure(); turn++) {
        const auto moves = split((*this)("moves"), "\n", EmptyParts::Drop);
        if (moves.empty()) return;
        (*this)(moves.front());
        (*this)("step 0.7");
    }
}
