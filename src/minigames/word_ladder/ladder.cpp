/*
 * Holds the rules of a ladder: which letters fit, how a step is recorded and how the goal can be
 * reached. wayUp plays its steps on copies of the level with lettersAt and climbTo, so the search
 * keeps to the same rules as the player.
 */
#include "minigames/word_ladder/ladder.h"

#include "engine/base/values/format.h"

#include <algorithm>

std::string WordLadderLevel::changed(int index, const std::string& letter) const
{
    return std::string(chosenWord).replace(size_t(index), 1, letter);
}

std::vector<std::string> WordLadderLevel::lettersAt(int index, const WordLadderWords& valid) const
{
    std::vector<std::string> letters;
    // With no word list for this length the loop below doesn't run, and no letter fits.
    const auto words = valid.find(int(chosenWord.size()));
    for (int code = MIN_LETTER_UNICODE; code < MAX_LETTER_UNICODE && words != valid.end(); code++) {
        const std::string letter(1, char(code)), word = changed(index, letter);
        if (word != chosenWord && words->second.contains(word) &&
            !std::count(ladder.begin(), ladder.end(), word))
            letters.push_back(letter);
    }
    return letters;
}

void WordLadderLevel::climbTo(const std::string& word)
{
    ladder.push_back(chosenWord);
    // The sixth step drops the starting word, which may then be used again.
    if (ladder.size() > MAX_FOUND_WORDS) ladder.pop_front();
    chosenWord = word;
}

std::vector<std::string> WordLadderLevel::wayUp(const WordLadderWords& valid) const
{
    // Maps a reached word to the one before it and keeps the first way found. From CAT over COT to
    // COG it leads COG to COT and COT to CAT, and reading back from COG gives COT, COG.
    std::map<std::string, std::string> before{{chosenWord, ""}};
    std::deque<WordLadderLevel> ahead{*this};
    for (; !ahead.empty() && !before.contains(requiredWord); ahead.pop_front())
        for (int i = 0; i < int(chosenWord.size()); i++)
            for (const std::string& letter : ahead.front().lettersAt(i, valid)) {
                const std::string word = ahead.front().changed(i, letter);
                if (!before.emplace(word, ahead.front().chosenWord).second) continue;
                ahead.push_back(ahead.front());
                ahead.back().climbTo(word);
            }
    std::vector<std::string> way;
    if (before.contains(requiredWord))
        for (std::string word = requiredWord; word != chosenWord; word = before[word])
            way.insert(way.begin(), word);
    return way;
}

std::string WordLadderLevel::ToString() const
{
    return formatText("[WordLadderLevel: StartingWord={0}, RequiredWord={1}]", startingWord, requiredWord);
}
