#pragma once

#include "server/sync/data_model.h"

#include <map>
#include <string>
#include <vector>

// Catalogues of an older store, each a dictionary of items by their kind and name.

// One pack of the legacy store catalogue. Nothing in the game uses it.
struct StoreItem {
    std::string name, sprite;
    Decimal price;
    int count = 0, amount = 0;
};

// The legacy store catalogue as a data model of the server: packs of coins, keys and power-ups, and daubers.
// Today's store goes by PackagesManager instead. Nothing in the game uses it.
class StoreItemsModel : public DefaultModel {
public:
    static constexpr const char* COINS = "Coin Packs";
    static constexpr const char* KEYS = "Key Packs";
    static constexpr const char* POWERUPS = "PowerUp Packs";
    static constexpr const char* DAUBERS = "Daubers";

    using DefaultModel::DefaultModel;
    std::map<std::string, std::vector<StoreItem>> getPacks() const; // by section
    Json getDauber(const std::string& name) const;
};

// The legacy catalogue of power-ups as a data model of the server: their types and definitions.
class PowerItemsModel : public DefaultModel {
public:
    static const std::vector<std::string> powerups;

    using DefaultModel::DefaultModel;

    // Nothing in the game uses these.
    std::vector<Json> GetAll() const;
    std::vector<std::string> getTypes() const;
    Json GetPowerupDefinition(const std::string& type) const;
    std::vector<std::string> GetSample(int count) const; // random types, each at most once
};
