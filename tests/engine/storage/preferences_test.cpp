/*
 * Tests that the preferences keep exactly what was last flushed, through damage, a missing folder,
 * a full disk and a killed process. Changes stay in memory until flush; reopen reads the file
 * again and so drops what was not flushed. The last test forks a child that saves without pause
 * and reports each number through a pipe, so that the parent can compare the store with the last
 * one told.
 */
#include "engine/storage/preferences.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "tests/engine/storage/temporary_folder.h"

namespace {

class PreferencesTest : public testing::Test {
protected:
    TemporaryFolder folder;
    // Built from folder, so it must be declared after it. The "data" folder doesn't exist yet, and
    // open has to create it.
    std::filesystem::path file = folder.path / "data" / "preferences.db";
    Preferences store;

    void reopen() { store.open(file); }
};

}

TEST_F(PreferencesTest, KeepsTypedEntriesFromFlushToFlush)
{
    reopen();
    store.setInt("level", 12);
    store.setFloat("size", 0.1f);
    // Four bytes in UTF-8: two for Ñ, the null character and the x, which a C string would lose.
    store.setText("Name", std::string("Ñ\0x", 4));
    store.setInt("zero", 0);
    EXPECT_TRUE(store.flush());
    store.setInt("level", 13);
    store.remove("size");
    reopen();
    // The 13 and the removal came after the flush, so both are gone.
    EXPECT_EQ(store.getInt("level"), 12);
    EXPECT_EQ(store.getFloat("size"), 0.1f);
    EXPECT_EQ(store.getText("Name"), std::string("Ñ\0x", 4));
    EXPECT_TRUE(store.has("zero"));
    EXPECT_FALSE(store.has("name"));

    // An entry of another type gives the default and is not converted, not even the text "12" to a
    // number.
    EXPECT_EQ(store.getText("level", "none"), "none");
    store.setText("level", "12");
    EXPECT_EQ(store.getInt("level", -1), -1);
    store.remove("size");
    store.flush();
    reopen();
    EXPECT_EQ(store.getText("level"), "12");
    EXPECT_FALSE(store.has("size"));

    store.removeAll();
    store.setInt("zero", 0);
    store.flush();
    reopen();
    EXPECT_EQ(store.all().size(), 1u);
}

TEST_F(PreferencesTest, AnUnreadableStoreIsSetAsideAndReported)
{
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << std::string(5000, 'x');
    const LogCapture log;
    reopen();
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
    EXPECT_TRUE(store.all().empty());
    store.setInt("level", 1);
    EXPECT_TRUE(store.flush());
    reopen();
    EXPECT_EQ(store.getInt("level"), 1);
    std::uintmax_t kept = 0;
    for (const auto& each : std::filesystem::directory_iterator(file.parent_path())) {
        if (each.path().filename().string().find("damaged") != std::string::npos) kept = each.file_size();
    }
    // The size shows that the unreadable file was kept whole under its new name.
    EXPECT_EQ(kept, 5000u);
}

TEST_F(PreferencesTest, WithoutAUsableFolderTheAppGoesOnInMemory)
{
    std::ofstream(folder.path / "data") << "a file where the folder should be";
    const LogCapture log;
    reopen();
    store.setInt("level", 5);
    EXPECT_FALSE(store.flush());
    EXPECT_FALSE(store.flush());
    EXPECT_EQ(store.getInt("level"), 5);
    // One report for the opening and both failed flushes together.
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
}

TEST_F(PreferencesTest, AFullDiskKeepsWhatWasSavedAndTheChangesForTheNextFlush)
{
    reopen();
    store.setText("text", "old");
    store.flush();
    store.setText("text", std::string(1000000, 'x'));

    // A limit for the size of files stands in for the full disk.
    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit small{100000, usual.rlim_max};
    // Going over the limit raises SIGXFSZ, which would end the process; ignored, it lets the write
    // fail with an error instead.
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    {
        const LogCapture log;
        EXPECT_FALSE(store.flush());
        EXPECT_FALSE(store.flush());
        EXPECT_EQ(log.count(LogLevel::Error), 1u);
        EXPECT_TRUE(log.has(LogLevel::Error, "disk I/O error"));
        // A second store reads the file itself, since the first still has the new text in memory.
        Preferences other;
        other.open(file);
        EXPECT_EQ(other.getText("text"), "old");
    }
    setrlimit(RLIMIT_FSIZE, &usual);
    signal(SIGXFSZ, handler);

    // The text isn't set again: the failed flushes must have kept the change.
    EXPECT_TRUE(store.flush());
    reopen();
    EXPECT_EQ(store.getText("text").size(), 1000000u);
}

// Saves pairs of equal numbers until it is killed, and tells each that it has saved.
static void saveUntilKilled(const std::filesystem::path& file, int told)
{
    Preferences store;
    store.open(file);
    for (int count = store.getInt("first") + 1;; count++) {
        store.setInt("first", count);
        // A long text between the two numbers gives each save more to write, and a half-finished
        // one would leave the three entries at odds.
        store.setText("text", repeated(toText(count), 500));
        store.setInt("last", count);
        // The number is told after the flush, so the parent never hears of one that isn't saved.
        // _exit skips the cleanup that the child has inherited from the test program.
        if (!store.flush() || ::write(told, &count, sizeof count) != sizeof count) _exit(1);
    }
}

TEST_F(PreferencesTest, AKillAtAnyMomentLeavesTheLastFlushedState)
{
    for (int round = 0; round < 200; round++) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) saveUntilKilled(file, ends[1]);
        ::close(ends[1]);
        int saved = 0;
        // Waits for the first save, so there is a store to check however early the kill comes.
        ASSERT_EQ(::read(ends[0], &saved, sizeof saved), ssize_t(sizeof saved));
        // Waits of 0 to 19 · 137 = 2603 microseconds spread the kills over different moments of a
        // save.
        usleep(useconds_t(round % 20 * 137));
        kill(child, SIGKILL);
        // Takes the numbers still in the pipe. The read ends when the child is dead, because the
        // parent has closed its own copy of the writing end.
        for (int count; ::read(ends[0], &count, sizeof count) == sizeof count;) saved = count;
        waitpid(child, nullptr, 0);
        ::close(ends[0]);

        const LogCapture log;
        reopen();
        ASSERT_TRUE(log.entries().empty());
        // A commit may have ended just before its number was told.
        ASSERT_GE(store.getInt("first"), saved);
        ASSERT_LE(store.getInt("first"), saved + 1);
        ASSERT_EQ(store.getInt("last"), store.getInt("first"));
        ASSERT_EQ(store.getText("text"), repeated(toText(store.getInt("first")), 500));
        // Closed before the next round, so the next child doesn't inherit an open store.
        store.close();
    }
}
