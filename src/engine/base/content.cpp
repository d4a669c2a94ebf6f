/*
 * Finds content files through an index from lower-case relative paths to real ones. The first
 * lookup walks the whole content folder to fill it; later ones only search, so files added on disk
 * meanwhile are not seen. setContentFolder empties the index, and the next lookup reads the new
 * folder.
 */
#include "engine/base/content.h"

#include "engine/base/log.h"
#include "engine/base/text.h"

#include <cstdlib>
#include <fstream>
#include <map>
#include <sstream>

namespace fs = std::filesystem;

namespace {

struct Index {
    fs::path folder;
    std::map<std::string, fs::path> files; // by path in lower case, with extension
    bool read = false;
};
Index index;

// Beside the program, or beside the folder it was built in. LORVANE_CONTENT names another place.
fs::path usualFolder()
{
    if (const char* named = std::getenv("LORVANE_CONTENT"))
        return named;
    std::error_code fault;
    fs::path from = fs::read_symlink("/proc/self/exe", fault).parent_path();
    // Tries the program's own folder and the two above it: for /a/build/bin/app these are
    // /a/build/bin, /a/build and /a.
    for (int up = 0; up < 3 && !from.empty(); up++, from = from.parent_path())
        if (fs::is_directory(from / "content", fault))
            return from / "content";
    return fs::current_path(fault) / "content";
}

const std::map<std::string, fs::path>& files()
{
    if (index.read)
        return index.files;
    // Set before the walk, so that a folder that can't be read is reported once and not walked
    // again at each lookup.
    index.read = true;
    std::error_code fault;
    fs::path folder = contentFolder();
    for (fs::recursive_directory_iterator at(folder, fault), end; !fault && at != end; at.increment(fault))
        if (at->is_regular_file(fault))
            index.files[toLower(at->path().lexically_relative(folder).generic_string())] = at->path();
    if (fault)
        logError("The content in " + folder.string() + " can't be read: " + fault.message());
    return index.files;
}

std::string key(const std::string& path)
{
    return toLower(trim(path, "/"));
}

} // namespace

fs::path contentFolder()
{
    if (index.folder.empty())
        index.folder = usualFolder();
    return index.folder;
}

void setContentFolder(const fs::path& folder)
{
    index = {folder, {}, false};
}

std::optional<fs::path> contentFile(const std::string& path, std::initializer_list<const char*> extensions)
{
    for (const char* extension : extensions) {
        // The extension is appended as given, so it must be in lower case to match the keys.
        auto found = files().find(key(path) + extension);
        if (found != files().end())
            return found->second;
    }
    return std::nullopt;
}

std::optional<std::string> contentText(const std::string& path, std::initializer_list<const char*> extensions)
{
    auto file = contentFile(path, extensions);
    if (!file)
        return std::nullopt;
    std::ifstream in(*file, std::ios::binary);
    std::ostringstream all;
    all << in.rdbuf();
    // An empty file puts only the string stream into a failed state, not the file stream, and so
    // comes back as an empty text.
    if (!in) {
        logError("The file " + file->string() + " can't be read");
        return std::nullopt;
    }
    return all.str();
}

std::vector<std::string> contentBelow(const std::string& folder, std::initializer_list<const char*> extensions)
{
    std::vector<std::string> found;
    std::string start = key(folder) + "/";
    // The keys are sorted, so those with the same start lie together. The slash at its end keeps
    // ui2/star out of the folder ui.
    for (auto at = files().lower_bound(start); at != files().end() && at->first.starts_with(start); ++at) {
        if (at->first.find('/', start.size()) != std::string::npos)
            continue;
        for (const char* extension : extensions)
            if (at->first.ends_with(extension)) {
                // Taken from the real path, because the key has lost its capitals.
                auto path = at->second.lexically_relative(contentFolder()).generic_string();
                found.push_back(path.substr(0, path.size() - std::string_view(extension).size()));
                break;
            }
    }
    return found;
}
