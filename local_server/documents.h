// What the server remembers: JSON documents by kind and id, in one SQLite file.
#pragma once

#include "json.h"

#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;

namespace game_server {

// The server's database: a store of JSON documents in SQLite, with transactions.
class Documents {
public:
    explicit Documents(const std::string& file); // ":memory:" keeps nothing
    ~Documents();
    Documents(const Documents&) = delete;

    std::optional<Json> get(const std::string& kind, const std::string& id) const;
    void put(const std::string& kind, const std::string& id, const Json& document);
    void remove(const std::string& kind, const std::string& id);
    std::vector<std::string> ids(const std::string& kind) const;
    int count(const std::string& kind) const { return int(ids(kind).size()); }

    // Keeps all that `work` changes or, if it throws, nothing. No other thread gets in between.
    void transaction(const std::function<void()>& work);
    // For who reads and then writes outside of a transaction.
    mutable std::recursive_mutex lock;

private:
    sqlite3* db = nullptr;

    std::vector<std::string> run(const char* sql, std::initializer_list<std::string> values) const;
};

}
