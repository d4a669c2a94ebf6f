#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

// For builds with memory checks. SDL itself loses a few bytes at a damaged SVG and for each thread's last error;
// telling that apart from a loss of ours takes the full list of callers.
extern "C" const char* __asan_default_options()
{
    return "fast_unwind_on_malloc=0:malloc_context_size=8";
}
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:IMG_LoadSizedSVG_RW\nleak:SDL_SetError\n";
}

// Runs every test without window or sound card and closes with one line that tells the outcome.
int main(int argumentCount, char** arguments)
{
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    // Whatever a test keeps lies in a folder of this run, away from other runs and from a player's own data.
    std::string folder = (std::filesystem::temp_directory_path() / "lorvane-tests-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;
    for (const char* name : {"TMPDIR", "TEST_TMPDIR", "XDG_DATA_HOME"}) setenv(name, folder.c_str(), 1);

    testing::InitGoogleMock(&argumentCount, arguments);
    const int status = RUN_ALL_TESTS();
    const testing::UnitTest& run = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", run.successful_test_count(), run.failed_test_count());
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return status;
}
