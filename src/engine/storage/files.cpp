/*
 * Reads and writes files by names relative to a few root folders. The folder operations that take
 * a name pass it through `pathOf`, which refuses what would lead out of the root, and most
 * failures end as an error line and an empty or false result. The data folder is one shared object
 * with a usual place, until `useDataFolder` points it elsewhere and opens the preferences there;
 * this should come before the first files are used, as nothing is moved along.
 */
#include "engine/storage/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "engine/storage/private_folder.h"

namespace fs = std::filesystem;

namespace {

// The default reason is read from `errno` at the moment of the call, so nothing that may change it
// should come between the failure and this. The result is false so that callers can return it
// directly.
bool failed(const char* what, const fs::path& file, const std::string& why = std::strerror(errno))
{
    logError(file.string() + " can't be " + what + ": " + why);
    return false;
}

// Writes everything, and to the disk itself, so that a rename behind it never leaves an empty file.
bool writeAll(const fs::path& file, int flags, std::string_view content)
{
    const int handle = open(file.c_str(), flags | O_WRONLY | O_CREAT | O_CLOEXEC, 0644);
    if (handle < 0) return false;
    bool good = true;
    while (good && !content.empty()) {
        // A write may take only part of the content, so the rest goes round again, as does a call
        // that a signal interrupted. Zero bytes count as a failure, which keeps the loop from
        // spinning.
        const ssize_t count = ::write(handle, content.data(), content.size());
        if (count < 0 && errno == EINTR) continue;
        good = count > 0;
        if (good) content.remove_prefix(std::size_t(count));
    }
    good = good && fsync(handle) == 0;
    // `close` may overwrite `errno`, which the caller still wants to report.
    const int reason = errno;
    close(handle);
    errno = reason;
    return good;
}

// '*' stands for any characters.
bool matches(std::string_view name, std::string_view pattern)
{
    const std::size_t star = pattern.find('*');
    if (star == pattern.npos) return name == pattern;
    // A name shorter than this beginning fails here too, so the removal below stays within its
    // length.
    if (name.substr(0, star) != pattern.substr(0, star)) return false;
    name.remove_prefix(star);
    pattern.remove_prefix(star + 1);
    // Tries the rest of the pattern at each place, the empty end included: for "a*.txt" and
    // "ab.txt", ".txt" fails at "b.txt" and fits one further on. Later stars are met by the
    // recursion.
    for (std::size_t skipped = 0; skipped <= name.size(); skipped++) {
        if (matches(name.substr(skipped), pattern)) return true;
    }
    return false;
}

struct DataFolder {
    fs::path path;
    Folder files, cache;

    explicit DataFolder(const fs::path& path) : path(path), files(path / "files"), cache(path / "cache") {}
};

DataFolder& current()
{
    static DataFolder folder(usualDataFolder("common"));
    return folder;
}

}

std::optional<fs::path> Folder::pathOf(std::string_view name) const
{
    const fs::path relative(name);
    // "saves/a.txt" passes; "/a.txt", "../a.txt" and "saves/" don't. A zero character would cut
    // the name short in system calls.
    const bool inside = !name.empty() && name.find('\0') == name.npos && relative.is_relative() &&
                        relative.has_filename() &&
                        std::none_of(relative.begin(), relative.end(),
                                     [](const fs::path& part) { return part == ".." || part == "."; });
    if (inside) return root / relative;
    logError("\"" + validUtf8(name) + "\" is no name of a file in " + root.string());
    return std::nullopt;
}

std::vector<std::string> Folder::list(std::string_view pattern) const
{
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator each(root, error), end; !error && each != end; each.increment(error)) {
        const std::string name = each->path().filename().string();
        if (each->is_regular_file(error) && matches(name, pattern)) names.push_back(name);
    }
    // A folder that doesn't exist yet simply has no files.
    if (error && error != std::errc::no_such_file_or_directory) failed("listed", root, error.message());
    // The system lists a folder in no particular order.
    std::sort(names.begin(), names.end());
    return names;
}

bool Folder::has(std::string_view name) const
{
    std::error_code error;
    const std::optional<fs::path> file = pathOf(name);
    return file && fs::is_regular_file(*file, error);
}

std::optional<std::string> Folder::read(std::string_view name) const
{
    // A file that doesn't exist is an ordinary answer and leaves no error line.
    if (!has(name)) return std::nullopt;
    std::optional<std::string> text = readFile(*pathOf(name));
    if (!text) failed("read", *pathOf(name));
    return text;
}

bool Folder::write(std::string_view name, std::string_view content) const
{
    const std::optional<fs::path> file = pathOf(name);
    if (!file) return false;
    // The new content is written beside the old, as "a.txt.new" for "a.txt", and takes its place
    // by a rename within the same folder. If a step fails, the old file keeps its content.
    fs::path fresh = *file;
    fresh += ".new";
    std::error_code error;
    fs::create_directories(file->parent_path(), error);
    if (writeAll(fresh, O_TRUNC, content)) {
        fs::rename(fresh, *file, error);
        if (!error) return true;
        failed("written", *file, error.message());
    } else {
        failed("written", *file);
    }
    fs::remove(fresh, error);
    return false;
}

bool Folder::append(std::string_view name, std::string_view content) const
{
    const std::optional<fs::path> file = pathOf(name);
    if (!file) return false;
    std::error_code error;
    fs::create_directories(file->parent_path(), error);
    return writeAll(*file, O_APPEND, content) || failed("written", *file);
}

bool Folder::remove(std::string_view name) const
{
    const std::optional<fs::path> file = pathOf(name);
    std::error_code error;
    // Deleting a file that isn't there is no error, so the result is true then as well.
    if (file) fs::remove(*file, error);
    if (error) failed("deleted", *file, error.message());
    return file && !error;
}

void useDataFolder(const fs::path& folder)
{
    makePrivateFolder(folder);
    // The same object takes the new paths, so references that `persistentFiles` and `cachedFiles`
    // gave out before stay valid and lead to the new folder.
    current() = DataFolder(folder);
    // A folder that can't be used is reported by the first who needs it: the preference store.
    preferences().open(folder / "preferences.db");
}

const fs::path& dataFolder() { return current().path; }
const Folder& persistentFiles() { return current().files; }
const Folder& cachedFiles() { return current().cache; }
Folder packagedFiles() { return Folder(contentFolder()); }

fs::path usualDataFolder(const std::string& edition)
{
    const char* const data = std::getenv("XDG_DATA_HOME");
    const char* const home = std::getenv("HOME");
    // An empty XDG_DATA_HOME counts as unset. Then it is .local/share below HOME, or below /tmp
    // without a HOME.
    const fs::path base =
        data && *data ? fs::path(data) : fs::path(home ? home : "/tmp") / ".local" / "share";
    return base / "lorvane" / edition;
}
