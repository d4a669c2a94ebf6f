/*
 * Holds a JSON value in a variant, parses it from text, converts it between kinds and writes it
 * back. Parsing feeds the events of nlohmann's SAX parser to a reader that keeps a stack of
 * half-built containers; writing walks the tree recursively into one string. Most conversions pass
 * through toText and a parse function, so numbers and texts read as each other. Arrays and objects
 * sit behind shared pointers: changes go through ownItems or ownMembers, which first copy contents
 * that another value still shares, while the const readers give references into that storage.
 */
#include "engine/base/json/json.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <climits>
#include <cmath>
#include <unordered_map>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/values/text.h"

namespace {

// With 200 containers open the reader refuses the next, so 200 nested arrays parse and 201 don't.
// This also bounds how deep write() recurses for a parsed value.
constexpr std::size_t mostLevels = 200;

// Lookups that find nothing return a reference to this one value. It is no object or array, so a
// further lookup on it lands here again and chained lookups need no checks in between.
const Json null;

// Lets keys be looked up without a copy.
struct KeyHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};

void writeText(std::string& out, std::string_view text)
{
    out += '"';
    for (const char c : text) {
        switch (c) {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        default:
            // The cast matters where char is signed: the bytes of letters beyond ASCII would be
            // negative and pass for control characters. As 0x80 and up they are copied unchanged.
            if (std::uint8_t(c) < 0x20)
                out += fmt::format("\\u{:04x}", int(c));
            else
                out += c;
        }
    }
    out += '"';
}

// The shortest digits that read back as the same float, with the point that makes it one.
std::string writtenFloat(float value)
{
    // JSON has no form for infinity or NaN.
    if (!std::isfinite(value)) return "null";
    char digits[64];
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    std::string text(digits, end);
    // Without a point the digits would not read back as a float. "5" has no 'e', so the insert
    // goes at its end and gives 5.0; "1e+20" becomes 1.0e+20.
    if (text.find('.') == text.npos) text.insert(std::min(text.find('e'), text.size()), ".0");
    return text;
}

}

struct Json::Items {
    std::vector<Json> list;
};

// Members in order; larger objects also keep an index of their keys.
struct Json::Members {
    static constexpr std::size_t indexedFrom = 16;

    std::vector<Member> list;
    // Either empty or holding every key with its place in `list`. Places stay right when the whole
    // struct is copied, as pointers would not.
    std::unordered_map<std::string, std::size_t, KeyHash, std::equal_to<>> index;

    // Gives list.size() for a missing key.
    std::size_t find(std::string_view key) const
    {
        if (!index.empty()) {
            const auto found = index.find(key);
            return found == index.end() ? list.size() : found->second;
        }
        const auto found =
            std::find_if(list.begin(), list.end(), [&](const Member& m) { return m.first == key; });
        return std::size_t(found - list.begin());
    }
    // Appends a null member when the key is missing. Use the reference before another member is
    // added or removed, since that can move the list's elements.
    Json& at(std::string_view key)
    {
        const std::size_t place = find(key);
        if (place == list.size()) {
            list.emplace_back(key, Json());
            // The 16th member builds the whole index; from then on each new key joins it alone.
            if (!index.empty())
                index.emplace(key, place);
            else if (list.size() >= indexedFrom)
                makeIndex();
        }
        return list[place].second;
    }
    // Below 16 members this leaves the index empty, which sends find() back to scanning the list.
    void makeIndex()
    {
        index.clear();
        for (std::size_t i = 0; list.size() >= indexedFrom && i < list.size(); i++)
            index.emplace(list[i].first, i);
    }
};

Json::Json(float value) : value(value) {}

Json::Json(double number)
{
    const std::string digits = ::toText(number);
    // The decimal is made from the printed digits. A nonzero number whose decimal comes out as 0
    // has lost its value, so it becomes a float, as does one whose text Decimal can't parse.
    if (const std::optional<::Decimal> exact = ::Decimal::parse(digits);
        exact && (*exact != 0 || number == 0)) {
        value = *exact;
    } else {
        value = float(number);
    }
}

// 2147483647 becomes an Integer, while 2147483648 and 0.5 stay decimals. The range is tested
// before toInt() is called.
void Json::setNumber(const ::Decimal& number)
{
    if (number.isWhole() && number >= INT_MIN && number <= INT_MAX)
        value = number.toInt();
    else
        value = number;
}

Json Json::array(std::vector<Json> items)
{
    Json json;
    // ownItems() turns the null value into an array even when `items` is empty.
    json.ownItems().list = std::move(items);
    return json;
}

Json Json::object(std::vector<Member> members)
{
    Json json;
    // A repeated key keeps its first place and takes its last value: a=1, b=2, a=3 gives a=3, b=2.
    for (Member& member : members) json.ownMembers().at(member.first) = std::move(member.second);
    // With no members the loop does nothing, and this call is what makes the value an object.
    json.ownMembers();
    return json;
}

// Builds a value from the parser's events. The containers under construction stand in `open`, innermost last.
struct JsonReader {
    struct Container {
        Json value;
        // The name read last, waiting for its value. Arrays leave it empty.
        std::string key;
    };

    Json result;
    std::vector<Container> open;
    std::string error;

    // Puts a finished value where it belongs: into the innermost open container, or into `result`
    // when none is open. The handlers return true to let the parser go on; false stops it.
    bool place(Json value)
    {
        if (open.empty())
            result = std::move(value);
        else if (open.back().value.isArray())
            open.back().value.add(std::move(value));
        else
            open.back().value.set(open.back().key, std::move(value));
        return true;
    }
    bool begin(Json container)
    {
        if (open.size() == mostLevels) {
            // Returning false ends the parse without a call to parse_error, so this reason is the
            // one reported.
            error = "nested too deeply";
            return false;
        }
        open.push_back({std::move(container), {}});
        return true;
    }
    bool end()
    {
        Json done = std::move(open.back().value);
        // The container must leave the stack before place() runs, as place() fills the innermost
        // open one, which then is its parent.
        open.pop_back();
        return place(std::move(done));
    }

    bool null() { return place({}); }
    bool boolean(bool value) { return place(value); }
    bool number_integer(std::int64_t value) { return place(value); }
    bool number_unsigned(std::uint64_t value) { return place(value); }
    // Besides numbers with a point, the parser sends here those with only an exponent, such as
    // 1e5, and whole numbers too large for 64 bits.
    bool number_float(double value, const std::string& digits)
    {
        const std::optional<Decimal> exact = Decimal::parse(digits);
        // A point makes a Float. Without one the number is taken from its digits, so it isn't
        // rounded through the double, unless Decimal can't parse them.
        if (digits.find('.') != digits.npos || !exact) return place(float(value));
        Json number;
        number.setNumber(*exact);
        return place(std::move(number));
    }
    bool string(std::string& text) { return place(std::move(text)); }
    // JSON text has no binary values; only the library's binary formats raise this event.
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool start_object(std::size_t) { return begin(Json::object()); }
    bool key(std::string& name)
    {
        open.back().key = std::move(name);
        return true;
    }
    bool end_object() { return end(); }
    bool start_array(std::size_t) { return begin(Json::array()); }
    bool end_array() { return end(); }
    bool parse_error(std::size_t position, const std::string& token, const nlohmann::json::exception&)
    {
        error = fmt::format("unexpected \"{}\" at character {}", validUtf8(token), position);
        return false;
    }
};

std::optional<Json> Json::parse(std::string_view text, std::string* why)
{
    JsonReader reader;
    // False as soon as one handler returns false; what was built until then is dropped with the
    // reader.
    if (nlohmann::json::sax_parse(text, &reader)) return std::move(reader.result);
    if (why) *why = reader.error;
    return std::nullopt;
}

std::string Json::write() const
{
    std::string out;
    write(out, -1);
    return out;
}

// Starts at depth 0, with four spaces a level: in {"a":[1]} the key is indented by 4, the 1 by 8
// and the closing bracket by 4.
std::string Json::writeIndented() const
{
    std::string out;
    write(out, 0);
    return out;
}

// `indent` is the depth, or below zero for the compact form.
void Json::write(std::string& out, int indent) const
{
    // A negative indent is handed down unchanged, so nested values are compact too.
    const int inner = indent < 0 ? indent : indent + 1;
    const auto newLine = [&](int depth) {
        if (indent >= 0) out += '\n' + std::string(std::size_t(depth) * 4, ' ');
    };
    const auto between = [&](const auto& element, const auto& list) {
        // The first element is known by its address. This works because items() and members() give
        // references to the stored list, not copies.
        if (&element != &list.front()) out += ',';
        newLine(inner);
    };
    // kind() is the variant's index, so Kind must list its names in the order of the alternatives
    // in Value for these std::get calls to match.
    switch (kind()) {
    case Kind::Null:
        out += "null";
        break;
    case Kind::Boolean:
        out += std::get<bool>(value) ? "true" : "false";
        break;
    case Kind::Integer:
        out += std::to_string(std::get<int>(value));
        break;
    case Kind::Float:
        out += writtenFloat(std::get<float>(value));
        break;
    case Kind::Decimal:
        out += std::get<::Decimal>(value).text();
        break;
    case Kind::Text:
        writeText(out, validUtf8(std::get<std::string>(value)));
        break;
    case Kind::Array:
        out += '[';
        for (const Json& item : items()) {
            between(item, items());
            item.write(out, inner);
        }
        // Skipped when empty, so an empty array is [] in the indented form as well.
        if (!empty()) newLine(indent);
        out += ']';
        break;
    case Kind::Object:
        out += '{';
        for (const Member& member : members()) {
            between(member, members());
            writeText(out, validUtf8(member.first));
            out += indent < 0 ? ":" : ": ";
            member.second.write(out, inner);
        }
        if (!empty()) newLine(indent);
        out += '}';
        break;
    }
}

bool Json::read(bool& into) const
{
    // Compared as a double and not as an int, so 0.5 is true.
    if (isNumber()) {
        into = toDouble() != 0;
        return true;
    }
    const std::optional<bool> found = isBoolean() ? std::get<bool>(value) : parseBool(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(int& into) const
{
    if (kind() == Kind::Integer) {
        into = std::get<int>(value);
        return true;
    }
    const std::optional<int> found = parseInt(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(long long& into) const
{
    const std::optional<long long> found = parseLong(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(float& into) const
{
    if (kind() == Kind::Float) {
        into = std::get<float>(value);
        return true;
    }
    const std::optional<float> found = parseFloat(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(double& into) const
{
    // Going through the text gives a Float the double that its printed digits stand for, not the
    // float widened bit by bit.
    const std::optional<double> found = parseDouble(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(::Decimal& into) const
{
    const std::optional<::Decimal> found = ::Decimal::parse(toText());
    if (found) into = *found;
    return found.has_value();
}

bool Json::read(std::string& into) const
{
    // Only null fails here: every other kind has a text, arrays and objects their JSON.
    if (isNull()) return false;
    into = toText();
    return true;
}

bool Json::toBool(bool fallback) const
{
    // `fallback` is this method's own copy and read() overwrites it only on success, so it holds
    // the answer either way. The other conversions to numbers work alike.
    read(fallback);
    return fallback;
}

int Json::toInt(int fallback) const
{
    read(fallback);
    return fallback;
}

long long Json::toLong(long long fallback) const
{
    read(fallback);
    return fallback;
}

float Json::toFloat(float fallback) const
{
    read(fallback);
    return fallback;
}

double Json::toDouble(double fallback) const
{
    read(fallback);
    return fallback;
}

Decimal Json::toDecimal(const ::Decimal& fallback) const
{
    ::Decimal result = fallback;
    read(result);
    return result;
}

// The base of most read() overloads. A text comes as it is, without the quotes and escapes that
// write() adds.
std::string Json::toText(std::string_view fallback) const
{
    switch (kind()) {
    case Kind::Null:
        return std::string(fallback);
    case Kind::Boolean:
        return ::toText(std::get<bool>(value));
    case Kind::Integer:
        return ::toText(std::get<int>(value));
    case Kind::Float:
        return ::toText(std::get<float>(value));
    case Kind::Decimal:
        return std::get<::Decimal>(value).text();
    case Kind::Text:
        return std::get<std::string>(value);
    default:
        return write();
    }
}

// A value that is neither array nor object gets the empty list from members(), hence 0.
std::size_t Json::size() const { return isArray() ? items().size() : members().size(); }

const std::vector<Json>& Json::items() const
{
    static const std::vector<Json> none;
    return isArray() ? std::get<std::shared_ptr<Items>>(value)->list : none;
}

const std::vector<Json::Member>& Json::members() const
{
    static const std::vector<Member> none;
    return isObject() ? std::get<std::shared_ptr<Members>>(value)->list : none;
}

const Json& Json::operator[](std::string_view key) const
{
    if (!isObject()) return null;
    const Members& members = *std::get<std::shared_ptr<Members>>(value);
    const std::size_t place = members.find(key);
    return place < members.list.size() ? members.list[place].second : null;
}

const Json& Json::operator[](std::size_t index) const
{
    // An index of -1 given as an int arrives as the largest size_t, fails this test and gives
    // null.
    return index < items().size() ? items()[index] : null;
}

// Also true for a member that holds null, which operator[] can't tell from a missing one.
bool Json::contains(std::string_view key) const
{
    return isObject() && std::get<std::shared_ptr<Members>>(value)->find(key) < size();
}

// Copies share their contents until one of them is about to change.
Json::Items& Json::ownItems()
{
    if (!isArray()) value = std::make_shared<Items>();
    std::shared_ptr<Items>& own = std::get<std::shared_ptr<Items>>(value);
    // Copies one level only: nested containers stay shared until they are changed in turn.
    if (own.use_count() > 1) own = std::make_shared<Items>(*own);
    // use_count() is a relaxed read. The fence orders what another thread did through a copy it
    // has just dropped before the changes made here.
    std::atomic_thread_fence(std::memory_order_acquire);
    return *own;
}

Json::Members& Json::ownMembers()
{
    if (!isObject()) value = std::make_shared<Members>();
    std::shared_ptr<Members>& own = std::get<std::shared_ptr<Members>>(value);
    if (own.use_count() > 1) own = std::make_shared<Members>(*own);
    std::atomic_thread_fence(std::memory_order_acquire);
    return *own;
}

Json& Json::set(std::string_view key, Json member)
{
    ownMembers().at(key) = std::move(member);
    return *this;
}

// The item comes by value, so adding an array to itself holds a second share and makes ownItems()
// copy first: [1] becomes [1,[1]], not a cycle.
Json& Json::add(Json item)
{
    ownItems().list.push_back(std::move(item));
    return *this;
}

Json& Json::member(std::string_view key) { return ownMembers().at(key); }

Json& Json::item(std::size_t index)
{
    std::vector<Json>& list = ownItems().list;
    // The gap is filled with nulls: asking for item 2 of [1] makes it [1,null,null].
    if (index >= list.size()) list.resize(index + 1);
    return list[index];
}

bool Json::remove(std::string_view key)
{
    // Checked before ownMembers(), which would turn another kind into an object and copy shared
    // contents for nothing.
    if (!contains(key)) return false;
    Members& members = ownMembers();
    members.list.erase(members.list.begin() + std::ptrdiff_t(members.find(key)));
    // Each member behind the removed one has moved up a place, so the indexed places are out of
    // date.
    members.makeIndex();
    return true;
}

bool operator==(const Json& a, const Json& b)
{
    // Numbers of different kinds meet as decimals, so the Integer 5 equals the Float 5.0. The text
    // "5" equals neither, as its kind differs.
    if (a.isNumber() && b.isNumber() && a.kind() != b.kind()) {
        Decimal first, second;
        return a.read(first) && b.read(second) && first == second;
    }
    if (a.kind() != b.kind() || a.size() != b.size()) return false;
    // Comparing the variants would compare the shared pointers, not the contents.
    if (a.isArray()) return a.items() == b.items();
    if (!a.isObject()) return a.value == b.value;
    // One direction is enough: the sizes match and no key occurs twice in an object.
    return std::all_of(a.members().begin(), a.members().end(), [&](const Json::Member& member) {
        // Without contains(), a null member of `a` would match a key that `b` lacks.
        return b.contains(member.first) && b[member.first] == member.second;
    });
}
