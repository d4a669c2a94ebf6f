#pragma once

#include "engine/base/event.h"
#include "games/shared/singleton_component.h"
#include "games/word_search/play/ws_sounds.h"
#include "games/word_search/rules/board.h"
#include "games/word_search/rules/level_info.h"

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace WordSearch {

class BoardConfig;
class CharacterGrid;
class WordList;

enum class SortType { Random = 0, Alphabetical = 1, Length = 2 };

// A game mode: in which order the words are listed, against the clock or not, in any order or one after the
// other.
struct ModeInfo {
    std::string modeName;
    SortType sortType = SortType::Random;
    bool isTimed = false, isSequential = false;
};

enum class BoardState { None = 0, Generating = 1, BoardActive = 2, Completed = 3, TimesUp = 4 };

// Runs the word search: starts levels, knows which words are found and hinted, and keeps a level that is left
// half done. The grid and the word list show what it says; the screens follow its two events.
class WordSearchController : public SingletonComponent<WordSearchController> {
public:
    static constexpr int MaxMysteryLevel = 120; // only later levels take their hidden words from the economy
    static constexpr const char* SavePrefsKey = "pp_tdb_save";

    Ref<CharacterGrid> characterGrid;
    Ref<WordList> wordList;
    std::string randomCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    std::vector<ModeInfo> modeInfos;
    std::vector<std::string> filterWords;
    WSSounds sounds;

    Event<> OnBoardStateChanged, OnWordFound;

    // --- the running level
    std::optional<ModeInfo> SelectedMode, ActiveMode; // for the next level; of this one
    std::optional<LevelInfo> ActiveLevel;
    std::optional<Board> ActiveBoard;
    BoardState ActiveBoardState = BoardState::None;
    int ActiveSeqIndex = 0; // of the word to find next, where they come one after the other
    std::set<std::string> FoundWords;
    std::map<std::string, int> HintedWords; // the last letter that is shown of each
    float TimeLeft = 0;
    int HintsUsed = 0; // paid ones
    bool freeHintUsed = false;
    bool IsBoardLoadingFromSave = false, loadedCurrentLevelFromSave = false, debugPreHighlight = false;

    const std::vector<LevelInfo>& LevelInfos() const { return levelInfos; }
    WordList* CurrentWordList() const { return wordList.get(); }
    CharacterGrid* GetCharacterGrid() const { return characterGrid.get(); }
    const std::vector<MysteryLevelInfo>& MysteryWordQuantityValues() const;
    bool IsTimedMode() const { return ActiveMode && ActiveMode->isTimed; }
    bool IsSequentialMode() const { return ActiveMode && ActiveMode->isSequential; }
    bool IsBoardActive() const { return ActiveBoardState == BoardState::BoardActive; }
    int GetChapter() const { return ActiveLevel ? ActiveLevel->chapter : -1; }
    bool IsValidLevel(int levelIndex) const
    {
        return levelIndex >= 0 && size_t(levelIndex) < levelInfos.size();
    }

    void StartLevel(int levelIndex);
    void StartLevel(const DynamicTDBLevel& level);
    void StartLatestLevel();
    bool hasAnotherLevel() const; // the player has come to another one since this one was begun
    void SetActiveBoardState(BoardState state);

    // --- playing
    std::string GetWord(Position start, Position end) const;
    std::string OnWordSelected(Position start, Position end); // the word that was found, or an empty text
    void SetWordFound(const std::string& word, const WordPlacement& placement);
    // Shows one more letter of a word; without a word, of the one that needs it most. The caller takes the
    // price.
    bool GiveHint(float delay, const std::string& hintedWord, bool free);
    void HighlightWordDebugCheat(bool highlightAllRemaining, bool debugHighlight);
    void DebugHighlightAll();
    bool finishesChapter() const; // the running level is the last of one
    void OnLevelComplete();
    void SetNextLevel(bool startNow);

    // --- the level in progress, and the hidden words of later levels
    void Save();
    void LoadSave();
    void DeleteSave();
    const MysterLevelParsedData* GetHiddenWords(int level);
    void GenerateMysteryLevelInfo(int hintsUsedLastChapter);

    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;

    // Nothing in the game uses these.
    const std::vector<ModeInfo>& ModeInfos() const { return modeInfos; }
    int getMaxMysteryLevel() const { return MaxMysteryLevel; }
    int TimeLeftInSeconds() const;
    int GetChapterFromLevel(int level) const { return levelInfos.at(size_t(level)).chapter; }
    void SetSelectedMode(int modeIndex) { SelectedMode = modeInfos.at(size_t(modeIndex)); }
    void InvokeEvent(const Event<>& event) { event(); }

private:
    std::vector<LevelInfo> levelInfos;                        // by number; the first one is empty
    std::optional<std::map<int, MysterLevelParsedData>> info; // by level, once they were needed
    int boardsAsked = 0;
    int levelAtStart = 0; // the player's own, where a solved one is played again

    void LoadLevels();
    void StartLevel(LevelInfo level);
    void CreateBoard();
    void OnBoardCreated(std::optional<Board> board);
    Routine activateAtEndOfFrame(Board board, int asked);
    void SetActiveBoard(Board board);
    void TrackLevelStart();
    const WordPlacement* placementToHint(const std::string& hintedWord) const;
    Routine showHint(float delay, Position start, Position end, std::string word);
    void findFromEndToEnd(const WordPlacement& placement);
    Routine ActivateSavedBoard();
    Routine HiglightSavedWords();
};

} // namespace WordSearch
