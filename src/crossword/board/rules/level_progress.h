#pragma once

#include <string>
#include <vector>

// The saved game of a half-played level, so that it goes on exactly as it was left: which letters are
// revealed, and the starred words that were drawn for it. Normal play, the daily and the speed challenge each
// have a record of their own. Saving only writes the entries; they reach the disk with the next flush.
struct LevelProgress {
    struct Keys {
        std::string progress, starred;
    };
    static Keys keysOfRunningMode();

    std::string answers;              // of the level, as its text has them
    std::vector<std::string> lines;   // "1" for each revealed letter, else "0", in the order of the board
    std::vector<std::string> starred; // "n/a" alone: there are none

    void save(const Keys& keys) const;
    // Without lines where nothing is kept for a level with these answers; stars in them don't count.
    static LevelProgress load(const Keys& keys, const std::string& answers);
    static void clear(const Keys& keys);
};
