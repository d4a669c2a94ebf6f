#include "engine/storage/private_folder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

void makePrivateFolder(const std::filesystem::path& folder)
{
    std::error_code error;
    if (std::filesystem::create_directories(folder, error)) chmod(folder.c_str(), S_IRWXU);
}

bool lockFolder(const std::filesystem::path& folder)
{
    makePrivateFolder(folder);
    const int lock = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // A folder that can't be written, or knows no locks, is not taken. A process that was closed a moment ago
    // gets the time to end.
    for (int tries = 0; tries < 20; tries++) {
        if (lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(25));
    }
    close(lock);
    return false;
}
