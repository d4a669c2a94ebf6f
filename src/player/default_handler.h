#pragma once

#include "core/consumable.h"
#include "core/mono_singleton.h"
#include "engine/base/values/decimal.h"

#include <string>

class Json;
class Player;

// What all handlers can do, whatever they handle.
class HandlerBase : public Component {
public:
    // Kinds of packages, as the server and the store name them.
    static constexpr const char* CREDITS = "credits";
    static constexpr const char* SUBSCRIPTION = "subscription";
    static constexpr const char* SALE = "sale";

    Ref<::Player> Player();
    // Only credits change anything; the other kinds belong to other products.
    void RewardPlayer(Consumable theType, const Decimal& amount, const std::string& sourceOfReward);
    Decimal GetTotalAmountByPackage(const Json& packageDictionary, const std::string& packageType);
    Json GetPackage(const std::string& id);

    // Nothing in the game uses these.
    static constexpr const char* POWERUPS = "powerups";
    static constexpr const char* KEYS = "keys";
    static constexpr const char* EGGS = "eggs";
    static constexpr const char* POWERSPINS = "powerspin";
    static constexpr const char* COUPONS = "coupon";
    static constexpr const char* BUNDLES = "bundle";
    static constexpr const char* SPECIAL = "special";
    static constexpr const char* COUPON_FIRST_TIME = "first_time";
    static constexpr const char* COUPON_BOGO = "bogo";
    static constexpr const char* COUPON_DISCOUNT = "discount";
    static constexpr const char* COUPON_BONUS = "bonus";
    static constexpr const char* COUPON_SPECIAL = "special";
    void RewardPlayer(Consumable theType, int amount);

protected:
    // The handler's set-up. It runs only on one that `Instance` has just made, not on one placed in a scene.
    virtual void AwakeLogic() {}

private:
    Ref<::Player> player;
};

// Base of the handlers that answer the server and the store. `Instance()` finds the handler or makes it, but
// neither any more once the app quits.
template <class T> class DefaultHandler : public HandlerBase {
public:
    static Ref<T> Instance()
    {
        if (detail::isLive(_Instance) || !detail::mayCreateSingletons()) return _Instance;
        const std::string type = detail::singletonName(typeid(T));
        auto found = findObjects<T>();
        if (found.size() > 1) {
            D::LogClientError(DFilters::dev::NA, DFilters::DEFAULT, nullptr, type, " found: ", found.size());
            for (size_t i = 0; i < found.size(); i++)
                D::LogClientError(DFilters::dev::NA, DFilters::DEFAULT, &found[i]->object(), "instances[", i,
                                  "] = ", found[i]->name());
        }
        if (!found.empty()) _Instance = found.back();
        if (!_Instance) {
            T& made = SceneObject::create("[HANDLER] " + type + " (self-generated)").template add<T>();
            _Instance = &made;
            static_cast<DefaultHandler&>(made).AwakeLogic();
        }
        return _Instance;
    }

private:
    inline static Ref<T> _Instance;
};
