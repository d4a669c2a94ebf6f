#pragma once

#include <fmt/format.h>

#include <functional>
#include <map>
#include <string>
#include <vector>

// A class that the platform offers to the app, such as the one that shares a text. It is found by its full
// name, and its methods are called by theirs, with texts in and a text out. On a computer a stand-in takes
// its place; tests and the test driver can change its answers, take it away and read what was asked of it.
class Plugin {
public:
    using Arguments = std::vector<std::string>;
    using Method = std::function<std::string(const Arguments&)>;
    struct Call {
        std::string method;
        Arguments arguments;
    };

    // Null when the platform has no such class.
    static Plugin* instance(const std::string& className);

    // `arguments` are written as texts. A method that nobody answers gives an empty text.
    template <class... A> std::string call(const std::string& method, const A&... arguments)
    {
        return callWith(method, {fmt::format("{}", arguments)...});
    }
    std::string callWith(const std::string& method, Arguments arguments);

    // How the platform's side is made.
    void answer(const std::string& method, Method method_);
    void answer(const std::string& method, std::string text);
    std::vector<Call> calls; // the latest hundred, newest last

    static void remove(const std::string& className);
    static void resetAll(); // back to the stand-ins

private:
    std::map<std::string, Method> methods;
};

// Declares the plugin that a class name stands for on a computer:
//     static const PluginStandIn sharing{"org.example.Share",
//                                        [](Plugin& plugin) { plugin.answer("share", "yes"); }};
struct PluginStandIn {
    PluginStandIn(const std::string& className, std::function<void(Plugin&)> fill);
};
