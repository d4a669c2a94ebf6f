// "/v1/{action}": the sweepstakes. An account is known by its device; the key and the secret stand in
// "sweepstakes.json" or are those that the app comes with. A request that isn't signed right is turned down.
#include "game_server.h"

#include <openssl/evp.h>

#include <algorithm>

namespace game_server {

namespace {

// The defaults, over which "sweepstakes.json" is laid at each request. A member given there
// replaces the whole one here, so a file with "events" has to list all the events it wants.
const Json settings = Json::parse(R"({
    "key": "0123456789abcdef0123456789abcdef", "secret": "only-opens-the-server-for-trying", "empty": "empty",
    "entries": 1000,
    "events": {"VideoWatching": 1, "RateReward": 25, "QaHack": 500, "DemoEvent123": 0},
    "prizes": [0, 0, 0.05, 0.1, 0, 0.2, 0.12, 0, 0.3, 0.45, 0.06, 1, 0.09, 0.03, 2.5, 0.01]
})");

std::string sha512(const std::string& text)
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), digest, &length, EVP_sha512(), nullptr);
    std::string hex;
    for (unsigned i = 0; i < length; i++) {
        // Two lowercase digits a byte, the high half first: 0xa7 gives "a", then "7".
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

bool isSigned(const Json& known, const Request& request)
{
    const Json& envelope = request.body.at("request");
    std::string parameters;
    // Each part is reversed by itself and then joined in this fixed order, so a time of 1200 adds
    // "0021". The loop takes copies, because the elements of the list are constant and can't be
    // reversed in place.
    for (std::string part : {known["key"].get<std::string>(), known["secret"].get<std::string>(),
                             std::to_string(known.value("campaign", 1)), envelope.at("id").get<std::string>(),
                             std::to_string(envelope.at("time").get<long long>()),
                             std::to_string(envelope.at("seed").get<long long>())}) {
        std::reverse(part.begin(), part.end());
        parameters += part;
    }
    // The payload is signed as dump() writes it, not as the bytes that came in, so the signer has
    // to arrive at the same compact text. A request without one signs the text under "empty".
    const std::string payload =
        request.body.contains("payload") ? request.body["payload"].dump() : known["empty"].get<std::string>();
    return envelope.at("signature") == sha512(parameters + sha512(payload) + parameters);
}

// The player whose account this is. The sweepstakes know the device by its digest alone.
std::string userOf(const Documents& documents, const std::string& account)
{
    // A digest can't be turned back, so each known device is hashed until one matches. An account
    // that no device fits gives an empty text.
    for (const std::string& device : documents.ids("device"))
        if (sha512(device) == account) return documents.get("device", device)->at("user");
    return {};
}

}

void GameServer::addSweepstakesRoutes()
{
    http.route("POST", "/v1/{action}", [this](const Request& request) {
        const std::string action = request.parts[0];
        Json known = settings;
        known.update(configuration("sweepstakes.json", Json::object()));
        // The reply starts out as an error, and only the end of the handler clears that. Every
        // early return therefore sends a refusal without more ado.
        Json reply = {{"payload", Json::object()}, {"response", {{"error", true}, {"endpoint", action}}}};
        Json &payload = reply["payload"], &response = reply["response"];
        if (!isSigned(known, request)) return Reply::json(reply);

        const Json asked = request.body.value("payload", Json::object());
        // Later actions name their account by the session; "initialize" has none yet and takes the
        // id from the device, then hands it out as the session.
        std::string id = request.body["request"].value("session", "");
        if (action == "initialize") {
            id = asked.at("identifiers").at("openudid").at(0);
            response["session"] = id;
            payload["device"] = {{"hash", id.substr(0, 40)}};
            payload["application"] = {{"name", "Lorvane"}};
            payload["prizes"] = Json::array({{{"type", "cash"}, {"value", 2.5}, {"frequency", 1}}});
            payload["event_maps"] = Json::array();
            for (const auto& [name, entries] : known["events"].items())
                payload["event_maps"].push_back({{"name", name}, {"entries", entries}});
        }
        Json account =
            documents.get("sweepstakes", id).value_or(Json{{"entries", 0}, {"cents", 0}, {"cards", 0}});
        // Each day begins with as many entries as the first, or with what is left if that is more.
        if (const long long today = localTime(userOf(documents, id)) / 86400;
            account.value("day", 0LL) != today) {
            // With 1000 a day, 300 left over become 1000, while 1400 stay 1400. A new account has
            // no day yet, so its first request fills it too.
            account["entries"] = std::max(account["entries"].get<int>(), known["entries"].get<int>());
            account["day"] = today;
        }
        // Copied after the day's entries are added, so "last" in the reply shows what the action
        // itself changed.
        const Json before = account;
        if (action == "redeem") {
            const int count = asked.at("count");
            // Nothing is stored on this way out. Entries just added for a new day aren't lost,
            // since the next request adds them again.
            if (count > account["entries"].get<int>()) return Reply::json(reply);
            account["entries"] = account["entries"].get<int>() - count;
            const int card = account["cards"];
            account["cards"] = card + 1;
            const Json& prizes = known["prizes"];
            // Cards go through the list in order and start over at its end, so results can be
            // foretold: of the 16 default prizes, card 14 wins 2.5, and card 18 is at place 2 and
            // wins 0.05. An empty list always gives 0.
            const double prize = prizes.empty() ? 0 : prizes.at(size_t(card) % prizes.size()).get<double>();
            // The half rounds to the nearest cent. 0.29 * 100 comes out just below 29 and would be
            // cut to 28 without it.
            account["cents"] = account["cents"].get<int>() + int(prize * 100 + 0.5);
            payload["outcomes"] = {{"0", {{"type", "cash"}, {"value", prize}}}};
        } else if (action == "perform") {
            // An event that isn't listed adds 0 entries and still succeeds.
            account["entries"] =
                account["entries"].get<int>() + known["events"].value(asked.at("name").get<std::string>(), 0);
            payload["success"] = true;
        } else if (action == "payout") {
            if (asked.at("zip").get<std::string>().find_first_not_of("0123456789-") != std::string::npos)
                return Reply::json(reply);
            payload["serial"] = "trial-1";
            payload["destination"] = asked.at("method");
        } else if (action == "terminate") {
            payload["destroyed"] = id;
        }
        // Reached by every action that wasn't refused, even one with no branch above, so that the
        // day's entries are kept.
        documents.put("sweepstakes", id, account);
        response["error"] = false;
        response["balance"] = account["cents"].get<int>() / 100.0;
        response["entries"] = account["entries"];
        response["last"] = {{"balance", before["cents"].get<int>() / 100.0}, {"entries", before["entries"]}};
        return Reply::json(reply);
    });
}

}
