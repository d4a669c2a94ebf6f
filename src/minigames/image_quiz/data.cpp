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
#include "minigames/image_quiz/game.h"
#include "server/api/network_addresses.h"
#include "server/content/loaders.h"

#include <algorithm>

namespace {
constexpr const char* copiedKey = "PP_w4yt_saved";
constexpr const char* usedKey = "IMAGEQUIZ:usedLevels";
constexpr const char* fileName = "image_quiz_data";

// How often each letter comes up in English, of 2691.
char frequentLetter()
{
    constexpr int counts[] = {220, 40, 75, 114, 343, 60, 54, 164, 188, 4,  20, 108, 65,
                              182, 202, 52, 2, 161, 171, 244, 74, 26, 63, 4, 53, 2};
    int at = sharedRandom().range(0, 2691);
    for (int letter = 0; letter < 26; letter++)
        if ((at -= counts[letter]) < 0) return char('A' + letter);
    return 'E';
}

// The file is copied once and read from there, where a later version of it can be put.
std::string dataFile()
{
    if (!preferences().has(copiedKey) || !persistentFiles().has(fileName)) {
        persistentFiles().write(fileName, loadText("minigames/ImageQuiz/image_quiz_data").value_or(""));
        preferences().setInt(copiedKey, 1);
        preferences().flush();
    }
    return persistentFiles().read(fileName).value_or("");
}

Ref<Picture> drawnPicture(const std::string& word)
{
    const auto emoji = EmojiManagerMinigames::Instance();
    const auto name = emoji ? emoji->emojiLookup.find(toUpper(word)) : decltype(emoji->emojiLookup.end())();
    return emoji && name != emoji->emojiLookup.end() ? emojiPicture(name->second) : nullptr;
}
}

// --------------------------------------------------------------------------------------------------------------- file

std::vector<std::string> ImageQuizDataParser::CSVLineParser(const std::string& line)
{
    std::vector<std::string> fields{""};
    bool quoted = false;
    for (char letter : line) {
        if (letter == '"') quoted = !quoted;
        if (letter == ',' && !quoted) fields.emplace_back();
        else fields.back() += letter;
    }
    for (std::string& field : fields) field = trimEnd(trimEnd(trimStart(field, " \""), "\r"), "\"");
    return fields;
}

std::vector<QuizLevelData> ImageQuizDataParser::read(const std::string& text)
{
    std::vector<QuizLevelData> levels;
    const auto lines = split(text, "\n");
    for (size_t i = 1; i < lines.size(); i++)
        if (const auto fields = CSVLineParser(lines[i]); fields.size() == 3) levels.push_back({fields[0], fields[1]});
    return levels;
}

// ------------------------------------------------------------------------------------------------------------- levels

const std::string& ImageQuizLevelInfo::LetterPool()
{
    if (pool.empty()) pool = word;
    while (int(pool.size()) < numberOfLetterButtons) pool += frequentLetter();
    return pool;
}

std::string ImageQuizLevelInfo::ToString()
{
    return formatText("word:{0}, numOfLetterButtons: {1}, | letterPool:{2}", word, numberOfLetterButtons, LetterPool());
}

Decimal ImageQuizEcon::HintCost()
{
    const auto host = MinigameManager::Instance();
    return host ? host->GetCurrentHintCost() : Decimal();
}

int ImageQuizEcon::GetAmountOfLetterButtons(int level)
{
    constexpr std::pair<int, int> steps[] = {{25, 8}, {75, 10}, {125, 12}, {200, 14}, {300, 16}, {400, 18}};
    for (const auto& [last, buttons] : steps)
        if (level <= last) return buttons;
    return 21;
}

ImageQuizLevelInfo ImageQuizDataManager::GenerateLevelInfo(const std::string& word, Ref<Picture> picture) const
{
    ImageQuizLevelInfo info;
    info.word = toUpper(word);
    info.imageTexture = std::move(picture);
    info.numberOfLetterButtons = ImageQuizEcon::GetAmountOfLetterButtons(ImageQuizMinigameManager::Instance()->currentPlayerLevel);
    return info;
}

void ImageQuizDataManager::Init()
{
    if (std::exchange(initialized, true)) return;
    if (const auto emoji = EmojiManagerMinigames::Instance()) emoji->BuildEmojiLookup();
    levels = ImageQuizDataParser::read(dataFile());
    used = PlayerPrefsX::GetIntArray(usedKey);
}

void ImageQuizDataManager::SaveUserData() const
{
    PlayerPrefsX::SetIntArray(usedKey, used);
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
        used.push_back(index);
        waiting.erase(index);
    }
    if (save) SaveUserData();
}

void ImageQuizDataManager::ResetLevelsPool(bool save)
{
    used.clear();
    if (save) SaveUserData();
}

void ImageQuizDataManager::ConsumeCurrentLevel()
{
    if (staged.empty()) return;
    const std::string word = staged.front().word;
    staged.pop_front();
    MarkWordsAsConsumed({word}, true);
    LoadQuizLevels();
}

// ------------------------------------------------------------------------------------------------------------ staging

void ImageQuizDataManager::StopLoading()
{
    stopRoutine(loading);
    state = LoaderState::Idling;
}

void ImageQuizDataManager::LoadQuizLevels()
{
    if (state == LoaderState::Loading) return;
    Init();
    state = LoaderState::Loading;
    const bool before = ImageQuizMinigameManager::Instance()->MinigameState == ImageQuizMinigameManager::GameState::Preparation;
    const int target = before ? INITIAL_LEVELS_TO_BATCH_LOAD : std::max(1, MINIMUM_IMAGE_COUNT_IN_CACHE - int(staged.size()));
    OnDataBegin();
    loading = startRoutine(stage(target));
}

int ImageQuizDataManager::draw(const std::set<int>& excluded)
{
    if (used.size() + excluded.size() >= levels.size()) ResetLevelsPool(true);
    std::vector<int> fresh;
    for (int i = 0; i < int(levels.size()); i++)
        if (!excluded.contains(i) && !std::count(used.begin(), used.end(), i)) fresh.push_back(i);
    return fresh.empty() ? 0 : sharedRandom().pick(fresh);
}

Routine ImageQuizDataManager::stage(int target)
{
    int failed = 0;
    std::vector<int> ready;
    std::set<int> attempted = waiting;
    while (int(ready.size()) < target && failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT && !levels.empty()) {
        co_await nextFrame(); // one picture a frame
        const int index = FindLevelIndexOfWord(levels[size_t(draw(attempted))].word);
        attempted.insert(index);
        QuizLevelData& level = levels[size_t(index)];
        const std::string name = toLower(level.word), folder = (cachedFiles().path() / "imgquiz").string();
        level.imageUrl = networkAddresses().content + "mg/iq/" + escapeUriValue(name) + ".png";
        Ref<Picture> picture = drawnPicture(name);
        const auto pictures = ImageLoadingController::Instance();
        if (!picture && pictures) picture = pictures->GetTexture2D(folder + "/" + name);
        const auto downloads = RemoteResourcesLoadingController::Instance();
        for (int tries = 0; !picture && downloads && tries <= MAX_PER_IMAGE_DOWNLOAD_RETRIES; tries++) {
            const auto done = std::make_shared<bool>(false);
            const auto bytes = std::make_shared<std::string>();
            downloads->DownloadItem(level.imageUrl, name, "", folder, [done, bytes](bool, const std::string& loaded) {
                *bytes = loaded;
                *done = true;
            });
            while (!*done) co_await nextFrame();
            picture = Picture::decode(*bytes, name);
        }
        if (picture) {
            ready.push_back(index);
            staged.push_back(GenerateLevelInfo(level.word, picture));
        } else {
            failed++;
        }
    }
    waiting.insert(ready.begin(), ready.end());
    state = LoaderState::Idling;
    OnDataLoaded(int(ready.size()) >= target);
    if (failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT && int(staged.size()) < MINIMUM_IMAGE_COUNT_IN_CACHE && !levels.empty())
        LoadQuizLevels();
}
