#pragma once

#include "core/mono_singleton.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace Oakumbry {

using LetterCounts = std::array<int, 26>; // from 'a' on

// The dictionary: the words that count, and whether the letters at hand can still make one. Letters on the
// board are small, the words here are in capitals.
class OKBWordList : public MonoSingleton<OKBWordList> {
public:
    static constexpr int shortest = 3;
    std::vector<std::string> generativeWordsText; // text resources: the words of 3 letters, of 4 and so on
    std::vector<std::vector<std::string>> generativeWordLists; // the same, loaded

    static int GetUpperCharIndex(char letter) { return letter - 'A'; }
    static int GetLowerCharIndex(char letter) { return letter - 'a'; }

    void LoadGenerativeWordLists();
    bool IsWord(const std::string& word) const;
    // The first one that these letters make: a short and well-known one.
    std::optional<std::string> TryFormWord(const LetterCounts& counts) const;

    void onFirstFrame() override { LoadGenerativeWordLists(); }
};

} // namespace Oakumbry
