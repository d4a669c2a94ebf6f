// "/api/subscriptions": the golden ticket, good for a week from each purchase, with coins once a day.
#include "game_server.h"

namespace game_server {

namespace {

constexpr long long day = 86400;

// The routes and hasGoldenTicket all read through here. A collected_at ahead of now(), as after
// the clock was moved back, would hold up the daily coins until the clock caught up.
std::optional<Json> kept(const GameServer& server, const std::string& user)
{
    auto subscription = server.documents.get("subscription", user);
    if (subscription) forgetFuture(*subscription, {"collected_at"});
    return subscription;
}

Json reply(const GameServer& server, const std::optional<Json>& subscription, bool success = true)
{
    Json made = {
        {"success", success},
        {"economy", server.configuration("subscription_economy.json", {{"coins", 1000}, {"points", "2.0"}})}};
    if (subscription) {
        // The token is taken out of this copy alone; the stored record keeps it, since POST
        // compares it. Without a subscription the member is left out altogether.
        made["subscription"] = *subscription;
        made["subscription"].erase("token");
    }
    return made;
}

}

bool GameServer::hasGoldenTicket(const std::string& user) const
{
    const auto subscription = kept(*this, user);
    return subscription && subscription->at("expire_at") > now();
}

void GameServer::addSubscriptionRoutes()
{
    http.route("GET", "/api/subscriptions/{id}", [this](const Request& request) {
        return Reply::json(reply(*this, kept(*this, request.parts[0])));
    });

    // A purchase; the same one may be told again.
    http.route("POST", "/api/subscriptions/{id}", [this](const Request& request) {
        auto known = kept(*this, request.parts[0]);
        const Json& token = request.body.at("token");
        // The same token within its week changes nothing, so telling a purchase again doesn't
        // lengthen it. Bought at 1000000, it runs to 1604800; told again at 1200000, it still ends
        // at 1604800.
        if (!known || known->at("token") != token || known->at("expire_at") < now()) {
            // The time of the last coins outlives a new purchase, so buying again doesn't give
            // them twice in a day. A first purchase starts at 0 and can collect at once.
            const long long collected = known ? known->at("collected_at").get<long long>() : 0;
            known = Json{{"product_id", request.body.at("product_id")},
                         {"package_name", request.body.at("package_name")},
                         {"token", token},
                         {"start_at", now()},
                         {"expire_at", now() + 7 * day},
                         {"collected_at", collected}};
            documents.put("subscription", request.parts[0], *known);
        }
        return Reply::json(reply(*this, known));
    });

    http.route("PUT", "/api/subscriptions/{id}", [this](const Request& request) {
        auto known = kept(*this, request.parts[0]);
        // The test of known comes before its members are read. A day here is 24 hours since the
        // last coins, not a calendar day: collected at 500000, the next are due from 586400. A
        // refusal stores nothing and answers with success false and the unchanged subscription.
        const bool can = request.body.value("collect", false) && known && known->at("expire_at") > now() &&
                         known->at("collected_at") <= now() - day;
        if (can) {
            (*known)["collected_at"] = now();
            documents.put("subscription", request.parts[0], *known);
        }
        return Reply::json(reply(*this, known, can));
    });
}

}
