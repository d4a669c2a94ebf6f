/*
 * Builds the requests of the word API and sorts out their replies. Level data, definitions and
 * progress go through DoRequest, which hands them to the app's requester with one common
 * completion callback. There PreProcessFilter decides whether a reply reaches the asker, and
 * TryPostUpdate may announce it afterwards. Level data ends in SaveLevelsDataCallback, which
 * stores the levels, keeps their version for the next request and then posts "OnWordData".
 */
#include "levels/lv_server_controller.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/values/text.h"
#include "levels/content/mrl_data_parser.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "server/api/json_api_requester.h"

static constexpr const char* worldsVersion = "worlds_version";

void LVServerController::GetCurrentProgress(int world, int chapter, int level, Response responseCallback)
{
    DoRequest(RequestType::GET, "/api/word/progress/",
              Json::object({{"user_id", App::Player()->id}, {"w", world}, {"c", chapter}, {"l", level}}),
              std::move(responseCallback));
}

void LVServerController::PostCurrentProgress(int world, int chapter, int level,
                                             const std::string& progressMask, Response responseCallback)
{
    DoRequest(RequestType::POST, "/api/word/progress/",
              Json::object({{"user_id", App::Player()->id},
                            {"w", world},
                            {"c", chapter},
                            {"l", level},
                            {"p", progressMask}}),
              std::move(responseCallback));
}

// Sends the stored version along, 0 when none is stored, and adds "lang" for languages other than
// English; a missing localization is treated like English. No failure callback is given, so after
// a failed reply nothing is saved and "OnWordData" isn't posted.
void LVServerController::GetLevelData()
{
    Json parameters = Json::object({{"version", CPlayerPrefs::GetInt(worldsVersion, 0)}});
    const Localization* localization = Localization::instance();
    if (localization && localization->currentLanguage() != "en")
        parameters.set("lang", ParameterizeLanguageName(localization->currentLanguage()));
    DoRequest(RequestType::GET, "/api/word/worlds/", parameters, [controller = Ref(this)](const Json& reply) {
        if (controller) controller->GetLevelsDataCallback(reply);
    });
}

// The word becomes part of the path, so it is escaped: a slash in it mustn't change the address.
// The `true` asks for the update notification once the callback has run.
void LVServerController::GetWordDefinition(const std::string& word, Response callback, Response onFailure)
{
    DoRequest(RequestType::GET, "/api/word/definitions/" + escapeUriValue(word), Json::object(),
              std::move(callback), true, std::move(onFailure));
}

std::string LVServerController::ParameterizeLanguageName(const std::string& languageName)
{
    return languageName == "es" ? "es_la" : languageName;
}

void LVServerController::DoRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                                   Response onCompleteCallback, bool doPostUpdate, Response failureCallback)
{
    JsonApiRequester* requester = App::ApiRequester();
    // Without a requester nothing is sent and neither callback runs.
    if (!requester) return;
    // The reply can come after this method has returned, so the lambda holds its own copies of the
    // callbacks. The Ref lets it drop a reply when the controller is gone.
    const JsonRequest::Callback completed = [controller = Ref(this), onCompleteCallback, doPostUpdate,
                                             failureCallback](const std::string& url, const Json& response) {
        if (!controller || !controller->PreProcessFilter(url, response, failureCallback)) return;
        if (onCompleteCallback) onCompleteCallback(response);
        // The callback may have destroyed the controller, so it is checked again.
        if (doPostUpdate && controller) controller->TryPostUpdate(response);
    };
    switch (verb) {
    case RequestType::GET:
        requester->DoGet(uri, completed, true, false, requestParameters);
        break;
    case RequestType::POST:
        requester->DoPost(uri, requestParameters, completed, 10, true);
        break;
    case RequestType::PUT:
        requester->DoPut(uri, requestParameters, completed, 10, true);
        break;
    case RequestType::DELETE:
        requester->DoDelete(uri, completed, 10, true, false, requestParameters);
        break;
    }
}

bool LVServerController::PreProcessFilter(const std::string&, const Json& response, const Response& failure)
{
    // A null reply fails, and so does {"success": false}. A reply without "success" passes.
    if (response.isNull() || (response.contains("success") && !response["success"].toBool())) {
        if (failure) failure(response);
        return false;
    }
    if (dataFilter) dataFilter(response);
    // A reply with a true "data_flush" has been seen by the filter but stops here: neither
    // callback runs.
    return !response["data_flush"].toBool();
}

void LVServerController::TryPostUpdate(const Json&)
{
    NotificationCenter::DefaultCenter().PostNotification(this, "OnLVServerUpateNotification");
}

void LVServerController::SaveLevelsDataCallback(const Json& responseObject)
{
    // The parts are independent, and a reply may bring some of them. Levels are saved before the
    // version, so that a new version isn't recorded ahead of its levels.
    if (responseObject.contains("worlds"))
        Utils::SaveAllLevelsForCurrentGame(responseObject["worlds"].items());
    if (responseObject.contains("chapters"))
        Utils::SaveLevelsFromChaptersCurrentGame(responseObject["chapters"].items(),
                                                 responseObject["lang"].toText());
    if (responseObject.contains("version")) {
        const int version = responseObject["version"].toInt();
        if (version != CPlayerPrefs::GetInt(worldsVersion, 1)) CPlayerPrefs::SetInt(worldsVersion, version);
    }
    NotificationCenter::DefaultCenter().PostNotification(this, "OnWordData");
}
