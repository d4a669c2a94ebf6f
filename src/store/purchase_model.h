#pragma once

#include <string>

// One package that can be bought.
class PurchaseModel {
public:
    std::string InternalId;
    float SalePrice = 0;     // US dollars
    std::string Instruction; // what the purchase does beside crediting coins: "NO_ADS", "GOLDEN_TICKET" …
};
