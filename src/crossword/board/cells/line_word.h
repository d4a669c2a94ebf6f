#pragma once

#include "crossword/board/cells/cell.h"
#include "engine/scene/template.h"

#include <string>
#include <vector>

// One answer of the level as a row of letter cells.
class LineWord : public Component {
public:
    std::string answer; // upper case
    float cellSize = 80;
    std::vector<Ref<Cell>> cells;
    int numLetters = 0;
    float lineWidth = 0;
    bool isShown = false; // the whole word, though its last letters may still fly
    bool isStarred = false;

    int numLettersFound() const;
    int numLettersRemaining() const;

    void Build(const Template& cellType);
    void ReBuild(); // for another cell size
    void SetLineWidth();
    void SetProgress(const std::string& progress); // "10011", a digit for each cell
    void SetStarred();
    void ShowAnswer(float waitTime = 0);
    Vec3 ShowHint(Cell* cell = nullptr); // where a letter was revealed; zero if all were shown
    void CheckShown();
    void ShowExists();

    // Nothing in the game uses these.
    void MakeVisible(bool visible);
    void DisplayDefiniton();

private:
    void layCellsOut();
    Routine reveal(float waitTime);
    void flyIn(Cell& cell);
    void tapped(Cell& cell);
};

float cellGap(); // between the cells of a word, in cells; each edition has its own
