#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

namespace WordSearch {

// A cell of a board, or a step from one to another. Rows grow downwards.
struct Position {
    int row = 0, col = 0;

    Position operator+(Position o) const { return {row + o.row, col + o.col}; }
    Position operator-(Position o) const { return {row - o.row, col - o.col}; }
    Position operator*(int times) const { return {row * times, col * times}; }
    bool operator==(const Position&) const = default;
    std::string text() const;
};

// Of a line between two cells: the step that leads along it, and how many cells it has.
Position stepBetween(Position start, Position end);
int cellsBetween(Position start, Position end);

// The eight directions in which a word can run, by name and as steps from cell to cell.
class Direction {
public:
    enum names { UpLeft, Up, UpRight, Right, DownRight, Down, DownLeft, Left };
    static constexpr std::array<Position, 8> All{
        {{-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}}};
    static constexpr Position DirectionFor(names name) { return All[size_t(name)]; }
    static names nameOf(Position step);
    static const char* textOf(names name);
};

// How often a board has used a direction.
class WeightedDirection {
public:
    explicit WeightedDirection(Direction::names name) : name(name) {}
    Direction::names direction() const { return name; }
    int weight() const { return uses; }
    void IncreaseWeight() { uses++; }
    std::string text() const;

private:
    Direction::names name;
    int uses = 0;
};

// A start for a word, and the directions that are still open from there.
class DirectionedPosition {
public:
    explicit DirectionedPosition(Position position) : start(position) {}
    Position position() const { return start; }
    const std::vector<Position>& ValidDirections() const { return open; }
    bool HasAnyDirection() const { return !open.empty(); }
    void AddDirection(Position step) { open.push_back(step); }
    void RemoveDirection(int index) { open.erase(open.begin() + index); }

private:
    Position start;
    std::vector<Position> open;
};

} // namespace WordSearch
