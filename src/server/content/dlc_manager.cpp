/*
 * Loads bundles one after another in a single routine. DownloadResource() makes a request current
 * and starts Execute(), or queues it while that runs; Execute() tries what is loaded, then the
 * cache, then the content server, and goes on until Dequeue() finds the queue empty. Versions that
 * were loaded are written to the preferences, from which the next start asks for them again.
 */
#include "server/content/dlc_manager.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/net/http.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "server/api/network_addresses.h"
#include "server/content/dlc_config.h"

#include <fmt/format.h>

#include <algorithm>

std::map<std::string, AssetBundle> DLCManager::LoadedAssets;

static constexpr const char* contentGroup = "lorvanes";

static const DLCConfig& configuration() { return *App::Configuration()->dlcConfig; }

void DLCManager::onCreate()
{
    Initialize();
    Scenes::loaded().add(*this, &DLCManager::OnSceneLoaded);
}

void DLCManager::onDestroy() { Scenes::loaded().remove(*this); }

void DLCManager::Initialize()
{
    LoadAlreadySavedAssets();
    LoadAssets();
}

// Asks for the higher of the saved and the configured version: 128 saved and 130 configured gives
// 130, while 131 saved stays 131. The loop runs over a copy of the map, since Execute() writes to
// the original.
void DLCManager::LoadAlreadySavedAssets()
{
    std::map<std::string, int> saved;
    fromJson(Json::parse(preferences().getText(PP_SavedDLC, "{}")).value_or(Json()), saved);
    // merge() keeps entries that the map already has, so they win over the stored ones.
    SavedAssetsMap.merge(saved);
    // This build may want a newer one than was fetched at the time.
    for (const auto& [name, version] : std::map(SavedAssetsMap))
        DownloadResource(contentGroup, name, std::max(version, configuration().version), {});
}

void DLCManager::LoadAssets()
{
    for (const std::string& name : configuration().packing_tags)
        if (!IsAssetAvailable(name))
            DownloadResource(contentGroup, name, configuration().version,
                             [this](const AssetBundle& bundle) { CheckAllAssetsLoaded(bundle); });
}

// Bundles that are still absent, perhaps after a failed download, get another try with each scene
// load.
void DLCManager::OnSceneLoaded(Scene&, LoadMode) { LoadAssets(); }

void DLCManager::CheckAllAssetsLoaded(const AssetBundle&)
{
    const std::vector<std::string>& names = configuration().packing_tags;
    // Once true it stays true, and an empty list counts as complete.
    dlc_loaded = dlc_loaded || std::all_of(names.begin(), names.end(),
                                           [this](auto& name) { return IsAssetAvailable(name); });
}

bool DLCManager::IsAssetAvailable(const std::string& bundleName, int) const
{
    return GetBundle(bundleName) != nullptr;
}

const AssetBundle* DLCManager::GetBundle(const std::string& bundleName) const
{
    auto found = LoadedAssets.find(bundleName);
    // A shipped bundle enters the map when it is first asked for. Adding others later doesn't move
    // it, so the returned pointer stays good.
    if (found == LoadedAssets.end())
        if (const auto shipped = shippedBundle(bundleName))
            found = LoadedAssets.emplace(bundleName, *shipped).first;
    return found == LoadedAssets.end() ? nullptr : &found->second;
}

void DLCManager::DownloadResource(const std::string& bundlePath, const std::string& bundleName,
                                  int bundleVersion, OnDownloaded callback)
{
    DLCRequest request{bundleName, bundlePath, bundleVersion, std::move(callback)};
    if (!executing) {
        // Execute() reads the current fields as it starts, so they must be filled first.
        makeCurrent(std::move(request));
        startRoutine(Execute());
    } else if (std::none_of(RequestsQueue.begin(), RequestsQueue.end(),
                            [&](auto& queued) { return queued.asset == bundleName; })) {
        RequestsQueue.push_back(std::move(request));
    }
}

void DLCManager::makeCurrent(DLCRequest request)
{
    currentAssetToLoad = std::move(request.asset);
    currentAssetPath = std::move(request.assetPath);
    currentAssetVersion = request.assetVersion;
    currentOnDownloadedCallback = std::move(request.OnDownloadedCallback);
}

Routine DLCManager::Execute()
{
    executing = true;
    do {
        const std::string name = currentAssetToLoad;
        const int desiredVersion = currentAssetVersion;
        const AssetBundle* there = GetBundle(name);
        // Version 0, a shipped bundle, satisfies any wish. Otherwise a loaded 130 serves a request
        // for 128, but not one for 131.
        if (there && (there->version == 0 || there->version >= desiredVersion)) {
            loaded(*there);
            // In a do-while loop this jumps to the condition, so Dequeue() still runs and the next
            // request gets its turn.
            continue;
        }
        std::optional<AssetBundle> bundle = cachedBundle(name, desiredVersion);
        if (!bundle) {
            // Below the content address the path is group, version and name, as in
            // "lorvanes/v130/fruit", with fileExtension at the end.
            const std::string address = networkAddresses().content + currentAssetPath + "/v" +
                                        std::to_string(desiredVersion) + "/" + escapeUriValue(name) +
                                        fileExtension;
            // The body may have up to 256 * 1048576 = 268435456 bytes. The lambda unpacks it with
            // its own copies of name and version and touches no member of the manager.
            Transfer download =
                startTransfer({.url = address, .seconds = 0, .largestBody = 256u << 20},
                              [name, desiredVersion](HttpReply& reply) {
                                  if (reply.ok() && !cacheBundle(name, desiredVersion, reply.body))
                                      reply.error = "damaged, or no room for it";
                                  reply.body.clear();
                              });
            co_await download;
            if (download.reply().ok())
                bundle = cachedBundle(name, desiredVersion);
            else
                logLine(fmt::format("DLCManager :: Error loading: {}  ({}): {} desiredVersion: {}", address,
                                    name, download.reply().error, desiredVersion));
        }
        // Without a newer one, what was fetched at some time still serves.
        if (const auto saved = SavedAssetsMap.find(name); !bundle && !there && saved != SavedAssetsMap.end())
            bundle = cachedBundle(name, saved->second);
        // With no bundle in hand nothing is recorded and the callback isn't called; makeCurrent()
        // overwrites it with that of the next request.
        if (bundle) {
            LoadedAssets[name] = *bundle;
            // This is the version in hand, not the desired one. If 128 had to serve for 130, then
            // 128 is saved and the next start asks for 130 again.
            SavedAssetsMap[name] = bundle->version;
            preferences().setText(PP_SavedDLC, toJson(SavedAssetsMap).write());
            preferences().flush();
            loaded(*bundle);
        }
    } while (Dequeue());
    // There is no wait between the failed Dequeue() and this line, so no request can slip into the
    // queue and be left there.
    executing = false;
}

void DLCManager::loaded(const AssetBundle& bundle)
{
    const OnDownloaded callback = std::exchange(currentOnDownloadedCallback, {});
    // An exception that left this method would end Execute() with `executing` still true, and
    // later requests would queue up without being run.
    try {
        if (callback) callback(bundle);
    } catch (const std::exception& fault) {
        logSwallowed("A loaded bundle was not handled to the end: " + std::string(fault.what()), this);
    }
}

bool DLCManager::Dequeue()
{
    if (RequestsQueue.empty()) return false;
    makeCurrent(std::move(RequestsQueue.front()));
    RequestsQueue.pop_front();
    return true;
}
