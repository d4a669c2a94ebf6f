#pragma once

#include <any>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/base/json/json_values.h"

// Members that are saved, sent, configured or listed are named once, in one table beside the class:
//
//     struct Tier {
//         int threshold = 3;
//         std::vector<int> rewards;
//
//         static void fields(FieldList<Tier>& field)
//         {
//             field("threshold", &Tier::threshold, SentAs{"cb"});
//             field("rewards", &Tier::rewards, SentAs{"cr"}, Shown{"Rewards", "Daily bonus"});
//         }
//     };
//
// Whoever works with many members reads the table. A record is then a value like any other, whose JSON has
// the fields' names as keys, in their order; members that are missing there keep what they hold:
//
//     fromJson(json, tier);  toJson(tier).write();
//
// Behind its name a field can carry marks, values of any type, which mean something to whoever asks for them:
//
//     for (const Field& field : fieldsOf<Tier>()) {
//         if (const SentAs* as = field.mark<SentAs>()) message.set(as->key, field.get(&tier));
//     }
//
// A property is named by its functions: field("level", &Player::level, &Player::setLevel); without the second
// one it is only read. A class takes over its base's fields with field.inherit<Base>().

// What a member is to those who store it in a form of its own.
enum class FieldKind { Whole, Float, Collection, Other }; // a 32-bit integer, a 32-bit float, a list or map

// The type-erased accessor of one field: it gets and sets the value, whatever its type.
class FieldAccess {
public:
    virtual ~FieldAccess() = default;
    virtual FieldKind kind() const = 0;
    virtual Json get(const void* at, EnumForm form) const = 0;
    virtual std::string text(const void* at) const = 0;
    virtual bool set(void* at, const Json& value) const = 0;
    virtual bool writable() const { return true; }
};

// One entry of a field table: a member of a record, with its name and marks. It gets and sets that member in
// any record of the class, as JSON or as text, without the caller knowing its type.
class Field {
public:
    Field(std::string name, std::ptrdiff_t offset, std::shared_ptr<const FieldAccess> access,
          std::vector<std::any> marks)
        : fieldName(std::move(name)), offset(offset), access(std::move(access)), allMarks(std::move(marks))
    {}

    const std::string& name() const { return fieldName; }
    FieldKind kind() const { return access->kind(); }
    bool inherited() const { return fromBase; }
    bool writable() const { return access->writable(); }

    // `record` is the object whose class the table belongs to.
    Json get(const void* record, EnumForm form = EnumForm::Numbers) const
    {
        return access->get(at(record), form);
    }
    // The value's own text: 5, True, Crossword, 01/31/2026 12:00:00; lists and maps as JSON.
    std::string text(const void* record) const { return access->text(at(record)); }
    // False, and nothing changed, when the value is of another type. Reads what get and text give.
    bool set(void* record, const Json& value) const
    {
        return access->set(static_cast<char*>(record) + offset, value);
    }
    bool setText(void* record, const std::string& text) const;

    template <typename Mark> const Mark* mark() const // the first of its type
    {
        for (const std::any& each : allMarks) {
            if (const Mark* mark = std::any_cast<Mark>(&each)) return mark;
        }
        return nullptr;
    }
    template <typename Mark> std::vector<Mark> marks() const
    {
        std::vector<Mark> found;
        for (const std::any& each : allMarks) {
            if (const Mark* mark = std::any_cast<Mark>(&each)) found.push_back(*mark);
        }
        return found;
    }

private:
    std::string fieldName;
    std::ptrdiff_t offset; // from the record to what `access` works on
    std::shared_ptr<const FieldAccess> access;
    std::vector<std::any> allMarks;
    bool fromBase = false;

    const void* at(const void* record) const { return static_cast<const char*>(record) + offset; }

    friend class FieldTable;
};

// The reflection table of one class: its fields by name, with those inherited from a base. It serializes a
// record to JSON and reads it back; `fieldsOf<T>()` gives the table of a class.
class FieldTable {
public:
    explicit FieldTable(const std::type_info& type) : type(type) {}

    const Field* find(std::string_view name) const;
    std::size_t size() const { return all.size(); }
    auto begin() const { return all.begin(); }
    auto end() const { return all.end(); }

    Json toJson(const void* record, EnumForm form) const;
    bool fromJson(const Json& json, void* record) const;

    void add(Field field) { all.push_back(std::move(field)); }
    void inherit(const FieldTable& base, std::ptrdiff_t offset);

private:
    const std::type_info& type;
    std::vector<Field> all;
};

template <typename T> const FieldTable& fieldsOf();

// The accessor of a field that is a plain data member.
template <typename Value> class ValueAccess : public FieldAccess {
public:
    FieldKind kind() const override
    {
        if constexpr (std::same_as<Value, int>)
            return FieldKind::Whole;
        else if constexpr (std::same_as<Value, float>)
            return FieldKind::Float;
        else if constexpr (!std::same_as<Value, std::string> && requires(Value value) { value.begin(); }) {
            return FieldKind::Collection;
        } else
            return FieldKind::Other;
    }
    Json get(const void* at, EnumForm form) const override { return toJson(value(at), form); }
    std::string text(const void* at) const override
    {
        if constexpr (requires(Value value) { toText(value); })
            return toText(value(at));
        else
            return toJson(value(at)).toText();
    }
    bool set(void* at, const Json& json) const override { return fromJson(json, *static_cast<Value*>(at)); }

private:
    static const Value& value(const void* at) { return *static_cast<const Value*>(at); }
};

// The accessor of a field that is a getter and a setter. Without a setter it is read-only.
template <typename Record, typename Getter, typename Setter> class PropertyAccess : public FieldAccess {
public:
    using Value = std::remove_cvref_t<std::invoke_result_t<Getter, const Record&>>;

    PropertyAccess(Getter getter, Setter setter) : getter(getter), setter(setter) {}
    FieldKind kind() const override { return ValueAccess<Value>().kind(); }
    Json get(const void* at, EnumForm form) const override
    {
        const Value value = read(at);
        return ValueAccess<Value>().get(&value, form);
    }
    std::string text(const void* at) const override
    {
        const Value value = read(at);
        return ValueAccess<Value>().text(&value);
    }
    bool set(void* at, const Json& json) const override
    {
        if constexpr (!std::same_as<Setter, std::nullptr_t>) {
            Value value = read(at);
            if (!fromJson(json, value)) return false;
            std::invoke(setter, *static_cast<Record*>(at), std::move(value));
            return true;
        }
        return false;
    }
    bool writable() const override { return !std::same_as<Setter, std::nullptr_t>; }

private:
    Getter getter;
    Setter setter;

    Value read(const void* at) const { return std::invoke(getter, *static_cast<const Record*>(at)); }
};

template <typename T>
concept DataMember = std::is_object_v<T>;

// What the function `fields` of a class is given: each call of it adds one member to the field table.
template <typename Record> struct FieldList {
    FieldTable& table;

    template <typename Owner, DataMember Value, typename... Marks>
    void operator()(std::string name, Value Owner::*member, Marks... marks)
    {
        Value Record::*const own = member;
        const std::ptrdiff_t offset = distance([own](Record* record) { return &(record->*own); });
        table.add({std::move(name),
                   offset,
                   std::make_shared<ValueAccess<Value>>(),
                   {std::any(std::move(marks))...}});
    }
    template <typename Owner, typename Value, typename Result, typename Argument, typename... Marks>
    void operator()(std::string name, Value (Owner::*getter)() const, Result (Owner::*setter)(Argument),
                    Marks... marks)
    {
        property(std::move(name), getter, setter, std::move(marks)...);
    }
    template <typename Owner, typename Value, typename... Marks>
    void operator()(std::string name, Value (Owner::*getter)() const, Marks... marks)
    {
        property(std::move(name), getter, nullptr, std::move(marks)...);
    }
    template <typename Base> void inherit()
    {
        table.inherit(fieldsOf<Base>(), distance([](Record* record) { return static_cast<Base*>(record); }));
    }

private:
    template <typename Getter, typename Setter, typename... Marks>
    void property(std::string name, Getter getter, Setter setter, Marks... marks)
    {
        auto access = std::make_shared<PropertyAccess<Record, Getter, Setter>>(getter, setter);
        table.add({std::move(name), 0, std::move(access), {std::any(std::move(marks))...}});
    }
    // From the start of a record to a part of it. No record is needed: only the address is worked out.
    template <typename Part> static std::ptrdiff_t distance(Part part)
    {
        alignas(Record) static char place[sizeof(Record)];
        Record* const record = reinterpret_cast<Record*>(place);
        return reinterpret_cast<char*>(part(record)) - place;
    }
};

template <typename T> const FieldTable& fieldsOf()
{
    static const FieldTable table = [] {
        FieldTable made(typeid(T));
        FieldList<T> list{made};
        T::fields(list);
        return made;
    }();
    return table;
}

// Serializes a record with a field table as a JSON object of its fields.
template <HasFields T> struct JsonForm<T> {
    static Json write(const T& record, EnumForm form) { return fieldsOf<T>().toJson(&record, form); }
    static bool read(const Json& json, T& into) { return fieldsOf<T>().fromJson(json, &into); }
};
