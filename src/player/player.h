#pragma once

#include "engine/base/event.h"
#include "engine/base/json/json.h"
#include "engine/base/object.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"
#include "player/player_properties.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// The saved profile of the one player on this device: coins, stars, level, and what the game server knows
// them by. `App::Player()` gives the record of the running edition. Coins change through AddCredits and are
// on disk when it returns; everything else is written when a feature says so.
class Player : public Object {
public:
    static inline Event<std::string> changed; // "Credits" or "Level", of any player

    // --- coins
    const Decimal& credits() const { return _credits; }
    // Adds or, with a negative amount, spends. The source says for what; it goes into the statistics.
    void AddCredits(const Decimal& amount, const std::string& source, const Json& extraParameters = {});
    void SetCredits(const Decimal& amount); // a plain set: no statistics, no save

    // --- progress
    int stars() const { return _stars; }
    void setStars(int stars); // saves at once
    virtual int level() const { return _level; }
    virtual void setLevel(int level); // doesn't save
    Decimal experience;
    int dcStars = 0;
    std::string challengeData;

    // --- who it is
    std::string id, uuid, support, email, playerBucket;
    DateTime created_at;
    int clientCreated = 0;
    bool isNew = true;
    const std::string& Country();
    PlayerProperties& Properties() { return *properties; }

    // --- purchases, ads and statistics
    DateTime last_daily_credits, last_purchase;
    int last_daily_amount = 0;
    int no_ads = 1; // 2: removed
    int restoredTransactions = 0;
    int lifetimePlays = 0;
    std::string max_item_purchased = " ", last_item_purchased = " ", network_purchaser = "false";
    float lastItemPrice = 0, total_purchased = 0, transactionsAverageAmount = 0, lastPurchasePrice = 0;
    int num_purchase = 0, num_ad_clicks = 0;
    Decimal totalFreeCreditsCollected;
    float avg_hours_btween_played = 0;
    bool samePurchases = true, IsLapsingPurchaser = false, IsLapsingNonPurchaser = false;
    std::map<std::string, std::string> PromotedGames;
    std::map<std::string, Decimal> PLAYER_STATS;
    int TotalRevenue = 0; // cents; of this run of the program
    bool adExcludedNetworkPurchaser = false;
    Decimal prevBalance;
    static const std::vector<std::string> NotFreeCreditSources;

    bool RemovedAds() const { return no_ads == 2; }
    void setRemovedAds(bool removed) { no_ads = removed ? 2 : 1; }
    bool RestoredTransactions() const { return restoredTransactions == 1; }
    void setRestoredTransactions(bool restored) { restoredTransactions = restored ? 1 : 0; }
    bool NetworkPurchaser() const { return network_purchaser == "true"; }
    bool networkPurchaserExcludedFromAds() const { return NetworkPurchaser() && adExcludedNetworkPurchaser; }
    int NumPurchase() const { return num_purchase; }
    float TotalPurchase() const { return total_purchased; }

    // --- life: created or loaded once, when the app starts
    void Initialize();
    void SaveState(); // everything, on disk when it returns
    virtual void SoftSave();
    virtual void Save();
    virtual void AddHardSaves(Json& dictionary);
    void HardReset();

    // --- the server's copy
    bool forceUpdateFromServer = false;
    Json Encode();
    void UpdateData(const Json& diff);
    void ProcessRemainingAttributes(const Json& diff);
    virtual bool ShouldTakeServerData(const Json& diff);
    virtual void TrustServerData(const Json& diff);
    Json GetDeviceProperties();

    // --- what the statistics call the place where the player is
    static std::string GetLevelForTracking();
    static std::string GetLevelNameForTracking();
    static std::string GetDifficultyForTracking();
    static std::string GetProgressForTracking();
    static std::string GetProgressTypeForTracking();

    static void fields(FieldList<Player>& field);

    // Nothing in the game uses these.
    int NumAdClicks() const { return num_ad_clicks; }
    const std::string& MaxItemPurchased() const { return max_item_purchased; }
    const std::string& LastItemPurchased() const { return last_item_purchased; }

protected:
    virtual void CreateNewPlayer(const std::string& id);
    virtual void LoadFromLocal();
    virtual void BuildReflectedLists() {}

private:
    Decimal _credits;
    int _stars = 0, _level = 1;
    std::string country;
    std::unique_ptr<PlayerProperties> properties;

    void TrackCreditsGained(const Decimal& amount, const std::string& source, const Decimal& previousBalance);
    void TrackNonCoinReward(const std::string& source);
};

// The player's profile in the word games.
class WordPlayer : public Player {
public:
    void SoftSave() override;
    void Save() override;
    void AddHardSaves(Json& dictionary) override;

    static void fields(FieldList<WordPlayer>& field) { field.inherit<Player>(); }

protected:
    void BuildReflectedLists() override;

private:
    std::unique_ptr<EasySaver<WordPlayer>> mySaver;
};
