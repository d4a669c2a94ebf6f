/*
 * Starts the companion server as a real process and checks that it answers requests made to its
 * own address and refuses the same port under another host name.
 */
#include "app/start/companion.h"
#include "engine/net/http.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

static int statusOf(const std::string& address)
{
    const Transfer page = startTransfer({.url = address + "/ping"});
    while (!page.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return page.reply().status;
}

TEST(Companion, AnswersItsGameAndNoOtherProgram)
{
    const TemporaryFolder folder;
    // The server program is looked up beside the test's own executable, so the working directory
    // doesn't matter.
    Companion companion(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "game_server",
                        folder.path, "Quendle");
    const std::string address = companion.awaitAddress();
    ASSERT_TRUE(address.starts_with("http://127.0.0.1:")) << address;
    EXPECT_EQ(statusOf(address), 200);
    // By another name it is another server, to which the secret isn't sent.
    EXPECT_EQ(statusOf("http://localhost" + address.substr(address.rfind(':'))), 403);
}
