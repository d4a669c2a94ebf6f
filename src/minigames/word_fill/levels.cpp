/*
 * Builds the boards of letters from short texts that describe themes, shapes and combinations.
 * WFLComb::CreateLevel picks one build directive, draws a word for each of its tokens, has
 * WFLShapeDef write the word into a shape and lays that on the board with AddShape; at the end the
 * board is flipped or turned at random. Cells are numbered row by row from the top left, and
 * answerPaths has to follow the grid through each change. CanSupport and canBuild must hold before
 * CreateLevel, which relies on them without asking.
 */
#include "minigames/word_fill/levels.h"

#include "core/client_log.h"
#include "core/util/random_set.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <algorithm>

static int draw(int low, int high) { return RandomSet::singleInRange(low, high); }

// Entry 0 is the name, and entry i holds the words of i + 2 letters joined by dashes: entry 1
// could be CAT-DOG. Words of another length and repeated ones are logged and left out, so
// CanSupport can take the size of a list as its number of different words.
WFCategory::WFCategory(const Json& data) : name(data[0].toText())
{
    for (size_t i = 1; i < data.size(); i++) {
        std::vector<std::string>& own = words[int(i) + 2];
        for (const std::string& word : split(data[i].toText(), "-", EmptyParts::Drop))
            if (word.size() == i + 2 && !std::count(own.begin(), own.end(), word))
                own.push_back(word);
            else
                logError("The theme " + name + " has " + word + " twice, or among words of another length");
    }
}

// -------------------------------------------------------------------------------------------------- shapes

void WFLShape::HFlip()
{
    for (auto& row : grid) std::reverse(row.begin(), row.end());
}

void WFLShape::VFlip() { std::reverse(grid.begin(), grid.end()); }

// A quarter turn clockwise: ABC over DEF becomes DA, EB, FC. Width and height change places.
void WFLShape::Rot()
{
    std::vector<std::string> turned(size_t(width()), std::string(size_t(height()), ' '));
    for (size_t y = 0; y < grid.size(); y++)
        for (size_t x = 0; x < grid[y].size(); x++) turned[x][grid.size() - 1 - y] = grid[y][x];
    grid = std::move(turned);
}

std::string WFLShape::gridText() const
{
    std::string text = "grid:";
    for (const std::string& row : grid) {
        text += "\n";
        for (char cell : row) text += {cell, ' ', ' '};
    }
    return text;
}

void WFLShape::DebugPrint() const { logError(gridText()); }

// For example, 3a|12.-3 is the shape 3a for words of three letters, with one variant of the rows
// 12 and -3. The length is the first digit of the name, so it has one digit at most.
WFLShapeDef::WFLShapeDef(const std::string& data)
{
    const auto fields = split(data, "|");
    id = fields[0];
    size = id.empty() ? 0 : id[0] - '0';
    for (size_t i = 1; i < fields.size(); i++) variants.push_back(split(fields[i], "."));
}

WFLShape WFLShapeDef::GenerateShape(const std::string& word) const
{
    const bool reversed = draw(0, 1) == 1;
    const int variant = variants.size() > 1 ? draw(0, int(variants.size()) - 1) : 0;
    WFLShape shape;
    shape.grid = variants.at(size_t(variant));
    // A digit is a letter's place in the word, counted from 1, and a dash stays empty. RED in the
    // rows 12 and -3 gives RE and -D, or DE and -R when reversed.
    for (std::string& row : shape.grid)
        for (char& cell : row)
            if (cell != '-') cell = word.at(size_t(reversed ? size - (cell - '0') : cell - '1'));
    return shape;
}

// --------------------------------------------------------------------------------------------------- board

WordFillLevel::WordFillLevel(int size)
{
    const auto [width, height] = size == 6    ? std::pair(3, 2)
                                 : size == 9  ? std::pair(3, 3)
                                 : size == 12 ? std::pair(3, 4)
                                 : size == 16 ? std::pair(4, 4)
                                              : std::pair(4, 5);
    grid.assign(size_t(height), std::string(size_t(width), ' '));
}

// The first filled cell of the shape's top row goes onto the first free cell of the board, read
// row by row. The shapes of a directive must therefore stand in the order in which they close
// these gaps.
bool WordFillLevel::AddShape(const WFLShape& shape)
{
    int left = -1, top = 0;
    for (; top < height(); top++)
        if (const auto free = grid[size_t(top)].find(' '); free != std::string::npos) {
            left = int(free);
            break;
        }
    if (left < 0) return false;
    // Dashes before the first letter shift the shape left: with the free cell in column 1 and a
    // top row of -12, the shape starts at column 0.
    left -= int(shape.grid[0].find_first_not_of('-'));
    std::set<int> path;
    for (int y = 0; y < shape.height(); y++)
        for (int x = 0; x < shape.width(); x++) {
            const char letter = shape.grid[size_t(y)][size_t(x)];
            if (letter == '-') continue;
            const int column = left + x, row = top + y;
            if (column < 0 || column >= width() || row >= height() ||
                grid[size_t(row)][size_t(column)] != ' ')
                return false;
            grid[size_t(row)][size_t(column)] = letter;
            // On a board 3 wide, column 2 of row 1 is cell 5.
            path.insert(column + row * width());
        }
    answerPaths.push_back(path);
    return true;
}

// Builds new sets because the numbers in a std::set can't be changed in place, and their order may
// differ after the move.
void WordFillLevel::PathMod(int (WordFillLevel::*map)(int) const)
{
    for (auto& path : answerPaths) {
        std::set<int> moved;
        for (int cell : path) moved.insert((this->*map)(cell));
        path = std::move(moved);
    }
}

// Letters and paths take the same flip, so the numbers still point to the letters of their
// answers.
void WordFillLevel::HFlip()
{
    WFLShape::HFlip();
    PathMod(&WordFillLevel::PathHFlip);
}

void WordFillLevel::VFlip()
{
    WFLShape::VFlip();
    PathMod(&WordFillLevel::PathVFlip);
}

void WordFillLevel::Rot()
{
    WFLShape::Rot();
    PathMod(&WordFillLevel::PathRot);
}

void WordFillLevel::DebugPrintLevel() const
{
    Json words = Json::array();
    for (const std::string& answer : answers) words.add(answer);
    logError("answers: " + PrettyPrint::printJSON(words) + "\n\n" + gridText());
}

// -------------------------------------------------------------------------------------------- combinations

WFLComb::WFLComb(const std::string& data)
{
    const auto fields = split(data, "|");
    for (const std::string& length : split(fields[0], "+")) {
        const int letters = parseInt(length).value_or(0);
        wordLengthCounts[letters]++;
        size += letters;
    }
    buildDirectives.assign(fields.begin() + 1, fields.end());
}

bool WFLComb::CanSupport(const WFCategory& category) const
{
    for (const auto& [length, count] : wordLengthCounts) {
        const auto words = category.words.find(length);
        if (words == category.words.end() || int(words->second.size()) < count) return false;
    }
    return true;
}

// Each directive must use known shapes whose lengths match the wanted counts exactly. At least one
// is needed, since CreateLevel draws from them.
bool WFLComb::canBuild(const std::map<std::string, WFLShapeDef>& shapeDefs) const
{
    for (const std::string& directive : buildDirectives) {
        std::map<int, int> lengths;
        for (const std::string& token : split(directive, ",")) {
            const auto shape = shapeDefs.find(token.substr(0, 2));
            if (shape == shapeDefs.end() || shape->second.variants.empty()) return false;
            lengths[shape->second.size]++;
        }
        if (lengths != wordLengthCounts) return false;
    }
    return !buildDirectives.empty();
}

WordFillLevel WFLComb::CreateLevel(const WFCategory& category,
                                   const std::map<std::string, WFLShapeDef>& shapeDefs) const
{
    WordFillLevel level(size);
    const std::string& directive = buildDirectives.at(size_t(draw(0, int(buildDirectives.size()) - 1)));
    for (const std::string& token : split(directive, ",")) {
        const auto& words = category.words.at(token[0] - '0');
        std::string word;
        // Draws again until the word is new to this board. This ends because CanSupport has found
        // enough different words of the length.
        do word = words[size_t(draw(0, int(words.size()) - 1))];
        while (std::count(level.answers.begin(), level.answers.end(), word));
        WFLShape shape = shapeDefs.at(token.substr(0, 2)).GenerateShape(word);
        // The letters after the shape's name are applied from left to right, and the order
        // matters: rh turns first and then flips.
        for (char change : token.substr(2)) {
            if (change == 'h') shape.HFlip();
            if (change == 'v') shape.VFlip();
            if (change == 'r') shape.Rot();
        }
        if (!level.AddShape(shape)) {
            logError("The shapes of " + directive + " don't fit together");
            shape.DebugPrint();
            level.DebugPrintLevel();
        }
        level.answers.push_back(word);
    }
    if (const int flip = draw(0, 2); flip == 1)
        level.HFlip();
    else if (flip == 2)
        level.VFlip();
    // Quarter turns would swap the sides of a board that isn't square. Such a board gets both
    // flips instead, which make a half turn and keep its width.
    if (level.width() == level.height()) {
        for (int turns = draw(0, 3); turns > 0; turns--) level.Rot();
    } else if (draw(0, 1) == 1) {
        level.HFlip();
        level.VFlip();
    }
    return level;
}

// A board of 6 cells is 3 wide and 2 high, which the fixed grids below must match.
WordFillFtuxLevel::WordFillFtuxLevel(int lev) : WordFillLevel(6)
{
    lev == 0 ? CreateFtuxLevel0() : CreateFtuxLevel1();
}

void WordFillFtuxLevel::CreateFtuxLevel0()
{
    grid = {"ERT", "DNA"};
    answers = {"RED", "TAN"};
    // The cells are listed as the word is read, R 1, E 0, D 3, but the set keeps them sorted.
    answerPaths = {{1, 0, 3}, {2, 5, 4}};
}

// It also holds HOW, the extra word that is taught.
void WordFillFtuxLevel::CreateFtuxLevel1()
{
    grid = {"LHE", "WON"};
    answers = {"OWL", "HEN"};
    answerPaths = {{4, 3, 0}, {1, 2, 5}};
}
