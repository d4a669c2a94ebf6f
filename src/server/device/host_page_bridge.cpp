/*
 * Carries calls to the host page and takes its answers back. Requests and purchases go out
 * together with the name of a scene object that bears a NetworkThreadingHandler. Receive passes an
 * answer to the handler's request, and Consume passes a purchase result to the listener that
 * Purchase remembered.
 */
#include "server/device/host_page_bridge.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/plugin.h"
#include "server/api/network_threading_handler.h"

PagePurchaseBridge* HostPageBridge::fbPurchaseBridge = nullptr;

// Without the page's class the call is dropped silently, and the caller gets no sign of it.
static void callPage(const std::string& function, Plugin::Arguments arguments)
{
    if (Plugin* page = Plugin::instance("window.HostPageBridge"))
        page->callWith(function, std::move(arguments));
}

std::string HostPageBridge::generateThreadName(int length)
{
    static const std::string letters = "0123456789abcdefghijklmnopqrstuvwxyz";
    std::string name = "nthread_";
    for (int i = 0; i < length; i++) name += letters[size_t(sharedRandom().range(0, int(letters.size())))];
    return name;
}

std::string HostPageBridge::CreateThreadingHandler()
{
    const std::string name = generateThreadName(16);
    SceneObject::create(name).add<NetworkThreadingHandler>();
    return name;
}

void HostPageBridge::Send(const std::string& url, const std::string& requestType, const Json& data,
                          Ref<NetworkThreadingHandler> threadHandler)
{
    const std::string text = data.write();
    const std::string name = generateThreadName(16);
    // The handler's object takes the very name that the page is given below; the two must stay the
    // same.
    threadHandler->object().setName(name);
    if (threadHandler->Request && threadHandler->Request->logging)
        logLine("SEND(" + requestType + "). Json sent is: " + text);
    callPage("Send", {url, requestType, text, name});
}

void HostPageBridge::Receive(const std::string& data, Ref<NetworkThreadingHandler> threadHandler)
{
    // An answer without a handler, or for a handler without a request, is ignored.
    if (!threadHandler || !threadHandler->Request) return;
    if (threadHandler->Request->logging) logLine("RECEIVE. Json received is: " + data);
    threadHandler->Request->finalize(data);
}

void HostPageBridge::Purchase(const std::string& packageTag, PagePurchaseBridge* bridge)
{
    // Stored before the page is called, so an answer finds its listener. There is one place for
    // it: a second purchase replaces the first listener. The pointer isn't owned, so the listener
    // must live until the result is in.
    fbPurchaseBridge = bridge;
    callPage("Purchase", {packageTag, CreateThreadingHandler()});
}

void HostPageBridge::Consume(const std::string& result)
{
    if (fbPurchaseBridge) fbPurchaseBridge->OnPurchaseResponse(result);
}

void HostPageBridge::CopyToClipboard(const std::string& text) { callPage("CopyToClipboard", {text}); }

void WebPageBridge::OpenUrl(const std::string& url, const std::string& text, const std::string& title)
{
    callPage("OpenUrl", {url, text, title});
}
