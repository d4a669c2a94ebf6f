/*
 * Deals a board of word pairs, judges each two cards that are turned and keeps the lives.
 * StartGame picks a category and shuffles its words into `levelWords`, whose places are the card
 * numbers that the screen uses too. Play needs `canPlay` set and the lock open: the manager closes
 * the lock, and the screen opens it when its delayed turning or hiding is due. Recently used
 * categories are saved in the preferences, so that they don't soon come again.
 */
#include "minigames/word_memory/manager.h"

#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_memory/screen.h"

#include <algorithm>

static constexpr size_t categoriesHeldBack = 50;

void WordMemoryManager::onCreate()
{
    MonoSingleton::onCreate();
    // The parser must exist before onFirstFrame, whose StartGame reads from it.
    parser.emplace();
    // Saved text that can't be parsed counts as no used categories.
    const Json saved = Json::parse(preferences().getText(usedCategoriesKey)).value_or(Json());
    for (const Json& name : saved.items()) usedCategories.push_back(name.toText());
}

void WordMemoryManager::onFirstFrame()
{
    const auto host = hostOf(MINIGAME_NAME, "WordMemory", this);
    hosted = bool(host);
    if (host) {
        host->OnRestartMinigame.add(*this, &WordMemoryManager::OnRestartFromCheckpoint);
        host->OnContinueMinigame.add(*this, &WordMemoryManager::HandleContinue);
        host->OnCheckpointRankUpContinue.add(*this, &WordMemoryManager::StartGame);
        logError("subscribing to things", this);
    }
    StartGame();
}

// --------------------------------------------------------------------------------------------------- level

void WordMemoryManager::StartGame()
{
    // Without a host the level number stays as it is.
    if (hosted) _playerLevel = MinigameManager::Instance()->GetCurrentPlayerLevel();
    refreshMinigameBar();
    GenerateLevelData(_playerLevel);
    card1 = card2 = -1;
    cardsRemaining = 2 * pairs;
    // Locked before the screen loads, as the cards are first shown to the player. FaceUpOnStart
    // unlocks when they turn back.
    locked = true;
    uiController->LoadLevel(maxLives, lives, pairs, levelWords);
    canPlay = true;
}

void WordMemoryManager::GenerateLevelData(int level)
{
    const WordMemoryLevel data = parser->GetWordMemoryLevelData(level);
    categories.clear();
    std::vector<std::string> candidates;
    for (const auto& [name, words] : parser->wordDataSource) {
        categories.push_back(name);
        if (!std::count(usedCategories.begin(), usedCategories.end(), name)) candidates.push_back(name);
    }
    // If every category was used lately, any of them may come again.
    const std::string category = sharedRandom().pick(candidates.empty() ? categories : candidates);
    std::vector<std::string>& words = *parser->wordsOf(category);
    // Shuffling first makes the words taken below a random choice from the category.
    Shuffle(words);
    maxLives = lives = data.lives;
    pairs = std::min(data.pairs, int(words.size()));
    levelWords.clear();
    // i / 2 takes each word twice: three pairs give the words 0, 0, 1, 1, 2, 2.
    for (int i = 0; i < 2 * pairs; i++) levelWords.push_back(words[size_t(i / 2)]);
    Shuffle(levelWords);
    // A category with too few words gives a smaller board and isn't recorded as used.
    if (pairs < data.pairs) return logError("not enough words to make " + toText(data.pairs) + " pairs.");

    usedCategories.push_back(category);
    // The 51st name pushes out the oldest, which may then be picked again.
    if (usedCategories.size() > categoriesHeldBack) usedCategories.erase(usedCategories.begin());
    Json list = Json::array();
    for (const std::string& name : usedCategories) list.add(name);
    preferences().setText(usedCategoriesKey, list.write());
    preferences().flush();
}

// ---------------------------------------------------------------------------------------------------- play

void WordMemoryManager::FaceUpCard(int index)
{
    // The first card of a try only waits, and the board stays open for the second.
    if (card1 < 0) {
        card1 = index;
        return;
    }
    card2 = index;
    // No third card may turn until the screen has hidden this pair or turned it back.
    locked = true;
    if (levelWords[size_t(card1)] == levelWords[size_t(card2)]) {
        playMinigameSound("Correct");
        uiController->HidePair(card1, card2);
        cardsRemaining -= 2;
        if (cardsRemaining <= 0) {
            logLine("You win!");
            // DelayHidePair still opens the lock after the last pair, so this is what keeps the
            // board closed.
            canPlay = false;
            startRoutine(celebrate());
        }
    } else {
        playMinigameSound("Wrong");
        lives--;
        uiController->SetLives(lives, maxLives);
        // `card1` and `card2` are cleared below, but HandleContinue still has to turn these two
        // back.
        turned1 = card1;
        turned2 = card2;
        if (lives < 1)
            HandleFailed();
        else
            uiController->FaceDown(card1, card2);
    }
    card1 = card2 = -1;
}

Routine WordMemoryManager::celebrate()
{
    // The win is saved before the waits, so it doesn't depend on the celebration running to its
    // end.
    if (hosted) saveMinigameWin();
    co_await seconds(1);
    playMinigameSound("LevelComplete");
    co_await seconds(0.6f);
    // When the host doesn't take over after the win, the next board starts here.
    if (!hosted || !MinigameManager::Instance()->HandleLevelComplete())
        StartGame();
    else
        refreshMinigameBar();
}

void WordMemoryManager::HandleFailed()
{
    if (hosted)
        MinigameManager::Instance()->HandleLevelFailed();
    else
        StartGame();
}

void WordMemoryManager::HandleContinue()
{
    lives = livesOfAContinue;
    uiController->SetLives(lives, maxLives);
    // Turning the last two cards back also opens the lock, a second later.
    uiController->FaceDown(turned1, turned2);
}
