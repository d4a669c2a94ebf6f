#pragma once

#include "engine/base/json/json.h"
#include "engine/base/json/json_values.h"
#include "engine/base/values/date_time.h"

#include <string>
#include <vector>

// Takes members of a server's object over into the player's. Reading stops at the first value of a wrong
// kind: what was taken stays, the rest is left out, and `fault` says why.
class ServerValues {
public:
    explicit ServerValues(const Json& object) : source(object) {}

    const std::string& fault() const { return why; }
    // Goes on where another reader of a part of this object ended.
    void include(const ServerValues& part)
    {
        if (why.empty()) why = part.why;
    }

    // The value's text, whatever its kind; null is passed over.
    bool text(const std::string& key, std::string& into);
    // A JSON whole number and nothing else.
    bool whole(const std::string& key, int& into);
    // A number, truth value or date, from its text.
    template <class T> bool parsed(const std::string& key, T& into)
    {
        const Json* value = find(key);
        return value && (fromJson(*value, into) || fail(key));
    }
    bool seconds(const std::string& key, DateTime& into); // since 1970
    bool list(const std::string& key, std::vector<std::string>& into);
    const Json* object(const std::string& key);

private:
    const Json& source;
    std::string why;

    const Json* find(const std::string& key) const;
    bool fail(const std::string& key);
};

// Totals of purchases are sums of floats, which don't come back from their texts as they were: they are
// compared in whole cents.
long long centsOf(float dollars);

void reportSkipped(const ServerValues& values);

// The same for values that stand alone: one that can't be read is skipped with a line in the log.
bool takeText(const Json& object, const std::string& key, std::string& into);
bool takeWhole(const Json& object, const std::string& key, int& into);
bool takeSeconds(const Json& object, const std::string& key, DateTime& into);
template <class T> bool takeParsed(const Json& object, const std::string& key, T& into)
{
    ServerValues from(object);
    const bool taken = from.parsed(key, into);
    reportSkipped(from);
    return taken;
}
