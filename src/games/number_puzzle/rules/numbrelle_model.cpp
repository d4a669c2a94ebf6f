/*
 * Keeps one board of 81 cells with the numbers, the solution and what has been confirmed, and
 * answers questions about it. Loading resumes a stored board or starts a random level. SetCell
 * changes a number and rebuilds the candidates, the numbers that each empty cell could still take,
 * on which the search for singles and the choice of a hint depend. Legality looks only at the
 * numbers on the board, whereas checks and hints compare with the solution. Board and hint counts
 * are stored separately for each difficulty.
 */
#include "games/number_puzzle/rules/numbrelle_model.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "games/number_puzzle/rules/numbrelle_data_parser.h"

#include <algorithm>
#include <numeric>

// These names are the keys in the stored board, so changing one would cut off games saved earlier.
void CellData::fields(FieldList<CellData>& field)
{
    field("number", &CellData::number);
    field("solution", &CellData::solution);
    field("confirmed", &CellData::confirmed);
    field("isClue", &CellData::isClue);
    field("isMarkedWrong", &CellData::isMarkedWrong);
}

void HintData::fields(FieldList<HintData>& field)
{
    field("numOriginalHint", &HintData::numOriginalHint);
    field("numPickHint", &HintData::numPickHint);
    field("numCheckHint", &HintData::numCheckHint);
}

static std::string keyOf(const char* kind, Difficulty difficulty)
{
    // The difficulty is part of the key, so a game of each can be kept side by side.
    return std::string("numbrelle_") + kind + "_data_" + toLower(toText(difficulty));
}

// -------------------------------------------------------------------------------------------------- groups

NumbrelleModel::Ids NumbrelleModel::GetRowGroupCellIdsWithId(int id)
{
    Ids ids(9);
    // The integer division drops the column: cell 40 gives 40 / 9 * 9 = 36, so its row is 36 to
    // 44.
    std::iota(ids.begin(), ids.end(), id / 9 * 9);
    return ids;
}

NumbrelleModel::Ids NumbrelleModel::GetColumnGroupCellIdsWithId(int id)
{
    Ids ids;
    // The remainder is the column: cell 40 starts at 4 and goes on with 13, 22 and so on to 76.
    for (int cell = id % 9; cell < 81; cell += 9) ids.push_back(cell);
    return ids;
}

NumbrelleModel::Ids NumbrelleModel::GetSquareGroupCellIdsWithId(int id)
{
    // The box's top left cell, from the band of three rows and the stack of three columns. For
    // cell 40 that is 27 + 3 = 30, and the box is 30 to 32, 39 to 41 and 48 to 50.
    const int first = id / 27 * 27 + id % 9 / 3 * 3;
    Ids ids;
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) ids.push_back(first + row * 9 + column);
    return ids;
}

// Its column, row and box; itself is in each.
static NumbrelleModel::Ids around(int id)
{
    // The list has 27 entries for 21 different cells, since the box overlaps the row and the
    // column. Code that collects or counts cells from it has to drop the repeats.
    NumbrelleModel::Ids ids = NumbrelleModel::GetColumnGroupCellIdsWithId(id);
    for (const auto& group :
         {NumbrelleModel::GetRowGroupCellIdsWithId(id), NumbrelleModel::GetSquareGroupCellIdsWithId(id)})
        ids.insert(ids.end(), group.begin(), group.end());
    return ids;
}

// --------------------------------------------------------------------------------------------------- cells

void NumbrelleModel::SetCell(int id, int number)
{
    at(id).number = number;
    // The whole board is rebuilt, because replacing or clearing a number can give candidates back
    // to other cells as well as take them away.
    GenerateCandidateBoard();
}

void NumbrelleModel::GenerateCandidateBoard()
{
    for (int id = 0; id < 81; id++) {
        // Filled cells keep whatever candidates they had before, so every reader must test whether
        // a cell is filled first.
        if (GetCellIsFilled(id)) continue;
        auto& own = candidates[size_t(id)];
        own.fill(true);
        // Wrong numbers rule out candidates just as right ones do, so an empty cell may lose its
        // true solution here.
        for (int other : around(id))
            if (GetCellIsFilled(other)) own[size_t(GetCellNumber(other) - 1)] = false;
    }
}

int NumbrelleModel::GetTotalFilledCells() const
{
    return int(
        std::count_if(cells.begin(), cells.end(), [](const CellData& cell) { return cell.number != 0; }));
}

bool NumbrelleModel::HasUnconfirmedCells() const
{
    // Empty cells don't count. Check relies on this to avoid selling a check with nothing to
    // judge.
    return std::any_of(cells.begin(), cells.end(),
                       [](const CellData& cell) { return cell.number != 0 && !cell.confirmed; });
}

bool NumbrelleModel::IsSolved() const
{
    // Compares with the stored solution, not with the rules. An empty cell is 0 and never matches,
    // as solutions run from 1 to 9.
    return std::all_of(cells.begin(), cells.end(),
                       [](const CellData& cell) { return cell.number == cell.solution; });
}

int NumbrelleModel::GetCellCandidateCount(int id) const
{
    const auto& own = candidates[size_t(id)];
    return int(std::count(own.begin(), own.end(), true));
}

int NumbrelleModel::GetNumberOccurrence(int number) const
{
    return int(std::count_if(cells.begin(), cells.end(),
                             [&](const CellData& cell) { return cell.number == number; }));
}

NumbrelleModel::Ids NumbrelleModel::GetExposedSingles() const
{
    Ids singles;
    for (int id = 0; id < 81; id++)
        if (!GetCellIsFilled(id) && GetCellCandidateCount(id) == 1) singles.push_back(id);
    return singles;
}

bool NumbrelleModel::AreCellsFilled(const Ids& ids) const
{
    return std::all_of(ids.begin(), ids.end(), [&](int id) { return GetCellIsFilled(id); });
}

// --------------------------------------------------------------------------------------------------- rules

bool NumbrelleModel::isFree(const Ids& group, int id, int number) const
{
    return std::none_of(group.begin(), group.end(),
                        [&](int other) { return other != id && GetCellNumber(other) == number; });
}

bool NumbrelleModel::IsLegal(int id, int number) const
{
    // The count covers the whole board, the cell itself included, so once nine of a number are
    // placed it is legal nowhere. The second test skips the cell itself.
    return GetNumberOccurrence(number) < 9 && isFree(around(id), id, number);
}

NumbrelleModel::Ids NumbrelleModel::GetIllegalDuplicatesAround(int id, int number) const
{
    Ids found;
    for (int other : around(id))
        if (other != id && GetCellNumber(other) == number &&
            std::find(found.begin(), found.end(), other) == found.end())
            found.push_back(other);
    return found;
}

NumbrelleModel::Ids NumbrelleModel::GetIncorrects(int number)
{
    Ids wrong;
    for (int id = 0; id < 81; id++)
        if (GetCellNumber(id) == number && !CheckCell(id)) wrong.push_back(id);
    return wrong;
}

bool NumbrelleModel::CheckCell(int id)
{
    const bool right = GetCellNumber(id) == GetCellSolution(id);
    // Confirmation is only ever added here; a wrong or empty cell returns false and keeps its
    // state.
    if (right) at(id).confirmed = true;
    return right;
}

void NumbrelleModel::checkAll()
{
    // Empty cells are left alone. A right cell is confirmed and loses any old mark, a wrong one
    // gets the mark.
    for (int id = 0; id < 81; id++)
        if (GetCellIsFilled(id)) SetCellMarkedWrong(id, !CheckCell(id));
}

bool NumbrelleModel::isNearlySettled(const Ids& group) const
{
    // Exactly eight: with all nine confirmed there is no cell left to settle.
    return std::count_if(group.begin(), group.end(), [&](int id) { return GetCellConfirmation(id); }) == 8;
}

bool NumbrelleModel::ShouldConfirmCell(int id) const
{
    return ShouldConfirmCellRow(id) || ShouldConfirmCellColumn(id) || ShouldConfirmCellSquare(id);
}

IDNumberPair NumbrelleModel::autoFill(const Ids& group) const
{
    int empty = -1;
    std::array<bool, 10> there{};
    for (int id : group) {
        // An empty cell sets entry 0, which the counts below leave out by starting at 1.
        there[size_t(GetCellNumber(id))] = true;
        if (GetCellIsFilled(id)) continue;
        // A second gap makes the group ambiguous, so there is no answer.
        if (empty >= 0) return {};
        empty = id;
    }
    // The eight numbers must all differ. With 1 to 8 present the answer is 9; with 1, 1, 2, 3, 4,
    // 5, 6, 7 both 8 and 9 are missing and nothing is filled in.
    if (empty < 0 || std::count(there.begin() + 1, there.end(), false) != 1) return {};
    const int number = int(std::find(there.begin() + 1, there.end(), false) - there.begin());
    // The missing number may still clash with the empty cell's other groups if the player made a
    // mistake there.
    return IsLegal(empty, number) ? IDNumberPair{empty, number} : IDNumberPair{};
}

// --------------------------------------------------------------------------------------------------- hints

NumbrelleModel::Ids NumbrelleModel::GetShuffledTraversal()
{
    Ids ids(81);
    std::iota(ids.begin(), ids.end(), 0);
    // The random order decides between cells that are equally good as a hint.
    sharedRandom().shuffle(ids);
    return ids;
}

void NumbrelleModel::GetNextCandidateBoard(int id, CandidateBoard& board) const
{
    // Works on a copy that shows the candidates as they would be if the cell held its solution;
    // the model itself stays unchanged.
    board = candidates;
    const size_t solution = size_t(GetCellSolution(id) - 1);
    for (int other : around(id)) board[size_t(other)][solution] = false;
    // Must follow the loop, which also strikes the solution from the cell itself because around
    // includes it.
    board[size_t(id)].fill(false);
    board[size_t(id)][solution] = true;
}

int NumbrelleModel::GetLeastHelpfulHint() const
{
    Ids singles, open, others;
    for (int id : GetShuffledTraversal()) {
        if (GetCellIsFilled(id)) {
            if (GetCellNumber(id) != GetCellSolution(id)) others.push_back(id);
        } else if (!candidates[size_t(id)][size_t(GetCellSolution(id) - 1)]) {
            others.push_back(id); // a wrong number elsewhere stands in its way
        } else {
            (GetCellCandidateCount(id) == 1 ? singles : open).push_back(id);
        }
    }
    // A cell with one candidate left, the right one, can be worked out by the player, so giving it
    // away helps least.
    if (!singles.empty()) return singles.front();
    CandidateBoard next;
    // More than the 80 other cells could ever reach, so the first open cell always becomes the
    // choice to beat.
    int best = 100, chosen = -1;
    for (int id : open) {
        GetNextCandidateBoard(id, next);
        int opened = 0;
        for (int other = 0; other < 81; other++)
            if (other != id && !GetCellIsFilled(other))
                opened += std::count(next[size_t(other)].begin(), next[size_t(other)].end(), true) == 1;
        // Counts how many empty cells would be down to one candidate afterwards, and keeps the
        // lowest. If three cells would leave 3, 1 and 1, the second is chosen, because a tie
        // doesn't replace it.
        if (opened < best) best = opened, chosen = id;
    }
    if (chosen >= 0) return chosen;
    // Last come cells that hold a wrong number or whose solution is blocked by one; revealing
    // those means clearing other cells or overwriting the player's number.
    if (!others.empty()) return others.front();
    logError("Some error occurred when trying to pick a least helpful hint.");
    return -1;
}

void NumbrelleModel::Solve()
{
    for (int id = 0; id < 81; id++) {
        SetCell(id, GetCellSolution(id));
        at(id).confirmed = true;
    }
}

// ---------------------------------------------------------------------------------------------------- kept

void NumbrelleModel::LoadNumbrelleData(Difficulty difficulty)
{
    // Reset here because start only adds to it.
    clues = 0;
    // A stored game goes before a new level. If neither can be had, the cells stay as they were
    // and only the log tells of it.
    resumed = ParseStoredData(difficulty);
    if (!resumed) {
        if (const auto level = NumbrelleDataParser::Instance()->GetLevel(difficulty))
            start(*level);
        else
            logError("Can't load numbrelle data: Numbrelle level not found.");
    }
    GenerateCandidateBoard();
}

void NumbrelleModel::start(const NumbrelleLevelData& level)
{
    hints = {};
    for (int id = 0; id < 81; id++) {
        const int number = level.puzzle[size_t(id)], solution = level.solution[size_t(id)];
        // A given number is a clue and confirmed from the start, a gap is neither, and nothing is
        // marked wrong yet.
        at(id) = {number, solution, number != 0, number != 0, false};
        clues += number != 0;
        if (number != 0 && number != solution)
            logWarning("Warning: confirmed cell " + toText(id) +
                       " doesn't have equal number and the solution upon initialization.");
    }
    GenerateCandidateBoard();
}

// A board that doesn't hold 81 sound cells, or is solved, can't be played: none then.
static std::optional<std::vector<CellData>> storedCells(Difficulty difficulty)
{
    const auto text = preferences().getText(keyOf("board", difficulty));
    const auto json = Json::parse(text);
    std::vector<CellData> cells;
    if (text.empty() || !json || !json->isArray() || json->items().size() != 81 || !fromJson(*json, cells))
        return {};
    // Numbers and solutions serve as indexes, less one, into the nine candidates of a cell, so a
    // value outside these ranges would reach beyond them.
    for (const CellData& cell : cells)
        if (cell.number < 0 || cell.number > 9 || cell.solution < 1 || cell.solution > 9) return {};
    if (std::ranges::all_of(cells, [](const CellData& cell) { return cell.number == cell.solution; }))
        return {};
    return cells;
}

// Uses the same test as loading, so a board that loading would refuse isn't reported as there.
bool NumbrelleModel::StoredDataExists(Difficulty difficulty) { return storedCells(difficulty).has_value(); }

bool NumbrelleModel::ParseStoredData(Difficulty difficulty)
{
    const auto stored = storedCells(difficulty);
    if (!stored) return false;
    std::copy(stored->begin(), stored->end(), cells.begin());
    // Reset first, so that counts from an earlier game don't carry over when no hint record is
    // stored.
    hints = {};
    if (const auto json = Json::parse(preferences().getText(keyOf("hint", difficulty))))
        fromJson(*json, hints);
    return true;
}

void NumbrelleModel::SaveNumbrelleData(Difficulty difficulty) const
{
    if (difficulty == Difficulty::None) return;
    // Both records are written before the flush, so that the board and the counts of help used go
    // out together.
    preferences().setText(keyOf("board", difficulty),
                          toJson(std::vector<CellData>(cells.begin(), cells.end())).write());
    preferences().setText(keyOf("hint", difficulty), toJson(hints).write());
    preferences().flush();
}

void NumbrelleModel::ClearNumbrelleData(Difficulty difficulty)
{
    // Doesn't flush, unlike saving; EndGame calls it as part of a larger step that also stores the
    // stars.
    preferences().remove(keyOf("board", difficulty));
    preferences().remove(keyOf("hint", difficulty));
}

void NumbrelleModel::LogCandidateBoardInfo(const NumbrelleModel& model)
{
    std::string board, singles = "Singles: ";
    int count = 0;
    for (int id = 0; id < 81; id++) {
        // Filled cells are passed over because their candidates are out of date. An open cell
        // gives a line such as "[40: 2, 7, ]", with "Single." added if one candidate is left.
        if (model.GetCellIsFilled(id)) continue;
        board += "[" + toText(id) + ": ";
        for (int number = 1; number <= 9; number++)
            if (model.candidates[size_t(id)][size_t(number - 1)]) board += toText(number) + ", ";
        const int own = model.GetCellCandidateCount(id);
        board += own == 1 ? "] Single.\n" : "]\n";
        count += own;
    }
    for (int id : model.GetExposedSingles()) singles += toText(id) + ", ";
    logLine(board);
    logLine("Candidates Count: " + toText(count));
    logLine(singles);
}
