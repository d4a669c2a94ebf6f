/*
 * Keeps one table of plugins by class name. `PluginStandIn` registers a function that fills a
 * plugin, `instance` builds the plugin with it at the first request, and `callWith` notes each
 * call and looks up its answer.
 */
#include "engine/device/plugin.h"

#include <memory>

namespace {

struct Entry {
    std::function<void(Plugin&)> fill;
    std::unique_ptr<Plugin> plugin;
    bool removed = false;
};

std::map<std::string, Entry>& entries()
{
    // Made at first use, because static `PluginStandIn` objects in other files may register before
    // this file's own statics exist.
    static std::map<std::string, Entry> all;
    return all;
}

}

Plugin* Plugin::instance(const std::string& className)
{
    auto found = entries().find(className);
    if (found == entries().end() || found->second.removed) return nullptr;
    Entry& entry = found->second;
    if (!entry.plugin) {
        entry.plugin = std::make_unique<Plugin>();
        entry.fill(*entry.plugin);
    }
    return entry.plugin.get();
}

std::string Plugin::callWith(const std::string& method, Arguments arguments)
{
    calls.push_back({method, arguments});
    if (calls.size() > 100) calls.erase(calls.begin());
    auto found = methods.find(method);
    if (found == methods.end()) return "";
    Method answering = found->second; // it may replace itself
    return answering(arguments);
}

void Plugin::answer(const std::string& method, Method answering) { methods[method] = std::move(answering); }

void Plugin::answer(const std::string& method, std::string text)
{
    methods[method] = [text = std::move(text)](const Arguments&) { return text; };
}

void Plugin::remove(const std::string& className) { entries()[className].removed = true; }

void Plugin::resetAll()
{
    for (auto& [name, entry] : entries()) {
        // Pointers that `instance` gave out earlier dangle from here on.
        entry.plugin.reset();
        // `remove` may have made an entry for a name that has no filler; it stays removed, as
        // calling an empty function would throw.
        entry.removed = !entry.fill;
    }
}

PluginStandIn::PluginStandIn(const std::string& className, std::function<void(Plugin&)> fill)
{
    entries()[className].fill = std::move(fill);
}
