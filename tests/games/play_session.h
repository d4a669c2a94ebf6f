/*
 * Runs the driver program as a child process and talks to it over two pipes, one line for a
 * command and any number of lines for its answer. A command is sent and its answer read to the end
 * before the call returns, so answers can't get mixed up. The object owns the process and both
 * streams and ends them in its destructor.
 */
#pragma once

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

// The real program, played through the test driver in a process of its own, which can be killed like any other:
//
//     PlaySession game("Oakumbry", folder.path);
//     game("tap PLAY");
//     game.kill();
//
// A command that fails throws, unless it is tried.
class PlaySession {
public:
    static std::filesystem::path program()
    {
        // The driver is expected beside the running test program, whatever the working directory
        // is.
        return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "drive";
    }

    PlaySession(const std::string& edition, const std::filesystem::path& data)
    {
        int in[2], out[2];
        if (pipe(in) != 0 || pipe(out) != 0)
            throw std::runtime_error("no pipes");
        child = fork();
        if (child == 0) {
            dup2(in[0], STDIN_FILENO);
            dup2(out[1], STDOUT_FILENO);
            if (!freopen("/dev/null", "w", stderr))
                _exit(1);
            // The copies on standard input and output are enough. If the child kept in[1] open, it
            // would never see the end of its own input.
            for (int end : {in[0], in[1], out[0], out[1]})
                close(end);
            execl(program().c_str(), "drive", "--edition", edition.c_str(), "--data", data.c_str(), nullptr);
            // Reached only if execl fails. _exit leaves out the exit handlers and buffers copied
            // from the test process.
            _exit(127);
        }
        // With out[1] still open here, reading would wait forever after the child's death instead
        // of meeting the end.
        close(in[0]);
        close(out[1]);
        commands = fdopen(in[1], "w");
        answers = fdopen(out[0], "r");
    }
    ~PlaySession()
    {
        kill();
        fclose(commands);
        fclose(answers);
    }
    PlaySession(const PlaySession&) = delete;

    // What the command prints.
    std::string operator()(const std::string& command)
    {
        std::string said;
        if (!run(command, said))
            throw std::runtime_error(command + ": " + said);
        return said;
    }
    // False stands for a command that was refused; a program that has ended still throws.
    bool tries(const std::string& command)
    {
        std::string said;
        return run(command, said);
    }
    bool tries(const std::string& command, std::string& said)
    {
        said.clear();
        return run(command, said);
    }
    bool shows(const std::string& text) { return !(*this)("find \"" + text + "\"").empty(); }
    void kill()
    {
        // The check matters because kill with 0 would hit the test's own process group. Waiting
        // afterwards removes the dead child from the process table, and the 0 below makes a second
        // call harmless.
        if (child > 0) {
            ::kill(child, SIGKILL);
            waitpid(child, nullptr, 0);
        }
        child = 0;
    }

private:
    pid_t child = 0;
    FILE *commands = nullptr, *answers = nullptr;

    bool run(const std::string& command, std::string& said)
    {
        std::fprintf(commands, "%s\n", command.c_str());
        std::fflush(commands);
        char part[4096];
        for (std::string line; std::fgets(part, sizeof part, answers);) {
            // A line longer than the buffer comes in several parts and is judged only when its
            // newline has arrived.
            line += part;
            if (line.back() != '\n')
                continue;
            if (line == "ok\n")
                return true;
            said += line;
            // The log may itself contain lines that begin with "error: ", so for that command they
            // are part of the answer.
            if (line.starts_with("error: ") && command != "log")
                return false;
            line.clear();
        }
        throw std::runtime_error(command + ": the program ended");
    }
};
