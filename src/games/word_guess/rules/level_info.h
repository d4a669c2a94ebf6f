#pragma once

#include <string>
#include <vector>

namespace Vorrowick {

// One level as it is played: the hidden word, the letters to guess with, and what has been found out so far.
struct LevelInfo {
    static constexpr int mostLetters = 18; // that there are buttons for

    std::string name;
    int levelIndex = 0; // 0 for a stage of the daily challenge
    int chapter = 0;
    std::string word;
    int numberOfLetterButtons = 0;
    std::string givenLetters; // a letter or a blank for each place of the word
    int levelChapterIndex = 0;
    std::vector<std::string> foundWords; // the guesses that are kept, the latest one last
    std::string foundUnneededLetters;
    bool freeHintUsed = false;
    int wordsAttempted = 0; // also those that are no words

    const std::string& letterPool(); // drawn when it is first asked for
    void setLetterPool(const std::string& letters) { _letterPool = letters; }
    // The letters of the word and others, as often as English has them. None comes twice.
    void GenerateLetterPool();
    void SetGivenLetter(int position, bool given);
    std::string ToString();

private:
    std::string _letterPool;
};

} // namespace Vorrowick
