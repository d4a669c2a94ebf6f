#pragma once

#include "core/mono_singleton.h"
#include "engine/audio/audio.h"
#include "engine/base/event.h"
#include "engine/base/values/date_time.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/template.h"

#include <any>
#include <functional>
#include <map>
#include <string>
#include <vector>

// Takes assets out of downloaded bundles, each once. What can't be had is none, with an error line that names
// it.
class ResourceLoader : public MonoSingletonSelfGenerating<ResourceLoader> {
public:
    std::string GetFontFromBundle(const std::string& bundleName,
                                  const std::string& fontName); // its path; empty: none
    Picture* GetSpriteFromBundle(const std::string& bundleName, const std::string& spriteName);
    Picture* GetTextureFromBundle(const std::string& bundleName, const std::string& textureName);

    bool CacheHasAsset(const std::string& bundleName, const std::string& assetName) const;
    std::any GetObjectFromCache(const std::string& bundleName, const std::string& assetName) const;
    void PutAssetInCache(const std::string& bundleName, const std::string& assetName, std::any asset);

    // Nothing in the game uses these.
    const Template* GetTemplateFromBundle(const std::string& bundleName, const std::string& templateName);
    AudioClip* GetSoundFromBundle(const std::string& bundleName, const std::string& clipName);
    void Init() {}

private:
    std::map<std::string, std::any> cachedAssets;

    template <class Kind, class Load>
    Kind get(const std::string& bundleName, const std::string& assetName, const std::string& errorPrefix,
             Load load);
};

// Downloads files into a folder.
class RemoteResourcesLoadingController : public MonoSingleton<RemoteResourcesLoadingController> {
public:
    using Callback = std::function<void(bool success, const std::string& bytes)>;

    // Without a folder the file goes to the temporary ones; a name that leads out of its folder is refused.
    void DownloadItem(const std::string& uri, const std::string& fileName, const std::string& fileExtention,
                      const std::string& localDirectory, Callback callback);

    void InitMonoSingleton() override { object().surviveLoads(); }

private:
    Routine LoadItem(std::string uri, std::string fileName, std::string fileExtention,
                     std::string localDirectory, Callback callback);
};

// Turns picture files that features have stored into pictures.
class ImageLoadingController : public MonoSingleton<ImageLoadingController> {
public:
    Ref<Picture> GetTexture2D(const std::string& path); // none when there is no file, or no picture in it
    Ref<Picture> GetSprite(const std::string& path) { return GetTexture2D(path); }

    void InitMonoSingleton() override { object().surviveLoads(); }
};

// Unloads the assets that nobody uses any more, at most every 2 seconds.
class ResourceCleaner : public MonoSingletonSelfGenerating<ResourceCleaner> {
public:
    void Release();

private:
    bool executing = false;
    DateTime lastExecuted = DateTime::min();

    Routine clean();
};

// Hands over atlases, that is all pictures of a folder, to whoever asks for them by name.
class AtlasLoader : public Component {
public:
    using Callback = std::function<void(const std::vector<Picture*>& atlas)>;
    static Event<std::string, Callback> atlasRequested;

    void onEnable() override { atlasRequested.add(*this, &AtlasLoader::RequestAtlas); }
    void onDisable() override { atlasRequested.remove(*this); }

private:
    void RequestAtlas(std::string tag, Callback callback);
};

// Names templates that an edition wants in a scene. Nothing in the game uses it.
class PerGameTemplateLoadList : public Component {
public:
    std::string description;
    std::string namePrefix;
    std::string subPath = "ui";
    std::vector<std::string> templates;
};
