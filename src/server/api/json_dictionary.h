#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"

#include <optional>
#include <string>
#include <vector>

// Reads the members of one JSON object as typed values. A missing member gives the default; one that can't be
// read gives it too and leaves a line in the log, so that a faulty reply never stops the code that reads it.
class JsonDictionary {
public:
    JsonDictionary() = default;
    explicit JsonDictionary(Json data);

    bool Contains(const std::string& key) const { return dataSource.contains(key); }
    const Json& getData() const { return dataSource; }
    void Add(const std::string& key, Json data);

    bool getBool(const std::string& key) const;
    int getInt(const std::string& key, int defaultValue = 0) const;
    float getFloat(const std::string& key, float defaultValue = 0) const;
    Decimal getDecimal(const std::string& key, const Decimal& defaultValue = {}) const;
    std::string getString(const std::string& key, const std::string& defaultValue = "") const;
    // Null when the member is missing or of another kind.
    Json getList(const std::string& key) const;
    Json getDictionary(const std::string& key) const;

    static const DateTime UnixTimeZero;
    static DateTime ConvertToUTC(const Decimal& timestamp); // seconds since 1970
    static long long TotalSeconds(DateTime dateTime);

    std::string ToString() const;

    // Nothing in the game uses these.
    void setData(Json data) { dataSource = std::move(data); }
    std::vector<std::string> getKeys() const;
    std::string getSafeString(const std::string& key,
                              const std::string& defaultValue = "") const; // never empty
    DateTime getDate(const std::string& key) const;
    DateTime getEpochInUTC(const std::string& key) const; // from seconds since 1970
    // Empty when the member is there, but no object.
    std::optional<JsonDictionary> getJsonDictionary(const std::string& key) const;

private:
    Json dataSource = Json::object();

    template <class T> T read(const std::string& key, T value) const;
};

// The table's entry, or beyond its end the table continued in steps as large as its last one.
int ExtendIntegerTable(const std::vector<int>& table, int index);
