#include "tests/played/played_game.h"

#include "engine/base/values/text.h"

#include <gtest/gtest.h>

#include <csignal>
#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

PlayedGame::PlayedGame(const std::string& edition, std::vector<std::string> more) : options(std::move(more))
{
    std::string folder = (fs::temp_directory_path() / "played-XXXXXX").string();
    data = mkdtemp(folder.data());
    // A small picture is painted faster.
    options.insert(options.begin(), {"drive", "--edition", edition, "--data", data, "--size", "270x480"});
    start();
}

PlayedGame::~PlayedGame()
{
    kill();
    fs::remove_all(data);
}

void PlayedGame::start()
{
    const std::string program = fs::read_symlink("/proc/self/exe").parent_path() / "drive";
    int in[2], out[2];
    ASSERT_TRUE(pipe(in) == 0 && pipe(out) == 0);
    process = fork();
    if (process == 0) {
        dup2(in[0], STDIN_FILENO);
        dup2(out[1], STDOUT_FILENO);
        dup2(open("/dev/null", O_WRONLY), STDERR_FILENO); // "log" tells what is there
        for (int end : {in[0], in[1], out[0], out[1]}) close(end);
        std::vector<char*> words;
        for (std::string& option : options) words.push_back(option.data());
        words.push_back(nullptr);
        execv(program.c_str(), words.data());
        _exit(127);
    }
    close(in[0]);
    close(out[1]);
    commands = in[1];
    answers = fdopen(out[0], "r");
    (*this)("patience 5"); // so that no test depends on how fast its server is
    (*this)("wait settings 20");
    (*this)("step 1"); // until it has come in
}

void PlayedGame::kill()
{
    ::kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
    close(commands);
    std::fclose(answers);
}

void PlayedGame::restart()
{
    kill();
    start();
}

std::string PlayedGame::ask(const std::string& command, std::string& failure)
{
    const std::string line = command + "\n";
    if (write(commands, line.data(), line.size()) < 0) failure = "the program has ended";
    std::string said;
    char buffer[4096];
    while (failure.empty()) {
        if (!std::fgets(buffer, sizeof buffer, answers)) {
            failure = "the program has ended";
        } else if (const std::string answer = buffer; answer == "ok\n") {
            break;
        } else if (answer.starts_with("error: ")) {
            failure = answer.substr(7);
        } else {
            said += answer;
        }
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
    return failure.empty();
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
    for (int turn = 0; turn < 100 && !testing::Test::HasFailure(); turn++) {
        const auto moves = split((*this)("moves"), "\n", EmptyParts::Drop);
        if (moves.empty()) return;
        (*this)(moves.front());
        (*this)("step 0.7");
    }
}
