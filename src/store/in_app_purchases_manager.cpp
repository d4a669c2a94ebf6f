/*
 * Makes the one shared manager on first use and counts it as initialized after Init, whatever the
 * key.
 */
#include "store/in_app_purchases_manager.h"

InAppPurchasesManager& InAppPurchasesManager::Instance()
{
    static InAppPurchasesManager manager;
    return manager;
}

void InAppPurchasesManager::Init(const std::string&)
{
    ready = true;
}
