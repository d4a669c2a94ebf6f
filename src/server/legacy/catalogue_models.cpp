/*
 * Turns the raw JSON of two older catalogues into lists that a caller can walk. The store model
 * groups its items by section and fills gaps with defaults; the power-up model takes its types
 * from the keys of the data, and its other methods build on that list.
 */
#include "server/legacy/catalogue_models.h"

#include "engine/base/random.h"

std::map<std::string, std::vector<StoreItem>> StoreItemsModel::getPacks() const
{
    struct Section {
        const char *kind, *name, *sprite;
    };
    // Each row holds the key in the data, the section's name in the result and the sprite for
    // items that name none.
    static constexpr Section sections[] = {{"CoinPack", COINS, "coin_pack"},
                                           {"KeyPack", KEYS, "key_pack"},
                                           {"PowerUpPack", POWERUPS, "powerup_pack"},
                                           {"Dauber", DAUBERS, "dauber"}};
    std::map<std::string, std::vector<StoreItem>> packs;
    for (const Section& section : sections) {
        // Creates the section before reading items, so one without items is there with an empty
        // list.
        std::vector<StoreItem>& items = packs[section.name];
        for (const auto& [key, item] : mainDataSource[section.kind].members())
            items.push_back({item["name"].toText(key), item["sprite"].toText(section.sprite),
                             item["price"].toDecimal(), item["count"].toInt(), item["amount"].toInt()});
    }
    return packs;
}

Json StoreItemsModel::getDauber(const std::string& name) const { return mainDataSource["Dauber"][name]; }

const std::vector<std::string> PowerItemsModel::powerups{"pu2x", "pu3x", "pu4x", "pu5x"};

std::vector<std::string> PowerItemsModel::getTypes() const
{
    std::vector<std::string> types;
    // "version" lies beside the types in the same object and is not one of them.
    for (const auto& [key, value] : mainDataSource.members())
        if (key != "version") types.push_back(key);
    return types;
}

std::vector<Json> PowerItemsModel::GetAll() const
{
    std::vector<Json> all;
    for (const std::string& type : getTypes()) all.push_back(mainDataSource[type]);
    return all;
}

Json PowerItemsModel::GetPowerupDefinition(const std::string& type) const
{
    return type == "version" ? Json() : mainDataSource[type];
}

std::vector<std::string> PowerItemsModel::GetSample(int count) const
{
    std::vector<std::string> types = getTypes();
    sharedRandom().shuffle(types);
    // Of 3 types, a count of 5 gives all 3 and -1 gives none. A negative count must be raised to 0
    // before the cast, which would make it huge.
    types.resize(std::min(types.size(), size_t(std::max(count, 0))));
    return types;
}
