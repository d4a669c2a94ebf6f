#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/json/json.h"

// The files that the app is packaged with, all below content/. Each is asked for by its path without the
// extension, in any case:
//     loadText("data/build_time")            content/data/build_time.txt
//     loadJson("game/tindlebrook/levels")    content/game/tindlebrook/Levels.json
// A missing file reads as none and leaves no line in the log, since many callers ask for what may be missing.
// These functions may be called on any thread.
std::optional<std::string> loadText(std::string_view path);
// A file that isn't JSON is reported and reads as none.
std::optional<Json> loadJson(std::string_view path);

// Other kinds are told apart by their extensions: findResource("ui/heart", {".svg", ".png"}). The first one
// that exists.
std::optional<std::filesystem::path> findResource(std::string_view path,
                                                  const std::vector<std::string>& extensions);
// All that lie directly in a folder, by their paths without extension, in alphabetical order.
std::vector<std::string> resourcesIn(std::string_view folder,
                                     const std::vector<std::string>& extensions = {".txt", ".json"});
bool hasResourcesBelow(std::string_view folder);
std::string resourceName(std::string_view path); // the last part of a path: "Chapter_1" of "levels/Chapter_1"

// The whole file as it is; none when it can't be read.
std::optional<std::string> readFile(const std::filesystem::path& file);

// $LORVANE_CONTENT, else the nearest content/ beside or above the program.
const std::filesystem::path& contentFolder();
void useContentFolder(const std::filesystem::path& folder); // for tests

// Files that came later, such as a downloaded pack: from now on they are found below `path`, in place of what
// had the same name there.
void addContent(std::string_view path, const std::filesystem::path& folder);
