/*
 * Runs the rounds against the clock. StartLevel sets up a row of the level table with a category
 * and hands it to the screen; onFrame counts down, and SubmitWords checks what was spelled. A win
 * or a loss sets its flag, which stops the clock, and goOn decides 1.5 seconds later what follows.
 */
#include "minigames/word_bubbles/controller.h"

#include "engine/base/random.h"
#include "engine/scene/time.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_bubbles/screen.h"

#include <algorithm>

static constexpr size_t categoriesHeldBack = 50;

static Ref<WordBubblesUIController> screen() { return WordBubblesUIController::Instance(); }

void WordBubblesController::Initialize()
{
    if (initialized) return;
    categoryWords = WordBubblesCategory::LoadCategoryData();
    levelDatas = WordBubblesLevelData::LoadLevelData();
    toturalLevel = true;
    if (const auto host = MinigameManager::Instance())
        for (auto* event :
             {&host->OnRestartMinigame, &host->OnContinueMinigame, &host->OnCheckpointRankUpContinue})
            event->assign(*this, [this] { StartLevel(); });
    // The data and the tutorial flag must be set by now, because StartLevel reads both.
    StartLevel();
    initialized = true;
    logError("Controller has been initialized");
}

const WordBubblesCategory& WordBubblesController::drawCategory()
{
    // One is dropped before the draw and one added after it, so the list settles at 51 and a
    // category is held back from the next fifty draws.
    if (playedLevel.size() > categoriesHeldBack) playedLevel.pop_front();
    std::vector<const WordBubblesCategory*> fresh;
    for (const auto& category : categoryWords)
        if (!std::count(playedLevel.begin(), playedLevel.end(), category.Category))
            fresh.push_back(&category);
    // With few categories all of them may be recent; then any may come again.
    const WordBubblesCategory& drawn =
        fresh.empty() ? sharedRandom().pick(categoryWords) : *sharedRandom().pick(fresh);
    playedLevel.push_back(drawn.Category);
    return drawn;
}

void WordBubblesController::StartLevel()
{
    // A visit may last longer than the table.
    const WordBubblesLevelData& row =
        levelDatas[size_t(std::clamp(CurrentLevelIndex, 0, int(levelDatas.size()) - 1))];
    if (toturalLevel) {
        // The lesson has fixed words but still takes its row, and thus its time, from the table.
        CurrentLevel = WordBubblesLevel(row, std::vector<std::string>{"GREEN", "BLUE"});
        FirstLevelCurrentIndex = 0;
    } else {
        CurrentLevel = WordBubblesLevel(row, drawCategory());
    }
    IsGameOver = IsLevelFinish = false;
    totalTime = timer = row.TimeLength;
    // The index now names the following row. A retry has to take this step back, as goOn does.
    CurrentLevelIndex++;
    refreshMinigameBar();
    screen()->StartLevel(CurrentLevel);
    if (toturalLevel) screen()->PointTo(FirstLevelCurrentIndex);
}

bool WordBubblesController::SubmitWords(const std::string& candidate)
{
    const bool right = CurrentLevel.IsQulify(candidate);
    if (CurrentLevel.IsComplete()) LevelComplete();
    return right;
}

void WordBubblesController::CheckTotural()
{
    if (toturalLevel) screen()->PointTo(++FirstLevelCurrentIndex);
}

void WordBubblesController::onFrame()
{
    if (IsGameOver || IsLevelFinish || minigameCovered()) return;
    timer -= Time::delta();
    // The slider fills up as time runs out: with 45 of 60 seconds left it stands at 1 - 0.75 =
    // 0.25.
    screen()->SetTimerSlider(1 - timer / totalTime);
    if (timer <= 0) GameOver();
}

void WordBubblesController::LevelComplete()
{
    // SubmitWords comes here for any further candidate while the level is complete. Without this
    // check the win would be saved twice and two levels started.
    if (IsLevelFinish) return;
    toturalLevel = false;
    IsLevelFinish = true;
    saveMinigameWin();
    screen()->LevelComplete(true);
    callLater(1.5f, [this] { goOn(true); });
}

void WordBubblesController::GameOver()
{
    IsGameOver = true;
    screen()->LevelComplete(false);
    callLater(1.5f, [this] { goOn(false); });
}

void WordBubblesController::goOn(bool won)
{
    const auto host = MinigameManager::Instance();
    if (won) {
        // True leaves the next step to the host, whose OnCheckpointRankUpContinue calls
        // StartLevel.
        if (host && host->HandleLevelComplete())
            screen()->ToggleUI(false);
        else
            StartLevel();
        refreshMinigameBar();
    } else if (remainLives > 0) {
        // With 2 lives in reserve, the first two losses replay the row and the third goes to the
        // host. StartLevel does not refill them, so they carry over between levels.
        remainLives--;
        // If row 4 was lost, the index stands at 5; back at 4, StartLevel plays the same row and
        // moves it to 5 again.
        CurrentLevelIndex--;
        screen()->UpdateLives(remainLives);
        StartLevel();
    } else {
        if (host) host->HandleLevelFailed();
        screen()->ToggleUI(false);
    }
}
