/*
 * Builds the one object that holds the special purchase handlers, the waterfall sale and, if the
 * configuration enables it, the subscription manager.
 */
#include "store/store_managers.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/scene/template.h"
#include "player/economy/store_config.h"
#include "store/offers/waterfall_sale.h"
#include "store/special/special_purchase_manager.h"
#include "store/subscription/subscription_manager.h"

void addStoreManagers()
{
    // The purchase manager stands for the whole set: once it exists, a further call adds nothing.
    if (SpecialPurchaseManager::Instance()) return;
    buildTogether([] {
        SceneObject& object = SceneObject::create("Store managers");
        object.add<SpecialPurchaseManager>();
        object.add<StarterPackPurchaseHandler>();
        object.add<WaterfallPurchaseHandler>();
        object.add<PowerSpinPurchaseHandler>();
        object.add<GeneralPurchaseFailedHandler>();
        object.add<LVWaterfallSaleManager>();
        // Read just once, here, so the configuration must be loaded before this function is
        // called.
        if (App::Configuration()->storeConfig->SubscriptionsEnabled) object.add<LVSubscriptionManager>();
    });
}
