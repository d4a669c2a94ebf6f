/*
 * Sends the words of one level after another to the game server and writes those that fail to a
 * report. CheckLevel runs as a routine that looks once per physics step whether it may send; the
 * callbacks remove the answered word and clear the sending flag, which lets it go on. Moving to
 * the next level raises the player's own level. A separate component fades out a shown definition.
 */
#include "levels/definitions/definition_validator.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"
#include "engine/storage/files.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/definitions/definition_manager.h"
#include "player/player.h"

#include <algorithm>

void DefinitionValidator::onFirstFrame()
{
    startRoutine(CheckLevel(MRLDataParser::Instance()->GetGameLevelForPlayerLevel()));
}

void DefinitionValidator::StartNew()
{
    const GameLevel& level = MRLDataParser::Instance()->GetGameLevelForPlayerLevel();
    logError(formatText("starting level of {0} with player level of {1}", level.levelName,
                        App::Player()->level()));
    startRoutine(CheckLevel(level));
}

// The level is taken by value because the routine outlives the call, while StartNew only holds a
// reference into the loader.
Routine DefinitionValidator::CheckLevel(GameLevel level)
{
    co_await physicsStep();
    curWords = wordsOf(replaceAll(level.answers, "*", ""));
    const std::vector<std::string> extra = wordsOf(level.extraWords);
    curWords.insert(curWords.end(), extra.begin(), extra.end());
    while (!curWords.empty()) {
        // Sets the flag and tells whether it was set before, so one request is out at a time.
        if (!std::exchange(sending, true)) {
            curRequestedWord = curWords.front();
            LVDefinitionManager::Instance()->RequestWordVaidator(
                curRequestedWord, [this](const Json& reply) { gotDef(reply); },
                [this](const Json& reply) { onFailure(reply); });
        }
        co_await physicsStep();
    }
    // Counts the level just done: with 0 and 999 at the start, the report follows the 999th level.
    if (++startlevel < maxLevel) {
        App::Player()->setLevel(App::Player()->level() + 1);
        // Has to follow the new player level and precede StartNew, which fetches the loader's
        // level.
        MRLDataParser::Instance()->UpdateCurrentLevel();
        StartNew();
    } else {
        finishedWithValidation();
    }
}

void DefinitionValidator::answered()
{
    // Removes one occurrence, so a word listed twice is asked for twice.
    if (const auto word = std::find(curWords.begin(), curWords.end(), curRequestedWord);
        word != curWords.end())
        curWords.erase(word);
    sending = false;
}

void DefinitionValidator::gotDef(const Json& reply)
{
    logLine("got word of " + reply["definition"]["lookup"].toText());
    answered();
}

void DefinitionValidator::onFailure(const Json&)
{
    sadPatheticFailures.push_back(curRequestedWord);
    logError("got a sad pathetic failure of " + curRequestedWord);
    answered();
}

std::string DefinitionValidator::reportFile() { return dataFolder().string() + "UnValidatedWords.txt"; }

void DefinitionValidator::finishedWithValidation()
{
    sadPatheticFailures.insert(sadPatheticFailures.begin(),
                               "List of words that were not able to be validated by the server");
    const std::filesystem::path file = reportFile();
    Folder(file.parent_path()).write(file.filename().string(), join(sadPatheticFailures, "\n") + "\n");
}

Routine DefinitionDisplay::fade()
{
    co_await seconds(waitTime);
    // With a fadeTime of 0.5 and steps of 0.125, alpha goes 1, 0.75, 0.5, 0.25, then the object is
    // hidden. A fadeTime of 0 skips the loop and its division.
    for (float left = fadeTime; left > 0; left -= Time::physicsStep()) {
        group->setAlpha(left / fadeTime);
        co_await physicsStep();
    }
    object().setActive(false);
}
