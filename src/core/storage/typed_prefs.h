/*
 * Turns typed values into the ints and texts that Entries can keep. Arrays of numbers, vectors and
 * colours go through setArray, which copies their memory into 32-bit numbers for ArrayBlock to
 * encode, and come back through getArray, which undoes both steps. Single vectors, rotations and
 * colours take the same path as a short array of floats, while a flag is an int and lists of flags
 * have a packed form. The class has no state of its own, and the overloads with a default ask
 * Entries whether the key exists before they read.
 */
#pragma once

#include "core/util/array_block.h"
#include "engine/base/log.h"

#include <cstring>
#include <string>
#include <vector>

// Preferences of more types than the store knows: flags, points, colours, arrays. Reading never fails: what
// is missing gives the default, what is damaged an empty array and an error line. Setters answer false when
// they have refused a value.
//
// `Entries` says how an entry is kept: plainly (PlayerPrefsX) or sealed (CryptoPlayerPrefsX).
template <class Entries> class TypedPrefs {
public:
    using Text = const std::string&;
    template <class Item> using Items = std::vector<Item>;

    // The comma runs the setter and then gives true, as a single flag is never refused.
    static bool SetBool(Text name, bool value) { return Entries::setInt(name, value ? 1 : 0), true; }
    static bool GetBool(Text name, bool defaultValue = false)
    {
        // Only 1 counts as true; an entry with another number gives false, not the default.
        return Entries::has(name) ? Entries::getInt(name) == 1 : defaultValue;
    }

    static bool SetIntArray(Text key, const Items<int>& array) { return setArray(key, array); }
    static Items<int> GetIntArray(Text key) { return getArray<int>(key); }

    // Nothing in the game uses these.
    static bool SetFloatArray(Text key, const Items<float>& array) { return setArray(key, array); }
    static bool SetVector2Array(Text key, const Items<Vec2>& array) { return setArray(key, array); }
    static bool SetVector3Array(Text key, const Items<Vec3>& array) { return setArray(key, array); }
    static bool SetQuaternionArray(Text key, const Items<Quaternion>& array) { return setArray(key, array); }
    static bool SetColorArray(Text key, const Items<Color>& array) { return setArray(key, array); }
    static Items<float> GetFloatArray(Text key) { return getArray<float>(key); }
    static Items<Vec2> GetVector2Array(Text key) { return getArray<Vec2>(key); }
    static Items<Vec3> GetVector3Array(Text key) { return getArray<Vec3>(key); }
    static Items<Quaternion> GetQuaternionArray(Text key) { return getArray<Quaternion>(key); }
    static Items<Color> GetColorArray(Text key) { return getArray<Color>(key); }
    // A vector of bool packs its flags and offers no array of them to copy, so setArray can't
    // serve it.
    static bool SetBoolArray(Text key, const Items<bool>& boolArray)
    {
        if (refusedEmpty(key, boolArray.empty(), "bool")) return false;
        Entries::setText(key, ArrayBlock::writeBools(boolArray));
        return true;
    }
    static Items<bool> GetBoolArray(Text key)
    {
        return Entries::has(key) ? ArrayBlock::readBools(key, Entries::getText(key)) : Items<bool>();
    }
    static Items<bool> GetBoolArray(Text key, bool byDefault, int size)
    {
        return Entries::has(key) ? GetBoolArray(key) : Items<bool>(size_t(std::max(size, 0)), byDefault);
    }
    // A single value is kept as an array of floats.
    static bool SetVector2(Text key, Vec2 value) { return setArray<float>(key, floats(value)); }
    // The entry gets the type Float, so GetVector3 can't read what SetVector3Array wrote, not even
    // a single item.
    static bool SetVector3(Text key, Vec3 value) { return setArray<float>(key, floats(value)); }
    static bool SetQuaternion(Text key, Quaternion value) { return setArray<float>(key, floats(value)); }
    static bool SetColor(Text key, Color value) { return setArray<float>(key, floats(value)); }
    static Vec2 GetVector2(Text key) { return value<Vec2>(key, {}); }
    static Vec3 GetVector3(Text key) { return value<Vec3>(key, {}); }
    static Quaternion GetQuaternion(Text key) { return value<Quaternion>(key, {}); }
    static Color GetColor(Text key) { return value<Color>(key, {0, 0, 0, 0}); }
    static Vec2 GetVector2(Text key, Vec2 byDefault)
    {
        // The given default doesn't cover a damaged entry: that one comes back as Vec2's own
        // initial value.
        return Entries::has(key) ? GetVector2(key) : byDefault;
    }
    static Vec3 GetVector3(Text key, Vec3 byDefault)
    {
        return Entries::has(key) ? GetVector3(key) : byDefault;
    }
    static Quaternion GetQuaternion(Text key, Quaternion byDefault)
    {
        return Entries::has(key) ? GetQuaternion(key) : byDefault;
    }
    static Color GetColor(Text key, Color byDefault) { return Entries::has(key) ? GetColor(key) : byDefault; }
    // `size` copies of the default when there is no entry.
    static Items<int> GetIntArray(Text key, int byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    static Items<float> GetFloatArray(Text key, float byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    static Items<Vec2> GetVector2Array(Text key, Vec2 byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    static Items<Vec3> GetVector3Array(Text key, Vec3 byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    static Items<Quaternion> GetQuaternionArray(Text key, Quaternion byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    static Items<Color> GetColorArray(Text key, Color byDefault, int size)
    {
        return getArray(key, byDefault, size);
    }
    // Says in the log what kind of array the entry holds.
    static void ShowArrayType(Text key)
    {
        if (auto type = ArrayBlock::typeOf(Entries::getText(key)))
            logLine(key + " is a " + ArrayBlock::nameOf(*type) + " array");
    }

protected:
    template <class Item> static bool setArray(Text key, const Items<Item>& array)
    {
        using Form = ArrayBlock::Form<Item>;
        if (refusedEmpty(key, array.empty(), ArrayBlock::nameOf(Form::type))) return false;
        // Two Vec3 make six numbers, which is 24 bytes of memory; with the type byte the block has
        // 25.
        std::vector<std::uint32_t> numbers(array.size() * Form::count);
        // The copies here and in getArray take four bytes for each number, so an item with padding
        // or an extra member must not compile.
        static_assert(sizeof(Item) == 4 * Form::count);
        // The bits are copied unchanged, so floats come back exactly. An empty vector may have a
        // null data pointer, which memcpy must not get even for 0 bytes.
        if (!array.empty()) std::memcpy(numbers.data(), array.data(), 4 * numbers.size());
        Entries::setText(key, ArrayBlock::write(Form::type, numbers));
        return true;
    }
    template <class Item> static Items<Item> getArray(Text key)
    {
        using Form = ArrayBlock::Form<Item>;
        if (!Entries::has(key)) return {};
        auto numbers = ArrayBlock::read(key, Entries::getText(key), Form::type, Form::count);
        // read has already checked that the numbers divide evenly into items; if it gave none, the
        // array stays empty.
        Items<Item> array(numbers ? numbers->size() / Form::count : 0);
        if (!array.empty())
            std::memcpy(static_cast<void*>(array.data()), numbers->data(), 4 * numbers->size());
        return array;
    }
    template <class Item> static Items<Item> getArray(Text key, Item byDefault, int size)
    {
        return Entries::has(key) ? getArray<Item>(key) : Items<Item>(size_t(std::max(size, 0)), byDefault);
    }

private:
    // Entries decides whether empty arrays are allowed: the plain store takes them, while for the
    // sealed one an error is logged and the former entry is left alone.
    static bool refusedEmpty(Text key, bool empty, Text type)
    {
        if (!empty || Entries::takesEmptyArrays) return false;
        logError("The " + type + " array cannot have 0 entries when setting " + key);
        return true;
    }
    // Only for types that are nothing but four-byte floats in a row: a Vec3 gives three numbers.
    template <class Value> static Items<float> floats(const Value& value)
    {
        Items<float> numbers(sizeof(Value) / 4);
        std::memcpy(numbers.data(), &value, sizeof(Value));
        return numbers;
    }
    // A stored array that is too short leaves the fallback whole, not half overwritten. Of a
    // longer one the first numbers count, so a colour read as Vec2 gives its first two.
    template <class Value> static Value value(Text key, Value otherwise)
    {
        const auto numbers = getArray<float>(key);
        if (numbers.size() >= sizeof(Value) / 4)
            std::memcpy(static_cast<void*>(&otherwise), numbers.data(), sizeof(Value));
        return otherwise;
    }
};
