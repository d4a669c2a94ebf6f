#include "minigames/word_quiz/manager.h"

#include "engine/base/json/json.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_quiz/screen.h"

#include <algorithm>

WordQuizLevel::WordQuizLevel(const Json& row) : word(toUpper(row[0].toText()))
{
    for (size_t i = 2; i < row.size(); i++) definition += (i > 2 ? "," : "") + row[i].toText();
    if (row.size() > 3) std::erase(definition, '"');
    std::erase_if(definition, [](char c) { return c == '\t' || c == '\n'; });
    definition = trim(definition);
}

std::string WordQuizLevel::ToString() const
{
    return formatText("Word: {0} | Definition: {1} | KeyboardLetterNum | {2}", word, definition, keyboardLetterNum);
}

void WordQuizManager::onFirstFrame()
{
    const Json file = loadJson("minigames/WordQuiz/word_data").value_or(Json());
    for (const Json& row : file.items()) allLevels.emplace_back(row);
    randomSet.addIntRange(0, int(allLevels.size()) - 1);
    trackedLevels = allLevels;
    if (const auto host = MinigameManager::Instance()) {
        host->OnRestartMinigame.add(*this, &WordQuizManager::OnRestartFromCheckpoint);
        host->OnContinueMinigame.add(*this, &WordQuizManager::HandleContinue);
        host->TogglePopupWindow.add(*this, &WordQuizManager::TogglePopupWindow);
        host->OnInjectTracking.add(*this, &WordQuizManager::Instance_OnInjectTracking);
    }
    wordQuizUIController->OnAnswered.add(*this, &WordQuizManager::answered);
    InitializeLevel(GetNewLevel());
}

WordQuizLevel WordQuizManager::GetNewLevel()
{
    if (randomSet.count() == 0) {
        randomSet.reset();
        removedLevels.clear();
        trackedLevels = allLevels;
    }
    if (hasAdded) TrackRemovedLevel(currentLevel);
    return allLevels[size_t(randomSet.roll())];
}

void WordQuizManager::TrackRemovedLevel(const WordQuizLevel& level)
{
    std::erase_if(trackedLevels, [&](const WordQuizLevel& other) { return other.word == level.word; });
    removedLevels.push_back(level);
}

void WordQuizManager::InitializeLevel(WordQuizLevel level)
{
    currentLevel = std::move(level);
    hasAdded = true;
    wordQuizUIController->InitializeLevel(currentLevel);
}

bool WordQuizManager::ShouldShowFTUX() const
{
    const auto host = MinigameManager::Instance();
    return host && host->GetCurrentPlayerLevel() == 0;
}

// The next word already waits behind the window that a checkpoint opens.
void WordQuizManager::answered(bool right)
{
    const auto host = MinigameManager::Instance();
    if (!host) return;
    if (right) {
        host->HandleLevelComplete();
        InitializeLevel(GetNewLevel());
    } else {
        _continuesUsed++;
        host->HandleLevelFailed();
    }
}

void WordQuizManager::OnRestartFromCheckpoint()
{
    _continuesUsed = 0;
    InitializeLevel(GetNewLevel());
}

void WordQuizManager::TogglePopupWindow(bool showing) { wordQuizUIController->HideUIForPopup(showing); }
void WordQuizManager::Instance_OnInjectTracking(Json& properties) { properties.set("Total Continues Used", _continuesUsed); }

void WordQuizManager::QuitGame()
{
    if (const auto windows = MinigamesUIController::Instance()) windows->ShowGameOver();
}

std::string WordQuizManager::ReturnWordPool() const
{
    std::string text = "CURRENT LEVEL POOL\n";
    for (const auto& level : trackedLevels) text += formatText("Word: <color=#F2240D>{0}</color>\n", level.word);
    text += "WORD GRAVEYARD\n";
    for (const auto& level : removedLevels) text += formatText("Used Word: <color=#F2240D>{0}</color>\n", level.word);
    return text;
}
