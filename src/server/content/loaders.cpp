/*
 * Serves assets out of downloaded bundles, downloads files, decodes stored pictures, releases
 * unused ones and hands out atlases. The five bundle getters share one template, which asks the
 * cache first, then the bundle from App::DLC(), and stores what the loader returned. Downloads and
 * the clean-up run as routines, so their public methods return before the work is finished, and a
 * download reports through its callback. An atlas request, by contrast, is answered before the
 * call returns.
 */
#include "server/content/loaders.h"

#include "app/app.h"
#include "engine/base/clock.h"
#include "engine/base/resources.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "server/content/dlc_manager.h"

#include <filesystem>

// --------------------------------------------------------------------------------------- assets of bundles

namespace {

// Asked for as another kind, an asset reads as none: a sprite is no texture here, though both are pictures.
struct Sprite {
    Picture* picture = nullptr;
};
struct Font {
    std::string path;
};

// Checks for existence first, so a path without a picture gives null and find is not called for
// it.
Picture* pictureAt(const std::string& path) { return Picture::exists(path) ? Picture::find(path) : nullptr; }

}

bool ResourceLoader::CacheHasAsset(const std::string& bundleName, const std::string& assetName) const
{
    // The key is the bundle's name, an underscore and the asset's name: "shop" and "coin" give
    // "shop_coin". The three cache methods must build it alike, or stored assets are no longer
    // found.
    return cachedAssets.contains(bundleName + "_" + assetName);
}

std::any ResourceLoader::GetObjectFromCache(const std::string& bundleName, const std::string& assetName) const
{
    const auto found = cachedAssets.find(bundleName + "_" + assetName);
    // An empty std::any means that nothing is stored under the key.
    return found == cachedAssets.end() ? std::any() : found->second;
}

void ResourceLoader::PutAssetInCache(const std::string& bundleName, const std::string& assetName,
                                     std::any asset)
{
    // An asset already stored under the same key is replaced.
    cachedAssets[bundleName + "_" + assetName] = std::move(asset);
}

// The kind is part of the contract: the cache holds std::any, and an entry comes back only as the
// exact type it was stored as. Sprite and Font wrap their values so that they differ from a plain
// Picture* or string. Load takes the asset's path in the bundle and returns something convertible
// to Kind.
template <class Kind, class Load>
Kind ResourceLoader::get(const std::string& bundleName, const std::string& assetName,
                         const std::string& errorPrefix, Load load)
{
    if (CacheHasAsset(bundleName, assetName)) {
        const std::any cached = GetObjectFromCache(bundleName, assetName);
        // The pointer form of any_cast gives null on another type instead of throwing. A name
        // first taken as a texture and then asked for as a sprite therefore ends here as an empty
        // Sprite, without a new load.
        const Kind* asset = std::any_cast<Kind>(&cached);
        return asset ? *asset : Kind();
    }
    // A bundle that isn't there is not recorded in the cache, so the same request can succeed once
    // the bundle has arrived.
    const AssetBundle* bundle = App::DLC() ? App::DLC()->GetBundle(bundleName) : nullptr;
    if (!bundle) {
        logError(errorPrefix + assetName + " not loaded because " + bundleName + " hasn't loaded either.",
                 this);
        return Kind();
    }
    const Kind asset = load(bundle->pathOf(assetName));
    // The result is stored even when the loader found nothing. Later requests for that name then
    // get the same none from the cache and don't look in the bundle again.
    PutAssetInCache(bundleName, assetName, asset);
    return asset;
}

const Template* ResourceLoader::GetTemplateFromBundle(const std::string& bundleName,
                                                      const std::string& templateName)
{
    return get<const Template*>(bundleName, templateName, "ResourceLoader.Template ", Template::find);
}

std::string ResourceLoader::GetFontFromBundle(const std::string& bundleName, const std::string& fontName)
{
    return get<Font>(bundleName, fontName, "ResourceLoader.Font ",
                     [](const std::string& path) {
                         const auto file = findResource(path, {".ttf", ".otf"});
                         return Font{file ? file->string() : ""};
                     })
        .path;
}

Picture* ResourceLoader::GetSpriteFromBundle(const std::string& bundleName, const std::string& spriteName)
{
    return get<Sprite>(bundleName, spriteName, "ResourceLoader.Sprite ",
                       [](const std::string& path) { return Sprite{pictureAt(path)}; })
        .picture;
}

Picture* ResourceLoader::GetTextureFromBundle(const std::string& bundleName, const std::string& textureName)
{
    return get<Picture*>(bundleName, textureName, "ResourceLoader.Texture ", pictureAt);
}

AudioClip* ResourceLoader::GetSoundFromBundle(const std::string& bundleName, const std::string& clipName)
{
    return get<AudioClip*>(bundleName, clipName, "ResourceLoader.Sound ", AudioClip::find);
}

// ----------------------------------------------------------------------------------------------- downloads

void RemoteResourcesLoadingController::DownloadItem(const std::string& uri, const std::string& fileName,
                                                    const std::string& fileExtention,
                                                    const std::string& localDirectory, Callback callback)
{
    startRoutine(LoadItem(uri, fileName, fileExtention, localDirectory, std::move(callback)));
}

// The texts are taken by value because the routine goes on after DownloadItem has returned;
// references to the caller's strings could be dangling by the time the transfer ends.
Routine RemoteResourcesLoadingController::LoadItem(std::string uri, std::string fileName,
                                                   std::string fileExtention, std::string localDirectory,
                                                   Callback callback)
{
    // "map" with "png" becomes "map.png"; without an extension the name stays "map", with no dot
    // at its end.
    const std::string name = fileName + (fileExtention.empty() ? "" : "." + fileExtention);
    const std::filesystem::path folder =
        localDirectory.empty() ? cachedFiles().path() : std::filesystem::path(localDirectory);
    Transfer file = startTransfer({.url = uri, .seconds = 30},
                                  [folder, name, named = !fileName.empty()](HttpReply& reply) {
                                      // The test looks at fileName, not at name, which would be
                                      // ".png" for an empty file name with an extension. Without a
                                      // file name nothing is written, and the bytes go to the
                                      // callback alone.
                                      if (reply.ok() && named && !Folder(folder).write(name, reply.body))
                                          reply.error = "the file can't be written";
                                  });
    co_await file;
    const HttpReply& reply = file.reply();
    if (!reply.ok()) logWarning("Download Error: " + reply.error, this);
    // The callback may be left out. On failure it gets false and no bytes, whatever part of the
    // body had arrived.
    if (callback) callback(reply.ok(), reply.ok() ? reply.body : std::string());
}

Ref<Picture> ImageLoadingController::GetTexture2D(const std::string& path)
{
    // With an error code the check doesn't throw; a missing path, a folder or a failed query all
    // end as null.
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error)) return nullptr;
    return Picture::fromPixels(Picture::decodePixels(readFile(path).value_or("")), path);
}

// ------------------------------------------------------------------------------------------------ clean-up

void ResourceCleaner::Release()
{
    // Calls that come too early are dropped, not postponed. After a run that ended at second 10, a
    // call at 11.9 does nothing and one at 12 starts the next. The first call passes because
    // lastExecuted begins at the smallest date.
    if (executing || systemUtcNow() - lastExecuted < TimeSpan::seconds(2)) return;
    startRoutine(clean());
}

Routine ResourceCleaner::clean()
{
    // Set before the wait, so that further calls to Release in the same frame don't start a second
    // run.
    executing = true;
    co_await endOfFrame(); // what is destroyed in this frame goes too
    Picture::releaseUnused();
    executing = false;
    // Taken after the work, so the two seconds count from the end of a run, not from its request.
    lastExecuted = systemUtcNow();
}

// ------------------------------------------------------------------------------------------------- atlases

Event<std::string, AtlasLoader::Callback> AtlasLoader::atlasRequested;

// Runs through atlasRequested while the component is enabled. The callback must hold a function,
// since it is called without a check.
void AtlasLoader::RequestAtlas(std::string tag, Callback callback)
{
    logError("AtlasLoader: Loading Atlas: " + tag, this);
    callback(Picture::below(tag));
}
