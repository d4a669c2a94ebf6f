// Runs all tests without window or sound card and closes with one line that tells the outcome.
//
// The app keeps much for as long as its process lives. So each suite gets a process of its own: none meets
// what another has left behind, a crash costs one suite and not the run, and several run side by side.
#include "engine/base/values/text.h"

#include <gmock/gmock.h>

#include <fnmatch.h>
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

// The suites that --gtest_filter chooses, each with a filter for its chosen tests.
struct Suite {
    std::string name, filter;
};

std::vector<Suite> chosenSuites()
{
    const std::vector<std::string> sides = split(GTEST_FLAG_GET(filter), "-");
    const auto matches = [](const std::string& patterns, const std::string& name) {
        return std::ranges::any_of(split(patterns, ":"), [&](const std::string& pattern) {
            return fnmatch(pattern.c_str(), name.c_str(), 0) == 0;
        });
    };
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::vector<Suite> suites;
    for (int i = 0; i < all.total_test_suite_count(); i++) {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        std::vector<std::string> names;
        for (int j = 0; j < suite.total_test_count(); j++) {
            const std::string name = std::string(suite.name()) + "." + suite.GetTestInfo(j)->name();
            if ((sides[0].empty() || matches(sides[0], name)) &&
                !(sides.size() > 1 && matches(sides[1], name)))
                names.push_back(name);
        }
        if (!names.empty()) suites.push_back({suite.name(), join(names, ":")});
    }
    // Those that play take longest, so they begin first.
    std::ranges::stable_partition(suites, [](const Suite& suite) { return contains(suite.name, "Played"); });
    return suites;
}

pid_t startSuite(const Suite& suite, const fs::path& folder)
{
    fs::create_directories(folder);
    std::fflush(nullptr);
    if (const pid_t child = fork()) return child;
    if (!std::freopen((folder / "output").c_str(), "w", stdout)) std::exit(1);
    dup2(STDOUT_FILENO, STDERR_FILENO);
    alarm(40 * 60); // one that hangs must not hold up the run for ever
    GTEST_FLAG_SET(filter, suite.filter);
    const Tally tally = runHere(folder);
    std::ofstream(folder / "tally") << tally.passed << ' ' << tally.failed;
    std::exit(tally.failed > 0); // a leak that is found on the way out changes the status
}

// Only a failed suite's output is printed.
Tally finishSuite(const std::string& suite, const fs::path& folder, int status)
{
    Tally tally;
    std::ifstream(folder / "tally") >> tally.passed >> tally.failed;
    if (status != 0 || !fs::exists(folder / "tally")) {
        tally.failed = std::max(tally.failed, 1);
        std::ifstream output(folder / "output");
        for (std::string line; std::getline(output, line);) std::cout << line << '\n';
        const char* outcome = !WIFSIGNALED(status)          ? " has failed\n"
                              : WTERMSIG(status) == SIGALRM ? " hangs\n"
                                                            : " has crashed\n";
        std::cout << suite << outcome << std::endl;
    }
    return tally;
}

Tally runSideBySide(const std::vector<Suite>& suites, const fs::path& folder)
{
    const size_t most = std::max(1u, std::thread::hardware_concurrency());
    std::map<pid_t, std::string> running;
    Tally all;
    for (size_t next = 0; next < suites.size() || !running.empty();) {
        if (next < suites.size() && running.size() < most) {
            const Suite& suite = suites[next++];
            if (const pid_t child = startSuite(suite, folder / suite.name); child > 0) {
                running[child] = suite.name;
            } else {
                std::perror(suite.name.c_str());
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
    // The tests go the same way on every desktop.
    setenv("LC_ALL", "C", 1);
    setenv("TZ", "UTC", 1);
    for (const char* name :
         {"LANG", "LANGUAGE", "http_proxy", "https_proxy", "HTTPS_PROXY", "all_proxy", "ALL_PROXY"})
        unsetenv(name);
    std::string folder = (fs::temp_directory_path() / "lorvane-tests-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;

    testing::InitGoogleMock(&argumentCount, arguments);
    const std::vector<Suite> suites = chosenSuites();
    // A single suite runs in this very process, where a debugger can follow it.
    const bool here = suites.size() <= 1 || GTEST_FLAG_GET(list_tests);
    const Tally tally = here ? runHere(folder) : runSideBySide(suites, folder);
    std::printf("%d passed, %d failed\n", tally.passed, tally.failed);
    std::error_code ignored;
    fs::remove_all(folder, ignored);
    return tally.failed > 0;
}
