#include "server/sync/sent_player.h"

#include "engine/storage/preferences.h"
#include "player/player.h"
#include "player/server_values.h"

#include <algorithm>
#include <vector>

static constexpr const char* unsentPurchasesKey = "player_unsent_purchases";

static long long totalCents(const Json& record) { return centsOf(record["total_purchase"].toFloat()); }

// ----------------------------------------------------------------------------------------------- purchases

SentPlayer::Purchases SentPlayer::Purchases::unsent()
{
    const Json kept = Json::parse(preferences().getText(unsentPurchasesKey)).value_or(Json());
    return {kept["coins"].toDecimal(), kept["cents"].toLong()};
}

void SentPlayer::Purchases::keepAsUnsent() const
{
    if (coins == 0 && cents == 0) return;
    const Purchases earlier = unsent();
    const Json all =
        Json::object({{"coins", (earlier.coins + coins).text()}, {"cents", earlier.cents + cents}});
    preferences().setText(unsentPurchasesKey, all.write());
}

void SentPlayer::notePurchase(const Decimal& coins, float price)
{
    Purchases{coins, centsOf(price)}.keepAsUnsent();
}

bool SentPlayer::hasUnsentPurchases() { return preferences().has(unsentPurchasesKey); }

// ----------------------------------------------------------------------------------------- there and back

SentPlayer::SentPlayer(Player& player, bool carried)
    : record(player.Encode()), carried(carried), newPurchases(Purchases::unsent())
{
    if (!carried || !hasUnsentPurchases()) return;
    // From now on the server may know of them, whether or not it answers.
    preferences().remove(unsentPurchasesKey);
    preferences().flush();
}

Json SentPlayer::reconcile(Json user, Player& player) const
{
    if (user["override_user_data"].toBool()) return user;
    dropOutdated(user, player.Encode());
    if (isEcho(user))
        user.remove("level"); // without it no copy is taken
    else if (user.contains("level") && player.ShouldTakeServerData(user))
        addOwnCoins(user, player);
    return user;
}

// The server has only sent the record back.
bool SentPlayer::isEcho(const Json& user) const
{
    const auto asSent = [this](const Json::Member& member) {
        return !record.contains(member.first) || record[member.first].toText() == member.second.toText();
    };
    return carried && std::ranges::all_of(user.members(), asSent);
}

// These are taken from every reply. An old value would offer a prize again, or end time without ads.
void SentPlayer::dropOutdated(Json& user, const Json& present) const
{
    static const std::vector<std::vector<const char*>> groups{
        {"email"}, {"word_fbid"}, {"www_ts", "www_prg", "www_col"}, {"no_ads_end"}, {"total_ivds"}};
    const auto changed = [&](const char* key) { return !(present[key] == record[key]); };
    for (const auto& keys : groups)
        if (std::ranges::any_of(keys, changed))
            for (const char* key : keys) user.remove(key);
}

// The copy is of another device, which knows neither of the new purchases nor of the last seconds.
void SentPlayer::addOwnCoins(Json& copy, const Player& player) const
{
    const Decimal sentCoins = record["credits"].toDecimal();
    if (Decimal coins; copy["credits"].read(coins)) {
        coins += std::min(newPurchases.coins, sentCoins) + (player.credits() - sentCoins);
        copy.set("credits", std::max(coins, Decimal()).text());
    }
    const long long ownCents = centsOf(player.TotalPurchase());
    const long long allCents = totalCents(copy) + newPurchases.cents + (ownCents - totalCents(record));
    if (allCents > ownCents) copy.set("total_purchase", Decimal(allCents) / 100);
    if (carried) newPurchases.keepAsUnsent(); // the server has kept its own copy
}
