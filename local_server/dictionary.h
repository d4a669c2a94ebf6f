// What English words mean, by definitions of our own or else by Debian's package wordnet-base. Of all that a
// word can stand for it gives the meaning that is met most, and never a name, an abbreviation, an insult or
// something crude.
#pragma once

#include <optional>
#include <string>

namespace game_server {

// One dictionary definition of a word.
struct Definition {
    std::string category; // "Noun"
    std::string text;
};

// Takes any form of a word, in any case. None for a word without a fitting meaning.
std::optional<Definition> define(std::string word);

}
