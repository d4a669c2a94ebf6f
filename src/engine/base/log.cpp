/*
 * Keeps one log for the whole process, guarded by a single mutex. Each line passes through
 * write(), which prints it where that is wanted, appends it to the file if one is open, and stores
 * it among the latest entries. The count goes on rising when old entries are dropped, so an
 * earlier count serves as a position from which logSince() and LogCapture read.
 */
#include "engine/base/log.h"

#include "engine/base/log_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <deque>
#include <mutex>

namespace {

constexpr std::size_t keptLines = 5000;

// Any thread may log.
struct Log {
    std::mutex mutex;
    std::deque<LogEntry> kept;
    std::size_t count = 0, swallowed = 0;
    std::string lastSwallowed;
    int captures = 0;

    std::filesystem::path path;
    std::size_t limit = 0;
    int file = -1, terminal = STDERR_FILENO;
    bool printed = true;

    void openFile()
    {
        close(file);
        file = open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0600);
        // Standard error has to be pointed at the file again after each reopening; otherwise it
        // would go on writing to the renamed one.
        if (file >= 0 && !printed) dup2(file, STDERR_FILENO);
    }

    void addToFile(const std::string& line)
    {
        if (file < 0) return;
        // Checked before the line is added, so the last one may cross the limit: at 99 of 100
        // bytes a line still goes in, and the next starts a new file.
        if (std::size_t(lseek(file, 0, SEEK_END)) >= limit) {
            std::rename(path.c_str(), (path.string() + ".old").c_str());
            openFile();
        }
        dprintf(file, "%s\n", line.c_str());
    }
};

Log& theLog()
{
    static Log log;
    return log;
}

void write(LogLevel level, std::string text, const Object* about, bool forPlayer = false)
{
    static const char* const names[] = {"", "warning: ", "error: "};
    Log& log = theLog();
    std::lock_guard lock(log.mutex);
    const std::string line = names[int(level)] + text;
    // A living capture silences the terminal for player lines too. When the log isn't printed, the
    // player gets the bare text without "error: ".
    if (log.captures == 0 && (log.printed || forPlayer))
        dprintf(log.terminal, "%s\n", (log.printed ? line : text).c_str());
    log.addToFile(line);
    log.kept.push_back({level, std::move(text), about});
    if (log.kept.size() > keptLines) log.kept.pop_front();
    log.count++;
}

}

void logLine(std::string text, const Object* about) { write(LogLevel::Line, std::move(text), about); }

void logWarning(std::string text, const Object* about) { write(LogLevel::Warning, std::move(text), about); }

void logError(std::string text, const Object* about) { write(LogLevel::Error, std::move(text), about); }

void logSwallowed(std::string text, const Object* about)
{
    // Has to come before the lock: write() takes the same mutex, which one thread can't lock
    // twice.
    logError(text, about);
    std::lock_guard lock(theLog().mutex);
    theLog().swallowed++;
    theLog().lastSwallowed = std::move(text);
}

std::size_t swallowedCount()
{
    std::lock_guard lock(theLog().mutex);
    return theLog().swallowed;
}

std::string lastSwallowed()
{
    std::lock_guard lock(theLog().mutex);
    return theLog().lastSwallowed;
}

void logForPlayer(std::string text) { write(LogLevel::Error, std::move(text), nullptr, true); }

void logToFile(const std::filesystem::path& file, bool alsoPrinted, std::size_t limit)
{
    Log& log = theLog();
    std::lock_guard lock(log.mutex);
    log.path = file;
    log.limit = limit;
    log.printed = alsoPrinted;
    // A copy of the terminal's descriptor, made before openFile() turns standard error into the
    // file; logForPlayer() still reaches the terminal through it.
    if (!alsoPrinted) log.terminal = fcntl(log.terminal, F_DUPFD_CLOEXEC, 3);
    log.openFile();
}

std::size_t logCount()
{
    std::lock_guard lock(theLog().mutex);
    return theLog().count;
}

std::vector<LogEntry> logSince(std::size_t start)
{
    Log& log = theLog();
    std::lock_guard lock(log.mutex);
    // With 7000 lines counted and 5000 kept, a start of 6990 gives the last 10, one of 1000 gives
    // all 5000, and one past the count gives none.
    const std::size_t wanted = log.count - std::min(start, log.count);
    return {log.kept.end() - std::ptrdiff_t(std::min(wanted, log.kept.size())), log.kept.end()};
}

LogCapture::LogCapture()
{
    std::lock_guard lock(theLog().mutex);
    theLog().captures++;
    start = theLog().count;
}

LogCapture::~LogCapture()
{
    std::lock_guard lock(theLog().mutex);
    theLog().captures--;
}

std::size_t LogCapture::count(LogLevel level) const
{
    const std::vector<LogEntry> all = entries();
    return std::size_t(
        std::count_if(all.begin(), all.end(), [&](const LogEntry& entry) { return entry.level == level; }));
}

bool LogCapture::has(LogLevel level, const std::string& part) const
{
    const std::vector<LogEntry> all = entries();
    return std::any_of(all.begin(), all.end(), [&](const LogEntry& entry) {
        return entry.level == level && entry.text.find(part) != std::string::npos;
    });
}
