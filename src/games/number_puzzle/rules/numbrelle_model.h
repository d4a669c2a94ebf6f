#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/json/json.h"
#include "games/number_puzzle/rules/difficulty.h"

#include <array>
#include <string>
#include <vector>

struct NumbrelleLevelData;

// One cell of the board, as it is saved.
struct CellData {
    int number = 0; // 0: empty
    int solution = 0;
    bool confirmed = false; // settled: the player can't change it any more
    bool isClue = false;
    bool isMarkedWrong = false; // by the last check

    static void fields(FieldList<CellData>& field);
};

// The hints that were bought on this board.
struct HintData {
    int numOriginalHint = 0, numPickHint = 0, numCheckHint = 0;

    static void fields(FieldList<HintData>& field);
};

// A cell's id together with a number.
struct IDNumberPair {
    int id = -1, number = 0;
};

// The board that is being played: 81 cells, numbered row by row from 0, with the numbers that may still stand
// in each empty one. It answers every question of the rules and keeps an unfinished board for each
// difficulty.
//
// Candidates follow the numbers on the board, right and wrong ones alike, not the solution.
class NumbrelleModel {
public:
    using Ids = std::vector<int>;
    using CandidateBoard = std::array<std::array<bool, 9>, 81>;

    int GetCellNumber(int id) const { return at(id).number; }
    int GetCellSolution(int id) const { return at(id).solution; }
    bool GetCellConfirmation(int id) const { return at(id).confirmed; }
    bool GetCellIsClue(int id) const { return at(id).isClue; }
    bool GetCellIsMarkedWrong(int id) const { return at(id).isMarkedWrong; }
    bool GetCellIsFilled(int id) const { return at(id).number != 0; }
    void SetCell(int id, int number);
    void SetCellConfirmation(int id, bool confirmed) { at(id).confirmed = confirmed; }
    void SetCellMarkedWrong(int id, bool wrong) { at(id).isMarkedWrong = wrong; }

    void AddOriginalHint() { hints.numOriginalHint++; }
    void AddPickHint() { hints.numPickHint++; }
    void AddCheckHint() { hints.numCheckHint++; }
    int GetNumOriginalHint() const { return hints.numOriginalHint; }
    int GetNumPickHInt() const { return hints.numPickHint; }
    int GetNumCheckHint() const { return hints.numCheckHint; }
    int numOfGivenClues() const { return clues; } // of a fresh puzzle
    bool hasSavedData() const { return resumed; } // the board was taken up where it was left

    int GetTotalFilledCells() const;
    bool HasUnconfirmedCells() const;
    bool IsSolved() const;
    int GetCellCandidateCount(int id) const;
    int GetNumberOccurrence(int number) const;
    bool AreCellsFilled(const Ids& ids) const;

    // The nine cells of a cell's row, column and box, itself included.
    static Ids GetRowGroupCellIdsWithId(int id);
    static Ids GetColumnGroupCellIdsWithId(int id);
    static Ids GetSquareGroupCellIdsWithId(int id);

    bool IsLegal(int id, int number) const;
    Ids GetIllegalDuplicatesAround(int id, int number) const; // the others that hold it
    Ids GetIncorrects(int number); // the wrong ones that hold it; confirms the right ones
    bool CheckCell(int id);        // confirms it when it is right
    void checkAll();               // and marks the wrong ones
    // Whether the rest of one of its groups is settled, so that a right number settles by itself.
    bool ShouldConfirmCell(int id) const;
    bool ShouldConfirmCellRow(int id) const { return isNearlySettled(GetRowGroupCellIdsWithId(id)); }
    bool ShouldConfirmCellColumn(int id) const { return isNearlySettled(GetColumnGroupCellIdsWithId(id)); }
    bool ShouldConfirmCellSquare(int id) const { return isNearlySettled(GetSquareGroupCellIdsWithId(id)); }
    // The group's only empty cell and the number that it lacks, if that can stand there.
    IDNumberPair GetAutoFillRow(int id) const { return autoFill(GetRowGroupCellIdsWithId(id)); }
    IDNumberPair GetAutoFillColumn(int id) const { return autoFill(GetColumnGroupCellIdsWithId(id)); }
    IDNumberPair GetAutoFillSquare(int id) const { return autoFill(GetSquareGroupCellIdsWithId(id)); }

    // The cell that a bought hint fills: one that the player could have found next, else the one that opens
    // up the least of the rest. -1 when all is solved.
    int GetLeastHelpfulHint() const;
    // The candidates as they would be with the cell's solution in place.
    void GetNextCandidateBoard(int id, CandidateBoard& board) const;
    static Ids GetShuffledTraversal();
    void Solve();

    // --- kept for each difficulty
    void LoadNumbrelleData(Difficulty difficulty); // where it was left, else a new puzzle
    void start(const NumbrelleLevelData& level);
    bool ParseStoredData(Difficulty difficulty);
    void SaveNumbrelleData(Difficulty difficulty) const;
    static void ClearNumbrelleData(Difficulty difficulty);

    // Nothing in the game uses these.
    Ids GetExposedSingles() const; // empty cells with one candidate
    bool IsLegalRow(int id, int number) const { return isFree(GetRowGroupCellIdsWithId(id), id, number); }
    bool IsLegalCol(int id, int number) const { return isFree(GetColumnGroupCellIdsWithId(id), id, number); }
    bool IsLegalSquare(int id, int number) const
    {
        return isFree(GetSquareGroupCellIdsWithId(id), id, number);
    }
    static bool StoredDataExists(Difficulty difficulty);
    static void LogCandidateBoardInfo(const NumbrelleModel& model);

private:
    std::array<CellData, 81> cells;
    HintData hints;
    CandidateBoard candidates{};
    int clues = 0;
    bool resumed = false;

    CellData& at(int id) { return cells[size_t(id)]; }
    const CellData& at(int id) const { return cells[size_t(id)]; }
    void GenerateCandidateBoard();
    bool isFree(const Ids& group, int id, int number) const;
    bool isNearlySettled(const Ids& group) const;
    IDNumberPair autoFill(const Ids& group) const;
};
