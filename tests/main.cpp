// Runs all tests without window or sound card and closes with one line that tells the outcome.
//
// The app keeps much for as long as its process lives. So each suite gets a process of its own: none meets
// what another has left behind, a crash costs one suite and not the run, and several run side by side.
#include <gmock/gmock.h>

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <thread>

namespace fs = std::filesystem;

// For builds with memory checks. SDL itself loses a few bytes at a damaged SVG and for each thread's last
// error; telling that apart from a loss of ours takes the full list of callers.
extern "C" const char* __asan_default_options() { return "fast_unwind_on_malloc=0:malloc_context_size=8"; }
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:IMG_LoadSizedSVG_RW\nleak:SDL_SetError\n";
}

namespace {

struct Tally {
    int passed = 0, failed = 0;
};

// Whatever a test keeps lies in the folder, away from other runs and from a player's own data.
Tally runHere(const fs::path& folder)
{
    for (const char* name : {"TMPDIR", "TEST_TMPDIR", "XDG_DATA_HOME"}) setenv(name, folder.c_str(), 1);
    const int status = RUN_ALL_TESTS();
    const testing::UnitTest& run = *testing::UnitTest::GetInstance();
    return {run.successful_test_count(), std::max(run.failed_test_count(), status)};
}

pid_t startSuite(const std::string& suite, const fs::path& folder)
{
    fs::create_directories(folder);
    std::fflush(nullptr);
    if (const pid_t child = fork()) return child;
    if (!std::freopen((folder / "output").c_str(), "w", stdout)) std::exit(1);
    dup2(STDOUT_FILENO, STDERR_FILENO);
    GTEST_FLAG_SET(filter, suite + ".*");
    const Tally tally = runHere(folder);
    std::ofstream(folder / "tally") << tally.passed << ' ' << tally.failed;
    std::exit(tally.failed > 0); // a leak that is found on the way out changes the status
}

// Only a suite that has failed has its say.
Tally finishSuite(const std::string& suite, const fs::path& folder, int status)
{
    Tally tally;
    std::ifstream(folder / "tally") >> tally.passed >> tally.failed;
    if (status != 0 || !fs::exists(folder / "tally")) {
        tally.failed = std::max(tally.failed, 1);
        std::ifstream output(folder / "output");
        for (std::string line; std::getline(output, line);) std::cout << line << '\n';
        std::cout << suite << (WIFSIGNALED(status) ? " has crashed\n" : " has failed\n") << std::endl;
    }
    return tally;
}

Tally runSideBySide(const fs::path& folder)
{
    const testing::UnitTest& tests = *testing::UnitTest::GetInstance();
    const size_t most = std::max(1u, std::thread::hardware_concurrency());
    std::map<pid_t, std::string> running;
    Tally all;
    for (int next = 0; next < tests.total_test_suite_count() || !running.empty();) {
        if (next < tests.total_test_suite_count() && running.size() < most) {
            const std::string suite = tests.GetTestSuite(next++)->name();
            if (const pid_t child = startSuite(suite, folder / suite); child > 0) {
                running[child] = suite;
            } else {
                std::perror(suite.c_str());
                all.failed++;
            }
            continue;
        }
        int status = 0;
        if (const auto ended = running.extract(wait(&status))) {
            const Tally tally = finishSuite(ended.mapped(), folder / ended.mapped(), status);
            all.passed += tally.passed;
            all.failed += tally.failed;
        }
    }
    return all;
}

} // namespace

int main(int argumentCount, char** arguments)
{
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    std::string folder = (fs::temp_directory_path() / "lorvane-tests-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;

    testing::InitGoogleMock(&argumentCount, arguments);
    // A choice of tests runs in this very process, where a debugger can follow it.
    const bool chosen = GTEST_FLAG_GET(filter) != "*" || GTEST_FLAG_GET(list_tests);
    const Tally tally = chosen ? runHere(folder) : runSideBySide(folder);
    std::printf("%d passed, %d failed\n", tally.passed, tally.failed);
    std::error_code ignored;
    fs::remove_all(folder, ignored);
    return tally.failed > 0;
}
