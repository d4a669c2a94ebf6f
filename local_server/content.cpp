// The page that tells the app it is online, the settings of the minigames ("minigames.json", a section for
// each), and the files that the app downloads: bundles and pictures. They lie in the data folder:
// "bundles/NAME" (for a version of its own "bundles/vN/NAME") and "pictures/NAME".
#include "game_server.h"

#include <fstream>
#include <sstream>

namespace game_server {

static Reply file(const std::filesystem::path& path, const std::string& type)
{
    std::ifstream stream(path, std::ios::binary);
    if (!stream) return Reply::notFound();
    std::stringstream text;
    text << stream.rdbuf();
    return {200, text.str(), type};
}

static std::string pictureType(const std::string& name)
{
    std::string ending = name.substr(name.rfind('.') + 1);
    return ending == "jpg" || ending == "jpeg" ? "image/jpeg" : "image/" + ending;
}

Reply GameServer::picture(const std::string& name) const
{
    return !folder.empty() && name.find("..") == std::string::npos
               ? file(folder / "pictures" / name, pictureType(name))
               : Reply::notFound();
}

void GameServer::addContentRoutes()
{
    http.route("GET", "/ping", [](const Request&) { return Reply{200, "online", "text/plain"}; });

    http.route("GET", "/lorvanes/{version}/{bundle}", [this](const Request& request) {
        if (request.parts[1].find("..") != std::string::npos ||
            request.parts[0].find("..") != std::string::npos)
            return Reply::notFound();
        std::filesystem::path own = folder / "bundles" / request.parts[0] / request.parts[1];
        return file(std::filesystem::exists(own) ? own : folder / "bundles" / request.parts[1],
                    "application/octet-stream");
    });

    http.route("GET", "/mg/iq/{name}", [this](const Request& request) { return picture(request.parts[0]); });
    http.route("GET", "/api/mini/knobs", [this](const Request&) {
        return Reply::json(
            {{"success", true}, {"data", {{"knobs", configuration("minigames.json", Json::object())}}}});
    });
    http.route("GET", "/pictures/{name}",
               [this](const Request& request) { return picture(request.parts[0]); });
}

}
