#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A folder that files are kept in by name. Names come from servers, links and stored texts too, so they never
// lead outside: "../x", "/x" and the like are refused with an error line. "scrapbooks/cat.png" is a file in a
// sub-folder, which is made when it is first needed.
//
// What can't be done (a full disk, a missing right) is one error line and the answer false or none.
class Folder {
public:
    explicit Folder(std::filesystem::path path) : root(std::move(path)) {}

    const std::filesystem::path& path() const { return root; }
    // Where a file of this name is or would be; none for a name that leads outside.
    std::optional<std::filesystem::path> pathOf(std::string_view name) const;

    // The names of the files directly in this folder, in order: list("*.txt").
    std::vector<std::string> list(std::string_view pattern = "*") const;
    bool has(std::string_view name) const;
    std::optional<std::string>
    read(std::string_view name) const; // none without a word when there is no such file
    // The new content replaces the old one in one step: a crash in between leaves the old file whole.
    bool write(std::string_view name, std::string_view content) const;
    bool append(std::string_view name, std::string_view content) const;
    bool remove(std::string_view name) const;

private:
    std::filesystem::path root;
};

// Everything that one edition keeps lies in its data folder. It is set once, before anything is read from it,
// which also opens the preference store:
//     files/          what the app and its servers keep: persistentFiles()
//     cache/          what can be fetched or made again: cachedFiles()
//     preferences.db  preferences()
//     key             vault()
void useDataFolder(const std::filesystem::path& folder);
const std::filesystem::path& dataFolder();
const Folder& persistentFiles();
const Folder& cachedFiles();
Folder packagedFiles(); // the app's own content; read only

// $XDG_DATA_HOME/lorvane/EDITION or its usual place in the home folder.
std::filesystem::path usualDataFolder(const std::string& edition);
