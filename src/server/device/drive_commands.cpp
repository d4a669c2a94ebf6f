// How the test driver steers what lies outside the app: the network, and the platform's own classes.
#include "engine/device/plugin.h"
#include "engine/drive/driver.h"
#include "engine/net/http.h"
#include "server/api/network_threading_handler.h"

// Registers three driver commands that change the network's state, set or list plugin calls, and
// plant a waiting link. Each checks its words first and returns a message when they don't fit, or
// an empty text when it has done its work.
static const DriveCommand networkSwitch{
    "network", "on|off|slow", [](const std::vector<std::string>& words, std::ostream&) -> std::string {
        const std::string how = words.empty() ? "" : words[0];
        if (how != "on" && how != "off" && how != "slow") return "network on, off or slow";
        // Both switches are set every time, so the modes exclude each other: "slow" also ends a
        // cut, and "on" clears both.
        networkCut = how == "off";
        NetworkThreadingHandler::HackThrottle = how == "slow";
        return "";
    }};

static const DriveCommand pluginAnswers{
    "plugin",
    "CLASS METHOD TEXT: what a class of the platform answers from now on; without a text: how it was called",
    [](const std::vector<std::string>& words, std::ostream& out) -> std::string {
        Plugin* found = words.empty() ? nullptr : Plugin::instance("com.brassfinch.plugins." + words[0]);
        if (!found) return "there is no such class";
        // Three words set an answer. Two list the calls of that one method, and one lists all
        // calls of the class, a line each with tabs before the arguments.
        if (words.size() > 2) {
            found->answer(words[1], words[2]);
            return "";
        }
        for (const Plugin::Call& call : found->calls) {
            if (words.size() == 2 && call.method != words[1]) continue;
            out << call.method;
            for (const std::string& argument : call.arguments) out << '\t' << argument;
            out << '\n';
        }
        return "";
    }};

static const DriveCommand waitingLink{
    "link", "TEXT: a link that waits for the app when it comes to the front",
    [](const std::vector<std::string>& words, std::ostream&) -> std::string {
        if (words.empty()) return "link needs a text";
        // DeeplinkPlugin::GetAction asks this same method, so the text passes through
        // DeeplinkAction like a real link.
        Plugin::instance("com.brassfinch.plugins.DeeplinkPlugin")->answer("getAction", words[0]);
        return "";
    }};
