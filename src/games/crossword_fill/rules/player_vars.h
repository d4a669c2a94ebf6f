#pragma once

#include <array>
#include <optional>
#include <string>

class GameEcon;

// The adaptive difficulty: how large the levels are that the game makes itself. It grows with each chapter
// that the player gets through with few hints. The lists have an entry for each place in a chapter.
struct HVRPlayerVars {
    template <class T> using Table = std::array<T, 20>;

    float plv_desiredNumReqWords = 6.75f;
    Table<float> plv_chapterNumReqWordsDeviation{-2,     -1.25f, -0.75f, -0.25f, -0.5f,  -0.75f, -0.5f,
                                                 -0.25f, 0.25f,  1.25f,  0.75f,  -0.25f, 0.5f,   1,
                                                 1.75f,  1.5f,   0.75f,  0.25f,  1.75f,  2.25f};
    Table<int> plv_chapterExtraWords{1, 1, 1, 1, 1, 1, 1};
    Table<int> plv_chapterNumWordLengths{5, 4, 4, 4, 3, 3, 3, 3, 3, 3, 2, 2, 2, 2, 2, 2, 1, 1, 1, 1};

    static HVRPlayerVars from(const GameEcon& econ);
    float requiredWords(int place) const; // from 1; not rounded
    void PowerUpPlayerVars(const GameEcon& econ);
    void shuffleChapter(); // which places have many words stays

    std::string toText() const;
    static std::optional<HVRPlayerVars> read(const std::string& text);
};
