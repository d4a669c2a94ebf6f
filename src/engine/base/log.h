#pragma once

#include <cstddef>
#include <string>
#include <vector>

class Object;

// The log: one line for each thing worth telling. `about` is the object the line points at, if any.
// Lines go to standard error and are kept, so that tests and tools can read what was said.
void logLine(std::string text, const Object* about = nullptr);
void logWarning(std::string text, const Object* about = nullptr);
void logError(std::string text, const Object* about = nullptr);

// The error line for an exception that was caught so that the game can go on. These are counted: unlike many
// other error lines none is routine, and tests and tools fail when the count rises.
void logSwallowed(std::string text, const Object* about = nullptr);
std::size_t swallowedCount();
std::string lastSwallowed();

enum class LogLevel { Line, Warning, Error };

// One line of the log, with its level and the object that it is about.
struct LogEntry {
    LogLevel level;
    std::string text;
    const Object* about; // only to be compared: the object may be gone
};

// The latest lines since `start`, a count that logCount() gave earlier. Only the last few thousand are kept.
std::vector<LogEntry> logSince(std::size_t start);
std::size_t logCount();

// Holds what is logged during its life and keeps it off standard error. For tests:
//     LogCapture log;
//     open("nothing");
//     EXPECT_TRUE(log.has(LogLevel::Error, "nothing"));
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<LogEntry> entries() const { return logSince(start); }
    std::size_t count(LogLevel level) const;
    bool has(LogLevel level, const std::string& part) const;

private:
    std::size_t start;
};
