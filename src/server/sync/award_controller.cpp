/*
 * Leads the player through the awards that ServerHandler holds. A loaded scene, a resumed app or a
 * new award calls showPending, which waits until windows can open and then runs FetchAwards. That
 * shows a popup for the front award and returns; the popup's callback cashes the award out and
 * fetches the next. An award stays in the handler's list until then, so one whose popup never
 * opened is offered again later.
 */
#include "server/sync/award_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/waiting_news.h"
#include "presentation/windows/window_manager.h"

void AwardController::InitMonoSingleton()
{
    Scenes::loaded().add(*this, &AwardController::showPending);
    // The scene that is open now may have been loaded before the listener was added.
    showPending();
}

void AwardController::showPending()
{
    if (ServerHandler::Awards().empty()) return;
    // The wait may outlast this controller, hence the check of the Ref. FetchAwards reads the list
    // afresh when it runs.
    whenWindowsCanOpen([controller = Ref(this)] {
        if (controller) controller->FetchAwards();
    });
}

void AwardController::onDestroy() { Scenes::loaded().remove(*this); }

void AwardController::onPause(bool paused)
{
    if (!paused) showPending();
}

bool AwardController::FetchAwards()
{
    // The awards stay pending here; the next loaded scene tries again.
    if (App::getBehavior().metaGameBehavior().getActiveSceneType() == SceneType::Bootstrap) return false;
    const auto text = Localization::Localize;
    const Ref<ServerHandler> server = ServerHandler::Instance();
    // Goes round again only for kinds without a popup. Each such pass cashes out the front award,
    // so the list shrinks and the loop ends.
    while (server && !server->Awards().empty()) {
        // A copy, because cashing out erases the entry from the list while its id is still in use.
        current_award = server->Awards().front();
        const Decimal& amount = current_award.amount;
        if (current_award.kind == "credits") {
            const bool coins = App::getBehavior().gameplayBehavior().ShowCoinCollectOnServerCoinAwardPopup();
            const std::string message =
                text("you_have_been_gifted", "You have been gifted\n{0} coins!", false);
            show(text("award_upper", "AWARD", false),
                 formatText(message, formatted(amount, App::getGameEcon().numberFormatInt)),
                 text("collect_upper", "COLLECT", false), &AwardController::OnClick_Collect,
                 coins ? amount : -1);
        } else if (current_award.kind == "no_ads") {
            show(text("no_more_ads_upper", "NO MORE ADS", false),
                 text("you_now_have_no_ads_time",
                      "You now have some no-ads time.\n\nThank you for your support!", false),
                 text("ok_upper", "OK", false), &AwardController::OnClick_Collect);
        } else if (current_award.kind == "level") {
            show(text("level_award_upper", "LEVEL AWARD", false),
                 text("level_progress_changed", "Your level progress has been changed!", false),
                 text("ok_upper", "OK", false), &AwardController::Collect_New_Level);
        } else if (current_award.kind == "name_change") {
            show(text("name_changed_upper", "NAME CHANGED", false),
                 text("name_changed_desc", "Your name has been changed to:", false) + "\n" +
                     current_award.text,
                 text("ok_upper", "OK", false), &AwardController::OnClick_Collect);
        } else {
            // Its effect came with the reply and there is nothing to show; it must not hold up the others.
            server->CashOutAward(current_award.id);
            continue;
        }
        return false;
    }
    return true;
}

void AwardController::show(const std::string& title, const std::string& message, const std::string& button,
                           bool (AwardController::*answered)(), const Decimal& coins)
{
    const Ref<LVMessagePopup> popup = showWindow<LVMessagePopup>();
    if (!popup) return;
    const auto callback = [controller = Ref(this), answered] {
        return !controller || (controller.get()->*answered)();
    };
    // Both button slots get the same callback, so either answer has the same effect.
    popup->SetupMessage(title, message, {true, false}, {button, "OK"}, false, {callback, callback}, coins);
}

bool AwardController::OnClick_Collect()
{
    // Cash out first: the balance shown next must include the coins, and FetchAwards must find
    // another award at the front.
    ServerHandler::Instance()->CashOutAward(current_award.id);
    CurrencyController::HandleBalanceChanged();
    return FetchAwards();
}

bool AwardController::Collect_New_Level()
{
    // False means that no level is being reloaded, so the next award can follow at once.
    if (!App::getBehavior().metaGameBehavior().PlayChangedLevel()) return OnClick_Collect();
    // The others wait for the scene that is loaded now.
    ServerHandler::Instance()->CashOutAward(current_award.id);
    return true;
}

Award AwardController::GenerateAwardFromPair(const ConsumableAmountPair& cap)
{
    // Needs an id of its own, since CashOutAward finds awards by id.
    return {ServerHandler::newAwardId(), toText(cap.Key), cap.Value, {}};
}

void AwardController::AddAwards(const std::vector<ConsumableAmountPair>& awards)
{
    for (const ConsumableAmountPair& each : awards)
        ServerHandler::Instance()->AddAward(GenerateAwardFromPair(each));
    showPending();
}
