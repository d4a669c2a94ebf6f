/*
 * Downloads pictures and keeps their undecoded bytes on disk, so that a later request for the same
 * address can be answered without the network. An address is turned into a file name, which is
 * checked before it becomes part of a path; storing and looking up both go through that check.
 * Kept bytes are decoded afresh at each load. The routines wait for their transfer and then answer
 * through a callback, and the connection checks ask a known page in the same way.
 */
#include "core/c_utils.h"

#include "engine/base/values/hash.h"
#include "engine/draw/pictures/picture.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "server/api/network_addresses.h"

// A kept picture has the name at the end of its address: "cat.png". That name comes from outside, so pictures
// have a folder to themselves, away from what the game saves. Since other addresses may end in the same name,
// a file in a second folder tells which one it came from.

static std::string fileNameOf(const std::string& url)
{
    const std::string path = url.substr(0, url.find_first_of("?#"));
    const size_t host = path.find("://");
    const size_t slash = path.rfind('/');
    if (slash == std::string::npos || (host != std::string::npos && slash < host + 3)) return {};
    // Unescaping must come before `isPlain` sees the name: an escaped slash then shows up as a
    // real one and the name is refused.
    return unescapeUri(path.substr(slash + 1));
}

static std::string pictureFile(const std::string& name) { return "pictures/" + name; }
static std::string addressFile(const std::string& name) { return "picture_addresses/" + name; }

// The name is appended to a folder path, so a separator or a leading dot, as in "..", could lead
// out of that folder.
static bool isPlain(const std::string& name)
{
    return !name.empty() && name[0] != '.' && name.find_first_of("/\\") == std::string::npos;
}

static std::optional<std::string> keptBytes(const std::string& url)
{
    const std::string name = fileNameOf(url);
    // If another address with the same last part was kept later, the stored address differs and
    // the picture counts as not kept.
    if (!isPlain(name) || persistentFiles().read(addressFile(name)) != url) return std::nullopt;
    return persistentFiles().read(pictureFile(name));
}

static bool keep(const std::string& url, const std::string& bytes)
{
    const std::string name = fileNameOf(url);
    const Folder& files = persistentFiles();
    return isPlain(name) && files.write(addressFile(name), url) && files.write(pictureFile(name), bytes);
}

static Ref<Picture> pictureOf(const std::string& url, const std::string& bytes)
{
    return Picture::fromPixels(Picture::decodePixels(bytes), fileNameOf(url));
}

// None, and the file is gone, if it can't be decoded.
static Ref<Picture> keptPicture(const std::string& url)
{
    const auto bytes = keptBytes(url);
    if (!bytes) return nullptr;
    Ref<Picture> picture = pictureOf(url, *bytes);
    if (!picture) {
        // Both files go, so the next request finds no entry and turns to the network instead of
        // failing on the same bytes.
        persistentFiles().remove(pictureFile(fileNameOf(url)));
        persistentFiles().remove(addressFile(fileNameOf(url)));
    }
    return picture;
}

bool CUtils::IsCacheExists(const std::string& url) { return keptBytes(url).has_value(); }

// The two sizes have no effect on the result. `url` and `callback` are held by value because the
// routine still needs them after it has been suspended.
Routine CUtils::LoadPicture(std::string url, PictureReceiver callback, int, int, bool useCached)
{
    if (useCached) {
        if (Ref<Picture> kept = keptPicture(url)) {
            callback(kept);
            co_return;
        }
    }
    Transfer transfer = startTransfer({.url = url});
    co_await transfer;
    Ref<Picture> picture;
    if (transfer.reply().ok()) picture = pictureOf(url, transfer.reply().body);
    // Only a reply that could be decoded replaces the kept bytes. The picture is handed over even
    // if writing it fails.
    if (picture)
        keep(url, transfer.reply().body);
    else
        picture = keptPicture(url);
    if (picture) callback(picture);
}

// The bytes are stored without being decoded, so true does not mean that they form a picture;
// `keptPicture` finds that out later.
Routine CUtils::CachePicture(std::string url, std::function<void(bool)> result)
{
    Transfer transfer = startTransfer({.url = url});
    co_await transfer;
    const bool kept = transfer.reply().ok() && keep(url, transfer.reply().body);
    if (result) result(kept);
}

Ref<Picture> CUtils::CreateSprite(Picture& texture, int width, int height)
{
    return texture.region({0, 0, float(width), float(height)}, texture.name());
}

// The "g" after the question mark lets each option start with "&": id "42" with width 50 gives
// "/42/picture?g&width=50&redirect=false".
std::string CUtils::GetFacePictureURL(const std::string& facebookID, int width, int height,
                                      const std::string& type)
{
    std::string url = "/" + facebookID + "/picture?g";
    if (width > 0) url += "&width=" + toText(width);
    if (height > 0) url += "&height=" + toText(height);
    if (!type.empty()) url += "&type=" + type;
    return url + "&redirect=false";
}

// ---------------------------------------------------------------------------------------------- connection

static Routine askPage(std::function<void(int)> connectionListener)
{
    Transfer transfer = startTransfer({.url = networkAddresses().knownPage});
    co_await transfer;
    const HttpReply& reply = transfer.reply();
    // Failure is tested first, so a failed reply with an empty body gives 1, not 2.
    connectionListener(!reply.ok() ? 1 : reply.body.empty() ? 2 : 0);
}

static Routine askPageTwice(std::function<void()> onDisconnected)
{
    for (int attempt = 0; attempt < 2; attempt++) {
        // The pause before the second attempt keeps a short dropout from being reported; one good
        // reply ends the routine without a call.
        if (attempt > 0) co_await seconds(2);
        Transfer transfer = startTransfer({.url = networkAddresses().knownPage});
        co_await transfer;
        if (transfer.reply().ok()) co_return;
    }
    onDisconnected();
}

void CUtils::CheckConnection(Component& behaviour, std::function<void(int)> connectionListener)
{
    behaviour.startRoutine(askPage(std::move(connectionListener)));
}

void CUtils::CheckDisconnection(Component& behaviour, std::function<void()> onDisconnected)
{
    behaviour.startRoutine(askPageTwice(std::move(onDisconnected)));
}
