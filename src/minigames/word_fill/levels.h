#pragma once

#include "engine/base/json/json.h"

#include <map>
#include <set>
#include <string>
#include <vector>

// Boards that are covered completely by the words of one theme, each traced from letter to neighbouring
// letter.

// A category of the word fill, with its words.
struct WFCategory {
    std::string name;
    std::map<int, std::vector<std::string>> words; // by length
    explicit WFCategory(const Json& data); // ["Colors", "red-tan", "blue-pink", …]: from three letters on
};

// Letters in rows and columns, which can be mirrored and turned.
class WFLShape {
public:
    std::vector<std::string> grid; // rows from the top
    int width() const { return grid.empty() ? 0 : int(grid[0].size()); }
    int height() const { return int(grid.size()); }
    virtual ~WFLShape() = default;
    virtual void HFlip();
    virtual void VFlip();
    virtual void Rot(); // clockwise
    void DebugPrint() const;

protected:
    std::string gridText() const;
};

// How a word may lie: "4b|12.43|14.23" are two ways to write four letters into a square.
struct WFLShapeDef {
    std::string id; // the length, and one more character
    int size = 0;
    std::vector<std::vector<std::string>>
        variants; // rows; a digit is the number of the letter, "-" no letter
    explicit WFLShapeDef(const std::string& data);
    WFLShape GenerateShape(const std::string& word) const;
};

// A board of the word fill, put together from the shapes of its words. It knows the cells of each answer,
// also after it was mirrored or turned.
class WordFillLevel : public WFLShape {
public:
    std::vector<std::string> answers;
    std::vector<std::set<int>> answerPaths; // the cells of each answer: x + y × width

    explicit WordFillLevel(int size); // the number of letters: 6, 9, 12, 16 or 20
    bool
    AddShape(const WFLShape& shape); // with its first letter on the first free cell; false: it doesn't fit
    void HFlip() override;
    void VFlip() override;
    void Rot() override;
    void DebugPrintLevel() const;

private:
    // Where a cell lies after the board was mirrored or turned.
    int PathHFlip(int i) const { return i + width() - 2 * (i % width()) - 1; }
    int PathVFlip(int i) const { return i % width() + width() * (height() - 1 - i / width()); }
    int PathRot(int i) const { return width() * (i % height()) + width() - 1 - i / height(); }
    void PathMod(int (WordFillLevel::*map)(int) const);
};

// Which lengths of words cover a board, and how they lie: "3+3|3ah,3ar".
struct WFLComb {
    int size = 0;
    std::map<int, int> wordLengthCounts;
    std::vector<std::string> buildDirectives;

    explicit WFLComb(const std::string& data);
    bool CanSupport(const WFCategory& category) const;
    bool
    canBuild(const std::map<std::string, WFLShapeDef>& shapeDefs) const; // of known shapes that fit its words
    WordFillLevel CreateLevel(const WFCategory& category,
                              const std::map<std::string, WFLShapeDef>& shapeDefs) const;
};

// The two boards of the tutorial.
class WordFillFtuxLevel : public WordFillLevel {
public:
    explicit WordFillFtuxLevel(int lev);

private:
    void CreateFtuxLevel0();
    void CreateFtuxLevel1();
};
