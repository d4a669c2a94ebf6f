/*
 * Works out the marker's next step purely from which letters are shown; the word region carries
 * the step out and saves it. An answer counts as hidden while at least one of its letters is.
 */
#include "daily/board/marker.h"

#include "engine/base/random.h"

#include <algorithm>

// The result counts from the start of the word, not from letter: for shown, hidden, shown, hidden
// and letter 2 it is 3. -1 means that none is left, also when letter is just past the end.
static int hiddenFrom(const std::vector<bool>& word, int letter)
{
    const auto found = std::find(word.begin() + letter, word.end(), false);
    return found == word.end() ? -1 : static_cast<int>(found - word.begin());
}

MarkerStep nextMarker(const std::vector<std::vector<bool>>& shown, std::optional<MarkedLetter> marker,
                      bool hintUsed, Random& random)
{
    const auto word = [&](int index) -> const std::vector<bool>& {
        return shown[static_cast<size_t>(index)];
    };
    std::vector<int> hidden;
    for (int i = 0; i < static_cast<int>(shown.size()); i++)
        if (hiddenFrom(word(i), 0) >= 0) hidden.push_back(i);
    if (hidden.empty()) return {MarkerStep::Leave, {}, true};
    const auto moveTo = [&](int to, bool flies) {
        return MarkerStep{MarkerStep::Move, {to, hiddenFrom(word(to), 0)}, flies};
    };
    // No marker yet, or its answer has been completed: any hidden answer may be next.
    if (!marker || hiddenFrom(word(marker->word), 0) < 0) return moveTo(random.pick(hidden), true);

    // The last letter of the answer, not the last hidden one.
    const bool atEnd = marker->letter == static_cast<int>(word(marker->word).size()) - 1;
    if (atEnd && hidden.size() == 1) return {MarkerStep::Retire, {}, true};
    // A hint that left the marked letter hidden doesn't push the marker on; the empty step means
    // Stay.
    if (hintUsed && !word(marker->word)[static_cast<size_t>(marker->letter)]) return {};
    if (atEnd) {
        // Its own answer is out of the draw. At least one other remains, since the case of a
        // single hidden answer has returned above.
        std::erase(hidden, marker->word);
    } else if (const int next = hiddenFrom(word(marker->word), marker->letter + 1); next >= 0) {
        return {MarkerStep::Move, {marker->word, next}};
    }
    // Short of the end but with no hidden letter to the right, its own answer is still in the draw
    // and may get the marker back on its first hidden letter.
    return moveTo(random.pick(hidden), false);
}
