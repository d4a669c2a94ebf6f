#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// A row of the level table.
struct WordBubblesLevelData {
    int LevelIndex = 0;
    float TimeLength = 0; // seconds; the largest float there is: no limit
    int FragmentsCount = 0;

    static std::vector<WordBubblesLevelData> LoadLevelData();
    std::string ToString() const;
};

// A category of the word bubbles, with its words.
struct WordBubblesCategory {
    std::string Category;
    std::map<int, std::vector<std::string>> LetterWordsDic; // by their length

    static std::vector<WordBubblesCategory> LoadCategoryData();
    std::string ToString() const;
};

// Words in pieces, of which the player puts them together again.
struct WordBubblesLevel {
    std::set<std::string> RequiredWords; // still to be found
    std::vector<std::string> Elements;   // the pieces, in any order
    std::string Category;
    WordBubblesLevelData LevelData;

    WordBubblesLevel() = default;
    WordBubblesLevel(const WordBubblesLevelData& row,
                     const std::vector<std::string>& lesson); // of GREEN and BLUE
    WordBubblesLevel(const WordBubblesLevelData& row, const WordBubblesCategory& category);

    bool IsQulify(const std::string& word) { return RequiredWords.erase(word) > 0; }
    bool IsComplete() const { return RequiredWords.empty(); }

private:
    void cut(const WordBubblesCategory& category);
    bool mixesUp() const; // a word can be spelled with pieces of another, which then lacks them
    void addPieces(const std::string& word, bool inHalves);
};
