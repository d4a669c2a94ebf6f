/*
 * Each constructor here describes the rows of one debug page: a name, a label, a number and what
 * the row does. The work itself sits in functions that run later, when a row is pressed or shown,
 * and these look up tools, themes and windows at that moment, since some may not exist. Setters
 * whose value is on display announce the row's name afterwards, so the two names have to match.
 */
#include "debug/pages/app/general.h"

#include "app/app.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "core/company_devices.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "engine/storage/preferences.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/lobby/scene_buttons.h"
#include "player/economy/game_currency_theme.h"
#include "player/economy/store_config.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_api_requester.h"
#include "server/api/network_threading_handler.h"

namespace {
using Tools = DebugPanelInstantiator;

void bloatMemory()
{
    DebugMessageDisplay::DisplayMessage("BLOATING...", 3);
    // On a device where the tools have been destroyed, the message is all that happens.
    if (auto tools = Tools::Instance()) tools->StartBloatTheMemory();
}

void sendRemoteNotification()
{
    Json body;
    body.set("valid", "yes"); // what the server expects
    body.set("support", App::Player()->support);
    // Anything but a `success` of true, a missing one included, is logged as a failure. The
    // handler captures nothing, so it doesn't matter what has happened to the page when the reply
    // comes.
    auto handleResponse = [](const std::string&, const Json& response) {
        if (response["success"] != Json(true)) logWarning("hack for remote notifications failed");
    };
    App::ApiRequester()->DoPost("/api/hacks/remote_notifications", body, handleResponse, 10, false, false,
                                ServerType::ADMIN_SERVER);
}

void setLevelWord(const std::string& word)
{
    // Other games are turned away before the parser is touched, and without a message. For the
    // right game this merely stores the wish.
    if (App::Game() != Lorvanes::GameNames::Marrowlight) return;
    DebugMessageDisplay::DisplayMessage("Set level gen to " + word, 3);
    MRLDataParser::Instance()->QAHACK_SetDesiredLevelGenWord = word;
}

// Makes a number row for a factor that lives elsewhere. The factor is held by reference and the
// name as a bare pointer, so both must outlive the page: static members and literals do. The range
// goes to the row and isn't enforced by the setter, which narrows the page's double to the
// factor's float.
Counts speed(float& factor, const char* name, double least, double most, double step)
{
    auto set = [&factor, name](double value) {
        factor = float(value);
        DebugOptions_General::NotifyPropertyChanged(name);
    };
    return {[&factor] { return double(factor); }, set, least, most, step};
}

// True only if the configuration allows themes and a handler exists, so callers may use the
// handler without a check of their own.
bool themesEnabled() { return App::Configuration()->gameConfig->themesEnabled && App::ThemesHandler(); }

Press theme(Themes wanted)
{
    // The check runs at the press and not when the page is built, because the handler may come or
    // go in between.
    return [wanted] {
        if (!themesEnabled()) return;
        App::ThemesHandler()->SwapTheme(wanted);
        DebugOptions_Theme::NotifyPropertyChanged("CurrentTheme");
    };
}
}

DebugOptions_General::DebugOptions_General()
{
    addBack("General");
    // The wanted state is ignored: each use of the row calls SwitchDevice, and the notice makes
    // the row read TrackingAllowed again.
    auto track = [](bool) {
        CompanyDevices::SwitchDevice();
        NotifyPropertyChanged("Tracking");
    };
    add("Track As WhiteListed",
        {{"Tracking", "Tracking", 20, Turns{[] { return CompanyDevices::TrackingAllowed; }, track}}});
    add("Memory Bloat", {{"CRASH", "!CRASH!", 30, bloatMemory}});
    // The tools are looked up at the press; without them the row does nothing.
    auto sendAll = [] {
        if (auto tools = Tools::Instance()) tools->StartSendingAllNofis();
    };
    add("Push Notifications",
        {{"SendRemoteNotification", "SendRemoteNotification", 1, sendRemoteNotification},
         {"SendAllLocalNotifications", "SendAllLocalNotifications", 100, sendAll}});
    using Speed = UIButtonEventSpeedUpTIme;
    // Each name serves both as the row's name and as the one that its setter announces. Were they
    // to differ, the number on the page wouldn't follow.
    const char *fast = "SpeedCheatFastTimeScale", *slow = "SpeedCheatSlowTimeScale";
    add("Time Cheat",
        {{fast, "Fast Speed Multiplier", 50, speed(Speed::fastTimeScale, fast, 2, 30, 2)},
         {slow, "Slow Speed Multiplier", 51, speed(Speed::slowTimeScale, slow, 0.1, 0.9, 0.1)}});
    add("Device Internet", {{"SlowInternet", "Toggle Slow Internet", 0,
                             Turns{[] { return NetworkThreadingHandler::HackThrottle; },
                                   [](bool on) { NetworkThreadingHandler::HackThrottle = on; }}}});
    // Read from the parser whenever the row is shown, so a word that setLevelWord refused doesn't
    // appear.
    auto levelWord = [] { return MRLDataParser::Instance()->QAHACK_SetDesiredLevelGenWord; };
    add("Level Gen", {{"SetLevel", "Set Level Word", 7, Types{levelWord, setLevelWord}}});
}

DebugOptions_UIs::DebugOptions_UIs()
{
    addBack("UIs");
    // Without a window manager there is no queue, and nothing happens.
    auto clear = [] {
        if (auto windows = LVWindowManager::Instance()) windows->ClearOps();
    };
    add("UI", {{"QueuedWindowsTraceHUD", "Queued Windows HUD", 100,
                readOut("Queued Windows", Tools::getQueuedWindowsString, Panel::Stays)},
               {"ClearQueuedWindowOps", "Clear Queued Ops", 100, clear},
               {"KnobsInfoHUD", "Knobs Info HUD", 201, readOut("Knobs Info HUD", Tools::GetKnobsInfo)},
               {"AdsInfoHUD", "Ads Info HUD", 201, readOut("Ads Info HUD", Tools::GetAdsInfo)},
               {"PlayerTrackingStatsHUD", "Player Tracking Stats HUD", 201,
                readOut("Player Tracking Stats HUD", Tools::GetTrackingInfo)}});
}

DebugOptions_Theme::DebugOptions_Theme()
{
    addBack("Theme Testing");
    // Themes can be off in the configuration, so the row shows a sentence in place of a name
    // instead of reaching for a handler that may be absent.
    auto current = [] {
        return themesEnabled() ? App::ThemesHandler()->CurrentThemeName() : "Themes not enabled for game.";
    };
    add("Theme", {{"CurrentTheme", "current:", -1, Shows{current}},
                  {"Theme_skeumorphic", "Skeumorphic", 1, theme(Themes::Skeuomorphic)},
                  {"Theme_quendle", "Quendle", 1, theme(Themes::Pellory)}});
}

DebugOptions_DebugHUDs::DebugOptions_DebugHUDs()
{
    addBackToMain("Debug HUDs");
    // Takes the function and not its text, so the read-out can ask for fresh content. All rows of
    // this page are panels that stay.
    auto shows = [](const char* title, std::string (*text)()) { return readOut(title, text, Panel::Stays); };
    add("Debug HUDs",
        {{"PlayerInfoTraceHUD", "Player Info HUD", 10, shows("Player Info HUD", Tools::getPlayerInfoString)},
         {"PlayerAllInfoTraceHUD", "Player All Data HUD", 11,
          shows("Player All Data HUD", Tools::getPlayerAllInfoString)},
         {"CreditsTraceHUD", "Trace Added Credits", 50,
          shows("Trace Added Credits", Tools::getAddedCreditsTraceString)},
         {"LeaguesTraceHUD", "Leagues Trace HUD", 52,
          shows("Leagues Trace HUD", Tools::getLeaguesTraceString)},
         {"DebugEventsTraceHUD", "Debug Events", 53, shows("Debug Events", Tools::getDataInDBEvents)}});
    add("UI", {{"QueuedWindowsTraceHUD", "Queued Windows", 100,
                shows("Queued Windows", Tools::getQueuedWindowsString)},
               {"LastHitWindowTraceHUD", "Last Hit Collider", 101,
                shows("Last Hit Window", Tools::getLastHitWindowString)}});
}

DebugOptions_Languages::DebugOptions_Languages()
{
    // This row is written out by hand because it leads to the General page: it clears the pins,
    // removes this page and then adds the other. It holds `this`, so the page must live as long as
    // its rows.
    add("General", {{"Back", "<Back", -1, [this] {
                         OptionsPanel::clearPins();
                         OptionsPanel::remove(*this);
                         OptionsPanel::add(DebugOptions_General::Instance());
                     }}});
    // The first row shows the text of one key in the current language, which is why a click on a
    // language has to announce "Language".
    std::vector<OptionRow> rows{
        {"Language", "Language:", -1, Shows{[] { return Localization::Localize("Keys", ""); }}}};
    // The row's name is the code without hyphens and the label is the code itself: "zh-TW" is
    // named zhTW. Names must stay distinct after that, as with "es-es" and "es", which give eses
    // and es. The captured pointers refer to literals and remain valid after the loop.
    for (const char* code : {"en", "hi", "es-es", "fr", "id", "tr", "tl", "pt-br", "de", "es",   "ko",
                             "pl", "pt", "zh-TW", "nl", "ru", "ms", "it", "ja",    "th", "zh-CN"})
        rows.push_back({replaceAll(code, "-", ""), code, 0, [code] {
                            LanguageClicked(code);
                            NotifyPropertyChanged("Language");
                        }});
    add("Languages", std::move(rows));
}

void DebugOptions_Languages::LanguageClicked(const std::string& code)
{
    Localization* texts = Localization::instance();
    // Leaves before anything is stored, so the preference doesn't change unless the language can
    // be switched too.
    if (!texts) return;
    // The choice is written to the preferences as well as applied, so that it can be found again
    // at a later start. The currency's name is handed over last, once the new language is current.
    preferences().setText(Localization::languagePreference, code);
    texts->startingLanguage = code;
    texts->setCurrentLanguage(code);
    texts->setLocalizedCurrency(App::Configuration()->storeConfig->CurrencyTheme.MainCurrencyPrettyName());
}

DebugOptions_PluginTracker::DebugOptions_PluginTracker()
{
    addBackToMain("Plugin Tracker");
    // The log is fetched at the press and not when the page is built.
    add("Plugin Tracker",
        {{"LogGitlog", "Log Gitlog", -1, [] { logLine("Github Log" + Tools::GetGitlog()); }}});
}
