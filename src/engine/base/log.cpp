#include "engine/base/log.h"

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
};

Log& theLog()
{
    static Log log;
    return log;
}

void write(LogLevel level, std::string text, const Object* about)
{
    static const char* const names[] = {"", "warning: ", "error: "};
    Log& log = theLog();
    std::lock_guard lock(log.mutex);
    if (log.captures == 0) std::fprintf(stderr, "%s%s\n", names[int(level)], text.c_str());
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

std::size_t logCount()
{
    std::lock_guard lock(theLog().mutex);
    return theLog().count;
}

std::vector<LogEntry> logSince(std::size_t start)
{
    Log& log = theLog();
    std::lock_guard lock(log.mutex);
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
