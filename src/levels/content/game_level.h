#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/json/json.h"

// One level of the letter-wheel games: the letters on the wheel, the words to find, the bonus words, and the
// grid they stand in where there is one. Word lists are one text, upper case, with "|" between the words.
struct GameLevel {
    std::string word;        // the wheel's letters in order, "|" between them; joined they are the level word
    std::string answers;     // the words to find
    std::string extraWords;  // accepted besides; may be empty
    std::string levelName;   // the level's number in decimal
    std::string language;    // the one it was built for
    int actualWordCount = 0; // of answers; set by SetupActualWords and LoadActualWords alone
    std::string coords;      // grid levels: "row,column,direction" for each answer, direction 0 along the row
    std::string gridSize;    // grid levels: "rows|columns"
    std::string availExtraReq; // bonus words that the board may ask for as starred answers

    // The one-line text in which the current level is stored, without the word count. It notes the language
    // of the moment, not the level's own, so that a level is dropped after a change of language.
    std::string Serialize() const;
    static std::optional<GameLevel> Deserialize(std::string_view text);
    std::string ToString() const;

    // A level of a chapter file, and back.
    static std::optional<GameLevel> fromJson(const Json& level);
    Json toJson() const;

    void SetupActualWords(int maxAnswers); // only counts; the limit plays no part

    // Moves answers to the bonus words until at most maxCount are left and removePercent of them are gone,
    // short words first and the level word never. Words of rareWords leave the answers altogether.
    void WordRemoval(int maxCount, int removePercent, bool removePlurals,
                     const std::vector<std::string>* rareWords = nullptr);

    // Nothing in the game uses these.
    static std::vector<std::string> GetShuffledWords(std::string_view text);
    void LoadActualWords(std::string answers, std::string extraWords, int actualWordCount);
    void MoveExtraWordsToAllWords();
    // Makes the first maxAnswers words, in random order, answers and the others bonus words.
    void SetupActualWords(std::string_view text, int maxAnswers);
};

// Where a level stands in the chapters. All three are 0 for a level that no chapter has.
struct LevelDefinition {
    int Chapter = 0;      // from 0
    int Level = 0;        // over all chapters, from 1: the player's level
    int ChapterLevel = 0; // within the chapter, from 1

    std::string ToString() const;
};

// The words of such a list: none in an empty text, and no empty last one after a final "|".
std::vector<std::string> wordsOf(std::string_view list);

// The language that levels are made for: that of the string table in use, "en" without one.
std::string levelLanguage();

void appendWord(std::string& list, const std::string& word); // to a list such as "CAT|ACT"
