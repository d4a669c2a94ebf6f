#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <variant>

struct sqlite3;

// The key-value store in which the app keeps its settings and small states. An entry is an integer, a float
// or a text; writing it as another type replaces it, reading it as another gives the default.
//
//     preferences().setInt("player_level", 12);
//     preferences().setText("player_credits", balance.text());
//     preferences().flush();
//
// Changes live in memory until flush writes them all in one step. Whatever happens to the program, the next
// start finds the state of the last flush. So write together what belongs together, then flush: a reward and
// the progress that earned it.
//
// A store that can't be read is set aside under another name and reported, and the app starts with an empty
// one. While nothing can be written (a full disk, a missing right) the changes stay in memory and wait for
// the next flush.
class Preferences {
public:
    Preferences() = default; // in memory only, until it is opened
    ~Preferences();
    Preferences(const Preferences&) = delete;
    Preferences& operator=(const Preferences&) = delete;

    void open(const std::filesystem::path& file); // forgets what was there before
    void close();                                 // without a flush

    void setInt(std::string_view key, int value) { set(key, value); }
    void setFloat(std::string_view key, float value) { set(key, value); }
    void setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }
    int getInt(std::string_view key, int fallback = 0) const { return get(key, fallback); }
    float getFloat(std::string_view key, float fallback = 0) const { return get(key, fallback); }
    std::string getText(std::string_view key, std::string_view fallback = {}) const
    {
        return get(key, std::string(fallback));
    }

    bool has(std::string_view key) const { return entries.contains(std::string(key)); }
    void remove(std::string_view key);
    void removeAll();
    bool flush(); // whether everything is on disk now

    // While one lives, every flush waits for its end: all that happens meanwhile reaches the disk in one
    // step, or none of it.
    class Together {
    public:
        explicit Together(Preferences& store) : store(store) { store.held++; }
        ~Together()
        {
            if (--store.held == 0) store.flush();
        }
        Together(const Together&) = delete;
        Together& operator=(const Together&) = delete;

    private:
        Preferences& store;
    };

    using Entry = std::variant<int, float, std::string>;
    const std::unordered_map<std::string, Entry>& all() const { return entries; }

private:
    std::unordered_map<std::string, Entry> entries;
    std::unordered_set<std::string> changed; // since the last flush, removed ones too
    bool emptied = false;                    // everything was removed before those changes
    bool reported = false;                   // that nothing can be written
    int held = 0;                            // see Together
    std::filesystem::path file;
    sqlite3* store = nullptr;

    void set(std::string_view key, Entry value);
    template <typename Value> Value get(std::string_view key, Value fallback) const
    {
        const auto found = entries.find(std::string(key));
        const Value* const value = found == entries.end() ? nullptr : std::get_if<Value>(&found->second);
        return value ? *value : fallback;
    }
    bool load();
    bool write(std::string& why); // the reason, if it fails
    void setAside(const std::string& why);
};

// The store of the edition that runs. useDataFolder opens it.
Preferences& preferences();
