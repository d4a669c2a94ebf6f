// Commands of the test driver.
#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "social/advertising/ad_network.h"
#include "social/advertising/ads.h"
#include "social/analytics/services/adjust_tracking.h"
#include "social/network/social_sdk.h"

namespace {

// Any word but "none" makes videos available, and only "ready" lets them succeed, so an unknown
// word acts like "broken".
const DriveCommand video{"video", "ready|broken|none: how the next rewarded videos go",
                         [](const std::vector<std::string>& words, std::ostream&) -> std::string {
                             if (words.empty()) return "video needs ready, broken or none";
                             AdNetwork::videos = words[0] != "none";
                             AdNetwork::videosSucceed = words[0] == "ready";
                             return {};
                         }};

// "on" gives banners and full-screen ads, "banners" the banners alone, and "off" neither. An
// unknown word acts like "banners", since only "off" and "on" are compared.
const DriveCommand ads{
    "ads", "on|banners|off|click: whether the network has banners and full-screen ads; a click on the banner",
    [](const std::vector<std::string>& words, std::ostream&) -> std::string {
        AdNetwork& network = AdNetwork::instance();
        if (words.empty()) return "ads needs on, banners, off or click";
        if (words[0] == "click") {
            network.click(AdNetwork::Kind::Banner);
            return {};
        }
        network.banners = words[0] != "off";
        network.interstitials = words[0] == "on";
        // The banner is brought in line with the new setting at once, but only when there is a
        // player; before that just the flags change.
        if (App::Player()) AdsUIController::Instance()->ShowOrHideBanner();
        return {};
    }};

std::string attribute(const std::vector<std::string>& words, std::ostream&)
{
    const std::map<std::string, void (*)(const std::string&)> callbacks = {
        {"link", AdjustPlugin::deferredLink},
        {"label", AdjustPlugin::attributionChanged},
        {"log", AdjustPlugin::logged}};
    // The size is tested first, so words[0] is read only when it exists. The name must be in the
    // map too, because at() below would throw for an unknown one.
    if (words.size() != 2 || !callbacks.contains(words[0]))
        return "attribution needs link, label or log, and a text";
    callbacks.at(words[0])(words[1]);
    return "";
}

const DriveCommand attribution{
    "attribution", "link|label|log TEXT: what the attribution service says of this installation", attribute};

const DriveCommand social{
    "social", "ID FRIEND...: who can log in to the social network from now on, and who plays too",
    [](const std::vector<std::string>& words, std::ostream&) -> std::string {
        if (words.empty()) return "social needs an id";
        // The first word is the account and the rest are its friends: "social 7 8 9" sets up
        // account 7 with friends 8 and 9, and "social 7" one without friends.
        SocialSdk::setService(SocialSdk::Account{words[0], {words.begin() + 1, words.end()}});
        return "";
    }};

const DriveCommand socialLink{
    "social-link", "URL: the link through which the social network opened the app; before `social`",
    [](const std::vector<std::string>& words, std::ostream&) -> std::string {
        if (words.empty()) return "social-link needs an address";
        // Only stores the address, and words after the first are ignored.
        SocialSdk::appLink = words[0];
        return "";
    }};

} // namespace
