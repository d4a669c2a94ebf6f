// What the server grants: ServerHandler applies it and keeps it until the player has seen it.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/sync/award_controller.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"

#include <fmt/format.h>

std::string Award::ToString() const
{
    return "Award: id=" + id + ", kind=" + kind + ", amount=" + amount.text();
}

// Month 3 and day 7 are padded to 03 and 07. The random number tells apart awards made within the
// same millisecond; CashAward erases every entry with the id it is given.
std::string ServerHandler::newAwardId()
{
    const DateTime now = systemLocalNow();
    return fmt::format("{}-{:02}-{:02}_{}-{}", now.year(), now.month(), now.day(), now.millisecond(),
                       sharedRandom().range(0, 999'999'999));
}

const std::vector<Award>& ServerHandler::Awards()
{
    // The function returns a reference, so the empty list must outlive the call when there is no
    // handler.
    static const std::vector<Award> none;
    const Ref<ServerHandler> handler = Instance();
    return handler ? handler->currentAwards : none;
}

void ServerHandler::recordAward(const std::string& kind, const Decimal& amount, const std::string& text)
{
    // Changes the list in memory only; ProcessAwards saves once after the last award.
    currentAwards.push_back({newAwardId(), kind, amount, text});
}

void ServerHandler::ProcessAwards(const Json& user)
{
    if (!user.contains("awards")) return;
    // New awards are added behind those read back from the preference.
    currentAwards = ParseCurrent();
    for (const Json& award : user["awards"].items())
        if (!takeAward(award))
            logLine("An award of the server can't be read and is left out: " + award["kind"].toText());
    // Saved before the controller hears of them, so that a popup is never ahead of the stored
    // list.
    SaveCurrent();
    if (const auto controller = AwardController::Instance()) controller->HandleUpdateFromServer();
}

// False for one that can't be read.
bool ServerHandler::takeAward(const Json& award)
{
    // Names, levels, ads and purchase totals take effect here, on arrival. Credits and vault
    // amounts are only recorded, and paid by CashAward once the award is cashed out.
    const std::string kind = award["kind"].toText();
    Decimal amount;
    const bool hasAmount = award["amount"].read(amount);
    // Handled before the check of the amount, because a name comes in "contents" and needs none.
    if (kind == "name_change") {
        if (!award["contents"].isText()) return false;
        Player()->Properties().profile_name = award["contents"].toText();
        recordAward(kind, 0, Player()->Properties().profile_name);
        return true;
    }
    if (kind.empty() || !hasAmount) return false;
    if (kind == "level") {
        // A level of 0 or 2.5 is refused.
        if (!amount.isWhole() || amount < 1) return false;
        App::getBehavior().metaGameBehavior().setPlayerLevel(amount.toInt());
    } else if (kind == "no_ads") {
        AdsManager::HandlePurchase();
    } else if (kind == "total_purchase") {
        if (!amount.isWhole()) return false;
        // Replaces the total and doesn't add to it: 499 becomes 4.99.
        Player()->total_purchased = float(amount.toInt()) / 100; // cents
        if (AdsUIController* ads = AdsUIController::Instance()) ads->HandlePurchase();
        NotificationCenter::DefaultCenter().PostNotification(this, "UpdatePlayerVIPBar");
    }
    // Unknown kinds are recorded too; FetchAwards later cashes them out without a popup.
    recordAward(kind, amount);
    return true;
}

std::vector<Award> ServerHandler::ParseCurrent() const
{
    std::vector<Award> awards;
    // A missing preference reads as an empty list. The result is returned and currentAwards is
    // left alone, so callers choose between replacing and appending.
    const Json saved = Json::parse(preferences().getText(awardKey, "[]")).value_or(Json());
    for (const Json& entry : saved.items()) {
        Award award{entry["id"].toText(), entry["kind"].toText(), {}, {}};
        if (contains(award.kind, "chances") && contains(award.kind, "name_change"))
            award.text = entry["amount"].toText();
        else if (award.id.empty() || award.kind.empty() || !entry["amount"].read(award.amount)) {
            logLine("A saved award can't be read and is left out");
            continue;
        }
        awards.push_back(std::move(award));
    }
    return awards;
}

void ServerHandler::SaveCurrent()
{
    // The flush is kept out of writeCurrent so that CashAward can put the coins between the two.
    writeCurrent();
    preferences().flush();
}

void ServerHandler::writeCurrent()
{
    Json saved = Json::array();
    for (const Award& award : currentAwards)
        saved.add(Json::object({{"id", award.id}, {"amount", award.amount.text()}, {"kind", award.kind}}));
    preferences().setText(awardKey, saved.write());
}

void ServerHandler::AddAward(Award award)
{
    currentAwards.push_back(std::move(award));
    SaveCurrent();
}

void ServerHandler::RefreshAwards()
{
    // Appends, so a second call in the same run would list the saved awards twice. AwakeLogic
    // guards against that.
    for (Award& award : ParseCurrent()) currentAwards.push_back(std::move(award));
}

void ServerHandler::CashOutAward(const std::string& id)
{
    for (const Award& award : currentAwards) {
        if (award.id != id) continue;
        // Passes a copy, since CashAward erases the very element that the loop refers to. The loop
        // must also end here, as the erase invalidates its iterators. An unknown id does nothing.
        CashAward(Award(award));
        return;
    }
}

void ServerHandler::CashAward(const Award& current)
{
    // Both are on disk in one step: the coins, and that they were paid.
    std::erase_if(currentAwards, [&](const Award& award) { return award.id == current.id; });
    writeCurrent();
    // Other kinds are merely removed: what they do was done on arrival.
    if (current.kind == "credits") RewardPlayer(Consumable::credits, current.amount, "Award");
    if (current.kind == "vault") IncreaseVaultAward(current.amount);
    preferences().flush();
}

void ServerHandler::IncreaseVaultAward(const Decimal& amount)
{
    NotificationCenter::DefaultCenter().PostNotification(
        this, "IncreaseVaultPrize", {{"amount", amount}, {"isSpin", false}, {"isAward", true}});
}

void ServerHandler::HackAGoddamnAward(const Award& award)
{
    // Wraps the award like the "user" of a reply, so it takes the same path as a real one. It gets
    // a new id there.
    ProcessAwards(Json::object(
        {{"awards", Json::array({Json::object({{"kind", award.kind}, {"amount", award.amount}})})}}));
}
