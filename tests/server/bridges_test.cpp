/*
 * Tests three links between the game and its platform: the deep link plugin, the list of plugin
 * observers and the bridge to the host page. Prepared answers stand in for the platform, and the
 * tests read back the arguments that the code passed to the plugins. Plugins are looked up by name
 * and outlive a single call, so the first test resets them when it is done.
 */
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "engine/scene/world.h"
#include "server/api/network_threading_handler.h"
#include "server/device/deeplink_plugin.h"
#include "server/device/host_page_bridge.h"
#include "server/device/plugin_observers.h"

#include <gmock/gmock.h>

namespace {

using ObserverType = PluginObserverManager::ObserverType;

TEST(DeeplinkPlugin, ReadsTheWaitingLink)
{
    LogCapture log;
    Plugin* plugin = Plugin::instance("com.brassfinch.plugins.DeeplinkPlugin");
    // No answer has been prepared for getAction yet, which counts as no link.
    EXPECT_FALSE(DeeplinkPlugin::GetAction().IsValidAction());
    const std::string encoded = DeeplinkAction::Base64ForUrlEncode(R"({"scene":"Game?"})");
    plugin->answer("getAction", Json::object({{"identifier", "x1"}, {"action", encoded}}).write());
    EXPECT_EQ(DeeplinkPlugin::GetAction().identifier, "x1");
    EXPECT_EQ(DeeplinkPlugin::GetAction().decodedAction, R"({"scene":"Game?"})");
    // The encoded text alone, without the JSON object and its identifier, is accepted too.
    plugin->answer("getAction", encoded);
    EXPECT_TRUE(DeeplinkPlugin::GetAction().IsValidAction());
    DeeplinkPlugin::NotifyActionConsumed("x1");
    EXPECT_EQ(plugin->calls.back().arguments, Plugin::Arguments{"x1"});
    EXPECT_TRUE(log.has(LogLevel::Warning, "DeeplinkPlugin. Notify action [x1] as consumed"));
    // Without the plugin the getters fall back to an invalid action and an empty text.
    Plugin::remove("com.brassfinch.plugins.DeeplinkPlugin");
    EXPECT_FALSE(DeeplinkPlugin::GetAction().IsValidAction());
    EXPECT_EQ(DeeplinkPlugin::GetMoreGamesReferal(), "");
    Plugin::resetAll();
}

// Reports itself as working and initialized, so that the services in the test differ just in type
// and name.
struct Service : PluginObserver {
    ObserverType type;
    std::string name;
    Service(ObserverType type, std::string name) : type(type), name(std::move(name)) {}
    ObserverType getType() const override { return type; }
    std::string pluginName() const override { return name; }
    std::string errorMessage() const override { return name + " is fine"; }
    bool isWorking() const override { return true; }
    bool isInitialized() const override { return true; }
};

TEST(PluginObservers, AreListedByTheirType)
{
    World world;
    Service services[] = {{ObserverType::Tracker, "t"},
                          {ObserverType::AdNetwork, "a"},
                          {ObserverType::TrackerAndAdNetwork, "both"},
                          {ObserverType::PurchaseBridge, "p"}};
    const auto observers = PluginObserverManager::Instance();
    for (Service& service : services) observers->AddObserver(service);
    const auto names = [&](ObserverType type) {
        std::string all;
        // The names come sorted, not in the order of adding: "both" was added after "t" but is
        // listed before it.
        for (const auto& [name, message] : observers->Status(type)) all += name + " ";
        return all;
    };
    EXPECT_EQ(names(ObserverType::Tracker), "both t ");
    EXPECT_EQ(names(ObserverType::AdNetwork), "a both ");
    EXPECT_EQ(names(ObserverType::PurchaseBridge), "p ");
}

struct Buyer : PagePurchaseBridge {
    std::string result;
    void OnPurchaseResponse(const std::string& text) override { result = text; }
};

TEST(HostPageBridge, CarriesRequestsAndPurchases)
{
    static const PluginStandIn page{"window.HostPageBridge", [](Plugin&) {}};
    World world;
    Json reply;
    auto request = std::make_shared<JsonRequest>(
        "http://x/y", "/y", "POST", [&](const std::string&, const Json& got) { reply = got; },
        Json::object({{"a", 1}}), 10, false);
    auto& driver = SceneObject::create("driver").add<NetworkThreadingHandler>();
    request->threadHandler = driver;
    // Sends the request through the page instead of over the network once the driver executes it.
    request->onExecute = [&] { request->bridgeExecute(); };
    driver.Request = request;
    for (int i = 0; i < 3; i++) world.step(0.02f);
    const Plugin::Call& call = Plugin::instance("window.HostPageBridge")->calls.back();
    // The body travels as JSON text, and the driver's name goes along as the last argument.
    EXPECT_EQ(call.arguments, (Plugin::Arguments{"http://x/y", "POST", R"({"a":1})", driver.name()}));
    // The page's answer is handed to the driver, and the request's callback has run by the end of
    // the next step.
    HostPageBridge::Receive(R"({"ok":true})", driver);
    world.step(0.02f);
    EXPECT_EQ(reply.write(), R"({"ok":true})");

    Buyer first, second;
    // A result that comes while no purchase is open has no effect on the later ones.
    HostPageBridge::Consume("nobody waits");
    HostPageBridge::Purchase("coins", &first);
    HostPageBridge::Purchase("coins", &second);
    HostPageBridge::Consume("paid");
    // Joined, the two results are "paid" once, so exactly one buyer was told. Which one is left
    // open.
    EXPECT_EQ(first.result + second.result, "paid");
    // The buyers are locals, so the static pointer must not keep pointing at one of them after the
    // test.
    HostPageBridge::fbPurchaseBridge = nullptr;
}

}
