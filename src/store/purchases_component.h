#pragma once

#include "app/app_component.h"
#include "store/in_app_purchases_manager.h"

// Connects the app to the platform's store.
class PurchasesComponent : public AppComponent {
public:
    using AppComponent::AppComponent;

    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override { InAppPurchasesManager::Instance().Init(""); }
};
