/*
 * Serves the minigames' settings from the last good reply, held in memory and in the preferences,
 * while each read also asks the server for newer ones. A new reply is stored first and then passed
 * to `OnKnobsRecieved`.
 */
#include "minigames/framework/minigames_knobs_manager.h"

#include "app/app.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"

static constexpr const char* savedKnobs = "mg_knbs";

JsonDictionary MinigamesKnobsManager::GetKnobs()
{
    const Json reply = Json::parse(RetrieveRawKnobs()).value_or(Json());
    // Callers get an empty object if the reply has no usable section.
    return JsonDictionary(reply["data"]["knobs"].isObject() ? reply["data"]["knobs"] : Json::object());
}

std::string MinigamesKnobsManager::RetrieveRawKnobs()
{
    RequestEconData();
    if (rawKnobs.empty()) rawKnobs = preferences().getText(savedKnobs, defaultKnobData);
    return rawKnobs;
}

void MinigamesKnobsManager::RequestEconData()
{
    JsonApiRequester* server = App::ApiRequester();
    if (requestingEconData || !server) return;
    // Set before the call, so that a reply arriving at once can still clear it.
    requestingEconData = true;
    server->DoGet("/api/mini/knobs", OnEconDataRequestComplete, false, false,
                  Json::object({{"p", "a"}, {"bucket", App::Player()->playerBucket}}));
}

void MinigamesKnobsManager::OnEconDataRequestComplete(const std::string&, const Json& response)
{
    // Cleared before the check for success, or one failed reply would block all later requests.
    requestingEconData = false;
    if (!response["success"].toBool()) return;
    rawKnobs = response.write();
    preferences().setText(savedKnobs, rawKnobs);
    preferences().flush();
    const Json& knobs = response["data"]["knobs"];
    if (OnKnobsRecieved && knobs.isObject()) OnKnobsRecieved(JsonDictionary(knobs));
}
