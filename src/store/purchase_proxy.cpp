/*
 * Turns a package id into a purchase model and hands it to the app's purchases. The overload that
 * takes an id fills the model from the store's packs and passes it to the other, which sets the
 * sku and the purchase point. The intent to buy is tracked only after the purchase has been
 * accepted.
 */
#include "store/purchase_proxy.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "player/economy/store_config.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/analytics/tracking_component.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/windows/store_controller.h"

#include <algorithm>

static PurchaseModel emptyModel(const std::string& internalId)
{
    PurchaseModel model;
    model.InternalId = internalId;
    return model;
}

bool PurchaseProxy::Purchase(const std::string& internalId)
{
    PurchaseModel model = emptyModel(internalId);
    const auto packs = LVStoreController::RetrievePurchasePacks();
    const auto pack =
        std::find_if(packs.begin(), packs.end(), [&](auto& each) { return each.InternalId == internalId; });
    // An id that is in none of these packs goes on with a model that holds the id alone.
    if (pack != packs.end()) PurchaseModel::Translate(*pack, model);
    return Purchase(std::move(model));
}

bool PurchaseProxy::Purchase(PurchaseModel model)
{
    if (model.Credits() != 0) {
        logWarning("Tried to make a purchase on purchase procy w/ a non-empty purchase model. This would "
                   "cause credits "
                   "to be unexpectedly doubled.");
        model.AddReward("credits", -model.Credits());
    }
    model.Sku =
        GetPurchasePrefix() + App::Configuration()->storeConfig->GetSku(model.InternalId).value_or("");
    // A point that the caller has put into the model wins over the one noted last.
    if (model.TrackerPurchasePoint == TrackerPurchasePoints::Unknown) model.TrackerPurchasePoint = point;
    TrackingComponent::setCurrentIntent(AppPauseIntent::Transaction);
    // Copied before the model is moved away, since the tracking below still needs it.
    const std::string id = model.InternalId;
    if (!App::Purchases()->Purchase(std::move(model), "PurchaseProxy")) return false;
    App::Tracker()->track(Events::PURCHASE_INTENT, Json::object({{"sku", id}}));
    return true;
}

bool PurchaseProxy::PurchaseRemoveAds(const std::string& internalId)
{
    PurchaseModel model = emptyModel(internalId);
    model.AddInstruction(PurchaseCommands::Show_Remove_Ads_Message);
    return Purchase(std::move(model));
}
