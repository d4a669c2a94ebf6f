/*
 * Numbers objects, settles with their references who frees the shared Life, and makes type names
 * readable.
 */
#include "engine/base/object.h"

#include <cstdlib>
#include <cxxabi.h>

Object::Object() : life(new Life)
{
    static int64_t last = 0;
    number = ++last;
}

Object::~Object()
{
    life->alive = false;
    life->owned = false;
    // References that remain still read `alive`; the last of them then frees the Life in
    // Ref::release(), which needs `owned` to be false.
    if (life->references == 0) delete life;
}

MissingReference::MissingReference(const char* type)
    : std::logic_error("a reference to " + [type] {
          int status = 0;
          char* plain = abi::__cxa_demangle(type, nullptr, nullptr, &status);
          std::string text = status == 0 ? plain : type;
          std::free(plain);
          return text;
      }() + " is used, but there is none")
{}

std::string typeName(const std::type_info& type, bool qualified)
{
    int status = 0;
    char* plain = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string text = status == 0 ? plain : type.name();
    std::free(plain);
    if (qualified) return text;
    // The namespace ends at the last "::" outside template brackets.
    size_t start = 0;
    // Brackets are counted so that in "a::Box<b::Item>" only the first "::" moves the start, which
    // gives "Box<b::Item>".
    int depth = 0;
    for (size_t i = 0; i + 1 < text.size(); i++) {
        if (text[i] == '<')
            depth++;
        else if (text[i] == '>')
            depth--;
        else if (depth == 0 && text[i] == ':' && text[i + 1] == ':')
            start = i + 2;
    }
    return text.substr(start);
}
