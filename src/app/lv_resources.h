#pragma once

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/resources.h"

// The content of the running edition. What its own folder lacks comes from the folder that all editions
// share, so that editions with the same game need no copies.
//     LVResources::Load<Json>("UI/GameSpecificUI")      content/game/Tindlebrook/UI/GameSpecificUI.json
//     LVResources::Load<Picture>("Default/share")       the same for pictures, templates and sounds
// Json and std::string come as optionals, everything else as a pointer.
class LVResources {
public:
    static std::string gameResourcesPath(); // "game/Tindlebrook/"
    static std::string sharedResourcesPath() { return "game/shared/"; }

    // The extension and the flag are there for callers that have them; nothing depends on them.
    template <class T> static auto Load(const std::string& fileName, const std::string& = {}, bool = false)
    {
        auto found = find<T>(gameResourcesPath() + fileName);
        if (!found) found = find<T>(sharedResourcesPath() + fileName);
        if (!found) logWarning("LorvaneResources: Could not load " + gameResourcesPath() + fileName);
        return found;
    }

    // All texts of a folder by their names: "Chapter_1" of "Levels/en/Chapter_1.json".
    template <class T>
    static std::vector<std::pair<std::string, T>> LoadAll(const std::string& path, const std::string& = {})
    {
        std::vector<std::pair<std::string, T>> all;
        for (const std::string& each : pathsIn(path))
            if (auto found = find<T>(each)) all.emplace_back(resourceName(each), std::move(*found));
        return all;
    }
    // Those of the edition, or of the shared folder when the edition has none there.
    static std::vector<std::string> pathsIn(const std::string& path);

    // Nothing in the game uses these.
    static std::string genericResourcesPath() { return "game/Lorvane/Generic/"; }
    static void ClearCachedGameResourcesPath() { cachedGameResourcesPath.clear(); }

private:
    static inline std::string cachedGameResourcesPath; // the path is computed at each call

    template <class T> static auto find(const std::string& path)
    {
        if constexpr (std::is_same_v<T, std::string>)
            return loadText(path);
        else if constexpr (std::is_same_v<T, Json>)
            return loadJson(path);
        else if constexpr (requires { T::exists(path); })
            return T::exists(path) ? T::find(path) : nullptr;
        else
            return T::find(path);
    }
};
