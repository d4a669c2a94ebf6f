/*
 * Does the work of the field tables, going through the fields in order and leaving each value to
 * the field's accessor.
 */
#include "engine/base/json/fields.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/object.h"

bool Field::setText(void* record, const std::string& text) const
{
    if (kind() == FieldKind::Collection) {
        const std::optional<Json> json = Json::parse(text);
        return json && set(record, *json);
    }
    // Offered as a string first, so a member that accepts it gets the text unparsed. Text that
    // isn't JSON becomes null in the second try.
    return set(record, text) || set(record, Json::parse(text).value_or(Json()));
}

const Field* FieldTable::find(std::string_view name) const
{
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const Field& field) { return field.name() == name; });
    return found == all.end() ? nullptr : &*found;
}

Json FieldTable::toJson(const void* record, EnumForm form) const
{
    Json json = Json::object();
    for (const Field& field : all) json.set(field.name(), field.get(record, form));
    return json;
}

bool FieldTable::fromJson(const Json& json, void* record) const
{
    if (!json.isObject()) return false;
    for (const Field& field : all) {
        const Json& value = json[field.name()];
        // A null or read-only field is passed over silently; a refused value is logged and the
        // others are still read.
        if (value.isNull() || !field.writable() || field.set(record, value)) continue;
        logWarning(typeName(type) + ": " + field.name() + " can't be read from " +
                   value.write().substr(0, 100));
    }
    return true;
}

void FieldTable::inherit(const FieldTable& base, std::ptrdiff_t offset)
{
    for (Field field : base.all) {
        // With the base 16 bytes into the record, its member at 4 is found at 20.
        field.offset += offset;
        field.fromBase = true;
        all.push_back(std::move(field));
    }
}
