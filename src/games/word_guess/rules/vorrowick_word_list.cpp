/*
 * Tells whether a guess is a word and draws words to hide, from lists sorted by length. Both ways
 * go through LoadGenerativeWordLists, which reads the files on its first call, so the paths must
 * be set before that. A guess may stand in the common or the uncommon lists, while a drawn word
 * comes from the common ones.
 */
#include "games/word_guess/rules/vorrowick_word_list.h"

#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"

#include <algorithm>

void VorrowickWordList::LoadGenerativeWordLists()
{
    if (std::exchange(generativeWordsInitialized, true)) return;
    size_t total = 0;
    const auto load = [&total](const auto& paths, Lists& into) {
        for (size_t i = 0; i < lengths; i++) {
            // Line ends of two characters leave empty parts, which are dropped. A file that gives
            // no text leaves an empty list.
            into[i] = split(replaceAll(loadText(paths[i]).value_or(""), "\r", "\n"), "\n", EmptyParts::Drop);
            total += into[i].size();
        }
    };
    load(generativeWordsText, generativeWordLists);
    load(generativeWordsTextUncommon, generativeWordListsUncommon);
    logLine("Initialized Generative Word Lists (common and uncommon) [" + toText(total) + " total words]");
}

bool VorrowickWordList::IsWord(const std::string& word)
{
    LoadGenerativeWordLists();
    // For a word of 2 letters this wraps round to a huge index, so the one test below catches
    // words that are too short as well as too long.
    const size_t index = word.size() - 3;
    if (index >= lengths) {
        logError("Error: " + word + " word length not found in VorrowickWordList's text arrays");
        return false;
    }
    const auto in = [&](const std::vector<std::string>& list) {
        return std::find(list.begin(), list.end(), word) != list.end();
    };
    return in(generativeWordLists[index]) || in(generativeWordListsUncommon[index]);
}

std::string VorrowickWordList::GetRandomWord(int length)
{
    LoadGenerativeWordLists();
    const size_t index = size_t(length - 3);
    if (index >= lengths) {
        logError("Error: GetRandomWord Word Length out of range: " + toText(length));
        return {};
    }
    const auto& words = generativeWordLists[index];
    return words.empty()
               ? ""
               : words[size_t(sharedRandom().range(0, int(words.size()) - 1))]; // never the last one
}
