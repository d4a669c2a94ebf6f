/*
 * Reports an auto pilot session and its screenshots to a server. Each request goes through post,
 * which starts exchange as a routine and hands the reply to a callback. CreateSession stores the
 * id that the later requests send along, AddScreenshot queues pictures, and SendScreenshots
 * uploads one of them per call, the oldest first.
 */
#include "debug/auto_pilot/auto_pilot_request.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/net/http.h"
#include "server/device/device_id_plugin.h"

#include <utility>
#include <vector>

namespace {
const char* const formType = "application/x-www-form-urlencoded";

std::string form(const std::vector<std::pair<std::string, std::string>>& fields)
{
    std::string text;
    // Gives "sessionId=7&branch=master" for two fields. Only the values are escaped, so a name
    // must not contain "&" or "=".
    for (const auto& [name, value] : fields)
        text += (text.empty() ? "" : "&") + name + "=" + escapeUriValue(value);
    return text;
}

// A part of a form whose fields stand between boundaries.
std::string part(const std::string& head, const std::string& content)
{
    // The boundary word also stands in the content type and in the closing line that
    // SendScreenshots writes, and all three have to match. The empty line ends the head of the
    // part.
    return "--lorvane\r\nContent-Disposition: form-data; " + head + "\r\n\r\n" + content + "\r\n";
}
}

void AutoPilotRequest::post(const std::string& path, const std::string& type, std::string body,
                            std::function<void(const HttpReply&)> then)
{
    if (auto self = Instance())
        self->startRoutine(self->exchange(server + path, type, std::move(body), std::move(then)));
}

// The parameters are taken by value because the routine outlives the call to post, and references
// could dangle after the wait.
Routine AutoPilotRequest::exchange(std::string url, std::string type, std::string body,
                                   std::function<void(const HttpReply&)> then)
{
    HttpRequest request;
    request.url = std::move(url);
    request.method = "POST";
    request.body = std::move(body);
    request.headers = {{"Content-Type", type}};
    Transfer transfer = startTransfer(request);
    co_await transfer;
    if (!transfer.reply().ok()) logError(transfer.reply().error);
    // Runs after a failure too, so each callback has to check the reply itself where that matters.
    then(transfer.reply());
}

void AutoPilotRequest::CreateSession(std::function<void(SceneObject*)> callback, SceneObject* sender)
{
    // A session that is already known is used again, and the callback runs at once, without a
    // request.
    if (!sessionId.empty()) return callback(sender);
    const bool developer = CompanyDevices::Instance().CompanyDevice();
    post("/session/start", formType,
         form({{"device", DeviceProperties::DeviceModel()},
               {"branch", "master"},
               {"os", DeviceProperties::Platform()},
               {"autopilotProfile", "SCREENSHOOTER"},
               {"deviceProfile", developer ? "BLACKLISTED" : "WHITELISTED"}}),
         [callback = std::move(callback), sender = Ref<SceneObject>(sender)](const HttpReply& reply) {
             // After a failure the callback is not called and sessionId stays empty, so a later
             // call tries again.
             if (!reply.ok()) return;
             sessionId = reply.body;
             // Pictures queued before this session must not be sent under its id.
             screenshots.clear();
             logLine("AutoPilot session: " + sessionId);
             callback(sender.get());
         });
}

void AutoPilotRequest::AddScreenshot(const std::string& png, const std::string& machine)
{
    logLine("AutoPilot screenshots: " + toText(int(screenshots.size())));
    screenshots.push_back({png, machine});
}

void AutoPilotRequest::SendScreenshots()
{
    logLine("AutoPilot screenshots: " + toText(int(screenshots.size())));
    if (screenshots.empty()) return;
    const Screenshot oldest = std::move(screenshots.front());
    screenshots.pop_front();
    // Raised before the request starts, so that the reply's false comes last. The reply clears it
    // whether or not it succeeded, since watchUpload would otherwise go on for ever.
    uploading = true;
    post("/screenshot/new", "multipart/form-data; boundary=lorvane",
         part("name=\"file\"; filename=\"screenshot\"\r\nContent-Type: image/png", oldest.png) +
             part("name=\"sessionId\"", sessionId) + part("name=\"machine\"", oldest.machine) +
             "--lorvane--\r\n",
         [](const HttpReply&) { uploading = false; });
    if (auto self = Instance()) self->startRoutine(self->watchUpload());
}

Routine AutoPilotRequest::watchUpload()
{
    while (uploading) {
        logLine("AutoPilot is uploading");
        co_await seconds(1);
    }
}

void AutoPilotRequest::StopSession(std::function<void()> callback)
{
    post("/session/end", formType, form({{"sessionId", sessionId}, {"branch", "master"}}),
         [callback = std::move(callback)](const HttpReply& reply) {
             if (!reply.ok()) return;
             // CreateSession asks for a new session only while this is empty, so the body of the
             // reply decides what its next call does.
             sessionId = reply.body;
             logLine("AutoPilot session ended");
             callback();
         });
}
