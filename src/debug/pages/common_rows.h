#pragma once

#include "debug/panel/option_page.h"
#include "debug/panel/options_panel.h"

#include <functional>
#include <string>
#include <vector>

// Rows that several pages share.

// Puts another page in this one's place.
template <class Page> Press opens(OptionPage& from)
{
    return [&from] {
        OptionsPanel::add(Page::Instance());
        OptionsPanel::remove(from);
    };
}
// The same where the edition has the feature; elsewhere a message says that it hasn't.
Press opensGameOfTheDay(OptionPage& from);

// Shows a text over the game that is made anew every frame.
enum class Panel { Hides, Stays };
Press readOut(const std::string& title, std::function<std::string()> text, Panel panel = Panel::Hides);

// General, Player, Date & Time, Store, Ads, Game of the Day and UIs: with them the page of an edition begins.
std::vector<OptionRow> navigation(OptionPage& from);
OptionRow dailyChallenge(OptionPage& from, int sort);
OptionRow levelInfo(int sort);
OptionRow levelTracking(int sort);
OptionRow extraWordsInfo(int sort);
OptionRow infinityModeInfo(int sort);
OptionRow loadingTimes(int sort);
OptionRow grantAnswer(int sort); // of the letter wheel's board
OptionRow tapToReveal(int sort); // hidden letters of the crossword open at a tap

// What the edition's own tools do with the level.
void completeLevel();
void completeChapter();
void restartLevel();
std::vector<OptionRow> levelTools(); // these three as rows
