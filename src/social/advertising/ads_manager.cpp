/*
 * Answers whether banners, full-screen ads and reward videos may appear. ReadFromKnobs() lays the
 * server's settings over the present ones, and the checks combine them with the player's level and
 * purchases and with two ad-free periods: one earned by purchases and kept in the player's
 * properties, one earned by watched videos and kept in CPlayerPrefs. A start level in the
 * preferences holds ads back for some further levels. Two checks also write: enabled() clears a
 * start level that has run out, and InterstitialContextEnabled() starts the wait for the next ad,
 * so asking them has an effect.
 */
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "server/sync/knobs_model.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/review.h"

#include <algorithm>

static constexpr const char* ADS_WATCHED_COUNT_PREF = "lv_ads_watched_count";
static constexpr const char* ADS_WATCHED_COOLDOWN_PREF = "lv_ads_watched_cooldown";
static constexpr int ADS_UNLOCK_LVL = 25; // where the server names a level and leaves it empty
static constexpr const char* startLevel = "no_ads_start_lvl";

// ------------------------------------------------------------------------------------------------ settings

std::string AdConfig::ToString() const
{
    Json contexts = Json::array();
    for (const InterstitialContext context : AllowedContext) contexts.add(toText(context));
    return formatText("[AdConfig] Enabled: {0}, UnlockLevel: {1}, Seconds: {2}, AllowedContext: {3}", Enabled,
                      UnlockLevel, InterstitialSeconds, contexts.write());
}

// What can't be read keeps its value.
static void readLevel(const Json& section, AdConfig& kind)
{
    // A level that is present but null means 25, and the read below leaves that standing. A
    // missing level keeps the value it had.
    if (section.contains("level") && section["level"].isNull()) kind.UnlockLevel = ADS_UNLOCK_LVL;
    section["level"].read(kind.UnlockLevel);
}

static void readKind(const Json& section, AdConfig& kind)
{
    section["enabled"].read(kind.Enabled);
    readLevel(section, kind);
}

void AdsManager::ReadFromKnobs()
{
    const Json knobs = KnobsModel::GetDynamicKnob("ad_display");
    // With fewer than two entries the knob counts as no answer, and every setting stays as it was.
    if (knobs.size() < 2) return;
    knobs["android_playerLevel_gotw"].read(playerLevel_gotd);
    knobs["android_non_clicker_threshold"].read(nonClickerThreshold);
    readKind(knobs["banner_ads"], bannerConfig);
    if (const Json& section = knobs["interstitial_ads"]; section.isObject()) {
        const Json& afterLevels = section["on_level"];
        readLevel(afterLevels, interstitialConfig);
        afterLevels["seconds"].read(interstitialConfig.InterstitialSeconds);
        // The list is built anew, so a second reading can't add a context twice. A switch without
        // a readable value counts as on. Without the whole section the old list stays.
        interstitialConfig.AllowedContext.clear();
        for (const auto& [allowed, context] :
             {std::pair(&section["on_quit"], InterstitialContext::OnAppQuit),
              std::pair(&section["on_minimize"], InterstitialContext::OnMinimize),
              std::pair(&afterLevels["enabled"], InterstitialContext::OnLevelComplete)})
            if (allowed->toBool(true)) interstitialConfig.AllowedContext.push_back(context);
    }
    readKind(knobs["video_ads"], videoConfig);
    knobs["x_nw_p"].read(App::Player()->adExcludedNetworkPurchaser);
    knobs["android_app_rating_level"].read(LVReviewManager::ReviewPopupLevel);
}

// --------------------------------------------------------------------------------------------------- rules

bool AdsManager::VideoAdsAllowed()
{
    // Without a server handler videos are allowed. Purchases play no part here, so a player who
    // has removed ads can still watch for a reward.
    const auto server = ServerHandler::Instance();
    return !server || server->AllowServerConnection();
}

bool AdsManager::AdsAllowed() { return !App::Player()->RemovedAds() && VideoAdsAllowed(); }

bool AdsManager::AdsCanShow()
{
    // Adds the passing reasons to the lasting ones in AdsAllowed(): both ad-free periods, the
    // excluded purchaser and a consent that is still to be asked. enabled() doesn't look at these.
    return AdsAllowed() && !isInPurchaseCooldown() && !isInVideoCooldown() &&
           !App::Player()->networkPurchaserExcludedFromAds() &&
           !App::Player()->Properties().ShouldShowGdprConsent();
}

bool AdsManager::AdsAllowedByScene() { return metaGame().AdsAllowedByScene(); }

bool AdsManager::enabled(const AdConfig& kind)
{
    if (!AdsAllowed() || !kind.Enabled || metaGame().PlayerLevel() < kind.UnlockLevel) return false;
    // A negative start level means that no pause is running. With a start of 30 and a duration of
    // 3, levels 30 to 32 have no ads; at 33 the mark is set back to -1 and ads return.
    const int start = noAdsStartLevel();
    if (start < 0) return true;
    if (App::Player()->level() < start + App::getGameEcon().postLevelAdsControl_duration) return false;
    setNoAdsStartLevel(-1);
    return true;
}

bool AdsManager::InterstitialContextEnabled(InterstitialContext context)
{
    if (!InterstitialEnabled() || !std::ranges::count(interstitialConfig.AllowedContext, context) ||
        SpeedChallengeHandler::PlayingSpeedChallenge())
        return false;
    // Only the ad after a level has to keep a distance in time. Quitting and minimizing pass
    // without touching the clock.
    if (context != InterstitialContext::OnLevelComplete) return true;
    const DateTime now = ServerHandler::ServerTime();
    if ((now - interstitialConfig.LastInterstitial).totalSeconds() < interstitialConfig.InterstitialSeconds)
        return false;
    // The wait counts from the moment this method says yes. With 120 seconds set, a question 119
    // seconds later is refused, and a refusal doesn't prolong the wait.
    interstitialConfig.LastInterstitial = now;
    return true;
}

bool AdsManager::VideoAllowedAndUnlocked()
{
    return VideoAdsAllowed() && metaGame().PlayerLevel() >= videoConfig.UnlockLevel;
}

bool AdsManager::AnyAdsLevelReached()
{
    // The lower of the two levels decides: with 25 for full-screen ads and 40 for banners, this is
    // true from 25.
    return metaGame().PlayerLevel() >= std::min(interstitialConfig.UnlockLevel, bannerConfig.UnlockLevel);
}

bool AdsManager::AdsControlEnabled()
{
    return metaGame().supportAdsControl() && AdsAllowed() && AnyAdsLevelReached();
}

bool AdsManager::ShowAdsControlButtons(bool fromSettings)
{
    if (!AdsControlEnabled() || isInPurchaseCooldown() || App::Player()->networkPurchaserExcludedFromAds())
        return false;
    const GameEcon& economy = App::getGameEcon();
    const int level = App::Player()->level();
    // The settings ask for the popup's own level. Elsewhere the button has an upper limit instead,
    // which is itself still included, and -1 lifts that limit.
    return fromSettings
               ? GameEcon::IsEnabledAndLevelMet(level, economy.adsControlPopupLevel)
               : economy.adsControlButtonLevel_max == -1 || level <= economy.adsControlButtonLevel_max;
}

int AdsManager::noAdsStartLevel() { return preferences().getInt(startLevel, -1); }
void AdsManager::setNoAdsStartLevel(int level) { preferences().setInt(startLevel, level); }

// ---------------------------------------------------------------------------------------- after a purchase

DateTime AdsManager::LastPurchaseCooldownEnd() { return App::Player()->Properties().NoAdsEndTime; }

// The end itself is no longer part of the period, as the comparison is strict.
bool AdsManager::isInPurchaseCooldown() { return LastPurchaseCooldownEnd() > ServerHandler::ServerTime(); }

void AdsManager::HandlePurchase()
{
    // Counting from the later of the two moments lets purchases add up. With a CooldownMonths of 1
    // and an end on 10 March, a purchase on 1 March moves the end to 10 April; after the end has
    // passed, the month counts from now.
    const DateTime from = std::max(LastPurchaseCooldownEnd(), ServerHandler::ServerTime());
    App::Player()->Properties().NoAdsEndTime = from.addMonths(CooldownMonths);
}

void AdsManager::AddPurchaseCooldownFromVersionUpdate()
{
    // The end is reckoned from the last purchase and replaces the stored one instead of extending
    // it, so a repeated call gives the same date. An end that has already passed is not written.
    const DateTime end = App::Player()->last_purchase.addMonths(CooldownMonths);
    if (end > ServerHandler::ServerTime()) App::Player()->Properties().NoAdsEndTime = end;
}

// -------------------------------------------------------------------------------------- for watched videos

DateTime AdsManager::AdsCooldownEnd()
{
    // Missing or unreadable text gives a default DateTime, not an error.
    return DateTime::parse(CPlayerPrefs::GetString(ADS_WATCHED_COOLDOWN_PREF)).value_or(DateTime());
}

void AdsManager::setAdsWatchedCooldownEnd(DateTime end)
{
    CPlayerPrefs::SetString(ADS_WATCHED_COOLDOWN_PREF, toText(end));
}

bool AdsManager::isInVideoCooldown() { return AdsCooldownEnd() > ServerHandler::ServerTime(); }

int AdsManager::AdsWatched() { return CPlayerPrefs::GetInt(ADS_WATCHED_COUNT_PREF); }

void AdsManager::setAdsWatched(int count)
{
    // The argument is the new total, not an increment. If RequiredVideos were 3, totals 1 and 2
    // would just be stored, while 3 stores 0 and adds CooldownHours to whatever ad-free time is
    // left.
    if (count >= RequiredVideos) {
        count = 0;
        setAdsWatchedCooldownEnd(
            std::max(AdsCooldownEnd(), ServerHandler::ServerTime()).addHours(CooldownHours));
        TrackerManager::Instance().track(Events::ADS_DISABLED_REW);
    }
    CPlayerPrefs::SetInt(ADS_WATCHED_COUNT_PREF, count);
    // Saved once at the end, so that the count and a new cooldown end are written out together.
    CPlayerPrefs::Save();
}

void AdsManager::AddAdsWatchedFromVersionUpdate()
{
    // Adds to the time left as setAdsWatched() does, but by months where that adds hours.
    setAdsWatchedCooldownEnd(
        std::max(AdsCooldownEnd(), ServerHandler::ServerTime()).addMonths(CooldownMonths));
}

void AdsManager::HackResetAdsWatchedCoolDown()
{
    // Does nothing unless a cooldown is running; otherwise it then ends five minutes from now.
    if (isInVideoCooldown()) setAdsWatchedCooldownEnd(ServerHandler::ServerTime().addMinutes(5));
}
