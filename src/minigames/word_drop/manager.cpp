/*
 * Keeps the rules of the game: it loads the sets of words, deals them out in random order and
 * counts lives and scoops. The catcher reports a right word through AddScoop and
 * HandleLevelComplete; mistakes from the catcher and from missed scoops arrive in HandleFail. Both
 * paths pass the new numbers to the screen and may set isPaused, which holds the falling scoops
 * and the drag until OnCheckpointRankContinue clears it.
 */
#include "minigames/word_drop/manager.h"

#include "engine/base/resources.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_drop/drops.h"
#include "minigames/word_drop/ice_cream.h"
#include "minigames/word_drop/screen.h"
#include "minigames/word_drop/shorthands.h"

void WordDropManager::Initialize()
{
    // A second call would add the handlers again, and one click would then cost two lives.
    if (std::exchange(init, true)) return;
    if (const auto host = MinigameManager::Instance()) {
        host->OnRestartMinigame.add(*this, &WordDropManager::ResetLevel);
        host->OnContinueMinigame.add(*this, &WordDropManager::OnContinue);
        host->OnCheckpointRankUpContinue.add(*this, &WordDropManager::OnCheckpointRankContinue);
    }
    if (failButton) failButton->clicked.add(*this, &WordDropManager::HandleFail);
    if (addLifeButton) addLifeButton->clicked.add(*this, &WordDropManager::AddLife);
}

void WordDropManager::onFirstFrame()
{
    const Json file = loadJson("minigames/worddrop/word_data").value_or(Json::array());
    for (const Json& set : file.items()) {
        std::vector<std::string>& words = parsedWordData.emplace_back();
        for (const Json& word : set.items()) words.push_back(word.toText());
    }
    // The set holds places in parsedWordData: 40 sets of words give 0 to 39.
    randomSet.addIntRange(0, int(parsedWordData.size()) - 1);
    isPaused = false;
    iceCreamController->Init(true);
    playerLives = maxLives;
    screen()->UpdateLivesDisplay(playerLives);
}

WordDropController& WordDropManager::GetWordDropController() const { return *wordDropController; }
IceCreamController& WordDropManager::GetIceCreamController() const { return *iceCreamController; }

bool WordDropManager::IsPaused() const { return isPaused || minigameCovered(); }

// Shrinks by the same factor from level to level: 5.5 seconds at level 0, about 3.7 at level 1000.
float WordDropManager::LevelSpeed() const { return 5.5f * std::pow(0.99960566f, float(minigameLevel())); }

const std::vector<std::string>& WordDropManager::GetNextLevelData()
{
    // Starts a new round through the sets once the last one has been dealt.
    if (randomSet.remainingCount() == 0) randomSet.reset();
    return parsedWordData[size_t(randomSet.roll())];
}

void WordDropManager::AddScoop()
{
    playerScoops++;
    screen()->UpdateScoopsDisplay(playerScoops);
}

void WordDropManager::AddLife()
{
    playerLives++;
    screen()->UpdateLivesDisplay(playerLives);
}

void WordDropManager::HandleFail()
{
    playerLives--;
    playMinigameSound("Wrong");
    screen()->UpdateScoopsDisplay(playerScoops);
    iceCreamController->DeleteWordScoops();
    // From three lives, the first two mistakes return here and the third ends the level.
    if (playerLives > 0) {
        screen()->UpdateLivesDisplay(playerLives);
        return;
    }
    isPaused = true;
    if (const auto host = MinigameManager::Instance()) host->HandleLevelFailed();
    screen()->ToggleUI(false);
}

void WordDropManager::HandleLevelComplete()
{
    const auto host = MinigameManager::Instance();
    if (host && host->HandleLevelComplete()) isPaused = true;
    refreshMinigameBar();
}

// Serves a restart as well, through ResetLevel. The lives are filled up but playerScoops stays, as
// it counts for the whole visit.
void WordDropManager::OnContinue()
{
    wordDropController->clearDrops(); // one that hangs just above the ground would take a new life at once
    iceCreamController->DeleteWordScoops();
    playerLives = maxLives;
    screen()->UpdateLivesDisplay(playerLives);
    OnCheckpointRankContinue();
    if (const auto lesson = WordDropFTUXManager::Instance(); !lesson->ftux) lesson->RestartFTUX();
}

void WordDropManager::OnCheckpointRankContinue()
{
    isPaused = false;
    screen()->ToggleUI(true);
}
