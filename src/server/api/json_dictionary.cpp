/*
 * Wraps a JSON object so that its members can be read as typed values with a default to fall back
 * on. Most typed getters go through read, which logs a member it can't convert and carries on.
 * Times are counted from UnixTimeZero. A separate helper continues integer tables beyond their
 * end.
 */
#include "server/api/json_dictionary.h"

#include "engine/base/log.h"

const DateTime JsonDictionary::UnixTimeZero{1970, 1, 1};

static void reportUnreadable(const std::string& key, const Json& value)
{
    logLine("Error trying to get property " + key);
    logLine(value.isNull()                        ? "MissingValue"
            : value.isArray() || value.isObject() ? "WrongKind"
                                                  : "BadFormat");
}

// Anything but an object is replaced by an empty one, so that later reads find no members and give
// their defaults.
JsonDictionary::JsonDictionary(Json data) : dataSource(data.isObject() ? std::move(data) : Json::object()) {}

std::vector<std::string> JsonDictionary::getKeys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : dataSource.members()) keys.push_back(key);
    return keys;
}

void JsonDictionary::Add(const std::string& key, Json data)
{
    // The log entry stops nothing: the new value is still set.
    if (Contains(key)) logError("A member is added twice: " + key);
    dataSource.set(key, std::move(data));
}

// The default comes in as value and is returned unless the conversion overwrites it. This relies
// on a failed Json read leaving it untouched.
template <class T> T JsonDictionary::read(const std::string& key, T value) const
{
    if (Contains(key) && !dataSource[key].read(value)) reportUnreadable(key, dataSource[key]);
    return value;
}

bool JsonDictionary::getBool(const std::string& key) const
{
    // A member that is null counts as false without a line in the log.
    return !dataSource[key].isNull() && read(key, false);
}

int JsonDictionary::getInt(const std::string& key, int defaultValue) const { return read(key, defaultValue); }

float JsonDictionary::getFloat(const std::string& key, float defaultValue) const
{
    return read(key, defaultValue);
}

Decimal JsonDictionary::getDecimal(const std::string& key, const Decimal& defaultValue) const
{
    return read(key, defaultValue);
}

std::string JsonDictionary::getString(const std::string& key, const std::string& defaultValue) const
{
    return read(key, defaultValue);
}

std::string JsonDictionary::getSafeString(const std::string& key, const std::string& defaultValue) const
{
    const std::string text = dataSource[key].toText();
    return text.empty() ? defaultValue : text;
}

// JSON knows no dates, so a member that is there can only be a mistake.
DateTime JsonDictionary::getDate(const std::string& key) const
{
    if (Contains(key)) reportUnreadable(key, dataSource[key]);
    return {};
}

DateTime JsonDictionary::getEpochInUTC(const std::string& key) const
{
    // A missing member gives the start of 1970, not an empty date.
    return UnixTimeZero.addSeconds(getInt(key));
}

Json JsonDictionary::getList(const std::string& key) const
{
    // Unlike getDictionary, this stays silent about a member of the wrong kind.
    return dataSource[key].isArray() ? dataSource[key] : Json();
}

Json JsonDictionary::getDictionary(const std::string& key) const
{
    if (dataSource[key].isObject()) return dataSource[key];
    if (Contains(key)) reportUnreadable(key, dataSource[key]);
    return {};
}

std::optional<JsonDictionary> JsonDictionary::getJsonDictionary(const std::string& key) const
{
    if (!Contains(key)) return std::nullopt;
    return JsonDictionary(dataSource[key]);
}

DateTime JsonDictionary::ConvertToUTC(const Decimal& timestamp)
{
    // Multiplied before it is cut to a whole number, so fractions of a second survive.
    return UnixTimeZero + TimeSpan((timestamp * Decimal(TimeSpan::ticksPerSecond)).toLong());
}

long long JsonDictionary::TotalSeconds(DateTime dateTime)
{
    // Whole seconds only; the division drops the rest.
    return (dateTime - UnixTimeZero).ticks / TimeSpan::ticksPerSecond;
}

// The constructor leaves no null here, but setData can.
std::string JsonDictionary::ToString() const { return dataSource.isNull() ? "{empty}" : dataSource.write(); }

int ExtendIntegerTable(const std::vector<int>& table, int index)
{
    const int length = int(table.size());
    if (index < length) return index < 0 ? 0 : table[size_t(index)];
    if (length < 2) return length == 0 ? 0 : table[0];
    const int last = table[size_t(length - 1)];
    // For the table 10, 20, 35 the last step is 15, so index 3 gives 50 and index 4 gives 35 + 15
    // * 2 = 65. Negative indices and empty tables have given 0 above, and a single entry repeats
    // itself.
    return last + (last - table[size_t(length - 2)]) * (index - length + 1);
}
