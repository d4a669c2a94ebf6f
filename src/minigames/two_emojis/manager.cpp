/*
 * Holds the rules of the spelling game: it draws a level, fills in the answer, judges it and moves
 * on. Taps and hints write to currentAnswerCharacters, tell the screen, and end in CheckForAnswer.
 * A full answer starts the feedback routine, which loads the next level or, after a failure,
 * leaves that to the host. The file must be loaded before the first frame, when the first level is
 * drawn.
 */
#include "minigames/two_emojis/manager.h"

#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/two_emojis/screen.h"
#include "minigames/two_emojis/shorthands.h"
#include "minigames/two_emojis/tutorial.h"

#include <algorithm>

static Ref<Vudi2ZivodiFTUXManager> tutorial() { return Vudi2ZivodiFTUXManager::Instance(); }

void Vudi2ZivodiManager::InitMonoSingleton()
{
    // A second call would load the file again and connect the host's events twice.
    if (std::exchange(init, true)) return;
    loadFile();
    const auto host = MinigameManager::Instance();
    if (!host) return;
    host->OnRestartMinigame.assign(*this, [this] { ResetLevel(); });
    host->OnContinueMinigame.assign(*this, [this] {
        ContinueLevels();
        ContinueToggleUI();
    });
    host->OnCheckpointRankUpContinue.add(*this, &Vudi2ZivodiManager::ContinueToggleUI);
    host->TogglePopupWindow.add(*this, &Vudi2ZivodiManager::TogglePopupWindow);
    host->OnInjectTracking.add(*this, &Vudi2ZivodiManager::Instance_OnInjectTracking);
}

void Vudi2ZivodiManager::onFirstFrame()
{
    LoadLevel();
    // Set after the first level is drawn, so LoadLevel leaves that one out of removedLevels and
    // enters the later ones as it draws them.
    hasAdded = true;
}

void Vudi2ZivodiManager::loadFile()
{
    // Starts the pool afresh, so levels already played can come again. The index is the place in
    // the file, and entries that can't be played leave gaps in the numbering.
    levels.clear();
    const Json file = loadJson("minigames/Vudi2Zivodi/emojis_levels").value_or(Json());
    for (size_t i = 0; i < file.size(); i++) {
        const J2ELevel level(int(i), file[i]["emojis"], file[i]["answer"].toText());
        if (level.playable())
            levels.push_back(level);
        else
            logError("Can't be played: " + level.ToString(), this);
    }
}

int Vudi2ZivodiManager::GetPlayerCurrentLevel() const { return minigameLevel(); }

void Vudi2ZivodiManager::LoadLevel()
{
    if (levels.empty()) return showLevelLoadError();
    const bool lesson = tutorial() && !tutorial()->checkedFTUX && GetPlayerCurrentLevel() == 0;
    const size_t longest = lesson ? 9 : size_t(J2ELevel::GetNumberOfLettersForIndex(GetPlayerCurrentLevel()));
    size_t drawn = 0;
    // Draws until a phrase is short enough, at most once more than there are levels. With 20
    // levels the 21st draw stands even if it is too long, so the loop ends with a level in hand.
    for (size_t tries = 0; tries <= levels.size(); tries++) {
        drawn = size_t(sharedRandom().range(0, int(levels.size())));
        if (levels[drawn].lettersSet.size() <= longest) break;
    }
    // A copy, because the entry is erased just below and loadFile may clear the whole list.
    currentLevel = levels[drawn];
    if (hasAdded) removedLevels.push_back(*currentLevel);
    levels.erase(levels.begin() + long(drawn));
    currentAnswerCharacters.assign(currentLevel->lettersSet.size(), '-');
    ftuxIndex = 0;
    screen()->StartLevel(*currentLevel);
    // Refills the pool early, so the next draw finds levels to choose from: with ten left, drawing
    // one leaves nine and the file is read again.
    if (levels.size() <= 9) loadFile();
}

// ------------------------------------------------------------------------------------------------- letters

std::string Vudi2ZivodiManager::GetAnswerNextLetter() const
{
    const std::string letters = currentLevel ? currentLevel->StrippedAnswer() : "";
    return ftuxIndex < int(letters.size()) ? letters.substr(size_t(ftuxIndex), 1) : "";
}

void Vudi2ZivodiManager::ClearCurrentAnswerChar(int index) { currentAnswerCharacters[size_t(index)] = '-'; }

void Vudi2ZivodiManager::LetterClick(Vudi2ZivodiItem& item)
{
    // In the tutorial a tap on another letter than the next one does nothing but restart the
    // tutorial's timer.
    if (screen()->ShouldDisable() || (tutorial()->ftux && item.letter != GetAnswerNextLetter())) {
        if (tutorial()->ftux) tutorial()->ResetFTUXTimer();
        return;
    }
    // The first gap, not the end: hints can leave gaps between letters, so with C-T standing the
    // next letter goes to place 1. A full answer takes no more taps.
    const size_t place = currentAnswerCharacters.find('-');
    if (place == std::string::npos) return;
    currentAnswerCharacters[place] = item.letter[0];
    screen()->OnLetterBlockClicked(item.letter, int(place), item);
    CheckForAnswer();
}

void Vudi2ZivodiManager::AnswerClick(Vudi2ZivodiAnswer& answer,
                                     const std::vector<Ref<Vudi2ZivodiAnswer>>& answerBlocks)
{
    if (currentAnswerCharacters[size_t(answer.index)] == '-' || screen()->ShouldDisable()) return;
    // Clears the tapped place and those after it, but keeps hinted letters: HOUSE with a hinted S,
    // tapped at the O, becomes H--S-.
    for (size_t i = size_t(answer.index); i < answerBlocks.size(); i++)
        if (!answerBlocks[i]->isHinted) currentAnswerCharacters[i] = '-';
    screen()->OnAnswerBlockClicked(answer.index);
}

void Vudi2ZivodiManager::Hint()
{
    std::vector<int> empty;
    for (size_t i = 0; i < currentAnswerCharacters.size(); i++)
        if (currentAnswerCharacters[i] == '-') empty.push_back(int(i));
    if (empty.empty()) return;
    const int place = sharedRandom().pick(empty);
    // Both strings leave out the blanks, so the same index fits both. The hint may fill the last
    // gap, so the answer is checked afterwards.
    currentAnswerCharacters[size_t(place)] = currentLevel->StrippedAnswer()[size_t(place)];
    screen()->Hinted(place);
    CheckForAnswer();
}

void Vudi2ZivodiManager::CheckForAnswer()
{
    const bool correct = currentAnswerCharacters == currentLevel->StrippedAnswer();
    // Wrong letters are not judged until the last gap is filled.
    if (!correct && currentAnswerCharacters.find('-') != std::string::npos) return;
    startRoutine(feedback(correct));
    if (correct && tutorial()->ftux) tutorial()->EndFTUX();
}

Routine Vudi2ZivodiManager::feedback(bool correct)
{
    // Saved before the first wait, so leaving during the half second doesn't lose the win.
    if (correct) saveMinigameWin();
    correct ? screen()->MarkCorrectAnswer() : screen()->MarkWrongAnswer();
    co_await seconds(0.5f);
    const auto host = MinigameManager::Instance();
    if (correct) {
        if (host) host->HandleLevelComplete();
        // Reset after the host has been told, so tracking done during that call still sees the old
        // count.
        continuesUsed = 0;
        LoadLevel();
        co_return;
    }
    screen()->DisplayAnswer();
    co_await seconds(1);
    continuesUsed++;
    // With a host the game stays hidden until the host's continue or restart event loads a level.
    // Without one the next level follows at once.
    if (host) {
        host->HandleLevelFailed();
        screen()->ToggleUI(false);
    } else {
        LoadLevel();
    }
}

// ---------------------------------------------------------------------------------------------------- host

void Vudi2ZivodiManager::ResetLevel()
{
    // A restart draws a new level, as ContinueLevels does, but also clears the count of continues.
    continuesUsed = 0;
    LoadLevel();
    ContinueToggleUI();
}

void Vudi2ZivodiManager::ContinueToggleUI()
{
    screen()->ToggleUI(true);
    // During the tutorial the letters are not unlocked from here.
    if (!tutorial()->ftux) screen()->SetLettersInteractable(true);
}

void Vudi2ZivodiManager::TogglePopupWindow(bool showUI) { screen()->ToggleUI(!showUI); }
void Vudi2ZivodiManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Continues Used", continuesUsed);
}

std::string Vudi2ZivodiManager::CurrentLevelInfo() const
{
    return currentLevel ? currentLevel->ToString() : "";
}

// After a refill a phrase can stand in both lists.
std::string Vudi2ZivodiManager::ReturnWordPool() const
{
    std::string text = "CURRENT J2E LEVEL POOL\n";
    for (const J2ELevel& level : levels) text += formatText("Level: {0}\n", level.answer);
    text += "\nJ2E LEVEL GRAVEYARD\n";
    for (const J2ELevel& level : removedLevels) text += formatText("Used level: {0}\n", level.answer);
    return text;
}
