/*
 * Starts the purchases manager when the app comes up. It hands over the store setting, the logging
 * choice and the ids on sale, then asks for the inventory a little later through a timer.
 */
#include "store/pipeline/purchases_component.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "core/client_log.h"
#include "core/company_devices.h"
#include "core/util/timers.h"
#include "player/economy/store_config.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/store_managers.h"

PurchasesComponent::PurchasesComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "PurchasesComponent";
}

std::string PurchasesComponent::storeSetting()
{
    const ApplicationConfig& app = *App::Configuration()->appConfig;
    const bool mainStore = app.Key("androidPlatform") == "google";
    // A missing key becomes an empty string, with which GooglePurchasesBridge::init leaves billing
    // unstarted.
    return app.Key(mainStore ? "googlePlayKey" : "cloudzillaKey").value_or("");
}

void PurchasesComponent::initializeOnMainThread()
{
    Log("InitPurchasing!");
    addStoreManagers();
    InAppPurchasesManager& purchases = *App::Purchases();
    purchases.Init(storeSetting());
    purchases.setLogging(CompanyDevices::Instance().CompanyDevice());
    purchases.SetPurchaseables(App::Configuration()->storeConfig->GetIds());
    AsyncExecution::Instance()->Async(QueryInventory, 2);
}

void PurchasesComponent::QueryInventory()
{
    const StoreConfig& store = *App::Configuration()->storeConfig;
    // The store is asked by SKU, while the rest of the app works with internal ids;
    // StoreConfig::GetId leads back from one to the other when a purchase completes.
    const auto& skus = store.GetSkus();
    App::Purchases()->Log("SKUS " + PrettyPrint::printJSON(toJson(skus)));
    App::Purchases()->Log("IDS " + PrettyPrint::printJSON(toJson(store.GetIds())));
    App::Purchases()->QueryInventory(skus);
}
