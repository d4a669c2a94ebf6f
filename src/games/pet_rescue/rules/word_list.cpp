/*
 * Holds the dictionary in memory and answers two questions from it: whether a word counts, and
 * whether given letters can still form one. Loading fills one list per word length, and both
 * queries read those lists, so it has to come first. Each query is a plain walk through the lists
 * in their stored order.
 */
#include "games/pet_rescue/rules/word_list.h"

#include "engine/base/resources.h"
#include "engine/base/values/text.h"

#include <algorithm>

namespace Oakumbry {

void OKBWordList::LoadGenerativeWordLists()
{
    generativeWordLists.clear();
    size_t total = 0;
    for (const auto& resource : generativeWordsText) {
        std::string text = replaceAll(loadText(resource).value_or(""), "\r", "\n");
        generativeWordLists.push_back(split(text, "\n", EmptyParts::Drop));
        total += generativeWordLists.back().size();
    }
    logLine("Initialized Generative Word Lists (common and uncommon) [" + toText(total) + " total words]");
}

bool OKBWordList::IsWord(const std::string& word) const
{
    // The slot is the length less 3: a word of 5 letters is sought in slot 2. Shorter or overlong
    // words are logged and refused.
    const int slot = static_cast<int>(word.size()) - shortest;
    if (slot < 0 || slot >= static_cast<int>(generativeWordLists.size())) {
        logError("Error: " + word + " word length not found in OKB Word List's text arrays");
        return false;
    }
    const auto& words = generativeWordLists[static_cast<size_t>(slot)];
    return std::find(words.begin(), words.end(), word) != words.end();
}

static bool canForm(const std::string& word, const LetterCounts& counts)
{
    LetterCounts needed{};
    // Letters are counted as they come, so a word with two E's fails at the second when counts
    // holds only one.
    for (char letter : word) {
        const int index = OKBWordList::GetUpperCharIndex(letter);
        if (index < 0 || index >= 26 ||
            ++needed[static_cast<size_t>(index)] > counts[static_cast<size_t>(index)])
            return false;
    }
    return true;
}

std::optional<std::string> OKBWordList::TryFormWord(const LetterCounts& counts) const
{
    for (const auto& words : generativeWordLists)
        for (const auto& word : words)
            if (canForm(word, counts)) return word;
    return std::nullopt;
}

} // namespace Oakumbry
