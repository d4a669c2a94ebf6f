#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"

#include <functional>
#include <optional>
#include <set>
#include <string>

// Invitations of friends. Each carries a link with the player's number. A friend's app that was installed
// through it tells the game server, and once the friend has played some levels, the player gets coins.
class LVInviteManager : public MonoSingleton<LVInviteManager> {
public:
    static constexpr const char* InviteCodeKey = "lvfi_amb_code"; // waits for the server
    static constexpr const char* pp_checked_install = "lvfi_checkedInstall";
    static constexpr const char* IsInvitedKey = "lvfi_is_invited";
    static constexpr const char* InvitesSendKey = "lvfi_invites_send";
    static constexpr const char* pp_friendinvite_ftux = "lvfi_ftux";
    static constexpr const char* rf_invite_sent = "friend_invite_sent";
    static constexpr const char* Coined_FriendIDs = "Coined_FriendIDs"; // paid for, parted by ":"

    static bool IsEnabled();
    static bool isInvited();
    static int invitesSend();
    static bool InviteSent();
    static void setInviteSent();

    // --- by whom this player was invited
    static void SafeSaveAndSend(const std::string& installCode);
    void OnServerSync();

    // --- the player's own invitations
    void SendEmail();
    void SendText();
    void ShareMore();
    static void ShowNoInternetPopup(const std::function<void()>& onAnswer = {});

    // Asks the server for friends who have come, and shows their coins.
    void CheckInviteSuccessfull();
    Decimal RewardCoinsCount() const;
    void CollectReward(); // they are paid for in the same step in which the coins come

    static bool CanShowFTUX();
    void ShowFTUX();
    void ShowRecommendPopupWhenReady();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override { on("OnServerSync", &LVInviteManager::OnServerSync); }

private:
    std::optional<int> m_id; // by which the server knows the player as an inviter
    std::string installCode;
    bool profileInitialized = false;
    std::set<int> needCoinedFriendIDs; // have come and are to be paid for

    void askForInviter();
    void SaveAndSend(const std::string& code);
    void SendRecruitRequest();
    void GetPlayerProfileAndDO(std::function<void()> onComplete);
    bool OnPlayerProfileResponse(const Json& reply);
    void ParseRecruits(const Json& invites);
    void DoActualCheckInviteSuccessfull();
    void withLink(std::function<void(const std::string& link)> send);
};
