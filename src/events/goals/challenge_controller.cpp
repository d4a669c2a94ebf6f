#include "events/goals/challenge_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/storage/preferences.h"
#include "events/goals/goals_flyout.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

using Type = ChallengeType;

static constexpr const char* reminderKey = "lastChallengeReminder";

static MetaGameBehavior& edition() { return App::getBehavior().metaGameBehavior(); }

static bool inOrdinaryLevel()
{
    return edition().getActiveSceneType() == SceneType::Game && !LVDailyChallengeManager::PlayingChallenge();
}

void LVChallengeController::onCreate()
{
    onAnyChallengeProgress.add(*this, &LVChallengeController::OnProgress);
    init();
}

// --------------------------------------------------------------------------------------------------- state

void LVChallengeController::init()
{
    if (initialized) return;
    readTuning();
    const Json saved = Json::parse(App::Player()->challengeData).value_or(Json());
    for (const Json& each : saved.items()) {
        if (auto task = ChallengeTask::deserialize(each); task && !getChallenge(task->id))
            taskList.push_back(*task);
        else
            logWarning("A saved goal can't be read: " + each.write());
    }
    initialized = true;
    addNewTasks(); // those that are missing
}

void LVChallengeController::addNewTasks()
{
    for (const Type kind :
         {Type::CollectSecondaryCurrency, Type::DailyChallenge, Type::ExtraWords, Type::UseAnyHint})
        if (!getChallenge(static_cast<int>(kind)))
            taskList.push_back({static_cast<int>(kind), kind, 0, goalKnobData[kind].init});
    storeData();
}

void LVChallengeController::storeData()
{
    if (!initialized || !featureEnabled()) return;
    Json list = Json::array();
    for (const ChallengeTask& task : taskList) list.add(task.serialize());
    App::Player()->challengeData = list.write();
}

// A present value that is no number counts as 0.
static void readNumber(const Json& value, int& into, const char* complaint)
{
    if (!value.isNull() && value.read(into)) return;
    logLine(complaint);
    if (!value.isNull()) into = 0;
}

void LVChallengeController::readTuning()
{
    if (gotKnobs) return;
    gotKnobs = true;
    const GameEcon& economy = App::getGameEcon();
    const Json& section = economy.goalsHashes;
    if (!section.isObject()) return;
    const Json& goals = section["goals"];
    if (goals.isNull())
        logLine("no goal data found in challenge knobs");
    else if (!goals.isObject())
        logLine("Error Parsing all goal knobs, defaulting to econ values");
    static constexpr std::pair<const char*, Type> kinds[] = {
        {"hnts", Type::UseAnyHint}, {"apls", Type::CollectSecondaryCurrency}, {"dc", Type::DailyChallenge}};
    for (const auto& [key, kind] : kinds) {
        if (!goals.contains(key)) continue;
        Tuning given{};
        const Json& each = goals[key];
        if (each["inc"].read(given.inc) && each["init"].read(given.init) && each["max"].read(given.max) &&
            given.init > 0 && given.max > 0)
            goalKnobData[kind] = given;
        else
            logLine("Challenge Knobs not set properly for challenge " + toText(kind));
    }
    goalKnobData[Type::ExtraWords] = {std::max(1, economy.InitialExtraWordsReq), economy.ExtraWordsIncrement,
                                      std::max(1, economy.ExtraWordsMaxReq)};
    readNumber(section["rew"], challengeReward, "unable to parse goal reward value");
    readNumber(section["lvl"], unlockLevel, "unable to parse goal unlock level");
    readNumber(section["fly_frq"], flyoutFrequency, "unable to parse goal flyout frequency");
}

// ------------------------------------------------------------------------------------------------ progress

void LVChallengeController::gainProgress(Type kind, const Decimal& amount)
{
    if (!featureEnabled() || App::Player()->level() < unlockLevel) return;
    for (ChallengeTask& task : taskList) {
        if (task.subject != kind) continue;
        task.gainProgress(amount);
        storeData(); // the controller goes with its scene, and the next one knows only the record
        App::Player()->SaveState(); // what the progress has cost is on the disk already
        onAnyChallengeProgress(task.progress == task.target, kind);
    }
}

static void showFlyout(void (LVChallengeFlyout::*form)())
{
    const auto windows = LVWindowManager::Instance();
    if (const auto flyout = windows ? windows->ShowUGUIMonolith<LVChallengeFlyout>() : nullptr)
        (flyout.get()->*form)();
}

void LVChallengeController::OnProgress(bool completed, Type)
{
    if (featureEnabled() && completed && inOrdinaryLevel())
        showFlyout(&LVChallengeFlyout::PlayCompleteFlyout);
}

void LVChallengeController::CheckSceneLoading()
{
    if (!featureEnabled()) return;
    storeData();
    const int level = App::Player()->level();
    if (level < unlockLevel || !inOrdinaryLevel()) return;
    if (std::any_of(taskList.begin(), taskList.end(), [](const auto& task) { return task.isComplete(); })) {
        showFlyout(&LVChallengeFlyout::PlayCompleteFlyout);
        CPlayerPrefs::SetInt(reminderKey, level);
    } else if (shouldShowProgressPopup()) {
        showFlyout(&LVChallengeFlyout::PlayProgressFlyout);
    }
}

bool LVChallengeController::shouldShowProgressPopup()
{
    const int level = App::Player()->level();
    if (!edition().supportsChallengeFLyout() || level < unlockLevel ||
        level < CPlayerPrefs::GetInt(reminderKey) + flyoutFrequency)
        return false;
    CPlayerPrefs::SetInt(reminderKey, level);
    return true;
}

// ------------------------------------------------------------------------------------------------- collect

bool LVChallengeController::TryCompleteChallenge(Type kind)
{
    ChallengeTask* task = find(static_cast<int>(kind));
    if (!task || !task->isComplete()) return false;
    const auto tuning = goalKnobData.find(kind);
    if (tuning == goalKnobData.end()) {
        logLine("no knob data for " + toText(kind) + ", can't collect");
        return false;
    }
    PlayerProperties& record = App::Player()->Properties();
    int& collected = kind == Type::ExtraWords                 ? record.GoalExtraWords
                     : kind == Type::CollectSecondaryCurrency ? record.GoalGoldenCurrency
                     : kind == Type::UseAnyHint               ? record.GoalUseHints
                                                              : record.GoalDailyChallenge;
    collected++;
    task->Complete(tuning->second.inc, tuning->second.max);
    storeData();
    const Preferences::Together goalAndCoins(preferences());
    App::Player()->SaveState(); // coins alone save only a part of the record
    App::Player()->AddCredits(challengeReward, getChallengeTrackingID(kind));
    return true;
}

std::string LVChallengeController::getChallengeTrackingID(Type kind)
{
    return kind == Type::ExtraWords                 ? "Extra Words"
           : kind == Type::CollectSecondaryCurrency ? "Golden Currency Goal"
           : kind == Type::UseAnyHint               ? "Use Hints Goal"
                                                    : "Daily Challenge Goal";
}

// ----------------------------------------------------------------------------------------------- questions

ChallengeTask* LVChallengeController::find(int id)
{
    const auto found =
        std::find_if(taskList.begin(), taskList.end(), [=](const auto& task) { return task.id == id; });
    return found == taskList.end() ? nullptr : &*found;
}

std::vector<ChallengeTask> LVChallengeController::openTasks() const
{
    std::vector<ChallengeTask> open = taskList;
    std::erase_if(open, [](const ChallengeTask& task) {
        return task.subject == Type::DailyChallenge && !task.isComplete() &&
               !LVDailyChallengeManager::CurrentLanguageSupported();
    });
    return open;
}

const ChallengeTask* LVChallengeController::getChallenge(int id) const
{
    return const_cast<LVChallengeController*>(this)->find(id);
}

float LVChallengeController::getChallengePercent(int id) const
{
    const auto* task = getChallenge(id);
    return task ? task->getPercent() : 0;
}

bool LVChallengeController::isChallengeComplete(int id) const
{
    const auto* task = getChallenge(id);
    return task && task->isComplete();
}

// --------------------------------------------------------------------------------------------- for testers

void LVChallengeController::CompleteChallenge(int id)
{
    if (auto* task = find(id)) task->progress += task->target;
}

void LVChallengeController::debugMakeComplete(int id)
{
    if (auto* task = find(id)) task->progress = std::max(task->progress, task->target);
}

void LVChallengeController::clearProgress(Type kind)
{
    for (ChallengeTask& task : taskList)
        if (task.subject == kind) task.reset();
}

void LVChallengeController::removeChallenge(int id)
{
    std::erase_if(taskList, [=](const auto& task) { return task.id == id; });
}

void LVChallengeController::resetData()
{
    preferences().remove("ChallengeTrackerData");
    taskList.clear();
    initialized = false;
    init();
}
