#pragma once

#include "core/mono_singleton.h"

#include <array>
#include <string>
#include <vector>

// The dictionary: what counts as a guess, and which words the endless levels hide.
class VorrowickWordList : public MonoSingleton<VorrowickWordList> {
public:
    static constexpr size_t lengths = 5; // 3 to 7 letters
    using Lists = std::array<std::vector<std::string>, lengths>;

    std::array<std::string, lengths> generativeWordsText,
        generativeWordsTextUncommon; // paths, one word a line
    Lists generativeWordLists, generativeWordListsUncommon;
    bool generativeWordsInitialized = false;

    bool IsWord(const std::string& word);
    std::string GetRandomWord(int length); // a common one; empty for a length without a list
    virtual void LoadGenerativeWordLists();

    void onFirstFrame() override { LoadGenerativeWordLists(); }
};
