// What the server remembers: JSON documents by kind and id, in one SQLite file.
#pragma once

#include <nlohmann/json.hpp>

#include <mutex>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;

namespace game_server {

class Documents {
public:
    explicit Documents(const std::string& file); // ":memory:" keeps nothing
    ~Documents();
    Documents(const Documents&) = delete;

    std::optional<nlohmann::ordered_json> get(const std::string& kind, const std::string& id) const;
    void put(const std::string& kind, const std::string& id, const nlohmann::ordered_json& document);
    std::vector<std::string> ids(const std::string& kind) const;
    int count(const std::string& kind) const { return int(ids(kind).size()); }

    // Handlers run on a thread for each connection; one that reads and then writes holds this.
    mutable std::recursive_mutex lock;

private:
    sqlite3* db = nullptr;

    std::vector<std::string> run(const char* sql, std::initializer_list<std::string> values) const;
};

}
