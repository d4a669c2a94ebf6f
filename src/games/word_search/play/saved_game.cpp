// What outlives the program: a level left half done, and the hidden words of the levels to come.
#include "app/app.h"
#include "app/editions/meta_game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "core/util/plugin_extension.h"
#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "player/player.h"

namespace WordSearch {

static const char* const mysteryKey = "MysteryWordData";
// Kept beside the JSON under a key of its own, so Save and DeleteSave have to handle both keys.
static const char* const levelAtStartKey = "pp_tdb_save_player_level";

// ------------------------------------------------------------------------------------------------- writing

static Json written(const Board& board)
{
    Json rows = Json::array(), placements = Json::array();
    for (const auto& row : board.boardCharacters) {
        Json codes = Json::array();
        // Letters are kept as their character codes, so an A is written as 65, and readBoard casts
        // the numbers back.
        for (const char16_t letter : row) codes.add(int(letter));
        rows.add(codes);
    }
    for (const auto& word : board.wordPlacements)
        placements.add(Json::object({{"word", word.word},
                                     {"startingPosition", toText(word.startingPosition.row) + "-" +
                                                              toText(word.startingPosition.col)},
                                     {"verticalDirection", word.verticalDirection},
                                     {"horizontalDirection", word.horizontalDirection},
                                     {"starred", word.starred}}));
    return Json::object({{"rowSize", board.rowSize},
                         {"columnSize", board.columnSize},
                         {"usedWords", toJson(board.usedWords)},
                         {"boardCharacters", rows},
                         {"wordPlacements", placements}});
}

// Finds a mode by its name and gives the first match, or -1 without a mode or a match. LoadSave
// relies on -1 being no valid place.
static int placeOf(const std::optional<ModeInfo>& mode, const std::vector<ModeInfo>& all)
{
    for (size_t i = 0; mode && i < all.size(); i++)
        if (all[i].modeName == mode->modeName) return int(i);
    return -1;
}

// Writes the whole running level under one key, replacing what was there. It runs after each found
// word but the last and after each hint that doesn't complete a word.
void WordSearchController::Save()
{
    // A level without a found or hinted word has no progress to keep, so an older save is removed
    // instead of being left to come back.
    if (FoundWords.empty() && HintedWords.empty()) {
        DeleteSave();
        return;
    }
    Json hinted = Json::object();
    for (const auto& [word, letter] : HintedWords) hinted.set(word, letter);
    CPlayerPrefs::SetString(
        SavePrefsKey,
        Json::object({{"ActiveLevel", ActiveLevel ? ActiveLevel->toJson().write() : "null"},
                      {"SelectedModeIndex", SelectedMode ? placeOf(SelectedMode, modeInfos) : 0},
                      {"ActiveModeIndex", placeOf(ActiveMode, modeInfos)},
                      {"ActiveBoardState", int(ActiveBoardState)},
                      {"ActiveSeqIndex", ActiveSeqIndex},
                      {"TimeLeft", TimeLeft},
                      {"FoundWords", Json::array({FoundWords.begin(), FoundWords.end()})},
                      {"HintedWords", hinted.write()},
                      {"HintsUsed", HintsUsed},
                      {"FreeHintUsed", freeHintUsed},
                      {"ActiveBoard", ActiveBoard ? written(*ActiveBoard) : Json("null")}})
            .write());
    CPlayerPrefs::SetInt(levelAtStartKey, levelAtStart);
    CPlayerPrefs::Save();
}

void WordSearchController::DeleteSave()
{
    if (CPlayerPrefs::HasKey(SavePrefsKey)) CPlayerPrefs::DeleteKey(SavePrefsKey);
    CPlayerPrefs::DeleteKey(levelAtStartKey);
}

// ------------------------------------------------------------------------------------------------- reading

// None where the letters don't fill the board or a word leaves it.
static std::optional<Board> readBoard(const Json& json)
{
    // The size is limited to 1 to 100 each way before a Board is made from it, so a damaged number
    // can't ask for a huge one.
    const int rows = json["rowSize"].toInt(), columns = json["columnSize"].toInt();
    const Json& letters = json["boardCharacters"];
    if (rows <= 0 || columns <= 0 || rows > 100 || columns > 100 || int(letters.size()) != rows) return {};
    Board board(rows, columns);
    for (int row = 0; row < rows; row++) {
        // Each row is measured before its letters are written, as a board of mixed row lengths
        // would leave cells unfilled or go past the edge.
        if (int(letters[row].size()) != columns) return {};
        for (int column = 0; column < columns; column++)
            board.at({row, column}) = char16_t(letters[row][column].toInt());
    }
    for (const Json& word : json["usedWords"].items()) board.usedWords.push_back(word.toText());
    for (const Json& word : json["wordPlacements"].items()) {
        const auto start = split(word["startingPosition"].toText(), "-");
        // "3-7" gives row 3 and column 7. A part that is no number becomes -1, which the test
        // below is there to refuse.
        const WordPlacement placement{word["word"].toText(),
                                      {parseInt(start[0]).value_or(-1), parseInt(start.back()).value_or(-1)},
                                      word["verticalDirection"].toInt(),
                                      word["horizontalDirection"].toInt(),
                                      word["starred"].toBool()};
        // A word runs in a straight line, so with both ends on the board all its letters are.
        // Empty words are refused first, before the last letter is asked for. One bad word rejects
        // the whole board, not just itself.
        if (placement.word.empty() || !board.has(placement.startingPosition) ||
            !board.has(placement.lastLetter()))
            return {};
        board.wordPlacements.push_back(placement);
    }
    return board;
}

// Checks everything that can make the save unusable before it touches a field, so a refused save
// leaves the controller as it was. It only fills in the state; onFirstFrame later puts the board
// on show.
void WordSearchController::LoadSave()
{
    if (!CPlayerPrefs::HasKey(SavePrefsKey)) return;
    const auto save = Json::parse(CPlayerPrefs::GetString(SavePrefsKey));
    // If the save itself didn't parse, an empty Json takes its place, so the lookup can go on and
    // the test below handles both failures.
    const auto level = Json::parse(save.value_or(Json())["ActiveLevel"].toText());
    const bool hasBoard = save && (*save)["ActiveBoard"].isObject();
    const auto board = hasBoard ? readBoard((*save)["ActiveBoard"]) : std::nullopt;
    // A save without a board is accepted and brings back the level alone. One with a board that
    // can't be read is dropped as a whole, since the found words would have nothing to stand on.
    if (!level || !level->isObject() || (hasBoard && !board)) {
        logError("[WordSearchController] The saved level can't be read, and is left out.");
        DeleteSave();
        return;
    }
    ActiveLevel = LevelInfo::fromJson(*level);
    // Saves of older versions hold it themselves, or lack it.
    const int keptApart = CPlayerPrefs::GetInt(levelAtStartKey, metaGame().PlayerLevel());
    // A value inside the save wins, then the separate key, then the player's present level.
    levelAtStart = (*save)["PlayerLevel"].toInt(keptApart);
    // A missing index becomes -1 and, as size_t, a huge number, so the one comparison with
    // modeInfos.size() catches it as well as a place past the end.
    const auto mode = [&](const char* key) { return size_t((*save)[key].toInt(-1)); };
    if (mode("SelectedModeIndex") < modeInfos.size()) SelectedMode = modeInfos[mode("SelectedModeIndex")];
    if (mode("ActiveModeIndex") < modeInfos.size()) ActiveMode = modeInfos[mode("ActiveModeIndex")];
    ActiveSeqIndex = (*save)["ActiveSeqIndex"].toInt();
    TimeLeft = (*save)["TimeLeft"].toFloat();
    for (const Json& word : (*save)["FoundWords"].items()) FoundWords.insert(word.toText());
    HintedWords.clear();
    const Json hinted = Json::parse((*save)["HintedWords"].toText()).value_or(Json());
    for (const auto& [word, letter] : hinted.members()) HintedWords[word] = letter.toInt();
    HintsUsed = (*save)["HintsUsed"].toInt();
    freeHintUsed = (*save)["FreeHintUsed"].toBool();
    // The board state is still None here, so onFirstFrame starts nothing.
    if (!board) return;
    ActiveBoard = *board;
    // Set directly, so no event is sent yet. Listeners hear of the board when SetActiveBoard runs.
    ActiveBoardState = BoardState((*save)["ActiveBoardState"].toInt());
    loadedCurrentLevelFromSave = true;
    logLine("[WordSearchController] Loaded game-in-progress from save game data");
}

// Shows a board restored by LoadSave. It goes straight to SetActiveBoard and not through
// StartLevel, which would clear the found words, the hints and the time just read.
Routine WordSearchController::ActivateSavedBoard()
{
    IsBoardLoadingFromSave = true;
    co_await nextFrame();
    // The parameter is taken by value, so the board is copied before ActiveBoard is assigned from
    // it.
    SetActiveBoard(*ActiveBoard);
    startRoutine(HiglightSavedWords());
}

Routine WordSearchController::HiglightSavedWords()
{
    // CreateBoard raises this counter for each new level, so a changed number after the wait means
    // that the saved words belong to a board that is gone.
    const int board = boardsAsked;
    const auto saved = FoundWords; // what is found meanwhile is shown at once
    co_await seconds(1);
    if (board == boardsAsked) { // else another level has been started
        for (const auto& word : saved) {
            wordList->SetWordFound(word, true);
            if (const auto* placement = ActiveBoard->GetWordPlacement(word))
                characterGrid->HighlightWord(placement->startingPosition, placement->lastLetter(), false,
                                             HighlightType::Word, word);
        }
        // Read after the wait and not copied like the found words: a word found in that second has
        // been erased here and gets no hint drawn over it.
        for (const auto& [word, letter] : HintedWords)
            if (const auto* placement = ActiveBoard->GetWordPlacement(word))
                characterGrid->HighlightWord(placement->startingPosition,
                                             placement->GetLetterPosition(letter), false, HighlightType::Hint,
                                             word);
    }
    // Cleared on both paths, or the flag would stay set after a level was started during the wait.
    IsBoardLoadingFromSave = false;
}

// -------------------------------------------------------------------------------------------- hidden words

const MysterLevelParsedData* WordSearchController::GetHiddenWords(int level)
{
    if (level <= MaxMysteryLevel) return nullptr;
    if (!info) {
        if (!CPlayerPrefs::HasKey(mysteryKey)) return nullptr;
        info.emplace();
        const auto& table = MysteryWordQuantityValues();
        // Entries are "level,index,increment" with dots between them: "121,3,2.122,0,0" gives
        // level 121 the table entry 3 with increment 2, and level 122 the entry 0 with none. A
        // broken entry is logged and skipped, and the others still count.
        for (const auto& entry : split(CPlayerPrefs::GetString(mysteryKey), ".", EmptyParts::Drop)) {
            const auto parts = split(entry, ",");
            const auto part = [&](size_t i) { return i < parts.size() ? parseInt(parts[i]) : std::nullopt; };
            if (!part(0) || !part(1) || !part(2)) {
                logError("can't parse " + entry + " as an int");
                continue;
            }
            // The server may have made the table shorter since.
            if (const size_t index = size_t(*part(1)); index < table.size())
                info->emplace(*part(0), MysterLevelParsedData(table[index], *part(0), *part(2), *part(1)));
        }
    }
    const auto found = info->find(level);
    return found == info->end() ? nullptr : &found->second;
}

// Deals each table entry once, in random order, to the levels right after the player's own. With
// the player at 150 and four entries, levels 151 to 154 get one each. The argument is not used.
void WordSearchController::GenerateMysteryLevelInfo(int)
{
    const auto& table = MysteryWordQuantityValues();
    const int playerLevel = App::Player()->level();
    std::map<int, int> increments; // by the place in the table
    if (info)
        for (const auto& [level, data] : *info)
            if (size_t(data.myDataIndex) < table.size()) increments[data.myDataIndex] = data.myIncrement;
    std::vector<int> order;
    for (size_t i = 0; i < table.size(); i++) order.push_back(int(i));

    // Looking up an index that has no increment yet adds it to the map as 0.
    const auto dataOf = [&](int index, int level) {
        return MysterLevelParsedData(table[size_t(index)], level, increments[index], index);
    };
    if (TDBDataParser::Instance()->MysteryWordIncrement()) {
        std::vector<int> mayGrow;
        // Level 0 is only a filler here, as the levels are dealt out after the shuffle. Entries
        // that have reached the maximum can't be picked, and if all have, nothing grows.
        for (int index : order)
            if (dataOf(index, 0).getTotalMysteryWordIncrease() < App::getGameEcon().tdbMaxMysteryWordQuantity)
                mayGrow.push_back(index);
        if (!mayGrow.empty())
            increments[sharedRandom().pick(mayGrow)] += App::getGameEcon().tdbMysteryWordIncrement;
    }
    PluginExtension::Shuffle(order);
    // Drops the old deal, whose increments have been copied above.
    info.emplace();
    std::string text;
    for (size_t place = 0; place < order.size(); place++) {
        const int level = playerLevel + int(place) + 1;
        const auto data = dataOf(order[place], level);
        info->emplace(level, data);
        // The same order of fields that GetHiddenWords splits again.
        text +=
            (text.empty() ? "" : ".") + formatText("{0},{1},{2}", level, data.myDataIndex, data.myIncrement);
    }
    CPlayerPrefs::SetString(mysteryKey, text);
}

} // namespace WordSearch
