/*
 * Chooses a game to recommend and keeps track of whether the last one was followed.
 * isAvailableAndMustShow checks the day's limit and the fetched list, then
 * CheckAvailableAndPrepare judges the previous recommendation, picks a new one and stores it in
 * the preferences, so that it can be judged after a restart. The window reads the public fields
 * and calls JustShown, which starts the next wait. The dates, the count of ignored recommendations
 * and the install marks live in the player.
 */
#include "levels/promotion/game_of_the_day.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/company_devices.h"
#include "core/stored_date.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/advertising/installed_apps_plugin.h"

static const TimeSpan longestPause = TimeSpan::days(21); // after recommendations that nobody followed

// Trimmed here, so that the same name serves as the key in PromotedGames and in comparisons.
static std::string packageOf(const Json& promo) { return trim(promo["package_name"].toText()); }

// The stored mark counts as well as the device's answer, so a game that was marked as installed
// and later removed isn't recommended again.
static bool hasPlayed(const std::string& package)
{
    const auto& known = App::Player()->PromotedGames;
    const auto entry = known.find(package);
    return InstalledAppsPlugin::IsInstalled(package) ||
           (entry != known.end() && entry->second == GameOfTheDay::INSTALLED);
}

void GameOfTheDay::InitMonoSingleton()
{
    // The list is refreshed as scenes load; until it has been fetched, isAvailableAndMustShow says
    // no.
    SceneDictator::Instance()->OnSceneLoaded.add(*this,
                                                 [](SceneType) { InstalledAppsPlugin::UpdatePromos(); });
}

bool GameOfTheDay::canShow() const
{
    DateTime& shown = App::Player()->Properties().GOTDLastShownTime;
    putDateRight(shown);
    // Strictly more than 24 hours: shown at 10:00, it is due again just after 10:00 the next day.
    return DateTimeCheat::UtcNow() > shown + TimeSpan::hours(24);
}

bool GameOfTheDay::isAvailableAndMustShow()
{
    if (!canShow() || !InstalledAppsPlugin::Fetched()) return false;
    // Nobody can have followed a recommendation that still waits behind other windows.
    if (!waitsForItsTurn) CheckAvailableAndPrepare(InstalledAppsPlugin::NetworkPromos());
    // Once a game is chosen the answer stays true without a new choice until JustShown clears the
    // flag, provided canShow and Fetched still agree.
    return waitsForItsTurn = _isAvailable;
}

void GameOfTheDay::CheckAvailableAndPrepare(const std::vector<Json>& promos)
{
    // Cleared first, so that each early return below means there is nothing to show. The returns
    // before CheckPromoAndFlag leave the last recommendation unjudged for a later call.
    _isAvailable = false;
    if (App::getBehavior().metaGameBehavior().PlayerLevel() < AdsManager::playerLevel_gotd || promos.empty())
        return;
    if (currentStatus == "new_user" || currentStatus == "feature_disabled") return;
    // Must come before the date is tested, because it may be what starts the pause.
    CheckPromoAndFlag();
    PlayerProperties& properties = App::Player()->Properties();
    putDateRight(properties.GOTDDontShowUntil, longestPause);
    if (DateTimeCheat::UtcNow() < properties.GOTDDontShowUntil) return;
    properties.GOTDDontShowUntil = DateTime::min();
    const Json promo = TryPickAPromo(promos);
    if (promo.isNull()) return logLine("Cannot pick a game from networkPromos");
    currentPromoData = promo;
    PersistCurrentPromo(promo);
    promoPackageName = packageOf(promo);
    promoName = promo["name"].toText();
    promoIconImageUrl = promo["asset"].toText();
    // CheckPromoAndFlag needs this entry to mark the game as installed later. It can't overwrite
    // an INSTALLED mark, since TryPickAPromo leaves such games out.
    App::Player()->PromotedGames[promoPackageName] = NON_INSTALLED;
    _isAvailable = true;
    App::Player()->SaveState();
}

void GameOfTheDay::CheckPromoAndFlag()
{
    // After a restart the member is null and the stored copy takes its place. With no earlier
    // recommendation the method returns without counting.
    if (currentPromoData.isNull()) currentPromoData = LoadCurrentPromo();
    const std::string package = packageOf(currentPromoData);
    if (package.empty()) return;
    auto& known = App::Player()->PromotedGames;
    const auto entry = known.find(package);
    if (CompanyDevices::Instance().CompanyDevice())
        logLine(entry != known.end() ? "Last promoted game " + package + " is " + entry->second
                                     : "Cannot load installation status of package " + package +
                                           " from App.Player.PromotedGames.");
    if (entry != known.end() && InstalledAppsPlugin::IsInstalled(package)) entry->second = INSTALLED;

    PlayerProperties& properties = App::Player()->Properties();
    if (entry != known.end() && entry->second == INSTALLED) {
        // Following one recommendation starts the count afresh. Otherwise it grows by one: a count
        // of 5 becomes 6, which sets the pause of 21 days and goes back to 0.
        properties.GOTDDaysSeenWoInstallation = 0;
    } else if (++properties.GOTDDaysSeenWoInstallation >= 6) {
        const bool developer = CompanyDevices::Instance().CompanyDevice();
        // On a company device the pause runs from the same DateTimeCheat clock that
        // CheckAvailableAndPrepare compares it with; elsewhere it runs from the server's time.
        properties.GOTDDontShowUntil =
            (developer ? DateTimeCheat::UtcNow() : ServerHandler::ServerTime()) + longestPause;
        properties.GOTDDaysSeenWoInstallation = 0;
    }
    // Forgetting the game here makes sure that one recommendation is judged and counted once.
    ClearCurrentPromo();
}

// A list that somebody has put in order begins with the game to recommend.
Json GameOfTheDay::TryPickAPromo(const std::vector<Json>& promos) const
{
    const std::string own = App::Configuration()->appConfig->Key("packageName").value_or("");
    std::vector<Json> candidates;
    for (const Json& promo : promos) {
        const std::string package = packageOf(promo);
        // Leaves out entries without a package name, this game itself and what the player has or
        // had.
        if (!package.empty() && package != own && !hasPlayed(package)) candidates.push_back(promo);
    }
    if (candidates.empty()) return {};
    // With A, B and C where A is "manual", A wins as long as it is still a candidate. If the
    // player has it already, the choice between B and C is random.
    if (promos.front()["manual"].toBool() && candidates.front() == promos.front()) return candidates.front();
    return candidates[static_cast<size_t>(sharedRandom().range(0, static_cast<int>(candidates.size())))];
}

void GameOfTheDay::PersistCurrentPromo(const Json& promo) const
{
    preferences().setText(current_promo_key, promo.write());
}

Json GameOfTheDay::LoadCurrentPromo() const
{
    // Text that can't be parsed, and the null that ClearCurrentPromo writes, both come back as
    // null.
    const Json stored = Json::parse(preferences().getText(current_promo_key)).value_or(Json());
    return stored.isObject() ? stored : Json();
}

void GameOfTheDay::ClearCurrentPromo()
{
    currentPromoData = {};
    promoPackageName.clear();
    promoName.clear();
    promoIconImageUrl.clear();
    PersistCurrentPromo({});
    App::Player()->SaveState();
}

void GameOfTheDay::JustShown()
{
    // Frees isAvailableAndMustShow to judge this game and choose another. The game's data stays,
    // since the window still reads it and the next check needs it.
    waitsForItsTurn = false;
    App::Player()->Properties().GOTDLastShownTime = DateTimeCheat::UtcNow();
    App::Player()->Properties().Save(true);
}

static const Template manager{"managers/GameOfTheDay", [](SceneObject& root) { root.add<GameOfTheDay>(); }};
