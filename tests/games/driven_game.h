#pragma once

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

// The whole program as a player has it, in a process of its own, so that it can be killed in the middle.
//
//     DrivenGame game(folder, {"--edition", "Tindlebrook"});
//     game("wait PLAY");
//     game("tap PLAY");
class DrivenGame {
public:
    explicit DrivenGame(const std::filesystem::path& data, std::vector<std::string> options)
    {
        int in[2], out[2];
        if (pipe(in) || pipe(out))
            return;
        process = fork();
        if (process == 0) {
            dup2(in[0], STDIN_FILENO);
            dup2(out[1], STDOUT_FILENO);
            if (!std::freopen("/dev/null", "w", stderr))
                _exit(1);
            for (int end : {in[0], in[1], out[0], out[1]})
                close(end);
            const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "drive";
            options.insert(options.begin(), {program, "--data", data.string()});
            std::vector<char*> words;
            for (auto& option : options)
                words.push_back(option.data());
            words.push_back(nullptr);
            execv(program.c_str(), words.data());
            _exit(1);
        }
        close(in[0]);
        close(out[1]);
        commands = fdopen(in[1], "w");
        answers = fdopen(out[0], "r");
    }
    ~DrivenGame() { kill(); }
    DrivenGame(const DrivenGame&) = delete;

    // What the command prints, with its "error: …" at the end if it failed.
    std::string operator()(const std::string& command)
    {
        if (!commands)
            return "error: the program has ended";
        std::fprintf(commands, "%s\n", command.c_str());
        std::fflush(commands);
        std::string all;
        char line[65536];
        while (std::fgets(line, sizeof line, answers)) {
            const std::string text = line;
            if (text == "ok\n")
                return all;
            all += text;
            if (text.starts_with("error:"))
                return all;
        }
        return all + "error: the program has ended";
    }
    // At once, with nothing saved on the way.
    void kill()
    {
        if (!commands)
            return;
        ::kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
        std::fclose(commands);
        std::fclose(answers);
        commands = nullptr;
    }

private:
    pid_t process = 0;
    FILE *commands = nullptr, *answers = nullptr;
};
