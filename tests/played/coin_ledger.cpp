/*
 * Explains each rise of the balance by the rewards in the game's log, and what they leave over by
 * a changed number of purchases. Each reward is also checked by itself against a table of kinds,
 * using the progress and the number of touches at the last payment from the same source. The log
 * is searched from its beginning every time, so this relies on the game handing out just what is
 * new since it was last asked.
 */
#include "tests/played/coin_ledger.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <utility>

namespace {

enum class Paid { Once, OnceAWin, WithTheWin, ForEachWord, WhenCollected };

struct RewardKind {
    const char* source; // how it begins
    int most;
    Paid paid;
};

// The first match is taken, so the empty text, with which every source begins, must stay last. It
// also makes sure that the search finds something.
constexpr RewardKind rewardKinds[] = {
    {"Chapter Complete", 25, Paid::OnceAWin},
    {"Level Up", 10, Paid::WithTheWin}, // whose stars may be enough for two levels
    {"Word Coin Bonus", 5, Paid::ForEachWord},
    {"Rate Bonus", 250, Paid::Once},
    {"FB Connect Bonus", 500, Paid::Once},
    {"", 250, Paid::WhenCollected}, // all others: videos, extra words, pets, checkpoints
};

// What follows the next `key` from `at` on, to the end of its line and without quotes.
std::string nextLogged(const std::string& log, const std::string& key, size_t at)
{
    const std::string lead = "\"" + key + "\" : ";
    const size_t start = log.find(lead, at) + lead.size();
    // The value runs to a comma at the end of a line, so commas inside it do no harm: "Source" :
    // "Rate Bonus", gives Rate Bonus.
    std::string value = log.substr(start, log.find(",\n", start) - start);
    std::erase(value, '"');
    return value;
}

} // namespace

CoinLedger::CoinLedger(PlayedGame& game) : game(game), purchases(game.maybe("pref player_num_purchase"))
{
    // Read and dropped, which leaves later calls with new entries only.
    game("log");
}

void CoinLedger::enter(int gained, bool touched, const std::string& progress)
{
    touches += touched;
    const std::string log = game("log"), heading = "Attempting to track free coins!";
    for (size_t at = log.find(heading); at != std::string::npos; at = log.find(heading, at + 1)) {
        const int amount = std::stoi(nextLogged(log, "Amount Collected", at));
        enterReward(nextLogged(log, "Source", at), amount, {progress, touches});
        gained -= amount;
    }
    // Set after the rewards were entered, as those that come with a win are compared with the
    // progress before it.
    reached = progress;
    // If the balance rose by 75 and the log explains 25, the other 50 need a purchase.
    if (gained <= 0) return;
    const std::string before = std::exchange(purchases, game.maybe("pref player_num_purchase"));
    EXPECT_NE(std::atoi(purchases.c_str()), std::atoi(before.c_str()))
        << gained << " coins came without a cause";
}

void CoinLedger::enterReward(const std::string& source, int amount, const Payment& now)
{
    SCOPED_TRACE("the reward \"" + source + "\"");
    const RewardKind& kind = *std::ranges::find_if(
        rewardKinds, [&](const RewardKind& known) { return source.starts_with(known.source); });
    EXPECT_LE(amount, kind.most);
    if (kind.paid == Paid::WithTheWin) {
        EXPECT_NE(now.progress, reached) << "nothing was won";
        // Leaves before the payment is noted, so two such rewards may come with one win.
        return;
    }

    const auto [entry, first] = lastPaid.try_emplace(source, now);
    // For a new source this returns the payment just inserted, which does no harm because `first`
    // already lets it pass.
    const Payment last = std::exchange(entry->second, now);
    // It takes one touch to come by another reward, and a second to collect it.
    const bool earnedAnew = kind.paid == Paid::ForEachWord ||
                            (kind.paid == Paid::OnceAWin && now.progress != last.progress) ||
                            (kind.paid == Paid::WhenCollected && now.touches - last.touches >= 2);
    // For a kind that is paid once none of the conditions above can hold, so a second payment ends
    // up here.
    EXPECT_TRUE(first || earnedAnew) << "it was paid twice";
}
