#pragma once

#include <any>
#include <string>
#include <string_view>
#include <type_traits>

class Component;

// The dispatch of a message: a call by name on its way through the components of an object. Each component
// offers its methods to it:
//
//     void receivers(Receivers& on) override
//     {
//         Base::receivers(on);
//         on("OnServerSync", &CoinLabel::countUp);   // without or with the value that was sent
//     }
//
// A method that takes a value of another type than the one sent is passed over with a warning.
class Receivers {
public:
    Receivers(std::string_view name, const std::any& value, Component& component)
        : name(name), value(value), component(component)
    {}

    template <class C, class R> void operator()(const char* offered, R (C::*method)())
    {
        if (!found && name == offered) {
            found = true;
            (static_cast<C&>(component).*method)();
        }
    }
    template <class C, class R, class A> void operator()(const char* offered, R (C::*method)(A))
    {
        if (found || name != offered) return;
        if (const auto* given = std::any_cast<std::decay_t<A>>(&value)) {
            found = true;
            (static_cast<C&>(component).*method)(*given);
        } else {
            mismatched = true;
        }
    }
    // Whether a method of this name was there and has run.
    bool done() const { return found; }
    bool wrongValue() const { return mismatched && !found; }

private:
    std::string_view name;
    const std::any& value;
    Component& component;
    bool found = false, mismatched = false;
};

namespace detail {
// Texts travel as std::string whatever they were written as.
template <class V> std::any boxed(V&& value)
{
    if constexpr (std::is_convertible_v<V, std::string_view> && !std::is_same_v<std::decay_t<V>, std::string>)
        return std::string(std::string_view(value));
    else
        return std::any(std::forward<V>(value));
}
} // namespace detail
