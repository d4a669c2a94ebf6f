/*
 * Runs the course of the game: draws a line of the level text, checks that it has five words,
 * hands them to TwistyArrowLogic and switches play on. The arrows report back through
 * HandleLevelComplete, HandleFailure and HandleSoftFailure, which stop play or take a heart and
 * lead to the next level or the failure. Within the minigame framework the host is told and can
 * start levels through its events; without it the levels simply follow each other. The lines drawn
 * lately are kept in the preferences, so they are also held back after a restart of the app.
 */
#include "minigames/twisty_arrow/manager.h"

#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/twisty_arrow/arrows.h"
#include "minigames/twisty_arrow/screen.h"
#include "minigames/twisty_arrow/shorthands.h"
#include "minigames/twisty_arrow/wheel.h"

#include <algorithm>

static constexpr float pauseBetweenLevels = 0.5f;
// The text needs more levels than this, or in time all are held back and GetRandomLevel finds
// none.
static constexpr size_t levelsHeldBack = 100;

void TwistyGameManager::onFirstFrame()
{
    if (const auto other = MinigameManager::Instance(); other && other->CurrentMinigameId() != MINIGAME_NAME)
        logError(other->CurrentMinigameId() + " and TwistyArrow");
    const auto host = hostOf(MINIGAME_NAME, "TwistyArrow", this);
    inMinigameFramework = bool(host);
    if (host) {
        // The three ways to go on differ in what they reset: continuing fills up the hearts,
        // restarting also sets the lives used to zero, and a rank-up keeps both.
        host->OnContinueMinigame.add(*this, &TwistyGameManager::StartNewLevelFreshLives);
        host->OnRestartMinigame.add(*this, &TwistyGameManager::RestartNewLevelFreshLives);
        host->OnCheckpointRankUpContinue.add(*this, &TwistyGameManager::StartNewLevel);
        host->OnInjectTracking.add(*this, &TwistyGameManager::Instance_OnInjectTracking);
    }
    StartNewLevelFreshLives();
}

// Listeners are called only on a change and before it is stored, so IsPlaying() still gives them
// the old state.
void TwistyGameManager::setIsPlaying(bool now)
{
    if (now == playing) return;
    OnPlayingStateChanged(now);
    playing = now;
}

// -------------------------------------------------------------------------------------------------- levels

const std::vector<std::string>& TwistyGameManager::Levels()
{
    if (!levels) {
        levels.emplace();
        // Both kinds of line end become "\n", and the empty lines this makes are skipped. A
        // level's number is therefore its place among the lines with text, the header being 0.
        for (const std::string& line : split(replaceAll(word_level_list, "\r", "\n"), "\n"))
            if (!line.empty()) levels->push_back(line);
    }
    return *levels;
}

// Empty if no level is drawn, as with -1; StartNewLevel then takes it for a broken one.
std::vector<std::string> TwistyGameManager::LevelWords()
{
    const auto& lines = Levels();
    if (currentLevel < 0 || currentLevel >= int(lines.size())) return {};
    return split(lines[size_t(currentLevel)], ",");
}

std::vector<int>& TwistyGameManager::usedLevels()
{
    if (!used) {
        used.emplace();
        // Read once and then kept in memory. Text that can't be parsed counts as an empty list.
        const Json saved = Json::parse(preferences().getText(usedLevelsKey)).value_or(Json());
        for (const Json& level : saved.items()) used->push_back(level.toInt());
    }
    return *used;
}

// Draws among the lines that aren't in the list of late ones and notes the draw at once, so a
// level that is never finished counts as used too. Gives -1 if no line is left.
int TwistyGameManager::GetRandomLevel()
{
    std::vector<int>& lately = usedLevels();
    std::vector<int> candidates;
    // Starts at 1 to pass over the header.
    for (int line = 1; line < int(Levels().size()); line++)
        if (!std::count(lately.begin(), lately.end(), line)) candidates.push_back(line);
    if (candidates.empty()) return -1;
    const int drawn = sharedRandom().pick(candidates);
    lately.push_back(drawn);
    // Drops the oldest from the front: with 101 entries the first one goes.
    if (lately.size() > levelsHeldBack) lately.erase(lately.begin(), lately.end() - long(levelsHeldBack));
    Json list = Json::array();
    for (int level : lately) list.add(level);
    preferences().setText(usedLevelsKey, list.write());
    preferences().flush();
    return drawn;
}

float TwistyGameManager::LevelRotation() const
{
    // A little faster with each level of the host: 8 seconds at level 0, about 5.7 at level 100.
    // Without a host it stays at 8.
    return 8 * std::pow(0.996651f, float(inMinigameFramework ? minigameLevel() : 0));
}

float TwistyGameManager::AdjustedRotation() const
{
    // The multiplier speeds the wheel up, so it shortens the turn: 8 seconds at a multiplier of 2
    // become 4.
    return LevelRotation() / TwistyArrowLogic::Instance()->SpeedMultiplier();
}

void TwistyGameManager::StartNewLevel()
{
    // Ends the calls to itself below: after four broken draws in a row the fifth call shows the
    // error.
    if (consecutiveFailures > 3) return showLevelLoadError();
    currentLevel = GetRandomLevel();
    const auto words = LevelWords();
    if (words.size() != ExpectedWordCount) {
        reportBrokenLevel();
        consecutiveFailures++;
        // Makes the next try read the text afresh. The broken line is among the late ones by now,
        // so another is drawn.
        levels.reset();
        return StartNewLevel();
    }
    consecutiveFailures = 0;
    refreshMinigameBar();
    TwistyArrowLogic::Instance()->Setup(words, LevelRotation());
    screen()->UpdateUIHearts(Hearts);
    screen()->SetActiveInfoText(true);
    // Comes after Setup, so that no arrow counts before the wheel has its new words and the old
    // arrows are gone.
    setIsPlaying(true);
}

void TwistyGameManager::reportBrokenLevel()
{
    std::string broken;
    // Looks through the whole text, header included, so one entry in the log names all lines with
    // a wrong number of words.
    for (size_t i = 0; i < Levels().size(); i++)
        if (split(Levels()[i], ",").size() != ExpectedWordCount)
            broken += formatText("{0} : {1}\n", i, Levels()[i]);
    const auto words = LevelWords();
    logError(formatText(
        "TwistyGameManager.StartNewLevel() error: currentLevel:{0}, LevelWords{1}, BrokenLevels:\n{2}",
        currentLevel, words.empty() ? ":null" : ".Length:" + toText(words.size()), broken));
}

void TwistyGameManager::StartNewLevelFreshLives()
{
    Hearts = MaxHearts;
    StartNewLevel();
}

void TwistyGameManager::RestartNewLevelFreshLives()
{
    livesUsed = 0;
    StartNewLevelFreshLives();
}

// ------------------------------------------------------------------------------------------------ outcomes

void TwistyGameManager::HandleLevelComplete()
{
    const auto host = MinigameManager::Instance();
    // If the host answers true, no next level is planned here. Else it follows after the pause,
    // with the hearts that are left.
    if (inMinigameFramework && host->HandleLevelComplete()) {
        refreshMinigameBar();
    } else {
        callLater(pauseBetweenLevels, [this] { InvokedNewLevel(); });
    }
    setIsPlaying(false);
}

// Shared by both kinds of failure. The last heart stops play here, so the callers need only deal
// with the case that some are left.
void TwistyGameManager::loseHeart()
{
    livesUsed++;
    Hearts--;
    screen()->UpdateUIHearts(Hearts);
    if (Hearts > 0) return;
    setIsPlaying(false);
    startRoutine(DelayShowLevelFailed());
}

void TwistyGameManager::HandleFailure()
{
    setIsPlaying(false);
    loseHeart();
    // The next level comes with the hearts that remain. With none left, loseHeart has already
    // started the way to the failure.
    if (Hearts > 0) callLater(pauseBetweenLevels, [this] { InvokedNewLevel(); });
}

// Play goes on with the same wheel and words, unless this was the last heart.
void TwistyGameManager::HandleSoftFailure() { loseHeart(); }

Routine TwistyGameManager::DelayShowLevelFailed()
{
    co_await seconds(pauseBetweenLevels);
    // Without a host nothing follows, and the game stays stopped.
    if (inMinigameFramework) MinigameManager::Instance()->HandleLevelFailed();
}

void TwistyGameManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Lives Used", livesUsed);
}

// ---------------------------------------------------------------------------------------------- developers

std::string TwistyGameManager::CurrentLevelInfo()
{
    // Can be called at any time, also when the game isn't there.
    return Instance() ? Instance()->describe() : "Word Arrows not running.";
}

std::string TwistyGameManager::describe()
{
    std::string words;
    if (const auto all = LevelWords(); all.size() == ExpectedWordCount)
        for (size_t i = 0; i < all.size(); i++)
            words += formatText("<color=#{0}><b>{1}</b></color>, ", i == 0 ? "cd0202" : "D5CF01", all[i]);
    std::string list;
    for (int level : usedLevels()) list += toText(level) + ",";
    // More than once, because drawing the current level has already put it in the list.
    const bool again = std::count(usedLevels().begin(), usedLevels().end(), currentLevel) > 1;
    const char* value = "<color=#D5CF01><b>{0}</b></color>";
    return formatText("Current word set is #{0}: \n<color=#D5CF01><b>{1}</b></color>\n\n", currentLevel,
                      words) +
           "Is word set used in last 100 levels: \n" + formatText(value, again ? "True" : "False") + "\n\n" +
           "Rotation speed: \n" + formatText(value, formatted(LevelRotation(), "0.000")) +
           " seconds per rotation \n\n" + "Adjusted rotation speed: \n" +
           formatText(value, formatted(AdjustedRotation(), "0.000")) + " seconds per rotation \n\n" +
           "Used word sets: \n" + formatText(value, list) + "\n\n";
}
