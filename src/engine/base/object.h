#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

class Object;

// The control block of weak references (Ref). It outlives its object, so that references can tell that the
// object is gone. Main thread only.
struct Life {
    bool alive = true;
    int references = 0; // Refs that point here
    bool owned = true;  // the object still exists in memory
};

// Base of all that a Ref can point at: scene objects, components, scenes, and the assets they share.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // Never used twice while the program runs; later objects have higher numbers.
    int64_t id() const { return number; }
    virtual std::string name() const { return {}; }
    // How many references point here: an asset that nobody refers to can be let go.
    int references() const { return life->references; }

protected:
    // From now on every reference reads as none, though the memory is released later.
    void endLife() { life->alive = false; }

private:
    template <class T> friend class Ref;
    Life* life;
    int64_t number;
};

// The exception that an empty Ref throws: its target is gone or was never set. The frame loop catches it,
// writes an error line and goes on with the next hook: one faulty component must not end a player's game.
class MissingReference : public std::logic_error {
public:
    explicit MissingReference(const char* type);
};

// A pointer to an object that somebody else owns, safe to store: once the object is gone it is empty. Ask
// `if (ref)` before you use one that may be; an empty one throws.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* to) { set(to); }
    Ref(T& to) { set(&to); }
    Ref(const Ref& o) { take(o.life, o.target); }
    Ref(Ref&& o) noexcept : life(o.life), target(o.target) { o.life = nullptr, o.target = nullptr; }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& o) { set(o.get()); }
    ~Ref() { drop(); }

    Ref& operator=(const Ref& o)
    {
        if (this != &o) {
            Life* old = life;
            take(o.life, o.target);
            release(old);
        }
        return *this;
    }
    Ref& operator=(Ref&& o) noexcept
    {
        std::swap(life, o.life);
        std::swap(target, o.target);
        return *this;
    }

    T* get() const { return life && life->alive ? target : nullptr; }
    T* operator->() const { return &need(); }
    T& operator*() const { return need(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Ref& o) const { return get() == o.get(); }
    bool operator==(const T* o) const { return get() == o; }
    bool operator==(std::nullptr_t) const { return get() == nullptr; }

private:
    template <class U> friend class Ref;
    Life* life = nullptr;
    T* target = nullptr;

    void set(T* to) { to ? take(static_cast<const Object*>(to)->life, to) : take(nullptr, nullptr); }
    void take(Life* of, T* to)
    {
        life = of;
        target = to;
        if (life) life->references++;
    }
    void drop() { release(life); }
    static void release(Life* of)
    {
        if (of && --of->references == 0 && !of->owned) delete of;
    }
    T& need() const
    {
        if (T* there = get()) return *there;
        throw MissingReference(typeid(T).name());
    }
};

// Lets a Ref be the key of a hash map, by the address of its target.
template <class T> struct std::hash<Ref<T>> {
    size_t operator()(const Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};

// "CoinLabel" for a CoinLabel; with `qualified`, its namespace stands before it.
std::string typeName(const std::type_info& type, bool qualified = false);
template <class T> std::string typeName() { return typeName(typeid(T)); }
