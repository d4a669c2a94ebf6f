/*
 * Each call goes through three groups of starting levels and either puts a level out of reach or
 * gives it back its usual value, which is remembered by address. The `requests` command merely
 * sets a flag, so it takes effect at the next call.
 */
#include "debug/drive/kept_back.h"

#include "app/app.h"
#include "engine/drive/driver.h"
#include "player/economy/game_econ.h"
#include "social/advertising/ad_network.h"
#include "social/reminders/review.h"

#include <limits>
#include <map>

static bool requestsWanted = false;

static void allow(bool allowed, std::initializer_list<int*> firstLevels)
{
    // Half the largest int, 1,073,741,823, so that adding even the same number again doesn't
    // overflow.
    constexpr int never = std::numeric_limits<int>::max() / 2; // others add to it
    static std::map<const int*, int> usual;
    for (int* level : firstLevels) {
        // Any other number is a real level, perhaps newly set, and replaces the remembered one. A
        // level of 12 is stored and blocked; if it is later set to 20, then 20 is what comes back.
        if (*level != never) usual[level] = *level;
        *level = allowed ? usual[level] : never;
    }
}

void keepUnaskedWindowsBack()
{
    if (!App::Player()) return;
    GameEcon& economy = App::getGameEcon();
    const AdNetwork& network = AdNetwork::instance();
    allow(requestsWanted, {&LVReviewManager::ReviewPopupLevel, &economy.emailCollectPopupLevel,
                           &economy.FInviterFTUX, &economy.RecLevel});
    allow(AdNetwork::videos, {&economy.freeHintPopupLevel, &economy.postLevelRewardedVideo_Level});
    allow(network.banners || network.interstitials,
          {&economy.adsControlPopupLevel, &economy.postLevelAdsControl_minLvl});
}

static std::string setRequests(const std::vector<std::string>& words, std::ostream&)
{
    requestsWanted = !words.empty() && words[0] == "on";
    return {};
}
static const DriveCommand requests{
    "requests", "on|off: whether players are asked for stars, friends and an address", setRequests};
