#include "games/row_builder/play/game_mode.h"

#include "app/app.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/log.h"
#include "events/events_controller.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/shorthands.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/analytics/tracker_manager.h"

using Cobblerush::GameBoardState;
using Cobblerush::LevelData;

Event<CRHGameMode::LevelState> CRHGameMode::OnLevelStateChanged;

CRHGameMode::CRHGameMode()
{
    if (auto screens = UIScreenController::Instance()) {
        screens->OnSwitchingScreens.add(*this, &CRHGameMode::OnScreenSwitched);
        if (screens->CurrentScreenId() == UIScreenController::GameScreenId)
            OnScreenSwitched({}, UIScreenController::GameScreenId, false);
    }
}

bool CRHGameMode::isCurrent() const
{
    const auto controller = CobblerushController::Instance();
    return controller && &controller->CurrentGameMode() == this;
}

// All modes hear of the board, but only the one that plays on it may answer.
void CRHGameMode::OnScreenSwitched(const std::string& outgoingScreenId, const std::string& incomingScreenId,
                                   bool isIncomingAnOverlay)
{
    const bool coming = incomingScreenId == UIScreenController::GameScreenId;
    if (!coming && (outgoingScreenId != UIScreenController::GameScreenId || isIncomingAnOverlay)) return;
    const auto listen = [this, coming](auto& event, auto answer) {
        event.remove(*this);
        if (coming)
            event.add(*this, [this, answer](const auto&... told) {
                if (isCurrent()) (this->*answer)(told...);
            });
    };
    listen(model().OnWordFound, &CRHGameMode::OnWordFound);
    listen(model().OnExtraWordFound, &CRHGameMode::OnExtraWordFound);
    listen(model().OnWordChecked, &CRHGameMode::OnWordChecked);
    listen(model().OnVictory, &CRHGameMode::OnVictory);
    listen(model().OnGameDataGenerated, &CRHGameMode::OnGameDataGenerated);
}

void CRHGameMode::SetCurrentLevelState(LevelState state)
{
    if (state == LevelState::Playing) TrackLevelStart();
    CurrentLevelState = state;
    OnLevelStateChanged(state);
}

void CRHGameMode::Reset()
{
    levelData.reset();
    SetCurrentLevelState(LevelState::None);
}

void CRHGameMode::SetUpLevel(const std::optional<LevelData>& currLevelData)
{
    isGameOver = false;
    std::optional<LevelData> savedLevel;
    std::shared_ptr<GameBoardState> savedBoard;
    bool resumes = Load(savedLevel, savedBoard);
    if (savedLevel && currLevelData && savedLevel->level != currLevelData->level) {
        // The server has moved the player on, or another day has begun.
        DeleteSave();
        CPlayerPrefs::DeleteKey(savedAs(CRHExtraWord::collectedKey));
        resumes = Load(savedLevel, savedBoard);
    }
    levelData = resumes ? savedLevel : currLevelData;
    if (!levelData || levelData->words.empty()) {
        logError("[CobblerushController] There is no level to play.");
        return Reset();
    }
    SetCurrentLevelState(LevelState::Generating);
    model().GenerateGameBoard(levelData->words, levelData->givens, savedBoard);
}

void CRHGameMode::OnGameDataGenerated(const CRHGameDataController::Rows* rows)
{
    if (!rows || rows->empty()) {
        SetCurrentLevelState(LevelState::None);
        logError("[CobblerushController] Failed to create level.");
        return;
    }
    Save();
    SetCurrentLevelState(LevelState::Playing);
    CRHGameUIController::Instance()->DisplayLevel(*rows, true);
}

// ---------------------------------------------------------------------------------------------- saved game

void CRHGameMode::Save()
{
    if (!levelData || !model().GameBoardState()) {
        logError("CRHGameMode: Trying to save but levelData is null or ActiveLevelWordData is null");
        return;
    }
    CPlayerPrefs::SetString(savedAs(PP_SAVE_LEVEL), toJson(*levelData).write());
    CPlayerPrefs::SetString(savedAs(PP_SAVE_GAME), toJson(*model().GameBoardState()).write());
    CPlayerPrefs::SetString(
        savedAs(PP_SAVE_LEVEL_TRACKING),
        Json::object({{"hnts", hintsUsed}, {"fhnt", freeHintsUsed}, {"att", attempts}}).write());
    CPlayerPrefs::Save();
}

template <class T> static bool readSaved(const std::string& key, T& into)
{
    const auto json = Json::parse(CPlayerPrefs::GetString(key));
    return json && json->isObject() && fromJson(*json, into);
}

bool CRHGameMode::Load(std::optional<LevelData>& loadedLevelData,
                       std::shared_ptr<GameBoardState>& loadedBoardData)
{
    loadedLevelData.reset();
    loadedBoardData.reset();
    hintsUsed = freeHintsUsed = attempts = 0;
    if (!CPlayerPrefs::HasKey(savedAs(PP_SAVE_LEVEL))) return false;
    LevelData level;
    bool whole = readSaved(savedAs(PP_SAVE_LEVEL), level) && !level.words.empty();
    if (whole) loadedLevelData = level;
    if (CPlayerPrefs::HasKey(savedAs(PP_SAVE_GAME))) {
        auto board = std::make_shared<GameBoardState>();
        const bool boardWhole = readSaved(savedAs(PP_SAVE_GAME), *board) && board->isWhole() &&
                                !board->remainingRequiredWords.empty();
        if (boardWhole) loadedBoardData = board;
        whole &= boardWhole;
    }
    const Json counters =
        Json::parse(CPlayerPrefs::GetString(savedAs(PP_SAVE_LEVEL_TRACKING))).value_or(Json());
    hintsUsed = counters["hnts"].toInt();
    freeHintsUsed = counters["fhnt"].toInt();
    attempts = counters["att"].toInt();
    return whole;
}

void CRHGameMode::DeleteSaveGame() { CPlayerPrefs::DeleteKey(savedAs(PP_SAVE_GAME)); }

void CRHGameMode::DeleteSave()
{
    for (const char* key : {PP_SAVE_GAME, PP_SAVE_LEVEL, PP_SAVE_LEVEL_TRACKING})
        CPlayerPrefs::DeleteKey(savedAs(key));
}

// ------------------------------------------------------------------------------------ what the board tells

// With the last word the level's end is what gets saved.
void CRHGameMode::OnWordFound(const std::string&)
{
    if (!model().CheckVictory()) Save();
}

void CRHGameMode::OnExtraWordFound(const std::string&) { Save(); }

void CRHGameMode::OnWordChecked()
{
    attempts++;
    Save();
}

void CRHGameMode::OnVictory()
{
    isGameOver = true;
    DeleteSave();
    SetCurrentLevelState(LevelState::Completed);
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(1);
}

// ---------------------------------------------------------------------------------------------- statistics

void CRHGameMode::TrackLevelStart() const
{
    const Player& player = *App::Player();
    App::Tracker()->track("Level Start", Json::object({{"Current Lvl", player.GetLevelForTracking()},
                                                       {"Current Lvl Name", player.GetLevelNameForTracking()},
                                                       {"Coin Balance", player.credits()}}));
}

void CRHGameMode::TrackLevelComplete() const
{
    const Player& player = *App::Player();
    App::Tracker()->track("Level Complete",
                          Json::object({{"Current Lvl", player.GetLevelForTracking()},
                                        {"Current Lvl Name", player.GetLevelNameForTracking()},
                                        {"Hints Used", hintsUsed},
                                        {"Mode", player.level() < 120 ? "Progression" : "Infinity"},
                                        {"Free Hints Used", freeHintsUsed > 0},
                                        {"Attempts#", attempts}}));
}
