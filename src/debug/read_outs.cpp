// The texts of the debug overlays (HUDs) that the debug panel shows over the game.
#include "debug/debug_panel.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/word_app.h"
#include "core/client_log.h"
#include "core/log_stash.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "engine/draw/canvas.h"
#include "engine/storage/preferences.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "leagues/leagues_tracker.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "server/device/plugin_observers.h"
#include "server/sync/server_handler.h"
#include "server/sync/storage_manager.h"
#include "social/advertising/ads.h"
#include "social/advertising/video_ads.h"
#include "store/offers/waterfall_sale.h"

namespace {
// A line whose value has a colour of its own.
template <class T> std::string line(const char* format, const char* color, const T& value)
{
    // The format takes the opening tag as {0}, the value as {1} and the closing tag as {2}, so the
    // caller decides which part is coloured. With "Level: {0}{1}{2}" and the value 5, the label
    // keeps the normal colour and only the 5 gets its own.
    return formatText(format, "<color=" + std::string(color) + ">", value, "</color>");
}

// Walks the fields that fieldsOf gives for the record's type, so a field added to that list shows
// up here with no change to this function. It appends to the text it is given, which lets several
// records share one text.
template <class T> void describe(const T& record, std::string& into)
{
    for (const Field& field : fieldsOf<T>()) {
        if (field.name() == "fb_access_token") continue; // nobody's to see
        // A collection is printed as JSON on the line below its name. Other fields stay on the
        // line of their name, so a field "level" that holds 7 reads "level: 7".
        const bool many = field.kind() == FieldKind::Collection;
        into += field.name() +
                (many ? "\n: " + PrettyPrint::printJSON(field.get(&record)) : ": " + field.text(&record)) +
                "\n";
    }
}

// The preference holds a packed date as decimal text. A missing entry reads as "0", and text that
// is no number becomes 0 too, so the result is then the date that packed 0 stands for. Callers
// can't tell from it that nothing was stored.
DateTime storedDate(const char* preference)
{
    return DateTime::fromPackedUtc(
        Decimal::parse(preferences().getText(preference, "0")).value_or(0).toLong());
}
}

// The properties are a record of their own, so they need a second pass. Their fields follow those
// of the player with no heading between them.
std::string DebugPanelInstantiator::getPlayerAllInfoString()
{
    std::string text;
    describe(*App::Player(), text);
    describe(App::Player()->Properties(), text);
    return text;
}

std::string DebugPanelInstantiator::GetTrackingInfo()
{
    const Player& player = *App::Player();
    const PlayerProperties& properties = App::Player()->Properties();
    // The arguments fill the placeholders by position, so the labels and the values must keep the
    // same order. Numbers 0, 4 and 5 come from the player, 1 to 3 from the properties.
    return formatText("Player Ads Clicked : {0}\nPlayer Videos Watched : {1}\nLifetime Hints Used : {2}\n"
                      "Lifetime Free Hints Used : {3}\nLifetime Purchases : {4}\nNum Purchases : {5}\n",
                      player.num_ad_clicks, properties.incentivisedVideosWatched, properties.LifetimeHints,
                      properties.LifetimeFreeHints, player.TotalPurchase(), player.NumPurchase());
}

std::string DebugPanelInstantiator::getDataInDBEvents()
{
    std::string text = "Tracked Events\n";
    // Events are grouped under the name they are stashed by, in capitals. A name without events
    // still gets its heading.
    for (const auto& [name, events] : LogStash::GetEverything()) {
        text += "\n " + toUpper(name) + ": \n";
        for (const TrackedEvent& event : events) text += "\n--> " + event.ToString() + "\n";
    }
    return text;
}

std::string DebugPanelInstantiator::getQueuedWindowsString()
{
    auto windows = LVWindowManager::Instance();
    // Without a window manager the text is empty, so the read-out needs no check by its caller.
    return windows ? windows->DebugQueuedWindows() : "";
}

std::string DebugPanelInstantiator::ScreenInfo()
{
    const Vec2 size = Screen::size();
    // The sides are cut to whole numbers for display, but the ratio is worked out from the uncut
    // ones. It is width by height, so a portrait screen gives less than 1: 1200 by 1600 reads
    // 0.750.
    return formatText("{0}x{1} <color=#999999>AR: {2:n3}</color>", int(size.x), int(size.y), size.x / size.y);
}

std::string DebugPanelInstantiator::GetLoadingTimes()
{
    std::string text = formatText("Initial Loading Time = {0}\n\n", WordApp::timeSinceLoad);
    // Raised before it is printed, so the first scene load is #1. The initial loading time stands
    // apart and isn't counted.
    int number = 0;
    for (float time : App::GetLoadingTimes())
        text += formatText("Load time for scene load #{0} = {1}\n", ++number, time);
    return text;
}

std::string DebugPanelInstantiator::GetGameLevelInfo()
{
    std::string text;
    // The behaviour of the running edition writes into the text passed to it. What it doesn't add
    // is simply absent, and the text may stay empty.
    App::getBehavior().hackBehavior().AppendGameLevelInfo(text);
    return text;
}

std::string DebugPanelInstantiator::GetGameLevelTrackingInfo()
{
    using Lorvanes::GameNames;
    const MainController* level = MainController::instance();
    // The counters are read from the running level's controller, and only in these two games.
    // Outside a level, or in another game, the text is empty.
    if (!level || (App::Game() != GameNames::Marrowlight && App::Game() != GameNames::Quendle)) return "";
    return line("Hints Used: {0}{1}{2}\n", "#AAFFBB", level->HintsUsed()) +
           line("Hints Used Picker: {0}{1}{2}\n", "#AAFFBB", level->HintsUsedPicker()) +
           line("Hints Used Mega: {0}{1}{2}\n", "#AAFFBB", level->HintsUsedMega()) +
           line("Extra Found: {0}{1}{2}\n", "#F2240D", level->ExtraWordsFound()) +
           line("Words Found: {0}{1}{2}\n", "#D5CF01", level->WordsCompleted()) +
           line("Shuffles Used: {0}{1}{2}\n", "#77BB66", level->ShufflesUsed());
}

std::string DebugPanelInstantiator::GetWordsInfo()
{
    return App::getBehavior().gameplayBehavior().GetExtraReqWordsInfo();
}

std::string DebugPanelInstantiator::GetInfinityModeInfo()
{
    // Existence is asked first, so that Instance() is called only once a parser is known to be
    // there.
    if (!MRLDataParser::InstanceExists()) return "Nothing here.";
    auto parser = MRLDataParser::Instance();
    return "\n\n<b>Infinity Mode: no longer exists</b>\n\nRan Out Of Levels: " +
           parser->QAHACK_RanOutReason() + "\nFinished Content: " + parser->QAHACK_FinishedReason() + "\n";
}

std::string DebugPanelInstantiator::GetDailyChallengeLevelInfo()
{
    std::string text;
    // The separator goes in front of a level, and only when there is text already, so two levels
    // have one gap between them and none at either end. Without a manager the text stays empty.
    if (auto manager = LVDailyChallengeManager::Instance())
        for (const GameLevel& level : manager->GetAllLevels())
            text += (text.empty() ? "" : "\n\n\n") + level.ToString();
    return text;
}

std::string DebugPanelInstantiator::AdsVideos()
{
    std::string text = "Ad Networks Status\n";
    // Each network comes with its last error as text. An empty error means that it reported none,
    // and is shown as working.
    for (const auto& [name, error] :
         PluginObserverManager::Instance()->Status(PluginObserverManager::ObserverType::AdNetwork))
        text += "\n" + name + ": " + (error.empty() ? "Working correctly" : error) + "\n";
    return text;
}

std::string DebugPanelInstantiator::getAdsInfoWindowString()
{
    // Joins the four parts in a fixed order, each ended by a line break, so the window needs just
    // one text.
    return ScreenInfo() + "\n" + AdsVideos() + "\n" + VideoAdInfo() + "\n" + AdInfo() + "\n";
}

std::string DebugPanelInstantiator::GetAdsInfo()
{
    const AdsUIController* ads = AdsUIController::Instance();
    // The banner's region and height are read from this instance further down, so without it the
    // function ends here with a message.
    if (!ads) return "No AdsUIController instance present in scene";
    std::string text =
        AdsUIController::AdsAllowed() ? "<b>State:</b> Ads will show \n" : "<b>State:</b> No Ads\n";
    text += formatText(
        "<b>AdsPurchaseCooldown:</b> {0}\n<b>AdsVideoCooldown:</b> {1}\n<b>AdsNetworkPurchaser:</b> {2}\n",
        AdsManager::isInPurchaseCooldown(), AdsManager::isInVideoCooldown(),
        App::Player()->networkPurchaserExcludedFromAds());
    // Only this game adds its current screen id. The other games never touch the screen controller
    // here.
    if (App::Game() == Lorvanes::GameNames::Tindlebrook)
        text += "Screen Controller Current Screen Id: " + UIScreenController::Instance()->CurrentScreenId();
    // A region that was never set counts as not active, and the test for it must come first,
    // before the region is used.
    const bool region = ads->adsRegion && ads->adsRegion->activeInScene();
    return text + "\n\n<b>Banner</b>\n\nAds UI Region: <b>" + (region ? "Active" : "Not Active") +
           "</b>\n\nDimensions: False\n(x:0.00, y:0.00, width:0.00, height:0.00)\nLayoutElement.minHeight: " +
           toText(ads->GetHeight()) + "\n\n\n<b>Video Ads:</b>\n\nIs Video Available? " +
           toText(ApplovinMaxPlugin::IsVideoAvailable()) + "\n";
}

std::string DebugPanelInstantiator::GetWaterfallSaleInfo()
{
    auto sale = LVWaterfallSaleManager::Instance();
    if (!sale) return "Waterfall Manager Not Present";
    const char *state = "#AAFFBB", *date = "#f4f141", *span = "#77BB66", *detail = "#f44242";
    // Read once, so that both time spans below are measured from the same moment as the "time now"
    // line. It is the server's time and not the device's clock.
    const DateTime now = ServerHandler::ServerTime();
    const DateTime started = storedDate(LVWaterfallSaleManager::pref_waterfall_started);
    const DateTime seen = storedDate(LVWaterfallSaleManager::pref_waterfall_last_seen);
    // A waterfall that started before the last purchase shows "reset waterfall" as true. If it
    // started on the 3rd and the purchase came on the 5th, the line says true; if the purchase
    // came on the 2nd, false.
    const DateTime bought = App::Player()->last_purchase;
    return line("Enabled: {0}{1}{2}\n", state, sale->QAHACK_Enabled()) +
           line("Level: {0}{1}{2}\n", state, sale->QAHACK_LevelReq()) +
           line("Using Minutes Hack: {0}{1}{2}\n", state, sale->QAHACK_UseMinutes()) +
           line("Interval: {0}{1}{2}\n", state, sale->QAHACK_Interval()) +
           line("time now: {0}{1}{2}\n", date, now) + line("waterfall started: {0}{1}{2}\n", date, started) +
           line("since start: {0}{1}{2}\n", span, now - started) +
           line("last purchase: {0}{1}{2}\n", date, bought) +
           line("reset waterfall: {0}{1}{2}\n", state, started < bought) +
           line("Current Package 7-6-5-0-1-2-3-4: {0}{1}{2}\n", detail, sale->QAHACK_CurrentInterval()) +
           line("last popup: {0}{1}{2}\n", date, seen) + line("since popup: {0}{1}{2}\n", span, now - seen) +
           line("seen in session: {0}{1}{2}\n", detail, sale->QAHACK_SeenThisSession()) +
           line("current logic:\n {0}{1}{2}\n", date, sale->QAHACK_CurrentShowLogic());
}

std::string DebugPanelInstantiator::GetPuzzlePoolInfo()
{
    // The instance serves only as a sign that the event is there; the values themselves are read
    // from static members of the handler.
    if (!PuzzleCollectionHandler::Instance()) return "Puzzle Collection event is not present.";
    return line("<b>Current Puzzle</b>:\n{0}{1}{2}\n\n", "#ffe4e1",
                PuzzleCollectionHandler::CurrentPuzzleName.get()) +
           line("<b>Completed Puzzles</b>:{0}{1}{2}\n\n", "#dda3bc",
                PuzzleCollectionHandler::GetCompletedPuzzles()) +
           line("<b>All Puzzles</b>:{0}{1}{2}", "#AAFFBB", PuzzleCollectionHandler::GetAllPuzzles());
}

std::string DebugPanelInstantiator::getLeaguesTraceString()
{
    std::string text;
    // The logs keep the order in which the tracker gives them, one to a line. Without logs the
    // text is empty.
    for (const std::string& log : LeaguesTracker::DebugLogicLogs()) text += log + "\n";
    return text;
}

// The response is passed on as it is stored, with no parsing or layout.
std::string DebugPanelInstantiator::GetKnobsInfo() { return App::Storage()->getRawKnobsResponse(); }
