/*
 * Builds a random crossword by placing one word after another where it shares a letter with those
 * already there. CrosswordGenerator::Generate feeds shuffled words to Crossword::AddWord, which
 * tries the open crosspoints with CanPlaceWord and hands one fitting start to PlaceWord. PlaceWord
 * writes the letters, widens the window and updates isAvail and crosspoints, which decide where
 * the next word may go. Trim ends the layout by making the word positions relative to the window.
 */
#include "levels/content/generator/crossword_generator.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/values/text.h"

const Crossword::Crosspoint* Crossword::Crosspoints::GetAt(int x, int y) const
{
    const auto found = std::find_if(All.begin(), All.end(),
                                    [&](const Crosspoint& point) { return point.x == x && point.y == y; });
    return found == All.end() ? nullptr : &*found;
}

void Crossword::Crosspoints::Remove(int x, int y)
{
    if (const Crosspoint* point = GetAt(x, y)) All.erase(All.begin() + (point - All.data()));
}

// The first word starts in the middle, which leaves room for the window to reach full size on
// either side. With maxWidth 12 there are 31 columns and the start is column 15; later starts lie
// in columns 4 to 26, so looking at neighbours stays inside the grid.
Crossword::Crossword(int maxWidth, int maxHeight)
    : wMax(maxWidth), hMax(maxHeight), wDataMax(2 * maxWidth + 7), hDataMax(2 * maxHeight + 7)
{
    Reset();
}

void Crossword::Reset()
{
    xOffset = wDataMax / 2;
    yOffset = hDataMax / 2;
    xWindow = yWindow = 1;
    board.assign(std::size_t(wDataMax * hDataMax), EMPTY);
    isAvail.assign(board.size(), true);
    WordTuples.clear();
    crosspoints.Clear();
}

std::string Crossword::ToString() const
{
    std::vector<std::string> rows;
    for (int row = 0; row < yWindow; row++) {
        std::u32string letters;
        for (int column = 0; column < xWindow; column++) letters += (*this)(column, row);
        rows.push_back(toUtf8(letters));
    }
    return join(rows, "\n");
}

int Crossword::CountFreeSpaces() const
{
    int free = 0;
    for (int row = 0; row < yWindow; row++)
        for (int column = 0; column < xWindow; column++) free += (*this)(column, row) == EMPTY;
    return free;
}

bool Crossword::AddWord(const std::string& word) { return AddWord(word, letters(word)); }

bool Crossword::AddWord(const std::string& word, const std::u32string& text)
{
    if (text.empty()) return false;
    if (WordTuples.empty()) {
        int dir = sharedRandom().range(0, 2);
        const int length = int(text.size());
        if (length > (dir == 0 ? wMax : hMax)) dir = 1 - dir;
        if (length > (dir == 0 ? wMax : hMax)) return false;
        PlaceWord({word, xOffset, yOffset, dir});
        return true;
    }
    candidates.clear();
    for (const Crosspoint& point : crosspoints.All) {
        const int sx = HORIZGAIN[std::size_t(point.dir)], sy = VERTGAIN[std::size_t(point.dir)];
        // Each occurrence of the letter is a separate try. For a point with A at column 15 and
        // direction 0, BANANA has k = 1, 3 and 5 and would start at column 14, 12 or 10. A start
        // that crosses two words at open points is listed once for each.
        for (std::size_t k = text.find(point.l); k != text.npos; k = text.find(point.l, k + 1))
            if (CanPlaceWord(text, point.x, point.y, point.dir, int(k)))
                candidates.push_back({point.x - int(k) * sx, point.y - int(k) * sy, point.l, point.dir});
    }
    if (candidates.empty() || WordTuples.contains(word)) return false;
    const Crosspoint start = sharedRandom().pick(candidates);
    PlaceWord({word, start.x, start.y, start.dir});
    return true;
}

bool Crossword::CanPlaceWord(const std::u32string& word, int x, int y, int dir, int letterIndex) const
{
    const int sx = HORIZGAIN[std::size_t(dir)], sy = VERTGAIN[std::size_t(dir)];
    x -= letterIndex * sx;
    y -= letterIndex * sy;
    const int length = int(word.size());
    if (length > (dir == 0 ? wMax : hMax)) return false;
    // With both ends within the limits, all between them and their neighbours are in the grid.
    if (!IsValidPosition(x, y) || !IsValidPosition(x + length * sx, y + length * sy)) return false;
    std::size_t place = cell(x, y);
    // Distances in the flat board: for direction 0 step is 1 and across is wDataMax, for direction
    // 1 the reverse.
    const std::size_t step = cell(sx, sy), across = cell(sy, sx);
    if (board[place - step] != EMPTY || board[place + std::size_t(length) * step] != EMPTY) return false;
    for (const char32_t letter : word) {
        if (!isAvail[place]) return false;
        if (board[place] == EMPTY) {
            // A new letter must not touch others at its sides; only a cell that already holds the
            // right letter may have such neighbours, as that is a crossing.
            if (board[place - across] != EMPTY || board[place + across] != EMPTY) return false;
        } else if (board[place] != letter) {
            return false;
        }
        place += step;
    }
    return true;
}

void Crossword::PlaceWord(const WordTuple& tuple)
{
    const int sx = HORIZGAIN[std::size_t(tuple.dir)], sy = VERTGAIN[std::size_t(tuple.dir)];
    const std::u32string text = letters(tuple.word);
    const int length = int(text.size());
    // Copies, because MarkUnavailable erases from crosspoints.All below.
    std::vector<Crosspoint> crossings;
    for (int i = 0; i < length; i++) {
        const int x = tuple.x + i * sx, y = tuple.y + i * sy;
        if (!isEmpty(x, y))
            if (const Crosspoint* point = crosspoints.GetAt(x, y)) crossings.push_back(*point);
        board[cell(x, y)] = text[std::size_t(i)];
    }
    ExtendWindow(tuple.x, tuple.y);
    ExtendWindow(tuple.x + (length - 1) * sx, tuple.y + (length - 1) * sy);
    MarkUnavailable(tuple.x - sx, tuple.y - sy);
    MarkUnavailable(tuple.x + length * sx, tuple.y + length * sy);

    // The crossing is closed first, then its inner corners, then the cells next to it that lie
    // between two closed ones; IsSandwiched reads the marks just set. With a crossing at (15,15)
    // whose words run on both ways, (14,14) and (16,14) are closed, and then (15,14), since no
    // horizontal word could pass it.
    for (const auto& [x, y, l, dir] : crossings) {
        MarkUnavailable(x, y);
        for (const int dx : {-1, 1})
            for (const int dy : {-1, 1})
                if (IsLettercorner(x + dx, y + dy)) MarkUnavailable(x + dx, y + dy);
        if (IsSandwiched(x, y - 1, 0)) MarkUnavailable(x, y - 1);
        if (IsSandwiched(x + 1, y, 1)) MarkUnavailable(x + 1, y);
        if (IsSandwiched(x, y + 1, 0)) MarkUnavailable(x, y + 1);
        if (IsSandwiched(x - 1, y, 1)) MarkUnavailable(x - 1, y);
    }
    // Last, so that letters closed above get no crosspoint. A later word can pass the others only
    // at right angles to this one.
    for (int i = 0; i < length; i++) {
        const int x = tuple.x + i * sx, y = tuple.y + i * sy;
        if (isAvail[cell(x, y)]) crosspoints.Add(x, y, text[std::size_t(i)], 1 - tuple.dir);
    }
    WordTuples[tuple.word] = tuple;
}

// Whether the window, grown to take in the cell, would stay within the size asked for.
bool Crossword::IsValidPosition(int x, int y) const
{
    // With wMax 12, a window of 5 columns from column 15 lets x run from 8 to 26. The isAvail test
    // comes last because the index is sure to be in the grid only after the range tests.
    return x >= xOffset + xWindow - wMax && x < xOffset + wMax && y >= yOffset + yWindow - hMax &&
           y < yOffset + hMax && isAvail[cell(x, y)];
}

void Crossword::ExtendWindow(int x, int y)
{
    // Worked out before the offsets move, since the window's sizes count from the old ones.
    const int right = std::max(xOffset + xWindow, x + 1), bottom = std::max(yOffset + yWindow, y + 1);
    xOffset = std::min(xOffset, x);
    yOffset = std::min(yOffset, y);
    xWindow = right - xOffset;
    yWindow = bottom - yOffset;
}

// Closes a cell for the rest of the layout, and drops the crosspoint of a letter in it so that
// AddWord no longer tries it.
void Crossword::MarkUnavailable(int x, int y)
{
    if (!isAvail[cell(x, y)]) return;
    isAvail[cell(x, y)] = false;
    if (!isEmpty(x, y)) crosspoints.Remove(x, y);
}

bool Crossword::IsLettercorner(int x, int y) const
{
    return (!isEmpty(x - 1, y) || !isEmpty(x + 1, y)) && (!isEmpty(x, y - 1) || !isEmpty(x, y + 1));
}

bool Crossword::IsSandwiched(int x, int y, int dir) const
{
    const int sx = HORIZGAIN[std::size_t(dir)], sy = VERTGAIN[std::size_t(dir)];
    return !isAvail[cell(x - sx, y - sy)] && !isAvail[cell(x + sx, y + sy)];
}

void Crossword::Trim()
{
    // A window 5 wide and 8 high becomes 8 wide and 5 high, and a word at column 2, row 3 going
    // down then starts at column 3, row 2 going across. isAvail and crosspoints aren't turned, so
    // no word may be added afterwards.
    const bool lay = xWindow < yWindow;
    for (auto& [word, tuple] : WordTuples) {
        tuple.x -= xOffset;
        tuple.y -= yOffset;
        if (!lay) continue;
        std::swap(tuple.x, tuple.y);
        tuple.dir = 1 - tuple.dir;
    }
    if (!lay) return;
    std::vector<char32_t> laid(board.size());
    for (int x = 0; x < wDataMax; x++)
        for (int y = 0; y < hDataMax; y++) laid[std::size_t(x * hDataMax + y)] = board[cell(x, y)];
    board = std::move(laid);
    std::swap(wDataMax, hDataMax);
    std::swap(xOffset, yOffset);
    std::swap(xWindow, yWindow);
}

void CrosswordGenerator::Generate(std::vector<std::string>& words, int maxWidth, int maxHeight)
{
    _board = Crossword(maxWidth, maxHeight);
    droppedWords.clear();
    sharedRandom().shuffle(words);
    struct Waiting {
        const std::string* word;
        std::u32string letters;
    };
    std::deque<Waiting> order;
    for (const std::string& word : words) order.push_back({&word, letters(word)});
    // A word that finds no place is tried again behind the others, until all that wait have failed in a row.
    std::size_t failures = 0;
    while (_board.HasAvailableCrosspoints() && !order.empty() && droppedWords.empty()) {
        Waiting next = std::move(order.front());
        order.pop_front();
        if (_board.AddWord(*next.word, next.letters)) {
            failures = 0;
        } else if (order.size() < failures) {
            // With three waiting words that all fail, failures reaches 3, and the first one's next
            // try finds 2 others in the queue, so it is dropped. That ends the loop, and the rest
            // join it below. A duplicate or overlong word is dropped in the end too.
            droppedWords.push_back(*next.word);
        } else {
            order.push_back(std::move(next));
            failures++;
        }
    }
    for (const Waiting& left : order) droppedWords.push_back(*left.word);
    _board.Trim();
}
