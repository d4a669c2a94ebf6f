/*
 * Finds files by a lower-case path without extension. A Catalogue lists a content folder once, and
 * lookups then go to its sorted map instead of the disk. The catalogue in use is never changed:
 * useContentFolder() and addContent() put a new one in its place, while a thread that is still
 * reading keeps the old one alive by its shared_ptr.
 */
#include "engine/base/resources.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <map>
#include <memory>
#include <mutex>

#include "engine/base/log.h"
#include "engine/base/values/text.h"

namespace fs = std::filesystem;

namespace {

// In order of preference: where both exist, loadText() takes the .txt and loadJson() the .json.
const std::vector<std::string> textExtensions = {".txt", ".json", ".csv"};

fs::path findContent()
{
    if (const char* folder = std::getenv("LORVANE_CONTENT")) return folder;
    std::error_code error;
    // Climbs from the program's own folder to the root: for /opt/game/bin/app it tries
    // /opt/game/bin, /opt/game, /opt and /. If the link can't be read, the path is empty and the
    // loop doesn't start.
    for (fs::path folder = fs::read_symlink("/proc/self/exe", error); folder.has_relative_path();) {
        folder = folder.parent_path();
        if (fs::is_directory(folder / "content", error)) return folder / "content";
    }
    logError("The folder content/ was found neither beside the program nor above it");
    return {};
}

// "UI/Heart" and "ui//heart" are the same resource.
std::string keyOf(std::string_view path) { return toLower(join(split(path, "/", EmptyParts::Drop), "/")); }

// All files below one content folder, listed once.
struct Catalogue {
    struct Entry {
        std::string path; // without extension, as it is written on disk
        fs::path file;
    };

    fs::path folder;
    std::map<std::string, std::vector<Entry>> entries; // by key

    explicit Catalogue(const fs::path& from) : folder(from)
    {
        std::error_code error;
        for (fs::recursive_directory_iterator each(folder, error), end; !error && each != end;
             each.increment(error)) {
            if (!each->is_regular_file(error)) continue;
            const fs::path file = each->path();
            const std::string path =
                (file.lexically_relative(folder).parent_path() / file.stem()).generic_string();
            std::vector<Entry>& same = entries[keyOf(path)];
            // heart.svg and heart.png may share a key. For files that also share the extension an
            // error is written, but both stay, and find() takes the one listed first.
            for (const Entry& other : same) {
                if (equalIgnoringCase(other.file.extension().string(), file.extension().string())) {
                    logError("Two resources differ only by case: " + other.file.string() + " and " +
                             file.string());
                }
            }
            same.push_back({path, file});
        }
        if (error) logError("The resources in " + folder.string() + " can't be listed: " + error.message());
    }

    void replaceBelow(const std::string& path, const Catalogue& other)
    {
        for (const auto& [key, files] : other.entries) {
            std::vector<Entry>& same = entries[keyOf(path + "/" + key)];
            for (const Entry& entry : files) {
                // Only a file with the same extension gives way: a new levels.json replaces the
                // old levels.json and leaves levels.txt.
                std::erase_if(same, [&](const Entry& old) {
                    return equalIgnoringCase(old.file.extension().string(), entry.file.extension().string());
                });
                same.push_back({path + "/" + entry.path, entry.file});
            }
        }
    }

    const Entry* find(const std::string& key, const std::vector<std::string>& extensions) const
    {
        const auto found = entries.find(key);
        if (found == entries.end()) return nullptr;
        // The extensions lead the search, so their order decides, not that of the files. The entry
        // belongs to the catalogue, which the caller has to hold on to while using it.
        for (const std::string& extension : extensions) {
            for (const Entry& entry : found->second) {
                if (equalIgnoringCase(entry.file.extension().string(), extension)) return &entry;
            }
        }
        return nullptr;
    }
};

std::mutex mutex;
std::shared_ptr<const Catalogue> current;

std::shared_ptr<const Catalogue> catalogue()
{
    std::lock_guard lock(mutex);
    // Listed at the first request, under the lock, so that threads asking together don't each list
    // the folder.
    if (!current) current = std::make_shared<Catalogue>(findContent());
    return current;
}

}

const fs::path& contentFolder() { return catalogue()->folder; }

void useContentFolder(const fs::path& folder)
{
    std::lock_guard lock(mutex);
    current = std::make_shared<Catalogue>(folder);
}

void addContent(std::string_view path, const fs::path& folder)
{
    // Listed and merged into a copy before the lock is taken, since catalogue() locks the same
    // mutex.
    const Catalogue added(folder);
    auto fresh = std::make_shared<Catalogue>(*catalogue());
    fresh->replaceBelow(std::string(path), added);
    std::lock_guard lock(mutex);
    current = std::move(fresh);
}

bool hasResourcesBelow(std::string_view folder)
{
    const auto all = catalogue();
    // The closing slash keeps "ui" from matching "uikit/heart".
    const std::string start = keyOf(folder) + "/";
    const auto first = all->entries.lower_bound(start);
    return first != all->entries.end() && first->first.starts_with(start);
}

std::optional<fs::path> findResource(std::string_view path, const std::vector<std::string>& extensions)
{
    const auto all = catalogue();
    const Catalogue::Entry* const entry = all->find(keyOf(path), extensions);
    return entry ? std::optional(entry->file) : std::nullopt;
}

std::vector<std::string> resourcesIn(std::string_view folder, const std::vector<std::string>& extensions)
{
    const auto all = catalogue();
    const std::string start = folder.empty() ? "" : keyOf(folder) + "/";
    std::vector<std::string> paths;
    for (auto each = all->entries.lower_bound(start); each != all->entries.end(); ++each) {
        const std::string& key = each->first;
        // Keys are sorted, so those with the same start lie together and the first other one ends
        // the search.
        if (!key.starts_with(start)) break;
        // A further slash means a deeper folder: "ui/icons/heart" isn't directly in "ui".
        if (key.find('/', start.size()) != key.npos) continue;
        if (const Catalogue::Entry* entry = all->find(key, extensions)) paths.push_back(entry->path);
    }
    return paths;
}

// Without a slash rfind() gives npos, and npos + 1 is 0: the whole path.
std::string resourceName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

std::optional<std::string> readFile(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    std::string text;
    // The last block comes up short and read() fails, but gcount() still tells its size: 70000
    // bytes arrive as 65536 and 4464.
    char block[65536];
    while (in.read(block, sizeof block) || in.gcount() > 0) text.append(block, std::size_t(in.gcount()));
    // An empty file reaches its end; one that couldn't be opened doesn't.
    return in.eof() ? std::optional(std::move(text)) : std::nullopt;
}

std::optional<std::string> loadText(std::string_view path)
{
    const std::optional<fs::path> file = findResource(path, textExtensions);
    if (!file) return std::nullopt;
    std::optional<std::string> text = readFile(*file);
    if (!text) logError("The resource " + file->string() + " can't be read");
    return text;
}

std::optional<Json> loadJson(std::string_view path)
{
    const std::optional<fs::path> file = findResource(path, {".json", ".txt"});
    const std::optional<std::string> text = file ? readFile(*file) : std::nullopt;
    if (!text) return std::nullopt;
    std::string why;
    std::optional<Json> json = Json::parse(*text, &why);
    if (!json) logError("The resource " + file->string() + " isn't valid JSON: " + why);
    return json;
}
