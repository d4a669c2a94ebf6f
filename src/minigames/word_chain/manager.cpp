#include "minigames/word_chain/manager.h"

#include "app/app.h"
#include "engine/base/json/json.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_chain/screen.h"

void WordChainManager::onFirstFrame()
{
    const Json file = loadJson("minigames/WordChain/word_data").value_or(Json());
    for (const Json& row : file.items())
        allLevels.push_back({toUpper(row[0].toText()), toUpper(row[1].toText()), toUpper(row[2].toText())});
    randomSet.addIntRange(0, int(allLevels.size()) - 1);
    if (const auto host = MinigameManager::Instance()) {
        host->OnRestartMinigame.add(*this, &WordChainManager::OnRestartFromCheckpoint);
        host->OnContinueMinigame.add(*this, &WordChainManager::HandleContinue);
        logError("subscribing to things", this);
    }
    wordChainUIController->OnAnswered.add(*this, &WordChainManager::answered);
    InitializeLevel(GetNewLevel());
}

WordChainLevel WordChainManager::GetNewLevel()
{
    if (randomSet.count() == 0) randomSet.reset();
    return allLevels[size_t(randomSet.roll())];
}

void WordChainManager::InitializeLevel(WordChainLevel level)
{
    currentLevel = std::move(level);
    wordChainUIController->InitializeLevel(currentLevel);
}

bool WordChainManager::ShouldShowFTUX() const
{
    const auto host = MinigameManager::Instance();
    return host && host->GetCurrentPlayerLevel() == 0;
}

// The next words already wait behind the window that a checkpoint opens.
void WordChainManager::answered(bool right)
{
    const auto host = MinigameManager::Instance();
    if (!host) return;
    if (right) {
        host->HandleLevelComplete();
        InitializeLevel(GetNewLevel());
    } else {
        host->HandleLevelFailed();
    }
}

void WordChainManager::QuitGame() { App::Quit(); }
