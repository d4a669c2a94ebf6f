#pragma once

#include "engine/base/json/json.h"
#include "engine/base/object.h"

#include <string>

class NetworkThreadingHandler;

// Listener for the result of a purchase that was made through the host page.
class PagePurchaseBridge {
public:
    virtual ~PagePurchaseBridge() = default;

    // Nothing in the game uses this.
    virtual void OnPurchaseResponse(const std::string& result) = 0;
};

// The bridge to the web page that the app runs in, when it runs in a browser: functions of the page that the
// app calls, and the two by which the page answers.
class HostPageBridge {
public:
    static void Purchase(const std::string& packageTag, PagePurchaseBridge* fbPurchaseBridge);

    static PagePurchaseBridge* fbPurchaseBridge;

    // Nothing in the game uses these.
    static void Send(const std::string& url, const std::string& requestType, const Json& data,
                     Ref<NetworkThreadingHandler> threadHandler);
    static void CopyToClipboard(const std::string& text);
    static void Receive(const std::string& data, Ref<NetworkThreadingHandler> threadHandler);
    static void Consume(const std::string& result);

private:
    static std::string CreateThreadingHandler();
    static std::string generateThreadName(int length);
};

// The app's other calls to the web page that it runs in, beside those of HostPageBridge.
class WebPageBridge {
public:
    static void OpenUrl(const std::string& url, const std::string& text,
                        const std::string& title); // in a new tab
};
