#pragma once

#include "games/shared/chapters.h"

#include <array>
#include <string>

class GameEcon;

// The adaptive difficulty: how hard the endless levels after the packaged ones are for this player. A chapter
// of them follows a pattern of word lengths, letter buttons and given letters, and gets harder when the one
// before was finished with few hints.
class VRKPlayerVars {
public:
    static constexpr int levelsPerChapter = Chaptered::levelsPerMadeChapter;
    template <class T> using Pattern = std::array<T, levelsPerChapter>; // by the place in the chapter

    explicit VRKPlayerVars(const GameEcon& economy) { takeBase(economy); }

    float plv_desiredWordLength = 0;
    float plv_givenLetters = 0; // how many levels of a chapter start with a given letter
    Pattern<float> plv_chapterWordLengthDeviation{};
    Pattern<int> plv_chapterLettersArray{};
    Pattern<int> plv_chapterGivenLetters{}; // 0 or 1

    void takeBase(const GameEcon& economy); // of a player who has just come here
    std::string SerializePlayerVars() const;
    bool DeserializePlayerVars(const std::string& text); // a damaged text changes nothing

    int DynamicWordLengthForLevel(int level) const;
    int DynamicNumLettersForLevel(int level) const { return plv_chapterLettersArray[place(level)]; }
    bool DynamicGivenLetterForLevel(int level) const { return plv_chapterGivenLetters[place(level)] > 0; }
    static int DynamicChapterForLevel(int level) { return Chaptered::chapterAndPlace(level).chapter; }

    void PrepPlayerVarsForNewChapter();
    void PowerUpPlayerVars(const GameEcon& economy);
    std::string Debug_GetPlayerVarsDump() const;

private:
    static size_t place(int level) { return size_t((level - 1) % levelsPerChapter); }
    void spreadGivenLetters();
};
