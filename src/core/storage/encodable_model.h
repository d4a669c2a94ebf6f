#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"

#include <string>

// A mark in the field table of a record: its keys in a JSON object of the game server, and in a stored one.
struct EncodeToSource {
    std::string serverName;
    std::string prefsName = {}; // without one it isn't stored
};

// A small record that travels as a JSON object. Derive from `Encodable<Record>`, which knows the field table.
class EncodableModel {
public:
    enum class TemplateModel { Server = 0, PrefsStore = 1 }; // whose keys are meant

    virtual ~EncodableModel() = default;

    virtual Json Encode(TemplateModel destination) const;
    virtual void EncodeIntoDictionary(Json& source, TemplateModel destination) const;
    // Members without an entry stay as they are, and so do those whose entry is of another type.
    virtual void Decode(const Json& dictionary, TemplateModel source);
    // Takes over the marked members of a record of exactly the same class.
    virtual void Merge(const EncodableModel& model);

protected:
    virtual const FieldTable& table() const = 0;
    virtual const void* record() const = 0;
};

// Base of a record that is encoded as JSON by its field table: `struct Entry : Encodable<Entry>`.
template <class Record> class Encodable : public EncodableModel {
protected:
    const FieldTable& table() const override { return fieldsOf<Record>(); }
    const void* record() const override { return static_cast<const Record*>(this); }
};

// A record that is serialized to and from JSON as a whole.
template <class T> class JsonSerializable {
public:
    std::string Serialize(bool indented = false) const
    {
        const Json json = toJson(static_cast<const T&>(*this));
        return indented ? json.writeIndented() : json.write();
    }

    // Nothing in the game uses this.
    static T Deserialize(const std::string& serialized)
    {
        T made;
        fromJson(Json::parse(serialized).value_or(Json()), made);
        return made;
    }
};

// A mark in a field table: CustomSerializedClass writes and reads this member.
struct CustomSerialized {};
// A mark in a field table: the class reads this member by itself.
struct CustomSerializedSpecial {};

namespace detail {
std::string customText(const FieldTable& fields, const void* record);
// Gives the reason if something can't be read.
std::string readCustom(const FieldTable& fields, void* record, const std::string& jsonString,
                       const std::function<void(const Field&, const Json&)>& special);
void reportCustom(const std::string& type, const std::string& jsonString, const std::string& why,
                  const std::string& record);
}

// A record of which only the members marked CustomSerialized are written, under their own names. Nothing in
// the game uses it.
template <class T> class CustomSerializedClass {
public:
    virtual ~CustomSerializedClass() = default;

    static T Deserialize(const std::string& jsonString)
    {
        T made;
        auto special = [&](const Field& field, const Json& value) {
            static_cast<CustomSerializedClass&>(made).ApplyCustomDeserializeForField(field, value, made);
        };
        const std::string why = detail::readCustom(fieldsOf<T>(), &made, jsonString, special);
        if (!why.empty()) detail::reportCustom(typeName(typeid(T), true), jsonString, why, made.ToString());
        return made;
    }
    std::string Serialize() const { return ToString(); }
    virtual std::string ToString() const
    {
        return detail::customText(fieldsOf<T>(), static_cast<const T*>(this));
    }

protected:
    virtual void ApplyCustomDeserializeForField(const Field&, const Json&, T&)
    {
        logError("Trying to run custom deserialize with no class override.");
    }
};

// Marks an object that exists only while the app is being made. Nothing in the game uses it.
class DeleteOnExport : public Component {
public:
    bool deleteOnExport = true;
};
