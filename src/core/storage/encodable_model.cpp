/*
 * Copies the members of a record to and from JSON by walking its field table, which reaches each
 * member through an untyped pointer. Encode, Decode and Merge act on members with the
 * EncodeToSource mark, under the key that keyOf picks for the destination; customText and
 * readCustom act on CustomSerialized members under their own names. A value that doesn't fit is
 * logged by Decode, whereas readCustom stops and hands back the reason.
 */
#include "core/storage/encodable_model.h"

#include "engine/base/log.h"

// The key of a member of the class itself; empty if it has none.
static std::string keyOf(const Field& field, EncodableModel::TemplateModel model)
{
    // An inherited member gets no key even if it is marked, so a derived record leaves it out.
    const auto* mark = field.inherited() ? nullptr : field.mark<EncodeToSource>();
    if (!mark) return {};
    return model == EncodableModel::TemplateModel::Server ? mark->serverName : mark->prefsName;
}

Json EncodableModel::Encode(TemplateModel destination) const
{
    Json json = Json::object();
    EncodeIntoDictionary(json, destination);
    return json;
}

void EncodableModel::EncodeIntoDictionary(Json& source, TemplateModel destination) const
{
    for (const Field& field : table())
        if (auto key = keyOf(field, destination); !key.empty()) source.set(key, field.get(record()));
}

void EncodableModel::Decode(const Json& dictionary, TemplateModel source)
{
    for (const Field& field : table()) {
        const auto key = keyOf(field, source);
        if (key.empty() || !dictionary.contains(key)) continue;
        // A failure is logged and the loop goes on, so one bad value doesn't cost the members
        // after it.
        if (!field.set(const_cast<void*>(record()), dictionary[key]))
            logError(typeName(typeid(*this)) + ": " + key + " can't be read from " + dictionary[key].write());
    }
}

void EncodableModel::Merge(const EncodableModel& model)
{
    // The accessors take untyped pointers, so the table of one class must not run over a record of
    // another.
    if (typeid(*this) != typeid(model)) return;
    for (const Field& field : table())
        if (!field.inherited() && field.mark<EncodeToSource>())
            field.set(const_cast<void*>(record()), field.get(model.record()));
}

std::string detail::customText(const FieldTable& fields, const void* record)
{
    std::vector<std::string> entries;
    for (const Field& field : fields)
        if (field.mark<CustomSerialized>() || field.mark<CustomSerializedSpecial>())
            entries.push_back(Json(field.name()).write() + ":" + field.get(record).write());
    return "{" + join(entries, ",") + "}";
}

// An empty result means success. The first plain member that doesn't fit ends the reading, and
// those set before it keep their new values. A member with both marks goes to special, which can't
// report a failure.
std::string detail::readCustom(const FieldTable& fields, void* record, const std::string& jsonString,
                               const std::function<void(const Field&, const Json&)>& special)
{
    std::string why;
    const auto json = Json::parse(jsonString, &why);
    if (!json) return why;
    for (const Field& field : fields) {
        if (!json->contains(field.name())) continue;
        if (field.mark<CustomSerializedSpecial>())
            special(field, (*json)[field.name()]);
        else if (field.mark<CustomSerialized>() && !field.set(record, (*json)[field.name()]))
            return field.name() + " is of another type";
    }
    return {};
}

void detail::reportCustom(const std::string& type, const std::string& jsonString, const std::string& why,
                          const std::string& record)
{
    logError(type + ".Deserialize() :: Error de-serializing:\n" + jsonString + "\nto type: " + why +
             ".\nReturning " + record);
}
