/*
 * Reads single members out of a JSON object, checks their kind and remembers the first one that
 * doesn't fit. All readers look their member up through find, which yields nothing once a fault is
 * recorded, so one bad value ends the later reads of the same ServerValues. The free take
 * functions build a fresh reader for one member, so a fault there doesn't stop the next.
 */
#include "player/server_values.h"

#include "engine/base/log.h"

#include <cmath>

const Json* ServerValues::find(const std::string& key) const
{
    return why.empty() && source.contains(key) ? &source[key] : nullptr;
}

bool ServerValues::fail(const std::string& key)
{
    // Called only after find has returned the member, so there is a value to write into the
    // message.
    why = "\"" + key + "\" can't be " + source[key].write();
    return false;
}

bool ServerValues::text(const std::string& key, std::string& into)
{
    const Json* value = find(key);
    if (!value || value->isNull()) return false; // the server has none, which is not the empty text
    into = value->toText();
    return true;
}

bool ServerValues::whole(const std::string& key, int& into)
{
    const Json* value = find(key);
    if (!value) return false;
    if (value->kind() != Json::Kind::Integer) return fail(key);
    into = value->toInt();
    return true;
}

bool ServerValues::seconds(const std::string& key, DateTime& into)
{
    Decimal since;
    if (!parsed(key, since)) return false;
    into = DateTime::fromUnixSeconds(since.toDouble());
    return true;
}

bool ServerValues::list(const std::string& key, std::vector<std::string>& into)
{
    const Json* value = find(key);
    if (!value) return false;
    // The list may also come as text that holds JSON. Text that doesn't parse becomes a default
    // Json, and fromJson decides whether that is a fault.
    const auto items = value->isArray() ? *value : Json::parse(value->toText()).value_or(Json());
    return fromJson(items, into) || fail(key);
}

const Json* ServerValues::object(const std::string& key)
{
    const Json* value = find(key);
    if (value && !value->isObject()) {
        fail(key);
        return nullptr;
    }
    return value;
}

// Rounds instead of cutting: 0.29f times 100 is a little under 29, which a plain cast would make
// 28.
long long centsOf(float dollars) { return std::llround(double(dollars) * 100); }

void reportSkipped(const ServerValues& values)
{
    if (!values.fault().empty()) logWarning("A value from the server is skipped: " + values.fault());
}

bool takeText(const Json& object, const std::string& key, std::string& into)
{
    return ServerValues(object).text(key, into);
}

bool takeWhole(const Json& object, const std::string& key, int& into)
{
    ServerValues from(object);
    const bool taken = from.whole(key, into);
    reportSkipped(from);
    return taken;
}

bool takeSeconds(const Json& object, const std::string& key, DateTime& into)
{
    ServerValues from(object);
    const bool taken = from.seconds(key, into);
    reportSkipped(from);
    return taken;
}
