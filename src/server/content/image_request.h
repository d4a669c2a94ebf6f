#pragma once

#include "engine/draw/pictures/picture.h"
#include "server/api/json_request.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Downloads a picture and keeps it in the picture cache, the folder "scrapbooks/". Once it is there, every
// later request for its file name is answered from the file, whatever the address. File names may come from a
// server: only plain ones are used.
class ImageRequest : public JsonRequest {
public:
    using OnComplete = std::function<void(const std::string& fileName, Ref<Picture> picture)>;
    static const std::vector<std::string> ValidImageContentTypes;

    // Starts at once; one that is in the cache has been answered when this returns. `destroy`: the request
    // ends with its scene, and calls nobody. `cached`: decode the picture, else none is handed over. `save`:
    // keep the file. After a failure `imgComplete` is called first, then `imgError`; without a network only
    // the latter.
    static void Start(const std::string& url, const std::string& filename, OnComplete imgComplete,
                      std::function<void()> imgError = {}, bool showErrors = false, bool destroy = false,
                      bool cached = true, bool save = true);

    static bool ImageInLocal(const std::string& imgPath);
    static Ref<Picture> LoadLocally(const std::string& remoteURL, const std::string& fileName);

    void execute() override;
    void webRequestExecute() override;
    void fireCallback() override;
    void Cleanup() override;

private:
    // Written by the network thread until the transfer is done.
    struct Outcome {
        std::shared_ptr<const Pixels> pixels;
        bool error = false;
    };

    std::string _filename;
    OnComplete _imgOnComplete;
    std::function<void()> onImageError;
    bool _cached, _save;
    std::shared_ptr<Outcome> outcome = std::make_shared<Outcome>();
    Ref<Picture> imageTexture;

    ImageRequest(const std::string& url, const std::string& filename, OnComplete imgComplete,
                 std::function<void()> imgError, bool destroy, bool cached, bool save);
    bool loadFromLocal();
    static void loadFromServer(std::shared_ptr<ImageRequest> request);
    void fireOnComplete();
};
