/*
 * Exchanges the player's record with the game server and spreads the reply over the game.
 * RequestDataFlush sends the record and keeps a SentPlayer snapshot of it; the reply is reconciled
 * with that snapshot, then UpdatedFromServer hands it to the player, the awards, the messages and
 * the storage, and saves. One request with a reply runs at a time, guarded by inRequest, so the
 * snapshot always belongs to the reply that arrives. Messages are kept in a preference until they
 * are popped, and the server's clock is carried on between replies.
 */
#include "server/sync/server_handler.h"

#include "app/app.h"
#include "app/editions/meta_game_behavior.h"
#include "core/notification_center.h"
#include "core/storage/easy_saver.h"
#include "engine/base/clock.h"
#include "engine/scene/time.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_api_requester.h"
#include "server/api/json_dictionary.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/sent_player.h"
#include "server/sync/storage_manager.h"

#include <functional>
#include <map>
#include <utility>

bool ServerHandler::initialized = false;

void ServerHandler::onCreate()
{
    object().surviveLoads();
    // Until a reply brings the server's time, the device's clock stands in for it.
    _serverTime = systemUtcNow();
    _lastServerTimeUpate = Time::real();
}

void ServerHandler::AwakeLogic()
{
    // The flag is static, so a second handler in the same run doesn't load the saved awards and
    // messages again.
    if (std::exchange(initialized, true)) return;
    RefreshAwards();
    _ParsedMessages = ExtractMissedMessagesFromPlayerPrefs();
}

// Taking the messages back at the start has emptied their preference; what nobody has read by now goes there
// again.
void ServerHandler::onPause(bool paused)
{
    if (paused && !_ParsedMessages.empty()) SaveQueuedToPlayerPrefs(_ParsedMessages);
}

DateTime ServerHandler::ServerTime()
{
    const Ref<ServerHandler> handler = Instance();
    // Adds the time since the last update: 1000 taken at real time 20 reads as 1005 at 25.
    return handler ? handler->_serverTime.addSeconds(Time::real() - handler->_lastServerTimeUpate)
                   : systemUtcNow();
}

int ServerHandler::UnixServerTime() { return int(JsonDictionary::TotalSeconds(ServerTime())); }

// ---------------------------------------------------------------------------------------------- the player

void ServerHandler::RequestDataFlush(bool immediate, bool reset)
{
    JsonApiRequester* requester = App::ApiRequester();
    // While a reply is awaited, immediate requests are dropped too.
    if (!requester || inRequest) return;
    // The first look-up may still be under way when the app says its first hello, and may end at any moment.
    const bool isKnown = JsonApiRequester::ReachableKnown();
    if (!JsonApiRequester::Reachable()) {
        // Known and unreachable: the flush is given up. Were isKnown read after Reachable(), a
        // look-up ending between the two calls could drop a flush that should have waited.
        if (isKnown) return;
        const bool isWaiting = waitingFlush.has_value();
        // Merges with a flush that already waits: it stays immediate only if both are, and resets
        // if either does. An immediate one with reset, followed by a plain one, becomes a plain
        // one with reset.
        waitingFlush = Flush{immediate && (!isWaiting || waitingFlush->immediate),
                             reset || (isWaiting && waitingFlush->reset)};
        if (!isWaiting) startRoutine(flushWhenNetworkIsKnown()); // which may send it at once
        return;
    }
    ::Player& player = *Player();
    if (player.uuid == DeviceIdPlugin::UNIDENTIFIABLE_ANDROID_DEVICE) return;

    Json body = Json::object();
    JsonRequest::Callback callback;
    // An immediate request has no callback and so must not set inRequest, which only the callback
    // clears.
    if (immediate) {
        body.set("no_update", true);
    } else {
        inRequest = true;
        callback = [this](const std::string& url, const Json& response) { OnRequestResponse(url, response); };
    }
    if (reset) body.set("hard_reset", true);
    body.set("versions", App::Storage()->EncodeInitialVersions());
    body.set("device", player.uuid);
    const std::string id = trim(player.id); // a blank until the server has made the user
    // Once the player has an id, constructing this takes the unsent purchases out of the
    // preferences. It must therefore come after all early returns and happen once for each
    // request, or purchases would be marked as sent without having gone out.
    const auto sending = std::make_shared<SentPlayer>(player, !id.empty());
    // Kept only when a reply will be handled, for takeUsersReply to compare with.
    if (!immediate) sent = sending;
    if (!id.empty()) {
        Json record = player.Encode();
        // The device id goes into the outgoing copy alone; the snapshot's record is made without
        // it.
        InjectAdditionalPlayerData(record);
        body.set("user", record);
    }
    body.set("bucket", player.playerBucket);
    body.set("device_properties", player.GetDeviceProperties());
    body.set("ps_knobs", true);
    // A player with an id is updated; one without is created by the POST below and sends no
    // "user".
    if (!id.empty()) body.set("_method", "PUT");
    AddFacebookParameters(body);
    if (id.empty())
        requester->DoPost("/api/users", body, callback, 10);
    else
        requester->DoPut("/api/users/" + escapeUriValue(id), body, callback, 10, false, immediate);
}

Routine ServerHandler::flushWhenNetworkIsKnown()
{
    while (!JsonApiRequester::ReachableKnown()) co_await nextFrame();
    // Read only now, so that it includes flushes merged in during the wait.
    const Flush flush = *waitingFlush;
    // Cleared before the call: a flush left standing would look as if a routine still waited for
    // it, and later ones would start none.
    waitingFlush.reset();
    RequestDataFlush(flush.immediate, flush.reset);
}

void ServerHandler::InjectAdditionalPlayerData(Json& player) { player.set("deviceId", Player()->uuid); }

// The social network's id of the player is sent once.
void ServerHandler::AddFacebookParameters(Json& body)
{
    // "default" is what an absent preference reads as, so it means that there is no id yet.
    const std::string id = preferences().getText("facebook_app_user_id", "default");
    if (id == "default" || id == "sent" ||
        preferences().getText("sent_facebook_app_user_id", "default") != "default")
        return;
    body.set("fb_auid", id);
    preferences().setText("sent_facebook_app_user_id", "sent");
}

// The flag is cleared first, or the flush at the end would be turned away. That flush needs a
// player id because a request without one carries no purchases: they would stay unsent, and each
// reply would start another request.
void ServerHandler::OnRequestResponse(const std::string& url, const Json& response)
{
    inRequest = false;
    takeUsersReply(url, response);
    // What was paid for doesn't wait for the next change of scenes: another device could overwrite it by
    // then.
    if (SentPlayer::hasUnsentPurchases() && !trim(Player()->id).empty()) RequestDataFlush();
}

void ServerHandler::takeUsersReply(const std::string& url, const Json& response)
{
    const auto bus = NotificationCenter::DefaultCenter();
    if (response.contains("no_server_data")) {
        _allowServerConnect = false;
        logWarning("NO SERVER DATA ALLOWED RESPONSE RECEIVED");
    }
    // A reply without these versions counts as failed, and nothing in it reaches the player.
    if (!response["meta"].contains("versions")) {
        bus.PostNotification(this, ONSERVERFAILED);
        return;
    }
    const std::vector<std::string> pieces = split(url, "/");
    // With scheme and host in front, "/api/users/7" splits into the scheme, an empty piece, the
    // host, "api", "users" and "7", so "users" is piece 4.
    if (pieces.size() < 5 || pieces[4] != "users") return;
    Json present = response;
    // Only the copy is reconciled. Listeners of the notification below get the response as it
    // came.
    if (response["user"].isObject()) present.set("user", sent->reconcile(response["user"], *Player()));
    UpdatedFromServer(present);
    bus.PostNotification(this, ONSERVERRESPONDED, {{"response", response}});
}

// What lies over a level is left to the player, who may be buying or collecting something.
static bool isInLevelOrLobby()
{
    const auto windows = LVWindowManager::Instance();
    const SceneType type = metaGame().getActiveSceneType();
    return !metaGame().IsLoadingScene() && !(windows && windows->HasQueuedWindows()) &&
           (type == SceneType::Lobby || type == SceneType::Game);
}

// Another device's copy may come in the middle of a level, which would then be won for the new number.
static Routine leaveOldLevel()
{
    // Waits before the first check as well, so UpdatedFromServer has finished by the time the
    // level is changed.
    do co_await seconds(0.1f);
    while (!isInLevelOrLobby());
    metaGame().PlayChangedLevel();
}

void ServerHandler::UpdatedFromServer(const Json& response, bool forceUpdate)
{
    // The server sends an award once: its effect must not reach the disk apart from its note.
    const Preferences::Together atOnce(preferences());
    // Set on every call, so that the true of an import doesn't carry over to the next ordinary
    // reply.
    Player()->forceUpdateFromServer = forceUpdate;
    if (response["user"].isObject()) {
        const int level = metaGame().PlayerLevel();
        UpdateUserData(response["user"]);
        // Compared before UpdateFeatures on purpose: a "level" award changes the level there, and
        // its own popup starts the new one through Collect_New_Level.
        if (metaGame().PlayerLevel() != level) startRoutine(leaveOldLevel());
        UpdateFeatures(response);
    }
    App::Storage()->OnDataUpdate(response);
    if (response.contains("srv_time")) takeServerTime(response["srv_time"]);
    // Comes last, to save what all the steps above have changed.
    Player()->SaveState();
}

void ServerHandler::UpdateUserData(const Json& user) { Player()->UpdateData(user); }

void ServerHandler::UpdateFeatures(const Json& response)
{
    ProcessAwards(response["user"]);
    ProcessMessages(response["user"]);
}

void ServerHandler::takeServerTime(const Json& time)
{
    // A time with a fraction arrives as a 32-bit float, which is minutes off: its text has an exponent.
    const std::string text = time.toText();
    // "1500000000" is parsed, "1.5e+09" is refused.
    const std::optional<Decimal> seconds =
        text.find_first_of("eE") == text.npos ? Decimal::parse(text) : std::nullopt;
    if (!seconds) {
        logLine("The server's time can't be read: " + text);
        // The earlier time stays in use and runs on.
        return;
    }
    _serverTime = JsonDictionary::ConvertToUTC(*seconds);
    // Must change together with _serverTime, since ServerTime adds the seconds passed since this
    // moment.
    _lastServerTimeUpate = Time::real();
}

// ------------------------------------------------------------------------------------------------ messages

std::string MessageParams::ToString() const
{
    return "[MessageParams] Message=" + Message + ", Prompt=" + toText(Prompt) +
           ", Localize=" + toText(Localize);
}

Json MessageParams::toJson() const
{
    // Uses the keys of the server's notices, so fromJson reads both a reply and the saved queue.
    return Json::object({{"msg", Message}, {"ack", toText(Prompt)}, {"loc", Localize}});
}

std::optional<MessageParams> MessageParams::fromJson(const Json& notice)
{
    MessageParams message;
    const std::optional<PromptType> prompt = parseEnum<PromptType>(notice["ack"].toText());
    // The prompt must lie between OK and OK_CLOSE, and a number for "loc" is refused before read
    // sees it.
    if (!notice["msg"].isText() || !prompt || *prompt < PromptType::OK || *prompt > PromptType::OK_CLOSE ||
        notice["loc"].isNumber() || !notice["loc"].read(message.Localize)) {
        logLine("A message of the server can't be read and is left out");
        return std::nullopt;
    }
    message.Message = notice["msg"].toText();
    message.Prompt = *prompt;
    return message;
}

void ServerHandler::ProcessMessages(const Json& user)
{
    if (!user.contains("notices")) return;
    for (const Json& notice : user["notices"].items())
        if (const auto message = MessageParams::fromJson(notice)) _ParsedMessages.push_back(*message);
    // Saved on arrival, so unread messages outlast a sudden end of the app.
    SaveQueuedToPlayerPrefs(_ParsedMessages);
}

void ServerHandler::PopFirstMessage()
{
    if (_ParsedMessages.empty()) return;
    _ParsedMessages.erase(_ParsedMessages.begin());
    // Saves the rest at once, or the popped message would return at the next start.
    SaveQueuedToPlayerPrefs(_ParsedMessages);
}

void ServerHandler::SaveQueuedToPlayerPrefs(const std::vector<MessageParams>& queue)
{
    Json saved = Json::array();
    for (const MessageParams& message : queue) saved.add(message.toJson());
    // Replaces the stored queue, so callers must pass the whole list.
    preferences().setText(missed_msgs_key, saved.write());
    preferences().flush();
}

std::vector<MessageParams> ServerHandler::ExtractMissedMessagesFromPlayerPrefs()
{
    std::vector<MessageParams> queue;
    const Json saved = Json::parse(preferences().getText(missed_msgs_key, "[]")).value_or(Json());
    for (const Json& notice : saved.items())
        if (const auto message = MessageParams::fromJson(notice)) queue.push_back(*message);
    // The returned list is now the only copy; the caller has to keep it.
    preferences().setText(missed_msgs_key, "[]");
    return queue;
}

// ---------------------------------------------------------------------------------- what the server offers

void ServerHandler::ProcessCommand(const std::string& command)
{
    // The server names a command, never code: only what stands here can be run.
    using Command = std::function<void(ServerHandler&, const Json& arguments)>;
    static const std::map<std::pair<std::string, std::string>, Command> allowed{
        {{"ServerHandler", "RequestDataFlush"},
         [](ServerHandler& handler, const Json&) { handler.RequestDataFlush(); }},
        {{"ServerHandler", "PopFirstMessage"},
         [](ServerHandler& handler, const Json&) { handler.PopFirstMessage(); }},
    };
    // Stands when the text parses but names no allowed command. A parse error or an exception puts
    // its own text here.
    std::string failure = "not an allowed command";
    try {
        const Json parsed = Json::parse(command, &failure).value_or(Json());
        const auto found = allowed.find({parsed["cmd"].toText(), parsed["mtd"].toText()});
        if (found != allowed.end()) {
            found->second(*this, parsed["prms"]);
            return;
        }
    } catch (const std::exception& fault) {
        failure = fault.what();
    }
    logLine(failure);
    logError("ServerHandler.ProcessCommand failed on " + command + " :: " + failure);
}

void ServerHandler::SendServerUpdate(ServerUpdateKind kind)
{
    // Other kinds send nothing. The empty callback means that the reply is ignored.
    if (kind == ServerUpdateKind::award && App::ApiRequester())
        App::ApiRequester()->DoPost("/api/blobs", GetBlob(), {});
}

Json ServerHandler::GetBlob()
{
    // "data" holds the record as JSON text inside the JSON, not as a nested object.
    return Json::object({{"type", "player"}, {"user_id", Player()->id}, {"data", EncodePlayer()}});
}

std::string ServerHandler::EncodePlayer() { return Player()->Encode().write(); }

void ServerHandler::importProgress(const std::string& supportId, const std::string& linkCode)
{
    const Json body =
        Json::object({{"link_code", linkCode}, {"support_id", supportId}, {"user_id", Player()->id}});
    App::ApiRequester()->DoPost("/api/imports", body, [this](const std::string& url, const Json& response) {
        OnImportProgressResponse(url, response);
    });
}

void ServerHandler::OnImportProgressResponse(const std::string&, const Json& response)
{
    const auto bus = NotificationCenter::DefaultCenter();
    // Only a real boolean true counts; a text or number in its place is a failure.
    if (response["success"].isBoolean() && response["success"].toBool()) {
        // The imported user is forced onto the player and doesn't pass through
        // SentPlayer::reconcile, as no snapshot belongs to this request.
        UpdatedFromServer(response, true);
        bus.PostNotification(this, ONSERVERIMPORTRESPONDED, {{"response", response}});
    } else {
        logLine("OnImportProgressResponse ONSERVERIMPORTFAILED");
        bus.PostNotification(this, ONSERVERIMPORTFAILED);
    }
}

void ServerHandler::OnServerResponse(const std::string&, const Json&) { logWarning("Happy Dance! :)"); }
