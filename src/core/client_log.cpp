/*
 * Sends labelled lines to the engine's log and turns JSON values into indented text. A filtered
 * line must first pass `allow`, which looks through the shared `typeList`; `LogOut` then picks the
 * engine function by the visual type. The JSON printer is separate from this and builds its text
 * by recursion.
 */
#include "core/client_log.h"

#include "engine/base/log.h"

#include <algorithm>

std::vector<std::string> D::typeList;

// An empty list allows nothing. With "all" in the list each filter passes; otherwise the name must
// match an entry exactly.
bool D::allow(const std::string& filter)
{
    return std::any_of(typeList.begin(), typeList.end(),
                       [&](auto& on) { return on == DFilters::ALL || on == filter; });
}

// Filters are not asked here, which is how `LogClientError` gets through with an empty list. An
// unknown visual type ends up as a plain line.
void D::LogOut(const std::string& text, const std::string& visualType, const Object* context)
{
    if (visualType == vError)
        logError(text, context);
    else if (visualType == vWarn)
        logWarning(text, context);
    else
        logLine(text, context);
}

void D::LogC(const std::function<std::string()>& text, const std::string& developer,
             const std::string& filter, const std::string& visualType, const Object* context)
{
    // The filter is asked before `text()` runs, so a costly text is not built for a line that
    // would be dropped. `Log` asks it once more.
    if (allow(filter)) Log(developer, filter, visualType, context, text());
}

void D::LogC(const std::string& format, const std::function<std::string()>& text,
             const std::string& developer, const std::string& filter, const std::string& visualType,
             const Object* context)
{
    if (allow(filter)) LogF(developer, filter, visualType, format, context, text());
}

static const char* kindName(const Json& value)
{
    switch (value.kind()) {
    case Json::Kind::Boolean:
        return "bool";
    case Json::Kind::Integer:
        return "int";
    case Json::Kind::Float:
        return "float";
    default:
        return "decimal";
    }
}

// `depth` is the indentation of the line on which the value starts; its children stand one tab
// deeper. With a newline as separator, [1,2] becomes "[", "\t1,", "\t2" and "]" on four lines.
static void append(std::string& out, const Json& value, size_t depth, bool types,
                   const std::string& separator)
{
    auto line = [&](bool first, size_t tabs) {
        out += (first ? "" : ",") + separator + std::string(tabs, '\t');
    };
    if (value.isNull()) {
        out += "null";
    } else if (value.isArray()) {
        out += "[";
        for (size_t i = 0; i < value.size(); i++) {
            line(i == 0, depth + 1);
            append(out, value[i], depth + 1, types, separator);
        }
        // Passing true leaves out the comma, so none follows the last item. An empty array still
        // gets a separator between its brackets.
        line(true, depth);
        out += "]";
    } else if (value.isObject()) {
        out += "{";
        bool first = true;
        for (auto& [key, member] : value.members()) {
            line(first, depth + 1);
            first = false;
            out += '"' + key + "\" : ";
            append(out, member, depth + 1, types, separator);
        }
        line(true, depth);
        out += "}";
    } else if (value.isText()) {
        out += '"' + value.toText() + '"';
    } else {
        out += value.toText();
        if (types) out += std::string(" (") + kindName(value) + ")";
    }
}

std::string PrettyPrint::printJSON(const Json& obj, bool types, bool singleLine)
{
    std::string out;
    append(out, obj, 0, types, singleLine ? " " : "\n");
    return out;
}
