/*
 * Reads and writes dates, time spans, vectors and colours as JSON, and logs values that had to be
 * skipped. Each read works on a local result and assigns `into` only once the whole value is good,
 * so a failed read leaves it untouched.
 */
#include "engine/base/json/json_values.h"

#include "engine/base/log.h"

namespace {

template <typename T> bool take(const std::optional<T>& found, T& into)
{
    if (found) into = *found;
    return found.has_value();
}

}

void warnSkipped(const Json& value)
{
    // The value is written in full, then cut to its first 100 bytes.
    logWarning("Skipped what can't be read: " + value.write().substr(0, 100));
}

bool JsonForm<DateTime>::read(const Json& json, DateTime& into)
{
    return take(DateTime::parse(json.toText()), into);
}

bool JsonForm<TimeSpan>::read(const Json& json, TimeSpan& into)
{
    return take(TimeSpan::parse(json.toText()), into);
}

Json JsonForm<Vec2>::write(const Vec2& value, EnumForm) { return Json::array({value.x, value.y}); }

bool JsonForm<Vec2>::read(const Json& json, Vec2& into)
{
    Vec2 read;
    // Anything but an array has no items and fails the count. Each part lands in `read`, so a bad
    // y doesn't leave a new x behind.
    if (json.items().size() != 2 || !json[0].read(read.x) || !json[1].read(read.y)) return false;
    into = read;
    return true;
}

Json JsonForm<Vec3>::write(const Vec3& value, EnumForm) { return Json::array({value.x, value.y, value.z}); }

bool JsonForm<Vec3>::read(const Json& json, Vec3& into)
{
    Vec3 read;
    if (json.items().size() != 3 || !json[0].read(read.x) || !json[1].read(read.y) || !json[2].read(read.z))
        return false;
    into = read;
    return true;
}

Json JsonForm<Color>::write(const Color& value, EnumForm) { return value.hex(); }

bool JsonForm<Color>::read(const Json& json, Color& into)
{
    // A text that is no colour gives whatever stands in for it, so two stand-ins tell.
    const Color read = Color::fromHex(json.toText(), Color::white());
    if (read == Color::white() && Color::fromHex(json.toText(), Color::black()) == Color::black())
        return false;
    into = read;
    return true;
}
