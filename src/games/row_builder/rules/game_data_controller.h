#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "games/row_builder/rules/board_state.h"

#include <functional>
#include <memory>

// Holds the board that is played and tells what happens on it. The rules themselves are those of
// GameBoardState.
class CRHGameDataController : public MonoSingletonSelfGenerating<CRHGameDataController> {
public:
    enum class WordCheckResult { NONE = 0, ERROR = 1, REQUIREDWORD = 2, EXTRAWORD = 3 };
    using Rows = std::vector<Cobblerush::WordRowData>;
    using OnMove = std::function<void(const TileMoveData&)>; // the board has changed already
    using OnMoves = std::function<void(const std::vector<TileMoveData>&)>;

    std::shared_ptr<Cobblerush::GameBoardState>
        gameBoardState;                     // none before the first board and in the lobby
    std::vector<std::string> requiredWords; // of the level
    Event<const Rows*> OnGameDataGenerated; // a board is ready
    Event<std::string> OnWordFound, OnExtraWordFound;
    Event<> OnWordChecked; // a tile was moved
    Event<> OnVictory;     // no word is missing

    // A board that is there already is taken at once; another one is dealt over the next frames.
    void GenerateGameBoard(const std::vector<std::string>& wordsRequired,
                           const std::vector<int>& givenCharsPerWord,
                           std::shared_ptr<Cobblerush::GameBoardState> predefinedBoardData);
    const std::shared_ptr<Cobblerush::GameBoardState>& GameBoardState() const { return gameBoardState; }
    Cobblerush::WordRowData* GetWordRowData(int index) const;
    void ApplyTileMoveData(const TileMoveData& move);
    void UpdateWordLetterData(int wordRowIndex, int letterId, char value, std::optional<bool> isGiven);
    WordCheckResult ProcessWordRow(int wordRowId);
    bool CheckVictory() const { return !gameBoardState || gameBoardState->remainingRequiredWords.empty(); }

    // Each tells whether a tile was moved.
    bool ExecuteHint(const OnMove& onComplete);
    bool ExecutePickerHint(int tileSlot, int wordRow, const OnMove& onComplete);
    bool ExecuteMegaHint(const OnMoves& onComplete); // up to three at once
    std::optional<TileMoveData> GiveHintAtIndex(int wordIndex);

    void ResetData();

    // Nothing in the game uses these.
    const Rows& ActiveLevelWordData() const { return gameBoardState->activeLevelWordData; }
    bool IsHintPossible() const { return !CheckVictory(); }
    bool IsWordSolved(const std::string& word) const;
    void TrackTileSwapped() { OnWordChecked(); }

private:
    RoutineHandle dealing;
    bool make(const std::optional<TileMoveData>& move, const OnMove& onComplete);
};
