/*
 * Turns the word table into a queue of levels with their pictures in place, and remembers which
 * words were played. LoadQuizLevels has Init read the table and the saved indices, then starts
 * stage, which draws unplayed words and looks for a picture in the cache, among the emoji and on
 * the server, in that order. Levels join the back of staged, and the front one is in play until
 * ConsumeCurrentLevel drops it and asks for more. Words are remembered by their index in levels,
 * so the saved list holds good only while the table keeps its order.
 */
#include "minigames/image_quiz/data.h"

#include "core/storage/player_prefs_x.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/spelling/spelling.h"
#include "minigames/image_quiz/game.h"
#include "server/api/network_addresses.h"
#include "server/content/loaders.h"

#include <algorithm>

namespace {
constexpr const char* usedKey = "IMAGEQUIZ:usedLevels";

std::string IMAGE_CDN_URL() { return networkAddresses().content + "mg/iq/"; }
std::string LocalImageStoragePath() { return (cachedFiles().path() / "imgquiz").string(); }

// Each letter as often as it comes up in English.
const std::string& GetLetterFrequency()
{
    // Built once, as one long string in which a letter fills as many places as its count. A
    // uniform pick from it is then a weighted pick: E has 343 of the 2691 places, so it comes up
    // about once in eight.
    static const std::string letters = [] {
        constexpr size_t counts[] = {220, 40,  75, 114, 343, 60,  54,  164, 188, 4,  20, 108, 65,
                                     182, 202, 52, 2,   161, 171, 244, 74,  26,  63, 4,  53,  2};
        std::string all;
        for (size_t i = 0; i < std::size(counts); i++) all.append(counts[i], char('A' + i));
        return all;
    }();
    return letters;
}

Ref<Picture> cachedPicture(const std::string& word)
{
    // The path has to match the folder and lower-case name that download hands to DownloadItem, or
    // pictures fetched earlier would not be found.
    const auto cache = ImageLoadingController::Instance();
    return cache ? cache->GetTexture2D(LocalImageStoragePath() + "/" + toLower(word)) : nullptr;
}

Ref<Picture> drawnPicture(const std::string& word)
{
    const auto emoji = EmojiManagerMinigames::Instance();
    if (!emoji) return nullptr;
    const auto name = emoji->emojiLookup.find(toUpper(word));
    return name == emoji->emojiLookup.end() ? nullptr : emojiPicture(name->second);
}
}

// ---------------------------------------------------------------------------------------------------- file

std::vector<std::string> ImageQuizDataParser::CSVLineParser(const std::string& line)
{
    std::vector<std::string> fields{""};
    bool quoted = false;
    for (char letter : line) {
        // The quote flips the state and is still copied into the field, and the trimming below
        // takes it off the ends. A comma inside quotes is kept, so cat,"a, b",x gives three
        // fields.
        if (letter == '"') quoted = !quoted;
        if (letter == ',' && !quoted)
            fields.emplace_back();
        else
            fields.back() += letter;
    }
    // The order matters for the last field of a line that ends in a carriage return: "x" loses its
    // opening quote, then the return, and only then is the closing quote at the end where it can
    // be trimmed.
    for (std::string& field : fields) field = trimEnd(trimEnd(trimStart(field, " \""), "\r"), "\"");
    return fields;
}

std::vector<QuizLevelData> ImageQuizDataParser::LoadData()
{
    // Both the mark and the file are needed. If either is missing, the bundled table is written
    // again.
    if (!preferences().has(LEVELDATA_PP_SAVED) || !persistentFiles().has(LEVELDATA_FILENAME)) {
        persistentFiles().write(LEVELDATA_FILENAME,
                                loadText(std::string(RESOURCE_PATH) + LEVELDATA_FILENAME).value_or(""));
        preferences().setInt(LEVELDATA_PP_SAVED, 1);
        preferences().flush();
    }
    return LoadDataInMemory(persistentFiles().read(LEVELDATA_FILENAME).value_or(""));
}

std::vector<QuizLevelData> ImageQuizDataParser::LoadDataInMemory(const std::string& text)
{
    std::vector<QuizLevelData> levels;
    const auto lines = split(text, "\n");
    // Starts at 1 to pass over the header. Lines that don't parse leave no gap, so an index in
    // levels can be lower than the line's place in the file.
    for (size_t i = 1; i < lines.size(); i++)
        if (const auto level = ProcessArrayDataToMinigame(CSVLineParser(lines[i]))) levels.push_back(*level);
    return levels;
}

std::optional<QuizLevelData>
ImageQuizDataParser::ProcessArrayDataToMinigame(const std::vector<std::string>& fields)
{
    // The third column counts towards the shape of the line but isn't kept. The empty line after a
    // final line break has one field and is dropped here.
    if (fields.size() != LEVELDATA_COLUMNS) return {};
    return QuizLevelData{fields[0], fields[1]};
}

// -------------------------------------------------------------------------------------------------- levels

const std::string& ImageQuizLevelInfo::LetterPool()
{
    // Filled on the first call and kept, so later calls give the same letters. The word goes in
    // first, which makes it spellable whatever is drawn: CAT with 8 buttons gets 5 random letters.
    // A word longer than the number of buttons gets none, and the pool is then as long as the
    // word.
    if (pool.empty()) pool = word;
    const std::string& letters = GetLetterFrequency();
    while (int(pool.size()) < numberOfLetterButtons)
        pool += letters[size_t(sharedRandom().range(0, int(letters.size())))];
    return pool;
}

std::string ImageQuizLevelInfo::ToString()
{
    return formatText("word:{0}, numOfLetterButtons: {1}, | letterPool:{2}", word, numberOfLetterButtons,
                      LetterPool());
}

Decimal ImageQuizEcon::HintCost()
{
    const auto host = MinigameManager::Instance();
    return host ? host->GetCurrentHintCost() : Decimal();
}

int ImageQuizEcon::GetAmountOfLetterButtons(int level)
{
    return Spelling::GetKeyboardLetterNumByLevel(level);
}

ImageQuizLevelInfo ImageQuizDataManager::GenerateLevelInfo(const std::string& word,
                                                           Ref<Picture> picture) const
{
    ImageQuizLevelInfo info;
    // Capitals are needed because the filler letters are capitals and SubmitWord compares the
    // spelled word exactly.
    info.word = toUpper(word);
    info.imageTexture = std::move(picture);
    // Uses the player's level at the time of staging, so a level staged ahead keeps the letter
    // count of that moment.
    info.numberOfLetterButtons =
        ImageQuizEcon::GetAmountOfLetterButtons(ImageQuizMinigameManager::Instance()->currentPlayerLevel);
    return info;
}

void ImageQuizDataManager::Init()
{
    // The flag is set by the first call, so the later calls from LoadQuizLevels don't add the
    // table a second time.
    if (std::exchange(initialized, true)) return;
    if (const auto emoji = EmojiManagerMinigames::Instance()) emoji->BuildEmojiLookup();
    for (QuizLevelData& level : ImageQuizDataParser::LoadData()) AddLevel(std::move(level));
    LoadUserData();
}

void ImageQuizDataManager::LoadUserData() { userData.usedLevels = PlayerPrefsX::GetIntArray(usedKey); }

void ImageQuizDataManager::SaveUserData() const
{
    PlayerPrefsX::SetIntArray(usedKey, userData.usedLevels);
    preferences().flush();
}

int ImageQuizDataManager::FindLevelIndexOfWord(const std::string& word) const
{
    for (size_t i = 0; i < levels.size(); i++)
        if (equalIgnoringCase(levels[i].word, word)) return int(i);
    return -1;
}

void ImageQuizDataManager::MarkWordsAsConsumed(const std::vector<std::string>& words, bool save)
{
    for (const std::string& word : words) {
        const int index = FindLevelIndexOfWord(word);
        userData.usedLevels.push_back(index);
        // From here on the word is kept out of the draw by usedLevels instead of waiting.
        waiting.erase(index);
    }
    if (save) SaveUserData();
}

void ImageQuizDataManager::ResetLevelsPool(bool save)
{
    userData.usedLevels.clear();
    if (save) SaveUserData();
}

void ImageQuizDataManager::ConsumeCurrentLevel()
{
    if (staged.empty()) return;
    // Copied, because pop_front destroys the level that owns the string.
    const std::string word = staged.front().word;
    staged.pop_front();
    MarkWordsAsConsumed({word}, true);
    ResourceCleaner::Instance()->Release(); // of the pictures that were played
    LoadQuizLevels();
}

// ------------------------------------------------------------------------------------------------- staging

void ImageQuizDataManager::StopLoading()
{
    // Ends the staging round alone; replaceStandIns has no handle here and runs on. The state must
    // go back to Idling, or the next LoadQuizLevels would return at once.
    stopRoutine(loading);
    state = LoaderState::Idling;
}

void ImageQuizDataManager::LoadQuizLevels()
{
    if (state == LoaderState::Loading) return;
    Init();
    state = LoaderState::Loading;
    const bool before = ImageQuizMinigameManager::Instance()->MinigameState ==
                        ImageQuizMinigameManager::GameState::Preparation;
    // Before play starts a round asks for 2 levels. Later it fills up to 5: with 3 staged it asks
    // for 2, and with 5 or more it still asks for 1.
    const int target = before ? INITIAL_LEVELS_TO_BATCH_LOAD
                              : std::max(1, MINIMUM_IMAGE_COUNT_IN_CACHE - int(staged.size()));
    OnDataBegin();
    loading = startRoutine(stage(target));
}

std::vector<QuizLevelData> ImageQuizDataManager::GetUniqueLevelDatas(int amount,
                                                                     const std::set<int>& excluded)
{
    if (levels.empty()) return {};
    // Starts the words over when used and excluded ones together cover the table. With 10 words, 7
    // used and 3 excluded, the 7 are forgotten and become the ones to draw from, while the 3 stay
    // barred.
    if (userData.usedLevels.size() + excluded.size() >= levels.size()) ResetLevelsPool(true);
    std::set<int> taken = excluded;
    taken.insert(userData.usedLevels.begin(), userData.usedLevels.end());
    std::vector<QuizLevelData> drawn;
    for (int index : GetUniqueRandomValues(0, int(levels.size()) - 1, taken, amount))
        drawn.push_back(levels[size_t(index)]);
    return drawn;
}

std::vector<int> ImageQuizDataManager::GetUniqueRandomValues(int first, int last,
                                                             const std::set<int>& excluded, int amount)
{
    std::vector<int> values;
    for (int value = first; value <= last; value++)
        if (!excluded.contains(value)) values.push_back(value);
    // Shuffling all the candidates and cutting the list to size gives values without repeats and
    // needs no second try. From 1 to 5 without 2, an amount of 2 keeps the first two of the
    // shuffled 1, 3, 4, 5.
    sharedRandom().shuffle(values);
    values.resize(size_t(amount));
    return values;
}

// What can't be read as a picture counts as a failed download.
Routine ImageQuizDataManager::download(QuizLevelData& level, Ref<Picture>& picture)
{
    const std::string name = toLower(level.word);
    level.imageUrl = IMAGE_CDN_URL() + escapeUriValue(name) + ".png";
    const auto downloads = RemoteResourcesLoadingController::Instance();
    // The count starts at 0 and includes the limit, so one retry means two requests at most.
    // Without a download controller the picture stays null, which the callers treat as a failure.
    for (int tries = 0; !picture && downloads && tries <= MAX_PER_IMAGE_DOWNLOAD_RETRIES; tries++) {
        // Shared with the callback, so that an answer arriving after this routine was stopped
        // still has somewhere to go.
        const auto answer = std::make_shared<std::optional<std::string>>();
        downloads->DownloadItem(level.imageUrl, name, "", LocalImageStoragePath(),
                                [answer](bool, const std::string& bytes) { *answer = bytes; });
        while (!*answer) co_await nextFrame();
        picture = Picture::fromPixels(Picture::decodePixels(**answer), name);
    }
}

Routine ImageQuizDataManager::replaceStandIns()
{
    // Three failed words end the run, whichever words they are. Those still queued keep their
    // emoji.
    for (int failed = 0; !standIns.empty() && failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT;) {
        QuizLevelData level = levels[size_t(standIns.front())];
        Ref<Picture> picture;
        co_await download(level, picture);
        // Taken off only after the download. While it is at the front, stage sees more than one
        // entry when it adds another and doesn't start a second run beside this one.
        standIns.pop_front();
        if (!picture) failed++;
        for (ImageQuizLevelInfo& ready : staged) {
            // The level may have been played or cleared during the download. Then nothing matches
            // and the picture isn't used here.
            if (!picture || !equalIgnoringCase(ready.word, level.word)) continue;
            ready.imageTexture = picture;
            if (&ready == &staged.front()) OnCurrentPictureReplaced();
        }
    }
    standIns.clear();
}

Routine ImageQuizDataManager::stage(int target)
{
    int failed = 0;
    std::vector<int> ready;
    // A copy of waiting, so words already staged aren't drawn again. Words that fail are added to
    // this copy alone, which leaves them open to a later round.
    std::set<int> attempted = waiting;
    while (int(ready.size()) < target && failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT && !levels.empty()) {
        co_await nextFrame(); // one picture a frame
        const int index = FindLevelIndexOfWord(GetUniqueLevelDatas(1, attempted).front().word);
        attempted.insert(index);
        QuizLevelData& level = levels[size_t(index)];
        Ref<Picture> picture = cachedPicture(level.word);
        // An emoji makes the level ready now and queues its word for the server's picture. The
        // first entry in the queue starts the routine that works through it.
        if (!picture && (picture = drawnPicture(level.word))) {
            standIns.push_back(index);
            if (standIns.size() == 1) startRoutine(replaceStandIns());
        }
        if (!picture) co_await download(level, picture);
        if (picture) {
            ready.push_back(index);
            // Joins the queue at once, so the level can be played before the round has reached its
            // target.
            staged.push_back(GenerateLevelInfo(level.word, picture));
        } else {
            failed++;
        }
    }
    waiting.insert(ready.begin(), ready.end());
    // Must come before the event and the call below, since LoadQuizLevels does nothing while the
    // state is Loading.
    state = LoaderState::Idling;
    OnDataLoaded(int(ready.size()) >= target);
    // Rounds follow one another until 5 levels are staged. After a first round of 2, once play has
    // begun, the next asks for 3. Three failures break the chain, and the next ConsumeCurrentLevel
    // or new game starts it again.
    if (failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT && int(staged.size()) < MINIMUM_IMAGE_COUNT_IN_CACHE &&
        !levels.empty())
        LoadQuizLevels();
}
