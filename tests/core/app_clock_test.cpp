/*
 * Checks the app's clock, which can be shifted for testing, and the test of whether a device
 * belongs to the company. The fixture stops the system time at a known moment and reloads an empty
 * offset, so each case begins unshifted. The device answer sits in static fields that outlive a
 * case; the cases overwrite it and the destructor clears it along with the offset and the fake
 * time.
 */
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "server/device/device_id_plugin.h"

#include <gmock/gmock.h>

namespace {
struct ReadyCounter : Component {
    int count = 0;
    void receivers(Receivers& on) override { on("OnDeferredReady", &ReadyCounter::heard); }
    void heard() { count++; }
};

struct AppClock : testing::Test {
    World world;
    LogCapture log; // the store isn't open
    AppClock()
    {
        setSystemTime({2026, 3, 1, 12, 30});
        preferences().remove("DebugTimeDateCheat");
        DateTimeCheat::LoadSeconds();
    }
    ~AppClock() override
    {
        DateTimeCheat::ResetDateStatic();
        CompanyDevicesHelper::cached = false;
        followRealTime();
    }
    void developer(bool is) { CompanyDevicesHelper::cached = true, CompanyDevicesHelper::cachedValue = is; }
};
} // namespace

TEST_F(AppClock, MovesOnDeveloperDevicesOnly)
{
    preferences().setInt("DebugTimeDateCheat", 86400);
    // The offset is loaded once and held, but the device check counts when the time is asked for:
    // the same 86400 seconds give 0 and then one day.
    DateTimeCheat::LoadSeconds();
    developer(false);
    EXPECT_EQ(DateTimeCheat::UtcNow(), systemUtcNow());
    EXPECT_EQ(DateTimeCheat::Seconds(), 0);
    developer(true);
    EXPECT_EQ(DateTimeCheat::UtcNow(), systemUtcNow().addDays(1));
    EXPECT_EQ(DateTimeCheat::Today(), systemLocalNow().addDays(1).date());
}

TEST_F(AppClock, KeepsAndTellsItsOffset)
{
    developer(true);
    auto& counter = SceneObject::create("counter").add<ReadyCounter>();
    NotificationCenter::DefaultCenter().AddObserver(counter, "OnDeferredReady");
    // With false the new offset is stored but nobody is notified.
    DateTimeCheat::AddDaysStatic(-1, false);
    EXPECT_EQ(preferences().getInt("DebugTimeDateCheat"), -86400);
    EXPECT_EQ(counter.count, 0);
    DateTimeCheat::AddDaysStatic(30000, true); // beyond what the offset holds
    // 30000 days are 2,592,000,000 seconds, so the sum stops at the largest 32-bit number instead
    // of wrapping.
    EXPECT_EQ(DateTimeCheat::AdjustedSeconds(), 2147483647);
    EXPECT_EQ(counter.count, 1);
    DateTimeCheat::ResetDateStatic();
    EXPECT_FALSE(preferences().has("DebugTimeDateCheat"));
    EXPECT_EQ(counter.count, 2);
}

TEST(CompanyDevices, AreKnownByTheirId)
{
    CompanyDevices lists;
    // Clearing the flag first forces a new comparison with the lists.
    auto asked = [&] { return CompanyDevicesHelper::cached = false, lists.CompanyDevice(); };
    lists.allowedAddresses = {{"", "a device without an address is nobody"}};
    EXPECT_FALSE(asked());
    lists.deviceIds = {{DeviceIdPlugin::GetDeviceId(), "this one"}};
    EXPECT_FALSE(lists.CompanyDevice()); // the first answer stays
    EXPECT_TRUE(asked());
    // Upper case no longer matches, as ids are compared exactly.
    lists.deviceIds[0].id = toUpper(lists.deviceIds[0].id);
    EXPECT_FALSE(asked());
    CompanyDevicesHelper::cached = false;
}
