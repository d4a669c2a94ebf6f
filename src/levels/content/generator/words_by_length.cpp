/*
 * Finds the words that a set of letters can spell. WordsByLength::set stores a bit mask beside
 * each word; spelledBy drops words whose mask has a bit the letters lack, then checks the rest
 * letter by letter, by byte counts for plain ASCII and through CanSpell otherwise. The mask alone
 * can't accept a word, since it ignores how often a letter occurs.
 */
#include "levels/content/generator/words_by_length.h"

#include <array>
#include <unordered_set>

#include "engine/base/values/text.h"

namespace {

// Letters beyond ASCII are two bytes or more. Each byte stands for itself here: with the same bytes in reach
// a word of such letters might pass, which the count of whole letters settles.
std::uint32_t maskOf(std::string_view word)
{
    std::uint32_t mask = 0;
    for (const char letter : word) mask |= 1u << (static_cast<unsigned char>(letter) % 32);
    return mask;
}

bool isPlain(std::string_view text)
{
    for (const char letter : text)
        if (static_cast<unsigned char>(letter) >= 128) return false;
    return true;
}

using Counts = std::array<std::uint8_t, 128>;

// The counts are passed as a copy, so each word starts from the full set. The word must be ASCII,
// as a byte from 128 on would fall outside the array.
bool spells(Counts left, std::string_view word)
{
    for (const char letter : word)
        if (left[std::size_t(letter)]-- == 0) return false;
    return true;
}

}

void WordsByLength::set(int length, List words)
{
    Entry& entry = lists[length];
    entry.masks.clear();
    for (const std::string& word : words) entry.masks.push_back(maskOf(word));
    entry.words = std::move(words);
}

const WordsByLength::List& WordsByLength::operator[](int length) const
{
    static const List none;
    const auto found = lists.find(length);
    return found == lists.end() ? none : found->second.words;
}

WordsByLength::List WordsByLength::spelledBy(std::string_view letters, int shortest, int longest) const
{
    const std::string plain = replaceAll(std::string(letters), "|", "");
    const std::uint32_t missing = ~maskOf(plain);
    const bool countBytes = isPlain(plain);
    Counts counts{};
    if (countBytes)
        for (const char letter : plain) counts[std::size_t(letter)]++;
    List found;
    // Views into the stored words, not into found, whose strings move as it grows.
    std::unordered_set<std::string_view> seen;
    for (auto each = lists.lower_bound(shortest); each != lists.end() && each->first <= longest; ++each) {
        const Entry& entry = each->second;
        for (std::size_t i = 0; i < entry.words.size(); i++) {
            // With the letters T and O, TOO passes this test and fails the count below, while TON
            // is ruled out here for its N.
            if (entry.masks[i] & missing) continue;
            const std::string& word = entry.words[i];
            if (!(countBytes && isPlain(word) ? spells(counts, word) : CanSpell(plain, word))) continue;
            if (seen.insert(word).second) found.push_back(word);
        }
    }
    return found;
}

bool CanSpell(std::string_view available, std::string_view word)
{
    std::u32string left = letters(available);
    for (const char32_t letter : letters(word)) {
        const std::size_t place = left.find(letter);
        if (place == left.npos) return false;
        left.erase(place, 1);
    }
    return true;
}
