/*
 * Hosts one visit to a minigame: it finds which one is meant, loads its scene, keeps the player's
 * place on a ladder of ranks and checkpoints, and reports the session. The ladder and the prices
 * come from knobs, which may arrive again during play. Rank and checkpoint are what gets saved;
 * the level in play is derived from them on loading, so levels won past a checkpoint last only for
 * the visit. Wins are worked out by stepAfterWin, which changes nothing, so that saving ahead and
 * completing the level agree. With no current minigame its texts are empty.
 */
#include "minigames/framework/minigame_manager.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/values/format.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/time.h"
#include "engine/storage/preferences.h"
#include "levels/lobby/bootstrapper.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/minigames_knobs_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "player/player.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/notifications.h"

#include <algorithm>

// --------------------------------------------------------------------------------------------------- visit

void MinigameManager::InitMonoSingleton()
{
    if (auto windows = MinigamesUIController::Instance())
        windows->ToggleExclusivePopup.add(*this, &MinigameManager::ToggleExclusivePopup);
    logLine(formatText("Loading minigame index: {0}", currentMinigameIndex()));
    // The callback holds a bare pointer to this host, which is why onDestroy has to clear it.
    MinigamesKnobsManager::OnKnobsRecieved = [this](const JsonDictionary& knobs) {
        UpdateGameplayDataFromKnobs(knobs);
    };
    // The order matters: the rank table must be in place before the player's data is fitted to it,
    // and the session notes the level that loading has set.
    UpdateGameplayDataFromKnobs(MinigamesKnobsManager::GetKnobs());
    if (currentMinigame()) Scenes::load(CurrentMinigameScene(), LoadMode::Additive);
    LoadCurrentPlayerData();
    StartMinigameSession();
}

void MinigameManager::onDestroy()
{
    // A second host, which takes itself away at once, never became the subscriber.
    if (Instance() == this || !Instance()) MinigamesKnobsManager::OnKnobsRecieved = {};
}

void MinigameManager::onPause(bool paused)
{
    if (!paused) LVGenericNotificationsManager::CancelPostAdNotification();
}

void MinigameManager::HandleHomeClicked(bool redirectToGameplay)
{
    const auto way = Bootstrapper::Instance();
    // Ignored while a scene is loading. That matters because the button can be tapped again, and
    // WayOut calls this every frame as long as no minigame is found.
    if (way && !way->IsLoadingScene) way->HandleLeaveMinigame(redirectToGameplay, CurrentMinigameScene());
}

// Returns to the last saved checkpoint and begins a new session. Subscribers are told last, so
// they find the level already reset.
void MinigameManager::HandleGameRestart()
{
    LoadCurrentPlayerData();
    StartMinigameSession();
    OnRestartMinigame();
}

// ------------------------------------------------------------------------------------------ what is played

int MinigameManager::currentMinigameIndex() const
{
    const auto way = Bootstrapper::Instance();
    // Without a bootstrapper the index comes from the preferences.
    return way ? way->CurrentMinigame() : preferences().getInt("fbg_mini");
}

const MiniGame* MinigameManager::currentMinigame() const
{
    return App::Configuration()->minigamesConfig->GetMiniGameByIndex(currentMinigameIndex());
}

// Takes a pointer to the wanted member, so one null check serves id, name, scene and pack.
static std::string textOf(const MiniGame* game, std::string MiniGame::*text)
{
    return game ? game->*text : "";
}

std::string MinigameManager::CurrentMinigameId() const { return textOf(currentMinigame(), &MiniGame::id); }
std::string MinigameManager::CurrentMinigameName() const
{
    return textOf(currentMinigame(), &MiniGame::name);
}
std::string MinigameManager::CurrentMinigameScene() const
{
    return textOf(currentMinigame(), &MiniGame::scene);
}

std::vector<std::string> MinigameManager::gameSceneNames() const
{
    return App::Configuration()->minigamesConfig->MiniGamesScenes();
}

std::string MinigameManager::coinSource(const char* format) const
{
    return formatText(format, CurrentMinigameName());
}

std::string MinigameManager::GetMainGameName() const { return App::Configuration()->appConfig->gameName; }

Picture* MinigameManager::GetMainGameAdvert() const
{
    return Picture::find(formatText("RedirectAds/{0}", App::Configuration()->appConfig->gamePathName));
}

// Gives the host only if it runs the minigame the caller expects. Otherwise the reason is logged
// and the reference is empty, so callers must test it.
Ref<MinigameManager> hostOf(const std::string& minigameId, const std::string& logName, Component* context)
{
    const auto host = MinigameManager::Instance();
    if (!host)
        logError(logName + ": No Minigame Manager", context);
    else if (host->CurrentMinigameId() != minigameId)
        logError(logName + ": Minigame Mismatch", context);
    else
        return host;
    return {};
}

int minigameLevel()
{
    const auto host = MinigameManager::Instance();
    return host ? host->GetCurrentPlayerLevel() : 0;
}

// -------------------------------------------------------------------------------------------------- ladder

// A saved rank may lie beyond a table that the server has shortened since.
const MinigameLevelRank& MinigameManager::rankAt(int index) const
{
    const auto& ranks = currentRankData.ranks;
    // With 5 ranks an index of 7 gives the rank at 4, and GetNextRank on the last rank gives that
    // same rank. The table must hold at least one rank.
    return ranks[size_t(std::clamp(index, 0, int(ranks.size()) - 1))];
}

const MinigameLevelRank& MinigameManager::GetCurrentRank() const
{
    return rankAt(currentPlayerData.rankIndex);
}
const MinigameLevelRank& MinigameManager::GetNextRank() const
{
    return rankAt(currentPlayerData.rankIndex + 1);
}

int MinigameManager::GetNextCheckpointLevel() const
{
    // Takes the first checkpoint above the one reached, which relies on the list rising. 0 means
    // that none is left in this rank.
    for (int checkpoint : GetCurrentRank().rankCheckpoints)
        if (checkpoint > currentPlayerData.checkpointLevel) return checkpoint;
    return 0;
}

int MinigameManager::GetMaximumPlayerLevel() const
{
    const MinigameLevelRank& last = currentRankData.ranks.back();
    // Checkpoints count from the start of their rank: a last rank that starts at 40 with a last
    // checkpoint of 20 ends at 60.
    return last.rankLevel + last.lastCheckpoint();
}

MinigameManager::Step MinigameManager::stepAfterWin() const
{
    // Take rank 0 from level 0 and rank 1 from level 10, each with checkpoints 5 and 10. Winning
    // level 4 gives level 5 and Checkpoint 5. Winning level 9 gives level 10, which begins rank 1:
    // RankUp, with the checkpoint back at 0. Winning level 19 gives 20, the top: also RankUp, but
    // the rank stays and the level returns to 10.
    Step step{Step::Plain, currentPlayerLevel + 1, currentPlayerData};
    const MinigameLevelRank& rank = GetCurrentRank();
    int reached = -1;
    for (int checkpoint : rank.rankCheckpoints)
        if (step.level >= rank.rankLevel + checkpoint) reached = checkpoint;
    // Between checkpoints the highest one reached is already in the player's data, so the win only
    // moves the level: at level 8 with checkpoint 5 the step stays Plain.
    if (reached < 0 || currentPlayerData.checkpointLevel >= reached) return step;

    step.progress.checkpointsReached++;
    int begun = -1;
    // Finds the last rank whose start has been reached, which relies on the ranks rising by level.
    for (int i = 0; i < int(currentRankData.ranks.size()); i++)
        if (step.level >= currentRankData.ranks[size_t(i)].rankLevel) begun = i;
    const bool atTheTop = step.level >= GetMaximumPlayerLevel();
    step.kind = currentPlayerData.rankIndex < begun || atTheTop ? Step::RankUp : Step::Checkpoint;
    step.progress.checkpointLevel = step.kind == Step::RankUp ? 0 : reached;
    if (atTheTop)
        step.level = rank.rankLevel; // the last rank is played again
    else if (step.kind == Step::RankUp)
        step.progress.rankIndex++;
    return step;
}

// A plain win moves the level in memory and returns false. At a checkpoint or a new rank the
// progress is taken over and saved before its window opens, and the result is true even if there
// is no window controller.
bool MinigameManager::HandleLevelComplete()
{
    const Step step = stepAfterWin();
    currentPlayerLevel = step.level;
    if (step.kind == Step::Plain) return false;
    currentPlayerData = step.progress;
    SaveCurrentPlayerData();
    if (const auto windows = MinigamesUIController::Instance())
        step.kind == Step::RankUp ? windows->ShowRankup() : windows->ShowCheckpoint();
    return true;
}

// Writes the coming progress to disk but leaves the host's own data as it is. HandleLevelComplete
// can therefore still work out the same step later, and the checkpoint is kept if the app closes
// in between.
void MinigameManager::saveWinAhead()
{
    if (const Step step = stepAfterWin(); step.kind != Step::Plain) save(step.progress);
}

void saveMinigameWin()
{
    if (const auto host = MinigameManager::Instance()) host->saveWinAhead();
}

bool MinigameManager::HandleLevelFailed()
{
    if (const auto windows = MinigamesUIController::Instance()) windows->ShowContinue();
    return false;
}

// -------------------------------------------------------------------------------------------------- saving

void MinigameManager::LoadCurrentPlayerData()
{
    // The call returns a reference to currentPlayerData, so fitTo corrects the member itself and
    // not a copy.
    LoadPlayerDataFrom_Prefs().fitTo(currentRankData);
    // A rank that starts at level 10 with checkpoint 5 reached resumes at level 15.
    currentPlayerLevel = GetCurrentRank().rankLevel + currentPlayerData.checkpointLevel;
}

MinigamePlayerData& MinigameManager::LoadPlayerDataFrom_Prefs()
{
    return currentPlayerData = LoadMiniGameData(CurrentMinigameId());
}

// A checkpoint is a promise: it is on disk at once.
void MinigameManager::save(const MinigamePlayerData& progress) const
{
    preferences().setText(CurrentMinigameId(), progress.toPrefs());
    preferences().flush();
}

MinigamePlayerData MinigameManager::LoadMiniGameData(const std::string& minigameId)
{
    return MinigamePlayerData::fromPrefs(minigameId);
}

void MinigameManager::UpdateGameplayDataFromKnobs(const JsonDictionary& allMinigamesKnobs)
{
    const std::string key = textOf(currentMinigame(), &MiniGame::dlcPack);
    // Knobs without this minigame change nothing: ranks and prices stay as they were.
    if (!allMinigamesKnobs.Contains(key)) {
        logWarning("MinigameManager could not find econ data for minigame " + key +
                   ". Using Default Level data.");
        return;
    }
    currentKnobsData = JsonDictionary(allMinigamesKnobs.getDictionary(key));
    const JsonDictionary econ(currentKnobsData.getDictionary("econ"));
    if (currentRankData.read(econ.getList("ranks"))) {
        const int rank = currentPlayerData.rankIndex, checkpoint = currentPlayerData.checkpointLevel;
        currentPlayerData.fitTo(currentRankData);
        // If fitting left the rank but changed the checkpoint, play goes back to the start of the
        // rank. In other cases the level in play isn't touched here.
        if (currentPlayerData.rankIndex == rank && currentPlayerData.checkpointLevel != checkpoint)
            currentPlayerLevel = GetCurrentRank().rankLevel; // it lay above the top
    }
    for (const auto& [knob, coins] : {std::pair{"cn_rwd", &checkpointReward},
                                      {"h_p", &hintCost},
                                      {"c_p", &continueCost},
                                      {"c_i", &continueIncrement}})
        if (const Decimal sent = econ.getDecimal(knob, *coins); sent >= 0) *coins = sent;
    // Called after the loop, when all four values are in place.
    pricesChanged();
    logWarning("MinigameManager loaded " + key + " level data from knobs.");
}

// ------------------------------------------------------------------------------------------------ tracking

void MinigameManager::StartMinigameSession()
{
    _session_startLevel = currentPlayerLevel;
    _session_adsWatched = 0;
    _session_startTime = Time::real();
    _session_continuePurchased = 0;
}

void MinigameManager::TrackMinigameSessionEnd()
{
    // Pays per checkpoint: 3 reached at a reward of 50 make 150.
    const Decimal reward = checkpointReward * currentPlayerData.checkpointsReached;
    PlayerProperties& counters = App::Player()->Properties();
    counters.MGPlaysCount++;
    counters.MGCoinsRewarded = counters.MGCoinsRewarded + reward;
    counters.MGAdsCount += _session_adsWatched;

    const auto way = Bootstrapper::Instance();
    // A link counts for one session only. It is marked as consumed below, so the next session of
    // the same minigame isn't reported as linked.
    const bool linked =
        way && way->DeeplinkedWhichMinigame() == currentMinigameIndex() && !way->DeeplinkConsumed();
    if (linked) way->setDeeplinkConsumed(true);
    Json properties = Json::object({
        {"Mini Game Deeplink", linked},
        {"Mini Game Name", CurrentMinigameName()},
        {"Current Rank", GetCurrentRank().rankName},
        {"Checkpoint on Start", _session_startLevel},
        {"Checkpoint on End", currentPlayerData.checkpointLevel + GetCurrentRank().rankLevel},
        {"Ads Watched", _session_adsWatched},
        {"Coin Continues Used", _session_continuePurchased},
        {"Total Time Played", float(Time::real() - _session_startTime)},
        {"Reward Coins", reward},
    });
    // Subscribers get the properties before the event is sent.
    OnInjectTracking(properties);
    TrackerManager::Instance().track("Mini Game Session", properties);
}

// ---------------------------------------------------------------------------------------------- developers

void MinigameManager::moveTo(int rankIndex, int checkpointLevel)
{
    // The rank is held inside the table, but the checkpoint is taken as given. Saving must come
    // before the restart, which reads the progress back from the preferences and would otherwise
    // undo the move.
    currentPlayerData.rankIndex = std::clamp(rankIndex, 0, int(currentRankData.ranks.size()) - 1);
    currentPlayerData.checkpointLevel = checkpointLevel;
    SaveCurrentPlayerData();
    HandleGameRestart();
}

void MinigameManager::QAHACK_IncrementCheckpoint()
{
    // Past the last checkpoint the next one is 0, so this leads back to the start of the rank.
    moveTo(currentPlayerData.rankIndex, GetNextCheckpointLevel());
}

void MinigameManager::QAHACK_DecrementCheckpoint()
{
    // Ends on the last checkpoint below the present one: with 5, 10 and 20, it goes from 20 to 10,
    // and from 5 to 0, the start of the rank.
    int before = 0;
    for (int checkpoint : GetCurrentRank().rankCheckpoints)
        if (checkpoint < currentPlayerData.checkpointLevel) before = checkpoint;
    moveTo(currentPlayerData.rankIndex, before);
}

// At either end of the ladder moveTo keeps the rank, and only the checkpoint returns to 0.
void MinigameManager::QAHACK_IncrementRank() { moveTo(currentPlayerData.rankIndex + 1, 0); }
void MinigameManager::QAHACK_DecrementRank() { moveTo(currentPlayerData.rankIndex - 1, 0); }
