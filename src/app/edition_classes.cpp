/*
 * A table from edition to its classes: entries fill it as they are constructed, and `of` reads it.
 */
#include "app/edition_classes.h"

#include <map>

static std::map<Lorvanes::GameNames, EditionClasses>& registered()
{
    // Made at first use, so entries may register in whatever order static objects are constructed.
    static std::map<Lorvanes::GameNames, EditionClasses> all;
    return all;
}

EditionClassesEntry::EditionClassesEntry(EditionClasses classes)
{
    registered()[classes.game] = std::move(classes);
}

const EditionClasses& EditionClassesEntry::of(Lorvanes::GameNames game)
{
    static const EditionClasses usual{game};
    auto own = registered().find(game);
    return own == registered().end() ? usual : own->second;
}
