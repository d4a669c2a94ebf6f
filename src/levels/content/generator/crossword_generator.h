#pragma once

#include <array>
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/base/event.h"

// Where a word stands in a layout: the cell of its first letter and its direction, 0 along the row, 1 down.
struct WordTuple {
    std::string word;
    int x = 0, y = 0;
    int dir = 0;
};

// The board of one layout. It grows in a scratch grid around its first word; a window keeps to what is used
// and never outgrows the size asked for.
class Crossword {
public:
    // A letter of a placed word through which another one may pass, in direction `dir`.
    struct Crosspoint {
        int x, y;
        char32_t l;
        int dir;
    };
    class Crosspoints {
    public:
        void Add(int x, int y, char32_t l, int dir) { All.push_back({x, y, l, dir}); }
        const Crosspoint* GetAt(int x, int y) const;
        void Remove(int x, int y);
        void Clear() { All.clear(); }
        int Count() const { return int(All.size()); }

        std::vector<Crosspoint> All;

        // Nothing in the game uses this.
        const Crosspoint& Get(int i) const { return All[std::size_t(i)]; }
    };

    static constexpr char32_t EMPTY = U' ';
    static constexpr std::array<int, 2> HORIZGAIN{1, 0}; // the step of each direction
    static constexpr std::array<int, 2> VERTGAIN{0, 1};

    Crossword(int maxWidth, int maxHeight);
    void Reset();

    int Width() const { return xWindow; }
    int Height() const { return yWindow; }
    char32_t& operator()(int column, int row) { return board[cell(xOffset + column, yOffset + row)]; }
    char32_t operator()(int column, int row) const { return board[cell(xOffset + column, yOffset + row)]; }
    std::string ToString() const;
    int CountFreeSpaces() const;

    // At a random one of all places where the word crosses others and touches none; false when there is none.
    bool AddWord(const std::string& word);
    bool AddWord(const std::string& word,
                 const std::u32string& letters); // for callers that have them at hand
    void PlaceWord(const WordTuple& tuple);
    bool CanPlaceWord(const std::u32string& word, int x, int y, int dir, int letterIndex) const;
    bool HasAvailableCrosspoints() const { return WordTuples.empty() || crosspoints.Count() > 0; }
    // Ends a layout: places count from the window's corner from now on, and a tall layout is laid on its
    // side.
    void Trim();

    int wMax, hMax;
    int xOffset = 0, yOffset = 0, xWindow = 1, yWindow = 1;
    int wDataMax, hDataMax;
    std::map<std::string, WordTuple> WordTuples; // by their words
    Crosspoints crosspoints;

private:
    std::vector<char32_t> board;        // wDataMax columns in hDataMax rows
    std::vector<char> isAvail;          // whether a later word may use the cell
    std::vector<Crosspoint> candidates; // starts of the word that is being added

    std::size_t cell(int x, int y) const { return std::size_t(y * wDataMax + x); }
    bool isEmpty(int x, int y) const { return board[cell(x, y)] == EMPTY; }
    bool IsValidPosition(int x, int y) const;
    void ExtendWindow(int x, int y);
    void MarkUnavailable(int x, int y);
    bool IsLettercorner(int x, int y) const;
    bool IsSandwiched(int x, int y, int dir) const;
};

// Lays words out as a crossword in which every word crosses another and none touch side by side. Each call
// gives another layout; one that has no room for a word stops there, so callers try again while
// usedAllWords() is false.
class CrosswordGenerator {
public:
    Event<const Crossword&, int, const std::vector<std::string>&>
        OnCrosswordCreated; // for tools; never raised

    void Generate(std::vector<std::string>& words, int maxWidth, int maxHeight); // shuffles the words
    bool usedAllWords() const { return droppedWords.empty(); }
    const std::vector<std::string>& dropped() const { return droppedWords; }
    const Crossword& GetBoard() const { return _board; }

    // Nothing in the game uses this.
    static constexpr float emptySquarePercentThreshold = 0.75f;

private:
    std::vector<std::string> droppedWords;
    Crossword _board{1, 1};
};
