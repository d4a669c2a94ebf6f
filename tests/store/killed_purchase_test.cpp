// Whenever the program ends, a purchase that was paid for is given exactly once.
#include "player/economy/promised_coins.h"
#include "store/purchase_proxy.h"
#include "tests/store/store_fixture.h"

#include <cstdio>
#include <sys/syscall.h>
#include <unistd.h>

namespace {

// Called whenever something has reached the disk: between two such moments there is nothing to be lost.
std::function<void()> reachedDisk;

int told(long result)
{
    // Copying syncs nothing, but let no listener hear of itself.
    if (const auto listener = std::exchange(reachedDisk, nullptr)) {
        listener();
        reachedDisk = listener;
    }
    return int(result);
}

} // namespace

// These take the place of the C library's, for SQLite too.
extern "C" int fsync(int file) { return told(syscall(SYS_fsync, file)); }
extern "C" int fdatasync(int file) { return told(syscall(SYS_fdatasync, file)); }
extern "C" int rename(const char* from, const char* to) noexcept
{
    return told(syscall(SYS_rename, from, to));
}

class KilledPurchaseTest : public StoreTest,
                           public testing::WithParamInterface<std::pair<const char*, int>> {};

TEST_P(KilledPurchaseTest, IsNeitherLostNorGivenTwice)
{
    const int before = coins(), worth = GetParam().second + 280;
    const std::string id = GetParam().first;
    PromisedCoins::note(id, 280, ""); // by an offer, on top of the pack
    std::vector<std::filesystem::path> moments;
    reachedDisk = [&] {
        moments.push_back(folder.path / std::to_string(moments.size()));
        std::filesystem::copy(dataFolder(), moments.back(), std::filesystem::copy_options::recursive);
    };
    PurchaseProxy::Purchase(id);
    frames(10);
    reachedDisk = nullptr;
    ASSERT_EQ(coins(), before + worth);
    ASSERT_GE(moments.size(), 5u);

    bool paid = false;
    for (const auto& moment : moments) {
        paid = paid ||
               Folder(moment).read("test_store.json").value_or("").find("productId") != std::string::npos;
        for (const char* start : {"first", "second"}) {
            begin(moment);
            EXPECT_EQ(coins(), before + (paid ? worth : 0))
                << moment.filename() << " at the " << start << " start";
            EXPECT_EQ(player->NumPurchase(), paid ? 1 : 0) << moment.filename();
            EXPECT_TRUE(Billing::instance().owned().empty()) << moment.filename();
        }
    }
    EXPECT_TRUE(paid);
}

INSTANTIATE_TEST_SUITE_P(Packages, KilledPurchaseTest,
                         testing::Values(std::pair("id_credits4", 2900), std::pair("id_removeAds1", 400),
                                         std::pair("id_starter_pack", 2900),
                                         std::pair("id_waterfall_3", 6300)));
