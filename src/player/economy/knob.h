#pragma once

#include "engine/base/json/json.h"

#include <string>

// A mark that gives a value its key in the server's remote configuration: "hint_cost", or "s_p/lvl" inside an
// object. "@word_search/grsize" is in a section of its own, "#Vorrowick/…" only counts in that edition.
struct Knob {
    std::string path;

    // The value under this path of the sections; null where there is none.
    const Json& in(const Json& gameplay) const;
    std::string section() const; // "word_search", or empty for the gameplay section
    std::string edition() const; // "Vorrowick", or empty for all
};
