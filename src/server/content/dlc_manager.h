#pragma once

#include "engine/scene/component.h"
#include "server/content/asset_bundle.h"

#include <deque>
#include <functional>
#include <map>
#include <string>

class Scene;
enum class LoadMode;

// Downloads asset bundles from the content server, one at a time, and remembers which, so that they are there
// again at the next start. Reached as `App::DLC()`.
class DLCManager : public Component {
public:
    static constexpr const char* PP_SavedDLC = "PP_SavedDLC";
    using OnDownloaded = std::function<void(const AssetBundle& bundle)>;

    struct DLCRequest {
        std::string asset;
        std::string assetPath;
        int assetVersion = 0;
        OnDownloaded OnDownloadedCallback;
    };

    static std::map<std::string, AssetBundle> LoadedAssets;
    std::map<std::string, int> SavedAssetsMap;
    bool dlc_loaded = false; // all bundles that the configuration names are there

    // The callback is called when the bundle is there, and never when it can't be had. A request for a bundle
    // that already waits in the queue is dropped, with its callback.
    void DownloadResource(const std::string& bundlePath, const std::string& bundleName, int bundleVersion,
                          OnDownloaded callback);
    bool IsAssetAvailable(const std::string& bundleName, int version = 0) const; // of any version
    bool isDownloading() const { return executing; }
    const AssetBundle* GetBundle(const std::string& bundleName) const;

    void onCreate() override;
    void onDestroy() override;

private:
    std::deque<DLCRequest> RequestsQueue;
    bool executing = false;
    std::string currentAssetToLoad, currentAssetPath;
    int currentAssetVersion = 0;
    OnDownloaded currentOnDownloadedCallback;
    std::string fileExtension;

    void Initialize();
    void LoadAlreadySavedAssets();
    void LoadAssets();
    void OnSceneLoaded(Scene& scene, LoadMode mode);
    void CheckAllAssetsLoaded(const AssetBundle& bundle);
    Routine Execute();
    void makeCurrent(DLCRequest request);
    void loaded(const AssetBundle& bundle);
    bool Dequeue();
};
