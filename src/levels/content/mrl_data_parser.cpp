/*
 * Decides which level the player is on and supplies it. initialize reads chapters, word lists and
 * stored state; setCurrentLevel turns a level number into a chapter and a place in it, and
 * GetGameLevelForPlayerLevel returns the level at hand or has makeLevel build one from a packaged
 * chapter or the generator. currentLevel and currentGameLevel carry the state between calls, and
 * applyRules refreshes the generator's settings before it is used. LevelWasCompleted and SaveData
 * write the progress back.
 */
#include "levels/content/mrl_data_parser.h"

#include <algorithm>

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/lv_resources.h"
#include "core/company_devices.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/localization/localization.h"

namespace {

constexpr const char* wordLengthsKey = "mrlqnd_pl_vars";
constexpr const char* playedWordsKey = "mrlqnd_pw_vars";
constexpr int packagedSpanishLevels = 1000;
constexpr int lastLevelWithBucketCurve = 120;
// Chapters with a higher index have answers removed to fit the economy's limits; up to this one a
// level keeps all its common words.
constexpr int lastChapterWithAllWords = 10;

int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

bool isSpanish() { return levelLanguage() == "es"; }

// Some new players meet another difficulty curve in their first chapters.
std::string curveSuffix(const std::string& language)
{
    using enum Lorvanes::GameNames;
    const Lorvanes::GameNames game = App::Game();
    const bool hasCurves = game == Marrowlight || game == Sallowmere || game == Mirthwell;
    // Anything but "A" counts as the other bucket, an empty one as well. The suffix is only used
    // while chapters load, so passing level 120 takes effect the next time they do.
    const bool other = language == "en" && hasCurves && App::Player()->playerBucket != "A" &&
                       playerLevel() <= lastLevelWithBucketCurve;
    return other ? "_B" : "";
}

// Languages name folders, so they are letters and no more.
bool isLanguage(const std::string& name)
{
    // An empty name passes too; SaveLevelsFromChaptersDict takes it for English.
    return name.size() <= 8 && std::all_of(name.begin(), name.end(), [](char letter) {
               return letter == '_' || (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
           });
}

// The letters of the first word of a tutorial level come first, then the one that completes the second word.
std::vector<std::string> tutorialLetters(int level)
{
    if (isSpanish())
        return level <= 1 ? std::vector<std::string>{"O", "L", "S"} : std::vector<std::string>{"N", "U", "A"};
    return level <= 1 ? std::vector<std::string>{"Y", "M", "G"} : std::vector<std::string>{"E", "B", "D"};
}

constexpr int tutorialLevels = 2;

// For the day on which not even a word list can be read.
GameLevel lastResort()
{
    GameLevel level;
    level.word = "W|O|R|D";
    level.answers = "ROD|ROW|WORD";
    level.language = levelLanguage();
    return level;
}

}

// Does nothing before the first initialize. Words played since the list was last stored are lost,
// because LoadPlayerVars starts it afresh.
void MRLDataParser::ReInitialize()
{
    if (!initialized || initializing) return;
    initialized = false;
    initialize();
}

void MRLDataParser::initialize()
{
    if (initialized || initializing) return;
    initializing = true;
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnWordData");
    // Chapters come first, as TranslateLevel looks the player's level up in them; SetRecentVars in
    // turn needs the current level that this gives.
    loadChapters();
    loadWords();
    LoadPlayerVars();
    currentGameLevel = GameLevel::Deserialize(preferences().getText(gameLevelKey));
    // A stored level in another language, or one without a word or answers, is dropped and made
    // anew on request.
    if (currentGameLevel && (currentGameLevel->language != levelLanguage() ||
                             currentGameLevel->word.empty() || currentGameLevel->answers.empty()))
        currentGameLevel.reset();
    setCurrentLevel(playerLevel());
    SetRecentVars();
    initialized = true;
    initializing = false;
    OnMRLDataParseInit();
}

void MRLDataParser::loadChapters()
{
    for (const std::string& language : Localization::GetLanguageNames()) {
        const std::string folder = "Levels/" + language, suffix = curveSuffix(language);
        auto files = LVResources::LoadAll<Json>(folder + suffix);
        if (!suffix.empty()) {
            // Only files of the other curve count as replacements. If it has Chapter_0 and
            // Chapter_1, those two are left out of the usual folder's files and the rest are
            // added. The count is taken now because files grows in the loop.
            const std::size_t replaced = files.size();
            for (auto& file : LVResources::LoadAll<Json>(folder)) {
                const bool isReplaced = std::any_of(files.begin(), files.begin() + std::ptrdiff_t(replaced),
                                                    [&](const auto& own) { return own.first == file.first; });
                if (!isReplaced) files.push_back(std::move(file));
            }
        }
        Chapters loaded;
        for (const auto& [name, chapter] : files) {
            if (loaded.contains(chapter["index"].toInt(-1)))
                logWarning("Two chapters have the place of " + folder + "/" + name);
            else
                addChapter(loaded, chapter, folder + "/" + name);
        }
        chaptersPerLanguage[language] = std::move(loaded);
    }
    // This is the index of the last chapter as long as they are numbered from 0 without gaps.
    // maxPredefinedLevels becomes the number of its last level, or 0 if it has none.
    builtInChapters = GetNumOfChapters() - 1;
    const std::vector<Json>& last = levelsOf(chapters(), builtInChapters);
    maxPredefinedLevels = last.empty() ? 0 : numberOfLevel(last.back());
}

void MRLDataParser::loadWords()
{
    const std::pair<const char*, WordsByLength*> folders[] = {
        {"CommonWords", &generator.CommonWordsByLength},
        {"UncommonWords", &generator.UncommonWordsByLength},
        {"RareWords", &generator.RareWordsByLength}};
    for (const auto& [folder, lists] : folders) {
        for (const auto& [name, json] : LVResources::LoadAll<Json>(folder)) {
            // The file's name is the length of its words, so "5" fills the list for five letters.
            // Upper case matters because spelling compares letters exactly.
            const std::optional<int> length = parseInt(name);
            std::vector<std::string> words;
            for (const Json& word : json.items())
                if (word.isText()) words.push_back(toUpper(word.toText()));
            if (length && !words.empty())
                lists->set(*length, std::move(words));
            else
                logWarning("The word list " + std::string(folder) + "/" + name + " is left out");
        }
    }
}

void MRLDataParser::applyRules()
{
    // Called before each use of the generator, so that a change of the economy or of the tester's
    // word takes effect with the next level. Off company devices the forced word is cleared.
    const GameEcon& economy = App::getGameEcon();
    generator.mostAnswers = economy.remLevelWordMax;
    generator.removalPercent = economy.remWordRemovalPercentage;
    generator.onGrid = App::Game() == Lorvanes::GameNames::Quendle;
    generator.forcedWord = CompanyDevices::Instance().CompanyDevice() ? QAHACK_SetDesiredLevelGenWord : "";
}

// A level is made once and kept until another number is asked for, and it is stored at once so
// that the player meets the same one after a restart. The reference holds until currentGameLevel
// is replaced or reset.
const GameLevel& MRLDataParser::GetGameLevelForPlayerLevel(int level)
{
    initialize();
    setCurrentLevel(level < 1 ? playerLevel() : level);
    const std::string name = toText(currentLevel.Level);
    if (currentGameLevel && currentGameLevel->levelName == name) return *currentGameLevel;

    applyRules();
    GameLevel made = makeLevel();
    if (made.answers.empty()) made = lastResort();
    if (generator.onGrid && made.coords.empty()) generator.GenerateNewGrid(made, 100);
    made.levelName = name;
    // Words as long as the level word could be level words themselves, so they count as played:
    // T|E|A with EAT, TEA and AT records EAT and TEA. The list itself is stored by SaveData, not
    // here.
    const std::size_t letters = wordsOf(made.word).size();
    for (const std::string& list : {made.answers, made.extraWords})
        for (const std::string& word : wordsOf(list))
            if (letterCount(word) == letters) generator.plv_playedWords.push_back(word);
    currentGameLevel = std::move(made);
    preferences().setText(gameLevelKey, currentGameLevel->Serialize());
    return *currentGameLevel;
}

// Beyond the last packaged level, the words of those from `first` on come again in random order, each once
// before any comes twice. The order is drawn from the round alone, so that it is the same after a new start.
static int replayedLevel(int level, int first, int last)
{
    // With first 3 and last 6 the order holds 3, 4 and 5; level 7 takes the first entry of round
    // 0, level 10 the first of round 1. first must be below last, or the order is empty and the
    // division is by zero.
    const auto beyond = std::size_t(level - last - 1);
    std::vector<int> order;
    for (int number = first; number < last; number++) order.push_back(number);
    Random(beyond / order.size()).shuffle(order);
    return order[beyond % order.size()];
}

GameLevel MRLDataParser::makeLevel()
{
    LevelDefinition source = currentLevel;
    // Only source moves to an earlier level; currentLevel keeps the player's own number.
    if (isSpanish() && FinishedContent(source.Level))
        source = findLevel(chapters(), replayedLevel(source.Level, minSpanishLevel, MaxPredefinedLevels()));
    const std::size_t place = std::size_t(std::max(source.ChapterLevel, 1) - 1);
    const std::vector<Json>& levels = levelsOf(chapters(), source.Chapter);
    const bool generated = currentLevel.Level >= BeginDynamicLevels() && !isSpanish();
    if (!generated && source.Level > 0 && place < levels.size()) {
        const GameLevel packaged = ParseLevel(levels[place]);
        if (isSpanish()) return packaged;
        // Outside Spanish a packaged level gives only its word. The answers come from the word
        // lists, and the packaged ones serve when these spell nothing.
        const GameLevel made =
            BuildLevelBasedOnWord(packaged.word, currentLevel.Chapter > lastChapterWithAllWords, -1);
        return made.answers.empty() ? packaged : made;
    }
    if (!generated) logWarning("No chapter has level " + toText(currentLevel.Level) + "; it is generated");
    // Each place in a chapter has its own length; a chapter with more levels than there are
    // lengths starts over in the list.
    const std::vector<int>& lengths = generator.plv_chapterWordLengths;
    return BuildDynamicLevel(lengths[place % lengths.size()], false, -1);
}

LevelDefinition MRLDataParser::TranslateLevel(int level) const
{
    if (level < 1) level = playerLevel();
    // With 100 packaged levels and 20 to a chapter, level 121 has beyond = 20 and is the first
    // level of the second chapter after the packaged ones.
    const int beyond = level - MaxPredefinedLevels() - 1;
    if (beyond < 0) return findLevel(chapters(), level);
    const int lastPackaged = isSpanish() ? FinalChapterIndex() : builtInChapters;
    return {lastPackaged + beyond / levelsPerChapter + 1, level, beyond % levelsPerChapter + 1};
}

void MRLDataParser::setCurrentLevel(int level)
{
    // The language is part of the check because the same number can lie in another chapter there.
    if (currentLevel.Level == level && currentLevelLanguage == levelLanguage()) return;
    currentLevel = TranslateLevel(level);
    currentLevelLanguage = levelLanguage();
    // Chapters count from 0 and places from 1: with 20 levels to a chapter, level 45 is place 5 of
    // chapter 2.
    if (currentLevel.Level == 0) // in no chapter: its place in chapters of the usual size
        currentLevel = {(level - 1) / levelsPerChapter, level, (level - 1) % levelsPerChapter + 1};
}

void MRLDataParser::UpdateCurrentLevel() { setCurrentLevel(playerLevel()); }

// The next request makes the level anew; the stored copy stays until then.
void MRLDataParser::ResetCurrentLevel()
{
    currentGameLevel.reset();
    UpdateCurrentLevel();
}

void MRLDataParser::SetRecentVars()
{
    levelJustCompleted = playerLevel();
    recentChapter = currentLevel.Chapter;
    recentChapterFirstLevel = GetCurrentChapterFirstLevel();
    recentChapterLastLevel = GetCurrentChapterLastLevel();
}

// Must run while playerLevel() still gives the level just finished. The lengths are shuffled
// before SaveData so that their new order is stored with the rest.
void MRLDataParser::LevelWasCompleted()
{
    SetRecentVars();
    if (levelJustCompleted == recentChapterLastLevel && playerLevel() >= MaxPredefinedLevels())
        PrepPlayerVarsForNewChapter();
    SaveData();
}

void MRLDataParser::SaveData()
{
    if (currentGameLevel) preferences().setText(gameLevelKey, currentGameLevel->Serialize());
    StorePlayerVars();
    App::Player()->SaveState();
    CPlayerPrefs::Save();
}

int MRLDataParser::GetCurrentChapterLastLevel() const
{
    const std::vector<Json>& levels = levelsOf(chapters(), currentLevel.Chapter);
    // Level 127 at place 7 of a generated chapter of 20 gives 127 - 7 + 20 = 140.
    if (playerLevel() > MaxPredefinedLevels() || levels.empty())
        return currentLevel.Level - currentLevel.ChapterLevel + levelsPerChapter;
    return numberOfLevel(levels.back());
}

const Chapters& MRLDataParser::chapters() const
{
    static const Chapters none;
    // Looked up with find, since [] would add an empty entry for an unknown language, as it does
    // in GetChapters.
    const auto found = chaptersPerLanguage.find(levelLanguage());
    return found == chaptersPerLanguage.end() ? none : found->second;
}

Chapters& MRLDataParser::GetChapters(const std::string& language)
{
    return chaptersPerLanguage[language.empty() ? "en" : language];
}

int MRLDataParser::GetNumLevelsInChapter(int chapter) const
{
    return chapter >= GetNumOfChapters() ? levelsPerChapter : int(levelsOf(chapters(), chapter).size());
}

int MRLDataParser::GetNumOfChapters(int) const { return int(chapters().size()); }

// The highest index in use, which equals the count less one only when no index is skipped.
int MRLDataParser::FinalChapterIndex() const { return chapters().empty() ? -1 : chapters().rbegin()->first; }

int MRLDataParser::MaxPredefinedLevels() const
{
    return isSpanish() ? packagedSpanishLevels : maxPredefinedLevels;
}

// Generated levels begin with the highest packaged number itself, but not before level 3: a
// maximum of 600 gives 600, one of 0 gives 3.
int MRLDataParser::BeginDynamicLevels() const { return std::max(3, MaxPredefinedLevels()); }

GameLevel MRLDataParser::ParseLevel(const Json& thisLevel)
{
    return GameLevel::fromJson(thisLevel).value_or(GameLevel());
}

GameLevel MRLDataParser::BuildLevel(const GameLevel& level) { return ParseLevel(level.toJson()); }

GameLevel MRLDataParser::GetGameLevelByIndex(int chapter, int index) const
{
    const std::vector<Json>& levels = levelsOf(chapters(), chapter);
    return index >= 0 && index < int(levels.size()) ? ParseLevel(levels[std::size_t(index)]) : GameLevel();
}

void MRLDataParser::SaveLevelsFromChaptersDict(const std::vector<Json>& list, const std::string& language)
{
    // Comes first, since loadChapters replaces the whole set of a language and would discard what
    // is added here.
    initialize();
    if (!isLanguage(language)) {
        logWarning("Chapters in the language \"" + language + "\" are ignored");
        return;
    }
    const std::string known = Utils::ConvertLangugaeServerToClient(language);
    const std::string folder = known.empty() || known == "en" ? "" : known + "/";
    for (const Json& entry : list) {
        const Json chapter = Json::object(
            {{"name", entry["n"].toText()}, {"index", entry["o"].toInt(-1)}, {"levels", entry["l"]}});
        const std::string name = "Chapter_" + chapter["index"].toText();
        // Only a chapter that addChapter accepts is written, English ones to the top folder,
        // others to one named after the language.
        if (addChapter(GetChapters(known), chapter, "from the server, " + name))
            persistentFiles().write(folder + name + ".txt", chapter.write());
    }
}

std::vector<bool> MRLDataParser::GetAllowedLetters(int level, int lettersSize,
                                                   const std::vector<std::string>& lettersArray,
                                                   const std::vector<int>& indexes) const
{
    if (level > tutorialLevels || LorvaneEventsController::ActivelyPlayingEventGameMode() ||
        LVDailyChallengeManager::PlayingChallenge())
        return std::vector<bool>(std::size_t(std::max(lettersSize, 0)), true);
    // Of the three tutorial letters only the first two are allowed. For indexes that point at Y, M
    // and G on level 1 the result is true, true, false. An index of -1 turns into a huge place and
    // gives false.
    const std::vector<std::string> letters = tutorialLetters(level);
    std::vector<bool> allowed(3, false);
    for (std::size_t i = 0; i < std::min(indexes.size(), allowed.size()); i++) {
        const std::size_t place = std::size_t(indexes[i]);
        allowed[i] = place < lettersArray.size() &&
                     (lettersArray[place] == letters[0] || lettersArray[place] == letters[1]);
    }
    return allowed;
}

std::vector<int> MRLDataParser::GetIndexesForTutorialLevel(int level, int lettersSize,
                                                           const std::vector<std::string>& lettersArray) const
{
    std::vector<int> indexes;
    if (level > tutorialLevels) {
        for (int i = 0; i < lettersSize; i++) indexes.push_back(i);
        return indexes;
    }
    // With the letters G, Y, M on level 1 in English this gives 1, 2, 0. A missing letter gives
    // -1, which GetAllowedLetters treats as not allowed.
    for (const std::string& letter : tutorialLetters(level)) {
        const auto found = std::find(lettersArray.begin(), lettersArray.end(), letter);
        indexes.push_back(found == lettersArray.end() ? -1 : int(found - lettersArray.begin()));
    }
    return indexes;
}

GameLevel MRLDataParser::BuildDynamicLevel(int length, bool, int amountRequired)
{
    initialize();
    applyRules();
    return generator.BuildDynamicLevel(length, amountRequired, currentLevel.Level);
}

// Unlike BuildDynamicLevel, this doesn't call initialize: the word lists must be loaded already,
// or no words are found.
GameLevel MRLDataParser::BuildLevelBasedOnWord(const std::string& levelWord, bool runWordRemoval,
                                               int amountRequired)
{
    applyRules();
    return generator.BuildLevelBasedOnWord(levelWord, runWordRemoval, amountRequired, currentLevel.Level);
}

// Leaves currentGameLevel alone and doesn't add the level's words to the played ones.
GameLevel MRLDataParser::GetDynamicDailyChallengeLevel(int length, int wordsAmount)
{
    return BuildDynamicLevel(length, false, wordsAmount);
}

void MRLDataParser::WordRemovalOnNonDynamicLevel(GameLevel& level)
{
    applyRules();
    if (currentLevel.Chapter > lastChapterWithAllWords)
        level.WordRemoval(generator.mostAnswers, generator.removalPercent, false);
    // Follows the removal, so that only the answers that remain are laid out.
    if (generator.onGrid) generator.GenerateNewGrid(level, 100);
}

std::vector<std::string> MRLDataParser::GetAvailableWordsFromList(const std::string& word,
                                                                  const WordsByLength& listToUse,
                                                                  int startingLength, int endingLength) const
{
    return listToUse.spelledBy(word, startingLength, endingLength);
}

void MRLDataParser::LoadPlayerVars()
{
    // The defaults go in first because readWordLengths leaves the lengths as they are when it
    // can't use the text.
    generator.plv_chapterWordLengths = LevelGenerator::defaultWordLengths();
    if (const std::string lengths = CPlayerPrefs::GetString(wordLengthsKey); !lengths.empty())
        generator.readWordLengths(lengths);
    generator.plv_playedWords.clear();
    const std::optional<Json> played = Json::parse(CPlayerPrefs::GetString(playedWordsKey, "[]"));
    if (!played) return;
    for (const Json& word : played->items())
        if (word.isText()) generator.plv_playedWords.push_back(word.toText());
}

void MRLDataParser::StorePlayerVars()
{
    if (playerLevel() >= MaxPredefinedLevels())
        CPlayerPrefs::SetString(wordLengthsKey, generator.wordLengthsText());
    const std::vector<std::string>& played = generator.plv_playedWords;
    CPlayerPrefs::SetString(playedWordsKey, Json::array({played.begin(), played.end()}).write());
}

void MRLDataParser::PrepPlayerVarsForNewChapter()
{
    // The lengths only change places, so a new chapter keeps the same mix of short and long level
    // words.
    sharedRandom().shuffle(generator.plv_chapterWordLengths);
}

void MRLDataParser::Debug_PrintPlayerVars() const
{
    const std::vector<int>& lengths = generator.plv_chapterWordLengths;
    logError("word lengths array: " + Json::array({lengths.begin(), lengths.end()}).writeIndented());
}

int Utils::GetNumLevels(int, int chapter)
{
    return MRLDataParser::Instance()->GetNumLevelsInChapter(chapter);
}

int Utils::GetNumChapters(int world) { return MRLDataParser::Instance()->GetNumOfChapters(world); }

void Utils::SaveAllLevelsForCurrentGame(const std::vector<Json>& list)
{
    App::getBehavior().metaGameBehavior().SaveLevelsFromChaptersCurrentGame(list, "");
}

void Utils::SaveLevelsFromChaptersCurrentGame(const std::vector<Json>& list,
                                              const std::string& serverLanguage)
{
    App::getBehavior().metaGameBehavior().SaveLevelsFromChaptersCurrentGame(
        list, ConvertLangugaeServerToClient(serverLanguage));
}

// A name that is already converted comes back unchanged, so SaveLevelsFromChaptersDict may convert
// it a second time.
std::string Utils::ConvertLangugaeServerToClient(const std::string& language)
{
    if (language == "es_la") return "es";
    if (language == "en_us") return "en";
    return language;
}
