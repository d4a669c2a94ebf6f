/*
 * Reads the words out of a level's text, draws bonus words, sorts words for the board and chooses
 * the line for a hint. The functions work on the values they are given and keep nothing between
 * calls; drawStarred alone depends on chance.
 */
#include "crossword/board/rules/answer_rules.h"

#include "engine/base/random.h"
#include "engine/base/values/text.h"

#include <algorithm>
#include <tuple>

std::vector<std::string> plainAnswers(const std::string& answers)
{
    return split(replaceAll(answers, "*", ""), "|", EmptyParts::Drop);
}

// Cuts off the first character, so the star has to stand in front.
std::string withoutStar(const std::string& word) { return contains(word, "*") ? word.substr(1) : word; }

int lettersOf(const std::string& word) { return static_cast<int>(letterCount(withoutStar(word))); }

std::vector<std::string> drawStarred(std::vector<std::string> available, int count)
{
    // Also keeps the loop below from drawing out of an empty list.
    if (count >= int(available.size())) return available;
    std::vector<std::string> drawn;
    while (int(drawn.size()) < count) {
        const auto one = available.begin() + sharedRandom().range(0, int(available.size()));
        drawn.push_back(*one);
        // Taken out once drawn, so no entry comes twice.
        available.erase(one);
    }
    return drawn;
}

void sortForBoard(std::vector<std::string>& words)
{
    std::stable_sort(words.begin(), words.end(), [](const std::string& a, const std::string& b) {
        const int lengthA = lettersOf(a), lengthB = lettersOf(b);
        return lengthA != lengthB ? lengthA < lengthB : alphabetical(withoutStar(a), withoutStar(b));
    });
}

int lineForHint(const std::vector<LineState>& lines)
{
    int best = -1;
    for (int i = 0; i < int(lines.size()); i++) {
        const LineState& line = lines[size_t(i)];
        if (line.shown) continue;
        // The count is negated so that the smaller tuple has more letters found: with 2 found in
        // each, a line of 4 beats one of 5. Equal lines leave the earlier one chosen.
        if (best < 0 || std::tuple(-line.found, line.letters) <
                            std::tuple(-lines[size_t(best)].found, lines[size_t(best)].letters))
            best = i;
    }
    return best;
}
