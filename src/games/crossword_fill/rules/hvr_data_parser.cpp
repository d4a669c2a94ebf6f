/*
 * Loads the shipped levels and word lists into memory, hands out a level for a number, and books
 * what a solved level or a used hint changes. Requests for levels and words go through Initialize,
 * so the first of them triggers the load if neither the timer nor the server has done so yet.
 * Numbers up to the last shipped level are looked up in the copied chapters; higher ones are
 * turned into counts from the player vars. LevelCompleted moves the player on and, at the end of a
 * chapter, adjusts those vars for the next one. Hints and vars lie in CPlayerPrefs, while the
 * marks about the copies lie in preferences().
 */
#include "games/crossword_fill/rules/hvr_data_parser.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/lv_resources.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <cmath>

using Chaptered::lastShippedLevel;

// The first two tell which copies are on the device and are used with preferences(); the next two
// hold the player's state in CPlayerPrefs. The last names both the folder of word lists that ships
// and the folder they are copied to.
static constexpr const char *copied = "PP_SavedDataOnce", *copiedVersion = "PP_dataVersion",
                            *savedHints = "PP_HintsThisChapter", *savedVars = "hvr_pl_vars",
                            *lengths = "Lengths";

// ------------------------------------------------------------------------------------------------- loading

void HVRDataParser::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerResponded");
    // Loading starts with the server's response or with this call, whichever comes first. Without
    // it a player who is offline would wait until something asks for a level.
    callLater(3, [this] { Initialize(); });
}

void HVRDataParser::OnServerResponded()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnServerResponded");
    Initialize();
}

void HVRDataParser::Initialize()
{
    if (!initialized) LoadData();
}

void HVRDataParser::LoadData()
{
    // Set before the work, not after it: SetRecentVars below asks for the current level, which
    // calls Initialize again, and with the flag still false that would recurse without end.
    initialized = true;
    // Copies without a stored version count as version 1, so with version 2 they are out of date.
    // Of the other mark just its presence matters here, not its number.
    const bool areCurrent = preferences().has(copied) && preferences().getInt(copiedVersion, 1) >= version;
    if (Chaptered::readCopies(areCurrent,
                              {{LVResources::pathsIn("Levels/en")}, {LVResources::pathsIn(lengths), lengths}},
                              [this] { return readCopies(); })) {
        // The marks are written after the copies were read as whole; a failed attempt leaves them
        // as they were, and the next start judges the copies anew.
        preferences().setInt(copiedVersion, version);
        preferences().setInt(copied, 10);
        preferences().flush();
    }
    hintsOnThisChapter = CPlayerPrefs::GetInt(savedHints, hintsOnThisChapter);
    LoadPlayerVars();
    // Has to follow LoadPlayerVars: for a player above the shipped levels the current level is
    // made from the vars.
    SetRecentVars();
}

bool HVRDataParser::readCopies()
{
    Chapters = Chaptered::readCopiedChapters();
    // This may run more than once during a load, and words are appended below, so the old ones
    // have to go first.
    WordsByLength.clear();
    const Folder folder(persistentFiles().path() / lengths);
    for (const std::string& name : folder.list("*.txt")) {
        const Json words = Json::parse(folder.read(name).value_or("")).value_or(Json());
        // The file name gives the length: 4.txt fills the list for 4, and a name that is no number
        // is skipped. A list comes into being with its first word, so an empty or unreadable file
        // leaves its length missing for the check below.
        if (const auto length = parseInt(name.substr(0, name.rfind('.'))))
            for (const Json& word : words.items()) WordsByLength[*length].push_back(word.toText());
    }
    // Without words of one of these lengths a level that draws it could never be laid out.
    for (const int length : {3, 4, 5, 6})
        if (!WordsByLength.contains(length)) return false;
    // The test for words is needed beside fitsItsGrid, which accepts a level that has none.
    return Chaptered::holdAllLevels(Chapters, [](const Json& entry) {
        const HVRLevel level = HVRLevel::LevelFromJSON(entry);
        return !level.FixedRequiredWords.empty() && level.fitsItsGrid();
    });
}

void HVRDataParser::LoadPlayerVars()
{
    // Nothing stored means the values of GameEcon, as does text that can't be read. Text that is
    // stored but empty gives the defaults written in HVRPlayerVars instead.
    if (!CPlayerPrefs::HasKey(savedVars)) {
        vars = HVRPlayerVars::from(App::getGameEcon());
        return;
    }
    const std::string text = CPlayerPrefs::GetString(savedVars);
    vars = text.empty() ? HVRPlayerVars()
                        : HVRPlayerVars::read(text).value_or(HVRPlayerVars::from(App::getGameEcon()));
}

void HVRDataParser::StorePlayerVars() const
{
    // Below the last shipped level nothing is stored, so each start takes the vars from GameEcon
    // again and follows changes there. From that level on the player's own vars are kept.
    if (metaGame().PlayerLevel() >= lastShippedLevel) CPlayerPrefs::SetString(savedVars, vars.toText());
}

void HVRDataParser::SaveData()
{
    CPlayerPrefs::SetInt(savedHints, hintsOnThisChapter);
    StorePlayerVars();
    App::Player()->SaveState();
    CPlayerPrefs::Save();
}

// -------------------------------------------------------------------------------------------------- levels

HVRLevel HVRDataParser::GetPredefinedLevel(int level)
{
    Initialize();
    // Numbers outside the range get the nearest shipped level: 0 gives level 1. If the chapters
    // lack the level, the caller receives an empty one with chapter 0 and no words.
    const Json* found = TranslateLevel(std::clamp(level, 1, lastShippedLevel));
    return found ? HVRLevel::LevelFromJSON(*found) : HVRLevel();
}

HVRLevel HVRDataParser::GetDynamicallyGeneratedLevel(int level)
{
    // Places count from 1 and the tables from 0. With the default vars, place 2 asks for 6.75 -
    // 1.25 = 5.5 words and place 4 for 6.75 - 0.25 = 6.5, and both become 6. A place outside the
    // tables throws.
    const auto [chapter, place] = Chaptered::chapterAndPlace(level);
    return HVRLevel::DynamicLevel(
        chapter, level, place, vars.plv_chapterNumWordLengths.at(size_t(place - 1)),
        int(std::nearbyint(vars.requiredWords(place))), // halves to the even neighbour
        vars.plv_chapterExtraWords.at(size_t(place - 1)));
}

HVRLevel HVRDataParser::GetLevelDefinition(int level)
{
    Initialize();
    return level > lastShippedLevel ? GetDynamicallyGeneratedLevel(level) : GetPredefinedLevel(level);
}

const std::vector<std::string>& HVRDataParser::GetWordsOfLength(int length)
{
    Initialize();
    // A length without words gets an empty list here instead of an exception. The reference stays
    // good when other lengths are added, since a map doesn't move its entries.
    return WordsByLength[length];
}

// ------------------------------------------------------------------------------------------------ chapters

int HVRDataParser::GetCurrentChapter() { return GetLevelDefinition(metaGame().PlayerLevel()).Chapter; }

std::pair<int, int> HVRDataParser::levelsOf(int chapter)
{
    Initialize();
    return {Chaptered::firstLevelOf(Chapters, chapter), Chaptered::lastLevelOf(Chapters, chapter)};
}

int HVRDataParser::GetCurrentChapterFirstLevel() { return levelsOf(GetCurrentChapter()).first; }
int HVRDataParser::GetCurrentChapterLastLevel() { return levelsOf(GetCurrentChapter()).second; }

void HVRDataParser::SetRecentVars()
{
    // Everything here follows from the player's present level, so LevelCompleted must call this
    // before it raises that level.
    LevelJustCompleted = metaGame().PlayerLevel();
    RecentChapter = GetCurrentChapter();
    RecentChapterFirstLevel = GetCurrentChapterFirstLevel();
    RecentChapterLastLevel = GetCurrentChapterLastLevel();
}

void HVRDataParser::UsedHint()
{
    Initialize();
    hintsOnThisChapter++;
    // Saved at once, so that closing the app doesn't give the hint back.
    SaveData();
}

bool HVRDataParser::playedWell() const
{
    const GameEcon& econ = App::getGameEcon();
    const int purchases = App::Player()->NumPurchase();
    // The allowance depends on whether the player has bought nothing, once or more often. Using
    // exactly the allowed number of hints still counts as playing well.
    const int allowed = purchases < 1    ? econ.plvHintsPerCh_BuyNone
                        : purchases == 1 ? econ.plvHintsPerCh_BuyFirst
                                         : econ.plvHintsPerCh_BuyRepeat;
    return RecentChapter > econ.extraReqBeginningChapter && hintsOnThisChapter <= allowed;
}

void HVRDataParser::LevelCompleted()
{
    Initialize();
    // From here on the Recent fields describe the solved level, while metaGame() already moves to
    // the next one.
    SetRecentVars();
    const int next = metaGame().PlayerLevel() + 1;
    metaGame().setPlayerLevel(next);
    // Reports levels 2 to 9 one by one, then just 10, 20, 30 and so on.
    if (next < 10 || next % 10 == 0) App::Tracker()->track(Events::LEVEL_REACHED + ("_" + toText(next)));
    PlayerProperties& player = App::Player()->Properties();
    // The vars shape levels above the shipped ones, so they start to move when the chapter that
    // ends leads up to or past that border. playedWell reads the hint count and has to be asked
    // before it is cleared.
    if (LevelJustCompleted == RecentChapterLastLevel && next >= lastShippedLevel) {
        if (playedWell()) {
            player.ChaptersPlayedWithoutHints++;
            vars.PowerUpPlayerVars(App::getGameEcon());
        }
        hintsOnThisChapter = 0;
        vars.shuffleChapter();
    }
    // A negative number means that nothing is being counted; from 0 on each solved level adds one.
    if (player.LevelsPlayedPostPurchase >= 0) player.LevelsPlayedPostPurchase++;
    // The coins reach the disk together with the level that earned them.
    if (LevelJustCompleted == RecentChapterLastLevel)
        App::Player()->AddCredits(App::getGameEcon().ChapterClearedReward(), "Chapter Complete");
    SaveData();
}

// ---------------------------------------------------------------------------------------------- developers

std::string HVRDataParser::DebugHintsThisChapter() const { return formatted(hintsOnThisChapter, "##,##.00"); }

float HVRDataParser::Debug_GetRequiredWordsDeviation(int place) const
{
    return vars.plv_chapterNumReqWordsDeviation.at(size_t(place - 1));
}

float HVRDataParser::Debug_GetRequiredWordsTotalIncrement() const
{
    return vars.plv_desiredNumReqWords - App::getGameEcon().plvDesiredNumReqWordsBase;
}

void HVRDataParser::Debug_ResetPlayerVars()
{
    logLine("resetting player vars");
    // With the key gone, LoadPlayerVars falls back to GameEcon. The fresh values stay in memory
    // until the next SaveData.
    CPlayerPrefs::DeleteKey(savedVars);
    LoadPlayerVars();
    Debug_PrintPlayerVars();
}

void HVRDataParser::Debug_PowerUpPlayerVars()
{
    logLine("powering up player vars");
    vars.PowerUpPlayerVars(App::getGameEcon());
    Debug_PrintPlayerVars();
}

void HVRDataParser::Debug_PrintPlayerVars() const
{
    // Generic because the tables hold floats in one case and ints in the others.
    const auto list = [](const auto& values) {
        std::vector<std::string> texts;
        for (const auto& value : values) texts.push_back(toText(value));
        return join(texts, ", ");
    };
    logLine("desired # required words: " + toText(vars.plv_desiredNumReqWords));
    logLine("# words deviation array: " + list(vars.plv_chapterNumReqWordsDeviation));
    logLine("# extra words array: " + list(vars.plv_chapterExtraWords));
    logLine("# word lengths array: " + list(vars.plv_chapterNumWordLengths));
}
