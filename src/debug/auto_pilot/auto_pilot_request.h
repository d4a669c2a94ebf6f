#pragma once

#include "core/mono_singleton.h"

#include <deque>
#include <functional>
#include <string>

struct HttpReply;

// Reports a run of the auto pilot to a service that keeps its pictures. Nothing in the game uses it.
class AutoPilotRequest : public MonoSingletonSelfGenerating<AutoPilotRequest> {
public:
    enum AUTOPILOT_PROFILE { SCREENSHOOTER = 0 };
    enum DEVICE_PROFILE { BLACKLISTED = 0, WHITELISTED = 1 };
    static inline std::string server; // "https://…", without a "/" at its end

    static void CreateSession(std::function<void(SceneObject*)> callback, SceneObject* sender);
    static void AddScreenshot(const std::string& png, const std::string& machine);
    static void SendScreenshots(); // the oldest one
    static void StopSession(std::function<void()> callback);

    static bool Uploading() { return uploading; }
    static void setUploading(bool on) { uploading = on; }
    static const std::string& SessionId() { return sessionId; }
    static size_t waiting() { return screenshots.size(); }

private:
    struct Screenshot {
        std::string png, machine;
    };
    static inline std::deque<Screenshot> screenshots;
    static inline std::string sessionId;
    static inline bool uploading = false;

    static void post(const std::string& path, const std::string& type, std::string body,
                     std::function<void(const HttpReply&)> then);
    Routine exchange(std::string url, std::string type, std::string body,
                     std::function<void(const HttpReply&)> then);
    Routine watchUpload();
};
