/*
 * Unpacks a deep link's text into its parts and decodes the payload. The constructor does all of
 * this at once, and an action counts as valid when the decoded text isn't empty.
 */
#include "server/device/deeplink_action.h"

#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/hash.h"
#include "engine/base/values/text.h"

DeeplinkAction::DeeplinkAction(const std::string& text)
{
    const Json message = Json::parse(text).value_or(Json());
    if (message.isObject()) {
        identifier = message["identifier"].toText();
        encodedAction = message["action"].toText();
        parameters = message["parameters"].isObject() ? message["parameters"] : Json();
    } else {
        // Text that is no JSON object, even a bare number such as 1234, is taken whole as the
        // encoded action.
        encodedAction = text;
    }
    // A parameter "g" wins over the message's own "action".
    decodedAction = Base64ForUrlDecode(parameters.contains("g") ? parameters["g"].toText() : encodedAction);
}

void DeeplinkAction::ForceJson(const std::string& json)
{
    logWarning("DeeplinkAction. Forcing Json: " + json);
    decodedAction = json;
    forcedJson = true;
}

std::string DeeplinkAction::ToString() const
{
    return "DeeplinkAction: identifier=" + identifier + " state=" + toText(state) +
           " valid=" + toText(IsValidAction()) + " encodedAction=" + encodedAction +
           " decodedAction=" + decodedAction + " parameters=" + parameters.write();
}

std::string DeeplinkAction::Base64ForUrlEncode(const std::string& text)
{
    return escapeUriValue(toBase64(text));
}

std::optional<std::string> DeeplinkAction::TryBase64ForUrlDecode(const std::string& text)
{
    // URL escapes must go first, as they hide Base64 characters: "e30%3D" becomes "e30=", then
    // "{}".
    const std::optional<std::string> bytes = fromBase64(unescapeUri(text));
    return bytes ? std::optional(validUtf8(*bytes)) : std::nullopt;
}
