/*
 * Holds the player's coins, progress and purchase history, and loads, changes, reports and saves
 * them. Initialize has to run first: it creates or loads the player, then makes the saver and the
 * properties that later calls rely on. The field list drives storage, with SoftSaved naming the
 * key in the local preferences and HardSaved the one in the dictionary of hard saves. The base
 * class only logs when asked to save; WordPlayer does the work through its EasySaver.
 */
#include "player/player.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/client_log.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "events/alphabet/alphabet2_manager.h"
#include "player/average_event_calculator.h"
#include "player/economy/game_econ.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/tracker_manager.h"

#include <algorithm>

// Coins from these sources are credited like others, but not reported as free coins.
const std::vector<std::string> Player::NotFreeCreditSources{"PurchasesHandler", "Not Tracked"};

void Player::fields(FieldList<Player>& field)
{
    // The keys are those under which existing players' values are stored. A changed key makes the
    // old value look missing at the next start.
    field("id", &Player::id, SoftSaved{"player_id"});
    field("uuid", &Player::uuid, SoftSaved{"player_uuid"});
    field("support", &Player::support, SoftSaved{"player_support"});
    field("credits", &Player::_credits, SoftSaved{"player_credits", true}, HardSaved{"credits"});
    field("stars", &Player::_stars, SoftSaved{"player_stars", true}, HardSaved{"stars"});
    field("experience", &Player::experience, SoftSaved{"player_experience", true});
    field("created_at", &Player::created_at, SoftSaved{"player_created_at"});
    field("playerBucket", &Player::playerBucket, SoftSaved{"player_bucket"}, HardSaved{"bucket"});
    // Initialize reads this same key to tell a new player from a known one, so the two places must
    // agree.
    field("clientCreated", &Player::clientCreated, SoftSaved{"player_client_created", true});
    field("level", &Player::_level, SoftSaved{"player_level", true}, HardSaved{"level"});
    field("dcStars", &Player::dcStars, SoftSaved{"dc_stars"}, HardSaved{"dc_stars"});
    field("last_daily_credits", &Player::last_daily_credits, SoftSaved{"player_last_daily_credits"},
          HardSaved{"last_daily_credits"});
    field("last_daily_amount", &Player::last_daily_amount, SoftSaved{"player_last_daily_amount"});
    field("no_ads", &Player::no_ads, SoftSaved{"player_no_ads"}, HardSaved{"no_ads"});
    field("restoredTransactions", &Player::restoredTransactions, SoftSaved{"player_restored_transactions"});
    field("lifetimePlays", &Player::lifetimePlays, SoftSaved{"player_lifetime_plays"},
          HardSaved{"lifetime_plays"});
    field("email", &Player::email, SoftSaved{"player_email"});
    field("last_purchase", &Player::last_purchase, SoftSaved{"player_last_purchase"});
    field("max_item_purchased", &Player::max_item_purchased, SoftSaved{"player_max_item_purchased"});
    field("last_item_purchased", &Player::last_item_purchased, SoftSaved{"player_last_item_purchased"});
    field("lastItemPrice", &Player::lastItemPrice, SoftSaved{"player_last_item_price"});
    field("network_purchaser", &Player::network_purchaser, SoftSaved{"network_purchaser"});
    field("total_purchased", &Player::total_purchased, SoftSaved{"player_total_purchased"},
          HardSaved{"total_purchase"});
    field("num_purchase", &Player::num_purchase, SoftSaved{"player_num_purchase"});
    field("num_ad_clicks", &Player::num_ad_clicks, SoftSaved{"player_num_ad_clicks"});
    field("transactionsAverageAmount", &Player::transactionsAverageAmount,
          SoftSaved{"player_transactions_average_amount"});
    field("totalFreeCreditsCollected", &Player::totalFreeCreditsCollected,
          SoftSaved{"player_total_free_credits_collected"});
    // Has no local key, since LoadFromLocal works it out anew at each start.
    field("avg_hours_btween_played", &Player::avg_hours_btween_played, HardSaved{"avg_hrs_played"});
    field("challengeData", &Player::challengeData, SoftSaved{"ChallengeData"}, HardSaved{"challenge_data"});
    field("lastPurchasePrice", &Player::lastPurchasePrice, SoftSaved{"player_last_purchase_price"});
    field("samePurchases", &Player::samePurchases, SoftSaved{"player_same_purchases"});
    field("IsLapsingPurchaser", &Player::IsLapsingPurchaser, SoftSaved{"player_is_lapsing_purchaser"});
    field("IsLapsingNonPurchaser", &Player::IsLapsingNonPurchaser,
          SoftSaved{"player_is_lapsing_non_purchaser"});
    field("PromotedGames", &Player::PromotedGames, SoftSaved{"player_promoted_games"});
    field("PLAYER_STATS", &Player::PLAYER_STATS, SoftSaved{"player_stats"});
}

// --------------------------------------------------------------------------------------------------- coins

void Player::AddCredits(const Decimal& amount, const std::string& source, const Json&)
{
    // Taken before the change, because the tracking below reports the balance from before.
    prevBalance = _credits;
    // The balance never goes below zero: 100 coins and an amount of -150 leave 0.
    _credits = std::max(_credits + amount, Decimal());
    if (amount < 0) {
        // The amount is negative here, so adding it lowers the count of purchased coins.
        properties->setCreditsPurchased(properties->CreditsPurchased() + amount);
        App::getBehavior().metaGameBehavior().TrackCreditsSpent(amount, source, prevBalance);
    } else if (amount > 0) {
        TrackCreditsGained(amount, source, prevBalance);
    } else {
        // An amount of zero stands for a reward that isn't coins, and is reported by its source
        // alone.
        TrackNonCoinReward(source);
    }
    // Every change is saved at once, so a balance isn't lost if the program ends abruptly.
    SoftSave();
}

// Sets the balance outright, with the same floor of zero. Unlike AddCredits it neither reports the
// change nor calls SoftSave.
void Player::SetCredits(const Decimal& amount)
{
    _credits = std::max(amount, Decimal());
    changed("Credits");
}

void Player::TrackCreditsGained(const Decimal& amount, const std::string& source,
                                const Decimal& previousBalance)
{
    const auto& untold = NotFreeCreditSources;
    if (std::find(untold.begin(), untold.end(), source) != untold.end()) return;
    // This local object hides the member of the same name, which holds the player's properties.
    // The balance has already changed by now: 50 coins on top of 100 are reported as 150 current
    // and 100 previous.
    Json properties = Json::object({{"Source", source},
                                    {"Amount Collected", amount},
                                    {"Current Coins", _credits},
                                    {"Previous Balance", previousBalance},
                                    {"Current Lvl", GetLevelForTracking()},
                                    {"Current Lvl Name", GetLevelNameForTracking()}});
    // The entry is left out altogether in games without daily challenges.
    if (App::getBehavior().metaGameBehavior().DailyChallengeSupported())
        properties.set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge());
    logLine("Attempting to track free coins!\n" + PrettyPrint::printJSON(properties));
    App::Tracker()->track("Free Coins", properties);
}

void Player::TrackNonCoinReward(const std::string& source)
{
    Json properties = Json::object({{"Source", source}});
    // The alphabet manager may be absent, so it is tested before it is asked. Rewards from other
    // sources carry no rarity.
    if (auto alphabet = Alphabet2Manager::Instance(); alphabet && source == "Video_Ad_Alphabet_Tile")
        properties.set("Alphabet Tile Rarity", toText(alphabet->GetCurrentRarity()));
    App::Tracker()->track("NonCoin Award", properties);
}

// ------------------------------------------------------------------------------------------------ progress

void Player::setStars(int stars)
{
    // Saves at once, so it needs the saver that Initialize makes. CreateNewPlayer runs before that
    // and sets the member directly.
    _stars = stars;
    SoftSave();
}

void Player::setLevel(int level)
{
    // Doesn't call SoftSave, because creating and loading a player both come through here before
    // the saver exists.
    _level = level;
    changed("Level");
}

const std::string& Player::Country()
{
    // Asked of the device once and then kept in memory; it isn't among the stored fields. An empty
    // answer is asked for again next time.
    if (country.empty()) country = DeviceIdPlugin::GetCountry();
    return country;
}

std::string Player::GetLevelForTracking()
{
    return App::getBehavior().metaGameBehavior().GetLevelForTracking();
}
std::string Player::GetLevelNameForTracking()
{
    return App::getBehavior().metaGameBehavior().GetLevelNameForTracking();
}
std::string Player::GetDifficultyForTracking()
{
    return App::getBehavior().gameplayBehavior().GetDifficultyForTracking();
}
std::string Player::GetProgressForTracking()
{
    return App::getBehavior().gameplayBehavior().GetProgressForTracking();
}
std::string Player::GetProgressTypeForTracking()
{
    return App::getBehavior().gameplayBehavior().GetProgressTypeForTracking();
}

// ---------------------------------------------------------------------------------------------------- life

void Player::Initialize()
{
    // A stored player has 1 here, written from clientCreated. Anything lower means that no player
    // was saved yet.
    const bool newPlayer = preferences().getInt("player_client_created") < 1;
    if (newPlayer)
        CreateNewPlayer(" ");
    else
        LoadFromLocal();
    // The order counts from here on: both saves need the saver, and SaveState also needs the
    // properties.
    BuildReflectedLists();
    properties = std::make_unique<PlayerProperties>(newPlayer);
    SaveState();
    SoftSave();
}

// A draw of up to 5 gives "A", a higher one "B".
static std::string drawBucket() { return sharedRandom().range(1, 11) > 5 ? "B" : "A"; }

// Changes memory only, and leaves saving to the caller. It must give every stored field a value,
// because HardReset uses it on a player already in use, whose old values would otherwise remain.
void Player::CreateNewPlayer(const std::string& newId)
{
    isNew = true;
    id = newId;
    uuid = DeviceIdPlugin::GetDeviceId();
    support = "00-00-00";
    _credits = App::getGameEcon().InitialPlayerCoins;
    _stars = 0;
    experience = 0;
    created_at = systemUtcNow();
    playerBucket = drawBucket();
    // Once saved, this makes the next start load the player instead of creating one.
    clientCreated = 1;
    setLevel(1);
    dcStars = last_daily_amount = restoredTransactions = lifetimePlays = num_purchase = num_ad_clicks = 0;
    last_daily_credits = last_purchase = DateTime::min();
    no_ads = 1;
    email.clear();
    // Cleared so that Country() asks the device again.
    country.clear();
    challengeData.clear();
    max_item_purchased = last_item_purchased = " ";
    network_purchaser = "false";
    lastItemPrice = total_purchased = transactionsAverageAmount = lastPurchasePrice =
        avg_hours_btween_played = 0;
    totalFreeCreditsCollected = 0;
    samePurchases = true;
    IsLapsingPurchaser = IsLapsingNonPurchaser = false;
    PromotedGames.clear();
    PLAYER_STATS.clear();
}

// What is missing or damaged keeps the value of a new player.
void Player::LoadFromLocal()
{
    isNew = true;
    // Defaults like these go in before loadSoftSaved, which writes over them with what it can
    // read. Set afterwards, they would wipe out saved values.
    support = "00-00-00";
    max_item_purchased.clear();
    last_item_purchased.clear();
    if (preferences().has("player_created_at")) created_at = systemUtcNow();
    loadSoftSaved(*this);
    totalFreeCreditsCollected = 0;
    // A player saved without a bucket gets one now. Initialize saves right after loading, so the
    // same bucket is found at the next start.
    if (playerBucket.empty()) playerBucket = drawBucket();
    // Older versions kept these two as whole numbers.
    if (!Decimal::parse(preferences().getText("player_credits")))
        _credits = preferences().getInt("player_credits");
    if (!Decimal::parse(preferences().getText("player_experience")))
        experience = preferences().getInt("player_experience");
    // The level is already loaded; going through the setter announces it.
    setLevel(_level);

    const char* const lastLoginKey = "player_last_login";
    const DateTime now = systemUtcNow();
    // Without a readable last login the present moment is used, which makes the gap zero hours.
    const DateTime lastLogin = DateTime::parse(preferences().getText(lastLoginKey)).value_or(now);
    // The calculator is given the hours since the last login: a day and a half counts as 36.
    avg_hours_btween_played = AverageEventCalculator("avg_hours_btween_played")
                                  .CalculateCurrent(static_cast<float>((now - lastLogin).totalHours()));
    // Written only after the old time was read, or the gap would come out as zero at each start.
    preferences().setText(lastLoginKey, toText(now));
}

void Player::SaveState()
{
    Save();
    properties->Save(false);
    // Neither WordPlayer's Save nor this function's other step is followed by its own flush here,
    // so one flush at the end covers both.
    preferences().flush();
}

// A subclass has to override these three. The base versions carry on after logging, with nothing
// saved.
void Player::SoftSave() { logError("Virtual SoftSave() called on base Player class"); }
void Player::Save() { logError("Virtual Save() called on base Player class"); }
void Player::AddHardSaves(Json&)
{
    logError("Virtual AddHardSaves(ref dictionary) called on base Player class");
}

void Player::HardReset()
{
    // The id is passed back in and so survives, while the rest becomes that of a new player.
    CreateNewPlayer(id);
    // The old properties object is destroyed here, so no pointer to it may be kept across a reset.
    // Nothing is saved yet.
    properties = std::make_unique<PlayerProperties>(true);
}

// All the saves below go through mySaver, so none of them may be called before this.
void WordPlayer::BuildReflectedLists() { mySaver = std::make_unique<EasySaver<WordPlayer>>(*this); }
void WordPlayer::Save() { mySaver->SoftSaveFull(); }
void WordPlayer::AddHardSaves(Json& dictionary) { mySaver->AddHardSavesToDictionary(dictionary); }
void WordPlayer::SoftSave()
{
    mySaver->SoftSaveLite();
    // Makes sure the change is on disk on return. Save() has no flush of its own and relies on
    // SaveState for it.
    preferences().flush();
}
