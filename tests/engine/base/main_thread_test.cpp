/*
 * Checks that work handed over from another thread waits until the main thread runs it.
 */
#include "engine/base/main_thread.h"

#include <thread>

#include <gtest/gtest.h>

TEST(MainThread, DoesWhatIsHandedOverOnceAndNewWorkAFrameLater)
{
    int done = 0;
    std::thread([&] {
        onMainThread([&] {
            done++;
            // Handed over during a run, this waits for the next one. The third run adds nothing,
            // so 1 + 10 stays 11.
            onMainThread([&] { done += 10; });
        });
    }).join();
    EXPECT_EQ(done, 0);
    runMainThreadWork();
    EXPECT_EQ(done, 1);
    runMainThreadWork();
    runMainThreadWork();
    EXPECT_EQ(done, 11);
}
