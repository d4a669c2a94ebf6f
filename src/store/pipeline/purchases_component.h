#pragma once

#include "app/app_component.h"

// Connects the app to the platform's store when it starts.
class PurchasesComponent : public AppComponent {
public:
    PurchasesComponent(std::string gameName, std::string sceneObjectName);

    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
    static std::string storeSetting(); // what the platform's billing starts with

private:
    static void QueryInventory();
};
