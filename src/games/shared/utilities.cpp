/*
 * Holds the helpers the grid games share for JSON and CSV text, screen and pointer queries, scene
 * objects, file search, hashing and calls to the host activity. Many pass straight on to the
 * engine. The ones with logic of their own are the JSON writer, where `written` walks a value and
 * leaves its strings to `quoted`, the file search, which calls itself for subfolders, and the
 * resizing of object lists. The free function at the end carries a position from the gameplay
 * camera to the camera of a window's canvas.
 */
#include "games/shared/utilities.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/hash.h"
#include "engine/base/values/text.h"
#include "engine/device/plugin.h"
#include "engine/draw/canvas.h"
#include "engine/ui/input.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace WordSearch {

static std::string quoted(const std::string& text, bool escape)
{
    // The JSON writer escapes the content and puts one quote at each end; those two are cut off
    // and replaced by the chosen kind. With `escape`, word comes out as \"word\", eight
    // characters.
    const std::string json = Json(text).write(), quote = escape ? "\\\"" : "\"";
    return quote + json.substr(1, json.size() - 2) + quote;
}

// Calls itself for nested values, so {"a":[1,null]} with `escape` becomes {\"a\":[1,null]}. Each
// part yields at least one character, so an empty `text` reliably means that no comma is due yet.
static std::string written(const Json& data, bool escape)
{
    if (data.isNull()) return "null";
    if (data.isText()) return quoted(data.toText(), escape);
    std::string text;
    if (data.isObject()) {
        for (const auto& [key, value] : data.members())
            text += (text.empty() ? "" : ",") + quoted(key, escape) + ":" + written(value, escape);
        return "{" + text + "}";
    }
    if (data.isArray()) {
        for (const Json& item : data.items()) text += (text.empty() ? "" : ",") + written(item, escape);
        return "[" + text + "]";
    }
    return data.write();
}

std::string Utilities::ConvertToJsonString(const Json& data, bool escape)
{
    // Only a null at the top gives an empty text; inside an object or array it is written as null.
    return data.isNull() ? "" : written(data, escape);
}

std::vector<std::vector<std::string>> Utilities::ParseCSVFile(const std::string& contents, char delimiter)
{
    // The types are spelled out because the compiler cannot deduce them from a lambda handed over
    // as a std::function.
    return Map<std::string, std::vector<std::string>>(split(contents, "\n"), [&](const std::string& line) {
        return split(line, std::string(1, delimiter));
    });
}

double Utilities::SystemTimeInMilliseconds() { return systemMilliseconds(); }

// ---------------------------------------------------------------------------------------- screen and hands

Camera* Utilities::mainCamera() { return Camera::main(); }

float Utilities::WorldWidth()
{
    const Camera* camera = mainCamera();
    // With a half height of 5 and an aspect of 0.5 the view is 10 high and 5 wide. Without a
    // camera the answer is 0.
    return camera ? 2 * camera->halfHeight * camera->aspect() : 0;
}

float Utilities::WorldHeight()
{
    const Camera* camera = mainCamera();
    return camera ? 2 * camera->halfHeight : 0;
}

float Utilities::XScale() { return Screen::size().x / 1080; }

float Utilities::YScale() { return Screen::size().y / 1920; }

Vec2 Utilities::MousePosition() { return Input::touches() ? Input::pointer() : Vec2(); }

bool Utilities::MouseDown()
{
    return Input::mousePressed() || (Input::touches() && Input::touchPhase() == TouchPhase::Began);
}

bool Utilities::MouseUp()
{
    return Input::mouseReleased() || (Input::touches() && Input::touchPhase() == TouchPhase::Ended);
}

bool Utilities::MouseNone() { return !Input::mouseHeld() && !Input::touches(); }

// --------------------------------------------------------------------------------------- objects and files

int Utilities::GCD(int a, int b)
{
    // Counting down makes the first common divisor the greatest: 12 and 18 are tried from 12 and
    // stop at 6. If the smaller number is 1 or less the loop is skipped.
    for (int d = std::min(a, b); d > 1; d--)
        if (a % d == 0 && b % d == 0) return d;
    return 1;
}

Canvas* Utilities::GetCanvas(const SceneObject& object)
{
    // The search starts at the parent, so a canvas on the object itself does not count.
    return object.parent() ? Canvas::of(*object.parent()) : nullptr;
}

void Utilities::SetLayer(SceneObject& object, const std::string& layer, bool applyToChildren)
{
    object.setLayer(layer, applyToChildren);
}

void Utilities::DestroyAllChildren(SceneObject& parent)
{
    const auto children = parent.children();
    for (size_t i = children.size(); i-- > 0;) children[i]->destroy();
}

std::optional<std::filesystem::path> Utilities::FindFile(const std::string& fileName,
                                                         const std::filesystem::path& directory)
{
    std::error_code failed;
    std::vector<std::filesystem::path> folders;
    // With the error code a folder that cannot be opened counts as empty instead of throwing.
    // Subfolders are only gathered here, so a match directly in this folder wins over one further
    // down.
    for (const auto& entry : std::filesystem::directory_iterator(directory, failed)) {
        if (entry.is_directory(failed))
            folders.push_back(entry.path());
        else if (entry.path().stem() == fileName)
            return entry.path();
    }
    for (const auto& folder : folders)
        if (auto found = FindFile(fileName, folder)) return found;
    return {};
}

std::string Utilities::CalculateMD5Hash(const std::string& input) { return hashHex(Hash::Md5, input); }

std::vector<Ref<SceneObject>>& Utilities::SyncList(int count, const Template& made, SceneObject& parent,
                                                   std::vector<Ref<SceneObject>>& list)
{
    while (int(list.size()) < count) list.emplace_back(made.copy(&parent));
    // Surplus objects go from the end, so going from five to three keeps the first three. The
    // lower bound of 0 stops a negative count from popping an empty list, and an empty reference
    // is dropped without a destroy call.
    for (; int(list.size()) > std::max(count, 0); list.pop_back())
        if (list.back()) list.back()->destroy();
    return list;
}

void Utilities::PrintList(const std::vector<std::string>& list) { logLine(join(list, ", ")); }

static const PluginStandIn activity{Utilities::hostActivity, [](Plugin&) {}};

std::string Utilities::CallExternalAndroid(const std::string& method, std::vector<std::string> args)
{
    Plugin* host = Plugin::instance(hostActivity);
    // Without a host the answer is an empty text, which the typed overload in the header then
    // tries to convert.
    return host ? host->callWith(method, std::move(args)) : "";
}

} // namespace WordSearch

Vec2 GetPositionInCurrentCanvas(const SceneObject& window, const Transform& thing)
{
    const Vec2 place = thing.position().xy();
    const Canvas* canvas = Canvas::of(window);
    const Camera *from = LVWindowManager::gameplayCamera(), *to = canvas ? canvas->shownBy() : nullptr;
    // The screen is the common ground of the two cameras: the place becomes a screen point through
    // one and a world point through the other. If either is missing, the place comes back
    // unchanged.
    return from && to ? to->screenToWorld(from->worldToScreen(place)) : place;
}
