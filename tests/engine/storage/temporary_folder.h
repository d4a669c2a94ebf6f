/*
 * Creates a directory under the system's temporary one and deletes it with its contents on
 * destruction.
 */
#pragma once

#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <string>

// A folder of its own for a test, gone when the test ends.
class TemporaryFolder {
public:
    TemporaryFolder()
    {
        static std::atomic<int> count = 0;
        // The process id separates test programs that run at once, the counter the folders within
        // one.
        const std::string name = "lorvane-test-" + std::to_string(getpid()) + "-" + std::to_string(count++);
        path = std::filesystem::temp_directory_path() / name;
        std::filesystem::create_directories(path);
    }
    ~TemporaryFolder()
    {
        // With an error code remove_all reports failure without throwing from the destructor.
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::filesystem::path path;
};
