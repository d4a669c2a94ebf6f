#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"
#include "player/default_handler.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class SentPlayer;

// The buttons that a message of the server is to be shown with.
enum class PromptType { OK = 0, CLOSE = 1, OK_CLOSE = 2 };

enum class ServerUpdateKind { player = 0, award = 1 };

// A message of the server that waits to be shown.
struct MessageParams {
    std::string Message;
    PromptType Prompt = PromptType::OK;
    bool Localize = false; // the text is a localisation key

    std::string ToString() const;
    Json toJson() const;
    // None for what isn't a message; the log tells.
    static std::optional<MessageParams> fromJson(const Json& notice);
};

// Something the server has granted: coins, a level, a name. It waits in a list until the player has seen it.
struct Award {
    std::string id; // made here
    std::string kind;
    Decimal amount;
    std::string text; // the name of a "name_change"

    std::string ToString() const;
};

// Syncs the player with the game server: sends the player's record, takes over what comes back, and keeps the
// server's clock, messages and awards. A reply can end all further traffic of the process.
class ServerHandler : public DefaultHandler<ServerHandler> {
public:
    static constexpr const char* ONSERVERRESPONDED = "OnServerResponded";
    static constexpr const char* ONSERVERFAILED = "OnServerFailed";
    static constexpr const char* ONSERVERIMPORTRESPONDED = "OnServerImportResponded";
    static constexpr const char* awardKey = "awards_available";
    static constexpr const char* missed_msgs_key = "missed_messages";

    // Sends the player, unless the last time is still unanswered or there is no network. `immediate` sends
    // beside the queue, without an answer.
    void RequestDataFlush(bool immediate = false, bool reset = false);
    // The server's time, which runs on between its replies.
    static DateTime ServerTime();
    static int UnixServerTime();
    // False for the rest of the process once the server has said so.
    bool AllowServerConnection() const { return _allowServerConnect; }

    // Adds members to the player's record before it is sent.
    virtual void InjectAdditionalPlayerData(Json& player);
    void UpdatedFromServer(const Json& response, bool forceUpdate = false);
    void UpdateUserData(const Json& user);
    void UpdateFeatures(const Json& response);

    // --- messages of the server
    void ProcessMessages(const Json& user);
    void SaveQueuedToPlayerPrefs(const std::vector<MessageParams>& queue);
    std::vector<MessageParams> ExtractMissedMessagesFromPlayerPrefs();

    // --- awards, see AwardController for their popups
    void ProcessAwards(const Json& user);
    static const std::vector<Award>& Awards();
    void AddAward(Award award);
    void RefreshAwards();
    std::vector<Award> ParseCurrent() const;
    void SaveCurrent();
    void CashOutAward(const std::string& id);
    void CashAward(const Award& current);
    void IncreaseVaultAward(const Decimal& amount);
    static std::string newAwardId();

    void onCreate() override;
    void onPause(bool paused) override;
    void onQuit() override { onPause(true); }

    static bool initialized; // the work that is done once in a process is done

    // Nothing in the game uses these.
    static constexpr const char* ONSERVERIMPORTFAILED = "OnServerImportFailed";
    const std::vector<MessageParams>& ParsedMessages() const { return _ParsedMessages; }
    void PopFirstMessage();
    void HackAGoddamnAward(const Award& award);
    // The rest of what the server offers.
    // Runs one of the commands that the app allows: {"cmd": "…", "mtd": "…", "prms": […]}.
    void ProcessCommand(const std::string& command);
    void SendServerUpdate(ServerUpdateKind kind);
    Json GetBlob();
    std::string EncodePlayer();
    // Takes over the progress of another installation.
    void importProgress(const std::string& supportId, const std::string& linkCode);
    void OnImportProgressResponse(const std::string& url, const Json& response);
    static std::string DictionaryToString(const Json& dictionary) { return dictionary.write(); }
    void OnServerResponse(const std::string& url, const Json& response);

protected:
    void AwakeLogic() override;

private:
    bool inRequest = false;
    std::shared_ptr<SentPlayer> sent; // with that request
    bool _allowServerConnect = true;
    DateTime _serverTime;
    double _lastServerTimeUpate = 0;
    std::vector<Award> currentAwards;
    std::vector<MessageParams> _ParsedMessages;
    struct Flush {
        bool immediate, reset;
    };
    std::optional<Flush> waitingFlush; // until it is known whether there is a network

    Routine flushWhenNetworkIsKnown();
    void OnRequestResponse(const std::string& url, const Json& response);
    void takeUsersReply(const std::string& url, const Json& response);
    void AddFacebookParameters(Json& body);
    void takeServerTime(const Json& time);
    bool takeAward(const Json& award);
    void writeCurrent();
    void recordAward(const std::string& kind, const Decimal& amount, const std::string& text = "");
};
