#pragma once

#include <concepts>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/values/decimal.h"

// A JSON value: what servers, stored files and content speak. A copy costs nothing until one side changes.
//
// Reading never fails: what is missing, or can't be read as what is asked for, gives the fallback. Numbers
// and texts read as each other, since peers mix them up: "5" is 5, and "true" is true.
//
//     const Json level = Json::parse(text).value_or(Json());
//     const int size = level["grid"]["size"].toInt(10);
//     for (const Json& word : level["words"].items()) add(word.toText());
//
//     Json reply = Json::object({{"id", 7}, {"coins", balance}});
//     reply.set("name", "Ann");
//     send(reply.write());
//
// A number keeps its kind: with a point it is a 32-bit float, else a 32-bit integer, or a decimal if that is
// too small for it. Members keep their order.
class Json {
public:
    enum class Kind { Null, Boolean, Integer, Float, Decimal, Text, Array, Object };
    using Member = std::pair<std::string, Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(std::same_as<bool> auto value) : value(value) {}
    template <WholeNumber Whole> Json(Whole whole) { setNumber(::Decimal(whole)); }
    Json(float value);
    Json(double value); // kept as a decimal, which holds all its digits
    Json(const ::Decimal& value) : value(value) {}
    Json(std::string text) : value(std::move(text)) {}
    Json(std::string_view text) : value(std::string(text)) {}
    Json(const char* text) : value(std::string(text)) {}
    static Json array(std::vector<Json> items = {});
    static Json object(std::vector<Member> members = {});

    // None for a text that isn't JSON, is nested deeper than 200 levels or holds more than one value.
    // `why` receives the reason.
    static std::optional<Json> parse(std::string_view text, std::string* why = nullptr);
    // Compact, members in order. The indented form is for people.
    std::string write() const;
    std::string writeIndented() const;

    Kind kind() const { return Kind(value.index()); }
    bool isNull() const { return kind() == Kind::Null; }
    bool isObject() const { return kind() == Kind::Object; }
    bool isArray() const { return kind() == Kind::Array; }
    bool isText() const { return kind() == Kind::Text; }
    bool isBoolean() const { return kind() == Kind::Boolean; }
    bool isNumber() const { return kind() >= Kind::Integer && kind() <= Kind::Decimal; }

    bool toBool(bool fallback = false) const; // a number is true when it isn't zero
    int toInt(int fallback = 0) const;        // 3.0 reads as 3, 3.5 doesn't read
    long long toLong(long long fallback = 0) const;
    float toFloat(float fallback = 0) const;
    double toDouble(double fallback = 0) const;
    ::Decimal toDecimal(const ::Decimal& fallback = {}) const;
    std::string toText(std::string_view fallback = {}) const; // True, 5, 0.1; arrays and objects as JSON text
    // The same, but they tell whether the value could be read; `into` stays as it is if not.
    bool read(bool& into) const;
    bool read(int& into) const;
    bool read(long long& into) const;
    bool read(float& into) const;
    bool read(double& into) const;
    bool read(::Decimal& into) const;
    bool read(std::string& into) const;

    // Arrays and objects. Every other value is as good as empty.
    std::size_t size() const;
    bool empty() const { return size() == 0; }
    const Json& operator[](std::string_view key) const; // null when missing
    const Json& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const Json& operator[](std::size_t index) const;
    const Json& operator[](int index) const { return (*this)[std::size_t(index)]; }
    bool contains(std::string_view key) const;
    const std::vector<Json>& items() const;
    const std::vector<Member>& members() const;

    // A null value becomes the object or array that these ask for; any other kind is replaced by it.
    Json& set(std::string_view key, Json member); // gives this object, so that calls can follow each other
    Json& add(Json item);
    Json& member(std::string_view key); // to be changed in place; null at first
    Json& item(std::size_t index);
    bool remove(std::string_view key);

    // Objects are equal whatever the order of their members.
    friend bool operator==(const Json& a, const Json& b);

private:
    struct Items;
    struct Members;
    using Value = std::variant<std::monostate, bool, int, float, ::Decimal, std::string,
                               std::shared_ptr<Items>, std::shared_ptr<Members>>;
    Value value;

    void setNumber(const ::Decimal& number);
    Items& ownItems();
    Members& ownMembers();
    void write(std::string& out, int indent) const;

    friend struct JsonReader;
};
