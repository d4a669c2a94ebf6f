#pragma once

#include "engine/base/json/json.h"

#include <optional>
#include <string>

// Where an action came from.
enum class DeeplinkSource { RPNs = 0, LPNs = 1, EmailBlast = 2, PlainDeeplink = 3, Facebook = 4, Adjust = 5 };
enum class DeeplinkActionState { Enqueued = 0, Processing = 1 };

// What a deep link asks the app to do: a JSON text that travels as Base64, alone or inside the message of the
// platform.
class DeeplinkAction {
public:
    explicit DeeplinkAction(const std::string& text);

    DeeplinkActionState state = DeeplinkActionState::Enqueued;
    std::string identifier; // under which it is queued
    std::string encodedAction;
    std::string decodedAction; // empty when it couldn't be decoded
    Json parameters = Json::object();
    std::string source;      // the name of a DeeplinkSource, once it is queued
    bool forcedJson = false; // the payload was given directly

    bool IsValidAction() const { return !decodedAction.empty(); }
    void ForceJson(const std::string& json);
    std::string ToString() const;

    static std::string Base64ForUrlDecode(const std::string& text)
    {
        return TryBase64ForUrlDecode(text).value_or("");
    }
    static std::optional<std::string> TryBase64ForUrlDecode(const std::string& text);

    // Nothing in the game uses this.
    static std::string Base64ForUrlEncode(const std::string& text);
};
