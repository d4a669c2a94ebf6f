#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "leagues/server/leagues_data_controller.h"
#include "leagues/server/leagues_server_controller.h"

#include <functional>
#include <string>
#include <vector>

// The clubs, in which players gather league points together. It decides who may take part, keeps what is
// known of them fresh, passes on the points that the player earns, and tells the screens when the player's
// place among them changes.
//
//     if (LeaguesManager::IsAvailableAndInGuild()) show(LeaguesManager::DAO()->MyGuild()->Name);
class LeaguesManager : public MonoSingleton<LeaguesManager> {
public:
    bool IsInSeasonRollover = false;             // the server is closing the season
    Event<> onRequestFailed;                     // for whoever waits for a reply: its callback won't come
    int guildIdToJoin = -1;                      // while the player is asked to confirm
    float nextRefresh = 5, nextSlowRefresh = 30; // seconds of game time
    bool InitialResponseSuccess() const { return _InitialResponseSuccess; }

    static inline std::function<void(Decimal)> OnContributeLeaguePointsFromWinningsCallback;
    static inline DateTime seasonEnd; // UTC
    static inline float RefreshRequestInterval = 10, SlowRefreshRequestInterval = 30;
    static inline std::vector<int> clubCountByTier{80000, 6000, 800, 60, 30, 15};

    // None while there is no manager.
    static LeaguesDataController* DAO();
    static LeaguesServerController* API();
    static LeaguesChatController* CHAT_API();
    static LeaguesNotifyController* NOTIFY_API();

    static bool IsAvailable();
    static bool IsAvailableAndInGuild();
    static TimeSpan GetSeasonTimeRemaining();
    // Golden apples count for the club too.
    static void ContributePointsFromWinnings(int winnings, const std::string& machineName, bool applyLTO);

    void RequestInitialData();
    void Refresh();
    void ResetRefreshTime(); // both refreshes are due now
    void FullDataUpdate();
    // `forDisplayOnly`: only the screens hear of it.
    void OnGuildStatusChanged(GuildStateChange state, const std::string& source, int leftGuildId,
                              bool forDisplayOnly);

    // Leaving the club, for another one unless that is −1. The player is asked first.
    void OnLeaveGuildClicked(int newGuildIdToJoin, bool inviteRequired);
    void OnLeaveGuildConfirm();
    void OnLeaveGuildCancel() { guildIdToJoin = -1; }

    void HandleError(const std::string& apiCall, const Json& responseObject);
    void DisplayError(const std::string& message, const std::string& title);

    void InitMonoSingleton() override;
    void onFrame() override { Refresh(); }
    void receivers(Receivers& on) override;

    // Nothing in the game uses this.
    static int GetClubCountByTier(int tier) { return clubCountByTier.at(static_cast<size_t>(tier)); }

private:
    bool _InitialResponseSuccess = false;
    Ref<LeaguesServerController> serverController;
    Ref<LeaguesDataController> dataController;
    Ref<LeaguesChatController> chatController;
    Ref<LeaguesNotifyController> notifyController;

    void OnServerResponded();
    void OnServerImportResponded();
    void RequestInitialDataCallback(const Json& response) { startRoutine(takeInitialData(response)); }
    Routine takeInitialData(Json response);
    static void takeEconomy(const Json& economy);
};
