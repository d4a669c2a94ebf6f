/*
 * Owns the board in play and stands between the rules and those who listen for events. A board
 * comes in through GenerateGameBoard, either ready-made or dealt over several frames, and is
 * announced once it is in place. After a move, ProcessWordRow judges a row and reports words and
 * victory. Hints are found by the board, made through one shared helper and handed back as moves
 * that have already happened.
 */
#include "games/row_builder/rules/game_data_controller.h"

#include "engine/base/values/format.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/rules/game_board_creator.h"

#include <algorithm>

static bool isExtraWord(const std::string& word)
{
    // Without an instance no word counts as extra, and a deal is then checked against the required
    // words alone.
    const auto pot = CRHExtraWord::Instance();
    return pot && pot->CheckExtraWord(word);
}

static bool holds(const std::vector<std::string>& words, const std::string& word)
{
    return std::find(words.begin(), words.end(), word) != words.end();
}

void CRHGameDataController::GenerateGameBoard(const std::vector<std::string>& wordsRequired,
                                              const std::vector<int>& givenCharsPerWord,
                                              std::shared_ptr<Cobblerush::GameBoardState> predefinedBoardData)
{
    // A deal that is still running must end first, or its callback would later replace the board
    // set here.
    stopRoutine(dealing);
    requiredWords = wordsRequired;
    if (predefinedBoardData) {
        gameBoardState = std::move(predefinedBoardData);
        OnGameDataGenerated(&gameBoardState->activeLevelWordData);
        return;
    }
    dealing = startRoutine(Cobblerush::GameBoardCreator::CreateData(
        requiredWords, givenCharsPerWord, isExtraWord, [this](Rows rows) {
            // No rows means that no deal worked: listeners get a null pointer, and the previous
            // board stays as it was.
            if (rows.empty()) return OnGameDataGenerated(nullptr);
            gameBoardState = std::make_shared<Cobblerush::GameBoardState>();
            gameBoardState->remainingRequiredWords = requiredWords;
            gameBoardState->activeLevelWordData = std::move(rows);
            OnGameDataGenerated(&gameBoardState->activeLevelWordData);
        }));
}

void CRHGameDataController::ResetData()
{
    // Stopping the deal keeps its callback from bringing a board back after the reset.
    stopRoutine(dealing);
    gameBoardState = nullptr;
}

Cobblerush::WordRowData* CRHGameDataController::GetWordRowData(int index) const
{
    return gameBoardState ? gameBoardState->row(index) : nullptr;
}

void CRHGameDataController::ApplyTileMoveData(const TileMoveData& move)
{
    if (gameBoardState) gameBoardState->apply(move);
}

void CRHGameDataController::UpdateWordLetterData(int wordRowIndex, int letterId, char value,
                                                 std::optional<bool> isGiven)
{
    if (auto* row = GetWordRowData(wordRowIndex))
        row->UpdateLetterAtPosition(letterId, value, isGiven);
    else
        logError(formatText("Critical Error: Can't locate WordRow for '{0}'!", wordRowIndex));
}

CRHGameDataController::WordCheckResult CRHGameDataController::ProcessWordRow(int wordRowId)
{
    const auto* row = GetWordRowData(wordRowId);
    // Also covers the case of no board, so the code below can use it without another test.
    if (!row) return WordCheckResult::ERROR;
    const std::string word = row->GetCurrentWord();
    // Missing words come first. A required word that has been found already is no longer missing
    // and can only count as an extra word.
    if (!gameBoardState->solve(wordRowId)) {
        if (!isExtraWord(word)) return WordCheckResult::NONE;
        OnExtraWordFound(word);
        return WordCheckResult::EXTRAWORD;
    }
    OnWordFound(word);
    // Asked only after solve has dealt with the word, and announced after the word itself, so
    // listeners hear of the last word before the victory.
    if (CheckVictory()) OnVictory();
    return WordCheckResult::REQUIREDWORD;
}

bool CRHGameDataController::IsWordSolved(const std::string& word) const
{
    return gameBoardState && holds(requiredWords, word) &&
           !holds(gameBoardState->remainingRequiredWords, word);
}

// --------------------------------------------------------------------------------------------------- hints

bool CRHGameDataController::make(const std::optional<TileMoveData>& move, const OnMove& onComplete)
{
    // Uses the board without testing for it, so callers make sure of that: the hints check it
    // first, and GiveHintAtIndex has no move to pass without one.
    if (!move || !gameBoardState->apply(*move)) return false;
    if (onComplete) onComplete(*move);
    return true;
}

bool CRHGameDataController::ExecuteHint(const OnMove& onComplete)
{
    return gameBoardState && make(gameBoardState->hint(), onComplete);
}

bool CRHGameDataController::ExecutePickerHint(int tileSlot, int wordRow, const OnMove& onComplete)
{
    return gameBoardState && make(gameBoardState->hintAt(wordRow, tileSlot), onComplete);
}

std::optional<TileMoveData> CRHGameDataController::GiveHintAtIndex(int wordIndex)
{
    const auto move = gameBoardState ? gameBoardState->hintFrom(wordIndex) : std::nullopt;
    return make(move, {}) ? move : std::nullopt;
}

bool CRHGameDataController::ExecuteMegaHint(const OnMoves& onComplete)
{
    std::vector<TileMoveData> moves;
    // Each hint is worked out on the board the previous one has changed, so the moves have to be
    // replayed in this order. The starts may meet in one row: with rows 0 and 1 solved, all three
    // look at row 2 if that is unsolved.
    for (int start = 0; start < 3; start++)
        if (const auto move = GiveHintAtIndex(start)) moves.push_back(*move);
    // Called even when no hint was possible, then with an empty list.
    if (onComplete) onComplete(moves);
    return !moves.empty();
}
