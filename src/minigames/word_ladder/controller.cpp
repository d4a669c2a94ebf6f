/*
 * Draws ladder levels at random and judges the steps taken in them. Initialize loads levels and
 * words before the first StartLevel. Letters for a tapped place come from currentLevel, and
 * SubmitWord then turns a word down, climbs to it or wins with it. A win or a loss blocks taps
 * through takesTaps() until a later StartLevel resets both flags.
 */
#include "minigames/word_ladder/controller.h"

#include "engine/base/json/json.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_ladder/screen.h"

#include <algorithm>

static Ref<WordLadderUIController> screen() { return WordLadderUIController::Instance(); }

void WordLadderController::Initialize()
{
    if (std::exchange(initialized, true)) return;
    LoadLevelDefinitions();
    LoadWordsLists();
    if (const auto host = MinigameManager::Instance())
        for (Event<>* event :
             {&host->OnRestartMinigame, &host->OnContinueMinigame, &host->OnCheckpointRankUpContinue})
            event->assign(*this, [this] { StartLevel(); });
    StartLevel();
    logError("Controller has been initialized", this);
}

void WordLadderController::LoadLevelDefinitions()
{
    levels.clear();
    const auto lines = split(loadText("minigames/WordLadder/word_ladder_levels").value_or(""), "\n");
    // Starts at 1, so the first line is not taken as a level. Lines without a comma are dropped,
    // and chosenWord begins as the starting word.
    for (size_t i = 1; i < lines.size(); i++) {
        const auto words = split(lines[i], ",");
        if (words.size() > 1) levels.push_back({words[0], words[1]});
    }
}

void WordLadderController::LoadWordsLists()
{
    for (const char* kind : {"common", "uncommon"})
        for (int length : {3, 4, 5}) {
            const Json words =
                loadJson(formatText("minigames/WordLadder/{0}_words/{1}", kind, length)).value_or(Json());
            // Common and uncommon words of one length share a set. They are put in capitals
            // because lettersAt tries A to Z.
            for (const Json& word : words.items()) validWords[length].insert(toUpper(word.toText()));
        }
}

void WordLadderController::StartLevel()
{
    if (levels.empty()) return;
    const auto drawn = levels.begin() + sharedRandom().range(0, int(levels.size()));
    currentLevel = *drawn;
    levels.erase(drawn);
    // Refilled as soon as the last one is drawn, so the next call has levels to draw from; the
    // same level may then come twice in a row.
    if (levels.empty()) LoadLevelDefinitions();
    IsGameOver = won = false;
    screen()->StartLevel(currentLevel);
}

std::vector<std::string> WordLadderController::GenerateLettersForTappedLetter(int index)
{
    const auto letters = currentLevel.lettersAt(index, validWords);
    // The tapped place alone decides: the level is lost even if another place still has a letter
    // that fits.
    if (letters.empty()) GameOver();
    return letters;
}

void WordLadderController::SubmitWord(const std::string& word)
{
    if (std::count(currentLevel.ladder.begin(), currentLevel.ladder.end(), word))
        return ShowWordAlreadyUsed(word);
    if (word == currentLevel.requiredWord) {
        LevelComplete();
        return;
    }
    currentLevel.climbTo(word);
    screen()->ValidWord(currentLevel);
}

void WordLadderController::ShowWordAlreadyUsed(const std::string& word) { screen()->WordAlreadyUsed(word); }

void WordLadderController::LevelComplete()
{
    won = true;
    saveMinigameWin();
    screen()->LevelComplete(true);
    playMinigameSound("Win");
    startRoutine(LevelCompleteDelay(1.5f, true));
}

void WordLadderController::GameOver()
{
    IsGameOver = true;
    screen()->LevelComplete(false);
    playMinigameSound("Lose");
    startRoutine(LevelCompleteDelay(1.5f, false));
}

Routine WordLadderController::LevelCompleteDelay(float delay, bool win)
{
    co_await seconds(delay);
    const auto host = MinigameManager::Instance();
    // A win that no host takes on leads straight to the next level. After a win the host took, or
    // after a loss, the UI is hidden.
    if (win && !(host && host->HandleLevelComplete())) {
        StartLevel();
        co_return;
    }
    if (!win && host) host->HandleLevelFailed();
    screen()->ToggleUI(false);
}
