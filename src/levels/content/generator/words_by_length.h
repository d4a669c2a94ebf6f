#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Upper-case words sorted by their length, and the search for those that some letters can spell.
class WordsByLength {
public:
    using List = std::vector<std::string>;

    void set(int length, List words);
    const List& operator[](int length) const; // empty for a length without words
    bool empty() const { return lists.empty(); }

    // The words of these lengths that the letters spell, each once, in order; "|" among the letters doesn't
    // count.
    List spelledBy(std::string_view letters, int shortest, int longest) const;

private:
    struct Entry {
        List words;
        std::vector<std::uint32_t>
            masks; // a bit for each letter of a word: most words are ruled out by it alone
    };
    std::map<int, Entry> lists;
};

// Whether each letter of the word has a letter of its own among these.
bool CanSpell(std::string_view letters, std::string_view word);
