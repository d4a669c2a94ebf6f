#include "games/crossword_fill/rules/hvr_data_parser.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "levels/content/lv_resources.h"
#include "levels/editions/game_behavior.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr const char *copied = "PP_SavedDataOnce", *copiedVersion = "PP_dataVersion", *savedHints = "PP_HintsThisChapter",
                     *savedVars = "hvr_pl_vars", *lengths = "Lengths/";
constexpr int firstOwnLevel = HVRDataParser::lastShippedLevel + 1, firstOwnChapter = 11;

MetaGameBehavior& metaGame() { return App::getBehavior().metaGameBehavior(); }

std::optional<int> numberAfter(const std::string& fileName, const char* mark)
{
    const size_t at = fileName.rfind(mark);
    return parseInt(fileName.substr(at == std::string::npos ? 0 : at + 1, fileName.rfind('.') - (at + 1)));
}

std::optional<Json> readJson(const std::string& name)
{
    const auto json = Json::parse(persistentFiles().read(name).value_or(""));
    if (!json) logWarning("The copied levels in " + name + " can't be read");
    return json;
}
}

// ------------------------------------------------------------------------------------------------------------- loading

void HVRDataParser::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerResponded");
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
    initialized = true;
    if (!preferences().has(copied) || preferences().getInt(copiedVersion, 1) < version) copyShipped();
    readCopies();
    if (!hasAllLevels()) {
        copyShipped(); // the copies are damaged or gone
        readCopies();
    }
    hintsOnThisChapter = CPlayerPrefs::GetInt(savedHints, hintsOnThisChapter);
    LoadPlayerVars();
    SetRecentVars();
}

void HVRDataParser::copyShipped() const
{
    for (const std::string& path : LVResources::pathsIn("Levels/en"))
        if (const auto text = loadText(path)) persistentFiles().write(resourceName(path) + ".txt", *text);
    for (const std::string& path : LVResources::pathsIn("Lengths"))
        if (const auto text = loadText(path)) persistentFiles().write(lengths + resourceName(path) + ".txt", *text);
    preferences().setInt(copiedVersion, version);
    preferences().setInt(copied, 10);
    preferences().flush();
}

void HVRDataParser::readCopies()
{
    WordsByLength.clear();
    for (const std::string& name : Folder(persistentFiles().path() / lengths).list("*.txt"))
        if (const auto length = numberAfter(name, "/"))
            if (const auto words = readJson(lengths + name))
                for (const Json& word : words->items()) WordsByLength[*length].push_back(word.toText());

    std::map<int, std::vector<Json>> byNumber;
    for (const std::string& name : persistentFiles().list("*.txt"))
        if (const auto number = numberAfter(name, "_"))
            if (const auto chapter = readJson(name)) byNumber[*number] = (*chapter)["levels"].items();
    Chapters.clear();
    for (auto& [number, levels] : byNumber) Chapters.push_back(std::move(levels));
}

bool HVRDataParser::hasAllLevels()
{
    for (int level = 1; level <= lastShippedLevel; level++)
        if (!TranslateLevel(level)) return false;
    return !WordsByLength.empty();
}

void HVRDataParser::LoadPlayerVars()
{
    if (!CPlayerPrefs::HasKey(savedVars)) {
        vars = HVRPlayerVars::from(App::getGameEcon());
        return;
    }
    const std::string text = CPlayerPrefs::GetString(savedVars);
    vars = text.empty() ? HVRPlayerVars() : HVRPlayerVars::read(text).value_or(HVRPlayerVars::from(App::getGameEcon()));
}

void HVRDataParser::StorePlayerVars() const
{
    if (metaGame().PlayerLevel() >= lastShippedLevel) CPlayerPrefs::SetString(savedVars, vars.toText());
}

void HVRDataParser::SaveData()
{
    CPlayerPrefs::SetInt(savedHints, hintsOnThisChapter);
    StorePlayerVars();
    App::Player()->SaveState();
    CPlayerPrefs::Save();
}

// -------------------------------------------------------------------------------------------------------------- levels

std::optional<Json> HVRDataParser::TranslateLevel(int number)
{
    for (size_t chapter = 0; chapter < Chapters.size(); chapter++)
        for (size_t place = 0; place < Chapters[chapter].size(); place++) {
            if (Chapters[chapter][place]["n"].toInt() != number) continue;
            Json level = Chapters[chapter][place];
            if (!level.contains("c")) level.set("c", int(chapter));
            if (!level.contains("i")) level.set("i", int(place) + 1);
            return level;
        }
    return {};
}

HVRLevel HVRDataParser::GetPredefinedLevel(int level)
{
    Initialize();
    const auto found = TranslateLevel(std::clamp(level, 1, lastShippedLevel));
    return found ? HVRLevel::LevelFromJSON(*found) : HVRLevel();
}

HVRLevel HVRDataParser::GetDynamicallyGeneratedLevel(int level)
{
    const int since = level - firstOwnLevel, place = since % levelsInChapter + 1;
    return HVRLevel::DynamicLevel(firstOwnChapter + since / levelsInChapter, level, place,
                                  vars.plv_chapterNumWordLengths.at(size_t(place - 1)),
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
    return WordsByLength[length];
}

// ------------------------------------------------------------------------------------------------------------ chapters

int HVRDataParser::GetCurrentChapter()
{
    return GetLevelDefinition(metaGame().PlayerLevel()).Chapter;
}

std::pair<int, int> HVRDataParser::levelsOf(int chapter)
{
    Initialize();
    if (chapter >= firstOwnChapter) {
        const int first = firstOwnLevel + (chapter - firstOwnChapter) * levelsInChapter;
        return {first, first + levelsInChapter - 1};
    }
    const auto& levels = Chapters.at(size_t(chapter));
    return levels.empty() ? std::pair(0, 0) : std::pair(levels.front()["n"].toInt(), levels.back()["n"].toInt());
}

int HVRDataParser::GetCurrentChapterFirstLevel() { return levelsOf(GetCurrentChapter()).first; }
int HVRDataParser::GetCurrentChapterLastLevel() { return levelsOf(GetCurrentChapter()).second; }

void HVRDataParser::SetRecentVars()
{
    LevelJustCompleted = metaGame().PlayerLevel();
    RecentChapter = GetCurrentChapter();
    RecentChapterFirstLevel = GetCurrentChapterFirstLevel();
    RecentChapterLastLevel = GetCurrentChapterLastLevel();
}

void HVRDataParser::UsedHint()
{
    Initialize();
    hintsOnThisChapter++;
    SaveData();
}

bool HVRDataParser::playedWell() const
{
    const GameEcon& econ = App::getGameEcon();
    const int purchases = App::Player()->NumPurchase();
    const int allowed = purchases < 1    ? econ.plvHintsPerCh_BuyNone
                        : purchases == 1 ? econ.plvHintsPerCh_BuyFirst
                                         : econ.plvHintsPerCh_BuyRepeat;
    return RecentChapter > econ.extraReqBeginningChapter && hintsOnThisChapter <= allowed;
}

void HVRDataParser::LevelCompleted()
{
    Initialize();
    SetRecentVars();
    const int next = metaGame().PlayerLevel() + 1;
    metaGame().setPlayerLevel(next);
    if (next < 10 || next % 10 == 0) App::Tracker()->track(Events::LEVEL_REACHED + ("_" + toText(next)));
    PlayerProperties& player = App::Player()->Properties();
    if (LevelJustCompleted == RecentChapterLastLevel && next >= lastShippedLevel) {
        if (playedWell()) {
            player.ChaptersPlayedWithoutHints++;
            vars.PowerUpPlayerVars(App::getGameEcon());
        }
        hintsOnThisChapter = 0;
        vars.shuffleChapter();
    }
    if (player.LevelsPlayedPostPurchase >= 0) player.LevelsPlayedPostPurchase++;
    // The coins reach the disk together with the level that earned them.
    if (LevelJustCompleted == RecentChapterLastLevel)
        App::Player()->AddCredits(App::getGameEcon().ChapterClearedReward(), "Chapter Complete");
    SaveData();
}

// ---------------------------------------------------------------------------------------------------------- developers

std::string HVRDataParser::DebugHintsThisChapter() const
{
    return formatted(hintsOnThisChapter, "##,##.00");
}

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
