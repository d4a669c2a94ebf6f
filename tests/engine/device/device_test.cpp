#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/storage/files.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gtest/gtest.h>

namespace {

TEST(Device, IdsBelongToTheirDataFolder)
{
    const TemporaryFolder folder;
    useDataFolder(folder.path / "a");
    const std::string first = deviceId();
    EXPECT_EQ(first.size(), 16u);
    EXPECT_EQ(deviceId(), first);
    // A new folder must give a new id, so the id cannot be kept in memory alone without regard to
    // the folder.
    useDataFolder(folder.path / "b");
    EXPECT_NE(deviceId(), first);
    device().id = "chosen";
    EXPECT_EQ(deviceId(), "chosen");
    // The chosen id is global and would otherwise reach later tests.
    device().id.clear();
}

TEST(Device, LocaleNames)
{
    // The encoding after the dot is dropped and the underscore becomes a hyphen. "C" names no
    // language and falls back to en-US.
    EXPECT_EQ(localeFromSystemName("es_MX.UTF-8"), "es-MX");
    EXPECT_EQ(localeFromSystemName("es"), "es");
    EXPECT_EQ(localeFromSystemName("C.UTF-8"), "en-US");
    EXPECT_EQ(localeFromSystemName(""), "en-US");
}

TEST(Device, OpensOnlyAddressesForPeople)
{
    LogCapture log;
    // The list is global, so it is emptied for the count below to hold.
    openedAddresses.clear();
    EXPECT_TRUE(openAddress("https://example.com/a?b=$(c)"));
    for (const char* refused : {"file:///etc/passwd", "--help", "/bin/sh", ""})
        EXPECT_FALSE(openAddress(refused)) << refused;
    // The one entry is the https address; the refused ones must leave no trace here.
    EXPECT_EQ(openedAddresses.size(), 1u);
}

TEST(Plugin, AnswersAreSetRemovedAndRestored)
{
    // Static, because the plugin is set up from this again after resetAll().
    static const PluginStandIn standIn{"test.Greeter", [](Plugin& plugin) {
                                           plugin.answer("greet", [](const Plugin::Arguments& arguments) {
                                               return "Hello " + arguments.at(0);
                                           });
                                       }};
    // The number reaches the answer as the text "5".
    EXPECT_EQ(Plugin::instance("test.Greeter")->call("greet", 5), "Hello 5");
    Plugin::instance("test.Greeter")->answer("greet", "Go away");
    EXPECT_EQ(Plugin::instance("test.Greeter")->call("greet", "Ann"), "Go away");
    // Calls are recorded with their arguments even when the answer is a fixed text.
    EXPECT_EQ(Plugin::instance("test.Greeter")->calls.back().arguments, Plugin::Arguments{"Ann"});
    // A function without an answer gives an empty text and does not fail.
    EXPECT_EQ(Plugin::instance("test.Greeter")->call("sing"), "");
    Plugin::remove("test.Greeter");
    EXPECT_EQ(Plugin::instance("test.Greeter"), nullptr);
    // Brings back the removed plugin with its first answer, so "Go away" is forgotten.
    Plugin::resetAll();
    EXPECT_EQ(Plugin::instance("test.Greeter")->call("greet", "Ann"), "Hello Ann");
    EXPECT_EQ(Plugin::instance("test.Nobody"), nullptr);
}

}
