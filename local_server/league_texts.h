// What the clubs' server says by itself: names, the small talk of the people it makes up, and what happened
// in a club. All of it is kept in English, and told in the language of whoever asks.
#pragma once

#include <string>

namespace game_server::leagues {

inline const char* const clubNames[] = {
    "Morning Pages",   "The Inkwells",   "Lantern Club",     "Quiet Corner",   "Paper Boats",
    "Seven Letters",   "Night Owls",     "Tea & Crosswords", "Vowel Movement", "Word Gardeners",
    "Harbour Readers", "The Scribblers", "Moonlit Margins",  "Slow Sundays",   "Penny Dictionary"};
// Two of these make a name once the others are taken.
inline const char* const nameBeginnings[] = {"Amber",  "Bright",  "Clever", "Copper", "Cosy",   "Curious",
                                             "Gentle", "Golden",  "Hidden", "Humble", "Merry",  "Midnight",
                                             "Misty",  "Patient", "Rainy",  "Secret", "Silver", "Sunny",
                                             "Velvet", "Roving",  "Hushed"};
inline const char* const nameEndings[] = {"Bookmarks",  "Chapters", "Commas",     "Almanacs",  "Inkpots",
                                          "Librarians", "Novels",   "Pencils",    "Poets",     "Postcards",
                                          "Quills",     "Rhymes",   "Riddles",    "Fabulists", "Syllables",
                                          "Typists",    "Vowels",   "Wordsmiths", "Writers"};
inline const char* const mottos[] = {"One more word before bed.", "All are welcome.", "Slow and steady.",
                                     "Tea first, then words."};
inline const char* const people[] = {"Ada",   "Bruno", "Clara", "Dmitri", "Elena", "Farid",
                                     "Greta", "Hugo",  "Ines",  "Jonas",  "Kaia",  "Liam",
                                     "Mira",  "Noor",  "Otto",  "Paula",  "Quinn", "Rosa",
                                     "Samir", "Tessa", "Uma",   "Viktor", "Wanda", "Yusuf"};

inline const char* const smallTalk[] = {"Good morning all!",
                                        "Anybody stuck on today's daily, too?",
                                        "We're climbing, keep going!",
                                        "Quiet evening here.",
                                        "I found a nine letter word today :)",
                                        "Who else plays with a cup of tea?",
                                        "My best streak yet!",
                                        "Just one more level..."};
inline const char* const answers[] = {"Ha, same here.", "Nice one!", "See you tomorrow!"};
inline const char* const welcoming = "Welcome! Good to have you here.";

inline const char *const hasJoined = "{0} joined the club", *const hasLeft = "{0} left the club",
                         *const hasGiven = "{0} gave {1} coins";

// A text of this server in a language, "en" or "es". One that it doesn't know stays as it is.
std::string told(const std::string& text, const std::string& language);

}
