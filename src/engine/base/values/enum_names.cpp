/*
 * Recovers the names of enumeration values from the text of a function signature, then translates
 * both ways. read builds the list that nameOf and valueOf search; both fall back to plain numbers.
 */
#include "engine/base/values/enum_names.h"

namespace enum_names {

std::vector<EnumName> read(std::string_view signature)
{
    // "... [with auto ...values = {(Weather)-1, Weather::Sun, Weather::Rain, (Weather)2, ...}; ..."
    const std::size_t start = signature.find("= {");
    const std::size_t end = signature.find('}', start);
    if (start == signature.npos || end == signature.npos) return {};
    std::vector<EnumName> names;
    int value = first;
    for (const std::string& written : split(signature.substr(start + 3, end - start - 3), ", ")) {
        // A value without a name is written as a cast, "(Weather)2", and left out; value still
        // counts it, so later names keep their numbers.
        if (written[0] != '(') names.push_back({value, written.substr(written.rfind(':') + 1)});
        value++;
    }
    return names;
}

std::string nameOf(const std::vector<EnumName>& names, long long value)
{
    for (const EnumName& each : names) {
        if (each.value == value) return each.name;
    }
    return toText(value);
}

std::optional<int> valueOf(const std::vector<EnumName>& names, std::string_view text)
{
    const std::string wanted = trim(text);
    for (const EnumName& each : names) {
        if (each.name == wanted) return each.value;
    }
    // Only after the exact spelling fails, so that names differing in case alone stay apart.
    for (const EnumName& each : names) {
        if (equalIgnoringCase(each.name, wanted)) return each.value;
    }
    return parseInt(wanted);
}

}
