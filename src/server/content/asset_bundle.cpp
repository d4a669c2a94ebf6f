/*
 * Unpacks tar archives into cache folders and finds bundles there or among the app's resources.
 * cacheBundle() clears the folder, unpacks into it and writes a mark at the very end;
 * cachedBundle() accepts just a folder with that mark and then makes its files reachable below
 * "bundles/NAME". If unpacking fails, the folder is removed again.
 */
#include "server/content/asset_bundle.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"

#include <cstdlib>

namespace {

// Written last: a bundle without it was only half unpacked.
constexpr const char* completeMark = "complete";

std::string folderOf(const std::string& name, int version)
{
    // "fruit" in version 130 lies in "bundles/fruit-v130", so several versions can exist side by
    // side.
    return "bundles/" + name + "-v" + std::to_string(version);
}

// A field of a tar header ends at its first zero byte.
std::string field(std::string_view header, size_t start, size_t length)
{
    const std::string_view text = header.substr(start, length);
    return std::string(text.substr(0, text.find('\0')));
}

size_t octalField(std::string_view header, size_t start, size_t length)
{
    // Tar writes numbers as octal text: "00000001750" gives 1000.
    return std::strtoull(field(header, start, length).c_str(), nullptr, 8);
}

// The checksum is the sum of all bytes, with blanks in its own place.
bool isSoundHeader(std::string_view header)
{
    size_t sum = 0;
    // Bytes count as unsigned; as a signed char, one above 127 would lower the sum.
    for (size_t i = 0; i < header.size(); i++) sum += i >= 148 && i < 156 ? ' ' : uint8_t(header[i]);
    return header.substr(257, 5) == "ustar" && sum == octalField(header, 148, 8);
}

bool unpack(std::string_view archive, const std::string& folder)
{
    constexpr size_t block = 512;
    int files = 0;
    while (archive.size() >= block && archive[0] != '\0') {
        const std::string_view header = archive.substr(0, block);
        const size_t size = octalField(header, 124, 12);
        const std::string prefix = field(header, 345, 155);
        std::string name = prefix.empty() ? field(header, 0, 100) : prefix + "/" + field(header, 0, 100);
        if (name.starts_with("./")) name.erase(0, 2);
        // These hold the real name of the entry that follows, whose own header has it cut or garbled.
        const bool extension = header[156] == 'L' || header[156] == 'K' || header[156] == 'x';
        // The loop has made sure of a full block, so the subtraction can't wrap around.
        if (!isSoundHeader(header) || extension || size > archive.size() - block) return false;
        // `header` stays valid, as it views the archive's bytes and not this shrinking view.
        archive.remove_prefix(block);
        // Entries of other kinds, such as folders, are stepped over without being written.
        const bool isFile = header[156] == '0' || header[156] == '\0';
        if (isFile && !Folder(cachedFiles().path() / folder).write(name, archive.substr(0, size)))
            return false;
        files += isFile;
        // Contents are padded to whole blocks: 1000 bytes take (1000 + 511) / 512 = 2 blocks, 1024
        // bytes. The minimum covers an archive that ends before its padding does.
        archive.remove_prefix(std::min(archive.size(), (size + block - 1) / block * block));
    }
    return files > 0 && archive.starts_with(std::string(block, '\0')); // else it was cut short
}

}

std::optional<AssetBundle> shippedBundle(const std::string& name)
{
    if (name.empty() || !hasResourcesBelow("bundles/" + name)) return std::nullopt;
    return AssetBundle{name, 0};
}

std::optional<AssetBundle> cachedBundle(const std::string& name, int version)
{
    const std::string folder = folderOf(name, version);
    if (!cachedFiles().has(folder + "/" + completeMark)) return std::nullopt;
    addContent("bundles/" + name, cachedFiles().path() / folder);
    return AssetBundle{name, version};
}

bool cacheBundle(const std::string& name, int version, const std::string& archive)
{
    const std::string folder = folderOf(name, version);
    const auto path = cachedFiles().pathOf(folder);
    if (!path || name.find_first_of("/\\") != name.npos) return false;
    std::error_code error;
    // An old mark left here would make a half unpacked folder pass for a complete one.
    std::filesystem::remove_all(*path, error);
    if (unpack(archive, folder) && cachedFiles().write(folder + "/" + completeMark, "")) return true;
    std::filesystem::remove_all(*path, error);
    return false;
}
