#pragma once

#include "engine/base/object.h"

#include <functional>
#include <memory>
#include <vector>

// An event (signal) with a list of callbacks that listen to it. Each listener is held with its owner and
// called in order of adding; a dead owner's listener is skipped. What is added during a call waits for the
// next one, what is removed is not called any more.
template <class... Args> class Event {
public:
    using Listener = std::function<void(Args...)>;

    void add(Object& owner, Listener listener)
    {
        entries.push_back(std::make_shared<Entry>(Entry{&owner, std::move(listener), true, nullptr}));
    }
    // `label.balance.add(*this, &CoinLabel::countUp)`
    template <class T, class Base, class... Taken>
    requires std::is_base_of_v<Base, T>
    void add(T& owner, void (Base::*method)(Taken...))
    {
        entries.push_back(std::make_shared<Entry>(Entry{&owner,
                                                        [target = &owner, method](Args... args) {
                                                            if constexpr (sizeof...(Taken) == 0)
                                                                (target->*method)();
                                                            else
                                                                (target->*method)(args...);
                                                        },
                                                        true, keyOf(method)}));
    }
    // Drops all earlier listeners.
    template <class T, class L> void assign(T& owner, L listener)
    {
        clear();
        add(owner, std::move(listener));
    }
    void remove(const Object& owner)
    {
        dropWhere([&](const Entry& e) { return e.owner == &owner; });
    }
    template <class T, class Base, class... Taken> void remove(const T& owner, void (Base::*method)(Taken...))
    {
        auto key = keyOf(method);
        dropWhere([&](const Entry& e) { return e.owner == &owner && e.key && *e.key == *key; });
    }
    bool has(const Object& owner) const
    {
        for (const auto& e : entries)
            if (e->owner == &owner) return true;
        return false;
    }
    void clear()
    {
        dropWhere([](const Entry&) { return true; });
    }
    bool empty() const
    {
        for (const auto& e : entries)
            if (e->owner) return false;
        return true;
    }

    void operator()(Args... args) const
    {
        auto snapshot = entries;
        for (const auto& e : snapshot)
            if (e->listed && e->owner) e->listener(args...);
        std::erase_if(entries, [](const auto& e) { return !e->owner; });
    }

private:
    struct Entry {
        Ref<Object> owner;
        Listener listener;
        bool listed;
        std::shared_ptr<std::string> key; // the bytes of the method pointer, so that it can be removed
    };
    mutable std::vector<std::shared_ptr<Entry>> entries;

    template <class M> static std::shared_ptr<std::string> keyOf(M method)
    {
        return std::make_shared<std::string>(reinterpret_cast<const char*>(&method), sizeof method);
    }
    template <class P> void dropWhere(P which)
    {
        std::erase_if(entries, [&](const auto& e) {
            if (!which(*e)) return false;
            e->listed = false;
            return true;
        });
    }
};
