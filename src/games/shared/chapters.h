#pragma once

#include "engine/base/json/json.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// What the games have in common whose first 120 levels ship in chapter files, and which make all later ones
// themselves: twenty to a chapter, where a game says nothing else.
namespace Chaptered {

inline constexpr int lastShippedLevel = 120, lastShippedChapter = 10, levelsPerMadeChapter = 20;

// Where a level stands: its chapter, and its place in it.
struct ChapterAndPlace {
    int chapter, place; // the first level of a chapter has place 1
};

// Of the levels and chapters after the shipped ones.
constexpr ChapterAndPlace chapterAndPlace(int level, int levelsPerChapter = levelsPerMadeChapter)
{
    const int beyond = level - lastShippedLevel - 1;
    return {lastShippedChapter + 1 + beyond / levelsPerChapter, beyond % levelsPerChapter + 1};
}

// The entries of the shipped levels; a chapter's place in the list is its number.
using Chapters = std::vector<std::vector<Json>>;

// Texts that the games read as copies among the player's files, where a server may replace them.
struct PackagedTexts {
    std::vector<std::string> resources;
    std::string folder = ""; // the sub-folder of their copies; empty for directly among the player's files
};

// Lets the game `read` its copies, and tell whether they are whole. If one is missing or damaged, or if none
// were `made` yet, all are made anew before. The result is true if they were, which the game remembers; when
// the disk is full, the next start tries again.
bool readCopies(bool made, const std::vector<PackagedTexts>& packaged, const std::function<bool()>& read);
// Ordered by the numbers in which their names end. Other texts in that folder are passed over.
Chapters readCopiedChapters();

// The entry, with its chapter "c" and place "i" filled in where it names none. None for an unknown level.
Json* findLevel(Chapters& chapters, int level);
// All that ship, and each of them playable.
bool holdAllLevels(const Chapters& chapters, const std::function<bool(const Json& level)>& isPlayable);
// Of shipped and made chapters alike; 0 for a chapter without levels.
int firstLevelOf(const Chapters& chapters, int chapter);
int lastLevelOf(const Chapters& chapters, int chapter);

// A whole number as level files write them: with blanks, a sign, thousands separators or a zero fraction.
std::optional<int> lenientInt(const std::string& text);

}
