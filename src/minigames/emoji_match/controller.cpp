/*
 * Reads the list of levels from a text, hands them out one by one and counts the lives, while the
 * screen shows the level and runs the timer. At the start it hooks itself to three events of the
 * minigame host, and each of them refills the lives and has the screen fetch a new level. A lost
 * life comes in through ShouldReset, which tells the host once none is left.
 */
#include "minigames/emoji_match/controller.h"

#include "engine/base/random.h"
#include "minigames/emoji_match/screen.h"
#include "minigames/emoji_match/shorthands.h"
#include "minigames/framework/draw_without_repeats.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_manager.h"

static constexpr size_t levelsHeldBack = 99;

void EmojiMatchController::InitMonoSingleton()
{
    ParseData();
    EmojiManagerMinigames::Instance()->BuildEmojiLookup();
    const auto host = MinigameManager::Instance();
    if (!host) return;
    for (auto* event :
         {&host->OnRestartMinigame, &host->OnContinueMinigame, &host->OnCheckpointRankUpContinue})
        event->add(*this, &EmojiMatchController::OnRestartMinigame);
}

// Text that can't be parsed gives an empty list of levels instead of an error.
void EmojiMatchController::ParseData() { levelData = Json::parse(pairData).value_or(Json()).items(); }

bool EmojiMatchController::isLesson()
{
    const auto host = MinigameManager::Instance();
    return host && host->GetCurrentPlayerLevel() < 1;
}

float EmojiMatchController::getLevelDuration() const
{
    if (isLesson()) return -1;
    const auto host = MinigameManager::Instance();
    // Without a host the level is drawn by chance, so the time varies from call to call.
    const int level = host ? host->GetCurrentPlayerLevel() : sharedRandom().range(0, 400);
    // Level 2 has the full 5 seconds and each further level about 0.18 % less: level 102 has 5 *
    // 0.9981618^100, about 4.2.
    return 5 * std::pow(0.9981618f, float(level - 2));
}

Json EmojiMatchController::getLevel() { return drawWithoutRepeats(levelData, usedData, levelsHeldBack); }

void EmojiMatchController::OnRestartMinigame()
{
    lives = 3;
    screen()->UnpauseForRestart();
    screen()->GetAndDisplayLevel();
}

bool EmojiMatchController::ShouldReset()
{
    // From 3 lives, the first two losses return true and the third returns false.
    if (--lives > 0) return true;
    if (const auto host = MinigameManager::Instance()) host->HandleLevelFailed();
    return false;
}

void EmojiMatchController::PauseHack() { screen()->SetTimerSpeedForHack(0.1f); }
void EmojiMatchController::StopTimerHack() { screen()->SetTimerSpeedForHack(0); }
void EmojiMatchController::ResumeTimerHack() { screen()->SetTimerSpeedForHack(1); }
