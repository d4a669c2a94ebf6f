// What the manager knows of hours, days and months.
#include "daily/daily_challenge_manager.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "core/stored_date.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "player/economy/feature_locker.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

using Manager = LVDailyChallengeManager;

// Renaming one of these keys makes its old entry unreadable, and the player's progress under it is
// gone.
static const char* const todayKey = "dly_chllnge_tdy";
static const char* const monthKey = "dly_chllnge_mo";
static const char* const morningRewardKey = "dly_acc_reward";
static const char* const eveningRewardKey = "dly_acc_reward_e";

// It goes on while scenes come and go.
static const Template challengeManager{"game/shared/managers/LVDailyChallengeManager",
                                       [](SceneObject& root) { root.add<LVDailyChallengeManager>(); }};

// The order matters: the month and today are read before the rollover is checked, because
// HandleDayRollover moves today's result into the month and then empties it. PayReward comes after
// that and hands out a reward still waiting from an earlier run; the rollover leaves that amount
// alone. The server is asked last.
void Manager::InitMonoSingleton()
{
    if (!metaGame().DailyChallengeSupported()) return;
    Scenes::loaded().add(*this, &Manager::RequestDataInLobby);
    for (const char* name : {"OnServerResponded", "OnNetworkConnectivityResponse", "OnLocalize"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    if (!contains(App::Configuration()->appConfig->facebook_permissions, "user_friends"))
        logError("AppConfig: \"user_friends\" is not included in Facebook permissions. That permission is "
                 "neccessary "
                 "for partner challenge.");
    RetrievePlayerProgressMonth();
    RetrievePlayerProgressToday();
    CheckAndHandleRollover();
    PayReward();
    RequestChallengeData(false);
}

void Manager::receivers(Receivers& on)
{
    on("OnServerResponded", &Manager::OnServerResponded);
    on("OnNetworkConnectivityResponse", &Manager::RequestMissingData);
    on("OnLocalize", &Manager::RequestMissingData);
}

// ----------------------------------------------------------------------------------------------- the hours

static int hourNow() { return DateTimeCheat::Now().hour(); }

bool Manager::MorningChallengeAvailableNow()
{
    return hourNow() >= MORNING_MIN_HOUR && hourNow() < MORNING_MAX_HOUR;
}
bool Manager::EveningChallengeAvailableNow() { return hourNow() >= EVENING_MIN_HOUR; }
bool Manager::MorningUpcoming() { return hourNow() < MORNING_MIN_HOUR; }
bool Manager::EveningUpcoming() { return hourNow() < EVENING_MIN_HOUR; }
bool Manager::MorningAvailableOrUpcoming() { return hourNow() < MORNING_MAX_HOUR; }

// The hour is looked at only here, when a stage starts. A stage begun at 12:59 therefore stays a
// morning one after 13:00, and at 14:00 a start leaves both flags false. As the hours don't
// overlap, at most one flag gets set.
void Manager::setPlayingChallenge(bool now)
{
    PlayingMorning = now && MorningChallengeAvailableNow();
    PlayingEvening = now && EveningChallengeAvailableNow();
}

bool Manager::FeatureAvailable()
{
    return metaGame().DailyChallengeSupported() &&
           FeatureLocker::IsFeatureUnlocked(FeatureLocker::FeatureNames::DAILY_CHALLENGES) &&
           CurrentLanguageSupported();
}

bool Manager::CurrentLanguageSupported()
{
    const auto* texts = Localization::instance();
    return !texts || texts->currentLanguage() != "es";
}

// ----------------------------------------------------------------------------------------------- the tiers

static const DailyChallengeTier* given(const std::optional<DailyChallengeTier>& tier)
{
    return tier ? &*tier : nullptr;
}

// Between 13 and 17 o'clock this already gives the evening's tier, though no challenge is open
// then. It is null if the economy has none for that half, so callers have to check.
const DailyChallengeTier* Manager::GetCurrentTier()
{
    const GameEcon& economy = App::getGameEcon();
    return given(MorningAvailableOrUpcoming() ? economy.morningChallenge : economy.eveningChallenge);
}

int Manager::GetLastFinishedTierIndex()
{
    return AnyChallengeAvailable() ? std::max(0, GetCurrentChallengeIndex() - 1) : -1;
}

const DailyChallengeTier* Manager::GetLastFinishedTier()
{
    if (!AnyChallengeAvailable()) return nullptr;
    const GameEcon& economy = App::getGameEcon();
    const auto& tiers =
        MorningChallengeAvailableNow() ? economy.morningChallenges : economy.eveningChallenges;
    const auto found = tiers.find(GetLastFinishedTierIndex());
    return found == tiers.end() ? nullptr : given(found->second);
}

// --------------------------------------------------------------------------------------------------- today

int Manager::GetCurrentChallengeIndex()
{
    const auto manager = Instance();
    if (!manager || !AnyChallengeAvailable()) return -1;
    auto& stages =
        MorningChallengeAvailableNow() ? manager->TodaysProgress.m_prog : manager->TodaysProgress.e_prog;
    // Asking for the index opens the first stage of the period: an empty list gets one entry, so
    // the result is 0 and not -1. The entry is stored only with the next SavePlayerProgressToday.
    if (stages.empty()) stages.emplace_back();
    return static_cast<int>(stages.size()) - 1;
}

ChallengeLevelProgress* Manager::GetCurrentChallengeLevelProgress()
{
    // An index of 0 or more proves that the manager exists, a challenge is open and its list has
    // an entry; the lines below rely on all three. The pointer goes stale when the list grows or
    // is replaced.
    if (GetCurrentChallengeIndex() < 0) return nullptr;
    DailyChallengeProgress& today = Instance()->TodaysProgress;
    return &(MorningChallengeAvailableNow() ? today.m_prog : today.e_prog).back();
}

const std::vector<std::string>* Manager::GetCurrentLevelFoundProgress()
{
    const auto* stage = GetCurrentChallengeLevelProgress();
    return stage ? &stage->found : nullptr;
}

bool Manager::CurrentChallengeComplete()
{
    const auto* stage = GetCurrentChallengeLevelProgress();
    return stage && stage->done;
}

const GameLevel* Manager::GetCurrentLevel()
{
    const int index = GetCurrentChallengeIndex();
    if (index < 0) return nullptr;
    const DailyChallengeProgress& today = Instance()->TodaysProgress;
    const auto& levels = MorningChallengeAvailableNow() ? today.m_levelSet : today.e_levelSet;
    return levels && index < static_cast<int>(levels->size()) ? &(*levels)[static_cast<size_t>(index)]
                                                              : nullptr;
}

SimpleDayProgress Manager::ConvertToSimplified(const DailyChallengeProgress& progress)
{
    // The size is compared first, so that back() is never called on an empty list.
    const auto done = [](const auto& stages) { return stages.size() == stage_count && stages.back().done; };
    return {done(progress.m_prog), done(progress.e_prog)};
}

// The stages of the letter wheel are never marked done, so that they can be played again for more stars:
// their completion is noted in the flags alone.
SimpleDayProgress Manager::GetSimpleTodaysProgress() const
{
    const SimpleDayProgress stages = ConvertToSimplified(TodaysProgress);
    return {stages.m_finished || MorningDailyChallengeFinished(),
            stages.e_finished || EveningDailyChallengeFinished()};
}

// A share is due when the player has all three stars, the partner has finished the same half and
// it wasn't collected yet. The morning's can be had until 17 o'clock, the evening's from 17 on
// and, past midnight, until 6. Before 6 both may hold, and PayReward then marks the evening's.
bool Manager::isPartnerShareDue(bool morning) const
{
    if (!partner) return false;
    if (morning)
        return EveningUpcoming() && IsMorningChallengePerfectCompletion() && partner->finished_morning &&
               !partner->rewarded_morning;
    return (EveningChallengeAvailableNow() || MorningUpcoming()) && IsEveningChallengePerfectCompletion() &&
           partner->finished_evening && !partner->rewarded_evening;
}

bool Manager::IsPartnerCompletionSuccess() const
{
    return isPartnerShareDue(true) || isPartnerShareDue(false);
}

void Manager::SavePlayerProgressToday()
{
    // A record without a date is stamped with the current day at its first save; one that has a
    // date keeps it, even past midnight.
    if (TodaysProgress.oa_date == 0) TodaysProgress.oa_date = DateTimeCheat::Today().serialDays();
    preferences().setText(todayKey, toJson(TodaysProgress).write());
    preferences().setText(morningRewardKey, toText(accumulatedReward_m));
    preferences().setText(eveningRewardKey, toText(accumulatedReward_e));
    preferences().flush();
}

template <class T> static T stored(const char* key)
{
    // A missing or unreadable entry is read as an empty object, so damaged data leads to an empty
    // record instead of an error.
    T record;
    fromJson(Json::parse(preferences().getText(key, "{}")).value_or(Json::object()), record);
    return record;
}

void Manager::RetrievePlayerProgressToday()
{
    accumulatedReward_m = Decimal::parse(preferences().getText(morningRewardKey, "0")).value_or(0);
    accumulatedReward_e = Decimal::parse(preferences().getText(eveningRewardKey, "0")).value_or(0);
    TodaysProgress = stored<DailyChallengeProgress>(todayKey);
}

void Manager::ResetTodaysProgress()
{
    DailyChallengePartner::ResetRewards();
    TodaysProgress = {};
    accumulatedReward_m = accumulatedReward_e = 0;
    SavePlayerProgressToday();
}

// ----------------------------------------------------------------------------------------------- the month

void Manager::RetrievePlayerProgressMonth()
{
    MonthHistory = stored<std::map<double, SimpleDayProgress>>(monthKey);
}

void Manager::SavePlayerProgressMonth()
{
    preferences().setText(monthKey, toJson(MonthHistory).write());
    preferences().flush();
}

std::optional<SimpleDayProgress> Manager::GetDayProgress(int day, int month, int year) const
{
    const DateTime date(year, month, day);
    // Today isn't in MonthHistory until HandleDayRollover puts it there, so it is answered from
    // the live progress. With nothing finished yet it gives nullopt, like a day without an entry.
    if (date == DateTimeCheat::Today()) {
        const SimpleDayProgress today = GetSimpleTodaysProgress();
        return today.finishedAnyChallenge() ? std::optional(today) : std::nullopt;
    }
    const auto found = MonthHistory.find(date.serialDays());
    return found == MonthHistory.end() ? std::nullopt : std::optional(found->second);
}

int Manager::GetTotalChallengesAchievedForMonth(bool getSuns, bool getMoons) const
{
    // A day counts up to two, one for its sun and one for its moon, as far as they are asked for.
    // With the morning done today and two full days earlier in this month, both flags give 1 + 2 +
    // 2 = 5.
    const auto count = [&](const SimpleDayProgress& day) {
        return (getSuns && day.m_finished ? 1 : 0) + (getMoons && day.e_finished ? 1 : 0);
    };
    const DateTime today = DateTimeCheat::Today();
    int total = count(GetSimpleTodaysProgress());
    for (const auto& [date, progress] : MonthHistory) {
        const DateTime day = DateTime::fromSerialDays(date);
        // HandleDayRollover adds days and takes none out, so those of other months have to be
        // skipped here, and the same month of another year too.
        if (day.year() == today.year() && day.month() == today.month()) total += count(progress);
    }
    return total;
}

// ----------------------------------------------------------------------------------------------- questions

std::vector<ZooTileInfo> Manager::GetAllZooTileInfo()
{
    std::vector<ZooTileInfo> tiles;
    for (const auto& [index, tier] : App::getGameEcon().zooTileTier) {
        const std::string* fact = ZooTileFunFacts::of(tier.animalName);
        tiles.push_back(
            {index, tier.animalName, tier.requiredStars,
             fact ? Localization::Localize(toLower(tier.animalName) + "_funfact", *fact) : "YO GHOST"});
    }
    return tiles;
}

std::string Manager::GetLocMorningChallenge()
{
    return Localization::Localize("morning_challenge_upper", "MORNING CHALLENGE");
}
std::string Manager::GetLocEveningChallenge()
{
    return Localization::Localize("evening_challenge_upper", "EVENING CHALLENGE");
}

std::string Manager::GetStageForTracking()
{
    // While no challenge is open the result is "?_-1".
    const char* period = EveningChallengeAvailableNow()   ? EVENING
                         : MorningChallengeAvailableNow() ? MORNING
                                                          : "?";
    return formatText("{0}_{1}", period, GetCurrentChallengeIndex());
}

std::string Manager::GetLevelForTracking()
{
    const auto manager = Instance();
    if (!manager) return {};
    std::string longest;
    for (const std::string& answer : split(manager->GetCurrentStarLevel().answers, "|"))
        if (letterCount(answer) >= letterCount(longest)) longest = answer;
    return longest;
}

// ------------------------------------------------------------------------------------ new days and periods

// After a stage the popup opens over its board, and from there every way leads to a new scene.
static bool showsChallengePopup()
{
    const auto windows = LVWindowManager::Instance();
    return windows && windows->ShowingWindow<LVDailyChallengeV2Popup>();
}

bool Manager::isBetweenStages()
{
    return metaGame().getActiveSceneType() == SceneType::Lobby || showsChallengePopup();
}

// All three checks are needed. At 17 o'clock a morning stage fails the last one, as "m" differs
// from "e"; on the next morning the letters agree again and only the day tells them apart.
bool Manager::StageIsOfOpenChallenge()
{
    return AnyChallengeAvailable() && !CheckDayRollover() && !IsChallengeDifferent();
}

void Manager::CheckAndHandleRollover()
{
    const bool onTheWayIn =
        currentRequestCallback && !PlayingChallenge(); // from the menu of an ordinary level
    if (!isBetweenStages() && !onTheWayIn) return;
    // Noted even when nothing has changed, as onFrame compares with it and would otherwise come
    // back on every frame.
    periodOfData = beginOfPeriod();
    // The day goes first, because its handling sets the last played challenge to the current one
    // and so covers a switch as well.
    if (CheckDayRollover())
        HandleDayRollover();
    else if (CheckChallengeSwitch())
        HandleChallengeSwitch();
}

// Tomorrow may have been played before the clock was set back, but no later day.
bool Manager::CheckDayRollover()
{
    DateTime played = DateTime::fromSerialDays(OA_Date());
    const DateTime today = DateTimeCheat::Today();
    return putDateRight(played, TimeSpan::days(1), today) || today > played;
}

// Midnight, or the hour at which the last challenge opened.
DateTime Manager::beginOfPeriod()
{
    // At 3 o'clock this is 0:00, at 14 it is 6:00 and at 20 it is 17:00. The closing at 13 begins
    // no period, so nothing is reset then.
    const int hour = MorningUpcoming() ? 0 : EveningUpcoming() ? MORNING_MIN_HOUR : EVENING_MIN_HOUR;
    return DateTimeCheat::Today() + TimeSpan::hours(hour);
}

// A player may stay between two stages, or put the app away there, until the evening or the next day has
// begun.
void Manager::onFrame()
{
    if (!dataReady && !showsChallengePopup()) return; // the reply that is to come will look
    if (periodOfData == beginOfPeriod() || !isBetweenStages()) return;
    CheckAndHandleRollover();
    NotificationCenter::DefaultCenter().PostNotification(this, DAILY_CHALLENGE_DATA_UPDATE);
    // Both flags drop before the new request, since what they say belongs to the old period. With
    // dataReady false the first check above holds this method back until a reply has come, unless
    // the popup is open.
    dataReady = isRequesting = false;
    RequestChallengeData(false);
}

void Manager::HandleDayRollover()
{
    const Preferences::Together atOnce(preferences());
    // The result has to be filed first, and under the old date: the calls below overwrite OA_Date,
    // the finished flags and today's stages, from which it is made. A day with nothing finished
    // leaves no entry.
    if (const SimpleDayProgress before = GetSimpleTodaysProgress(); before.finishedAnyChallenge()) {
        MonthHistory[OA_Date()] = before;
        SavePlayerProgressMonth();
    }
    partner.reset();
    setOA_Date(DateTimeCheat::Today().serialDays());
    ResetProgressUponDayRollover();
    ResetTodaysProgress();
}

void Manager::ResetProgressUponDayRollover()
{
    setMorningDailyChallengeFinished(false);
    setEveningDailyChallengeFinished(false);
    // -1 marks a day without a stage yet; PlayLevel turns it into level 0.
    setCurrentLevelIndex(-1);
    setCurrentPoints(0);
    setCurrentStars(0);
    setMorningStars(0);
    setEveningStars(0);
    setDailyChallengeFinished(false);
    setDailyChallengeInProgress(false);
    setProgressDefinitionsIndex(0);
    setMorningLevelData("");
    setEveningLevelData("");
    allLevels.clear();
    // Before 6 o'clock this notes "e", since GetCurrentChallenge knows no third value. The opening
    // at 6 then still counts as a switch.
    setLastPlayedDailyChallenge(GetCurrentChallenge());
}

// The morning's stars and finished flag stay, because the partner's share and the month's suns are
// read from them. The last played challenge isn't changed either: until LoadLevel does so,
// StageIsOfOpenChallenge is false and no retry of the old stage can be bought.
void Manager::HandleChallengeSwitch()
{
    // Past the end of the list: with 3 levels it is 4. What counts for PlayLevel is that it isn't
    // -1, so the next stage takes its index from GetRetryLevelIndex.
    setCurrentLevelIndex(static_cast<int>(allLevels.size()) + 1);
    setDailyChallengeFinished(false);
    setDailyChallengeInProgress(false);
    setChallengeRetried(false);
    setCurrentPoints(0);
    setCurrentStars(0);
}
