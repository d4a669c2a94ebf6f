#pragma once

#include <string>
#include <vector>

// What the answer boards decide, apart from any object. A word with "*" before it is a starred one: a bonus
// word that this level asks for like an answer, and pays for.

// The answers of a level as words, whatever stars its text has.
std::vector<std::string> plainAnswers(const std::string& answers);
std::string withoutStar(const std::string& word);
int lettersOf(const std::string& word); // the star is none

// Draws so many of the words, or takes all where there are no more.
std::vector<std::string> drawStarred(std::vector<std::string> available, int count);
// Shortest first, and alphabetically among those of one length.
void sortForBoard(std::vector<std::string>& words);

// What the rules know of a line.
struct LineState {
    int letters = 0, found = 0;
    bool shown = false;
};
// The line that a hint goes to: the one with most letters found, of these the shortest. -1 when all are
// shown.
int lineForHint(const std::vector<LineState>& lines);
