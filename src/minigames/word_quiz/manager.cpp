/*
 * Runs the word quiz on top of SpellingGame: it reads words with their definitions, hands each
 * level to the screen and keeps track of which words have been played. The first frame loads the
 * data, connects to the host if there is one and starts a level. GetNewLevel moves the word just
 * played from `trackedLevels` to `removedLevels` before the base class chooses the next.
 * ReturnWordPool writes out both lists.
 */
#include "minigames/word_quiz/manager.h"

#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_quiz/screen.h"

#include <algorithm>

WordQuizLevel::WordQuizLevel(const Json& row) : word(toUpper(row[0].toText()))
{
    // A definition with commas arrives split over several columns, so they are joined again from
    // column 2 on: "A small" and " furry pet" give "A small, furry pet".
    for (size_t i = 2; i < row.size(); i++) definition += (i > 2 ? "," : "") + row[i].toText();
    // Only a definition that was split loses its quotation marks; one in a single column keeps
    // them.
    if (row.size() > 3) std::erase(definition, '"');
    std::erase_if(definition, [](char c) { return c == '\t' || c == '\n'; });
    definition = trim(definition);
}

std::string WordQuizLevel::ToString() const
{
    return formatText("Word: {0} | Definition: {1} | KeyboardLetterNum | {2}", word, definition,
                      keyboardLetterNum);
}

void WordQuizManager::onFirstFrame()
{
    load("minigames/WordQuiz/word_data");
    // This copy shrinks as words are played, while `allLevels` stays whole to refill it.
    trackedLevels = allLevels;
    if (const auto host = MinigameManager::Instance()) {
        listenTo(*host, *wordQuizUIController);
        host->TogglePopupWindow.add(*this, &WordQuizManager::TogglePopupWindow);
        host->OnInjectTracking.add(*this, &WordQuizManager::Instance_OnInjectTracking);
    }
    InitializeLevel(GetNewLevel());
}

WordQuizLevel WordQuizManager::GetNewLevel()
{
    // When the random set is used up, a new round begins. The lists are reset before the last word
    // is tracked, so that word counts as played in the new round.
    if (randomSet.count() == 0) {
        removedLevels.clear();
        trackedLevels = allLevels;
    }
    // Before the first level there is no word to track yet.
    if (hasAdded) TrackRemovedLevel(currentLevel);
    return SpellingGame::GetNewLevel();
}

void WordQuizManager::TrackRemovedLevel(const WordQuizLevel& level)
{
    // Compares by word, so all entries with the same word leave together.
    std::erase_if(trackedLevels, [&](const WordQuizLevel& other) { return other.word == level.word; });
    removedLevels.push_back(level);
}

void WordQuizManager::InitializeLevel(WordQuizLevel level)
{
    currentLevel = std::move(level);
    // The number of keys depends on the player's level, not on the word, and must be set before
    // the screen reads it.
    currentLevel.keyboardLetterNum = Spelling::GetKeyboardLetterNumByLevel(minigameLevel());
    hasAdded = true;
    wordQuizUIController->InitializeLevel(currentLevel);
}

void WordQuizManager::lost()
{
    // Counted before the base class handles the loss, so tracking data gathered from then on
    // includes it.
    _continuesUsed++;
    SpellingGame::lost();
}

void WordQuizManager::OnRestartFromCheckpoint()
{
    // A restart from the checkpoint begins a new count.
    _continuesUsed = 0;
    SpellingGame::OnRestartFromCheckpoint();
}

void WordQuizManager::TogglePopupWindow(bool showing) { wordQuizUIController->HideUIForPopup(showing); }
void WordQuizManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Continues Used", _continuesUsed);
}

void WordQuizManager::QuitGame() { giveUpMinigame(); }

std::string WordQuizManager::ReturnWordPool() const
{
    std::string text = "CURRENT LEVEL POOL\n";
    for (const auto& level : trackedLevels)
        text += formatText("Word: <color=#F2240D>{0}</color>\n", level.word);
    text += "WORD GRAVEYARD\n";
    for (const auto& level : removedLevels)
        text += formatText("Used Word: <color=#F2240D>{0}</color>\n", level.word);
    return text;
}
