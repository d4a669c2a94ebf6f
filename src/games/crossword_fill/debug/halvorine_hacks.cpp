// What developers can do with the crossword fill-in game.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "debug/debug_panel.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/ui/input.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"

#include <cmath>
#include <numeric>

using namespace Halvorine;

void HalvorineController::onFrame()
{
    if (Input::pressed(Key::B) && findObject<DebugPanelInstantiator>()) Hack_GenerateChapterTest();
}

void HalvorineController::Hack_RestartLevel()
{
    // The answers go first: forgetLevel closes the grid, and a closed grid keeps its words where
    // they are.
    XwordGrid->ClearAllAnswersIncludingHints();
    // The routine reads CurrentLevel when it resumes, so it must not outlive the level that is
    // forgotten next. With the save gone too, PlayGame begins from the level's definition.
    stopRoutine(preparation);
    forgetLevel();
    ClearPreviousGame();
    PlayGame();
}

bool HalvorineController::Hack_GiveWord()
{
    AnswerControl& answers = *XwordGrid->answerControl;
    // A copy, because taking a word back or placing one may change the list while the loop runs.
    const auto remaining = answers.remainingAnswers;
    for (const std::string& word : remaining) {
        Halvorine::Field* field = XwordGrid->GetField(word);
        if (!field || field->cells.empty()) continue;
        // A slot that is filled while its own word still remains holds a different word. That one
        // is taken out before the test, and it stays out even if the test then fails.
        if (field->IsFilled()) XwordGrid->takeBack(*field);
        if (!field->TestWord(word)) continue;
        answers.SelectAnswer(word);
        // The answer must be chosen first, since the cell's handler is told only the cell and not
        // the word.
        XwordGrid->OnCellSelected(static_cast<Cell&>(*field->cells.front()));
        return true;
    }
    return false;
}

// ---------------------------------------------------------------------------------------- the chapter test

void HalvorineController::Hack_GenerateChapterTest()
{
    if (App::getBehavior().metaGameBehavior().PlayerLevel() > Chaptered::lastShippedLevel && !testChapterGen)
        startRoutine(GenerateWholeChapter());
}

static std::string percent(float part) { return formatText("{0}%", int(std::nearbyint(part * 100))); }

// An empty list gives "n/a" instead of a division by zero; 0.8 and 0.9 give 85%.
static std::string average(const std::vector<float>& parts)
{
    return parts.empty() ? "n/a"
                         : percent(std::accumulate(parts.begin(), parts.end(), 0.f) / float(parts.size()));
}

// Sends the chapter's levels one after another through the usual generation. While testChapterGen
// is set, that routine skips saving and calls noteTest, which fills the two lists averaged at the
// end.
Routine HalvorineController::GenerateWholeChapter()
{
    HVRDataParser& levels = *HVRDataParser::Instance();
    testChapterGen = true;
    percentsRequired.clear();
    percentsExtra.clear();
    XwordGrid->suppressDeserializeError = true;
    const int last = levels.GetCurrentChapterLastLevel();
    for (int level = levels.GetCurrentChapterFirstLevel(); level <= last; level++) {
        // This sets the state to Generating before it starts the routine, so the wait below cannot
        // mistake the previous level's Playable for the end of this one.
        BeginGeneratingLevel(levels.Hack_GetDynamicallyGeneratedLevel(level));
        while (gameState == CrossraveVuvuState::Generating) co_await nextFrame();
    }
    LogTheGeneration(
        formatText("Chapter finished generating. Average Req included: {0}, Average Xtra included: {1}",
                   average(percentsRequired), average(percentsExtra)),
        true);
    // Cleared before the player's level is begun again, so that a newly generated one is saved as
    // usual.
    testChapterGen = false;
    // Still holds the last test level. Load leaves it alone when nothing is stored, so it has to
    // be emptied first.
    CurrentLevel.reset();
    Load(); // the player's own one, as it was left
    BeginGeneratingLevel(
        CurrentLevel ? *CurrentLevel
                     : levels.GetLevelDefinition(App::getBehavior().metaGameBehavior().PlayerLevel()));
}

// Compares what the level was asked for with what it got: 9 of 12 required words are logged as
// (9/12) = 75%.
void HalvorineController::noteTest(int numReqWordsStart, int numExtraWordsStart)
{
    const int required = CurrentLevel->NumRequiredWords, extra = int(CurrentLevel->ExtraWords.size());
    const float requiredPart = float(required) / float(numReqWordsStart);
    const float extraPart = numExtraWordsStart ? float(extra) / float(numExtraWordsStart) : 0;
    percentsRequired.push_back(requiredPart);
    // Levels that got no extra words do not enter the average of the extras.
    if (extraPart > 0) percentsExtra.push_back(extraPart);
    LogTheGeneration(formatText("{0} R: ({1}/{2}) = {3}, X: ({4}/{5}) = {6}", CurrentLevel->LevelIndex,
                                required, numReqWordsStart, percent(requiredPart), extra, numExtraWordsStart,
                                numExtraWordsStart ? percent(extraPart) : "n/a"),
                     false);
}

void HalvorineController::LogTheGeneration(const std::string& text, bool send)
{
    logger += text;
    // The exchange empties the collected text as it is sent, so the next run starts with a blank
    // log.
    if (send)
        logError(std::exchange(logger, {}), this);
    else
        logger += '\n';
}
