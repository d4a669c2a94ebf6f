#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

// A downloadable content pack of pictures, sounds, fonts and data that isn't part of every installation. Once
// it is there, its files are found like all others, below "bundles/NAME". Some packs ship with the app; the
// others are archives that the content server offers, and are kept in the cache by name and version. They are
// made with `tar --format=ustar`; the extensions of other formats are refused.
struct AssetBundle {
    std::string name;
    int version = 0; // 0: shipped with the app

    std::string pathOf(const std::string& asset) const { return "bundles/" + name + "/" + asset; }
};

// One that needs no download.
std::optional<AssetBundle> shippedBundle(const std::string& name);
std::optional<AssetBundle> cachedBundle(const std::string& name, int version);

// Puts a downloaded archive into the cache. False, with nothing kept, when it is damaged or can't be written.
// Any thread may do it.
bool cacheBundle(const std::string& name, int version, const std::string& archive);
