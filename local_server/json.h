// JSON as the server uses it. Where the library would abort, as for a member that a constant object lacks, it
// throws here: that costs one request, not the server.
#ifndef LOCAL_SERVER_JSON_H // not #pragma once, which a precompiled header of another checkout would defeat
#define LOCAL_SERVER_JSON_H

#ifdef INCLUDE_NLOHMANN_JSON_HPP_
#error "This header must come before the library's own."
#endif

#include <stdexcept>

namespace game_server {
[[noreturn]] inline void unexpectedJson() { throw std::invalid_argument("a member is missing"); }
}

#define JSON_ASSERT(holds) ((holds) ? void() : game_server::unexpectedJson())
// The tests also link the engine's use of the library, which keeps the assertion. This one gets other
// symbols.
#define NLOHMANN_JSON_NAMESPACE_NO_VERSION 1
#include <nlohmann/json.hpp>

namespace game_server {
using Json = nlohmann::ordered_json;
}

#endif
