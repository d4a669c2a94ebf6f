/*
 * Wraps one stored preference in a typed object that keeps no value of its own. Each read and
 * write goes straight to the preferences under its key, so objects with the same key see the same
 * value. The type T picks the matching call at compile time.
 */
#pragma once

#include "core/storage/player_prefs_x.h"
#include "engine/storage/preferences.h"

#include <string>
#include <type_traits>
#include <vector>

// A preference that is read and written like a variable, and reaches the disk with the next flush:
//
//     static inline Saved<int> Reward{"LevelChallenge_Reward", 225};
//     Reward = Reward + 25;
template <class T> class Saved {
public:
    // The key is kept as a pointer, not copied, so it must outlive the object; a string literal
    // does.
    explicit Saved(const char* key, T otherwise = {}) : key(key), otherwise(std::move(otherwise)) {}

    T get() const
    {
        // Covers the two list types as well, whose getters below take no default.
        if (!preferences().has(key)) return otherwise;
        if constexpr (std::is_same_v<T, int>) return preferences().getInt(key, otherwise);
        if constexpr (std::is_same_v<T, bool>) return PlayerPrefsX::GetBool(key, otherwise);
        if constexpr (std::is_same_v<T, std::string>) return preferences().getText(key, otherwise);
        if constexpr (std::is_same_v<T, std::vector<int>>) return PlayerPrefsX::GetIntArray(key);
        if constexpr (std::is_same_v<T, std::vector<std::string>>) return PlayerPrefsX::GetStringArray(key);
    }
    operator T() const { return get(); }
    Saved& operator=(const T& value)
    {
        if constexpr (std::is_same_v<T, int>) preferences().setInt(key, value);
        if constexpr (std::is_same_v<T, bool>) PlayerPrefsX::SetBool(key, value);
        if constexpr (std::is_same_v<T, std::string>) preferences().setText(key, value);
        if constexpr (std::is_same_v<T, std::vector<int>>) PlayerPrefsX::SetIntArray(key, value);
        if constexpr (std::is_same_v<T, std::vector<std::string>>) PlayerPrefsX::SetStringArray(key, value);
        return *this;
    }
    // Copies the value of the other preference, not its key. The const members rule out the
    // assignment the compiler would otherwise supply.
    Saved& operator=(const Saved& other) { return *this = other.get(); }
    // Later reads give the default again.
    void forget() { preferences().remove(key); }

private:
    const char* const key;
    const T otherwise;
};
