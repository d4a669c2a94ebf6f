/*
 * Checks that a log file with a size limit also takes in what others write to standard error,
 * while the terminal shows just the message meant for the player.
 */
#include "engine/base/log.h"
#include "engine/base/log_file.h"
#include "engine/base/resources.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gmock/gmock.h>

namespace {

// In a process of its own, whose standard error stands for the terminal.
TEST(LogFileTest, StaysSmallAndLeavesTheTerminalToWhatConcernsThePlayer)
{
    const TemporaryFolder folder;
    const auto file = folder.path / "log.txt";
    const auto run = [&] {
        logToFile(file, false, 1000);
        for (int i = 0; i < 1000; i++) logError("line " + std::to_string(i));
        std::fputs("from a library\n", stderr);
        logForPlayer("The disk is full.");
        // Leaves without the usual cleanup at exit, so the lines must have reached the file by
        // now.
        _exit(0);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "^The disk is full.\n$");
    // The older part goes first to keep the order of the lines. With a limit of 1000 each, both
    // together stay below 2100.
    const std::string kept = readFile(file.string() + ".old").value_or("") + readFile(file).value_or("");
    EXPECT_LT(kept.size(), 2100u);
    EXPECT_THAT(kept, testing::EndsWith("error: line 999\nfrom a library\nerror: The disk is full.\n"));
}

}
