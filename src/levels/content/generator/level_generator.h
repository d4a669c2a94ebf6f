#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "levels/content/game_level.h"
#include "levels/content/generator/crossword_generator.h"
#include "levels/content/generator/words_by_length.h"

// Makes levels out of word lists: from given letters, or from a word that the player has not had yet. Known
// words become answers, the others bonus words; where the edition plays on a grid, the answers are laid out
// as well.
class LevelGenerator {
public:
    WordsByLength CommonWordsByLength, UncommonWordsByLength, RareWordsByLength;

    // The rules of the running edition.
    int mostAnswers = 24;
    int removalPercent = 20; // of the answers, which become bonus words
    bool onGrid = false;
    std::string forcedWord; // the level word that a tester wants; empty otherwise

    // The length of the level word of each level of the chapter that is being generated.
    std::vector<int> plv_chapterWordLengths = defaultWordLengths();
    std::vector<std::string> plv_playedWords; // may hold some more than once

    static std::vector<int> defaultWordLengths(); // 2 of five letters, 5 of six and 13 of seven

    // A level around an unplayed word of this length, with at least 5 answers where the lists allow it.
    // `amountRequired` limits the answers; below 0 the edition's own limit holds.
    GameLevel BuildDynamicLevel(int length, int amountRequired, int levelNumber);
    GameLevel BuildLevelBasedOnWord(std::string_view levelWord, bool runWordRemoval, int amountRequired,
                                    int levelNumber);
    // Lays the answers out on 12 by 12 cells. While `triesBeforeEasier` layouts have no room for all, one
    // answer at a time becomes a bonus word.
    void GenerateNewGrid(GameLevel& level, int triesBeforeEasier);

    // How the word lengths are stored. Anything but as many numbers as a chapter has levels is ignored.
    std::string wordLengthsText() const;
    void readWordLengths(std::string_view text);

private:
    CrosswordGenerator layouts;

    std::vector<std::string> candidates(int length);
};
