/*
 * Answers a picture request from the cache folder if a usable file is there, else hands it to a
 * new NetworkThreadingHandler. On that path webRequestExecute() has the reply checked, decoded and
 * saved by the network thread, which leaves the result in the shared `outcome`. Once the transfer
 * is done, fireCallback() turns the pixels into a Picture and tells the caller.
 */
#include "server/content/image_request.h"

#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "server/api/json_api_requester.h"
#include "server/api/network_threading_handler.h"

#include <algorithm>

const std::vector<std::string> ImageRequest::ValidImageContentTypes{"image/jpg", "image/jpeg", "image/png"};

// 16 * 1048576 = 16777216 bytes.
static constexpr size_t largestFile = 16u << 20;

static Folder pictureCache() { return Folder(persistentFiles().path() / "scrapbooks"); }

static bool isPlainName(const std::string& name)
{
    // A separator or ".." could lead out of the cache folder. The test is strict, so "a..b.png" is
    // refused too.
    return !name.empty() && name.find_first_of("/\\") == name.npos && name.find("..") == name.npos;
}

// The base class gets no callback and no parameters, as the result goes out through _imgOnComplete
// and onImageError.
ImageRequest::ImageRequest(const std::string& url, const std::string& filename, OnComplete imgComplete,
                           std::function<void()> imgError, bool destroy, bool cached, bool save)
    : JsonRequest(url, url, GET, {}, {}, 30, destroy), _filename(filename),
      _imgOnComplete(std::move(imgComplete)), onImageError(std::move(imgError)), _cached(cached), _save(save)
{}

void ImageRequest::Start(const std::string& url, const std::string& filename, OnComplete imgComplete,
                         std::function<void()> imgError, bool, bool destroy, bool cached, bool save)
{
    // std::make_shared can't reach the private constructor.
    const std::shared_ptr<ImageRequest> request(
        new ImageRequest(url, filename, std::move(imgComplete), std::move(imgError), destroy, cached, save));
    if (!request->loadFromLocal()) loadFromServer(request);
}

bool ImageRequest::ImageInLocal(const std::string& imgPath)
{
    return isPlainName(imgPath) && pictureCache().has(imgPath);
}

Ref<Picture> ImageRequest::LoadLocally(const std::string&, const std::string& fileName)
{
    if (!ImageInLocal(fileName)) return nullptr;
    return Picture::fromPixels(Picture::decodePixels(pictureCache().read(fileName).value_or("")), fileName);
}

// A damaged file counts as none, so that it is fetched anew.
bool ImageRequest::loadFromLocal()
{
    imageTexture = LoadLocally(url, _filename);
    if (!imageTexture) return false;
    fireOnComplete();
    return true;
}

void ImageRequest::loadFromServer(std::shared_ptr<ImageRequest> request)
{
    const bool isKnown = JsonApiRequester::ReachableKnown(); // asked first, as the answer may come in between
    // As long as nothing is known about the connection, the download is tried.
    const bool online = JsonApiRequester::Reachable() || !isKnown;
    if (!online || !isPlainName(request->_filename) || !isWebAddress(request->url)) {
        if (online)
            logWarning("A picture is not fetched, as its name or address isn't one that is allowed: " +
                       request->_filename);
        if (request->onImageError) request->onImageError();
        return;
    }
    auto& driver = SceneObject::create(request->url).add<NetworkThreadingHandler>();
    // Has to come before the next line, which moves the request away. The driver waits for its
    // Request, so it may be filled in after it was created.
    request->threadHandler = driver;
    driver.Request = std::move(request);
}

void ImageRequest::execute() { JsonRequest::execute(); }

void ImageRequest::webRequestExecute()
{
    HttpRequest request{.url = url, .seconds = timeout / 1000.0, .largestBody = largestFile};
    // The lambda works on copies and the shared outcome, not on `this`.
    transfer = startTransfer(std::move(request), [outcome = outcome, name = _filename, decode = _cached,
                                                  save = _save](HttpReply& reply) {
        const auto& types = ValidImageContentTypes;
        // The type must match exactly, so a web page sent with a good status is an error and isn't
        // saved as a picture.
        outcome->error =
            !reply.ok() || std::find(types.begin(), types.end(), reply.contentType) == types.end();
        if (outcome->error) return;
        // Without decoding, the pixels stay null and that is no error: the file can still be
        // saved, and the caller gets a null picture.
        outcome->pixels = decode ? Picture::decodePixels(reply.body) : nullptr;
        outcome->error = decode && !outcome->pixels;
        // A full disk costs an error line, not the picture.
        if (save && !outcome->error) pictureCache().write(name, reply.body);
    });
}

void ImageRequest::fireCallback()
{
    imageTexture = Picture::fromPixels(outcome->pixels, _filename);
    // Taken out before the first callback runs, so that a Cleanup() from inside it doesn't change
    // whether the failure is reported.
    const auto failed = outcome->error ? std::exchange(onImageError, {}) : std::function<void()>();
    fireOnComplete();
    if (failed) failed();
}

void ImageRequest::fireOnComplete()
{
    // Emptied before the call, so a picture is handed over once at most.
    if (const OnComplete call = std::exchange(_imgOnComplete, {})) call(_filename, imageTexture);
}

void ImageRequest::Cleanup()
{
    // The base class clears only its own callbacks; the two that matter for a picture are cleared
    // here.
    JsonRequest::Cleanup();
    _imgOnComplete = {};
    onImageError = {};
}
