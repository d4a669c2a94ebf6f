#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

namespace WordSearch {

// The sounds of the word search by their occasions, as paths below content/. Which one is heard when, the
// edition's audio definition decides.
struct WSSounds {
    enum class MusicChanging { PerLevel = 0, PerChapter = 1 };

    MusicChanging changeMusic = MusicChanging::PerLevel;
    std::string selectForward, selectBack, showingChapters, selectLevel;
    std::vector<std::string> highlightSuccess;
    std::string highlightFailure;
    std::vector<std::string> winSound;
    std::string hintSound, startBoard, clearBoard, levelComplete, coinCollect, coinDeposit;
    std::string selectAdd, selectRemove; // a drag grows or shrinks by a letter

    static WSSounds load(); // the packaged ones
    static void fields(FieldList<WSSounds>& field);
};

} // namespace WordSearch
