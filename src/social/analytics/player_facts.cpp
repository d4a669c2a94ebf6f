/*
 * Builds one JSON object of facts about the device, the purchases, the play, the minigames and the
 * events of the player. The static PlayerFacts objects at the end register one function each
 * during static initialisation, and collect() later runs the registered functions in turn on the
 * same object. Nothing is cached, so each call reads the state of that moment. Facts about a
 * feature that the edition doesn't support are mostly left out, not sent as zero.
 */
#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/company_devices.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "leagues/leagues_tracker.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/reminders/notifications.h"

#include <algorithm>

// A static inside the function exists as soon as the first PlayerFacts registers, whatever the
// order in which static objects are initialised. A plain global could be constructed only after
// something had tried to add to it.
static std::vector<PlayerFacts::Add>& sources()
{
    static std::vector<PlayerFacts::Add> all;
    return all;
}

PlayerFacts::PlayerFacts(Add add) { sources().push_back(add); }

// The functions go through App::Player() and App::Configuration(), so this may run only once both
// exist. Registration itself touches neither, which is why it can happen before the program has
// started.
Json PlayerFacts::collect()
{
    Json facts = Json::object();
    for (const Add add : sources()) add(facts);
    return facts;
}

static void addDevice(Json& facts)
{
    const Preferences& stored = preferences();
    facts.set("idfa", DeviceProperties::Idfa())
        .set("google_ad_id", DeviceIdPlugin::GetGoogleAdId())
        .set("fbauid", stored.getText("facebook_app_user_id"))
        .set("alt_payer", stored.getInt("altPayer") == 1)
        .set("unity_crashed", stored.getInt("unity_crashed") == 1)
        .set("Music On", LVMusicController::IsEnabled())
        .set("Sound On", LVSoundController::IsEnabled())
        .set("Notifications On", LocalNotificationsPlugin::AllOn())
        .set("low_end_device", CompanyDevices::Instance().isLowEndDevice());
    // Left out when nothing is stored, so the presence of the key already tells that an error was
    // recorded.
    if (stored.has("dlc_error")) facts.set("dlc_error", stored.getText("dlc_error"));
}

static void addPurchases(Json& facts)
{
    const Player& player = *App::Player();
    const PlayerProperties& own = App::Player()->Properties();
    if (!player.email.empty()) facts.set("user_email", player.email);
    // Some flags go out as text and others as JSON booleans, a difference that the receiver sees,
    // so keep the type of each. The bounds are exclusive: a total of exactly 250 is no super_whale
    // yet, while ad_whale begins with the 30th click.
    facts.set("ads_clicked", player.num_ad_clicks)
        .set("purchaser", toText(player.TotalPurchase() > 0))
        .set("Network Purchaser", toText(player.NetworkPurchaser()))
        .set("repeat_purchaser", player.NumPurchase() > 1)
        .set("super_whale", player.TotalPurchase() > 250)
        .set("ad_whale", toText(player.num_ad_clicks > 29))
        .set("Level", player.level())
        .set("coin_balance", toText(player.credits()))
        .set("Last Seen", own.LastSeenDateString)
        .set("Lapsing Purchaser", player.IsLapsingPurchaser)
        .set("Lapsing Non-purchaser", player.IsLapsingNonPurchaser)
        .set("total_transactions", player.NumPurchase())
        .set("total_purchase", player.TotalPurchase())
        .set("Golden Ticket Sub Active", own.has_Active_Subscription)
        .set("Golden Ticket Sub Purchases", own.numSubscriptionsPurchased);
}

static void addPlay(Json& facts)
{
    const PlayerProperties& own = App::Player()->Properties();
    GameplayBehavior& game = App::getBehavior().gameplayBehavior();
    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    const GameEcon& economy = App::getGameEcon();
    // The first sum takes in every kind of hint counted here except the free ones, which have
    // their own entry. It already holds the minigame hints that addMinigames() reports again as
    // "Lifetime MG Hints", so adding the two would count them twice.
    facts
        .set("Lifetime Hint Usage", own.LifetimeHints + own.LifetimeDCHints + own.LifetimeHintPickers +
                                        own.LifetimeMegaHints + own.LifetimeCheckHints + own.MGHintsCount)
        .set("Lifetime Original Hints", own.LifetimeHints)
        .set("Lifetime Free Hints", own.LifetimeFreeHints);
    if (game.SupportsPickerHint()) facts.set("Lifetime Picker Hints", own.LifetimeHintPickers);
    if (game.SupportsMegaHint()) facts.set("Lifetime Mega Hints", own.LifetimeMegaHints);
    if (game.SupportsCheckHint()) facts.set("Lifetime Checks Used", own.LifetimeCheckHints);
    // The number grows with the chapters played without hints, up to a limit. With a default of 2,
    // an increment of 1 and a limit of 5, four such chapters give min(2 + 1 * 4, 5) = 5.
    if (game.SupportExtraWords())
        facts.set("Extra Required Words Levels",
                  std::min(economy.extraReqDefaultLevelsPerChapter +
                               economy.extraReqIncrement * own.ChaptersPlayedWithoutHints,
                           economy.extraReqMaxLevelsPerChapter));
    if (game.SupportSkipTutorial()) facts.set("Skip Tutorial", own.SkippedTutorial);
    if (game.SupportAdvancedPlayerPopup()) facts.set("Skip Advanced Used", own.AdvancedSkipLevel);
    if (meta.supportsFBConnect()) facts.set("connected_to_fb", !own.offline_fb_id.empty());
    if (meta.DailyChallengeSupported())
        facts.set("Lifetime DC Stars", App::Player()->dcStars)
            .set("Lifetime Challenge Hints", own.LifetimeDCHints);
    facts.set("Lifetime Definitions Viewed", own.LifetimeDefinitionsViewed)
        .set("Goal Extra Words", own.GoalExtraWords)
        .set("Goal Use Hints", own.GoalUseHints)
        .set("Goal Golden Currency", own.GoalGoldenCurrency)
        .set("Goal Daily Challenge", own.GoalDailyChallenge)
        .set("Story Mode Vote", own.story_mode_vote)
        .set("Lifetime Alphabet Collections Completed", own.ab_totalCollectionsComplete);
}

static void addMinigames(Json& facts)
{
    const PlayerProperties& own = App::Player()->Properties();
    facts.set("Install from Mini Game Ad", own.InstalledFromMGDeeplink)
        .set("Lifetime MG Played", own.MGPlaysCount)
        .set("Lifetime MG Coins Rewarded", own.MGCoinsRewarded)
        .set("Lifetime MG Ads Watched", own.MGAdsCount)
        .set("Lifetime MG Hints", own.MGHintsCount);
    // A rank is reported only for an enabled game that has something stored under its id, so the
    // data is not loaded for the others. The id is compared in lower case to leave out "framework"
    // in any spelling. The key carries the name, not the id: a game named Tiles gives "MG Tiles
    // Rank".
    for (const MiniGame& game : App::Configuration()->minigamesConfig->minigames)
        if (game.enabled && !contains(toLower(game.id), "framework") && preferences().has(game.id))
            facts.set("MG " + game.name + " Rank", MinigameManager::LoadMiniGameData(game.id).rankIndex);
}

static void addEvents(Json& facts)
{
    if (!App::getBehavior().metaGameBehavior().supportsEvents()) return;
    facts.set("Game Event Active", LorvaneEventsController::GameEventActiveForTracking())
        .set("Lifetime Puzzles Completed", PuzzleCollectionHandler::LifetimePuzzlesCompleted.get());
}

// These objects exist only for what their constructors do. They register from left to right, so
// the device facts are added before the others of this file and the club facts last. A new group
// of facts needs a function and one more object here.
static const PlayerFacts ofDevice{addDevice}, ofPurchases{addPurchases}, ofPlay{addPlay},
    ofMinigames{addMinigames}, ofEvents{addEvents}, ofClub{LeaguesTracker::InjectLeaguesPlayerGlobals};
