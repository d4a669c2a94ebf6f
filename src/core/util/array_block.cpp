/*
 * Packs arrays into printable text and unpacks them again. Numbers and flags become bytes behind a
 * type byte and then base64; for texts only the lengths go into such a block, and the texts follow
 * it after a bar. The readers that take a key check size and type before they unpack, and answer
 * bad input with an error line and an empty result or none.
 */
#include "core/util/array_block.h"

#include "engine/base/log.h"
#include "engine/base/values/hash.h"
#include "engine/base/values/text.h"

using std::uint32_t;
using std::uint8_t;

static void append(std::string& bytes, uint32_t number)
{
    for (int shift = 0; shift < 32; shift += 8) bytes += char(number >> shift & 0xff);
}

static uint32_t numberAt(const std::string& bytes, size_t at)
{
    uint32_t number = 0;
    // char may be signed, and without the cast to uint8_t a byte of 0xff would set the higher bits
    // too.
    for (size_t i = 0; i < 4; i++) number |= uint32_t(uint8_t(bytes[at + i])) << 8 * i;
    return number;
}

static void reportCorrupt(const std::string& key) { logError("Corrupt preference file for " + key); }

std::string ArrayBlock::nameOf(Type type)
{
    static const char* const names[] = {"Float",   "Int32",   "Bool",       "String",
                                        "Vector2", "Vector3", "Quaternion", "Color"};
    return type <= Color ? names[type] : "unknown";
}

std::string ArrayBlock::write(Type type, const std::vector<uint32_t>& numbers)
{
    std::string bytes(1, char(type));
    for (uint32_t number : numbers) append(bytes, number);
    return toBase64(bytes);
}

std::optional<std::vector<uint32_t>> ArrayBlock::read(const std::string& key, const std::string& text,
                                                      Type type, int numbersPerItem)
{
    const auto bytes = fromBase64(text);
    // Emptiness is tested first, or size minus 1 would wrap around. With three numbers per item,
    // 25 bytes hold two items and 24 are corrupt.
    if (!bytes || bytes->empty() || (bytes->size() - 1) % (4 * size_t(numbersPerItem)) != 0) {
        reportCorrupt(key);
        return std::nullopt;
    }
    if ((*bytes)[0] != char(type)) {
        logError(key + " is not a " + nameOf(type) + " array");
        return std::nullopt;
    }
    std::vector<uint32_t> numbers;
    for (size_t at = 1; at < bytes->size(); at += 4) numbers.push_back(numberAt(*bytes, at));
    return numbers;
}

std::string ArrayBlock::writeBools(const std::vector<bool>& values)
{
    std::string bytes(1, char(Bool));
    append(bytes, uint32_t(values.size()));
    // Eight flags share a byte, rounded up: ten flags take two, 7 bytes in all, and flag 9 is bit
    // 1 of the last.
    bytes.resize(5 + (values.size() + 7) / 8);
    for (size_t i = 0; i < values.size(); i++)
        if (values[i]) bytes[5 + i / 8] = char(bytes[5 + i / 8] | 1 << i % 8);
    return toBase64(bytes);
}

std::vector<bool> ArrayBlock::readBools(const std::string& key, const std::string& text)
{
    const auto bytes = fromBase64(text);
    if (!bytes || bytes->size() < 5) {
        reportCorrupt(key);
        return {};
    }
    if ((*bytes)[0] != char(Bool)) {
        logError(key + " is not a boolean array");
        return {};
    }
    const size_t count = numberAt(*bytes, 1);
    // The count comes from the stored text, so it is held against the bits that are there before
    // it sizes the vector and bounds the loop.
    if (count > (bytes->size() - 5) * 8) {
        reportCorrupt(key);
        return {};
    }
    std::vector<bool> values(count);
    for (size_t i = 0; i < count; i++) values[i] = (*bytes)[5 + i / 8] >> i % 8 & 1;
    return values;
}

std::optional<std::string> ArrayBlock::writeStrings(const std::string& key,
                                                    const std::vector<std::string>& values)
{
    std::string lengths(1, char(String));
    for (auto& value : values) {
        // Counted in UTF-16 units, where an emoji usually takes two or more; the limit lets each
        // length fit one byte.
        const size_t length = utf16Length(value);
        if (length > 255) {
            logError("Strings cannot be longer than 255 characters when setting " + key);
            return std::nullopt;
        }
        lengths += char(length);
    }
    // The texts ab and c become AwIB|abc: type 3, then the lengths 2 and 1.
    return toBase64(lengths) + "|" + join(values, "");
}

std::vector<std::string> ArrayBlock::readStrings(const std::string& key, const std::string& text)
{
    // Base64 has no bar, so the first one is the divider even if the texts contain others. One
    // byte already takes four characters of base64, hence the 4.
    const size_t bar = text.find('|');
    const auto lengths = bar == std::string::npos || bar < 4 ? std::nullopt : fromBase64(text.substr(0, bar));
    if (!lengths || lengths->empty()) {
        reportCorrupt(key);
        return {};
    }
    if ((*lengths)[0] != char(String)) {
        logError(key + " is not a string array");
        return {};
    }
    // The lengths count UTF-16 units, so the text must be cut in that form, not in UTF-8 bytes.
    const std::u16string all = toUtf16(text.substr(bar + 1));
    std::vector<std::string> values;
    size_t at = 0;
    for (size_t i = 1; i < lengths->size(); i++) {
        const size_t length = uint8_t((*lengths)[i]);
        if (at + length > all.size()) {
            reportCorrupt(key);
            return {};
        }
        values.push_back(toUtf8(all.substr(at, length)));
        at += length;
    }
    return values;
}

std::optional<ArrayBlock::Type> ArrayBlock::typeOf(const std::string& text)
{
    // Without a bar find gives npos, and substr then takes the whole text.
    const auto bytes = fromBase64(text.substr(0, text.find('|')));
    if (!bytes || bytes->empty() || uint8_t((*bytes)[0]) > Color) return std::nullopt;
    return Type((*bytes)[0]);
}
