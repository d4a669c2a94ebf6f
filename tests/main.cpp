#include <cstdio>
#include <cstdlib>
#include <gmock/gmock.h>

// Runs every test without window or sound card and closes with one line that tells the outcome.
int main(int argumentCount, char** arguments)
{
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleMock(&argumentCount, arguments);
    const int status = RUN_ALL_TESTS();
    const testing::UnitTest& run = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", run.successful_test_count(), run.failed_test_count());
    return status;
}
