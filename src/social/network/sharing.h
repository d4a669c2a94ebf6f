#pragma once

#include "core/mono_singleton.h"
#include "presentation/widgets/my_button.h"

#include <functional>
#include <string>

// Sharing: the platform's ways to send something to friends. A picture is a file; none is an empty text.
class SharePlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.SharePlugin";

    static void Share(const std::string& text, const std::string& url, const std::string& subject,
                      const std::string& emailBody, const std::string& imgPath = {});
    static void SendEmail(const std::string& subject, const std::string& emailBody, const std::string& url,
                          const std::string& imgPath = {});
    static void SendSMS(const std::string& text, const std::string& url);

    // Nothing in the game uses this.
    static void CopyToClipBoard(const std::string& text, const std::string& label);
};

// The host of a page on our servers; outside production "-stage" follows its first part.
std::string hostForBuild(const std::string& host);

// Shares screenshots of the game. In the default edition the link beside them describes the level: its
// letters and some of its words, those that aren't found yet masked.
class LVScreenshotter : public MonoSingletonSelfGenerating<LVScreenshotter> {
public:
    std::string tex; // the last screenshot, as PNG
    std::function<void()> OnScreenshotTaken;

    void TakeScreenshot() { DoTakeScreenshot(true); }
    void DoTakeScreenshot(bool share) { startRoutine(capture(share)); }
    void ClearScreenshot() { tex = {}; }
    static void ShareDefault(); // a packaged picture
    static std::string urlShare();
    static std::string CurrentLevelLink();

    // Nothing in the game uses this.
    void TakeQuickScreenShot() { DoTakeScreenshot(false); }

private:
    Routine capture(bool shared);
};

// The button that shares a screenshot. It sits beside a networked button.
class LVScreenshotButton : public MyButton {
public:
    void onCreate() override;

private:
    void HandleConnectionClick(bool connected);
};
