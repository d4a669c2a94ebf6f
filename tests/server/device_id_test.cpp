/*
 * Tests the device's id, time zone, locale and short names, with plugin answers set by hand.
 * Plugins, preferences, the TZ variable and the device's description are shared by the process, so
 * TearDown resets the plugins, and the tests that change TZ or the device put them back
 * themselves.
 */
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"
#include "server/device/device_id_plugin.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

class DeviceIdTest : public testing::Test {
protected:
    void TearDown() override { Plugin::resetAll(); }

    static void answer(const std::string& method, const std::string& text)
    {
        Plugin::instance("com.brassfinch.plugins.DeviceIdPlugin")->answer(method, text);
    }
};

TEST_F(DeviceIdTest, AnIdOfItsOwnOrAKeptRandomOne)
{
    LogCapture log; // the preferences are in memory only
    answer("getDeviceId", "12ab");
    EXPECT_EQ(DeviceIdPlugin::GetDeviceId(), "an-12ab");
    // Forgets what the call above may have kept, so that the loop starts without an id.
    preferences().remove("player_cached_uia");
    // Neither answer is taken as an id. A random one replaces it: "uia-" and 12 more characters,
    // 16 in all, which stays the same until its preference is removed.
    for (const char* useless : {"9774d56d682e549c", ""}) {
        answer("getDeviceId", useless);
        const std::string id = DeviceIdPlugin::GetDeviceId();
        EXPECT_EQ(id.size(), 16u);
        EXPECT_EQ(id.substr(0, 4), "uia-");
        EXPECT_EQ(DeviceIdPlugin::GetDeviceId(), id);
        preferences().remove("player_cached_uia");
        EXPECT_NE(DeviceIdPlugin::GetDeviceId(), id);
    }
}

TEST_F(DeviceIdTest, WithoutThePlatformsClassesFallbacksAnswer)
{
    for (const char* name :
         {"DeviceIdPlugin", "AdIdPlugin", "DeviceProperties", "gcm.RemoteNotificationPlugin"})
        Plugin::remove("com.brassfinch.plugins." + std::string(name));
    EXPECT_EQ(DeviceIdPlugin::GetGoogleAdId(), "NA");
    EXPECT_EQ(DeviceIdPlugin::GetClientVersion(), "1.0");
    EXPECT_EQ(DeviceIdPlugin::GetMacAddress(), "");
    EXPECT_EQ(DeviceProperties::LocaleFromDevice(), "en-US");
    EXPECT_EQ(DeviceProperties::notificationToken(), "");
}

TEST_F(DeviceIdTest, TheTimeZoneIsInWholeHours)
{
    const char* before = std::getenv("TZ");
    // Copied, because setenv() may make the pointer from getenv() invalid.
    const std::string zone = before ? before : "";
    const std::pair<const char*, int> zones[] = {
        {"AAA-5:30", 6}, {"BBB2:30", -2}, {"CCC-4:30", 4}, {"UTC0", 0}};
    for (const auto& [name, hours] : zones) {
        setenv("TZ", name, 1);
        tzset();
        EXPECT_EQ(DeviceIdPlugin::GetTimeZone(), hours) << name;
    }
    // A variable that was not set is removed again, since an empty TZ is not the same as none.
    before ? setenv("TZ", zone.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST_F(DeviceIdTest, ShortFormsOfModelAndSystem)
{
    const Device before = device();
    device().model = "Maker XY-100";
    device().system = "Android OS 9 / API-28";
    EXPECT_EQ(DeviceProperties::SimpleDeviceModel(), "XY-100");
    EXPECT_EQ(DeviceProperties::SimpleOSVersion(), "9");
    device().system = "Two words";
    // There is no third word to take as the version, so the whole text comes back.
    EXPECT_EQ(DeviceProperties::SimpleOSVersion(), "Two words");
    device() = before;
}

}
