#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

// The files that the app brings along: levels, texts, pictures, sounds. They lie below content/ and are asked
// for by path without extension, ignoring case: contentFile("ui/icon/Star", {".svg", ".png"}).

std::filesystem::path contentFolder();
void setContentFolder(const std::filesystem::path& folder);

// The first of these extensions that exists; none if there is no such file.
std::optional<std::filesystem::path> contentFile(const std::string& path,
                                                 std::initializer_list<const char*> extensions);
// The whole of it as a text; none if there is no such file.
std::optional<std::string> contentText(const std::string& path, std::initializer_list<const char*> extensions);
// What lies in a folder, without the folders in it: paths without extension, in alphabetical order.
std::vector<std::string> contentBelow(const std::string& folder, std::initializer_list<const char*> extensions);
