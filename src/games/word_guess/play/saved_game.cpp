// The level in progress: one file for ordinary levels, another for the daily challenge.
#include "app/app.h"
#include "engine/base/json/json_values.h"
#include "engine/base/values/format.h"
#include "engine/storage/files.h"
#include "games/shared/utilities.h"
#include "games/word_guess/play/star_controller.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/saved_level.h"
#include "player/player.h"

using Vorrowick::GameState;

static std::string fileName(bool challenge)
{
    return challenge ? "challenge_save_data.json" : "save_data.json";
}

// The mode being played now picks the file, so loading and deleting never touch the file of the
// other mode.
static std::string fileName() { return fileName(VorrowickController::PlayingChallenge()); }

static std::string nameOf(GameState state)
{
    // Indexed by the value of the state, so the names have to keep the order of the enum.
    constexpr const char* names[] = {"None", "Loaded", "Generating", "Active", "Completed", "GameOver"};
    return names[int(state)];
}

std::string VorrowickController::SaveFilePath() const
{
    return formatText("{0}/{1}", persistentFiles().path().string(), fileName());
}

void VorrowickController::LogSaveDebug(const std::string& text) const
{
    if (debug_saves) logError(text);
}

// Writes the level in progress if a save was asked for and the level is active and no tutorial.
// Each reason against it ends the method early and is logged in debugging.
void VorrowickController::Save()
{
    LogSaveDebug(formatText("saving? {0} {1} {2} {3}", isSaveNeeded, bool(CurrentLevel),
                            gameState == GameState::Active, !isFTUX()));
    if (!isSaveNeeded) return LogSaveDebug("[Not saving] No save needed");
    if (!CurrentLevel) return LogSaveDebug("[Not saving] (currentLevel is null)");
    // A level that is over must not be resumed, so its file is deleted. This is reached only with
    // isSaveNeeded set; without it an old file is left alone.
    if (gameState != GameState::Active) {
        LogSaveDebug("[Not saving] gameState is " + nameOf(gameState));
        DeletePreviousSave();
        return;
    }
    if (isFTUX()) return LogSaveDebug("[Not saving] gameState is FTUX");
    if (auto stars = VRKStarController::Instance()) stars->SaveCurrentLevelData();
    LogSaveDebug("saving... " + SaveFilePath());
    const std::string text = WordSearch::Utilities::ConvertToJsonString(Vorrowick::toJson(*CurrentLevel));
    // An empty text would replace a good save with nothing, so the old file is kept.
    if (text.empty()) {
        logError("Could not save game. saveString IsNullOrEmpty");
        return;
    }
    // The level decides: a way out of the challenge may end it before its stage is saved.
    if (!persistentFiles().write(fileName(CurrentLevel->levelIndex == 0), text)) return;
    LogSaveDebug("saved: " + toJson(CurrentLevel->foundWords).write());
    logLine("[Saved] " + SaveFilePath() + " (found word count: " + toText(CurrentLevel->foundWords.size()) +
            ")");
}

void VorrowickController::onDestroy()
{
    // The last chance to keep progress when the controller goes away; LevelComplete has cleared
    // the mark for finished levels.
    if (isSaveNeeded) Save();
}

// Reads the file of the current mode and gives back null if it is absent, unreadable or out of
// date. The state stays None until every check has passed and becomes Loaded at the very end, so
// callers can go by either.
VorrowickController::Level VorrowickController::LoadSave()
{
    gameState = GameState::None;
    const auto text = persistentFiles().read(fileName());
    if (!text) return nullptr;
    const auto saved = Json::parse(*text);
    if (!saved || !saved->isObject()) {
        logError("Could not parse json save game");
        return nullptr;
    }
    auto level = std::make_shared<Vorrowick::LevelInfo>(Vorrowick::levelFrom(*saved));
    // A challenge save counts only for the word now asked for. One with another word is ignored
    // but not deleted here.
    if (PlayingChallenge() && level->word != challengeLevel()->word) {
        LogSaveDebug(
            formatText("|{0}| != |{1}|. Clearing CurrentLevel.", challengeLevel()->word, level->word));
        return nullptr;
    }
    // The program may have ended between counting a level and deleting its file.
    if (!PlayingChallenge() && level->levelIndex < App::Player()->level()) {
        // With the player on level 42, a save of level 41 is a finished one and goes; a save of
        // level 42 is kept.
        DeletePreviousSave();
        return nullptr;
    }
    LogSaveDebug("loaded: " + toJson(level->foundWords).write());
    // The file may parse and still hold a level that can't be played, so its contents are checked
    // before use.
    if (!Vorrowick::LevelDataCheck(*level)) {
        logError("[Load] Loading was aborted due to failing the safety check");
        return nullptr;
    }
    logLine("[VorrowickController] Loaded game-in-progress from save game data. " + level->ToString() +
            " foundWords.Count: " + toText(level->foundWords.size()));
    gameState = GameState::Loaded;
    return level;
}

void VorrowickController::DeletePreviousSave() const
{
    // Having no file is normal, for instance on a second call, and is passed over quietly.
    if (persistentFiles().has(fileName())) persistentFiles().remove(fileName());
}
