// The level in progress: one file for ordinary levels, another for the daily challenge.
#include "engine/base/values/format.h"
#include "engine/storage/files.h"
#include "games/shared/utilities.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/saved_level.h"
#include "games/word_guess/stars/star_controller.h"

using Vorrowick::GameState;

static std::string fileName()
{
    return VorrowickController::PlayingChallenge() ? "challenge_save_data.json" : "save_data.json";
}

static std::string nameOf(GameState state)
{
    constexpr const char* names[] = {"None", "Loaded", "Generating", "Active", "Completed", "GameOver"};
    return names[int(state)];
}

static std::string asText(const std::vector<std::string>& words)
{
    Json list = Json::array();
    for (const std::string& word : words) list.add(word);
    return list.write();
}

std::string VorrowickController::SaveFilePath() const
{
    return formatText("{0}/{1}", persistentFiles().path().string(), fileName());
}

void VorrowickController::LogSaveDebug(const std::string& text) const
{
    if (debug_saves) logError(text);
}

void VorrowickController::Save()
{
    LogSaveDebug(formatText("saving? {0} {1} {2} {3}", isSaveNeeded, bool(CurrentLevel), gameState == GameState::Active, !isFTUX()));
    if (!isSaveNeeded) return LogSaveDebug("[Not saving] No save needed");
    if (!CurrentLevel) return LogSaveDebug("[Not saving] (currentLevel is null)");
    if (gameState != GameState::Active) {
        LogSaveDebug("[Not saving] gameState is " + nameOf(gameState));
        DeletePreviousSave();
        return;
    }
    if (isFTUX()) return LogSaveDebug("[Not saving] gameState is FTUX");
    if (auto stars = VRKStarController::Instance()) stars->SaveCurrentLevelData();
    LogSaveDebug("saving... " + SaveFilePath());
    const std::string text = WordSearch::Utilities::ConvertToJsonString(Vorrowick::toJson(*CurrentLevel));
    if (text.empty()) {
        logError("Could not save game. saveString IsNullOrEmpty");
        return;
    }
    if (!persistentFiles().write(fileName(), text)) return;
    LogSaveDebug("saved: " + asText(CurrentLevel->foundWords));
    logLine("[Saved] " + SaveFilePath() + " (found word count: " + toText(CurrentLevel->foundWords.size()) + ")");
}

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
    if (PlayingChallenge() && level->word != challengeLevel()->word) {
        LogSaveDebug(formatText("|{0}| != |{1}|. Clearing CurrentLevel.", challengeLevel()->word, level->word));
        return nullptr;
    }
    LogSaveDebug("loaded: " + asText(level->foundWords));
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
    if (persistentFiles().has(fileName())) persistentFiles().remove(fileName());
}
