#pragma once

#include "engine/base/json/json.h"

#include <vector>

class PurchaseModel;

// The VIP levels of paying players: what each needs and gives. Row i is level i. Nothing in the game uses it.
class VipEconomy {
public:
    static constexpr int currentVersion = 3;
    static const std::vector<Json>& GetVipConfiguration(int version);
    static const std::vector<Json>& GetVipConfigurationDecimal(int version);
};

// The package whose effect on the player's VIP level is being looked at. Nothing in the game uses it.
class VipPreviewer {
public:
    static void NewPackSelected(const PurchaseModel* pack);
    static const PurchaseModel* LastSelectedPack();
};
