#pragma once

#include "engine/base/main_thread.h"
#include "engine/device/billing.h"
#include "engine/storage/files.h"
#include "player/economy/store_config.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/pipeline/purchases_handler.h"
#include "store/purchase_proxy.h"
#include "store/store_managers.h"
#include "tests/engine/storage/temporary_folder.h"
#include "tests/player/player_fixture.h"

// A player with the whole way of a purchase, and the platform's store at its end.
class StoreTest : public PlayerTest {
protected:
    TemporaryFolder folder;

    StoreTest()
    {
        App::Configuration()->load(App::Game());
        Billing::instance().answer = Billing::Answer::Buy;
        Billing::instance().canConsume = true;
        begin(folder.path / "data");
    }
    // The program starts with what an earlier run left there.
    void begin(const std::filesystem::path& data)
    {
        frames(5); // nothing of the earlier run is under way any more
        useDataFolder(data);
        restart();
        App::Purchases()->CurrentPurchase().reset();
        PurchasesHandler::Instance();
        addStoreManagers();
        App::Purchases()->Init("test");
        askStore();
    }
    void askStore()
    {
        App::Purchases()->QueryInventory(App::Configuration()->storeConfig->GetSkus());
        frames(10);
    }
    void frames(int count)
    {
        for (int i = 0; i < count; i++) {
            runMainThreadWork();
            world.step(1 / 60.f);
        }
    }
    bool buy(const std::string& id)
    {
        const bool begun = PurchaseProxy::Purchase(id);
        frames(10);
        return begun;
    }
    int coins() const { return player->credits().toInt(); }
};
