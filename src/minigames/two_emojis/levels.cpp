/*
 * Turns an entry of the level file into a puzzle: the answer, its shuffled letters, the size of
 * the tray and the line break. Blanks count in answer and in lines, but not in StrippedAnswer or
 * lettersSet, so a place in one is not a place in the other.
 */
#include "minigames/two_emojis/levels.h"

#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "minigames/framework/spelling/spelling.h"

std::string Emoji::ToString() const { return formatText("J2E Emoji: {0}", Name); }

J2ELevel::J2ELevel(int index, const Json& emojiList, const std::string& phrase)
    : levelIndex(index), answer(toUpper(phrase))
{
    for (const Json& emoji : emojiList.items()) emojis.push_back({emoji.toText()});
    // Repeated letters are kept, so LEVEL gives five tiles. The answer is already in capitals
    // here.
    const std::string letters = StrippedAnswer();
    std::vector<char> shuffled(letters.begin(), letters.end());
    sharedRandom().shuffle(shuffled);
    lettersSet.assign(shuffled.begin(), shuffled.end());
}

std::string J2ELevel::StrippedAnswer() const { return replaceAll(answer, " ", ""); }

bool J2ELevel::playable() const
{
    const int letters = int(lettersSet.size());
    // Above 18 letters the tray size is 21, so 21 letters pass and 22 fail.
    return emojis.size() >= 2 && letters > 0 && letters <= GetNumberOfTilesForLetters(letters);
}

std::string J2ELevel::ToString() const
{
    Json letters = Json::array(), names = Json::array();
    for (char letter : lettersSet) letters.add(std::string(1, letter));
    for (const Emoji& emoji : emojis) names.add(emoji.ToString());
    return formatText("Level index: {0}, Answer: {1}, Letterblocks: {2}, Emojis: {3}", levelIndex, answer,
                      letters.write(), names.write());
}

int J2ELevel::GetNumberOfLettersForIndex(int level) { return Spelling::GetKeyboardLetterNumByLevel(level); }

int J2ELevel::GetNumberOfTilesForLetters(int count)
{
    // Takes the smallest tray that holds the letters: 11 need 12 tiles, 19 need 21. The scene must
    // build a tray for each size returned here.
    for (int tiles : {8, 10, 12, 14, 16, 18})
        if (count <= tiles) return tiles;
    return 21;
}

// BREAKFAST IN AMERICA breaks after the first word, as 9 + 2 letters exceed 10; ONE TWO THREE
// breaks after the second.
std::vector<std::string> J2ELevel::lines() const
{
    const auto words = split(answer, " ");
    if (words.size() == 1 || answer.size() < 11) return {answer};
    // From the second line on, by the number of words.
    const size_t first = words.size() == 3 && words[0].size() + words[1].size() > 10 ? 1
                         : words.size() == 2                                         ? 1
                                                                                     : 2;
    return {join({words.begin(), words.begin() + long(first)}, " "),
            join({words.begin() + long(first), words.end()}, " ")};
}
