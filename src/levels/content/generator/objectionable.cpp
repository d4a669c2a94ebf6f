/*
 * Loads the entries on the first query and accepts a text only if it contains none of them; when
 * the list can't be read, every text passes.
 */
#include "levels/content/generator/objectionable.h"

#include <algorithm>

#include "engine/base/resources.h"
#include "engine/base/values/text.h"

bool Objectionable::Valid(std::string_view words)
{
    if (!initialized) {
        initialized = true;
        objectionables = splitLines(loadText("data/objectionables").value_or(""));
        std::erase(objectionables, ""); // an empty entry is part of every text
    }
    return std::none_of(objectionables.begin(), objectionables.end(),
                        [&](const std::string& entry) { return contains(words, entry); });
}
