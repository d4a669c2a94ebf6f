/*
 * Loads the packaged levels, finds them by number and chapter, and keeps the player's hint count
 * and difficulty. Chapters is filled by Initialize, which several of the getters call themselves
 * if it hasn't run. A used hint is saved at once: the count goes to the preferences, the
 * difficulty into the player's record. For levels after the packaged ones the chapter is computed
 * instead of looked up.
 */
#include "games/word_guess/rules/vrk_data_parser.h"

#include "app/app.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "player/economy/game_econ.h"
#include "player/player.h"

#include <algorithm>
#include <functional>

VRKDataParser::VRKDataParser() : VRKPlayerVars(App::getGameEcon()) {}

void VRKDataParser::Initialize()
{
    // Set before the loading, so that a getter called on the way doesn't start it a second time.
    initialized = true;
    if (Chaptered::readCopies(preferences().has(PP_Saved),
                              {{resourcesIn("game/" + toText(App::Game()) + "/Levels/")}},
                              [this] { return loadChapters(); })) {
        // Initialize asks whether this key is there, not which number it holds.
        preferences().setInt(PP_Saved, 10);
        preferences().flush();
    }
    hintsOnThisChapter = CPlayerPrefs::GetInt(PP_HintsThisChapter, hintsOnThisChapter);
    LoadPlayerVars();
}

// ----------------------------------------------------------------------------------------------- the files

static bool isPlayable(const Json& level)
{
    // The word must have 3 to 7 capital letters from A to Z. A small letter or a blank rules the
    // level out.
    const std::string word = level["r"].toText();
    return word.size() >= 3 && word.size() <= 7 &&
           std::all_of(word.begin(), word.end(), [](char letter) { return letter >= 'A' && letter <= 'Z'; });
}

bool VRKDataParser::loadChapters()
{
    Chapters = Chaptered::readCopiedChapters();
    // Unplayable levels go first, so that the check for completeness judges what is really left to
    // play.
    for (auto& chapter : Chapters) std::erase_if(chapter, std::not_fn(isPlayable));
    return Chaptered::holdAllLevels(Chapters, isPlayable);
}

void VRKDataParser::SaveWorldData(const std::vector<Json>& worlds)
{
    int counter = 0; // chapters count on from world to world
    for (const Json& world : worlds) {
        for (const Json& chapter : world["c"].items()) {
            const auto& levels = chapter["l"].items();
            if (!std::all_of(levels.begin(), levels.end(), isPlayable)) {
                logWarning("The server's chapter " + toText(counter++) +
                           " holds levels of another game, and is left out");
                continue;
            }
            const Json file = Json::object({{"name", chapter["n"].toText()},
                                            {"index", toText(counter)},
                                            {"levels", Json::array(levels)}});
            persistentFiles().write("Chapter_" + toText(counter++) + ".txt", file.write());
        }
    }
}

// ---------------------------------------------------------------------------------------------- the levels

int VRKDataParser::GetNumChapters()
{
    if (!initialized) Initialize();
    return builtInChapters;
}

const std::vector<Json>& VRKDataParser::GetLevelsForChapter(int chapter)
{
    if (!initialized) Initialize();
    // A chapter outside the list, also a negative one, makes at() throw. The reference leads into
    // Chapters and holds until they are loaded again.
    return Chapters.at(size_t(chapter));
}

int VRKDataParser::GetLevelChapter(int level)
{
    if (!initialized) Initialize();
    if (level > MaxPredefinedLevels) return DynamicChapterForLevel(level);
    const Json* found = TranslateLevelNumberToLevel(level);
    // The chapter read here was written into the level by the search just before. A number that
    // isn't found gives 0.
    return found ? parseInt((*found)["c"].toText()).value_or(0) : 0;
}

const Json* VRKDataParser::TranslateLevelNumberToLevel(int level)
{
    for (size_t chapter = 0; chapter < Chapters.size(); chapter++)
        for (Json& one : Chapters[chapter]) {
            // Levels passed on the way are marked with the index of their chapter too. The
            // returned pointer leads into Chapters, so loading them again makes it invalid.
            one.set("c", toText(chapter));
            if (parseInt(one["n"].toText()) == level) return &one;
        }
    return nullptr;
}

std::string VRKDataParser::GetLevelGivenLetters(const std::string& word, const std::string& given)
{
    std::string letters(word.size(), ' ');
    // Just the first character of the given text counts. For APPLE and P the search stops at place
    // 1, so the second P stays blank.
    const size_t at = given.empty() ? std::string::npos : word.find(given.front());
    if (at != std::string::npos) letters[at] = word[at];
    return letters;
}

// ---------------------------------------------------------------------------------------------- the player

void VRKDataParser::UsedHint()
{
    if (!initialized) Initialize();
    hintsOnThisChapter++;
    SaveData();
}

void VRKDataParser::SaveData()
{
    CPlayerPrefs::SetInt(PP_HintsThisChapter, hintsOnThisChapter);
    // This writes into the player's properties, so it has to come before SaveState(), or the state
    // would be saved with the old difficulty.
    StorePlayerVars();
    App::Player()->SaveState();
    CPlayerPrefs::Save();
}

void VRKDataParser::LoadPlayerVars()
{
    // The base values come first, so that they remain when the kept text is empty or can't be
    // read.
    takeBase(App::getGameEcon());
    const std::string& kept = App::Player()->Properties().VRKPlayerVarsTokenized;
    if (!kept.empty()) DeserializePlayerVars(kept);
}

void VRKDataParser::StorePlayerVars() const
{
    // Before the last packaged level is reached, the kept text is left as it is.
    if (App::Player()->level() >= MaxPredefinedLevels)
        App::Player()->Properties().VRKPlayerVarsTokenized = SerializePlayerVars();
}

int VRKDataParser::GetHintsPerChapterThreshold() const
{
    const GameEcon& economy = App::getGameEcon();
    const int purchases = App::Player()->NumPurchase();
    // No purchase, exactly one, and more than one each have a threshold of their own.
    return purchases <= 0   ? economy.plvHintsPerCh_BuyNone
           : purchases == 1 ? economy.plvHintsPerCh_BuyFirst
                            : economy.plvHintsPerCh_BuyRepeat;
}
