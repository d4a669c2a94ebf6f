/*
 * Generates a board by random search within a time limit. CreateBoard hands MakeBoard to a worker
 * thread with a seed; MakeBoard prepares the word lists, lays out board after board, keeps the
 * best by its score and finally fills the blank cells. PlaceWordOnBoard tries crossings with
 * letters already there before it turns to the free places. Filter words are looked for after each
 * written word and each filler letter. The attempts share the places in the config and use them
 * up, so Prepare must come before the first word.
 */
#include "games/word_search/rules/board_creator.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "games/word_search/rules/async_task.h"

#include <algorithm>
#include <chrono>

namespace WordSearch {

namespace {

// Runs with the app's clock, which tools let run faster than the world, but never longer than the real time.
class Stopwatch {
public:
    double milliseconds() const
    {
        // The larger elapsed time counts, so a limit of 2100 is reached after 2100 real
        // milliseconds at the latest, even if the app's clock stands still.
        const std::chrono::duration<double, std::milli> real = std::chrono::steady_clock::now() - realStart;
        return std::max(real.count(), systemMilliseconds() - start);
    }

private:
    double start = systemMilliseconds();
    std::chrono::steady_clock::time_point realStart = std::chrono::steady_clock::now();
};

// The places where the word crosses a letter that is there already.
std::vector<DirectionedPosition> HingesForWord(const Board& board, const std::u16string& word)
{
    std::vector<DirectionedPosition> places;
    const int length = int(word.size());
    for (int row = 0; row < board.rowSize; row++)
        for (int col = 0; col < board.columnSize; col++)
            for (int k = 0; k < length; k++) {
                if (board.at({row, col}) != word[size_t(k)]) continue;
                for (Position step : Direction::All) {
                    // Goes back k steps from the crossing: for "cat" on an "a" in column 3, k is
                    // 1, and running right the word starts in column 2.
                    const Position start = Position{row, col} - step * k;
                    if (!board.has(start) || !board.has(start + step * (length - 1))) continue;
                    places.emplace_back(start).AddDirection(step);
                }
            }
    return places;
}

// The first and last cell must be known to lie on the board, since no bounds are checked here.
bool fits(const Board& board, const std::u16string& word, Position start, Position step)
{
    for (size_t i = 0; i < word.size(); i++) {
        const char16_t there = board.at(start + step * int(i));
        if (there != Board::BlankChar && there != word[i]) return false;
    }
    return true;
}

// Writes the word where it fits. Answers how many cells it filled; none if that spelled a filter word.
std::optional<int> tryToWrite(const BoardConfig& config, Board& board, const std::u16string& word,
                              Position start, Position step)
{
    std::vector<Position> written;
    for (size_t i = 0; i < word.size(); i++) {
        const Position cell = start + step * int(i);
        // Crossed letters are not noted as written, so that undoing the word leaves the other
        // words whole.
        if (board.at(cell) != Board::BlankChar) continue;
        board.at(cell) = word[i];
        written.push_back(cell);
    }
    // Waits until the whole word stands and looks from each of its cells, because a filter word
    // can also arise together with neighbouring letters.
    for (size_t i = 0; i < word.size(); i++)
        if (BoardCreator::CheckForFilterWord(config, board, start + step * int(i))) {
            for (Position cell : written) board.at(cell) = Board::BlankChar;
            return {};
        }
    return int(written.size());
}

} // namespace

// Tries random starts, and at each start the least used directions first, until the word fits. On
// failure the board is as before, but the directions tried are gone from the config.
bool BoardCreator::PlaceWordOnBoard(BoardConfig& config, Random& random, Board& board,
                                    const std::string& text)
{
    const std::u16string word = toUtf16(text);
    std::vector<DirectionedPosition> hinges = HingesForWord(board, word);
    std::vector<DirectionedPosition*> options;
    for (auto& hinge : hinges) options.push_back(&hinge);
    bool onlyHinges = true;
    const auto directions = board.SortedDirections();
    while (true) {
        if (options.empty()) {
            // When the options run out for the first time, the free places take over from the
            // hinges; the second time the word is given up.
            if (!std::exchange(onlyHinges, false)) return false;
            for (auto& place : config.PositionsForWord(text)) options.push_back(&place);
            if (options.empty()) return false;
        }
        const size_t picked = size_t(random.range(0, int(options.size())));
        DirectionedPosition& option = *options[picked];
        // The last option fills the gap, which removes the pick without shifting the rest. The
        // reference above names the place itself, not this slot, so it stays valid.
        options[picked] = options.back();
        options.pop_back();
        for (const auto& direction : directions) {
            if (!option.HasAnyDirection()) break;
            const Position step = Direction::DirectionFor(direction.direction()), start = option.position();
            const auto& open = option.ValidDirections();
            const auto found = std::find(open.begin(), open.end(), step);
            if (found == open.end()) continue;
            // Removed before the trial, so this entry never offers the direction again. For a
            // place from the config that holds for all later boards of the run.
            option.RemoveDirection(int(found - open.begin()));
            if (!fits(board, word, start, step)) continue;
            const std::optional<int> filled = tryToWrite(config, board, word, start, step);
            // Asks whether there is a result, not whether it is above 0: a word lying wholly on
            // letters already there fills no cell and still counts as placed.
            if (!filled) continue;
            board.wordPlacements.push_back({text, start, step.row, step.col, false});
            board.usedWords.push_back(text);
            board.IncreaseWeight(step);
            board.letterCount += int(word.size());
            // Crossings are left out here: a word of 5 letters that shares 2 adds 5 to letterCount
            // but 3 to uniqueLetters.
            board.uniqueLetters += *filled;
            return true;
        }
    }
}

bool BoardCreator::CheckForFilterWord(const BoardConfig& config, const Board& board, Position position)
{
    const char16_t letter = board.at(position);
    if (letter == Board::BlankChar) return false;
    for (const auto& text : config.filterWords) {
        const std::u16string filter = toUtf16(text);
        for (size_t i = 0; i < filter.size(); i++) {
            if (filter[i] != letter) continue;
            for (Position step : Direction::All) {
                // Lays letter i of the filter word on the cell: with "bad" and an "a" in column 4,
                // i is 1, so to the right the comparison starts in column 3.
                const Position start = position - step * int(i);
                size_t k = 0;
                while (k < filter.size() && board.has(start + step * int(k)) &&
                       board.at(start + step * int(k)) == filter[k])
                    k++;
                if (k == filter.size()) return true;
            }
        }
    }
    return false;
}

bool BoardCreator::FillBlankSpacesWithRandomCharacters(const BoardConfig& config, Random& random,
                                                       Board& board)
{
    const std::u16string letters = toUtf16(config.randomCharacters);
    for (int row = 0; row < board.rowSize; row++)
        for (int col = 0; col < board.columnSize; col++) {
            const Position cell{row, col};
            if (board.at(cell) != Board::BlankChar) continue;
            // Each cell starts with the full set and drops a letter once it is tried, so the loop
            // ends even if none will do.
            std::u16string candidates = letters;
            do {
                if (candidates.empty()) {
                    logError("[WordSearch] A random character could not be placed because all letters in the "
                             "randomCharacters list create a word in filterWords.");
                    return false;
                }
                const size_t picked = size_t(random.range(0, int(candidates.size())));
                board.at(cell) = candidates[picked];
                candidates.erase(picked, 1);
            } while (CheckForFilterWord(config, board, cell));
        }
    return true;
}

// The longest first, words of one length in any order.
void BoardCreator::Prepare(BoardConfig& config, Random& random)
{
    // The stable sort below keeps this random order among words of one length. Long words go
    // first, while the board has the most room.
    random.shuffle(config.words);
    std::stable_sort(config.words.begin(), config.words.end(),
                     [](const auto& a, const auto& b) { return utf16Length(a) > utf16Length(b); });
    config.CalculatePossibleWordPlacements(random);
}

std::optional<Board> BoardCreator::MakeBoard(BoardConfig& config, Random& random)
{
    Prepare(config, random);
    const Stopwatch watch;
    std::optional<Board> best;
    double bestScore = 0;
    // One board is made in any case, even with a limit of 0 or after a request to stop. Both are
    // looked at only between boards.
    while (!best ||
           (watch.milliseconds() < double(config.algoTimeoutInMilliseconds) && !AsyncTask::abandoned())) {
        Board board(config.rowSize, config.columnSize);
        for (const auto& word : config.words) {
            if (word.empty())
                logWarning("[WordSearch] One of the words what an empty string.");
            else
                PlaceWordOnBoard(config, random, board, word);
        }
        const double score = board.Score(config);
        // A tie keeps the earlier board.
        if (!best || bestScore < score) {
            best = std::move(board);
            bestScore = score;
        }
    }
    if (!FillBlankSpacesWithRandomCharacters(config, random, *best)) return {};
    return best;
}

void BoardCreator::CreateBoard(BoardConfig boardConfig,
                               std::function<void(std::optional<Board>)> onBoardCompleted, bool)
{
    // Drawn on the calling thread; the worker then uses a Random of its own and leaves the shared
    // one alone.
    const auto seed = std::uint64_t(sharedRandom().next());
    AsyncTask::Start(
        std::move(boardConfig),
        [seed](std::any data) -> std::any {
            Random random(seed);
            return MakeBoard(std::any_cast<BoardConfig&>(data), random);
        },
        [done = std::move(onBoardCompleted)](std::any& board) {
            // The cast has to name exactly the type that the task returned, the optional included.
            done(std::move(std::any_cast<std::optional<Board>&>(board)));
        });
}

} // namespace WordSearch
